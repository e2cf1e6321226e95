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

    /// <summary>Calls the action now if the service is there, also from a component that is switched off;
    /// else when it comes.</summary>
    public static void WaitForSubsystemImmediate<T>(this Component mb, Action<T> action) where T : class
    {
        if (Core.GetOrDefault<T>() is { } subsystem) action(subsystem);
        else mb.WaitForSubsystem(action);
    }

    /// <summary>Calls the action when the condition holds; it is tested at once, then once a frame.</summary>
    public static void WaitFor(this Component mb, Func<bool> condition, Action cb) =>
        mb.StartRoutine(WaitForCor(condition, cb));

    public static IEnumerator WaitForCor(Func<bool> condition, Action? cb = null)
    {
        while (!condition()) yield return null;
        cb?.Invoke();
    }

    /// <summary>Goes on with another routine when the condition holds.</summary>
    public static IEnumerator WaitForCor(Func<bool> condition, Func<IEnumerator> cb)
    {
        yield return WaitForCor(condition);
        yield return cb();
    }

    /// <summary>Calls the action after some game time.</summary>
    public static void WaitForSeconds(this Component mb, float seconds, Action cb) =>
        mb.StartRoutine(WaitForSecondsCor(seconds, cb));

    public static IEnumerator WaitForSecondsCor(float seconds, Action? cb = null)
    {
        yield return Wait.Seconds(seconds);
        cb?.Invoke();
    }

    /// <summary>A routine that ends when the player touches the screen, wherever.</summary>
    public static IEnumerator WaitForTap() => WaitForCor(static () => Input.Held);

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

    /// <summary>A routine that does something with the elements of a list, one a frame.</summary>
    public static IEnumerator MapCor<T>(this IReadOnlyList<T> list, Action<T> action)
    {
        for (int i = 0, count = list.Count; i < count; i++)
        {
            action(list[i]);
            yield return null;
        }
    }

    /// <summary>
    /// A routine that does something with the elements of a list, with a pause of game time after each; with a delay of
    /// 0, all in a single frame.
    /// </summary>
    public static IEnumerator MapCor<T>(this IReadOnlyList<T> list, Action<T> action, float delay) =>
        list.MapCor(element =>
        {
            action(element);
            return true;
        }, delay);

    /// <summary>
    /// A routine that does something with the elements of a list, and pauses after those for which the function returns
    /// true.
    /// </summary>
    public static IEnumerator MapCor<T>(this IReadOnlyList<T> list, Func<T, bool> f, float delay)
    {
        for (int i = 0, count = list.Count; i < count; i++)
            if (f(list[i]) && delay > 0) yield return Wait.Seconds(delay);
    }

    /// <summary>Runs a routine for each element, one after the other.</summary>
    public static IEnumerator MapCor<T>(this IReadOnlyList<T> list, Func<T, IEnumerator> f)
    {
        for (int i = 0; i < list.Count; i++) yield return f(list[i]);
    }
}
