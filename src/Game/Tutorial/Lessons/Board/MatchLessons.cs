/*
 * Supplies the cells, hint picture, spotlight anchor and ending of lessons that SwapLesson runs.
 * Its Teach blocks the board, calls ListenForEnd, waits for the player's turn and gives up if
 * Swipe is no move; only then are Hint and HoleAnchor used. So the cells set in the lesson plan
 * must fit the level's layout. A lesson that doesn't override ListenForEnd ends with its quest.
 */
using static Purlpaws.TutorialHelper;
using CatHintType = Purlpaws.CatHintUI.CatHintType;

namespace Purlpaws;

/// <summary>The very first match, explained by a line of text or else by the pet.</summary>
public sealed class FirstMatchEntry : SwapLesson
{
    public required int2 leftCoord { get; init; }
    public required int2 rightCoord { get; init; }
    public bool _withHint { get; init; }

    public override (int2 From, int2 To) Swipe => (rightCoord, leftCoord);
    /// <summary>
    /// The spotlight's offset counts from this edge: for left cell (3, 3) it lies at x = 3.5, and a
    /// spotlight 4 wide, moved by -1, covers columns 1 to 4.
    /// </summary>
    protected override Vector2 HoleAnchor => GetCellPointPos(leftCoord, CellBoundType.Right);

    /// <summary>
    /// With null, ShowSwap leaves the hints blocked and shows no picture.
    /// </summary>
    protected override (CatHintType, int2, int2, int)? Hint =>
        _withHint ? (CatHintType.Simple, leftCoord, rightCoord, 3) : null;

    protected override bool IsToldByPet => _withHint;

    protected override void SetupUi(TutorialUI ui)
    {
        base.SetupUi(ui);
        // Must follow the base call, which shows the lesson's line: the pet tells of the move
        // here, so the text is set anew.
        if (_withHint) ui.SetupNewText(new TutorialUIParams(), "");
    }
}

/// <summary>A plain match of three; it ends with the first chip that goes.</summary>
public sealed class MatchSimpleHighlighted : SwapLesson
{
    public required int2 _firstCoord { get; init; }
    public required int2 _secondCoord { get; init; }
    public required int2 _centerCoord { get; init; }

    public override (int2 From, int2 To) Swipe => (_firstCoord, _secondCoord);
    protected override (CatHintType, int2, int2, int)? Hint => (CatHintType.Simple, _firstCoord, _secondCoord, 3);
    protected override Vector2 HoleAnchor => GetCellPointPos(_centerCoord, CellBoundType.Top);

    /// <summary>
    /// Replaces the wait for the quest, as the base method isn't called.
    /// </summary>
    protected override void ListenForEnd() => ListenForDestroyedChips(() =>
    {
        // Chips that go while the game isn't under way don't count.
        if (GameController.IsUnderWay) Complete();
    });
}

/// <summary>Four in a row make a flower.</summary>
public sealed class MatchFourEntry : SwapLesson
{
    public required int2 _firstCoord { get; init; }
    public required int2 _secondCoord { get; init; }

    public override (int2 From, int2 To) Swipe => (_firstCoord, _secondCoord);
    protected override (CatHintType, int2, int2, int)? Hint => (CatHintType.FourInARow, _firstCoord, _secondCoord, 4);
    protected override Vector2 HoleAnchor => GetCellPointPos(_secondCoord, CellBoundType.RightTopAngle);

    /// <summary>
    /// Another kind of special doesn't end the lesson.
    /// </summary>
    protected override void ListenForEnd() => CompleteAt(ChipType.SimpleBomb);
}

/// <summary>Two lines that meet make a button.</summary>
public sealed class MatchButtonEntry : SwapLesson
{
    public required int2 _firstCoord { get; init; }
    public required int2 _secondCoord { get; init; }
    public required int2 _centerCoord { get; init; }

    public override (int2 From, int2 To) Swipe => (_firstCoord, _secondCoord);
    protected override (CatHintType, int2, int2, int)? Hint => (CatHintType.CrossCombo, _firstCoord, _secondCoord, 5);
    protected override Vector2 HoleAnchor => GetCellPointPos(_centerCoord, CellBoundType.Top);
    /// <summary>
    /// The lesson ends with the special and not with its quest, so it completes the quest itself.
    /// </summary>
    protected override bool CompletesItsQuest => true;

    protected override void ListenForEnd() => CompleteAt(ChipType.CrossBomb);
}

/// <summary>A square makes a bird.</summary>
public sealed class MatchBirdEntry : SwapLesson
{
    public required int2 _firstCoord { get; init; }
    public required int2 _secondCoord { get; init; }

    public override (int2 From, int2 To) Swipe => (_firstCoord, _secondCoord);
    protected override (CatHintType, int2, int2, int)? Hint => (CatHintType.TwoXTwo, _firstCoord, _secondCoord, 4);
    /// <summary>
    /// With (3, 3) and a 3 by 2 spotlight moved down by half a cell, columns 2 to 4 and rows 2 to 3
    /// are lit.
    /// </summary>
    protected override Vector2 HoleAnchor => MiddleOf(_secondCoord);
}

/// <summary>Five in a row make a multicolour chip.</summary>
public sealed class MatchMulticolorEntry : SwapLesson
{
    public required int2 _topCoord { get; init; }
    public required int2 _bottomCoord { get; init; }

    public override (int2 From, int2 To) Swipe => (_topCoord, _bottomCoord);
    protected override (CatHintType, int2, int2, int)? Hint => (CatHintType.FiveInARow, _topCoord, _bottomCoord, 5);
    protected override Vector2 HoleAnchor => GetCellPointPos(_topCoord, CellBoundType.Bottom);
}

/// <summary>Two specials are swapped with each other.</summary>
public sealed class SpecialCombineEntry : SwapLesson
{
    public required int2 _firstSlotCoord { get; init; }
    public required int2 _secondSlotCoord { get; init; }

    /// <summary>
    /// The pointer starts at the second cell: from (4, 3) to (3, 3) as planned.
    /// </summary>
    public override (int2 From, int2 To) Swipe => (_secondSlotCoord, _firstSlotCoord);
    protected override (CatHintType, int2, int2, int)? Hint => (CatHintType.Mix, _firstSlotCoord, _secondSlotCoord, 2);
    protected override Vector2 HoleAnchor => GetCellPointPos(_firstSlotCoord, CellBoundType.Bottom);
    /// <summary>
    /// Makes Teach skip LockBoosters.
    /// </summary>
    protected override bool LocksBoosters => false;
}
