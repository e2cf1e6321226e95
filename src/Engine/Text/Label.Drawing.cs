using System.Runtime.InteropServices;
using SkiaSharp;

namespace Purlpaws.Engine;

public sealed partial class Label
{
    /// <summary>Letters that are painted in one go.</summary>
    /// <param name="Move">Where they were taken after the text was set.</param>
    readonly record struct Piece(SKTextBlob Glyphs, TextSpan Look, SKMatrix? Move);

    static readonly SKPaint paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    // Round a tight curve, a wide stroke turns inside out and leaves holes in letters. So curves are made of straight
    // lines, too short to be seen.
    static readonly SKPathEffect shortLines = SKPathEffect.CreateDiscrete(1.5f, 0);
    static readonly SKPaint fading = new();
    static readonly SKTextBlobBuilder builder = new();

    readonly List<Piece> pieces = new();
    bool isComposed;

    protected internal override void Draw(Painter painter)
    {
        Build();
        if (!isComposed) Compose();
        float alpha = Color.A * painter.Alpha;
        if (pieces.Count == 0 || alpha <= 0) return;

        // A half faded text must not show its outline through its face.
        bool shinesThrough = alpha < 1 && (style.Shadow != null || style.OutlineWidth > 0 || style.Thickening > 0);
        var space = painter.Canvas.TotalMatrix;
        if (IsMoving(space) || shinesThrough)
        {
            DrawPicture(painter, space, alpha);
            return;
        }
        ForgetPicture();
        DrawLayers(painter.Canvas, alpha, SharpnessIn(space));
    }

    internal override bool IgnoresMaterial => true;

    /// <param name="sharpness">How many pixels a unit takes.</param>
    void DrawLayers(SKCanvas canvas, float alpha, float sharpness)
    {
        float outlined = style.Thickening + 2 * style.OutlineWidth;
        if (style.Shadow is { } shadow)
        {
            var offset = shadow.Offset * fittedSize;
            canvas.Translate(offset.X, -offset.Y);
            DrawPieces(canvas, outlined, shadow.Color, alpha);
            canvas.Translate(-offset.X, offset.Y);
        }
        if (style.OutlineWidth > 0) DrawPieces(canvas, outlined, style.OutlineColor, alpha);
        DrawPieces(canvas, ThickeningAt(fittedSize * sharpness), null, alpha);
    }

    /// <summary>Within an outline, heavier strokes close a letter's gaps: in a kanji at any size, in others where the
    /// text is small.</summary>
    float ThickeningAt(float pixels)
    {
        const float none = 16, all = 32;
        if (style.OutlineWidth == 0) return style.Thickening;
        return shaped.IsJapanese ? 0 : style.Thickening * Math.Clamp((pixels - none) / (all - none), 0, 1);
    }

    /// <param name="color">For all pieces alike; null gives each its own.</param>
    void DrawPieces(SKCanvas canvas, float stroke, Color? color, float alpha)
    {
        paint.Style = stroke > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        paint.PathEffect = color != null && stroke > 0 ? shortLines : null;
        foreach (var piece in pieces)
        {
            var face = color ?? piece.Look.Color ?? Color.WithAlpha(1);
            paint.ColorF = face.WithAlpha(face.A * piece.Look.Alpha * alpha);
            paint.StrokeWidth = stroke * piece.Look.Scale * fittedSize;
            if (piece.Move is { } move)
            {
                canvas.Save();
                canvas.Concat(move);
            }
            canvas.DrawText(piece.Glyphs, 0, 0, paint);
            if (piece.Move != null) canvas.Restore();
        }
    }

    void ForgetDrawing()
    {
        ForgetPicture();
        foreach (var piece in pieces) piece.Glyphs.Dispose();
        pieces.Clear();
        isComposed = false;
    }

    void Compose()
    {
        isComposed = true;
        var letters = shaped.Letters;
        if (characters.Count > 0)
        {
            foreach (ref var character in CollectionsMarshal.AsSpan(characters))
                AddPiece(letters.Slice(character.Letter, 1), MoveOf(character));
            return;
        }
        for (int start = 0, end; start < letters.Length; start = end)
        {
            for (end = start + 1; end < letters.Length && letters[end].Span == letters[start].Span;) end++;
            AddPiece(letters[start..end], null);
        }
    }

    void AddPiece(Span<Letter> letters, SKMatrix? move)
    {
        bool hasInk = false;
        for (int start = 0, end; start < letters.Length; start = end)
        {
            for (end = start + 1; end < letters.Length && letters[end].Face == letters[start].Face;) end++;
            hasInk |= AddRun(letters[start..end]);
        }
        if (hasInk) pieces.Add(new Piece(builder.Build()!, shaped.Spans[letters[0].Span], move));
    }

    /// <summary>Adds letters of one font to the piece that is being built; false if
    /// there is nothing to see in them.</summary>
    bool AddRun(Span<Letter> letters)
    {
        var glyphs = Scratch<ushort>.Take();
        var places = Scratch<SKPoint>.Take();
        float size = layout.ScaleOf(letters[0]) * fittedSize;
        foreach (ref var letter in letters)
        {
            if (!HasInk(letter)) continue;
            glyphs.AddRange(shaped.GlyphsOf(letter));
            foreach (var offset in shaped.OffsetsOf(letter))
                places.Add(new SKPoint(letter.X + offset.X * size, letter.Y + offset.Y * size));
        }

        bool hasInk = glyphs.Count > 0;
        if (hasInk)
        {
            var font = letters[0].Face!.Drawing;
            font.Size = size;
            builder.AddPositionedRun(CollectionsMarshal.AsSpan(glyphs), font, CollectionsMarshal.AsSpan(places));
        }
        Scratch<ushort>.Return(glyphs);
        Scratch<SKPoint>.Return(places);
        return hasInk;
    }
}
