namespace Purlpaws;

// Which quests belong to which levels. A quest's description begins with the code of its area, such as "a1"; the areas
// follow the map's locations in their order.
public static partial class DebugProfileAssistant
{
    /// <summary>Levels of an area, as far as nothing better is known.</summary>
    const int LevelsInArea = 20;

    const string TUTORIAL_PAW_QUEST = "07d2a407-1368-4368-b327-8a8b8b3902ec";

    static List<string>? questPrefixes, worldPrefixes;

    static DebugProfileAssistant() => Statics.OnReset(static () => questPrefixes = worldPrefixes = null);

    static IReadOnlyCollection<Quest> AllQuests => Core.GetOrDefault<QuestDB>()?.All ?? [];

    static List<string> QuestPrefixes => questPrefixes ??= GetQuestPrefixes();

    /// <summary>The quests that each level brings.</summary>
    public static Dictionary<int, List<Quest>> GetSortedQuests(int levelUpTo, bool recursive)
    {
        var byLevel = new Dictionary<int, List<Quest>>();
        if (Core.GetOrDefault<QuestDB>() is not { } db) return byLevel;
        foreach (var quest in db.All)
        {
            if (quest.description == "" || quest.questType is QuestType.Daily or QuestType.Seasonal) continue;
            foreach (int level in Quest.FillDependentLevelNumbers([], db, quest, recursive, levelUpTo))
            {
                if (level <= 0 || !CanCompleteQuestForLevel(quest, level)) continue;
                if (!byLevel.TryGetValue(level, out var quests)) byLevel[level] = quests = new();
                quests.Add(quest);
            }
        }
        return byLevel;
    }

    /// <summary>
    /// The quest belongs to the area of that level, or the level to none. False from the third level past the last.
    /// </summary>
    public static bool CanCompleteQuestForLevel(Quest quest, int lvl)
    {
        worldPrefixes ??= GetWorldPrefixes();
        return worldPrefixes.Count >= lvl
            && quest.description.StartsWith(worldPrefixes[lvl - 1], StringComparison.Ordinal);
    }

    /// <summary>The quests of a level, without those of later areas.</summary>
    public static List<Quest> GetQuests(int levelNumber, bool recursive)
    {
        var later = GetPrefixesToIgnore(levelNumber);
        var related = AllQuests.Where(quest => quest.IsRelatedToLevel(levelNumber, recursive)
            && !later.Exists(prefix => quest.description.StartsWith(prefix, StringComparison.Ordinal))).ToList();
        GameLogger.Info("Quests related to level {0}\n{1}", levelNumber,
            string.Join('\n', related.Select(static quest => quest.description)));
        return related;
    }

    public static List<string> GetPrefixesToIgnore(int levelNumber) =>
        [.. QuestPrefixes.Skip((levelNumber + LevelsInArea - 1) / LevelsInArea)];

    /// <summary>The codes of the areas, in the order of their levels.</summary>
    public static List<string> GetQuestPrefixes() =>
    [
        .. AllQuests.Where(static quest => quest.description != ""
                && quest.questType is QuestType.AcquirePattern or QuestType.AcquirePatternPart)
            .Select(static quest => (quest.description,
                Level: quest.EnableConditions.OfType<ConditionLevel>().FirstOrDefault()?.levelNumber))
            .Where(static quest => quest.Level > 0).OrderBy(static quest => quest.Level)
            .Select(static quest => quest.description.Split('_')[0])
            // "a1" would also fit "a10".
            .Select(static code => code.Length <= 2 ? code + "_" : code).Distinct(),
    ];

    /// <summary>The code of each level's area; empty for a level without one.</summary>
    public static List<string> GetWorldPrefixes()
    {
        var prefixes = LocationsWithLevels().SelectMany(static (location, index) =>
            Enumerable.Repeat(QuestPrefixes.ElementAtOrDefault(index) ?? "", location.levelsCount));
        return [.. prefixes, "", ""];
    }

    public static IEnumerable<Location> LocationsWithLevels() => (Core.Get<WorldDB>()?.dataList ?? [])
        .SelectMany(static world => world.locations).Where(static location => location.levelsCount > 0);

    /// <summary>The last level of that location, counted from 1 through all worlds.</summary>
    public static int GetLevelsNumberForLocation(int locationNumber) =>
        LocationsWithLevels().Take(locationNumber).Sum(static location => location.levelsCount);

    /// <summary>The level at which the paw is explained; -1 if that is unknown.</summary>
    public static int GetPawTutorialLevelNumber()
    {
        var lesson = Core.GetOrDefault<QuestDB>()?.GetQuest(TUTORIAL_PAW_QUEST);
        return lesson is { enableConditions: [ConditionLevel level, ..] } ? level.levelNumber : -1;
    }
}
