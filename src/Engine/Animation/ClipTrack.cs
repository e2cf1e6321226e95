namespace Purlpaws.Engine;

/// <summary>One movement of a <see cref="Clip"/>: a function of its time.</summary>
abstract class ClipTrack
{
    public abstract void Show(float time, float weight);
}

sealed class FunctionTrack(Action<float> show) : ClipTrack
{
    public override void Show(float time, float weight) => show(time);
}

/// <summary>A property that goes from key to key.</summary>
sealed class KeyTrack(object thing, AnimatedProperty property, (float Time, Vector4 Value)[] keys) : ClipTrack
{
    readonly Vector4[] slopes = Slopes(keys);

    /// <summary>How it goes from each key to the next; null is one smooth line through all.</summary>
    public Ease? Ease { get; set; }

    public override void Show(float time, float weight)
    {
        if (keys.Length == 0 || !thing.IsAlive()) return;
        var value = ValueAt(time);
        property.Write(thing, weight >= 1 ? value : Vector4.Lerp(property.Read(thing), value, weight));
    }

    Vector4 ValueAt(float time)
    {
        if (time <= keys[0].Time) return keys[0].Value;
        int next = 1;
        while (next < keys.Length && time >= keys[next].Time) next++;
        if (next == keys.Length) return keys[^1].Value;

        var (from, to) = (keys[next - 1], keys[next]);
        float length = to.Time - from.Time;
        float way = (time - from.Time) / length;
        if (Ease is { } ease) return from.Value + (to.Value - from.Value) * ease.At(way);
        var weights = Curve.Weights(way, length);
        return weights.X * from.Value + weights.Y * slopes[next - 1] + weights.Z * to.Value + weights.W * slopes[next];
    }

    /// <summary>Flat at the ends and at extremes, so that nothing swings beyond a key.</summary>
    static Vector4[] Slopes((float Time, Vector4 Value)[] keys)
    {
        var slopes = new Vector4[keys.Length];
        for (int i = 1; i < keys.Length - 1; i++)
        {
            var before = (keys[i].Value - keys[i - 1].Value) / (keys[i].Time - keys[i - 1].Time);
            var after = (keys[i + 1].Value - keys[i].Value) / (keys[i + 1].Time - keys[i].Time);
            for (int part = 0; part < 4; part++)
            {
                if (before[part] * after[part] <= 0) continue;
                float steepest = 3 * MathF.Min(MathF.Abs(before[part]), MathF.Abs(after[part]));
                slopes[i][part] = Math.Clamp((before[part] + after[part]) / 2, -steepest, steepest);
            }
        }
        return slopes;
    }
}
