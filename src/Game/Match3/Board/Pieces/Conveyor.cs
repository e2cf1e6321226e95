using System.Collections;

namespace Purlpaws.Match3;

/// <summary>
/// A piece of a belt. The first piece moves the chips, all draw their share. See <c>Conveyor.Arrows</c> for the arrows
/// that glide along it.
/// </summary>
public sealed partial class Conveyor : Component, IPoolObject
{
    const float Delay = 0.1f, MoveTime = 0.45f, HalfTime = MoveTime / 2;

    static readonly List<Conveyor> all = new();

    readonly List<Conveyor> pieces = new();
    readonly List<Chip> chips = new();
    bool isLoop;

    static Conveyor() => Statics.OnReset(() =>
    {
        all.Clear();
        ResetStatics();
    });

    public Slot? slot { get; set; }

    public required Belt Belt { get; init; }

    /// <summary>Belts on the board.</summary>
    public static int AllCount => all.Count;

    /// <summary>The move after which the belts last had their turn, even if all were blocked.</summary>
    public static int lastRoll { get; private set; }

    /// <summary>Sets up the whole belt. Call it on the first piece, with all others in order.</summary>
    public void Init(ConveyorRootData root, List<Conveyor> parts)
    {
        all.Add(this);
        isLoop = root.IsCicled();
        pieces.Add(this);
        pieces.AddRange(parts);
        for (int i = 0; i < pieces.Count; i++) LayBelt(i);
        StartRoutine(LaunchArrows());
    }

    /// <summary>Rolls each belt once a move; true if any has rolled.</summary>
    public static bool Roll(int swapEvent)
    {
        if (swapEvent == lastRoll) return false;
        lastRoll = swapEvent;
        bool hasRolled = false;
        foreach (var belt in all) hasRolled |= belt.Roll();
        return hasRolled;
    }

    public static void ResetStatics() => lastRoll = 0;

    /// <summary>The first piece gives back the others too.</summary>
    public void Release()
    {
        all.Remove(this);
        foreach (var piece in pieces)
            if (piece != this) piece.Release();
        StopAllRoutines();
        foreach (var arrow in arrows) arrow.Release();
        arrows.Clear();
        pieces.Clear();
        slot = null;
        Belt.Rest();
        PoolManager.ReleaseOrDestroy(this);
    }

    protected override void OnDestroy() => all.Remove(this);

    void LayBelt(int index)
    {
        bool isFirst = index == 0, isLast = index == pieces.Count - 1;
        var here = pieces[index].slot!.coord;
        var from = isFirst && !isLoop ? Side.Null
            : Utils.SideFromCoords(here, pieces[isFirst ? ^1 : index - 1].slot!.coord);
        var to = isLast && !isLoop ? Side.Null : Utils.SideFromCoords(here, pieces[isLast ? 0 : index + 1].slot!.coord);
        pieces[index].Belt.Lay(from, to);
    }

    bool Roll()
    {
        if (IsPathBlocked())
        {
            AudioAssistant.Shot("ConveyorBlocked");
            foreach (var piece in pieces) piece.Belt.Jam();
            return false;
        }
        // The selected chip leaves its cell.
        if (pieces.Exists(static piece => piece.slot == Slot.activeSlot)) Slot.activeSlot?.Deactivate();
        AudioAssistant.Shot("ConveyorMove");
        foreach (var piece in pieces) piece.Belt.Roll(Delay, MoveTime);
        StartRoutine(MoveChipsRoutine());
        return true;
    }

    bool IsPathBlocked() => pieces.Exists(static piece =>
        piece.slot!.block is { } block && !BlockHelper.SupportsConveyorMovement(block.type));

    IEnumerator MoveChipsRoutine()
    {
        var session = Core.GetOrDefault<SessionAssistant>();
        session?.BlockGravity();
        try
        {
            MakeBusy();
            SwapChips();
            foreach (var chip in chips) Show(chip);
            yield return Wait.Seconds(Delay + MoveTime);
        }
        finally
        {
            foreach (var chip in chips)
                if (!chip.IsReleasing) chip.busy = false;
            chips.Clear();
            session?.AllowGravity();
        }
        session?.GetMovementID();
    }

    void MakeBusy()
    {
        foreach (var piece in pieces)
        {
            if (piece.slot!.chip is not { } chip) continue;
            chip.busy = true;
            chips.Add(chip);
        }
    }

    /// <summary>Moves each chip one cell on, and the last one to the start.</summary>
    void SwapChips()
    {
        for (int i = pieces.Count - 1; i > 0; i--)
        {
            var (here, before) = (pieces[i].slot!, pieces[i - 1].slot!);
            var (own, coming) = (here.chip, before.chip);
            here.chip = coming;
            before.chip = own;
        }
    }

    void Show(Chip chip)
    {
        if (chip.slot == slot && !isLoop) PassPortals(chip.Node);
        else chip.Node.MoveLocalTo(Vector2.Zero, MoveTime).After(Delay).WithEase(Ease.InOutCirc);
    }

    void PassPortals(Node chip)
    {
        var (start, end) = (Belt.From.Step(), pieces[^1].Belt.To.Step());
        float halfCell = ProjectParameters.SlotOffset / 2;
        new Sequence()
            .Append(chip.MoveLocalTo(chip.LocalPosition + end * halfCell, HalfTime).WithEase(Ease.InCirc).After(Delay))
            .Join(chip.ScaleTo(0, HalfTime).WithEase(Ease.InCirc).After(Delay))
            .Append(() => chip.LocalPosition = start * halfCell)
            .Append(chip.MoveLocalTo(Vector2.Zero, HalfTime).WithEase(Ease.OutCirc))
            .Join(chip.ScaleTo(1, HalfTime / 2).WithEase(Ease.OutCirc))
            .Id(chip);
    }
}
