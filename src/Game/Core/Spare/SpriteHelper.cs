namespace Purlpaws;

/// <summary>Makes new pictures out of others.</summary>
public static class SpriteHelper
{
    /// <summary>The left and the right half.</summary>
    public static List<Sprite> DivideSpriteIntoParts(Sprite sprite)
    {
        var left = new Area(0, 0, sprite.Size.X / 2, sprite.Size.Y);
        return [sprite.Cut(left), sprite.Cut(left with { X = left.Width })];
    }
}
