namespace Purlpaws;

/// <summary>Corrections of players' belongings by the game's makers.</summary>
public sealed class AdminPatchData
{
    public List<Patch> patches = new();

    /// <summary>The sums by the piece that they concern.</summary>
    public Dictionary<string, InventoryItemData> GetUpdatedItems()
    {
        var items = new Dictionary<string, InventoryItemData>();
        foreach (var entry in patches.SelectMany(static patch => patch.data))
        {
            if (items.TryGetValue(entry.guid, out var item)) item.quantity += entry.value.quantity;
            else items[entry.guid] = Snapshot.Of(entry.value);
        }
        return items;
    }

    public sealed class Patch
    {
        /// <summary>Its name, different for each.</summary>
        public string patch = "";

        public long timestamp;
        public List<Entry> data = new();
    }

    public sealed class Entry
    {
        public string guid = "";

        /// <summary>What it is, and how many more.</summary>
        public InventoryItemData value = new();
    }
}
