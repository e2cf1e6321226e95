namespace Purlpaws.Engine;

/// <summary>What can be moved, said on the things themselves. Rotations are degrees, places units.</summary>
public static class TweenVerbs
{
    static readonly TweenProperty place = TweenProperty.Of<Node>(n => n.Position, (n, v) => n.Position = v);
    static readonly TweenProperty placeX = TweenProperty.Of<Node>(n => n.Position.X, (n, x) => n.Position = n.Position with { X = x });
    static readonly TweenProperty placeY = TweenProperty.Of<Node>(n => n.Position.Y, (n, y) => n.Position = n.Position with { Y = y });
    static readonly TweenProperty localPlace = TweenProperty.Of<Node>(n => n.LocalPosition, (n, v) => n.LocalPosition = v);
    static readonly TweenProperty localX =
        TweenProperty.Of<Node>(n => n.LocalPosition.X, (n, x) => n.LocalPosition = n.LocalPosition with { X = x });
    static readonly TweenProperty localY =
        TweenProperty.Of<Node>(n => n.LocalPosition.Y, (n, y) => n.LocalPosition = n.LocalPosition with { Y = y });
    static readonly TweenProperty scale = TweenProperty.Of<Node>(n => n.LocalScale, (n, v) => n.LocalScale = v);
    static readonly TweenProperty turn = TweenProperty.Of<Node>(n => n.Rotation, (n, v) => n.Rotation = v, isAngle: true);
    static readonly TweenProperty localTurn =
        TweenProperty.Of<Node>(n => n.LocalRotation, (n, v) => n.LocalRotation = v, isAngle: true);
    // A rectangle and its object are one thing to whoever kills the tweens of either.
    static readonly TweenProperty anchored = TweenProperty.Of<Node>(n => n.Rect!.AnchoredPosition, (n, v) => n.Rect!.AnchoredPosition = v);
    static readonly TweenProperty anchoredX = TweenProperty.Of<Node>(
        n => n.Rect!.AnchoredPosition.X, (n, x) => n.Rect!.AnchoredPosition = n.Rect.AnchoredPosition with { X = x });
    static readonly TweenProperty anchoredY = TweenProperty.Of<Node>(
        n => n.Rect!.AnchoredPosition.Y, (n, y) => n.Rect!.AnchoredPosition = n.Rect.AnchoredPosition with { Y = y });
    static readonly TweenProperty size = TweenProperty.Of<Node>(n => n.Rect!.SizeDelta, (n, v) => n.Rect!.SizeDelta = v);
    static readonly TweenProperty color = TweenProperty.Of<Drawable>(d => d.Color, (d, v) => d.Color = v);
    static readonly TweenProperty alpha = TweenProperty.Of<Drawable>(d => d.Alpha, (d, v) => d.Alpha = v);

    /// <summary>Moves to a place in the world.</summary>
    public static Tween MoveTo(this Node node, Vector2 to, float seconds = 0) => Move(node, place, to, seconds);
    public static Tween MoveXTo(this Node node, float x, float seconds = 0) => Move(node, placeX, x, seconds);
    public static Tween MoveYTo(this Node node, float y, float seconds = 0) => Move(node, placeY, y, seconds);

    /// <summary>Moves to a place seen from the parent.</summary>
    public static Tween MoveLocalTo(this Node node, Vector2 to, float seconds = 0) => Move(node, localPlace, to, seconds);
    public static Tween MoveLocalXTo(this Node node, float x, float seconds = 0) => Move(node, localX, x, seconds);
    public static Tween MoveLocalYTo(this Node node, float y, float seconds = 0) => Move(node, localY, y, seconds);

    public static Tween ScaleTo(this Node node, float to, float seconds = 0) => node.ScaleTo(new Vector2(to), seconds);
    public static Tween ScaleTo(this Node node, Vector2 to, float seconds = 0) => Move(node, scale, to, seconds);

    /// <summary>Turns to a rotation against the world, the short way round, or by the full difference.</summary>
    public static Tween TurnTo(this Node node, float degrees, float seconds = 0, bool fully = false) =>
        Tweens.Run(new PropertyTween(node, turn, new Vector4(degrees, 0, 0, 0), seconds) { TurnsFully = fully });

    /// <summary>Turns to a rotation against the parent, the short way round, or by the full difference.</summary>
    public static Tween TurnLocalTo(this Node node, float degrees, float seconds = 0, bool fully = false) =>
        Tweens.Run(new PropertyTween(node, localTurn, new Vector4(degrees, 0, 0, 0), seconds) { TurnsFully = fully });

    /// <summary>Turns on by that many degrees, be it many times round.</summary>
    public static Tween TurnBy(this Node node, float degrees, float seconds = 0) => node.TurnLocalTo(degrees, seconds).Relative();

    /// <summary>Moves to a place seen from the anchors.</summary>
    public static Tween SlideTo(this UIRect rect, Vector2 to, float seconds = 0) => Move(rect.Node, anchored, to, seconds);
    public static Tween SlideXTo(this UIRect rect, float x, float seconds = 0) => Move(rect.Node, anchoredX, x, seconds);
    public static Tween SlideYTo(this UIRect rect, float y, float seconds = 0) => Move(rect.Node, anchoredY, y, seconds);

    /// <summary>Changes the size beyond what the anchors span.</summary>
    public static Tween SizeTo(this UIRect rect, Vector2 to, float seconds = 0) => Move(rect.Node, size, to, seconds);

    public static Tween FadeTo(this Drawable drawable, float to, float seconds = 0) => Move(drawable, alpha, to, seconds);

    /// <summary>Changes the whole colour, alpha included.</summary>
    public static Tween TintTo(this Drawable drawable, Color to, float seconds = 0) =>
        Tweens.Run(new PropertyTween(drawable, color, TweenProperty.ToVector(to), seconds));

    /// <summary>Counts the value from where the thing is when it starts.</summary>
    public static Tween Relative(this Tween tween)
    {
        Moving(tween).MakeRelative();
        return tween;
    }

    /// <summary>Comes from the value instead of going there, and jumps to it at once.</summary>
    public static Tween From(this Tween tween)
    {
        Moving(tween).MakeFrom();
        return tween;
    }

    static Tween Move(object thing, TweenProperty property, Vector2 to, float seconds) =>
        Tweens.Run(new PropertyTween(thing, property, new Vector4(to, 0, 0), seconds));

    static Tween Move(object thing, TweenProperty property, float to, float seconds) =>
        Tweens.Run(new PropertyTween(thing, property, new Vector4(to, 0, 0, 0), seconds));

    static PropertyTween Moving(Tween tween) =>
        tween as PropertyTween ?? throw new InvalidOperationException($"{tween.GetType().Name} does not lead to a value");
}
