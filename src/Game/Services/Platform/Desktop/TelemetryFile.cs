using System.Text.Json.Nodes;

namespace Purlpaws.Native;

/// <summary>The platform's telemetry on a desktop: a line of JSON for each event, in the data folder.</summary>
static class TelemetryFile
{
    const long MostBytes = 1 << 20;

    public static void Write(string name, string json)
    {
        string path = Path.Combine(Folders.Data, "telemetry.jsonl");
        var line = new JsonObject { ["time"] = Device.UtcNow, ["name"] = name, ["event"] = JsonNode.Parse(json) };
        try
        {
            if (new FileInfo(path) is { Exists: true, Length: > MostBytes })
                File.Move(path, path + ".old", overwrite: true);
            File.AppendAllText(path, line.ToJsonString() + "\n");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"Telemetry could not be written to {path}: {error.Message}");
        }
    }
}
