using System.Globalization;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// One task for the player, and what it pays: a record of the quest document. A record may lack any of its lists;
/// <see cref="EnableConditions"/> and its like read such a list as empty.
/// </summary>
public sealed partial class Quest : IDBItem
{
    public enum State
    {
        None = 0,
        Active = 1,
        Completed = 2,
        Failed = 3,
    }

    // Keys of the payload.
    public const string BlocksTransitionFromKey = "blocksTransitionFrom";
    public const string KnitLevelkey = "knitLevel";
    public const string ToKnittingKey = "toKnitting";
    public const string TitleKey = "title_key";
    public const string PayloadDailyKey = "daily_index";
    public const string PayloadSeasonalKey = "seasonal_index";
    public const string PayloadLocalizedNameKey = "localized_name_key";
    public const string PAYLOAD_KNIT_INDEX = "knitIndex";

    public string guid { get; set; } = "";
    public string name = "";

    /// <summary>A code name for logs and analytics, by which a party's quests also find each other. Players never read
    /// it.</summary>
    public string description = "";

    /// <summary>The quest's name in the keys of its texts: "quest/{label}/story_start".</summary>
    public string label = "";

    public QuestType questType;
    public QuestDifficultyType difficultyType;

    /// <summary>
    /// When all of these are met, the quest becomes active. An empty list is met at once, a missing one never.
    /// </summary>
    public List<ICondition>? enableConditions = [];

    /// <summary>When all of these are met, and there is at least one, an active quest goes back to waiting.</summary>
    public List<ICondition>? disableConditions = [];

    /// <summary>When their progress adds up to their targets, the quest is completed.</summary>
    public List<ICondition>? successConditions = [];

    /// <summary>When all of these are met, and there is at least one, the quest fails.</summary>
    public List<ICondition>? failureConditions = [];

    /// <summary>
    /// When all of these are met, and there is at least one, a completed or failed quest starts over.
    /// </summary>
    public List<ICondition>? repeatConditions = [];

    public List<IReward>? rewards;

    /// <summary>
    /// If false, only the <see cref="minRequiredSuccessConditions"/> most advanced success conditions count.
    /// </summary>
    public bool requireFullCompletion = true;

    public int minRequiredSuccessConditions;

    /// <summary>GUIDs of quests. A condition that has completed one of them doesn't count for this quest.</summary>
    public List<string>? overlappers = [];

    public bool showInDebugPanel;
    public bool showInQuestsUI;

    /// <summary>Further texts that other subsystems read, by key.</summary>
    public Dictionary<string, string>? payload = [];

    /// <summary>The quest begins afresh whenever the quests are loaded, unless it is finished.</summary>
    public bool resetChildrenOnActivation;

    public bool resetOnRepeat;
    public bool resetOnDisable;

    /// <summary>Whether analytics hear of starts and ends; a cheat that ends many at once switches it off.</summary>
    public static bool ReportsEnabled { get; set; } = true;

    public State state { get; set; }

    public IReadOnlyList<ICondition> EnableConditions => OrEmpty(enableConditions);
    public IReadOnlyList<ICondition> SuccessConditions => OrEmpty(successConditions);
    public IReadOnlyList<IReward> Rewards => OrEmpty(rewards);

    /// <summary>A text of the payload; null if it lacks the key.</summary>
    public string? PayloadText(string key) => payload?.GetValueOrDefault(key);

    /// <summary>A whole number of the payload; null if there is none under the key.</summary>
    public int? PayloadNumber(string key) =>
        int.TryParse(PayloadText(key), CultureInfo.InvariantCulture, out int number) ? number : null;

    public void AddReward(IReward reward) => (rewards ??= []).Add(reward);

    public List<ItemReward> GetItemRewards() => [.. Rewards.OfType<ItemReward>()];

    public List<RandomReward> GetRandomRewards() => [.. Rewards.OfType<RandomReward>()];

    public CompensationReward? GetCompensationReward() => Rewards.OfType<CompensationReward>().FirstOrDefault();

    /// <summary>
    /// All rewards are ready. Every one is asked, because a random reward makes its choice when it is asked.
    /// </summary>
    public bool RewardsAreReady() => Rewards.Count(static reward => !reward.RewardIsReady) == 0;

    static IReadOnlyList<T> OrEmpty<T>(IReadOnlyList<T>? list) => list ?? [];
}
