using System.Globalization;

namespace Purlpaws.Engine;

#pragma warning disable RS0030 // The first lines come before the program has set its device, and from any thread.

/// <summary>Keeps the log in a <see cref="BoundedFile"/>, for where nobody sees a console.</summary>
public sealed class LogFile : IDisposable
{
    const int LongestEntry = 8000;

    readonly Lock writing = new();
    readonly string path;
    readonly long mostBytes;
    string lastText = "";
    int repeats;

    /// <summary>Writes all entries from now on.</summary>
    public LogFile(string path, long mostBytes = BoundedFile.UsualLimit)
    {
        (this.path, this.mostBytes) = (path, mostBytes);
        EngineLog.Written += Write;
    }

    public void Dispose()
    {
        EngineLog.Written -= Write;
        lock (writing) TellRepeats();
    }

    void Write(LogEntry entry)
    {
        string text = entry.Kind == LogKind.Exception ? $"{entry.Text}\n{entry.StackTrace}" : entry.Text;
        lock (writing)
        {
            // A message that comes in every frame must not push out the ones that led to it.
            if (text == lastText)
            {
                repeats++;
                return;
            }
            TellRepeats();
            lastText = text;
            string time = DateTime.UtcNow.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture);
            Append($"{time} {entry.Kind}: {text[..Math.Min(text.Length, LongestEntry)]}");
        }
    }

    void TellRepeats()
    {
        if (repeats > 0) Append($"(and {repeats} more times)");
        repeats = 0;
    }

    void Append(string line)
    {
        try
        {
            BoundedFile.AppendLine(path, line, mostBytes);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The log is no place to tell that the log fails.
        }
    }
}
