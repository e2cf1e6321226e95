namespace Purlpaws;

/// <summary>The cheaper offers of the day.</summary>
public sealed class DailyShopConfig
{
    public int minLevel;
    public Item[] items = [];

    /// <summary>One for each offer.</summary>
    public ShopSlot[] shopSlots = [];

    public sealed class Item
    {
        public string packageGuid = "";
    }

    public sealed class ShopSlot
    {
        /// <summary>Per cent.</summary>
        public int discount;
    }
}
