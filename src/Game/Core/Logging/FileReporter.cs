using System.Globalization;

namespace Purlpaws.Report;

/// <summary>Writes crash reports beside the player's data, one file a run, to be sent with a complaint.</summary>
public sealed class FileReporter : Reporter
{
    readonly string path = Path.Combine(Folders.Data, "crashes",
        Device.Now.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture) + ".txt");

    // At once: when the program is going down, this is the last chance to write.
    public override void Send(string message)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.AppendAllText(path, message);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"A crash report could not be written to {path}: {error.Message}");
        }
    }
}
