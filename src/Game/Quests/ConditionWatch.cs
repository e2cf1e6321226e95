namespace Purlpaws;

/// <summary>Runs one of a quest's five lists of conditions, and listens to it.</summary>
sealed class ConditionWatch(Action<ICondition> onComplete, Action<ICondition>? onUpdate = null)
{
    /// <summary>The watched conditions; null while the watch is not started.</summary>
    IReadOnlyList<ICondition>? started;

    /// <summary>
    /// Starts the conditions. Events that they raise while starting are not heard, so the caller checks the list
    /// afterwards.
    /// </summary>
    /// <returns>False if it runs already, or there is no list.</returns>
    public bool Start(IReadOnlyList<ICondition>? conditions)
    {
        if (started != null) return false;
        started = conditions ?? [];
        foreach (var condition in started)
        {
            condition.Start();
            condition.onComplete += onComplete;
            condition.onUpdate += onUpdate;
        }
        return conditions != null;
    }

    public void Stop(bool ignoreReset = false)
    {
        if (started is not { } conditions) return;
        started = null;
        foreach (var condition in conditions)
        {
            condition.Stop(ignoreReset);
            Detach(condition);
        }
    }

    /// <summary>Stops listening to the conditions, which run on.</summary>
    public void Detach()
    {
        foreach (var condition in started ?? []) Detach(condition);
    }

    /// <summary>Stops the conditions, and cannot be started again.</summary>
    public void Kill()
    {
        foreach (var condition in started ?? []) condition.Stop(ignoreReset: false);
    }

    void Detach(ICondition condition)
    {
        condition.onComplete -= onComplete;
        condition.onUpdate -= onUpdate;
    }
}
