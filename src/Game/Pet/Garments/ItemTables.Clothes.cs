using System.Globalization;
using Purlpaws.Tags;

namespace Purlpaws;

// The rows of things to wear, and the rules that keep them fair.
static partial class ItemTables
{
    /// <summary>The first eight tags are styles; the others say what kind of thing it is.</summary>
    const long StyleTags = ClothTags.Wig - 1;

    /// <summary>
    /// A limit for early players: the shop hides garments whose level is higher, the wardrobe those from this level on.
    /// </summary>
    const int DisputedRestriction = 63;

    /// <summary>
    /// A garment that bars the way takes at most 60 % of the yarn for one star in each level of its location.
    /// </summary>
    const int BarringYarnPercent = 60, LevelsPerLocation = 10;

    static Entry ReadKnitted(Row row)
    {
        var entry = ReadWearable(row, ItemTag.KnittingItem, row.Choice<ClothesType>("type"));
        int[] layers = row.Words("layers", static word => int.Parse(word, CultureInfo.InvariantCulture), "numbers");
        row.Require(layers is { Length: > 0 and <= ItemPartParams.MostLayers } && layers.Min() > 0,
            $"a garment has 1 to {ItemPartParams.MostLayers} layers, and each takes some yarn");

        var item = entry.Item;
        int level = item.minLevel.DefaultValue;
        if (row.Flag("bars"))
        {
            int most = FirstStarYarn(level) * LevelsPerLocation * BarringYarnPercent / 100;
            row.Require(layers.Sum() <= most && layers.Max() <= most / 3,
                $"nobody may get stuck: it takes at most {most} yarn, and a layer at most {most / 3}");
        }
        item.knittingSettings = Layers(layers);
        item.knittingTime = new ConfigInt(row.ConfigKey("minutes"), row.Int("minutes"));
        item.originType = row.Flag("event") ? ItemOriginType.Custom : ItemOriginType.Level;
        return entry;
    }

    static Entry ReadReadyMade(Row row)
    {
        var entry = ReadWearable(row, ItemTag.ShopItem, row.Choice<ClothesType>("type"));
        // The shop's lesson knows a bought garment by a layer that takes no yarn.
        entry.Item.knittingSettings = Layers(0);
        if (entry.Item.clothesType == ClothesType.Wings) entry.Item.originType = ItemOriginType.Custom;
        return entry;
    }

    static Entry ReadAccessory(Row row) => ReadWearable(row, ItemTag.Accessory, ClothesType.Accessories);

    static Entry ReadWearable(Row row, ItemTag tag, ClothesType type)
    {
        var entry = ReadItem(row, tag);
        var item = entry.Item;
        item.clothesType = type;
        item.charSlotType = SlotOf(type);
        item.fashionPower = new ConfigInt(row.ConfigKey("fashion_power"), row.Int("fashion_power"));
        item.longClothTag = row.Words("tags", ParseClothTag, "tags of clothes").Aggregate(0L, (all, one) => all | one);
        item.clothColor = row.Choices<ClothColor>("colours").Aggregate(ClothColor.None, (all, one) => all | one);

        row.Require(item.charSlotType != CharacterSlotType.None, "the pet cannot wear this type");
        row.Require(item.minLevel.DefaultValue != DisputedRestriction,
            $"shop and wardrobe disagree about restriction {DisputedRestriction}");
        long kinds = long.PopCount(item.longClothTag & ~StyleTags), styles = long.PopCount(item.longClothTag) - kinds;
        row.Require(kinds == 1 && styles is 1 or 2, "it needs one tag for its kind, and one or two for its style");
        return entry;
    }

    static int FirstStarYarn(int level) => level <= 80 ? 3 : level <= 160 ? 4 : 5;

    static KnittingSettings Layers(params int[] costs) => new()
    {
        values = [.. costs.Select(static (cost, layer) =>
            new KnittingSettings.Entry { layerName = $"{ItemPartParams.LayerPrefix}{layer}", layerCost = cost })],
    };

    internal static long ParseClothTag(string word) =>
        ClothTags.All.FirstOrDefault(tag => ClothTags.GetTagName(tag) == word) is not 0 and var found
            ? found : throw new FormatException();

    static CharacterSlotType SlotOf(ClothesType type) => type switch
    {
        ClothesType.Hat => CharacterSlotType.Head,
        ClothesType.Scarf => CharacterSlotType.Neck,
        ClothesType.Shirt => CharacterSlotType.Chest,
        ClothesType.Accessories => CharacterSlotType.Accessory,
        ClothesType.Wings => CharacterSlotType.Wings,
        _ => CharacterSlotType.None,
    };
}
