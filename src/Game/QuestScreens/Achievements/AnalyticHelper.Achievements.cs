/*
 * Builds the analytics payload for the achievement in the controller's popup: the part comes from
 * the popup's questGuid, the award from the master's icon URL, and the rewards are left null when
 * skipReward is set.
 */
namespace Purlpaws;

public static partial class AnalyticHelper
{
    /// <summary>The achievement whose popup is open; null if there is none.</summary>
    static Payload? GetAchievementData(bool skipReward)
    {
        if (Core.GetOrDefault<AchievementController>()?.uiPopup is not { } popup
            || Core.Get<QuestManager>()?.GetQuest(popup.questGuid) is not { } part)
            return null;
        var master = Core.Get<AchievementManager>()?.GetMasterAchievement(part);
        string award = master?.PayloadText(AchievementManager.ICON_URL_KEY) ?? "";
        return new AchievementData(award, skipReward ? null : GetRewardsFromQuest(part)).ToPayload();
    }
}
