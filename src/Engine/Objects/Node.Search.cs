namespace Purlpaws.Engine;

public sealed partial class Node
{
    /// <summary>The first component of a type, class or interface, on this object alone.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found && !component.IsDoomed) return found;
        return null;
    }

    /// <summary>All components of a type on this object itself, in their order.</summary>
    public List<T> GetAll<T>() where T : class => [.. components.Where(static own => !own.IsDoomed).OfType<T>()];

    /// <summary>The component of that type on this object; added if there is none.</summary>
    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add(new T());

    /// <summary>The first of a type on this object or below it, in hierarchy order.</summary>
    public T? GetBelow<T>(bool inactive = false) where T : class
    {
        if (!inactive && !activeInHierarchy) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.GetBelow<T>(inactive) is { } found) return found;
        return null;
    }

    /// <summary>The first of a type on this object or above it, from the nearest up.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var node = this; node != null; node = node.parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>All of a type on this object and below it, in hierarchy order.</summary>
    public List<T> GetAllBelow<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        CollectBelow(found, inactive);
        return found;
    }

    /// <summary>As <see cref="GetAllBelow{T}(bool)"/>, into a list of the caller's.</summary>
    public void CollectBelow<T>(List<T> found, bool inactive = false) where T : class
    {
        if (IsDoomed || (!inactive && !activeInHierarchy)) return;
        foreach (var component in components)
            if (component is T match && !component.IsDoomed) found.Add(match);
        foreach (var child in children) child.CollectBelow(found, inactive);
    }

    /// <summary>A direct child by name, or one further down by a path such as "Panel/Title".</summary>
    public Node? Find(string path)
    {
        int slash = path.IndexOf('/');
        string name = slash < 0 ? path : path[..slash];
        foreach (var child in children)
            if (!child.IsDoomed && child.Name == name) return slash < 0 ? child : child.Find(path[(slash + 1)..]);
        return null;
    }

    /// <summary>The first object of that name anywhere below, in hierarchy order.</summary>
    public Node? FindBelow(string name, bool inactive = true)
    {
        foreach (var child in children)
        {
            if (child.IsDoomed || (!inactive && !child.activeInHierarchy)) continue;
            if (child.Name == name) return child;
            if (child.FindBelow(name, inactive) is { } found) return found;
        }
        return null;
    }
}
