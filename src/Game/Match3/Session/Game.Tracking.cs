using static Sorrel.TrackerConditionOption;

namespace Purlpaws;

// What the player tracker hears of a level: how often it was tried, and how it ended.
public sealed partial class Game
{
    static UserProfile? Profile => Core.GetOrDefault<ProfileAssistant>()?.userProfile;

    /// <summary>It is the furthest level that the player has reached.</summary>
    static bool IsCurrentLevel => Profile?.persistedData.importantData.currentLevel == CurrentLevelNumber;

    static void TrackLevelStart(bool isUnlimited)
    {
        if (Profile?.persistedData.mapProgressData is not { } progress) return;
        PlayerTracker.OnLevelStart(CurrentLevelNumber);
        PlayerTracker.Track(IsUnlimitedLevel, isUnlimited ? 1 : 0, increment: false);

        var (previous, entry) = progress.GetTwoLevels(CurrentLevelNumber - 1);
        // The first level has none before it, and comes as the first of the two.
        if (CurrentLevelNumber == 1) (previous, entry) = (null, previous);
        if (IsCurrentLevel && previous != null)
            PlayerTracker.Track(PrevLevel_SpentLives, previous.attemps, increment: false);
        if (entry == null) return;
        if (IsCurrentLevel) PlayerTracker.Track(Level_Difficulty_Differs, entry.attemps, increment: false);
        if (Core.GetOrDefault<LevelDB>()?.FindLevelInfo(entry.levelId) != null)
        {
            PlayerTracker.Track(LevelStars, entry.stars, increment: false);
            PlayerTracker.Track(LevelAttempts, entry.attemps, increment: false);
        }
        PlayerTracker.Track(
            LevelReplays_StarsHunt, progress.GetAttemptsSinceLastWinForLevel(entry.levelId), increment: false);
    }

    static void CountAttempt()
    {
        if (Profile is not { } profile) return;
        // TODO(level-flow): an endless level counts in curUnlimLevelAttempts instead
        var entry = profile.GetLevelData(CurrentLevelNumber);
        entry.totalAttempts = Math.Max(entry.attemps, entry.totalAttempts) + 1;
        if (entry.stars == 0) entry.attemps++;
        profile.persistedData.mapProgressData.AddAttemptsSinceLastWinForLevel(CurrentLevelNumber);
        SaveGameAssistant.Save(ESaveCaterogy.MapProgress, force: false);
        if (IsCurrentLevel) PlayerTracker.Track(SpentLives_Streak, 1, increment: true);
    }

    /// <summary>Before the player's current level moves on.</summary>
    static void TrackWin(SessionAssistant session)
    {
        if (Profile is not { } profile) return;
        if (IsCurrentLevel)
        {
            bool isUnaided = session is { boostersUsed: 0, extraMovesBought: 0 };
            PlayerTracker.Track(WinStreakNoBoosters, isUnaided ? 1 : 0, increment: isUnaided);
            PlayerTracker.Track(WinStreak, 1, increment: true);
            PlayerTracker.Track(Levels_CompletedToday, 1, increment: true);
        }
        profile.persistedData.mapProgressData.DDLevelDataClearAttempts(CurrentLevelNumber, isUnlimitedLevel: false);
        SaveGameAssistant.Save(ESaveCaterogy.MapProgress, force: false);
        PlayerTracker.OnLevelEnd(CurrentLevelNumber, isWin: true);
    }

    /// <summary>The level is lost or left.</summary>
    static void TrackLoss()
    {
        if (IsCurrentLevel)
        {
            PlayerTracker.Track(WinStreak, 0, increment: false);
            PlayerTracker.Track(WinStreakNoBoosters, 0, increment: false);
        }
        PlayerTracker.OnLevelEnd(CurrentLevelNumber, isWin: false);
    }
}
