/*
 * Splits a source string into the words to show and the spans that say how they look from an index
 * on. The scan copies plain stretches into a builder and hands whatever stands between angle
 * brackets to the tag reader, which begins a new span or refuses, leaving the characters as text.
 * The builder's length is the start of the next span, so words must be added before the tag that
 * follows them is applied. The builder and lists are reused: a new read overwrites the spans
 * handed out before.
 */
using System.Globalization;
using System.Text;

namespace Purlpaws.Engine;

/// <summary>How the characters from one place on differ from the rest of the text.</summary>
/// <param name="Scale">Their size against the text's own.</param>
/// <param name="Color">Null is the text's own colour.</param>
readonly record struct TextSpan(int Start, float Scale, Color? Color, float Alpha, string? Link);

/// <summary>Separates a text's words from its tags. Whatever is no proper tag is text.</summary>
sealed class Markup
{
    static readonly Dictionary<string, Color> names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["black"] = Color.Black, ["white"] = Color.White,
        ["grey"] = Color.Parse("808080"), ["gray"] = Color.Parse("808080"),
        ["red"] = Color.Parse("FF0000"), ["green"] = Color.Parse("00FF00"), ["blue"] = Color.Parse("0000FF"),
        ["yellow"] = Color.Parse("FFEB04"), ["orange"] = Color.Parse("FF8000"), ["purple"] = Color.Parse("A020F0"),
        ["magenta"] = Color.Parse("FF00FF"), ["cyan"] = Color.Parse("00FFFF"),
    };

    enum Tag { None, Color, Alpha, Size, Link }

    readonly StringBuilder words = new();
    readonly List<TextSpan> spans = new();
    /// <summary>
    /// Each open tag with the look that held before it. Entries may leave from the middle, so tags
    /// may overlap instead of nesting.
    /// </summary>
    readonly List<(Tag Tag, TextSpan Before)> open = new();
    float size;

    public string Text { get; private set; } = "";

    /// <summary>The parts of the text, in order; the first begins at 0.</summary>
    public List<TextSpan> Spans => spans;

    /// <param name="fontSize">What sizes in tags are measured against.</param>
    public void Read(string source, float fontSize, bool hasTags = true)
    {
        size = fontSize;
        spans.Clear();
        // The plain look must be there before the scan, since each tag derives its span from the
        // last one in the list.
        spans.Add(new TextSpan(0, 1, null, 1, null));
        Text = hasTags && source.Contains('<') ? WithoutTags(source) : source;
    }

    string WithoutTags(string source)
    {
        words.Clear();
        open.Clear();
        int at = 0;
        while (at < source.Length)
        {
            int start = source.IndexOf('<', at);
            int end = start < 0 ? -1 : source.IndexOf('>', start);
            if (end < 0) break;
            words.Append(source, at, start - at);
            bool isTag = TryApply(source.AsSpan(start + 1, end - start - 1));
            if (!isTag) words.Append('<');
            // After a refused tag the scan goes on just behind its '<', so a proper tag further in
            // is still found: in "a < b <size=40>" the first '<' becomes text and the size still
            // applies.
            at = isTag ? end + 1 : start + 1;
        }
        return words.Append(source, at, source.Length - at).ToString();
    }

    bool TryApply(ReadOnlySpan<char> inside)
    {
        if (inside.StartsWith("/")) return TryClose(inside[1..]);
        if (inside.StartsWith("#"))
            return Color.TryParse(inside, out var plain) && Open(Tag.Color, Now with { Color = plain });

        int equals = inside.IndexOf('=');
        if (equals < 0) return false;
        var value = inside[(equals + 1)..].Trim('"');
        // A span opens only once its value has been read; a bad value changes nothing and leaves
        // the tag visible.
        return TagOf(inside[..equals]) switch
        {
            Tag.Color => TryReadColor(value, out var color) && Open(Tag.Color, Now with { Color = color }),
            Tag.Alpha => TryReadAlpha(value, out float alpha) && Open(Tag.Alpha, Now with { Alpha = alpha }),
            Tag.Size => TryReadSize(value, out float points) && Open(Tag.Size, Now with { Scale = points / size }),
            Tag.Link => Open(Tag.Link, Now with { Link = value.ToString() }),
            _ => false,
        };
    }

    TextSpan Now => spans[^1];

    bool Open(Tag tag, TextSpan span)
    {
        open.Add((tag, Now));
        Begin(span);
        return true;
    }

    /// <summary>Ends the last tag of that name; a closing tag without an opening one is dropped.</summary>
    bool TryClose(ReadOnlySpan<char> name)
    {
        var tag = TagOf(name);
        if (tag == Tag.None) return false;
        int last = open.FindLastIndex(opened => opened.Tag == tag);
        if (last < 0) return true;

        var before = open[last].Before;
        open.RemoveAt(last);
        // Only the closed property goes back; the others stay as they are now. After
        // "<color=red><size=60></color>" the size still holds.
        Begin(tag switch
        {
            Tag.Color => Now with { Color = before.Color },
            Tag.Alpha => Now with { Alpha = before.Alpha },
            Tag.Size => Now with { Scale = before.Scale },
            _ => Now with { Link = before.Link },
        });
        return true;
    }

    void Begin(TextSpan span)
    {
        // A span that no character has used yet is replaced, so starts strictly rise and the first
        // stays at 0. "<color=red><size=60>Hi" at font size 40 gives one span, red with scale 1.5.
        if (Now.Start == words.Length) spans.RemoveAt(spans.Count - 1);
        spans.Add(span with { Start = words.Length });
    }

    static Tag TagOf(ReadOnlySpan<char> name) => name switch
    {
        "color" => Tag.Color,
        "alpha" => Tag.Alpha,
        "size" => Tag.Size,
        "link" => Tag.Link,
        _ => Tag.None,
    };

    static bool TryReadColor(ReadOnlySpan<char> value, out Color color) =>
        value.StartsWith("#") ? Color.TryParse(value, out color) : names.TryGetValue(value.ToString(), out color);

    static bool TryReadAlpha(ReadOnlySpan<char> value, out float alpha)
    {
        // Two hex digits, with or without '#': "80" is 128 / 255, about 0.5. A value above "FF"
        // overflows the byte and is refused.
        bool isRead =
            byte.TryParse(value.TrimStart('#'), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out byte bits);
        alpha = bits / 255f;
        return isRead;
    }

    /// <summary>"40" is a size, "+20" and "-20" are steps from the text's own.</summary>
    bool TryReadSize(ReadOnlySpan<char> value, out float points)
    {
        if (!float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out points)) return false;
        // Steps count from the font size given to the read, not from an enclosing tag, so nested
        // ones don't add up. At 40, "+20" gives 60, while "-40" gives 0 and is refused.
        if (value[0] is '+' or '-') points += size;
        return points > 0;
    }
}
