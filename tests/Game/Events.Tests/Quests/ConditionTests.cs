/*
 * Drives conditions directly through Start, Stop, Reset, Repeat and their progress, without
 * starting a game. Counter builds a condition whose progress a test sets by hand, and Heard writes
 * its events into the list heard, so that the order of notices can be compared as text. Conditions
 * that count wins get them from an event bus, which the test registers with Core before it starts
 * the condition. Time is moved with MoveClock instead of being waited for.
 */
using Purlpaws.Abilities;

namespace Purlpaws.Tests.Quests;

/// <summary>The rules that all conditions share, and the kinds that need no game around them.</summary>
public class ConditionTests : GameTest
{
    /// <summary>
    /// xUnit makes a new instance for each test, so the list starts empty.
    /// </summary>
    readonly List<string> heard = new();

    [Fact]
    public void A_change_is_told_and_then_that_the_condition_is_met()
    {
        var condition = Heard(Counter(5, overflows: false));
        // 0 is no change and stays silent, as does the second 2. 7 is cut to the target of 5 but
        // is still told, together with "met". LoadProgress then takes 9 uncut and tells nobody.
        // The first Reset returns true because there was progress to drop, the second false.
        foreach (int progress in (int[])[0, 2, 2, 5, 7]) condition.currentProgress = progress;
        condition.LoadProgress(9);
        Assert.Equal(["2", "5", "met", "5", "met"], heard);
        Assert.Equal((9, true, false), (condition.currentProgress, condition.Reset(), condition.Reset()));
    }

    /// <summary>
    /// The target is 5. Without bases, 7 leaves the excess of 2, but only where overflow is
    /// allowed; 3 leaves nothing. With bases the highest one below the progress is taken: 7 falls
    /// to 5, 12 to 10, and exactly 5 falls to 0 because a base has to be lower than the progress.
    /// An empty list gives 0.
    /// </summary>
    [Theory]
    [InlineData(7, true, null, 2)]
    [InlineData(3, true, null, 0)]
    [InlineData(7, false, null, 0)]
    [InlineData(7, true, new[] { 10, 5, 0 }, 5)]
    [InlineData(5, true, new[] { 10, 5, 0 }, 0)]
    [InlineData(12, true, new[] { 10, 5, 0 }, 10)]
    [InlineData(7, true, new int[0], 0)]
    public void A_repeat_keeps_the_excess_or_falls_back_to_a_base(int progress, bool overflows, int[]? bases, int left)
    {
        var condition = Counter(5, overflows);
        (condition.resetOnRepeat, condition.resetOnRepeatBases) = (bases != null, bases?.ToList());
        condition.LoadProgress(progress);
        condition.Repeat();
        Assert.Equal(left, condition.currentProgress);
    }

    [Fact]
    public void Only_stopping_a_started_condition_resets_it()
    {
        var condition = Counter(5);
        condition.resetOnStop = true;
        condition.LoadProgress(3);
        // The condition was not started, so this stop leaves the 3 alone. The next one follows a
        // start but is told to ignore the reset; only the last, plain stop brings 0.
        condition.Stop();
        condition.Start();
        condition.Stop(ignoreReset: true);
        Assert.Equal(3, condition.currentProgress);
        condition.Start();
        condition.Stop();
        Assert.Equal(0, condition.currentProgress);
    }

    [Fact]
    public void A_restarted_condition_counts_once_and_a_stopped_one_not_at_all()
    {
        var bus = new SessionEventBus();
        Core.Register(bus);
        var wins = new ConditionFieldTargetWin { FieldTarget = FieldTarget.Jelly, targetProgress = 9 };
        wins.Start();
        wins.Stop();
        // A subscription left over from the first start would make the jelly count twice. The
        // block is another target, and the last jelly comes after the stop.
        wins.Start();
        bus.WinFieldTarget(FieldTarget.Jelly);
        bus.WinFieldTarget(FieldTarget.Block);
        wins.Stop();
        bus.WinFieldTarget(FieldTarget.Jelly);
        Assert.Equal(1, wins.currentProgress);
        Assert.Empty(Core.GetListeners());
    }

    [Fact]
    public void A_win_with_an_ability_counts_from_the_next_level_on()
    {
        var wins = new ConditionLevelPassedWithAbility
        {
            AbilityType = AbilityType.BirdOnBowl, SpecificLevel = true, Level = 2, targetProgress = 9,
        };
        // Each pass is a level with its own bus, and of its three events only the first has the
        // right ability and level. Two matches yield a count of 1, because the level in which the
        // condition is first started does not count.
        for (int level = 0; level < 2; level++)
        {
            var bus = new SessionEventBus();
            Core.Register(bus);
            wins.Start();
            bus.WinFirstTimeWithAbility(AbilityType.BirdOnBowl, 2);
            bus.WinFirstTimeWithAbility(AbilityType.BirdOnBowl, 1);
            bus.WinFirstTimeWithAbility(AbilityType.PawOnBowl, 2);
            Core.Unregister(bus);
        }
        Assert.Equal(1, wins.currentProgress);
    }

    [Fact]
    public void An_Or_shows_the_child_that_is_further_and_is_met_with_either()
    {
        var (a, b) = (Counter(2), Counter(4));
        var either = Heard(new ConditionOr(a, b));
        // b at 2 of 4 is shown as "2". a at 1 of 2 sends another notice but leaves b shown, so the
        // target is 4. a at 2 of 2 takes over, the target becomes 2, and the Or is met.
        b.currentProgress = 2;
        a.currentProgress = 1;
        Assert.Equal(4, either.targetProgress);
        a.currentProgress = 2;
        Assert.Equal(["2", "2", "2", "met"], heard);
        Assert.Equal(2, either.targetProgress);
        either.Reset();
        Assert.Equal((0, 0), (a.currentProgress, b.currentProgress));
    }

    [Fact]
    public void An_Or_gets_by_with_unknown_children_and_with_deep_ones()
    {
        var unknown = new ConditionOr(null, null);
        unknown.Start();
        // With no child to ask, the target is 1 and not 0, so a progress of 0 does not pass for
        // met.
        Assert.Equal((false, 0, 1), (unknown.isMet, unknown.currentProgress, unknown.targetProgress));

        ICondition deep = Counter(3);
        // Progress set at the outside has to get through 30 levels to the counter. If every level
        // asked its child just twice, one question would grow to 2^30 calls, over a billion.
        for (int i = 0; i < 30; i++) deep = new ConditionOr(deep, unknown);
        deep.currentProgress = 3;
        Assert.Equal((true, 3), (deep.isMet, deep.targetProgress));
    }

    /// <summary>
    /// The digits tell whether the condition is met after the start, after the service is
    /// registered and after it is removed. With isExistsCheck it is met while the service is there,
    /// without it while it is not. The name works with or without its namespace, and a type that is
    /// not registered at all counts as absent throughout.
    /// </summary>
    [Theory]
    [InlineData("MapEventBus", true, "0 1 0")]
    [InlineData("Purlpaws.EventSystem.MapEventBus", false, "1 0 1")]
    [InlineData("System.String, System.Runtime", false, "1 1 1")]
    public void A_service_is_followed_as_it_comes_and_goes(string name, bool isExistsCheck, string progress)
    {
        var (condition, bus) = (new ConditionSubsystem(name, isExistsCheck), new MapEventBus());
        foreach (var step in (Action[])[condition.Start, () => Core.Register(bus), () => Core.Unregister(bus)])
        {
            step();
            heard.Add(condition.isMet ? "1" : "0");
        }
        Assert.Equal(progress, string.Join(' ', heard));
    }

    [Fact]
    public void Time_passes_from_the_first_start_and_anew_from_a_reset()
    {
        var hour = new ConditionTimePassed(3600);
        hour.Start();
        MoveClock(TimeSpan.FromMinutes(40));
        hour.Stop();
        // A stopped condition shows 0 but keeps its first start: 40 minutes before the stop and 20
        // during it make up the hour.
        Assert.Equal(0, hour.currentProgress);
        MoveClock(TimeSpan.FromMinutes(20));
        hour.Start();
        Assert.True(hour.isMet);

        Assert.True(hour.Reset());
        MoveClock(TimeSpan.FromSeconds(90.9));
        // Whole seconds only: 90.9 gives 90, counted from the reset.
        Assert.Equal(90, hour.currentProgress);
    }

    [Fact]
    public void An_unknown_mode_fails_at_the_start_and_never_for_anybody_else()
    {
        ICondition[] conditions =
        [
            new ConditionLevels { mode = (ConditionLevels.LevelMode)9 },
            new ConditionQuests { questDescription = new() { mode = (QuestDescription.QuestMode)9 } },
        ];
        foreach (var condition in conditions) Assert.Throws<ArgumentOutOfRangeException>(condition.Start);
        Core.Register(new QuestEventBus());
        // A condition that had subscribed before its start threw would be called here and would
        // throw in the middle of somebody else's event. Stopping it after the failed start must
        // work too.
        Core.Get<QuestEventBus>()!.QuestManagerReady();
        foreach (var condition in conditions) condition.Stop();
    }

    [Fact]
    public void Each_kind_equals_its_twin_and_no_other_kind()
    {
        var (ones, twins) = (MadeUpQuests.Conditions(), MadeUpQuests.Conditions());
        // The two lists are built separately, so equality cannot rest on the same object. Every
        // condition has to find the twin at its own index and no other.
        for (int i = 0; i < ones.Count; i++)
        {
            // Their lists of items are compared as objects.
            bool hasTwin = ones[i] is not ConditionTrigger { trigger: InventoryTrigger };
            Assert.Equal(hasTwin ? [twins[i]] : [],
                twins.Where(twin => twin.GetType() == ones[i].GetType() && ones[i].LogicalEquals(twin)));
        }
        Assert.False(Counter(2).LogicalEquals(Counter(3)));
        Assert.False(new SpecialEventTrigger("a").LogicalEquals(new SpecialEventTrigger("b")));
    }

    static ConditionTrigger Counter(int target, bool overflows = true) =>
        new(new ShareTrigger(), target) { allowProgressOverflow = overflows };

    /// <summary>
    /// Returns the condition it was given, so a test can subscribe and assign in one expression.
    /// </summary>
    T Heard<T>(T condition) where T : ICondition
    {
        condition.onUpdate += changed => heard.Add($"{changed.currentProgress}");
        condition.onComplete += _ => heard.Add("met");
        return condition;
    }
}
