using System.Collections;
using CatHintType = Purlpaws.CatHintUI.CatHintType;

namespace Purlpaws;

/// <summary>Lets the player play until a multicolour chip is made, and then shows how to use it.</summary>
public sealed class MatchMulticolorSecondEntry : SwapLesson
{
    Chip? made;
    (int2 From, int2 To) swipe;

    /// <summary>The swap to show, from the second cell, if the chip comes to rest on one of them.</summary>
    public required int2 _firstCoord { get; init; }
    public required int2 _secondCoord { get; init; }

    public override (int2 From, int2 To) Swipe => swipe;
    protected override (CatHintType, int2, int2, int)? Hint => (CatHintType.Mix, swipe.To, swipe.From, 2);
    protected override Vector2 HoleAnchor => (MiddleOf(swipe.From) + MiddleOf(swipe.To)) / 2;
    protected override bool CompletesItsQuest => true;

    protected override IEnumerator Teach()
    {
        IsWaiting = true;
        ListenForSpecials(OnBombGenerate);
        while (made == null) yield return null;
        // Until then, the first lesson about these chips has the board.
        yield return AwaitQuest(MulticolorRewardManager.FirstMulticolorQuest);
        yield return AwaitPlayersTurn();
        if (ChooseSwipe(made) is not { } chosen)
        {
            GiveUp("its multicolour chip has gone, or can't be swapped");
            yield break;
        }
        swipe = chosen;
        BlockSlots();
        yield return ShowSwap();
    }

    protected override void SetupUi(TutorialUI ui)
    {
        base.SetupUi(ui);
        // The spotlight is authored for a swap up or down.
        if (swipe.From.y == swipe.To.y) ui._maskRect.Size = new(ui._maskRect.Height, ui._maskRect.Width);
    }

    void OnBombGenerate(int2 coord, ChipType type, ChipColor color, Chip chip)
    {
        if (type != ChipType.MultiColorBomb || made != null) return;
        (made, IsWaiting) = (chip, false);
        BlockSlots(_firstCoord, _secondCoord);
        BlockControls();
        if (chip.logic is not MultiColorBomb multicolor) return;
        multicolor.OnMulticolorDestroyStart += Complete;
        UndoLater(() => multicolor.OnMulticolorDestroyStart -= Complete);
    }

    /// <summary>The cells of the swap to show. The chip may have been made anywhere, and have fallen since.</summary>
    (int2, int2)? ChooseSwipe(Chip chip)
    {
        if (chip is not { chipType: ChipType.MultiColorBomb, IsReleasing: false, slot.coord: var at }) return null;
        if ((at == _firstCoord || at == _secondCoord) && IsMove(_firstCoord, _secondCoord))
            return (_secondCoord, _firstCoord);
        return FindMoves().Find(move => move.from == at || move.to == at) is { } any
            ? (at, any.from == at ? any.to : any.from)
            : null;
    }
}
