namespace Purlpaws.Analytic.Data;

// How items are counted in a group, and under which name. A helper passes over items that aren't of its kind; only
// LogReq counts any Item that it is given.

public interface IPremium
{
    Dictionary<EPryceType, int> premium { get; set; }
}

/// <summary>Counts what knitting requires: yarn and patterns.</summary>
public interface IRequirements
{
    Dictionary<string, int> reqs { get; set; }
}

public interface IPowerups
{
    Dictionary<string, int> powerups { get; set; }
}

public interface IClothes
{
    Dictionary<string, int> clothes { get; set; }
}

public interface ICats
{
    Dictionary<string, int> cats { get; set; }
}

public static class PremiumHelpers
{
    public static void AddPremium(this IPremium group, EPryceType kind, int quantity) =>
        group.premium.Raise(kind, quantity);

    /// <summary>Coins and gems only.</summary>
    public static void LogPremium(this IPremium group, Item? item, int quantity)
    {
        if (item is { itemTag: ItemTag.None } && KindOf(item.guid) is { } kind and not EPryceType.coupons)
            group.AddPremium(kind, quantity);
    }

    public static void LogPremium(this IPremium group, InventoryItem? owned, int quantity) =>
        group.LogPremium(owned?.item, quantity);

    /// <summary>The currency that an item is; null if it is none.</summary>
    internal static EPryceType? KindOf(string guid)
    {
        if (Core.Get<Inventory>()?.initialData is not { } items) return null;
        return guid == items.diamondsItem ? EPryceType.gems
            : guid == items.coinsItem ? EPryceType.coins
            : guid == items.couponsItem ? EPryceType.coupons
            : null;
    }
}

public static class RequirementsHelpers
{
    public static void LogReq(this IRequirements group, ChipColor color, int quantity) =>
        group.reqs.Raise(NameOf(color), quantity);

    /// <summary>Counts a pattern, if the player owns it.</summary>
    public static void LogReq(this IRequirements group, string patternGuid, int quantity)
    {
        if (Core.Get<Inventory>()?.GetInventoryItemByBaseGUID(patternGuid)?.item is
            { itemTag: ItemTag.PatternItem } pattern)
            group.reqs.Raise(pattern.name, quantity);
    }

    public static void LogReq(this IRequirements group, Item item, int quantity)
    {
        var color = ColorOfCoil(item.guid);
        group.reqs.Raise(color == ChipColor.None ? item.name.CamelToSnakePattern() : NameOf(color), quantity);
    }

    internal static string NameOf(ChipColor color) => color.ToString().CamelToSnakePattern();

    /// <summary>The colour of a yarn; None for other items.</summary>
    internal static ChipColor ColorOfCoil(string guid)
    {
        if (Core.Get<Inventory>() is not { } inventory) return ChipColor.None;
        foreach (var (color, coil) in inventory.inventoryCoils)
            if (coil.item?.guid == guid) return color;
        return ChipColor.None;
    }
}

public static class PowerupsHelpers
{
    public static void LogPowerup(this IPowerups group, Item item, int quantity)
    {
        if (item.itemTag == ItemTag.BoosterItem
            && Core.Get<Inventory>()?.GetBoosterType(item.guid) is { } type and not BoosterType.None)
            group.LogPowerup(type, quantity);
    }

    public static void LogPowerup(this IPowerups group, BoosterType type, int quantity) =>
        group.LogPowerup(type.ToString(), quantity);

    public static void LogPowerup(this IPowerups group, string name, int quantity) =>
        group.powerups.Raise(name, quantity);
}

public static class ClothesHelpers
{
    public static void LogClothByName(this IClothes group, Item item, int quantity)
    {
        if (item.clothesType != ClothesType.NotClothes) group.clothes.Raise(item.name.ToSnakeCasePattern(), quantity);
    }
}

public static class CatsHelpers
{
    public static void LogCat(this ICats group, Item item, int quantity)
    {
        if (item.itemTag == ItemTag.CatItem) group.cats.Raise(item.name.ToSnakeCasePattern(), quantity);
    }
}

static class Counts
{
    /// <summary>A missing key counts from 0. Returns the new count.</summary>
    public static int Raise<TKey>(this Dictionary<TKey, int> counts, TKey key, int by) where TKey : notnull =>
        counts[key] = counts.GetValueOrDefault(key) + by;
}
