using System.Globalization;

namespace Purlpaws;

/// <summary>Watches one source for news: once after each start, then no more often than its interval allows.</summary>
/// <param name="updateCheckDateKey">Where the time of the last check is kept, for the support.</param>
/// <param name="isReady">Whether the source can be asked yet.</param>
public abstract class BaseUpdateDetector(string updateCheckDateKey, int checkIntervalMinutes, Func<bool> isReady)
{
    DateTime? lastCheckDate;

    /// <summary>The last answer.</summary>
    public bool isUpdateAvailable { get; private set; }

    /// <summary>Asks the source if it is time to, else gives the last answer.</summary>
    public async Task<bool> CheckUpdate(CancellationToken token)
    {
        if (!isReady() || lastCheckDate?.AddMinutes(checkIntervalMinutes) > UnbiasedTime.Now) return isUpdateAvailable;
        if (await DoUpdate(token) is not { } hasNews) return false;

        isUpdateAvailable = hasNews;
        lastCheckDate = UnbiasedTime.Now;
        Preferences.SetText(updateCheckDateKey, lastCheckDate.Value.ToLinuxTimestamp().ToString(CultureInfo.InvariantCulture));
        Preferences.Flush();
        return hasNews;
    }

    /// <summary>Whether there are news; null for a check that doesn't count, so that the next one need not wait.</summary>
    protected abstract Task<bool?> DoUpdate(CancellationToken token);
}
