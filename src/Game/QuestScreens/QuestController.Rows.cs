
/*
 * Fills a newly created tab from a QuestData snapshot. FillQuestUI drops the old tab, loads the
 * row templates, creates separators and rows in the order of its calls, then opens the tab and
 * plans its next rebuild. Rows of quests and streaks pass through the two CreateQuest overloads,
 * which record them in _uiEntries so that closing or clearing the tab can reach them; event rows
 * and locked rows are not recorded there. A row gets its template and its layout by
 * QuestLayoutType, so InitLayoutData has to run before the first row is made.
 */
namespace Purlpaws;

// The rows of the quest tab, from top to bottom.
public sealed partial class QuestController
{
    /// <summary>With this many general quests the tab appears at once: sliding it in would stutter.</summary>
    const int TooManyToSlide = 5;

    /// <summary>
    /// Runs parallel to _layoutDataUris: the template at an index belongs to the layout at the same
    /// index, and may be null.
    /// </summary>
    List<Template?> _initedLayoutData = [];

    public List<QuestLayoutData> _layoutDataUris { get; init; } = [];

    /// <summary>How the rows of a kind are made; null for a kind without rows.</summary>
    public QuestLayoutData? GetLayoutForType(QuestLayoutType layoutType) =>
        _layoutDataUris.Find(layout => layout.questType == layoutType);

    /// <summary>The template of a kind's rows; null if it has none.</summary>
    public Template? GetInitedLayout(QuestLayoutType layoutType) =>
        _initedLayoutData.ElementAtOrDefault(_layoutDataUris.FindIndex(layout => layout.questType == layoutType));

    void InitLayoutData() =>
        _initedLayoutData = _layoutDataUris.ConvertAll(static it => Helpers.GetPrefab(it.baseLayout));

    /// <param name="count">How many locked rows there may be.</param>
    void FillQuestUI(QuestData data, int count)
    {
        // Also sets _ui to null, so if no new tab can be created below, IsQuestUIAlive is false
        // and no rebuild is planned.
        ClearAllQuests();
        if (Helpers.CreateInstance<QuestUI>(Footprint.Quest) is not { } ui) return;
        _ui = ui;
        // Equal only when Init found no general quests. The notice then takes one of the four
        // places, leaving 3 for locked rows; one general quest also leaves 3, and four leave 0.
        if (count == inActivecount)
        {
            ui.SetNoQuest(isRoadDone: data.inActiveQuests.Count == 0);
            count--;
        }

        InitLayoutData();
        TryCreateFwQuest();
        TryCreateGfQuest();
        TryCreateMcQuest();
        CreateSeasonalRows(ui, data);
        foreach (var streak in data.activeStreaks) CreateStreakRows(ui, streak);
        if (data.dailyQuests.Count > 0 && Timed is { } timed) ui.CreateDailySeparator(timed.NextDailyResetTime);
        foreach (var daily in data.dailyQuests) CreateQuest(daily, QuestLayoutType.NonRegular);

        if (data.dailyQuests.Count + data.announceQuests.Count + data.seasonalQuests.Count > 0)
            ui.CreateRegularQuestsSeparator();
        // Sorting also drops social quests, which Init counts among the general ones; they get
        // their rows separately below.
        var quests = SortGeneralQuests(data.generalQuests);
        foreach (var quest in quests)
        {
            bool isParty = quest.questType == QuestType.VisitMapEvent;
            CreateQuest(quest, isParty ? QuestLayoutType.Party : QuestLayoutType.Regular);
        }
        if (PhotoHelpers.BoothIsReady)
            foreach (var social in data.socialQuests) CreateQuest(social, QuestLayoutType.Regular);
        CreateLockedRows(ui, data.inActiveQuests, count);

        if (quests.Count >= TooManyToSlide) ui.SetAnim();
        // Not only once it has slid in: its first rows come into view on the way.
        ui.onCellBecomeVisible = QuestCellOnBecomeVisible;
        // The callback passes its own tab, so that OnTabOpened can ignore one that has been
        // replaced meanwhile.
        ui.Activate(() => OnTabOpened(ui));
        if (returnsToAchievements) ui.AchievementOnClick();
        returnsToAchievements = false;
        PlanLiveUpdate(data);
    }

    void TryCreateFwQuest()
    {
        if (!SocialHubUIController.IsHutLocked)
            TryCreateEventRow(QuestLayoutType.FashionWeek, FashionWeekQuestCellLayout.Week?.End);
    }

    void TryCreateGfQuest()
    {
        if (Core.GetOrDefault<GoldenFishesController>() is { IsMeParticipatedInActiveEvent: true } fishes)
            TryCreateEventRow(QuestLayoutType.GoldenFish, fishes.ActiveGoldenFishes?.End);
    }

    /// <param name="end">By the server's clock; null if no such event runs.</param>
    void TryCreateEventRow(QuestLayoutType kind, DateTime? end)
    {
        // The server's time is compared only once the clock is synced; until then the event has no
        // row.
        if (end == null || !UnbiasedTime.Synced || end < UnbiasedTime.ServerTime) return;
        if (_ui?.FillNewQuest(null, GetInitedLayout(kind), GetLayoutForType(kind), false, false) is not { } row) return;
        row.onAutoDestroy = () =>
        {
            // Cleared first, so that one row asks for only one rebuild.
            row.onAutoDestroy = null;
            ForceUpdate();
        };
    }

    /// <summary>Adds the rows of seasonal quests, the latest first.</summary>
    void CreateSeasonalRows(QuestUI ui, QuestData data)
    {
        if (data.announceQuests.Count > 0) ui.CreateUpcomingSeparator();
        // Called as a static method because List's own Reverse would turn the caller's list round
        // in place.
        foreach (var quest in Enumerable.Reverse(data.announceQuests)) Create(quest, QuestLayoutType.Upcoming);
        foreach (var quest in Enumerable.Reverse(data.seasonalQuests)) Create(quest, QuestLayoutType.Seasonal);

        void Create(Quest quest, QuestLayoutType plain) => CreateQuest(quest,
            SeasonalQuestCellLayout.HasOwnLook(quest) ? QuestLayoutType.SeasonalSpecial : plain);
    }

    void CreateStreakRows(QuestUI ui, Streak streak)
    {
        // A finished macro streak gets no separator either, unless it also has a micro part.
        if (streak is { isMicro: false, macroState: MacroStreakState.Completed or MacroStreakState.Collected }) return;
        if (WinStreakSettings.GetStreakData(streak.Id) is not { } settings) return;
        ui.CreateWinStreakSeparator(settings._endTime.DateTime);
        if (streak.isMicro) CreateQuest(streak, 0, isMicro: true, QuestLayoutType.Streak);
        // A streak can have both parts: its micro row comes first with progress 0, then one row
        // for each stage not yet consumed.
        if (streak is not { isMacro: true, macroState: not MacroStreakState.Completed }) return;
        foreach (var stage in settings.streakRange.Where(stage => !streak.IsConsumed(streak.Id, stage.progress)))
            CreateQuest(streak, stage.progress, isMicro: false, QuestLayoutType.Streak);
    }

    /// <summary>Patterns and garments take turns: of two of a kind in a row, only the first is shown.</summary>
    void CreateLockedRows(QuestUI ui, OrderedDictionary<int, List<Quest>> upcoming, int count)
    {
        const QuestLayoutType kind = QuestLayoutType.Regular;
        var lastType = QuestType.Unspecified;
        foreach (var (level, quests) in upcoming)
        {
            // The filter is lazy and reads lastType anew for each quest, across levels too. With
            // count 3, pattern, pattern, garment at one level and garment, pattern at the next
            // give pattern, garment, pattern. Turning the filtered quests into a list first would
            // let both leading patterns through.
            foreach (var quest in quests.Where(quest => quest.questType != lastType))
            {
                // Tested before it is lowered, so 3 allows three rows, and zero or less allows
                // none.
                if (count-- <= 0) return;
                ui.FillInActiveQuest(level, quest, GetInitedLayout(kind), GetLayoutForType(kind));
                lastType = quest.questType;
            }
        }
    }

    void CreateQuest(Quest quest, QuestLayoutType kind)
    {
        var row = _ui?.FillNewQuest(quest, GetInitedLayout(kind), GetLayoutForType(kind),
            PlayerSave.Quests.newQuestsGUIDs.Contains(quest.guid), IsPartyReady(quest));
        // Recorded even if no row was made, so users of the entry must check cellUI.
        _uiEntries.Add(new(quest.guid, row));
    }

    void CreateQuest(Streak streak, int progress, bool isMicro, QuestLayoutType kind)
    {
        var row = _ui?.FillNewQuest(streak, progress, isMicro, GetInitedLayout(kind), GetLayoutForType(kind),
            IsNew(streak, progress, isMicro), isMet: false);
        // Stages of one streak share its Id; the progress tells their entries apart.
        _uiEntries.Add(new(streak.Id, row, progress));
    }
}
