namespace Purlpaws;

/// <summary>Tests of variants that other subsystems ask for.</summary>
public enum AbRule
{
    DogsGroupEnabled = 4,
    DogPetSelected = 5,
}

/// <summary>What the tests of variants mean for this player.</summary>
public static partial class ABHelper
{
    /// <summary>By level: its form for the player's group.</summary>
    static readonly Dictionary<int, string> levelSplits = new();
    static int levelSplitsVersion = -1;

    /// <summary>The player may have dogs.</summary>
    public static bool IsDogsGroup => ABGroup.GetSplitPrefexes().Contains("/Dogs/Enabled");

    public static bool IsAlternativeInitialCurrency =>
        ABGroup.GetSplitPrefexes().Contains("/InitialValues/Alternative");

    /// <summary>The player hasn't heard of the dogs yet.</summary>
    public static bool ShouldShowDogsIntroPopup =>
        Core.GetOrDefault<ProfileAssistant>()?.userProfile.persistedData.importantData.hasSeenDogsIntroPopup == false;

    /// <summary>The sound that players of that test hear instead.</summary>
    public static string GetSplitSoundForRule(AbRule rule, string sound) => sound;

    /// <summary>The form of a level that the rules for single levels give the player's group.</summary>
    public static string GetDynamicLevelSplit(int levelNumber, string defaultSplit)
    {
        RefreshCacheIfNeeded();
        return levelSplits.GetValueOrDefault(levelNumber, defaultSplit);
    }

    public static bool HasDynamicLevelSplit(int levelNumber)
    {
        RefreshCacheIfNeeded();
        return levelSplits.ContainsKey(levelNumber);
    }

    static void RefreshCacheIfNeeded()
    {
        if (levelSplitsVersion == Configuration.UpdateVersion) return;
        levelSplits.Clear();
        foreach (var rule in SplitConfig.LevelSplits)
        {
            if (!rule.enabled || !rule.ContainsGroup(ABGroup.Group)) continue;
            // Of several rules for a level the first one counts.
            foreach (var level in rule.levelIdentities) levelSplits.TryAdd(level.levelNumber, level.splitName);
        }
        // Only now: the first look into the configuration of all loads it, which is a change too.
        levelSplitsVersion = Configuration.UpdateVersion;
    }
}
