/*
 * Runs a cake that spans several cells, from spawn to removal. The main cake waits for
 * onMultiBlockerInitReady, then links the parts around it and lays out its cupcakes. Hits on any
 * linked cell end up in the main cake, where TakeColor decides whether a cupcake goes. When none
 * is left, or on TotalCrush, DestroyCake waits for the session's turn, frees all linked cells and
 * plays the closing clips. OnDisable gives the turn back and undoes the links.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>
/// A plate of coloured cupcakes on two by two cells. A hit takes the cupcake of its colour, each colour once in a board
/// event. Each cell has one of these; the main one, at the upper left, has the colours and all that is seen, and the
/// others pass their hits on to it. <c>Cake.Spinning</c> lets the player turn the plate.
/// </summary>
public sealed partial class Cake : IBlock
{
    public enum CakeType
    {
        main = 0,
        part = 1,
    }

    public const string Type = "Cake", PartType = "CakePart";

    const int SCORE_PER_PART = 100;
    const string SORTING_LAYER_NAME = "UI", skinCakeBaseName = "cake_base";

    readonly List<CakeViewPart> _viewParts = new(), _artPartsDisabled = new();
    /// <summary>
    /// What the current event has already taken, by colour and by hit. TakeColor fills both lists
    /// only after a cupcake is really removed.
    /// </summary>
    readonly List<ChipColor> _eventColors = new();
    readonly List<BlockCrushParams> _eventParams = new();
    HitGuard hits;

    /// <summary>
    /// This cake holds the session's <see cref="SessionAssistant.canCrushCake"/> and has to give it back.
    /// </summary>
    bool hasTurn;

    public CakeType cakeType { get; private set; }

    /// <summary>The cake with all the colours; null until the parts have found each other.</summary>
    public Cake? mainCake { get; private set; }

    /// <summary>1 to 3, clockwise from the main cake, which has 0.</summary>
    public int cakePartIndex { get; private set; }

    /// <summary>On the main cake: the cells of the others, then its own.</summary>
    public List<Slot> parts { get; } = new();

    public override void OnSpawn(LevelSpawnBlockData spawnData)
    {
        cakeType = spawnData.blockIdentity.blockType == BlockType.Cake ? CakeType.main : CakeType.part;
        if (cakeType == CakeType.main) colors.AddRange(spawnData.colors);
    }

    public override void Initialize()
    {
        isLeaving = false;
        hits.Close();
        // Parts stop here, so the colours are counted once, by the main cake, and only it listens
        // for the event that links the cells.
        if (cakeType == CakeType.part) return;
        Bus?.onMultiBlockerInitReady += OnMultiBlockerInitReady;
        Session.totalObstaclesMade += colors.Count;
        RestoreViews();
    }

    public override void BlockCrush(bool force, BlockCrushParams args)
    {
        if (cakeType == CakeType.part)
        {
            // Force is dropped on the way, so even a forced hit on a part keeps to the limits in
            // TakeColor. A part without a main cake ignores the hit.
            mainCake?.BlockCrush(force: false, args);
            return;
        }
        if (isLeaving || TakeColor(force, args) is not { } taken) return;

        Session.totalObstaclesKilled++;
        TellHit(isGone: colors.Count == 0);
        plateView.SetAnimation("cake_update");
        overlayShadow.Play("overlay_shadow_update");
        DestroyPart(taken);
        AudioAssistant.Shot("bead_box_removed");
        AddScore(SCORE_PER_PART);
        if (colors.Count > 0) return;
        isTakenTarget = false;
        StartRoutine(DestroyCake());
    }

    public override void TotalCrush(Action? onComplete)
    {
        if (cakeType == CakeType.part)
        {
            // With no main cake to pass it on to, the callback runs at once, so the caller isn't
            // left waiting.
            if (mainCake != null) mainCake.TotalCrush(onComplete);
            else onComplete.SafeInvoke();
            return;
        }
        CallWhenGone(onComplete);
        if (isLeaving) return;
        // Adds only what earlier hits have not counted: after two hits on a cake of six, this adds
        // four.
        Session.totalObstaclesKilled += colors.Count;
        foreach (var left in colors)
        {
            DestroyPart(left);
            AddScore(SCORE_PER_PART);
        }
        AudioAssistant.Shot("bead_box_removed");
        StartRoutine(DestroyCake());
    }

    public override bool AllowsActivation() => false;

    public void DestroyPart(ChipColor taken)
    {
        if (ChipColoredViewPart.Burst(_viewParts, taken, crushes) is { } gone) _artPartsDisabled.Add(gone);
    }

    /// <summary>Lays one cupcake for each colour evenly round the plate.</summary>
    public void RebuildLayout()
    {
        // RestoreViews brings back all cupcakes of the template, so the surplus is taken off the
        // end until there is one for each colour.
        while (_viewParts.Count > colors.Count)
        {
            var spare = _viewParts[^1];
            _viewParts.Remove(spare);
            _artPartsDisabled.Add(spare);
            spare.Node.Active = false;
        }
        float angle = beadsRotationOffset;
        foreach (var view in _viewParts)
        {
            // The step comes before the placing: four colours give 180, 270, 360 and 450 degrees,
            // so the first is at the left and the last at the top. Their own rotations are 90
            // degrees less.
            angle += 360f / colors.Count;
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
            view.Node.LocalPosition = radius * new Vector2(cos, sin);
            view.SetRotation(angle - beadsLocalRotationOffset);
        }
    }

    public void FireRotationChanged()
    {
        plateView.FireRotationChanged();
        foreach (var view in _viewParts) view.FireRotationChanged();
    }

    protected override void OnDisable()
    {
        Bus?.onMultiBlockerInitReady -= OnMultiBlockerInitReady;
        // Without this, a cake removed in the middle of its turn would leave the others waiting in
        // DestroyCake.
        if (hasTurn) Core.GetOrDefault<SessionAssistant>()?.CakeCrushingAllow(true);
        Tweens.Kill(this);
        hasTurn = _isDown = false;
        (mainCake, cakePartIndex) = (null, 0);
        parts.Clear();
        _eventColors.Clear();
        _eventParams.Clear();
    }

    void RestoreViews()
    {
        plateView.Restore();
        // The player may have left the plate turned.
        plateView.Node.LocalRotation = 0;
        bottomShadow.Initialize();
        overlayShadow.Initialize();
        _artPartsDisabled.Clear();
        _viewParts.Clear();
        _viewParts.AddRange(cupcakes);
        foreach (var view in _viewParts) view.Restore();
    }

    void OnMultiBlockerInitReady()
    {
        // Linking is done once for each Initialize; a second call would add the same cells to
        // parts again.
        Bus?.onMultiBlockerInitReady -= OnMultiBlockerInitReady;
        foreach (var side in Utils.CakeSides)
        {
            if (PartAt<Cake>(slot[side]) is not { cakeType: CakeType.part } part) continue;
            // Added before the count is read, so the first part found gets index 1.
            parts.Add(part.slot);
            (part.cakePartIndex, part.mainCake, part.level) = (parts.Count, this, 1);
        }
        (mainCake, level) = (this, 1);
        parts.Add(slot);

        // Has to come before subId, since it trims _viewParts: with four colours the suffix is
        // "_4" and the plate's skin "cake_base_4".
        RebuildLayout();
        string subId = "_" + _viewParts.Count;
        foreach (var (view, wanted) in _viewParts.Zip(colors)) view.Init(wanted, subId);
        plateView.Init(skinCakeBaseName + subId);
    }

    /// <summary>The colour that a hit takes away; null if it takes none.</summary>
    ChipColor? TakeColor(bool force, BlockCrushParams args)
    {
        var taken = args.GetColor(colors);
        // An open guard starts a new event with empty lists. While it is closed, an unforced hit
        // is refused if its colour has gone already or if the same args took a cupcake before. So
        // a blast that reaches two cells of the cake takes one cupcake, not two.
        if (!hits.IsClosed)
        {
            _eventColors.Clear();
            _eventParams.Clear();
        }
        else if (!force && (_eventColors.Contains(taken) || _eventParams.Contains(args)))
        {
            return null;
        }
        // Closes even if no colour is removed below; such a hit starts the event but leaves no
        // entry in the lists.
        hits.Close();
        if (!RemoveColor(taken)) return null;
        _eventParams.Add(args);
        _eventColors.Add(taken);
        return taken;
    }

    IEnumerator DestroyCake()
    {
        // Set before the wait for the turn, so that hits on a cake still in the queue are ignored.
        isLeaving = true;
        while (!Session.canCrushCake) yield return null;
        Session.CakeCrushingAllow(false);
        // From here on OnDisable has to hand the turn back.
        hasTurn = true;

        BlockGravity();
        float speed = Match3SettingsProxy.AnimationSpeed;
        float seconds = plateView.State!.PlayFor(plateDestroyAnimName, speed);
        overlayShadow.PlayFor(overlayShadowDestroyAnimName, speed);
        bottomShadow.PlayFor(bottomShadowDestroyAnimName, speed);
        PoolManager.GetParticles("fx-clear-cake", plateView.Node.Position);
        // The cells are freed at once, while the figure, which no longer needs them, plays on
        // until the plate's clip ends.
        LeaveSlots();
        yield return Wait.Seconds(seconds);

        foreach (var view in _viewParts.Append(plateView)) view.SetSortingLayer(SORTING_LAYER_NAME);
        Leave();
    }

    void LeaveSlots()
    {
        foreach (var cell in parts)
        {
            if (PartAt<Cake>(cell) is not { } part) continue;
            // Compared before ClearSlot, while the cell still shows whether its block is this part
            // or something lying over it.
            bool isUnderSoap = cell.block != part;
            part.ClearSlot();
            part.SpawnBomb(notify: !isUnderSoap, isDone: false);
            // The main cake stays, as its clips are still playing; Leave ends it after the wait.
            if (part != this) part.Release();
        }
        this.FinishedCrush();
        SlotGravity.Reshading();
    }
}
