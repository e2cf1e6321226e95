namespace Purlpaws;

/// <summary>What the testers' buttons do to a quest.</summary>
static class QuestCheats
{
    /// <summary>
    /// Drives a quest on: the first call brings it one step short of its target, the second completes it. A quest with
    /// several conditions is completed at once.
    /// </summary>
    public static void Drive(Quest quest)
    {
        if (quest.SuccessConditions is not [var only])
        {
            GameLogger.Quests.Info("many success condition, force complete");
            quest.ForceComplete();
        }
        else if (only.currentProgress + 1 < only.targetProgress)
        {
            GameLogger.Quests.Info("1 success condition, almost complete");
            only.currentProgress = only.targetProgress - 1;
        }
        else
        {
            GameLogger.Quests.Info("1 success condition, force complete");
            quest.ForceComplete();
        }
    }
}
