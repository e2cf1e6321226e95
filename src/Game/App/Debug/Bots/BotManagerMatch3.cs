/*
 * Runs the whole session: OnStart or a direct call of Run starts StartUp, which waits for a
 * playable level, lets Init choose the levels, and hands over to Loop. Loop goes through the
 * abilities and, within each, through the levels, repeating Attempt until GoesOn or the number of
 * attempts ends the level. TryFinishLevel then writes the row and marks the level completed in
 * BotProgressTracker, which is how a later run knows what to skip. Counters such as currentAttempt
 * and _attemptErrors belong to the current level and are reset by BeginLevel.
 */
using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws.Automation;

/// <summary>
/// Lets bots play one level after another and writes what designers balance them by. A preference arms it for the next
/// start of a development build; <see cref="BotConfiguration"/> says what is played. <c>BotManagerMatch3.Attempt</c> is
/// one game, <c>.Results</c> the tables.
/// </summary>
public sealed partial class BotManagerMatch3 : Component
{
    /// <summary>
    /// The value 1 arms the bots. OnStart sets it back to 0 before running, so one arming serves
    /// one start.
    /// </summary>
    public const string ArmedKey = "TestBotActive";

    /// <summary>How many levels of a list are named in the name of the result file.</summary>
    const int MostNamedLevels = 10;

    /// <summary>The records of each level's attempts, by the levels in the order in which they are played.</summary>
    readonly OrderedDictionary<LevelIdentity, BotMatch3CollectData?[]> _botCollectData = new();

    Levels.LevelInfo[] allLevelInfos = [];
    /// <summary>
    /// The total is taken before completed levels are filtered out, so progress is shown against
    /// the full selection.
    /// </summary>
    int _originalTotalLevels, _attemptErrors, _attemptTimeouts, currentRetry;
    /// <summary>
    /// The seconds are brought up to date only after a win or a loss; time spent on stuck attempts
    /// counts once a later one ends properly.
    /// </summary>
    double levelStart, _totalSeconds;
    bool _isRunning;

    public BotConfiguration config { get; init; } = BotConfiguration.GetInstance();

    public LevelIdentity currentLevel { get; private set; }

    /// <summary>The attempt on the current level, from 1.</summary>
    public int currentAttempt { get; private set; }

    /// <summary>The attempts on all levels of this run.</summary>
    public int totalAttempts { get; private set; }

    public BotLevelResult lastBotResult { get; private set; }

    /// <summary>
    /// Without allAbilities this is a single entry, possibly None, which GiveAbility replaces by
    /// the level's recommendation.
    /// </summary>
    IReadOnlyList<AbilityType> Abilities => config.allAbilities
        ? [.. FishBowlAuto.SupportedAbilities.Where(static ability => ability != AbilityType.None)]
        : [config.abilityType];

    public void Run()
    {
        if (_isRunning) return;
        _isRunning = true;
        // Attempts load scenes, and this component's routine has to live on through them.
        Node.KeepAcrossScenes();
        StartRoutine(StartUp());
    }

    protected override void OnStart()
    {
        if (Preferences.GetInt(ArmedKey) != 1) return;
        Preferences.SetInt(ArmedKey, 0);
        Run();
    }

    IEnumerator StartUp()
    {
        EngineLog.LeastPrinted = config.logsEnabled ? LogKind.Info : LogKind.Error;
        yield return Helpers.WaitForSubsystemCor<SessionAssistant>();
        while (Game.CurrentLevel == null) yield return null;
        Init();
        yield return Loop();
    }

    /// <summary>
    /// The order matters: the tracker's session comes before the questions about completed levels,
    /// and the level infos before the selection that searches them.
    /// </summary>
    void Init()
    {
        BotProgressTracker.InitializeSession(this);
        allLevelInfos = AutomationHelper.GetAllLevelInfos();
        var selected = SelectLevels();
        _originalTotalLevels = selected.Count;
        foreach (var level in selected)
        {
            // A level is left out only if it is done with all abilities of the run. One that is
            // done with some of them stays, and Loop skips those pairs.
            if (Abilities.All(ability => BotProgressTracker.IsCompleted(level, ability)))
                Tell($"Skipping already completed level: {level}");
            else
                _botCollectData.TryAdd(level, new BotMatch3CollectData?[config.attempts]);
        }
        Tell($"{_botCollectData.Count} levels to test (after filtering completed), original total: "
            + $"{_originalTotalLevels}");
        // This only reports. Loop still runs, finds no level to play and ends through OnLoopOver.
        if (_botCollectData.Count == 0)
        {
            Warn($"⚠️ EXIT REASON: No levels to test! All {_originalTotalLevels} levels already completed.");
            Warn("Exiting play mode because there is no work to do.");
        }
        SessionAssistant.DebugSetDDOverrides(config.overrideDD, config.disableDD, config.ddHelpType);
        BotProgressTracker.SetTotalLevels(_originalTotalLevels);
        BotProgressTracker.UpdateStatus(this);
    }

    List<LevelIdentity> SelectLevels()
    {
        // Entries of the list without a level info are dropped, so the later load finds one for
        // each level.
        if (config.useLevelsList)
            return config.Levels.FindAll(level => AutomationHelper.GetLevelInfo(allLevelInfos, level) != null);
        var (first, last) = config.singleLevel ? (config.level, config.level) : (config.minLevel, config.maxLevel);
        // From 1 to 10 gives 10 numbers; from 5 to 3 would give -1, which is raised to 0 because
        // Enumerable.Range throws on a negative count. One number can yield several levels through
        // its splits.
        return
        [
            .. Enumerable.Range(first, Math.Max(0, last - first + 1))
                .SelectMany(number => AutomationHelper.GetLevelProfileAssetsWithSplits(
                    allLevelInfos, number, config.includeSplits, config.onlySplits, config.splitName))
                .Select(static info => new LevelIdentity(info.levelNumber, info.splitName)),
        ];
    }

    IEnumerator Loop()
    {
        LoadExistingCSVData();
        bool firstRun = true;
        foreach (var ability in Abilities)
        {
            // Levels must not be added or removed while this runs, as that would break the
            // enumeration of the keys.
            foreach (var level in _botCollectData.Keys)
            {
                if (BotProgressTracker.IsCompleted(level, ability)) continue;
                BeginLevel(level);
                while (currentAttempt < config.attempts)
                {
                    currentAttempt++;
                    totalAttempts++;
                    // Asked before each attempt, so a restart falls between two games. The level
                    // under way is neither saved nor marked completed, and a later run plays it
                    // from its first attempt.
                    if (BotProgressTracker.ShouldRestart(out string? reason))
                    {
                        StopForRestart(reason);
                        yield break;
                    }
                    yield return Attempt(ability, firstRun);
                    firstRun = false;
                    if (!GoesOn()) break;
                }
                // Reached also when a level was given up, so its row shows the attempts made so
                // far.
                if (!TryFinishLevel(ability)) yield break;
            }
        }
        OnLoopOver();
    }

    void BeginLevel(LevelIdentity level)
    {
        currentLevel = level;
        currentAttempt = currentRetry = _attemptErrors = _attemptTimeouts = 0;
        (levelStart, _totalSeconds) = (Time.Real, 0);
        // The same array serves each ability in turn; without clearing, records of the last
        // ability would count for this one.
        Array.Clear(_botCollectData[level]);
    }

    /// <summary>
    /// Decides after an attempt whether there is another one. A stuck attempt is repeated, but not for ever.
    /// </summary>
    bool GoesOn()
    {
        if (lastBotResult is BotLevelResult.Win or BotLevelResult.Lose)
        {
            currentRetry = 0;
            _totalSeconds = Time.Real - levelStart;
            BotProgressTracker.UpdateStatus(this);
            return !(config.playUntilFirstWin && lastBotResult == BotLevelResult.Win);
        }
        // The pooled objects may remember what the board got stuck on.
        Pooling.PoolManager.MakePools();
        if (lastBotResult == BotLevelResult.Error) _attemptErrors++;
        if (lastBotResult == BotLevelResult.Timeout) _attemptTimeouts++;
        // With retryCountOnFail 2 an attempt is played three times at most: the first two stuck
        // games are repeated, the third gives the level up. A win or a loss sets the count back to
        // 0.
        if (currentRetry >= config.retryCountOnFail) return false;
        currentRetry++;
        // Loop adds 1 again, so the repeat has the same number and takes the same place in the
        // records. totalAttempts keeps counting both.
        currentAttempt--;
        return true;
    }

    bool TryFinishLevel(AbilityType ability)
    {
        try
        {
            // Saving comes before marking: if the file cannot be written, the level stays open for
            // a later run and this one ends.
            SaveCurrentLevelCollectData();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"[BotManager] The results of level {currentLevel} cannot be written to {config.savePath}: "
                + error.Message);
            End();
            return false;
        }
        var records = _botCollectData[currentLevel];
        BotProgressTracker.MarkLevelCompleted(currentLevel, ability, Count(BotLevelResult.Win),
            Count(BotLevelResult.Lose), _attemptErrors, _attemptTimeouts);
        BotProgressTracker.UpdateStatus(this);
        return true;

        // Attempts that were not played are null and match no result.
        int Count(BotLevelResult result) => records.Count(record => record?.result == result);
    }

    /// <summary>
    /// Closes the tracker's session before signalling. Unlike End, it neither quits the game nor
    /// destroys the node.
    /// </summary>
    void StopForRestart(string reason)
    {
        Warn("⛔ EXIT REASON: External restart requested");
        Warn($"Restart reason: {reason}");
        Warn($"Progress: Completed {BotProgressTracker.GetCompletedLevels().Count}/{_originalTotalLevels} levels");
        Warn("Saving session and exiting play mode gracefully...");
        _isRunning = false;
        BotProgressTracker.CompleteSession();
        BotProgressTracker.SignalReadyToClose();
    }

    void OnLoopOver()
    {
        Warn("✅ EXIT REASON: All levels completed!");
        Warn($"Final progress: {BotProgressTracker.GetCompletedLevels().Count}/{_originalTotalLevels} levels tested");
        Warn("Bot work finished successfully. Exiting play mode...");
        End();
    }

    /// <summary>
    /// Shared by the regular end and by a failed save.
    /// </summary>
    void End()
    {
        _isRunning = false;
        BotProgressTracker.CompleteSession();
        Device.Quit();
        Node.Destroy();
    }

    static void Tell(string text) => EngineLog.Info($"[BotManager] {text}");
    static void Warn(string text) => EngineLog.Warning($"[BotManager] {text}");
}
