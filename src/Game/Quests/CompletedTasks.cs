namespace Purlpaws;

/// <summary>What a screen calls at a moment when the player may be shown what has been completed.</summary>
static class CompletedTasks
{
    /// <summary>Achievements come first; the quests' popups wait for them.</summary>
    public static void Check(bool afterPurchase)
    {
        Core.GetOrDefault<AchievementController>()?.CheckCompletedAchievements(afterPurchase);
        Core.GetOrDefault<QuestController>()?.CheckCompletedQuests(afterPurchase);
    }
}
