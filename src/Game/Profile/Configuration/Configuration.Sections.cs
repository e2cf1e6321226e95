using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Purlpaws;

// The tables of whole subsystems. Each is null if the document lacks it: then its reader uses its own settings.
// A new one needs one property here; its name is the member's name in the document.
public static partial class Configuration
{
    static readonly Dictionary<string, object?> sections = new();

    static T? GetSection<T>([CallerMemberName] string name = "") where T : class
    {
        var source = Loaded.Sections;
        if (sections.TryGetValue(name, out var known)) return (T?)known;

        T? section = null;
        try
        {
            if (source?.TryGetValue(name, out var text) == true) section = DotNetJsonParser.Deserialize<T>(text.GetRawText());
        }
        catch (JsonException error)
        {
            GameLogger.Error("The configuration's section {0} cannot be read and is left out: {1}", name, error.Message);
        }
        sections[name] = section;
        return section;
    }

    static void SetSection<T>(T? section, [CallerMemberName] string name = "") where T : class
    {
        Init();
        sections[name] = section;
        UpdateVersion++;
    }
}
