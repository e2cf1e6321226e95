namespace Purlpaws;

/// <summary>
/// Hangs the price tags of a garment on the needles: in a column at its right, where they hide nothing of it, each
/// about as high as the place that it is tied to.
/// </summary>
static class PriceTagColumn
{
    // On the mat, seen from the garment's middle.
    const float Aside = 647, Highest = 320, Lowest = -366, Distance = 216;

    /// <summary>How far inside the edge a thread is tied, and how high a row is of which only the end is looked at.
    /// </summary>
    const float Inside = 16, RowHeight = 14;

    /// <param name="edges">Of each layer, in the view's units.</param>
    /// <param name="scale">Of the view on the mat.</param>
    public static Dictionary<string, KnittingPartParams> Beside(Dictionary<string, Vector2[]> edges, float scale)
    {
        // Tied where its layer is the last thing on the right, a tag has no thread across another layer.
        var ends = edges.SelectMany(static layer => layer.Value.Select(point => (Layer: layer.Key, Point: point)))
            .GroupBy(static it => MathF.Round(it.Point.Y / RowHeight))
            .Select(static row => row.MaxBy(static it => it.Point.X))
            .ToLookup(static it => it.Layer, static it => it.Point);
        var ties = edges
            .Select(layer => (Layer: layer.Key, Point: (ends.Contains(layer.Key) ? ends[layer.Key] : layer.Value)
                .MaxBy(static point => point.X)))
            .OrderByDescending(static tie => tie.Point.Y).ToArray();

        var heights = new float[ties.Length];
        for (int i = 0; i < ties.Length; i++)
        {
            heights[i] = ties[i].Point.Y * scale;
            if (i > 0) heights[i] = Math.Min(heights[i], heights[i - 1] - Distance);
        }
        float lift = ties.Average(tie => tie.Point.Y * scale) - heights.Average();
        lift = Math.Clamp(lift, Lowest - heights[^1], Highest - heights[0]);
        return ties.Index().ToDictionary(static tie => tie.Item.Layer, tie => new KnittingPartParams(
            new Vector2(Aside, heights[tie.Index] + lift) / scale, 0, tie.Item.Point - new Vector2(Inside / scale, 0)));
    }
}
