namespace Purlpaws.Pooling;

/// <summary>New pieces by the name of their object template.</summary>
public static class ContentAssistant
{
    static Node? folder;

    /// <summary>What hangs here outlives the scenes.</summary>
    public static Node DontDestroyFolder
    {
        get
        {
            if (folder.IsAlive()) return folder;
            folder = new Node("ResourceKeeper");
            folder.KeepAcrossScenes();
            return folder;
        }
    }

    /// <summary>A new piece; null and a logged error if there is no such template.</summary>
    public static Node? GetItem(string name, Node? parent = null)
    {
        var item = Templates.Create(name, parent);
        if (item == null) GameLogger.Error("Item not found {0}", name);
        return item;
    }

    public static Node? GetItem(string name, Vector2 position)
    {
        var item = GetItem(name);
        if (item != null) item.Position = position;
        return item;
    }

    public static T? GetItem<T>(string name) where T : class => GetItem(name)?.Get<T>();

    public static T? GetItem<T>(string name, Vector2 position) where T : class => GetItem(name, position)?.Get<T>();
}
