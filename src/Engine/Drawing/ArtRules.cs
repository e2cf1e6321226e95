using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using ShimSkiaSharp;
using Svg;
using Svg.Skia;

namespace Purlpaws.Engine;

/// <summary>
/// What a picture may ask of the game. Art can be downloaded, and the library that draws it would open files and
/// addresses for it, overflow the stack and draw for hours.
/// </summary>
public static partial class ArtRules
{
    /// <summary>The game's own art has 13 levels, 9,900 pieces and 6,000 dashes at most.</summary>
    const int MostLevels = 100, MostPieces = 50_000, MostDashes = 50_000;

    /// <summary>A mask needs layers as large as the picture, and is as much work as so many outlines.</summary>
    const int PiecesAMask = 500;

    static readonly XNamespace svg = "http://www.w3.org/2000/svg";

    static readonly HashSet<string> known =
    [
        "svg", "g", "defs", "use", "path", "rect", "circle", "ellipse", "line", "polyline", "polygon",
        "linearGradient", "radialGradient", "stop", "pattern", "clipPath", "mask", "title", "desc", "metadata",
    ];

    static ArtRules() => SvgDocument.ResolveExternalImages = SvgDocument.ResolveExternalElements =
        SvgDocument.ResolveExternalXmlEntites = ExternalType.None;

    /// <summary>Throws a <see cref="FormatException"/> for what would harm, and an <see cref="XmlException"/> for what
    /// is no XML.</summary>
    public static XElement Parse(string text)
    {
        var settings = new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore, IgnoreWhitespace = true };
        using var reader = XmlReader.Create(new StringReader(text), settings);
        var root = XElement.Load(reader);
        new Count(root).Add(root, level: 1);
        return root;
    }

    /// <summary>Loads art from its text. Throws the same as <see cref="Parse"/>.</summary>
    internal static void Load(SKSvg art, string text)
    {
        var root = Parse(text);
        // Exactly what was looked at: another reader might see more in the same text.
        using var same = root.CreateReader();
        art.Load(same);
        if (DashesOf(art, art.Model) > MostDashes) throw new FormatException("its lines have too many dashes");
    }

    /// <summary>How many dashes the art has. Every dash is drawn by itself, which takes time.</summary>
    static double DashesOf(SKSvg art, SKPicture? picture)
    {
        double dashes = 0;
        foreach (var line in picture?.Commands?.OfType<DrawPathCanvasCommand>() ?? [])
        {
            if (line.Paint?.Shader is PictureShader pattern) dashes += DashesOf(art, pattern.Src);
            if (line is not { Path: { } shape, Paint.PathEffect: DashPathEffect { Intervals: { } intervals } })
                continue;
            using var path = art.SkiaModel.ToSKPath(shape);
            using var measure = new SkiaSharp.SKPathMeasure(path);
            do dashes += measure.Length / intervals.Sum() * intervals.Length / 2;
            while (measure.NextContour());
        }
        return dashes;
    }

    /// <summary>A piece counts once for each place that refers to it.</summary>
    sealed class Count(XElement root)
    {
        readonly ILookup<string?, XElement> named =
            root.DescendantsAndSelf().ToLookup(static element => (string?)element.Attribute("id"));

        int pieces;

        public void Add(XElement element, int level)
        {
            // What drawing programs note for themselves is in other namespaces, and isn't drawn.
            if ((element.Name.Namespace == XNamespace.None || element.Name.Namespace == svg)
                && !known.Contains(element.Name.LocalName))
                throw new FormatException($"it has a <{element.Name.LocalName}>, which art can't have");
            if (level > MostLevels) throw new FormatException("it is nested too deeply, or in itself");
            // One long outline is as much work as many short ones.
            pieces += (element.Name.LocalName == "mask" ? PiecesAMask : 1)
                + ((string?)element.Attribute("d") ?? "").Length / 100;
            if (pieces > MostPieces) throw new FormatException("it has too many pieces");
            foreach (var attribute in element.Attributes())
                foreach (Match reference in References.Matches(attribute.Value))
                    if (named[reference.Groups[1].Value].FirstOrDefault() is { } other) Add(other, level + 1);
            foreach (var child in element.Elements()) Add(child, level + 1);
        }
    }

    [GeneratedRegex("""(?:^|url\(\s*['"]?)#([^'")]+)""")]
    private static partial Regex References { get; }
}
