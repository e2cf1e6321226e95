using System.Globalization;

namespace Purlpaws.Report;

/// <summary>
/// Writes what went wrong unexpectedly into a file beside the player's data, one a run, to be sent with a
/// complaint. Nothing leaves the machine by itself.
/// </summary>
public sealed class CrashHandler : Component
{
    readonly HashSet<string> reported = new();
    readonly string deviceId = Device.Id;
    readonly string path = Path.Combine(Folders.Data, "crashes",
        Device.Now.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture) + ".txt");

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

    // Called on whichever thread failed. When the program is going down, this is the last chance to write.
    void Report(string message, string stackTrace)
    {
        lock (reported)
        {
            // What fails in every frame is told once, also if its message counts along.
            if (!reported.Add(stackTrace == "" ? message : stackTrace)) return;
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                File.AppendAllText(path, GetCrashReport(message, stackTrace));
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                EngineLog.Error($"A crash report could not be written to {path}: {error.Message}");
            }
        }
    }

    string GetCrashReport(string message, string stackTrace) =>
        $"""
        ```
        Unhandled Exception

        ID:      {deviceId}
        Device:  {Device.Facts.Model}
        Version: {Device.Facts.AppVersion}

        {message}

        Stack Trace:
        {stackTrace}
        ```

        """;
}
