/*
 * Keeps the state of a bot run in small JSON files, so that a run can go on after a restart and
 * another program can follow it. InitializeSession comes first: it loads or creates the progress
 * held in _currentProgress, which the other methods change and save whole. MarkLevelCompleted
 * records each finished level, and IsCompleted lets a later run skip it. UpdateStatus,
 * ShouldRestart and SignalReadyToClose talk to the watcher. File errors are logged rather than
 * thrown, so they do not end the run.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Purlpaws.Abilities;

namespace Purlpaws.Automation;

/// <summary>
/// The files that the bots share with a program that watches them: their progress, a sign of life, its request to
/// stop, and their answer to that.
/// </summary>
public static class BotProgressTracker
{
    /// <summary>
    /// The watcher uses the same files, so a new name here needs the same change there.
    /// </summary>
    const string Progress = "bot-progress.json", Status = "bot-status.json", Control = "bot-control.json",
        ReadyToClose = "bot-ready-to-close.json";

    /// <summary>
    /// With RespectNullableAnnotations a null where the type forbids it, such as for
    /// completedLevels, raises a JsonException, and InitializeSession then starts afresh instead of
    /// meeting the null later. Enums are written by name, not by number.
    /// </summary>
    static readonly JsonSerializerOptions format = new()
    {
        WriteIndented = true, IncludeFields = true, RespectNullableAnnotations = true,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>
    /// Null until InitializeSession or CreateNewProgress has run. Until then saving and marking do
    /// nothing, and the queries answer as if no level were done.
    /// </summary>
    static BotProgress? _currentProgress;
    static double sessionStart;
    static int _levelsCompletedThisSession;

    /// <summary>
    /// Clears only what is in memory; the files stay, so the next InitializeSession can pick the
    /// run up again.
    /// </summary>
    static BotProgressTracker() => Statics.OnReset(static () =>
    {
        (_currentProgress, _levelsCompletedThisSession, IsReadyToClose) = (null, 0, false);
    });

    /// <summary>The folder of the progress files, beside the player's data.</summary>
    public static string Folder => Path.GetFullPath(Path.Combine(Folders.Data, "..", "BotProgress"));

    public static string GetProgressFilePath() => PathOf(Progress);

    /// <summary>The bots have stopped, as they were asked to.</summary>
    public static bool IsReadyToClose { get; private set; }

    /// <summary>
    /// Counts from the last InitializeSession, so a run that goes on begins at 0 again and does not
    /// add its earlier time.
    /// </summary>
    static double SessionSeconds => Time.Real - sessionStart;

    /// <summary>Begins a run, or goes on with one that has stopped.</summary>
    public static void InitializeSession(BotManagerMatch3 manager)
    {
        (sessionStart, _levelsCompletedThisSession) = (Time.Real, 0);
        // Else the next run would be closed at once.
        Delete(ReadyToClose);
        try
        {
            _currentProgress = Read<BotProgress>(Progress);
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Warn("Failed to load progress file, starting fresh", error);
            // Has to come before CreateNewProgress, whose save goes to the same path.
            SafeFile.SetAside(PathOf(Progress), error.Message);
            _currentProgress = null;
        }
        // Progress that was loaded keeps its own config, attempts and export path; those of the
        // manager are used only for a new run.
        if (_currentProgress is { completedLevels.Count: var completed })
            Tell($"Loaded existing progress: {completed} levels already completed");
        else CreateNewProgress(manager);
    }

    /// <summary>
    /// Replaces the progress in memory and in the file, with a new session id. The number of levels
    /// is 0 until SetTotalLevels is called.
    /// </summary>
    public static void CreateNewProgress(BotManagerMatch3 manager)
    {
        _currentProgress = new BotProgress
        {
            config = manager.config,
            totalAttemptsPlanned = manager.config.attempts,
            exportPath = manager.config.savePath,
        };
        SaveProgress();
    }

    /// <summary>
    /// Writes the whole progress each time. If that fails, the state in memory stays, so the next
    /// save that succeeds makes up for it.
    /// </summary>
    public static void SaveProgress()
    {
        if (_currentProgress == null) return;
        Write(Progress, _currentProgress,
            static error => EngineLog.Error($"[BotProgressTracker] Failed to save progress: {error.Message}"));
    }

    public static void SetTotalLevels(int count)
    {
        _currentProgress?.totalLevelsToTest = count;
        SaveProgress();
    }

    /// <summary>
    /// Takes no account of the ability: a level done with one ability is in the set. IsCompleted
    /// tells them apart.
    /// </summary>
    public static HashSet<LevelIdentity> GetCompletedLevels() =>
        [.. _currentProgress?.completedLevels.Select(static done => done.Level) ?? []];

    /// <summary>
    /// The ability is compared by its name as text, the way MarkLevelCompleted stores it.
    /// </summary>
    public static bool IsCompleted(LevelIdentity level, AbilityType ability) =>
        _currentProgress?.completedLevels.Exists(done => done.Level == level
            && (done.ability == null || done.ability == $"{ability}")) == true;

    public static void MarkLevelCompleted(
        LevelIdentity level, AbilityType ability, int wins, int loses, int errors, int timeouts)
    {
        if (_currentProgress == null) return;
        // Errors and timeouts count as attempts here, unlike in BotMatch3ExportData: 12 wins, 6
        // losses, 1 error and 1 timeout make 20. A level marked twice is listed twice.
        _currentProgress.completedLevels.Add(new CompletedLevel($"{level}", level.levelNumber, level.splitName,
            wins + loses + errors + timeouts, Device.Now, wins, loses, errors, timeouts, $"{ability}"));
        _levelsCompletedThisSession++;
        // Saved after each level, so a crash costs at most the level that was being played.
        SaveProgress();
        Tell($"Level {level} completed: {wins}W/{loses}L/{errors}E/{timeouts}T");
    }

    /// <summary>
    /// Each call makes a new BotStatus, whose heartbeat is the time of its making; the watcher sees
    /// life only as long as this is called again and again. Memory is in units of 1048576 bytes, so
    /// 524288000 bytes show as 500.
    /// </summary>
    public static void UpdateStatus(BotManagerMatch3 manager) => Write(Status, new BotStatus
    {
        currentLevel = $"{manager.currentLevel}",
        currentAttempt = manager.currentAttempt,
        totalAttempts = manager.totalAttempts,
        isRunning = true,
        lastResult = $"{manager.lastBotResult}",
        memoryUsageMB = Device.AllocatedBytes / 1048576f,
        sessionDurationSeconds = SessionSeconds,
        levelsCompletedThisSession = _levelsCompletedThisSession,
    }, static error => Warn("Failed to write status", error));

    /// <summary>The watcher wants to start the game anew.</summary>
    public static bool ShouldRestart([NotNullWhen(true)] out string? reason)
    {
        reason = null;
        try
        {
            // No file and a file without the wish to restart both mean no; in the second case the
            // file stays.
            if (Read<BotControl>(Control) is not { shouldRestart: true } control) return false;
            reason = control.restartReason ?? "External restart requested";
            // The request is used up, or the restarted game would find it and stop again.
            Delete(Control);
            return true;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            // The watcher may be writing it just now, so it is left for the next attempt.
            Warn("Failed to read control file", error);
            return false;
        }
    }

    /// <summary>
    /// Leaves isRunning false and the level empty, by which the watcher can tell the end from a
    /// pause. The progress file is not touched.
    /// </summary>
    public static void CompleteSession()
    {
        var status = new BotStatus
        {
            sessionDurationSeconds = SessionSeconds, levelsCompletedThisSession = _levelsCompletedThisSession,
        };
        Write(Status, status, static error => Warn("Failed to write final status", error));
        Tell($"Session completed. Total levels: {_currentProgress?.completedLevels.Count ?? 0}");
    }

    public static void SignalReadyToClose()
    {
        // Set before the file is written, so the game itself knows even if the signal cannot be
        // saved.
        IsReadyToClose = true;
        if (Write(ReadyToClose, new { readyToClose = true, signaledAt = Device.Now },
            static error => Warn("Failed to write ready-to-close signal", error)))
            Tell("✅ Signaled ready to close to Bot Monitor");
    }

    /// <summary>The next run begins from the first level.</summary>
    public static void ClearProgress()
    {
        // Without this the next save would bring the deleted progress back. The ready-to-close
        // file is left to InitializeSession.
        _currentProgress = null;
        foreach (string file in (string[])[Progress, Status, Control]) Delete(file);
        Tell("Progress cleared");
    }

    public static string GetProgressSummary() => _currentProgress is not { } progress ? "No active session"
        : string.Create(CultureInfo.InvariantCulture, $"""
            Session: {progress.sessionId}
            Completed: {progress.completedLevels.Count} levels
            This session: {_levelsCompletedThisSession} levels
            Duration: {SessionSeconds / 60:F1} minutes
            """);

    static string PathOf(string file) => Path.Combine(Folder, file);

    /// <summary>Reads a file of the bots' progress; null if there is none.</summary>
    static T? Read<T>(string file) where T : class => !File.Exists(PathOf(file)) ? null
        : JsonSerializer.Deserialize<T>(File.ReadAllText(PathOf(file)), format)
            ?? throw new JsonException("It holds nothing.");

    /// <summary>
    /// Returns whether the file was written. Only file errors go to the given handler; an error in
    /// turning the record into JSON reaches the caller.
    /// </summary>
    static bool Write<T>(string file, T record, Action<Exception> failed)
    {
        try
        {
            SafeFile.Write(PathOf(file), JsonSerializer.SerializeToUtf8Bytes(record, format));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            failed(error);
            return false;
        }
    }

    static void Delete(string file)
    {
        try
        {
            // Does not complain about a missing file but throws if the folder is missing, hence
            // the exception to the warning below.
            File.Delete(PathOf(file));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Without the folder there is no file either.
            if (error is not DirectoryNotFoundException) Warn($"Failed to delete {file}", error);
        }
    }

    static void Tell(string text) => EngineLog.Info($"[BotProgressTracker] {text}");

    static void Warn(string text, Exception error) =>
        EngineLog.Warning($"[BotProgressTracker] {text}: {error.Message}");
}
