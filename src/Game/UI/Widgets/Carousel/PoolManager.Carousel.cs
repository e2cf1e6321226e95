/*
 * Hands out carousel thumbnails from the pool by template and takes them back.
 */
namespace Purlpaws.Pooling;

// The thumbnails of carousels.
public static partial class PoolManager
{
    public static CarouselItemView GetCarouselItem() => Thumbnail(Footprint.DefaultCarouselItem);
    public static CarouselItemView GetCatCarouselItem() => Thumbnail(Footprint.CatCarouselItem);
    public static CarouselItemView GetLocationCarouselItem() => Thumbnail(Footprint.LocationCarouselItem);

    public static void ReleaseCarouselItem(CarouselItemView view) => Release(view);

    /// <summary>
    /// A template for which the pool gives null ends in an exception naming it, so callers get a
    /// usable view or none at all.
    /// </summary>
    static CarouselItemView Thumbnail(string template) =>
        Get<CarouselItemView>(template) ?? throw new InvalidOperationException($"No thumbnail '{template}'");
}
