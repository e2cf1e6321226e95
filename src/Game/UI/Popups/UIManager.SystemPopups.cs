namespace Purlpaws;

/// <summary>
/// Popups about the game's own state. Others can ask whether one is there.
/// </summary>
public sealed partial class UIManager
{
    BaseUI? _systemPopup;

    public bool IsShowingSystemPopup => _systemPopup.IsAlive();

    /// <returns>The new popup, not shown yet.</returns>
    public NoConnectionPopup? ShowNoConnectionPopup(Action? retryOnclick = null, Action? closeOnClick = null)
    {
        var popup = CreateSystemPopup<NoConnectionPopup>(Footprint.NoConnectionPopup);
        if (popup == null) return null;
        popup.onRetryClick += retryOnclick;
        popup.onCloseClick += closeOnClick;
        return popup;
    }

    public ProtocolMismatchPopup? ShowProtocolMismatchPopup()
    {
        var popup = CreateSystemPopup<ProtocolMismatchPopup>(Footprint.ProtocolMismatchPopup);
        // Lessons and news wait for it.
        if (popup != null) ShowPopup(popup);
        return popup;
    }

    T? CreateSystemPopup<T>(string template) where T : BaseUI
    {
        var popup = Helpers.CreateInstance<T>(template);
        if (popup == null) return null;
        popup.OnBeforeShow += () => _systemPopup = popup;
        popup.OnAfterHide += () =>
        {
            if (_systemPopup == popup) _systemPopup = null;
        };
        return popup;
    }
}
