namespace Purlpaws;

// What has changed since the map last showed it, and since analytics last reported it.
public sealed partial class TimeLimitedEventsController
{
    public sealed record QuestProgressDelta(Quest Quest, int PrevProgress, int CurrProgress);

    /// <summary>A quest or an event, as analytics reports it.</summary>
    public sealed class EventPayloadData
    {
        /// <summary>The event's name in the analytics payload, such as "daily1".</summary>
        public string key = "";

        public string name = "";
        public DateTime startTime, endTime;
        public TimeSpan timeLeft;
        public int goal, progress;
    }

    /// <summary>The unfinished quests that have moved, the most advanced first.</summary>
    public List<QuestProgressDelta> GetQuestsProgressDelta()
    {
        var seasonals = SeasonalsIn(SeasonalQuestsState.Active).Select(static it => Delta(it.Quest, it.Data.progress));
        var dailies = ActiveDailies.Select(static slot => Delta(slot.Value, RecordOf(slot.Key).progress));
        return [.. seasonals.Concat(dailies).OfType<QuestProgressDelta>()
            .OrderByDescending(static delta => delta.Quest.progressPercent)];

        static QuestProgressDelta? Delta(Quest? quest, int shown) =>
            quest?.currentProgress is { } current && current != shown && current != quest.targetProgress
                ? new QuestProgressDelta(quest, shown, current) : null;
    }

    /// <summary>Notes the progress of all running quests as seen by the player.</summary>
    public void SyncDailyQuestsProgress()
    {
        foreach (var info in SeasonalsIn(SeasonalQuestsState.Active)) info.Data.progress = info.Quest.currentProgress;
        foreach (var (difficulty, quest) in ActiveDailies)
            if (quest != null) RecordOf(difficulty).progress = quest.currentProgress;
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    /// <summary>The quests that have changed since the last call.</summary>
    public List<EventPayloadData> GetPayloads()
    {
        var seasonals = _seazonalQuests
            .Where(static info => info.Data.state is SeasonalQuestsState.Active or SeasonalQuestsState.Overdue);
        return
        [
            .. Numbered("daily", RunningDailies.Where(TakeUpdate).Select(GetPayloadForDaily)),
            .. Numbered("seasonal", seasonals.Where(static it => TakeUpdate(it.Quest)).Select(GetPayloadForSeasonal)),
        ];

        static bool TakeUpdate(Quest quest) => Saved.recentlyUpdatedQuestGuids.Remove(quest.guid);

        static List<EventPayloadData> Numbered(string kind, IEnumerable<EventPayloadData> entries)
        {
            var list = entries.ToList();
            for (int i = 0; i < list.Count; i++) list[i].key = $"{kind}{i + 1}";
            return list;
        }
    }

    /// <summary>The report on a daily. If its time has run out, it is reported once with yesterday's times.</summary>
    public EventPayloadData GetPayloadForDaily(Quest quest)
    {
        bool hasFailed = _failedQuests.Remove(quest);
        var end = NextDailyResetTime.AddDays(hasFailed ? -1 : 0);
        return PayloadFor(quest, end.AddDays(-1), end, hasFailed ? TimeSpan.Zero : end - UnbiasedTime.Now);
    }

    public EventPayloadData GetPayloadForSeasonal(SeasonalQuestInfo info)
    {
        var now = UnbiasedTime.Now;
        var window = TimeLimitedEventsConfig.GetQuestData(info.Data.guid);
        var end = window?.EndTime.DateTime ?? now;
        return PayloadFor(info.Quest, window?.StartTime.DateTime ?? now, end, end > now ? end - now : TimeSpan.Zero);
    }

    static EventPayloadData PayloadFor(Quest quest, DateTime start, DateTime end, TimeSpan left) => new()
    {
        name = quest.description,
        startTime = start,
        endTime = end,
        timeLeft = left,
        goal = quest.targetProgress,
        progress = quest.currentProgress,
    };
}
