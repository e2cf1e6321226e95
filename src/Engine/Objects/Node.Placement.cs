namespace Purlpaws.Engine;

public sealed partial class Node
{
    Vector2 localPosition;
    float localRotation;
    Vector2 localScale = Vector2.One;
    float squeeze = 1;
    Matrix3x2 toWorld = Matrix3x2.Identity;
    bool toWorldIsOld = true;

    /// <summary>The place relative to the parent.</summary>
    public Vector2 LocalPosition { get => localPosition; set => Place(ref localPosition, value); }

    /// <summary>The object's angle under its parent, in degrees, counter-clockwise.</summary>
    public float LocalRotation { get => localRotation; set => Place(ref localRotation, value); }

    public Vector2 LocalScale { get => localScale; set => Place(ref localScale, value); }

    /// <summary>
    /// A factor on the scale, for controls that shrink when pressed: tweens can move the scale itself meanwhile.
    /// </summary>
    internal float Squeeze { get => squeeze; set => Place(ref squeeze, value); }

    public Vector2 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = parent == null ? value : parent.ToLocal(value);
    }

    public float Rotation
    {
        get => localRotation + (parent?.Rotation ?? 0);
        set => LocalRotation = value - (parent?.Rotation ?? 0);
    }

    /// <summary>The scale in the world; wrong if something turned hangs under something stretched.</summary>
    public Vector2 WorldScale
    {
        get => localScale * (parent?.WorldScale ?? Vector2.One);
        set
        {
            var above = parent?.WorldScale ?? Vector2.One;
            LocalScale =
                new Vector2(above.X == 0 ? value.X : value.X / above.X, above.Y == 0 ? value.Y : value.Y / above.Y);
        }
    }

    /// <summary>The placement rectangle, on canvases; null for plain objects.</summary>
    public UIRect? Rect { get; private set; }

    public Matrix3x2 ToWorld
    {
        get
        {
            if (!toWorldIsOld) return toWorld;
            toWorld = Matrix3x2.CreateScale(localScale * squeeze);
            if (localRotation != 0) toWorld *= Matrix3x2.CreateRotation(localRotation * (MathF.PI / 180));
            toWorld.Translation = localPosition;
            if (parent != null) toWorld *= parent.ToWorld;
            toWorldIsOld = false;
            return toWorld;
        }
    }

    /// <summary>A world point seen from this object. On an object squeezed flat it is the object's own place.</summary>
    public Vector2 ToLocal(Vector2 worldPoint) =>
        Matrix3x2.Invert(ToWorld, out var inverse) ? Vector2.Transform(worldPoint, inverse) : Vector2.Zero;

    /// <summary>A point of this object's own space in the world.</summary>
    public Vector2 FromLocal(Vector2 localPoint) => Vector2.Transform(localPoint, ToWorld);

    void Place<T>(ref T part, T value) where T : struct, IEquatable<T>
    {
        if (part.Equals(value)) return;
        part = value;
        PlacementChanged();
    }

    void PlacementChanged()
    {
        if (toWorldIsOld) return;
        toWorldIsOld = true;
        foreach (var child in children) child.PlacementChanged();
    }
}
