using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>What is set as one: a character with its marks, or a ligature.
/// Measures are in parts of the font size.</summary>
struct Letter
{
    public int Index;
    public int Span;
    public FontFace? Face;
    public int FirstGlyph, GlyphCount;
    public float Advance;
    public bool IsBackward;

    /// <summary>Keeps its order from left to right in a line that is set from the right.</summary>
    public bool IsIsolated;

    /// <summary>The left end of the baseline, in units with y pointing down. Set by <see cref="TextLayout"/>.</summary>
    public float X, Y;
}

/// <summary>A text as glyphs: which font shows each character, and how wide it is in parts of the size.</summary>
sealed class ShapedText
{
    // Invisible signs that choose between two looks of the character before them.
    const int FirstVariation = 0xfe00, LastVariation = 0xfe0f;

    readonly Markup markup = new();
    readonly List<Letter> letters = new();
    readonly List<ushort> glyphs = new();
    readonly List<SKPoint> offsets = new();
    int span;

    public string Text { get; private set; } = "";

    /// <summary>Arabic and Thai have signs above and below their letters; those of two lines would touch.</summary>
    public bool HasTallLetters => Text.AsSpan().IndexOfAnyInRange('\u0600', '\u06ff') >= 0
        || Text.AsSpan().IndexOfAnyInRange('\u0e00', '\u0e7f') >= 0
        || Text.AsSpan().IndexOfAnyInRange('\ufb50', '\ufdff') >= 0
        || Text.AsSpan().IndexOfAnyInRange('\ufe70', '\ufefc') >= 0;

    /// <summary>It has kana or kanji.</summary>
    public bool IsJapanese { get; private set; }

    public List<TextSpan> Spans => markup.Spans;
    public Span<Letter> Letters => CollectionsMarshal.AsSpan(letters);
    public ReadOnlySpan<ushort> GlyphsOf(in Letter letter) =>
        CollectionsMarshal.AsSpan(glyphs).Slice(letter.FirstGlyph, letter.GlyphCount);
    public ReadOnlySpan<SKPoint> OffsetsOf(in Letter letter) =>
        CollectionsMarshal.AsSpan(offsets).Slice(letter.FirstGlyph, letter.GlyphCount);

    /// <param name="isPrepared">The letters are joined already, and set from right to left.</param>
    public void Shape(string source, bool hasTags, FontWeight weight, float size, bool isPrepared)
    {
        markup.Read(ThaiSigns.Ordinary(source), size, hasTags);
        Text = markup.Text;
        if (!TryShape(weight, isPrepared))
        {
            Text = Fonts.WithStandIns(Text, weight);
            TryShape(weight, isPrepared);
        }
        IsJapanese = Text.AsSpan().IndexOfAnyInRange('\u3040', '\u9fff') >= 0;
        if (isPrepared) MarkIsolates();
    }

    void MarkIsolates()
    {
        bool isInside = false;
        foreach (ref var letter in Letters)
        {
            if (Text[letter.Index] == ReadingOrder.EndOfIsolate) isInside = false;
            letter.IsIsolated = isInside;
            if (Text[letter.Index] == ReadingOrder.LeftToRightIsolate) isInside = true;
        }
    }

    /// <summary>Shapes the text; false if no font has one of the characters.</summary>
    bool TryShape(FontWeight weight, bool isPrepared)
    {
        letters.Clear();
        glyphs.Clear();
        offsets.Clear();
        span = 0;

        FontFace? face = null;
        bool isBackward = false;
        int start = 0;
        for (int i = 0; i < Text.Length;)
        {
            Rune.DecodeFromUtf16(Text.AsSpan(i), out var rune, out int length);
            bool isNewSpan = span + 1 < Spans.Count && Spans[span + 1].Start == i;
            bool isLineFeed = rune.Value == '\n';
            var needed = isLineFeed ? null : FaceFor(rune, face, weight);
            if (needed == null && !isLineFeed) return false;
            bool turns = !isPrepared && ReadingOrder.IsBackwardAt(Text, i, isBackward) != isBackward;

            if (isNewSpan || needed != face || turns)
            {
                ShapeRun(face, start, i, isBackward, isPrepared);
                start = i;
                face = needed;
                if (turns) isBackward = !isBackward;
                if (isNewSpan) span++;
            }
            i += length;
            if (!isLineFeed) continue;
            letters.Add(new Letter { Index = i - 1, Span = span });
            start = i;
        }
        ShapeRun(face, start, Text.Length, isBackward, isPrepared);
        return true;
    }

    /// <summary>Spaces and marks stay in the font of what they follow, so that words are shaped whole.</summary>
    static FontFace? FaceFor(Rune rune, FontFace? before, FontWeight weight) => Rune.GetUnicodeCategory(rune) switch
    {
        UnicodeCategory.Control or UnicodeCategory.Format => before ?? Fonts.Own(weight),
        _ when rune.Value is >= FirstVariation and <= LastVariation => before ?? Fonts.Own(weight),
        UnicodeCategory.SpaceSeparator or UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark
            when before?.Has(rune.Value) == true => before,
        _ => Fonts.For(rune.Value, weight),
    };

    void ShapeRun(FontFace? face, int start, int end, bool isBackward, bool isPrepared)
    {
        if (face != null && end > start) face.Shape(Text, start, end - start, isBackward, isPrepared, this);
    }

    /// <param name="unit">The font's own unit in parts of its size.</param>
    internal void AddCluster(FontFace face, int index, ReadOnlySpan<GlyphInfo> infos,
        ReadOnlySpan<GlyphPosition> places, float unit,
        bool isBackward)
    {
        var letter =
            new Letter { Index = index, Span = span, Face = face, FirstGlyph = glyphs.Count, IsBackward = isBackward };
        if (char.GetUnicodeCategory(Text[index]) is not (UnicodeCategory.Control or UnicodeCategory.Format))
        {
            for (int i = 0; i < infos.Length; i++)
            {
                glyphs.Add((ushort)infos[i].Codepoint);
                offsets.Add(new SKPoint(letter.Advance + places[i].XOffset * unit, -places[i].YOffset * unit));
                letter.Advance += places[i].XAdvance * unit;
            }
        }
        letter.GlyphCount = glyphs.Count - letter.FirstGlyph;
        letters.Add(letter);
    }
}
