using System.Collections;

namespace Purlpaws;

/// <summary>
/// The bag, which nothing hits. A tape leads from it to its <see cref="Scissors"/>; they cut their way along it, and
/// open the bag when they arrive. <c>BagController.Tape</c> lays the tape out, <c>.Opening</c> has the bag's end.
/// </summary>
public sealed partial class BagController : IBlock
{
    /// <summary>What is left of the tape, from the bag outwards.</summary>
    readonly List<TapePart> tapeParts = new();

    bool isCutting, isCrushing;

    static BagController() => Statics.OnReset(ResetStatics);

    /// <summary>All bags, in the order in which they were made.</summary>
    public static List<BagController> allBags { get; } = new();

    /// <summary>The whole tape, from beside the bag to beside the cell where the scissors begin.</summary>
    public List<int2> tapeCoords { get; } = new();

    /// <summary>The cell of the bag's scissors.</summary>
    public int2 scissorsCoord { get; private set; }

    public Scissors? scissors { get; private set; }

    public int TapePartsCount => tapeParts.Count;

    public static void ResetStatics() => allBags.Clear();

    /// <summary>A bag is being opened.</summary>
    public static bool IsAnyBagCrushing() => allBags.Exists(static bag => bag.isCrushing);

    /// <summary>Some scissors are on their way or opening their bag; nobody else takes a turn meanwhile.</summary>
    public static bool IsAnyBagCutting() => allBags.Exists(static bag => bag.isCutting);

    public override void OnSpawn(LevelSpawnBlockData spawnData)
    {
        tapeCoords.Clear();
        tapeCoords.AddRange(spawnData.coords);
        scissorsCoord = spawnData.rootCoord;
    }

    public override void Initialize()
    {
        allBags.Add(this);
        Bus?.onMultiBlockerInitReady += OnMultiblockInitReady;
        foreach (var coord in tapeCoords) FieldAssistant.CreateTape(coord);
        ShowClosed();
    }

    public override void BlockCrush(bool force, BlockCrushParams args) { }

    public override void TotalCrush(Action? onComplete) => onComplete.SafeInvoke();

    public override bool AllowsActivation()
    {
        if (isCrushing) return true;
        foreach (var layer in (ReadOnlySpan<Skeleton>)[artFront, art])
        {
            layer.Play("tap");
            layer.Queue("idle", loop: true);
        }
        return true;
    }

    /// <summary>The pieces between the bag and a cell of its tape; from any other cell, all that are left.</summary>
    public int PlaceOnTape(int2 coord) => tapeCoords.IndexOf(coord) is >= 0 and var place ? place : TapePartsCount;

    /// <summary>The piece that is cut next.</summary>
    public TapePart? GetLastTape() => tapeParts.Count > 0 ? tapeParts[^1] : null;

    /// <summary>Lets the scissors make so many cuts; does nothing while they are cutting.</summary>
    public void MoveScissors(int crushCount)
    {
        if (!isCutting && scissors != null) StartRoutine(MoveScissorsRoutine(scissors, crushCount));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The scissors snip now and then, in the rhythm of the bag.
        artFront.Completed += _ => scissors?.TryPlayIdleAnimation();
    }

    protected override void OnDisable()
    {
        Bus?.onMultiBlockerInitReady -= OnMultiblockInitReady;
        Bus?.onGameAboutToEnd -= OnGameAboutToEnd;
        allBags.Remove(this);
        tapeParts.Clear();
        scissors = null;
        isCutting = isCrushing = false;
    }

    void OnGameAboutToEnd() => Scissors.MoveAll();

    IEnumerator MoveScissorsRoutine(Scissors cutter, int cuts)
    {
        isCutting = true;
        // While this chip is a match blocker, no match is cleared under the scissors.
        Chip? held = null;
        for (int i = 0; i < cuts && !isCrushing; i++)
        {
            if (GetLastTape() is not { slot: var target })
            {
                yield return Collect(cutter);
                break;
            }
            if (held == null && (held = target.chip) != null) Session.matchBlockers.Add(held);
            yield return Cut(cutter, target);
            if (scissorsCoord != target.coord) break;
        }

        if (held != null) Session.matchBlockers.Remove(held);
        isCutting = false;
        if (isCrushing) Release();
        else cutter.ResetCrushCount();
    }

    /// <summary>
    /// Lets the scissors cut one cell of the tape. An obstacle there is destroyed; if it can't be, the scissors stay.
    /// </summary>
    IEnumerator Cut(Scissors cutter, Slot target)
    {
        var from = cutter.slot;
        var obstacle = target.GetBlockLogic();
        bool isClear = obstacle == null;
        if (obstacle != null)
        {
            BlockGravity();
            obstacle.TotalCrush(() => isClear = true);
            if (isClear && target.GetBlockLogic() == obstacle)
            {
                AllowGravity();
                yield break;
            }
        }

        from.block = null;
        SlotGravity.Reshading();
        Session.GetMovementID();
        tapeParts[^1].FadeAway();
        tapeParts.RemoveAt(tapeParts.Count - 1);
        var walk = cutter.StartRoutine(cutter.MoveRoutine(target, withFX: true));
        while (!isClear) yield return null;

        // A cake leaves behind what lay under it. The scissors are on their way, so that goes too.
        if (target.GetBlockLogic() is { } uncovered && uncovered != obstacle)
        {
            isClear = false;
            uncovered.TotalCrush(() => isClear = true);
            while (!isClear) yield return null;
        }

        from.chip = target.chip;
        target.block = cutter;
        SlotGravity.Reshading();
        AllowGravity();
        yield return walk;

        scissorsCoord = target.coord;
        SetupScissorsAngle(scissorsCoord, withAnim: false);
    }
}
