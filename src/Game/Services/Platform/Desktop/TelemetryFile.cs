using System.Text.Json.Nodes;

namespace Purlpaws.Native;

/// <summary>The platform's telemetry on a desktop: a line of JSON for each event, in the data folder.</summary>
static class TelemetryFile
{
    public static void Write(string name, string json)
    {
        string path = Path.Combine(Folders.Data, "telemetry.jsonl");
        var line = new JsonObject { ["time"] = Device.UtcNow, ["name"] = name, ["event"] = JsonNode.Parse(json) };
        try
        {
            BoundedFile.AppendLine(path, line.ToJsonString());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"Telemetry could not be written to {path}: {error.Message}");
        }
    }
}
