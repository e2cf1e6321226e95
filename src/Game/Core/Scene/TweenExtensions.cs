namespace Purlpaws;

public static class TweenExtensions
{
    /// <summary>Moves in an arc to a place of the world.</summary>
    /// <param name="jumpPower">How far it swings to the left of its way, as a share of the distance.</param>
    public static Tween DOParabola(this Node t, Vector2 endPos, float jumpPower, float duration)
    {
        var start = t.Position;
        var way = endPos - start;
        var top = start + way / 2 + new Vector2(-way.Y, way.X) * jumpPower;
        return way == Vector2.Zero ? t.MoveTo(endPos, duration) : t.MoveAlong([start, top, endPos], duration);
    }
}
