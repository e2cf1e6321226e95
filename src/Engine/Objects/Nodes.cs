namespace Purlpaws.Engine;

/// <summary>Searches through all loaded objects, in hierarchy order.</summary>
public static class Nodes
{
    public static IReadOnlyList<Node> Roots => Scenes.RootList;

    /// <summary>The first component of a type, class or interface; active
    /// objects only unless asked otherwise.</summary>
    public static T? First<T>(bool inactive = false) where T : class
    {
        foreach (var root in Scenes.RootList)
            if (!root.IsDoomed && root.GetBelow<T>(inactive) is { } found) return found;
        return null;
    }

    public static List<T> All<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var root in Scenes.RootList) root.CollectBelow(found, inactive);
        return found;
    }

    /// <summary>The first active object of that name.</summary>
    public static Node? Named(string name)
    {
        foreach (var root in Scenes.RootList)
        {
            if (!root.ActiveInHierarchy || root.IsDoomed) continue;
            if (root.Name == name) return root;
            if (root.FindBelow(name, inactive: false) is { } found) return found;
        }
        return null;
    }
}
