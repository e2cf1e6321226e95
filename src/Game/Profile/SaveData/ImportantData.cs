using System.Text.Json.Serialization;
using Purlpaws.Abilities;
using Purlpaws.MonthlyCollection.State;

namespace Purlpaws.SaveData;

/// <summary>The player's level, belongings and history.</summary>
public sealed class ImportantData : BaseSaveData<ImportantData>
{
    public const int PROFILE_DATA_VERSION = 9;

    /// <summary>The version up to which the profile was migrated.</summary>
    public int ProfileDataVersion;

    /// <summary>Migrations to that version that the end of the game has cut short.</summary>
    public List<ProfileAssistant.ProfileVersionBreakPoints> unfinishedMigrations = new();

    // Who wrote the document, and whose it is.
    public string? playerDeviceId;
    public string? playerDeviceName;
    public string? playerOrvantaId;
    public string? gameGuid;
    public int dataVersion;

    /// <summary>When the player last played, by the device's own clock.</summary>
    public DateTime lastSave;

    /// <summary>The next level to play.</summary>
    public int currentLevel = 1;

    /// <summary>The player's level when the avatar last moved on the map.</summary>
    public int previousAvatarLevel = 1;

    public int lastVisitedLevel = 1;
    public int lastClickedLevel = 1;
    public int maxPlayedLevel;

    // Levels that are replayed once the map is finished.
    public int currentUnlimLevel;
    public int curUnlimLevelAttempts;

    public int lastSessionCurrentLevel;
    public int passedLevelsCount;

    public List<InventoryItemData> inventoryData = new();

    /// <summary>
    /// Gifts of the game's makers that were given, while the backend may still offer them. The player's other devices
    /// get the belongings and this together.
    /// </summary>
    public List<string> appliedPatches = new();

    public int dailyRewardDay = -1;
    public int dailyRewardsTotal;
    public DateTime dailyRewardLastTime;
    public DateTime dailyCoinsRecivedTime;
    public DateTime dailyYarnRecivedTime;

    /// <summary>See <see cref="SavedTimes"/>.</summary>
    public List<PaidTime> paidAhead = new();

    public DateTime profileCreationDate;
    public DateTime gameLaunchTime;
    public DateTime gameLastLaunchTime;
    public int totalSessions;
    public TimeSpan sessionPreviousDuration;
    public TimeSpan sessionsDurationTotal;

    public string AbGroupName = "";
    public string AbGroupRule = "";

    public int extraFp;
    public List<FashionPowerEntry>? fpData;
    public FashionWeekParticipation? fashionWeekParticipation;
    public string? lastAnnouncedFwId;
    public bool fwInfoGraphicsWasShown;
    public bool gfInfoGraphicsWasShown;

    public PlayerTrackerData? playerTrackerData = new();
    public GoldenFishesParticipation? goldenFishesParticipation;
    public MonthlyCollectionState? monthlyCollectionState;

    /// <summary>When the player was last told of a new event.</summary>
    public DateTime lastEventNews;

    public SpecialAbilitiesSettingsState? specialAbilitiesState;

    public bool soundMute;
    public bool musicMute;
    public AnalyticState analytics = new();
    public AbilityType LastUsedAbilityType;

    /// <summary>The abilities whose booster has been given, each like "PinBoosterReward 1".</summary>
    public List<string> paidAbilityRewards = [];

    /// <summary>All parts were sent once when the player reached the level from which on saves are sent.</summary>
    public bool isMinPushLevelFixed;

    public int rateUsSeq;
    public int m3TimeScaleSettingsId;

    public bool dogsAssigned;
    public bool dogsAbDetermined;
    public bool hasSeenDogsIntroPopup;

    [JsonIgnore]
    public TimeSpan sessionTimeAvg => totalSessions < 1 ? TimeSpan.Zero : sessionsDurationTotal / totalSessions;

    /// <summary>Daily rewards taken, per day since the profile was made.</summary>
    [JsonIgnore]
    public double engagement
    {
        get
        {
            double days = (UnbiasedTime.Now - profileCreationDate).TotalDays;
            return days <= 0 ? 0 : dailyRewardsTotal / days;
        }
    }

    [JsonIgnore]
    public int sessionsPerDayAvg => dailyRewardsTotal < 1 ? 0 : totalSessions / dailyRewardsTotal;

    public ImportantData GetCopy() => Snapshot.Of(this);

    public void Clear()
    {
        ProfileDataVersion = dataVersion = 0;
        unfinishedMigrations.Clear();
        playerDeviceId = playerDeviceName = playerOrvantaId = gameGuid = "";
        lastSave = default;

        currentLevel = previousAvatarLevel = lastVisitedLevel = lastClickedLevel = 1;
        maxPlayedLevel = currentUnlimLevel = curUnlimLevelAttempts = lastSessionCurrentLevel = passedLevelsCount = 0;
        inventoryData.Clear();
        appliedPatches.Clear();

        dailyRewardDay = -1;
        dailyRewardsTotal = 0;
        dailyRewardLastTime = dailyCoinsRecivedTime = dailyYarnRecivedTime = default;
        paidAhead.Clear();
        profileCreationDate = gameLaunchTime = gameLastLaunchTime = default;
        totalSessions = 0;
        sessionPreviousDuration = sessionsDurationTotal = default;

        AbGroupName = AbGroupRule = "";
        extraFp = 0;
        fpData?.Clear();
        fashionWeekParticipation?.Clear();
        lastAnnouncedFwId = "";
        fwInfoGraphicsWasShown = gfInfoGraphicsWasShown = false;
        lastEventNews = default;

        playerTrackerData?.Reset();
        goldenFishesParticipation?.Clear();
        monthlyCollectionState?.Clear();
        specialAbilitiesState?.Clear();

        soundMute = musicMute = isMinPushLevelFixed = false;
        analytics.Clear();
        LastUsedAbilityType = AbilityType.None;
        paidAbilityRewards.Clear();
        rateUsSeq = m3TimeScaleSettingsId = 0;
        dogsAssigned = dogsAbDetermined = hasSeenDogsIntroPopup = false;
    }
}

/// <summary>When something was paid that comes at most once a day.</summary>
public sealed class PaidTime
{
    public string what = "";
    public DateTime time;
}

/// <summary>The fashion power that an item gives.</summary>
public sealed class FashionPowerEntry
{
    public string guid = "";
    public int fp;
    public bool patternUsed;
}
