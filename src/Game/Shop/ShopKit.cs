namespace Purlpaws;

/// <summary>The parts that the shop's cells and popups share.</summary>
static class ShopKit
{
    /// <summary>A little shop window with curtains. Its picture stands at the origin of its parent.</summary>
    public static Image AddShopWindow(this IHasNode parent, float pictureSize = 400)
    {
        const float height = 560, degreesPerSecond = 12;
        var window = parent.AddOrnament("Shop Window", "shop/window", new(Theme.Sizes.BodyWidth, height));
        var stand = window.AddRect("Stand").At(0, -6);
        var rays = stand.AddOrnament("Rays", "ui/rays", new(height));
        rays.Node.Add(new AxisRotator { rotationSpeed = degreesPerSecond });

        var picture = stand.AddOrnament("Picture", null, new(pictureSize));
        (picture.KeepsShape, picture.Enabled) = (true, false);
        return picture;
    }

    /// <summary>Adds a countdown at the foot of a shop window; off, as most offers have no end.</summary>
    public static BaseTimer AddTimeLeft(this PopupWindow window) =>
        window.Part<Image>("Shop Window").AddCountdown("Time Left").At(Anchor.Bottom, 0, 28).Off();

    /// <summary>The pet of a package sits down in a shop window, in place of that window's picture.</summary>
    public static async Task SeatPet(this Image picture, Package package)
    {
        const float size = 0.85f, sill = -205;
        if (package.FirstItem() is not { } pet || await ItemLease.Load(pet, picture.DestroyToken) is not { } body)
            return;
        var view = CatView.BuildExtra(picture.Node.Parent!.AddRect("Seat").At(0, sill).Scaled(size).Node);
        view.Clock = Clock.Unscaled;
        view.SetCat(body);
        view.SkipFade();
        picture.Enabled = false;
    }

    /// <summary>The words on the ribbon, for a name that is no fixed phrase.</summary>
    public static TextProxy TitleSetByCode(this PopupWindow window)
    {
        window.Panel.Title.Node.Get<LocalizedText>()?.Enabled = false;
        return window.Panel.Title;
    }

    public static PriceButton AddBuyButton(this PopupWindow window, out PriceTag price)
    {
        var button = window.Buttons.AddPriceButton("Buy", key: "shop/buy");
        price = button.Price;
        return button;
    }

    /// <summary>Adds a field for a number, which stands between a minus and a plus.</summary>
    public static TextProxy AddNumberField(this IHasNode row) =>
        row.AddInset("Field", new(480, Theme.Sizes.Touch)).AddText("Text", "", Theme.Heading, new(440, 110));

    /// <summary>Adds the number of a thing in a shop window. It always has the same place and size.</summary>
    public static TextProxy AddAmount(this IHasNode stand) => stand.AddTimes("Count", 110).At(300, -130);

    /// <summary>Adds the number of a thing.</summary>
    public static TextProxy AddTimes(this IHasNode parent, string name, float size) =>
        parent.AddText(name, "", Theme.Count with { Size = size }, new(3 * size, 1.5f * size)).AsTimes();

    /// <summary>Tells the player, above a popup, that there is not enough money for a package.</summary>
    public static void ShowCurrencyGuide(this BaseUI popup, Package package, int count, int discount)
    {
        int missing = Core.Get<StoreManager>()?.GetMissingCurrencyAmount(package, count, discount) ?? 0;
        var guide = Core.Get<UIManager>()?.InstantiateBuyCoins(popup.Node, package.Price.type, missing);
        if (popup.canvas is not { } below) return;

        Helpers.SetCanvasesLayerAndOrder(
            guide?.Node, below.Root.SortingLayer ?? DrawLayers.Popup, below.SortingOrder, delta: true);
    }

    /// <summary>How much of a currency a package gives.</summary>
    public static int AmountOf(this Package package, PriceType currency) => package
        .GetAllByGUID(Core.Get<Inventory>()?.GetCurrencyItem(currency)?.baseGUID ?? "").Sum(static one => one.quantity);

    /// <summary>
    /// Adds the fashion power of a package's garments. Pass this to the store, so that it is saved with the payment.
    /// </summary>
    public static void CountFashionPower(this Package package)
    {
        foreach (var entry in package.entryData)
        {
            if (Core.Get<ItemDB>()?.GetItemSafe(entry.itemGUID) is { } item
                && (package.itemType == ItemTag.ShopItem || item.itemTag is ItemTag.ShopItem or ItemTag.Accessory))
                Core.Get<Inventory>()?.AddPurchasedFashionPower(item);
        }
    }

    public static bool CanPay(this Package package, int discount, int count = 1) =>
        Core.Get<StoreManager>()?.CanPurchase(package, count, discount) ?? false;
}
