/*
 * Sorts the whitelisted items of the ItemDB into the lists from which looks are drawn, and holds
 * them in one static Pools shared by the whole CatLookMaker. CacheValidConditionalItems has to run
 * with a database before anything reads Pool, which throws otherwise. The lists then stay as they
 * are until Statics resets.
 */
namespace Purlpaws;

/// <summary>The items that made-up looks may use.</summary>
public sealed class CatLookMakerWhitelist : ScriptableSettings<CatLookMakerWhitelist>
{
    internal const string File = "settings/wardrobe/CatLookMakerWhitelist.json";

    List<string> _whiteList = [];

    /// <summary>What was left out on purpose. Only the content check reads it, from the file.</summary>
    List<string> _blackList = [];

    public static IReadOnlyList<string> BlackList => GetInstance()._blackList;

    /// <summary>
    /// Entries go through NameOrGuid.Resolve first, because Pools compares the set with the guids
    /// of items.
    /// </summary>
    public static HashSet<string> GetWhiteList() => [.. GetInstance()._whiteList.Select(NameOrGuid.Resolve)];
}

public static partial class CatLookMaker
{
    static Pools? pools;

    /// <summary>
    /// After a reset, the next CacheValidConditionalItems builds the lists anew from the database
    /// it is given.
    /// </summary>
    static CatLookMaker() => Statics.OnReset(static () => pools = null);

    /// <summary>Sorts the items once; later changes of the database are not seen.</summary>
    public static void CacheValidConditionalItems(ItemDB? items)
    {
        // The first database wins until then. Null changes nothing, so a later use of Pool throws
        // if none came before.
        if (items != null) pools ??= new Pools(items);
    }

    static WorldDB? GetWorldDB() => Core.Get<WorldDB>();

    static Pools Pool => pools ?? throw new InvalidOperationException("There is no ItemDB to make looks from");

    /// <summary>The items that made-up looks can have in one slot.</summary>
    sealed record Rack(List<Item> Knitted, List<Item> Shop);

    sealed class Pools
    {
        public readonly List<string> catsGuids, dogsGuids;
        public readonly List<Item> allValidItems, accessories, patterns, patternsNoColors;
        public readonly Rack hats, scarves, sweaters;
        public readonly FashionConditionChecker _checker;

        public Pools(ItemDB items)
        {
            _checker = new FashionConditionChecker(items);
            var whiteList = CatLookMakerWhitelist.GetWhiteList();
            // Without a map, no level is out of reach.
            int total = GetWorldDB()?.GetTotalLevels() is > 0 and var levels ? levels : int.MaxValue;
            // The level must lie below the total: with 100 levels, an item restricted to 99 is
            // usable and one restricted to 100 is not.
            var usable = items.allItems.Where(item => whiteList.Contains(item.guid) && item.RestrictionLevel < total)
                .ToList();

            allValidItems = usable.FindAll(static item => item is
            { itemTag: ItemTag.KnittingItem or ItemTag.Accessory }
                or { itemTag: ItemTag.ShopItem, FashionPower: > 0 });
            (hats, scarves, sweaters) =
                (RackFor(CharacterSlotType.Head), RackFor(CharacterSlotType.Neck), RackFor(CharacterSlotType.Chest));
            accessories = allValidItems.FindAll(static item => item.charSlotType == CharacterSlotType.Accessory);

            patterns = usable.FindAll(static item => item.itemTag == ItemTag.PatternItem);
            // What HandlePatternRequirements offers when a code names no patterns; prints that
            // merely stand for a colour would upset the choice of colours.
            patternsNoColors = patterns.FindAll(static pattern => !GuidHelper.IsColorPattern(pattern.guid));

            var pets =
                usable.FindAll(static item => item.itemTag == ItemTag.CatItem).ConvertAll(static pet => pet.guid);
            dogsGuids = pets.FindAll(GuidHelper.IsDog);
            // Whatever IsDog does not recognise counts as a cat.
            catsGuids = [.. pets.Except(dogsGuids)];
        }

        Rack RackFor(CharacterSlotType slot)
        {
            var all = allValidItems.FindAll(item => item.charSlotType == slot);
            var knitted = all.FindAll(static item => item.itemTag == ItemTag.KnittingItem);
            // Shop takes all that is not knitted, so an item tagged Accessory that is worn in this
            // slot lands there too.
            return new Rack(knitted, [.. all.Except(knitted)]);
        }
    }
}
