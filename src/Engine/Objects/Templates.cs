namespace Purlpaws.Engine;

/// <summary>
/// Object templates: methods that build a screen, a chip or an effect, registered under a path.
/// Nothing in an object wakes while its method builds it; it wakes when the outermost one has returned.
/// </summary>
public static class Templates
{
    static readonly Dictionary<string, Func<Node>> builders = new();
    static readonly List<Node> heldRoots = new();
    static int depth;

    public static IEnumerable<string> Paths => builders.Keys;

    public static void Register(string path, Func<Node> build)
    {
        if (!builders.TryAdd(path, build)) EngineLog.Error($"Two templates are called '{path}'; the first one stays");
    }

    public static bool Exists(string path) => builders.ContainsKey(path);

    /// <summary>Builds an object; null, and a logged error, if there is no such template.
    /// Under a parent it keeps the template's own place as its local place.</summary>
    public static Node? Create(string path, Node? parent = null) =>
        BuilderOf(path) is { } build ? Build(build, parent) : null;

    /// <summary>Runs a building method and wakes what it made.</summary>
    public static Node Build(Func<Node> build, Node? parent = null)
    {
        Node made = null!;
        BuildAsleep(() =>
        {
            made = build();
            if (parent != null) made.SetParent(parent, keepWorld: false);
        });
        return made;
    }

    /// <summary>Builds an object that never wakes and is never drawn, so that places in it can be read.</summary>
    public static Node? CreateInert(string path) => BuilderOf(path) is { } build ? BuildInert(build) : null;

    internal static Node BuildInert(Func<Node> build)
    {
        int firstHeld = heldRoots.Count;
        depth++;
        try
        {
            return build();
        }
        finally
        {
            depth--;
            heldRoots.RemoveRange(firstHeld, heldRoots.Count - firstHeld);
        }
    }

    /// <summary>Runs building code; the objects it makes wake when the outermost such call returns.</summary>
    internal static void BuildAsleep(Action build)
    {
        int firstHeld = heldRoots.Count;
        depth++;
        try
        {
            build();
        }
        finally
        {
            depth--;
            if (depth == 0) WakeFrom(firstHeld);
        }
    }

    /// <summary>Called by each new root: does it have to sleep until a template is complete?</summary>
    internal static bool Hold(Node root)
    {
        if (depth == 0) return false;
        heldRoots.Add(root);
        return true;
    }

    internal static void Clear()
    {
        builders.Clear();
        heldRoots.Clear();
        depth = 0;
    }

    static Func<Node>? BuilderOf(string path)
    {
        if (!builders.TryGetValue(path, out var build)) EngineLog.Error($"Nobody has registered the template '{path}'");
        return build;
    }

    static void WakeFrom(int first)
    {
        var woken = heldRoots.GetRange(first, heldRoots.Count - first);
        heldRoots.RemoveRange(first, heldRoots.Count - first);
        foreach (var root in woken) root.Release();
    }
}
