using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Purlpaws.Engine;

/// <summary>One piece of vector art, perhaps in the colours of another palette. Safe to draw on any thread.</summary>
sealed class ArtFile
{
    /// <summary>The palette that coloured pieces are painted in.</summary>
    const string SourcePalette = "red";

    static readonly Vector2 standInSize = new(192);
    /// <summary>
    /// Null until art with a palette in its name is first opened. A failed read is cached as an
    /// empty dictionary, so the file isn't tried again before ForgetPalettes.
    /// </summary>
    static Dictionary<string, string[]>? palettes;

    /// <summary>
    /// Not readonly, because Draw puts an older copy here, or null, when the text cannot be drawn.
    /// Content and IsStandIn change with it, but Size, Border and Sharpest stay as first read.
    /// </summary>
    Lazy<string>? svg;

    ArtFile(string name, Lazy<string>? svg, Vector2 size)
    {
        Name = name;
        this.svg = svg;
        Size = size;
    }

    public string Name { get; }

    /// <summary>The size in units, as the view box has it.</summary>
    public Vector2 Size { get; }

    /// <summary>The frame that isn't stretched: <c>data-border="64"</c> on the root,
    /// or left, right, top and bottom.</summary>
    public Edges Border { get; private init; }

    /// <summary>The most pixels a unit that do any good: <c>data-sharpest="0.5"</c> on the root of soft light, which
    /// looks the same with few.</summary>
    public float Sharpest { get; private init; } = float.PositiveInfinity;

    /// <summary>Changes whenever the pixels would; null for a stand-in.</summary>
    public string? Content => svg?.Value;

    public bool IsStandIn => svg == null;

    /// <summary>Reads an older copy, for a downloaded picture that turns out faulty.</summary>
    Func<Lazy<string>?>? ReadOlder { get; init; }

    public static ArtFile Composed(string name, Vector2 size, Func<string> svg) => new(name, new(svg), size);

    public static ArtFile Open(string folder, string name)
    {
        // What follows the first @ names a palette: "cat@blue" reads cat.svg and paints it in
        // "blue". Without an @ the colours stay as they are.
        int at = name.IndexOf('@');
        string path = Path.Combine(folder, (at < 0 ? name : name[..at]) + ".svg");
        try
        {
            if (!ContentFiles.IsSafe(name)) throw new FormatException("it lies outside the content");
            string svg = File.ReadAllText(ContentFiles.Newest(path));
            var (size, border, sharpest) = ReadMeasures(svg);
            if (at >= 0) svg = Recolour(svg, folder, name, name[(at + 1)..]);
            return new ArtFile(name, new(svg), size)
            {
                Border = border,
                Sharpest = sharpest,
                ReadOlder = () => ContentFiles.RefuseNewest(path, "it cannot be drawn") ? Open(folder, name).svg : null,
            };
        }
        catch (Exception error)
            when (error is IOException or UnauthorizedAccessException or XmlException or FormatException)
        {
            // Each refusal leads to another attempt with whatever copy is newest then. The
            // recursion ends once RefuseNewest returns false, and only then is the error logged.
            if (ContentFiles.RefuseNewest(path, error.Message)) return Open(folder, name);
            EngineLog.Error(error is FileNotFoundException or DirectoryNotFoundException
                ? $"There is no art '{name}' ({path})" : $"The art '{name}' cannot be read: {error.Message}");
            return new ArtFile(name, null, standInSize);
        }
    }

    /// <summary>
    /// Art that is already open keeps its colours, since they were exchanged when it was opened.
    /// </summary>
    public static void ForgetPalettes() => palettes = null;

    public SKImage Draw(float pixelsPerUnit)
    {
        // Rounded up, and at least one pixel. A width of 100 units at 0.333 pixels a unit gives 34
        // pixels, so the canvas is scaled by 0.34 rather than 0.333 and the art reaches the edges
        // of the image.
        int width = Math.Max(1, (int)MathF.Ceiling(Size.X * pixelsPerUnit)),
            height = Math.Max(1, (int)MathF.Ceiling(Size.Y * pixelsPerUnit));
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Clear();
        surface.Canvas.Scale(width / Size.X, height / Size.Y);
        while (Content is { } text && !TryDraw(surface.Canvas, text)) svg = ReadOlder?.Invoke();
        if (svg == null) DrawStandIn(surface.Canvas);
        return surface.Snapshot();
    }

    bool TryDraw(SKCanvas canvas, string svg)
    {
        try
        {
            using var art = new SKSvg();
            ArtRules.Load(art, svg);
            if (art.Picture is { CullRect: { Width: > 0, Height: > 0 } bounds } picture)
            {
                // The canvas already counts in units. The later call acts on the picture first:
                // its corner moves to the origin, then it is stretched to Size. Bounds of 50 by 50
                // that start at (10, 20) are doubled for a Size of 100 by 100.
                canvas.Scale(Size.X / bounds.Width, Size.Y / bounds.Height);
                canvas.Translate(-bounds.Left, -bounds.Top);
                canvas.DrawPicture(picture);
                return true;
            }
            EngineLog.Error($"The art '{Name}' cannot be drawn");
        }
        catch (Exception error)
        {
            // Any exception counts as a picture that cannot be drawn, so that Draw can go on to an
            // older copy.
            EngineLog.Error($"The art '{Name}' cannot be drawn: {error.Message}");
        }
        return false;
    }

    void DrawStandIn(SKCanvas canvas)
    {
        using var paint = new SKPaint { Color = new SKColor(0xff, 0x00, 0xc8), IsAntialias = true };
        canvas.DrawRect(0, 0, Size.X, Size.Y, paint);
        paint.Color = SKColors.White;
        paint.StrokeWidth = Size.X / 12;
        canvas.DrawLine(0, 0, Size.X, Size.Y, paint);
        canvas.DrawLine(0, Size.Y, Size.X, 0, paint);
    }

    static (Vector2 Size, Edges Border, float Sharpest) ReadMeasures(string svg)
    {
        // A DOCTYPE is skipped here; by default the reader would throw at one. Only the root
        // element is read, so faults further down show up in Draw.
        using var reader =
            XmlReader.Create(new StringReader(svg), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
        reader.MoveToContent();
        if (reader.LocalName != "svg") throw new FormatException($"it begins with <{reader.LocalName}>");
        var box = Numbers(reader["viewBox"]);
        var size = box.Length == 4
            ? new Vector2(box[2], box[3]) : new Vector2(Number(reader["width"]), Number(reader["height"]));
        // This also turns away NaN and infinity, which float.Parse accepts as text.
        if (size is not { X: > 0 and < float.PositiveInfinity, Y: > 0 and < float.PositiveInfinity })
            throw new FormatException("it has no size");
        var border = Numbers(reader["data-border"]) switch
        {
            [] => Edges.None,
            [var all] => all,
            [var left, var right, var top, var bottom] => new Edges(left, right, top, bottom),
            _ => throw new FormatException("its border is neither one number nor four"),
        };
        return (size, border, reader["data-sharpest"] is { } most ? Number(most) : float.PositiveInfinity);
    }

    static float[] Numbers(string? text) =>
        Array.ConvertAll((text ?? "").Split([' ', ','], StringSplitOptions.RemoveEmptyEntries), Number);

    /// <summary>
    /// Missing text becomes empty and throws a FormatException, as "100%" does, which Open handles
    /// as a faulty file.
    /// </summary>
    static float Number(string? text) =>
        float.Parse((text ?? "").Replace("px", ""), NumberStyles.Float, CultureInfo.InvariantCulture);

    /// <summary>Exchanges the colours of the source palette for those at the same place in another one.</summary>
    static string Recolour(string svg, string folder, string name, string palette)
    {
        palettes ??= ReadPalettes(Path.Combine(folder, "palettes.json"));
        // A shorter target palette is refused as well, because a colour's place in the source is
        // used as an index into it.
        if (!palettes.TryGetValue(SourcePalette, out var from) || !palettes.TryGetValue(palette, out var to)
            || to.Length < from.Length)
        {
            EngineLog.Error($"There is no palette for the art '{name}'; it keeps its own colours");
            return svg;
        }

        const StringComparison ignoringCase = StringComparison.OrdinalIgnoreCase;
        // In one pass, because a colour that was just inserted may be one that is still to be replaced.
        var result = new StringBuilder(svg.Length);
        for (int i = 0; i < svg.Length; i++)
        {
            // Only # with six digits can match: "#f00" stays, and of "#ff000080" the first seven
            // characters are exchanged while the last two remain.
            int found = svg[i] == '#' && i + 7 <= svg.Length
                ? Array.FindIndex(from, color => string.Compare(color, 0, svg, i, 7, ignoringCase) == 0) : -1;
            if (found < 0)
            {
                result.Append(svg[i]);
                continue;
            }
            result.Append(to[found]);
            // Together with the loop's own step this passes over all seven characters.
            i += 6;
        }
        return result.ToString();
    }

    static Dictionary<string, string[]> ReadPalettes(string path)
    {
        try
        {
            var read = JsonSerializer.Deserialize<Dictionary<string, string[]>>(File.ReadAllText(path)) ?? [];
            // Copied to make palette names match in any case, which the deserialised dictionary
            // doesn't do.
            return new Dictionary<string, string[]>(read, StringComparer.OrdinalIgnoreCase);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            EngineLog.Error($"The palettes cannot be read: {error.Message}");
            return new Dictionary<string, string[]>();
        }
    }
}
