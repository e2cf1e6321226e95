using System.Buffers;
using System.Text;
using System.Text.Json;

namespace Purlpaws.Analytic;

/// <summary>
/// The analytics service of a desktop: a line of JSON for each event, in the data folder. Nothing leaves the machine.
/// Another thread writes the file, so that only <see cref="Flush"/> waits for the disk.
/// </summary>
public sealed class EventFile(string path, long mostBytes = EventFile.MostBytes) : IAnalyticsService
{
    public const string FileName = "analytics.jsonl";

    /// <summary>
    /// The size of a full file. One of them is kept beside the current one; together they stay under 10 MB.
    /// </summary>
    const long MostBytes = 4 << 20;

    readonly ArrayBufferWriter<byte> line = new();
    Task writing = Task.CompletedTask;
    string environment = "";
    bool isCollecting;

    /// <summary>
    /// The last write has failed, so further failures are not logged. Only one write at a time uses this.
    /// </summary>
    bool hasFailed;

    public bool IsInitialized { get; private set; }
    public string? ExternalUserId { get; set; }

    public Task InitializeAsync(string environment)
    {
        this.environment = environment;
        IsInitialized = true;
        return Task.CompletedTask;
    }

    public void StartDataCollection() => isCollecting = true;

    public void RecordEvent(CustomEvent customEvent)
    {
        if (!isCollecting) return;
        string text = Format(customEvent);
        writing = writing.ContinueWith(_ => Append(text), TaskScheduler.Default);
    }

    /// <summary>Returns when all that was recorded is in the file.</summary>
    public void Flush() => writing.Wait();

    string Format(CustomEvent customEvent)
    {
        var settings = DotNetJsonParser.defaultSettings;
        line.ResetWrittenCount();
        using (var json = new Utf8JsonWriter(line, new JsonWriterOptions { Encoder = settings.Encoder }))
        {
            json.WriteStartObject();
            json.WriteString("time", Device.UtcNow);
            json.WriteString("environment", environment);
            json.WriteString("user", ExternalUserId);
            json.WriteString("name", customEvent.Name);
            json.WriteStartObject("event");
            foreach (var (key, value) in customEvent.Parameters)
            {
                json.WritePropertyName(key);
                // Unquoted, a group can be read by any tool for JSON.
                if (value is string group && AnalyticHelper.serializeableGroups.Contains(key))
                    json.WriteRawValue(group, skipInputValidation: true);
                else
                    PayloadJson.WriteValue(json, value, settings);
            }
            json.WriteEndObject();
            json.WriteEndObject();
        }
        return Encoding.UTF8.GetString(line.WrittenSpan);
    }

    void Append(string text)
    {
        try
        {
            BoundedFile.AppendLine(path, text, mostBytes);
            hasFailed = false;
        }
        catch (Exception error)
        {
            // Whatever is not caught here would be thrown at the game by the next Flush.
            if (!hasFailed) EngineLog.Warning($"Events could not be written to {path}: {error.Message}");
            hasFailed = true;
        }
    }
}
