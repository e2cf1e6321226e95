namespace Purlpaws;

/// <summary>Where the player stands among all levels.</summary>
public static partial class LevelsHelper
{
    /// <summary>The map's last level is won, and the game goes on without end.</summary>
    public static bool IsUnlimitedLevels()
    {
        if (!ProjectParameters.InfiniteLevelsEnabled || Core.GetOrDefault<ProfileAssistant>() is not { } profile
            || Core.GetOrDefault<WorldDB>() is not { } worlds) return false;
        int level = profile.CurrentLevel, last = worlds.GetTotalLevels();
        return level > last || (level == last && profile.userProfile.GetStars(level) > 0);
    }
}
