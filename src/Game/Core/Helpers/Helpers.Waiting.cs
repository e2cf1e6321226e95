using System.Collections;

namespace Purlpaws;

/// <summary>Small things that many subsystems need; cut by topic.</summary>
public static partial class Helpers
{
    /// <summary>A routine that ends when the service is there and, if asked, ready; then it calls the action.</summary>
    public static IEnumerator WaitForSubsystemCor<T>(Func<T, bool>? condition = null, Action<T>? action = null)
        where T : class
    {
        while (!Core.Exists<T>()) yield return null;

        var subsystem = Core.Get<T>()!;
        while (condition != null && !condition(subsystem)) yield return null;

        if (action != null && Core.Get<T>() is { } current) action(current);
    }

    /// <summary>Calls the action when the service is there; never, if the waiting component ends before.</summary>
    public static void WaitForSubsystem<T>(this Component mb, Action<T> action) where T : class =>
        mb.StartRoutine(WaitForSubsystemCor(null, action));

    /// <summary>Calls the action when the service is there and ready.</summary>
    public static void WaitForSubsystem<T>(this Component mb, Func<T, bool> condition, Action<T>? action)
        where T : class =>
        mb.StartRoutine(WaitForSubsystemCor(condition, action));

    /// <summary>Calls the action when the condition holds; it is tested at once, then once a frame.</summary>
    public static void WaitFor(this Component mb, Func<bool> condition, Action cb) =>
        mb.StartRoutine(WaitForCor(condition, cb));

    public static IEnumerator WaitForCor(Func<bool> condition, Action? cb = null)
    {
        while (!condition()) yield return null;
        cb?.Invoke();
    }

    /// <summary>Calls the action after some game time.</summary>
    public static void WaitForSeconds(this Component mb, float seconds, Action cb) =>
        mb.StartRoutine(WaitForSecondsCor(seconds, cb));

    public static IEnumerator WaitForSecondsCor(float seconds, Action? cb = null)
    {
        yield return Wait.Seconds(seconds);
        cb?.Invoke();
    }

    /// <summary>A task that ends when the condition holds; it is tested at once, then once a frame.</summary>
    public static Task WaitFor(Func<bool> func, CancellationToken token = default) => Tasks.Until(func, token);

    /// <summary>Waits as long as the condition holds, but not much longer than the limit.</summary>
    /// <returns>How many milliseconds that took.</returns>
    public static async Task<int> WaitWhileTrueOrTimeout(Func<bool> op, int TIMEOUT, CancellationToken cancellation)
    {
        double start = Time.Real;
        await Tasks.Until(() => !op() || Waited() >= TIMEOUT, cancellation);
        return Waited();

        int Waited() => (int)Math.Round((Time.Real - start) * 1000);
    }
}
