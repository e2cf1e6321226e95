namespace Purlpaws.Tools;

/// <summary>On how many days playing on would have done each daily, whether it was that day's or not.</summary>
sealed class DailyTally
{
    readonly Dictionary<Quest, int> done = [];
    List<(Quest Quest, ICondition Goal)> today = [];
    int days;

    /// <summary>To be called when the game has started.</summary>
    public void BeginDay()
    {
        // Conditions of its own: those of the game's quests count only while they run.
        var dailies = QuestTables.Read(new Tables()).FindAll(static quest => quest.questType == QuestType.Daily);
        today = dailies.ConvertAll(static quest => (quest, quest.SuccessConditions[0]));
        foreach (var (_, goal) in today) goal.Start();
    }

    /// <summary>To be called before the game is closed.</summary>
    public void EndDay()
    {
        if (today.Count == 0) return;
        days++;
        foreach (var (quest, goal) in today)
        {
            goal.Stop(ignoreReset: true);
            var known = done.Keys.FirstOrDefault(it => it.guid == quest.guid) ?? quest;
            done[known] = done.GetValueOrDefault(known) + (goal.isMet ? 1 : 0);
        }
        today = [];
    }

    /// <summary>A line for each difficulty. Retired ones aren't counted.</summary>
    public void Tell(Action<string>? tell)
    {
        foreach (var kind in done.Where(static it => CanCome(it.Key)).GroupBy(static it => it.Key.difficultyType))
        {
            var each = kind.OrderBy(static it => it.Value).Select(it => $"{it.Key.label} {it.Value * 100 / days} %");
            tell?.Invoke($"Playing on does {kind.Key} dailies on {kind.Average(static it => it.Value) * 100 / days:0} "
                + $"% of {days} days: {string.Join(", ", each)}");
        }
    }

    static bool CanCome(Quest daily) => daily.EnableConditions.OfType<ConditionCurrentLevelNumber>()
        .All(static from => from.levelNumber <= MapVisit.LastLevel);
}
