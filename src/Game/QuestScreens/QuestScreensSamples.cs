/*
 * Stages the quest tab and the progress note in chosen states, so that each can be looked at
 * without playing up to it. A sample pairs a footprint and a variant name with a method that first
 * brings the game to a state and then opens the screen. The rows are built from that state, so
 * levels, progress, schedules and streaks are set before the tab opens. ShowFilm and
 * ShowAchievements go on to act on the open tab.
 */
using Purlpaws.Quests;
using static Purlpaws.Tools.Quester;
using static Purlpaws.Tools.QuestStage;

namespace Purlpaws;

/// <summary>The quest tab with every kind of row, and the note about a quest's progress.</summary>
sealed class QuestScreensSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(Footprint.Quest, "", static () => ShowDay()),
        new(Footprint.Quest, "foot", static () => ShowFoot(ShowDay())),
        new(Footprint.Quest, "beginner", static () => Show(level: 7)),
        new(Footprint.Quest, "errands", static () => ShowFoot(Show(level: 33))),
        new(Footprint.Quest, "road-done", static () =>
        {
            FinishRoad();
            ShowFoot(OpenTab());
        }),
        new(Footprint.Quest, "party", static () => Show(level: 12)),
        new(Footprint.Quest, "party-ready", ShowReadyParty),
        new(Footprint.Quest, "seasons", ShowSeasons),
        new(Footprint.Quest, "seasons-plain", ShowPlainSeasons),
        new(Footprint.Quest, "streak", ShowStreak),
        new(Footprint.Quest, "events", ShowEvents),
        new(Footprint.Quest, "film", ShowFilm),
        new(Footprint.Quest, "achievements", ShowAchievements),
        new(Footprint.QuestProgressUpdateUI, "", ShowNote) { Seconds = 2.7 },
    ];

    static QuestUI Show(int level)
    {
        Reach(level);
        return OpenTab();
    }

    static QuestUI ShowDay()
    {
        Reach(21);
        // Multiplies before it divides, as these are whole numbers: with a target of 30, the first
        // three quests get 20, 10 and 0. A fourth would get a negative amount.
        foreach (var (index, daily) in Dailies.Index()) Advance(daily, daily.targetProgress * (2 - index) / 3);
        return OpenTab();
    }

    static void ShowFoot(QuestUI tab) => tab.Node.GetBelow<ScrollView>()!.VerticalPosition = 0;

    static void ShowReadyParty()
    {
        Reach(12);
        KnitPartyOutfit();
        OpenTab();
    }

    static void ShowSeasons()
    {
        Reach(21);
        Schedule(running: ["picnic", "lanterns"], announced: ["sea_yarn"]);
        Advance(Named("picnic"), 60);
        // SetupRewardText writes the name of a single thing but a number for several, so the
        // quantity is set before the tab builds its rows.
        Named("lanterns").GetItemRewards()[0].Item!.DefaultValue!.Quantity = 1;
        OpenTab();
    }

    static void ShowPlainSeasons()
    {
        Reach(21);
        // The key is taken out before the tab opens, so that the rows are built without it. Both
        // quests must have a payload.
        foreach (string name in new[] { "picnic", "sea_yarn" })
            Named(name).payload!.Remove(SeasonalQuestCellLayout.SeasonalNameInternalPayloadKey);
        Schedule(running: ["picnic"], announced: ["sea_yarn"]);
        OpenTab();
    }

    static void ShowStreak()
    {
        Reach(21);
        var streak = StartStreak();
        streak.SetProgress(2);
        Screens.RemoveQuestNewStatusIcon(streak.Id);
        OpenTab();
    }

    static void ShowEvents()
    {
        Angler.Join();
        StagedContest.Open();
        Show(level: 41);
    }

    static void ShowFilm()
    {
        const QuestLayoutType kind = QuestLayoutType.Rewarded;
        var tab = Show(level: 12);
        // Fetched as a daily quest before the next line changes its type; there must be at least
        // one.
        var quest = Screens.questManager.GetListOfQuestsWithType(QuestType.Daily)[0];
        quest.questType = QuestType.RewardedVideo;
        tab.FillNewQuest(quest, Screens.GetInitedLayout(kind), Screens.GetLayoutForType(kind), false, false)!
            .Node.MoveFirst();
    }

    static void ShowAchievements()
    {
        Reach(12);
        Advance(Named("green_paws.1"), 20);
        OpenTab();
        Tap("quest/tab/achievements");
    }

    static void ShowNote()
    {
        Reach(21);
        var note = Create<QuestProgressUpdate>(Footprint.QuestProgressUpdateUI);
        // Goes before TryShow, which needs the quest and picture set here. With a target of 20 the
        // bar fills from 1 to 10.
        note.Setup(Dailies[1], Dailies[1].targetProgress / 2, 1).Forget();
        note.TryShow();
    }
}
