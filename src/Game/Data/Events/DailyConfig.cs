namespace Purlpaws;

public enum DailyRewardType
{
    PinBooster = 0,
    Gems = 1,
    RandomThread = 2,
    RandomDesign = 3,
    Coins = 4,
    MulticolorBooster = 5,
    PawBooster = 6,
}

/// <summary>What can lie in the gift of the day.</summary>
public sealed class DailyConfig
{
    public Reward[] Rewards = [];

    public int TotalWeight => Rewards?.Sum(static reward => reward.Weight) ?? 0;

    public sealed class Reward
    {
        public DailyRewardType Type;
        public int Amount;

        /// <summary>How often this gift comes, compared with the others.</summary>
        public int Weight;

        public override string ToString() => $"{Type} x {Amount}";
    }
}

public static partial class Configuration
{
    public static DailyConfig? DailyConfig { get => Section<DailyConfig>(); set => SetSection(value); }
}
