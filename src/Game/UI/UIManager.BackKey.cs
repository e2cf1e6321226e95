namespace Purlpaws;

public sealed partial class UIManager
{
    /// <summary>The front is the latest; only it is asked.</summary>
    readonly LinkedList<IBackable> _backablePool = new();

    public void RegisterBackable(IBackable handler) => _backablePool.AddFirst(handler);

    public void UnRegisterBackable(IBackable handler) => _backablePool.Remove(handler);

    void AnswerBackKey()
    {
        if (!Input.Back) return;
        if (!UIEvents.Enabled)
        {
            EngineLog.Info("Currently input is disabled");
            return;
        }
        if (TutorialController.IsAnyTutorialShowing) return;
        DropLostHandlers();
        if (_backablePool.First?.Value is not { CanBack: true } handler) return;
        if (!handler.CanBackMore) _backablePool.RemoveFirst();
        handler.Back();
    }

    /// <summary>Views that went with their scene can't take the key any more.</summary>
    void DropLostHandlers()
    {
        while (_backablePool.First is { Value: Component view } && !view.IsAlive()) _backablePool.RemoveFirst();
    }
}
