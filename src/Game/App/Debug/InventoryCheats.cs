/*
 * Fills the debug panel with buttons that change the player's inventory. AddButtons is the entry:
 * it takes the items from the inventory's initial data and from the item and store databases, and
 * registers a callback for each button, so the work is done only at a press. Give and TakeAll
 * change the count of one stack at a time. The count buttons come in pairs that share a step,
 * which lives in the closures of AddCountButtons and not in a field.
 */
namespace Purlpaws;

/// <summary>The inventory's buttons on the debug panel.</summary>
sealed class InventoryCheats(Inventory inventory)
{
    const string EconomyCheats = "Economy", ItemCheats = "Inventory", YarnCheats = "Yarns";
    /// <summary>
    /// The title "Add all but 3 daily shop items" spells its number out, so it has to change
    /// together with DailyItemsLeft.
    /// </summary>
    const int CheatedYarn = 10, DailyItemsLeft = 3;

    /// <summary>A button gives its least at first, and more as the player grows richer.</summary>
    readonly record struct Steps(int Least, int Most, int Multiplier, string Category);

    /// <summary>
    /// The numbers are least, most and multiplier. Toys go 1, 10 and stay there; boosters go 1, 10,
    /// 100; yarn goes 10, 50, 250 and then 1000, because 1250 is cut to the most.
    /// </summary>
    static readonly Steps
        currencySteps = new(100, 100000, 10, EconomyCheats),
        yarnSteps = new(10, 1000, 5, YarnCheats),
        toySteps = new(1, 10, 10, EconomyCheats),
        boosterSteps = new(1, 100, 10, EconomyCheats);

    /// <summary>
    /// The buttons that give yarn, in the order of <see cref="Inventory.InventoryInitialData.AllCoilGuids"/>.
    /// </summary>
    static readonly (string Name, string Color)[] coilButtons =
    [
        ("red coil", "red"), ("green coil", "green"), ("blue coil", "cyan"), ("yellow coil", "orange"),
        ("purple coil", "purple"), ("pink coil", "fuchsia"), ("lemon coil", "yellow"), ("dark blue coil", "blue"),
        ("dark green coil", "green"),
    ];

    static IEnumerable<Item> AllKinds => Core.GetOrDefault<ItemDB>()?.allItems ?? [];
    static IEnumerable<Package> AllPackages => Core.GetOrDefault<StoreDB>()?.AllPackages ?? [];

    public void AddButtons()
    {
        if (!Core.Exists<DebugPanel>()) return;
        var own = inventory.initialData;
        AddCountButtons("coins ◯", own.coinsItem, currencySteps);
        AddCountButtons("gems ♦", own.diamondsItem, currencySteps);
        AddCountButtons("coupons", own.couponsItem, currencySteps);
        AddFashionPowerCheats();
        AddClothesCheats();
        AddYarnAndAccessoryCheats();
        AddCountButtons("bow toy", own.toyBowItem, toySteps);
        AddCountButtons("comb toy", own.toyCombItem, toySteps);
        AddCountButtons("rattle toy", own.toyRattleItem, toySteps);
        AddCountButtons("pin boosters", own.pinBoosterItem, boosterSteps);
        AddCountButtons("basket boosters", own.basketBoosterItem, boosterSteps);
        AddCountButtons("cross boosters", own.crossBoosterItem, boosterSteps);
        AddCountButtons("paw boosters", own.pawBoosterItem, boosterSteps);
    }

    void AddFashionPowerCheats()
    {
        foreach (int amount in (int[])[10, 100, 1000])
            DebugPanel.AddDelegate($"Add {amount} FP ✧", EconomyCheats, () => inventory.AddExtraFashionPower(amount));
        DebugPanel.AddDelegate("Remove Extra FP ✧", EconomyCheats, inventory.RemoveExtraFashionPower);
        DebugPanel.AddDelegate("Remove All FP ✧", EconomyCheats, inventory.RemoveAllFashionPower);
        DebugPanel.AddDelegate("Dump FP to log ✧", EconomyCheats, inventory.DumpFashionPower);
    }

    void AddClothesCheats()
    {
        DebugPanel.AddDelegate("hide/show layer info on tag", ItemCheats,
            static () => KnittingPriceTag.SetDebugShowLayerOnTag(!KnittingPriceTag.debugShowLayerOnTag));
        DebugPanel.AddDelegate("Add Wings", ItemCheats, () => Give(GuidHelper.WingsGuid, 1));
        // Kinds and FirstItemsOf take the database at once, while the panel is being filled, and
        // test its entries at each press. A database that appears later is not noticed by these
        // buttons.
        Offer("Add all Shop clothes", FirstItemsOf(static package =>
            package.itemType == ItemTag.ShopItem && package.available));
        // This goes by the slot on the character, while the single accessory buttons further down
        // go by the item tag, so the two sets need not match.
        Offer("Add all Accessories", Kinds(static item => item.charSlotType == CharacterSlotType.Accessory));
        Offer("Add all special Clothes", Kinds(static item => item.IsSpecialOrigin));
        Offer("Add all Knitted Clothes", Kinds(static item => item.itemTag == ItemTag.KnittingItem));
        Offer("Add all Knitted Without Level",
            Kinds(static item => item is { itemTag: ItemTag.KnittingItem, RestrictionLevel: 0 }));

        var daily = FirstItemsOf(static package => (Configuration.DailyShopConfig ?? DailyShopConfig.Default)
            .items.Any(listed => listed.packageGuid == package.packageGUID));
        Offer("Add all daily shop items", daily);
        // Skips the first three that the player lacks, not three of the whole list. With ten items
        // and four owned, six are lacking and three are added; a second press finds three lacking
        // and adds none. ToList in Offer ends this walk before the first item is made, so the test
        // sees the inventory as it was at the press.
        Offer("Add all but 3 daily shop items",
            daily.Where(guid => inventory.GetInventoryItemByBaseGUID(guid) == null).Skip(DailyItemsLeft));

        // The sequences are lazy: each press walks them anew.
        void Offer(string name, IEnumerable<string> guids) =>
            DebugPanel.AddDelegate(name, ItemCheats,
                () => guids.ToList().ForEach(guid => inventory.GetOrCreateIfKnown(guid)));

        static IEnumerable<string> Kinds(Func<Item, bool> fits) => AllKinds.Where(fits).Select(item => item.guid);

        // Only the first entry of a package counts; OfType drops the nulls that come from packages
        // without one.
        static IEnumerable<string> FirstItemsOf(Func<Package, bool> fits) =>
            AllPackages.Where(fits).Select(static package => package.GetFirstEntry()?.itemGUID).OfType<string>();
    }

    void AddYarnAndAccessoryCheats()
    {
        var coils = inventory.initialData.AllCoilGuids.ToList();
        var patterns = AllKinds.Where(static item => item.itemTag == ItemTag.PatternItem).ToList();

        DebugPanel.AddDelegate("Add all yarns", YarnCheats, () => coils.ForEach(coil => Give(coil, CheatedYarn)));
        DebugPanel.AddDelegate("Add all patterns", YarnCheats,
            () => patterns.ForEach(pattern => Give(pattern.guid, CheatedYarn)));
        // Zip pairs by position and stops at the shorter list: a coil beyond the end of
        // coilButtons gets no button of its own, though "Add all yarns" still gives it, and a
        // changed order of guids would put names on the wrong coils.
        foreach (var (guid, (name, color)) in coils.Zip(coilButtons)) AddCountButtons(name, guid, yarnSteps, color);
        DebugPanel.AddDelegate("Remove all Coils", YarnCheats, () => coils.ForEach(TakeAll));
        DebugPanel.AddDelegate("Knit all available clothes", ItemCheats,
            static () => Knitting.KnitAllAvailable(ChipColor.Random));

        foreach (var pattern in patterns) AddCountButtons($" {pattern.localizedName.value} ", pattern.guid, yarnSteps);
        foreach (var accessory in AllKinds.Where(static item => item.itemTag == ItemTag.Accessory))
            DebugPanel.AddDelegate($"Add {accessory.localizedName.value}", ItemCheats, () => Give(accessory.guid, 1));
        DebugPanel.AddDelegate("Remove all Patterns", YarnCheats,
            () => patterns.ForEach(pattern => TakeAll(pattern.guid)));
    }

    void AddCountButtons(string name, string guid, Steps steps, string? color = null)
    {
        int step = steps.Least;
        DebugPanel.ButtonInfo? add = null;
        add = DebugPanel.AddDelegate(Title(), steps.Category, () =>
        {
            int next = step * steps.Multiplier;
            // The step grows once the stack holds half of the next step. Coins from zero: four
            // presses of 100 give 400, the fifth gives 500, which is half of 1000, so the next
            // press gives 1000. One press moves it by one step at most, however much the player
            // already holds.
            if (Give(guid, step) >= next / 2) SetStep(Math.Min(next, steps.Most));
        });
        DebugPanel.AddDelegate($"Remove all {name}", steps.Category, () =>
        {
            TakeAll(guid);
            SetStep(steps.Least);
        });

        string Title() => $"Add {step} {name}".Colorify(color);

        void SetStep(int size)
        {
            step = size;
            add?.SetTitle(Title());
        }
    }

    /// <returns>How many the player has now.</returns>
    int Give(string guid, int count)
    {
        var stack = inventory.GetOrCreateInventoryItemByGUID(guid);
        inventory.IncCount(stack, count);
        return stack.quantity;
    }

    void TakeAll(string guid)
    {
        // An item without a stack is left alone, whereas Give would make one.
        if (inventory.GetInventoryItemByBaseGUID(guid) is { } stack) inventory.DecCount(stack, stack.quantity);
    }
}
