using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Purlpaws.Attributes;

namespace Purlpaws;

/// <summary>
/// Settings that designers tune in a file named like the class, somewhere below <c>content/settings</c>:
/// <code>
/// public sealed class ExampleSettings : ScriptableSettings&lt;ExampleSettings&gt;
/// {
///     public static int Percent => GetInstance().percent;
///     int percent = 20;
/// }
/// </code>
/// The file sets the fields, private ones too, each by its name. What it leaves out stays as the class has it; if it
/// cannot be read, all of it does.
/// </summary>
public abstract class ScriptableSettings<T> where T : ScriptableSettings<T>, new()
{
    static T? instance;

    static ScriptableSettings() => Statics.OnReset(static () => instance = null);

    public static T GetInstance() => instance ??= Load() ?? new T();

    /// <summary>Reads the file anew; null, with a message, if it cannot be read.</summary>
    public static T? Load() => SettingsFiles.Read<T>(GetFileName());

    /// <summary>The name of the settings' file, without folder and extension.</summary>
    public static string GetFileName() => new T().FileName;

    protected virtual string FileName => typeof(T).Name;
}

/// <summary>Finds and reads the files of <see cref="ScriptableSettings{T}"/>.</summary>
static class SettingsFiles
{
    static readonly JsonSerializerOptions form = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        Converters = { new JsonEnums(), new JsonColors() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { ReadFields } },
    };

    public static T? Read<T>(string name) where T : ScriptableSettings<T>, new()
    {
        try
        {
            return (T)Parse(typeof(T), Find(typeof(T), name) ?? throw new FileNotFoundException("There is none."));
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            string line = error is JsonException { LineNumber: { } number } ? $"Line {number + 1}: " : "";
            EngineLog.Error(
                $"The settings file {name}.json cannot be read, the game's own values hold: {line}{error.Message}");
            return null;
        }
    }

    /// <summary>Reports each file that its class refuses, with the line.</summary>
    public static void Check(Action<string> report)
    {
        foreach (var settings in typeof(SettingsFiles).Assembly.GetTypes().Where(IsSettings))
        {
            string name = (string)settings.BaseType!.GetMethod("GetFileName")!.Invoke(null, null)!;
            if (Find(settings, name) is not { } path) continue;
            try
            {
                Parse(settings, path);
            }
            catch (JsonException error)
            {
                string file = Path.GetRelativePath(Assets.Folder, path).Replace('\\', '/');
                report($"{new Place(file, (int)(error.LineNumber ?? 0) + 1)}: {error.Message}");
            }
        }
    }

    internal static bool IsSettings(Type type) => type.BaseType is { IsGenericType: true } parent
        && parent.GetGenericTypeDefinition() == typeof(ScriptableSettings<>);

    static string? Find(Type settings, string name) => Directory
        .EnumerateFiles(Path.Combine(Assets.Folder, GetFilePath(settings)), name + ".json", SearchOption.AllDirectories)
        .FirstOrDefault();

    static object Parse(Type settings, string path) =>
        JsonSerializer.Deserialize(File.ReadAllText(path), settings, form)
        ?? throw new JsonException("It holds nothing.");

    /// <summary>The folder below the content that has the file, somewhere in it.</summary>
    static string GetFilePath(Type settings) =>
        settings.GetCustomAttribute<PathOverrideAttribute>()?.newPath ?? "settings";

    static void ReadFields(JsonTypeInfo type)
    {
        if (!IsSettings(type.Type)) return;

        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic |
            BindingFlags.DeclaredOnly;
        type.Properties.Clear();
        foreach (var field in type.Type.GetFields(own))
        {
            if (field.IsDefined(typeof(CompilerGeneratedAttribute))) continue;
            var member = type.CreateJsonPropertyInfo(field.FieldType, field.Name);
            member.Set = field.SetValue;
            member.IsSetNullable = false;
            type.Properties.Add(member);
        }
    }
}

/// <summary>Settings write a colour like "#F0453F".</summary>
sealed class JsonColors : JsonConverter<Color>
{
    public override Color Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        Color.TryParse(reader.GetString(), out var color) ? color : throw new JsonException("That is no colour.");

    public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) =>
        throw new NotSupportedException("Settings are only read.");
}
