using System.Globalization;

namespace Purlpaws;

/// <summary>The version of the content in force, such as "2026.12.26.0": year, month, day and build.</summary>
public record struct ContentVersion
{
    public const string fileName = "contentVersion";

    /// <summary>The version of the content; null if its document is missing or unreadable.</summary>
    public string? Version;

    /// <summary>Reads the content's version. It never throws: what goes wrong is logged.</summary>
    public static async Task<ContentVersion> Load()
    {
        var document = Assets.Load<string>(fileName + "Android");
        try
        {
            return DotNetJsonParser.Deserialize<ContentVersion>(await document.Task ?? throw document.Error!);
        }
        catch (Exception error)
        {
            EngineLog.Error($"The content's version cannot be read: {error.Message}");
            return default;
        }
        finally
        {
            document.Release();
        }
    }

    /// <summary>
    /// The version's four numbers. All are 0 unless it has four parts; a part that is no number throws.
    /// </summary>
    public readonly (int Year, int Month, int Day, int Build) Parse() =>
        Version?.Split('.') is [var year, var month, var day, var build]
            ? (Number(year), Number(month), Number(day), Number(build)) : default;

    internal static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
