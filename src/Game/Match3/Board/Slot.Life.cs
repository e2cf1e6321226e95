namespace Purlpaws;

public sealed partial class Slot
{
    /// <summary>The sign of the cell where toys leave.</summary>
    internal Node? sugarDropMark { get; set; }

    /// <summary>The cell's pictures; null for cells that no one sees.</summary>
    internal SlotLook? look { get; private set; }

    /// <summary>
    /// The area where the cell can be touched. Switched off, it takes neither taps nor the chips of its neighbours.
    /// </summary>
    public Collider slotCollider { get; private set; } = null!;

    protected override void OnCreate() => (look, slotCollider) = (Node.Get<SlotLook>(), Node.Get<Collider>()!);

    /// <summary>Gives back all that is in the cell, then the cell.</summary>
    public void Release()
    {
        StopAllRoutines();
        ReleaseContent();
        ForgetBoard();
        look?.Reset();
        M3Helper.ClearColorizer(coord);
        PoolManager.ReleaseOrDestroy(this);
    }

    void ReleaseContent()
    {
        chip?.Release();
        chip = null;
        block?.Release();
        block = null;
        soapBubble?.Release();
        soapBubble = null;
        jelly?.Release();
        jelly = null;
        tapePart?.Release();
        conveyor?.Release();
        conveyor = null;
        tube?.Release();
        tube = null;
        portal?.Release();
        portal = null;
        slotGenerator?.Release();
        slotGenerator = null;
        sugarDropMark?.Destroy();
        sugarDropMark = null;

        // What is still leaving, replaced, hidden or under a soap hangs on the cell without being named by it.
        foreach (var piece in Node.GetAllBelow<Component>(inactive: true))
            if (piece is Chip or IBlock or SoapBubble or HiddenObject && piece.Node.Parent == Node)
                ((IPoolObject)piece).Release();
    }

    void ForgetBoard()
    {
        Array.Clear(neighbours);
        Array.Clear(wallDatas);
        ForgetWays();
        slotGravity.Init();
        hiddenObject = default;
        choiceData = null;
        generatorType = SlotGeneratorType.SimpleGenerator;
        slotCollider.Enabled = true;
        sugarDropSlot = soapLocked = vineLocked = calcMode = false;
        OnSlotActivation = OnSlotDeactivation = null;
        SetDirty();
    }
}
