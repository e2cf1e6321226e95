namespace Purlpaws;

/// <summary>There is no way into the network. Closing it and trying again is up to whoever shows it.</summary>
public sealed class NoConnectionPopup : AnimatedUIBackable
{
    public required KitButton retryButton { get; init; }
    public required Button closeButton { get; init; }

    public event Action? onRetryClick;
    public event Action? onCloseClick;

    public override void Back() => onCloseClick.SafeInvoke();

    /// <summary>After a second try has failed as well, the button says why.</summary>
    public void SetRetry()
    {
        var caption = retryButton.Caption.Node.Get<LocalizedText>()!;
        caption.localizationKey = "UI/noConnection";
        caption.Refresh();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        retryButton.Clicked += () => onRetryClick.SafeInvoke();
        closeButton.Clicked += Back;
    }
}
