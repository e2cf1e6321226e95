/*
 * Holds the shop's offers as plain data, with no logic of its own. ShopOffersConfig keeps the
 * offers beside the records they share, and an offer carries guid strings instead of object
 * references, so a reader has to look the records up. In a newly made object the strings and
 * arrays are empty rather than null and can be read without null checks.
 */
namespace Purlpaws;

/// <summary>Offers of the shop that come and go.</summary>
public sealed class ShopOffersConfig
{
    public string DataVersion = "";
    public ShopOfferCommonData[] CommonData = [];
    public ShopOfferExtraData[] CommonExtraData = [];
    public ShopOfferData[] ShopOffers = [];
}

/// <summary>What several offers share.</summary>
public sealed class ShopOfferCommonData
{
    public string guid = "";
    public OfferBehaviourType offerBehaviour;
    public LocalizedString offerLocalizationName = new();
    public OfferAdditionalPlacement offerAdditionalPlacement;
    public int duration, cooldown;
    public int iconSlot, shopGroup;
    public int startPriority, priorityDecrement;
}

/// <summary>A text and a picture that offers can add.</summary>
public sealed class ShopOfferExtraData
{
    public string guid = "";
    public string miscDbElement = "";
    public LocalizedString extraLocalizedText = new();
}

public sealed class ShopOfferData
{
    public string guid = "";
    public string commonDataGuid = "";
    public string extraDataGuid = "";

    /// <summary>The package that is sold, and one that comes with it.</summary>
    public string shopItem = "", giftItem = "";

    public ShopOfferConditionData[] conditions = [];
}

public sealed class ShopOfferConditionData
{
    public OfferConditionType conditionType;
    public string[] args = [];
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

public enum OfferAdditionalPlacement
{
    None = 0,
    OnStartup = 1,
    OnMapEnter = 2,
    /// <summary>
    /// Equals OnStartup | OnMapEnter (1 | 2 = 3), so a placement can be tested by its bits.
    /// </summary>
    OnStartupAndMapEnter = 3,
}

/// <summary>
/// The numbers are written out and have gaps, so they don't follow from the order: LevelGreater
/// stands third but is 4. Renumbering a member changes the meaning of data that holds the number.
/// </summary>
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
