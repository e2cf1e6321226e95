/*
 * Keeps one running number per event name in the important part of the save. IncrementAndGet
 * raises a number and hands it back for the event being reported, and ResetCounter starts the
 * named ones again from zero. Both change the counts first and then ask for an unforced save, and
 * both do nothing without a profile.
 */
namespace Purlpaws;

/// <summary>Numbers repeated events for each player: the third visit, the tenth vote.</summary>
public static class AnalyticsSequentialEvents
{
    /// <summary>
    /// These texts are the keys of the saved counts, so changing one makes its numbering start anew
    /// for existing players.
    /// </summary>
    public const string FwVisitHut = "fw_visit_hut";
    public const string FwSubmitCat = "fw_submit_cat";
    public const string FwResubmitCat = "fw_resubmit_cat";
    public const string FwVote = "fw_vote";
    public const string FwVisitVote = "fw_visit_vote";
    public const string FwVisitLeaderboard = "fw_visit_leaderboard";
    public const string FwVisitShop = "fw_visit_shop";
    public const string FwClaimReward = "fw_claim_reward";
    public const string FwResubmitWarningShown = "fw_resubmit_warning_shown";

    public const string GfAddToLeaderboard = "add_to_leaderboard";
    public const string GfVisitLeaderboard = "visit_leaderboard";
    public const string GfRewardClaimed = "reward_claimed";

    public const string McStart = "mc_start";
    public const string McVisitGoals = "mc_visit_goals";
    public const string McVisitShop = "visit_mc_shop";

    /// <summary>Counts an event and returns its new number; 0 without a profile.</summary>
    public static int IncrementAndGet(string eventName)
    {
        if (AnalyticHelper.Important is not { } saved) return 0;
        int count = saved.analytics.sequentialEvents.Raise(eventName, 1);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        return count;
    }

    public static void ResetCounter(params ReadOnlySpan<string> eventNames)
    {
        if (AnalyticHelper.Important?.analytics.sequentialEvents is not { } counts) return;
        // Names that were never counted are not added. After a reset, the next IncrementAndGet of
        // a name returns 1.
        foreach (string name in eventNames)
            if (counts.ContainsKey(name)) counts[name] = 0;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }
}
