/*
 * Keeps the quest part of the save document: the lists, counters and small entry types for quests,
 * achievements, streaks, random rewards and reward calendars. The members are mostly open fields
 * that callers change in place, so the rules lie in which collection an entry sits in rather than
 * in methods. PersistedData hands this part out for the Quest category, empties it together with
 * the other parts, and takes doubles out of six of its lists. Snapshot can copy it field by field
 * only while the classes held here stay sealed.
 */
using Purlpaws.RewardsCalendar.Models;

namespace Purlpaws.SaveData;

/// <summary>Steps of the first hour.</summary>
public enum FTUEStepType
{
    Level = 0,
    Knitting = 1,
    NameCat = 2,
    ScrollMap = 3,
}

/// <summary>
/// Each flag takes a bit of its own, so a second one would be 2 and a third 4.
/// </summary>
[Flags]
public enum QuestFlags
{
    None = 0,
    MapScroll = 1,
}

/// <summary>Quests, achievements and streaks.</summary>
public sealed class QuestProgressData : BaseSaveData<QuestProgressData>
{
    public bool FTUECompleted;
    public FTUEStepType currentFTUEStep;
    public QuestFlags questFlags;

    /// <summary>
    /// PersistedData.Validate keeps the first of equal GUIDs in the new, completed, active and
    /// consumed quests and in both achievement lists. The other lists here are not checked, so a
    /// GUID added to them twice stays twice.
    /// </summary>
    public List<string> newQuestsGUIDs = new();
    public List<string> completedQuestsGUIDs = new();
    public List<string> activeQuestsGUIDs = new();

    /// <summary>Quests whose reward has been collected.</summary>
    public List<string> consumedQuestsGUIDs = new();

    public List<string> recentlyUpdatedQuestGuids = new();
    public Dictionary<string, int> interimStreaks = new();
    public List<string> completedAchievements = new();
    public List<string> consumedAchievements = new();
    public List<string> shownReadyPartyQuests = new();
    public ProgressData questsProgressData = new();

    public DateTime lastDailyQuestsUpdate;
    public DailyQuestData? easyDailyQuest;
    public DailyQuestData? mediumDailyQuest;
    public DailyQuestData? hardDailyQuest;
    public List<SeasonalQuestData>? seasonalQuests;

    /// <summary>
    /// Rounds of seasonal quests that are over or to come. A machine with a wrong date may lead back into them.
    /// </summary>
    public List<SeasonalQuestData> seasonalsAside = new();

    public List<RandomRewardSaveEntry> randomRewards = new();

    /// <summary>See <see cref="PaidRewards"/>.</summary>
    public List<string> paidRewards = new();

    public List<UIStreakData> BadgeNewStreaks = new();
    public List<StreakData> NewStreaks = new();
    public List<StreakData> ActiveStreaks = new();

    /// <summary>The streaks that ran last. They are resumed if only the machine's date was wrong.</summary>
    public List<StreakData> endedStreaks = new();

    public List<StreakData> consumedStreaks = new();
    public RewardsCalendarData rewardsCalendarData = new();

    /// <summary>The first hour has come to the naming of the pet.</summary>
    public bool IsNamingDue() => this is { FTUECompleted: false, currentFTUEStep: FTUEStepType.ScrollMap };

    /// <summary>
    /// PersistedData.Clear relies on this to leave nothing of the old player, so a new field needs
    /// a line here too. Collections are emptied in place, and whoever holds one sees it become
    /// empty.
    /// </summary>
    public void Clear()
    {
        FTUECompleted = false;
        currentFTUEStep = FTUEStepType.Level;
        questFlags = QuestFlags.None;

        newQuestsGUIDs.Clear();
        completedQuestsGUIDs.Clear();
        activeQuestsGUIDs.Clear();
        consumedQuestsGUIDs.Clear();
        recentlyUpdatedQuestGuids.Clear();
        interimStreaks.Clear();
        completedAchievements.Clear();
        consumedAchievements.Clear();
        shownReadyPartyQuests.Clear();
        questsProgressData.Clear();

        lastDailyQuestsUpdate = default;
        easyDailyQuest = mediumDailyQuest = hardDailyQuest = null;
        // A list that was there stays as an empty one and a missing one stays null, so readers
        // must accept both.
        seasonalQuests?.Clear();
        seasonalsAside.Clear();
        randomRewards.Clear();
        paidRewards.Clear();

        BadgeNewStreaks.Clear();
        NewStreaks.Clear();
        ActiveStreaks.Clear();
        endedStreaks.Clear();
        consumedStreaks.Clear();
        rewardsCalendarData.Clear();
    }
}

/// <summary>
/// The entry does not know its difficulty; only the field that holds it, easy, medium or hard,
/// tells.
/// </summary>
public sealed class DailyQuestData
{
    public int index;
    public string guid = "";
    public int progress;
}

public enum SeasonalQuestsState
{
    Announce = 0,
    Active = 1,
    Complete = 2,
    Overdue = 3,
}

public sealed class SeasonalQuestData
{
    public SeasonalQuestsState state;
    public string guid = "";
    public int progress;
    public DateTime lastUIAppearance;

    /// <summary>When the quest's current round starts; null in older saves.</summary>
    public SerializableDateTime? round;
}

public enum RewardType
{
    None = 0,
    Pattern = 1,
    ColorCoil = 2,
    Coins = 3,
    Gems = 4,
}

/// <summary>A reward that was drawn for a quest, so that it isn't drawn again.</summary>
public sealed class RandomRewardSaveEntry
{
    public RewardType rewardType;
    public string itemGuid = "";
    public string questGuid = "";
    public int rewardNumber;

    /// <summary>
    /// Declaring the other constructor removes the implicit one; this one lets the serializer
    /// create an empty entry and then fill its fields.
    /// </summary>
    public RandomRewardSaveEntry() { }

    /// <summary>
    /// Both GUIDs are strings, the item's before the number and the quest's after it, so swapped
    /// arguments would compile unnoticed.
    /// </summary>
    public RandomRewardSaveEntry(RewardType rewardType, string itemGuid, int rewardNumber, string questGuid)
    {
        this.rewardType = rewardType;
        this.itemGuid = itemGuid;
        this.rewardNumber = rewardNumber;
        this.questGuid = questGuid;
    }
}

/// <summary>
/// Carries no stage of its own: whether a streak is new, active, ended or consumed follows from the
/// list that holds it.
/// </summary>
public sealed class StreakData
{
    public string streakName = "";
    public int progress;
}

public sealed class UIStreakData
{
    public string streakName = "";
    public int targetProgress;
    public bool isMicro;
}

public sealed class RewardsCalendarData
{
    public DateTime lastPresentationTime;
    public bool seenInfographic;

    /// <summary>The player's progress in each calendar, by the calendar's id.</summary>
    public Dictionary<string, RewardsCalendarProgress> calendarsProgress = new();

    /// <summary>
    /// Gives null for a missing id and for a calendar without progress. Otherwise it is the stored
    /// object itself, so changes to it are changes to the save data.
    /// </summary>
    public RewardsCalendarProgress? GetCalendarProgress(string? calendarId) =>
        string.IsNullOrEmpty(calendarId) ? null : calendarsProgress.GetValueOrDefault(calendarId);

    public void SetCalendarProgress(RewardsCalendarProgress? progress)
    {
        // The condition covers a null progress as well as a null or empty id; each is logged and
        // nothing is stored. Otherwise the entry replaces an earlier one with the same id.
        if (string.IsNullOrEmpty(progress?.id)) EngineLog.Error("Can't save progress. Id is null");
        else calendarsProgress[progress.id] = progress;
    }

    public void UpdateLastPresentationDate(DateTime time) => lastPresentationTime = time;

    public void Clear()
    {
        lastPresentationTime = default;
        seenInfographic = false;
        calendarsProgress.Clear();
    }
}
