/*
 * Converts the Java objects that the platform returns into results, records and collections. An
 * answer enters through toOrvantaResult or toUntypedOrvantaResult, which check its error field
 * first; only when there is no error does a parser see the data field, which may be null. Most of
 * the public methods are such parsers, passed in by the callbacks, and they share ToList and ToMap
 * for collections. Conversions also log what they read, so the log shows how far an answer got.
 */
using Purlpaws.Native;

namespace Orvanta;

/// <summary>Turns what comes across the bridge into the SDK's records.</summary>
public static class AndroidJavaConverter
{
    /// <param name="data">Null if the platform has answered with nothing.</param>
    public delegate T? DataParser<out T>(INativeObject? data);

    /// <summary>
    /// An error wins over data, and the parser is then not called. Success does not promise data:
    /// if the parser returns null, both Data and Error are null.
    /// </summary>
    public static OrvantaResult<T> toOrvantaResult<T>(INativeObject result, DataParser<T> parser) =>
        ErrorOf(result) is { } error ? new(error) : new(parser(result.Get<INativeObject?>("data")));

    public static OrvantaResult toUntypedOrvantaResult(INativeObject result) => new(ErrorOf(result));

    public static List<Profile> ToFriendsResult(INativeObject? list) =>
        Logged("ToFriendsResult friends: ", ToList(list, ToProfile));

    public static List<Profile> ToBlocksResult(INativeObject? list) =>
        Logged("ToBlocksResult blocks: ", ToList(list, ToProfile));

    /// <summary>
    /// Errors here belong to single players, so one failed profile becomes a ProfileResult with its
    /// error while the others keep their data.
    /// </summary>
    public static Dictionary<string, ProfileResult> ToProfilesResult(INativeObject? map) =>
        ToMap(map, "profile", static error => new ProfileResult(error), static found => new(ToProfile(found)));

    public static Dictionary<string, PresenceInfoResult> ToPresenceInfoResult(INativeObject? map) =>
        ToMap(map, "presence", static error => new PresenceInfoResult(error), static found => new(ToPresence(found)));

    public static string? ToRemoveFriendResult(INativeObject? data)
    {
        string? text = data.AsText();
        OvLog.Log("RemoveFriendResult: " + text);
        return text;
    }

    /// <summary>
    /// Both stats are read by ToAggregatedStat, and the submitted one is then repacked into its own
    /// type. Null data still gives a result, with both parts null.
    /// </summary>
    public static SubmitStatRecordResult ToSubmitStatResult(INativeObject? data) => new(
        ToAggregatedStat(data?.Get<INativeObject?>("submittedStat")) is { } stat ? new(stat.Name, stat.Value) : null,
        ToAggregatedStat(data?.Get<INativeObject?>("aggregatedStat")));

    public static AggregatedStat? ToAggregatedStat(INativeObject? stat) =>
        stat == null ? null : new(stat.Get<string>("name"), stat.Get<int>("value"));

    public static LeaderboardEntryPage? ToLeaderboardEntriesResult(INativeObject? page)
    {
        if (page == null) return null;
        var entries = ToList(page.Get<INativeObject?>("leaderboardEntries"), ToLeaderboardEntry);
        return new(page.Get<string?>("startCursor"), page.Get<string?>("endCursor"),
            page.Call<bool>("getHasPreviousPage"), page.Call<bool>("getHasNextPage"), entries);
    }

    public static LeaderboardEntry? ToLeaderboardEntry(INativeObject? data)
    {
        if (data == null) return null;
        var entry = new LeaderboardEntry(data.Get<int>("position"), data.Get<int>("rank"), data.Get<long>("score"),
            ToProfile(data.Get<INativeObject>("profile")));
        OvLog.Log($"rank= {entry.Rank},({entry.Position}), score:{entry.Score}, "
            + $"playerID={entry.Profile.PlayerID}, handle={entry.Profile.Handle}");
        return entry;
    }

    public static LeaderboardInfo ToLeaderboardInfo(INativeObject? data) =>
        data == null ? default : new(data.Get<int>("entryCount"), data.Get<string>("name"));

    public static List<Achievement> ToAchievementsResult(INativeObject? list) =>
        Logged("ToAchievementsResult achievements: ", ToList(list, ToAchievementEntry));

    public static Achievement? ToAchievementEntry(INativeObject? data)
    {
        if (data == null) return null;
        var achievement = new Achievement(data.Get<string>("name"), data.Get<bool>("isLocked"));
        OvLog.Log($"ToAchievementEntry name: {achievement.Name}, isLocked: {achievement.IsLocked}");
        return achievement;
    }

    /// <summary>
    /// Null data or a null text gives null. Text that is not an absolute URI makes the Uri
    /// constructor throw, which AndroidAnswer turns into a failed task.
    /// </summary>
    public static Uri? ToDeepLink(INativeObject? data) =>
        data?.Call<INativeObject>("toURI").AsText() is { } address ? new Uri(address) : null;

    /// <summary>
    /// Payload and sender can be missing independently; with null data the context is still
    /// created, with both null.
    /// </summary>
    public static DeepLinkContext ToDeepLinkContext(INativeObject? data) => new(
        data?.Get<byte[]?>("payload"),
        data?.Get<INativeObject?>("sendingPlayer") is { } sender ? ToProfile(sender) : null);

    /// <summary>
    /// The presence of the error object decides, not its code: an error with code 0 is still a
    /// failure.
    /// </summary>
    static OrvantaError? ErrorOf(INativeObject result) => result.Get<INativeObject?>("error") is { } error
        ? new OrvantaError(error.Get<int>("code"), error.Get<string?>("message"))
        : null;

    static Profile ToProfile(INativeObject profile) =>
        new(profile.Get<string>("playerId"), profile.Get<string?>("handle"));

    /// <summary>
    /// The status is converted by its Java ordinal, so PresenceStatus must number its members in
    /// the Java enum's order. The same-game flag is a boxed Java Boolean, and null counts as false.
    /// </summary>
    static PresenceInfo ToPresence(INativeObject presence) => new(
        presence.Get<string>("playerId"),
        (PresenceStatus)presence.Get<INativeObject>("status").Call<int>("ordinal"),
        presence.Get<INativeObject?>("isPlayingSameGame")?.Call<bool>("booleanValue") ?? false);

    /// <summary>
    /// Keeps the order but drops null elements and those that convert to null. The logged index is
    /// the position in the source: if the second of three is null, [0], [1] and [2] are logged and
    /// two items are returned, so positions in the two lists may differ.
    /// </summary>
    static List<T> ToList<T>(INativeObject? list, Func<INativeObject, T?> convert) where T : class
    {
        var all = new List<T>();
        foreach (var (index, element) in list.Elements<INativeObject?>().Index())
        {
            OvLog.Log($"[{index}]");
            if (element != null && convert(element) is { } converted) all.Add(converted);
        }
        return all;
    }

    /// <summary>An entry with an error is not read for data; one with neither is left out.</summary>
    static Dictionary<string, T> ToMap<T>(
        INativeObject? map, string field, Func<OrvantaError, T> failed, Func<INativeObject, T> found)
    {
        // A key whose entry was left out is absent here, so callers must not expect every
        // requested id.
        var all = new Dictionary<string, T>();
        foreach (var (key, value) in map.Entries())
        {
            if (ErrorOf(value) is { } error) all[key] = failed(error);
            else if (value.Get<INativeObject?>(field) is { } data) all[key] = found(data);
        }
        return all;
    }

    static List<T> Logged<T>(string prefix, List<T> list)
    {
        OvLog.Log(prefix + string.Join(", ", list));
        return list;
    }
}
