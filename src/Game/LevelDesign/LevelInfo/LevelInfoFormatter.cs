/*
 * Turns what is known of a level into short codes for analytics, as one text, as a payload of
 * separate fields, or as a dictionary that holds the text under "lvl". The text and the payload
 * use the same code-making methods, so a mechanic, colour, goal or ability reads the same in both.
 * The field tc changes its form: counts by colour for a colour goal that has some, otherwise a
 * single number.
 */
namespace Purlpaws.Analytics.LevelInfo;

/// <summary>Writes a <see cref="LevelInfoData"/> in the <see cref="LevelInfoCodes"/>; null is an empty one.</summary>
public static class LevelInfoFormatter
{
    const string Unknown = "Un";

    /// <summary>Writes the data as a text such as "m:Bl,Pi;c:Rd,Gr,Bl;g:Co;a:Eb;tc:Gr:75,Rd:60;mc:48".</summary>
    public static string FormatToAnalyticsString(LevelInfoData? info)
    {
        info ??= new LevelInfoData();
        // Sorting by code gives the same text whatever order the counts are stored in: Rd 60 and
        // Gr 75 come out as Gr:75,Rd:60.
        string target = HasColorTargets(info)
            ? Join(info.ColorTargetCounts.OrderBy(static pair => pair.Key, StringComparer.Ordinal))
            : $"{info.TargetCount}";
        return $"m:{GetMechanicsString(info)};c:{GetColorsString(info)};g:{GetGoalString(info)};" +
            $"a:{GetAbilityString(info)};tc:{target};mc:{info.MovesCount}";
    }

    public static Payload FormatToAnalyticsPayload(LevelInfoData? info)
    {
        info ??= new LevelInfoData();
        var colors = Payload.Empty;
        // The counts are gathered for any goal, but they only reach the payload when
        // HasColorTargets holds.
        foreach (var (code, count) in info.ColorTargetCounts) colors[code] = count;
        return new Payload
        {
            ["m"] = GetMechanicsString(info),
            ["c"] = GetColorsString(info),
            ["g"] = GetGoalString(info),
            ["a"] = GetAbilityString(info),
            ["tc"] = HasColorTargets(info) ? colors : info.TargetCount,
            ["mc"] = info.MovesCount,
        };
    }

    public static Dictionary<string, string> FormatToAnalyticsDictionary(LevelInfoData? info) =>
        new() { ["lvl"] = FormatToAnalyticsString(info) };

    /// <summary>A mechanic without a code goes by its first two letters.</summary>
    public static string GetMechanicsString(LevelInfoData info) => string.Join(',', info.Mechanics
        .Select(static name => LevelInfoCodes.Mechanics.GetValueOrDefault(name) ?? name[..Math.Min(2, name.Length)])
        .Distinct().Order(StringComparer.Ordinal));

    /// <summary>
    /// The order is that of GetSortedColors. A colour is looked up without a fallback, unlike a
    /// goal or an ability, which become Un when they have no code.
    /// </summary>
    public static string GetColorsString(LevelInfoData info) =>
        string.Join(',', info.GetSortedColors().Select(static color => LevelInfoCodes.Colors[color]));

    public static string GetGoalString(LevelInfoData info) =>
        LevelInfoCodes.Targets.GetValueOrDefault(info.Goal, Unknown);

    public static string GetAbilityString(LevelInfoData info) =>
        LevelInfoCodes.Abilities.GetValueOrDefault(info.RecommendedAbility, Unknown);

    public static IReadOnlyCollection<string> GetAllMechanicCodes() => LevelInfoCodes.Mechanics.Values;
    public static IReadOnlyCollection<string> GetAllColorCodes() => LevelInfoCodes.Colors.Values;
    public static IReadOnlyCollection<string> GetAllTargetCodes() => LevelInfoCodes.Targets.Values;
    public static IReadOnlyCollection<string> GetAllAbilityCodes() => LevelInfoCodes.Abilities.Values;

    internal static string Join(IEnumerable<KeyValuePair<string, int>> counts) =>
        string.Join(',', counts.Select(static pair => $"{pair.Key}:{pair.Value}"));

    static bool HasColorTargets(LevelInfoData info) =>
        info is { Goal: FieldTarget.Color, ColorTargetCounts.Count: > 0 };
}
