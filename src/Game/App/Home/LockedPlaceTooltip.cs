/*
 * Hides the tooltip that still shows, then makes one with the given text and points it at the top
 * of the carousel. The caller keeps the result for the next call; it is null if none could be
 * made.
 */
namespace Purlpaws;

/// <summary>Says above a place in a carousel how it is won.</summary>
static class LockedPlaceTooltip
{
    public static TooltipUI? Show(string text, ThumbCarousel carousel, TooltipUI? replaces)
    {
        if (replaces.Alive() is { IsShowing: true }) replaces!.HideAndDestroy();
        var tooltip = Core.Get<UIManager>()?.InstantiateTooltip(withAnim: true, null, Footprint.LocationUnlockTooltip);
        if (tooltip == null) return null;
        tooltip.BindToolTip(new BindParams().Add("txt-text", text));
        tooltip.PointAt(carousel.AnchorTooltipUpper);
        return tooltip;
    }
}
