/*
 * Reports a level's course to several analytics services and measures how long it was played.
 * ListenForAnalytics turns session events into tracked moves, while StartClock and StopClock open
 * and shut the gate through which OnFrame adds to _time. LogLevelEnd is the closing step: it reads
 * _time for the end event and then passes it to the currency statistics. The onboarding tracker
 * and the level logger are looked up at each use, and a report is dropped when its service is
 * absent.
 */
namespace Purlpaws;

// What analytics hear of a level: its start, the moves of a new player, and how it ended.
public sealed partial class Game
{
    /// <summary>Up to here, starts and ends of levels count as first steps.</summary>
    const int LastFtueLevel = 20;

    /// <summary>Seconds of play, pauses included.</summary>
    float _time;

    /// <summary>
    /// True between StartClock and StopClock; outside that span frames add nothing to _time.
    /// </summary>
    bool _checkTime;

    static IOnboardingAnalyticsTracker? OnboardingTracker => Core.GetOrDefault<IOnboardingAnalyticsTracker>();

    protected override void OnFrame()
    {
        // A single frame adds at most one second: after a five-second freeze _time grows by 1, not
        // 5. A negative delta adds 0.
        if (_checkTime) _time += Math.Clamp(Time.UnscaledDelta, 0, 1);
    }

    /// <summary>
    /// The handlers are static and read the current level when they fire, so they hold no Game
    /// instance.
    /// </summary>
    static void ListenForAnalytics(SessionEventBus bus)
    {
        bus.onMoveRoutineIdle += static () => TrackMove(OnboardingAction.Start);
        bus.onAbilityUsage += static _ => OnboardingTracker?.TrackLevelAbilityUsage(CurrentLevelNumber);
        bus.onChipSwapAccepted += static byAi =>
        {
            // Swaps made by the AI are no moves of the player and are left out.
            if (!byAi) TrackMove(OnboardingAction.End);
        };
        bus.onGameScreenEvent += static happened =>
        {
            if (happened is GameScreenEventType.UseSpecialChip or GameScreenEventType.MultiMatch
                or GameScreenEventType.MixUse or GameScreenEventType.UseBoosterPin or GameScreenEventType.UseBoosterHorn
                or GameScreenEventType.UseBoosterBasket or GameScreenEventType.UseBoosterCross)
                TrackMove(OnboardingAction.End);
        };
    }

    static void TrackMove(OnboardingAction action) => OnboardingTracker?.TrackLevelMove(CurrentLevelNumber, action);

    /// <summary>Reports the start of a level. Call it after the attempt was counted.</summary>
    static void LogLevelBegin()
    {
        var logger = FindLevelLogger();
        logger?.LogPlayerBeginLevelAttempt();
        logger?.LogPlayerFirstBeginWorld();
    }

    static void LogFirstSteps()
    {
        OnboardingTracker?.TrackLevel(CurrentLevelNumber, OnboardingAction.Start);
        if (CurrentLevelNumber <= LastFtueLevel) AnalyticHelper.LogDynamicFtue($"start_level_{CurrentLevelNumber}");
    }

    void StartClock()
    {
        // _time isn't reset here, so starting again after a stop goes on from the sum so far. The
        // stop time stays at its unassigned mark until StopClock sets it.
        _checkTime = true;
        AnalyticHelper.wallClockStartTime = UnbiasedTime.Now;
        AnalyticHelper.wallClockStopTime = AnalyticHelper.unassignedClockTime;
    }

    void StopClock()
    {
        _checkTime = false;
        AnalyticHelper.wallClockStopTime = UnbiasedTime.Now;
    }

    /// <param name="isCurrentLevel">It was the player's current level when it was decided.</param>
    void LogLevelEnd(ELevelResultName result, bool isCurrentLevel)
    {
        LogFinishFtue();
        LogPlayerLevelEndEvent(result);
        AnalyticHelper.rewardCollectGroupData.Clear();
        // The non-accumulated time is updated only for the current level or a failed unlimited
        // one. Winning an older level again adds to the accumulated time alone.
        if (isCurrentLevel || (isUnlimitedLevel && result == ELevelResultName.fail))
            AnalyticCurrencyHelper.UpdateTimeOn(_time, accumulated: false);
        AnalyticCurrencyHelper.UpdateTimeOn(_time, accumulated: true);
    }

    static void LogFinishFtue()
    {
        int level = CurrentLevelNumber;
        OnboardingTracker?.TrackLevel(level, OnboardingAction.End);
        // The tracker above hears of every level, the first-step logs only of 1 to 20. Level 7 is
        // sent as "level_07", and level 20 also completes the whole sequence.
        if (level is < 1 or > LastFtueLevel) return;
        AnalyticHelper.LogDynamicFtue($"finish_level_{level}");
        ITelemetryLogger.Logger.LogFTUEStepComplete(level, $"level_{level:D2}", "");
        if (level == LastFtueLevel) ITelemetryLogger.Logger.LogFTUEComplete();
    }

    void LogPlayerLevelEndEvent(ELevelResultName result)
    {
        if (FindLevelLogger() is not { } logger) return;
        logger.LogPlayerEndLevelAttempt(new Payload
        {
            ["fieldTarget"] = CurrentLevel?.target,
            ["endReason"] = result,
            ["game_clock"] = (int)MathF.Round(_time),
            [AnalyticHelper.LEVEL_NUMBER] = CurrentLevelNumber,
            [AnalyticHelper.TIME_SCALE_KEY] = GetTimeScaleData().digitScaleView,
        });
        // Logged after the attempt's own end, and only for a completed last level whose flag isn't
        // set yet. Without a WorldDB the comparison with null is false.
        if (result == ELevelResultName.complete && CurrentLevelNumber == Core.GetOrDefault<WorldDB>()?.GetTotalLevels()
            && !Saved.analytics.WasLogedFirstWorldCompletition)
            logger.LogPlayerFirstEndWorld();
    }

    static ILevelAnalyticsLogger? FindLevelLogger()
    {
        var logger = Core.GetOrDefault<ILevelAnalyticsLogger>();
        if (logger == null) EngineLog.Error("ILevelAnalyticsLogger is missing!");
        return logger;
    }
}
