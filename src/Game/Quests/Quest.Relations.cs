using System.Globalization;

namespace Purlpaws;

// What a quest's conditions say about levels, garments and other quests. Walks along other quests visit each once.
public sealed partial class Quest
{
    /// <summary>The quests that its success conditions name, in their order; null for an unknown one.</summary>
    public List<Quest?> Children =>
        [.. SuccessConditions.Select(NamedQuest).OfType<string>().Select(static child => Database?.GetQuest(child))];

    /// <summary>The triggers of its success conditions that wait for knitting.</summary>
    public IEnumerable<ItemKnittedTrigger> KnitTriggers => SuccessConditions.OfType<ConditionTrigger>()
        .Select(static condition => condition.trigger).OfType<ItemKnittedTrigger>();

    /// <summary>The numbers of the levels in which it can become active.</summary>
    public IEnumerable<int> EnablingLevels => EnableConditions.OfType<ConditionLevel>()
        .Where(static level => level.idType == ConditionLevel.IdType.Number).Select(static level => level.levelNumber);

    static QuestDB? Database => Core.GetOrDefault<QuestDBLoader>()?.dataBase;

    /// <summary>The level in which it becomes active; -1 without one.</summary>
    public int FindLevelNumber() => EnableConditions.OfType<ConditionLevel>()
        .Select(static level => level.levelNumber).FirstOrDefault(static number => number != 0, -1);

    /// <summary>Adds the levels up to <paramref name="maxLevel"/> that the quest waits for.</summary>
    /// <param name="recursive">Also follows the quests that enable it; its children are followed in any case.</param>
    public static HashSet<int> FillDependentLevelNumbers(
        HashSet<int> fillTo, QuestDB db, Quest quest, bool recursive, int maxLevel)
    {
        new LevelCollector(fillTo, db, maxLevel).Visit(quest, recursive);
        return fillTo;
    }

    public static void FillDependentLevelNumbers(
        HashSet<int> fillTo, QuestDB db, Quest quest, ICondition? cond, bool recursive, int maxLevel) =>
        new LevelCollector(fillTo, db, maxLevel).Visit(cond, recursive);

    /// <summary>
    /// The quest is played in that level or knitted after it. If recursive, this may also hold for a quest that it
    /// names.
    /// </summary>
    public static bool IsRelatedToLevel(QuestDB? db, Quest quest, int levelNumber, bool recursive) =>
        new LevelSearch(db, levelNumber, recursive).Finds(quest);

    public static bool IsRelatedToLevel(QuestDB? db, Quest quest, ICondition? cond, int levelNumber, bool recursive) =>
        new LevelSearch(db, levelNumber, recursive).Finds(quest, cond);

    public bool IsRelatedToLevel(int levelNumber, bool recursive) =>
        IsRelatedToLevel(Database, this, levelNumber, recursive);

    public bool IsRelatedToLevel(ICondition? cond, int levelNumber, bool recursive) =>
        IsRelatedToLevel(Database, this, cond, levelNumber, recursive);

    /// <summary>The quest waits for the one with that GUID.</summary>
    public bool FindParentPatternQuest(string parentGuid) =>
        EnableConditions.Any(condition => FindParentPatternQuest(condition, parentGuid));

    public static bool FindParentPatternQuest(ICondition? cond, string guid) =>
        cond is ConditionQuestCompleted completed && completed.questGuid == guid;

    /// <summary>The GUID of the quest that a condition waits for; null if it is about something else.</summary>
    static string? NamedQuest(ICondition? condition) => condition switch
    {
        ConditionQuestCompleted completed => completed.questGuid ?? "",
        ConditionTrigger
        {
            trigger: QuestUpdateTrigger { questDescription: { mode: QuestDescription.QuestMode.ByGuid } named },
        } => named.questGuid ?? "",
        _ => null,
    };

    sealed class LevelCollector(HashSet<int> levels, QuestDB db, int maxLevel)
    {
        readonly HashSet<Quest> followed = [];

        public void Visit(Quest quest, bool recursive)
        {
            foreach (var condition in quest.EnableConditions) Visit(condition, recursive);
            foreach (var condition in quest.SuccessConditions) Visit(condition, recursive: true);
        }

        public void Visit(ICondition? condition, bool recursive)
        {
            int? level = (condition as ConditionLevel)?.levelNumber
                ?? (condition as ConditionCurrentLevelNumber)?.levelNumber;
            if (level <= maxLevel) levels.Add(level.Value);
            if (recursive && db.GetQuest(NamedQuest(condition)) is { } named && followed.Add(named))
                Visit(named, recursive: true);
        }
    }

    sealed class LevelSearch(QuestDB? db, int levelNumber, bool recursive)
    {
        readonly HashSet<Quest> searched = [];

        public bool Finds(Quest quest) => searched.Add(quest)
            && quest.EnableConditions.Concat(quest.SuccessConditions).Any(condition => Finds(quest, condition));

        public bool Finds(Quest quest, ICondition? condition)
        {
            if (condition is ConditionLevel level) return level.levelNumber == levelNumber;
            if (quest.PayloadNumber(KnitLevelkey) == levelNumber) return true;
            if (!recursive || NamedQuest(condition) is not { } named) return false;
            if (db?.GetQuest(named) is { } other) return Finds(other);

            GameLogger.Quests.Error(condition is ConditionQuestCompleted
                ? "Could not find dependency of quest {0} ({1}) via ConditionQuestCompleted: {2}"
                : "Could not find dependency of quest {0} ({1}) via QuestCompletedTrigger: {2}",
                quest.description, quest.guid, named);
            return false;
        }
    }
}
