namespace Purlpaws;

public sealed partial class UIManager
{
    /// <summary>The front is the latest; only it is asked.</summary>
    readonly LinkedList<IBackable> _backablePool = new();

    // Whom the last press met, and since when they have been in front or have taken a step, as far as presses tell.
    IBackable? met;
    double metSince = double.NegativeInfinity, lastPress = double.NegativeInfinity;

    /// <summary>When a <see cref="Cover"/> went last: nothing behind it could be read before.</summary>
    internal double UncoveredSince { get; set; } = double.NegativeInfinity;

    /// <summary>Whom a press now is meant for.</summary>
    internal IBackable? KeyHolder => FrontHandler() is { } handler && IsMeantFor(handler) ? handler : null;

    /// <summary>From now on the back key comes here first.</summary>
    public void RegisterBackable(IBackable handler)
    {
        _backablePool.Remove(handler);
        _backablePool.AddFirst(handler);
    }

    public void UnRegisterBackable(IBackable handler) => _backablePool.Remove(handler);

    /// <summary>No popup, lesson or other view lies over it.</summary>
    public bool IsInFront(IBackable view) => FrontHandler() == view;

    void AnswerBackKey()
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
    /// Whoever has the finger has the key: nothing behind the topmost <see cref="Cover"/> is asked. Passes over views
    /// that are switched off, and forgets those that went with their scene.
    /// </summary>
    internal IBackable? FrontHandler()
    {
        var cover = Cover.Topmost;
        if (TutorialController.IsAnyTutorialShowing && cover is not { IsOverLessons: true }) return null;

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
