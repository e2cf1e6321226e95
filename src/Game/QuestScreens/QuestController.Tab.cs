using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

// The quest tab opens, closes, and answers presses. It is built anew each time, and whenever its content runs out.
public sealed partial class QuestController
{
    /// <summary>Locked quests fill the tab up to this many rows, those of general quests included.</summary>
    const int inActivecount = 4;

    /// <summary>A quest is worth a locked row if it opens within this many levels.</summary>
    const int LevelsAhead = 20;

    /// <summary>The clock has to be past a deadline, not just at it.</summary>
    const float PastDeadline = 0.1f;

    /// <summary>One row of the open tab.</summary>
    /// <param name="targetProgress">The wins of a streak's stage; 0 for a quest.</param>
    public sealed record QuestUIEntry(string guid, QuestCellLayout? cellUI, int targetProgress = 0);

    /// <summary>What the tab lists.</summary>
    public sealed record QuestData
    {
        public List<Quest> announceQuests { get; init; } = [];
        public List<Quest> seasonalQuests { get; init; } = [];
        public List<Streak> activeStreaks { get; init; } = [];
        public List<Quest> dailyQuests { get; init; } = [];
        public List<Quest> generalQuests { get; init; } = [];
        public List<Quest> socialQuests { get; init; } = [];

        /// <summary>Locked quests by the level at which they open.</summary>
        public OrderedDictionary<int, List<Quest>> inActiveQuests { get; init; } = [];
    }

    QuestUI? _ui;
    List<QuestUIEntry> _uiEntries = [];
    Routine? opening, _liveUpdateRoutine;

    /// <summary>The tab had to be built anew while the player was looking at the achievements.</summary>
    bool returnsToAchievements;

    /// <summary>The tab has finished opening.</summary>
    public bool createdUI { get; private set; }

    public bool IsQuestUIAlive => _ui.IsAlive();

    public void Preload() => Art.Preload(QuestUI.Scenery).Forget();

    public void Enable(bool withUI, bool checkCompleted)
    {
        _uiEntries = [];
        var routine = StartRoutine(Init(withUI, checkCompleted));
        if (withUI) opening = routine;
    }

    /// <param name="action">Called when the tab has gone; never if none is open.</param>
    public void Disable(Action? action)
    {
        // A tab that still waits for content would open over whatever comes next.
        opening?.Stop();
        if (_ui.Alive() is not { } ui) return;
        foreach (var row in _uiEntries) row.cellUI.Alive()?.StopViewLoading();
        (_ui, createdUI) = (null, false);
        ui.HideAndDestroy(action);
        onQuestUIDestroyed.SafeInvoke();
    }

    /// <summary>Builds the tab anew, if it is open.</summary>
    public void ForceUpdate()
    {
        if (!IsQuestUIAlive) return;
        if (createdPopup)
        {
            // A new tab would take the back key from the popup in front of it.
            this.WaitFor(() => !createdPopup, ForceUpdate);
            return;
        }
        returnsToAchievements = _ui!.ShowsAchievements;
        ClearAllQuests();
        Enable(withUI: true, checkCompleted: false);
    }

    public void SubscribeUi()
    {
        if (_ui.Alive() is not { } ui) return;
        (ui.onCellClick, ui.onFashionWeekClick) = (QuestCellOnClick, FWClick);
        ui.onMonthlyCollectionClick = OnMonthlyCollectionClick;
        ui.onMonthlyCollectionInfoClick = OnMonthlyCollectionInfoClick;
        ui.onMonthlyCollectionTimerEnd = OnMonthlyCollectionTimerEnd;
    }

    /// <summary>
    /// Stops listening to the rows, so that no second one can be pressed while a popup is on its way.
    /// </summary>
    public void UnsubscribeUi()
    {
        if (_ui.Alive() is not { } ui) return;
        (ui.onCellClick, ui.onFashionWeekClick) = (null, null);
        ui.onMonthlyCollectionClick = ui.onMonthlyCollectionInfoClick = ui.onMonthlyCollectionTimerEnd = null;
    }

    /// <summary>The garments and patterns that the next levels bring, by <see cref="GarmentWay.Level"/>.</summary>
    public OrderedDictionary<int, List<Quest>> CheckQuests()
    {
        int current = userProfile.persistedData.importantData.currentLevel;
        return new(questManager.GetListOfQuestsWithState(Quest.State.None)
            .Where(static quest => quest.showInQuestsUI
                && quest.questType is QuestType.KnitCloth or QuestType.AcquirePattern
                && WayOf(quest) is not { HasPattern: true })
            .GroupBy(static quest => WayOf(quest)?.Level ?? 0)
            .Where(level => level.Key >= current && level.Key <= current + LevelsAhead)
            .Select(static level => KeyValuePair.Create(level.Key, level.ToList())));
    }

    /// <summary>
    /// Parties first: those that are ready, then the others, each from the latest to the earliest. General quests
    /// follow, and other quests are left out.
    /// </summary>
    public List<Quest> SortGeneralQuests(List<Quest> quests) =>
    [
        .. quests.Where(static quest => quest.questType == QuestType.VisitMapEvent).OrderByDescending(IsPartyReady)
            .ThenByDescending(party => LinkedQuest(party)?.EnableConditions
                .OfType<ConditionCurrentLevelNumber>().FirstOrDefault()?.levelNumber),
        .. quests.Where(static quest => quest.questType == QuestType.General),
    ];

    IEnumerator Init(bool withUI, bool checkCompleted)
    {
        while (Core.GetOrDefault<QuestManager>() is not { isInitialised: true }
            || Core.GetOrDefault<Resolver>() is not { IsDownloadRequiredContent: true }) yield return null;

        if (withUI)
        {
            // A streak that has just ended may not have been noticed yet.
            if (Streaks is { isReady: true } streaks) streaks.CheckStatus();
            var active = questManager.GetListOfActiveQuests();
            var general = active.FindAll(static quest =>
                quest is { showInQuestsUI: true, questType: not (QuestType.Daily or QuestType.Seasonal) });
            int count = inActivecount - general.Count;
            FillQuestUI(new QuestData
            {
                announceQuests = Timed?.GetAnnouncingSeasonalEvents() ?? [],
                seasonalQuests = Timed?.GetSeasonalQuestsWithState(SeasonalQuestsState.Active) ?? [],
                activeStreaks = Streaks?.ActiveStreaks ?? [],
                dailyQuests = [.. Timed?.ActiveDailies.Values.OfType<Quest>() ?? []],
                generalQuests = general,
                socialQuests = active.FindAll(static quest => quest.questType == QuestType.SocialPromotion),
                inActiveQuests = count > 0 ? CheckQuests() : [],
            }, count);
        }
        if (checkCompleted) CheckCompletedQuests(afterPurchase: false);
    }

    static GarmentWay? WayOf(Quest quest) => GarmentWay.Find(GetRewardFromQuest(quest)?.guid);

    void OnTabOpened(QuestUI ui)
    {
        if (ui != _ui) return;
        SubscribeUi();
        ui.onCloseUIClick = QuestCloseOnClick;
        ui.onStartQuestClick = StartQuestOnClick;
        ui.SetCloseButton();
        createdUI = true;
        onQuestUICreated.SafeInvoke();
    }

    /// <summary>
    /// Plans when the tab is built anew: when the dailies change, when a seasonal quest is announced, starts or ends,
    /// or when a streak ends.
    /// </summary>
    void PlanLiveUpdate(QuestData data)
    {
        var now = UnbiasedTime.Now;
        var moments = TimeLimitedEventsConfig.Data.Data.Select(window =>
            data.announceQuests.Exists(quest => quest.guid == window.QuestGuid) ? window.StartTime.DateTime
            : data.seasonalQuests.Exists(quest => quest.guid == window.QuestGuid) ? window.EndTime.DateTime
            : window.AnounceTime.DateTime).Where(moment => moment > now).ToList();
        if (data.dailyQuests.Count > 0 && Timed is { } timed) moments.Add(timed.NextDailyResetTime);
        moments.AddRange(data.activeStreaks.Select(static streak => streak.TimeLeft)
            .Where(static left => left > TimeSpan.Zero).Select(left => now.Later(left)));
        if (moments.Count == 0) return;
        _liveUpdateRoutine?.Stop();
        _liveUpdateRoutine = StartRoutine(LiveUpdate(moments.Min()));
    }

    IEnumerator LiveUpdate(DateTime time)
    {
        // By the clock itself, which goes on while the computer sleeps.
        var due = time.AddSeconds(PastDeadline);
        while (UnbiasedTime.Now < due) yield return null;
        Timed?.ForceUpdate();
        yield return null;
        _liveUpdateRoutine = null;
        ForceUpdate();
    }

    void ClearAllQuests()
    {
        if (_ui.Alive() is { } ui)
        {
            UnsubscribeUi();
            (ui.onStartQuestClick, ui.onCellBecomeVisible, ui.onCloseUIClick) = (null, null, null);
            ui.HideAndDestroy();
        }
        (_ui, createdUI) = (null, false);
        foreach (var row in _uiEntries) row.cellUI.Alive()?.Node.Destroy();
        _uiEntries.Clear();
    }

    void QuestCellOnClick(QuestCellData data)
    {
        if (questManager.GetQuest(data.guid) is { } quest) OnQuestClick(quest);
        if (Streaks?.GetStreak(data.guid) != null) OnStreakClick(data);
    }

    void OnQuestClick(Quest quest)
    {
        if (Timed?.GetAnnouncingSeasonalEvents().Contains(quest) == true) return;
        if (!QuestHelpers.IsQuestStateValid(quest.guid, Quest.State.Active))
        {
            GameLogger.Quests.Error(
                "Ignoring opening of QuestPopup of type {0}. Quest state is invalid", quest.questType);
            return;
        }
        onQuestIconClick.SafeInvoke(quest);
        HideQuestBadgeNewStatus(quest.guid);
        OpenRow(new QuestCellData(quest.guid));
    }

    void OnStreakClick(QuestCellData data)
    {
        HideStreakBadgeNewStatus(data);
        // Or the map would still announce the streak.
        StreakRecords.MarkAnnounced(data.guid);
        Save(force: false);
        OpenRow(data);
    }

    void OpenRow(QuestCellData data)
    {
        UnsubscribeUi();
        StartRoutine(OpenInTurn(data, Quest.State.Active, SubscribeUi));
        RefreshQuestBadgeStatus();
    }

    void QuestCloseOnClick() => onQuestUICloseClick.SafeInvoke();

    void FWClick() => onFashionWeekClick.SafeInvoke();
}
