namespace Purlpaws;

/// <summary>What was already reported of this player.</summary>
public sealed class AnalyticState
{
    public bool WasLogedFirstWorldEntry;
    public bool WasLogedFirstWorldCompletition;

    /// <summary>How often each numbered event was sent since its counter was last reset.</summary>
    public Dictionary<string, int> sequentialEvents = new();

    /// <summary>Which steps of the first hour are done, by <see cref="FTUEEventType"/>.</summary>
    public List<bool> completedFTUEFlags = new();

    public List<string> dynamicFTUEEvents = new();
    public DateTime gameLaunchTime;
    public DateTime FtueLastEventTime;
    public long FtueStep;
    public int tutorialOrder;
    public OrvantaAnalyticsState? orvantaAnalyticsState;

    /// <summary>How often a level was tried. Endless levels have one counter for whichever is being played.</summary>
    public static LevelAnalyticData GetForLevel(
        int level, bool isUnlimited, List<LevelDataEntry>? levels, int unlimitedAttempts)
    {
        if (isUnlimited) return LevelAnalyticData.Create(level, unlimitedAttempts, 0, isUnlimited: true);
        var entry = levels?.Find(entry => entry.levelId == level);
        return LevelAnalyticData.Create(level, entry?.totalAttempts ?? 0, entry?.attemps ?? 0, isUnlimited: false);
    }

    public void Clear()
    {
        WasLogedFirstWorldEntry = WasLogedFirstWorldCompletition = false;
        sequentialEvents.Clear();
        ClearFTUEFlags();
        dynamicFTUEEvents.Clear();
        gameLaunchTime = FtueLastEventTime = default;
        FtueStep = tutorialOrder = 0;
        orvantaAnalyticsState = new OrvantaAnalyticsState();
    }

    public void ClearFTUEFlags()
    {
        completedFTUEFlags.Clear();
        foreach (var _ in Enum.GetValues<FTUEEventType>()) completedFTUEFlags.Add(false);
    }
}

public sealed class OrvantaAnalyticsState
{
    public bool isFirstLoginSent;
    public bool isFirstStartTimeSaved;
    public bool isRetensionD3Sent;
    public bool isRetensionD7Sent;
    public DateTime firstStartTime;
}
