namespace Purlpaws.Engine;

/// <summary>The named layers of the one drawing order, back to front. The game hands them in at its start.</summary>
public static class SortingLayers
{
    static readonly List<string> names = new() { "Default" };

    public static void Set(params ReadOnlySpan<string> backToFront)
    {
        names.Clear();
        names.AddRange(backToFront);
        DrawOrder.Changed();
    }

    /// <summary>The layer's place; names ignore case, and an unknown one counts as the first, with a message.</summary>
    public static int IndexOf(string name)
    {
        for (int i = 0; i < names.Count; i++)
            if (string.Equals(names[i], name, StringComparison.OrdinalIgnoreCase)) return i;
        EngineLog.Warning($"There is no sorting layer '{name}'");
        return 0;
    }
}
