using System.Collections;

namespace Sorrel.Utils;

public static partial class Utils
{
    /// <summary>A routine that ends once the condition has held for so long without a break, or the token
    /// fires.</summary>
    public static IEnumerator WaitFor(Func<bool> action, float delay, CancellationToken ct = default)
    {
        for (float held = 0; held <= delay && !ct.IsCancellationRequested;)
        {
            held = action() ? held + Time.Delta : 0;
            yield return null;
        }
    }

    /// <summary>
    /// A routine that ends once the condition has held for one frame more than <paramref name="frames"/>, or the token
    /// fires.
    /// </summary>
    public static IEnumerator WaitFor(Func<bool> action, int frames, CancellationToken ct = default) =>
        WaitFor(action, frames, callback: null, ct);

    /// <param name="callback">Called at the end, however it comes.</param>
    public static IEnumerator WaitFor(Func<bool> action, int frames, Action? callback, CancellationToken ct = default)
    {
        for (int held = 0; held <= frames && !ct.IsCancellationRequested;)
        {
            held = action() ? held + 1 : 0;
            yield return null;
        }
        callback?.Invoke();
    }
}
