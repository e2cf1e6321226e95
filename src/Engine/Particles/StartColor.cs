namespace Purlpaws.Engine;

/// <summary>Colours spread evenly from 0 to 1.</summary>
public sealed record Gradient(params Color[] Colors)
{
    public Color At(float t) => Ramp.At(Colors, t);

    /// <summary>A gradient of one colour, with the alpha of this one.</summary>
    public Gradient Recolored(Color color) => new(Array.ConvertAll(Colors, old => color.WithAlpha(old.A)));
}

public enum StartColorMode
{
    One,

    /// <summary>Along the gradient while the effect emits.</summary>
    Gradient,

    /// <summary>Anywhere between the two colours.</summary>
    TwoColors,

    /// <summary>Between what the two gradients have at the moment.</summary>
    TwoGradients,

    /// <summary>Any colour of the gradient.</summary>
    Random,
}

/// <summary>The colour with which particles are born.</summary>
public sealed record StartColor(StartColorMode Mode, Gradient Upper, Gradient Lower)
{
    public static implicit operator StartColor(Color color) =>
        new(StartColorMode.One, new Gradient(color), new Gradient(color));

    public static StartColor Over(Gradient gradient) => new(StartColorMode.Gradient, gradient, gradient);
    public static StartColor Between(Color lower, Color upper) =>
        new(StartColorMode.TwoColors, new Gradient(upper), new Gradient(lower));

    public static StartColor Between(Gradient lower, Gradient upper) => new(StartColorMode.TwoGradients, upper, lower);
    public static StartColor AnyOf(params Color[] colors) =>
        new(StartColorMode.Random, new Gradient(colors), new Gradient(colors));

    /// <summary>This setting in another colour: every alpha stays, and "random" stays as it is.</summary>
    /// <param name="second">The other end of a pair; the same colour if left out.</param>
    public StartColor Recolored(Color color, Color? second = null)
    {
        var other = second ?? color;
        return Mode switch
        {
            StartColorMode.Random => this,
            // A pair of gradients takes them the other way round than a pair of colours.
            StartColorMode.TwoGradients => this with { Lower = Lower.Recolored(color), Upper = Upper.Recolored(other) },
            StartColorMode.TwoColors => this with { Upper = Upper.Recolored(color), Lower = Lower.Recolored(other) },
            _ => this with { Upper = Upper.Recolored(color), Lower = Lower.Recolored(color) },
        };
    }

    /// <param name="moment">How far the emission is, from 0 to 1.</param>
    internal Color Pick(float moment, RandomSource random) => Mode switch
    {
        StartColorMode.One or StartColorMode.Gradient => Upper.At(moment),
        StartColorMode.Random => Upper.Colors[random.Range(0, Upper.Colors.Length)],
        _ => Color.Lerp(Lower.At(moment), Upper.At(moment), random.Next()),
    };
}

/// <summary>Reads lists whose entries are spread evenly from 0 to 1.</summary>
static class Ramp
{
    public static float At(float[] values, float t)
    {
        if (values.Length == 0) return 1;
        var (place, part) = Place(values.Length, t);
        return part == 0 ? values[place] : values[place] + (values[place + 1] - values[place]) * part;
    }

    public static Color At(Color[] colors, float t)
    {
        if (colors.Length == 0) return Color.White;
        var (place, part) = Place(colors.Length, t);
        return part == 0 ? colors[place] : Color.Lerp(colors[place], colors[place + 1], part);
    }

    static (int Place, float Part) Place(int count, float t)
    {
        float at = Math.Clamp(t, 0, 1) * (count - 1);
        int place = Math.Min((int)at, count - 1);
        return (place, place == count - 1 ? 0 : at - place);
    }
}
