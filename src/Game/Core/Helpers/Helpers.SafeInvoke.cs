namespace Purlpaws;

// Calls every subscriber; one that fails is logged and doesn't keep the others from their call.
public static partial class Helpers
{
    public static void SafeInvoke(this Action? a) => InvokeEach(a, 0, static (call, _) => call());

    public static void SafeInvoke<T>(this Action<T>? a, T arg) => InvokeEach(a, arg, static (call, arg) => call(arg));

    public static void SafeInvoke<T1, T2>(this Action<T1, T2>? a, T1 arg1, T2 arg2) =>
        InvokeEach(a, (arg1, arg2), static (call, args) => call(args.arg1, args.arg2));

    public static void SafeInvoke<T1, T2, T3>(this Action<T1, T2, T3>? a, T1 arg1, T2 arg2, T3 arg3) =>
        InvokeEach(a, (arg1, arg2, arg3), static (call, args) => call(args.arg1, args.arg2, args.arg3));

    public static void SafeInvoke<T1, T2, T3, T4>(this Action<T1, T2, T3, T4>? a, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        InvokeEach(a, (arg1, arg2, arg3, arg4),
            static (call, args) => call(args.arg1, args.arg2, args.arg3, args.arg4));

    static void InvokeEach<TCallback, TArgs>(TCallback? a, TArgs args, Action<TCallback, TArgs> invoke)
        where TCallback : Delegate
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(a))
        {
            try
            {
                invoke(subscriber, args);
            }
            catch (Exception error)
            {
                GameLogger.Error("Error while invoking [{0}.{1}]. Skip invocation. \nError:\n{2}\n{3}",
                    subscriber.Target, subscriber.Method, error.Message, error.StackTrace);
            }
        }
    }
}
