using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>A picture, measured in units whatever the sharpness of its pixels.</summary>
public sealed class Sprite
{
    internal Sprite(string name, SKImage image, Vector2 size)
    {
        Name = name;
        Image = image;
        Size = size;
    }

    public string Name { get; }
    public Vector2 Size { get; }

    /// <summary>Which point of the picture stands on the object's place, from 0 to 1 from the lower left corner.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    public SKImage Image { get; }
}
