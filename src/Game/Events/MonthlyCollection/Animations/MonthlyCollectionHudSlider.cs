/*
 * Slides a screen element between two anchored places, A for forward and B for reverse. The static
 * methods pass a whole group on to the instance Play, leaving out missing or dead sliders, and a
 * null group does nothing. Play replaces a running slide, so the direction can be turned midway.
 */
namespace Purlpaws.MonthlyCollection.Animations;

/// <summary>Takes an element of the screen to one of two places, as one or the other window shows.</summary>
public sealed class MonthlyCollectionHudSlider : Component
{
    public required UIRect Element { get; init; }

    // Forward to A, in reverse to B.
    public Vector2 AnchorA { get; init; }
    public Vector2 AnchorB { get; init; }
    public Vector2 PositionA { get; init; }
    public Vector2 PositionB { get; init; }

    public float Duration { get; init; } = 0.6f;
    public Ease Ease { get; init; } = Ease.InOutCirc;

    public Action? OnStartSlide { get; init; }
    public Action? OnEndSlide { get; init; }

    public static void Play(IEnumerable<MonthlyCollectionHudSlider?>? sliders, bool forward)
    {
        foreach (var slider in sliders ?? []) slider.Alive()?.Play(forward);
    }

    public static void PlayForward(IEnumerable<MonthlyCollectionHudSlider?>? sliders) => Play(sliders, forward: true);
    public static void PlayReverse(IEnumerable<MonthlyCollectionHudSlider?>? sliders) => Play(sliders, forward: false);

    public void PlayForward() => Play(forward: true);
    public void PlayReverse() => Play(forward: false);

    public void Play(bool forward)
    {
        Tweens.Kill(Element.Node);
        var (anchor, position) = forward ? (AnchorA, PositionA) : (AnchorB, PositionB);
        // The position is read before the anchors change and written back after, so the element
        // stays where the player sees it and the tween starts from there. Without this it could
        // jump.
        var seen = Element.Node.Position;
        Element.AnchorMin = Element.AnchorMax = anchor;
        Element.Node.Position = seen;
        OnStartSlide.SafeInvoke();
        Element.SlideTo(position, Duration).WithEase(Ease).Completed(OnEndSlide.SafeInvoke);
    }
}
