namespace Purlpaws;

public sealed partial class UIManager
{
    /// <summary>The front is the latest; only it is asked.</summary>
    readonly LinkedList<IBackable> _backablePool = new();

    IBackable? lastAsked;
    double lastBack = double.NegativeInfinity;

    /// <summary>Whom the back key is meant for. A second press right after the first can't be for somebody else.</summary>
    internal IBackable? KeyHolder =>
        FrontHandler() is var handler && handler != lastAsked && DoublePress.IsSecond(lastBack) ? null : handler;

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
            return;
        }
        if (KeyHolder is not { } handler) return;
        (lastAsked, lastBack) = (handler, Time.Unscaled);
        if (!CanLeave(handler)) return;
        if (!handler.CanBackMore) _backablePool.Remove(handler);
        handler.Back();
    }

    /// <summary>
    /// Whoever has the finger has the key: nothing behind the topmost <see cref="Cover"/> is asked. Passes over views
    /// that are switched off, and forgets those that went with their scene.
    /// </summary>
    IBackable? FrontHandler()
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
