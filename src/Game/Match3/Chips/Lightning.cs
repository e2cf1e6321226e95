namespace Purlpaws;

/// <summary>A tight thread between two things. It trembles as long as both are there.</summary>
public sealed class Lightning : Component
{
    const float Width = 24, FadeTime = 0.12f;

    /// <summary>
    /// A generator of its own: how long a thread lasts depends on the pools, and must not change the course of the
    /// game.
    /// </summary>
    static readonly RandomSource random = new(1);

    Vector2[] bendPoint = [];
    LineRenderer line = null!;
    double lastTime;
    bool isLeaving;

    public required Node start { get; init; }
    public required Node end { get; set; }
    public required Color color { get; init; }

    /// <summary>How many points between the ends tremble, and how far, as a share of the length.</summary>
    public int bend { get; init; } = 4;
    public float bendOffset { get; init; } = 0.015f;

    /// <summary>How often the points tremble in a second.</summary>
    public float frequency { get; init; } = 20;

    public required string sortingLayer { get; init; }
    public int sortingOrder { get; init; }

    /// <summary>Fades the lightning out.</summary>
    public void Remove()
    {
        if (isLeaving) return;
        isLeaving = true;
        line.FadeTo(0, FadeTime).Completed(Node.Destroy);
    }

    protected override void OnCreate()
    {
        bendPoint = new Vector2[bend];
        line = Node.Add(new LineRenderer
        {
            StartColor = color, EndColor = color, StartWidth = Width, EndWidth = Width, Count = bend + 2,
            Texture = Art.Get("board/fx/yarn"), SortingLayer = sortingLayer, SortingOrder = sortingOrder,
        });
        Span();
    }

    protected override void OnFrame()
    {
        if (!IsThere(start) || !IsThere(end)) Remove();
        if (!isLeaving) Span();
    }

    static bool IsThere(Node node) => node.IsAlive() && node.ActiveInHierarchy;

    void Span()
    {
        var (from, to) = (Node.ToLocal(start.Position), Node.ToLocal(end.Position));
        if (Time.Now - lastTime > 1 / frequency)
        {
            lastTime = Time.Now;
            float reach = bendOffset * Vector2.Distance(from, to);
            for (int i = 0; i < bend; i++) bendPoint[i] = new Vector2(Tremble(), Tremble());
            float Tremble() => random.Range(-reach, reach);
        }
        line[0] = from;
        for (int i = 0; i < bend; i++) line[i + 1] = Vector2.Lerp(from, to, (i + 1f) / (bend + 1)) + bendPoint[i];
        line[bend + 1] = to;
    }
}
