using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Purlpaws;

/// <summary>
/// The documents of events hold dates, and dates run out. So the <see cref="ContentHost"/> writes them afresh from the
/// rounds in content/events, around the day on which the game was started.
/// </summary>
sealed class DatedDocuments : IDatedDocuments
{
    const string Configuration = "settings/profile/Configuration.json";
    const string GlobalConfig = "settings/profile/GlobalConfig.json";

    /// <summary>Gives what an event's rounds file says around a day, as the record that the game reads.</summary>
    delegate object Writer(Row file, DateTime today);

    /// <param name="Document">The file that its record goes into.</param>
    /// <param name="Section">
    /// The members that lead to the record's place in that file; none if its members are those of the file.
    /// </param>
    sealed record Event(string RoundsFile, Writer Write, string Document, params string[] Section);

    static readonly Event[] events =
    [
        new(ContestRounds.File, ContestRounds.Write, GlobalConfig, "fashionWeeks"),
        new(GoldenFishes.GoldenFishesRounds.File, GoldenFishes.GoldenFishesRounds.Write,
            "settings/events/GoldenFishesConfig.json", "goldenFishesEvents"),
        new("events/seasons.json", SeasonRounds.Write, Configuration, "TimeLimitedEvents"),
        new("events/streaks.json", StreakRounds.Write, Configuration, "WinStreakMap"),
        new("events/surveys.json", Survey.SurveyRounds.Write, "settings/events/SurveyConfig.json", "surveys"),
        new("events/calendar.json", RewardsCalendar.CalendarRounds.Write, "settings/events/RewardsCalendar.json",
            "calendars"),
        new("events/collection.json", MonthlyCollection.CollectionRounds.Write,
            "settings/events/MonthlyCollection.json"),
    ];

    static readonly JsonDocumentOptions asWritten =
        new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>The files that change with the day.</summary>
    public static IEnumerable<string> Paths => events.Select(static dated => dated.Document).Distinct();

    public byte[] Fill(string folder, string path, byte[] file, DateTime today)
    {
        var tables = new Tables(folder);
        JsonObject? document = null;
        foreach (var dated in events.Where(dated => dated.Document == path && tables.Exists(dated.RoundsFile)))
        {
            if (ReadIfLive(tables, dated, today) is not { } record) continue;
            document ??= ParseObject(file);
            // The game itself says what is wrong with a broken file.
            if (document == null) return file;
            Put(document, dated.Section, JsonNode.Parse(DotNetJsonParser.PolySerialize(record))!);
        }
        return document == null ? file : Encoding.UTF8.GetBytes(document.ToJsonString());
    }

    /// <summary>Reads all rounds, for the <see cref="ContentCheck"/>.</summary>
    public static void ReadAll(Tables tables)
    {
        foreach (var dated in events) ReadIfLive(tables, dated, ContentHost.StartDay);
    }

    /// <summary>
    /// Reads an event's rounds; null for a faulty file, and for an event that players are not to see yet.
    /// </summary>
    static object? ReadIfLive(Tables tables, Event dated, DateTime today)
    {
        var record = tables.Read(dated.RoundsFile, file =>
        {
            bool isLive = file.Flag("live");
            object written = dated.Write(file, today);
            return isLive ? written : null;
        }).FirstOrDefault();
        // An event that is not live yet may lack its quests, texts and art.
        if (record == null) tables.Needs.RemoveAll(need => need.Place.File == dated.RoundsFile);
        return record;
    }

    static JsonObject? ParseObject(byte[] file)
    {
        try
        {
            return JsonNode.Parse(new MemoryStream(file), documentOptions: asWritten) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static void Put(JsonObject document, string[] section, JsonNode record)
    {
        foreach (string member in section.SkipLast(1))
        {
            if (document[member] is not JsonObject) document[member] = new JsonObject();
            document = document[member]!.AsObject();
        }
        if (section is [.., var last]) document[last] = record;
        else foreach (var (member, value) in record.AsObject()) document[member] = value?.DeepClone();
    }
}
