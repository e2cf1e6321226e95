namespace Purlpaws;

/// <summary>Hears of every service that comes and goes.</summary>
public interface ICoreEventListener
{
    void HandleSubsystemRegister(Type type);
    void HandleSubsystemUnregister(Type type);
}

/// <summary>
/// Where the long-lived services of the game find each other, by type. They start in the order of
/// <see cref="Purlpaws.Subsystems"/>; who needs one that may not be there yet waits for it, see
/// <see cref="Helpers.WaitForSubsystem{T}(Component, Action{T})"/>.
/// </summary>
/// <remarks>
/// A good place to begin reading, too.
/// <list type="bullet">
/// <item>The start: <see cref="GameStart"/> loads the <see cref="SplashScene"/>. Its <see cref="Bootstrap"/> switches
/// on the services of each <see cref="StartStage"/>, one stage after the other. When the
/// <see cref="ProfileAssistant"/> is ready, the splash gives way to the first screen.</item>
/// <item>A service: derive from <see cref="SingleCoreController"/> and add it in your <see cref="Subsystem"/>;
/// others find it with <c>Core.Get&lt;T>()</c>.</item>
/// <item>A save: change what <see cref="PlayerSave"/> gives you and call <see cref="SaveGameAssistant.Save"/>;
/// from there it goes to <see cref="SaveFiles"/>, and parts of it to the <see cref="AccountAssistant"/>.</item>
/// <item>A setting: a field of a <see cref="ScriptableSettings{T}"/>, as in <see cref="ProjectParameters"/>. If it is a
/// <see cref="ConfigValue{T}"/>, the <see cref="Configuration"/> can change it without a new build.</item>
/// </list>
/// </remarks>
public static class Core
{
    static readonly Dictionary<Type, object> subsystems = new();
    static readonly ListenerSet<ICoreEventListener> listeners = new();

    static Core() => Statics.OnReset(ClearRaw);

    /// <summary>All services that are there, by the type under which they are known.</summary>
    public static IReadOnlyDictionary<Type, object> Subsystems => subsystems;

    /// <summary>The service; null and a logged error if there is none.</summary>
    public static T? Get<T>() where T : class => (T?)Get(typeof(T));

    public static object? Get(Type type)
    {
        if (subsystems.TryGetValue(type, out var subsystem)) return subsystem;
        LogError($"Subsystem not found {type.FullName}");
        return null;
    }

    /// <summary>The service, or null without a word.</summary>
    public static T? GetOrDefault<T>() where T : class => (T?)subsystems.GetValueOrDefault(typeof(T));

    /// <summary>The service, or else the first component of that type in the loaded scene.</summary>
    public static T? GetOrFind<T>() where T : class => GetOrDefault<T>().Alive() ?? Nodes.First<T>();

    public static bool Exists<T>() where T : class => Exists(typeof(T));

    public static bool Exists(Type type) => subsystems.ContainsKey(type);

    /// <summary>Does something with the service if it is there.</summary>
    public static void Map<T>(Action<T> action) where T : class
    {
        if (GetOrDefault<T>() is { } subsystem) action(subsystem);
    }

    /// <summary>
    /// Calls a function with the service and returns its result; without the service, returns the given value.
    /// </summary>
    public static TResult Map<T, TResult>(Func<T, TResult> ask, TResult otherwise) where T : class =>
        GetOrDefault<T>() is { } subsystem ? ask(subsystem) : otherwise;

    /// <summary>The first service of a type stays.</summary>
    /// <param name="strict">A second one is an error.</param>
    public static void Register<T>(T subsystem, bool strict = true) where T : class =>
        Register(typeof(T), subsystem, strict);

    public static void Register(Type type, object subsystem, bool strict)
    {
        if (!subsystems.TryAdd(type, subsystem))
        {
            if (strict) LogError($"Subsystem already registered: {type.FullName}");
            return;
        }
        foreach (var listener in GetListeners()) listener.HandleSubsystemRegister(type);
    }

    public static void RegisterIfNotExist<T>(T subsystem) where T : class => Register(subsystem, strict: false);

    public static void Unregister<T>(T subsystem) where T : class => Unregister(typeof(T), subsystem);

    public static void Unregister(Type type, object subsystem)
    {
        if (!subsystems.TryGetValue(type, out var registered))
        {
            LogError($"Subsystem not registered: {type.FullName}");
            return;
        }
        if (registered != subsystem)
        {
            LogError("Type and reference mismatch");
            return;
        }
        subsystems.Remove(type);
        foreach (var listener in GetListeners()) listener.HandleSubsystemUnregister(type);
    }

    /// <summary>Forgets a service, whichever it is, without telling any listener.</summary>
    public static void Unregister<T>() where T : class => subsystems.Remove(typeof(T));

    public static bool AddListener(ICoreEventListener listener) => listeners.Add(listener);

    public static bool RemoveListener(ICoreEventListener listener) => listeners.Remove(listener);

    public static ICoreEventListener[] GetListeners() => listeners.Snapshot;

    /// <summary>Forgets all services and listeners, without telling any of them.</summary>
    public static void ClearRaw()
    {
        subsystems.Clear();
        listeners.Clear();
    }

    public static void Log(string message) => EngineLog.Info($"[Core] :: {message}");

    public static void LogError(string message) => EngineLog.Error($"[Core] :: {message}");
}
