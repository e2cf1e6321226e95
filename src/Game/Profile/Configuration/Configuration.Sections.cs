/*
 * Turns the document's named sections into typed objects, each when it is first asked for. A
 * property calls Section, which takes the property's own name as the section's name unless it is
 * given another, so renaming a property changes what is read. Section keeps the results in a
 * shared dictionary and leaves the parsing to ReadSection.
 */
using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Purlpaws;

/// <summary>The tables of whole subsystems. One that the document lacks is null: its reader has values of its own.</summary>
public static partial class Configuration
{
    static readonly Dictionary<string, object?> sections = new();

    public static SplitConfig.SplitsData? SplitData => Section<SplitConfig.SplitsData>();
    public static InitialData? InitialData => Section<InitialData>();
    public static DailyConfig? DailyConfig => Section<DailyConfig>();
    public static DailyShopConfig? DailyShopConfig => Section<DailyShopConfig>();
    public static ShopOffersConfig? ShopOffersConfig => Section<ShopOffersConfig>();
    public static ExtraMovesSettings.ExtraMovesRewards? ExtraMovesRewards => Section<ExtraMovesSettings.ExtraMovesRewards>();
    public static MovesHintPriorityMap.MapData? MovesPriorityMap => Section<MovesHintPriorityMap.MapData>();
    public static TimeLimitedEventsConfig.TimeLimitedEvents? TimeLimitedEvents =>
        Section<TimeLimitedEventsConfig.TimeLimitedEvents>();
    /// <summary>
    /// The section's name differs from the property's, so it has to be passed.
    /// </summary>
    public static WinStreakSettings.MapData? WinStreakData => Section<WinStreakSettings.MapData>("WinStreakMap");
    public static LevelsExtraRewardsConfig.LevelsExtraRewards? LevelsExtraRewards =>
        Section<LevelsExtraRewardsConfig.LevelsExtraRewards>();
    public static MilestoneRewardsConfig.MilestoneRewardsData? MilestoneRewards =>
        Section<MilestoneRewardsConfig.MilestoneRewardsData>();
    public static CatLookItemsMap.CatLookItemsMapData? CatLookItemsMapData => Section<CatLookItemsMap.CatLookItemsMapData>();

    // The second form is for players whose pet's plate works by itself.
    public static FashionPowerAbilityMap.MapData? AbilityMap => Section<FashionPowerAbilityMap.MapData>();
    /// <summary>
    /// Same type as AbilityMap but a section of its own, since results are kept by name and not by
    /// type.
    /// </summary>
    public static FashionPowerAbilityMap.MapData? AbilityMapB => Section<FashionPowerAbilityMap.MapData>();
    public static List<FashionPowerAbilityMap.AbilityData>? BoosterRewardAbilities =>
        Section<List<FashionPowerAbilityMap.AbilityData>>();
    public static List<FashionPowerAbilityMap.AbilityData>? BoosterRewardAbilitiesB =>
        Section<List<FashionPowerAbilityMap.AbilityData>>();

    /// <summary>The same object until another document is loaded.</summary>
    static T? Section<T>([CallerMemberName] string name = "") where T : class
    {
        var document = Loaded;
        // A null result is kept too, so a missing or unreadable section is neither parsed nor
        // logged again while the entry stays. A name must always go with the same type, or the
        // cast below throws.
        if (!sections.TryGetValue(name, out var section)) sections[name] = section = ReadSection<T>(document, name);
        return (T?)section;
    }

    static T? ReadSection<T>(Document document, string name) where T : class
    {
        // Covers both a document without sections and one that lacks this name.
        if (document.Sections?.TryGetValue(name, out var text) != true) return null;
        try
        {
            return DotNetJsonParser.Deserialize<T>(text.GetRawText());
        }
        catch (JsonException error)
        {
            // Only this section is lost; the others are parsed separately.
            GameLogger.Error("The configuration's section {0} cannot be read and is left out: {1}", name, error.Message);
            return null;
        }
    }
}
