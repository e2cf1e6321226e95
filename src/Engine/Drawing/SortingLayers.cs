namespace Purlpaws.Engine;

/// <summary>The named layers of the one drawing order, back to front. The game hands them in at its start.</summary>
public static class SortingLayers
{
    static readonly Dictionary<int, int> floors = new();
    static int first = int.MaxValue, last = -1;

    static readonly Dictionary<string, int> places = new(StringComparer.OrdinalIgnoreCase) { ["Default"] = 0 };

    public static void Set(params ReadOnlySpan<string> backToFront)
    {
        places.Clear();
        floors.Clear();
        foreach (string name in backToFront) places[name] = places.Count;
        DrawOrder.Changed();
    }

    /// <summary>
    /// In the layers between these two, <see cref="Canvas.Floor"/> counts before the layer: each floor has those layers
    /// of its own.
    /// </summary>
    public static void SetFloored(string from, string to)
    {
        (first, last) = (IndexOf(from), IndexOf(to));
        DrawOrder.Changed();
    }

    /// <summary>The floor of all that is drawn on a layer and has none of its own.</summary>
    public static void SetFloor(string layer, int floor)
    {
        floors[IndexOf(layer)] = floor;
        DrawOrder.Changed();
    }

    /// <summary>Layers that share their floors count as one.</summary>
    internal static int GroupOf(int layer) => layer >= first && layer <= last ? first : layer;

    /// <summary>
    /// The floor for sorting. Without any floor, a thing lies over all floors, or under them if its order is negative.
    /// </summary>
    internal static int FloorOf(int layer, int? own, int order) =>
        layer < first || layer > last ? 0
        : own ?? (floors.TryGetValue(layer, out int floor) ? floor : order < 0 ? int.MinValue : int.MaxValue);

    /// <summary>The layer's place; names ignore case, and an unknown one counts
    /// as the first, with one message.</summary>
    public static int IndexOf(string name)
    {
        if (places.TryGetValue(name, out int place)) return place;
        EngineLog.Warning($"There is no sorting layer '{name}'");
        return places[name] = 0;
    }

    /// <summary>Moves all that is drawn on an object and below it to a layer, inactive objects included.
    /// Elements of a canvas keep their place in it.</summary>
    public static void MoveAll(Node top, string layer)
    {
        foreach (var drawable in top.GetAllBelow<Drawable>(inactive: true))
            if (!IsElement(drawable)) drawable.SortingLayer = layer;
    }

    /// <summary>Gives an object and all below it the same number within their layers.</summary>
    public static void SetOrderOfAll(Node top, int order)
    {
        foreach (var drawable in top.GetAllBelow<Drawable>(inactive: true))
            if (!IsElement(drawable)) drawable.SortingOrder = order;
    }

    /// <summary>Adds to the number of each: 3 and 5 plus 10 are 13 and 15.</summary>
    public static void ShiftOrderOfAll(Node top, int by)
    {
        foreach (var drawable in top.GetAllBelow<Drawable>(inactive: true))
            if (!IsElement(drawable)) drawable.SortingOrder += by;
    }

    static bool IsElement(Drawable drawable) => drawable.SortingLayer == null && drawable.Node.Rect != null;
}
