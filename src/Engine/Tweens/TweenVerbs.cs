namespace Purlpaws.Engine;

/// <summary>What can be moved, said on the things themselves. Rotations are degrees, places units.</summary>
public static class TweenVerbs
{
    /// <summary>Moves to a place in the world.</summary>
    public static Tween MoveTo(this Node node, Vector2 to, float seconds = 0) => Move(node, AnimatedProperty.Place, to, seconds);
    public static Tween MoveXTo(this Node node, float x, float seconds = 0) => Move(node, AnimatedProperty.PlaceX, x, seconds);
    public static Tween MoveYTo(this Node node, float y, float seconds = 0) => Move(node, AnimatedProperty.PlaceY, y, seconds);

    /// <summary>Moves to a place seen from the parent.</summary>
    public static Tween MoveLocalTo(this Node node, Vector2 to, float seconds = 0) => Move(node, AnimatedProperty.LocalPlace, to, seconds);
    public static Tween MoveLocalXTo(this Node node, float x, float seconds = 0) => Move(node, AnimatedProperty.LocalX, x, seconds);
    public static Tween MoveLocalYTo(this Node node, float y, float seconds = 0) => Move(node, AnimatedProperty.LocalY, y, seconds);

    public static Tween ScaleTo(this Node node, float to, float seconds = 0) => node.ScaleTo(new Vector2(to), seconds);
    public static Tween ScaleTo(this Node node, Vector2 to, float seconds = 0) => Move(node, AnimatedProperty.Scale, to, seconds);

    /// <summary>Turns to a rotation against the world, the short way round, or by the full difference.</summary>
    public static Tween TurnTo(this Node node, float degrees, float seconds = 0, bool fully = false) =>
        Tweens.Run(new MoveTween(node, AnimatedProperty.Turn, new Vector4(degrees, 0, 0, 0), seconds) { TakesShortWay = !fully });

    /// <summary>Turns to a rotation against the parent, the short way round, or by the full difference.</summary>
    public static Tween TurnLocalTo(this Node node, float degrees, float seconds = 0, bool fully = false) =>
        Tweens.Run(new MoveTween(node, AnimatedProperty.LocalTurn, new Vector4(degrees, 0, 0, 0), seconds) { TakesShortWay = !fully });

    /// <summary>Turns on by that many degrees, be it many times round.</summary>
    public static Tween TurnBy(this Node node, float degrees, float seconds = 0) => node.TurnLocalTo(degrees, seconds).Relative();

    /// <summary>Moves to a place seen from the anchors.</summary>
    public static Tween SlideTo(this UIRect rect, Vector2 to, float seconds = 0) => Move(rect.Node, AnimatedProperty.Anchored, to, seconds);
    public static Tween SlideXTo(this UIRect rect, float x, float seconds = 0) => Move(rect.Node, AnimatedProperty.AnchoredX, x, seconds);
    public static Tween SlideYTo(this UIRect rect, float y, float seconds = 0) => Move(rect.Node, AnimatedProperty.AnchoredY, y, seconds);

    /// <summary>Changes the size beyond what the anchors span.</summary>
    public static Tween SizeTo(this UIRect rect, Vector2 to, float seconds = 0) => Move(rect.Node, AnimatedProperty.Size, to, seconds);

    public static Tween FadeTo(this Drawable drawable, float to, float seconds = 0) => Move(drawable, AnimatedProperty.Alpha, to, seconds);

    public static Tween FadeTo(this CanvasGroup group, float to, float seconds = 0) => Move(group, AnimatedProperty.GroupAlpha, to, seconds);

    /// <summary>Changes the whole colour, alpha included.</summary>
    public static Tween TintTo(this Drawable drawable, Color to, float seconds = 0) =>
        Tweens.Run(new MoveTween(drawable, AnimatedProperty.Tint, AnimatedProperty.ToVector(to), seconds));

    /// <summary>Moves in a smooth curve through all these points of the world, at an even pace unless eased.</summary>
    /// <param name="reached">Called at each point, with its number.</param>
    public static Tween MoveAlong(this Node node, ReadOnlySpan<Vector2> points, float seconds = 0, Action<int>? reached = null) =>
        Tweens.Run(new PathTween(node, AnimatedProperty.Place, points.ToArray(), seconds, reached));

    /// <summary>Moves in a smooth curve through all these points, seen from the parent.</summary>
    public static Tween MoveLocalAlong(this Node node, ReadOnlySpan<Vector2> points, float seconds = 0, Action<int>? reached = null) =>
        Tweens.Run(new PathTween(node, AnimatedProperty.LocalPlace, points.ToArray(), seconds, reached));

    /// <summary>Trembles about its place and ends there.</summary>
    public static Tween ShakePlace(this Node node, float seconds, in Shake shake) =>
        Tweens.Run(new ShakeTween(node, AnimatedProperty.LocalPlace, seconds, shake));

    public static Tween ShakeRotation(this Node node, float seconds, in Shake shake) =>
        Tweens.Run(new ShakeTween(node, AnimatedProperty.LocalTurn, seconds, shake));

    public static Tween ShakeScale(this Node node, float seconds, in Shake shake) =>
        Tweens.Run(new ShakeTween(node, AnimatedProperty.Scale, seconds, shake));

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

    static Tween Move(object thing, AnimatedProperty property, Vector2 to, float seconds) =>
        Tweens.Run(new MoveTween(thing, property, new Vector4(to, 0, 0), seconds));

    static Tween Move(object thing, AnimatedProperty property, float to, float seconds) =>
        Tweens.Run(new MoveTween(thing, property, new Vector4(to, 0, 0, 0), seconds));

    static MoveTween Moving(Tween tween) =>
        tween as MoveTween ?? throw new InvalidOperationException($"{tween.GetType().Name} does not lead to a value");
}
