namespace Purlpaws.Engine;

/// <summary>
/// The game goes on without art, a clip, a text or a sound that isn't there, and doesn't always log it. Tests and tools
/// are told here, each time that it is asked for.
/// </summary>
public static class MissingContent
{
    /// <summary>
    /// Raised with the kind of thing, such as "clip", and its name. Subscribers stay after <see
    /// cref="GameLoop.Reset"/>.
    /// </summary>
    public static event Action<string, string>? Asked;

    public static void Tell(string kind, string name) => Asked?.Invoke(kind, name);
}
