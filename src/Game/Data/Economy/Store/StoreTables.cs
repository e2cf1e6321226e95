using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>Turns the tables of content/shop into packages, one collection a table.</summary>
static class StoreTables
{
    const string ExtraMovesFile = "shop/extra-moves.csv";

    /// <summary>Up to here a promotion would stand in the way of the first lessons.</summary>
    const int LastLessonLevel = 10;

    /// <summary>The limits for the prices of garments in coins, by the highest level of each step.</summary>
    static readonly (int Restriction, int Least, int Most)[] garmentPrices =
        [(20, 100, 300), (60, 300, 600), (120, 600, 1200), (int.MaxValue, 1200, 2500)];

    /// <param name="sold">A package that names any other item is left out.</param>
    public static List<StorePackageCollection> Read(Tables tables, List<ItemTables.Entry> sold)
    {
        var items = sold.ToDictionary(static entry => entry.Item.guid, static entry => entry.Item);
        // Their own reader tells what is wrong with them.
        var abilities = ItemStatsLevelDB.ReadStats(new Tables(report: static _ => { }))
            .ToDictionary(static ability => ability.type, static ability => ability.InitialValue);
        List<StorePackageCollection> singles =
        [
            Collect("shop/clothes.csv", row => ReadSingle(row, items, ItemTag.ShopItem)),
            Collect("shop/pets.csv", row => ReadSingle(row, items, ItemTag.CatItem)),
            Collect("shop/patterns.csv", row => ReadSingle(row, items, ItemTag.PatternItem)),
            Collect("shop/boosters.csv", row => ReadSingle(row, items, ItemTag.BoosterItem)),
            Collect("shop/services.csv", ReadService),
        ];
        return
        [
            .. singles,
            Collect("shop/packs.json", row => ReadPack(row, items, UsualPrice, ReductionOf)),
            Collect(ExtraMovesFile, static row => ReadExtraMoves(row).Package),
            // Last: whoever looks for a thing's package means that of the shop.
            Collect("shop/coupons.csv", row => ReadForCoupons(row, items)),
            Collect("shop/deals.csv", row => ReadDeal(row, items, UsualPrice)),
        ];

        // The shop doesn't sell plain yarn singly; the knitting screen and the wardrobe do.
        ConfigPrice? UsualPrice(Item item) =>
            singles.SelectMany(static all => all.Packages).FirstOrDefault(package => item.itemTag == ItemTag.CoilItem
                    ? package.guid == GuidHelper.YarnRefillPackageId : package.IsContain(item.guid))
                ?.configPrice;

        int ReductionOf(Item item) => abilities.GetValueOrDefault(item switch
        {
            { itemTag: ItemTag.CoilItem } => AbilityType.ThreadDiscount,
            { guid: GuidHelper.PinBoosterGUID } => AbilityType.PinsDiscount,
            { guid: GuidHelper.MulticolorBoosterGUID } => AbilityType.RainbowDiscount,
            { guid: GuidHelper.PawBoosterGUID } => AbilityType.PawBoosterDiscount,
            _ => AbilityType.None,
        });

        StorePackageCollection Collect(string file, Func<Row, Package> read) =>
            new() { collectionGuid = Tables.DerivedGuid(file), Packages = tables.Read(file, read) };
    }

    public static List<ExtraMovesReward> ReadExtraMovesRewards(Tables tables) =>
        tables.Read(ExtraMovesFile, static row => ReadExtraMoves(row).Reward);

    public static List<PromotionSetting> ReadPromotions(Tables tables) => tables.Read("shop/promotions.csv",
        static row => new PromotionSetting(row.GuidOf("package", "package"), row.Int("level", LastLessonLevel + 1)));

    /// <summary>Reads a package with one piece of one item, under that item's name.</summary>
    static Package ReadSingle(Row row, Dictionary<string, Item> items, ItemTag kind)
    {
        var package = ReadPackage(row);
        var item = ReadItem(row, "item", items);
        // The shop lists accessories among its clothes.
        row.Require(kind == (item.itemTag == ItemTag.Accessory ? ItemTag.ShopItem : item.itemTag),
            $"this table sells {kind}, not {item.itemTag}");
        if (item.itemTag == ItemTag.ShopItem && package.configPrice.DefaultValue is { type: PriceType.Coins } price)
        {
            var (_, least, most) = garmentPrices.First(step => item.minLevel.DefaultValue <= step.Restriction);
            row.Require(price.amount >= least && price.amount <= most,
                $"a garment of its restriction costs {least} to {most} coins");
        }
        package.AddEntryData(new PackageEntryData { itemGUID = item.guid, quantity = 1 });
        return LookingLike(item, kind, package);
    }

    /// <summary>Reads a package that costs what its pieces cost singly, unless it names a price.</summary>
    /// <param name="reduction">By how many per cent the pet's abilities can make a piece cheaper.</param>
    static Package ReadPack(
        Row row, Dictionary<string, Item> items, Func<Item, ConfigPrice?> usualPrice, Func<Item, int> reduction)
    {
        bool hasPrice = row.Has("price");
        var pieces = new List<(ConfigPrice, int)>();
        float usual = 0, reduced = 0;
        var entries = row.Rows("entries", entry =>
        {
            var item = ReadItem(entry, "item", items);
            int quantity = entry.Int("quantity", least: 1);
            var price = usualPrice(item);
            entry.Require(hasPrice || price?.DefaultValue is { type: PriceType.Coins, amount: > 0 },
                "nothing sells it singly for coins, so the pack needs a price");
            if (price != null) pieces.Add((price, quantity));
            float sum = quantity * (price?.DefaultValue?.amount ?? 0);
            (usual, reduced) = (usual + sum, reduced + sum * (100 - reduction(item)) / 100);
            return new PackageEntryData { itemGUID = item.guid, quantity = quantity };
        });
        row.Require(entries.Count > 0, "the pack is empty");
        var package = ReadPackage(row, hasPrice ? null : pieces);
        package.entryData = entries;
        row.Require(hasPrice || usual * (100 - package.discountPerCent.DefaultValue) / 100 <= reduced,
            $"with the pet's abilities its pieces cost {reduced} coins, and the pack more");
        var look = ReadItem(row, "looks_like", items);
        return LookingLike(look, look.itemTag, package);
    }

    /// <summary>Reads a package that is sold for coupons, and only by the monthly collection.</summary>
    static Package ReadForCoupons(Row row, Dictionary<string, Item> items)
    {
        var package = ReadPackage(row);
        row.Require(package.configPrice.DefaultValue?.type == PriceType.Coupons, "the collection takes only coupons");
        package.available = new ConfigBool("", false);
        var item = ReadItem(row, "item", items);
        package.AddEntryData(new PackageEntryData { itemGUID = item.guid, quantity = row.Int("quantity", least: 1) });
        return LookingLike(item, row.Choice<ItemTag>("kind"), package);
    }

    /// <summary>Reads a package that only an offer's popup sells, for as long as the offer runs.</summary>
    static Package ReadDeal(Row row, Dictionary<string, Item> items, Func<Item, ConfigPrice?> usualPrice)
    {
        var package = ReadPackage(row);
        package.available = new ConfigBool("", false);
        var item = ReadItem(row, "item", items);
        var (price, usual) = (package.configPrice.DefaultValue!, usualPrice(item)?.DefaultValue);
        row.Require(usual?.type != price.type || price.amount < usual.amount,
            $"the shop sells it for {usual?.amount} {price.type}");
        package.AddEntryData(new PackageEntryData { itemGUID = item.guid, quantity = 1 });
        // A search through the shop's packages of a kind must not find it.
        return LookingLike(item, ItemTag.Special, package);
    }

    static Package ReadService(Row row)
    {
        var package = ReadPackage(row);
        package.localizedName = row.Phrase($"{row.Text("name")}/name", Longest.Thing);
        return package;
    }

    static (Package Package, ExtraMovesReward Reward) ReadExtraMoves(Row row)
    {
        var package = ReadService(row);
        row.Require(package.configPrice.DefaultValue?.type == PriceType.Diamonds, "coins never buy a win");
        var reward = new ExtraMovesReward
        {
            name = Path.GetFileName(row.Text("name")),
            moves = row.Int("moves"),
            chips = [.. row.Choices<ChipType>("chips").CountBy(static chip => chip)
                .Select(static same => new ExtraMoveChip(same.Key, same.Value))],
            boosters = [.. row.Choices<BoosterType>("boosters").CountBy(static booster => booster)
                .Select(static same => new ExtraMovesBooster(same.Key, same.Value))],
            storePackageGUID = package.packageGUID,
        };
        if (ExtraMovesSettings.FindFault(reward) is { } fault) row.Require(false, fault);
        return (package, reward);
    }

    static Price ReadPrice(Row row)
    {
        var currency = row.Choice<PriceType>("currency");
        row.Require(currency is not (PriceType.Store or PriceType.None), "it has to cost coins, diamonds or coupons");
        return new Price(row.Int("price"), currency);
    }

    /// <param name="pieces">The things whose prices make up that of the package; null if the row names a price.</param>
    static Package ReadPackage(Row row, List<(ConfigPrice, int)>? pieces = null)
    {
        string priceKey = row.ConfigKey("price");
        int discount = row.Has("discount") ? row.Int("discount", 0, Package.MostDiscount) : 0;
        return new Package
        {
            packageGUID = row.Declare("package").Guid,
            configPrice = pieces == null
                ? new ConfigPrice(priceKey, ReadPrice(row)) : new PiecesPrice(priceKey, pieces),
            available = new ConfigBool(row.ConfigKey("available"), true),
            discountPerCent = new ConfigInt(row.ConfigKey("discount"), discount),
            badgeType = row.Has("badge") ? row.Choice<BadgeType>("badge") : BadgeType.None,
        };
    }

    static Item ReadItem(Row row, string column, Dictionary<string, Item> items)
    {
        var item = items.GetValueOrDefault(row.GuidOf(column, "item"));
        row.Require(item != null, $"there is no item '{row.Text(column)}'");
        return item;
    }

    static Package LookingLike(Item item, ItemTag kind, Package package)
    {
        package.itemType = kind;
        package.localizedName = item.localizedName;
        package.localizedDescription = item.localizedDescription;
        package.itemViewGUID = item.viewGuid;
        return package;
    }

    /// <summary>
    /// The price of a pack. It follows those of its pieces, also when the configuration changes them.
    /// </summary>
    sealed class PiecesPrice(string key, List<(ConfigPrice Single, int Quantity)> pieces) : ConfigPrice(key, null)
    {
        public override Price? DefaultValue => new(
            pieces.Sum(static piece => piece.Quantity * (int)InCoins(piece.Single).amount), PriceType.Coins);

        // The configuration may sell a piece for another currency.
        static Price InCoins(ConfigPrice price) =>
            price.Value is { type: PriceType.Coins } now ? now : price.DefaultValue!;
    }
}
