using static Purlpaws.TimeLimitedEventsConfig;

namespace Purlpaws;

// A seasonal quest is announced, runs, and is then complete or overdue, as its window in the schedule says.
public sealed partial class TimeLimitedEventsController
{
    /// <param name="Data">The very record of the save.</param>
    public sealed record SeasonalQuestInfo(SeasonalQuestData Data, Quest Quest);

    const int MostAside = 24;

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
            .Where(static info => info.Data.lastUIAppearance != default || EventNews.HasRoom)
            .Select(static info => info.Quest).Where(static quest => quest.RewardsAreReady()),
    ];

    /// <summary>The player has been reminded.</summary>
    public void UpdateAppearanceTime(Quest quest)
    {
        if (quest.state != Quest.State.Active || GetSeazonalQuestInfo(quest.guid) is not { } info) return;
        if (info.Data.lastUIAppearance == default) EventNews.Tell();
        info.Data.lastUIAppearance = UnbiasedTime.Now;
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    /// <summary>The first overdue quest that earns a compensation. Those that earn none are dropped.</summary>
    public bool HaveOverdueSeasonalQuest(out Quest? quest)
    {
        quest = null;
        foreach (var overdue in GetSeasonalQuestsWithState(SeasonalQuestsState.Overdue))
        {
            if (overdue.progressPercent >= MIN_COMPENSATION_PERCENT) quest ??= overdue;
            else RemoveOverdueTimedEvent(overdue);
        }
        return quest != null;
    }

    public void RemoveOverdueTimedEvent(Quest quest)
    {
        if (GetSeazonalQuestInfo(quest.guid) is { } info)
        {
            // A player who was paid can't go on with the quest, even if its time isn't over after all.
            if (quest.progressPercent >= MIN_COMPENSATION_PERCENT) info.Data.state = SeasonalQuestsState.Complete;
            PutAside(info);
        }
        SaveSeasonalEvents();
    }

    IEnumerable<SeasonalQuestInfo> SeasonalsIn(SeasonalQuestsState state) =>
        _seazonalQuests.Where(info => info.Data.state == state);

    void LoadSeasonalQuests()
    {
        _seazonalQuests.Clear();
        foreach (var record in Saved.seasonalQuests ??= [])
        {
            if (Manager.GetQuest(record.guid) is { } quest)
                _seazonalQuests.Add(new SeasonalQuestInfo(record, quest));
            else if (!Helpers.EditorFastMode)
                GameLogger.Error("Can't find quest with guid {0}", record.guid);
        }
        // Once all are listed: one that completes at once has the list saved.
        foreach (var quest in GetSeasonalQuestsWithState(SeasonalQuestsState.Active))
            QuestEnabled(quest, firstTime: false);
    }

    void SaveSeasonalEvents()
    {
        // What this game doesn't know stays for the newer one that does.
        var unknown = Saved.seasonalQuests?.FindAll(record => Manager.GetQuest(record.guid) == null) ?? [];
        Saved.seasonalQuests = [.. _seazonalQuests.Select(static info => info.Data), .. unknown];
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
        foreach (var info in _seazonalQuests.ToList())
        {
            var state = info.Data.state;
            var next = NextState(info.Data, WindowOf(info.Data, now), now);
            if (next == state) continue;

            hasChanges = true;
            if (next != null) info.Data.state = next.Value;
            else PutAside(info);

            if (state == SeasonalQuestsState.Active) QuestTimeEnded(info.Quest);
            if (next != SeasonalQuestsState.Active) continue;
            // An overdue one goes on: the date was ahead.
            if (state == SeasonalQuestsState.Overdue) QuestEnabled(info.Quest, firstTime: false);
            else QuestEnabledFirstTime(info.Quest);
        }
    }

    /// <summary>The state that follows now, one step at a time; null for a quest that leaves the list.</summary>
    static SeasonalQuestsState? NextState(SeasonalQuestData listed, TimeLimitedEventData? window, DateTime now)
    {
        if (window == null)
        {
            bool isToCome = listed.round is { } round && now < round.DateTime;
            return !isToCome && listed.state is SeasonalQuestsState.Active or SeasonalQuestsState.Overdue
                ? SeasonalQuestsState.Overdue : null;
        }
        if (NeedsNewerGame(window)) return null;
        return listed.state switch
        {
            SeasonalQuestsState.Announce when now > window.StartTime.DateTime => SeasonalQuestsState.Active,
            SeasonalQuestsState.Active when now > window.EndTime.DateTime => SeasonalQuestsState.Overdue,
            SeasonalQuestsState.Overdue when now < window.EndTime.DateTime => SeasonalQuestsState.Active,
            SeasonalQuestsState.Complete when now > window.EndTime.DateTime => null,
            _ => listed.state,
        };
    }

    void TryFindNewSeasonalEvents(ref bool hasChanges)
    {
        if (Helpers.EditorFastMode) return;
        var now = UnbiasedTime.Now;
        foreach (var window in TimeLimitedEventsConfig.Data.Data)
        {
            if (NeedsNewerGame(window) || SeasonalQuestsContainsQuest(window.QuestGuid)) continue;
            if (Manager.GetQuest(window.QuestGuid) is not { } quest)
            {
                GameLogger.Error("Can't find quest from events config with guid {0}", window.QuestGuid);
                continue;
            }

            bool isComing = now > window.AnounceTime.DateTime && now < window.StartTime.DateTime;
            bool isRunning = now > window.StartTime.DateTime && now < window.EndTime.DateTime;
            if (!isComing && !isRunning) continue;

            if (Saved.seasonalsAside.Find(left => left.guid == quest.guid && IsRound(left, window)) is { } known)
            {
                Saved.seasonalsAside.Remove(known);
                _seazonalQuests.Add(new SeasonalQuestInfo(known, quest));
                if (known.state == SeasonalQuestsState.Active) QuestEnabled(quest, firstTime: false);
                hasChanges = true;
                continue;
            }
            if (!Manager.DailyCanBeSwitchedOn(quest)) continue;

            var state = isComing ? SeasonalQuestsState.Announce : SeasonalQuestsState.Active;
            var listed = new SeasonalQuestData { state = state, guid = quest.guid, round = window.StartTime };
            _seazonalQuests.Add(new SeasonalQuestInfo(listed, quest));
            if (isRunning) QuestEnabledFirstTime(quest);
            hasChanges = true;
        }
    }

    void PutAside(SeasonalQuestInfo info)
    {
        _seazonalQuests.Remove(info);
        Saved.seasonalsAside.Add(info.Data);
        if (Saved.seasonalsAside.Count > MostAside) Saved.seasonalsAside.RemoveAt(0);
    }

    /// <summary>
    /// The dates of a listed quest. Null if it is no longer scheduled, or if the schedule has next year's dates
    /// already: the player was away for months.
    /// </summary>
    static TimeLimitedEventData? WindowOf(SeasonalQuestData listed, DateTime now)
    {
        if (GetQuestData(listed.guid) is not { } window) return null;
        if (now >= window.AnounceTime.DateTime || now >= window.StartTime.DateTime) listed.round ??= window.StartTime;
        return IsRound(listed, window) ? window : null;
    }

    /// <summary>A newer document may have moved its start by some days.</summary>
    static bool IsRound(SeasonalQuestData listed, TimeLimitedEventData window) =>
        listed.round?.DateTime is { } start && start <= window.EndTime.DateTime
        && (start >= window.AnounceTime.DateTime || start >= window.StartTime.DateTime);

    static bool NeedsNewerGame(TimeLimitedEventData window) =>
        !string.IsNullOrEmpty(window.minClientVersion) && VersionHelpers.IsAppVersionLowerThan(window.minClientVersion);
}
