using System.Collections.Frozen;

namespace Purlpaws;

// The keys and names that the rest of the game and analytics have agreed on.
public static partial class AnalyticHelper
{
    /// <summary>The keys whose values reach the sinks as JSON texts.</summary>
    public static readonly FrozenSet<string> serializeableGroups =
    [
        "standardData", "locationData", "userstatsData", "balancesData", "abtestData", "eventData", "transactionData",
        "rewardData", "boardData", "netgemsData", "ftueData", "achievementData", "closenessData", "tutorialData",
        "screenData", "scoreData", "spendData", "collectData", "clothesData", "levelData",
    ];

    // The end of a level.
    public const string LEVEL_NUMBER = "level_number";
    public const string TIME_SCALE_KEY = "time_scale";

    // A change of the inventory.
    public const string ITEM_KEY = "item";
    public const string ITEM_COUNT_KEY = "count";
    public const string PACKAGE_GUID_KEY = "packageGuid";
    public const string PACKAGE_COUNT_KEY = "packageCount";
    public const string PACKAGE_NAME_PARAM = "packageName";
    public const string LOCATION_TYPE_PARAM = "location_type";
    public const string LOCATION_NAME_EVENT = "locationName";

    /// <summary>The source of a reward.</summary>
    public const string EVENT_ID_KEY = "event_id";

    /// <summary>The change is no event of its own: it goes into <see cref="rewardCollectGroupData"/>.</summary>
    public const string IS_REWARD_KEY = "is_reward";

    /// <summary>The change is not reported.</summary>
    public const string IS_SKIP_KEY = "is_skip";

    // Groups that the caller has built.
    public const string SPEND_GROUP_DATA_KEY = "spendGroupData";
    public const string TRANSACTION_DATA_KEY = "transactionGroupData";
    public const string EXTRA_GROUP_DATA_KEY = "extra_group_data";

    // The fashion contest, the golden fishes and the live events.
    public const string FW_ID_PARAM_NAME = "fw_id";
    public const string FW_RANK_PARAM_NAME = "rank";
    public const string FW_SCORE_PARAM_NAME = "score";
    public const string FW_OF_PARAM_NAME = "of";
    public const string FW_LOOK_PARAM_NAME = "look";
    public const string GF_PARAM_NAME = "gf_id";
    public const string GF_SCORE_PARAM_NAME = "score";
    public const string GF_RANK_PARAM_NAME = "rank";
    public const string MONTHLY_COLLECTION_ID = "mc_id";
    public const string REWARDS_CALENDAR_ID = "rewards_calendar_id";

    // Quests.
    public const string RESULT_NAME_PARAM = "resultName";
    public const string QUEST_TYPE_PARAM = "questType";
    public const string QUEST_NAME_GROUP_DATA_NAME = "questNameData";

    // Groups that loggers add themselves.
    public const string INVENTORY_SPEND_GROUP_DATA_NAME = "spendData";
    public const string INVENTORY_COLLECT_GROUP_DATA_NAME = "collectData";
    public const string TRANSACTION_GROUP_DATA_NAME = "transactionData";
    public const string CLOSENESS_GROUP_DATA_NAME = "closenessData";
    public const string TUTORIAL_GROUP_DATA_NAME = "tutorialData";
    public const string EVENT_GROUP_DATA_NAME = "eventData";

    // The sources of rewards.
    public const string DAILY_REWARD = "daily_reward";
    public const string SURVEY_REWARD = "survey_reward";
    public const string GOLDEN_FISH_REWARD = "golden_fish_reward";
    public const string WIN_STREAK_REWARD = "win_streak_reward";
    public const string FW_REWARDS = "fw_rewards";
    public const string FW_VOTING_REWARD = "fw_voting_reward";
    public const string START_BALANCE = "start_balance";
    public const string MC_REWARD = "mc_reward";
    public const string REWARDS_CALENDAR = "rewards_calendar";
}
