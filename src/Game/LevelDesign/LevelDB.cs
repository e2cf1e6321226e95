using Purlpaws.DLC;
using Purlpaws.Levels;

namespace Purlpaws;

/// <summary>A level as it is handed to the screen that plays it.</summary>
public sealed record LevelProfileAsset(int levelNumber, string splitName, LevelProfile level) : IDBItem
{
    public LevelIdentity Identity => new(levelNumber, splitName);

    /// <summary>The level's key among all content: "level_12", "level_12_b".</summary>
    public string guid { get => $"level_{Identity}"; set { } }
}

/// <summary>All levels: what each is like, and the level itself on request.
/// See <c>LevelDB.Searches</c> for levels that suit a quest, <c>LevelDB.Remote</c> for downloaded ones.</summary>
public sealed partial class LevelDB(LevelIndex index) : DataBase<LevelProfileAsset>
{
    readonly List<LevelInfo> infos = [.. index.Infos];
    ILookup<int, LevelInfo>? byNumber;

    public IReadOnlyList<LevelInfo> LevelInfos => infos;

    /// <summary>The versions of each level, by its number.</summary>
    public ILookup<int, LevelInfo> LevelInfoCache =>
        byNumber ??= LevelInfos.Where(static info => info.levelNumber != -1).ToLookup(static info => info.levelNumber);

    /// <summary>Changes when the hash of any level does; sent with the analytics of what players do in them.</summary>
    public string version => infos
        .Aggregate(0u, static (sum, info) => sum * 31 + Convert.ToUInt32(info.contentHash[..8], 16)).ToString("x8");

    /// <summary>The entry for this player; null if there is no such level.</summary>
    public LevelInfo? FindLevelInfo(int levelNumber)
    {
        string dynamic = ABHelper.GetDynamicLevelSplit(levelNumber, "");
        if (dynamic != "" && FindLevelInfo(levelNumber, dynamic) is { } own) return own;
        foreach (string split in ABGroup.GetLevelSplitNames())
            if (split != "" && FindLevelInfo(levelNumber, split) is { } active) return active;
        return FindLevelInfo(levelNumber, "");
    }

    public LevelInfo? FindLevelInfo(int levelNumber, string split) => GetLevelInfo(levelNumber, split);

    /// <summary>
    /// The level in the version of a split; without one the version for everybody, or else the first one.
    /// </summary>
    public LevelInfo? GetLevelInfo(int levelNumber, string split)
    {
        var versions = LevelInfoCache[levelNumber];
        return versions.FirstOrDefault(info => info.splitName == split)
            ?? (split == "" ? versions.FirstOrDefault() : null);
    }

    /// <summary>The level in the version for this player; null, with a message, if there is none.</summary>
    public Task<LevelProfileAsset?> FindLevelProfileAsset(int levelNumber)
    {
        var info = FindLevelInfo(levelNumber);
        if (info == null) GameLogger.DlcLevels.Error("There is no level {0}", levelNumber);
        return LoadLevelProfile(info);
    }

    public Task<LevelProfileAsset?> FindLevelProfileAsset(int levelNumber, string split) =>
        GetLevelProfileAsset(levelNumber, split);

    public Task<LevelProfileAsset?> GetLevelProfileAsset(int levelNumber, string split) =>
        LoadLevelProfile(GetLevelInfo(levelNumber, split));

    /// <summary>The level itself, read anew at each call. It is a record of the database until
    /// <see cref="UnLoadLevelProfile"/>.</summary>
    public Task<LevelProfileAsset?> LoadLevelProfile(LevelInfo? info)
    {
        var asset = info != null && (remote?.index.ReadLevel(info) ?? index.ReadLevel(info)) is { } level
            ? new LevelProfileAsset(info.levelNumber, info.splitName, level)
            : null;
        Add(asset);
        return Task.FromResult(asset);
    }

    /// <summary>Unloads a level. A later load of the same level, such as for another try, stays.</summary>
    public void UnLoadLevelProfile(LevelProfileAsset? asset)
    {
        if (asset != null && ReferenceEquals(Get(asset.guid), asset)) RemoveGuidsFromDataAndDataList([asset.guid]);
    }

    /// <summary>How hard the levels up to that one are together, in the version for everybody.</summary>
    public static float LevelsDifficultySumm(int lastLevel)
    {
        float sum = 0;
        foreach (var level in Core.GetOrDefault<LevelDB>()?.LevelInfos ?? [])
            if (level.levelNumber <= lastLevel && level.splitName == "") sum += level.difficulty;
        return sum;
    }
}
