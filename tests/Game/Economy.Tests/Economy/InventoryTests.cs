/*
 * Checks that the purse, the garments and the numbers derived from them stay in step with the
 * saved document. A test changes the inventory, then compares the live items with the records of
 * the document, with the copy on disk or with what a restart loads again. Changes reach the disk
 * on a step of the game loop, so tests that read the disk step first. Other cases cover fashion
 * power, yarn on offer, timed buffs and the debug buttons, which work on the same inventory.
 */
namespace Purlpaws.Tests.Economy;

public sealed class InventoryTests : EconomyTest
{
    static List<InventoryItemData> Records => Document.importantData.inventoryData;

    /// <summary>
    /// A refused change returns false, leaves the quantity and tells nobody. Adding int.MaxValue to
    /// 10 is refused, since the sum does not fit an int. Taking 0 is refused when nothing is held
    /// but done when 10 are held, and then an event with 0 is sent.
    /// </summary>
    [Theory]
    [InlineData(10, "+", 5, 15, true)]
    [InlineData(10, "+", 0, 10, false)]
    [InlineData(10, "+", int.MaxValue, 10, false)]
    [InlineData(10, "-", 10, 0, true)]
    [InlineData(10, "-", 11, 10, false)]
    [InlineData(10, "-", 0, 10, true)]
    [InlineData(10, "-", -5, 10, false)]
    [InlineData(0, "-", 0, 0, false)]
    public void A_change_is_made_saved_and_told_or_none_of_it(int held, string sign, int count, int left, bool isDone)
    {
        var coins = Inventory.CoinsItem;
        Inventory.IncCount(coins, held);
        var told = new List<int>();
        Inventory.eventBus.onItemAdded += (_, amount, _) => told.Add(amount);
        Inventory.eventBus.onItemRemoved += (_, amount, _) => told.Add(amount);

        Assert.Equal(isDone, sign == "+" ? Inventory.IncCount(coins, count) : Inventory.DecCount(coins, count));
        Assert.Equal(isDone ? [count] : [], told);
        Assert.Equal((left, left), (coins.quantity, Records.Single(record => record.guid == coins.baseGUID).quantity));
    }

    [Fact]
    public void Copies_of_a_garment_keep_their_own_quantity_colours_and_notes_over_a_restart()
    {
        var (red, blue) = (Knit("hat_beret", ChipColor.Red), Knit("hat_beret", ChipColor.Blue));
        Inventory.IncCount(blue, 1);
        red.SetCustomData("CatName", "Kit");
        // The first note stays: the second call with the same key does not replace Kit, as the
        // result after the restart shows.
        red.SetCustomData("CatName", "Tom");
        Inventory.SaveInventoryItem(red);

        Restart();
        Assert.Equal([(ChipColor.Red, 0, "Kit"), (ChipColor.Blue, 1, "")],
            Inventory.GetInventoryItemsByBaseGUID(red.baseGUID).Select(static copy =>
                (copy.itemViewParams.partParams[0].color, copy.quantity, copy.GetCustomData("CatName"))));
    }

    [Fact]
    public void Loading_drops_spare_blanks_mends_debts_and_keeps_unknown_things_in_the_save()
    {
        var beret = Kind("hat_beret");
        Knit("hat_beret", ChipColor.Red);
        // Together with the red copy this makes three berets. Loading keeps the red one and a
        // single blank, so two remain, one of them without colours.
        Records.AddRange(new(beret, 1), new(beret, 1), new("from a later version", 3));
        Records.Find(static record => record.guid == GuidHelper.CoinsGUID)!.quantity = -40;
        Records.RemoveAll(static record => record.guid == GuidHelper.GemsGUID);

        Restart();
        Assert.Equal((2, 1), (Inventory.GetBaseItemsCount(beret.guid),
            Inventory.GetItemWithoutParamsByBaseGUIDCount(beret.guid)));
        Assert.Equal(2, Records.Count(record => record.guid == beret.guid));
        // The unknown thing has a record but no live item, which accounts for the difference of
        // one.
        Assert.Equal(Records.Count - 1, Inventory.AllInventoryItems.Count);
        Assert.Equal((0, 0), (Inventory.CoinsItem.quantity, Inventory.DiamondsItem.quantity));
    }

    [Fact]
    public void A_new_player_gets_what_the_configuration_says_once()
    {
        Configuration.InitialData = DotNetJsonParser.Deserialize<InitialData>("""
            { "inventory": { "coins": 300, "redCoils": 5, "pinPoosters": 2, "crossBoosters": 3, "initialItems": [
              { "item": "item/pattern_coral", "count": 4 }, { "item": "item/wings", "count": 0 },
              { "item": "unknown", "count": 1 } ] } }
            """);
        Records.Clear();
        Inventory.SetFirstEntryData();
        // The second call must add nothing: the red coils stay at 5 instead of growing to 10.
        Inventory.SetFirstEntryData();

        Assert.Equal(3 + 9 + 3 + 1, Records.Count);
        // Kinds with a quantity other than zero. The wings with count 0 and the unknown item are
        // not among them, nor are the configured coins and crossBoosters.
        Assert.Equal([("coil_red", 5), ("booster_pin", 2), ("pattern_coral", 4)], Records
            .Where(static record => record.quantity != 0)
            .Select(static record => (Items.GetItem(record.guid)!.name, record.quantity)));
    }

    [Fact]
    public void A_piece_leaves_the_save_together_with_what_comes_in_its_place()
    {
        var piece = Outfitter.Give(Outfitter.Scarf);
        GameLoop.Step();
        Inventory.RemoveInventoryItemByGUID(piece.referenceGUID);
        // The removal alone is not written yet. It goes to disk with the coins on the next step,
        // so the save does not hold a state in between that has neither.
        Assert.Contains(OnDisk().importantData.inventoryData, record => record.refItemGUID == piece.referenceGUID);
        Give("coins", 7);
        GameLoop.Step();
        Assert.Equal(Belongings(Document), Belongings(OnDisk()));
    }

    [Fact]
    public void A_patch_skips_what_is_broken_and_leaves_no_debt()
    {
        ExpectError("Item guid gone not found in ItemDB!");
        Give("coins", 10);
        Give("diamonds", 10);
        Give("booster_pin", 10);
        string coins = Inventory.CoinsItem.referenceGUID;
        // A change names an existing piece by its own guid, or a kind by the guid inside. Coins go
        // 10 + 100 + 50 = 160, diamonds 10 - 25 stop at 0, the pin boosters become 12. The unknown
        // kind is reported and skipped, and taking away a neck_picnic that is not owned creates
        // none.
        PatchData[] changes =
        [
            Change("a", "gone", 1), Change(coins, "", 100), Change(coins, "", 50),
            Change(Inventory.DiamondsItem.referenceGUID, "", -25), Change("b", GuidHelper.PinBoosterGUID, 2),
            Change("c", Kind("hat_thimble").guid, 1), Change("d", Kind("neck_picnic").guid, -1),
        ];
        Inventory.ApplyAdminPatchData(new AdminPatchData([new Patch { data = changes }]));

        Assert.Equal([160, 0, 12, 1], "coins diamonds booster_pin hat_thimble".Split().Select(CountOf));
        Assert.False(Inventory.AlreadyContains(Kind("neck_picnic").guid));
        Assert.Equal(Kind("hat_thimble").FashionPower, Inventory.FashionPowerAmount);
        GameLoop.Step();
        Assert.Equal(Belongings(Document), Belongings(OnDisk()));

        static PatchData Change(string key, string kind, int by) =>
            new() { guid = key, value = new InventoryItemData { guid = kind, quantity = by } };
    }

    [Fact]
    public void A_garment_counts_once_it_is_knitted_and_a_pattern_doubles_it_once()
    {
        int hat = Kind("hat_beret").FashionPower, scarf = Kind("scarf_opinions").FashionPower;
        var totals = new List<(int Told, int Total)>();
        Inventory.eventBus.onFashionPowerAdd += told => totals.Add((told, Inventory.FashionPowerAmount));
        Inventory.GetOrCreateInventoryItemByGUID(Kind("hat_beret").guid);
        Inventory.AddPurchasedFashionPower(Kind("hat_beret"));
        // Having the item is not enough: before a knitted copy exists, adding its power changes
        // nothing and tells nobody.
        Assert.Empty(totals);

        Knit("hat_beret", ChipColor.Red);
        Knit("scarf_opinions", ChipColor.Red);
        foreach (bool withPattern in new[] { false, false, true, true })
            Inventory.AddFashionPower(Kind("hat_beret"), withPattern);
        Inventory.AddFashionPower(Kind("scarf_opinions"), knittedWithPattern: true);
        // Listeners are told the plain power of the garment on each call, even when the total
        // stays. The total takes the hat once, once more with the first pattern, and the scarf
        // twice at a stroke.
        Assert.Equal([(hat, hat), (hat, hat), (hat, 2 * hat), (hat, 2 * hat), (scarf, 2 * hat + 2 * scarf)], totals);

        Restart();
        Assert.Equal((true, 2 * hat + 2 * scarf), (Inventory.initialFPCalculated, Inventory.FashionPowerAmount));
    }

    [Fact]
    public void Yarn_is_on_offer_once_its_level_is_won_or_the_player_has_some()
    {
        Level = 3;
        Inventory.IncCoil(ChipColor.Lemon, 3);
        Assert.Equal([ChipColor.Purple, ChipColor.Lemon], Inventory.GetAvailableColorCoils().Keys);
        Level = 4;
        Assert.Equal(4, Inventory.GetAvailableColorCoils().Count);
    }

    [Fact]
    public void A_garment_on_the_needles_is_not_knitted_yet()
    {
        Piece("hat_beret");
        Assert.False(ItemHelper.AreAllItemsKnitted([Kind("hat_beret")]));
        var needles = Document.characterData.timeKnittingItems;
        needles.Add(new() { itemRefGuid = Knit("hat_beret", ChipColor.Red).referenceGUID });
        // The knitted copy is there, but its entry among the timed knitting items keeps it from
        // counting until that is cleared.
        Assert.False(ItemHelper.AreAllItemsKnitted([Kind("hat_beret")]));
        needles.Clear();
        Assert.True(ItemHelper.AreAllItemsKnitted([Kind("hat_beret")]));
    }

    [Fact]
    public void The_pet_moves_into_a_new_home()
    {
        Give("home_laundry_basket");
        var pet = Document.characterData;
        Assert.Equal((1, "home_laundry_basket"), (pet.currentlocationLevel, pet.currentLocationName));
    }

    [Fact]
    public void Buffs_run_one_after_the_other_also_while_the_game_is_closed()
    {
        const TimedAbilityTypes luck = (TimedAbilityTypes)1;
        MakeBuff();
        Give("toy_comb", 2);
        Assert.Equal(60, MinutesLeft());

        Stage.Restart(TimeSpan.FromMinutes(40));
        // Stops in the gap where the items are loaded, which MakeBuff needs, and the saved buffs
        // are not yet read.
        StepUntil(static () => Core.Exists<TimedAbilityController>() && Core.GetOrDefault<ItemDB>()?.IsLoaded == true);
        // Before the saved ones are read.
        Assert.False(Core.Get<TimedAbilityController>()!.IsReady);
        Core.Get<TimedAbilityController>()!.RegisterAbility(MakeBuff());
        Stage.SkipToMap();
        // Two buffs of 30 minutes gave 60. After 40 minutes away the first has run out and the
        // second has 20 left; the one registered early adds 30, which makes 50. One comb is used
        // up, and two buffs are saved.
        Assert.Equal((50, 1, 2), (MinutesLeft(), CountOf("toy_comb"), Document.characterData.timedAbilities.Count));

        static int MinutesLeft() =>
            (int)Math.Round(Core.Get<TimedAbilityController>()!.AbilityTimeLeft(luck).TotalMinutes);

        static Item MakeBuff()
        {
            var comb = Kind("toy_comb");
            (comb.itemTag, comb.timedAbility, comb.statsLimitMinutes) = (ItemTag.BuffItem, luck, 30);
            return comb;
        }
    }

    [Fact]
    public void The_cheats_give_more_as_the_player_grows_richer_and_none_of_them_fails()
    {
        Stage.Restart();
        if (!Core.Exists<DebugPanel>()) new Node("Debug").Add(new DebugPanel()).Node.KeepAcrossScenes();
        Stage.SkipToMap();
        var panel = Core.Get<DebugPanel>()!;
        var add = DebugPanel.GetDelegate("Add 100 coins ◯", "Economy")!;
        for (int press = 0; press < 6; press++) add.Click();
        // Fits five presses of 100 and a sixth of 1000; the title changes along with the amount.
        Assert.Equal((1500, "Add 1000 coins ◯"), (CountOf("coins"), add.Title));

        panel.SetCategoryStatus("Balances", isOpen: true);
        GameLoop.Step(1);
        Assert.Equal("1500", panel.Values[("Coins number: ", "Balances")]);

        // The coins last: a toy that is taken away counts as played with, and pays some.
        var cheats = panel.Buttons.Where(static one => one.category is "Economy" or "Inventory" or "Yarns");
        // False sorts before true, so the coin buttons come last. OrderBy reads the whole list
        // before the first click, so a button that changes the list does not disturb the loop.
        foreach (var button in cheats.OrderBy(static one => one.Title.Contains("coins"))) button.Click();
        Assert.Equal((0, "Add 100 coins ◯"), (CountOf("coins"), add.Title));
        Assert.Equal(Items.allItems.Count(static item => item.clothesType != ClothesType.NotClothes),
            Inventory.ClothesItems.Count);
    }

    /// <summary>
    /// Gives a new coloured copy whose quantity is still 0: the 1 passed to AddInventoryItem does
    /// not become the quantity, as the red beret that loads with 0 shows.
    /// </summary>
    static InventoryItem Knit(string name, ChipColor color)
    {
        var copy = new InventoryItem(Kind(name));
        copy.itemViewParams.partParams.Add(new ItemPartParams { itemPartName = "layer_0", color = color });
        Inventory.AddInventoryItem(copy, 1, forceSave: true);
        return copy;
    }
}
