using System.Globalization;
using System.Text;
using System.Xml.Linq;
using SkiaSharp;

namespace Purlpaws;

/// <summary>
/// Turns a plain shape of a garment's drawing into wool: rows of stitches that follow its form, shade towards its
/// edges, and an outline. So all garments are of one make, and the artist draws no stitch.
/// </summary>
sealed class Knit
{
    public enum Kind { Plain, Rib, Garter, Fluff, Felt }

    /// <summary>How far outline and shadow reach beyond a shape.</summary>
    public const float Margin = 16;

    const float OutlineWidth = 6.5f, StitchWidth = 24, RowHeight = 19, RibWidth = 25, FluffGap = 9;

    /// <summary>Cloth turns away at its sides, so that columns look narrower there: the angle, in radians.</summary>
    const float Roundness = 0.95f;

    // What the yarn's colour is multiplied with. They lean to plum: grey would turn yellow yarn to mud.
    static readonly Color ink = new(0.46f, 0.3f, 0.38f), deep = new(0.66f, 0.52f, 0.6f);
    static readonly Color gap = new(0.66f, 0.52f, 0.6f), flank = new(0.9f, 0.86f, 0.88f);

    string outline;
    readonly Kind kind;
    readonly bool isInside;
    readonly float bend, turn, taper;

    /// <exception cref="FormatException">It is not drawn as the README says.</exception>
    public Knit(XElement shape)
    {
        outline = (string?)shape.Attribute("d") ?? throw new FormatException("only a <path> can have data-knit");
        if (shape.AncestorsAndSelf().Attributes("transform").Any())
            throw new FormatException("a shape with data-knit has a transform, or lies in a group with one");
        kind = Svg.Choice(shape, "data-knit", Kind.Plain);
        isInside = shape.AncestorsAndSelf().Any(GarmentDrawing.IsBack);
        (bend, turn, taper) = (Number("data-bend"), Number("data-turn"), Math.Clamp(Number("data-taper"), -0.8f, 0.8f));
        string fill = (string?)shape.AncestorsAndSelf().Attributes("fill").FirstOrDefault() ?? "#ffffff";
        Fill = Color.TryParse(fill, out var color) ? color : throw new FormatException($"'{fill}' is no plain colour");
        using var path = Path();
        Bounds = ToArea(path.TightBounds);

        float Number(string attribute) => Svg.Numbers(shape, attribute).FirstOrDefault();
    }

    /// <summary>The size of a stitch in the units of a view.</summary>
    public static Vector2 StitchOnPet => new Vector2(StitchWidth, RowHeight) * PetField.Scale;

    /// <summary>The colour that the shape has in the artist's drawing.</summary>
    public Color Fill { get; }

    public Area Bounds { get; }

    public static bool IsShape(XElement element) => element.Attribute("data-knit") != null;

    public SKPath Path() => SKPath.ParseSvgPathData(outline) ?? throw new FormatException($"'{outline}' is no path");

    /// <summary>The part of the shape that lies in another, with an outline of its own and the same stitches.</summary>
    public Knit Within(string room)
    {
        using var path = Path();
        using var area = SKPath.ParseSvgPathData(room);
        using var common = path.Op(area, SKPathOp.Intersect);
        var part = (Knit)MemberwiseClone();
        part.outline = common?.ToSvgPathData() ?? outline;
        return part;
    }

    /// <summary>The outline of the shape, as an SVG path.</summary>
    public string Shape(string attributes) => $"""<path d="{outline}" stroke-linejoin="round" {attributes}/>""";

    /// <param name="id">An id that is unique in the document.</param>
    public string Draw(string id, Color yarn)
    {
        string Tone(Color tone) => Svg.Hex(yarn * tone);
        var ground = kind switch { Kind.Felt => Color.White, Kind.Rib => deep, _ => gap };
        float rim = Math.Min(46, Math.Min(Bounds.Width, Bounds.Height) * 0.4f);
        return Svg.Text($"""
            {Shape($"""fill="#3a1428" opacity=".2" transform="translate(1 9)" """)}
            {Shape($"""fill="{Tone(ground)}" """)}
            <clipPath id="{id}">{Shape("")}</clipPath>
            <g clip-path="url(#{id})" fill="none" stroke-linecap="round">{Stitches(Tone(flank), Svg.Hex(yarn))}
            {Rim(rim)}{Rim(rim / 2)}</g>
            <radialGradient id="{id}s" cx=".36" cy=".26" r=".9">
            <stop offset=".35" stop-color="{Tone(deep)}" stop-opacity="0"/>
            <stop offset="1" stop-color="{Tone(deep)}" stop-opacity=".42"/></radialGradient>
            {Shape(Svg.Text($"""fill="url(#{id}s)" stroke="{Tone(ink)}" stroke-width="{OutlineWidth}" """))}
            {(isInside ? Shape("""fill="#3a1428" opacity=".4" """) : "")}
            """);

        string Rim(float width) => Shape(Svg.Text($"""stroke="{Tone(deep)}" stroke-width="{width}" opacity=".13" """));
    }

    /// <summary>The light on the wool, from the upper left. It is weak: more would lie on yarn like a veil.</summary>
    public string Light(string id) => isInside ? "" : $"""
        <radialGradient id="{id}l" cx=".32" cy=".24" r=".46"><stop offset="0" stop-color="#fff" stop-opacity=".16"/>
        <stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>{Shape($"""fill="url(#{id}l)" """)}
        """;

    /// <summary>
    /// Draws the strands of the stitches. Each is a leaf with a lighter one on top, which makes it look round.
    /// </summary>
    string Stitches(string side, string top)
    {
        if (kind == Kind.Felt) return "";
        var (whole, lit) = (new StringBuilder(), new StringBuilder());
        foreach (var (from, to, bulge) in kind == Kind.Fluff ? Tufts() : Rows())
        {
            AddLeaf(whole, from, to, bulge);
            AddLeaf(lit, Vector2.Lerp(from, to, 0.07f), Vector2.Lerp(from, to, 0.8f), bulge * 0.7f);
        }
        return $"""
            <path d="{whole}" fill="{side}"/><path d="{lit}" fill="{top}" transform="translate(-.8 -.6)"/>
            """;

        static void AddLeaf(StringBuilder path, Vector2 from, Vector2 to, Vector2 bulge)
        {
            var (one, other) = ((from + to) / 2 + bulge, (from + to) / 2 - bulge);
            path.Append(CultureInfo.InvariantCulture, $"M{from.X:0.#} {from.Y:0.#}Q{one.X:0.#} {one.Y:0.#} ");
            path.Append(CultureInfo.InvariantCulture, $"{to.X:0.#} {to.Y:0.#}Q{other.X:0.#} {other.Y:0.#} ");
            path.Append(CultureInfo.InvariantCulture, $"{from.X:0.#} {from.Y:0.#}Z");
        }
    }

    IEnumerable<(Vector2 From, Vector2 To, Vector2 Bulge)> Rows()
    {
        using var path = Path();
        var toField =
            Matrix3x2.CreateRotation(float.DegreesToRadians(turn)) * Matrix3x2.CreateTranslation(Bounds.Center);
        var half = HalfSizeAlongRows(path);
        float width = kind == Kind.Rib ? RibWidth : StitchWidth;
        float height = kind == Kind.Rib ? RowHeight * 0.8f : RowHeight;
        int columns = (int)(half.X / (1 - Math.Abs(taper)) / width) + 2;
        int rows = (int)((half.Y + Math.Abs(bend)) / height) + 2;

        for (int row = -rows; row <= rows; row++)
        {
            for (int column = -columns; column <= columns; column++)
            {
                var middle = new Vector2(column * width, row * height);
                foreach (var (start, end, thickness) in StrandsOfStitch(row))
                {
                    var (from, to) = (Place(middle + start), Place(middle + end));
                    if (!IsNear(path, (from + to) / 2)) continue;
                    var across = Vector2.Normalize(new Vector2(start.Y - end.Y, end.X - start.X)) * thickness;
                    yield return (from, to, Place(middle + (start + end) / 2 + across) - (from + to) / 2);
                }
            }
        }

        // Columns draw together towards the top and the sides, and rows sag in the middle.
        Vector2 Place(Vector2 at)
        {
            float x = at.X * (1 - taper * Math.Clamp(0.5f - at.Y / half.Y / 2, 0, 1)), across = x / half.X;
            float seen = half.X * MathF.Sin(Math.Clamp(across * Roundness, -MathF.PI / 2, MathF.PI / 2))
                / MathF.Sin(Roundness);
            return Vector2.Transform(new Vector2(seen, at.Y + bend * (0.5f - across * across)), toField);
        }
    }

    (Vector2 From, Vector2 To, float Thickness)[] StrandsOfStitch(int row) => kind switch
    {
        Kind.Garter when row % 2 == 0 => [(new(-12, -4), new(12, -4), 9), (new(0, 5), new(24, 5), 9)],
        Kind.Garter => [(new(-12, -5), new(12, -5), 9), (new(0, 4), new(24, 4), 9)],
        Kind.Rib => [(new(-9, -11), new(-0.8f, 7), 8), (new(9, -11), new(0.8f, 7), 8)],
        _ => [(new(-10.5f, -13), new(-0.8f, 10), 10.5f), (new(10.5f, -13), new(0.8f, 10), 10.5f)],
    };

    /// <summary>Ends of yarn that stand out from the middle, set like the seeds of a sunflower.</summary>
    IEnumerable<(Vector2 From, Vector2 To, Vector2 Bulge)> Tufts()
    {
        const float goldenAngle = 2.39996f;
        using var path = Path();
        float reach = Bounds.Size.Length() / 2;
        for (int i = 1; FluffGap * 0.7f * MathF.Sqrt(i) is var far && far < reach; i++)
        {
            var way = new Vector2(MathF.Cos(i * goldenAngle), MathF.Sin(i * goldenAngle));
            var from = Bounds.Center + way * far;
            if (!IsNear(path, from)) continue;
            yield return (from - way * 5, from + way * Math.Min(16, 7 + far / 4), new Vector2(-way.Y, way.X) * 8);
        }
    }

    Vector2 HalfSizeAlongRows(SKPath path)
    {
        using var upright = new SKPath(path);
        upright.Transform(SKMatrix.CreateRotationDegrees(-turn, Bounds.Center.X, Bounds.Center.Y));
        var area = ToArea(upright.TightBounds);
        return Vector2.Max(Vector2.Max(area.Max - Bounds.Center, Bounds.Center - area.Min), Vector2.One);
    }

    static bool IsNear(SKPath path, Vector2 at) => path.Contains(at.X, at.Y)
        || path.Contains(at.X - 8, at.Y) || path.Contains(at.X + 8, at.Y)
        || path.Contains(at.X, at.Y - 8) || path.Contains(at.X, at.Y + 8);

    static Area ToArea(SKRect rect) => new(rect.Left, rect.Top, rect.Width, rect.Height);
}
