namespace Purlpaws;

// Endless play: after the map's last level, earlier ones come again, each once before any repeats.
public static partial class LevelsHelper
{
    const int UsualStartLevel = 200;

    /// <summary>A map of no more levels than this offers its second half, or there would be too few.</summary>
    const int ShortMap = 230;

    /// <summary>A tester's choice of the lowest level on offer; it is not saved.</summary>
    static int? _unlimLevelsStartLevel;

    static LevelsHelper() => Statics.OnReset(static () => _unlimLevelsStartLevel = null);

    static int LowestUnlimitedLevel => _unlimLevelsStartLevel
        ?? (Core.Get<WorldDB>()?.GetTotalLevels() is int total and <= ShortMap ? total / 2 + 1 : UsualStartLevel);

    /// <summary>The map's last level is won, and the game goes on without end.</summary>
    public static bool IsUnlimitedLevels()
    {
        if (!ProjectParameters.InfiniteLevelsEnabled || Core.GetOrDefault<ProfileAssistant>() is not { } profile
            || Core.GetOrDefault<WorldDB>() is not { } worlds) return false;
        int level = profile.CurrentLevel, last = worlds.GetTotalLevels();
        return level > last || (level == last && profile.userProfile.GetStars(level) > 0);
    }

    /// <summary>Does nothing in the players' build.</summary>
    public static void SetUnlimLevelsStartLevel(int level)
    {
        if (PurlpawsEnvironment.envType is not (EnvType.Release or EnvType.UAT) && Core.Exists<DebugPanel>())
            _unlimLevelsStartLevel = level;
    }

    public static int GetOrCreateCurrentUnlimitedLevelNumber() =>
        PlayerSave.Important.currentUnlimLevel is >= 1 and var offered ? offered : GetNextUnlimitedLevelNumber();

    /// <summary>Chooses the next level and saves it. The same save always gets the same one.</summary>
    public static int GetNextUnlimitedLevelNumber()
    {
        var (important, offered) = (PlayerSave.Important, PlayerSave.Map.unlimLevelData);
        // The map's last level stays the current one when it is won.
        int highest =
            Math.Max(1, IsUnlimitedLevels() ? Core.Get<WorldDB>()!.GetTotalLevels() : important.currentLevel - 1);
        int lowest = Math.Clamp(LowestUnlimitedLevel, 1, highest);
        var all = Enumerable.Range(lowest, highest - lowest + 1).ToList();
        var candidates = all.Except(offered.Select(static entry => entry.levelId)).ToList();
        if (candidates.Count == 0)
        {
            offered.Clear();
            candidates = all;
        }

        int level = candidates[Choose(candidates.Count, PlayerSave.Device.tovariUserId ?? "")];
        offered.Add(new UnlimLevelData { levelId = level });
        (important.currentUnlimLevel, important.curUnlimLevelAttempts) = (level, 0);
        SaveGameAssistant.Save(ESaveCaterogy.MapProgress, force: false);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        return level;
    }

    /// <summary>A text's hash, which is the same after a restart, unlike <see cref="string.GetHashCode()"/>.</summary>
    internal static int StableHash(string text)
    {
        int even = 5381, odd = 5381;
        for (int i = 0; i < text.Length && text[i] != 0; i++)
        {
            ref int half = ref i % 2 == 0 ? ref even : ref odd;
            half = unchecked(half * 33) ^ text[i];
        }
        return unchecked(even + odd * 1566083941);
    }

    /// <summary>Chooses one of so many levels. Each is as likely as the others.</summary>
    static int Choose(int count, string player) => new RandomSource(StableHash($"{count} {player}")).Range(0, count);
}
