namespace Purlpaws.Engine;

/// <summary>A line through points in the object's own space; colour and width run from start to end.</summary>
public sealed class LineRenderer : Drawable
{
    readonly Ribbon ribbon = new();
    Vector2[] points = [];

    /// <summary>How many points the line has. New ones lie at (0, 0).</summary>
    public int Count
    {
        get => points.Length;
        set => Array.Resize(ref points, Math.Max(0, value));
    }

    public Vector2 this[int point]
    {
        get => points[point];
        set => points[point] = value;
    }

    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = Color.White;
    public float StartWidth { get; set; } = 8;
    public float EndWidth { get; set; } = 8;

    /// <summary>
    /// The texture, stretched along the line: its top is at the line's end. Without one, the line has soft edges.
    /// </summary>
    public Sprite? Texture { get; set; }

    public void SetPoints(params ReadOnlySpan<Vector2> all)
    {
        Count = all.Length;
        all.CopyTo(points);
    }

    public override Area LocalBounds => Ribbon.BoundsOf(points, Math.Max(StartWidth, EndWidth));

    protected internal override void Draw(Painter painter) =>
        ribbon.Draw(painter, points, new RibbonStyle(StartWidth, EndWidth, StartColor, EndColor, Texture), Color);
}
