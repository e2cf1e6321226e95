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

    /// <summary>Its code for logs and analytics; no player reads it.</summary>
    public string description = "";

    /// <summary>Stands in the keys of its texts: "quest/{label}/story_start".</summary>
    public string label = "";

    public QuestType questType;
    public QuestDifficultyType difficultyType;

    /// <summary>All met: it becomes active. With an empty list at once, without one never.</summary>
    public List<ICondition>? enableConditions = [];

    /// <summary>All met, and at least one: an active quest goes back to waiting.</summary>
    public List<ICondition>? disableConditions = [];

    /// <summary>Their progress adds up to their targets: it completes.</summary>
    public List<ICondition>? successConditions = [];

    /// <summary>All met, and at least one: it fails.</summary>
    public List<ICondition>? failureConditions = [];

    /// <summary>All met, and at least one: a completed or failed quest starts over.</summary>
    public List<ICondition>? repeatConditions = [];

    public List<IReward>? rewards;

    /// <summary>If not, only the <see cref="minRequiredSuccessConditions"/> most advanced conditions count.</summary>
    public bool requireFullCompletion = true;

    public int minRequiredSuccessConditions;

    /// <summary>GUIDs of quests: what one of them has been completed with is not asked for again here.</summary>
    public List<string>? overlappers = [];

    public bool showInDebugPanel;
    public bool showInQuestsUI;

    /// <summary>Texts for other subsystems.</summary>
    public Dictionary<string, string>? payload = [];

    /// <summary>Unless it is finished, it begins afresh at each start of the game.</summary>
    public bool resetChildrenOnActivation;

    public bool resetOnRepeat;
    public bool resetOnDisable;

    /// <summary>Whether analytics hear of starts and ends; a cheat that ends many at once switches it off.</summary>
    public static bool ReportsEnabled { get; set; } = true;

    public State state { get; set; }

    public IReadOnlyList<ICondition> EnableConditions => OrEmpty(enableConditions);
    public IReadOnlyList<ICondition> SuccessConditions => OrEmpty(successConditions);
    public IReadOnlyList<IReward> Rewards => OrEmpty(rewards);

    /// <summary>Null if the payload lacks the key.</summary>
    public string? PayloadText(string key) => payload?.GetValueOrDefault(key);

    /// <summary>Null if the payload has no whole number under the key.</summary>
    public int? PayloadNumber(string key) =>
        int.TryParse(PayloadText(key), CultureInfo.InvariantCulture, out int number) ? number : null;

    public void AddReward(IReward reward) => (rewards ??= []).Add(reward);

    public List<ItemReward> GetItemRewards() => [.. Rewards.OfType<ItemReward>()];

    public List<RandomReward> GetRandomRewards() => [.. Rewards.OfType<RandomReward>()];

    public CompensationReward? GetCompensationReward() => Rewards.OfType<CompensationReward>().FirstOrDefault();

    /// <summary>Asks every reward, for a random one makes its choice when it is asked.</summary>
    public bool RewardsAreReady() => Rewards.Count(static reward => !reward.RewardIsReady) == 0;

    static IReadOnlyList<T> OrEmpty<T>(IReadOnlyList<T>? list) => list ?? [];
}
