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

        /// <summary>The file may say it; hints take no notice.</summary>
        public int limitation;

        internal bool HasShape => fiveInARow || fourInARow || crossCombo || twoXtwo || fishCombination;

        internal bool IsMixOf(ChipType a, ChipType b) =>
            !HasShape && ((firstChipType, secondChipType) == (a, b) || (firstChipType, secondChipType) == (b, a));
    }

    static readonly Predicate<MoveData>[] shapes =
    [
        static move => move.fourInARow, static move => move.fiveInARow, static move => move.twoXtwo,
        static move => move.crossCombo, static move => move.fishCombination,
    ];

    /// <summary>The configuration's list, or the built-in one.</summary>
    public static MapData Data => Configuration.MovesPriorityMap ?? GetInstance()._defaultData;
    MapData _defaultData = new();

    /// <summary>The place of a mix in the list, or the best of a match's shapes; -1 if one isn't there.</summary>
    public static int GetPriorityMapIndex(MoveData move) => move.HasShape
        ? shapes.Where(hasShape => hasShape(move)).Min(Data.Collection.FindIndex)
        : Data.Collection.FindIndex(entry => entry.IsMixOf(move.firstChipType, move.secondChipType));
}

public static partial class Configuration
{
    public static MovesHintPriorityMap.MapData? MovesPriorityMap
    {
        get => Section<MovesHintPriorityMap.MapData>();
        set => SetSection(value);
    }
}
