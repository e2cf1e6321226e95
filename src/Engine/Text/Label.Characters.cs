using System.Runtime.InteropServices;
using SkiaSharp;

namespace Purlpaws.Engine;

public sealed partial class Label
{
    // The cell of a character, in parts of its size.
    const float CellBelow = 0.3f, CellAbove = 1;

    readonly List<TextCharacter> characters = new();

    /// <summary>
    /// The visible characters in the object's own space. Move their corners at will, and ask anew for each move:
    /// they stay so until the text is set anew.
    /// </summary>
    public Span<TextCharacter> Characters
    {
        get
        {
            Build();
            if (characters.Count == 0) CollectCharacters();
            ForgetDrawing();
            return CollectionsMarshal.AsSpan(characters);
        }
    }

    /// <summary>The target of the link under a point of the screen, seen through a
    /// camera; null where there is none.</summary>
    public string? LinkAt(Vector2 screenPoint, Camera camera)
    {
        Build();
        var point = Node.ToLocal(camera.ScreenToWorld(screenPoint));
        foreach (ref var letter in shaped.Letters)
            if (shaped.Spans[letter.Span].Link is { } link && CellOf(letter).Contains(point)) return link;
        return null;
    }

    /// <summary>The place of a caret before that character of the text without tags: the middle of its line.</summary>
    public Vector2 CaretAt(int index)
    {
        Build();
        var letters = shaped.Letters;
        if (letters.Length == 0)
        {
            var line = new Vector2(0, style.LineSpacing * fittedSize);
            return placedIn.Min + (placedIn.Size - line) * alignment + line / 2;
        }
        float middle = Fonts.Own(style.Weight).CapHeight * fittedSize / 2;
        foreach (ref var letter in letters)
            if (letter.Index >= index) return new Vector2(letter.X, middle - letter.Y);
        return new Vector2(letters[^1].X + layout.WidthOf(letters[^1]) * fittedSize, middle - letters[^1].Y);
    }

    void CollectCharacters()
    {
        var letters = shaped.Letters;
        for (int i = 0; i < letters.Length; i++)
        {
            if (!HasInk(letters[i])) continue;
            var cell = CellOf(letters[i]);
            var character = new TextCharacter { Index = letters[i].Index, Letter = i, Baseline = -letters[i].Y };
            character.Corners[0] = cell.Min;
            character.Corners[1] = new Vector2(cell.Left, cell.Top);
            character.Corners[2] = cell.Max;
            character.Corners[3] = new Vector2(cell.Right, cell.Bottom);
            characters.Add(character);
        }
    }

    Area AreaOfCharacters()
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (ref var character in CollectionsMarshal.AsSpan(characters))
        {
            foreach (var corner in character.Corners) (min, max) = (Vector2.Min(min, corner), Vector2.Max(max, corner));
        }
        return Area.Between(min, max);
    }

    Area CellOf(in Letter letter)
    {
        float scale = layout.ScaleOf(letter) * fittedSize;
        // A mark without its letter has no width of its own.
        float width = Math.Max(layout.WidthOf(letter) * fittedSize, 1);
        return new Area(letter.X, -letter.Y - CellBelow * scale, width, (CellBelow + CellAbove) * scale);
    }

    bool HasInk(in Letter letter) => letter.GlyphCount > 0 && !char.IsWhiteSpace(shaped.Text[letter.Index]);

    /// <summary>
    /// The matrix that moves a character from its original place to where its corners are now, with y pointing down.
    /// </summary>
    SKMatrix MoveOf(in TextCharacter character)
    {
        var cell = CellOf(shaped.Letters[character.Letter]);
        var at = character.Corners;
        var across = (at[3] - at[0] + at[2] - at[1]) / (2 * cell.Width);
        var up = (at[1] - at[0] + at[2] - at[3]) / (2 * cell.Height);
        var middle = (at[0] + at[1] + at[2] + at[3]) / 4;
        var origin = middle - across * cell.Center.X - up * cell.Center.Y;
        return new SKMatrix(across.X, -up.X, origin.X, -across.Y, up.Y, -origin.Y, 0, 0, 1);
    }
}
