namespace Purlpaws;

/// <summary>
/// One lesson. The <see cref="TutorialController"/> creates and executes it when its quest is active; it takes its own
/// steps, and destroys its object at their end. Whatever it blocks or subscribes to it notes with
/// <see cref="UndoLater"/>, so that nothing stays behind when it is cut short.
/// </summary>
public abstract class BaseTutorialEntry : Component, IBackable, ILesson
{
    readonly Stack<Action> toUndo = new();

    public Action<BaseTutorialEntry>? onTutorialStart, onTutorialComplete;

    public string questGuid { get; set; } = "";

    /// <summary>The lesson's name in the analytics.</summary>
    public string tutorialName { get; set; } = "";

    /// <summary>The lesson blocks nothing at the moment, so the back key works as usual.</summary>
    public bool IsWaiting
    {
        get;
        protected set
        {
            field = value;
            HoldBackKey(IsActive && !value);
        }
    }

    /// <summary>False while the popup with a level's goals is open: the lesson waits behind it.</summary>
    public bool IsShown => !IsWaiting
        && Core.GetOrDefault<SessionAssistant>() is not { currentState: SessionAssistant.State.PopupGame };

    public virtual bool CanBack => false;
    public virtual bool CanBackMore => false;

    public virtual void Back() { }

    public virtual void Execute() => onTutorialStart?.Invoke(this);
    public virtual void Complete() => onTutorialComplete?.Invoke(this);

    public virtual void Execute(Action completed) { }
    public virtual void Complete(Action completed) { }

    /// <summary>Starts the event that the lesson's quest waits for.</summary>
    public virtual void FinishSpecialQuest() => TutorialHelper.CompleteDefault(questGuid);

    protected virtual void OnExecute() { }

    protected override void OnEnable() => HoldBackKey(!IsWaiting);
    protected override void OnDisable() => HoldBackKey(false);
    protected override void OnDestroy() => UndoAll();

    /// <summary>
    /// Notes how to undo something that the lesson has changed. It runs once: at <see cref="UndoAll"/>, or else when
    /// the lesson is destroyed.
    /// </summary>
    protected void UndoLater(Action undo) => toUndo.Push(undo);

    /// <summary>Undoes all that <see cref="UndoLater"/> has noted, the latest first.</summary>
    protected void UndoAll()
    {
        while (toUndo.TryPop(out var undo)) undo.SafeInvoke();
    }

    /// <summary>A new overlay with all its elements hidden. It is destroyed with the lesson at the latest.</summary>
    protected TutorialUI CreateOverlay()
    {
        var overlay = Helpers.CreateInstance<TutorialUI>(Footprint.TutorialUI)!;
        overlay.SetupWithDefaultParams();
        UndoLater(() => overlay.Alive()?.HideAndDestroy());
        return overlay;
    }

    void HoldBackKey(bool holds)
    {
        if (holds) Core.GetOrDefault<UIManager>()?.RegisterBackable(this);
        else Core.GetOrDefault<UIManager>()?.UnRegisterBackable(this);
    }
}
