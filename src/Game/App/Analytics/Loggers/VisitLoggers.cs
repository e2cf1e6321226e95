/*
 * Reports visits to the shop and the wardrobe as steps of the Funnel event. The shop sends one
 * step for a visit, while the wardrobe sends a start and an end that share one LogEvent.
 */
namespace Purlpaws.Analytic;

public sealed class ShopAnalyticsLogger(IAnalyticController controller) : TopicLogger(controller), IShopAnalyticsLogger
{
    public void LogShopVisit(string? screen)
    {
        var payload = Step("shop", "visit_shop");
        // A null or empty screen leaves the key out altogether.
        if (!string.IsNullOrEmpty(screen)) payload["locationName"] = screen;
        Send(Funnel, payload, GroupSets.Progress);
    }
}

public sealed class WardrobeAnalyticsLogger(IAnalyticController controller)
    : TopicLogger(controller), IWardrobeAnalyticsLogger
{
    public void LogWardrobeExit(string? screen) => LogEvent(End, screen, PlExtra.CheckForClothUserChangeEnd);
    public void LogWardrobeEnter(string? screen) => LogEvent(Start, screen, PlExtra.CheckForClothUserChangeStart);

    /// <summary>
    /// The extra flag has to match the action: the Start check goes with entering, the End check
    /// with leaving.
    /// </summary>
    void LogEvent(string action, string? screen, PlExtra extra)
    {
        var payload = Step("wardrobe", "visit_wardrobe", action);
        if (!string.IsNullOrEmpty(screen)) payload["locationName"] = screen;
        Send(Funnel, AnalyticHelper.FillPayload(payload, GroupSets.Progress, extra));
    }
}
