namespace Purlpaws;

/// <summary>The chests on the map: those of the configuration, or else of content/rewards/chests.csv.</summary>
public static class LevelsExtraRewardsConfig
{
    static LevelsExtraRewards? defaultData;

    static LevelsExtraRewardsConfig() => Statics.OnReset(static () => defaultData = null);

    public static LevelsExtraRewards Rewards => Configuration.LevelsExtraRewards ?? DefaultData;

    static LevelsExtraRewards DefaultData => defaultData ??= LevelRewardTables.ReadChests(new Tables());

    /// <summary>The chests by level, both ends included. Of two chests on one level the first counts.</summary>
    public static Dictionary<int, LevelExtraReward> GetLevelRewards(int minLevel, int maxLevel) => Rewards.rewardsList
        .Where(chest => chest.level >= minLevel && chest.level <= maxLevel)
        .DistinctBy(static chest => chest.level).ToDictionary(static chest => chest.level);

    /// <summary>Pays a chest into the save that notes it as opened.</summary>
    /// <returns>False if it has been opened before.</returns>
    public static bool TryPay(LevelExtraReward chest)
    {
        var progress = PlayerSave.Map;
        if (progress.WasLevelExtraRewardClaimed(chest.id) || Core.Get<Inventory>() is not { } inventory) return false;
        progress.SetLevelExtraRewardClaimed(chest.id);
        inventory.IncCount(inventory.GetOrCreateInventoryItemByGUID(chest.rewardItem), chest.quantity);
        SaveGameAssistant.Save(ESaveCaterogy.MapProgress, force: false);
        return true;
    }

    /// <summary>Writes the table into the local configuration. For developers.</summary>
    public static void SaveToConfiguration()
    {
        Configuration.LevelsExtraRewards = DefaultData;
        Configuration.SaveLocal();
    }

    /// <summary>Takes the configuration's chests as the default for this run. For developers.</summary>
    public static void LoadFromConfiguration()
    {
        Configuration.Refresh();
        defaultData = Configuration.LevelsExtraRewards ?? defaultData;
    }

    public sealed class LevelsExtraRewards
    {
        public List<LevelExtraReward> rewardsList = [];
    }

    public record struct LevelExtraReward
    {
        /// <summary>The save notes an opened chest under this.</summary>
        public string id;

        public int level;
        public int quantity;

        /// <summary>The item's GUID.</summary>
        public string rewardItem;
    }
}

public static partial class Configuration
{
    public static LevelsExtraRewardsConfig.LevelsExtraRewards? LevelsExtraRewards
    {
        get => Section<LevelsExtraRewardsConfig.LevelsExtraRewards>();
        set => SetSection(value);
    }
}
