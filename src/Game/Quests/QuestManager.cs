/*
 * Answers lookups in the quest database and turns quest events into saved progress. OnRegister
 * attaches the handlers, publishes the event bus through Core and starts Load, which waits for the
 * synced time, downloaded content, inventory and save data, in that order, before it restores the
 * progress and announces that the manager is ready. After that, a progress update puts the quest's
 * guid on the saved list of recent updates, and a disabled, completed or failed quest is taken off
 * it.
 */
using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Starts the quests once the player's profile is there, and saves their progress from then on.</summary>
public sealed partial class QuestManager : SingleCoreController
{
    public QuestEventBus eventBus { get; } = new();

    /// <summary>The template that has the <see cref="QuestFootprint"/>.</summary>
    public string questFootprint { get; init; } = QuestFootprint.Path;

    /// <summary>
    /// Set after LoadProgress has returned and before QuestManagerReady, so whoever handles that
    /// event already reads true.
    /// </summary>
    public bool isInitialised { get; private set; }

    /// <summary>The database's own list, in its order.</summary>
    public List<Quest> quests
    {
        get
        {
            if (Database is { } database) return database.dataList;
            // Without a database each read gives a fresh empty list, so the filters below find
            // nothing instead of failing.
            GameLogger.Quests.Info("!!!!!! Fail to get QuestDB !!!!!");
            return [];
        }
    }

    static QuestDB? Database => Core.GetOrDefault<QuestDBLoader>()?.dataBase;

    static QuestProgressData? Saved => PlayerSave.Find()?.questProgressData;

    public static QuestType InferQuestType(Quest quest) => quest.questType;

    public Quest? GetQuest(string? guid) => Database?.GetQuest(guid);

    /// <summary>
    /// An empty text is refused first, as it would match a quest that has no description. Of
    /// several equal descriptions, the first in the list wins.
    /// </summary>
    public Quest? GetQuestWithDescription(string? description) =>
        string.IsNullOrEmpty(description) ? null : Database?.dataList.Find(quest => quest.description == description);

    public List<Quest> GetListOfQuestsWithState(Quest.State state) => quests.FindAll(quest => quest.state == state);
    public List<Quest> GetListOfActiveQuests() => GetListOfQuestsWithState(Quest.State.Active);
    public List<Quest> GetListOfCompletedQuests() => GetListOfQuestsWithState(Quest.State.Completed);
    public List<Quest> GetListOfFailedQuests() => GetListOfQuestsWithState(Quest.State.Failed);

    public List<Quest> GetListOfQuestsWithType(QuestType type) => quests.FindAll(quest => quest.questType == type);

    protected override void OnRegister()
    {
        // Attached before the bus is registered, so that an event from whoever finds it through
        // Core already reaches these handlers.
        eventBus.onQuestProgressUpdate += OnQuestProgressUpdate;
        eventBus.onQuestDisabled += RemoveFromRecentlyUpdated;
        eventBus.onQuestCompleted += OnQuestEnded;
        eventBus.onQuestFailed += OnQuestEnded;
        eventBus.onQuestRepeat += SaveProgress;
        Core.Register(eventBus);
        Node.KeepAcrossScenes();
        EventReflection.Setup();
        StartRoutine(Load());
    }

    protected override void OnUnregister()
    {
        // If another bus has taken the place of this one in Core, it stays registered.
        if (Core.GetOrDefault<QuestEventBus>() == eventBus) Core.Unregister(eventBus);
    }

    IEnumerator Load()
    {
        while (!UnbiasedTime.Synced) yield return null;
        yield return Helpers.WaitForSubsystemCor<Resolver>(static resolver => resolver.IsDownloadRequiredContent);
        yield return Helpers.WaitForSubsystemCor<Inventory>(static inventory => inventory.initialized);
        yield return Helpers.WaitForSubsystemCor<SaveGameAssistant>(static saves => saves.IsPersistedDataSynchronized);

        // Quests wait for special events, and dailies are switched by them, long before the map is first opened.
        Core.RegisterIfNotExist(new MapEventBus());
        LoadProgress(initial: true);
        isInitialised = true;
        eventBus.QuestManagerReady();
        DebugPanel.AddDelegate("Dump completed quests", "Progress", DumpCompletedQuests);
    }

    void OnQuestProgressUpdate(Quest quest)
    {
        AddQuestGuidToRecentlyUpdatedList(quest.questType, quest.guid);
        SaveProgress(quest);
    }

    /// <summary>The last update came while it was active, and a forced end may have brought none at all.</summary>
    void OnQuestEnded(Quest quest)
    {
        RemoveFromRecentlyUpdated(quest);
        SaveProgress(quest);
    }

    void RemoveFromRecentlyUpdated(Quest quest) => RemoveQuestGuidFromRecentlyUpdatedList(quest.guid);

    /// <summary>Analytics reports the progress of the quests in this list with its next event.</summary>
    public static void AddQuestGuidToRecentlyUpdatedList(QuestType type, string guid)
    {
        // Only these four types are listed, and each guid once: a daily quest that is updated
        // three times has one entry, a KnitCloth quest none.
        if (type is QuestType.VisitMapEvent or QuestType.Daily or QuestType.Seasonal or QuestType.General
            && Saved?.recentlyUpdatedQuestGuids is { } updated && !updated.Contains(guid))
            updated.Add(guid);
    }

    public static void RemoveQuestGuidFromRecentlyUpdatedList(string guid) =>
        Saved?.recentlyUpdatedQuestGuids.Remove(guid);

    void DumpCompletedQuests() => GameLogger.Quests.Info("List of completed quests:\n{0}",
        string.Join('\n', GetListOfCompletedQuests().Select(static quest => $"{quest.guid} | {quest.description}")));
}
