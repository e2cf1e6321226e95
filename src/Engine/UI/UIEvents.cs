namespace Purlpaws.Engine;

/// <summary>Brings the pointer to the element under it.</summary>
public static class UIEvents
{
    internal static void Step() { }

    internal static void Clear() { }
}
