/*
 * Counts how often the popup was shown and sends the player's answer together with that count.
 * OnPopupShown has to run before LogRateResult, because it raises the saved rateUsSeq that the
 * answer then carries as seq.
 */
using System.Globalization;

namespace Purlpaws.Analytic;

/// <summary>Reports the answers to the request for a review, and at which asking they came.</summary>
public interface IRateUsAnalyticsLogger
{
    void LogRateResult(RatePopupResultType result);
    void OnPopupShown();
}

public sealed class RateUsAnalyticsLogger(IAnalyticController controller)
    : TopicLogger(controller), IRateUsAnalyticsLogger
{
    public void LogRateResult(RatePopupResultType result)
    {
        if (result == RatePopupResultType.None) return;
        // Without a saved profile the answer still goes out, with seq 0. After the second showing,
        // seq is 2.
        int asking = AnalyticHelper.Important?.rateUsSeq ?? 0;
        Send(Funnel, Step("rate_us", result.ToString()).Add("seq", asking.ToString(CultureInfo.InvariantCulture)),
            GroupSets.Basic | PL.FTUE);
    }

    public void OnPopupShown()
    {
        if (AnalyticHelper.Important is not { } saved)
        {
            EngineLog.Error($"{GetType().FullName} Profile is null. Can't perform data save.");
            return;
        }
        saved.rateUsSeq++;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }
}
