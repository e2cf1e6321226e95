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

    public CoinViewProperties() { }

    public CoinViewProperties(Canvas canvas, bool enabled) =>
        (sortingLayerID, sortingOrder, floor, this.enabled) =
            (canvas.SortingLayer, canvas.SortingOrder, canvas.Floor, enabled);
}

/// <summary>All about a <see cref="CoinView"/> that a borrower may change.</summary>
/// <param name="Home">What it hangs under; null for nothing.</param>
/// <param name="Live">The numbers that follow the purse.</param>
sealed record CoinViewState(Node? Home, Vector2 Position, Vector2 Alignment, CoinView.Setups Counters,
    CoinViewProperties Properties, IReadOnlyList<TextProxy> Live);

// What a screen sets on its own bar, and a CoinViewLoan brings back after a popup has changed it.
public sealed partial class CoinView
{
    /// <summary>The counters that are shown.</summary>
    [Flags]
    public enum Setups { None = 0, Coins = 4, Gems = 8, FashionPower = 16, Coupons = 32 }

    /// <summary>Those that run, the latest last.</summary>
    internal readonly List<CoinViewLoan> loans = [];

    internal CoinViewState State
    {
        get => new(Node.Parent, Node.Rect!.AnchoredPosition, Alignment, GetSetupFlags(), GetProperties(),
            [.. new[] { _coinCount, _gemCount, _fashionPowerCount }.Where(IsLive)]);
        set
        {
            ApplySetupFlags(value.Counters);
            Node.SetParent(value.Home, keepWorld: false);
            Node.Rect!.AnchoredPosition = value.Position;
            SetAnchor(value.Alignment);
            SetProperties(value.Properties);
            // No number is frozen again: the money that it waited for may have landed meanwhile.
            foreach (var number in value.Live.Except(awaiting)) SetLive(number, live: true);
        }
    }

    public void ApplySetupFlags(Setups setup)
    {
        buyCoinsHolder.Active = setup.HasFlag(Setups.Coins);
        buyGemsHolder.Active = setup.HasFlag(Setups.Gems);
        fashionPowerHolder.Active = setup.HasFlag(Setups.FashionPower);
        // Whoever opens a guide listens by now; elsewhere, the crown is no button. A lesson may hold it, too.
        _fpButton.Enabled &= FpGuideOnClick != null;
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

    public CoinViewProperties GetProperties() => new(canvas, Node.Active);

    public void SetProperties(CoinViewProperties props)
    {
        (canvas.SortingLayer, canvas.SortingOrder, canvas.Floor) =
            (props.sortingLayerID, props.sortingOrder, props.floor);
        Node.Active = props.enabled;
    }

    /// <summary>Where the counters stand in the bar, as seen by somebody who reads from the left.</summary>
    public Vector2 Alignment { get; private set; } = Anchor.Default;

    public void SetAnchor(Vector2 alignment)
    {
        Alignment = alignment;
        layoutGroup.Alignment = LocalizationAssistant.IsArabic ? Turned(alignment) : alignment;
    }

    public void SetAnchor(CoinViewAnchor place) => SetAnchor(place.anchor);

    static Vector2 Turned(Vector2 alignment) => new(1 - alignment.X, alignment.Y);
}
