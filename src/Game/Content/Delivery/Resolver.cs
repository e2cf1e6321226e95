namespace Purlpaws.DLC;

/// <summary>
/// Brings the game's content into a usable state: newer catalogs, what every start needs, the databases, and then the
/// rest in the background. The splash waits for <see cref="IsDownloadRequiredContent"/>. A stage that fails is tried
/// again after a while. Without a content host nothing is fetched, and the stages take a few frames.
/// </summary>
public sealed partial class Resolver : SingleCoreController
{
    public enum Status
    {
        None = 0,
        Init = 1,
        DownloadRequiredContent = 5,
        PreloadContent = 6,
        CompleteAll = 7,
    }

    /// <summary>Seconds.</summary>
    public const float RETRY_DELAY = 15;

    const int ConsentPollMs = 100;

    readonly ResolverUiService _resolverUiService = new();
    Status _status;
    bool _retryRequested;
    float _timeSinceRetryRequested;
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

    /// <summary>Comes before <see cref="IsDownloadRequiredContent"/>: the profile waits for the databases, and what
    /// is required depends on the profile.</summary>
    public bool AreDatabasesLoaded { get; private set; }

    /// <summary>What every start of the game needs is there.</summary>
    public bool IsDownloadRequiredContent => _status > Status.DownloadRequiredContent;

    public bool AllContentReady => _status == Status.CompleteAll;

    public bool IsDailyRewardReady => AddressableHelper.IsContentLoaded(ResolverConstants.DailyRewardLabelList);
    public bool IsCalendarContentReady => AddressableHelper.IsContentLoaded(ResolverConstants.CalendarsLabelList);

    public string ContentMapVersion => string.IsNullOrEmpty(_contentVersion) ? "no-version" : _contentVersion;

    /// <summary>Of the main catalog's keys, for the log; null until the required content is there.</summary>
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
        OrvantaUiVisibilityChangeSubscription(subscribe: false);
        _resolverUiService.Dispose();
    }

    /// <summary>One run through the stages that are not passed yet.</summary>
    async Task Resolve()
    {
        var token = DestroyToken;
        try
        {
            if (_status == Status.None) CurrentStatus = Status.Init;
            if (_status == Status.Init) await Initialize(token);
            while (!GDPRNotify.GDPRAccepted) await Tasks.Delay(ConsentPollMs, token);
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
            LogFailure(error);
            await RequestRetry(token);
        }
    }

    async Task Initialize(CancellationToken token)
    {
        StartWaitingForOrvantaLoginAndCheckDownloadUi(token).Forget();
        await Assets.Initialize(RemoteCatalog);
        if (RemoteCatalog != null && !Helpers.EditorFastMode) await CheckForUpdatesAndUpdate(token);
        token.ThrowIfCancellationRequested();
        CurrentStatus = Status.DownloadRequiredContent;
    }

    async Task BringRequiredContent(CancellationToken token)
    {
        await WaitForOrvantaLogin(token);
        if (!Helpers.EditorFastMode) await LoadZeroPriorityLabels(token);
        await LoadDatabases(token);
        await LoadSplashDatabase(token);
        AreDatabasesLoaded = true;

        await AwaitProfileAssistant(token);
        SetCurrentWorldBasedOnCurrentLevel();
        if (!Helpers.EditorFastMode) await DownloadRequiredContent(token);
        await Assets.KeepCatalog();
        OrvantaUiVisibilityChangeSubscription(subscribe: false);
        _resolverUiService.Dispose();

        _contentVersion = (await ContentVersion.Load()).Version;
        ContentMapHash = await GetContentHash();
        token.ThrowIfCancellationRequested();
        CurrentStatus = Status.PreloadContent;
    }

    async Task BringTheRest(CancellationToken token)
    {
        if (!IsHostInReach && PreloadConditions().Exists(HasDownloads))
        {
            await RequestRetry(token);
            return;
        }
        if (!Helpers.EditorFastMode)
        {
            await PreloadContent();
            await CleanBundleCacheAtCompleteAll();
        }
        token.ThrowIfCancellationRequested();
        CurrentStatus = Status.CompleteAll;
    }

    static void LogFailure(Exception error)
    {
        if (error is DownloadGroupException)
            Log.Warn("PreloadContentException: {0}\nStarting retry timer", error.Message);
        else if (error is UpdateContentException)
            Log.Warn("Update content exception: {0}\nStarting retry timer", error.Message);
        else
            Log.Error("{0}", error.Message);
    }

    async Task RequestRetry(CancellationToken token)
    {
        // Whatever keeps the player on the splash has to say so, also if nothing was being downloaded.
        if (!IsDownloadRequiredContent) await _resolverUiService.Show(null, token);
        _resolverUiService.SetDownLoadingUiError();
        (_retryRequested, _timeSinceRetryRequested) = (true, 0);
    }

    Task Retry()
    {
        if (!IsDownloadRequiredContent) ResetDatabases();
        return Resolve();
    }
}
