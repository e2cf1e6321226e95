namespace Purlpaws;

public static partial class Helpers
{
    /// <summary>Builds a screen, a popup or an effect from its template; null if there is none.</summary>
    public static Node? CreateInstance(string uri, Node? parent = null) => Templates.Create(uri, parent);

    /// <summary>The same, for the component of that type on the new object.</summary>
    public static T? CreateInstance<T>(string uri, Node? parent = null) where T : class => CreateInstance(uri, parent)?.Get<T>();

    /// <summary>Starts the game afresh from the given scene.</summary>
    public static void ResetApp(string loadScene) =>
        new Node("AppDestroyer").Add(new AppDestroyer()).ResetApp(loadScene);
}
