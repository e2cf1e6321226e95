/*
 * Gathers the thresholds and amounts behind rewards, unlocking, pets and contests as static
 * properties over the fields of the settings object. Fields with a Config type can be changed
 * through the configuration under their key; the plain ones, such as shopDiscountValue and
 * unlockAllLevels, have no key. No property here checks a range, so callers must cope with
 * whatever number is set.
 */
namespace Purlpaws;

// What the player earns, and when things open.
// The files in content/settings/profile go before these values.
public sealed partial class ProjectParameters
{
    // Rewards and prices
    public static int MinFullRewardLevel => Own.minFullRewardLevel;
    ConfigInt minFullRewardLevel = new(nameof(MinFullRewardLevel), 20);
    public static int CoinForFirstLevelsRepeat =>
        Own.coinForFirstLevelsRepeat; // below MinFullRewardLevel, if the level had three stars
    /// <summary>
    /// With the defaults, repeating level 19 with three stars falls under this amount of 5, and
    /// level 20 no longer does.
    /// </summary>
    ConfigInt coinForFirstLevelsRepeat = new(nameof(CoinForFirstLevelsRepeat), 5);
    public static int CoinForGameWinAmount => Own.coinForGameWinAmount;
    ConfigInt coinForGameWinAmount = new(nameof(CoinForGameWinAmount), 100);
    public static float CurrencyLuckyMult => Own.currencyLuckyMult;
    ConfigFloat currencyLuckyMult = new(nameof(CurrencyLuckyMult), 0.1f);
    public static int ShopDiscountValue => Own.shopDiscountValue; // per cent
    /// <summary>
    /// As a percentage, 20 takes a price of 100 down to 80.
    /// </summary>
    int shopDiscountValue = 20;
    public static int BoosterStackMinAmont => Own.boosterStackMinAmont; // 0 for no discount
    /// <summary>
    /// The default switches the discount off, so a value for BoosterStackDiscount alone has no
    /// effect; both must be set.
    /// </summary>
    ConfigInt boosterStackMinAmont = new(nameof(BoosterStackMinAmont), 0);
    public static int BoosterStackDiscount => Own.boosterStackDiscount;
    ConfigInt boosterStackDiscount = new(nameof(BoosterStackDiscount), 0);
    // with fewer minutes left, a garment is finished for free
    public static int FreeTimeKnittingAmount => Own.freeTimeKnittingAmount;
    /// <summary>
    /// The key is written out with a small first letter, while the others here use nameof; nameof
    /// in its place would change the key to FreeTimeKnittingAmount. With the default 0 nothing is
    /// free, as no remaining time is below 0.
    /// </summary>
    ConfigInt freeTimeKnittingAmount = new("freeTimeKnittingAmount", 0);
    public static float CouponsToCoinsConvertionRate => Own.couponsToCoinsConvertionRate;
    /// <summary>
    /// The property's spelling is also the key, so it can only change together with the
    /// configuration.
    /// </summary>
    ConfigFloat couponsToCoinsConvertionRate = new(nameof(CouponsToCoinsConvertionRate), 5);
    public static int DogsIntroPopupCoinReward => Own.dogsIntroPopupCoinReward;
    ConfigInt dogsIntroPopupCoinReward = new(nameof(DogsIntroPopupCoinReward), 3500);

    // The level at which each button of the bottom bar opens
    public static int ShopButtonUnlockLevel => Own.shopButtonUnlockLevel;
    ConfigInt shopButtonUnlockLevel = new(nameof(ShopButtonUnlockLevel), 6);
    public static int CatButtonUnlockLevel => Own.catButtonUnlockLevel;
    ConfigInt catButtonUnlockLevel = new(nameof(CatButtonUnlockLevel), 18);
    public static int PlayButtonUnlockLevel => Own.playButtonUnlockLevel;
    ConfigInt playButtonUnlockLevel = new(nameof(PlayButtonUnlockLevel), 0);
    public static int WardrobeButtonUnlockLevel => Own.wardrobeButtonUnlockLevel;
    ConfigInt wardrobeButtonUnlockLevel = new(nameof(WardrobeButtonUnlockLevel), 6);
    public static int QuestButtonUnlockLevel => Own.questButtonUnlockLevel;
    ConfigInt questButtonUnlockLevel = new(nameof(QuestButtonUnlockLevel), 12);
    public static int QuestButtonUnlockFashionPower => Own.questButtonUnlockFashionPower;
    /// <summary>
    /// A second threshold for the quest button, beside its level 12; changing one leaves the other
    /// as it is.
    /// </summary>
    ConfigInt questButtonUnlockFashionPower = new(nameof(QuestButtonUnlockFashionPower), 10);

    // Levels and worlds
    public static string FirstWorldGuid => Own.firstWorldGuid;
    string firstWorldGuid = "";
    public static bool InfiniteLevelsEnabled => Own.infiniteLevelsEnabled;
    ConfigBool infiniteLevelsEnabled = new(nameof(InfiniteLevelsEnabled), false);
    public static bool UnlockAllLevels => Own.unlockAllLevels;
    bool unlockAllLevels = false;
    public static int FirstEntryLifesNumber => Own.firstEntryLifesNumber;
    int firstEntryLifesNumber = 5;

    // Pets
    public static bool IsDogsExpansionLocked => Own.isDogsExpansionLocked;
    ConfigBool isDogsExpansionLocked = new(nameof(IsDogsExpansionLocked), false);
    public static bool IsDogsForNewPlayersOnly => Own.isDogsForNewPlayersOnly;
    ConfigBool isDogsForNewPlayersOnly = new(nameof(IsDogsForNewPlayersOnly), false);
    public static int CatsFwTransformRate => Own.catsFwTransformRate; // of 256 players
    /// <summary>
    /// Counted in 256ths: 64 means a quarter of the players, 256 all of them and the default 0
    /// none.
    /// </summary>
    ConfigInt catsFwTransformRate = new(nameof(CatsFwTransformRate), 0);

    // Contests
    public static int FWMaxDailySubmitCount => Own.fWMaxDailySubmitCount;
    ConfigInt fWMaxDailySubmitCount = new(nameof(FWMaxDailySubmitCount), 6);
    public static int FWResubmitCooldownMinutes => Own.fWResubmitCooldownMinutes;
    ConfigInt fWResubmitCooldownMinutes = new(nameof(FWResubmitCooldownMinutes), 60);
    public static int MinutesAfterGfEndToForceShowReward => Own.minutesAfterGfEndToForceShowReward;
    /// <summary>
    /// 7200 minutes are 120 hours, or five days.
    /// </summary>
    ConfigInt minutesAfterGfEndToForceShowReward = new(nameof(MinutesAfterGfEndToForceShowReward), 7200);
    public static int GfLeaderboardMinShowCooldownSeconds => Own.gfLeaderboardMinShowCooldownSeconds;
    /// <summary>
    /// In seconds, so this 60 is one minute, while the same 60 in fWResubmitCooldownMinutes is an
    /// hour.
    /// </summary>
    ConfigInt gfLeaderboardMinShowCooldownSeconds = new(nameof(GfLeaderboardMinShowCooldownSeconds), 60);
}
