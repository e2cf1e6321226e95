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

    public static HiddenObjectOffsetData SpineFlipOffset(HiddenObjectType type) =>
        type == HiddenObjectType.Sock_r ? new(int2.one, 90, true) : new(new int2(1, -1), 0, false);

    /// <summary>The corner of its own cell from which a thing extends.</summary>
    public static int2 HiddenObjectCorner(bool rotate, int2 flip) =>
        rotate ? new int2(-flip.y, flip.x) : new int2(-flip.x, -flip.y);

    /// <summary>The sizes in which a shape covers whole cells of such a board.</summary>
    public static float[] GetScaleVariants(HiddenObjectType objectType, int2 fieldSize)
    {
        if (!patterns.TryGetValue(objectType, out int2[]? cells)) return [];
        var scales = new List<float>();
        for (float scale = 1; scale < Math.Max(fieldSize.x, fieldSize.y) && scale <= MAX_SCALE; scale += SCALE_STEP)
            if (IsSizeScalable(scale, fieldSize, cells)) scales.Add(scale);
        return scales.ToArray();
    }

    /// <summary>All rows and columns of the shape become whole numbers of cells that the board has room for.</summary>
    public static bool IsSizeScalable(float scale, int2 fieldSize, int2[] cells) =>
        cells.GroupBy(static cell => cell.y).All(row => Fits(row.Count() * scale, fieldSize.x))
        && cells.GroupBy(static cell => cell.x).All(column => Fits(column.Count() * scale, fieldSize.y));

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

    static bool Fits(float size, int most) => size <= most && size == MathF.Floor(size);
}
