namespace Purlpaws.Engine;

/// <summary>A shape that point queries find. It moves, turns and scales with its object.</summary>
public abstract class Collider : Component
{
    /// <summary>The shape's middle, seen from the object.</summary>
    public Vector2 Offset { get; set; }

    public bool Contains(Vector2 worldPoint) =>
        // An object squeezed flat has nothing to hit.
        Matrix3x2.Invert(Node.ToWorld, out var toLocal) && Covers(Vector2.Transform(worldPoint, toLocal) - Offset);

    /// <summary>Does the shape round (0, 0) cover the point?</summary>
    private protected abstract bool Covers(Vector2 point);

    protected override void OnEnable() => Colliders.Add(this);
    protected override void OnDisable() => Colliders.Remove(this);
}

public sealed class CircleCollider : Collider
{
    public float Radius { get; set; } = 50;

    private protected override bool Covers(Vector2 point) => point.LengthSquared() <= Radius * Radius;
}

public sealed class BoxCollider : Collider
{
    public Vector2 Size { get; set; } = new(100);

    private protected override bool Covers(Vector2 point) => Area.Around(Vector2.Zero, Size).Contains(point);
}

/// <summary>Any outline, also one with bays; it closes by itself.</summary>
public sealed class PolygonCollider : Collider
{
    public Vector2[] Points { get; set; } = [];

    private protected override bool Covers(Vector2 point)
    {
        bool inside = false;
        for (int i = 0, j = Points.Length - 1; i < Points.Length; j = i++)
        {
            var (a, b) = (Points[i], Points[j]);
            bool crosses = a.Y > point.Y != b.Y > point.Y
                && point.X < (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) + a.X;
            if (crosses) inside = !inside;
        }
        return inside;
    }
}
