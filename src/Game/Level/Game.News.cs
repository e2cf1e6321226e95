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
    }

    void CheckQuestsAndAchievements(Action afterCb)
    {
        _winUi.Alive()?.SetupForAchievement();
        Core.Get<ICompletedTasks>()!.ShowAll(afterCb);
    }

    static IEnumerator TryShowForceUpdate()
    {
        var update = ForceUpdateHelper.TryShowForceUpdate();
        while (!update.isDone) yield return null;
    }
}
