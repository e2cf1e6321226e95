namespace Purlpaws.Tools;

/// <summary>A player in the shop, for samples, tests and benches. Packages go by their names in the tables.</summary>
public static class Shopper
{
    public static ShopController Shop => Nodes.First<ShopController>(inactive: true)!;
    public static ShopUI Screen => Nodes.First<ShopUI>()!;

    static Inventory Belongings => Core.Get<Inventory>()!;

    public static Package Sold(string name) =>
        Core.Get<StoreManager>()!.GetPackage(NameOrGuid.Resolve($"package/{name}"))!;

    /// <summary>What a package costs without any discount.</summary>
    public static int PriceOf(string name) => (int)Sold(name).Price.amount;

    /// <summary>Makes the player that far and that rich.</summary>
    public static void Become(int level, int coins, int gems = 20)
    {
        Stage.SkipAchievements();
        PlayerSave.Important.currentLevel = level;
        Fill(Belongings.CoinsItem, coins);
        Fill(Belongings.DiamondsItem, gems);

        static void Fill(InventoryItem purse, int amount)
        {
            if (amount > purse.quantity) Belongings.IncCount(purse, amount - purse.quantity);
            else if (amount < purse.quantity) Belongings.DecCount(purse, purse.quantity - amount);
        }
    }

    /// <summary>Opens something for a player whose pet has the fashion power for every ability.</summary>
    public static void WithAbilities(Action open)
    {
        Belongings.AddExtraFashionPower(100_000);
        open();
    }

    /// <summary>Goes from the map into the shop.</summary>
    public static void Enter()
    {
        var bar = Core.Get<UIBottomPanelManager>()!;
        Drive.StepUntil(() => !bar.IsButtonPressed);
        foreach (var tab in Nodes.All<BottomPanelButtonAnim>()) tab.Unlock();
        Drive.Tap("Tab shop");
        Drive.AwaitScreen(SceneName.Shop);
        Drive.Play(0.5);
    }

    /// <summary>Adds a package to the store, with the name and the picture of an item.</summary>
    public static Package Stock(
        ItemTag kind, string looksLike, Price price, int discount, params (string Item, int Quantity)[] entries)
    {
        var (items, store) = (Core.Get<ItemDB>()!, Core.Get<StoreDB>()!);
        var cover = items.GetItemByName(looksLike)!;
        var package = new Package
        {
            packageGUID = $"stock-{store.AllPackages.Length}",
            itemType = kind,
            itemViewGUID = cover.viewGuid,
            localizedName = cover.localizedName,
            localizedDescription = cover.localizedDescription,
            configPrice = new ConfigPrice("", price),
            discountPerCent = new ConfigInt("", discount),
            entryData = [.. entries.Select(entry => new PackageEntryData
            {
                itemGUID = entry.Item switch
                {
                    "coins" => Belongings.CoinsItem.baseGUID,
                    "gems" => Belongings.DiamondsItem.baseGUID,
                    _ => items.GetItemByName(entry.Item)?.guid ?? entry.Item,
                },
                quantity = entry.Quantity,
            })],
        };
        store.dataList[0].Packages.Add(package);
        store.ResetCache();
        return package;
    }

    /// <summary>Makes packages the deals of the day.</summary>
    public static void Deal(int discount, params Package[] packages)
    {
        PlayerSave.Device.dailyShopItemsData = new DailyShopItemsData(
            [.. packages.Select(one => new DailyShopItemsData.Item { packageGuid = one.guid, discount = discount })],
            UnbiasedTime.Now.Date.AddDays(1), moreAvailable: true);
    }

    /// <summary>The first cell of a package; the list is unfolded if need be, and scrolled to it.</summary>
    public static ShopCurrencyTemplateBase ScrollTo(Package package)
    {
        var cell = Screen.Node.GetAllBelow<ShopCurrencyTemplateBase>(inactive: true).First(one => one.Pack == package);
        if (!cell.IsActive) Shop.OnShowAllItemsClick();
        Drive.Play(0.1);

        Drive.ScrollTo(cell.Node);
        Drive.StepUntil(() => cell.State == ShopCurrencyTemplateBase.LoadingState.Ready, 5);
        Drive.Play(0.4);
        return cell;
    }

    /// <summary>Taps a package's cell, and waits until its popup is open.</summary>
    public static void Open(Package package)
    {
        // A single booster has a cell only while it is a deal.
        if (package.itemType == ItemTag.BoosterItem) Shop.BuyOnClick(package);
        else Drive.Tap(ScrollTo(package));
        Drive.Play(1);
    }
}
