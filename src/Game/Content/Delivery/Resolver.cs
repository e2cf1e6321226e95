namespace Purlpaws.DLC;

/// <summary>
/// Brings the game's content into a usable state: newer catalogs, what every start needs, the databases, and then the
/// rest in the background. The splash waits for <see cref="IsDownloadRequiredContent"/>, but never long for the content
/// host: what is on this machine serves until the newest can be had. Without a host the stages take a few frames.
/// </summary>
public sealed partial class Resolver(IResolverUi ui) : SingleCoreController
{
    public enum Status
    {
        None = 0,
        Init = 1,
        DownloadRequiredContent = 5,
        PreloadContent = 6,
        CompleteAll = 7,
    }

    /// <summary>Seconds from a failure to the next try.</summary>
    public const float RETRY_DELAY = 15;

    /// <summary>Seconds that one start waits for newer content, all in all.</summary>
    const double MOST_PATIENCE = 20;

    const int ConsentPollMs = 100;

    Status _status;
    bool _retryRequested;
    float _timeSinceRetryRequested;
    double _patience = MOST_PATIENCE;
    string? _contentVersion;

    public DLCEventBus EventBus { get; } = new();

    public Status CurrentStatus
    {
        get => _status;
        private set
        {
            Log.Info("Changed status to: {0}", value);
            _status = value;
            EventBus.TriggerResolverStatusUpdate(value);
        }
    }

    public bool IsInited => _status > Status.Init;

    /// <summary>
    /// The databases are loaded. This comes before <see cref="IsDownloadRequiredContent"/>: the profile waits for the
    /// databases, and what is required depends on the profile.
    /// </summary>
    public bool AreDatabasesLoaded { get; private set; }

    /// <summary>The content that every start of the game needs is there.</summary>
    public bool IsDownloadRequiredContent => _status > Status.DownloadRequiredContent;

    public bool AllContentReady => _status == Status.CompleteAll;

    public bool IsDailyRewardReady => AddressableHelper.IsContentLoaded(ResolverConstants.DailyRewardLabelList);
    public bool IsCalendarContentReady => AddressableHelper.IsContentLoaded(ResolverConstants.CalendarsLabelList);

    public string ContentMapVersion => string.IsNullOrEmpty(_contentVersion) ? "no-version" : _contentVersion;

    /// <summary>A hash of the main catalog's keys, for support; null until the required content is there.</summary>
    public string? ContentMapHash { get; private set; }

    /// <summary>A stage has failed and waits for its next try.</summary>
    public bool HasAnyErrors => _retryRequested;

    static GameLogging.CatLogger Log => GameLogger.Resolver;

    /// <summary>A pending retry starts in the next frame.</summary>
    public void ForceRetry() => (_timeSinceRetryRequested, IsWorldRetryPending) = (RETRY_DELAY, false);

    protected override void OnRegister()
    {
        Core.Register(EventBus);
        SetInternalIdTransform();
        RegisterDebugPanelInfo();
        Device.Quitting += Assets.ConfirmStart;
        Resolve().Forget();
    }

    protected override void OnFrame()
    {
        UpdateCheatPanelInfo();
        if (!_retryRequested) return;
        _timeSinceRetryRequested += Time.UnscaledDelta;
        if (_timeSinceRetryRequested <= RETRY_DELAY) return;
        (_retryRequested, _timeSinceRetryRequested) = (false, 0);
        Retry().Forget();
    }

    protected override void OnDestroy()
    {
        EngineLog.Info("Resolver: OnDestroy");
        base.OnDestroy();
    }

    // All that it has started ends by its DestroyToken.
    protected override void OnUnregister()
    {
        Core.Unregister(EventBus);
        Device.Quitting -= Assets.ConfirmStart;
        OrvantaUiVisibilityChangeSubscription(subscribe: false);
        ui.Dispose();
    }

    /// <summary>Runs once through the stages that are not passed yet.</summary>
    async Task Resolve()
    {
        var token = DestroyToken;
        try
        {
            if (_status == Status.None) CurrentStatus = Status.Init;
            if (_status == Status.Init) await Initialize(token);
            while (!Consent.IsGiven) await Tasks.Delay(ConsentPollMs, token);
            if (_status == Status.DownloadRequiredContent) await BringRequiredContent(token);
            if (_status == Status.PreloadContent) await BringTheRest(token);
        }
        // A destroyed resolver loses its loaders at once, while its token is cancelled only at the end of the frame.
        catch (Exception error) when (error is OperationCanceledException || !this.IsAlive())
        {
            Log.Warn("Canceled Resolve Task");
        }
        catch (Exception error)
        {
            Log.Error("{0}", error.Message);
            // The content from before may still be sound.
            if (!IsDownloadRequiredContent && (Assets.DropUpdate() || Assets.DropDownloads())) await Retry();
            else await RequestRetry(token);
        }
    }

    async Task Initialize(CancellationToken token)
    {
        StartWaitingForOrvantaLoginAndCheckDownloadUi(token).Forget();
        await Assets.Initialize(RemoteCatalog);
        if (RemoteCatalog != null && !Helpers.EditorFastMode)
        {
            using var update = CancellationTokenSource.CreateLinkedTokenSource(token);
            // Cancelled, because a catalog that comes later would change the content under the running game.
            if (!await HasCome(CheckForUpdatesAndUpdate(update.Token), token)) update.Cancel();
        }
        token.ThrowIfCancellationRequested();
        CurrentStatus = Status.DownloadRequiredContent;
    }

    async Task BringRequiredContent(CancellationToken token)
    {
        await WaitForOrvantaLogin(token);
        if (!Helpers.EditorFastMode) await LoadZeroPriorityLabels(token);
        Assets.BeginStart();
        await LoadDatabases(token);
        await LoadSplashDatabase(token);
        AreDatabasesLoaded = true;

        await AwaitProfileAssistant(token);
        SetCurrentWorldBasedOnCurrentLevel();
        if (!Helpers.EditorFastMode) await DownloadRequiredContent(token);
        await Assets.KeepCatalog();
        OrvantaUiVisibilityChangeSubscription(subscribe: false);
        ui.Dispose();

        _contentVersion = (await ContentVersion.Load()).Version;
        ContentMapHash = await GetContentHash();
        token.ThrowIfCancellationRequested();
        CurrentStatus = Status.PreloadContent;
    }

    async Task BringTheRest(CancellationToken token)
    {
        if (!Helpers.EditorFastMode)
        {
            // Before the preload, because some players reach the level of its last list only after months.
            await CleanBundleCache();
            await PreloadContent(token);
        }
        token.ThrowIfCancellationRequested();
        CurrentStatus = Status.CompleteAll;
        if (!Helpers.EditorFastMode) await UpdateContent(token);
    }

    /// <summary>Waits for a download; false if it fails, or takes too long for somebody who wants to play.</summary>
    async Task<bool> HasCome(Task download, CancellationToken token)
    {
        double start = Time.Real;
        await Tasks.Until(() => download.IsCompleted || Time.Real - start > _patience, token);
        _patience -= Time.Real - start;
        var outcome = Succeeds(download);
        if (outcome.IsCompleted) return await outcome;
        outcome.Forget();
        Log.Warn("The content host is slow: what is here serves");
        return false;
    }

    static async Task<bool> Succeeds(Task download)
    {
        try
        {
            await download;
            return true;
        }
        catch (DownloadGroupException error)
        {
            Log.Warn("PreloadContentException: {0}", error.Message);
        }
        catch (UpdateContentException error)
        {
            Log.Warn("Update content exception: {0}", error.Message);
        }
        catch (OperationCanceledException)
        {
            Log.Warn("Canceled Resolve Task");
        }
        return false;
    }

    async Task RequestRetry(CancellationToken token)
    {
        // Whatever keeps the player on the splash has to say so, also if nothing was being downloaded.
        if (!IsDownloadRequiredContent) await ui.Show(null, token);
        ui.SetDownLoadingUiError();
        (_retryRequested, _timeSinceRetryRequested) = (true, 0);
    }

    Task Retry()
    {
        if (!IsDownloadRequiredContent) ResetDatabases();
        return Resolve();
    }
}
