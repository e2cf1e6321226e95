namespace Purlpaws;

/// <summary>Kinds of screens, for layouts that differ.</summary>
public static class AspectHelper
{
    /// <summary>The window is as wide as a tablet.</summary>
    public static bool IsWideScreen => Screen.Aspect >= 2f / 3;

    /// <summary>Narrow enough for the intro's tall layout.</summary>
    public static bool IsWideIntro => Screen.Aspect <= 0.625f;

    /// <summary>The shape that the window resembles more: 0 for tablets, 1 for phones.</summary>
    public static int NearestAspect => Screen.Aspect >= 0.65625f ? 0 : 1;
}
