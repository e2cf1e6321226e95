namespace Purlpaws.Engine;

/// <summary>A moment of a <see cref="Curve"/>: its value and the slopes with
/// which the curve comes in and goes out.</summary>
public readonly record struct CurveKey(float Time, float Value, float SlopeIn = 0, float SlopeOut = 0);

/// <summary>A value over time, drawn smoothly through its keys; before the first and after the last it stays.</summary>
public sealed class Curve
{
    readonly CurveKey[] keys;

    public Curve(params ReadOnlySpan<CurveKey> keys)
    {
        this.keys = keys.ToArray().OrderBy(static key => key.Time).ToArray();
    }

    public IReadOnlyList<CurveKey> Keys => keys;

    public float At(float time)
    {
        if (keys.Length == 0) return 0;
        if (time <= keys[0].Time) return keys[0].Value;
        for (int i = 1; i < keys.Length; i++)
            if (time < keys[i].Time) return Between(keys[i - 1], keys[i], time);
        return keys[^1].Value;
    }

    /// <summary>A cubic Hermite piece. An endless slope makes it a step.</summary>
    static float Between(in CurveKey a, in CurveKey b, float time)
    {
        if (!float.IsFinite(a.SlopeOut) || !float.IsFinite(b.SlopeIn)) return a.Value;
        float length = b.Time - a.Time;
        return Vector4.Dot(Weights((time - a.Time) / length, length),
            new Vector4(a.Value, a.SlopeOut, b.Value, b.SlopeIn));
    }

    /// <summary>
    /// The weights of the two values and slopes around a point of the curve: first value, first slope, second value,
    /// second slope.
    /// </summary>
    internal static Vector4 Weights(float way, float length)
    {
        float way2 = way * way, way3 = way2 * way;
        float second = 3 * way2 - 2 * way3;
        return new Vector4(1 - second, (way3 - 2 * way2 + way) * length, second, (way3 - way2) * length);
    }
}
