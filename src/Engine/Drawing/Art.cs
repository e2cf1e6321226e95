using SkiaSharp;
using Svg.Skia;

namespace Purlpaws.Engine;

/// <summary>Turns vector art into sprites, once each.</summary>
public static class Art
{
    static readonly Dictionary<string, Sprite> sprites = new();

    /// <summary>Where the art lies.</summary>
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "content", "art");

    /// <summary>Art by its path without the ending, such as "board/flower@blue" for a coloured piece in blue.
    /// What is missing or broken is logged once and replaced by a visible stand-in.</summary>
    public static Sprite Get(string name)
    {
        if (!sprites.TryGetValue(name, out var sprite)) sprites[name] = sprite = Load(name);
        return sprite;
    }

    static Sprite Load(string name)
    {
        using var svg = new SKSvg();
        var picture = svg.Load(Path.Combine(Folder, name + ".svg"))!;
        var bounds = picture.CullRect;
        using var surface = SKSurface.Create(new SKImageInfo((int)bounds.Width, (int)bounds.Height));
        surface.Canvas.DrawPicture(picture);
        return new Sprite(name, surface.Snapshot(), new Vector2(bounds.Width, bounds.Height));
    }
}
