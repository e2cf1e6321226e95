using System.Globalization;

namespace Purlpaws;

/// <summary>Watches one source for news: once after each start, then no more often than its interval allows.</summary>
public abstract class BaseUpdateDetector : IDisposable
{
    /// <summary>A stored time has to leave room for the interval that is added to it.</summary>
    static readonly DateTime latestCheck = new(5000, 1, 1);

    readonly string updateCheckDateKey;
    readonly int checkIntervalMinutes;
    readonly Func<bool> isReady;

    DateTime _lastCheckDate;
    bool _isFirstCheck = true;

    /// <param name="updateCheckDateKey">Where the time of the last check is kept.</param>
    /// <param name="isReady">Whether the source can be asked yet.</param>
    protected BaseUpdateDetector(string updateCheckDateKey, int checkIntervalMinutes, Func<bool> isReady)
    {
        this.updateCheckDateKey = updateCheckDateKey;
        this.checkIntervalMinutes = checkIntervalMinutes;
        this.isReady = isReady;
        ParseLastCheckDate();
    }

    /// <summary>The last answer of the source.</summary>
    public bool isUpdateAvailable { get; set; }

    public virtual void Dispose() { }

    /// <summary>Asks the source if it is time to; otherwise returns its last answer.</summary>
    public async Task<bool> CheckUpdate(CancellationToken token) =>
        CanUpdate() ? await DoUpdate(token) : isUpdateAvailable;

    /// <summary>Asks the source. Without <see cref="OnCheckCompleted"/>, the next check asks it again.</summary>
    protected abstract Task<bool> DoUpdate(CancellationToken token);

    protected bool CanUpdate()
    {
        if (!isReady()) return false;
        var next = _lastCheckDate.AddMinutes(checkIntervalMinutes);
        if (_isFirstCheck || next <= UnbiasedTime.Now) return true;
        GameLogger.Log(
            "{0} UpdateDetector: Last check was at: {1}, while now is: {2}, next check is no erlier than: {3}",
            GetType().Name, _lastCheckDate, UnbiasedTime.Now, next);
        return false;
    }

    protected void OnCheckCompleted()
    {
        _isFirstCheck = false;
        _lastCheckDate = UnbiasedTime.Now;
        Preferences.SetText(updateCheckDateKey,
            _lastCheckDate.ToLinuxTimestamp().ToString(CultureInfo.InvariantCulture));
        Preferences.Flush();
    }

    void ParseLastCheckDate()
    {
        string stored = Preferences.GetText(updateCheckDateKey);
        if (stored == "") return;
        if (long.TryParse(stored, CultureInfo.InvariantCulture, out long seconds)
            && seconds >= DateTime.MinValue.ToLinuxTimestamp() && seconds < latestCheck.ToLinuxTimestamp())
        {
            _lastCheckDate = TimeHelpers.ToDateTime(seconds);
            GameLogger.Log("{0} UpdateDetector: Last check was at: {1}", GetType().Name, _lastCheckDate);
        }
        else
        {
            GameLogger.Warn("{0} UpdateDetector: Date parsing failed for string: {1}", GetType().Name, stored);
        }
    }
}
