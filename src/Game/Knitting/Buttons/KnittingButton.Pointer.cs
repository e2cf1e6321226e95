namespace Purlpaws;

// A click chooses the yarn. A drag turns the wheel until it has gone far enough upwards; then the spool is a brush.
public sealed partial class KnittingButton
    : IPointerEnter, IPointerExit, IPointerClick, IPossibleDrag, IBeginDrag, IDrag, IEndDrag
{
    public const float YDragThreshold = 80;
    const float HoverLift = 14;
    const string SelectSound = "SelectColor";

    ScrollView? _parentScroll;
    Vector2 _initialPosition;
    bool _isDragged, _isDragStarted;

    static KnittingButton() => Statics.OnReset(static () => SelectionChanged = null);

    /// <summary>Raised when <see cref="OnPointerClick"/> has selected another yarn.</summary>
    public static event Action<KnittingButton>? SelectionChanged;

    /// <summary>Called when a drag has turned this spool into the brush.</summary>
    public Action<KnittingButton>? onStartDrag { get; set; }

    public Action<KnittingButton>? onReturnButton { get; set; }

    /// <summary>Whether the player can knit with this yarn.</summary>
    public bool interactable { get; set; } = true;

    /// <summary>Switched off, the button only lets a drag turn the wheel.</summary>
    public bool isEnabledInput { get; set; } = true;

    /// <summary>The distance from the pointer to the brush's spool, and to the point that it colours.</summary>
    public Vector2 viewOffset { get; set; }
    public Vector2 pointerOffset { get; set; }

    static Knitting? Table => Core.GetOrDefault<Knitting>();

    bool CanKnit => isEnabledInput && interactable && Table is { AllowKnitting: true };

    public void OnPointerEnter(PointerEvent pointer) => Hover(HoverLift);
    public void OnPointerExit(PointerEvent pointer) => Hover(0);

    public void OnPointerClick(PointerEvent? pointer)
    {
        if (!isEnabledInput) return;
        if (!_isDragStarted && !_isDragged && CanKnit && _knittingCommand != null)
        {
            Knitting.Trace(nameof(OnPointerClick));
            AudioAssistant.Shot(SelectSound);
            if (_knittingCommand != KnittingCommandHolder.CurrentCommand)
            {
                Choose(_knittingCommand);
                // Not when the spool comes back from the garment, or is chosen for the player.
                if (pointer != null) Table?.OfferYarn();
            }
        }
        _isDragged = false;
    }

    /// <summary>A press catches a turning wheel, or the spool would slide away from under the pointer.</summary>
    public void OnPossibleDrag(PointerEvent pointer) => Node.GetAbove<ScrollView>()?.OnPossibleDrag(pointer);

    public void OnBeginDrag(PointerEvent pointer)
    {
        _parentScroll = null;
        if (isEnabledInput && Table is { } table)
        {
            if (!table.AllowScrolling || !interactable) return;
            if (table.CanDragKnitButton(this))
                (_isDragStarted, _isDragged, _initialPosition) = (false, true, pointer.PressPosition);
        }
        _parentScroll = Node.GetAbove<ScrollView>();
        _parentScroll?.OnBeginDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (isEnabledInput && Table is { AllowScrolling: false }) return;
        if (!_isDragStarted) _parentScroll?.OnDrag(pointer);
        if (!CanKnit || Table is not { } table || !table.CanDragKnitButton(this)) return;
        if (!_isDragStarted && _isDragged && pointer.Position.Y - _initialPosition.Y > YDragThreshold)
            BecomeBrush(table, pointer);
        if (!_isDragStarted) return;
        Node.Position = table.GetTouchRay();
        table.PreviewKnitting(pointer.Position, pointerOffset);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        _isDragged = false;
        if (_isDragStarted) PutDown(pointer.Position).Forget();
        else _parentScroll?.OnEndDrag(pointer);
    }

    public void ReturnButton()
    {
        onReturnButton?.Invoke(this);
        OnPointerClick(null);
    }

    void Hover(float lift)
    {
        if (CanKnit && !_isDragStarted) View.viewRoot.MoveLocalYTo(lift, Theme.Motion.Quick);
    }

    void Choose(IKnittingCommand command)
    {
        Table?.ResetKnitting();
        SelectionChanged?.Invoke(this);
        SelectAnim();
        Table?.InitKnittingCommand(command);
    }

    void BecomeBrush(Knitting table, PointerEvent pointer)
    {
        if (_knittingCommand == null) return;
        Knitting.Trace(nameof(OnBeginDrag));
        _isDragStarted = true;
        // The wheel would otherwise wait for the end of this drag for ever, and a turning one could reuse this button.
        _parentScroll?.OnEndDrag(pointer);
        _parentScroll?.Stop();
        table.ResetKnitting();
        table.InitKnittingCommand(_knittingCommand);
        table.SetCurrentKnitButton(this);
        Tweens.Kill(View.viewRoot);
        (View.viewRoot.LocalPosition, View.viewRoot.LocalScale) = (viewOffset, Vector2.One);
        onStartDrag?.Invoke(this);
    }

    /// <summary>Returns the spool to the wheel, whatever has happened during the drag.</summary>
    async Task PutDown(Vector2 screenPoint)
    {
        Knitting.Trace(nameof(OnEndDrag));
        _isDragStarted = false;
        var table = Table;
        try
        {
            if (CanKnit && !Input.IsPressLost && table != null)
                await table.TryApplyKnitting(screenPoint, pointerOffset);
            else table?.RollBackKnitting();
        }
        finally
        {
            table?.ReleaseKnitButton(this);
            if (this.IsAlive())
            {
                ReturnButton();
                SelectAnim();
            }
        }
    }
}
