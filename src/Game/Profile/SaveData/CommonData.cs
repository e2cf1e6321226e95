using Purlpaws.Survey.Models;

namespace Purlpaws.SaveData;

/// <summary>What concerns this device only.</summary>
public sealed class CommonData : BaseSaveData<CommonData>
{
    /// <summary>The player is new: the first run still has to fill the profile.</summary>
    public bool firstPass = true;

    public bool isDoingLogout;

    /// <summary>The player who has logged out here, and to whom the save belongs.</summary>
    public string loggedOffOrvantaId = "";

    public string tovariUserId = "";
    public string tovariServerVersion = "";
    public bool wardrobeWasVisited;
    public bool shopImportantBadgeActive;

    // Counted for the analysts, but sent nowhere yet: for a period, and for all time ("accumulated").
    public int softCurrencyAwarded, softCurrencyPurchased, softCurrencySpent;
    public int hardCurrencyAwarded, hardCurrencyPurchased, hardCurrencySpent;
    public int couponsAwarded, couponsPurchased, couponsSpent;
    public int softCurrencyAwardedAccumulated, softCurrencyPurchasedAccumulated, softCurrencySpentAccumulated;
    public int hardCurrencyAwardedAccumulated, hardCurrencyPurchasedAccumulated, hardCurrencySpentAccumulated;
    public int couponsAwardedAccumulated, couponsPurchasedAccumulated, couponsSpentAccumulated;
    public int fashionPowerAwarded, fashionPowerPurchased;
    public int fashionPowerAwardedAccumulated, fashionPowerPurchasedAccumulated;
    public int colorYarnAwarded, colorYarnPurchased, colorYarnSpent;
    public int patternYarnAwarded, patternYarnPurchased, patternYarnSpent;
    public int colorYarnAwardedAccumulated, colorYarnPurchasedAccumulated, colorYarnSpentAccumulated;
    public int patternYarnAwardedAccumulated, patternYarnPurchasedAccumulated, patternYarnSpentAccumulated;
    public int pinBoosterAwarded, pinBoosterPurchased, pinBoosterSpent;
    public int rainbowBoosterAwarded, rainbowBoosterPurchased, rainbowBoosterSpent;
    public int pinBoosterAwardedAccumulated, pinBoosterPurchasedAccumulated, pinBoosterSpentAccumulated;
    public int rainbowBoosterAwardedAccumulated, rainbowBoosterPurchasedAccumulated, rainbowBoosterSpentAccumulated;
    public float levelDuration, levelDurationAccumulated;
    public int startCurrencyLevel, currencyReportedLevel;

    public DateTime rateUsRequestedTime;
    public DateTime rateUsPresentedTime;

    /// <summary>The versions that the backend had when both sides were last the same.</summary>
    public VersionKeyPair[]? syncedDataVersions;

    /// <summary>An upload is on its way, or its answer was lost.</summary>
    public bool dataSyncWasRequested;

    public DailyShopItemsData? dailyShopItemsData;
    public ShopOffers shopOffers = new();

    /// <summary>Answers that have not been sent yet, by the survey's id.</summary>
    public Dictionary<string, SurveyResponsePacket> pendingSurveyPackets = new();

    /// <summary>
    /// Changed parts that the backend hasn't confirmed yet. Kept in the save, so that a change and its mark are written
    /// together.
    /// </summary>
    public PersistedDataFlags unsentParts;

    public void AddPendingSurveyPacket(SurveyResponsePacket packet) => pendingSurveyPackets[packet.surveyId] = packet;
    public SurveyResponsePacket? GetPendingSurveyPacket(string surveyId) =>
        pendingSurveyPackets.GetValueOrDefault(surveyId);
    public SurveyResponsePacket? GetAnyPendingSurveyPacket() => pendingSurveyPackets.Values.FirstOrDefault();
    public void RemovePendingSurveyPacket(string surveyId) => pendingSurveyPackets.Remove(surveyId);

    /// <summary>This device has never been synchronised with the backend.</summary>
    public bool IsSyncedVersionsEmpty() =>
        syncedDataVersions == null || syncedDataVersions.All(static pair => pair.version < 1);

    /// <summary>Makes the next synchronisation compare with the backend again.</summary>
    public void ClearSyncedVersions()
    {
        foreach (var pair in syncedDataVersions ?? []) pair.version = 0;
    }

    public string DumpSyncedVersions() =>
        string.Concat((syncedDataVersions ?? []).Select(pair => $" {pair.key} : {pair.version}\n"));

    public CommonData GetCopy() => Snapshot.Of(this);

    /// <summary>
    /// The times of the last request for a review stay: it is this device's user who would be asked too often.
    /// </summary>
    public void Clear()
    {
        firstPass = true;
        isDoingLogout = dataSyncWasRequested = wardrobeWasVisited = shopImportantBadgeActive = false;
        loggedOffOrvantaId = tovariUserId = tovariServerVersion = "";
        ClearCounters();
        pendingSurveyPackets.Clear();
        dailyShopItemsData = null;
        shopOffers.Clear();
        unsentParts = PersistedDataFlags.None;
        ClearSyncedVersions();
    }

    void ClearCounters()
    {
        softCurrencyAwarded = softCurrencyPurchased = softCurrencySpent = 0;
        hardCurrencyAwarded = hardCurrencyPurchased = hardCurrencySpent = 0;
        couponsAwarded = couponsPurchased = couponsSpent = 0;
        softCurrencyAwardedAccumulated = softCurrencyPurchasedAccumulated = softCurrencySpentAccumulated = 0;
        hardCurrencyAwardedAccumulated = hardCurrencyPurchasedAccumulated = hardCurrencySpentAccumulated = 0;
        couponsAwardedAccumulated = couponsPurchasedAccumulated = couponsSpentAccumulated = 0;
        fashionPowerAwarded = fashionPowerPurchased = 0;
        fashionPowerAwardedAccumulated = fashionPowerPurchasedAccumulated = 0;
        colorYarnAwarded = colorYarnPurchased = colorYarnSpent = 0;
        patternYarnAwarded = patternYarnPurchased = patternYarnSpent = 0;
        colorYarnAwardedAccumulated = colorYarnPurchasedAccumulated = colorYarnSpentAccumulated = 0;
        patternYarnAwardedAccumulated = patternYarnPurchasedAccumulated = patternYarnSpentAccumulated = 0;
        pinBoosterAwarded = pinBoosterPurchased = pinBoosterSpent = 0;
        rainbowBoosterAwarded = rainbowBoosterPurchased = rainbowBoosterSpent = 0;
        pinBoosterAwardedAccumulated = pinBoosterPurchasedAccumulated = pinBoosterSpentAccumulated = 0;
        rainbowBoosterAwardedAccumulated = rainbowBoosterPurchasedAccumulated = rainbowBoosterSpentAccumulated = 0;
        levelDuration = levelDurationAccumulated = 0;
        startCurrencyLevel = currencyReportedLevel = 0;
    }
}
