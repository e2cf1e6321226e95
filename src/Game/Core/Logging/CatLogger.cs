/*
 * Sends the messages of one log category to the engine's log, or drops them. The level methods end
 * in Write, which asks GameLogger for the category's present settings, so a new setup also reaches
 * loggers made before it. A CatLoggerBuilder gathers text and hands it to its logger at INFO on
 * Dispose.
 */
using System.Globalization;
using System.Text;

namespace GameLogging;

public enum LogLevel
{
    ALL = 0,
    DEBUG = 1,
    INFO = 2,
    WARN = 3,
    ERROR = 4,
    /// <summary>
    /// Above ERROR, so as a minimum it drops whatever the level methods send.
    /// </summary>
    NONE = 666,
}

/// <summary>One category of the log. With values, the message is a format with {0}, {1} and so on.</summary>
public sealed class CatLogger(Category category)
{
    public void Debug(string message, params ReadOnlySpan<object?> values) => Write(LogLevel.DEBUG, message, values);
    public void Log(string message, params ReadOnlySpan<object?> values) => Write(LogLevel.INFO, message, values);
    public void Info(string message, params ReadOnlySpan<object?> values) => Write(LogLevel.INFO, message, values);
    public void Warn(string message, params ReadOnlySpan<object?> values) => Write(LogLevel.WARN, message, values);
    public void Error(string message, params ReadOnlySpan<object?> values) => Write(LogLevel.ERROR, message, values);

    void Write(LogLevel level, string message, ReadOnlySpan<object?> values)
    {
        var config = GameLogger.ConfigOf(category);
        // Comes before the formatting, so a dropped message costs none: at WARN (3), an Info (2)
        // ends here.
        if (level < config.MinLevel) return;

        // Without values the message isn't parsed, so braces in it stay as they are; with values a
        // literal brace must be doubled, or Format can throw.
        string text = values.Length == 0 ? message : string.Format(CultureInfo.InvariantCulture, message, values);
        string line = $"{$"[{category.Name}]".Colorify(config.Color)} {text}";
        switch (level)
        {
            case LogLevel.ERROR: EngineLog.Error(line); break;
            case LogLevel.WARN: EngineLog.Warning(line); break;
            default: EngineLog.Info(line); break;
        }
    }
}

/// <summary>Collects a long message; it is logged as one when the builder is disposed.</summary>
public sealed class CatLoggerBuilder(CatLogger logger) : IDisposable
{
    readonly StringBuilder text = new();

    public CatLoggerBuilder Append(object? part)
    {
        text.Append(CultureInfo.InvariantCulture, $"{part}");
        return this;
    }

    public CatLoggerBuilder AppendLine(string line = "")
    {
        text.Append(line).Append('\n');
        return this;
    }

    public CatLoggerBuilder AppendFormat(string format, params ReadOnlySpan<object?> values)
    {
        text.AppendFormat(CultureInfo.InvariantCulture, format, values);
        return this;
    }

    public void Dispose()
    {
        if (text.Length > 0) logger.Info(text.ToString());
        // Emptied so that a second Dispose logs nothing.
        text.Clear();
    }
}
