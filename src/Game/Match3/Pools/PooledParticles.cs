namespace Purlpaws.Pooling;

/// <summary>An effect that plays anew each time it is taken, and gives itself back after its last spark.</summary>
public sealed class PooledParticles : Component, IPoolObject
{
    readonly List<Particles> parts = new();

    /// <summary>How each part was made; whoever takes the effect may change that.</summary>
    readonly List<(StartColor Color, string? Layer, int Order)> ownLooks = new();

    bool hasPlayed;

    /// <summary>The parts that <see cref="Colorize"/> colours; without such a list, all of them.</summary>
    public IReadOnlyList<Particles>? ColoredParts { get; init; }

    public bool IsReleased { get; private set; }

    public bool IsAlive
    {
        get
        {
            foreach (var part in parts)
                if (part.IsRunning(withChildren: false)) return true;
            return false;
        }
    }

    /// <summary>Gives the effect another colour until it is given back. Each spark keeps its alpha.</summary>
    /// <param name="colorSecondary">The other end, for parts with two colours.</param>
    public void Colorize(Color color, Color? colorSecondary = null)
    {
        foreach (var part in ColoredParts ?? parts) part.StartColor = part.StartColor.Recolored(color, colorSecondary);
    }

    /// <summary>The plain colour for all parts, or for the first one only.</summary>
    public void ColorizeSimple(Color color, bool withChildren)
    {
        for (int i = 0; i < (withChildren ? parts.Count : 1); i++) parts[i].StartColor = color;
    }

    public void OnGet()
    {
        IsReleased = hasPlayed = false;
        for (int i = 0; i < parts.Count; i++)
            (parts[i].StartColor, parts[i].SortingLayer, parts[i].SortingOrder) = ownLooks[i];
    }

    public void Release()
    {
        if (IsReleased) return;
        IsReleased = true;
        PoolManager.ReleaseOrDestroy(this);
    }

    protected override void OnCreate()
    {
        Node.CollectBelow(parts, inactive: true);
        foreach (var part in parts) ownLooks.Add((part.StartColor, part.SortingLayer, part.SortingOrder));
    }

    protected override void OnFrame()
    {
        bool plays = IsAlive;
        if (hasPlayed && !plays) Release();
        hasPlayed |= plays;
    }
}
