/*
 * Sends one event when an attempt at a level begins and one when it ends, both under the same
 * event name and told apart by their "action". Each starts from Attempt, is filled with the groups
 * that its flags ask for, and goes out through Send. The session id is separate state, set and
 * cleared by the open and close calls.
 */
using System.Globalization;

namespace Purlpaws.Analytic;

/// <summary>Reports each attempt at a level.</summary>
public interface ILevelAnalyticsLogger
{
    void LogPlayerFirstBeginWorld();
    void LogPlayerFirstEndWorld();
    void LogPlayerBeginLevelAttempt();

    /// <param name="eventData">
    /// "fieldTarget", "endReason", "game_clock" in whole seconds, and "time_scale". Nothing else in it is sent.
    /// </param>
    void LogPlayerEndLevelAttempt(Payload eventData);

    void OpenLevelSession();
    void CloseLevelSession();

    /// <summary>Ties together the events of one visit of the level screen; null outside it.</summary>
    string? LevelSessionId { get; }

    /// <summary>
    /// Outlives CloseLevelSession and changes only with the next opening, for events that come
    /// after the visit.
    /// </summary>
    string? LastLevelSessionId { get; }
}

public sealed class LevelAnalyticsLogger(IAnalyticController controller)
    : TopicLogger(controller), ILevelAnalyticsLogger
{
    const string LEVEL_ATTEMPT_EVENT_NAME = "saga";
    const PL BeginFlags = GroupSets.Balances | PL.LevelData;
    /// <summary>
    /// The end carries all that the beginning does, plus the reward, the board and the netgems.
    /// </summary>
    const PL EndFlags = BeginFlags | PL.Reward | PL.Board | PL.Netgems;

    public string? LevelSessionId { get; private set; }
    public string? LastLevelSessionId { get; private set; }

    public void OpenLevelSession() => LevelSessionId = LastLevelSessionId = Guid.NewGuid().ToString();
    public void CloseLevelSession() => LevelSessionId = null;

    public void LogPlayerBeginLevelAttempt() =>
        Send(LEVEL_ATTEMPT_EVENT_NAME, AnalyticHelper.FillPayload(Attempt(Start), BeginFlags));

    public void LogPlayerEndLevelAttempt(Payload eventData)
    {
        // Without a FieldTarget nothing is sent at all, as the closeness data below depends on it.
        if (eventData["fieldTarget"] is not FieldTarget target) return;
        var payload = AnalyticHelper.FillPayload(Attempt(End).Add("result", TextOf(eventData["endReason"])), EndFlags);
        payload[AnalyticHelper.CLOSENESS_GROUP_DATA_NAME] =
            AnalyticHelper.OrEmpty(() => AnalyticHelper.GetClosesnessData(target));
        // The clock and the time scale belong inside the board's group, so they can be added only
        // after FillPayload has made it. If the group is not a Payload, the event goes without
        // them.
        if (payload["boardData"] is Payload board)
        {
            // Only an int is accepted; a float or a null is sent as 0.
            board["game_clock_seconds"] = eventData["game_clock"] as int? ?? 0;
            board[AnalyticHelper.TIME_SCALE_KEY] = TextOf(eventData[AnalyticHelper.TIME_SCALE_KEY]);
        }
        Send(LEVEL_ATTEMPT_EVENT_NAME, payload);
    }

    // The catalogue has no events for these.
    public void LogPlayerFirstBeginWorld() { }
    public void LogPlayerFirstEndWorld() { }

    static Payload Attempt(string action) => new() { ["typeName"] = "level", ["action"] = action };
    /// <summary>
    /// The invariant culture keeps numbers alike on every device: 0.5 is never written as "0,5".
    /// </summary>
    static string? TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture);
}
