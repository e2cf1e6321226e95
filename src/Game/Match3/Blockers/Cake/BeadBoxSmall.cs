/*
 * Runs the small bead box from spawn to removal. Initialize pairs the spawn colours with beads;
 * after that each accepted hit takes one entry out of colors and bursts the matching bead, while
 * TotalCrush bursts all that are left. Both ways end in DestroyCake, which plays the closing clip
 * and then empties the cell. Meanwhile isLeaving turns further hits away.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>A box of three coloured beads. A hit takes the bead of its colour, each colour once in a board
/// event.</summary>
public sealed partial class BeadBoxSmall : IBlock
{
    public const string Type = "BeadBoxSmall";

    const int SCORE_PER_PART = 200;
    const string SORTING_LAYER_NAME = "UI";

    readonly List<ChipColoredViewPart> _parts = new();
    readonly List<ChipColor> _eventColors = new();
    HitGuard hits;

    public required ChipColoredViewPart _plateView { get; init; }

    /// <summary>All beads of the template, also those that are gone.</summary>
    public required ChipColoredViewPart[] beads { get; init; }

    public required IReadOnlyList<Cake.CakeCrush> crushes { get; init; }

    public override void OnSpawn(LevelSpawnBlockData spawnData) => colors.AddRange(spawnData.colors);

    public override void Initialize()
    {
        level = 1;
        isLeaving = false;
        hits.Close();
        _eventColors.Clear();
        // OnSpawn has to have filled colors by now. Each colour counts as one obstacle, just as
        // each bead taken adds one to totalObstaclesKilled.
        Session.totalObstaclesMade += colors.Count;

        _plateView.Restore();
        _parts.Clear();
        // Zip stops at the shorter list, so beads without a colour stay hidden: two colours show
        // two beads.
        foreach (var bead in beads) bead.Node.Active = false;
        foreach (var (bead, wanted) in beads.Zip(colors))
        {
            bead.Restore();
            bead.Color = wanted;
            bead.SetSkin(Types.ChipColorToName(wanted));
            _parts.Add(bead);
        }
    }

    public override void BlockCrush(bool force, BlockCrushParams args)
    {
        if (isLeaving) return;
        var taken = args.GetColor(colors);
        // An open guard means a new event, so the old colours are forgotten. While it is closed, a
        // second red hit ends here unless forced, but a first blue one goes on.
        if (!hits.IsClosed) _eventColors.Clear();
        else if (!force && (taken == ChipColor.None || _eventColors.Contains(taken))) return;

        isTakenTarget = false;
        hits.Close();
        if (!RemoveColor(taken)) return;
        _eventColors.Add(taken);

        Session.totalObstaclesKilled++;
        TellHit(isGone: colors.Count == 0);
        DestroyPart(taken);
        AddScore(SCORE_PER_PART);
        AudioAssistant.Shot("bead_box_removed");
        if (colors.Count == 0) StartRoutine(DestroyCake(total: false));
    }

    public override void TotalCrush(Action? onComplete)
    {
        // Comes before the check, so that a box which is already leaving still takes the callback.
        CallWhenGone(onComplete);
        if (isLeaving) return;
        Session.totalObstaclesKilled += colors.Count;
        foreach (var left in colors)
        {
            DestroyPart(left);
            AddScore(SCORE_PER_PART);
        }
        AudioAssistant.Shot("bead_box_removed");
        StartRoutine(DestroyCake(total: true));
    }

    public override bool AllowsActivation()
    {
        if (isLeaving) return false;
        _plateView.SetAnimation("cake_tap_react");
        foreach (var part in _parts) part.SetAnimation("part_tap_react");
        return false;
    }

    public void DestroyPart(ChipColor taken)
    {
        if (ChipColoredViewPart.Burst(_parts, taken, crushes) != null) _plateView.SetAnimation("cake_update");
    }

    IEnumerator DestroyCake(bool total)
    {
        BlockGravity();
        isLeaving = true;
        PoolManager.GetParticles("fx-open-box", Node.Position);
        yield return Wait.Seconds(_plateView.SetAnimation("cake_destroy").Seconds());

        foreach (var view in _parts.Append(_plateView)) view.SetSortingLayer(SORTING_LAYER_NAME);
        // The box keeps its cell until the clip has ended, unlike Cake, which clears its cells
        // before the wait.
        ClearSlot();
        SpawnAndShow(total);
        SlotGravity.Reshading();
        Leave();
    }
}
