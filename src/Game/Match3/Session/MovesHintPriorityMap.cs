namespace Purlpaws;

/// <summary>Which special moves are hinted at first.</summary>
public sealed partial class MovesHintPriorityMap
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
    }
}
