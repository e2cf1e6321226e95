namespace Purlpaws;

/// <summary>Tells whoever waits for the player's answer that the game may go on.</summary>
public sealed class ForceUpdateAwaiter
{
    public bool isDone;
}

/// <summary>
/// Asks for an update: of the program, which can be a must, or of the content, which needs a fresh start.
/// </summary>
public sealed partial class ForceUpdateUI : AnimatedUI, IBackable
{
    bool _acceptInput, _isForceUpdate;

    public required Button crossButton { get; init; }
    public required Button confirmationButton { get; init; }

    /// <summary>A tap beside the panel closes it.</summary>
    public required Button backgroundButton { get; init; }

    public Action? onConfirm, onCancel;
    public ForceUpdateAwaiter? awaiter;

    /// <summary>A popup that is a must can't be closed.</summary>
    public bool CanBack => _acceptInput && !_isForceUpdate;
    public bool CanBackMore => false;

    protected override bool ComesUnasked => true;

    public void Back() => UICrossOnClick();

    /// <param name="args">True for an update that is a must.</param>
    public override void Show(Action? cb = null, params object?[] args)
    {
        _acceptInput = false;
        _isForceUpdate = args is [true, ..];
        crossButton.Node.Active = !_isForceUpdate;
        backgroundButton.Enabled = !_isForceUpdate;
        base.Show(cb + (() => _acceptInput = true), args);
    }

    public void UICrossOnClick()
    {
        if (_acceptInput) onCancel?.Invoke();
    }

    public void UIDownloadOnClick()
    {
        if (_acceptInput) onConfirm?.Invoke();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        crossButton.Clicked += UICrossOnClick;
        backgroundButton.Clicked += UICrossOnClick;
        confirmationButton.Clicked += UIDownloadOnClick;
    }
}
