namespace Purlpaws;

/// <summary>Things, levels and packages that the usual rules would treat wrongly.</summary>
public sealed class SpecialCaseSettings : ScriptableSettings<SpecialCaseSettings>
{
    static SpecialCaseSettings Own => GetInstance();

    /// <summary>
    /// Patterns that don't double the fashion power of what is knitted with them: yarn of one colour is no print.
    /// </summary>
    public static List<string> KnittingNoFpPatterns => Own.knittingNoFpPatterns.ConvertAll(NameOrGuid.Resolve);
    List<string> knittingNoFpPatterns = [];

    /// <summary>The yarn is a print. Yarn of one colour makes no garment patterned.</summary>
    internal static bool GivesBonus(string? patternGuid) =>
        !string.IsNullOrEmpty(patternGuid) && !KnittingNoFpPatterns.Contains(patternGuid);

    /// <summary>Moves the picture of booster packs in their popup.</summary>
    public static Vector2 ShopBoosterPackIconsOffset => Own.shopBoosterPackIconsOffset;
    Vector2 shopBoosterPackIconsOffset = Vector2.Zero;

    /// <summary>Levels before which no booster is offered.</summary>
    public static List<LevelIdentity> PreLevelBoosterDisabled => Own.preLevelBoosterDisabled;
    List<LevelIdentity> preLevelBoosterDisabled = [];

    /// <summary>The only patterns that a daily quest gives away by chance.</summary>
    public static List<string> DailyQuestWhitelistPatterns =>
        Own.dailyQuestWhitelistPatterns.ConvertAll(NameOrGuid.Resolve);
    List<string> dailyQuestWhitelistPatterns = [];

    /// <summary>Moves the pictures of single packages in their popup.</summary>
    public static List<SpecialItemOffset> SpecialItemOffsets => Own.specialItemOffsets;
    List<SpecialItemOffset> specialItemOffsets = [];

    public sealed class SpecialItemOffset
    {
        public string packageGuid = "";
        public Vector3 positionOffset;

        public bool IsValid => !string.IsNullOrEmpty(packageGuid);
    }
}
