namespace Purlpaws.Engine;

/// <summary>A number drawn anew for each particle; a single number stands for itself.</summary>
public readonly record struct Spread(float Min, float Max)
{
    public static implicit operator Spread(float value) => new(value, value);
    public static implicit operator Spread((float Min, float Max) ends) => new(ends.Min, ends.Max);

    internal float Pick(RandomSource random) => Min == Max ? Min : random.Range(Min, Max);
}

/// <summary>Many particles at one moment of the emission.</summary>
public readonly record struct Burst(float Time, int Count);

/// <summary>
/// What an effect looks like. Lengths are units, angles degrees, times seconds; "over life"
/// lists are spread evenly from birth to death.
/// </summary>
public sealed record ParticleSettings
{
    // When

    /// <summary>How many seconds an effect emits particles. A looping one then begins again.</summary>
    public float Duration { get; init; } = 1;
    public bool Loops { get; init; }
    public float Delay { get; init; }

    /// <summary>How many particles appear in a second.</summary>
    public float Rate { get; init; }
    public Burst[] Bursts { get; init; } = [];

    /// <summary>No more than this live at once; what would come beyond that is left out.</summary>
    public int Most { get; init; } = 200;

    // Where, and where to

    public EmitterShape Shape { get; init; } = EmitterShape.Point;

    /// <summary>The direction in which particles fly; null for away from the object.</summary>
    public Spread? Direction { get; init; }
    public Spread Speed { get; init; }
    public Vector2 Gravity { get; init; }

    /// <summary>The share of its speed that a particle loses in a second, at first.</summary>
    public float Drag { get; init; }

    /// <summary>Particles stay where they are in the world while the object moves on.</summary>
    public bool StaysBehind { get; init; }

    // What

    public string[] Sprites { get; init; } = ["board/fx/spark"];
    public Spread Lifetime { get; init; } = 1;

    /// <summary>The width; the height follows from the sprite.</summary>
    public Spread Size { get; init; } = 32;
    public float[] SizeOverLife { get; init; } = [1, 1];
    public StartColor Color { get; init; } = Engine.Color.White;
    public Color[] ColorOverLife { get; init; } = [];
    public float[] AlphaOverLife { get; init; } = [1, 1, 0];

    /// <summary>The angle at birth, and how much it grows in a second.</summary>
    public Spread Rotation { get; init; }
    public Spread Spin { get; init; }

    /// <summary>The sprite's right side points where the particle flies.</summary>
    public bool FacesFlight { get; init; }

    /// <summary>Adds light instead of covering.</summary>
    public bool Additive { get; init; }
}
