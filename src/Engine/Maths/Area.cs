/*
 * Rectangle arithmetic on immutable values, with Top above Bottom. Right and Top are computed from
 * the corner and the size, so a negative size puts them before Left and Bottom. Between sorts its
 * corners, and Union and Transformed go through it, so their sizes don't come out negative.
 */
namespace Purlpaws.Engine;

/// <summary>A rectangle with its lower left corner at (X, Y).</summary>
public readonly record struct Area(float X, float Y, float Width, float Height)
{
    public static readonly Area None;

    public float Left => X;
    public float Right => X + Width;
    public float Bottom => Y;
    public float Top => Y + Height;
    public Vector2 Size => new(Width, Height);
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);
    public Vector2 Min => new(X, Y);
    public Vector2 Max => new(Right, Top);

    public static Area Around(Vector2 center, Vector2 size) =>
        new(center.X - size.X / 2, center.Y - size.Y / 2, size.X, size.Y);

    public static Area Between(Vector2 a, Vector2 b)
    {
        var min = Vector2.Min(a, b);
        var size = Vector2.Max(a, b) - min;
        return new Area(min.X, min.Y, size.X, size.Y);
    }

    /// <summary>The least one that holds both.</summary>
    public static Area Union(Area a, Area b) => Between(Vector2.Min(a.Min, b.Min), Vector2.Max(a.Max, b.Max));

    public bool Contains(Vector2 point) => point.X >= X && point.X <= Right && point.Y >= Y && point.Y <= Top;

    /// <summary>
    /// Strict comparisons: areas that only share an edge do not overlap, though Contains counts a
    /// point on the edge as inside.
    /// </summary>
    public bool Overlaps(Area other) => X < other.Right && other.X < Right && Y < other.Top && other.Y < Top;

    /// <summary>
    /// A negative amount shrinks it; past half the width or height, that size turns negative.
    /// </summary>
    public Area Grown(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);

    /// <summary>The smallest upright rectangle round this one after a transformation.</summary>
    public Area Transformed(in Matrix3x2 matrix)
    {
        // All four corners are needed, since a rotation can make any of them the outermost.
        var a = Vector2.Transform(Min, matrix);
        var b = Vector2.Transform(Max, matrix);
        var c = Vector2.Transform(new Vector2(Right, Y), matrix);
        var d = Vector2.Transform(new Vector2(X, Top), matrix);
        return Between(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)),
            Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }
}
