namespace Purlpaws.Engine;

/// <summary>The object layers, by which cameras and point queries choose. At most 32; names ignore case.</summary>
public static class Layers
{
    public const int Default = 0;
    public const uint All = uint.MaxValue;

    static readonly List<string> names = new() { "Default" };

    /// <summary>The bits of the named layers, for a camera or a point query.</summary>
    public static uint Mask(params ReadOnlySpan<string> layers)
    {
        uint mask = 0;
        foreach (string layer in layers) mask |= 1u << IndexOf(layer);
        return mask;
    }

    internal static string NameOf(int index) => names[index];

    internal static int IndexOf(string name)
    {
        for (int i = 0; i < names.Count; i++)
            if (string.Equals(names[i], name, StringComparison.OrdinalIgnoreCase)) return i;
        if (names.Count == 32) throw new InvalidOperationException($"No room for the object layer '{name}'");
        names.Add(name);
        return names.Count - 1;
    }
}
