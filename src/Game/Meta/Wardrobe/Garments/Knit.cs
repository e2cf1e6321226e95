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

    const float OutlineWidth = 6.5f, StitchWidth = 24, RowHeight = 19, RibWidth = 27, FluffGap = 9;

    // What the yarn's colour is multiplied with. They lean to plum: grey would turn yellow yarn to mud.
    static readonly Color ink = new(0.46f, 0.3f, 0.38f), deep = new(0.66f, 0.52f, 0.6f);
    static readonly Color gap = new(0.76f, 0.66f, 0.72f), flank = new(0.91f, 0.87f, 0.89f);

    readonly string outline;
    readonly Kind kind;
    readonly float bend, turn, taper;

    /// <exception cref="FormatException">It is not drawn as the README says.</exception>
    public Knit(XElement shape)
    {
        outline = (string?)shape.Attribute("d") ?? throw new FormatException("only a <path> can have data-knit");
        if (shape.AncestorsAndSelf().Attributes("transform").Any())
            throw new FormatException("a shape with data-knit has a transform, or lies in a group with one");
        kind = Svg.Choice(shape, "data-knit", Kind.Plain);
        (bend, turn, taper) = (Number("data-bend"), Number("data-turn"), Math.Clamp(Number("data-taper"), -0.8f, 0.8f));
        string fill = (string?)shape.AncestorsAndSelf().Attributes("fill").FirstOrDefault() ?? "#ffffff";
        Fill = Color.TryParse(fill, out var color) ? color : throw new FormatException($"'{fill}' is no plain colour");
        using var path = Path();
        Bounds = ToArea(path.TightBounds);

        float Number(string attribute) => Svg.Numbers(shape, attribute).FirstOrDefault();
    }

    /// <summary>The size of a stitch in the units of a view.</summary>
    public static Vector2 StitchOnPet => new Vector2(StitchWidth, RowHeight) * PetField.Scale;

    /// <summary>The colour that the artist gave it.</summary>
    public Color Fill { get; }

    public Area Bounds { get; }

    public static bool IsShape(XElement element) => element.Attribute("data-knit") != null;

    public SKPath Path() => SKPath.ParseSvgPathData(outline) ?? throw new FormatException($"'{outline}' is no path");

    /// <summary>Its outline alone.</summary>
    public string Shape(string attributes) => $"""<path d="{outline}" stroke-linejoin="round" {attributes}/>""";

    /// <param name="id">Is unique in its document.</param>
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
            <stop offset="1" stop-color="{Tone(deep)}" stop-opacity=".7"/></radialGradient>
            {Shape(Svg.Text($"""fill="url(#{id}s)" stroke="{Tone(ink)}" stroke-width="{OutlineWidth}" """))}
            """);

        string Rim(float width) => Shape(Svg.Text($"""stroke="{Tone(deep)}" stroke-width="{width}" opacity=".17" """));
    }

    /// <summary>The light on it, from the upper left.</summary>
    public string Light(string id) => $"""
        <radialGradient id="{id}l" cx=".32" cy=".24" r=".46"><stop offset="0" stop-color="#fff" stop-opacity=".34"/>
        <stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>{Shape($"""fill="url(#{id}l)" """)}
        """;

    /// <summary>Each strand is a stroke with a lighter one on top, which makes it round.</summary>
    string Stitches(string side, string top)
    {
        if (kind == Kind.Felt) return "";
        var strands = new StringBuilder();
        foreach (var (from, to) in kind == Kind.Fluff ? Tufts() : Rows())
            strands.Append(CultureInfo.InvariantCulture, $"M{from.X:0.#} {from.Y:0.#}L{to.X:0.#} {to.Y:0.#}");
        float width = kind == Kind.Fluff ? 7 : 10.5f;
        return Svg.Text($"""
            <path d="{strands}" stroke="{side}" stroke-width="{width}"/>
            <path d="{strands}" stroke="{top}" stroke-width="{width * 0.56f}" transform="translate(-.8 -1)"/>
            """);
    }

    IEnumerable<(Vector2 From, Vector2 To)> Rows()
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
                foreach (var (start, end) in StrandsOfStitch(row))
                {
                    var (from, to) = (Place(middle + start), Place(middle + end));
                    if (IsNear(path, (from + to) / 2)) yield return (from, to);
                }
            }
        }

        // Columns draw together towards the top, and rows sag in the middle.
        Vector2 Place(Vector2 at)
        {
            float x = at.X * (1 - taper * Math.Clamp(0.5f - at.Y / half.Y / 2, 0, 1)), across = x / half.X;
            return Vector2.Transform(new Vector2(x, at.Y + bend * (0.5f - across * across)), toField);
        }
    }

    (Vector2, Vector2)[] StrandsOfStitch(int row) => kind switch
    {
        Kind.Garter when row % 2 == 0 => [(new(-6, -3), new(6, -3)), (new(6, 5), new(18, 5))],
        Kind.Garter => [(new(-6, -4), new(6, -4)), (new(6, 4), new(18, 4))],
        Kind.Rib => [(new(-6, -5), new(-3, 3)), (new(6, -5), new(3, 3))],
        _ => [(new(-8, -7), new(-3.4f, 4)), (new(8, -7), new(3.4f, 4))],
    };

    /// <summary>Ends of yarn that stand out from the middle, set like the seeds of a sunflower.</summary>
    IEnumerable<(Vector2 From, Vector2 To)> Tufts()
    {
        const float goldenAngle = 2.39996f;
        using var path = Path();
        float reach = Bounds.Size.Length() / 2;
        for (int i = 1; FluffGap * 0.7f * MathF.Sqrt(i) is var far && far < reach; i++)
        {
            var way = new Vector2(MathF.Cos(i * goldenAngle), MathF.Sin(i * goldenAngle));
            var from = Bounds.Center + way * far;
            if (IsNear(path, from)) yield return (from, from + way * Math.Min(12, 2 + far / 4));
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
