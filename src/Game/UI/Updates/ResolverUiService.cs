using Purlpaws.TimerHelper;

namespace Purlpaws.DLC;

/// <summary>
/// The resolver's hold on its one <see cref="DownloadingPopup"/>: built when it is first needed, kept across scenes,
/// and shown long enough not to flicker. It can be used again after <see cref="Dispose"/>.
/// </summary>
public sealed class ResolverUiService : IResolverUi
{
    /// <summary>Seconds for which the popup is shown at least, and between two checks whether it may go.</summary>
    public const float MIN_SHOWING_TIME = 0.8f, INTERVAL_UPDATE = 0.2f;

    IntervalTimerHelper? _intervalTimerHelper;
    DownloadingPopup? _downloadingUi;

    /// <summary>Cancels the load of the popup's template; null unless it is being loaded.</summary>
    CancellationTokenSource? _popupLoading;

    double _showTime = Time.Real;

    /// <summary>The popup is in view or on its way there, not on its way out.</summary>
    bool isShown;

    /// <summary>Shows the bar, and takes back a hide that is pending.</summary>
    /// <param name="progress">From 0 to 1; asked in every frame.</param>
    public async Task Show(Func<float>? progress, CancellationToken token)
    {
        // Before the load, which a pending hide would cancel.
        _intervalTimerHelper?.Stop();
        if (!_downloadingUi.IsAlive())
        {
            if (await SpawnDownloadingUi(token) is not { } spawned) return;
            (_downloadingUi, isShown) = (spawned, false);
            spawned.Node.KeepAcrossScenes();
        }
        Activate(_downloadingUi);
        _downloadingUi.ControllingMethod = progress;
        _downloadingUi.SetupDownloading(isRandomHint: false);
        _showTime = Time.Real;
    }

    /// <summary>Hides the popup as soon as it has been seen for long enough.</summary>
    public void TryHide()
    {
        if (IsMinShowingTimePassed())
        {
            ForceHide();
            return;
        }
        if (!_intervalTimerHelper.IsAlive()) _intervalTimerHelper = StaticIntervalTimerHelper.CreateInstance();
        _intervalTimerHelper.StartTimer(INTERVAL_UPDATE, () =>
        {
            if (IsMinShowingTimePassed()) ForceHide();
        });
    }

    public void ForceHide()
    {
        _intervalTimerHelper?.Stop();
        _popupLoading?.Cancel();
        if (isShown && _downloadingUi.Alive() is { } popup) popup.Deactivate(popup.HideUI);
        isShown = false;
    }

    /// <summary>Shows the retry button in place of the bar.</summary>
    public void SetDownLoadingUiError()
    {
        if (!_downloadingUi.IsAlive())
        {
            EngineLog.Warning("Downloading ui is null!");
            return;
        }
        Activate(_downloadingUi);
        _downloadingUi.SetupNoConnection();
    }

    public void Dispose()
    {
        _intervalTimerHelper.Alive()?.Node.DestroyNow();
        _popupLoading?.Cancel();
        if (_downloadingUi.Alive() is { } popup)
        {
            popup.ControllingMethod = null;
            if (popup.Node.Active) popup.HideAndDestroy();
            else popup.Node.Destroy();
        }
        (_intervalTimerHelper, _downloadingUi) = (null, null);
    }

    bool IsMinShowingTimePassed() => Time.Real - _showTime >= MIN_SHOWING_TIME;

    void Activate(DownloadingPopup popup)
    {
        _intervalTimerHelper?.Stop();
        if (!isShown) popup.Activate();
        isShown = true;
    }

    async Task<DownloadingPopup?> SpawnDownloadingUi(CancellationToken token)
    {
        var popup = await LoadDownloadingPopup();
        if (!token.IsCancellationRequested) return popup;
        popup?.Node.Destroy();
        return null;
    }

    /// <summary>Loads the popup, and cancels an earlier load that is still on its way.</summary>
    async Task<DownloadingPopup?> LoadDownloadingPopup()
    {
        _popupLoading?.Cancel();
        using var loading = _popupLoading = new CancellationTokenSource();
        try
        {
            return await Helpers.CreateInstanceAsync<DownloadingPopup>(DownloadingPopup.TemplatePath, loading.Token);
        }
        catch (OperationCanceledException)
        {
            EngineLog.Warning("[ResolverUiService] prefab loading was cancelled");
            return null;
        }
        finally
        {
            // A newer load has put its own there.
            if (_popupLoading == loading) _popupLoading = null;
        }
    }
}
