namespace Purlpaws.Engine;

/// <summary>Where a drawable shows when there are sprite masks.</summary>
public enum Masking { None, Inside, Outside }

/// <summary>
/// Whatever can be seen: sprites, texts, skeletons, particles, the elements of a canvas. All of them share one order:
/// sorting layer, then number, then hierarchy.
/// </summary>
public abstract class Drawable : Component
{
    /// <summary>The sorting layer. Null uses that of the canvas above, or "Default" where there is none.</summary>
    public string? SortingLayer { get; set => DrawOrder.Set(ref field, value); }

    /// <summary>The number within the layer. Without a layer of its own, it is added to the canvas's number.</summary>
    public int SortingOrder { get; set => DrawOrder.Set(ref field, value); }

    public Color Color { get; set; } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    /// <summary>
    /// Whether this can be hit by the pointer. Only for canvases; what doesn't catch touches lets them through.
    /// </summary>
    public bool CatchesTouches { get; set; }

    /// <summary>How this is painted; null for the plain way.</summary>
    public Material? Material { get; set; }

    /// <summary>Whether this shows inside or outside of the <see cref="SpriteMask"/>s.</summary>
    public Masking Masking { get; set; }

    /// <summary>
    /// If set, only what lies in this rectangle is shown. It is given in the space of the topmost canvas above.
    /// </summary>
    public Area? Clip { get; set; }

    /// <summary>
    /// Keeps this out of the colours beside the play area, which come from the scenery; see <see cref="Surroundings"/>.
    /// For what may reach across without being scenery, such as turning rays.
    /// </summary>
    public bool EndsWithPlayArea { get; set; }

    /// <summary>A camera has shown some of this in the last picture.</summary>
    public bool IsSeen { get; private set; }

    /// <summary>Raised after this came into a camera's view (true), or left the last one (false).</summary>
    public event Action<bool>? SeenChanged;

    /// <summary>The largest area that this covers, in the object's own space.</summary>
    public abstract Area LocalBounds { get; }

    /// <summary>The largest area that this covers in the world.</summary>
    public Area Bounds => LocalBounds.Transformed(Node.ToWorld);

    /// <summary>Paints it. The painter's space is the object's own, but y points down, as paper has it. What paints on
    /// the canvas itself, past the painter, has to take <see cref="Painter.Alpha"/> into account.</summary>
    protected internal abstract void Draw(Painter painter);

    /// <summary>
    /// True for what paints on the canvas itself, past the painter, which then applies the material afterwards.
    /// </summary>
    internal virtual bool IgnoresMaterial => false;

    /// <summary>Drawing this has thrown before, so the error isn't logged again.</summary>
    internal bool HasFailed { get; set; }

    /// <summary>The number of the last picture that showed it.</summary>
    internal int SeenIn { get; set; }

    internal void TellIfSeen(bool now)
    {
        IsSeen = now;
        if (SeenChanged != null) Guard.Run((Changed: SeenChanged, Now: now), static call => call.Changed(call.Now));
    }
}
