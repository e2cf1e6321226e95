namespace Purlpaws;

/// <summary>
/// What certain levels pay once, on top of all else, when they are won: the milestones of the configuration, or else
/// of content/rewards/milestones.json. The win screen shows the way to the next one.
/// </summary>
public static partial class MilestoneRewardsConfig
{
    static MilestoneRewardsData? defaultData;

    static MilestoneRewardsConfig() => Statics.OnReset(static () => defaultData = null);

    public static MilestoneRewardsData Rewards => Configuration.MilestoneRewards ?? DefaultData;

    static MilestoneRewardsData DefaultData => defaultData ??= LevelRewardTables.ReadMilestones(new Tables());

    static MapProgressData? Progress => PlayerSave.Find()?.mapProgressData;

    public static MilestoneReward? GetRewardForLevel(int level) =>
        Rewards.rewards.Find(milestone => milestone.level == level);

    /// <summary>
    /// The first unclaimed one above that level. Those on the way whose garment the player owns are paid and claimed,
    /// so this changes the save: call it once a win.
    /// </summary>
    public static MilestoneReward? GetNextReward(int currentLevel)
    {
        if (Progress is not { } progress) return null;
        var inventory = Core.GetOrDefault<Inventory>();
        foreach (var milestone in Rewards.rewards)
        {
            if (milestone.level <= currentLevel || progress.WasMilestoneRewardClaimed(milestone.id)) continue;
            if (inventory == null || !IsPrimaryClothingAlreadyOwned(milestone, inventory)) return milestone;
            AutoClaimDuplicate(milestone, inventory, progress);
        }
        return null;
    }

    /// <summary>The last one below that level.</summary>
    public static MilestoneReward? GetPreviousMilestone(int currentLevel) => UpTo(currentLevel - 1).LastOrDefault();

    public static bool IsPrimaryClothingAlreadyOwned(MilestoneReward milestone, Inventory inventory) =>
        milestone.PrimaryDisplayItemGuid is { Length: > 0 } guid
        && Core.GetOrDefault<ItemDB>()?.GetItemSafe(guid) is { } item && IsClothing(item)
        && inventory.GetInventoryItemByBaseGUID(guid)?.quantity > 0;

    /// <summary>Writes the table into the local configuration. For developers.</summary>
    public static void SaveToConfiguration()
    {
        Configuration.MilestoneRewards = DefaultData;
        Configuration.SaveLocal();
    }

    /// <summary>Takes the configuration's milestones as the default for this run. For developers.</summary>
    public static void LoadFromConfiguration()
    {
        Configuration.Refresh();
        defaultData = Configuration.MilestoneRewards ?? defaultData;
    }

    static IEnumerable<MilestoneReward> UpTo(int level) =>
        Rewards.rewards.TakeWhile(milestone => milestone.level <= level);

    static bool IsClothing(Item item) => item.clothesType != ClothesType.NotClothes;

    public sealed class MilestoneRewardsData
    {
        /// <summary>The milestones, in the order of their levels.</summary>
        public List<MilestoneReward> rewards = [];
    }

    public sealed class MilestoneReward
    {
        /// <summary>The save notes the claim under this.</summary>
        public string id = "";

        public int level;
        public List<MilestoneRewardItem> rewardItems = [];

        /// <summary>The first item stands for all; empty if there is none.</summary>
        [System.Text.Json.Serialization.JsonIgnore]
        public string PrimaryDisplayItemGuid => rewardItems is [var first, ..] ? first.itemGuid : "";
    }

    public sealed class MilestoneRewardItem
    {
        public string itemGuid = "";
        public int quantity;
    }

    /// <param name="inventoryItem">The owned item that got the count.</param>
    public sealed record GrantedRewardItem(Item item, int quantity, InventoryItem inventoryItem);
}

public static partial class Configuration
{
    public static MilestoneRewardsConfig.MilestoneRewardsData? MilestoneRewards
    {
        get => Section<MilestoneRewardsConfig.MilestoneRewardsData>();
        set => SetSection(value);
    }
}
