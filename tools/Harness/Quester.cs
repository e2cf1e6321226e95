using static Purlpaws.TimeLimitedEventsConfig;
using static Purlpaws.Tools.QuestStage;

namespace Purlpaws.Tools;

/// <summary>The player's hand on the quest screens, and the calendar behind them.</summary>
public static class Quester
{
    public static QuestController Screens => Core.Get<QuestController>()!;
    public static List<Quest> Dailies => [.. Timed.ActiveDailies.Values.OfType<Quest>()];

    static TimeLimitedEventsController Timed => Core.Get<TimeLimitedEventsController>()!;

    public static void Advance(Quest quest, int to) => quest.SuccessConditions[0].currentProgress = to;

    /// <summary>The player has come to that level, and has done all that barred the way.</summary>
    public static void Reach(int level)
    {
        var profile = Core.Get<ProfileAssistant>()!;
        profile.AddLevel(level - profile.CurrentLevel);
        foreach (var knit in Screens.questManager.GetListOfQuestsWithType(QuestType.KnitCloth))
        {
            if (!(knit.PayloadNumber(Quest.KnitLevelkey) < level)) continue;
            Screens.questManager.GetQuestByItemReward(knit.KnitTriggers.First().itemGuid)!.ForceComplete();
            knit.ForceComplete();
        }
        if (!Timed.FeatureLocked) StepUntil(static () => Timed.IsInitialized);
    }

    /// <summary>The player has won all levels of the map, and done what the quest tab lists along the road.</summary>
    public static void FinishRoad()
    {
        Reach(MapVisit.LastLevel + 1);
        var done = Screens.questManager.GetListOfActiveQuests().FindAll(static quest =>
            quest is { showInQuestsUI: true, questType: not (QuestType.Daily or QuestType.Seasonal) });
        done.ForEach(static quest => quest.ForceComplete());
        PlayerSave.Quests.completedQuestsGUIDs.Clear();
    }

    public static QuestUI OpenTab()
    {
        var bar = Core.Get<UIBottomPanelManager>()!;
        StepUntil(() => !bar.IsButtonPressed && !Screens.SomethingShows);
        foreach (var tab in Nodes.All<BottomPanelButtonAnim>()) tab.Unlock();
        bar.GoToQuestTab();
        StepUntil(static () => Screens.createdUI);
        Play(0.3);
        return Nodes.First<QuestUI>()!;
    }

    /// <summary>
    /// Sets the dates of timed events: running ones began yesterday, announced ones begin tomorrow, and all end in a
    /// week.
    /// </summary>
    public static void Schedule(string[] running, string[] announced)
    {
        var now = UnbiasedTime.Now;
        Configuration.TimeLimitedEvents = new TimeLimitedEvents
        {
            Data = [.. running.Select(name => Window(name, -1)), .. announced.Select(name => Window(name, 1))],
        };
        Timed.UpdateStatus();

        TimeLimitedEventData Window(string name, int startsIn) => new()
        {
            QuestGuid = Named(name).guid,
            AnounceTime = new(now.AddDays(-2)), StartTime = new(now.AddDays(startsIn)), EndTime = new(now.AddDays(7)),
        };
    }

    /// <summary>
    /// Starts a streak in place of any that runs, with small gifts: 100 coins for 3 wins and 10 diamonds for 6.
    /// </summary>
    public static Streak StartStreak()
    {
        var streaks = Core.Get<WinStreaksController>()!;
        StepUntil(() => streaks.isReady);
        var settings = new WinStreakSettings.StreakData
        {
            streakName = "sample", microStreak = true, title = Text("title"), storyStart = Text("story"),
            _startTime = new(UnbiasedTime.ServerTime.AddDays(-1)), _endTime = new(UnbiasedTime.ServerTime.AddDays(5)),
            streakRange = [Stage(3, "item/coins", 100), Stage(6, "item/diamonds", 10)],
        };
        WinStreakSettings.Data.Collection = [settings];
        streaks.CheckStatus();
        return streaks.GetStreak(settings.streakName)!;

        static LocalizedString Text(string key) => new() { localizationKey = $"streak/unbroken_thread/{key}" };

        WinStreakSettings.StreakSettingsEntry Stage(int wins, string item, int quantity) => new()
        {
            progress = wins, rewardItem = Item(item).guid, quantity = quantity,
            title = Text($"title_{wins}"), storyStart = Text($"start_{wins}"), storyFinish = Text($"finish_{wins}"),
        };
    }

    public static void KnitPartyOutfit()
    {
        foreach (var garment in QuestController.GetRequredItemsForEvent(Named("lane_party")))
            Core.Get<Inventory>()!.eventBus.KnitItem(Outfitter.Give(garment.name));
    }
}
