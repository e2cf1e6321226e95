using System.Collections;

namespace Purlpaws;

// What the player is told between the win screen and the next one. Each step ends when its popups have gone.
public sealed partial class Game
{
    static bool HaveCompletedAchievements =>
        Core.GetOrDefault<AchievementController>() is { HaveCompletedAchievements: true };

    IEnumerator TryShowQuestsAndAchievements()
    {
        bool isReady = false;
        CheckQuestsAndAchievements(() => isReady = true);
        while (!isReady) yield return null;
        StopAwaitingQuests();
    }

    /// <summary>Each callback is set before its check, because a check that shows nothing calls back at once.</summary>
    void CheckQuestsAndAchievements(Action afterCb)
    {
        _winUi.Alive()?.SetupForAchievement();
        var (achievements, quests) = (Core.GetOrDefault<AchievementController>(), Core.GetOrDefault<QuestController>());
        bool awaitsAchievements = HaveCompletedAchievements;
        bool awaitsQuests = quests != null && QuestController.HaveCompletedQuests();
        if (!awaitsAchievements && !awaitsQuests) afterCb();

        if (awaitsAchievements)
        {
            achievements!.onShowComplete = () => Finish(ref awaitsAchievements);
            achievements.CheckCompletedAchievements(afterPurchase: false);
        }
        if (awaitsQuests)
        {
            quests!.onNoCompletedQuestFound = () => Finish(ref awaitsQuests);
            quests.CheckCompletedQuests(afterPurchase: false);
        }

        void Finish(ref bool isAwaited)
        {
            isAwaited = false;
            if (!awaitsAchievements && !awaitsQuests) afterCb();
        }
    }

    static void StopAwaitingQuests()
    {
        Core.Map<AchievementController>(static achievements => achievements.onShowComplete = null);
        Core.Map<QuestController>(static quests => quests.onNoCompletedQuestFound = null);
    }

    static IEnumerator TryShowForceUpdate()
    {
        var update = ForceUpdateHelper.TryShowForceUpdate();
        while (!update.isDone) yield return null;
    }
}
