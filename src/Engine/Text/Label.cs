namespace Purlpaws.Engine;

/// <summary>
/// A text. On a canvas it lies in its object's rectangle; in the world it hangs on the object's place.
/// Tags change parts of it: size, color, alpha, link.
/// </summary>
public sealed partial class Label : Drawable, ILayoutSized
{
    /// <summary>How far tall marks and long tails may reach beyond their line, in parts of the size.</summary>
    const float MarksOverhang = 0.4f;

    /// <summary>Additional room between lines of tall letters, as a share of the size.</summary>
    const float TallLeading = 0.14f;

    readonly ShapedText shaped = new();
    readonly TextLayout layout;
    string text = "";
    TextStyle style = TextStyle.Plain;
    float size = TextStyle.Plain.Size;
    float leastSize = 36;
    Vector2 alignment = new(0.5f);
    bool readsTags = true, wraps = true, autoSize, rightToLeft;

    bool isShaped, isPlaced, fits;
    Area placedIn;
    float fittedSize;
    Area block;

    public Label()
    {
        layout = new TextLayout(shaped);
        Color = style.Color;
    }

    public Label(string text, TextStyle style) : this()
    {
        Text = text;
        Style = style;
    }

    /// <summary>Whether this machine has letters for all of a text.</summary>
    public static bool CanShow(string text) =>
        text.EnumerateRunes().All(static sign => Fonts.For(sign.Value, TextStyle.Plain.Weight) != null);

    public string Text
    {
        get => text;
        set => Change(ref text, value, shapes: true);
    }

    /// <summary>Whether tags in the text are read. Switch it off for what players have written.</summary>
    public bool ReadsTags
    {
        get => readsTags;
        set => Change(ref readsTags, value, shapes: true);
    }

    /// <summary>
    /// The style of the text. A new one keeps the text itself, and a size or colour that was set apart from the style.
    /// </summary>
    public TextStyle Style
    {
        get => style;
        set
        {
            if (size == style.Size) Size = value.Size;
            if (Color == style.Color) Color = value.Color;
            bool shapes = style.Weight != value.Weight;
            bool places = shapes || style.Thickening != value.Thickening || style.LineSpacing != value.LineSpacing;
            style = value;
            ForgetPicture();
            if (places) Rebuild(shapes);
        }
    }

    /// <summary>The font size; with <see cref="AutoSize"/> the largest.</summary>
    public float Size
    {
        get => size;
        set => Change(ref size, Math.Max(value, 1), shapes: true);
    }

    /// <summary>Uses the largest size, up to <see cref="Size"/>, at which the text fits its rectangle.</summary>
    public bool AutoSize
    {
        get => autoSize;
        set => Change(ref autoSize, value);
    }

    /// <summary>The smallest size for <see cref="AutoSize"/>.</summary>
    public float LeastSize
    {
        get => leastSize;
        set => Change(ref leastSize, Math.Max(value, 1));
    }

    /// <summary>The size in which the text is set now. To freeze it, make it the <see cref="Size"/>.</summary>
    public float FittedSize
    {
        get
        {
            Build();
            return fittedSize;
        }
    }

    /// <summary>The text fits its rectangle, and no word had to be cut in two.</summary>
    public bool Fits
    {
        get
        {
            Build();
            return fits;
        }
    }

    /// <summary>The area that the lines take, in the object's own space.</summary>
    public Area LinesArea
    {
        get
        {
            Build();
            return block;
        }
    }

    /// <summary>
    /// The text's place in the rectangle, from (0, 0) at the lower left to (1, 1). In the world, (0, 0.5) lets the text
    /// begin at the object's place.
    /// </summary>
    public Vector2 Alignment
    {
        get => alignment;
        set => Change(ref alignment, value);
    }

    /// <summary>Whether lines end at the rectangle's side.</summary>
    public bool Wraps
    {
        get => wraps;
        set => Change(ref wraps, value);
    }

    /// <summary>Sets the characters from right to left, as they are: for texts
    /// whose letters are joined already.</summary>
    public bool RightToLeft
    {
        get => rightToLeft;
        set => Change(ref rightToLeft, value, shapes: true);
    }

    /// <summary>The width that the text takes without wrapping, and the height that it takes in its present width;
    /// both at the full <see cref="Size"/>.</summary>
    public Vector2 PreferredSize => new(PreferredWidth, HeightFor(Node.Rect?.Width ?? 0));

    public float PreferredWidth => Measure(0).X;

    /// <summary>The height that the text takes in that width.</summary>
    public float HeightFor(float width) => Measure(width).Y;

    public override Area LocalBounds
    {
        get
        {
            Build();
            float overhang = MarksOverhang + style.Thickening + style.OutlineWidth;
            if (style.Shadow is { } shadow)
                overhang += Math.Max(MathF.Abs(shadow.Offset.X), MathF.Abs(shadow.Offset.Y));
            return (characters.Count > 0 ? AreaOfCharacters() : block).Grown(overhang * fittedSize);
        }
    }

    /// <summary>Sets the text now, if anything has changed since it was last set.</summary>
    public void Build()
    {
        var area = Node.Rect?.Local ?? Area.None;
        if (isPlaced && area == placedIn) return;

        Shape();
        bool hasRoom = area.Width > 0;
        fittedSize = autoSize && hasRoom ? layout.Fit(area.Size, Math.Min(leastSize, size), size, wraps) : size;
        // Asking whether it fits wraps the lines as well.
        fits = layout.Fits(hasRoom ? area.Size : new Vector2(float.PositiveInfinity), fittedSize, wraps);
        if (wraps && hasRoom && alignment.X == 0.5f) layout.Balance(area.Width / fittedSize);
        var taken = layout.SizeAt(fittedSize);
        var corner = area.Min + (area.Size - taken) * alignment;
        block = new Area(corner.X, corner.Y, taken.X, taken.Y);
        layout.Place(block, alignment.X, fittedSize, rightToLeft);
        placedIn = area;
        isPlaced = true;
        characters.Clear();
        ForgetDrawing();
    }

    /// <param name="width">Where lines end; 0 for nowhere.</param>
    Vector2 Measure(float width)
    {
        Shape();
        layout.Wrap(wraps && width > 0 ? width / size : float.PositiveInfinity);
        return layout.SizeAt(size);
    }

    void Shape()
    {
        if (isShaped) return;
        shaped.Shape(text, readsTags, style.Weight, size, rightToLeft);
        layout.CapHeight = Fonts.Own(style.Weight).CapHeight;
        layout.Spacing = style.Thickening;
        layout.LineSpacing = style.LineSpacing;
        layout.Leading = shaped.HasTallLetters ? TallLeading : 0;
        isShaped = true;
    }

    void Change<T>(ref T field, T value, bool shapes = false)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Rebuild(shapes);
    }

    void Rebuild(bool shapes)
    {
        isPlaced = false;
        isShaped &= !shapes;
        if (IsAttached) Node.Rect?.RequestLayout();
    }
}
