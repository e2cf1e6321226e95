/*
 * Decides when the download popup is shown, what it reports and when it is hidden. After the login
 * a first check runs unless the platform's UI is visible, and from then on each change of that
 * visibility runs HandleDownloadUiVisibility again. That method prefers the error state, then the
 * catalog update, then the download groups, and hands ui a function that yields the progress.
 */
namespace Purlpaws.DLC;

// The login that downloads wait for, and the popup, which gives way while the platform's overlay covers the screen.
public sealed partial class Resolver
{
    public bool IsLoggedIn => Core.GetOrDefault<OrvantaController>() is { IsLoggedIn: true };

    Task WaitForOrvantaLogin(CancellationToken token) => Helpers.WaitFor(() => IsLoggedIn, token);

    async Task StartWaitingForOrvantaLoginAndCheckDownloadUi(CancellationToken token)
    {
        await WaitForOrvantaLogin(token);
        // Looked up afresh, because the controller may have gone while the login was awaited.
        if (Core.GetOrDefault<OrvantaController>() is not { } platform) return;
        if (!platform.UiVisible) HandleDownloadUiVisibility(canBeVisible: true).Forget();
        OrvantaUiVisibilityChangeSubscription(subscribe: true);
    }

    void OrvantaUiVisibilityChangeSubscription(bool subscribe)
    {
        if (Core.GetOrDefault<OrvantaController>() is not { } platform) return;
        // Taken off first, so that subscribing twice still leaves one handler; removing an absent
        // one does nothing.
        platform.OnUiVisibilityChange -= OnOverlayChange;
        if (subscribe) platform.OnUiVisibilityChange += OnOverlayChange;
    }

    void OnOverlayChange(bool isVisible) => HandleDownloadUiVisibility(canBeVisible: !isVisible).Forget();

    async Task HandleDownloadUiVisibility(bool canBeVisible)
    {
        if (!canBeVisible) ui.TryHide();
        // No download is running then, and a bar would hide the retry button.
        else if (_retryRequested) ui.SetDownLoadingUiError();
        else if (!await TryShowDownloadingUiForUpdateGroup(DestroyToken))
            await TryShowDownloadingUiForDownloadGroupsWithUi(DestroyToken);
    }

    async Task<bool> TryShowDownloadingUiForUpdateGroup(CancellationToken token)
    {
        // A missing handle fails the pattern as a finished one does, and the caller turns to the
        // groups.
        if (_updateHandle is not { IsDone: false }) return false;
        await ui.Show(ControlDownloadUpdateUi, token);
        return true;
    }

    async Task<bool> TryShowDownloadingUiForDownloadGroupsWithUi(CancellationToken token)
    {
        if (_downloadGroupsWithUi.Count == 0) return false;
        await ui.Show(ControlDownloadUiForMultipleGroups, token);
        return true;
    }

    float ControlDownloadUpdateUi() => _updateHandle is { IsValid: true } update ? update.Fraction : 0;

    /// <summary>
    /// Average throws on an empty list, hence the 0. Groups count alike whatever their size: 20 and
    /// 60 give 40.
    /// </summary>
    float ControlDownloadUiForMultipleGroups() => _downloadGroupsWithUi.Count == 0 ? 0
        : _downloadGroupsWithUi.Average(static group => group.GetLoadingProgressPercent());
}
