namespace Purlpaws.Engine;

/// <summary>What is destroyed at the end of the frame. From the moment it comes here it tests as gone.</summary>
static class Graveyard
{
    static readonly List<Node> nodes = new();
    static readonly List<Component> components = new();
    static readonly List<(Node Node, Clock Clock, double Due)> later = new();

    public static void Add(Node node)
    {
        if (node.IsDoomed) return;
        node.Doom();
        node.Parent?.Rect?.RequestLayout();
        nodes.Add(node);
    }

    public static void Add(Component component)
    {
        if (component.IsDoomed) return;
        component.IsDoomed = true;
        components.Add(component);
    }

    public static void AddLater(Node node, double seconds, Clock clock) =>
        later.Add((node, clock, Time.Read(clock) + seconds));

    public static void Bury()
    {
        for (int i = later.Count - 1; i >= 0; i--)
        {
            var (node, clock, due) = later[i];
            if (!node.IsDoomed && Time.Read(clock) < due) continue;
            later.RemoveAt(i);
            Add(node);
        }

        // Destroy callbacks may doom more; the lists grow while we walk them.
        for (int i = 0; i < components.Count; i++) components[i].Node.RemoveNow(components[i]);
        components.Clear();
        for (int i = 0; i < nodes.Count; i++) nodes[i].DestroyNow();
        nodes.Clear();
    }

    public static void Clear()
    {
        nodes.Clear();
        components.Clear();
        later.Clear();
    }
}
