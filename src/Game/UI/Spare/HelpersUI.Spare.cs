using System.Globalization;

namespace Purlpaws;

public static partial class HelpersUI
{
    const float CountTime = 2;
    const float BubbleSize = 1.15f;
    const float RestBetweenPulses = 2;

    public enum Direction { right = 0, left = 1 }

    /// <summary>Counts up to a number in a text.</summary>
    public static Tween CountdownText(TextProxy text, int score) =>
        Tweens.Count(0, score, CountTime, number => text.text = number.ToString(CultureInfo.InvariantCulture))
            .LivingWith(text);

    /// <summary>Slides an element sideways by its own width.</summary>
    public static Tween Slide(UIRect go, Direction direction, float animTime, float delay = 0, Action? cb = null) =>
        go.SlideXTo(direction == Direction.right ? go.Width : -go.Width, animTime)
            .Relative()
            .After(delay)
            .Completed(cb.SafeInvoke);

    /// <summary>Swells once, also while the game stands still.</summary>
    public static Tween BubbleScale(Node go, float animTime, float delay = 0, Action? cb = null) =>
        go.ScaleTo(BubbleSize, animTime).After(delay).Loops(2, yoyo: true).On(Clock.Unscaled).Completed(cb.SafeInvoke);

    /// <summary>Swells again and again, until the caller ends it.</summary>
    public static Sequence DoPulsation(Node t, float scaleTime, float scaleTarget) => new Sequence()
        .AppendPause(RestBetweenPulses)
        .Append(t.ScaleTo(scaleTarget, scaleTime).WithEase(Ease.OutQuad))
        .Append(t.ScaleTo(1, scaleTime).WithEase(Ease.InQuad))
        .Loops(-1);

    /// <summary>The alpha of a picture, a text or a group; 0 for what has none.</summary>
    public static float GetAlphaValue(Component? component) => component switch
    {
        Drawable drawable => drawable.Alpha,
        CanvasGroup group => group.Alpha,
        _ => 0,
    };

    public static bool IsTweenFadable(Component? component) => component is Drawable or CanvasGroup;

    /// <summary>Fades a picture, a text or a group; null for what can't fade.</summary>
    public static Tween? TryFade(Component? component, float endValue, float duration) => component switch
    {
        Drawable drawable => drawable.FadeTo(endValue, duration),
        CanvasGroup group => group.FadeTo(endValue, duration),
        _ => null,
    };

    /// <summary>Takes a picture of what the player sees.</summary>
    /// <param name="size">In pixels; the whole screen is drawn into it.</param>
    public static Sprite MakeScreenShotUsingRenderTexture(Vector2 size)
    {
        var image = RenderImage.Temporary((int)size.X, (int)size.Y);
        ScreenToRenderTexture(image);
        var picture = image.Read();
        image.Release();
        return picture;
    }

    /// <summary>Puts something where an item's view stands under their common parent: at its origin.</summary>
    public static void PlaceToItemPosition(Node target) => target.LocalPosition = Vector2.Zero;

    /// <summary>The pictures of the parts that have a price tag; without any, that of the first part.</summary>
    public static List<SpriteRenderer> GetPartMeshData(ItemView itemView)
    {
        var tagged = itemView.parts
            .FindAll(static part => part is { priceTag: not null, partRenderer.Sprite: not null });
        return [.. (tagged.Count > 0 ? tagged : itemView.parts.Take(1))
            .Select(static part => part.partRenderer).OfType<SpriteRenderer>()];
    }

    public static void MakeClothParticles(ItemView itemView, params ReadOnlySpan<Particles> particles) =>
        MakeClothParticles(GetPartMeshData(itemView), particles);
}
