using System.Collections;

namespace Purlpaws;

/// <summary>Runs one routine at a time: a new one stops the last.</summary>
public class SingleCoroutineBehaviour : Component
{
    Routine? current;

    /// <summary>Raised after a routine was started.</summary>
    public event Action? onStart;

    /// <summary>Raised at every stop, also when nothing ran, but not when a routine ends by itself.</summary>
    public event Action? onStop;

    public void Run(IEnumerator routine)
    {
        if (!Node.ActiveInHierarchy) return;
        StopCoroutine();
        current = StartRoutine(routine);
        onStart?.Invoke();
    }

    public void StopCoroutine()
    {
        if (!Node.ActiveInHierarchy) return;
        current?.Stop();
        current = null;
        onStop?.Invoke();
    }
}
