namespace Purlpaws;

public sealed partial class UIManager
{
    /// <summary>The front is the latest; only it is asked.</summary>
    readonly LinkedList<IBackable> _backablePool = new();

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
        if (TutorialController.IsAnyTutorialShowing || FrontHandler() is not { CanBack: true } handler) return;
        if (!handler.CanBackMore) _backablePool.Remove(handler);
        handler.Back();
    }

    /// <summary>Passes over views that are switched off, and forgets those that went with their scene.</summary>
    IBackable? FrontHandler()
    {
        for (var entry = _backablePool.First; entry != null;)
        {
            var next = entry.Next;
            if (!entry.Value.IsAlive()) _backablePool.Remove(entry);
            else if (entry.Value is not Component { IsActive: false }) return entry.Value;
            entry = next;
        }
        return null;
    }
}
