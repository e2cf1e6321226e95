namespace Purlpaws.Engine;

/// <summary>All drawables that are on, in drawing order. Sorted anew only after something has moved in it.</summary>
static class DrawOrder
{
    static readonly List<Entry> entries = new();
    static bool isOld = true;

    public static void Changed() => isOld = true;

    public static void Clear()
    {
        entries.Clear();
        isOld = true;
    }

    /// <summary>The drawable at a place of the order, 0 being the lowest.</summary>
    public static Drawable At(int place) => entries[place].Drawable;

    /// <summary>How many there are, in an order that is up to date.</summary>
    public static int Count
    {
        get
        {
            if (isOld) Sort();
            return entries.Count;
        }
    }

    public static void Draw(Painter painter, uint layers)
    {
        if (isOld) Sort();
        foreach (var entry in entries)
        {
            var drawable = entry.Drawable;
            if (!drawable.Enabled || (layers & 1u << drawable.Node.LayerIndex) == 0) continue;
            painter.Draw(drawable);
        }
    }

    static void Sort()
    {
        isOld = false;
        entries.Clear();
        foreach (var root in Scenes.RootList) Collect(root, 0, 0);
        entries.Sort();
    }

    static void Collect(Node node, int layer, int order)
    {
        if (!node.ActiveInHierarchy || node.IsDoomed) return;
        if (node.Get<Canvas>() is { SortingLayer: { } own } canvas) (layer, order) = (SortingLayers.IndexOf(own), canvas.SortingOrder);
        foreach (var component in node.Components)
        {
            if (component is not Drawable drawable) continue;
            var place = drawable.SortingLayer is { } named
                ? (Layer: SortingLayers.IndexOf(named), Order: drawable.SortingOrder)
                : (Layer: layer, Order: order + drawable.SortingOrder);
            entries.Add(new Entry(drawable, place.Layer, place.Order, entries.Count));
        }
        foreach (var child in node.Children) Collect(child, layer, order);
    }

    readonly record struct Entry(Drawable Drawable, int Layer, int Order, int Place) : IComparable<Entry>
    {
        public int CompareTo(Entry other) =>
            Layer != other.Layer ? Layer.CompareTo(other.Layer)
            : Order != other.Order ? Order.CompareTo(other.Order)
            : Place.CompareTo(other.Place);
    }
}
