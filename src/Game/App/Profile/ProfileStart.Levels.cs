namespace Purlpaws;

public sealed partial class ProfileStart
{
    /// <summary>
    /// Closes a gap in the player's way: the levels between the last one won and the current one count as won, and a
    /// player who waited behind the last level goes on to a new one.
    /// </summary>
    void FixCurrentLevel()
    {
        if (Core.GetOrDefault<LevelDB>() is not { } levels) return;
        int current = CurrentLevel;
        bool isWon = profile.userProfile.GetStars(current) > 0;

        if (current > 1 && levels.FindLevelInfo(current) != null)
        {
            for (int number = current; number > 0 && profile.userProfile.GetStars(number) < 1; number--)
            {
                if (levels.FindLevelInfo(number) == null) continue;
                EngineLog.Info(
                    $"ProfileAssistant.FixCurrentLevel: level {number} is locked and exists, unlock it and fill data");
                if (number < current) FillLockedLevelData(profile.userProfile.GetLevelData(number));
            }
        }

        if (!isWon || levels.FindLevelInfo(current + 1) == null) return;
        EngineLog.Info($"ProfileAssistant.FixCurrentLevel: currentLevel {current} is completed " +
            "and there are new levels, so increment currentLevel");
        profile.AddLevel(1);
    }

    static void FillLockedLevelData(LevelDataEntry level)
    {
        level.stars = 3;
        level.attemps = Math.Max(1, level.attemps);
        level.totalAttempts = Math.Max(1, level.totalAttempts);
    }
}
