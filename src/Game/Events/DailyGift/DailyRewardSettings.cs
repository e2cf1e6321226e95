namespace Purlpaws;

/// <summary>What the daily gift can hold: the configuration's list, or else the one built in.</summary>
public sealed class DailyRewardSettings : ScriptableSettings<DailyRewardSettings>
{
    DailyConfig _defaultConfig = new();

    public static DailyConfig GetConfig() => Configuration.DailyConfig ?? GetInstance()._defaultConfig;

    /// <summary>The likelier ones tend to come first. What has no weight is left out.</summary>
    public static DailyConfig.Reward[] GetShuffledRewardsByWeight() =>
        [.. GetShuffledRewards().Where(static reward => reward.Weight > 0)];

    public static DailyConfig.Reward[] GetShuffledRewards()
    {
        DailyConfig.Reward[] rewards = [.. GetConfig().Rewards ?? []];
        rewards.ShuffleWeighted(static reward => Math.Max(0, reward.Weight));
        return rewards;
    }

    public static void SaveToConfiguration()
    {
        Configuration.DailyConfig = GetInstance()._defaultConfig;
        Configuration.SaveLocal();
    }

    public static void LoadFromConfiguration()
    {
        Configuration.Refresh();
        GetInstance()._defaultConfig = Configuration.DailyConfig ?? new DailyConfig();
    }
}
