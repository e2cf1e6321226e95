using System.Collections;
using CatHintType = Purlpaws.CatHintUI.CatHintType;

namespace Purlpaws;

/// <summary>
/// Teaches one swap: only its two cells can be played, a spotlight lies on the match, the pointer shows the way,
/// and a picture what it brings.
/// </summary>
public abstract class SwapLesson : BoardLesson
{
    /// <summary>The spotlight, in cells from the <see cref="HoleAnchor"/>.</summary>
    public required TutorialUIParams _bigCircleParams { get; init; }

    /// <summary>The way of the pointer.</summary>
    public abstract (int2 From, int2 To) Swipe { get; }

    /// <summary>The hint to show, for a move of so many chips at those cells; null for none.</summary>
    protected abstract (CatHintType Type, int2 A, int2 B, int Chips)? Hint { get; }

    /// <summary>A point of the board.</summary>
    protected abstract Vector2 HoleAnchor { get; }

    protected virtual bool LocksBoosters => true;

    protected override bool IsPossible => IsMove(Swipe.From, Swipe.To);

    /// <summary>The pet thinks of the move; else the text panel shows it beside the words.</summary>
    protected virtual bool IsToldByPet => false;

    /// <summary>Sees to it that <see cref="BoardLesson.Complete"/> is called; by default, with the quest.</summary>
    protected virtual void ListenForEnd() => SignForComplete();

    protected override IEnumerator Teach()
    {
        BlockSlots();
        BlockControls();
        if (LocksBoosters) LockBoosters();
        BlockHints();
        ListenForEnd();
        yield return AwaitPlayersTurn();
        yield return ShowSwap();
    }

    protected IEnumerator ShowSwap()
    {
        var (from, to) = Swipe;
        // The player would have no move and no way out.
        if (!IsPossible)
        {
            GiveUp($"swapping {from} and {to} is no move");
            yield break;
        }
        BlockControls();
        BlockHints();
        if (Hint != null) LiftHints();
        yield return ShowOverlay(withBoard: IsToldByPet);
        BlockSlots(from, to);
        Darken(_ui!);
        Place(SetupUi);
        if (Hint is var (type, a, b, chips) && FindHintMove(a, b, chips) is { } move)
            Hud?.ShowHint(type, move, isTutorial: true);
    }

    protected virtual void SetupUi(TutorialUI ui)
    {
        ShowText(ui);
        LightCells(ui, _bigCircleParams, HoleAnchor);
        ui.KeepTextOffSpotlight();
        ShowSwipe(ui, Swipe.From, Swipe.To);
    }

    /// <summary>Ends the lesson when a match leaves such a special.</summary>
    protected void CompleteAt(ChipType special) => ListenForSpecials((_, type, _, _) =>
    {
        if (type == special) Complete();
    });
}
