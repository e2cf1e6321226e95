/*
 * Follows chips through their life on a board: matching, falling in, taking hits, being shoved,
 * hinted at, collected and given back to their pool. Start lays the board from text: the first
 * line sets goal, moves and colours, and the rows follow from the top down, so the last row is y =
 * 0. A test then acts on a chip, steps the game by frames or seconds, and looks at the result, so
 * the moment of each look matters. The lists of busy and falling chips, the gravity blockers and
 * the counts of kinds are static and outlive a single board.
 */
namespace Purlpaws.Tests.Match3.Chips;

public class ChipLifeTests : BoardTest
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each one starts from the same seed whatever ran
    /// before it.
    /// </summary>
    public ChipLifeTests() => RandomSource.Shared.Seed(1);

    [Fact]
    public void Three_in_a_row_are_cleared_and_the_board_fills_up_again()
    {
        Start("""
            goal score 100000 | moves 5 | colours red green blue
            r g b g
            g r g b
            b g r g
            g r b r
            """);
        // Taken before the swap, because ChipAt looks chips up by cell. The blue chip at (2, 0)
        // trades places with the red one at (2, 1), which puts red on (1, 0), (2, 0) and (3, 0).
        var matched = new[] { ChipAt(1, 0), ChipAt(2, 1), ChipAt(3, 0) };

        Swap(2, 0, Side.Top);

        // A cleared chip may already serve again as one of the new ones, so having a slot is as
        // good as being released.
        Assert.All(matched, chip => Assert.True(chip.IsReleasing || chip.slot != null));
        Assert.Equal(4, Session.movesCount);
        Assert.True(Session.score > 0);
        Assert.All(Chip.GetAll(), static chip =>
            Assert.True(chip is { busy: false, falling: false, destroying: false, IsAtLocalZero: true }));
        Assert.Empty(Chip.busyList);
        Assert.True(Session.m_isGravityAllowed);
        Assert.DoesNotContain(Log, entry => entry.Kind is LogKind.Error or LogKind.Exception);
    }

    [Fact]
    public void New_chips_are_seen_only_as_far_as_they_have_come_in()
    {
        Start("""
            goal score 100000 | moves 5 | colours red green blue
            r g b g
            g r g b
            b g r g
            """);
        float border = SlotAt(0, 2).Node.Position.Y + ProjectParameters.SlotOffset / 2f;
        Session.EventCounter();
        foreach (var chip in Chip.GetAll()) chip.DestroyChip();
        int cut = 0;
        for (int frame = 0; frame < 90; frame++)
        {
            GameLoop.Step();
            foreach (var chip in Chip.GetAll())
            {
                var art = chip.animator!.skeleton;
                // The clip is in the art's own space and moves with the falling chip, so it is
                // taken to world space before its top is compared with the upper edge of the top
                // row.
                if (!chip.falling || !art.Node.ActiveInHierarchy || art.Clip is not { } seen) continue;
                cut++;
                Assert.Equal(border, seen.Transformed(art.Node.ToWorld).Top, 0.5f);
            }
        }
        // Without this the test would also pass if the loop had skipped every chip.
        Assert.True(cut > 10);
        Assert.All(Chip.GetAll(), static chip => Assert.Null(chip.animator!.skeleton.Clip));
    }

    [Fact]
    public void A_wanted_chip_is_counted_once_when_it_has_flown_to_the_goal()
    {
        Start("""
            goal red 9 | moves 5 | colours red green blue
            g  b  g
            b  r  g
            r  g  r
            """);
        int left = Session.countOfEachTargetCount[0].count;

        Chip.Swap(ChipAt(1, 0), Side.Top, swipeSpeed: 1);
        Play(0.4);
        // The match is made by now, but the count may only drop when the chips arrive.
        Assert.Equal(left, Session.countOfEachTargetCount[0].count);
        Settle();
        Play(1);

        // A range, because chips that fall in can make further red matches: of 9, at most 6 may be
        // left.
        Assert.InRange(Session.countOfEachTargetCount[0].count, 0, left - 3);
    }

    [Fact]
    public void A_net_takes_the_hit_that_is_meant_for_its_chip()
    {
        Start("goal score 9999 | moves 5 | colours red green blue\nnet2(blue) r g");
        var chip = ChipAt(0, 0);

        chip.DestroyChip();

        // The net goes from level 2 to 1 and the chip under it neither starts to go nor loses its
        // cell.
        Assert.Equal((1, false), (SlotAt(0, 0).block!.level, chip.destroying));
        Assert.Same(SlotAt(0, 0), chip.slot);
    }

    [Theory]
    [InlineData("r")]
    [InlineData("duck")]
    [InlineData("toy")]
    [InlineData("flower")]
    public void A_chip_whose_cell_is_taken_goes_back_to_its_pool(string kind)
    {
        Start($"goal score 9999 | moves 5 | colours red green blue\n{kind} g b");
        var displaced = ChipAt(0, 0);

        // Cell (0, 0) is still occupied here; the old chip has to leave by itself while the new
        // one keeps the cell.
        var taker = Board.GetNewSimpleChip(int2.zero, Vector2.Zero, ChipColor.Blue, notify: false);
        StepUntil(() => displaced.IsReleasing, seconds: 3);

        Assert.Same(taker, ChipAt(0, 0));
        Assert.DoesNotContain(Log, entry => entry.Kind is LogKind.Error or LogKind.Exception);
    }

    [Fact]
    public void A_shove_is_over_after_a_moment()
    {
        Start("goal score 9999 | moves 5 | colours red green blue\nr g b");
        var chip = ChipAt(2, 0);

        // The centre is one slot to the left of the chip, so the push goes towards positive X.
        // Only rootArt is moved; the node stays at the centre of its cell.
        AnimationAssistant.Explode(SlotAt(1, 0).Node.Position, radius: 768, force: 5);
        Play(0.1);
        Assert.True(chip.rootArt!.LocalPosition.X > 5);
        Assert.Equal(Vector2.Zero, chip.Node.LocalPosition);
        Play(5);

        Assert.Equal(Vector2.Zero, chip.rootArt.LocalPosition);
    }

    [Fact]
    public void Hints_leave_a_chip_as_it_was()
    {
        Start("goal score 9999 | moves 5 | colours red green blue\nr g b");
        var chip = ChipAt(0, 0);

        chip.Flashing(Session.eventCount);
        Assert.True(chip.animator!.IsPlaying("Flashing"));
        chip.StopFlashing();
        // A stopped hint can start again. This one is tied to the current event count, so raising
        // the count ends it without StopFlashing.
        chip.Flashing(Session.eventCount);
        Session.EventCounter();
        Play(0.1);

        Assert.False(chip.animator.IsPlaying("Flashing"));
        Assert.Equal(0, chip.animator.skeleton.SortingOrder);
    }

    /// <summary>
    /// From column 0 the chip moves one slot to the right, from column 4 one to the left, and in
    /// the middle column 2 it stays.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(4, -1)]
    [InlineData(2, 0)]
    public void Merged_food_moves_in_from_the_edge(int column, int inward)
    {
        Start("goal score 9999 | moves 5 | colours red green blue\nf g f r f\nr g b g r\ng r g b g");
        var chip = ChipAt(column, 1);
        float before = chip.Node.Position.X;

        chip.CollectManyFood([chip], count: 4);
        Play(0.6);

        Assert.Equal(before + inward * ProjectParameters.SlotOffset, chip.Node.Position.X, tolerance: 1);
    }

    [Fact]
    public void Merged_food_leaves_as_big_as_it_has_grown()
    {
        Start("goal fish 9 | moves 5 | colours red green blue\nf g f r f\nr g b g r");
        var chip = ChipAt(2, 1);
        var art = chip.animator!.skeleton;
        float small = Width();

        chip.CollectManyFood([chip], count: 4);
        StepUntil(() => chip.animator.IsPlaying("JumpStart"), seconds: 1);

        Assert.True(Width() > 1.5f * small);

        // Measured anew at each call and in world space, so that scaling of the art or of any node
        // above it counts.
        float Width() => art.LocalBounds.Transformed(art.Node.ToWorld).Width;
    }

    [Fact]
    public void Four_fish_together_count_as_more_but_only_once()
    {
        Start("goal score 9999 | moves 5 | colours red green blue\nf g f r f\nr g b g r");
        var collected = new List<int>();
        // Keeps one entry for each report, so the comparison below checks both the raised count
        // and that it is told once.
        Session.onColorCollected += (_, _, count) => collected.Add(count);
        ChipAt(2, 1).CollectManyFood([ChipAt(2, 1)], count: 4);
        Play(3);
        Assert.Equal([ProjectParameters.MultiFishCount4], collected);
    }

    [Fact]
    public void A_fish_counts_as_flying_until_it_has_reached_the_goal()
    {
        Start("goal fish 9 | moves 5 | colours red green blue\nf g b");
        var (fish, calls) = (ChipAt(0, 0), 0);
        fish.busy = true;

        fish.StartRoutine(fish.CollectAndDestroyChip(1, () => calls++));
        Assert.True(Chip.IsFishFlying);
        StepUntil(() => !Chip.IsFishFlying, seconds: 2);
        // The goal must already have gone from 9 to 8 in the frame in which the flight ends; the
        // chip itself is released later.
        Assert.Equal(8, Session.countOfEachTargetCount[0].count);
        StepUntil(() => fish.IsReleasing, seconds: 2);

        Assert.Equal(1, calls);
    }

    [Fact]
    public void A_board_that_is_left_in_the_middle_of_a_match_leaves_nothing_behind()
    {
        Start("""
            goal red 9 | moves 5 | colours red green blue
            duck  b  thimble
            b     r  +2
            r     g  r
            """);
        Chip.Swap(ChipAt(1, 0), Side.Top, swipeSpeed: 1);
        // Half a second after the swap that lines up three red chips in the bottom row, the match
        // is still under way when the field is released.
        Play(0.5);

        Board.ReleaseField();
        GameLoop.Step(2);

        Assert.Equal(0, Chip.busyList.Count + Chip.fallingList.Count + Chip.gravityBlockers.Count);
        Assert.Equal((0, 0, 0), (Duck.ActiveCount, Thimble.ActiveCount, ExtraMoves.ActiveCount));
        Assert.True(Session.m_isGravityAllowed);
    }
}
