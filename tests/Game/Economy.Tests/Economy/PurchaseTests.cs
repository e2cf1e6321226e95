/*
 * Checks what a purchase does to the player's belongings: what is given and taken, in which order
 * listeners hear of it, what is refused and what reaches the disk. Buy answers null on success,
 * NotEnoughMoney when the purse is short, and None when the request itself makes no sense.
 * Belongings gives a picture of a document that can be compared, which shows that a refusal
 * changed nothing or that a save is complete. The long run draws random grants, purchases and
 * restarts and holds the inventory against its own ledger after each step.
 */
namespace Purlpaws.Tests.Economy;

public sealed class PurchaseTests : EconomyTest
{
    /// <summary>
    /// A package of two boosters, in the place of one of the store's, where the analytics look it up.
    /// </summary>
    static Package PinsAndBasket()
    {
        // Moves price and entries into pack_pins, which keeps its guid and its place in the store.
        // A second call writes the same values again, so repeated use in one test is harmless.
        var (sold, made) = (Sold("pack_pins"),
            Pack(new Price(40, PriceType.Coins), ("booster_pin", 2), ("booster_basket", 1)));
        (sold.configPrice, sold.entryData) = (made.configPrice, made.entryData);
        return sold;
    }

    [Fact]
    public void A_purchase_gives_then_takes_then_tells_the_buyer_and_is_on_the_disk_after_the_frame()
    {
        Give("coins", 100);
        var told = new List<string>();
        Inventory.eventBus.onItemAdded += (piece, amount, _) => told.Add($"+{amount} {piece.item!.name}");
        Inventory.eventBus.onItemPurchase += (_, amount) => told.Add($"bought {amount}");
        Inventory.eventBus.onItemRemoved += (piece, amount, _) => told.Add($"-{amount} {piece.item!.name}");
        AudioAssistant.Asked += told.Add;

        // Three at 40 are 120, and 25 per cent off leaves 90 of the 100 coins to take. The
        // quantities are multiplied too: 3 times 2 pins and 3 times 1 basket.
        Store.DoRegularPurchase(PinsAndBasket(), () => told.Add("done"), null, 3, 25);
        Assert.Equal(
            ["+6 booster_pin", "bought 6", "+3 booster_basket", "bought 3", "-90 coins", "done", "BuyingItems"], told);
        // Saving is left to the frame, so the disk is compared after this step.
        GameLoop.Step();
        Assert.Equal(Belongings(Document), Belongings(OnDisk()));
    }

    [Fact]
    public void One_coin_too_few_buys_nothing()
    {
        Give("coins", 89);
        string before = Belongings(Document);
        Assert.Equal(PurchaseFailCode.NotEnoughMoney, Buy(PinsAndBasket(), 3, 25));
        Assert.Equal(before, Belongings(Document));
        Assert.Equal(1, Store.GetMissingCurrencyAmount(PinsAndBasket(), 3, 25));
        // One package at full price costs 40, and 40 - 89 = -49: a negative answer is money to
        // spare.
        Assert.Equal(-49, Store.GetMissingCurrencyAmount(PinsAndBasket()));
    }

    [Theory]
    [InlineData(10, PriceType.Coins, "no_such_thing", 1, 1, "there is no item no_such_thing")]
    [InlineData(10, PriceType.Coins, "booster_pin", -2, 1, "it holds -2 of")]
    [InlineData(10, PriceType.Coins, "booster_pin", 1, -1, "the count is -1")]
    [InlineData(10, PriceType.Coins, "booster_pin", 1, 0, "the count is 0")]
    [InlineData(0, PriceType.Coins, "booster_pin", 3, int.MaxValue, "there is no room for")]
    [InlineData(-10, PriceType.Coins, "booster_pin", 1, 1, "its price is -10 Coins")]
    [InlineData(10, PriceType.Store, "booster_pin", 1, 1, "there is nothing to pay 10 Store with")]
    [InlineData(10, PriceType.None, "booster_pin", 1, 1, "there is nothing to pay 10 None with")]
    public void A_purchase_that_makes_no_sense_is_refused_before_anything_changes(
        int price, PriceType currency, string second, int quantity, int count, string line)
    {
        ExpectError($"The package test cannot be bought: {line}");
        Give("coins", 100);
        string before = Belongings(Document);
        // The thimble comes first and is in order, so a check made entry by entry while giving
        // would already have handed it out. In the row with int.MaxValue it is the multiplied
        // quantity that doesn't fit.
        var package = Pack(new Price(price, currency), ("hat_thimble", 1), (second, quantity));
        Assert.Equal(PurchaseFailCode.None, Buy(package, count));
        Assert.Equal(before, Belongings(Document));
    }

    [Theory]
    [InlineData("unknown")]
    [InlineData("")]
    public void An_unknown_package_is_refused(string guid)
    {
        ExpectError($"Store db has no product {guid}");
        Give("coins", 1000);
        Sold("booster_pin").guid = "";
        // Starts as null so that a callback that isn't called can't pass for the expected None.
        PurchaseFailCode? answer = null;
        Store.Purchase(guid, null, (_, code) => answer = code);
        Assert.Equal((PurchaseFailCode.None, 1000), (answer, CountOf("coins")));
    }

    [Fact]
    public void A_discount_above_the_whole_price_does_not_pay_the_buyer()
    {
        Assert.Null(Buy(PinsAndBasket(), discount: 130));
        Assert.Equal((0, 2), (CountOf("coins"), CountOf("booster_pin")));
    }

    [Fact]
    public void A_listener_that_throws_leaves_a_shop_to_note_its_sale()
    {
        ExpectError("tangled");
        Inventory.eventBus.onShopPurchase += static _ => throw new InvalidOperationException("tangled");
        bool isNoted = false;
        // Subscribed after the one that throws, so it is reached only if the bus goes on after an
        // error.
        Inventory.eventBus.onShopPurchase += _ => isNoted = true;
        Inventory.eventBus.FireShopPurchase(Sold("booster_pin"));
        Assert.True(isNoted);
    }

    [Fact]
    public void A_listener_that_throws_does_not_make_a_purchase_free()
    {
        ExpectError("tangled");
        // Given before the faulty listeners are added, so they meet the purchase alone. The 40
        // coins are the exact price and have to be gone in spite of both errors.
        Give("coins", 40);
        Inventory.eventBus.onItemAdded += static (_, _, _) => throw new InvalidOperationException("tangled");
        Inventory.eventBus.onItemPurchase += static (_, _) => throw new InvalidOperationException("tangled");
        Assert.Null(Buy(PinsAndBasket()));
        Assert.Equal((0, 2, 1), (CountOf("coins"), CountOf("booster_pin"), CountOf("booster_basket")));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void In_a_long_run_with_restarts_every_balance_is_its_grants_less_its_payments(int seed)
    {
        ExpectError("cannot be bought");
        // This player buys pets without ever having chosen one.
        AllowError("currentCatGUID is empty");
        var dice = new RandomSource(seed);
        var ledger = Balances();
        var outcomes = new List<PurchaseFailCode?>();
        for (int step = 0; step < 2000; step++)
        {
            // Of 100 rolls 25 grant, 10 spend pins, 7 pass time, 1 restarts, 4 try a pack with an
            // unknown item, and 53 buy from the store, 10 of them twice.
            int roll = dice.Range(0, 100);
            if (roll < 25) Grant(roll < 18 ? "coins" : "diamonds", dice.Range(1, roll < 18 ? 1500 : 60));
            else if (roll < 35) Spend(dice.Range(-2, 4));
            else if (roll < 42) GameLoop.Step(1);
            else if (roll < 43) Restart(TimeSpan.FromHours(dice.Range(0, 30)));
            else
            {
                var all = Store.storeDB!.AllPackages;
                var package = roll < 47 ? Pack(new Price(1, PriceType.Coins), ("booster_paw", 1), ("gone", 1))
                    : all[dice.Range(0, all.Length)];
                // Integer division turns 0 to 11 into counts of 0 to 3, so about a quarter of the
                // attempts have a count of 0 and are refused.
                var (count, discount) = (dice.Range(0, 12) / 3, dice.Range(-20, 120));
                Attempt(package, count, discount);
                // A double tap.
                if (roll >= 90) Attempt(package, count, discount);
            }
            Assert.Equal(ledger.Where(static entry => entry.Value != 0).ToDictionary(), Balances());
            Assert.DoesNotContain(ledger.Values, static quantity => quantity < 0);
        }
        // The interpolation makes a string of the null that means success, as CountBy takes no
        // null key. Each of the three outcomes has to come up more than 50 times, or the run has
        // proved little.
        Assert.All(outcomes.CountBy(static outcome => $"{outcome}"), static kind => Assert.True(kind.Value > 50));
        Assert.Equal(3, outcomes.Distinct().Count());

        void Book(string guid, int amount) => ledger[guid] = ledger.GetValueOrDefault(guid) + amount;

        void Grant(string name, int amount)
        {
            Give(name, amount);
            Book(Kind(name).guid, amount);
        }

        void Spend(int pins)
        {
            // An accepted negative count is booked by its size: -2 takes two pins.
            if (Inventory.DecCount(Piece("booster_pin"), pins)) Book(GuidHelper.PinBoosterGUID, -Math.Abs(pins));
        }

        void Attempt(Package package, int count, int discount)
        {
            outcomes.Add(Buy(package, count, discount));
            if (outcomes[^1] != null) return;
            foreach (var entry in package.entryData) Book(entry.itemGUID, entry.quantity * count);
            // Capped at 100, so a discount of 119 books a payment of 0 and not a gain.
            Book(package.Price.type == PriceType.Coins ? GuidHelper.CoinsGUID : GuidHelper.GemsGUID,
                -Helpers.CalculatePriceWithDiscount(package.Price.amount * count, Math.Min(discount, 100)));
            if (dice.Range(0, 10) != 0) return;
            // As if the power failed after this frame, with no farewell save.
            GameLoop.Step();
            Assert.Equal(Belongings(Document), Belongings(OnDisk()));
        }

        // ToDictionary throws on a repeated key, so this also demands that no two pieces in stock
        // share a baseGUID.
        static Dictionary<string, int> Balances() => Inventory.AllInventoryItems
            .Where(static piece => piece.quantity != 0).ToDictionary(piece => piece.baseGUID, piece => piece.quantity);
    }

    [Fact]
    public void The_store_finds_packages_by_what_they_hold()
    {
        var (packages, pin) = (Store.storeDB!, GuidHelper.PinBoosterGUID);
        Assert.Same(Sold("booster_pin"), packages.FindSingeItemPackage(pin));
        Assert.Same(Sold("pack_pins"), packages.FindSingeItemPackageWithItemTag(pin, ItemTag.BoosterPack));
        var holdingPins = packages.FindPackagesContainingItem(pin);
        Assert.Contains(Sold("pack_emergency_drawer"), holdingPins);
        Assert.All(holdingPins, package => Assert.Contains(package.entryData, entry => entry.itemGUID == pin));
        Assert.Same(Sold("pattern_aqua"), Helpers.GetPatternPackage(Piece("pattern_aqua")));
        Assert.Same(Art.Get("ui/icon_diamond"), Store.GetCurrencySpriteByAmount(PriceType.Diamonds, -1));
    }
}
