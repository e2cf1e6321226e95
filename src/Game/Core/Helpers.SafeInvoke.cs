namespace Purlpaws;

public static partial class Helpers
{
    /// <summary>Calls every subscriber; one that fails is logged and doesn't keep the others from their call.</summary>
    public static void SafeInvoke(this Action? a)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(a))
        {
            try
            {
                subscriber();
            }
            catch (Exception error)
            {
                LogSkipped(subscriber, error);
            }
        }
    }

    public static void SafeInvoke<T>(this Action<T>? a, T arg)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(a))
        {
            try
            {
                subscriber(arg);
            }
            catch (Exception error)
            {
                LogSkipped(subscriber, error);
            }
        }
    }

    public static void SafeInvoke<T1, T2>(this Action<T1, T2>? a, T1 arg1, T2 arg2)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(a))
        {
            try
            {
                subscriber(arg1, arg2);
            }
            catch (Exception error)
            {
                LogSkipped(subscriber, error);
            }
        }
    }

    public static void SafeInvoke<T1, T2, T3>(this Action<T1, T2, T3>? a, T1 arg1, T2 arg2, T3 arg3)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(a))
        {
            try
            {
                subscriber(arg1, arg2, arg3);
            }
            catch (Exception error)
            {
                LogSkipped(subscriber, error);
            }
        }
    }

    static void LogSkipped(Delegate subscriber, Exception error) => GameLogger.Error(
        "Error while invoking [{0}.{1}]. Skip invocation. \nError:\n{2}\n{3}",
        subscriber.Target, subscriber.Method, error.Message, error.StackTrace);
}
