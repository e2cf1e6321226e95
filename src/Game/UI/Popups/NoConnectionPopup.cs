namespace Purlpaws;

/// <summary>There is no way into the network. Closing it and trying again is up to whoever shows it.</summary>
public sealed partial class NoConnectionPopup : AnimatedUIBackable
{
    public required Button retryButton { get; init; }
    public required Button closeButton { get; init; }

    public event Action? onRetryClick;
    public event Action? onCloseClick;

    public override void Back() => onCloseClick.SafeInvoke();

    protected override void OnCreate()
    {
        base.OnCreate();
        retryButton.Clicked += () => onRetryClick.SafeInvoke();
        closeButton.Clicked += Back;
    }
}
