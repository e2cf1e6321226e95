namespace Purlpaws;

/// <summary>
/// Says what went wrong on the way to a server. With a second try on offer the player can take it or leave it.
/// </summary>
public sealed class NetworkErrorPopup : AnimatedUIBackable
{
    Action? _onCancel;

    public required Image Picture { get; init; }
    public required LocalizedText text { get; init; }
    public required Button okButton { get; init; }
    public required Button cancelButton { get; init; }
    public required Button retryButton { get; init; }

    /// <summary>Others whose request failed meanwhile join the one popup with their own second try.</summary>
    public event Action? OnRetry;

    /// <summary>A choice isn't left to the back key: declining may end the game.</summary>
    public override bool CanBack => okButton.Node.Active;

    /// <returns>Null only if its template is missing; then the answer is a no.</returns>
    public static NetworkErrorPopup? CreateAndShow(
        NetworkErrorType error, Action? onCancel = null, Action? onRetry = null)
    {
        var popup = Helpers.CreateInstance<NetworkErrorPopup>(Footprint.NetworkErrorPopup);
        if (popup == null)
        {
            onCancel.SafeInvoke();
            return null;
        }
        popup.Init(error, onCancel, onRetry);
        popup.Show();
        return popup;
    }

    public override void Back() => HideAndDestroy(_onCancel);

    public void Init(NetworkErrorType error, Action? onCancel, Action? onRetry)
    {
        _onCancel = onCancel;
        OnRetry += onRetry;
        okButton.Node.Active = onRetry == null;
        cancelButton.Node.Active = retryButton.Node.Active = onRetry != null;
        string matter = error switch
        {
            NetworkErrorType.NoConnection => "no_connection",
            // The game's own backend is a folder, and has no server that somebody will mend.
            NetworkErrorType.Server when LocalBackend.Serves(BackendHelper.GetTovariURL()) => "unknown",
            NetworkErrorType.Server => "server",
            NetworkErrorType.Unknown => "unknown",
            _ => throw new ArgumentOutOfRangeException(nameof(error), error, null),
        };
        Picture.Sprite = Art.Get($"ui/picture_{matter}");
        text.localizationKey = $"network/{matter}";
        text.Refresh();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        okButton.Clicked += Back;
        cancelButton.Clicked += Back;
        retryButton.Clicked += () => HideAndDestroy(() => OnRetry.SafeInvoke());
    }
}

public static class NetworkPopupExtentionsHelper
{
    /// <summary>The message to show for a request that has failed.</summary>
    public static NetworkErrorType ToNeworkErrorType(this IRequest request) =>
        request.error?.type == RequestErrorType.Timeout ? NetworkErrorType.NoConnection
        : request.responseCode is >= 500 and < 600 ? NetworkErrorType.Server
        : NetworkErrorType.Unknown;
}
