namespace Purlpaws.Engine;

/// <summary>Runs the layout groups whose content has changed, once a frame before the picture is drawn.</summary>
public static class UILayout
{
    internal static void Request(UIRect rect) { }

    internal static void Step() { }

    internal static void Clear() { }
}
