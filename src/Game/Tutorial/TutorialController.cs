/*
 * Matches quests with lessons and follows each entry between waiting and given. Setup hooks the
 * quests and passes active ones to OnTutorialQuestEnable, which calls Give or parks the entry in
 * postponed until OnFrame finds a fitting screen. When a screen closes, its entries move from
 * given back to postponed, and they leave that list for good once their quest is no longer active.
 * Loading content can replace the quest objects, so the hooks are dropped before a release and
 * Setup has to run again after the load.
 */
using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Binds one lesson to its quest.</summary>
public sealed class TutorialControllerEntry
{
    public required string tutorialQuestName { get; init; }
    public required string guid { get; init; }
    public required string tutorialEntryURI { get; init; }

    /// <summary>The lesson has been started, and its quest has not been disabled since.</summary>
    public bool enabled { get; set; }

    /// <summary>The screens on which the lesson is given, by their <see cref="SceneName"/>.</summary>
    public required IReadOnlyList<string> Scenes { get; init; }
}

/// <summary>
/// Starts a lesson when its quest is active and its screen is open, and takes it away when the screen closes. One that
/// was cut short comes again at the next visit.
/// </summary>
public sealed partial class TutorialController : SingleCoreController, ILessons
{
    public const string TUTORIAL_TARGET_SCORE_GUID = "8ca863ea-26ca-46e8-96b4-a1b9f57ad5b6";
    public const string TUTORIAL_SELECT_LEVEL_GUID = QuestManager.SelectLevelQuest;
    public const string TUTORIAL_PLAY_BUTTON_GUID = "5e1bd50a-be34-4dc6-ac6c-39c2193a56c2";
    public const string TUTORIAL_SELECT_CAT_GUID = "0ad4f857-dd37-4bfd-8ed5-0ebd5d7e82d6";
    public const string TUTORIAL_SECOND_KNITTING_GUID = "7d7a0752-313d-4e56-a29f-704c55a970ae";

    /// <summary>A lesson that was started during this visit to that screen; it may be over.</summary>
    sealed record Given(TutorialControllerEntry Entry, PseudoScene Screen, BaseTutorialEntry? Lesson);

    /// <summary>
    /// The very objects that were hooked, kept because the quest manager may return other objects
    /// for the same GUIDs later, and the handlers must come off the old ones.
    /// </summary>
    readonly List<Quest> subscribedQuests = new();

    /// <summary>Lessons that wait for one of their screens to open. Their quests may be over by then.</summary>
    readonly List<TutorialControllerEntry> postponed = new();

    /// <summary>
    /// A record stays until its screen closes, even when its lesson is over or could not be made,
    /// because OnFrame needs it to queue the entry again.
    /// </summary>
    readonly List<Given> given = new();

    /// <summary>Off while quests are completed on the player's behalf.</summary>
    public bool enableTutorial { get; set; } = true;

    public List<TutorialControllerEntry> entries { get; init; } = [];

    public string guidChooseCat { get; init; } = TUTORIAL_SELECT_CAT_GUID;

    public static bool IsAnyTutorialShowing => ILesson.IsAnyShown;

    public bool AreGiven => TutorialSetup.GivesLessons;
    /// <summary>
    /// False as well when the entry was left out of the list at setup, not only when lessons are
    /// switched off.
    /// </summary>
    public bool StartWithPetChoice => HasLesson(TUTORIAL_SELECT_CAT_GUID);

    public bool HasLesson(string questGuid) => enableTutorial && entries.Exists(entry => entry.guid == questGuid);

    /// <summary>
    /// The quest's state is asked for again, since a postponed entry can outlast its quest.
    /// </summary>
    public bool HasLessonWaitingAt(string screen) =>
        enableTutorial && postponed.Exists(entry => entry.Scenes.Contains(screen)
            && Core.GetOrDefault<QuestManager>()?.GetQuest(entry.guid) is { state: Quest.State.Active });

    public void EndFirstHour()
    {
        TutorialHelper.CompleteFtue();
        TutorialHelper.RewardStartBalance();
    }

    /// <summary>Binds all entries anew: the quests may be other objects than before.</summary>
    public void Setup()
    {
        if (Core.GetOrDefault<QuestManager>() is not { } quests) return;
        // Without this, a second Setup would hook the same quest object twice.
        ReleaseQuests();
        foreach (var entry in entries.Where(static entry => !string.IsNullOrEmpty(entry.guid)))
        {
            if (quests.GetQuest(entry.guid) is not { } quest)
            {
                if (!Helpers.EditorFastMode)
                    GameLogger.Quests.Error("TutorailController: Can't find quest with guid {0}", entry.guid);
                continue;
            }
            if (quest.state == Quest.State.Completed) continue;
            // Quests that have not begun are hooked too: their onEnable starts the lesson later,
            // while those already active are handled at once below.
            subscribedQuests.Add(quest);
            quest.onEnable += SubscribeForQuest;
            quest.onDisable += UnSubscribeForQuest;
            if (quest.state == Quest.State.Active) OnTutorialQuestEnable(entry);
        }
        SetupKnitQuest();
    }

    public void OnTutorialQuestEnable(TutorialControllerEntry entry)
    {
        GameLogger.Quests.Info("OnTutorialQuestEnable: {0} enableTutorial({1}), entry.enabled({2})",
            entry.guid, enableTutorial, entry.enabled);
        // Taken out first, so that the entry is in the list at most once when it is added again
        // below.
        postponed.Remove(entry);
        if (!enableTutorial) return;
        // Only a living lesson blocks a new one. If the earlier one is over and the quest is
        // enabled again during the same visit, the lesson is given again and the entry has two
        // records.
        bool exists = given.Exists(it => it.Entry == entry && it.Lesson.IsAlive());
        if (entry.guid == guidChooseCat)
            GameLogger.Quests.Info("OnTutorialQuestEnable: select cat entry, _chooseCatExists = {0}", exists);
        if (exists) return;
        if (OpenScreenOf(entry) is { } screen) Give(entry, screen);
        else postponed.Add(entry);
    }

    protected override void OnRegister()
    {
        Core.Register<ILessons>(this);
        StartRoutine(Init());
    }

    protected override void OnUnregister() => Core.Unregister<ILessons>(this);

    protected override void OnEnable() => this.WaitForSubsystem<DLCEventBus>(content =>
    {
        content.onContentLoadComplete += OnContentLoadComplete;
        content.onContentLoadFailure += OnContentLoadFailure;
        content.onBeforeLoadedContentRelease += OnBeforeLoadedContentRelease;
    });

    protected override void OnDisable()
    {
        if (Core.GetOrDefault<DLCEventBus>() is { } content)
        {
            content.onContentLoadComplete -= OnContentLoadComplete;
            content.onContentLoadFailure -= OnContentLoadFailure;
            content.onBeforeLoadedContentRelease -= OnBeforeLoadedContentRelease;
        }
        ReleaseQuests();
    }

    protected override void OnFrame()
    {
        // Runs backwards, so that removing a record doesn't shift those still to be visited.
        for (int i = given.Count - 1; i >= 0; i--)
        {
            var (entry, screen, lesson) = given[i];
            if (screen.Node.Active) continue;
            given.RemoveAt(i);
            lesson.Alive()?.Node.Destroy();
            // Two records of one entry may close together, but it must wait only once.
            if (!postponed.Contains(entry)) postponed.Add(entry);
        }
        // Each turn takes one entry out, and as its screen was just found open,
        // OnTutorialQuestEnable doesn't queue it again, so the loop ends. An entry whose quest
        // isn't active is simply dropped; the quest's onEnable can bring it back.
        while (NextDue() is { } due)
        {
            postponed.Remove(due);
            if (Core.GetOrDefault<QuestManager>()?.GetQuest(due.guid) is { state: Quest.State.Active })
                OnTutorialQuestEnable(due);
        }
    }

    IEnumerator Init()
    {
        // Read once at the start: if lessons are off at this moment, the quests are bound only
        // when a later content event calls Setup.
        if (!enableTutorial) yield break;
        yield return Helpers.WaitForSubsystemCor<QuestManager>(static quests => quests.isInitialised);
        Setup();
    }

    TutorialControllerEntry? NextDue() => postponed.Find(static entry => OpenScreenOf(entry) != null);

    /// <summary>
    /// Returns the first of the entry's screens, in their listed order, that is both open and
    /// ready. During a transition no screen counts as open, so the entry waits for a later frame.
    /// </summary>
    static PseudoScene? OpenScreenOf(TutorialControllerEntry entry)
    {
        if (Core.GetOrDefault<SceneManager>() is not { IsInTransition: false } screens) return null;
        for (int i = 0; i < entry.Scenes.Count; i++)
        {
            if (screens.SceneByName(entry.Scenes[i]) is not { Node.Active: true } screen) continue;
            // Until a level has started, the quests of the level before it are still active.
            bool isReady = screen is Game
                ? Core.GetOrDefault<SessionAssistant>() is { isPlaying: true }
                : screens.IsSceneFullyLoaded;
            if (isReady) return screen;
        }
        return null;
    }

    void Give(TutorialControllerEntry entry, PseudoScene screen)
    {
        entry.enabled = true;
        string uri = ABHelper.GetSplitLevelTutorialUri(AbRule.LevelsV2, entry.tutorialEntryURI);
        var lesson = Templates.Exists(uri) ? Helpers.CreateInstance<BaseTutorialEntry>(uri) : null;
        // Recorded before the lesson runs and even if it is null, so that the entry is queued
        // again after the screen has closed.
        given.Add(new Given(entry, screen, lesson));
        if (lesson == null)
        {
            GameLogger.Quests.Error("The lesson {0} has no template {1}", entry.tutorialQuestName, uri);
            // The first level would wait for its pet for ever.
            if (entry.guid == guidChooseCat && screen is Game level) level._waitForTutorial = false;
            return;
        }
        (lesson.questGuid, lesson.tutorialName) = (entry.guid, entry.tutorialQuestName);
        // Hooked before Execute, so that events raised while it runs are logged too. The logger
        // reads tutorialName, which is why the name is set first.
        lesson.onTutorialStart += LogAnalyticStartTutorial;
        lesson.onTutorialComplete += LogAnalyticComppleteTutorial;
        lesson.Execute();
        GameLogger.Quests.Info("Execute tutorial entry {0}", entry.tutorialQuestName);
    }

    void SubscribeForQuest(Quest quest)
    {
        if (quest.state == Quest.State.Active && EntryOf(quest) is { } entry) OnTutorialQuestEnable(entry);
    }

    /// <summary>
    /// Removes the lesson but leaves its record in given. When the screen closes, OnFrame queues
    /// the entry, then drops it if the quest still isn't active.
    /// </summary>
    void UnSubscribeForQuest(Quest quest)
    {
        if (EntryOf(quest) is not { } entry) return;
        entry.enabled = false;
        foreach (var it in given)
            if (it.Entry == entry) it.Lesson.Alive()?.Node.Destroy();
    }

    TutorialControllerEntry? EntryOf(Quest quest) => entries.Find(entry => entry.guid == quest.guid);

    /// <summary>
    /// Touches only the hooks: lessons on screen and waiting entries stay as they are.
    /// </summary>
    void ReleaseQuests()
    {
        foreach (var quest in subscribedQuests)
        {
            quest.onEnable -= SubscribeForQuest;
            quest.onDisable -= UnSubscribeForQuest;
        }
        subscribedQuests.Clear();
    }

    void OnContentLoadComplete(Domain domain, ContentLocation loc, List<string> guids)
    {
        // Quest content that arrives before the saved data is synchronized binds nothing here; the
        // first binding is left to Init.
        if (domain == Domain.Quests && Core.GetOrDefault<SaveGameAssistant>() is { IsPersistedDataSynchronized: true })
            Setup();
    }

    /// <summary>
    /// A failed load binds anew as well, because the hooks may have been dropped before the
    /// release, and without them a quest that starts later would bring no lesson.
    /// </summary>
    void OnContentLoadFailure(Domain domain, ContentLocation loc, List<string> guids) =>
        OnContentLoadComplete(domain, loc, guids);

    void OnBeforeLoadedContentRelease(Domain domain, ContentLocation loc, List<string> guids)
    {
        if (domain == Domain.Quests) ReleaseQuests();
    }

    static void LogAnalyticStartTutorial(BaseTutorialEntry tutorialEntry) =>
        GetTutorialAnalytics()?.LogPlayerBeginTutorialStep(tutorialEntry);

    static void LogAnalyticComppleteTutorial(BaseTutorialEntry tutorialEntry)
    {
        // Unhooks itself, so that the end is logged once per lesson even if the event is raised
        // again.
        tutorialEntry.onTutorialComplete -= LogAnalyticComppleteTutorial;
        GetTutorialAnalytics()?.LogPlayerEndTutorialStep(tutorialEntry);
    }

    static ITutorialAnalyticsLogger? GetTutorialAnalytics()
    {
        var logger = Core.GetOrDefault<ITutorialAnalyticsLogger>();
        if (logger == null) EngineLog.Error("Tutorial analytics is missing!");
        return logger;
    }
}
