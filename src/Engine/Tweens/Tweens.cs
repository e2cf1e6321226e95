namespace Purlpaws.Engine;

/// <summary>All running tweens.</summary>
public static class Tweens
{
    internal static void Step() { }

    internal static void KillWith(Node node) { }

    internal static void Clear() { }
}
