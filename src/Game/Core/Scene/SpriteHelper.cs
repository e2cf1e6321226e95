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

public static partial class Helpers
{
    /// <summary>A copy of a picture in which one colour has become another.</summary>
    /// <param name="threshold">By how much each channel of a pixel may differ from the reference.</param>
    /// <param name="ignoreAlpha">A pixel matches however transparent it is.</param>
    /// <param name="replaceAlpha">It takes the target's alpha as well.</param>
    public static Sprite ReplaceColor(Sprite texture, Color referenceColor, Color targetColor, float threshold,
        bool ignoreAlpha, bool replaceAlpha)
    {
        return texture.Recoloured(pixel =>
        {
            float alpha = MathF.Round(pixel.A * 100) / 100;
            bool matches = IsNear(pixel.R, referenceColor.R) && IsNear(pixel.G, referenceColor.G)
                && IsNear(pixel.B, referenceColor.B) && (ignoreAlpha || IsNear(alpha, referenceColor.A));
            return !matches ? pixel : replaceAlpha ? targetColor : targetColor.WithAlpha(alpha);
        });

        bool IsNear(float channel, float reference) => MathF.Abs(channel - reference) <= threshold;
    }

    /// <summary>Sets the material of what the object itself draws, if anything.</summary>
    public static void SetMaterial(Node go, Material? mat) => go.Get<Drawable>()?.Material = mat;
}
