using System.Collections;

namespace Purlpaws;

/// <summary>
/// The game's belief whether the backend can be reached: checked now and then, more often while it cannot. All its
/// times are game time.
/// </summary>
public sealed class Connection : Component
{
    public const float CONNECTION_CHECK_PERIOD = 90, RECONNECT_PERIOD = 20, REQUEST_TIMEOUT = 10;

    string[] _urls = [];
    bool _isConnected, _isOfflineMode, _isChecking, _isRetrying;
    Routine? _offlineModeRoutine;

    /// <summary>Raised when a check has found that the machine went online (true) or offline.</summary>
    public event Action<bool>? OnConnectionChanged;

    /// <summary>The last answer; false before the first check.</summary>
    public static bool IsConnected => Core.GetOrDefault<Connection>()?._isConnected ?? false;

    /// <summary>A backend on this machine needs no network.</summary>
    public static bool _IsNetworkReachable =>
        Addresses.IsOnThisMachine(BackendHelper.GetTovariURL()) || Device.IsOnline;

    public bool _IsCheckingConnection => _isChecking || _isRetrying;

    public static bool CheckForInternetConnection() => Core.GetOrDefault<Connection>()?.CheckForConnection() ?? false;

    /// <summary>A routine after which <see cref="IsConnected"/> is fresh.</summary>
    public static IEnumerator SingleCheckForInternetConnection()
    {
        if (Core.GetOrDefault<Connection>() is { } watch) yield return watch.SingleCheckForInternetConnectionRoutine();
    }

    /// <summary>Every check answers offline for that long. Nobody is told when it begins.</summary>
    public static void SetOfflineModeForSeconds(float seconds) =>
        Core.GetOrDefault<Connection>()?.StartOfflineMode(seconds);

    /// <summary>Starts a check unless one runs. With pings the answer is still that of the check before.</summary>
    public bool CheckForConnection()
    {
        if (!_IsCheckingConnection) StartRoutine(Check(withRetry: true));
        return _isConnected;
    }

    public IEnumerator SingleCheckForInternetConnectionRoutine()
    {
        // Started on the watch itself: it has to end even if the caller doesn't live to see that.
        if (!_isChecking) StartRoutine(Check(withRetry: false));
        while (_isChecking && this.IsAlive()) yield return null;
    }

    protected override void OnCreate()
    {
        if (Core.Exists<Connection>())
        {
            Destroy();
            return;
        }
        Core.Register(this, strict: true);
        _urls = [BackendHelper.GetTovariURL()];
    }

    protected override void OnStart() => StartRoutine(CheckPeriodically());

    protected override void OnDestroy()
    {
        if (Core.GetOrDefault<Connection>() == this) Core.Unregister(this);
    }

    IEnumerator CheckPeriodically()
    {
        while (true)
        {
            if (!_IsCheckingConnection) yield return Check(withRetry: true);
            yield return Wait.Seconds(CONNECTION_CHECK_PERIOD);
        }
    }

    IEnumerator Check(bool withRetry)
    {
        _isChecking = true;
        bool before = _isConnected;
        if (ProjectParameters.AllowPingToCheckConnection)
        {
            yield return Ping();
        }
        else
        {
            _isConnected = !_isOfflineMode && _IsNetworkReachable;
            yield return null;
        }
        _isChecking = false;

        if (_isConnected != before) OnConnectionChanged.SafeInvoke(_isConnected);
        if (withRetry && !_isConnected && !_isRetrying) StartRoutine(Retry());
    }

    IEnumerator Ping()
    {
        foreach (string url in _urls)
        {
            using var ping = HttpRequest.Get(url);
            ping.Receiver = static _ => true;
            Addresses.Send(ping);
            for (float waited = 0; !ping.IsDone && waited <= REQUEST_TIMEOUT; waited += Time.Delta) yield return null;

            _isConnected = !_isOfflineMode && ping is { IsDone: true, Status: 200, Failure: HttpFailure.None };
            if (_isConnected) yield break;
        }
    }

    IEnumerator Retry()
    {
        _isRetrying = true;
        while (!_isConnected)
        {
            yield return SingleCheckForInternetConnectionRoutine();
            yield return Wait.Seconds(RECONNECT_PERIOD);
        }
        _isRetrying = false;
    }

    void StartOfflineMode(float seconds)
    {
        GameLogger.Info("Set offline mode for {0} seconds", seconds);
        _isConnected = false;
        _isOfflineMode = true;
        _offlineModeRoutine?.Stop();
        _offlineModeRoutine = StartRoutine(Helpers.WaitForSecondsCor(seconds, () =>
        {
            _isOfflineMode = false;
            CheckForConnection();
            _offlineModeRoutine = null;
        }));
    }
}

/// <summary>What a backend may say of its own state.</summary>
public sealed class ConnectionResponceMessage
{
    public int connectionStatus;
}
