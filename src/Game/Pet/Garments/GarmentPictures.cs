using System.Text;
using System.Xml.Linq;
using SkiaSharp;

namespace Purlpaws;

/// <summary>
/// The sprites of a garment's parts, each made when it is first asked for. All of them have their pivot in the middle
/// of the garment, so parts and pieces fit together wherever they stand.
/// </summary>
sealed class GarmentPictures
{
    const string ContourInk = "#5b2a4a";
    const float OutlineStep = 14;

    /// <summary>A part as wide as this has room for a print at its own size.</summary>
    const float WidthForPrints = 210;
    const float SmallestPrint = 0.55f;

    /// <summary>Takes the left sleeve from the paw to the shoulder, and spreads it.</summary>
    static readonly Matrix3x2 spread = Matrix3x2.CreateTranslation(57, 160)
        * Matrix3x2.CreateScale(0.88f, 1.35f) * Matrix3x2.CreateRotation(float.DegreesToRadians(60))
        * Matrix3x2.CreateTranslation(-84, -180);

    /// <summary>
    /// A sitting pet is wide and short. Taken off, what has sleeves springs back into a jumper's form.
    /// </summary>
    static readonly Matrix3x2 unstretched = Matrix3x2.CreateScale(0.74f, 1.22f, new Vector2(0, -220));

    static readonly Matrix3x2[] bothSleeves = [spread, spread * Matrix3x2.CreateScale(-1, 1)];
    static readonly GarmentPiece[] onPet = [GarmentPiece.Worn, GarmentPiece.Sleeve, GarmentPiece.RaisedSleeve];
    static readonly Area sleeveField = Area.Around(PetField.SleeveSeat, new Vector2(180));

    /// <summary>On a hanging paw a sleeve has no upper edge: between these heights it grows out of the chest.</summary>
    const float SleeveBegins = -172, SleeveIsSolid = -146;

    /// <summary>The room for a raised sleeve, which ends in a round elbow.</summary>
    const string ElbowRoom = "M-147 0V-118H-115C-115 -156 -90 -178 -57 -178S1 -156 1 -118H33V0Z";

    readonly GarmentDrawing drawing;
    readonly Matrix3x2 laidFlat;
    int lastId;

    public GarmentPictures(GarmentDrawing drawing)
    {
        this.drawing = drawing;
        laidFlat = drawing.HasSleeves ? unstretched : Matrix3x2.Identity;
        Extent = Shapes(drawing.Everything, GarmentPiece.Flat).Select(BoundsOf)
            .Append(drawing.Field.Transformed(laidFlat)).Aggregate(Area.Union);
    }

    public GarmentDrawing Drawing => drawing;

    /// <summary>The area that the garment covers as it lies flat.</summary>
    public Area Extent { get; }

    /// <summary>All that the pet's pictures of it are put together from.</summary>
    public IEnumerable<Sprite> OnPet =>
        ((string[])[.. drawing.Layers, drawing.Layers.Length == 0 ? PartNames.Main : PartNames.Shine])
        .SelectMany(part => onPet.Select(piece => Of(part, piece))).OfType<Sprite>();

    /// <summary>
    /// The picture of a part for one piece of the garment; null if nothing of the part belongs to it.
    /// </summary>
    public Sprite? Of(string part, GarmentPiece piece) => part switch
    {
        PartNames.Main => Make(part, piece, drawing.Everything, () => Draw(drawing.Everything, piece, Dyed)),
        PartNames.Shine => Make(part, piece, drawing.Everything, () => DrawShine(piece)),
        PartNames.Contour => piece == GarmentPiece.Flat ? Make(part, piece, drawing.Groups, DrawContour) : null,
        _ => Make(part, piece, Group(part), () => Draw(Group(part), piece, Undyed), cropped: true),
    };

    /// <summary>The edge of a layer as it lies flat, in the view's units.</summary>
    public Vector2[] EdgeOf(string layer)
    {
        var edge = new List<Vector2>();
        using var whole = Shapes(Group(layer), GarmentPiece.Flat).Select(PathOf).Aggregate(Join);
        using var measure = new SKPathMeasure(whole, forceClosed: true);
        do
        {
            // One polygon for all shapes: the ways from the first point to each of them and back enclose nothing.
            int first = edge.Count;
            for (float along = 0; along < measure.Length; along += OutlineStep)
                edge.Add(ToView(new Vector2(measure.GetPosition(along).X, measure.GetPosition(along).Y)));
            if (edge.Count > first) edge.AddRange([edge[first], edge[0]]);
        }
        while (measure.NextContour());
        return [.. edge];

        static SKPath Join(SKPath one, SKPath other)
        {
            using (one)
            using (other)
                return one.Op(other, SKPathOp.Union) ?? new SKPath(one);
        }
    }

    /// <summary>How large a print may be to be recognised on the layer's widest shape.</summary>
    public float PrintScaleOf(string layer)
    {
        float width = Group(layer).Descendants().Where(Knit.IsShape).Select(static shape => new Knit(shape).Bounds.Size)
            .Max(static size => Math.Min(size.X, size.Y));
        return Math.Clamp(width / WidthForPrints, SmallestPrint, 1);
    }

    /// <summary>A point of the field, seen from the garment's middle.</summary>
    public Vector2 ToView(Vector2 point) => PetField.ToView(point - Extent.Center);

    IEnumerable<XElement> Group(string id) => drawing.Groups.Where(group => GarmentDrawing.IdOf(group) == id);

    Sprite? Make(string part, GarmentPiece piece, IEnumerable<XElement> elements, Func<string> draw,
        bool cropped = false)
    {
        if (!Leaves(elements, piece).Any()) return null;
        var field = piece is GarmentPiece.Sleeve or GarmentPiece.RaisedSleeve ? sleeveField
            : cropped ? Shapes(elements, piece).Select(BoundsOf).Aggregate(Area.Union)
            : piece == GarmentPiece.Worn ? drawing.Field : Extent;
        var pivot = (Extent.Center - field.Min) / field.Size;
        return Art.Compose($"{drawing.Name}#{part}#{piece}", field.Size * PetField.Scale,
            pivot with { Y = 1 - pivot.Y }, () =>
            {
                // Sprites are drawn on several threads at once, and share the count of ids.
                lock (drawing)
                {
                    lastId = 0;
                    string content = piece == GarmentPiece.Sleeve ? FadedAtTop(draw()) : draw();
                    return Svg.Document(field, PetField.Scale, string.Concat(drawing.Definitions) + content);
                }
            });
    }

    string Undyed(Knit shape) => shape.Draw(NewId(), Color.White);
    string Dyed(Knit shape) => shape.Draw(NewId(), shape.Fill) + shape.Light(NewId());
    string NewId() => $"knit{++lastId}";

    string DrawShine(GarmentPiece piece) =>
        Svg.Through("light", Area.Union(Extent, drawing.Field), "#fff", Draw(drawing.Groups, piece,
            shape => shape.Shape("""fill="#000" """) + shape.Light(NewId()), onlyShapes: true))
        + Draw(drawing.Trimmings, piece, Dyed);

    /// <summary>Draws the edges of all shapes. Each shape hides the edges of those behind it.</summary>
    string DrawContour() => Svg.Through("edges", Extent, ContourInk, Draw(drawing.Groups, GarmentPiece.Flat,
        static shape => shape.Shape(
            """fill="#000" stroke="#fff" stroke-width="4.5" stroke-dasharray="11 10" stroke-linecap="round" """),
        onlyShapes: true));

    string Draw(IEnumerable<XElement> elements, GarmentPiece piece, Func<Knit, string> draw, bool onlyShapes = false)
    {
        var svg = new StringBuilder();
        foreach (var (leaf, m) in Leaves(elements, piece))
        {
            if (onlyShapes && !Knit.IsShape(leaf)) continue;
            svg.Append(Svg.Text($"""<g transform="matrix({m.M11} {m.M12} {m.M21} {m.M22} {m.M31} {m.M32})">"""));
            svg.Append(Knit.IsShape(leaf) ? draw(Shape(leaf))
                : piece == GarmentPiece.RaisedSleeve ? WithinElbow(leaf) : leaf.ToString());
            svg.Append("</g>");
        }
        return svg.ToString();

        Knit Shape(XElement leaf) =>
            piece == GarmentPiece.RaisedSleeve ? new Knit(leaf).Within(ElbowRoom) : new Knit(leaf);
    }

    /// <summary>What lies on the cloth leaves the elbow's outline free.</summary>
    string WithinElbow(XElement leaf)
    {
        string id = NewId();
        return $"""
            <clipPath id="{id}"><path d="{ElbowRoom}" transform="translate(0 4)"/></clipPath>
            <g clip-path="url(#{id})">{leaf}</g>
            """;
    }

    static string FadedAtTop(string sleeve) => Svg.Text($"""
        <linearGradient id="rise" gradientUnits="userSpaceOnUse" x1="0" x2="0" y1="{SleeveBegins}" y2="{SleeveIsSolid}">
        <stop offset="0" stop-color="#000"/><stop offset="1" stop-color="#fff"/></linearGradient>
        <mask id="fade">{Svg.Rect(sleeveField, """fill="url(#rise)" """)}</mask><g mask="url(#fade)">{sleeve}</g>
        """);

    /// <summary>The elements that a piece of the garment shows, back to front, each with its place.</summary>
    IEnumerable<(XElement Leaf, Matrix3x2 Place)> Leaves(IEnumerable<XElement> elements, GarmentPiece piece)
    {
        foreach (var element in elements)
        {
            if (piece != GarmentPiece.Flat && GarmentDrawing.IsBack(element)) continue;
            // Other groups stay whole, with their own colours and transforms.
            if (element.Descendants().Any(static inner => Knit.IsShape(inner) || GarmentDrawing.IsSleeve(inner)))
            {
                foreach (var leaf in Leaves(element.Elements(), piece)) yield return leaf;
                continue;
            }
            bool isSleeve = element.AncestorsAndSelf().Any(GarmentDrawing.IsSleeve);
            if (piece == GarmentPiece.Flat)
                foreach (var place in isSleeve ? bothSleeves : [laidFlat]) yield return (element, place);
            else if (isSleeve == (piece != GarmentPiece.Worn)) yield return (element, Matrix3x2.Identity);
        }
    }

    IEnumerable<(Knit Shape, Matrix3x2 Place)> Shapes(IEnumerable<XElement> elements, GarmentPiece piece) =>
        Leaves(elements, piece).Where(static it => Knit.IsShape(it.Leaf))
            .Select(static it => (new Knit(it.Leaf), it.Place));

    static Area BoundsOf((Knit Shape, Matrix3x2 Place) placed)
    {
        using var path = PathOf(placed);
        var bounds = path.TightBounds;
        return new Area(bounds.Left, bounds.Top, bounds.Width, bounds.Height).Grown(Knit.Margin);
    }

    static SKPath PathOf((Knit Shape, Matrix3x2 Place) placed)
    {
        var (path, m) = (placed.Shape.Path(), placed.Place);
        path.Transform(new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1));
        return path;
    }
}
