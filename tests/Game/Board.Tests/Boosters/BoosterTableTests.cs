/*
 * Runs each booster and the plate's abilities on small boards written out as text, with a fixed
 * limit and no falling chips, so that a difference can be put down to the thing under test. A test
 * starts a board, attaches its listeners, then lets Use or a plate do the work and compares the
 * cells, the events or the score. Rows of text go from the top down while coordinates count from
 * the bottom left, so the first chip of a board with five rows is 0,4. Several tests let the moves
 * or the time run out on purpose to check what happens to work in progress.
 */
using Purlpaws.Abilities;

namespace Purlpaws.Tests.Match3;

/// <summary>Every booster and all that the plate does, on boards on which nothing falls.</summary>
public class BoosterTableTests : BoardTest
{
    /// <summary>
    /// Goes after the goal and ends with a line break, so the rows of the board can follow
    /// directly. As nothing falls, a cleared cell stays empty and can be found afterwards.
    /// </summary>
    const string Settings = "moves 20 | colours red green blue yellow fish | fall nowhere\n";

    // The last row keeps a move open, so that nothing is shuffled.
    const string Cells = """
        r g y moth(b) g r
        y row-blue r g box2 b
        g y b multi r y
        b net(multi) g y b f
        p p g p y toy
        """;

    /// <summary>
    /// Four rows with boxes for the plate to hit, the row of boxes being row 2 when counted from
    /// the bottom.
    /// </summary>
    const string Boxes = """
        r g y b g r y
        box1 box2 box1 box1 box1 box1 b
        g y b r r y r
        p p g p y f g
        """;

    /// <param name="taps">Columns and rows.</param>
    /// <param name="changes">Each cell that differs afterwards, with what is left in it.</param>
    [Theory]
    [InlineData("Pin", new[] { 0, 4 }, "0,4 nothing")]
    [InlineData("Pin", new[] { 4, 3 }, "4,3 Block1")]
    [InlineData("Pin", new[] { 1, 1 }, "1,1 MultiColorBomb")]
    [InlineData("Pin", new[] { 3, 2, 5, 0, 0, 4 }, "0,4 nothing")]
    [InlineData("Basket", new[] { 4, 3, 5, 0, 0, 4 }, "0,4 nothing; 2,3 nothing; 4,2 nothing; 4,3 Block1; 5,4 nothing")]
    [InlineData("PawBooster", new[] { 0, 4, 1, 4 }, "0,4 Green; 1,4 Red")]
    [InlineData("PawBooster", new[] { 5, 4, 4, 3, 0, 4, 0, 3 }, "0,3 Red; 0,4 Yellow")]
    [InlineData("Aerosol", new[] { 0, 4, 3, 4 }, "3,4 Blue")]
    public void A_booster_changes_just_these_cells(string booster, int[] taps, string changes)
    {
        AllowError("userProfile[");
        Start("goal score 900000 | " + Settings + Cells);
        var before = Look();
        // Pairs before the last usable one are refusals. For the pin, 3,2 and 5,0 must leave the
        // booster in the hand, so that 0,4 is the cell that goes.
        Use(booster, taps);
        // Except keeps only entries whose text is new. The basket on red at 0,4 empties the four
        // red cells, and the box at 4,3, which borders 4,2, drops from level 2 to 1.
        Assert.Equal(changes, string.Join("; ", Look().Except(before)));
        // Using a booster does not cost a move.
        Assert.Equal(20, Session.movesCount);
    }

    /// <param name="chosen">The row of a chip in the first column that is tapped before; -1 for none.</param>
    [Theory]
    [InlineData(-1, true)]
    [InlineData(4, false)]
    [InlineData(3, true)]
    public void The_paw_keeps_up_with_a_hasty_hand(int chosen, bool drags)
    {
        Start("goal score 900000 | " + Settings + Cells);
        var before = Look();
        // The board is still on its way.
        Play(1);
        var paw = BoosterPlay.TakeUp("PawBooster");
        Play(0.25);
        // With 4 the red chip is chosen and the tap on 1,4 completes the swap. With 3 the chip
        // below it is chosen first, and the drag from 0,4 has to replace that choice. The result
        // is the same in all cases.
        if (chosen >= 0) TapAt(PlaceOfCell(new(0, chosen)));
        if (drags) Swipe(new int2(0, 4), new int2(1, 4));
        else TapAt(PlaceOfCell(new(1, 4)));
        StepUntil(() => !paw.IsAlive(), seconds: 10);
        Assert.Equal("0,4 Green; 1,4 Red", string.Join("; ", Look().Except(before)));
    }

    [Fact]
    public void A_drag_that_the_paw_has_begun_ends_with_it()
    {
        Start("goal score 900000 | " + Settings + Cells);
        var paw = BoosterPlay.TakeUp("PawBooster");
        Play(0.25);
        // The finger goes down on a chip while the paw is out and is not lifted again. After the
        // paw is put back, moving on to the neighbour must not turn into an ordinary swap.
        Input.FeedPress(true, PlaceOfCell(new(0, 4)));
        GameLoop.Step();
        paw.Back();
        // Waits until swaps are allowed again; before that the move would be ignored anyway and
        // prove nothing.
        StepUntil(static () => Session.MaySwap);
        Input.FeedMove(PlaceOfCell(new(1, 4)));
        Play(1);
        Assert.Equal(int2.Null, Session.swipeCoord);
    }

    /// <param name="row">The pin goes into its first cell.</param>
    [Theory]
    [InlineData("moth2(r) g b")]
    [InlineData("net2(r) g b")]
    [InlineData("net(ring1-red) g pyramid1-red")]
    [InlineData("egg2 g b")]
    [InlineData("clock5 g b")]
    [InlineData("pearl2 g b")]
    [InlineData("seaweed g b")]
    [InlineData("basket-red g b")]
    [InlineData("basket3-red g b")]
    [InlineData("beads-r-g-b g b")]
    [InlineData("^ ^ b", "", "cake-r-g-b < g")]
    [InlineData("cushion3-red g b")]
    [InlineData("needle < b")]
    [InlineData("soap(red) g b", "slide 0,0 2,0")]
    [InlineData("pot g b", "vine 0,0 2,0 grown 0")]
    [InlineData("pot g b", "vine 0,0 2,0 grown 2")]
    [InlineData("r pot b", "vine 1,0 0,0 grown 1")]
    [InlineData("scissors b bag", "tape 2,0 0,0")]
    [InlineData("duck g b")]
    [InlineData("thimble g b")]
    [InlineData("+5 g b")]
    [InlineData("bag b scissors", "tape 0,0 2,0", "y b g", false)]
    [InlineData("carpet9-red g b", "", "y b g", false)]
    [InlineData("pyramid1-red g net(ring1-red)", "", "y b g", false)]
    [InlineData("toy g b", "", "y b g", false)]
    public void A_pin_is_refused_or_pricks_something(string row, string settings = "", string above = "y b g",
        bool isTaken = true)
    {
        // The tested cells form the left part of the lowest row, so the first of them is 0,0.
        // Further settings, such as a vine or a tape between cells, follow the board on a line of
        // their own.
        Start($"goal score 900000 | {Settings}r g y b r y\ny p p g p r\n{above} y r g\n{row} y r g\n{settings}");
        Play(1);
        // The closer look is needed because a prick may only take a level off a cover or a colour
        // off a block, which Look does not show.
        string[] before = LookClosely();
        var pin = BoosterPlay.TakeUp("Pin");
        Play(0.25);
        BoosterPlay.TapCell(new(0, 0));
        Play(4);
        // Both halves have to agree: a refused pin is still in play and has changed nothing, while
        // an accepted one is gone and has left a difference.
        Assert.Equal((!isTaken, isTaken), (pin.IsAlive(), !LookClosely().SequenceEqual(before)));
    }

    [Fact]
    public void The_cross_refuses_fish_and_clears_row_and_column()
    {
        Start("goal score 900000 | " + Settings + Cells);
        var gone = WatchDestroyed();
        // The first pair is the fish at 5,1, which is refused; the second, 0,4, is where the cross
        // works.
        Use("Cross", [5, 1, 0, 4]);
        // Only some cells of column 0 and row 4 are named, and others may go too, since a cleared
        // chip can set off more.
        Assert.Superset(new HashSet<int2> { new(0, 0), new(0, 2), new(2, 4), new(5, 4) }, gone);
        Assert.DoesNotContain(new int2(5, 1), gone);
    }

    [Fact]
    public void The_basket_turns_the_colour_of_a_line_into_lines_across_and_up_in_turn()
    {
        Start("goal score 900000 | " + Settings + Cells);
        var made = WatchSpecials();
        Use("Basket", [1, 3]);
        // The tapped chip is the blue line at 1,3. The board holds five more blue chips, counting
        // the one in the moth at 3,4, which fits the five lines that are made.
        Assert.Equal("VertBomb HorBomb VertBomb HorBomb VertBomb", string.Join(' ', made));
    }

    [Fact]
    public void The_basket_on_a_multicolour_chip_clears_the_board()
    {
        Start("goal score 900000 | " + Settings + Cells);
        var gone = WatchDestroyed();
        Use("Basket", [3, 2]);
        Assert.Superset(new HashSet<int2> { new(3, 2), new(0, 0), new(5, 4), new(5, 1) }, gone);
        // Cell 5,0 holds the toy, which stays when all around it is cleared, though the fish at
        // 5,1 goes.
        Assert.DoesNotContain(new int2(5, 0), gone);
    }

    [Theory]
    [InlineData("Pin", 0, 4)]
    [InlineData("Cross", 0, 4)]
    [InlineData("Basket", 0, 4)]
    [InlineData("Basket", 3, 2)]
    public void A_booster_is_not_seen_before_it_moves(string booster, int x, int y)
    {
        Start("goal score 900000 | " + Settings + Cells);
        var figure = BoosterPlay.TakeUp(booster).skeletonAnimation!;
        Play(0.25);
        Input.FeedPress(true, PlaceOfCell(new(x, y)));
        // Stops at the first frame in which the figure is shown. It must be playing by then, or a
        // still pose would flash up before the movement.
        StepUntil(() => figure.IsActive);
        Assert.True(figure.IsPlaying);
    }

    [Theory]
    [InlineData("Clock", 20, 35)]
    [InlineData("ExtraMoves", 35, 20)]
    public void Clock_and_moves_let_the_level_last(string booster, int moves, int seconds)
    {
        Start("goal score 900000 | " + Settings + Cells);
        Use(booster, []);
        // Either booster adds fifteen to its own limit and leaves the other at 20. The cast drops
        // the part of a second that has passed.
        Assert.Equal((moves, seconds), (Session.movesCount, (int)Session.timeLeft));
    }

    [Fact]
    public void The_finger_makes_flowers_and_buttons_or_nothing()
    {
        AllowError("userProfile[");
        var made = new HashSet<ChipType>();
        for (int tries = 0; tries < 12; tries++)
        {
            // A new board for each try, as the one before may have changed the cell. The plain
            // chip in the set stands for a try that made nothing.
            Start("goal score 900000 | " + Settings + Cells);
            Use("Finger", [0, 4]);
            made.Add(ChipAt(0, 4).chipType);
        }
        Assert.Equal([ChipType.SimpleChip, ChipType.SimpleBomb, ChipType.CrossBomb], made.Order());
    }

    [Theory]
    [InlineData(AbilityType.BirdOnBowl, "Bird Bird", 0)]
    [InlineData(AbilityType.FlowerOnBowl, "SimpleBomb", 0)]
    [InlineData(AbilityType.ButtonOnBowl, "CrossBomb", 0)]
    [InlineData(AbilityType.LuckyOnBowl, "CrossBomb|((Bird|SimpleBomb|CrossBomb) ){1,2}Bird", 0)]
    [InlineData(AbilityType.PawOnBowl, "", 2)]
    [InlineData(AbilityType.TailOnBowl, "", 5)]
    public void A_full_plate_sets_off_its_ability_once(AbilityType ability, string specials, int hits)
    {
        Start("goal boxes | " + Settings + Boxes);
        var (plate, bus) = (BoosterPlay.LayPlate(isAutomatic: true, ability), Core.Get<SessionEventBus>()!);
        var (made, told, struck) = (WatchSpecials(), new List<AbilityType>(), 0);
        bus.onAbilityUsage += told.Add;
        bus.onBlockCrush += (_, _, _) => struck++;

        // Far more than the plate holds. The surplus is lost, which is why Fill is back at 0 after
        // a single use.
        plate.CollectFish(99, animated: true);
        // Two waits in this order: the plate is not in use yet at this point, so waiting only for
        // the end would succeed at once.
        StepUntil(() => plate.IsInUse);
        StepUntil(() => !plate.IsInUse);
        // Anchored at both ends, so an extra special fails the test. For LuckyOnBowl either
        // "CrossBomb" alone passes, or one or two specials and then a bird, such as "SimpleBomb
        // Bird".
        Assert.Matches($"^({specials})$", string.Join(' ', made));
        Assert.Equal((hits, 1, 0f), (struck, plate.UsagesCount, plate.Fill));
        Assert.Equal([ability], told);
        AwaitTurn();
    }

    [Theory]
    [InlineData(false, AbilityType.None)]
    [InlineData(true, AbilityType.None)]
    [InlineData(true, AbilityType.ExtraBirdOnStart)]
    public void Without_an_ability_of_its_own_a_full_plate_waits_for_a_tap_and_strikes_five_times(
        bool isAutomatic, AbilityType ability)
    {
        Start("goal score 900000 | " + Settings + "r g y b g r y\ng y b r b y r\np p g p y b g");
        var (plate, gone) = (BoosterPlay.LayPlate(isAutomatic, ability), WatchDestroyed());
        plate.CollectFish(15, animated: true);
        Play(3);
        // Three seconds on, the full plate has not started by itself and the player still has the
        // turn.
        Assert.True(plate.isFull && Session.IsPlayersTurn);

        plate.OnClick();
        StepUntil(() => !plate.IsInUse);
        // The set counts different cells, so the five strikes hit five of them, for 100 points
        // apiece.
        Assert.Equal((5, 500), (gone.Count, Session.score));
    }

    [Theory]
    [InlineData("moves 20", false)]
    [InlineData("seconds 60", false)]
    [InlineData("moves 20", true)]
    public void A_full_plate_has_its_turn_before_more_moves_are_offered(string limit, bool isAutomatic)
    {
        Start($"goal score 900000 | {limit} | colours red green blue yellow fish | fall nowhere\n" + Cells);
        // The listeners share one list, so that the order of the two events can be checked and not
        // just that both came.
        var (plate, bus, told) = (BoosterPlay.LayPlate(isAutomatic), Core.Get<SessionEventBus>()!, new List<string>());
        bus.onCatBowlUsed += () => told.Add("plate");
        bus.onNoMoreMoves += () => told.Add("offer");
        plate.CollectFish(15, animated: true);
        (Session.movesCount, Session.timeLeft) = (0, 0);
        // Moves and time were both set to zero, so one test body serves levels with either limit.
        StepUntil(() => told.Contains("offer"), seconds: 15);
        Assert.Equal(["plate", "offer"], told);
        Assert.Equal((false, 0f), (plate.IsInUse, plate.Fill));
    }

    [Fact]
    public void With_the_moves_that_were_bought_the_plate_takes_taps_again()
    {
        Start("goal score 900000 | moves 20 | colours red green blue yellow fish | fall nowhere\n" + Cells);
        var plate = BoosterPlay.LayPlate(isAutomatic: false).Node.GetBelow<Button>()!;
        Session.movesCount = 0;
        StepUntil(() => !plate.Interactable, seconds: 15);
        // The button has to be usable straight after this call, without another step of the game.
        Session.OnNoMoreMovesAddMoves(5);
        Assert.True(plate.Interactable);
    }

    [Fact]
    public void A_booster_in_the_hand_does_not_cost_a_full_plate_its_turn_when_the_time_is_up()
    {
        Start("goal score 900000 | seconds 60 | colours red green blue yellow fish | fall nowhere\n" + Cells);
        var (plate, bus, told) =
            (BoosterPlay.LayPlate(isAutomatic: false), Core.Get<SessionEventBus>()!, new List<string>());
        bus.onCatBowlUsed += () => told.Add("plate");
        bus.onNoMoreMoves += () => told.Add("offer");
        plate.CollectFish(15, animated: true);
        BoosterPlay.TakeUp("Pin");
        // One second is left and runs out by itself while the pin is still in the hand, unlike a
        // limit that is set to zero directly.
        Session.timeLeft = 1;
        StepUntil(() => told.Contains("offer"), seconds: 15);
        Assert.Equal(["plate", "offer"], told);
    }

    [Theory]
    [InlineData("f f y g b\ng b f y r", 3)]
    [InlineData("f f y f b\ng b f y r", 6)]
    [InlineData("f f y f f\ng b f y r", 8)]
    public void More_fish_in_a_match_count_more(string rows, int fill)
    {
        Start("goal score 900000 | " + Settings + "p p g p y\n" + rows);
        var plate = BoosterPlay.LayPlate(isAutomatic: false);
        // Lifts the fish at 2,0 into the gap in the row above. Three in a line fill the plate by
        // 3, four by 6 and five by 8.
        Swap(2, 0, Side.Top);
        Play(3);
        Assert.Equal(fill, plate.Fill);
        // Matches of four or five fish leave no special chip on the board.
        Assert.Empty(Chip.GetAll(static chip => chip.chipType != ChipType.SimpleChip));
    }

    [Fact]
    public void A_plate_tells_once_that_it_is_full_and_loses_what_it_cannot_hold()
    {
        Start("goal boxes | " + Settings + Boxes);
        var (plate, told) = (BoosterPlay.LayPlate(isAutomatic: false), 0);
        Core.Get<SessionEventBus>()!.onCatBowlFilled += () => told++;
        // Four meals of 8 would make 32. The plate holds 8 after the first and stays at 15 from
        // the second on, so the event may come only once.
        for (int meal = 0; meal < 4; meal++)
        {
            plate.CollectFish(8, animated: true);
            Play(1);
        }
        Assert.Equal((1, 15f), (told, plate.Fill));
    }

    [Fact]
    public void A_plate_that_is_blocked_while_the_pet_gets_ready_gives_the_board_back()
    {
        Start("goal boxes | " + Settings + Boxes);
        var plate = BoosterPlay.LayPlate(isAutomatic: true, AbilityType.PawOnBowl);
        plate.CollectFish(15, animated: true);
        StepUntil(() => plate.IsInUse);
        // Blocked after the plate has taken the turn but before a strike. The turn has to come
        // back with the plate still full and no use counted.
        plate.BlockedByTutorial = true;
        AwaitTurn();
        Assert.Equal((true, 0), (plate.isFull, plate.UsagesCount));
    }

    [Fact]
    public void A_booster_that_is_paid_for_finishes_its_work_when_the_time_runs_out()
    {
        Start("goal score 900000 | seconds 60 | colours red green blue yellow fish | fall nowhere\n" + Cells);
        BoosterPlay.TakeUp("Basket");
        Session.timeLeft = 1;
        StepUntil(() => Session.timeLeft == 0);
        // The basket is already paid for, so it must still take a tap a good while after the clock
        // has reached zero.
        Play(1.6);
        TapAt(PlaceOfCell(new(0, 4)));
        StepUntil(() => Session.currentState == SessionAssistant.State.PopupNoMoreMoves, seconds: 10);
        Assert.False(Core.Exists<IBoosterLogic>());
        // With nothing falling in, the empty cell proves that the basket did its work before the
        // popup came.
        Assert.Null(SlotAt(0, 4).chip);
    }

    [Fact]
    public void A_paw_that_has_only_chosen_a_chip_is_put_back_when_the_time_runs_out()
    {
        Start("goal score 900000 | seconds 60 | colours red green blue yellow fish | fall nowhere\n" + Cells);
        BoosterPlay.TakeUp("PawBooster");
        // One tap only chooses a chip. The paw has done nothing yet, so the end of time may take
        // it back, where the basket was allowed to finish.
        BoosterPlay.TapCell(new(0, 4));
        Session.timeLeft = 0;
        StepUntil(() => Session.currentState == SessionAssistant.State.PopupNoMoreMoves, seconds: 10);
        Assert.False(Core.Exists<IBoosterLogic>());
    }

    [Theory]
    [InlineData("Pin")]
    [InlineData("Cross")]
    [InlineData("Basket")]
    public void A_level_that_is_left_takes_the_booster_with_it(string booster)
    {
        Start("goal score 900000 | " + Settings + Cells);
        var logic = BoosterPlay.TakeUp(booster);
        Play(0.25);
        BoosterPlay.TapCell(new(0, 4));
        // Makes sure the booster is at work before the level goes; otherwise the test would only
        // cover one that is still waiting.
        Assert.True(logic.isInUse);
        Session.Abandon();
        Board.ReleaseField();
        // Time for anything the booster had left to do, now that its board has been released.
        Play(2);
        Assert.False(Core.Exists<IBoosterLogic>());
    }

    [Theory]
    [InlineData(TrackerConditionType.Easier, "1,3 2,3 4,3 5,3", new[] { 0, 1 })]
    [InlineData(TrackerConditionType.Harder, "0,1 1,1 2,1 3,1 4,1", new[] { 3, 4 })]
    public void Steering_chooses_the_best_or_the_worst(TrackerConditionType mode, string swept, int[] rows)
    {
        // Row 3 holds four boxes around a multicolour chip, and row 1 has a single box. Easier
        // sweeps just the boxes of row 3 and leaves out 3,3; Harder sweeps the first five cells of
        // row 1.
        Start("goal boxes | " + Settings + """
            r g y b g r y
            b box2 box2 multi box2 box2 b
            g y b r r y r
            box1 b y g b r y
            p p g p y f g
            """);
        Assert.Equal(swept, string.Join(' ', FishBowl.GetRowTargets(mode).Select(NameOf)));
        // The choice varies, so it is made forty times and reduced to the rows that occurred. Both
        // expected rows have to turn up and no other.
        Assert.Equal(rows, Enumerable.Range(0, 40)
            .Select(_ => FishBowl.GetPawCandidateByMode(Slot.GetAll(), mode)!.coord.y).Distinct().Order());
    }

    static void Use(string booster, int[] taps)
    {
        var logic = BoosterPlay.TakeUp(booster);
        Play(0.25);
        // Takes the flat list two numbers at a time, as column and row. An empty list taps
        // nothing, for boosters that work as soon as they are taken up.
        foreach (int[] cell in taps.Chunk(2)) BoosterPlay.TapCell(new(cell[0], cell[1]));
        // Ends when the booster is done, so a test whose taps are all refused fails here and not
        // in a later comparison.
        StepUntil(() => !logic.IsAlive(), seconds: 10);
        Assert.Equal(SessionAssistant.State.Field, Session.currentState);
        Assert.True(Core.Get<ControlAssistant>()!.Enabled);
        Settle();
    }

    static string NameOf(Slot slot) => $"{slot.coord.x},{slot.coord.y}";

    /// <summary>
    /// Writes a cell as text such as "4,3 Block2" or "0,4 Red". The order of the cases matters: a
    /// block is named before the chip in its cell is considered, and only plain chips are told
    /// apart by colour.
    /// </summary>
    static List<string> Look() => Slot.GetAll().ConvertAll(static slot => $"{NameOf(slot)} " + slot switch
    {
        { block: { } block } => $"{block.type}{block.level}",
        { chip: { chipType: ChipType.SimpleChip } chip } => $"{chip.color}",
        _ => slot.chip?.chipType.ToString() ?? "nothing",
    });

    /// <summary>
    /// Adds the level of a chip's cover and the number of colours in a block. Zip pairs two
    /// separate lists, so it relies on GetAll giving the cells in the same order both times.
    /// </summary>
    static string[] LookClosely() => [.. Look().Zip(Slot.GetAll(),
        static (seen, slot) => $"{seen} {slot.chip?.chipBlock?.level} {slot.block?.colors.Count}")];

    /// <summary>
    /// Call it after Start and before the action, since the bus is looked up at once and earlier
    /// events are missed. The set goes on filling after it is returned, and a cell hit twice counts
    /// once.
    /// </summary>
    static HashSet<int2> WatchDestroyed()
    {
        var cells = new HashSet<int2>();
        Core.Get<SessionEventBus>()!.onChipDestroy += (_, _, cell) => cells.Add(cell);
        return cells;
    }

    /// <summary>
    /// A list and not a set, because the tests check the order and the number of the specials.
    /// </summary>
    static List<ChipType> WatchSpecials()
    {
        var types = new List<ChipType>();
        Core.Get<SessionEventBus>()!.onBonusCreate += (type, _, _) => types.Add(type);
        return types;
    }
}
