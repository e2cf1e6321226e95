namespace Purlpaws.Engine;

/// <summary>Runs game code so that an error in it is logged and the frame goes on.</summary>
static class Guard
{
    public static void Run<T>(T target, Action<T> call) where T : notnull
    {
        try
        {
            call(target);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, target);
        }
    }

    /// <summary>Calls the subscribers one by one, so that one that fails takes nothing from the others.</summary>
    public static void Tell(Action? subscribers)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(subscribers)) Run(subscriber);
    }

    /// <inheritdoc cref="Tell(Action)"/>
    public static void Tell<T>(Action<T>? subscribers, T value)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(subscribers))
            Run((Call: subscriber, Value: value), static it => it.Call(it.Value));
    }

    public static void Run(Action? call, object? source = null)
    {
        if (call == null) return;
        try
        {
            call();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, source ?? call.Target);
        }
    }
}
