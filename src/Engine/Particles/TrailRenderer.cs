namespace Purlpaws.Engine;

/// <summary>The way its object has come in the last moments, as a line that thins out behind it.</summary>
public sealed class TrailRenderer : Drawable, IStepped
{
    static readonly StepList<TrailRenderer> all = new();

    readonly Ribbon ribbon = new();

    /// <summary>Places in the world, the newest last.</summary>
    readonly List<(Vector2 At, double Time)> path = new();
    Vector2[] points = [];
    int count;

    /// <summary>How many seconds of the way it shows.</summary>
    public float Seconds { get; set; } = 0.4f;

    /// <summary>The least way between two of its points.</summary>
    public float Grain { get; set; } = 6;

    /// <summary>The colours of the trail at the object and at its far end.</summary>
    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = Color.Clear;
    public float StartWidth { get; set; } = 24;
    public float EndWidth { get; set; }
    public Sprite? Texture { get; set; }

    public Clock Clock { get; set; }

    /// <summary>Forgets the way so far, after the object has been put elsewhere.</summary>
    public void Clear()
    {
        path.Clear();
        count = 0;
    }

    public override Area LocalBounds => Ribbon.BoundsOf(points.AsSpan(0, count), Math.Max(StartWidth, EndWidth));

    protected internal override void Draw(Painter painter) =>
        ribbon.Draw(painter, points.AsSpan(0, count),
            new RibbonStyle(StartWidth, EndWidth, StartColor, EndColor, Texture), Color);

    internal static void StepAll() => all.Step();
    internal static void ForgetAll() => all.Clear();

    bool IStepped.Step()
    {
        if (!IsActive) return false;
        Follow();
        return true;
    }

    protected override void OnEnable()
    {
        Clear();
        all.Add(this);
    }

    void Follow()
    {
        var at = Node.Position;
        double now = Time.Read(Clock);
        int old = 0;
        while (old < path.Count && path[old].Time < now - Seconds) old++;
        path.RemoveRange(0, old);
        if (path.Count == 0 || Vector2.DistanceSquared(path[^1].At, at) >= Grain * Grain) path.Add((at, now));

        // From the object back along the way.
        count = path.Count + 1;
        if (points.Length < count) points = new Vector2[count * 2];
        points[0] = Vector2.Zero;
        for (int i = 1; i < count; i++) points[i] = Node.ToLocal(path[^i].At);
    }
}
