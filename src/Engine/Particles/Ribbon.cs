/*
 * Builds a textured band along a row of points and draws it as one mesh. Draw reserves room, sets
 * a left and a right corner at each point with SideAt, and collapses whatever the arrays hold
 * beyond that. The arrays only grow and are kept between calls, so one Ribbon should serve one
 * line at a time.
 */
using SkiaSharp;

namespace Purlpaws.Engine;

readonly record struct RibbonStyle(float StartWidth, float EndWidth, Color StartColor, Color EndColor, Sprite? Texture);

/// <summary>A band along points, with a texture whose left edge is the band's left side.</summary>
sealed class Ribbon
{
    /// <summary>How far a sharp corner may reach out, in half widths.</summary>
    const float LongestCorner = 2;

    /// <summary>
    /// Corners, texture places and tints share one length, two entries a point; even entries are
    /// left, odd ones right.
    /// </summary>
    SKPoint[] corners = [], from = [];
    SKColor[] tints = [];
    ushort[] triangles = [];

    /// <summary>The plain texture of lines: white, with soft edges.</summary>
    public static Sprite Soft => soft ??= MakeSoft();

    static Sprite? soft;

    /// <param name="points">In the drawable's own space.</param>
    public void Draw(Painter painter, ReadOnlySpan<Vector2> points, RibbonStyle style, Color color)
    {
        if (points.Length < 2) return;
        Reserve(points.Length);
        for (int i = 0; i < points.Length; i++)
        {
            // Runs from 0 to 1 by point number, not by distance, so unevenly spaced points stretch
            // texture, colour and width unevenly.
            float t = (float)i / (points.Length - 1);
            var side = SideAt(points, i) * ((style.StartWidth + (style.EndWidth - style.StartWidth) * t) / 2);
            Set(i * 2, points[i] + side, new SKPoint(0, 1 - t));
            Set(i * 2 + 1, points[i] - side, new SKPoint(1, 1 - t));
            tints[i * 2] = tints[i * 2 + 1] = Color.Lerp(style.StartColor, style.EndColor, t).ToBytes();
        }
        // Longer arrays of an earlier frame end in the last point.
        for (int i = points.Length * 2; i < corners.Length; i++) corners[i] = corners[points.Length * 2 - 1];
        painter.DrawMesh(style.Texture ?? Soft, corners, from, tints, triangles, color);
    }

    public static Area BoundsOf(ReadOnlySpan<Vector2> points, float width)
    {
        if (points.Length < 2) return Area.None;
        Vector2 min = points[0], max = min;
        foreach (var point in points) (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        // Matches the limit in SideAt: no corner lies further from its point than LongestCorner
        // half widths.
        return Area.Between(min, max).Grown(width / 2 * LongestCorner);
    }

    void Set(int corner, Vector2 at, SKPoint onTexture)
    {
        corners[corner] = new SKPoint(at.X, -at.Y);
        from[corner] = onTexture;
    }

    /// <summary>Across the band at a point, so long that the band keeps its width round the corner.</summary>
    static Vector2 SideAt(ReadOnlySpan<Vector2> points, int i)
    {
        // The clamped indices give an end point its only segment twice, so the band is cut off
        // squarely there.
        var before = Across(points[Math.Max(i - 1, 0)], points[Math.Max(i, 1)]);
        var after = Across(points[Math.Min(i, points.Length - 2)], points[Math.Min(i + 1, points.Length - 1)]);
        var middle = before + after;
        float length = middle.Length();
        // The sides cancel out where the line turns straight back, leaving no middle direction;
        // the next segment's side is used instead.
        if (length < 0.01f) return after;
        middle /= length;
        // At a right angle the dot product is 0.707, so the side grows to 1.414 and both segments
        // keep their width. Sharper turns would shoot far out and stop at 2.
        return middle * Math.Min(LongestCorner, 1 / Math.Max(Vector2.Dot(middle, after), 0.01f));
    }

    static Vector2 Across(Vector2 a, Vector2 b)
    {
        var way = b - a;
        float length = way.Length();
        // Equal neighbours have no direction; zero lets the other segment alone decide the side.
        return length == 0 ? Vector2.Zero : new Vector2(-way.Y, way.X) / length;
    }

    void Reserve(int points)
    {
        if (corners.Length >= points * 2) return;
        // Rounding up to a power of two makes a growing line reallocate rarely: 5 points get room
        // for 8, thus 16 corners and 42 indices.
        int room = Math.Max(8, (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)points));
        corners = new SKPoint[room * 2];
        from = new SKPoint[room * 2];
        tints = new SKColor[room * 2];
        triangles = new ushort[(room - 1) * 6];
        for (int i = 0; i < room - 1; i++)
        {
            // Two triangles join the pair at one point to the pair at the next: 0 and 1 with 2 and
            // 3, then 2 and 3 with 4 and 5.
            ReadOnlySpan<int> pair = [0, 1, 2, 2, 1, 3];
            for (int j = 0; j < 6; j++) triangles[i * 6 + j] = (ushort)(i * 2 + pair[j]);
        }
    }

    static Sprite MakeSoft()
    {
        const int width = 32;
        using var surface = SKSurface.Create(new SKImageInfo(width, 4));
        using var paint = new SKPaint();
        // The gradient runs across the band: alpha rises over the first fifth of the width and
        // falls over the last.
        paint.Shader = SKShader.CreateLinearGradient(default, new SKPoint(width, 0),
            [SKColors.Transparent, SKColors.White, SKColors.White, SKColors.Transparent], [0, 0.2f, 0.8f, 1],
            SKShaderTileMode.Clamp);
        surface.Canvas.DrawPaint(paint);
        return new Sprite("line", surface.Snapshot());
    }
}
