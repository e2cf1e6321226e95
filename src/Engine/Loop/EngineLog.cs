namespace Purlpaws.Engine;

public enum LogKind { Info, Warning, Error, Exception }

public readonly record struct LogEntry(LogKind Kind, string Text, string StackTrace);

/// <summary>The one log that everything ends in. Subscribers see each entry, on the thread that wrote it.</summary>
public static class EngineLog
{
    public static event Action<LogEntry>? Written;

    /// <summary>The least important kind of message that is printed. Subscribers also get the others.</summary>
    public static LogKind LeastPrinted { get; set; }

    public static void Info(string text) => Write(new LogEntry(LogKind.Info, text, ""));
    public static void Warning(string text) => Write(new LogEntry(LogKind.Warning, text, ""));
    public static void Error(string text) => Write(new LogEntry(LogKind.Error, text, Environment.StackTrace));

    public static void Exception(Exception error, object? source = null)
    {
        string from = source == null ? "" : $" in {source}";
        string text = $"{error.GetType().Name}{from}: {error.Message}";
        Write(new LogEntry(LogKind.Exception, text, error.StackTrace ?? ""));
    }

    static void Write(LogEntry entry)
    {
        if (entry.Kind >= LeastPrinted) Print(entry);
        foreach (var listener in Delegate.EnumerateInvocationList(Written))
        {
            try
            {
                listener(entry);
            }
            catch (Exception error)
            {
                // Not to the log: the same listener would hear of it.
                Print(Console.Error, $"A listener of the log fails: {error}");
            }
        }
    }

    static void Print(LogEntry entry)
    {
        if (entry.Kind == LogKind.Info) Print(Console.Out, entry.Text);
        else if (entry.Kind == LogKind.Exception) Print(Console.Error, $"{entry.Text}\n{entry.StackTrace}");
        else Print(Console.Error, entry.Text);
    }

    static void Print(TextWriter console, string text)
    {
        try
        {
            console.WriteLine(text);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // It was closed, or is a file on a full disk. The game goes on, or ends in order.
        }
    }

    internal static void Clear() => Written = null;
}
