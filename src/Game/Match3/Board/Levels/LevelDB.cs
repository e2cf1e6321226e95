using Purlpaws.Levels;

namespace Purlpaws;

/// <summary>A level's number and the group of players that this version is for.</summary>
public readonly record struct LevelIdentity(int levelNumber, string splitName = "")
{
    public override string ToString() => splitName.Length == 0 ? $"{levelNumber}" : $"{levelNumber}_{splitName}";
}

/// <summary>All levels: what each is like, and the level itself on request.</summary>
public sealed partial class LevelDB : Component
{
    public IReadOnlyList<LevelInfo> LevelInfos => throw new NotImplementedException();

    /// <summary>The entry for this player; null if there is no such level.</summary>
    public LevelInfo? FindLevelInfo(int levelNumber) => throw new NotImplementedException();

    public LevelInfo? FindLevelInfo(int levelNumber, string split) => throw new NotImplementedException();

    /// <summary>How hard the levels up to that one are together, in the version for everybody.</summary>
    public static float LevelsDifficultySumm(int lastLevel)
    {
        float sum = 0;
        foreach (var level in Core.GetOrDefault<LevelDB>()?.LevelInfos ?? [])
            if (level.levelNumber <= lastLevel && level.splitName == "") sum += level.difficulty;
        return sum;
    }

    /// <summary>The level itself, read anew at each call.</summary>
    public Task<LevelProfile?> FindLevelProfile(int levelNumber) => throw new NotImplementedException();
}
