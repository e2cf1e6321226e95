/*
 * Turns a level into a short text in two steps: LevelInfoExtractor gathers the facts into a
 * LevelInfoData, and LevelInfoFormatter writes them as a string, a dictionary or a payload. The
 * methods that take a level and return formatted output run both steps, and the others give access
 * to one step alone. Nothing is kept between calls. A null level is extracted as empty data, not
 * as null.
 */
namespace Purlpaws.Analytics.LevelInfo;

/// <summary>A level in a few letters, so that analysts can sort attempts by what the level is made of.</summary>
public static class LevelInfoAnalytics
{
    public static Payload GetLevelAnalyticsPayload(LevelProfile? level) =>
        FormatLevelInfoPayload(ExtractLevelInfo(level));

    public static string GetLevelAnalyticsString(LevelProfile? level) =>
        LevelInfoFormatter.FormatToAnalyticsString(ExtractLevelInfo(level));

    /// <summary>The string, under the key "lvl".</summary>
    public static Dictionary<string, string> GetLevelAnalyticsData(LevelProfile? level) =>
        FormatLevelInfo(ExtractLevelInfo(level));

    public static LevelInfoData ExtractLevelInfo(LevelProfile? level) => LevelInfoExtractor.ExtractLevelInfo(level);

    public static Dictionary<string, string> FormatLevelInfo(LevelInfoData? info) =>
        LevelInfoFormatter.FormatToAnalyticsDictionary(info);

    public static Payload FormatLevelInfoPayload(LevelInfoData? info) =>
        LevelInfoFormatter.FormatToAnalyticsPayload(info);

    /// <summary>
    /// One entry in any of the three lists is enough, since their counts are added up. Extraction
    /// doesn't ask this first.
    /// </summary>
    public static bool IsValidLevelProfile([NotNullWhen(true)] LevelProfile? level) =>
        level != null && level.data.Count + level.initialGenConfigs.Count + level.onUpdateGenConfigs.Count > 0;

    /// <summary>
    /// The codes here and in the explanation are written out, not taken from LevelInfoCodes, so a
    /// code changed there must be changed here too.
    /// </summary>
    public static string GetSampleFormat() => "m:Bl,Mo,Sc,Pi,Bu,W1,Ho,Th;c:Rd,Gr,Bl,Yl;g:Co;a:Eb;tc:Rd:60,Gr:75;mc:48";

    public static string GetFormatExplanation() => """
        Format: 'm:mechanic1,mechanic2;c:color1,color2;g:goal;a:ability;tc:count;mc:moves'
        m: the mechanics, one code for each system
        c: the colours of the chips, two letters for each ChipColor from 1 to 9
        g: the goal, two letters for each FieldTarget
        a: the recommended ability, two letters for each AbilityType
        tc: how much the goal asks for: one number, or one for each colour, as in Rd:60,Gr:75
        mc: the number of moves
        Example: 'm:Bl,Pi;c:Rd,Gr,Bl;g:Pi;a:Eb;tc:35;mc:20' has gift boxes and pillows, and red, green and blue chips;
        35 pillows are to be cleared in 20 moves, best with an extra bird at the start.
        Systems: Sc = Scissors + Bag + Tape, Vn = Vine + VineRoot, Ck = Cake + CakePart, Td = ToyDrop + Sugar
        """;
}
