using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Purlpaws;

/// <summary>
/// The tables of whole subsystems. A table that the document lacks is null, and its reader uses defaults of its own.
/// </summary>
public static partial class Configuration
{
    static readonly Dictionary<string, object?> sections = new();

    public static SplitConfig.SplitsData? SplitData
    {
        get => Section<SplitConfig.SplitsData>();
        set => SetSection(value);
    }

    public static InitialData? InitialData { get => Section<InitialData>(); set => SetSection(value); }
    public static DailyConfig? DailyConfig { get => Section<DailyConfig>(); set => SetSection(value); }
    public static DailyShopConfig? DailyShopConfig { get => Section<DailyShopConfig>(); set => SetSection(value); }
    public static ShopOffersConfig? ShopOffersConfig { get => Section<ShopOffersConfig>(); set => SetSection(value); }

    public static ExtraMovesSettings.ExtraMovesRewards? ExtraMovesRewards
    {
        get => Section<ExtraMovesSettings.ExtraMovesRewards>();
        set => SetSection(value);
    }

    public static MovesHintPriorityMap.MapData? MovesPriorityMap
    {
        get => Section<MovesHintPriorityMap.MapData>();
        set => SetSection(value);
    }

    public static TimeLimitedEventsConfig.TimeLimitedEvents? TimeLimitedEvents
    {
        get => Section<TimeLimitedEventsConfig.TimeLimitedEvents>();
        set => SetSection(value);
    }

    public static WinStreakSettings.MapData? WinStreakData
    {
        get => Section<WinStreakSettings.MapData>("WinStreakMap");
        set => SetSection(value, "WinStreakMap");
    }

    public static LevelsExtraRewardsConfig.LevelsExtraRewards? LevelsExtraRewards
    {
        get => Section<LevelsExtraRewardsConfig.LevelsExtraRewards>();
        set => SetSection(value);
    }

    public static MilestoneRewardsConfig.MilestoneRewardsData? MilestoneRewards
    {
        get => Section<MilestoneRewardsConfig.MilestoneRewardsData>();
        set => SetSection(value);
    }

    public static CatLookItemsMap.CatLookItemsMapData? CatLookItemsMapData
    {
        get => Section<CatLookItemsMap.CatLookItemsMapData>();
        set => SetSection(value);
    }

    // The second form is for players whose pet's plate works by itself.

    public static FashionPowerAbilityMap.MapData? AbilityMap
    {
        get => Section<FashionPowerAbilityMap.MapData>();
        set => SetSection(value);
    }

    public static FashionPowerAbilityMap.MapData? AbilityMapB
    {
        get => Section<FashionPowerAbilityMap.MapData>();
        set => SetSection(value);
    }

    public static List<FashionPowerAbilityMap.AbilityData>? BoosterRewardAbilities
    {
        get => Section<List<FashionPowerAbilityMap.AbilityData>>();
        set => SetSection(value);
    }

    public static List<FashionPowerAbilityMap.AbilityData>? BoosterRewardAbilitiesB
    {
        get => Section<List<FashionPowerAbilityMap.AbilityData>>();
        set => SetSection(value);
    }

    /// <summary>
    /// Reads a table of the configuration, and returns the same object until another document is loaded.
    /// </summary>
    static T? Section<T>([CallerMemberName] string name = "") where T : class
    {
        var document = Loaded;
        if (!sections.TryGetValue(name, out var section)) sections[name] = section = ReadSection<T>(document, name);
        return (T?)section;
    }

    static void SetSection<T>(T? section, [CallerMemberName] string name = "") where T : class
    {
        var texts = Loaded.Sections ??= new();
        if (section == null) texts.Remove(name);
        else texts[name] = JsonElement.Parse(DotNetJsonParser.Serialize(section));
        sections[name] = section;
        Changed();
    }

    static T? ReadSection<T>(Document document, string name) where T : class
    {
        if (document.Sections?.TryGetValue(name, out var text) != true) return null;
        try
        {
            if (HasNullInList(text)) throw new JsonException("One of its lists holds a null.");
            return DotNetJsonParser.Deserialize<T>(text.GetRawText());
        }
        catch (JsonException error)
        {
            GameLogger.Error("The configuration's section {0} cannot be read and is left out: {1}", name,
                error.Message);
            return null;
        }
    }

    static bool HasNullInList(JsonElement json) => json.ValueKind switch
    {
        JsonValueKind.Array =>
            json.EnumerateArray().Any(static entry => entry.ValueKind == JsonValueKind.Null || HasNullInList(entry)),
        JsonValueKind.Object => json.EnumerateObject().Any(static member => HasNullInList(member.Value)),
        _ => false,
    };
}
