/*
 * Holds the shop's offers with the moment they expire; an object made without a date counts as
 * expired, since the default date lies before the current time.
 */
using System.Text.Json.Serialization;

namespace Purlpaws.SaveData;

/// <summary>Today's offers of the shop.</summary>
public sealed class DailyShopItemsData
{
    public List<Item> items = new();
    public DateTime expiresAt;
    public bool moreAvailable;

    public DailyShopItemsData() { }

    public DailyShopItemsData(List<Item> items, DateTime expiresAt, bool moreAvailable)
    {
        // Keeps the caller's list itself, so later changes to that list show here too.
        this.items = items;
        this.expiresAt = expiresAt;
        this.moreAvailable = moreAvailable;
    }

    [JsonPropertyOrder(1)]
    public bool IsValid => expiresAt > UnbiasedTime.Now;

    public DailyShopItemsData Clone() => Snapshot.Of(this);

    public sealed class Item
    {
        public string packageGuid = "";

        /// <summary>The discount in per cent.</summary>
        public int discount;
    }
}
