/*
 * Reports a streak's start and end to the quest analytics, and describes its goals as event
 * entries. The entries share one builder and differ in name, goal and time left. They read the
 * live count and settings of the streak, so they hold for the moment of the call.
 */
using EventEntry = Purlpaws.TimeLimitedEventsController.EventPayloadData;

namespace Purlpaws;

// What analytics hears of a streak.
public sealed partial class Streak
{
    public void LogStart()
    {
        MarkProgressChange();
        Core.GetOrDefault<IQuestsAnalyticsLogger>()?.LogPlayerQuestStart(AnalyticHelper.GetQuestStartPayload(this));
    }

    public void LogComplete() => LogEnd(Core.GetOrDefault<IQuestsAnalyticsLogger>(), Quest.State.Completed);

    public void LogFail() => LogEnd(Core.GetOrDefault<IQuestsAnalyticsLogger>(), Quest.State.Failed);

    /// <summary>
    /// TimeLeft turns negative after the end, so it is cut off at zero here.
    /// </summary>
    public EventEntry GetMicroPayload() => Entry($"{_data.streakName}_micro", WinStreaksController.MaxMicroProgress,
        TimeLeft > TimeSpan.Zero ? TimeLeft : TimeSpan.Zero);

    /// <summary>Adds an entry for each stage that is still to be won.</summary>
    public List<EventEntry> GetActiveMacroPayloads(
        List<EventEntry>? fillTo = null, List<StreakData>? consumedStreaksList = null)
    {
        // A list passed in is extended and returned itself; its earlier entries stay.
        fillTo ??= [];
        fillTo.AddRange(Stages
            .Where(stage => stage.IsActive(CurrentProgress) && !IsConsumed(Id, stage.progress, consumedStreaksList))
            .Select(stage => Entry(_data.streakName, stage.progress, TimeLeft)));
        return fillTo;
    }

    /// <summary>
    /// Needs the count to stand exactly on a stage: with stages at 3 and 5, a count of 4 gives
    /// null.
    /// </summary>
    public EventEntry? GetJustCompletedMacroPayload() =>
        StageAt(CurrentProgress) is { } stage ? Entry(_data.streakName, stage.progress, TimeSpan.Zero) : null;

    void LogEnd(IQuestsAnalyticsLogger? logger, Quest.State state)
    {
        // Done even when no logger exists, since the mark goes into the save.
        MarkProgressChange();
        logger?.LogPlayerQuestEnd(AnalyticHelper.GetQuestEndPayload(this, state));
    }

    EventEntry Entry(string name, int goal, TimeSpan timeLeft) => new()
    {
        name = name,
        startTime = _data._startTime.DateTime,
        endTime = _data._endTime.DateTime,
        timeLeft = timeLeft,
        goal = goal,
        progress = CurrentProgress,
    };
}
