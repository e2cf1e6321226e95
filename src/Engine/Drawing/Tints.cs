using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>Colour filters for tinted pictures, kept because most tints return frame after frame.</summary>
static class Tints
{
    const int MostKept = 512;

    static readonly Dictionary<(uint Tint, SKColorFilter? Below), SKColorFilter> filters = new();

    /// <summary>The filter for a material's change of colour, then the tint; null if nothing changes.</summary>
    public static SKColorFilter? Filter(Color tint, Material? material)
    {
        var below = material?.Filter;
        if (tint is { R: 1, G: 1, B: 1 }) return below;

        var key = ((uint)tint.WithAlpha(1).ToBytes(), below);
        if (filters.TryGetValue(key, out var filter)) return filter;
        if (filters.Count >= MostKept) Clear();
        filter = SKColorFilter.CreateBlendMode(key.Item1, SKBlendMode.Modulate);
        if (below != null) filter = SKColorFilter.CreateCompose(filter, below);
        return filters[key] = filter;
    }

    public static void Clear()
    {
        // Not disposed: a paint may still hold one of them.
        filters.Clear();
    }
}
