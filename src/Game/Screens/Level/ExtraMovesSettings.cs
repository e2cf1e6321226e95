namespace Purlpaws;

/// <summary>What the player gets for more moves at the end of a level, offer by offer.</summary>
public sealed partial class ExtraMovesSettings
{
    public sealed class ExtraMovesRewards
    {
        /// <summary>The first offer of a level, the second and so on.</summary>
        public List<ExtraMovesReward> rewards = [];

        /// <summary>Given for a booster that isn't open yet.</summary>
        public ChipType AlternativeChip = ChipType.CrossBomb;
    }

    public record struct ExtraMovesReward
    {
        public string name;
        public int moves;
        public List<ExtraMovesBooster>? boosters;
        public List<ExtraMoveChip>? chips;

        /// <summary>Its price is the offer's.</summary>
        public string storePackageGUID;
    }

    public record struct ExtraMovesBooster
    {
        public BoosterType boosterType;
        public int count;
    }

    public record struct ExtraMoveChip
    {
        public ChipType chipType;
        public int count;
    }
}
