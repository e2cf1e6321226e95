/*
 * Static calls from the game end up in the tracker data of the current profile. Purchases and uses
 * are mapped to a counter and go through Count to Track, while the end of a move or level resets
 * whole cycles by way of PlayerTrackerSettings. AnyConditionPassed judges the conditions by those
 * counters and the level in play. Counting asks for an unforced save, except for counters of the
 * move cycle.
 */
namespace Purlpaws;

/// <summary>
/// Counts the player's luck and habits in the profile, and says from them whether the level should be easier or harder
/// now. The conditions for that are in <c>PlayerTrackerSettings.json</c>. A board without a profile counts nothing.
/// </summary>
public sealed partial class PlayerTracker : ScriptableSettings<PlayerTracker>
{
    /// <summary>
    /// A fresh instance has no conditions and empty tables: nothing passes, and no deviation is cut
    /// down.
    /// </summary>
    PlayerTrackerSettings _defaultSettings = new();

    protected override string FileName => nameof(PlayerTrackerSettings);

    static PlayerTrackerSettings Settings => GetInstance()._defaultSettings;
    static UserProfile? Profile => Core.GetOrDefault<ProfileAssistant>()?.userProfile;

    /// <param name="increment">Adds to the counter; otherwise sets it.</param>
    public static void Track(TrackerConditionOption option, int value, bool increment)
    {
        if (Profile is not { } profile) return;
        profile.GetPlayerTrackerData().Track(option, value, increment);
        // Counters of the move cycle start again at the next OnMoveEnd, so a change to them asks
        // for no save.
        if (option.CycleType() != ResetCycle.Move) SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    /// <summary>A special to begin the level with was bought, or given for watching an ad.</summary>
    public static void TrackPreBoosterBuy(ChipType type, bool afterAd) => Count((type, afterAd) switch
    {
        (ChipType.SimpleBomb, false) => TrackerConditionOption.BuyPreLvlBoostFlowerGems,
        (ChipType.CrossBomb, false) => TrackerConditionOption.BuyPreLvlBoostButtonGems,
        (ChipType.MultiColorBomb, false) => TrackerConditionOption.BuyPreLvlBoostMultiGems,
        (ChipType.SimpleBomb, true) => TrackerConditionOption.BuyPreLvlBoostFlowerAds,
        (ChipType.CrossBomb, true) => TrackerConditionOption.BuyPreLvlBoostButtonAds,
        (ChipType.MultiColorBomb, true) => TrackerConditionOption.BuyPreLvlBoostMultiAds,
        _ => null,
    });

    /// <summary>
    /// Types without a counter give null, which Count drops. Cross is one of them here, though
    /// TrackBoosterUse does count it.
    /// </summary>
    public static void TrackBoosterBuy(BoosterType type) => Count(type switch
    {
        BoosterType.Pin => TrackerConditionOption.BoosterPinBought,
        BoosterType.Basket => TrackerConditionOption.BoosterMultiBought,
        _ => null,
    });

    public static void TrackBoosterUse(BoosterType type) => Count(type switch
    {
        BoosterType.Pin => TrackerConditionOption.BoosterPinUsed_Session,
        BoosterType.Cross => TrackerConditionOption.BoosterCrossUsed_Session,
        BoosterType.Basket => TrackerConditionOption.BoosterMultiUsed_Session,
        _ => null,
    });

    public static void OnLevelStart(int levelNumber) => TrackSkillLevel(levelNumber);

    /// <summary>Call it after each fall of the chips; a move can have several.</summary>
    public static void OnMoveEnd(int levelNumber) => ResetConditions(ResetCycle.Move);

    /// <summary>
    /// Call it while the profile still has this level as its current one. If currentLevel were
    /// already 41 when the win of level 40 is reported, neither the skill level would be tracked
    /// nor the OnCurrentLevelWin cycle ended.
    /// </summary>
    public static void OnLevelEnd(int levelNumber, bool isWin)
    {
        if (Profile == null) return;
        ResetConditions(ResetCycle.Level);
        TrackSkillLevel(levelNumber);
        if (isWin && IsCurrentLevel(levelNumber)) ResetConditions(ResetCycle.OnCurrentLevelWin);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    /// <summary>
    /// The number only decides whether anything is recorded; a replay of an earlier level changes
    /// nothing. The value comes from LevelDB.
    /// </summary>
    public static void TrackSkillLevel(int levelNumber)
    {
        if (Profile is not { } profile || !IsCurrentLevel(levelNumber)) return;
        profile.persistedData.mapProgressData.TrackSkillLevel(LevelDB.LevelsDifficultySumm);
        SaveGameAssistant.Save(ESaveCaterogy.MapProgress, force: false);
    }

    /// <summary>The weightiest condition that holds for the level being played, if any does.</summary>
    public static bool AnyConditionPassed(PlayerTrackerData data, out string conditionName, out ConditionResult result)
    {
        (conditionName, result) = ("", new ConditionResult(TrackerConditionType.Easier));
        // Without a level profile the difficulty counts as 0, which selects the first entry of the
        // difficulty table, and no condition is ignored.
        var level = LevelInPlay.Profile;
        var passed = Settings.GetPassedConditions(new ConditionCheckData(data,
            passedLevelsCount: Profile?.persistedData.importantData.passedLevelsCount ?? 0,
            currentLevel: LevelInPlay.Number,
            levelDifficulty: level?.difficulty ?? 0,
            movesLeft: Core.GetOrDefault<SessionAssistant>()?.movesCount ?? 0,
            ignoredConditions: level?.ddLevelConfig?.ignoredConditions));
        // The conditions have been judged by now, so those that passed are tied to the level in
        // the tracker data even if missing tables make the answer false.
        if (passed.Count == 0 || !StandardDistributionSettings.HasTables) return false;

        (conditionName, result) = (passed[0].name, new ConditionResult(passed[0].type));
        return true;
    }

    /// <inheritdoc cref="PlayerTrackerSettings.GetMaxMoveDeviationValue"/>
    public static int GetMaxMoveDeviationValue(int movesLeft, int maxDeviation) =>
        Settings.GetMaxMoveDeviationValue(movesLeft, maxDeviation);

    /// <summary>
    /// Without a profile the left side is null, which equals no number, so no level is the current
    /// one.
    /// </summary>
    static bool IsCurrentLevel(int levelNumber) => Profile?.persistedData.importantData.currentLevel == levelNumber;

    static void Count(TrackerConditionOption? option)
    {
        if (option is { } counted) Track(counted, 1, increment: true);
    }

    /// <summary>
    /// Restarts the counters of the cycle and unties its conditions, but doesn't save; OnLevelEnd
    /// does that itself after its last reset.
    /// </summary>
    static void ResetConditions(ResetCycle cycle)
    {
        if (Profile is { } profile) Settings.ResetConditions(cycle, profile.GetPlayerTrackerData());
    }
}
