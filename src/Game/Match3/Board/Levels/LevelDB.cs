using System.Globalization;
using Purlpaws.Levels;

namespace Purlpaws;

/// <summary>A level's number and the group of players that this version is for.</summary>
public readonly record struct LevelIdentity(int levelNumber, string splitName = "")
{
    /// <summary>"012" or "012_b", as level files are called; null for other names.</summary>
    public static LevelIdentity? Parse(string name)
    {
        string[] parts = name.Split('_');
        return int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out int number)
            ? new LevelIdentity(number, parts.Length > 1 ? parts[1] : "")
            : null;
    }

    public override string ToString() => string.IsNullOrEmpty(splitName) ? $"{levelNumber}" : $"{levelNumber}_{splitName}";
}

/// <summary>All levels: what each is like, and the level itself on request. See <c>LevelDB.Searches</c> for hints and quests.</summary>
public sealed partial class LevelDB : SingleCoreController
{
    readonly List<LevelInfo> infos = new();
    readonly Dictionary<LevelIdentity, string> files = new();

    /// <summary>By the names of the levels' files.</summary>
    Dictionary<string, int[]> starScores = new();
    ILookup<int, LevelInfo> byNumber = Array.Empty<LevelInfo>().ToLookup(static info => info.levelNumber);

    public IReadOnlyList<LevelInfo> LevelInfos => infos;

    /// <summary>Changes with any level; told with what players do in them.</summary>
    public string version { get; private set; } = "";

    /// <summary>The entry for this player; null if there is no such level.</summary>
    public LevelInfo? FindLevelInfo(int levelNumber)
    {
        string dynamic = ABHelper.GetDynamicLevelSplit(levelNumber, "");
        if (dynamic != "" && FindLevelInfo(levelNumber, dynamic) is { } own) return own;
        foreach (string split in ABGroup.GetLevelSplitNames())
            if (split != "" && FindLevelInfo(levelNumber, split) is { } active) return active;
        return FindLevelInfo(levelNumber, "");
    }

    /// <summary>Without a split the version for everybody, or else the first one.</summary>
    public LevelInfo? FindLevelInfo(int levelNumber, string split)
    {
        var versions = byNumber[levelNumber];
        return versions.FirstOrDefault(info => info.splitName == split) ?? (split == "" ? versions.FirstOrDefault() : null);
    }

    /// <summary>How hard the levels up to that one are together, in the version for everybody.</summary>
    public static float LevelsDifficultySumm(int lastLevel)
    {
        float sum = 0;
        foreach (var level in Core.GetOrDefault<LevelDB>()?.LevelInfos ?? [])
            if (level.levelNumber <= lastLevel && level.splitName == "") sum += level.difficulty;
        return sum;
    }

    /// <summary>The level itself, read anew at each call; null, with a message, if there is none.</summary>
    public Task<LevelProfile?> FindLevelProfile(int levelNumber)
    {
        var info = FindLevelInfo(levelNumber);
        if (info == null) GameLogger.DlcLevels.Error("There is no level {0}", levelNumber);
        return Task.FromResult(info == null ? null : ReadFile(files[new LevelIdentity(levelNumber, info.splitName)]));
    }

    protected override void OnRegister()
    {
        string folder = Path.Combine(Assets.Folder, "levels");
        starScores = ReadStarScores(Path.Combine(folder, "scores.csv"));
        string[] names = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.txt") : [];
        foreach (string file in names.Order(StringComparer.Ordinal))
        {
            if (LevelIdentity.Parse(Path.GetFileNameWithoutExtension(file)) is not { } identity || ReadFile(file) is not { } level) continue;
            files[identity] = file;
            infos.Add(Describe(identity, level));
        }
        byNumber = infos.ToLookup(static info => info.levelNumber);
        version = infos.Aggregate(0u, static (sum, info) => sum * 31 + Convert.ToUInt32(info.contentHash[..8], 16)).ToString("x8");
        DebugPanel.Log("Levels Version:", "Version Info", version);
    }

    static LevelInfo Describe(LevelIdentity identity, LevelProfile level) => new()
    {
        levelNumber = identity.levelNumber,
        splitName = identity.splitName,
        target = level.target,
        elements = level.GetLevelElementsData(),
        firstStarScore = level.firstStarScore,
        secondStarScore = level.secondStarScore,
        thirdStarScore = level.thirdStarScore,
        limit = level.limit,
        difficulty = level.difficulty,
        wallsCount = level.walls.Where(static wall => !wall.ability.HasFlag(WallAbility.Indestructable)).Sum(static wall => wall.level),
        contentHash = LevelProfileHashCalculator.CalculateHash(level),
    };

    /// <summary>A level with its star scores; null, with a message, if something is wrong in it.</summary>
    LevelProfile? ReadFile(string file)
    {
        try
        {
            var level = LevelText.Read(File.ReadAllText(file));
            if (starScores.TryGetValue(Path.GetFileNameWithoutExtension(file), out int[]? stars))
                (level.firstStarScore, level.secondStarScore, level.thirdStarScore) = (stars[0], stars[1], stars[2]);
            return level;
        }
        catch (Exception error) when (error is FormatException or IOException or UnauthorizedAccessException)
        {
            GameLogger.DlcLevels.Error("The level {0} can't be played. {1}", file, error.Message);
            return null;
        }
    }

    /// <summary>A line for each level: "007,4000,7000,9000".</summary>
    static Dictionary<string, int[]> ReadStarScores(string file)
    {
        var scores = new Dictionary<string, int[]>();
        foreach (string line in File.Exists(file) ? File.ReadLines(file).Skip(1) : [])
        {
            string[] values = line.Split(',');
            int[] stars = values.Skip(1).Select(static value => int.TryParse(value, NumberStyles.None, null, out int score) ? score : 0).ToArray();
            if (stars is [> 0, > 0, > 0]) scores[values[0]] = stars;
            else GameLogger.DlcLevels.Error("These are no star scores: {0}", line);
        }
        return scores;
    }
}
