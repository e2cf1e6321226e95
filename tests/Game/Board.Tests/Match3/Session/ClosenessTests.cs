/*
 * Tests how near a session is to its goals, as a percentage and as the yes or no of a near miss.
 * Levels are written as text, then counters or cells are changed directly and the percentage is
 * read from the session's state. Two further tests guard what this rests on: that the copies of
 * the counters agree, and that a record is kept for moves and boosters and reported at a win.
 */
using System.Text.RegularExpressions;

namespace Purlpaws.Tests.Match3;

public class ClosenessTests : BoardTest
{
    /// <summary>
    /// It continues the line of the goal with a bar, so the text before it must end in an entry and
    /// not in a line break.
    /// </summary>
    const string Settings = " | moves 9 | colours lemon darkblue darkgreen yellow purple pink";

    static float Percent()
    {
        // The percentage is computed from mainState, so the state has to be brought up to date
        // before it is read.
        Session.UpdateState();
        return ClosenessHelper.CalcClosenessPrecisePercent(Session.mainState);
    }

    [Theory]
    [InlineData(30, 75, false)]
    [InlineData(38, 95, true)]
    [InlineData(40, 100, false)]
    [InlineData(44, 100, false)]
    public void A_near_miss_lacks_something_but_not_much(int collected, float percent, bool isNear)
    {
        var level = LevelText.Read("r r g box1\nb g r g\ngoal boxes" + Settings);
        // The text has a single box; the target is raised to 40 before the start. Then 38 of 40
        // are 95 percent and near, 30 are 75 and too far, and 44 are held at 100, where nothing is
        // missing.
        level.targetBlocksCount = 40;
        Start(level);
        Session.currentBlocksCount = collected;
        Assert.Equal((percent, isNear), (Percent(), ClosenessHelper.ClosenessForNoMoreMoves(FieldTarget.Block)));
    }

    [Theory]
    [InlineData("r~ r~ g b\nb g r moth2~\ngoal pillows", 1 / 4f)]
    [InlineData("r~ r~ g b\nb g r box3~\ngoal pillows", 1 / 6f)]
    [InlineData("r r g b\nb g r toy\ny b y g\nexit 3,0 | toys bow 1 | goal toys 2", 1 / 4f)]
    [InlineData("r r g b\nb toy r toy\ny b y g\nexit 1,0 3,0 | toys bow 2 | goal toys 1", 1 / 2f)]
    public void Obstacles_on_pillows_and_the_way_of_toys_count(string level, float share)
    {
        Start(level + Settings);
        // Clears one pillow by hand. Three pillows and a moth make four parts, so 1/4 is done;
        // with a box of three layers there are six, so 1/6. The toy boards have no pillow here and
        // count only the way of the toys.
        SlotAt(0, 1).jelly = null;
        Assert.Equal(100 * share, Percent(), precision: 3);
    }

    [Fact]
    public void A_bag_comes_nearer_with_each_cut()
    {
        Start("bag(bird) y b scissors\nb g y g\ng b r b\nb g y g\ntape 0,3 3,3 | goal bags" + Settings);
        Assert.Equal(0, Percent());
        Session.EventCounter();
        // The scissors lie in cell 3,3, at the other end of the tape from the bag in 0,3.
        Board.BlockCrush(new int2(3, 3), beside: false, byUser: true);
        Scissors.MoveAll();
        Play(3);
        Assert.InRange(Percent(), 20, 70);
    }

    [Fact]
    public void Too_many_of_one_colour_do_not_count_for_the_other()
    {
        Start("r r g b\nb g r g\ngoal red 5 blue 15" + Settings);
        // Nine reds count as the five that were wanted: 5 of 20 are 25 percent. Without that limit
        // it would be 45.
        Session.CollectTarget(ChipType.SimpleChip, ChipColor.Red, 9);
        Assert.Equal((25, 15), (Percent(), ClosenessHelper.GetTargetMissingCount(FieldTarget.Color)));
    }

    [Fact]
    public void Points_can_be_a_near_miss_but_have_no_percentage()
    {
        ExpectError("Field target None is not implemented yet.");
        Start("r r g b\nb g r g\ngoal score 5000" + Settings);
        // 4750 of 5000 points are 95 percent, which is near, yet the percentage is 0 and logs the
        // expected error.
        Session.score = 4750;
        Assert.Equal((0, true), (Percent(), ClosenessHelper.ClosenessForNoMoreMoves(FieldTarget.None)));
    }

    /// <summary>The balancers count on copies. If one lacks a counter or has another's, they steer for nothing.
    /// </summary>
    [Fact]
    public void Every_copy_has_the_counters_of_all_goals_and_a_new_game_has_them_at_0()
    {
        const string board = "r r g b\nb g r g\ngoal red 5" + Settings;
        Start(board);
        var counters = Array.FindAll(typeof(SessionAssistant).GetProperties(), static member => IsCounter(member.Name));
        // Each counter gets a number made from its own name, so a value copied into the wrong
        // field shows up. "currentBlocksCount" and "targetBlocksCount" both become 1127, the sum
        // of the letters of "BlocksCount".
        foreach (var counter in counters) counter.SetValue(Session, NumberFor(counter.Name));
        var level = new LevelProfile();
        // Only integer fields that start at 0 are filled; the others keep their defaults.
        foreach (var field in typeof(LevelProfile).GetFields())
            if (field.GetValue(level) is 0) field.SetValue(level, NumberFor(field.Name));
        var (wanted, collected) = (new LevelTargetData(), new SessionProgressData());
        wanted.Fill(level);
        collected.Fill(Session);

        // The query yields the names of the wrong fields as "Type.field", so a failure tells at
        // once which copy to mend.
        Assert.Empty(from copy in (object[])[wanted, collected, new LevelData(level), Session.GetGameData()]
                     from field in copy.GetType().GetFields()
                     where IsCounter(field.Name) && field.GetValue(copy) is int count && count != NumberFor(field.Name)
                     select $"{copy.GetType().Name}.{field.Name}");
        Start(board);
        Assert.All(counters, static counter => Assert.Equal(0, counter.GetValue(Session)));

        static bool IsCounter(string name) => Regex.IsMatch(name, "^(current|target).*Count$");

        // Toys that are down are "current" in one copy and "target" in the others.
        static int NumberFor(string name) => Regex.Replace(name, "^(current|target)", "").Sum(static letter => letter);
    }

    [Fact]
    public void Each_move_has_one_record_and_a_booster_another_and_a_win_reports_them()
    {
        Start("r r g b\nb g r g\ny b y b\ngoal red 7" + Settings);
        Swap(2, 1, Side.Top);
        Play(0.3);
        Session.LogClosenessMove();
        Session.OnBoosterUse(BoosterType.Pin, inTutorial: false);
        Session.LogClosenessMove();
        // The swap joins three reds of seven, 42.9 percent, kept as 42. The second record for the
        // same move differs only in the flag for a booster.
        Assert.Equal([new(1, 42, false, false, false), new(1, 42, true, false, false)],
            Session.moveCloseness.Where(static entry => entry.move == 1));

        int reported = 0;
        Core.Get<SessionEventBus>()!.onClosenessReport += entries => reported = entries[^1].percent;
        // Four more reds make seven and win the level; the last entry of the report must then say
        // 100.
        Session.CollectTarget(ChipType.SimpleChip, ChipColor.Red, 4);
        StepUntil(() => reported == 100);
    }
}
