namespace Purlpaws.Engine;

/// <summary>Asks what lies at a point of the world.</summary>
public static class Colliders
{
    static readonly List<Collider> all = new();

    /// <summary>Every switched-on collider there, topmost first: as the pictures of
    /// their objects cover each other.</summary>
    /// <param name="layers">The object layers that count; see <see cref="Layers.Mask"/>.</param>
    public static List<Collider> At(Vector2 point, uint layers = Layers.All)
    {
        var hit = new List<Collider>();
        foreach (var collider in all)
            if ((layers & 1u << collider.Node.LayerIndex) != 0 && collider.Contains(point)) hit.Add(collider);
        return hit.Count > 1 ? TopmostFirst(hit) : hit;
    }

    internal static void Add(Collider collider) => all.Add(collider);
    internal static void Remove(Collider collider) => all.Remove(collider);

    /// <summary>
    /// Sorts colliders by the drawing order, the topmost first. A picture counts for its own object and all above it in
    /// the hierarchy.
    /// </summary>
    static List<Collider> TopmostFirst(List<Collider> hit)
    {
        var sorted = new List<Collider>(hit.Count);
        for (int place = DrawOrder.Count - 1; place >= 0 && hit.Count > 0; place--)
            for (var node = DrawOrder.At(place).Node; node != null; node = node.Parent)
                for (int i = hit.Count - 1; i >= 0; i--)
                {
                    if (hit[i].Node != node) continue;
                    sorted.Add(hit[i]);
                    hit.RemoveAt(i);
                }
        // What shows no picture comes last, the newest first.
        hit.Reverse();
        sorted.AddRange(hit);
        return sorted;
    }
}
