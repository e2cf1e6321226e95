using System.Text.Json.Nodes;

namespace Purlpaws.Tests.Analytics;

/// <summary>Reads what the running game has written into its file of events.</summary>
public abstract class AnalyticsTest : GameTest
{
    int alreadyRead;

    protected static string EventsPath => Path.Combine(Folders.Data, EventFile.FileName);
    protected static Inventory Belongings => Core.Get<Inventory>()!;
    protected static ImportantData Saved => Core.Get<ProfileAssistant>()!.userProfile.persistedData.importantData;

    protected static T Logger<T>() where T : class => Core.Get<T>()!;
    protected static Item ItemNamed(string name) => Core.Get<ItemDB>()!.GetItem(NameOrGuid.Resolve(name))!;
    protected static void AwaitLevel(int level) => StepUntil(() => Game.CurrentLevelNumber == level && IsPlayersTurn);

    /// <summary>A new player in the first level; the events of the start are read and gone.</summary>
    protected Stage StartQuietly()
    {
        var stage = StartGame();
        AwaitLevel(1);
        Play(2);
        NewEvents();
        return stage;
    }

    /// <summary>The events that were written since the last call.</summary>
    protected List<Event> NewEvents()
    {
        AppAnalyticsInstaller.instance.FlushEvents();
        string[] lines = File.ReadAllLines(EventsPath)[alreadyRead..];
        alreadyRead += lines.Length;
        return [.. lines.Select(static line => new Event(JsonNode.Parse(line)!))];
    }

    protected string[] NewTitles() => [.. NewEvents().Select(static sent => sent.Title)];

    protected sealed record Event(JsonNode Line)
    {
        static readonly string[] titleKeys = ["typeName", "stepName", "action", "result", "seq"];

        /// <summary>The event's name in words, such as "saga level end complete".</summary>
        public string Title =>
            string.Join(' ', titleKeys.Select(key => this[key]).Prepend(Line["name"]!.ToString()).OfType<string>());

        public IEnumerable<string> Groups => Line["event"]!.AsObject().Select(static pair => pair.Key)
            .Where(AnalyticHelper.serializeableGroups.Contains);

        /// <summary>A value by its path, such as "boardData/moves_left"; JSON comes with single quotes.</summary>
        public string? this[string path] => Find(path) switch
        {
            null => null,
            JsonValue value => value.ToString(),
            var group => group.ToJsonString().Replace('"', '\''),
        };

        JsonNode? Find(string path) => path.Split('/').Aggregate(Line["event"], static (at, key) => at?[key]);
    }
}
