using static Sorrel.TrackerConditionOption;

namespace Purlpaws;

// What the player tracker hears of a level: how often it was tried, and how it ended.
public sealed partial class Game
{
    void TrackLevelStart()
    {
        var progress = Profile.persistedData.mapProgressData;
        PlayerTracker.OnLevelStart(CurrentLevelNumber);
        PlayerTracker.Track(IsUnlimitedLevel, isUnlimitedLevel ? 1 : 0, increment: false);

        var (previous, entry) = progress.GetTwoLevels(CurrentLevelNumber - 1);
        // The first level has none before it, and comes as the first of the two.
        if (CurrentLevelNumber == 1) (previous, entry) = (null, previous);
        if (IsCurrentLevel && previous != null)
            PlayerTracker.Track(PrevLevel_SpentLives, previous.attemps, increment: false);
        if (entry == null) return;
        if (IsCurrentLevel) PlayerTracker.Track(Level_Difficulty_Differs, entry.attemps, increment: false);
        if (HasLevel(entry.levelId))
        {
            PlayerTracker.Track(LevelStars, entry.stars, increment: false);
            PlayerTracker.Track(LevelAttempts, entry.attemps, increment: false);
        }
        PlayerTracker.Track(
            LevelReplays_StarsHunt, progress.GetAttemptsSinceLastWinForLevel(entry.levelId), increment: false);
    }

    void CountAttempt()
    {
        if (isUnlimitedLevel)
        {
            Saved.curUnlimLevelAttempts++;
            return;
        }
        var entry = Profile.GetLevelData(CurrentLevelNumber);
        entry.totalAttempts = Math.Max(entry.attemps, entry.totalAttempts) + 1;
        if (entry.stars == 0) entry.attemps++;
        Profile.persistedData.mapProgressData.AddAttemptsSinceLastWinForLevel(CurrentLevelNumber);
    }

    /// <summary>Counts an attempt. The game has no lives; the tracker only uses that name.</summary>
    static void LifeDec()
    {
        if (IsCurrentLevel) PlayerTracker.Track(SpentLives_Streak, 1, increment: true);
    }

    /// <summary>Tells the tracker of a win. Call it before the player's current level changes.</summary>
    void TrackWin()
    {
        if (IsCurrentLevel)
        {
            bool isUnaided = Session is { boostersUsed: 0, extraMovesBought: 0 };
            PlayerTracker.Track(WinStreakNoBoosters, isUnaided ? 1 : 0, increment: isUnaided);
            PlayerTracker.Track(WinStreak, 1, increment: true);
            PlayerTracker.Track(Levels_CompletedToday, 1, increment: true);
        }
        Profile.persistedData.mapProgressData.DDLevelDataClearAttempts(CurrentLevelNumber, isUnlimitedLevel);
    }

    /// <summary>The level is lost or left.</summary>
    static void TrackLoss()
    {
        if (!IsCurrentLevel) return;
        PlayerTracker.Track(WinStreak, 0, increment: false);
        PlayerTracker.Track(WinStreakNoBoosters, 0, increment: false);
    }
}
