namespace Purlpaws.Pooling;

/// <summary>Pieces that are asked for by what they are, not by their names.</summary>
public enum ContentName
{
    None = 0,
    Scissors = 1,
    Tape = 2,
}

/// <summary>New pieces by the name of their object template.</summary>
public static class ContentAssistant
{
    static Node? folder;

    // What is put away while the game ends may have made it anew.
    static ContentAssistant() => Statics.OnReset(static () => folder = null);

    /// <summary>The parent of objects that outlive the scenes.</summary>
    public static Node DontDestroyFolder
    {
        get
        {
            if (folder.IsAlive()) return folder;
            // As large as the screen, for the views that live here.
            folder = new Node("ResourceKeeper").Fill();
            folder.KeepAcrossScenes();
            return folder;
        }
    }

    public static bool HasItem(string name) => Templates.Exists(name);

    /// <summary>The template with that name; null and a logged error if there is none.</summary>
    public static Template? GetPrefab(string name)
    {
        var prefab = Helpers.GetPrefab(name);
        if (prefab == null) GameLogger.Error("Prefab not found {0}", name);
        return prefab;
    }

    /// <summary>A new piece; null and a logged error if there is no such template.</summary>
    public static Node? GetItem(string name, Node? parent = null)
    {
        var item = HasItem(name) ? Templates.Create(name, parent) : null;
        if (item == null) GameLogger.Error("Item not found {0}", name);
        return item;
    }

    public static Node? GetItem(ContentName name) => name == ContentName.None ? null : GetItem(name.ToString());

    public static Node? GetItem(string name, Vector2 position, float rotation = 0)
    {
        var item = GetItem(name);
        if (item != null) (item.Position, item.Rotation) = (position, rotation);
        return item;
    }

    public static T? GetItem<T>(string name) where T : class => GetItem(name)?.Get<T>();

    public static T? GetItem<T>(string name, Vector2 position) where T : class => GetItem(name, position)?.Get<T>();
}
