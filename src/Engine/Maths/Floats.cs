namespace Purlpaws.Engine;

public static class Floats
{
    /// <summary>Equal but for rounding: closer than a millionth of the larger one.</summary>
    public static bool AboutEqual(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(0.000001f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);

    /// <summary>Points are equal when less than a hundred-thousandth apart.</summary>
    public static bool AboutEqual(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 9.9999994e-11f;
}
