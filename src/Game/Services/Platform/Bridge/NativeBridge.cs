namespace Purlpaws.Native;

/// <summary>The far end of the bridge: the classes that the device offers, found by name.</summary>
public interface INativeBridge
{
    /// <summary>The platform for which this bridge answers calls.</summary>
    RuntimePlatform Platform { get; }

    /// <summary>The static fields and methods of a class. An unknown one throws.</summary>
    INativeObject Class(string name);

    INativeObject New(string className);
}

/// <summary>The way from the game to the platform's SDK and to the device's helper classes.</summary>
public static class NativeBridge
{
    public const string PlayerClass = "Player", SdkClass = "OrvantaSdk";

    /// <summary>The desktop's end, unless a test has put its own here.</summary>
    public static INativeBridge Current { get; set; } = new DesktopBridge();

    public static RuntimePlatform Platform => Current.Platform;

    /// <summary>Read anew for each call: the system may replace it at any time.</summary>
    public static INativeObject CurrentActivity => Current.Class(PlayerClass).Get<INativeObject>("currentActivity");

    public static void CallStatic(string className, string method, params object?[] arguments) =>
        Current.Class(className).Call(method, arguments);

    public static T CallStatic<T>(string className, string method, params object?[] arguments) =>
        Current.Class(className).Call<T>(method, arguments);
}
