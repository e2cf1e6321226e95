namespace Purlpaws;

public static class MathHelper
{
    /// <param name="angle">In degrees.</param>
    public static float GetArcLength(float radius, float angle) => radius * float.DegreesToRadians(angle);

    /// <summary>A point of the curve that leaves its start towards the control point and ends coming from it.</summary>
    /// <param name="t">0 at the start, 1 at the end.</param>
    public static Vector2 QuadraticCurve(Vector2 start, Vector2 control, Vector2 end, float t) =>
        Vector2.Lerp(Vector2.Lerp(start, control, t), Vector2.Lerp(control, end, t), t);

    /// <summary>A point of the curve that has one control point for its start and another for its end.</summary>
    public static Vector2 CubicCurve(Vector2 start, Vector2 st, Vector2 et, Vector2 end, float t) =>
        Vector2.Lerp(QuadraticCurve(start, st, et, t), QuadraticCurve(st, et, end, t), t);
}
