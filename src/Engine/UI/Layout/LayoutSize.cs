namespace Purlpaws.Engine;

public enum Axis { Across, Down }

/// <summary>What an element asks for on one axis: the least, what it likes best, and its share of what is left over.</summary>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible);

static class AxisParts
{
    public static float On(this Vector2 vector, Axis axis) => axis == Axis.Across ? vector.X : vector.Y;

    public static Vector2 With(this Vector2 vector, Axis axis, float value) =>
        axis == Axis.Across ? vector with { X = value } : vector with { Y = value };

    public static float On(this Edges edges, Axis axis) => axis == Axis.Across ? edges.Across : edges.Down;

    /// <summary>The side where reading starts: left or top.</summary>
    public static float StartOn(this Edges edges, Axis axis) => axis == Axis.Across ? edges.Left : edges.Top;
}
