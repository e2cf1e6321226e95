namespace Purlpaws;

/// <summary>What the player tracker counts, so that levels can become easier or harder.</summary>
public enum TrackerConditionOption
{
    SpentLives_Streak = 0,
    Levels_CompletedToday = 1,
    IAP_Purchased = 2,
    Lives_Bought_Gems = 3,
    BoosterPinBought = 4,
    BoosterMultiBought = 5,
    PrevLevel_SpentLives = 6,
    Days_NotPlaying = 7,
    LevelReplays_StarsHunt = 8,
    Sessions_PerDayRate_Percent = 9,
    SessionDuration_PerDayRate_Percent = 10,
    MovesBought_Session = 11,
    BoosterPinUsed_Session = 12,
    WinStreak = 13,
    Closeness_Deviation_Move = 14,
    Level_Difficulty_Differs = 15,
    CurrentLevel = 16,
    BoosterMultiUsed_Session = 17,
    LevelStars = 18,
    BuyPreLvlBoostFlowerGems = 19,
    BuyPreLvlBoostButtonGems = 20,
    BuyPreLvlBoostMultiGems = 21,
    BuyPreLvlBoostFlowerAds = 22,
    BuyPreLvlBoostButtonAds = 23,
    BuyPreLvlBoostMultiAds = 24,
    WinStreakNoBoosters = 25,
    Days_NotPlaying_UntilWin = 26,
    BoosterCrossUsed_Session = 27,
    IsUnlimitedLevel = 28,
    LevelAttempts = 29,
}

/// <summary>The counters of the player tracker, as they are saved.</summary>
public sealed partial class PlayerTrackerData
{
    public DateTime trackStartTime;

    /// <summary>The last start that began a new day.</summary>
    public DateTime trackedDay;

    public Dictionary<TrackerConditionOption, int> mainData = new();

    /// <summary>By condition: the level at which it last held.</summary>
    public Dictionary<string, int> conditionLevels = new();

    public void Reset()
    {
        trackStartTime = trackedDay = default;
        mainData.Clear();
        conditionLevels.Clear();
    }
}
