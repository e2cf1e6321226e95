/*
 * Lets each special go off on a full board, alone or swapped with another, and compares the cells
 * that empty, their order and the score. SetOff chooses between a swap and a plain hit,
 * ChooseForBirds fixes where birds fly, and Film watches the slots frame by frame and turns them
 * into a picture of digits. The other tests check single mixes: what they leave on the board, what
 * is seen on the way, and what happens when the level ends in the middle of one.
 */
namespace Purlpaws.Tests.Match3.Chips;

/// <summary>What each special strikes, alone and with each other one. Nothing falls on this board, so that the holes
/// tell.</summary>
public class SpecialsTests : BoardTest
{
    // 1 goes first, then 2, then 3; cells of one number go together.
    const string
        ring = "0000000 0000000 0111000 0111000 0111000 0000000 0000000",
        row = "0000000 0000000 0000000 1111111 0000000 0000000 0000000",
        column = "0010000 0010000 0010000 0010000 0010000 0010000 0010000",
        cross = "0010000 0010000 0010000 1111111 0010000 0010000 0010000",
        square = "0000000 0111110 0111110 0122110 0111110 0111110 0000000",
        twoLines = "0001000 0001000 0001000 1122111 0001000 0001000 0001000",
        broadCross = "0011100 0011100 1111111 1122111 1111111 0011100 0011100",
        all = "1111111 1111111 1111111 1111111 1111111 1111111 1111111";

    /// <summary>
    /// The groups of a picture are rows from the top down. A special alone strikes around its own
    /// cell (2, 3), while a mix is centred on the cell it was swiped to, (3, 3): ring covers x = 1
    /// to 3, and broadCross has its columns at x = 2 to 4. For the score, the 33 cells of
    /// broadCross at 20 give 660, and the six other chips of a single row give 120.
    /// </summary>
    [Theory]
    [InlineData("flower-b", "g", ring, 160)]
    [InlineData("button-b", "g", cross, 240)]
    [InlineData("row-b", "g", row, 120)]
    [InlineData("column-b", "g", column, 120)]
    [InlineData("bird-b", "g", "0000000 0000000 0000000 0010000 0000000 0000000 2000000", 40)]
    [InlineData("multi", "g", "0200200 0020020 2000200 0213002 0002020 0020002 2000020", 800)]
    [InlineData("flower-b", "flower-r", square, 540)]
    [InlineData("button-b", "flower-r", broadCross, 660)]
    [InlineData("button-b", "button-r", broadCross, 660)]
    [InlineData("row-b", "row-r", twoLines, 260)]
    [InlineData("row-b", "column-r", twoLines, 260)]
    [InlineData("column-b", "column-r", twoLines, 260)]
    [InlineData("row-b", "flower-r", broadCross, 660)]
    [InlineData("row-b", "button-r", broadCross, 660)]
    [InlineData("column-b", "flower-r", broadCross, 660)]
    [InlineData("column-b", "button-r", broadCross, 660)]
    [InlineData("bird-b", "bird-r", "2000002 0000000 0000000 0011000 0000000 0000000 2000000", 120)]
    [InlineData("bird-b", "flower-r", "0000043 0000044 0000000 0021000 0000000 0000000 0000000", 100)]
    [InlineData("bird-b", "button-r", "3333333 0000003 0000003 0021003 0000003 0000003 0000003", 280)]
    [InlineData("bird-b", "row-r", "3333333 0000000 0000000 0021000 0000000 0000000 0000003", 220)]
    [InlineData("bird-b", "column-r", "3000003 0000003 0000003 0021003 0000003 0000003 0000003", 220)]
    [InlineData("multi", "flower-r", "1221221 2122122 2212221 1222212 2212222 2221220 2122120", 2120)]
    [InlineData("multi", "button-r", "1221221 2122122 2212221 1222212 2212222 2221222 2122122", 1440)]
    [InlineData("multi", "row-r", "1221221 2122122 2212221 1222212 2212222 2221222 2122122", 1440)]
    [InlineData("multi", "column-r", "1221221 2122102 2212201 1222212 2212222 2221222 2122122", 1400)]
    [InlineData("multi", "multi", all, 1960)]
    public void Each_special_strikes_its_cells(string a, string b, string struck, int score)
    {
        Start($"""
            goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere
            r g y r g y r
            y r g b r g b
            g y r b g y r
            r g {a} {b} y r g
            b y r g b g y
            y b g r y b g
            g r b y r g y
            """);
        // Must come before the special is set off, and the film as well, since it notes the chips
        // of the start when it is made.
        ChooseForBirds();
        var board = new Film();
        SetOff(ChipAt(2, 3), ChipAt(3, 3));
        board.Watch(seconds: 4);

        Assert.Equal((struck, score), (board.ToString(), Session.score));
        Assert.Empty(Chip.busyList);
        Assert.Empty(Chip.gravityBlockers);
        Assert.True(Session.m_isGravityAllowed);
        // Looks at all chip nodes, not only those on the board, to find chips that lost their slot
        // without being released.
        Assert.DoesNotContain(Nodes.All<Chip>(), static chip => chip.slot == null);
        Assert.Empty(Nodes.All<Lightning>());
        Assert.Empty(Log);
    }

    [Fact]
    public void A_bird_turns_its_colour_into_birds_and_each_takes_a_chip_with_it()
    {
        Start("""
            goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere
            r g y b g y b
            y b g b r g y
            g y multi bird-r g y b
            b y b g b g y
            g b y g y b r
            """);
        Chip.Swap(ChipAt(2, 2), Side.Right, swipeSpeed: 1);
        Play(6);
        // The multicolour chip, four red ones, and four more.
        Assert.Equal(9, Slot.GetAll(static slot => !slot.hasChip).Count);
        Assert.Empty(Log);
    }

    [Theory]
    [InlineData("flower")]
    [InlineData("button")]
    [InlineData("row")]
    [InlineData("column")]
    public void What_a_bird_takes_to_an_obstacle_strikes_it_once(string special)
    {
        Start($"""
            goal boxes | moves 30 | colours red green blue yellow | fall nowhere
            r g y r g box3
            bird-b {special}-r g b r g
            g y r b g y
            """);
        Chip.Swap(ChipAt(0, 1), Side.Right, swipeSpeed: 1);
        Play(4);
        // The box starts at level 3, and the bird and the special it carries may take only one
        // level between them.
        Assert.Equal(2, SlotAt(5, 2).block!.level);
    }

    [Theory]
    [InlineData("bird-b")]
    [InlineData("multi")]
    public void No_chip_blinks_as_it_turns_into_a_special(string mixedWith)
    {
        Start($"""
            goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere
            r g y r g
            g {mixedWith} flower-r g b
            b y r b g
            """);
        Play(0.2);
        Chip.Swap(ChipAt(1, 1), Side.Right, swipeSpeed: 1);
        // Checked after each frame, because a dip in alpha that lasts a frame or two would be gone
        // by the end.
        for (int frame = 0; frame < 120; frame++)
        {
            GameLoop.Step();
            Assert.DoesNotContain(Nodes.All<Chip>(), static chip => chip.animator!.skeleton.Alpha < 1);
        }
    }

    [Theory]
    [InlineData("cake-r-g-y <", "^ ^")]
    [InlineData("beads-r-g-y b", "b r")]
    [InlineData("cushion-r b", "b r")]
    public void A_bird_spares_an_obstacle_that_its_colour_does_nothing_to(string upper, string lower)
    {
        Start($"""
            goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere
            {upper} bird-r bird-b g
            {lower} y g r
            """);
        var obstacle = SlotAt(0, 1);
        // The red bird at x = 2 lists the obstacle as a target, the blue one at x = 3 does not;
        // none of the three obstacles has blue among its colours.
        Assert.Equal((true, false), (FliesThere(2), FliesThere(3)));

        bool FliesThere(int bird) =>
            ((Bird)ChipAt(bird, 1).logic!).GetPriorityCandidates(isSmart: false).Contains(obstacle);
    }

    [Fact]
    public void Shots_hit_nothing_when_the_level_has_been_left()
    {
        Start("""
            goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere
            r g y r g
            r multi flower-g g r
            g y g b g
            """);
        Scenes.Register("elsewhere", static () => { });
        Chip.Swap(ChipAt(1, 1), Side.Right, swipeSpeed: 1);
        // Waits until shots are in the air, so that the scene changes before they have all landed.
        StepUntil(static () => Nodes.First<Lightning>() != null, seconds: 3);
        Scenes.Load("elsewhere");
        Play(2);
        Assert.Empty(Log);
        Assert.Empty(Nodes.All<PooledParticles>());
    }

    [Fact]
    public void A_level_can_begin_again_in_the_middle_of_a_mix()
    {
        const string level = "goal score 900000 | moves 30 | colours red green blue yellow\nr bird flower-g b\ng r b y";
        Start(level);
        Chip.Swap(ChipAt(1, 1), Side.Right, swipeSpeed: 1);
        StepUntil(static () => Board.currentState == FieldAssistant.State.Mix, seconds: 1);
        // Starts over without ending the mix first; moves and score have to be those of a new
        // level.
        Start(level);
        Assert.Equal((30, 0), (Session.movesCount, Session.score));
    }

    [Theory]
    [InlineData("duck")]
    [InlineData("thimble")]
    [InlineData("+2")]
    public void A_multicolour_chip_takes_all_of_a_kind(string kind)
    {
        Start($"""
            goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere
            r g {kind} b g
            y multi {kind} b r
            g {kind} b r g
            """);
        Chip.Swap(ChipAt(1, 1), Side.Right, swipeSpeed: 1);
        Play(4);
        // Three chips of the kind and the multicolour chip itself, with nothing falling in to hide
        // the holes.
        Assert.Equal(4, Slot.GetAll(static slot => !slot.hasChip).Count);
        Assert.Empty(Chip.busyList);
    }

    [Fact]
    public void A_special_survives_the_event_that_made_it_and_not_the_next()
    {
        Start("goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere\nr g r b\ng r b y");
        var flower = Board.AddPowerup(new int2(1, 1), ChipType.SimpleBomb, ChipColor.Blue, notify: true)!;
        // The flower was made in the current event, so this hit does nothing. After EventCounter
        // the same call destroys it.
        flower.DestroyChip();
        Play(1);
        Assert.True(flower is { destroying: false, busy: false } && flower == ChipAt(1, 1));
        Session.EventCounter();
        flower.DestroyChip();
        Play(1);
        Assert.Null(SlotAt(1, 1).chip);
    }

    [Fact]
    public void Two_flowers_that_go_off_together_count_as_two()
    {
        Start("""
            goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere
            r g y b
            g flower-r flower-b y
            b y g r
            """);
        int used = 0;
        // Subscribed after Start and before the swap, so both uses are heard.
        Core.Get<SessionEventBus>()!.onGameScreenEvent += moment =>
        {
            if (moment == GameScreenEventType.UseSpecialChip) used++;
        };
        Chip.Swap(ChipAt(1, 1), Side.Right, swipeSpeed: 1);
        Play(3);
        Assert.Equal(2, used);
    }

    [Fact]
    public void Two_flowers_become_a_big_one_which_bursts()
    {
        Start("""
            goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere
            r g y b
            g flower-r flower-b y
            b y g r
            """);
        Chip[] flowers = [ChipAt(1, 1), ChipAt(2, 1)];
        Chip.Swap(flowers[0], Side.Right, swipeSpeed: 1);
        // The wait is itself the check: in one and the same frame a flower must be enlarged and
        // play "light_all". Either of the two may be the one that is left.
        StepUntil(() => Array.Exists(flowers, static flower =>
            flower.Node.LocalScale.X > 1 && flower.animator!.IsPlaying("light_all")), seconds: 2);
    }

    [Fact]
    public void Two_multicolour_chips_are_seen_until_all_is_struck()
    {
        Start("""
            goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere
            r g y b
            g multi multi y
            b y g r
            """);
        Chip[] both = [ChipAt(1, 1), ChipAt(2, 1)];
        Chip.Swap(both[0], Side.Right, swipeSpeed: 1);
        // The condition also asserts in each frame: until the first points come, at least one of
        // the two must be drawn wider than half a slot.
        StepUntil(() =>
        {
            if (Session.score > 0) return true;
            Assert.Contains(both, static chip => WidthOf(chip.animator!.skeleton) > ProjectParameters.SlotOffset / 2f);
            return false;
        }, seconds: 5);

        static float WidthOf(Skeleton art) => art.LocalBounds.Transformed(art.Node.ToWorld).Width;
    }

    [Fact]
    public void Struck_by_a_line_a_multicolour_chip_fires_at_its_colour()
    {
        Start("""
            goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere
            b g r y b
            row-b g multi y r
            y b g r b
            """);
        Session.EventCounter();
        ChipAt(0, 1).DestroyChip();
        Play(4);
        // Of 15 chips the row takes 5, and the multicolour chip in it takes the 4 other blue ones,
        // blue being the colour of the row bomb: 15 - 5 - 4 = 6.
        Assert.Equal(6, Chip.GetAll().Count);
        Assert.DoesNotContain(Chip.GetAll(), static chip => chip.color == ChipColor.Blue);
    }

    /// <summary>The first flies to the lower left, those from the other cell to the upper right and on.</summary>
    static void ChooseForBirds()
    {
        var (left, right) = (SlotAt(2, 3).index, SlotAt(3, 3).index);
        // Pairs of the cell a bird starts from and the cell it goes to, both as slot indices. The
        // corners in the expected pictures follow from these: a lone bird at (2, 3) takes the
        // first entry and strikes (0, 0).
        Session.choiceData.birdCoords.AddRange([
            new(left, SlotAt(0, 0).index), new(left, SlotAt(0, 6).index), new(right, SlotAt(6, 6).index),
            new(right, SlotAt(0, 6).index), new(right, SlotAt(6, 0).index),
        ]);
    }

    /// <summary>
    /// The other chip has to be the right-hand neighbour, since a mix is started by a swipe to the
    /// right. Where the two have no mix, the event count is raised first and the chip is simply
    /// hit.
    /// </summary>
    static void SetOff(Chip chip, Chip other)
    {
        if (Mix.FindMix(chip.chipType, other.chipType) != null)
        {
            Chip.Swap(chip, Side.Right, swipeSpeed: 1);
            return;
        }
        Session.EventCounter();
        chip.DestroyChip();
    }

    /// <summary>Notes when the chips of the start leave their cells.</summary>
    sealed class Film
    {
        /// <summary>Chips that go within so many frames go together.</summary>
        const int Together = 8;

        /// <summary>
        /// Holds chips, not cells, so two chips that trade places do not count as gone. A new chip
        /// in a cell does, as when a plain one is turned into a special. The board has to be full,
        /// because an empty cell would put null into the set and hide later holes.
        /// </summary>
        readonly HashSet<Chip?> atStart = [.. Slot.allIndexed.Select(static slot => slot!.chip)];
        readonly int[] left = new int[Slot.allIndexed.Length];

        public void Watch(double seconds)
        {
            // Frames are counted from 1, because 0 in left means that the cell still holds a chip
            // of the start. Only the first change of a cell is kept.
            for (int frame = 1; frame <= seconds * 60; frame++)
            {
                GameLoop.Step();
                for (int i = 0; i < left.Length; i++)
                    if (left[i] == 0 && !atStart.Contains(Slot.allIndexed[i]!.chip)) left[i] = frame;
            }
        }

        public override string ToString()
        {
            // Entry 0 gives cells that never changed the digit 0. Starting last at -Together makes
            // the first real frame open wave 1.
            var (waves, last, wave) = (new Dictionary<int, int> { [0] = 0 }, -Together, 0);
            foreach (int frame in left.Where(static frame => frame > 0).Distinct().Order())
            {
                // The gap is measured from the frame before, not from the start of the wave, so a
                // wave can last longer than 8 frames. Frames 30, 36, 43 and 60 give waves 1, 1, 1
                // and 2, as the steps are 6, 7 and 17.
                if (frame - last >= Together) wave++;
                (waves[frame], last) = (wave, frame);
            }
            return string.Join(' ', Enumerable.Range(1, Slot.AllHeight).Select(row => string.Concat(
                Enumerable.Range(0, Slot.AllWidth).Select(x => waves[left[SlotAt(x, Slot.AllHeight - row).index]]))));
        }
    }
}
