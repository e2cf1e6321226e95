namespace Purlpaws;

/// <summary>The chests on the map, at most one a level.</summary>
public sealed partial class LevelsExtraRewardsConfig
{
    public sealed class LevelsExtraRewards
    {
        public List<LevelExtraReward> rewardsList = [];
    }

    public record struct LevelExtraReward
    {
        public string id;
        public int level;
        public int quantity;
        public string rewardItem;
    }
}

/// <summary>What certain levels give besides.</summary>
public sealed partial class MilestoneRewardsConfig
{
    public sealed class MilestoneRewardsData
    {
        /// <summary>In the order of their levels.</summary>
        public List<MilestoneReward> rewards = [];
    }

    public sealed partial class MilestoneReward
    {
        public string id = "";
        public int level;

        /// <summary>The first one stands for all.</summary>
        public List<MilestoneRewardItem> rewardItems = [];
    }

    public sealed class MilestoneRewardItem
    {
        public string itemGuid = "";
        public int quantity;
    }

    public sealed record GrantedRewardItem(Item item, int quantity, InventoryItem inventoryItem);
}
