using System.Collections;
using System.Runtime.CompilerServices;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// Knows how achievements are made of quests: a master counts its parts, and so many parts done is its level. It also
/// queues each completed part for its popup. Until it is ready, every answer is null, 0 or empty.
/// </summary>
public sealed partial class AchievementManager : SingleCoreController
{
    public const string ICON_URL_KEY = "icon_url";

    QuestManager? _manager;

    public bool isReady => _manager != null;

    internal static QuestProgressData? Saved => PlayerSave.Find()?.questProgressData;

    public List<Quest> GetAchievements() => _manager?.GetListOfQuestsWithType(QuestType.Achievement) ?? [];

    /// <summary>The achievement that a quest is a part of; null if it belongs to none.</summary>
    public Quest? GetMasterAchievement(Quest quest) => GetAchievements().Find(master => LevelOf(quest, master) > 0);

    public Quest? GetMasterAchievement(string questGuid) =>
        Find(questGuid) is { } quest ? GetMasterAchievement(quest) : null;

    /// <summary>The level that a part completes, from 1; 0 if it is not among the master's.</summary>
    public static int LevelOf(Quest part, Quest master) =>
        master.Children.FindIndex(child => child?.guid == part.guid) + 1;

    public int GetAchievementLevel(Quest master) => IsMaster(master) ? master.currentProgress : 0;

    public int GetAchievementLevel(string questGuid) => Find(questGuid) is { } master ? GetAchievementLevel(master) : 0;

    /// <summary>The part that is worked on at that level; the last one once all are done.</summary>
    public Quest? GetAchievementPart(Quest master, int level) =>
        IsMaster(master) && master.Children is [_, ..] parts ? parts[Math.Clamp(level, 0, parts.Count - 1)] : null;

    public Quest? GetAchievementPart(string questGuid, int level) =>
        Find(questGuid) is { } master ? GetAchievementPart(master, level) : null;

    public Quest? GetAchievementPart(Quest master) => GetAchievementPart(master, master.currentProgress);

    public Quest? GetAchievementPart(string questGuid) =>
        Find(questGuid) is { } master ? GetAchievementPart(master) : null;

    public int GetAchievementCurrentProgress(Quest master) => CurrentPart(master)?.currentProgress ?? 0;

    public int GetAchievementCurrentProgress(string questGuid) =>
        Find(questGuid) is { } master ? GetAchievementCurrentProgress(master) : 0;

    public int GetAchievementTargetProgress(Quest master) => CurrentPart(master)?.targetProgress ?? 0;

    public int GetAchievementTargetProgress(string questGuid) =>
        Find(questGuid) is { } master ? GetAchievementTargetProgress(master) : 0;

    public int GetAchievementCurrentProgressPercent(Quest master) => CurrentPart(master)?.progressPercent ?? 0;

    public List<ItemReward> GetPartItemRewards(Quest master) => GetAchievementPart(master)?.GetItemRewards() ?? [];

    protected override void OnRegister() => StartRoutine(GetReady());

    protected override void OnUnregister() => _manager?.eventBus.onQuestCompleted -= RecordCompleted;

    IEnumerator GetReady()
    {
        yield return Helpers.WaitForSubsystemCor<QuestManager>();
        yield return Helpers.WaitForSubsystemCor<QuestEventBus>();
        _manager = Core.Get<QuestManager>();
        GameLogger.Quests.Info("AchievementManager is ready");
        _manager?.eventBus.onQuestCompleted += RecordCompleted;

        yield return Helpers.WaitForSubsystemCor<Resolver>(static resolver => resolver.IsDownloadRequiredContent);
        SetupDebug();
    }

    /// <summary>Completed quests complete again at every start; a part is queued only the first time.</summary>
    static void RecordCompleted(Quest quest)
    {
        if (quest.questType != QuestType.AchievementPart || Saved is not { } saved) return;
        if (saved.completedAchievements.Contains(quest.guid) || saved.consumedAchievements.Contains(quest.guid)) return;
        saved.completedAchievements.Add(quest.guid);
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: true);
    }

    /// <summary>
    /// Removes a part of an achievement from the queue for good. The caller pays it, and then saves both.
    /// </summary>
    internal static void Consume(string partGuid)
    {
        if (Saved is { } saved && saved.completedAchievements.Remove(partGuid))
            saved.consumedAchievements.Add(partGuid);
    }

    Quest? CurrentPart(Quest master, [CallerMemberName] string caller = "") =>
        IsMaster(master, caller) ? GetAchievementPart(master) : null;

    Quest? Find(string questGuid, [CallerMemberName] string caller = "")
    {
        var quest = _manager?.GetQuest(questGuid);
        if (isReady && quest == null) GameLogger.Quests.Error("[{0}] [{1}] could not find quest", caller, questGuid);
        return quest;
    }

    bool IsMaster(Quest quest, [CallerMemberName] string caller = "")
    {
        if (!isReady) return false;
        if (quest.questType == QuestType.Achievement) return true;
        GameLogger.Quests.Error("[{0}] [{1}] is not an achievement quest!", caller, quest.description);
        return false;
    }
}
