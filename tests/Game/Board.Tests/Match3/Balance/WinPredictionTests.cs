/*
 * Tests the balancer's forecasts: whether a simple move wins by its own match, and which booster
 * on which cell would win at once. Levels are written as text, with Settings added at the end.
 * WinningMove asks the balancer, PlayMove makes the swap live, and the game then runs until the
 * target is reached, so a promised win is proved by play. The questions are asked on a resting
 * board and must leave it as it was.
 */
namespace Purlpaws.Tests.Match3;

public class WinPredictionTests : BoardTest
{
    /// <summary>
    /// The level's colours leave out red, green and blue, so chips that fall in can't add to a goal
    /// such as red 3. The leading bar continues the goal's line.
    /// </summary>
    const string Settings = " | moves 9 | colours lemon darkblue darkgreen yellow purple pink";

    /// <summary>The red chip at 2,0 goes up into a row of three.</summary>
    const string Row = "r r g b\nb g r g\n";

    /// <summary>
    /// The order of files depends on the file system; sorting keeps the list of cases the same
    /// everywhere.
    /// </summary>
    public static TheoryData<string> Boards => [.. Directory.GetFiles(Path.Combine(LevelFiles.Folder, "test"), "*.txt")
        .Select(static file => $"test/{Path.GetFileNameWithoutExtension(file)}").Order(StringComparer.Ordinal)];

    static FieldTarget Goal => Game.CurrentLevel!.target;

    static Move? WinningMove() => Session.balancer.GetWinningSimpleMove(Session.FindMoves(calcPotential: false), Goal);

    static void PlayMove(Move move)
    {
        // One end of a move may be an empty cell, and a swap must start from a chip.
        var (from, to) = Slot.GetSlot(move.from)!.hasChip ? (move.from, move.to) : (move.to, move.from);
        Chip.Swap(Slot.GetSlot(from)!.chip!, Utils.SideFromCoords(from, to), swipeSpeed: 1);
        GameLoop.Step(20);
    }

    /// <summary>
    /// The chips themselves are listed, with their slot and parent node, so a chip that was moved
    /// for a trial and not put back shows up even if another of its colour lies there.
    /// </summary>
    static List<object> Describe() =>
    [
        (Session.eventCount, Session.lastMovementId, Session.score, SugarChip.all.Count),
        .. Slot.GetAll().Select(static slot => (slot.chip, slot.chip?.slot, slot.chip?.GetLogicPotencial(),
            slot.chip?.movedByPlayer, slot.chip?.Node.Parent, slot.GetChipIdentity(), slot.calcMode,
            slot.GetBlockLogic()?.level, slot.GetBlockLogic()?.isTakenTarget, slot.jelly?.level)),
    ];

    [Theory, MemberData(nameof(Boards))]
    public void No_question_changes_the_board_and_a_winning_move_wins(string board)
    {
        Start(LevelFiles.Read(board)!);
        for (int moves = 0; moves < 20; moves++)
        {
            // Filled up each turn, so that the level can't end for want of moves.
            Session.movesCount = 30;
            StepUntil(static () => Session.IsPlayersTurn || !Session.iteraction || Session.IsTargetRoutineOver);
            if (!Session.IsPlayersTurn) break;

            var before = Describe();
            var winning = WinningMove();
            Session.balancer.GetWinningBoosterHint(Goal, pinBoosters: 1, multiBoosters: 1, crossBoosters: 1);
            Session.ShowHint();
            Assert.Equal(before, Describe());

            // A winning move is preferred, so that the forecast gets tested; otherwise the best
            // move carries the game on. No move at all ends the test.
            if ((winning ?? Session.FindMoves().MaxBy(static move => move.potential)) is not { } move) break;
            PlayMove(move);
            if (winning != null) StepUntil(static () => Session.reachedTheTarget, seconds: 20);
        }
    }

    /// <summary>
    /// Row's match clears three reds, enough for red 3 but not for red 4, and it can't bring the
    /// blue of the third case. A pillow, bubble or box with one layer goes with the match; a second
    /// layer would need another hit. In the first toy case the red at 2,1 moves down, the bottom
    /// row clears, and the toy above 0,0 drops to its exit.
    /// </summary>
    [Theory]
    [InlineData(Row + "goal red 3", true)]
    [InlineData(Row + "goal red 4", false)]
    [InlineData(Row + "goal red 2 blue 1", false)]
    [InlineData(Row + "goal score 10", false)]
    [InlineData("r~ r~ g b\nb g r g\ngoal pillows", true)]
    [InlineData("r~ r~2 g b\nb g r g\ngoal pillows", false)]
    [InlineData("r@ r g b\nb g r g\ngoal bubbles", true)]
    [InlineData("r@2 r g b\nb g r g\ngoal bubbles", false)]
    [InlineData("r r g box1\nb g r g\ngoal boxes", true)]
    [InlineData("r r g box2\nb g r g\ngoal boxes", false)]
    [InlineData("r r g box1\nb y r b\nwall beads 2 no-hit left 3,1 | goal boxes", false)]
    [InlineData("net(r) r g b\nbox1 y r b\ngoal boxes", false)]
    [InlineData("r r g cushion1-red\nb g r g\ngoal cushions", true)]
    [InlineData("r r g cushion1-blue\nb g r g\ngoal cushions", false)]
    [InlineData("toy b r b\nr r g y\nexit 0,0 | toys bow 1 | goal toys 1", true)]
    [InlineData("toy b r b\nr r g r\nexit 0,0 | toys bow 1 | goal toys 1", true)]
    [InlineData("r g b y\nr b y g\ntoy r g b\nexit 1,0 | toys bow 1 | goal toys 1", true)]
    [InlineData("r r g\nb g r\ntoy y pot(bird)\nvine 2,0 0,0 grown 2\nexit 0,0 | toys bow 1 | goal toys 1", false)]
    [InlineData("b b toy y\ng y r b\nr r g r\nexit 2,0 | toys bow 1 | goal toys 1", false)]
    [InlineData("toy box3 b y g\n# y y r y\nexit 1,0 | toys bow 1 | goal toys 1", true)]
    [InlineData("toy r b y g\n# y y r y\nexit 1,0 | toys bow 1 | goal toys 1", false)]
    [InlineData("toy y b r\ncarpet3-red r r g\nexit 0,0 | toys bow 1 | goal toys 1", true)]
    [InlineData("toy y b r\ncarpet4-red r r g\nexit 0,0 | toys bow 1 | goal toys 1", false)]
    [InlineData("toy y b r\ncake-r-g-b < y b\n^ ^ b r\nb r r g\nexit 0,0 | toys bow 1 | goal toys 1", false)]
    [InlineData("r r g r\ncake-r-g-b(ring1-red) < b y\n^ ^ g b\npyramid1-red b y g\ngoal pyramids", false)]
    public void A_move_is_called_winning_only_if_its_own_match_wins(string level, bool wins)
    {
        Start(level + Settings);
        var move = WinningMove();
        Assert.Equal(wins, move != null);
        // A move that isn't promised to win is not played, as a lucky cascade might still win with
        // it.
        if (move == null) return;
        PlayMove(move);
        StepUntil(static () => Session.reachedTheTarget, seconds: 20);
    }

    /// <summary>
    /// In the fourth case the pillows lie at 0,1 and 3,0, so a cross at 0,0 reaches one along its
    /// column and the other along its row. In the fifth, the four reds of the goal are all the reds
    /// on the board, and a basket on one of them takes them all.
    /// </summary>
    [Theory]
    [InlineData("r r g b~\nb g r g\ngoal pillows", BoosterType.Pin, 3, 1)]
    [InlineData("r r g b~\nb g r thimble~\ngoal pillows", BoosterType.None, 0, 0)]
    [InlineData("r r g~ b~\nb g r flower-yellow\ngoal pillows", BoosterType.Pin, 3, 0)]
    [InlineData("r~ r g b\nb g r g~\ngoal pillows", BoosterType.Cross, 0, 0)]
    [InlineData("y r g b\nb g r g\nr y b y\ng b y r\ngoal red 4", BoosterType.Basket, 0, 1)]
    [InlineData("y~ r g b\nb k~ r g\nr y b~ y\ng b multi r\ngoal pillows", BoosterType.Basket, 2, 0)]
    [InlineData("y~ r g b\nb g~ r g\nr y b~ y\ng b y r\ngoal pillows", BoosterType.None, 0, 0)]
    [InlineData("r r g b~2\nb g r g\ngoal pillows", BoosterType.None, 0, 0)]
    [InlineData("r r g b@2\nb g r g\ngoal bubbles", BoosterType.None, 0, 0)]
    public void The_cheapest_booster_that_wins_is_named_with_its_cell(string text, BoosterType booster, int x, int y)
    {
        var level = LevelText.Read(text + Settings);
        Start(level);
        var expected = new BoosterHint(new int2(x, y), booster);
        Assert.Equal(expected, Session.balancer.GetWinningBoosterHint(Goal, 1, 1, 1));
        // The same answer must come from the level's text alone, through a new balancer of the
        // level's size, without the running session.
        Assert.Equal(expected, new ExtremeBalancer(level.width, level.height).GetWinningBoosterHint(level, 1, 1, 1));
        Assert.Equal(default, Session.balancer.GetWinningBoosterHint(Goal, 0, 0, 0));
    }

    [Fact]
    public void A_pin_is_not_wasted_on_the_colour_that_is_complete()
    {
        Start(Row + "goal blue 2 red 1" + Settings);
        // Blue is now complete, so though 0,0 holds a blue chip, the pin must go to the red at
        // 0,1.
        Session.CollectTarget(ChipType.SimpleChip, ChipColor.Blue, 2);
        Assert.Equal(new int2(0, 1), Session.balancer.GetWinningBoosterHint(Goal, 1, 0, 0).hintCoord);
    }

    [Fact]
    public void A_cell_is_worth_what_lies_on_it_and_a_fifth_of_what_lies_around()
    {
        Start("r r g box2\nb g r g\ngoal boxes" + Settings);
        var model = new ExtremeBalancer(4, 2);
        model.UpdateSessionData(Session);
        model.UpdateTargetData(Game.CurrentLevel!);
        model.CacheInitialData(pins: 0, multis: 0);
        model.CalcPotentialsForBlockersAndTargetsOnly();
        // The box at 3,1 is worth 420. Its diagonal neighbour 2,0 gets a fifth, 420 / 5 = 84, and
        // 0,0 is too far away to get anything. Chips have no worth of their own in this pass.
        Assert.Equal((420, 84, 0),
            (model.GetPotentialAtCoord(3, 1), model.GetPotentialAtCoord(2, 0), model.GetPotentialAtCoord(0, 0)));
        model.CalcPotentials();
        // The full pass adds the chip's own worth to its share of the box beside it.
        Assert.Equal(ChipAt(2, 1).GetLogicPotencial() + 84, model.GetPotentialAtCoord(2, 1));
    }
}
