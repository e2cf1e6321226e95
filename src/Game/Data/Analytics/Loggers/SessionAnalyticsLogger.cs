/*
 * Reports session starts, first steps, new profiles and test groups. The end of a session sends
 * nothing: it only notes the time, which the next start reads to decide whether the player is
 * merely coming back. That time is held in memory by this object, so it doesn't outlive it.
 */
namespace Purlpaws.Analytic;

public sealed class SessionAnalyticsLogger(IAnalyticController controller)
    : TopicLogger(controller), ISessionAnalyticsLogger
{
    /// <summary>After a pause shorter than this, the old session goes on.</summary>
    static readonly TimeSpan _minSessionDuration = TimeSpan.FromMinutes(15);

    DateTime? _sessionPausedAt;

    public void LogNewProfileCreated() =>
        Send("newProfileCreated", new() { ["locationName"] = AnalyticHelper.GetLocationName() }, GroupSets.Progress);

    public void LogPlayerSessionStart(bool force)
    {
        // Before any pause the sum is null and the comparison false, so the first start is sent.
        // After a pause at 10:00, a return at 10:14 is dropped and one at 10:15 is sent.
        if (!force && _sessionPausedAt + _minSessionDuration > Device.Now) return;
        Send("session", new() { ["action"] = Start, ["locationName"] = AnalyticHelper.GetLocationName() },
            GroupSets.Balances);
    }

    public void LogPlayerSessionEnd(string locationName) => _sessionPausedAt = Device.Now;

    public void LogFtue(string eventName, int val) => Send(Funnel, Step("ftue", eventName), GroupSets.Basic | PL.FTUE);

    public void LogAbGroupAdded() =>
        Send("abtest", new() { ["action"] = "add", ["stepName"] = ABGroup.Group }, GroupSets.Balances);

    // The catalogue has no events for these.
    public void LogGameDownloadStepStarts(Payload payload) { }
    public void LogGameDownloadStepCompletes(Payload payload) { }
    public void LogPlayerEnterScreen(Scene scene, float time) { }
    public void LogPlayerExitScreen(Scene scene, float time) { }
}
