/*
 * Checks the way of an event from the sink to a service or a file. AnalyticsServiceExtension holds
 * events back until its service is ready, and disposing it delivers what is left; Record relies on
 * this to have everything written before a test looks at the file.
 */
namespace Purlpaws.Tests.Analytics;

public class SinkTests : GameTest
{
    readonly string folder = Directory.CreateTempSubdirectory("events-").FullName;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The service becomes ready only just before the sink is disposed, so Dispose itself must send
    /// the waiting event, with the player's id still set, then flush, and only then clear the id.
    /// </summary>
    [Fact]
    public void Events_wait_for_a_slow_service_and_are_not_lost_when_their_sink_goes()
    {
        var service = new SlowService();
        var sink = new AnalyticsServiceExtension(service, "player");
        sink.Init();
        sink.SendEvent("early", Payload.Empty);
        sink.FlushEvents();
        Assert.Empty(service.Calls);

        service.IsInitialized = true;
        sink.Dispose();
        Assert.Equal(["early for player", "flush"], service.Calls);
        Assert.Null(service.ExternalUserId);
    }

    /// <summary>
    /// The null data makes the level group throw while it is built. The error is logged, that group
    /// stays empty, and the test group is still filled.
    /// </summary>
    [Fact]
    public void A_group_that_fails_stays_empty_and_takes_no_other_with_it()
    {
        ExpectError("NullReferenceException");
        Game.CurrentLevel = new LevelProfile { data = null! };
        var payload = AnalyticHelper.GetPayload(PL.LevelData | PL.AbGroup);
        AnalyticHelper.SerializeGroupData(payload);
        Assert.Equal("{}", payload["levelData"]);
        Assert.Contains("group_id", payload.GetString("abtestData"));
    }

    [Fact]
    public void The_file_keeps_the_newest_events_in_order_and_does_not_grow_for_ever()
    {
        const int limit = 2000;
        string path = Path.Combine(folder, EventFile.FileName);
        Record(new EventFile(path, limit), count: 200);

        // Sums up the whole folder, so older events moved to another file count too.
        Assert.InRange(new DirectoryInfo(folder).GetFiles().Sum(static file => file.Length), limit, 2.2 * limit);
        Assert.Contains("\"event199\"", File.ReadLines(path).Last());
    }

    [Fact]
    public void A_file_that_cannot_be_written_costs_one_warning()
    {
        // The path is that of a folder, so writing fails for all five events, yet only one warning
        // may appear.
        Record(new EventFile(folder), count: 5);
        Assert.Single(Log, static entry => entry.Text.Contains("Events could not be written"));
    }

    static void Record(EventFile file, int count)
    {
        using var sink = new AnalyticsServiceExtension(file, "player");
        sink.Init();
        for (int i = 0; i < count; i++) sink.SendEvent($"event{i}", Payload.Empty);
    }

    sealed class SlowService : IAnalyticsService
    {
        public readonly List<string> Calls = [];

        public bool IsInitialized { get; set; }
        public string? ExternalUserId { get; set; }

        /// <summary>
        /// Returns a task that never completes, so readiness depends on IsInitialized alone.
        /// </summary>
        public Task InitializeAsync(string environment) => new TaskCompletionSource().Task;
        public void StartDataCollection() { }
        public void RecordEvent(CustomEvent customEvent) => Calls.Add($"{customEvent.Name} for {ExternalUserId}");
        public void Flush() => Calls.Add("flush");
    }
}
