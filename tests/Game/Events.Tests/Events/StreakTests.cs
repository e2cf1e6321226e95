/*
 * Checks how win streaks start, count, pay out and end, in the controller as well as in the save.
 * Begin starts a game and puts in a single streak definition that runs from yesterday to tomorrow,
 * with stages at 3, 6 and 10 wins. InLevel then stands for a played level by registering an event
 * bus for its length, and only one test goes through the real levels and win screens. The
 * controller takes up changes of level, time or definition at its own interval or when CheckStatus
 * is called.
 */
using static Purlpaws.WinStreakSettings;

namespace Purlpaws.Tests.Events;

public sealed class StreakTests : GameTest
{
    const string Id = "thread";

    static WinStreaksController Streaks => Core.Get<WinStreaksController>()!;
    static PersistedData Document => Core.Get<ProfileAssistant>()!.userProfile.persistedData;
    static QuestProgressData Saved => Document.questProgressData;

    [Fact]
    public void A_streak_starts_once_at_level_21_and_ends_with_its_time()
    {
        Begin(level: 20);
        Assert.Empty(Streaks.ActiveStreaks);

        Document.importantData.currentLevel = 21;
        Play(2);
        // A further check must not add the streak a second time, which Single below would notice.
        Streaks.CheckStatus();
        Assert.Equal(Id, Assert.Single(Saved.ActiveStreaks).streakName);
        // The 0 stands for the start of the streak, the rest for its three stages.
        Assert.Equal([0, 3, 6, 10], Saved.BadgeNewStreaks.Select(static news => news.targetProgress));

        Data.Collection[0]._endTime = new SerializableDateTime(UnbiasedTime.ServerTime.AddHours(-1));
        // No call to CheckStatus here: the controller has to find out by its own timer that the
        // time is up.
        Play(WinStreaksController.UpdateIntervalSec);
        Assert.Empty(Streaks.ActiveStreaks);
        Assert.Empty(Saved.ActiveStreaks);
    }

    [Theory]
    [InlineData(-2)]
    [InlineData(2)]
    public void A_streak_that_a_wrong_date_has_ended_goes_on_with_its_wins(int daysToItsTime)
    {
        Begin();
        InLevel(static bus => bus.WinFirstTime());
        var (data, now) = (Data.Collection[0], UnbiasedTime.ServerTime);
        var (start, end) = (data._startTime, data._endTime);
        // With -2 the streak ran from three days ago to yesterday, with 2 it begins only tomorrow.
        // Both look like a device whose date was wrong for a while.
        var middle = now.AddDays(daysToItsTime);
        (data._startTime, data._endTime) = (new(middle.AddDays(-1)), new(middle.AddDays(1)));
        Streaks.CheckStatus();
        Assert.Empty(Streaks.ActiveStreaks);

        (data._startTime, data._endTime) = (start, end);
        Streaks.CheckStatus();
        Assert.Equal((1, 1), (Streaks.GetStreak(Id)!.CurrentProgress, Assert.Single(Saved.ActiveStreaks).progress));
    }

    [Fact]
    public void Two_levels_in_a_row_are_counted_on_their_win_screens()
    {
        StartGame().SkipToMap();
        LevelWay.Enter(21);
        StepUntil(static () => Streaks.GetMicroStreak != null);
        foreach (int wins in (int[])[1, 2])
        {
            // Level 21 was entered before the loop, because the streak has to be there before the
            // first win; the second round enters 22.
            if (wins > 1) LevelWay.Enter(20 + wins);
            Core.Get<SessionEventBus>()!.WinFirstTime();
            LevelWay.Win(stars: 3);
            var screen = LevelWay.Await<GameWinUI>(seconds: 3);
            Tap(screen.winStreakNext);
            Play(2);
            Assert.Equal($"{wins}", screen._streakNumber.text);
            Assert.Equal(wins, screen.rewards.Count(static ball => ball.Node.Active));
        }
    }

    [Fact]
    public void Each_level_counts_once_and_a_loss_keeps_the_stage_that_was_reached()
    {
        Begin();
        // A level that ends without an event must not keep the streak from hearing the next one.
        InLevel(static _ => { });
        for (int wins = 1; wins <= 4; wins++)
        {
            InLevel(static bus =>
            {
                bus.WinFirstTime();
                // The same level reports its win twice, yet the progress below may rise by one
                // only.
                bus.WinFirstTime();
            });
            Assert.Equal(wins, Saved.ActiveStreaks[0].progress);
        }
        // Four wins have passed the stage at 3, so only 6 and 10 are still ahead.
        Assert.Equal([6, 10], Streaks.GetStreak(Id)!.GetActiveMacroPayloads().Select(static stage => stage.goal));
        Assert.Equal(4, Streaks.GetStreakProgressForLevel(21));

        InLevel(static bus => bus.LoseFirstTime());
        // The loss sets the count back to 0 while the stage at 3 stays reached.
        Assert.Equal((0, 3, false), (Saved.ActiveStreaks[0].progress, Saved.interimStreaks[Id], Streaks.HaveMicro));
    }

    [Theory]
    [InlineData(true, 11, 1)]
    [InlineData(false, 10, 0)]
    public void After_its_last_stage_only_a_streak_with_small_gifts_counts_on(bool micro, int count, int records)
    {
        Begin(micro: micro);
        var streak = Streaks.GetStreak(Id)!;
        // One win more than the last stage needs: with small gifts the count goes on to 11,
        // without them it stops at 10 and the saved record goes.
        for (int i = 0; i < 11; i++) InLevel(static bus => bus.WinFirstTime());
        Assert.Equal(
            (count, records, 10), (streak.CurrentProgress, Saved.ActiveStreaks.Count, Saved.interimStreaks[Id]));

        Streaks.CollectStreak(Id, 6);
        Assert.Equal(MacroStreakState.Completed, streak.macroState);
        Streaks.CollectStreak(Id, 10);
        // Only collecting the last stage ends the streak; after the one at 6 it was still there.
        Assert.Null(Streaks.GetMacroStreak);
    }

    [Fact]
    public void A_saved_streak_keeps_its_wins_when_its_definition_comes_late()
    {
        Begin(level: 20);
        var definition = Data.Collection[0];
        // Removed while the level is too low, so that the saved record meets a controller that
        // does not know its streak.
        Data.Collection.Clear();
        Saved.ActiveStreaks.Add(new() { streakName = Id, progress = 4 });
        Document.importantData.currentLevel = 21;
        Play(2);

        Data.Collection.Add(definition);
        Streaks.CheckStatus();
        Assert.Equal(4, Streaks.GetStreak(Id)!.CurrentProgress);
        Assert.Single(Saved.ActiveStreaks);
    }

    [Theory]
    [InlineData(0, 9, 0)]
    [InlineData(2, 9, 2)]
    [InlineData(7, 9, 5)]
    [InlineData(5, 3, 3)]
    public void Each_win_draws_one_more_gift_up_to_five(int wins, int candidates, int gifts)
    {
        // The low level keeps the streak itself out of play, as only the drawing of gifts matters
        // here.
        Begin(level: 1);
        Data.MicroRewardsCollection = [.. Enumerable.Range(1, candidates)
            .Select(static n => new WinStreakMicroRewards { guid = $"{n}", weight = n })];
        // The smallest of wins, candidates and five decides: 7 wins with 9 candidates give 5, but
        // 5 wins with 3 candidates give 3.
        Assert.Equal(gifts, GetMicroRewards(wins).Count);
    }

    void Begin(int level = 21, bool micro = true)
    {
        StartGame().SkipToMap();
        var now = UnbiasedTime.ServerTime;
        Configuration.WinStreakData = new MapData
        {
            Collection =
            [
                new()
                {
                    streakName = Id,
                    microStreak = micro,
                    _startTime = new SerializableDateTime(now.AddDays(-1)),
                    _endTime = new SerializableDateTime(now.AddDays(1)),
                    streakRange = [Stage(3), Stage(6), Stage(10)],
                },
            ],
        };
        // Set after the definition is in place; the two seconds that follow let the controller
        // start the streak if the level allows it.
        Document.importantData.currentLevel = level;
        Play(2);

        static StreakSettingsEntry Stage(int wins) =>
            new() { progress = wins, rewardItem = GuidHelper.CoinsGUID, quantity = 1 };
    }

    /// <summary>
    /// Each call uses a new bus, because a win counts once per level. Registering it begins the
    /// level for the controller and unregistering ends it.
    /// </summary>
    static void InLevel(Action<SessionEventBus> play)
    {
        var bus = new SessionEventBus();
        Core.Register(bus);
        play(bus);
        Core.Unregister(bus);
    }
}
