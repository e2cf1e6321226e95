namespace Purlpaws.MonthlyCollection.Views;

/// <summary>How coupons look, from one collection to the next. After the last look comes the first one again.</summary>
public abstract class BaseCouponConfig<T>
{
    public abstract IReadOnlyList<T?>? Data { get; }

    public int Count => Data?.Count ?? 0;

    public T? GetDataElement(int index) => Data is { } data && index < data.Count ? data[index] : default;
}

/// <summary>The picture of a coupon in each colour.</summary>
public sealed class CouponImagesConfig : BaseCouponConfig<Sprite>
{
    public static CouponImagesConfig Default => new()
    {
        _sprites = [.. CouponSpineConfig.Colors.Select(static color => Art.Get($"collection/coupon_{color}"))],
    };

    public required IReadOnlyList<Sprite?>? _sprites { get; init; }

    public override IReadOnlyList<Sprite?>? Data => _sprites;
}

/// <summary>Skins of a figure that holds coupons.</summary>
public sealed class CouponSpineConfig : BaseCouponConfig<string>
{
    internal static readonly int[] Colors = [1, 2, 3, 4];

    public required SkeletonData _skeletonDataAsset { get; init; }
    public required IReadOnlyList<string?>? _animationNames { get; init; }

    public override IReadOnlyList<string?>? Data => _animationNames;

    public static CouponSpineConfig For(SkeletonData figure) => new()
    {
        _skeletonDataAsset = figure,
        _animationNames = [.. Colors.Select(static color => $"coupon_color_{color}")],
    };
}
