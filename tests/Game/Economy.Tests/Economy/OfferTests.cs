/*
 * Checks what the player is offered beyond the plain shop: daily deals, promotions and extra
 * moves. The tests set a level, belongings or a changed configuration and then ask for the offer.
 * Order matters for the daily shop, because its draw is kept in the document: the first call of a
 * day draws, and later calls return that draw without what is owned by then.
 */
namespace Purlpaws.Tests.Economy;

public sealed class OfferTests : EconomyTest
{
    [Fact]
    public void The_daily_shop_keeps_its_draw_until_midnight_and_leaves_out_what_is_owned()
    {
        Assert.Null(Today(level: 14));
        Inventory.AddExtraFashionPower(100_000);
        // Taken before the draw, as the deals change the discounts that the store reports.
        var usual = Store.storeDB!.AllPackages.ToDictionary(static it => it.guid, static it => Discount(it.guid));
        var deals = Today()!.Value.Packages.ConvertAll(static package => package.guid);
        var slots = Configuration.DailyShopConfig!.shopSlots.Select(static slot => slot.discount);
        Assert.Equal(slots, deals.Select(Discount));
        // What is newly unlocked, or sold to a pet with abilities, is cheaper anyway.
        Assert.All(deals, guid => Assert.True(Discount(guid) > usual[guid]));

        Inventory.GetOrCreateInventoryItemByGUID(Store.GetPackage(deals[1])!.GetFirstEntry()!.itemGUID);
        // Lands one minute before midnight, where the first draw still holds except for the deal
        // now owned. The two minutes added further down cross into the next day, which ends the
        // old discounts and draws again.
        Restart(UnbiasedTime.Now.Date.AddDays(1).AddMinutes(-1) - UnbiasedTime.Now);
        Assert.Equal([deals[0], deals[2]], Today()!.Value.Packages.Select(static package => package.guid));

        Restart(TimeSpan.FromMinutes(2));
        Assert.Equal(deals.Select(guid => usual[guid]), deals.Select(Discount));
        Assert.Equal(3, Today()!.Value.Packages.Count(package => package.guid != deals[1]));

        static int Discount(string guid) => Store.GetPackage(guid)!.GetPrice(PriceContext.Shop).DiscountAmount;
    }

    /// <summary>
    /// Three deals are drawn at most. With four listed, one is left over for tomorrow, so the
    /// emptied shop stays with an empty list; with two or three nothing is left and it goes.
    /// </summary>
    [Theory]
    [InlineData(2, 2, false)]
    [InlineData(3, 3, false)]
    [InlineData(4, 3, true)]
    public void A_daily_shop_that_is_bought_empty_stays_only_if_tomorrow_has_more(int listed, int drawn, bool stays)
    {
        Configuration.DailyShopConfig!.items = Configuration.DailyShopConfig.items[..listed];
        var deals = Today()!.Value.Packages;
        Assert.Equal(drawn, deals.Count);
        foreach (var deal in deals) Assert.Null(Buy(deal, discount: 100));
        Assert.Equal(stays, Today() is { Packages: [] });
    }

    [Fact]
    public void Who_has_bought_all_that_is_open_finds_deals_that_open_soon()
    {
        // Hands over the listed things that open below level 100, so the draw has to turn to those
        // that open from 100 to 120.
        foreach (var listed in Configuration.DailyShopConfig!.items)
            if (Store.GetPackage(listed.packageGuid)!.FirstItem() is { RestrictionLevel: < 100 } thing)
                Inventory.GetOrCreateInventoryItemByGUID(thing.guid);
        var deals = Today(level: 100)!.Value.Packages;
        Assert.Equal(3, deals.Count);
        Assert.All(deals, static deal => Assert.InRange(deal.FirstItem()!.RestrictionLevel, 100, 120));
    }

    [Fact]
    public void A_booster_can_be_a_deal_however_many_the_player_has()
    {
        Give("booster_pin", 3);
        Configuration.DailyShopConfig!.items = [new() { packageGuid = Sold("booster_pin").guid }];
        Assert.Equal([Sold("booster_pin")], Today()!.Value.Packages);
    }

    [Fact]
    public void The_settings_name_only_things_that_exist()
    {
        Assert.All(Configuration.DailyShopConfig!.items,
            static deal => Assert.NotNull(Store.GetPackage(deal.packageGuid)));
        var apart = InventoryExceptionsConfigSO.GetInstance();
        Assert.All(apart.LoadSuspendGuids.Concat(apart.NewItemDiscountIgnore), static guid => Items.GetItem(guid));
    }

    [Fact]
    public void A_promotion_comes_at_its_level_until_it_has_been_shown()
    {
        Assert.False(PromotionSettings.HaveAvailablePromotion(17, out _));
        Assert.True(PromotionSettings.HaveAvailablePromotion(18, out string package));
        Document.characterData.promotedGuids.Add(package);
        Assert.False(PromotionSettings.HaveAvailablePromotion(18, out _));
    }

    /// <summary>
    /// A package that opens at level 15 may be promoted from 16 to 18; an earlier or later level
    /// fails.
    /// </summary>
    [Fact]
    public void What_is_promoted_as_just_in_has_not_been_in_the_shop_for_long() =>
        Assert.All(PromotionSettings.GetInstance().packages, static promotion => Assert.InRange(
            promotion.levelNumber - Store.GetPackage(promotion.guid)!.GetRestrictionLevelBasedOnAllItems(Items), 1, 3));

    [Fact]
    public void A_garment_that_was_bought_in_the_shop_is_not_promoted_any_more()
    {
        Assert.True(PromotionSettings.HaveAvailablePromotion(38, out _));
        // The test does not touch promotedGuids, so the purchase itself must end the promotion.
        Assert.Null(Buy(Sold("top_shopkeeper"), discount: 100));
        Assert.False(PromotionSettings.HaveAvailablePromotion(38, out _));
    }

    /// <summary>
    /// The index is held within the table: -1 gives row 1 and 9 gives row 4. At level 7 row 3
    /// brings a CrossBomb and a Pin; at 6 the Pin is not open, so a second CrossBomb takes its
    /// place.
    /// </summary>
    [Theory]
    [InlineData(-1, 7, 1, "")]
    [InlineData(2, 7, 3, " 1 CrossBomb 1 Pin")]
    [InlineData(2, 6, 3, " 2 CrossBomb")]
    [InlineData(9, 7, 4, " 1 MultiColorBomb")]
    public void Extra_moves_bring_a_chip_for_a_booster_that_is_not_open_yet(
        int index, int level, int row, string extras)
    {
        // Asking must not change the table.
        ExtraMovesSettings.GetExtraMovesReward(index, maxOpenedLevel: 1);
        var offer = ExtraMovesSettings.GetExtraMovesReward(index, level);
        Assert.Equal(Sold($"extra_moves_{row}").guid, offer.storePackageGUID);
        Assert.Equal(extras, string.Concat(offer.chips!.Select(static chip => $" {chip.count} {chip.chipType}"))
            + string.Concat(offer.boosters!.Select(static booster => $" {booster.count} {booster.boosterType}")));
    }

    [Theory]
    [InlineData("""{ "moves": 7, "storePackageGUID": "package/extra_moves_1" }""", null)]
    [InlineData("", "it has no offer")]
    [InlineData("""{ "moves": 7 }""", "an offer has no package")]
    [InlineData("""{ "moves": 7, "storePackageGUID": "gone" }""", "the store has no package gone")]
    [InlineData("""{ "moves": 7, "storePackageGUID": "a", "boosters": [{ "boosterType": 3, "count": 1 }] }""",
        "1 Clock")]
    public void The_configuration_replaces_the_extra_moves_unless_its_table_is_broken(string offer, string? fault)
    {
        if (fault != null) ExpectError($"ExtraMovesRewards is left out: {fault}");
        // Read before the configuration changes, since a broken table has to leave exactly this
        // number in force.
        int usual = ExtraMovesSettings.GetExtraMovesReward(0, 1).moves;
        Configuration.ExtraMovesRewards =
            DotNetJsonParser.Deserialize<ExtraMovesSettings.ExtraMovesRewards>($$"""{ "rewards": [{{offer}}] }""");
        Assert.Equal(fault == null ? 7 : usual, ExtraMovesSettings.GetExtraMovesReward(0, 1).moves);
    }

    /// <summary>
    /// Passes the live belongings and the current configuration, so changes made by a test count at
    /// the next call. The default level of 15 has a daily shop, while 14 has none.
    /// </summary>
    static ShopUI.DailyShopItemUiModel? Today(int level = 15) => Document.commonData.GetOrGenerateDailyShopPackages(
        Inventory.AllInventoryItems, Store.storeDB!.AllPackages, Configuration.DailyShopConfig, level);
}
