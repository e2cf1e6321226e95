/*
 * Carries the engine's log into the panel. Whichever thread logs only puts its entry in a queue;
 * OnFrame empties that queue and turns the entries into lines, so the panel's collections aren't
 * touched from the logging thread. Two stored preferences decide whether plain messages are left
 * out and whether an error opens the panel.
 */
using System.Collections.Concurrent;
using System.Globalization;
using GameLogging;

namespace Purlpaws;

// The engine's log, as lines of the panel.
public sealed partial class DebugPanel
{
    public const string Errors = "Error", Warnings = "Warning", PlainLogs = "Log";

    const string AutoOpenKey = "DebugAutoOpenLog", IgnoreSimpleKey = "DebugIgnoreSimpleLog";

    /// <summary>The log is written on any thread.</summary>
    readonly ConcurrentQueue<LogEntry> written = new();

    /// <summary>The least that is captured; errors always are.</summary>
    public LogLevel _logLevel { get; init; } = LogLevel.INFO;

    public bool IsOpen { get; set; }

    /// <summary>Whether the panel captures nothing from the log.</summary>
    public bool IgnoresLog { get; set; }

    public static bool OpensOnError
    {
        get => Preferences.GetInt(AutoOpenKey) == 1;
        set => Preferences.SetInt(AutoOpenKey, value ? 1 : 0);
    }

    public static bool IgnoresSimpleLog
    {
        // Without a stored choice this is 1, so plain messages stay out until someone sets it to
        // false.
        get => Preferences.GetInt(IgnoreSimpleKey, absent: 1) == 1;
        set => Preferences.SetInt(IgnoreSimpleKey, value ? 1 : 0);
    }

    protected override void OnRegister() => EngineLog.Written += written.Enqueue;

    /// <summary>
    /// This is a new delegate, but with the same target and method it equals the one added, so it
    /// is removed.
    /// </summary>
    protected override void OnUnregister() => EngineLog.Written -= written.Enqueue;

    protected override void OnFrame()
    {
        while (written.TryDequeue(out var entry)) HandleLog(entry);
    }

    void HandleLog(LogEntry entry)
    {
        // The entry has already left the queue, so what is filtered out here doesn't turn up later
        // when the filter changes.
        if (IgnoresLog || !ShouldPostLogLevel(entry.Kind)) return;
        // The same message from the same place keeps one line.
        string name = (entry.StackTrace + entry.Text).GetHashCode().ToString(CultureInfo.InvariantCulture);
        if (entry.Kind == LogKind.Info) Log(name, PlainLogs, entry.Text);
        else Log(name, entry.Kind == LogKind.Warning ? Warnings : Errors, entry.StackTrace, entry.Text);
        if (entry.Kind >= LogKind.Error) TryOpenPanelOnError();
    }

    bool ShouldPostLogLevel(LogKind kind) => kind switch
    {
        LogKind.Info => _logLevel <= LogLevel.INFO && !IgnoresSimpleLog,
        LogKind.Warning => _logLevel <= LogLevel.WARN,
        _ => true,
    };

    void TryOpenPanelOnError()
    {
        if (!OpensOnError) return;
        // Opening the category first makes its lines visible by the time the panel opens.
        SetCategoryStatus(Errors, true);
        IsOpen = true;
    }
}
