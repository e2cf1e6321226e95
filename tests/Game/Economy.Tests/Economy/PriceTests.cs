/*
 * Checks how a package gets its price: which discount wins, what configuration keys override, how
 * a pack adds up its pieces, and that the sum on display equals the sum paid. The tests set a
 * player state first (level, abilities, the day's deal), then read GetPrice and compare source and
 * amount. SetAbilities and SetDeal prepare that state, and UpdateLastUnlockedClothes has to run
 * after a change of level or belongings, since it works out which garments count as new. Two tests
 * read rows of their own from temporary content instead of using the store's packages.
 */
using Purlpaws.Abilities;

namespace Purlpaws.Tests.Economy;

public sealed class PriceTests : EconomyTest
{
    [Fact]
    public void The_price_that_is_shown_is_paid_for_every_package_under_every_discount()
    {
        Give("coins", 1_000_000_000);
        Give("diamonds", 1_000_000);
        Give("coupons", 1_000_000);
        var sources = new HashSet<DiscountType>();
        foreach (int level in new[] { 1, 9, 18, 40 })
            foreach (int ability in new[] { 0, 15, 33 })
                foreach (int deal in new[] { 0, 10, 30, 100 })
                {
                    Level = level;
                    SetAbilities(ability);
                    foreach (var package in Store.storeDB!.AllPackages)
                    {
                        // Has to follow the new level and the emptied wardrobe; otherwise a
                        // garment could be priced by the news of the previous round.
                        Inventory.UpdateLastUnlockedClothes();
                        SetDeal(package, deal);
                        var shown = package.GetPrice(PriceContext.Shop);
                        var wallet = Inventory.GetCurrencyItem(shown.PriceType)!;
                        int before = wallet.quantity;

                        // Null is success. The discount goes in as the number that was shown, so
                        // the purchase has to reach the same sum from it as the display did.
                        Assert.Null(Buy(package, 1, shown.DiscountAmount));
                        Assert.Equal(shown.PriceWithDiscountStr, $"{before - wallet.quantity}");
                        sources.Add(shown.DiscountType);
                        // So that it is new again in the next round.
                        foreach (var bought in Inventory.ClothesItems)
                            Inventory.RemoveInventoryItemByGUID(bought.referenceGUID);
                    }
                }
        // Proves that the rounds reached each source of a discount, None included; a new
        // DiscountType fails here until some round brings it about.
        Assert.Equal(Enum.GetValues<DiscountType>(), sources.Order());
    }

    [Fact]
    public void The_configuration_overrides_what_a_row_names_a_key_for()
    {
        using var content = new TemporaryContent();
        content.Write("items/toys.csv", "name,restriction,restriction_key\nitem/toy_bow,4,BowLevel");
        content.Write("shop/boosters.csv", """
            name,item,price,currency,price_key,discount_key,available_key
            package/booster_pin,item/booster_pin,150,coins,PinPrice,PinDiscount,PinSold
            """);
        Configuration.SetInt("BowLevel", 9);
        Configuration.SetPrice("PinPrice", new Price(20, PriceType.Diamonds));
        Configuration.SetInt("PinDiscount", 25);
        Configuration.SetBool("PinSold", false);

        var items = ItemTables.Read(new Tables());
        var pin = StoreTables.Read(new Tables(report: static _ => { }), items).SelectMany(static all => all.Packages)
            .First(static package => package.itemType == ItemTag.BoosterItem);
        // PinPrice replaces the 150 coins by 20 diamonds, and 25 per cent off 20 leaves 15.
        // PinSold takes the package off sale, though its price can still be read.
        var price = pin.GetPrice(PriceContext.Shop);
        Assert.Equal((15, PriceType.Diamonds, false), (price.PriceWithDiscount, price.PriceType, pin.available.Value));
        Assert.Equal(9, items.Single(static entry => entry.Item.name == "toy_bow").Item.RestrictionLevel);
    }

    [Fact]
    public void A_pack_follows_the_prices_of_its_pieces()
    {
        using var content = new TemporaryContent();
        content.Write("shop/boosters.csv",
            "name,item,price,currency,price_key\npackage/booster_pin,item/booster_pin,9,coins,PinPrice");
        content.Write("shop/services.csv", "name,price,currency\npackage/yarn_refill,2,coins");
        content.Write("shop/packs.json", """
            [{ "name": "package/pack_pins", "looks_like": "item/pack_pins", "entries": [
                { "item": "item/booster_pin", "quantity": 3 }, { "item": "item/coil_red", "quantity": 10 }] },
             { "name": "package/pack_paws", "looks_like": "item/pack_paws", "price": 90, "currency": "coins",
               "entries": [
                { "item": "item/booster_pin", "quantity": 3 }, { "item": "item/diamonds", "quantity": 5 }] }]
            """);
        // The first pack has no price in its row: 3 pins at 7 and 10 coils at 2 make 41. With pins
        // at 4 it is 12 + 20 = 32. The key's price counts, not the 9 of the booster's row.
        Configuration.SetPrice("PinPrice", new Price(7, PriceType.Coins));
        // Read once and kept, so the second AssertCost shows that a change of configuration
        // reaches packages that already exist. Having two entries tells the packs from the single
        // items.
        var packages = StoreTables.Read(new Tables(report: static _ => { }), ItemTables.Read(new Tables()))
            .SelectMany(static all => all.Packages).Where(static package => package.entryData.Count == 2).ToList();
        // Diamonds aren't sold singly, so their pack has a price of its own.
        AssertCost(41, 90);
        Configuration.SetPrice("PinPrice", new Price(4, PriceType.Coins));
        AssertCost(32, 90);

        void AssertCost(params int[] coins) => Assert.Equal(
            coins.Select(static amount => new Price(amount, PriceType.Coins)),
            packages.Select(static one => one.Price));
    }

    [Fact]
    public void No_pack_is_dearer_than_its_pieces_whatever_the_pet_can_do()
    {
        Inventory.AddExtraFashionPower(100_000);
        // The two tags are joined before && applies, so the other conditions hold for both. A pack
        // with a piece that PriceOf puts at 0 is left out, as its sum would be too low to compare
        // with.
        var packs = Store.storeDB!.AllPackages.Where(static package => package is { Price.type: PriceType.Coins }
            && package.itemType is ItemTag.BoosterPack or ItemTag.Special
            && package.entryData.TrueForAll(static entry => PriceOf(entry) > 0)).ToList();
        Assert.NotEmpty(packs);
        Assert.All(packs, static pack => Assert.InRange(
            pack.GetPrice(PriceContext.Shop).PriceWithDiscount, 0, pack.entryData.Sum(PriceOf)));

        // Prices a booster by its single package and a coil by yarn_refill, for the quantity in
        // the pack and with the matching ability. Anything else finds no package here and counts
        // as 0.
        static float PriceOf(PackageEntryData entry)
        {
            var booster = Inventory.GetBoosterType(entry.itemGUID);
            var package = booster != BoosterType.None
                ? Core.Get<StoreDB>()!.FindSingeItemPackageWithItemTag(entry.itemGUID, ItemTag.BoosterItem)
                : Items.GetItem(entry.itemGUID)?.itemTag == ItemTag.CoilItem ? Sold("yarn_refill") : null;
            int ability = booster != BoosterType.None
                ? UserStats.GetBoosterDiscountAmount(booster) : UserStats.Current.ThreadsDiscountAmount;
            return package?.GetPriceWithExternalDiscount(ability, entry.quantity) ?? 0;
        }
    }

    /// <summary>
    /// At 99 coins, 15 per cent off leaves 84.15, shown as 84. A tie of 10, 10 and 10 goes to the
    /// package's own discount. With coupons neither the ability nor the newness counts. A deal of
    /// 250 ends at 0, not below. In the Store row 132 is 99 / 0.75, so there 99 is the price after
    /// the discount.
    /// </summary>
    [Theory]
    [InlineData(PriceType.Coins, 0, 0, false, 0, DiscountType.None, 99)]
    [InlineData(PriceType.Coins, 10, 15, false, 0, DiscountType.FromAbility, 84)]
    [InlineData(PriceType.Coins, 10, 10, false, 10, DiscountType.FromShopPackage, 89)]
    [InlineData(PriceType.Coins, 10, 15, true, 0, DiscountType.FromNewlyUnlocked, 79)]
    [InlineData(PriceType.Coins, 10, 15, true, 30, DiscountType.FromDailyShop, 69)]
    [InlineData(PriceType.Coupons, 10, 15, true, 0, DiscountType.FromShopPackage, 89)]
    [InlineData(PriceType.Coins, -5, 0, false, 250, DiscountType.FromDailyShop, 0)]
    [InlineData(PriceType.Store, 25, 50, true, 0, DiscountType.FromShopPackage, 132)]
    public void Only_the_largest_discount_counts(
        PriceType currency, int own, int ability, bool isNew, int deal, DiscountType source, float price)
    {
        var coat = Sold("top_rainy_tuesday");
        (coat.configPrice.DefaultValue, coat.discountPerCent.DefaultValue) = (new Price(99, currency), own);
        // At level 18 the coat is one of the two latest garments; by level 40 it no longer is.
        Level = isNew ? 18 : 40;
        Inventory.UpdateLastUnlockedClothes();
        SetAbilities(ability);
        SetDeal(coat, deal);

        var shown = coat.GetPrice(PriceContext.Shop);
        Assert.Equal((source, price), (shown.DiscountType, shown.PriceWithDiscount));
    }

    /// <summary>
    /// An owned garment drops out without a third moving up: at level 18, owning the coat leaves
    /// the hat alone and does not bring back the pencil of level 17.
    /// </summary>
    [Theory]
    [InlineData(17, "", "hat_paper_boat accessory_pencil")]
    [InlineData(18, "", "top_rainy_tuesday hat_paper_boat")]
    [InlineData(18, "top_rainy_tuesday", "hat_paper_boat")]
    public void The_two_garments_that_opened_last_are_new_unless_they_are_owned(int level, string owned, string news)
    {
        Level = level;
        if (owned != "") Give(owned);
        Inventory.UpdateLastUnlockedClothes();
        Assert.Equal(news.Split(), Inventory.LastUnlockedItems.Select(static guid => Items.GetItem(guid)!.name));
    }

    [Fact]
    public void A_booster_ability_lowers_that_booster_in_a_level_and_nothing_in_the_shop()
    {
        GiveAbility(AbilityType.PinsDiscount, 50);
        // The context is Game in both calls, so it takes a running level, not the argument, to
        // make the ability count.
        Assert.Equal([0, 0, 20], Discounts());
        StartGame("1");
        AwaitTurn();
        GiveAbility(AbilityType.PinsDiscount, 50);
        Assert.Equal([50, 0, 20], Discounts());

        static IEnumerable<int> Discounts() => "booster_pin booster_paw pack_pins".Split()
            .Select(static name => Sold(name).GetPrice(PriceContext.Game).DiscountAmount);
    }

    [Fact]
    public void A_pack_is_open_by_its_first_item_or_by_all_of_them()
    {
        var pack = Pack(new Price(1), ("booster_pin", 1), ("booster_basket", 1));
        Level = 12;
        Assert.Equal((true, false), (pack.IsPackageAvailable(Items), pack.IsPackageAvailableBasedOnAllItems(Items)));
        Level = 13;
        Assert.True(pack.IsPackageAvailableBasedOnAllItems(Items));
    }

    static void SetAbilities(int discount)
    {
        GiveAbility(AbilityType.ClothesDiscount, discount);
        GiveAbility(AbilityType.ThreadDiscount, discount);
        GiveAbility(AbilityType.PinsDiscount, discount);
    }

    /// <summary>
    /// Replaces the day's whole list, so an earlier deal is gone, and the far end date keeps this
    /// one from lapsing during a test.
    /// </summary>
    static void SetDeal(Package package, int discount) => Document.commonData.dailyShopItemsData =
        new DailyShopItemsData([new() { packageGuid = package.guid, discount = discount }], DateTime.MaxValue, false);
}
