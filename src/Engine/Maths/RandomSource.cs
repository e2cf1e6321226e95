namespace Purlpaws.Engine;

/// <summary>Random numbers that follow from a seed. Sources are independent of each other.</summary>
public sealed class RandomSource
{
    /// <summary>For everybody who keeps no source of their own.</summary>
#pragma warning disable RS0030 // The seed of a game that is given none.
    public static readonly RandomSource Shared = new(Environment.TickCount);
#pragma warning restore RS0030

    public RandomSource(int seed) => Seed(seed);

    /// <summary>All that decides the next draws. Copy it and put it back to have them again.</summary>
    public ulong State { get; set; }

    public void Seed(int seed) => State = (ulong)(uint)seed;

    /// <summary>The next number from 0 to below 1.</summary>
    public float Next() => (Draw() >> 40) * (1f / (1 << 24));

    /// <summary>
    /// A random number from <paramref name="min"/> to below <paramref name="max"/>; if they are equal, that number.
    /// </summary>
    public float Range(float min, float max)
    {
        float value = min + (max - min) * Next();
        // Rounding can reach the end of the range.
        return value == max && min != max ? (min < max ? MathF.BitDecrement(max) : MathF.BitIncrement(max)) : value;
    }

    /// <summary>
    /// A random whole number from <paramref name="min"/> to below <paramref name="max"/>; if they are equal, that one.
    /// </summary>
    public int Range(int min, int max)
    {
        long span = (long)max - min;
        return (int)(min + (long)(Math.BigMul(Draw(), (ulong)Math.Abs(span), out _)) * Math.Sign(span));
    }

    // SplitMix64: small, quick, and every state is a good one.
    ulong Draw()
    {
        ulong mixed = State += 0x9E3779B97F4A7C15;
        mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
        return mixed ^ mixed >> 31;
    }
}
