namespace Purlpaws;

/// <summary>Brings the back key to the view in front.</summary>
sealed class BackKey
{
    /// <summary>The handlers, the latest first. <see cref="FrontHandler"/> chooses the one that gets the key.</summary>
    readonly LinkedList<IBackable> _backablePool = new();

    // The handler that the last press of the back key met, and since when it has been in front or has taken a step, as
    // far as presses tell.
    IBackable? met;
    double metSince = double.NegativeInfinity, lastPress = double.NegativeInfinity;

    /// <summary>The handler that a press is meant for now; null if the player can't have meant any.</summary>
    public IBackable? Holder => FrontHandler() is { } handler && IsMeantFor(handler) ? handler : null;

    /// <summary>Registers a handler, which gets the key before all earlier ones.</summary>
    public void Register(IBackable handler)
    {
        _backablePool.Remove(handler);
        _backablePool.AddFirst(handler);
    }

    public void Unregister(IBackable handler) => _backablePool.Remove(handler);

    public void Answer()
    {
        if (!Input.Back) return;
        if (!UIEvents.Enabled || Core.GetOrDefault<SceneManager>() is { IsInTransition: true })
        {
            EngineLog.Info("Currently input is disabled");
            return;
        }
        if (TextInput.Focused is { } field)
        {
            field.GiveUp();
            (met, lastPress) = (null, Time.Unscaled);
            return;
        }
        var handler = FrontHandler();
        bool isMeant = IsMeantFor(handler);
        if (handler != met) (met, metSince) = (handler, isMeant ? double.NegativeInfinity : Time.Unscaled);
        lastPress = Time.Unscaled;
        if (!isMeant || handler == null || !CanLeave(handler)) return;
        metSince = Time.Unscaled;
        if (!handler.CanBackMore) _backablePool.Remove(handler);
        handler.Back();
    }

    /// <summary>
    /// However often somebody presses in a hurry, each step back is one that they could see: what has only just come to
    /// the front, or has just taken a step, doesn't answer yet.
    /// </summary>
    bool IsMeantFor(IBackable? handler) => !DoublePress.IsSecond(handler == met ? metSince : lastPress);

    /// <summary>
    /// The handler that gets the back key. Nothing behind the topmost <see cref="Cover"/> is asked, as the finger can't
    /// reach it either. Skips views that are switched off, and forgets those that were destroyed with their scene.
    /// </summary>
    public IBackable? FrontHandler()
    {
        var cover = Cover.Topmost;
        if (ILesson.IsAnyShown && cover is not { IsOverLessons: true }) return null;

        for (var entry = _backablePool.First; entry != null;)
        {
            var next = entry.Next;
            if (!entry.Value.IsAlive()) _backablePool.Remove(entry);
            else if (entry.Value is not Component { IsActive: false } && cover?.IsBehind(entry.Value) != false)
                return cover is { IsLast: true } ? null : entry.Value;
            entry = next;
        }
        return cover?.View;
    }

    /// <summary>The key does what a view's cross does, so neither works while the view is still coming.</summary>
    static bool CanLeave(IBackable handler) => handler.CanBack && handler is not AnimatedUI { IsComing: true }
        && (handler as Component)?.Node.GetBelow<WayOut>() is not { CanBePressed: false };
}
