namespace Purlpaws;

/// <summary>How a picture stands in a place that wasn't made for it.</summary>
public readonly record struct ViewParams(Vector2 offset, float scale);

public static partial class Helpers
{
    public static void ApplyViewModeParams(this Node target, ViewParams viewModeParams)
    {
        target.LocalPosition = viewModeParams.offset;
        target.LocalScale = new Vector2(viewModeParams.scale);
    }

    /// <summary>The matrix that turns positions on one object into those on another.</summary>
    public static Matrix3x2 TransformTo(this Node from, Node to) =>
        from.ToWorld * (Matrix3x2.Invert(to.ToWorld, out var toLocal) ? toLocal : Matrix3x2.Identity);

    /// <summary>An element's rectangle as another object has it.</summary>
    public static Area RectRelativeTo(this UIRect transform, Node to) =>
        transform.Local.Transformed(transform.Node.TransformTo(to));

    /// <summary>The way from one point to another in degrees: 0 to the right, 90 up, -90 down.</summary>
    public static float Vector2Angle(Vector2 vec1, Vector2 vec2) =>
        float.RadiansToDegrees(MathF.Atan2(vec2.Y - vec1.Y, vec2.X - vec1.X));

    /// <summary>Taller than any play area on a desktop gets.</summary>
    public static bool IsTallScreen() => Screen.Height / Screen.Width > 1.9f;
}
