namespace Purlpaws;

public static partial class Helpers
{
    /// <summary>The template of a screen, a popup or an effect; null if there is none.</summary>
    /// <param name="checkInMiscDB">The uri is the name of an element of the <see cref="MiscDB"/>.</param>
    public static Template? GetPrefab(string uri, bool checkInMiscDB = false) =>
        checkInMiscDB ? Core.Get<MiscDBLoader>()?.dataBase?.GetPrefabByName(uri) : Assets.Get<Template>(uri);

    public static Task<Template?> GetPrefabAsync(string uri, CancellationToken token = default) =>
        Assets.GetAsync<Template>(uri, token);

    /// <summary>Builds a screen, a popup or an effect from its template; null and a logged error without one.</summary>
    public static Node? CreateInstance(string uri, Node? parent = null, bool checkInMiscDB = false) =>
        checkInMiscDB ? GetPrefab(uri, checkInMiscDB)?.Create(parent) : Templates.Create(uri, parent);

    /// <summary>
    /// Builds a screen, a popup or an effect from its template, and returns its component of that type.
    /// </summary>
    public static T? CreateInstance<T>(string uri, Node? parent = null, bool checkInMiscDB = false) where T : class =>
        CreateInstance(uri, parent, checkInMiscDB)?.Get<T>();

    /// <param name="position">In the world, like the rotation.</param>
    public static T? CreateInstance<T>(string uri, Vector2 position, float rotation, Node? parent = null)
        where T : class
    {
        if (CreateInstance(uri, parent) is not { } made) return null;
        (made.Position, made.Rotation) = (position, rotation);
        return made.Get<T>();
    }

    /// <summary>Builds an object from its template in a later frame, because a busy one has no time for it.</summary>
    public static async Task<Node?> CreateInstanceAsync(string uri, CancellationToken token = default)
    {
        await Tasks.NextFrame(token);
        return CreateInstance(uri);
    }

    public static async Task<T?> CreateInstanceAsync<T>(string uri, CancellationToken token = default)
        where T : class =>
        (await CreateInstanceAsync(uri, token))?.Get<T>();
}
