using static Purlpaws.Engine.AnimatedProperty;

namespace Purlpaws.Engine;

/// <summary>What can be moved, said on the things themselves. Rotations are degrees, places units.</summary>
public static class TweenVerbs
{
    /// <summary>Moves to a place in the world.</summary>
    public static Tween MoveTo(this Node node, Vector2 to, float seconds = 0) => Move(node, Place, to, seconds);
    public static Tween MoveXTo(this Node node, float x, float seconds = 0) => Move(node, PlaceX, x, seconds);
    public static Tween MoveYTo(this Node node, float y, float seconds = 0) => Move(node, PlaceY, y, seconds);

    /// <summary>Moves to where another object is, also if a resized window moves that on the way.</summary>
    public static Tween MoveOnto(this Node node, Node goal, float seconds = 0) =>
        Tweens.Run(new MoveTween(node, Place, new Vector4(goal.Position, 0, 0), seconds) { Goal = goal });

    /// <summary>Moves to a place seen from the parent.</summary>
    public static Tween MoveLocalTo(this Node node, Vector2 to, float seconds = 0) =>
        Move(node, LocalPlace, to, seconds);
    public static Tween MoveLocalXTo(this Node node, float x, float seconds = 0) => Move(node, LocalX, x, seconds);
    public static Tween MoveLocalYTo(this Node node, float y, float seconds = 0) => Move(node, LocalY, y, seconds);

    public static Tween ScaleTo(this Node node, float to, float seconds = 0) => node.ScaleTo(new Vector2(to), seconds);
    public static Tween ScaleTo(this Node node, Vector2 to, float seconds = 0) => Move(node, Scale, to, seconds);

    /// <summary>Turns to a rotation in the world, the short way round, or by the full difference.</summary>
    public static Tween TurnTo(this Node node, float degrees, float seconds = 0, bool fully = false) =>
        Tweens.Run(new MoveTween(node, Turn, new Vector4(degrees, 0, 0, 0), seconds) { TakesShortWay = !fully });

    /// <summary>Turns to a rotation seen from the parent, the short way round, or by the full difference.</summary>
    public static Tween TurnLocalTo(this Node node, float degrees, float seconds = 0, bool fully = false) =>
        Tweens.Run(new MoveTween(node, LocalTurn, new Vector4(degrees, 0, 0, 0), seconds) { TakesShortWay = !fully });

    /// <summary>Turns on by that many degrees, be it many times round.</summary>
    public static Tween TurnBy(this Node node, float degrees, float seconds = 0) =>
        node.TurnLocalTo(degrees, seconds).Relative();

    /// <summary>Moves to a place seen from the anchors.</summary>
    public static Tween SlideTo(this UIRect rect, Vector2 to, float seconds = 0) =>
        Move(rect.Node, Anchored, to, seconds);
    public static Tween SlideXTo(this UIRect rect, float x, float seconds = 0) =>
        Move(rect.Node, AnchoredX, x, seconds);
    public static Tween SlideYTo(this UIRect rect, float y, float seconds = 0) =>
        Move(rect.Node, AnchoredY, y, seconds);

    /// <summary>Changes the size beyond what the anchors span.</summary>
    public static Tween SizeTo(this UIRect rect, Vector2 to, float seconds = 0) => Move(rect.Node, Size, to, seconds);

    public static Tween FadeTo(this Drawable drawable, float to, float seconds = 0) =>
        Move(drawable, Alpha, to, seconds);

    public static Tween FadeTo(this CanvasGroup group, float to, float seconds = 0) =>
        Move(group, GroupAlpha, to, seconds);

    /// <summary>Changes the whole colour, alpha included.</summary>
    public static Tween TintTo(this Drawable drawable, Color to, float seconds = 0) =>
        Tweens.Run(new MoveTween(drawable, Tint, ToVector(to), seconds));

    /// <summary>Moves in a smooth curve through all these points of the world, with <see cref="Ease.Linear"/> at an
    /// even pace.</summary>
    /// <param name="reached">Called at each point, with its number.</param>
    public static Tween MoveAlong(this Node node, ReadOnlySpan<Vector2> points, float seconds = 0,
        Action<int>? reached = null) =>
        Tweens.Run(new PathTween(node, Place, points.ToArray(), seconds, reached));

    /// <summary>Moves in a smooth curve through all these points, seen from the parent.</summary>
    public static Tween MoveLocalAlong(this Node node, ReadOnlySpan<Vector2> points, float seconds = 0,
        Action<int>? reached = null) =>
        Tweens.Run(new PathTween(node, LocalPlace, points.ToArray(), seconds, reached));

    /// <summary>Lets an object tremble about its place, where it also ends.</summary>
    public static Tween ShakePlace(this Node node, float seconds, in Shake shake) =>
        Tweens.Run(new ShakeTween(node, LocalPlace, seconds, shake));

    public static Tween ShakeRotation(this Node node, float seconds, in Shake shake) =>
        Tweens.Run(new ShakeTween(node, LocalTurn, seconds, shake));

    public static Tween ShakeScale(this Node node, float seconds, in Shake shake) =>
        Tweens.Run(new ShakeTween(node, Scale, seconds, shake));

    /// <summary>Adds the value to where the thing is when the tween starts.</summary>
    public static Tween Relative(this Tween tween)
    {
        Moving(tween).MakeRelative();
        return tween;
    }

    /// <summary>Starts at the value instead of ending there. The thing jumps to the value at once.</summary>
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
