using Purlpaws.Levels;

namespace Purlpaws;

/// <summary>
/// What each level of content/levels is like. Making it reads them all, so that is done on another thread, beside the
/// splash. It keeps the texts that it has described: levels that are downloaded later count from the next start on.
/// </summary>
public sealed class LevelIndex
{
    readonly List<LevelInfo> infos = new();
    readonly Dictionary<LevelInfo, (string Name, string Text)> texts = new();
    readonly Dictionary<string, int[]> starScores = LevelFiles.ReadStarScores();

    public LevelIndex()
    {
        foreach (string name in LevelFiles.Names)
        {
            if (LevelIdentity.Parse(name) is not { } identity || LevelFiles.ReadText(name) is not { } text
                || LevelFiles.Parse(name, text, starScores) is not { } level)
                continue;
            infos.Add(Describe(identity, level));
            texts[infos[^1]] = (name, text);
        }
        Version = infos.Aggregate(0u, static (sum, info) => sum * 31 + Convert.ToUInt32(info.contentHash[..8], 16))
            .ToString("x8");
    }

    public IReadOnlyList<LevelInfo> Infos => infos;

    /// <summary>Changes with any level.</summary>
    public string Version { get; }

    /// <summary>A profile of its own at each call; null for an entry of another index.</summary>
    public LevelProfile? ReadLevel(LevelInfo info) =>
        texts.TryGetValue(info, out var file) ? LevelFiles.Parse(file.Name, file.Text, starScores) : null;

    static LevelInfo Describe(LevelIdentity identity, LevelProfile level)
    {
        var elements = level.GetLevelElementsData();
        return new LevelInfo
        {
            levelNumber = identity.levelNumber,
            splitName = identity.splitName,
            target = level.target,
            chipTypeFlag = elements.chipTypeFlag,
            chipColorFlag = elements.chipColorFlag,
            blockTypeFlag = elements.blockTypeFlag,
            firstStarScore = level.firstStarScore,
            secondStarScore = level.secondStarScore,
            thirdStarScore = level.thirdStarScore,
            limit = level.limit,
            difficulty = level.difficulty,
            wallsCount = level.walls.Where(static wall => !wall.ability.HasFlag(WallAbility.Indestructable))
                .Sum(static wall => wall.level),
            contentHash = LevelProfileHashCalculator.CalculateHash(level),
        };
    }
}
