namespace Purlpaws.SaveData;

/// <summary>What the player reached on the map.</summary>
public sealed class MapProgressData : BaseSaveData<MapProgressData>
{
    /// <summary>The GUID of the last trip's world; each start sets it to that of the player's level.</summary>
    public string? currentWorld = "";

    /// <summary>Levels that were played or only asked about, in the order of their numbers.</summary>
    public List<LevelDataEntry> levelData = new();

    /// <summary>Attempts per unit of difficulty.</summary>
    public float skillLevel;

    public List<UnlimLevelData> unlimLevelData = new();
    public List<DDLevelsData> ddLevelsData = new();
    public List<LevelExtraRewardData> levelExtraRewardsData = new();
    public List<MilestoneRewardClaimData> milestoneRewardsData = new();

    public DDLevelsData? GetDDLevelData(int level) => ddLevelsData.FindLast(entry => entry.level == level);

    public int GetAttemptsSinceLastWinForLevel(int level) => GetDDLevelData(level)?.attemptsSinceWin ?? 0;

    public void AddAttemptsSinceLastWinForLevel(int level)
    {
        var entry = GetDDLevelData(level);
        if (entry == null) ddLevelsData.Add(entry = new DDLevelsData { level = level });
        entry.attemptsSinceWin++;
    }

    /// <summary>The level was won.</summary>
    public void DDLevelDataClearAttempts(int level, bool isUnlimitedLevel)
    {
        if (isUnlimitedLevel || GetDDLevelData(level) is not { } entry) return;
        entry.attemptsSinceWin = 0;
        TryRemoveDDLevelDataIfEmpty(entry);
    }

    public void TryRemoveDDLevelDataIfEmpty(DDLevelsData entry)
    {
        if (entry.attemptsSinceWin == 0) ddLevelsData.Remove(entry);
    }

    public bool WasLevelExtraRewardClaimed(string id) => levelExtraRewardsData.Exists(claim => claim.id == id);

    public void SetLevelExtraRewardClaimed(string id)
    {
        if (!WasLevelExtraRewardClaimed(id)) levelExtraRewardsData.Add(new LevelExtraRewardData { id = id });
    }

    public bool WasMilestoneRewardClaimed(string id) => milestoneRewardsData.Exists(claim => claim.id == id);

    public void SetMilestoneRewardClaimed(string id)
    {
        if (!WasMilestoneRewardClaimed(id)) milestoneRewardsData.Add(new MilestoneRewardClaimData { id = id });
    }

    /// <param name="difficultyUpTo">How hard the levels up to that one are together.</param>
    public void TrackSkillLevel(Func<int, float> difficultyUpTo)
    {
        int attempts = 0, highest = 0;
        foreach (var level in levelData)
        {
            attempts += level.attemps;
            highest = Math.Max(highest, level.levelId);
        }
        float difficulty = difficultyUpTo(highest);
        skillLevel = difficulty <= 0 ? 0 : attempts / difficulty;
    }

    /// <summary>The entry of the level and the one after it; 0 stands for level 1 without a next one.</summary>
    public (LevelDataEntry? Level, LevelDataEntry? Next) GetTwoLevels(int levelNumber)
    {
        int target = Math.Max(1, levelNumber);
        LevelDataEntry? level = null, next = null;
        for (int i = 0; i < levelData.Count; i++)
        {
            if (levelData[i].levelId != target) continue;
            level = levelData[i];
            if (levelNumber > 0 && i + 1 < levelData.Count) next = levelData[i + 1];
        }
        return (level, next);
    }

    /// <summary>How many levels were won in the last ten attempts or so.</summary>
    public int GetWinsInLastAttempts()
    {
        const int enough = 10;
        if (levelData.Count <= 1) return 0;

        int current = Core.Map<ProfileAssistant, int>(static profile => profile.CurrentLevel, int.MaxValue);
        int wins = 0, attempts = 0;
        for (int i = levelData.Count - 1; i >= 0 && attempts < enough; i--)
        {
            var level = levelData[i];
            if (level.levelId > current || level.attemps == 0) continue;
            if (level.stars > 0) wins++;
            attempts += level.attemps;
        }
        return wins;
    }

    public void Clear()
    {
        currentWorld = "";
        skillLevel = 0;
        levelData.Clear();
        unlimLevelData.Clear();
        ddLevelsData.Clear();
        levelExtraRewardsData.Clear();
        milestoneRewardsData.Clear();
    }
}

public sealed class LevelDataEntry
{
    public int levelId;

    /// <summary>The best so far; 0 until the level is won.</summary>
    public int stars;

    /// <summary>How many attempts there were up to the first win, that one included.</summary>
    public int attemps;

    public int totalAttempts;
}

public sealed class UnlimLevelData
{
    public int levelId;
}

/// <summary>What the dynamic difficulty knows of a level that was tried since it was last won.</summary>
public sealed class DDLevelsData
{
    public int level;
    public int attemptsSinceWin;
}

public sealed class LevelExtraRewardData
{
    public string id = "";
}

public sealed class MilestoneRewardClaimData
{
    public string id = "";
}
