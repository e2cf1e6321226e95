using Purlpaws.Levels;

namespace Purlpaws;

/// <summary>
/// What each level of content/levels is like. Making it reads them all, so that is done on another thread, beside the
/// splash. It keeps the texts that it has described, so that a download can't change a level behind its entry.
/// </summary>
public sealed class LevelIndex
{
    readonly List<LevelInfo> infos = new();
    readonly Dictionary<LevelInfo, string> names = new();
    readonly Dictionary<string, string> texts = new();
    readonly LevelFigures figures = new();

    /// <param name="since">Levels that are as they were for that index are left out.</param>
    public LevelIndex(LevelIndex? since = null)
    {
        foreach (string name in LevelFiles.Names)
        {
            if (LevelIdentity.Parse(name) is not { } identity) continue;
            var level = LevelFiles.Read(name, text =>
            {
                texts[name] = text;
                return IsSame(name, since) ? null : LevelFiles.Parse(name, text, figures);
            });
            if (level == null) continue;
            infos.Add(Describe(identity, level));
            names[infos[^1]] = name;
        }
    }

    public IReadOnlyList<LevelInfo> Infos => infos;

    /// <summary>Reads a level. Each call gives a new profile; null for an entry that this index lacks.</summary>
    public LevelProfile? ReadLevel(LevelInfo info) =>
        names.TryGetValue(info, out string? name) ? LevelFiles.Parse(name, texts[name], figures) : null;

    bool IsSame(string name, LevelIndex? other) =>
        other?.texts.GetValueOrDefault(name) == texts[name] && figures.AreSame(name, other.figures);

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
            foodColor = level.GetCurrentFoodColor(),
            firstStarScore = level.firstStarScore,
            secondStarScore = level.secondStarScore,
            thirdStarScore = level.thirdStarScore,
            limitation = level.limitation,
            limit = level.limit,
            difficulty = level.difficulty,
            wallsCount = level.walls.Where(static wall => !wall.ability.HasFlag(WallAbility.Indestructable))
                .Sum(static wall => wall.level),
            contentHash = LevelProfileHashCalculator.CalculateHash(level),
        };
    }
}
