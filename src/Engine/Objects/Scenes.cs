namespace Purlpaws.Engine;

/// <summary>
/// Engine scenes: named methods that build the first objects of a part of the game. Loading one replaces
/// the objects of the current one; roots that were kept stay.
/// </summary>
public static class Scenes
{
    static readonly Dictionary<string, Action> builders = new(StringComparer.OrdinalIgnoreCase);
    static readonly HashSet<Node> kept = new(ReferenceEqualityComparer.Instance);

    internal static List<Node> RootList { get; } = new();

    /// <summary>The name of the loaded scene; empty before the first one.</summary>
    public static string Active { get; private set; } = "";

    /// <summary>Raised after each load, with the scene's name.</summary>
    public static event Action<string>? Loaded;

    public static void Register(string name, Action build) => builders[name] = build;

    public static bool Exists(string name) => builders.ContainsKey(name);

    /// <summary>Replaces the scene at the end of this frame. The task ends when the
    /// new objects have been created.</summary>
    public static Task LoadAsync(string name)
    {
        if (!builders.ContainsKey(name))
        {
            EngineLog.Error($"There is no scene '{name}'");
            return Task.CompletedTask;
        }

        var done = new TaskCompletionSource();
        pending.Enqueue((name, done));
        return done.Task;
    }

    static readonly Queue<(string Name, TaskCompletionSource Done)> pending = new();

    /// <summary>Replaces the scene at once; for the program's start and for tests.</summary>
    public static void Load(string name)
    {
        foreach (var root in RootList.ToArray())
            if (!kept.Contains(root)) root.DestroyNow();

        Active = name;
        Time.SceneLoaded();
        Templates.BuildAsleep(builders[name]);
        Guard.Tell(Loaded, name);
    }

    internal static void RunPending()
    {
        while (pending.TryDequeue(out var load))
        {
            Guard.Run(load.Name, Load);
            load.Done.TrySetResult();
        }
    }

    internal static void Keep(Node root) => kept.Add(root);

    internal static void AddRoot(Node root) => RootList.Add(root);

    internal static void RemoveRoot(Node root)
    {
        RootList.Remove(root);
        kept.Remove(root);
    }

    internal static void Clear()
    {
        foreach (var root in RootList.ToArray()) root.DestroyNow();
        RootList.Clear();
        kept.Clear();
        pending.Clear();
        builders.Clear();
        Loaded = null;
        Active = "";
    }
}
