namespace Purlpaws;

/// <summary>A level as it is handed to the screen that plays it.</summary>
public sealed record LevelProfileAsset(int levelNumber, string splitName, LevelProfile profile);

public sealed partial class LevelDB
{
    /// <summary>The level in the version for this player; null, with a message, if there is none.</summary>
    public async Task<LevelProfileAsset?> FindLevelProfileAsset(int levelNumber) =>
        await FindLevelProfile(levelNumber) is { } profile
            ? new LevelProfileAsset(levelNumber, FindLevelInfo(levelNumber)!.splitName, profile)
            : null;
}
