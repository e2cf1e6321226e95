namespace Sorrel;

/// <summary>The match-3 kit's shop for real money. The game sells nothing through it.</summary>
public sealed class SorrelStoreAssistant
{
    static SorrelStoreAssistant() => Statics.OnReset(static () => main.marketItemPrices.Clear());

    public static SorrelStoreAssistant main { get; } = new();

    /// <summary>The prices by SKU, as an app store writes them.</summary>
    public Dictionary<string, string> marketItemPrices { get; } = new();

    /// <summary>Does nothing: there is no app store to ask.</summary>
    public void PurchaseIAP(string sku, string goodId, int goodCount) { }
}

/// <summary>The kit's button for such a purchase, with its price.</summary>
public sealed class SorrelStorePurchaserIAP : Component
{
    public required Label price { get; init; }
    public required Button purchaseButton { get; init; }
    public string sku { get; init; } = "";
    public string goodId { get; init; } = "";
    public int goodCount { get; init; }

    public void Refresh() => price.Text = SorrelStoreAssistant.main.marketItemPrices.GetValueOrDefault(sku, "N/A");

    public void Purchase() => SorrelStoreAssistant.main.PurchaseIAP(sku, goodId, goodCount);

    protected override void OnCreate() => purchaseButton.Clicked += Purchase;

    protected override void OnEnable() => Refresh();
}

// The kit's two kinds of product.

public sealed record Cat(string productName, string productDescription, Sprite? productSprite, string price);

public sealed record Live(string productName, string price, string description, Sprite? sprite);
