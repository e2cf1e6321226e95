using System.Collections.Concurrent;
using System.Text.Json;

namespace Orvanta;

/// <summary>The envelope of an event that the platform pushes; its message is a JSON text of its own.</summary>
public sealed record OrvantaEvent(string? eventId, string? eventMsg);

/// <summary>An API that takes events on the platform's threads and hands them to the game on the main thread.</summary>
public abstract class QueuedApi
{
    readonly ConcurrentQueue<OrvantaEvent> eventQueue = new();

    /// <summary>Called once a frame.</summary>
    public void Tick()
    {
        while (eventQueue.TryDequeue(out var pushed))
        {
            // A newer platform may know more events than we do; they must not hold up the ones behind them.
            if (!Dispatch(pushed)) EngineLog.Warning($"{GetType().Name} knows no event '{pushed.eventId}'");
        }
    }

    /// <returns>Whether the event is a known one.</returns>
    protected abstract bool Dispatch(OrvantaEvent pushed);

    protected void Enqueue(OrvantaEvent? pushed)
    {
        if (pushed != null) eventQueue.Enqueue(pushed);
    }

    /// <summary>Logs an event under its name, and raises it if its message could be read.</summary>
    protected static void Emit<T>(string logName, Action<T>? subscribers, T? content) where T : class
    {
        OvLog.Log($"{logName} {content}");
        if (content != null) subscribers?.Invoke(content);
    }

    /// <summary>
    /// Reads a JSON text. Null for an empty text, and with a message in the log for one of another shape.
    /// </summary>
    internal static T? Read<T>(string? json) where T : class => TryRead(json, out T? content) ? content : null;

    internal static bool TryRead<T>(string? json, out T? content) where T : class
    {
        content = null;
        if (string.IsNullOrEmpty(json)) return false;
        try
        {
            content = JsonSerializer.Deserialize<T>(json);
            return true;
        }
        catch (JsonException error)
        {
            OvLog.Log("Failed to parse eventMsg: " + error.Message);
            return false;
        }
    }
}

/// <summary>Answers that wait for the main thread; they are given before the APIs' events.</summary>
public static class ResponseManager
{
    public static ConcurrentQueue<ResponseDispatcher> responseQueue { get; private set; } = new();

    public static void StaticInit() => responseQueue = new ConcurrentQueue<ResponseDispatcher>();

    public static void DispatchResponseOnUiThread()
    {
        while (responseQueue.TryDequeue(out var response)) response.DispatchResponse();
    }
}

public sealed class ResponseDispatcher(Action? action)
{
    public void DispatchResponse() => action?.Invoke();
}

/// <summary>Remembers which thread started the SDK.</summary>
public static class MainThreadContext
{
    static int? _mainThreadId;

    public static SynchronizationContext? Context { get; set; }

    public static void EnsureInitialized()
    {
        if (_mainThreadId != null) return;
        _mainThreadId = Environment.CurrentManagedThreadId;
        Context = SynchronizationContext.Current;
    }
}
