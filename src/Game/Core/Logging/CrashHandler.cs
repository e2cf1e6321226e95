namespace Purlpaws.Report;

/// <summary>Takes crash reports somewhere.</summary>
public abstract class Reporter : Component
{
    /// <summary>Called on whichever thread failed.</summary>
    public abstract void Send(string message);
}

/// <summary>Turns what went wrong unexpectedly into a report, and hands it to its reporters.</summary>
public sealed class CrashHandler : Component
{
    readonly HashSet<string> reported = new();
    readonly string _uniqueId = Device.Id;

    public required Reporter[] _reporters { get; init; }

    /// <summary>Reports to the team's chat, if the settings say where. The platform's SDK keeps files.</summary>
    public static CrashHandler Build()
    {
        var node = new Node("Crash Reports");
        node.KeepAcrossScenes();
        return node.Add(new CrashHandler { _reporters = [node.Add(new ChatReporter())] });
    }

    protected override void OnCreate()
    {
        EngineLog.Written += HandleLog;
        AppDomain.CurrentDomain.UnhandledException += OnUnresolvedException;
    }

    protected override void OnDestroy()
    {
        EngineLog.Written -= HandleLog;
        AppDomain.CurrentDomain.UnhandledException -= OnUnresolvedException;
    }

    void HandleLog(LogEntry entry)
    {
        if (entry.Kind == LogKind.Exception) Report(entry.Text, entry.StackTrace);
    }

    void OnUnresolvedException(object sender, UnhandledExceptionEventArgs arguments)
    {
        if (arguments.ExceptionObject is Exception error) Report(error.Message, error.StackTrace ?? "");
    }

    void Report(string message, string stackTrace)
    {
        lock (reported)
        {
            // An error that comes in every frame is reported once, even if its message has a number that changes.
            if (reported.Add(stackTrace == "" ? message : stackTrace)) SendReport(GetCrashReport(message, stackTrace));
        }
    }

    public void SendReport(string report)
    {
        foreach (var reporter in _reporters) reporter.Send(report);
    }

    public string GetCrashReport(string message, string stackTrace) =>
        $"""
        ```
        Unhandled Exception

        ID:      {_uniqueId}
        Device:  {Device.Facts.Model}
        Version: {Helpers.GetVersion()}

        {message}

        Stack Trace:
        {stackTrace}
        ```

        """;
}
