namespace Purlpaws.Engine;

public enum Axis { Across, Down }

/// <summary>The part of a measure that lies on one axis.</summary>
public static class AxisParts
{
    public static float On(this Vector2 vector, Axis axis) => axis == Axis.Across ? vector.X : vector.Y;

    public static Vector2 With(this Vector2 vector, Axis axis, float value) =>
        axis == Axis.Across ? vector with { X = value } : vector with { Y = value };

    public static float On(this Edges edges, Axis axis) => axis == Axis.Across ? edges.Across : edges.Down;

    /// <summary>The side where reading starts: left or top.</summary>
    public static float StartOn(this Edges edges, Axis axis) => axis == Axis.Across ? edges.Left : edges.Top;
}
