namespace Purlpaws.Engine;

public sealed partial class Node
{
    readonly List<Node> children = new(0);
    Node? parent;
    int layer;

    public Node? Parent => parent;
    public IReadOnlyList<Node> Children => children;
    public Node Root => parent?.Root ?? this;

    /// <summary>The object layer, by which cameras choose what they show. Names ignore case.</summary>
    public string Layer
    {
        get => Layers.NameOf(layer);
        set
        {
            layer = Layers.IndexOf(value);
            DrawOrder.Changed();
        }
    }

    internal int LayerIndex => layer;

    /// <summary>The object's place among its siblings, which decides drawing, layout and hits.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            if (!siblings.Remove(this)) return;
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            DrawOrder.Changed();
            parent?.Rect?.RequestLayout();
        }
    }

    public void MoveFirst() => SiblingIndex = 0;
    public void MoveLast() => SiblingIndex = int.MaxValue;

    List<Node> Siblings => parent?.children ?? Scenes.RootList;

    /// <summary>Hangs the object under another one, or makes it a root. Its place in the world stays,
    /// or the one relative to its parent.</summary>
    public void SetParent(Node? newParent, bool keepWorld = true)
    {
        if (newParent == parent) return;
        if (newParent != null && newParent.IsWithin(this))
        {
            EngineLog.Error($"'{Name}' cannot hang under '{newParent.Name}', which is part of it");
            return;
        }

        var (position, rotation, scale) = keepWorld ? (Position, Rotation, WorldScale) : default;
        if (parent != null) parent.Abandon(this);
        else Scenes.RemoveRoot(this);

        if (newParent != null) newParent.Adopt(this, newParent.children.Count);
        else Scenes.AddRoot(this);

        PlacementChanged();
        Rect?.Recalculate();
        if (keepWorld)
        {
            WorldScale = scale;
            Rotation = rotation;
            Position = position;
        }
        ApplyActivity();
    }

    /// <summary>This object is the other one, or lies somewhere below it.</summary>
    public bool IsWithin(Node other)
    {
        for (var node = this; node != null; node = node.parent)
            if (node == other) return true;
        return false;
    }

    public void SetLayerRecursively(string name)
    {
        Layer = name;
        foreach (var child in children) child.SetLayerRecursively(name);
    }

    /// <summary>Keeps the whole root that this object belongs to when another scene replaces the current one.</summary>
    public void KeepAcrossScenes() => Scenes.Keep(Root);

    void Adopt(Node child, int place)
    {
        child.parent = this;
        children.Insert(place, child);
        DrawOrder.Changed();
        Rect?.RequestLayout();
    }

    void Abandon(Node child)
    {
        children.Remove(child);
        child.parent = null;
        DrawOrder.Changed();
        Rect?.RequestLayout();
    }
}
