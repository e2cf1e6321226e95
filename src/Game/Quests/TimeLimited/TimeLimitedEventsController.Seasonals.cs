/*
 * Keeps the seasonal quests in step with their windows in the schedule. LoadSeasonalQuests pairs
 * each saved record with its quest in _seazonalQuests, the list that the other methods work on.
 * SolveSeasonalQuests first moves the listed quests on through NextState, then adds quests whose
 * window has opened, and saves once if either step changed something. SaveSeasonalEvents replaces
 * the saved list with the records in _seazonalQuests, so loading has to come before it, or an
 * empty list would wipe what was saved.
 */
using static Purlpaws.TimeLimitedEventsConfig;

namespace Purlpaws;

// A seasonal quest is announced, runs, and is then complete or overdue, as its window in the schedule says.
public sealed partial class TimeLimitedEventsController
{
    /// <param name="Data">The very record of the save.</param>
    public sealed record SeasonalQuestInfo(SeasonalQuestData Data, Quest Quest);

    readonly List<SeasonalQuestInfo> _seazonalQuests = [];

    public List<Quest> GetSeasonalQuestsWithState(SeasonalQuestsState state) =>
        [.. SeasonalsIn(state).Select(static info => info.Quest)];

    public List<Quest> GetAnnouncingSeasonalEvents() => GetSeasonalQuestsWithState(SeasonalQuestsState.Announce);

    public bool SeasonalQuestsContainsQuest(string guid) => GetSeazonalQuestInfo(guid) != null;

    public SeasonalQuestInfo? GetSeazonalQuestInfo(string guid) => _seazonalQuests.Find(info => info.Data.guid == guid);

    public void SetSeasonalQuestState(Quest quest, SeasonalQuestsState state)
    {
        if (GetSeazonalQuestInfo(quest.guid) is not { } info) return;
        info.Data.state = state;
        SaveSeasonalEvents();
    }

    public void SetSeasonalQuestAnnounced(Quest quest) => SetSeasonalQuestState(quest, SeasonalQuestsState.Announce);

    /// <summary>The running quests that the player has not been reminded of for a day.</summary>
    public List<Quest> GetReadyForAnnounce() =>
    [
        .. SeasonalsIn(SeasonalQuestsState.Active)
            .Where(static info => (UnbiasedTime.Now - info.Data.lastUIAppearance).Days >= 1)
            .Select(static info => info.Quest).Where(static quest => quest.RewardsAreReady()),
    ];

    /// <summary>The player has been reminded.</summary>
    public void UpdateAppearanceTime(Quest quest)
    {
        if (quest.state != Quest.State.Active || GetSeazonalQuestInfo(quest.guid) is not { } info) return;
        // The record is shared with the save, so setting the field is enough here.
        // GetReadyForAnnounce counts whole days from this moment: after 23 hours Days is 0 and the
        // quest is left out, after 25 it is 1.
        info.Data.lastUIAppearance = UnbiasedTime.Now;
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    /// <summary>The first overdue quest that earns a compensation. Those that earn none are dropped.</summary>
    public bool HaveOverdueSeasonalQuest(out Quest? quest)
    {
        quest = null;
        // Walks through a copy, as RemoveOverdueTimedEvent shrinks _seazonalQuests. The loop goes
        // on after a match, to drop the others that earn nothing; further matches stay listed for
        // a later call.
        foreach (var overdue in GetSeasonalQuestsWithState(SeasonalQuestsState.Overdue))
        {
            if (overdue.progressPercent >= MIN_COMPENSATION_PERCENT) quest ??= overdue;
            else RemoveOverdueTimedEvent(overdue);
        }
        return quest != null;
    }

    public void RemoveOverdueTimedEvent(Quest quest)
    {
        if (GetSeazonalQuestInfo(quest.guid) is { } info) _seazonalQuests.Remove(info);
        SaveSeasonalEvents();
    }

    IEnumerable<SeasonalQuestInfo> SeasonalsIn(SeasonalQuestsState state) =>
        _seazonalQuests.Where(info => info.Data.state == state);

    void LoadSeasonalQuests()
    {
        _seazonalQuests.Clear();
        foreach (var record in Saved.seasonalQuests ??= [])
        {
            // A record whose quest is unknown stays out of the list, so the next
            // SaveSeasonalEvents leaves it out of the save as well.
            if (Manager.GetQuest(record.guid) is { } quest)
            {
                _seazonalQuests.Add(new SeasonalQuestInfo(record, quest));
                if (record.state == SeasonalQuestsState.Active) QuestEnabled(quest, firstTime: false);
            }
            else if (!Helpers.EditorFastMode)
            {
                GameLogger.Error("Can't find quest with guid {0}", record.guid);
            }
        }
    }

    void SaveSeasonalEvents()
    {
        Saved.seasonalQuests = _seazonalQuests.ConvertAll(static info => info.Data);
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    void SolveSeasonalQuests()
    {
        if (SeasonalsLocked) return;
        bool hasChanges = false;
        UpdateActiveSeasonalEventsStatus(ref hasChanges);
        TryFindNewSeasonalEvents(ref hasChanges);
        if (hasChanges) SaveSeasonalEvents();
    }

    void UpdateActiveSeasonalEventsStatus(ref bool hasChanges)
    {
        var now = UnbiasedTime.Now;
        // Copied, because quests without a next state are removed from the list inside the loop.
        foreach (var info in _seazonalQuests.ToList())
        {
            var state = info.Data.state;
            var next = NextState(state, GetQuestData(info.Data.guid), now);
            if (next == state) continue;

            hasChanges = true;
            if (next != null) info.Data.state = next.Value;
            else _seazonalQuests.Remove(info);

            // Here state is still the old one, while the record has already changed, so code
            // reached from these calls finds the new state.
            if (state == SeasonalQuestsState.Active) QuestTimeEnded(info.Quest);
            else if (next == SeasonalQuestsState.Active) QuestEnabledFirstTime(info.Quest);
        }
    }

    /// <summary>One step at a time; null for a quest that leaves the list.</summary>
    /// <param name="window">Null if the quest has been taken off the schedule.</param>
    static SeasonalQuestsState? NextState(SeasonalQuestsState state, TimeLimitedEventData? window, DateTime now)
    {
        bool hasProgressToPay = state is SeasonalQuestsState.Active or SeasonalQuestsState.Overdue;
        // A quest with progress to pay must not vanish with its window: an active one becomes
        // overdue, while an announced or completed one leaves the list.
        if (window == null || IsLaterRound(window, now)) return hasProgressToPay ? SeasonalQuestsState.Overdue : null;
        if (NeedsNewerGame(window)) return null;
        // The limits are strict, and a late call doesn't skip a state: with a window from day 10
        // to day 20 and now at day 25, an announced quest becomes active, and overdue only on the
        // next call. An overdue quest matches no case and stays until RemoveOverdueTimedEvent.
        return state switch
        {
            SeasonalQuestsState.Announce when now > window.StartTime.DateTime => SeasonalQuestsState.Active,
            SeasonalQuestsState.Active when now > window.EndTime.DateTime => SeasonalQuestsState.Overdue,
            SeasonalQuestsState.Complete when now > window.EndTime.DateTime => null,
            _ => state,
        };
    }

    void TryFindNewSeasonalEvents(ref bool hasChanges)
    {
        if (Helpers.EditorFastMode) return;
        var now = UnbiasedTime.Now;
        foreach (var window in TimeLimitedEventsConfig.Data.Data)
        {
            // A completed quest stays listed until its window ends, and this check keeps it from
            // being started a second time in the same window.
            if (NeedsNewerGame(window) || SeasonalQuestsContainsQuest(window.QuestGuid)) continue;
            if (Manager.GetQuest(window.QuestGuid) is not { } quest)
            {
                GameLogger.Error("Can't find quest from events config with guid {0}", window.QuestGuid);
                continue;
            }
            if (!Manager.DailyCanBeSwitchedOn(quest)) continue;

            bool isComing = now > window.AnounceTime.DateTime && now < window.StartTime.DateTime;
            bool isRunning = now > window.StartTime.DateTime && now < window.EndTime.DateTime;
            if (!isComing && !isRunning) continue;

            var state = isComing ? SeasonalQuestsState.Announce : SeasonalQuestsState.Active;
            // Listed before it is enabled, so that a lookup by guid during QuestEnabledFirstTime
            // finds it.
            _seazonalQuests.Add(new SeasonalQuestInfo(new() { state = state, guid = quest.guid }, quest));
            if (isRunning) QuestEnabledFirstTime(quest);
            hasChanges = true;
        }
    }

    /// <summary>Not even announced yet: after months away, the schedule holds a quest's window of next year.</summary>
    static bool IsLaterRound(TimeLimitedEventData window, DateTime now) =>
        now < window.AnounceTime.DateTime && now < window.StartTime.DateTime;

    static bool NeedsNewerGame(TimeLimitedEventData window) =>
        !string.IsNullOrEmpty(window.minClientVersion) && VersionHelpers.IsAppVersionLowerThan(window.minClientVersion);
}
