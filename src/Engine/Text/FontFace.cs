using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;
using Buffer = HarfBuzzSharp.Buffer;

namespace Purlpaws.Engine;

/// <summary>One font file: chooses and places the glyphs of a text. All
/// measures are in parts of the font size.</summary>
sealed class FontFace
{
    static readonly Feature[] usual = [];

    // The features for text whose letters are joined and ordered already.
    static readonly Feature[] asGiven = Array.ConvertAll(
        ["-kern", "-liga", "-clig", "-calt", "-rlig", "-isol", "-init", "-medi", "-fina"], Feature.Parse);

    readonly SKTypeface typeface;
    readonly Font shaper;
    readonly Buffer buffer = new();
    readonly float unit;

    public FontFace(SKTypeface typeface)
    {
        this.typeface = typeface;
        using var blob = typeface.OpenStream(out int index).ToHarfBuzzBlob();
        using var face = new Face(blob, index);
        shaper = new Font(face);
        shaper.SetFunctionsOpenType();
        unit = 1f / face.UnitsPerEm;
        Drawing = new SKFont(typeface) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };
        using var measured = new SKFont(typeface, 1);
        CapHeight = measured.Metrics.CapHeight;
    }

    /// <summary>The font for drawing glyphs. Set its size before each use.</summary>
    public SKFont Drawing { get; }

    public float CapHeight { get; }

    public bool Has(int character) => Drawing.ContainsGlyph(character);

    /// <summary>Adds the glyphs of a part of a text, cluster by cluster in the order of the text.</summary>
    public void Shape(string text, int start, int length, bool isBackward, bool isPrepared, ShapedText into)
    {
        buffer.ClearContents();
        buffer.AddUtf16(text, start, length);
        buffer.Direction = isBackward ? Direction.RightToLeft : Direction.LeftToRight;
        // Many fonts place Arabic marks only for this script; without it, they stand beside their letter.
        if (isPrepared) buffer.Script = Script.Arabic;
        buffer.GuessSegmentProperties();
        shaper.Shape(buffer, isPrepared ? asGiven : usual);

        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (int i = 0; i < infos.Length;)
        {
            // Right-to-left glyphs come in the order in which they stand: the last character first.
            int end = isBackward ? infos.Length - i : i + 1;
            int first = isBackward ? end - 1 : i;
            uint cluster = infos[first].Cluster;
            if (isBackward) while (first > 0 && infos[first - 1].Cluster == cluster) first--;
            else while (end < infos.Length && infos[end].Cluster == cluster) end++;
            into.AddCluster(this, (int)cluster, infos[first..end], places[first..end], unit, isBackward);
            i += end - first;
        }
    }
}
