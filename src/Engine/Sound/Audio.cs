namespace Purlpaws.Engine;

/// <summary>The sound clock and everything that plays on it.</summary>
public static class Audio
{
    internal static void Step() { }

    internal static void Clear() { }
}
