using System.Collections;

namespace Purlpaws;

public sealed partial class FieldAssistant
{
    /// <summary>The cells of the level with the chips first drawn for them.</summary>
    public Field? field { get; private set; }

    /// <summary>The board is ready, the session not yet begun.</summary>
    public event Action? onFieldCreated;

    /// <summary>
    /// Builds <see cref="LevelInPlay.Profile"/> and starts its session. Does nothing while that is going on.
    /// </summary>
    public void StartLevel()
    {
        if (loading) return;
        loading = true;
        StartRoutine(StartLevelRoutine());
    }

    /// <summary>Gives the whole board back to the pools.</summary>
    public void ReleaseField()
    {
        // The player has left in the middle of it: there is nothing left to strike.
        Core.GetOrDefault<IHeldBooster>()?.Cancel();
        for (int i = 0; i < Slot.allIndexed.Length; i++) Slot.allIndexed[i]?.Release();
        // Chips that have left their cells, and still burst or fly.
        Slot.folder?.GetAllBelow<Chip>().ForEach(static chip => chip.Release());
        Slot.flights?.GetAllBelow<Chip>().ForEach(static chip => chip.Release());
        ReleaseWalls();
        Slot.ClearRaw();
    }

    /// <summary>The scene takes the cells with it, unless they were given back before.</summary>
    protected override void OnDestroy()
    {
        if (Core.GetOrDefault<FieldAssistant>() != this) return;
        Slot.ClearRaw();
        Chip.ClearRaw();
        base.OnDestroy();
    }

    IEnumerator StartLevelRoutine()
    {
        try
        {
            // The screens of the level come to life in this frame.
            yield return null;
            while (CPanel.uiAnimation > 0) yield return null;
            if (LevelInPlay.Profile is not { } level || Core.Get<SessionAssistant>() is not { } session) yield break;

            session.Reset();
            CreateField(level);
            ForceGravityUpdate(session);
            CheckAndFixReshuffle(level, session);
            yield return null;

            loading = false;
            SUBoosterButton.Generate(Slot.folder);
            onFieldCreated.SafeInvoke();
            session.EventCounter();
            session.StartSession(level.target, level.limitation);
        }
        finally
        {
            loading = false;
        }
    }

    /// <summary>Builds the board with the chips of <see cref="field"/>. The caller fills the empty cells.</summary>
    internal void CreateField(LevelProfile level)
    {
        ReleaseField();
        Core.Map<GameCamera>(static camera => camera.LookAway());
        ResetStatics();

        level.ResetSmartRandom();
        field = new Field(level);
        Slot.InitGrid(field.width, field.height);
        foreach (var data in field.datas.Values) CreateCell(level, data);
        Slot.ForEach(static slot => slot.FindNeighbours());
        Slot.folder!.Add(new BoardFrame { SortingLayer = DrawLayers.Slots, SortingOrder = 1 });
        CreateMultilevelWalls(level);
        Slot.CacheGravity();
        Slot.ForEach(static slot => slot.tube?.Init());

        foreach (var hidden in level.hiddenObjectRootDatas) CreateHiddenObject(hidden);
        foreach (var belt in level.conveyorRootDatas) CreateConveyor(belt);
        int overlapping = 0;
        foreach (var data in field.datas.Values)
        {
            Spawn(data.coord, data.GetClone().spawnSettings, notify: false);
            if (Slot.GetSlot(data.coord)?.block is IReorderable obstacle) obstacle.Reorder(overlapping++);
        }

        Slot.InitializeCreatedField();
        SlotGravity.Reshading();
    }

    /// <summary>Resets what chips, belts and obstacles share, for a new board.</summary>
    static void ResetStatics()
    {
        Chip.ClearRaw();
        SugarChip.ResetStatics();
        Duck.ActiveCount = Duck.FrameSpawnCount = Thimble.ActiveCount = ExtraMoves.ActiveCount = 0;
        Conveyor.ResetStatics();
        ClockBlock.ResetStatics();
        Soap.ResetStatics();
        Basket.ResetStatics();
        BagController.ResetStatics();
        Firework.ResetStatics();
        VineRoot.ResetStatics();
        BlockerZone.ResetStatics();
    }

    void CreateCell(LevelProfile level, LevelSlotData data)
    {
        if (PoolManager.Get<Slot>("SlotEmpty", Slot.folder) is not { } slot) return;
        slot.Node.Name = $"Slot_{data.coord.x}x{data.coord.y}";
        slot.Node.LocalPosition = Slot.PlaceOf(data.coord);
        slot.look?.ShowGround(data.coord);
        slot.coord = data.coord;
        slot.choiceData = Core.GetOrDefault<SessionAssistant>()?.choiceData;
        Slot.AddToGrid(slot);

        slot.slotGravity.gravityDirection = data.gravity;
        if (data.generatorFlags.HasFlag(GeneratorFlags.Active)) CreateGenerators(level, slot, data);
        if (level.IsToyDrop(data)) CreateToyDropSlotMark(level, slot);
        if (data.slotFlags.HasFlag(SlotFlags.Tube)) CreateTube(slot);
        if (data.portalId != 0) CreatePortal(slot, data.portalId);
        if (data.pillowLevel > 0) CreatePillow(slot, data.pillowLevel);
        if (data.bubbleLevel > 0) CreateBubble(slot, data.bubbleLevel);
    }
}
