/*
 * Turns the rows of the item tables into entries, each an item paired with a function that builds
 * its view. Every table has a reader, and each reader goes through ReadItem, which fills in what
 * all items share. The reader then adds the fields or rules of its own kind.
 */
namespace Purlpaws;

// The rows of things that nobody wears, and what all rows have.
static partial class ItemTables
{
    /// <summary>The kinds that a popup says a sentence about.</summary>
    static readonly ItemTag[] described =
    [
        ItemTag.BoosterItem, ItemTag.CatItem, ItemTag.KnittingItem, ItemTag.ShopItem, ItemTag.Accessory,
        ItemTag.BoosterPack, ItemTag.Special,
    ];

    /// <summary>
    /// The spreads run all readers here, table by table in this order, but no view is built yet.
    /// </summary>
    public static List<Entry> Read(Tables tables) =>
    [
        // Surveys refuse to pay a currency that has a tag.
        .. tables.Read("items/currencies.csv", row => ReadKnownToCode(tables, row, ItemTag.None)),
        .. tables.Read("items/boosters.csv", row => ReadKnownToCode(tables, row, ItemTag.BoosterItem)),
        .. tables.Read("items/coils.csv", ReadCoil),
        .. tables.Read("items/toys.csv", static row => ReadItem(row, ItemTag.ToyItem)),
        .. tables.Read("items/patterns.csv", static row => ReadItem(row, ItemTag.PatternItem)),
        .. tables.Read("items/pets.csv", row => ReadKnownToCode(tables, row, ItemTag.CatItem)),
        .. tables.Read("items/knitted.csv", ReadKnitted),
        .. tables.Read("items/garments.csv", ReadReadyMade),
        .. tables.Read("items/accessories.csv", ReadAccessory),
        .. tables.Read("items/homes.csv", static row => ReadItem(row, ItemTag.Location)),
        .. tables.Read("items/photo-effects.csv", static row => ReadItem(row, ItemTag.GameInItem)),
        .. tables.Read("items/backdrops.csv", static row => ReadItem(row, ItemTag.Backround)),
        .. tables.Read("items/packs.csv", ReadPack),
    ];

    static Entry ReadKnownToCode(Tables tables, Row row, ItemTag tag)
    {
        row.Require(tables.HasFixedGuid(row.Text("name")), "the game knows these by GUID: it needs a fixed one");
        return ReadItem(row, tag);
    }

    static Entry ReadCoil(Row row)
    {
        var entry = ReadItem(row, ItemTag.CoilItem);
        var color = Array.Find(new Inventory.InventoryInitialData().CoilsByColor, coil => coil.Guid == entry.Item.guid);
        // A colour without an unlock level is not checked. With level 12 the row needs restriction
        // 12; a row without a restriction counts as 0.
        if (Inventory.CoilUnlockLevels.TryGetValue(color.Color, out int level))
            row.Require(entry.Item.minLevel.DefaultValue == level, $"the game opens this colour after level {level}");
        return entry;
    }

    static Entry ReadPack(Row row)
    {
        var tag = row.Choice<ItemTag>("tag");
        // ItemTag has other values too, such as ToyItem, which would send the pack down another
        // path. Both allowed tags are in described, so each pack gets a description.
        row.Require(tag is ItemTag.BoosterPack or ItemTag.Special, "a pack's tag is booster_pack or special");
        return ReadItem(row, tag);
    }

    static Entry ReadItem(Row row, ItemTag tag)
    {
        var (name, guid) = row.Declare("item");
        // "items/hat" gives "hat", which finds the art; the full name goes into the view's GUID.
        string ownName = Path.GetFileName(name);
        var item = new Item
        {
            guid = guid,
            name = ownName,
            itemTag = tag,
            viewGuid = Tables.DerivedGuid($"{name}/view"),
            // A pet's name is also what the field offers when the player names it.
            localizedName = row.Phrase(tag == ItemTag.CatItem ? $"cat_name/{ownName}" : $"{name}/name", Longest.Thing),
            minLevel = new ConfigInt(row.ConfigKey("restriction"), row.Has("restriction") ? row.Int("restriction") : 0),
        };
        if (described.Contains(tag)) item.localizedDescription = row.Phrase($"{name}/description", Longest.Story);
        // ItemLooks.Read chooses by itemTag at once, so the tag must be set by now. The builder
        // keeps this same item and looks at charSlotType and knittingSettings only when called, so
        // readers may still set them afterwards.
        return new Entry(item, ItemLooks.Read(row, item));
    }
}
