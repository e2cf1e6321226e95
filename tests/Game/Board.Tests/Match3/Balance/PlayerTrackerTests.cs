/*
 * Checks when a player is judged to need an easier or a harder level. Counters are set through
 * Track, and the conditions, either the game's own or some made in the test, are judged against
 * them together with the level and the moves left. Some tests play the real game and use the
 * profile's data, others fill the separate tracker of this class. The order of calls matters,
 * since a condition that has passed stays tied to its level until it is reset.
 */
using static Sorrel.TrackerConditionOperator;
using static Sorrel.TrackerConditionOption;

namespace Purlpaws.Tests.Match3;

public class PlayerTrackerTests : GameTest
{
    /// <summary>
    /// Kept apart from the profile's counters, and new for each test, as xUnit makes a new instance
    /// of the class for each one.
    /// </summary>
    readonly PlayerTrackerData tracker = new();

    static UserProfile Profile => Core.Get<ProfileAssistant>()!.userProfile;

    /// <summary>
    /// Reduces the answer to the type of the condition that passed, or null if none did.
    /// </summary>
    static TrackerConditionType? Verdict(PlayerTrackerData data) =>
        PlayerTracker.AnyConditionPassed(data, out _, out var result) ? result.type : null;

    /// <summary>
    /// The name serves as the guid too. A condition without tests has nothing to fail on but its
    /// level and its cycle, which several tests below rely on.
    /// </summary>
    static DynamicDifficultyCondition Condition(string name, int weight = 0, params TrackerCondition[] tests) => new()
    {
        name = name, guid = name, weight = weight, conditions = tests, resetCycle = ResetCycle.Level,
        conditionLevel = Sorrel.ConditionLevel.CurrentlyPlayingLevel,
    };

    /// <summary>
    /// Eleven levels count as passed, whatever level is asked about; the test for the last level
    /// rests on that number.
    /// </summary>
    ConditionCheckData On(int level, int movesLeft = 20, float difficulty = 0) =>
        new(tracker, passedLevelsCount: 11, level, difficulty, movesLeft);

    [Fact]
    public void A_player_who_loses_three_times_in_a_row_is_helped_until_the_level_is_won()
    {
        StartGame().SkipToMap();
        Profile.SetStars(1, 3);
        Core.Get<ProfileAssistant>()!.AddLevel(1);
        var data = Profile.GetPlayerTrackerData();
        data.Track(WinStreak, 4, increment: false);
        for (int losses = 0; ; losses++)
        {
            Tap("Tab play");
            AwaitTurn();
            if (losses == 0) Assert.Null(Verdict(data));
            // Leaves with the fourth try still open, since the verdict is asked for during a turn.
            if (losses == 3) break;
            LevelWay.LoseAndLeave();
        }
        Assert.True(PlayerTracker.AnyConditionPassed(data, out string name, out var result));
        Assert.Equal(("Stuck", TrackerConditionType.Easier), (name, result.type));

        LevelWay.Win(stars: 1);
        LevelWay.Enter(3);
        Assert.Null(Verdict(data));
        // The streak of 4 set at the start was broken by the losses and holds only the new win.
        // Three lost tries and the won one make 4 spent lives.
        Assert.Equal((1, 4), (data.GetValue(WinStreak), data.GetValue(PrevLevel_SpentLives)));
    }

    [Theory]
    [InlineData(5, 20, 3, true)]
    [InlineData(4, 20, 3, false)]
    [InlineData(5, 20, 2, false)]
    [InlineData(5, 2, 2, false)]
    public void A_player_who_sails_through_gets_it_harder_only_while_well_ahead(
        int wins, int movesLeft, int ahead, bool isHarder)
    {
        StartGame("1");
        AwaitTurn();
        Profile.persistedData.importantData.passedLevelsCount = 10;
        Core.Get<SessionAssistant>()!.movesCount = movesLeft;
        tracker.Track(WinStreakNoBoosters, wins, increment: true);
        tracker.Track(Closeness_Deviation_Move, ahead, increment: false);
        // Five wins and three moves ahead are just enough: four wins fail, and so does being only
        // two ahead, even with few moves left.
        Assert.Equal(isHarder ? TrackerConditionType.Harder : null, Verdict(tracker));
    }

    [Fact]
    public void A_player_who_lost_before_and_falls_behind_the_level_is_helped()
    {
        StartGame("49");
        AwaitTurn();
        var session = Core.Get<SessionAssistant>()!;
        Profile.GetPlayerTrackerData().Track(LevelReplays_StarsHunt, 1, increment: false);
        string reason = "";
        for (int moves = 0; moves < 15 && reason == ""; moves++)
        {
            // Checked before each swipe: while no reason has been given, nothing may have been
            // steered.
            Assert.Equal(0, session.ddWorkCount);
            // The worst move is played to fall behind the curve. If 15 of them don't bring that
            // about, the reason stays empty and the test fails.
            var worst = session.FindMoves().MinBy(static move => move.potential)!;
            Swipe(worst.from, worst.to);
            AwaitTurn();
            session.GetDDConditionResult(out reason);
        }
        Assert.Equal("Falling behind", reason);

        var next = session.FindMoves()[0];
        Swipe(next.from, next.to);
        AwaitTurn();
        // The help shows only with the move after the one at which the condition was met.
        Assert.NotEqual(0, session.ddWorkCount);
    }

    [Theory]
    [InlineData(true, -4, true)]
    [InlineData(true, -3, false)]
    [InlineData(false, -4, false)]
    public void An_endless_level_helps_who_is_well_behind_though_it_has_its_stars(
        bool isEndless, int deviation, bool isEasier)
    {
        StartGame("1");
        AwaitTurn();
        Core.Get<SessionAssistant>()!.movesCount = 20;
        tracker.Track(LevelStars, 3, increment: false);
        tracker.Track(IsUnlimitedLevel, isEndless ? 1 : 0, increment: false);
        tracker.Track(Closeness_Deviation_Move, deviation, increment: false);
        // Being 4 behind is enough and 3 is not. The same 4 bring no help on a level that isn't
        // endless, where the three stars are already won.
        Assert.Equal(isEasier ? TrackerConditionType.Easier : null, Verdict(tracker));
    }

    [Theory]
    [InlineData(5, 5, "second")]
    [InlineData(7, 5, "first")]
    [InlineData(5, 7, "second")]
    public void The_weightiest_condition_counts(int first, int second, string expected)
    {
        var settings = new PlayerTrackerSettings
        {
            conditions = [Condition("first", first), Condition("second", second)],
        };
        // The heaviest condition comes first; at equal weight the later one leads, so 5 and 5 give
        // "second".
        Assert.Equal(expected, settings.GetPassedConditions(On(12))[0].name);
    }

    [Fact]
    public void A_condition_stays_with_its_level_until_its_cycle_ends()
    {
        var settings = new PlayerTrackerSettings { conditions = [Condition("any")] };
        Assert.True(settings.AnyConditionPassed(On(12)));
        // A reset for the move leaves a condition with a cycle of Level as it is, so it still
        // belongs to level 12 and refuses 13.
        settings.ResetConditions(ResetCycle.Move, tracker);
        Assert.False(settings.AnyConditionPassed(On(13)));
        settings.ResetConditions(ResetCycle.Level, tracker);
        Assert.True(settings.AnyConditionPassed(On(13)));
    }

    [Fact]
    public void A_condition_for_the_last_level_holds_only_there_and_on_endless_ones()
    {
        var settings = new PlayerTrackerSettings { conditions = [Condition("last")] };
        settings.conditions[0].conditionLevel = Sorrel.ConditionLevel.LastLevel;
        Assert.True(settings.AnyConditionPassed(On(11)));
        Assert.False(settings.AnyConditionPassed(On(5)));
        // Level 5 was refused just before with the same data; only the mark of an endless level
        // lets it through.
        tracker.Track(IsUnlimitedLevel, 1, increment: false);
        Assert.True(settings.AnyConditionPassed(On(5)));
    }

    [Theory]
    [InlineData(Closeness_Deviation_Move, Less, -4, -3, 3, 0, true)]
    [InlineData(Closeness_Deviation_Move, Less, -4, -3, 4, 0, false)]
    [InlineData(Closeness_Deviation_Move, Greater, 4, 3, 3, 0, true)]
    [InlineData(Level_Difficulty_Differs, Less, 0, 3, 9, 2.5f, true)]
    [InlineData(Level_Difficulty_Differs, Less, 0, 3, 9, 50, false)]
    [InlineData(Level_Difficulty_Differs, Less, 0, 1, 9, -1, true)]
    [InlineData(CurrentLevel, TrackerConditionOperator.Equals, 11, 0, 9, 0, true)]
    [InlineData(WinStreak, Greater, 2, 2, 9, 0, false)]
    public void Counters_are_judged_by_their_tables(TrackerConditionOption option, TrackerConditionOperator how,
        int value, int counted, int movesLeft, float difficulty, bool holds)
    {
        var settings = new PlayerTrackerSettings
        {
            difficultyTable = [1, 2, 3, 4], moveMaxDeviationTable = [new(3, -2, 2)],
        };
        tracker.Track(option, counted, increment: false);
        var data = On(12, movesLeft, difficulty);
        // With 3 moves left the table narrows the limits to -2 and 2, so -3 passes as less, though
        // -4 was asked for. With 4 left the limit of -4 stands and -3 fails. CurrentLevel equals
        // 11 while its counter is 0, so it is taken from the data of the check and not from the
        // counter.
        Assert.Equal(holds, settings.ConditionPassed(new(option, how, value), data));
        // An ignored option fails even where its comparison would hold.
        Assert.False(settings.ConditionPassed(new(option, how, value), data with { ignoredConditions = [option] }));
    }

    [Theory]
    [InlineData("PlayerTrackerSettings", "{ \"_defaultSettings\":\n{ \"conditions\": [] } }")]
    [InlineData("PlayerTrackerSettings", "{ \"_defaultSettings\": { \"conditions\": [\n{ \"weight\": \"much\" }] } }")]
    [InlineData("StandardDistributionSettings", "{\n}")]
    [InlineData("StandardDistributionSettings", "{ \"colorMatches\": [\n{ \"numColors\": 4 }\n] }")]
    [InlineData("StandardDistributionSettings", "{ \"colorMatches\": [\n{ \"numColors\": 4, \"weights\": [3] }\n] }")]
    public void A_table_that_is_empty_or_malformed_is_refused_with_its_line_and_nothing_is_steered(
        string file, string text)
    {
        ExpectError($"{file}.json cannot be read, the game's own values hold: Line 2:");
        // Has the tracker's settings read before the bad content is laid over, so that only the
        // other table is refused.
        if (file != nameof(PlayerTrackerSettings)) PlayerTracker.GetInstance();
        using var content = new TemporaryContent();
        // Each text first goes wrong on its second line, which the message has to name.
        content.Write($"settings/{file}.json", text);
        tracker.Track(LevelReplays_StarsHunt, 3, increment: false);
        Assert.Null(Verdict(tracker));
    }
}
