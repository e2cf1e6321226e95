using System.Runtime.InteropServices;

namespace Purlpaws.Engine;

/// <summary>The lines in which a shaped text is set.</summary>
sealed class TextLayout
{
    // Room for the rounding of widths that were measured from this very text.
    const float Tolerance = 0.01f;

    /// <summary>How exact lines are balanced, in parts of the size.</summary>
    const float BalanceStep = 0.2f;

    readonly record struct Line(int First, int End, float Width, float Scale);

    readonly List<Line> lines = new();
    readonly ShapedText text;
    bool endsAtPauses, keepsHyphens;

    public TextLayout(ShapedText text) => this.text = text;

    /// <summary>The space between letters beyond their own width, in parts of the font size.</summary>
    public float Spacing { get; set; }

    /// <summary>The distance of two baselines, as a multiple of the size.</summary>
    public float LineSpacing { get; set; } = 1;

    /// <summary>Additional room between two lines, in parts of the size.</summary>
    public float Leading { get; set; }

    /// <summary>The size of the whole text when its letters have that size.</summary>
    public Vector2 SizeAt(float fontSize)
    {
        float width = 0, height = lines.Count > 1 ? (lines.Count - 1) * Leading : 0;
        foreach (var line in lines)
        {
            width = Math.Max(width, line.Width);
            height += line.Scale * LineSpacing;
        }
        return new Vector2(width, height) * fontSize;
    }

    /// <summary>Breaks the text into lines no wider than that, in parts of the font size.</summary>
    /// <returns>False if a word was too long for a line and had to be cut.</returns>
    public bool Wrap(float widest)
    {
        lines.Clear();
        bool isWhole = true;
        var letters = text.Letters;
        for (int start = 0; start < letters.Length;) start = AddLine(letters, start, widest + Tolerance, ref isWhole);
        if (letters.Length > 0 && IsLineFeed(letters[^1]))
            lines.Add(new Line(letters.Length, letters.Length, 0, ScaleOf(letters[^1])));
        return isWhole;
    }

    /// <summary>Makes the lines about equally long, without adding one: a centred text looks odd with one word left
    /// over. Thai ends them at its pauses, unless that leaves a short one; no compound is cut without need.</summary>
    /// <param name="widest">As it was wrapped before.</param>
    public void Balance(float widest)
    {
        if (lines.Count < 2) return;
        int count = lines.Count;
        keepsHyphens = true;
        keepsHyphens = Wrap(widest) && lines.Count == count;
        endsAtPauses = true;
        bool isDone = Wrap(widest) && lines.Count == count;
        if (isDone)
        {
            Narrow(widest, count);
            isDone = lines.Min(static line => line.Width) > lines.Max(static line => line.Width) / 2;
        }
        endsAtPauses = false;
        if (!isDone) Narrow(widest, count);
        keepsHyphens = false;
    }

    void Narrow(float widest, int count)
    {
        float works = widest, fails = widest / 2;
        while (works - fails > BalanceStep)
        {
            float middle = (works + fails) / 2;
            if (Wrap(middle) && lines.Count == count) works = middle;
            else fails = middle;
        }
        Wrap(works);
    }

    /// <summary>The largest size, in whole steps down from the most, at which the
    /// text fits without cutting a word; the least if there is none.</summary>
    public float Fit(Vector2 area, float least, float most, bool wraps)
    {
        if (Fits(area, most, wraps)) return most;
        int steps = Math.Max(0, (int)MathF.Ceiling(most - least));
        int fits = steps, fails = 0;
        while (fits - fails > 1)
        {
            int middle = (fits + fails) / 2;
            if (Fits(area, most - middle, wraps)) fits = middle;
            else fails = middle;
        }
        return Math.Max(least, most - fits);
    }

    /// <summary>Gives each letter its place in a block just large enough for the lines.</summary>
    public void Place(Area block, float alignment, float fontSize, bool fromTheRight)
    {
        var letters = text.Letters;
        float top = -block.Top, leading = Leading * fontSize;
        foreach (var line in lines)
        {
            float height = line.Scale * LineSpacing * fontSize, width = line.Width * fontSize;
            float left = block.Left + (block.Width - width) * alignment;
            float baseline = top + (height + CapHeight * line.Scale * fontSize) / 2;
            top += height + leading;
            var ofLine = letters[line.First..line.End];
            if (fromTheRight) PlaceFromTheRight(ofLine, left + width, baseline, fontSize);
            else PlaceFromTheLeft(ofLine, left, baseline, fontSize);
        }
    }

    /// <summary>Capitals stand in the middle of their line, which is where the
    /// eye wants the text of a button.</summary>
    public float CapHeight { get; set; }

    public float WidthOf(in Letter letter) =>
        letter.GlyphCount == 0 ? 0
            : (letter.Advance + (ReadingOrder.IsBackward(text.Text[letter.Index]) ? 0 : Spacing)) * ScaleOf(letter);

    public float ScaleOf(in Letter letter) => text.Spans[letter.Span].Scale;

    int AddLine(Span<Letter> letters, int start, float widest, ref bool isWhole)
    {
        float width = 0, inked = 0, scale = 0;
        int breakAt = start, i = start;
        float widthAtBreak = 0;
        for (; i < letters.Length && !IsLineFeed(letters[i]); i++)
        {
            if (i > start && LineBreaks.IsAllowedBefore(text.Text, letters[i].Index)
                && !(keepsHyphens && text.Text[letters[i].Index - 1] == '-')
                && (!endsAtPauses || LineBreaks.IsPauseBefore(text.Text, letters[i].Index)))
                (breakAt, widthAtBreak) = (i, inked);
            width += WidthOf(letters[i]);
            if (LineBreaks.IsSpace(text.Text[letters[i].Index])) continue;
            if (width > widest && i > start)
            {
                if (breakAt > start) (i, inked) = (breakAt, widthAtBreak);
                else isWhole = false;
                break;
            }
            inked = width;
        }
        bool isFed = i < letters.Length && IsLineFeed(letters[i]);
        int end = isFed ? i + 1 : i;
        for (int j = start; j < end; j++) scale = Math.Max(scale, ScaleOf(letters[j]));
        lines.Add(new Line(start, end, inked, scale));
        return end;
    }

    bool IsLineFeed(in Letter letter) => text.Text[letter.Index] == '\n';

    /// <summary>Wraps the text for that size, and tells whether it lies whole within the area.</summary>
    public bool Fits(Vector2 area, float fontSize, bool wraps)
    {
        bool isWhole = Wrap(wraps ? area.X / fontSize : float.PositiveInfinity);
        var size = SizeAt(fontSize);
        return isWhole && size.X <= area.X + Tolerance * fontSize && size.Y <= area.Y + Tolerance * fontSize;
    }

    void PlaceFromTheLeft(Span<Letter> letters, float x, float baseline, float fontSize)
    {
        for (int i = 0; i < letters.Length;)
        {
            int end = i + 1;
            if (letters[i].IsBackward) while (end < letters.Length && letters[end].IsBackward) end++;
            for (int j = end - 1; j >= i; j--)
            {
                (letters[j].X, letters[j].Y) = (x, baseline);
                x += WidthOf(letters[j]) * fontSize;
            }
            i = end;
        }
    }

    void PlaceFromTheRight(Span<Letter> letters, float x, float baseline, float fontSize)
    {
        // The spaces at which the line was broken take no room, also among isolated words.
        int inked = letters.Length;
        while (inked > 0 && LineBreaks.IsSpace(text.Text[letters[inked - 1].Index])) inked--;

        for (int i = 0; i < letters.Length;)
        {
            int end = i + 1;
            if (letters[i].IsIsolated) while (end < inked && letters[end].IsIsolated) end++;
            for (int j = end - 1; j >= i; j--)
            {
                x -= WidthOf(letters[j]) * fontSize;
                (letters[j].X, letters[j].Y) = (x, baseline);
            }
            i = end;
        }
    }
}
