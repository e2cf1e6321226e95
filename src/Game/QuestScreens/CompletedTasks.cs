/*
 * Reports whether finished quests or achievements are waiting to be shown, and has their
 * controllers show them. Both controllers are looked up again at each use and either may be
 * absent: Check then skips it, and ShowAll counts it as done. ShowAll starts both sides and calls
 * back after each has reported.
 */
namespace Purlpaws;

sealed class CompletedTasks : ICompletedTasks
{
    public bool AreWaiting =>
        QuestController.HaveCompletedQuests() || Achievements is { HaveCompletedAchievements: true };

    public bool ShowsAchievement => Achievements?.uiPopup != null;

    static AchievementController? Achievements => Core.GetOrDefault<AchievementController>();
    static QuestController? Quests => Core.GetOrDefault<QuestController>();

    /// <summary>Achievements come first; the quests' popups wait for them.</summary>
    public void Check(bool afterPurchase)
    {
        Achievements?.CheckCompletedAchievements(afterPurchase);
        Quests?.CheckCompletedQuests(afterPurchase);
    }

    public void ShowAll(Action then)
    {
        // One for each side. A side with nothing to show calls Done at once: with no achievements
        // but waiting quests, the count falls to 1 in the first else branch and to 0 when the
        // quests' handler runs.
        int waitsFor = 2;
        if (Achievements is { HaveCompletedAchievements: true } achievements)
        {
            achievements.onShowComplete = Done;
            achievements.CheckCompletedAchievements(afterPurchase: false);
        }
        else
        {
            Done();
        }

        if (QuestController.HaveCompletedQuests() && Quests is { } quests)
        {
            // Before the check: it may answer at once.
            quests.onNoCompletedQuestFound = () =>
            {
                // Removed before the countdown, so that a later check cannot count this side
                // twice.
                quests.onNoCompletedQuestFound = null;
                Done();
            };
            quests.CheckCompletedQuests(afterPurchase: false);
        }
        else
        {
            Done();
        }

        void Done()
        {
            if (--waitsFor == 0) then.SafeInvoke();
        }
    }
}
