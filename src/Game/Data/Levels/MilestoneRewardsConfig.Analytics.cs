/*
 * Builds the payloads of the milestone events and hands them to Log, which sends them on the
 * Service layer. GrantAndClaimMilestoneReward and AutoClaimDuplicate report here once the claim is
 * noted in the save.
 */
namespace Purlpaws;

// What analytics hears of milestones.
public static partial class MilestoneRewardsConfig
{
    /// <summary>
    /// The source is "duplicate_auto_claim" if the garment was owned already, else "level_win".
    /// Without a save the group is sent as an empty string.
    /// </summary>
    public static void LogMilestoneGranted(MilestoneReward milestone, string grantSource) =>
        Log("milestone_reward_granted", new()
        {
            ["milestone_id"] = milestone.id,
            ["level"] = milestone.level,
            ["grant_source"] = grantSource,
            ["ab_group"] = PlayerSave.Find()?.importantData.AbGroupName ?? "",
        });

    public static void LogMilestoneAutoClaimed(MilestoneReward milestone) => Log("milestone_reward_auto_claimed",
        new() { ["milestone_id"] = milestone.id, ["level"] = milestone.level, ["reason"] = "duplicate_clothing" });

    /// <param name="displayType">"reward_animation" when it was claimed on this win, else "progress".</param>
    public static void LogMilestoneDisplayed(string milestoneId, int level, string displayType) =>
        Log("milestone_reward_displayed",
            new() { ["milestone_id"] = milestoneId, ["level"] = level, ["display_type"] = displayType });

    /// <param name="progressType">"milestone" or "knit_quest".</param>
    public static void LogWinPopupProgressType(string progressType, int targetLevel, int currentLevel) =>
        Log("win_popup_progress_type", new()
        {
            ["progress_type"] = progressType,
            ["target_level"] = targetLevel,
            ["current_level"] = currentLevel,
        });

    /// <summary>
    /// With no controller registered the event is dropped and not kept for later, so paying a
    /// milestone doesn't depend on analytics.
    /// </summary>
    static void Log(string name, Payload payload) =>
        Core.GetOrDefault<IAnalyticController>()?.LogEvent(name, payload, AnalyticsLayer.Service);
}
