/*
 * Tests which move the game suggests to a player who hesitates, when it does so and what takes the
 * suggestion away. Most tests start a small board, collect what onHintFound reports and let
 * seconds pass, often through Wait. They then check that list, the HintArrow and the outlines of
 * the cells. Special moves appear in the list, whereas a plain match, a winning move or a booster
 * is recognised by its arrow, outline or flash.
 */
using Sorrel;
using CatHintType = Purlpaws.CatHintUI.CatHintType;

namespace Purlpaws.Tests.Match3;

public class HintTests : BoardTest
{
    const string Settings = "\ngoal score 900000 | moves 9 | colours lemon darkblue darkgreen yellow purple pink";
    /// <summary>
    /// Two special moves compete here: raising the red in 2,1 makes a line of four, and moving the
    /// blue in 2,0 to the left makes a square.
    /// </summary>
    const string LineOrSquare = "r r g r\nb b r y\nb y b y";

    /// <summary>
    /// Wait only adds to this list, so a test that calls it twice sees the hints of both boards.
    /// </summary>
    readonly List<(CatHintType Type, Move Move)> hints = new();

    void Wait(string cells, int level, double seconds)
    {
        Start(cells + Settings, level);
        Session.onHintFound += (type, move) => hints.Add((type, move));
        Play(seconds);
    }

    [Theory]
    [InlineData("r r g r\ng b r b\nb g b g", CatHintType.FourInARow)]
    [InlineData("r r g r r\ng b r b g\nb g b g b", CatHintType.FiveInARow)]
    [InlineData("r g r b\nr r g b\ng b b g", CatHintType.TwoXTwo)]
    [InlineData("r b g g\nr g b b\ng r r b\nr b g g", CatHintType.CrossCombo)]
    [InlineData("r r g r\ng b r b\nflower bird b g", CatHintType.Mix)]
    public void The_best_special_move_is_shown(string cells, CatHintType type)
    {
        Wait(cells, level: 3, seconds: 6);
        // Assert.Single also demands that there was just one hint in these six seconds.
        Assert.Equal(type, Assert.Single(hints).Type);
        Assert.DoesNotContain(Log, static entry => entry.Kind == LogKind.Error);
    }

    [Theory]
    [InlineData(false, CatHintType.FourInARow)]
    [InlineData(true, CatHintType.TwoXTwo)]
    public void The_configuration_can_prefer_a_shape(bool isSquareFirst, CatHintType type)
    {
        MovesHintPriorityMap.MoveData square = new() { twoXtwo = true }, line = new() { fourInARow = true };
        // The order of the collection is the order of preference, and it is set before Wait starts
        // the level.
        Configuration.MovesPriorityMap = new() { Collection = isSquareFirst ? [square, line] : [line, square] };
        Wait(LineOrSquare, level: 3, seconds: 6);
        Assert.Equal(type, Assert.Single(hints).Type);
    }

    [Fact]
    public void A_chip_that_was_just_let_go_gets_its_own_size_back()
    {
        Start(LineOrSquare + Settings);
        var chip = ChipAt(0, 2);
        SlotAt(0, 2).Activate();
        Play(0.5);
        Slot.activeSlot!.Deactivate();
        GameLoop.Step();
        // One frame after the release the chip may still be shrinking. The hint must not take that
        // size for the chip's own and restore it at the end.
        Session.ShowMoveHint(Session.FindMoves().Find(move => move.solution!.chips.Contains(chip)));
        Play(0.1);
        // Counts as a change of the board and so ends the hint; the second that follows lets the
        // chip settle.
        Session.EventCounter();
        Play(1);
        Assert.Equal(Vector2.One, chip.Node.LocalScale);
    }

    [Theory]
    [InlineData("red", CatHintType.FourInARow)]
    [InlineData("blue", CatHintType.TwoXTwo)]
    public void Of_two_specials_the_one_made_of_wanted_chips_is_shown(string wanted, CatHintType type)
    {
        // Same board, but the goal decides: reds make the line and blues the square.
        Start($"{LineOrSquare}\ngoal {wanted} 50 | moves 9 | colours lemon purple pink");
        Session.onHintFound += (type, move) => hints.Add((type, move));
        Play(6);
        Assert.Equal(type, Assert.Single(hints).Type);
    }

    /// <summary>Four reds would meet if the toy went aside, where the way down ends above a hole.</summary>
    [Fact]
    public void No_hint_takes_a_toy_where_it_would_stay()
    {
        // Moving the toy right would close four reds in column 0. But column 1 ends at row 1,
        // above the hole, so the toy could not get down to the exit in 0,0.
        Start("""
            r   # # y g
            r   # # g y
            toy r # y b
            r   b # b g
            g   # # g b
            goal toys 1 | toys bow 1 | moves 9 | colours lemon purple pink | exit 0,0
            """);
        Session.onHintFound += (type, move) => hints.Add((type, move));
        Play(6);
        // The arrow proves that a hint did come, and the empty list that it was not the special
        // move.
        Assert.NotNull(Nodes.First<HintArrow>());
        Assert.Empty(hints);
    }

    /// <summary>
    /// An index of -1 means that the map lacks the pair, so a new mix in the settings has to be
    /// entered there too.
    /// </summary>
    [Fact]
    public void Every_mix_has_its_place_among_the_hints() => Assert.All(Match3Settings.Mixes, static mix =>
        Assert.NotEqual(-1, MovesHintPriorityMap.GetPriorityMapIndex(
            new() { firstChipType = mix.pair.a, secondChipType = mix.pair.b })));

    [Theory]
    [InlineData(3, 4, false)]
    [InlineData(3, 5, true)]
    [InlineData(7, 5, false)]
    [InlineData(7, 9, true)]
    public void Later_levels_give_more_time_to_think(int level, double seconds, bool isShown)
    {
        // The waits enclose the delay: on level 3 the hint falls between 4 and 5 seconds, on level
        // 7 between 5 and 9.
        Wait("r r g r\ng b r b\nb g b g", level, seconds);
        Assert.Equal(isShown, hints.Count > 0);
    }

    [Theory]
    [InlineData(3.5)]
    [InlineData(6)]
    public void Thinking_begins_with_the_players_turn_however_long_the_goals_were_read(double seconds)
    {
        StartGame("7");
        AwaitTurn();
        LevelWay.Open(7);
        Play(seconds);
        AwaitTurn();
        // Half a second before the full delay there must be no arrow, half a second after it there
        // must be one. Time spent with the level's window open would shift this if it were
        // counted.
        Play(ProjectParameters.BoardHintDelay - 0.5);
        Assert.Null(Nodes.First<HintArrow>());
        Play(1);
        Assert.NotNull(Nodes.First<HintArrow>());
    }

    [Theory]
    [InlineData(5, true)]
    [InlineData(6, false)]
    public void In_the_last_moves_the_winning_one_is_shown_instead(int moves, bool isWinningShown)
    {
        // Raising the yellow in 2,0 completes a row of three over the only pillow and wins. With
        // five moves left this is shown instead of the line of four, with six it is not.
        Start($"r r g r\ng b r b\ny y b~ g\nb g y b\ngoal pillows | moves {moves} | colours lemon purple pink");
        Session.onHintFound += (type, move) => hints.Add((type, move));
        int events = Session.eventCount;
        Play(6);
        // The winning move isn't reported through onHintFound; it shows in one more event and in
        // the outline of cell 0,1, which belongs to the yellow row.
        Assert.Equal(isWinningShown, hints.Count == 0);
        Assert.Equal(isWinningShown ? 1 : 0, Session.eventCount - events);
        Assert.Equal(isWinningShown, SlotAt(0, 1).Node.GetBelow<CellOutline>(inactive: true)!.Enabled);
    }

    [Fact]
    public void A_swap_in_the_last_moment_forestalls_the_hint()
    {
        const string cells = "r r g r\ng b r b\nb g b g";
        Wait(cells, level: 3, seconds: 0);
        int frames = 0;
        // The first run measures after how many frames the hint appears; the limit of 600 only
        // keeps a missing hint from hanging the test.
        for (; hints.Count == 0 && frames < 600; frames++) GameLoop.Step();
        Assert.Single(hints);

        Wait(cells, level: 3, seconds: 0);
        // The second run stops one frame short of that, so the swap comes at the last possible
        // moment.
        GameLoop.Step(frames - 1);
        Session.SwapByPlayer(ChipAt(2, 1), SlotAt(2, 2));
        GameLoop.Step(3);
        Assert.True(Session.swaping);
        // The single entry is the one from the first run; the second must not have added another.
        Assert.Single(hints);
    }

    [Fact]
    public void A_hint_that_was_not_allowed_comes_later()
    {
        Start("r r g r\ng b r b\nb g b g" + Settings);
        Game.CurrentLevelNumber = 3;
        Session.BlockHint = true;
        Play(10);
        Assert.Null(Nodes.First<HintArrow>());
        // After the block ends, a hint must come within six seconds without any move by the
        // player.
        Session.BlockHint = false;
        Play(6);
        Assert.NotNull(Nodes.First<HintArrow>());
    }

    /// <summary>
    /// Takes the place of the booster panel and only records which boosters were told to flash.
    /// </summary>
    sealed class Buttons : IBoosterPanel
    {
        public List<BoosterType> Flashed { get; } = new();
        public BoosterType ActiveBooster { get; set; }
        public void BoosterFlash(BoosterType type) => Flashed.Add(type);
    }

    [Fact]
    public void A_booster_that_wins_flashes_until_the_board_changes()
    {
        StartGame("1");
        AwaitTurn();
        var buttons = new Buttons();
        // The panel registered so far is removed first, so that the flashes reach the recording
        // one.
        Core.Unregister<IBoosterPanel>();
        Core.Register<IBoosterPanel>(buttons);
        Core.Get<Inventory>()!.AddBooster(BoosterType.Pin, 1);
        // One pillow is left and one pin is in the inventory, so using the pin wins. It flashes
        // twice in nine seconds, and no arrow is shown beside it.
        Start("r r g b~\nb g r g\ngoal pillows | moves 5 | colours lemon purple pink");
        Play(9);
        Assert.Equal([BoosterType.Pin, BoosterType.Pin], buttons.Flashed);
        Assert.Null(Nodes.First<HintArrow>());

        // Blocked first, so that no new hint can start after the event ends the flashing; the
        // count then has to stay at two.
        Session.BlockHint = true;
        Session.EventCounter();
        Play(7);
        Assert.Equal(2, buttons.Flashed.Count);
    }

    [Fact]
    public void A_hint_ends_with_the_next_move_and_waits_for_lessons()
    {
        Wait("r r g r\ng b r b\nb g b g", level: 3, seconds: 6);
        var outline = SlotAt(0, 2).Node.GetBelow<CellOutline>(inactive: true)!;
        Assert.True(outline.Enabled);
        Assert.True(SlotAt(2, 1).Node.GetBelow<CellOutline>(inactive: true)!.Enabled, "The chip to move is left out");
        // The chip has to go up, and 90 degrees is the arrow's rotation for that.
        Assert.Equal(90, Nodes.First<HintArrow>()!.Node.Rotation, 1);
        // Set before the swap, so that whatever the board offers afterwards brings no new hint;
        // the list keeps its one entry.
        Session.BlockHint = true;
        Swap(2, 1, Side.Top);
        Play(3);
        Assert.False(outline.Enabled);
        Assert.Null(Nodes.First<HintArrow>());
        Assert.Single(hints);
    }

    [Fact]
    public void Where_hints_follow_without_a_pause_their_outline_does_not_blink()
    {
        Wait("r r g r\ng b r b\nb g b g", level: 3, seconds: 6);
        var outline = SlotAt(0, 2).Node.GetBelow<CellOutline>(inactive: true)!;
        // The outline is checked after each single frame, because a gap of just one would be seen
        // as a blink.
        for (int frame = 0; frame < 60 * 4; frame++)
        {
            GameLoop.Step();
            Assert.True(outline.Enabled);
        }
    }

    [Fact]
    public void No_swap_is_shown_while_a_booster_is_in_the_hand()
    {
        Wait("r r g r\ng b r b\nb g b g", level: 3, seconds: 6);
        // Taking up the pin must clear the hint that is already shown. After it is cancelled, a
        // new one has six seconds to appear.
        var pin = BoosterPlay.TakeUp("Pin");
        Play(1);
        Assert.False(SlotAt(0, 2).Node.GetBelow<CellOutline>(inactive: true)!.Enabled);
        Assert.Null(Nodes.First<HintArrow>());
        pin.Cancel();
        Play(6);
        Assert.NotNull(Nodes.First<HintArrow>());
    }
}
