using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>A component that cuts its own object and all below it.</summary>
interface IMask
{
    bool CutsNow { get; }
}

/// <summary>Shows what is on and below its object only within its rectangle, less a padding.</summary>
public sealed class RectMask : Component, IMask, ITouchFilter
{
    /// <summary>How far each side is drawn in; less than 0 lets things stand out.</summary>
    public Edges Padding { get; set; }

    bool IMask.CutsNow => Enabled && Node.Rect != null;

    bool ITouchFilter.LetsTouch(Vector2 worldPoint) => Node.Rect == null || Opening.Contains(Node.ToLocal(worldPoint));

    /// <summary>The area that the mask leaves open, in its object's own space.</summary>
    public Area Opening
    {
        get
        {
            var area = Node.Rect!.Local;
            return new Area(area.X + Padding.Left, area.Y + Padding.Bottom,
                Math.Max(0, area.Width - Padding.Across), Math.Max(0, area.Height - Padding.Down));
        }
    }
}

/// <summary>Lets what is on and below its object shine through as much as a
/// texture is solid, or the other way round.</summary>
public sealed class SoftMask : Component, IMask
{
    public Sprite? Texture { get; set; }

    /// <summary>The rectangle that the texture fills; the object's own by default.</summary>
    public UIRect? Over { get; set; }

    /// <summary>The texture is a hole: all around it stays visible.</summary>
    public bool IsHole { get; set; }

    bool IMask.CutsNow => Enabled && Texture != null && Place != null;

    internal UIRect? Place => Over.Alive() ?? Node.Rect;
}

/// <summary>A sprite that others show inside or outside of; see
/// <see cref="Drawable.Masking"/>. It is not seen itself.</summary>
public sealed class SpriteMask : Component
{
    static readonly List<SpriteMask> active = new();

    public Sprite? Sprite { get; set; }

    public Area Bounds => Sprite?.Bounds.Transformed(Node.ToWorld) ?? Area.None;

    internal static IReadOnlyList<SpriteMask> Active => active;

    protected override void OnEnable() => active.Add(this);
    protected override void OnDisable() => active.Remove(this);
}
