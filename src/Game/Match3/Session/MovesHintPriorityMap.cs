namespace Purlpaws;

/// <summary>Which special moves are hinted at first.</summary>
public sealed partial class MovesHintPriorityMap : ScriptableSettings<MovesHintPriorityMap>
{
    public sealed class MapData
    {
        /// <summary>The most important first.</summary>
        public List<MoveData> Collection = [];
    }

    /// <summary>A mix of two chips, or a match of one of these shapes.</summary>
    public sealed class MoveData
    {
        public ChipType firstChipType, secondChipType;
        public bool fiveInARow, fourInARow, crossCombo, twoXtwo, fishCombination;

        internal bool HasShape => fiveInARow || fourInARow || crossCombo || twoXtwo || fishCombination;

        /// <summary>They have a shape, or the pair, in common.</summary>
        internal bool Fits(MoveData other) => other.HasShape
            ? fourInARow && other.fourInARow || fiveInARow && other.fiveInARow || twoXtwo && other.twoXtwo
                || crossCombo && other.crossCombo || fishCombination && other.fishCombination
            : !HasShape && ((firstChipType, secondChipType) == (other.firstChipType, other.secondChipType)
                || (firstChipType, secondChipType) == (other.secondChipType, other.firstChipType));
    }

    public static MapData Data => GetInstance().defaultData;
    MapData defaultData = new();

    /// <summary>The place of a move in the list; -1 if it isn't there.</summary>
    public static int GetPriorityMapIndex(MoveData move) => Data.Collection.FindIndex(entry => entry.Fits(move));
}
