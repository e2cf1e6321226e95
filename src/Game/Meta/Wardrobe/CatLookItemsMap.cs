namespace Purlpaws;

/// <summary>The numbers by which looks name things. They never change; 0 is nothing.</summary>
public sealed partial class CatLookItemsMap
{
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
