using System.Runtime.InteropServices;

namespace Purlpaws.Engine;

/// <summary>All drawables that are on, in drawing order. Sorted anew only after something has moved in it.</summary>
static class DrawOrder
{
    static readonly List<Entry> entries = new();
    static readonly List<Scope> scopes = new();
    static readonly List<Drawable> seen = new();
    static readonly List<Drawable> cameIn = new();
    static bool isOld = true;
    static int picture = 1;

    /// <summary>The number of the picture that is drawn next.</summary>
    public static int Picture => picture;

    public static void Changed() => isOld = true;

    /// <summary>Sets a property that the order depends on.</summary>
    public static void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Changed();
    }

    public static void Clear()
    {
        entries.Clear();
        scopes.Clear();
        seen.Clear();
        cameIn.Clear();
        isOld = true;
    }

    /// <summary>The drawable at a place of the order, 0 being the lowest.</summary>
    public static Drawable At(int place) => entries[place].Drawable;

    /// <summary>The number of drawables in the order, which is brought up to date first.</summary>
    public static int Count
    {
        get
        {
            if (isOld) Sort();
            return entries.Count;
        }
    }

    /// <summary>Brings the order and what groups pass down up to date.</summary>
    public static void Prepare()
    {
        if (isOld) Sort();
        for (int i = 1; i < scopes.Count; i++) scopes[i] = scopes[i].After(scopes[scopes[i].Above], i);
    }

    public static void Draw(Painter painter, uint layers, Node? only = null)
    {
        foreach (ref readonly var entry in CollectionsMarshal.AsSpan(entries))
        {
            if ((entry.LayerBit & layers) == 0 || !entry.Drawable.Enabled) continue;
            var scope = scopes[entry.Scope];
            if (scope.Alpha <= 0 || (only != null && !entry.Drawable.Node.IsWithin(only))) continue;
            if (!painter.Draw(entry.Drawable, scope)) continue;
            entry.Drawable.SeenIn = picture;
            if (!entry.Drawable.IsSeen) cameIn.Add(entry.Drawable);
        }
        painter.LeaveClips();
    }

    /// <summary>Draws only what reaches across the view. This doesn't count as being seen.</summary>
    public static void DrawScenery(Painter painter, uint layers)
    {
        painter.ClosesHoles = true;
        foreach (ref readonly var entry in CollectionsMarshal.AsSpan(entries))
        {
            var scope = scopes[entry.Scope];
            if ((entry.LayerBit & layers) == 0 || !entry.Drawable.Enabled || scope.Alpha <= 0) continue;
            if (Surroundings.IsScenery(entry.Drawable, painter.View)) painter.Draw(entry.Drawable, scope);
        }
        painter.LeaveClips();
        painter.ClosesHoles = false;
    }

    /// <summary>The mask at a scope, and the scope of the next one above it.</summary>
    public static (Component Mask, int Above) MaskAt(int scope) =>
        (scopes[scope].Source!, scopes[scopes[scope].Above].Mask);

    /// <summary>
    /// Raises <see cref="Drawable.SeenChanged"/> for drawables that came into view or left it. Called after each whole
    /// picture.
    /// </summary>
    public static void TellWhoIsSeen()
    {
        int last = picture++;
        for (int i = seen.Count - 1; i >= 0; i--)
        {
            if (seen[i].SeenIn == last) continue;
            var gone = seen[i];
            seen[i] = seen[^1];
            seen.RemoveAt(seen.Count - 1);
            gone.TellIfSeen(false);
        }
        for (int i = 0; i < cameIn.Count; i++)
        {
            if (cameIn[i].IsSeen) continue;
            seen.Add(cameIn[i]);
            cameIn[i].TellIfSeen(true);
        }
        cameIn.Clear();
    }

    static void Sort()
    {
        isOld = false;
        entries.Clear();
        scopes.Clear();
        scopes.Add(new Scope { Alpha = 1, Mask = Scope.NoMask });
        foreach (var root in Scenes.RootList) Collect(root, 0, 0, 0, null);
        entries.Sort();
    }

    static void Collect(Node node, int layer, int order, int scope, int? floor)
    {
        if (!node.ActiveInHierarchy || node.IsDoomed) return;

        // By index: a foreach over the interface would allocate.
        var components = node.Components;
        int count = components.Count;
        for (int i = 0; i < count; i++)
        {
            var component = components[i];
            if (component is not (Canvas or CanvasGroup or IMask) || component.IsDoomed) continue;
            scopes.Add(new Scope { Above = scope, Source = component });
            scope = scopes.Count - 1;
            if (component is not Canvas canvas) continue;
            if (canvas.SortingLayer is { } own) (layer, order) = (SortingLayers.IndexOf(own), canvas.SortingOrder);
            floor = canvas.Floor ?? floor;
        }

        for (int i = 0; i < count; i++)
        {
            if (components[i] is not Drawable { IsDoomed: false } drawable) continue;
            var place = drawable.SortingLayer is { } named
                ? (Layer: SortingLayers.IndexOf(named), Order: drawable.SortingOrder)
                : (Layer: layer, Order: order + drawable.SortingOrder);
            entries.Add(new Entry(drawable, SortingLayers.GroupOf(place.Layer),
                SortingLayers.FloorOf(place.Layer, floor, place.Order), place.Layer, place.Order, entries.Count,
                1u << node.LayerIndex, scope));
        }

        var children = node.Children;
        for (int i = 0; i < children.Count; i++) Collect(children[i], layer, order, scope, floor);
    }

    readonly record struct Entry(
        Drawable Drawable, int Group, int Floor, int Layer, int Order, int Place, uint LayerBit, int Scope)
        : IComparable<Entry>
    {
        public int CompareTo(Entry other) =>
            Group != other.Group ? Group.CompareTo(other.Group)
            : Floor != other.Floor ? Floor.CompareTo(other.Floor)
            : Layer != other.Layer ? Layer.CompareTo(other.Layer)
            : Order != other.Order ? Order.CompareTo(other.Order)
            : Place.CompareTo(other.Place);
    }

    /// <summary>What canvases, groups and masks pass down to all below them.</summary>
    internal readonly record struct Scope
    {
        public const int NoMask = -1;

        /// <summary>The scope around this one.</summary>
        public int Above { get; init; }

        public Component? Source { get; init; }

        public float Alpha { get; init; }

        /// <summary>The nearest scope with a mask, this one included.</summary>
        public int Mask { get; init; }

        public Scope After(in Scope above, int self) => this with
        {
            Alpha = above.Alpha * Source switch
            {
                CanvasGroup { Enabled: true } group => group.Alpha,
                Canvas { Enabled: false } => 0,
                _ => 1,
            },
            Mask = Source is IMask { CutsNow: true } ? self : above.Mask,
        };
    }
}
