using System.Globalization;
using System.Text;

namespace Purlpaws;

/// <summary>A level's curve as it was measured: moves, and for each how near the goal it was, in percent.</summary>
public sealed class ClosenessData(int level, float[] turns, float[] closeness)
{
    public int level = level;
    public float[] turns = turns, closeness = closeness;

    public ClosenessData(int level, int turnCount) : this(level, new float[turnCount], new float[turnCount]) { }

    /// <summary>A curve at so many even steps, the last at its end.</summary>
    public static ClosenessData FromCurve(Curve curve, int fillTo, int level)
    {
        var data = new ClosenessData(level, fillTo);
        for (int i = 0; i < fillTo; i++)
        {
            float time = LengthOf(curve) * (i + 1) / fillTo;
            (data.turns[i], data.closeness[i]) = (MathF.Round(time), curve.At(time));
        }
        return data;
    }

    /// <summary>Takes the values of a curve at so many even steps, the first at its start.</summary>
    public void FromCurve(Curve curve, int fillTo) =>
        closeness = [.. Enumerable.Range(0, fillTo).Select(i => curve.At(LengthOf(curve) * i / fillTo))];

    public void FromKeyframes(IReadOnlyList<CurveKey> keys) => closeness = [.. keys.Select(static key => key.Value)];

    /// <summary>Becomes a straight line; null if it is empty or its two lists don't match.</summary>
    public ClosenessData? ToLinear()
    {
        if (turns.Length == 0 || turns.Length != closeness.Length)
        {
            EngineLog.Error("Invalid initial data");
            return null;
        }
        for (int i = 0; i < turns.Length; i++) (turns[i], closeness[i]) = (i + 1, i * 100 / turns.Length);
        return this;
    }

    public CurveKey[] ToKeyframes() => [.. turns.Zip(closeness, static (turn, value) => new CurveKey(turn, value))];

    /// <param name="smooth">It runs through its inner keys without slowing down; otherwise it is flat at each.</param>
    public Curve ToAnimationCurve(bool smooth)
    {
        CurveKey[] keys = [.. ToKeyframes().OrderBy(static key => key.Time)];
        for (int i = 1; smooth && i < keys.Length - 1; i++)
        {
            float slope = (Slope(keys[i - 1], keys[i]) + Slope(keys[i], keys[i + 1])) / 2;
            keys[i] = keys[i] with { SlopeIn = slope, SlopeOut = slope };
        }
        return new Curve(keys);
    }

    /// <summary>Writes the curve in the form that <see cref="CSVParser.ParseCloseness"/> reads.</summary>
    public string ToExportString(char lineSeperator, char fieldSeperator)
    {
        var text = new StringBuilder();
        foreach (var (turn, value) in turns.Zip(closeness))
            text.Append(CultureInfo.InvariantCulture,
                $"{level}{fieldSeperator}{turn}{fieldSeperator}{value}{lineSeperator}");
        return text.ToString();
    }

    static float LengthOf(Curve curve) => curve.Keys.Count == 0 ? 0 : curve.Keys[^1].Time;

    static float Slope(CurveKey from, CurveKey to) =>
        to.Time == from.Time ? 0 : (to.Value - from.Value) / (to.Time - from.Time);
}
