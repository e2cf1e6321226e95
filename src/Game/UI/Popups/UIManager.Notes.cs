namespace Purlpaws;

// Small views that come at once, past the queue of popups.
public sealed partial class UIManager
{
    LogEventDebugUI? _uiLogEventDebug;

    /// <returns>The tooltip, shown; the caller fills and places it.</returns>
    public TooltipUI? InstantiateTooltip(bool withAnim = false, Action? cb = null, string? tooltipPath = null)
    {
        var tooltip = Helpers.CreateInstance<TooltipUI>(tooltipPath ?? Footprint.Tooltip);
        tooltip?.Show(null, withAnim);
        return tooltip;
    }

    public void ShowInfoPopup(
        string permissionText, string confirmButtonText, bool showConfirm, Action? confirmOnClick)
    {
        if (Helpers.CreateInstance<InfoDialogUI>(Footprint.InfoDialogPopup) is not { } dialog) return;
        var values = new BindParams()
            .Add("txt-info", permissionText).Add("btn-confirm-active", showConfirm)
            .Add("btn-info-field", dialog.Hide).Add("btn-closeCross", dialog.Hide);
        if (showConfirm)
        {
            values.Add("txt-confirmButton", confirmButtonText).Add("btn-confirm", () =>
            {
                dialog.Hide();
                confirmOnClick.SafeInvoke();
            });
        }
        dialog.Show(values, showBg: true);
    }

    /// <summary>Shows an analytics event, in the window that is open or in a new one.</summary>
    /// <returns>The window, for a caller that waits for its closing.</returns>
    public LogEventDebugUI? ShowLogEventUI(BindParams data)
    {
        _uiLogEventDebug = _uiLogEventDebug.Alive() ?? Helpers.CreateInstance<LogEventDebugUI>(Footprint.LogEventUI);
        if (_uiLogEventDebug is not { } window) return null;
        window.onClose -= UIEventLogCloseOnClick;
        window.onClose += UIEventLogCloseOnClick;
        window.FillData(data);
        window.Activate();
        return window;
    }

    public void UIEventLogCloseOnClick()
    {
        _uiLogEventDebug?.onClose -= UIEventLogCloseOnClick;
        _uiLogEventDebug.Alive()?.HideAndDestroy();
        _uiLogEventDebug = null;
    }
}
