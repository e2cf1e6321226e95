/*
 * Checks how an event's start, length and interval become dated rounds, and how those rounds reach
 * the game through its configuration documents. Some tests read rounds directly for a given day.
 * The others write event files with WithEvents and then either ask for the document itself or call
 * Start, which builds the services and steps until both remote configurations are ready. The event
 * files have to be written before that, and they stay in use until the test disposes of them.
 */
using System.Text;

namespace Purlpaws.Tests.Content;

public sealed class RoundsTests : GameTest
{
    const string ConfigurationFile = "settings/profile/Configuration.json";

    /// <summary>
    /// A round counts if it touches the span, even if it began earlier. In the second case, 60 days
    /// before 2028-02-29 is 2027-12-31, and the round of 15 December still runs then, so it comes
    /// first. It is number 23 counted from zero, and odd numbers take theme b. In the last case
    /// today lies before the start: rounds and the alternation of themes have to go on backwards
    /// too.
    /// </summary>
    [Theory]
    [InlineData("2026-01-01 12:00", "4 days", "1 week", "2026-06-15", 22, "b_2026-04-16", "a_2026-09-10")]
    [InlineData("2026-01-15 00:00", "1 month", "1 month", "2028-02-29", 6, "b_2027-12-15", "a_2028-05-15")]
    [InlineData("2026-01-01 00:00", "14 days", "1 month", "2126-01-20", 5, "b_2125-12-01", "b_2126-04-01")]
    [InlineData("2026-01-01 00:00", "14 days", "1 month", "2001-01-20", 5, "b_2000-12-01", "b_2001-04-01")]
    public void Rounds_reach_from_60_days_back_to_90_ahead_in_any_year(
        string start, string length, string every, string today, int count, string first, string last)
    {
        using var content = new TemporaryContent();
        content.Write("fair.json",
            $$"""{ "start": "{{start}}", "length": "{{length}}", "every": "{{every}}", "themes": ["a", "b"] }""");
        var rounds = new Tables().Read("fair.json", static file => new Rounds<string>(file, row => row.Text("name")));

        var ids = rounds.Single().Around(DateTime.Parse(today)).Select(static round => round.Id(round.Theme)).ToList();
        Assert.Equal((count, first, last), (ids.Count, ids[0], ids[^1]));
    }

    [Fact]
    public void Live_events_reach_the_game_through_its_documents()
    {
        using var content = WithEvents(live: true);
        Start();
        var now = UnbiasedTime.ServerTime;

        var contest = Core.Get<IGlobalConfig>()!.FashionWeek;
        var week = contest.NextFashionWeek!;
        Assert.Equal((DayOfWeek.Thursday, 12), (week.Start.DayOfWeek, week.Start.Hour));
        // From Thursday 12:00, 66 hours last until Sunday 06:00.
        Assert.Equal(TimeSpan.FromHours(66), week.End - week.Start);
        Assert.EndsWith($"{week.Start:yyyy-MM-dd}", week.Id);
        Assert.Equal(contest.VotingRewardItemId, week.GetRewards(3)!.Rewards.Single().ItemGuid);

        // The gifts of the first streak can still be collected.
        var streaks = Configuration.WinStreakData!.Collection;
        // These are ranges because the distance depends on where now falls between two rounds.
        Assert.InRange((now - streaks[0]._endTime.DateTime).TotalDays, 700, 730);
        var streak = streaks[^1];
        Assert.InRange((streak._startTime.DateTime - now).TotalDays, 60, 91);
        Assert.Equal([3, 6, 10], streak.streakRange.Select(static stage => stage.progress));

        Assert.All(Configuration.TimeLimitedEvents!.Data, static season =>
            Assert.Equal((16, 18, 28), (season.AnounceTime.Day, season.StartTime.Day, season.EndTime.Day)));
        Assert.Equal(5, ProjectParameters.ProfileSyncTime);
    }

    [Theory]
    [InlineData(-8)]
    [InlineData(1)]
    [InlineData(9)]
    public void Who_plays_only_on_weekend_evenings_can_enter_the_contest_and_claim_its_gift(int timeZone)
    {
        // 20:00 local time is 04:00 UTC on Sunday at -8, 19:00 on Saturday at 1 and 11:00 on
        // Saturday at 9. A show from Thursday 12:00 to Sunday 06:00 covers all three.
        var saturday = new DateTime(2026, 3, 7, 20, 0, 0, DateTimeKind.Utc).AddHours(-timeZone);
        IFashionWeekData[] shows = ContestRounds.Read(saturday)!.fashionWeeks!;
        // Saves have this id.
        Assert.Equal("market_morning_2026-03-05", shows.Single(show => Runs(show, saturday)).Id);
        // The gift is claimed after the show. At 9, Sunday 20:00 is 11:00 UTC, five hours after
        // the end, so a later closing hour could break this.
        Assert.DoesNotContain(shows, show => Runs(show, saturday.AddDays(1)));

        static bool Runs(IFashionWeekData show, DateTime time) => show.Start <= time && time <= show.End;
    }

    [Fact]
    public void An_event_that_is_not_live_is_in_no_document()
    {
        using var content = WithEvents(live: false);
        Start();
        // The contest stays in the configuration with an empty list, while the other two documents
        // are missing altogether.
        Assert.Empty(Core.Get<IGlobalConfig>()!.FashionWeek.AllWeeks!);
        Assert.Null(Configuration.WinStreakData);
        Assert.Null(Configuration.TimeLimitedEvents);
    }

    [Fact]
    public void A_document_stays_as_it_is_until_the_next_start()
    {
        using var content = WithEvents(live: true);
        string first = Ask();
        // 40 days shift the span of rounds, so a newly made document has to differ.
        MoveClock(TimeSpan.FromDays(40));
        Assert.Equal(first, Ask());
        Statics.Reset();
        Assert.NotEqual(first, Ask());

        // Each call makes a new host and new documents, so an equal answer can only come from
        // state that outlives them, which Statics.Reset drops.
        static string Ask() => Encoding.UTF8.GetString(new ContentHost(Assets.Folder, new DatedDocuments())
            .Answer(new HttpCall("GET", ConfigurationFile, new Dictionary<string, string>(), [])).Body);
    }

    [Fact]
    public void A_seasonal_quest_has_only_the_window_nearest_to_today()
    {
        using var content = new TemporaryContent();
        content.Write("seasons.json", """
            { "start": "2026-01-18 00:00", "length": "10 days", "every": "1 month", "themes": ["quest/a", "quest/b"] }
            """);
        // 20 May lies in quest/a's window of 18 to 28 May. For quest/b, April's window ended 22
        // days ago and June's begins in 29 days, so April's is taken.
        var seasons = new Tables().Read("seasons.json", static file => SeasonRounds.Write(file, new(2026, 5, 20)));
        Assert.Equal([4, 5], seasons.Single().Data.Select(static season => season.StartTime.Month));
    }

    static TemporaryContent WithEvents(bool live)
    {
        var content = new TemporaryContent();
        content.Copy("events");
        // Replacing the opposite switch gives the wanted state whichever one the file had. It
        // works on plain text, so the files have to keep exactly this spacing.
        foreach (string file in new[] { "events/contest.json", "events/seasons.json", "events/streaks.json" })
            content.Write(file, ContentFiles.ReadText(file).Replace(Switch(!live), Switch(live)));
        return content;

        static string Switch(bool on) => on ? "\"live\": true" : "\"live\": false";
    }

    static void Start()
    {
        UnbiasedTime.SyncWithLocalTime();
        Subsystems.BuildServices(StartStage.Configuration);
        // Both have to be ready, as the tests read the contest from one and the static
        // Configuration after the other has loaded.
        StepUntil(static () => Core.Get<IGlobalConfig>()!.IsRemoteReady
            && Core.Get<ConfigurationAssistent>()!.IsRemoteReady);
    }
}
