namespace Purlpaws;

/// <summary>Where a <see cref="CoinView"/> is drawn, and whether at all.</summary>
public sealed class CoinViewProperties
{
    /// <summary>The layer in which it is drawn, one of the <see cref="DrawLayers"/>.</summary>
    public string? sortingLayerID;

    public int sortingOrder;

    /// <inheritdoc cref="Canvas.Floor"/>
    public int? floor;

    public bool enabled;

    /// <summary>Over a popup the screen's head is darkened behind the counters; over a bright scene it must not be.
    /// </summary>
    public bool hasShade = true;

    public CoinViewProperties() { }

    public CoinViewProperties(Canvas canvas, bool enabled) =>
        (sortingLayerID, sortingOrder, floor, this.enabled) =
            (canvas.SortingLayer, canvas.SortingOrder, canvas.Floor, enabled);
}

// What a screen changes when it borrows the bar, and gives back when it closes.
public sealed partial class CoinView
{
    /// <summary>The counters that are shown.</summary>
    [Flags]
    public enum Setups { None = 0, Coins = 4, Gems = 8, FashionPower = 16, Coupons = 32 }

    readonly Dictionary<string, Vector2> _anchors = new();
    CoinViewProperties? _savedProps;
    Setups? _savedSetups;

    public void ApplySetupFlags(Setups setup)
    {
        buyCoinsHolder.Active = setup.HasFlag(Setups.Coins);
        buyGemsHolder.Active = setup.HasFlag(Setups.Gems);
        fashionPowerHolder.Active = setup.HasFlag(Setups.FashionPower);
        couponsHolder?.Active = setup.HasFlag(Setups.Coupons);
    }

    /// <summary>Shows the counter that such a price is paid from. A price without a counter changes nothing.</summary>
    public void ApplySetupFlags(PriceType priceType, Setups extraSetups)
    {
        if (SetupOf(priceType) is { } own) ApplySetupFlags(own | extraSetups);
    }

    public static Setups? SetupOf(PriceType priceType) => priceType switch
    {
        PriceType.Coins => Setups.Coins,
        PriceType.Diamonds => Setups.Gems,
        PriceType.Coupons => Setups.Coupons,
        _ => null,
    };

    public Setups GetSetupFlags() =>
        (buyCoinsHolder.Active ? Setups.Coins : 0)
        | (buyGemsHolder.Active ? Setups.Gems : 0)
        | (fashionPowerHolder.Active ? Setups.FashionPower : 0)
        | (couponsHolder is { Active: true } ? Setups.Coupons : 0);

    /// <summary>Hides the gems for a price in coins, the coins for one in gems, and the coupons for coupons.</summary>
    /// <returns>Whether the price has a counter.</returns>
    public bool SetupView(PriceType type)
    {
        if (type == PriceType.Coins) buyGemsHolder.Active = false;
        else if (type == PriceType.Diamonds) buyCoinsHolder.Active = false;
        else if (type == PriceType.Coupons) couponsHolder?.Active = false;
        return SetupOf(type) != null;
    }

    public void SaveSetups() => _savedSetups = GetSetupFlags();

    public void RestoreSetups()
    {
        if (_savedSetups is { } saved) ApplySetupFlags(saved);
    }

    internal bool HasShade { get; set; } = true;

    public CoinViewProperties GetProperties() => new(canvas, Node.Active) { hasShade = HasShade };

    public void SetProperties(CoinViewProperties props)
    {
        (canvas.SortingLayer, canvas.SortingOrder, canvas.Floor) =
            (props.sortingLayerID, props.sortingOrder, props.floor);
        (Node.Active, HasShade) = (props.enabled, props.hasShade);
    }

    public void SaveProperties() => _savedProps = GetProperties();

    public void RestoreProperties()
    {
        if (_savedProps != null) SetProperties(_savedProps);
    }

    /// <summary>Where the counters stand in the bar, as seen by somebody who reads from the left.</summary>
    public Vector2 Alignment { get; private set; }

    public void SetAnchor(Vector2 alignment)
    {
        Alignment = alignment;
        layoutGroup.Alignment = LocalizationAssistant.IsArabic ? Turned(alignment) : alignment;
    }

    /// <returns>False if that key holds an alignment already; the first one stays.</returns>
    public bool SaveAnchor(string key) => _anchors.TryAdd(key, Alignment);

    public void SaveAndApplyAnchor(CoinViewAnchor anchor)
    {
        if (SaveAnchor(anchor.key)) SetAnchor(anchor.anchor);
    }

    public void RestoreAnchor(CoinViewAnchor anchor) => RestoreAnchor(anchor.key);

    public void RestoreAnchor(string key)
    {
        if (_anchors.Remove(key, out var alignment)) SetAnchor(alignment);
    }

    static Vector2 Turned(Vector2 alignment) => new(1 - alignment.X, alignment.Y);
}
