namespace Purlpaws;

// For designers' tools: quests in the order of their codes, and what leads up to a quest.
public sealed partial class QuestDB
{
    static readonly string[] prefixes = ["G_", "W_", "C_", "N_", "F_", "M_", "D_", "S_", "L_", "SW_", "K_", "ME_"];

    /// <summary>
    /// Compares quests by the prefix of their description, those without one first; then by the description itself.
    /// </summary>
    public static int QuestSortDelegate(Quest q1, Quest q2)
    {
        int byPrefix = PrefixIndex(q1).CompareTo(PrefixIndex(q2));
        return byPrefix != 0 ? byPrefix : StringComparer.InvariantCulture.Compare(q1.description, q2.description);

        static int PrefixIndex(Quest quest) =>
            Array.FindIndex(prefixes, prefix => quest.description.StartsWith(prefix, StringComparison.Ordinal));
    }

    public void Sort()
    {
        LogFirstThree();
        dataList.Sort(QuestSortDelegate);
        singleDataFiles.Clear();
        singleDataFiles.Add(allQuestPath);
        LogFirstThree();
    }

    /// <param name="deep">Also the quests that enable it, and so on back.</param>
    public List<Quest?> GetChildren(Quest quest, bool deep)
    {
        if (!deep) return quest.Children;
        var found = new List<Quest?>();
        var visited = new HashSet<Quest>();
        Visit(quest);
        return [.. found.Distinct()];

        void Visit(Quest next)
        {
            if (!visited.Add(next)) return;
            var parents = next.EnableConditions.OfType<ConditionQuestCompleted>()
                .Select(condition => GetQuest(condition.questGuid)).OfType<Quest>().ToList();
            found.AddRange([.. next.Children, .. parents]);
            parents.ForEach(Visit);
        }
    }

    public List<int> GetRelatedLevels(Quest quest, bool deep) =>
        [.. GetChildren(quest, deep).SelectMany(static child => child?.EnablingLevels ?? [])];

    void LogFirstThree()
    {
        if (dataList is [var a, var b, var c, _, ..])
            GameLogger.Quests.Debug("\n1: {0}\n2: {1}\n3: {2}", a.description, b.description, c.description);
    }
}
