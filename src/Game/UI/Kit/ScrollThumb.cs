namespace Purlpaws;

/// <summary>Shows which part of a list is in view, and so that there is more. It hides when all fits.</summary>
public sealed class ScrollThumb : Component
{
    const float LeastLength = 0.12f;

    public required ScrollView List { get; init; }
    public required UIRect Thumb { get; init; }

    protected override void OnFrame()
    {
        float hidden = List.Content.Height - List.Viewport.Height;
        Thumb.Node.Active = hidden > 0;
        if (hidden <= 0) return;
        float length = Math.Max(LeastLength, List.Viewport.Height / List.Content.Height);
        float top = 1 - Math.Clamp(List.Content.AnchoredPosition.Y / hidden, 0, 1) * (1 - length);
        (Thumb.AnchorMin, Thumb.AnchorMax) = (new Vector2(0, top - length), new Vector2(1, top));
    }
}

public static partial class Kit
{
    /// <summary>Along the right edge of what holds the list.</summary>
    public static ScrollThumb AddScrollThumb(this IHasNode frame, ScrollView list, bool onWood = false)
    {
        const float width = 14, inset = 19;
        var track = frame.AddRect("Track");
        (track.AnchorMin, track.AnchorMax) = (Anchor.BottomRight, Anchor.TopRight);
        (track.SizeDelta, track.AnchoredPosition) = (new Vector2(width, -Theme.Space.Large), new Vector2(-inset, 0));
        var thumb = track.AddOrnament("Thumb", "ui/thumb").Fill();
        if (onWood) thumb.Color = Theme.Colors.Ink;
        return track.Node.Add(new ScrollThumb { List = list, Thumb = thumb.Node.Rect! });
    }
}
