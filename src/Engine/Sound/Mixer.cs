namespace Purlpaws.Engine;

/// <summary>
/// Groups of sources, each with a named volume in decibels: 0 leaves the sound as it is, minus infinity is silence.
/// A group inside another one is turned down with it.
/// </summary>
public sealed class Mixer
{
    const float Loudest = 20;

    readonly Dictionary<string, MixerGroup> groups = new();

    /// <param name="parameter">The name of the group's volume.</param>
    /// <param name="decibels">The group's own volume, until it is set.</param>
    public MixerGroup Add(string parameter, MixerGroup? inside = null, float decibels = 0) =>
        groups[parameter] = new MixerGroup(inside, decibels);

    /// <summary>Sets a volume by its name; false if there is no such volume.</summary>
    public bool Set(string parameter, float decibels)
    {
        if (!groups.TryGetValue(parameter, out var group)) return false;
        group.Decibels = decibels;
        return true;
    }

    /// <summary>Reads a volume by its name; false if there is no such volume.</summary>
    public bool TryGet(string parameter, out float decibels)
    {
        bool known = groups.TryGetValue(parameter, out var group);
        decibels = group?.Decibels ?? 0;
        return known;
    }

    /// <summary>Hands a volume back to the mixer, which uses the group's own one.
    /// False if there is no such volume.</summary>
    public bool Release(string parameter) =>
        groups.TryGetValue(parameter, out var group) && Set(parameter, group.OwnDecibels);

    /// <summary>The factor that a number of decibels stands for.</summary>
    internal static float Linear(float decibels) =>
        float.IsNaN(decibels) ? 0 : MathF.Pow(10, Math.Min(decibels, Loudest) / 20);
}

/// <summary>Sources that are turned up and down together; see <see cref="Mixer"/>.</summary>
public sealed class MixerGroup
{
    readonly MixerGroup? inside;
    float own = 1;

    internal MixerGroup(MixerGroup? inside, float decibels)
    {
        this.inside = inside;
        OwnDecibels = Decibels = decibels;
    }

    internal float OwnDecibels { get; }

    internal float Decibels
    {
        get;
        set
        {
            field = value;
            own = Mixer.Linear(value);
        }
    }

    internal float Gain => own * (inside?.Gain ?? 1);
}
