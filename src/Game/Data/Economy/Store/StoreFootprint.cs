namespace Purlpaws;

/// <summary>The pictures of prices and badges.</summary>
public sealed class StoreFootprint : Component
{
    public const string Path = nameof(StoreFootprint);

    /// <param name="quantity">The smallest amount for which this picture is shown.</param>
    public sealed record PriceEntry(int quantity, Sprite? priceSprite, PriceType priceType);

    /// <param name="prefab">The template of a badge that is more than a sprite.</param>
    public sealed record BadgeEntry(Sprite? sprite, Template? prefab, BadgeType badgeType);

    /// <summary>The pictures of prices, for each currency in the order of rising amounts.</summary>
    public List<PriceEntry> priceViews { get; init; } = [];

    public List<BadgeEntry> badgeViews { get; init; } = [];

    internal static void Register() => Templates.Register(Path, static () => new Node(Path).Add(new StoreFootprint
    {
        priceViews =
        [
            new(0, Art.Get("ui/icon_coin"), PriceType.Coins),
            new(0, Art.Get("ui/icon_diamond"), PriceType.Diamonds),
            new(0, Art.Get("ui/icon_coupon"), PriceType.Coupons),
        ],
        badgeViews =
        [
            new(Art.Get("shop/badge"), null, BadgeType.Hot),
            new(Art.Get("shop/badge@pink"), null, BadgeType.Off),
            new(Art.Get("shop/badge@green"), null, BadgeType.New),
            new(Art.Get("shop/badge@blue"), null, BadgeType.YouNeed),
            new(Art.Get("shop/badge@purple"), null, BadgeType.MostPopular),
            new(Art.Get("shop/badge@yellow"), null, BadgeType.BestValue),
        ],
    }).Node);
}
