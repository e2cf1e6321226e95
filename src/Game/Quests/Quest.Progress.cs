namespace Purlpaws;

// How far a quest is. Nothing here is cached.
public sealed partial class Quest
{
    /// <summary>Ends the circle of quests that name each other as overlappers.</summary>
    bool isMeasuring;

    public int currentProgress => Sum(static condition => condition.currentProgress);
    public int targetProgress => Sum(static condition => condition.targetProgress);

    internal bool HasSucceeded => successConditions != null && realSuccessConditions.All(IsMet);

    /// <summary>The progress from 0 to 1; not a number for 0 of 0.</summary>
    public float progress => CalcProgress(currentProgress, targetProgress);

    public int progressPercent => progress is var share && float.IsNaN(share) ? 0 : (int)MathF.Floor(share * 100);

    /// <summary>The success conditions that count.</summary>
    public IReadOnlyList<ICondition> realSuccessConditions
    {
        get
        {
            var counted = overlappers is [_, ..] && !isMeasuring ? WithoutOverlaps() : SuccessConditions;
            return requireFullCompletion ? counted : [.. SortByProgress(counted).Take(minRequiredSuccessConditions)];
        }
    }

    public static float CalcProgress(int cprog, int tprog) => MathF.Min((float)cprog / tprog, 1);

    /// <summary>The most advanced first; equal ones keep their order.</summary>
    public static List<ICondition> SortByProgress(IEnumerable<ICondition> conditions) =>
        [.. conditions.OrderByDescending(static it => (float)it.currentProgress / it.targetProgress)];

    /// <summary>One of the <see cref="overlappers"/> has been completed by meeting the same condition.</summary>
    public bool IsOverlapping(ICondition condition) => Core.GetOrDefault<QuestDB>() is { } quests
        && OrEmpty(overlappers).Select(quests.GetQuest).Any(other => other is { state: State.Completed }
            && other.realSuccessConditions.Any(met =>
                met.isMet && met.GetType() == condition.GetType() && met.LogicalEquals(condition)));

    List<ICondition> WithoutOverlaps()
    {
        isMeasuring = true;
        try
        {
            return [.. SuccessConditions.Where(condition => !IsOverlapping(condition))];
        }
        finally
        {
            isMeasuring = false;
        }
    }

    int Sum(Func<ICondition, int> part) =>
        (int)Math.Clamp(realSuccessConditions.Sum(condition => (long)part(condition)), int.MinValue, int.MaxValue);
}
