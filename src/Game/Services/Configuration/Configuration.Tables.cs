using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Purlpaws;

// Tables of whole subsystems, by their names.
public static partial class Configuration
{
    static readonly Dictionary<string, object?> sections = new();

    /// <summary>
    /// Reads a table of the configuration, and returns the same object until another document is loaded. Null if the
    /// document lacks it: its reader then uses defaults of its own.
    /// </summary>
    static T? Section<T>([CallerMemberName] string name = "") where T : class
    {
        var document = Loaded;
        if (!sections.TryGetValue(name, out var section)) sections[name] = section = ReadSection<T>(document, name);
        return (T?)section;
    }

    static void SetSection<T>(T? section, [CallerMemberName] string name = "") where T : class
    {
        var texts = Loaded.Sections ??= new();
        if (section == null) texts.Remove(name);
        else texts[name] = JsonElement.Parse(DotNetJsonParser.Serialize(section));
        sections[name] = section;
        Changed();
    }

    static T? ReadSection<T>(Document document, string name) where T : class
    {
        if (document.Sections?.TryGetValue(name, out var text) != true) return null;
        try
        {
            if (HasNullInList(text)) throw new JsonException("One of its lists holds a null.");
            return DotNetJsonParser.Deserialize<T>(text.GetRawText());
        }
        catch (JsonException error)
        {
            GameLogger.Error("The configuration's section {0} cannot be read and is left out: {1}", name,
                error.Message);
            return null;
        }
    }

    static bool HasNullInList(JsonElement json) => json.ValueKind switch
    {
        JsonValueKind.Array =>
            json.EnumerateArray().Any(static entry => entry.ValueKind == JsonValueKind.Null || HasNullInList(entry)),
        JsonValueKind.Object => json.EnumerateObject().Any(static member => HasNullInList(member.Value)),
        _ => false,
    };
}
