using System.Globalization;

namespace Purlpaws;

/// <summary>
/// Holds the player's save document. The document can be replaced as a whole, so ask for it each time.
/// </summary>
public sealed class UserProfile
{
    public PersistedData persistedData { get; set; } = new();

    public PlayerTrackerData GetPlayerTrackerData() =>
        persistedData.importantData.playerTrackerData ??= new PlayerTrackerData();

    /// <summary>The entries of the levels, by number. Of double ones the last counts.</summary>
    public Dictionary<int, LevelDataEntry> GetLevelDataMap()
    {
        var map = new Dictionary<int, LevelDataEntry>();
        foreach (var entry in persistedData.mapProgressData.levelData) map[entry.levelId] = entry;
        return map;
    }

    public string GetCurrentWorld()
    {
        var progress = persistedData.mapProgressData;
        if (string.IsNullOrEmpty(progress.currentWorld)) progress.currentWorld = ProjectParameters.FirstWorldGuid;
        return progress.currentWorld;
    }

    /// <summary>How often a level was played; -1 for one without an entry.</summary>
    public int GetLevelTotalAttempts(int level) =>
        persistedData.mapProgressData.levelData.FindLast(entry => entry.levelId == level)?.totalAttempts ?? -1;

    /// <summary>The level's entry; asking makes one.</summary>
    public LevelDataEntry GetLevelData(int level)
    {
        var entries = persistedData.mapProgressData.levelData;
        if (entries.Find(entry => entry.levelId == level) is { } known) return known;

        // In their order: what follows a level's entry counts as that of the next level.
        var entry = new LevelDataEntry { levelId = level };
        entries.Insert(entries.FindLastIndex(other => other.levelId < level) + 1, entry);
        return entry;
    }

    public int GetStars(int level) => GetLevelData(level).stars;

    /// <summary>Records the stars of a level, if they are more than before.</summary>
    public void SetStars(int level, int stars)
    {
        var entry = GetLevelData(level);
        entry.stars = Math.Max(entry.stars, stars);
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"""
        Current level: {persistedData.importantData.currentLevel}, 
        Last save: {persistedData.importantData.lastSave:d}, 
        Daily reward: {persistedData.characterData.dailyReward:d}, 

        """);
}

/// <summary>Profiles on this device, by key.</summary>
public static class UserProfileUtils
{
    /// <summary>Keeps the profile as it is now; it is on the disk a few frames later.</summary>
    public static void WriteProfileOnDevice(string key, UserProfile profile) =>
        SaveFiles.Write(key, profile.persistedData);

    /// <summary>
    /// Reads the profile with that key; one of a new player if there is none, or none that can be read.
    /// </summary>
    public static PersistedData ReadPersistedDataFromDevice(string key) => SaveFiles.Read(key) ?? new PersistedData();

    public static UserProfile ReadProfileFromDevice(string key)
    {
        GameLogger.UserProfile.Log("ReadProfileOnDevice");
        var profile = new UserProfile { persistedData = ReadPersistedDataFromDevice(key) };
        profile.persistedData.Validate();
        return profile;
    }

    public static bool HasProfile(string key) => SaveFiles.Exists(key);
}
