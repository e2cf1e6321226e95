/*
 * Names the counters of the player tracker and sorts each into the one cycle that resets it.
 * PlayerTrackerData keeps the values by option, and its ResetData asks CycleType for every stored
 * counter and removes those of the given cycle. A removed counter then reads as zero.
 */
namespace Sorrel;

/// <summary>What is counted of the player's recent luck and habits.</summary>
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

/// <summary>When a count starts again.</summary>
public enum ResetCycle
{
    /// <summary>
    /// The cycle of options that CycleType does not list. They outlast the resets of the other
    /// cycles.
    /// </summary>
    Permanent = 0,
    Session = 1,
    Level = 2,
    Move = 3,
    Day = 4,
    OnCurrentLevelWin = 5,
}

public static class TrackerConditionOptions
{
    /// <summary>
    /// The name of an option does not decide its cycle: Lives_Bought_Gems restarts with the day,
    /// and PrevLevel_SpentLives falls to the last arm and is Permanent. A new option also lands
    /// there unnoticed until it is listed. For example, a reset for Level drops LevelAttempts but
    /// keeps WinStreak, and one for Session leaves Levels_CompletedToday alone.
    /// </summary>
    public static ResetCycle CycleType(this TrackerConditionOption option) => option switch
    {
        TrackerConditionOption.SpentLives_Streak or TrackerConditionOption.LevelReplays_StarsHunt or
        TrackerConditionOption.LevelStars or TrackerConditionOption.IsUnlimitedLevel or
        TrackerConditionOption.LevelAttempts => ResetCycle.Level,

        TrackerConditionOption.Days_NotPlaying or TrackerConditionOption.MovesBought_Session or
        TrackerConditionOption.BoosterPinUsed_Session or TrackerConditionOption.BoosterMultiUsed_Session or
        TrackerConditionOption.BoosterCrossUsed_Session or
        TrackerConditionOption.Level_Difficulty_Differs => ResetCycle.Session,

        TrackerConditionOption.Levels_CompletedToday or TrackerConditionOption.Lives_Bought_Gems => ResetCycle.Day,
        TrackerConditionOption.Closeness_Deviation_Move => ResetCycle.Move,
        TrackerConditionOption.Days_NotPlaying_UntilWin => ResetCycle.OnCurrentLevelWin,
        _ => ResetCycle.Permanent,
    };
}
