using System.Collections.Concurrent;

namespace Sorrel;

/// <summary>How the art of a shape is turned before its object's own turn.</summary>
public readonly record struct HiddenObjectOffsetData(int2 flip, int rotation, bool inverseCoords);

/// <summary>The shapes of hidden things, and in which sizes they fit a board.</summary>
public static class HiddenObjectPatternInfo
{
    public const float MAX_SCALE = 2.5f;
    public const float SCALE_STEP = 0.5f;

    /// <summary>The cells that a shape covers, from its own cell to the right and up.</summary>
    public static readonly IReadOnlyDictionary<HiddenObjectType, int2[]> patterns =
        new Dictionary<HiddenObjectType, int2[]>
        {
            [HiddenObjectType.Sock_r] = [new(0, 0), new(1, 0), new(1, 1)],
            [HiddenObjectType.Sock_2] = [new(0, 0), new(0, 1)],
            [HiddenObjectType.Sock_3] = [new(0, 0), new(0, 1), new(0, 2)],
            [HiddenObjectType.Sock_4] = [new(0, 0), new(0, 1), new(0, 2), new(0, 3)],
            [HiddenObjectType.Sock_O] = [new(0, 0), new(0, 1), new(1, 0), new(1, 1)],
            [HiddenObjectType.Sock_L] = [new(0, 0), new(0, 1), new(0, 2), new(1, 2)],
            [HiddenObjectType.Sock_S] = [new(0, 0), new(0, 1), new(1, 1), new(1, 2)],
            [HiddenObjectType.Sock_T] = [new(0, 0), new(0, 1), new(1, 1), new(0, 2)],
        };

    /// <summary>The pictures hang down from their first cell, except for Sock_r, which lies on its side.</summary>
    public static readonly IReadOnlyDictionary<HiddenObjectType, HiddenObjectOffsetData> spineFlipOffset =
        patterns.Keys.ToDictionary(static type => type, static type => type == HiddenObjectType.Sock_r
            ? new HiddenObjectOffsetData(int2.one, 90, true) : new HiddenObjectOffsetData(new int2(1, -1), 0, false));

    /// <summary>All ways to turn and mirror a thing.</summary>
    public static readonly (bool rotate, int2 flip)[] hiddenObjectVariations =
    [
        (false, new(1, 1)), (false, new(1, -1)), (false, new(-1, 1)), (false, new(-1, -1)),
        (true, new(1, 1)), (true, new(1, -1)), (true, new(-1, 1)), (true, new(-1, -1)),
    ];

    /// <summary>The corner of its own cell from which a thing extends.</summary>
    public static readonly IReadOnlyDictionary<(bool rotate, int2 flip), int2> hiddenObjectCorner =
        hiddenObjectVariations.ToDictionary(static way => way,
            static way => way.rotate ? new int2(-way.flip.y, way.flip.x) : new int2(-way.flip.x, -way.flip.y));

    public static readonly float[] emptyFloatArray = [];

    /// <summary>
    /// The sizes that were worked out so far. Concurrent, because levels can be read on several threads.
    /// </summary>
    static readonly ConcurrentDictionary<(HiddenObjectType, int2), float[]> scaleVariants = new();

    /// <summary>The sizes in which a shape covers whole cells of such a board. The array is shared.</summary>
    public static float[] GetScaleVariants(HiddenObjectType objectType, int2 fieldSize)
    {
        if (scaleVariants.TryGetValue((objectType, fieldSize), out float[]? known)) return known;
        if (!patterns.TryGetValue(objectType, out int2[]? cells)) return emptyFloatArray;
        var scales = new List<float>();
        for (float scale = 1; scale < Math.Max(fieldSize.x, fieldSize.y) && scale <= MAX_SCALE; scale += SCALE_STEP)
            if (IsSizeScalable(scale, fieldSize, cells, [], [], withError: false)) scales.Add(scale);
        return scaleVariants[(objectType, fieldSize)] = scales.ToArray();
    }

    /// <summary>All rows and columns of the shape become whole numbers of cells that the board has room for.</summary>
    public static bool IsSizeScalable(
        float scale, int2 fieldSize, int2[] coords, List<int> sizesX, List<int> sizesY, bool withError)
    {
        FillHiddenObjectSizes(coords, fieldSize, sizesX, sizesY);
        return Check(sizesX, fieldSize.x, "Coords {0} are not scalable by {1} without remainder")
            && Check(sizesY, fieldSize.y, "Sizes {0} are not scalable by {1} without remainder");

        bool Check(List<int> sizes, int most, string error)
        {
            if (AllSizesScalable(sizes, scale, most)) return true;
            if (withError) GameLogger.Match3.Error(error, string.Join(", ", sizes), scale);
            return false;
        }
    }

    /// <summary>The widths of the shape's rows and the heights of its columns, each once.</summary>
    public static void FillHiddenObjectSizes(int2[] coords, int2 size, List<int> sizesX, List<int> sizesY)
    {
        var inside = Array.FindAll(coords, cell => cell.IsItHit(0, 0, size.x - 1, size.y - 1));
        Fill(sizesX, static cell => cell.y);
        Fill(sizesY, static cell => cell.x);

        void Fill(List<int> sizes, Func<int2, int> lineOf)
        {
            sizes.Clear();
            sizes.AddRange(inside.OrderBy(lineOf).CountBy(lineOf).Select(static line => line.Value).Distinct());
        }
    }

    public static bool AllSizesScalable(List<int> sizes, float scale, int maxSize) =>
        sizes.TrueForAll(size => size * scale <= maxSize && float.IsInteger(size * scale));

    /// <summary>The cells of the board under a thing.</summary>
    public static IEnumerable<int2> CellsUnder(HiddenObjectType type, int2 coord, float scale, bool rotate, int2 flip)
    {
        int2[] cells = patterns[type];
        int width = (int)((cells.Max(static cell => cell.x) + 1) * scale);
        int height = (int)((cells.Max(static cell => cell.y) + 1) * scale);
        for (int x = 0; x < width; x++)
        {
            for (int y = 0; y < height; y++)
            {
                if (!cells.Contains(new int2((int)(x / scale), (int)(y / scale)))) continue;
                var mirrored = new int2(x * flip.x, y * flip.y);
                yield return coord + (rotate ? new int2(mirrored.y, -mirrored.x) : mirrored);
            }
        }
    }
}
