using SkiaSharp;

namespace Purlpaws;

/// <summary>Two textures multiplied with each other, each with a part of its own; nothing if one is missing.</summary>
public sealed class RawImageWhit2Uvs : RawImage
{
    readonly SKPoint[] corners = new SKPoint[4], first = new SKPoint[4], second = new SKPoint[4];

    public Sprite? secTexture { get; set; }

    /// <summary>The part of the second texture that is shown, see <see cref="RawImage.Part"/>.</summary>
    public Area uvRect2 { get; set; } = new(0, 0, 1, 1);

    protected override void Draw(Painter painter)
    {
        if (Texture == null || secTexture == null) return;
        painter.DrawMesh(Texture, Quad(PixelsOf(Texture, Part), first), secTexture,
            Quad(PixelsOf(secTexture, uvRect2), second), Quad(Into, corners), Sprite.Triangles, Color);
    }

    static SKPoint[] Quad(SKRect rect, SKPoint[] points)
    {
        (points[0], points[1]) = (new(rect.Left, rect.Bottom), new(rect.Left, rect.Top));
        (points[2], points[3]) = (new(rect.Right, rect.Top), new(rect.Right, rect.Bottom));
        return points;
    }
}
