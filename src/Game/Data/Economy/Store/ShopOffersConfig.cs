using System.Globalization;
using System.Text.Json.Serialization;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>The shop's offers as tools edit them, and the way into the configuration and back.</summary>
public sealed class ShopOffersConfigMap : ScriptableSettings<ShopOffersConfigMap>
{
    public ShopOffersConfig config = new();

    public static ShopOffersConfigMap Map => GetInstance();

    [JsonIgnore]
    public ShopOffersConfig Config => Map.config;

    public void SaveToConfiguration()
    {
        Configuration.ShopOffersConfig = config;
        Configuration.SaveLocal();
    }

    public void LoadFromConfiguration()
    {
        Configuration.Refresh();
        config = Configuration.ShopOffersConfig ?? new ShopOffersConfig();
    }
}

/// <summary>Offers of the shop that come and go.</summary>
public sealed class ShopOffersConfig
{
    public string DataVersion = "";
    public ShopOfferCommonData[] CommonData = [];
    public ShopOfferExtraData[] CommonExtraData = [];
    public ShopOfferData[] ShopOffers = [];

    /// <summary>The data that several offers share; null for an offer that is gone, or has none.</summary>
    public ShopOfferCommonData? FindCommonData(string offerGuid) =>
        Array.Find(ShopOffers, offer => offer.guid == offerGuid)?.commonDataGuid is { } shared
            ? Array.Find(CommonData, common => common.guid == shared) : null;
}

/// <summary>What several offers share.</summary>
public sealed class ShopOfferCommonData
{
    public string guid = DataBase.NewGuid();
    public OfferBehaviourType offerBehaviour;
    public LocalizedString offerLocalizationName = new();
    public OfferAdditionalPlacement offerAdditionalPlacement;

    /// <summary>How long the offer runs, and how long it then stays away, in hours.</summary>
    public int duration, cooldown;

    public int iconSlot, shopGroup;
    public int startPriority, priorityDecrement;

    /// <summary>Under a new GUID.</summary>
    public ShopOfferCommonData Clone()
    {
        var copy = (ShopOfferCommonData)MemberwiseClone();
        copy.guid = DataBase.NewGuid();
        return copy;
    }
}

/// <summary>A text and a picture that offers can add.</summary>
public sealed class ShopOfferExtraData
{
    public string guid = DataBase.NewGuid();
    public string miscDbElement = "";
    public LocalizedString extraLocalizedText = new();

    /// <summary>Under a new GUID.</summary>
    public ShopOfferExtraData Clone() =>
        new() { miscDbElement = miscDbElement, extraLocalizedText = extraLocalizedText };
}

public sealed class ShopOfferData
{
    public string guid = DataBase.NewGuid();
    public string commonDataGuid = "";
    public string extraDataGuid = "";

    /// <summary>The package that is sold, and the one that sells the same thing at its usual price.</summary>
    [JsonConverter(typeof(NameOrGuid))] public string shopItem = "", giftItem = "";

    public ShopOfferConditionData[] conditions = [];

    /// <summary>Under a new GUID, and without the extra data.</summary>
    public ShopOfferData Clone() => new()
    {
        commonDataGuid = commonDataGuid,
        shopItem = shopItem,
        giftItem = giftItem,
        conditions = Array.ConvertAll(conditions, static condition =>
            new ShopOfferConditionData { conditionType = condition.conditionType, args = [.. condition.args] }),
    };
}

/// <summary>An argument that is missing, or is not what is asked for, reads as null.</summary>
public sealed class ShopOfferConditionData
{
    public OfferConditionType conditionType;
    public string[] args = [];

    public DateTime? ParseDateTime(string format) =>
        DateTime.TryParseExact(At(0), format, CultureInfo.GetCultureInfo("en-US"), DateTimeStyles.None, out var time)
            ? time : null;

    public int? ParseInt() => ParseIntAt(0);
    public int? ParseIntAt(int index) => int.TryParse(At(index), CultureInfo.InvariantCulture, out int n) ? n : null;

    public ChipColor? ParseChipColor() => ParseChipColorAt(0);
    public ChipColor? ParseChipColorAt(int index) => Enum.TryParse(At(index), out ChipColor color) ? color : null;

    string? At(int index) => args?.ElementAtOrDefault(index);
}

public enum OfferBehaviourType
{
    DailyDeal = 0,
    StarterPack = 1,
    SpecialOffer = 2,
    YarnOffer = 3,
    Pack = 4,
    WelcomeBack = 5,
    FashionWeekDailyDeal = 6,
}

/// <summary>Where an offer opens by itself.</summary>
[Flags]
public enum OfferAdditionalPlacement
{
    None = 0,

    /// <summary>The offer may come on the first visit to the map.</summary>
    OnStartup = 1,

    /// <summary>The offer may come on any later visit to the map.</summary>
    OnMapEnter = 2,

    OnStartupAndMapEnter = 3,
}

public enum OfferConditionType
{
    DateTimeGreater = 0,
    DateTimeLess = 1,
    LevelGreater = 4,
    KnittedClothesCountGreater = 5,
    GemsLess = 6,
    YarnCountLess = 7,
    PatternCountLess = 8,
    DaysSinceLastVisitGreater = 10,
    AnyFashionWeekActive = 11,
    AllFashionWeekNotActive = 12,
    HasFashionDealsToShow = 13,
}

public static partial class Configuration
{
    public static ShopOffersConfig? ShopOffersConfig { get => Section<ShopOffersConfig>(); set => SetSection(value); }
}
