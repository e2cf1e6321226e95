using System.Runtime.InteropServices;
using SkiaSharp;

namespace Purlpaws.Engine;

public sealed partial class Label
{
    /// <summary>Neighbouring letters of one colour and size.</summary>
    readonly record struct Piece(SKTextBlob Glyphs, Color? Color, float Alpha, float Size);

    static readonly SKPaint paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
    static readonly SKPaint fading = new();
    static readonly SKTextBlobBuilder builder = new();

    readonly List<Piece> pieces = new();
    bool isDrawn;

    protected internal override void Draw(Painter painter)
    {
        Build();
        if (!isDrawn) Compose();
        float alpha = Color.A * painter.Alpha;
        if (pieces.Count == 0 || alpha <= 0) return;

        var canvas = painter.Canvas;
        // A half faded text must not show its outline through its face.
        bool isLayered = alpha < 1 && (style.Shadow != null || style.OutlineWidth > 0 || style.Thickening > 0);
        if (isLayered)
        {
            var area = LocalBounds;
            fading.ColorF = Color.White.WithAlpha(alpha);
            canvas.SaveLayer(new SKRect(area.Left, -area.Top, area.Right, -area.Bottom), fading);
        }
        DrawLayers(canvas, isLayered ? 1 : alpha);
        if (isLayered) canvas.Restore();
    }

    internal override bool IgnoresMaterial => true;

    void DrawLayers(SKCanvas canvas, float alpha)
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
        DrawPieces(canvas, style.Thickening, null, alpha);
    }

    /// <param name="color">For all pieces alike; null gives each its own.</param>
    void DrawPieces(SKCanvas canvas, float stroke, Color? color, float alpha)
    {
        foreach (var piece in pieces)
        {
            var face = color ?? piece.Color ?? Color.WithAlpha(1);
            paint.ColorF = face.WithAlpha(face.A * piece.Alpha * alpha);
            paint.Style = stroke > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
            paint.StrokeWidth = stroke * piece.Size;
            canvas.DrawText(piece.Glyphs, 0, 0, paint);
        }
    }

    void ForgetDrawing()
    {
        foreach (var piece in pieces) piece.Glyphs.Dispose();
        pieces.Clear();
        isDrawn = false;
    }

    void Compose()
    {
        isDrawn = true;
        var letters = shaped.Letters;
        for (int i = 0; i < letters.Length; )
        {
            int span = letters[i].Span;
            bool hasInk = false;
            while (i < letters.Length && letters[i].Span == span) i = AddRun(letters, i, ref hasInk);
            var look = shaped.Spans[span];
            if (hasInk) pieces.Add(new Piece(builder.Build()!, look.Color, look.Alpha, look.Scale * fittedSize));
        }
    }

    /// <summary>Adds the glyphs of one font from there on, and returns where they end.</summary>
    int AddRun(Span<Letter> letters, int start, ref bool hasInk)
    {
        var first = letters[start];
        var glyphs = Scratch<ushort>.Take();
        var places = Scratch<SKPoint>.Take();
        float scale = layout.ScaleOf(first) * fittedSize;
        int i = start;
        for (; i < letters.Length && letters[i].Face == first.Face && letters[i].Span == first.Span; i++)
        {
            if (char.IsWhiteSpace(shaped.Text[letters[i].Index])) continue;
            glyphs.AddRange(shaped.GlyphsOf(letters[i]));
            foreach (var offset in shaped.OffsetsOf(letters[i]))
                places.Add(new SKPoint(letters[i].X + offset.X * scale, letters[i].Y + offset.Y * scale));
        }
        if (glyphs.Count > 0)
        {
            var font = first.Face!.Drawing;
            font.Size = scale;
            builder.AddPositionedRun(CollectionsMarshal.AsSpan(glyphs), font, CollectionsMarshal.AsSpan(places));
            hasInk = true;
        }
        Scratch<ushort>.Return(glyphs);
        Scratch<SKPoint>.Return(places);
        return i;
    }
}
