namespace Purlpaws;

/// <summary>The numbers by which looks name things. They never change; 0 is nothing.</summary>
public sealed class CatLookItemsMap : ICatLookItemsMapDebugBridge
{
    public const int EmptyIndex = 0;

    static CatLookItemsMap? instance;

    CatLookItemsMapData? _defaultData;
    Lookups? lookups;

    static CatLookItemsMap() => Statics.OnReset(static () => instance = null);

    public CatLookItemsMap() { }

    /// <summary>A map that needs no running service for its numbers, so that any thread can use it.</summary>
    internal CatLookItemsMap(CatLookItemsMapData data) => lookups = new Lookups(data);

    public static CatLookItemsMap Map => instance ??= new CatLookItemsMap();

    /// <summary>The configuration's numbers if it has any, else those of items/look-numbers.csv.</summary>
    public static CatLookItemsMapData MapData => Configuration.CatLookItemsMapData ?? Map.DefaultData;

    public List<ItemMapUshort> ItemsMap => MapData.itemsMap;
    public List<ItemMapByte> PatternsMap => MapData.patternsMap;
    public List<ItemMapChipColor> ColorsMap => MapData.colorsMap;

    CatLookItemsMapData DefaultData => _defaultData ??= LookNumbers.Read(new Tables());

    /// <summary>Built once: a look must not change its meaning while it is on the screen.</summary>
    Lookups Numbers => lookups ??= new Lookups(MapData);

    public ushort TransferItem(string? guid) => string.IsNullOrEmpty(guid) ? default : Numbers.Items.IndexOf(guid);
    public byte TransferPattern(string? guid) => string.IsNullOrEmpty(guid) ? default : Numbers.Patterns.IndexOf(guid);
    public byte TransferColor(ChipColor color) => Numbers.Colors.IndexOf(color);

    /// <summary>The GUID of an item by its number; empty for 0, and null for an unknown number.</summary>
    public string? TransferItem(ushort index) => index == EmptyIndex ? "" : Numbers.Items.At(index);
    public string? TransferPattern(byte index) => index == EmptyIndex ? "" : Numbers.Patterns.At(index);

    public ChipColor TransferColor(byte index) =>
        index == EmptyIndex ? ChipColor.None : Numbers.Colors.At(index, ChipColor.None);

    public static void SaveToConfiguration()
    {
        Configuration.CatLookItemsMapData = Map.DefaultData;
        Configuration.SaveLocal();
    }

    public static void LoadFromConfiguration()
    {
        Configuration.Refresh();
        Map._defaultData = Configuration.CatLookItemsMapData;
    }

    sealed class Lookups(CatLookItemsMapData data)
    {
        public readonly TwoWay<string, ushort> Items =
            new(data.itemsMap.Select(static entry => ((string?)entry.itemGuid, entry.catLookItemIndex)));
        public readonly TwoWay<string, byte> Patterns =
            new(data.patternsMap.Select(static entry => ((string?)entry.itemGuid, entry.catLookItemIndex)));
        public readonly TwoWay<ChipColor, byte> Colors =
            new(data.colorsMap.Select(static entry => (entry.itemGuid, entry.catLookItemIndex)));
    }

    /// <summary>
    /// Finds the number of a thing, and the thing of a number. Of two entries for one of them, the first counts.
    /// </summary>
    sealed class TwoWay<TThing, TIndex> where TThing : notnull where TIndex : struct
    {
        readonly Dictionary<TThing, TIndex> indices = new();
        readonly Dictionary<TIndex, TThing> things = new();

        public TwoWay(IEnumerable<(TThing? Thing, TIndex Index)> entries)
        {
            foreach (var (thing, index) in entries)
                if (thing != null && !indices.ContainsKey(thing) && things.TryAdd(index, thing)) indices[thing] = index;
        }

        public TIndex IndexOf(TThing thing) => indices.GetValueOrDefault(thing);
        public TThing? At(TIndex index, TThing? missing = default) =>
            things.TryGetValue(index, out var it) ? it : missing;
    }

    public sealed class CatLookItemsMapData
    {
        /// <summary>Pets, garments and accessories.</summary>
        public List<ItemMapUshort> itemsMap = [];

        public List<ItemMapByte> patternsMap = [];
        public List<ItemMapChipColor> colorsMap = [];
    }

    public record struct ItemMapUshort
    {
        public string itemGuid;
        public ushort catLookItemIndex;
    }

    public record struct ItemMapByte
    {
        public string itemGuid;
        public byte catLookItemIndex;
    }

    public record struct ItemMapChipColor
    {
        public ChipColor itemGuid;
        public byte catLookItemIndex;
    }
}

public interface ICatLookItemsMapDebugBridge
{
    List<CatLookItemsMap.ItemMapUshort> ItemsMap { get; }
    List<CatLookItemsMap.ItemMapByte> PatternsMap { get; }
    List<CatLookItemsMap.ItemMapChipColor> ColorsMap { get; }
}

public sealed class CatLookMapSizeOverflowException(string itemName, string collectionName) : Exception(
    $"Can't add item {itemName} to {collectionName} because map size larger then items count. "
    + "Need to update cat look serialize protocol.");

public static partial class Configuration
{
    public static CatLookItemsMap.CatLookItemsMapData? CatLookItemsMapData
    {
        get => Section<CatLookItemsMap.CatLookItemsMapData>();
        set => SetSection(value);
    }
}
