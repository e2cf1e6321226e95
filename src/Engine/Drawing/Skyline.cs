namespace Purlpaws.Engine;

/// <summary>Places for rectangles on a square, each as low as the ones before leave room, like boxes pushed against a
/// wall.</summary>
sealed class Skyline(int side)
{
    /// <summary>
    /// The heights up to which the sheet is taken. Each is valid from its X to the next step's, or to the edge.
    /// </summary>
    readonly List<(int X, int Height)> steps = [(0, 0)];

    /// <summary>Finds room for a picture; null if it doesn't fit any more.</summary>
    public (int X, int Y)? Place(int width, int height)
    {
        (int X, int Y)? best = null;
        foreach (var (x, _) in steps)
        {
            if (x + width > side) break;
            int y = HeightOver(x, width);
            if (y + height <= side && !(best?.Y <= y)) best = (x, y);
        }
        if (best is { } place) Raise(place.X, width, place.Y + height);
        return best;
    }

    int HeightOver(int x, int width)
    {
        int height = 0;
        for (int i = IndexAt(x); i < steps.Count && steps[i].X < x + width; i++)
            height = Math.Max(height, steps[i].Height);
        return height;
    }

    void Raise(int x, int width, int height)
    {
        int first = IndexAt(x), behind = IndexAt(x + width - 1) + 1;
        var rest = (X: x + width, steps[behind - 1].Height);
        bool hasRest = rest.X < (behind < steps.Count ? steps[behind].X : side);
        steps.RemoveRange(first, behind - first);
        if (hasRest) steps.Insert(first, rest);
        steps.Insert(first, (x, height));
    }

    int IndexAt(int x) => steps.FindLastIndex(step => step.X <= x);
}
