using System.Collections;

namespace Purlpaws;

/// <summary>Locks the whole board until its quest is completed, and may hint at a match through one cell.</summary>
public sealed class HighlightSlotEnrty : BoardLesson
{
    public int2 _targetCoord { get; init; }
    public bool _withHint { get; init; }
    public CatHintUI.CatHintType _catHintType { get; init; }

    protected override IEnumerator Teach()
    {
        BlockControlsButThePause();
        BlockSlots();
        SignForComplete();
        yield return AwaitPlayersTurn();
        if (_withHint)
        {
            LiftHints();
            StartRoutine(HintRoutine(ShowHint));
        }
        yield return ShowOverlay();
    }

    void ShowHint()
    {
        var match = FindMoves().Find(move =>
            (move.from == _targetCoord || move.to == _targetCoord) && move.solution?.chips.Count == 3);
        if (match == null) return;
        Hud?.ShowHint(_catHintType, match, isTutorial: true);
        Session.ForceShowHint(match);
    }
}

/// <summary>Says a line and points at something, until its quest is completed. The player plays freely.</summary>
public abstract class HighlightLesson : BoardLesson
{
    const float PawFromRight = 30, PawFromLeft = -94;

    /// <summary>Around the goals, or in cells from <see cref="Cell"/>.</summary>
    public TutorialUIParams _maskRectParams { get; init; } = new();

    /// <summary>The cell with something new; null for a lesson about the goals.</summary>
    public int2? Cell { get; init; }

    /// <summary>The place that the pointer shows, if not the goals.</summary>
    public Func<GameUI, Vector2>? PlaceOfPointer { get; init; }

    /// <summary>
    /// Until the first press, all is dark but the goals and what is new. With a <see cref="PlaceOfPointer"/>, nothing
    /// is dark and no press is awaited.
    /// </summary>
    protected override IEnumerator Teach()
    {
        BlockHints();
        SignForComplete();
        yield return AwaitPlayersTurn();
        BlockHints();
        BlockControlsButThePause();
        yield return ShowOverlay();
        LiftGoals();
        Place(SetupUi);
        _ui!.DoScaleWhiteCircle();
        _ui.SetMaskStatus(Cell != null);
        // The pointer would show something in the dark.
        if (PlaceOfPointer != null) yield break;

        Darken(_ui);
        yield return AwaitPress();
        _ui.AnimateBackground(0, Theme.Motion.Slow, () => _ui.SetupGradient(false));
    }

    void SetupUi(TutorialUI ui)
    {
        ShowText(ui);
        ui.SetupWhiteCircle(_whiteCircleParams);
        if (Hud is { } hud)
        {
            var place = PlaceOfPointer?.Invoke(hud) ?? hud.GetPlaceBesideGoals();
            ui.SetWhiteCirclePos(place + _whiteCircleParams.anchoredPosition);
            // The pet reaches out from the middle.
            if (_whiteCircleParams.rotation == 0)
                ui.WhiteCircle.Node.Rotation = place.X < ui.Node.Position.X ? PawFromRight : PawFromLeft;
            // In a wide window the numbers are smaller.
            ui.WhiteCircle.Node.LocalScale = hud.Top.Node.LocalScale;
        }
        if (Cell is { } cell)
        {
            LightCells(ui, _maskRectParams, MiddleOf(cell));
            return;
        }
        ui.SetupMaskRect(_maskRectParams);
        ui.SetMaskRectPos(GameController.GetTargetBarPos());
    }
}

/// <summary>Shows what is new in a level, before the first move.</summary>
public sealed class InGameMultipleHighlight : HighlightLesson;

/// <summary>Shows the goals, then keeps a move marked on the board: a purple match, as long as there is one.</summary>
public sealed class InGameTargetHighlight : HighlightLesson
{
    protected override IEnumerator Teach()
    {
        yield return base.Teach();
        EndWords();
        StartRoutine(HintRoutine(ShowHint));
    }

    static void ShowHint()
    {
        var moves = FindMoves();
        foreach (var move in moves)
            if (move is { solution.color: not ChipColor.Purple, extraSolution.color: ChipColor.Purple })
                move.solution = move.extraSolution;
        var shown = moves.FindLast(static move => move.solution?.color == ChipColor.Purple) ?? moves.LastOrDefault();
        if (shown != null) Session.ForceShowHint(shown);
    }
}
