namespace Purlpaws;

/// <summary>There is no way into the network. Closing it and trying again is up to whoever shows it.</summary>
public sealed class NoConnectionPopup : AnimatedUIBackable
{
    public required TextProxy Message { get; init; }
    public required KitButton retryButton { get; init; }
    public required Button closeButton { get; init; }

    public event Action? onRetryClick;
    public event Action? onCloseClick;

    public override void Back() => onCloseClick.SafeInvoke();

    /// <summary>A second try has failed as well.</summary>
    public void SetRetry()
    {
        Message.Say("network/still_no_connection");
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
