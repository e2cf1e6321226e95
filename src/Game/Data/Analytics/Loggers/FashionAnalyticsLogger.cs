/*
 * Reports the steps of the fashion contest as events of the shared funnel, each with a running
 * number. The public methods only choose a step name and a counter; the private LogEvent raises
 * that counter, adds the contest's id and sends. The counters are kept outside the logger, so a
 * new contest has to be preceded by ResetFWSequenceEvents, or its numbers run on from the last
 * one.
 */
using static Purlpaws.AnalyticsSequentialEvents;

namespace Purlpaws.Analytic;

/// <summary>The funnel of the weekly fashion contest. Where no id is given, the running contest is meant.</summary>
public interface IFashionAnalyticsLogger
{
    void LogFWRewardClaimed(int score, string fwId);
    void LogVisitFashionHut();
    void LogSubmitCat();
    void LogResubmitCat();
    void LogVote();
    void LogVisitVotes();
    void LogVisitLeaderboard(string fwId);
    void LogVisitFWShop();
    void LogFwResubmitWarningPopupShown();

    /// <summary>
    /// Resets the counters for a new contest, but not that of first entries: it numbers the contests entered.
    /// </summary>
    void ResetFWSequenceEvents();
}

public sealed class FashionAnalyticsLogger(IAnalyticController controller)
    : TopicLogger(controller), IFashionAnalyticsLogger
{
    public void LogFWRewardClaimed(int score, string fwId) => LogEvent("reward_claimed", FwClaimReward, fwId, score);
    public void LogVisitFashionHut() => LogEvent("visit_hut", FwVisitHut);
    public void LogSubmitCat() => LogEvent("submit_cat", FwSubmitCat);
    public void LogResubmitCat() => LogEvent("resubmit_cat", FwResubmitCat);
    public void LogVote() => LogEvent("vote", FwVote);
    public void LogVisitVotes() => LogEvent("visit_vote", FwVisitVote);
    public void LogVisitLeaderboard(string fwId) => LogEvent("visit_leaderboard", FwVisitLeaderboard, fwId);
    public void LogVisitFWShop() => LogEvent("visit_fw_shop", FwVisitShop);
    public void LogFwResubmitWarningPopupShown() => LogEvent("resubmit_pop-up", FwResubmitWarningShown);

    /// <summary>
    /// A new step with a counter of its own has to be listed here too, unless its numbers should
    /// run on across contests.
    /// </summary>
    public void ResetFWSequenceEvents() => ResetCounter(FwVisitHut, FwResubmitCat, FwVote, FwVisitVote,
        FwVisitLeaderboard, FwVisitShop, FwClaimReward, FwResubmitWarningShown);

    /// <summary>
    /// Looked up at each call, so the answer changes with the schedule; empty when there is no
    /// schedule or no contest is running.
    /// </summary>
    internal static string GetActiveFwId() =>
        Core.GetOrDefault<IContestSchedule>()?.ActiveFashionWeek?.Id ?? "";

    /// <summary>
    /// Only null falls back to the running contest, so an empty fwId is sent as it is. Likewise a
    /// score of 0 is sent, and only null leaves the key out.
    /// </summary>
    void LogEvent(string stepName, string counter, string? fwId = null, int? score = null)
    {
        var payload = Step("fashion_hut", stepName).Add("seq", IncrementAndGet(counter));
        if (score != null) payload[AnalyticHelper.FW_SCORE_PARAM_NAME] = score;
        payload[AnalyticHelper.EVENT_GROUP_DATA_NAME] =
            new Payload { [AnalyticHelper.FW_ID_PARAM_NAME] = fwId ?? GetActiveFwId() };
        Send(Funnel, payload, GroupSets.Progress);
    }
}
