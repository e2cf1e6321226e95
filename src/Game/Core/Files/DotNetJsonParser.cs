using System.Collections;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Purlpaws;

/// <summary>
/// The game's JSON. Public fields and properties go under their own names, enumerations as numbers, or as names where
/// they are the keys of a map (both are read everywhere). What a text leaves out keeps the value that the constructor
/// gave it, and so does a member that may not be null where the text says null, unless it is required; lists and maps
/// that are there already are added to.
/// </summary>
public static class DotNetJsonParser
{
    /// <summary>
    /// Names no classes, and leaves empty collections out but for members with <see cref="JsonIgnoreCondition.Never"/>.
    /// </summary>
    public static readonly JsonSerializerOptions defaultSettings = Options(LeaveOutEmptyCollections);

    /// <summary>Keeps empty collections, and names the class where a base class or an interface is declared.</summary>
    public static readonly JsonSerializerOptions polymorficSettings = WithTypes(Options(static _ => { }));

    /// <summary>
    /// The settings for the save on the device: as short as the default, but each object keeps its class, and whatever
    /// a newer version of the game has added.
    /// </summary>
    public static readonly JsonSerializerOptions saveSettings = KeepingUnknown(WithTypes(defaultSettings));

    /// <summary>The settings for the parts of the save at the backend. They keep what is unknown, too.</summary>
    public static readonly JsonSerializerOptions savePartSettings = KeepingUnknown(polymorficSettings);

    /// <summary>
    /// Reads an object from JSON; null for an empty text. A faulty one throws a <see cref="JsonException"/>.
    /// </summary>
    public static T? Deserialize<T>(string json) => Deserialize<T>(json, defaultSettings);

    public static T? Deserialize<T>(string json, JsonSerializerOptions settings) =>
        string.IsNullOrWhiteSpace(json) ? default : JsonSerializer.Deserialize<T>(json, settings);

    /// <summary>Reads an object from a stream, for documents that are too long for one text.</summary>
    public static T? Deserialize<T>(Stream json, JsonSerializerOptions? settings = null) =>
        JsonSerializer.Deserialize<T>(json, settings ?? defaultSettings);

    public static void Serialize(Stream json, object obj, JsonSerializerOptions? settings = null) =>
        JsonSerializer.Serialize(json, obj, obj.GetType(), settings ?? defaultSettings);

    public static string Serialize(object? obj, bool indented = false, JsonSerializerOptions? settings = null) =>
        Write(obj, typeof(object), indented, settings ?? defaultSettings);

    /// <summary>Reads what <see cref="PolySerialize"/> wrote.</summary>
    public static T? PolyDeserialize<T>(string json) => Deserialize<T>(json, polymorficSettings);

    /// <summary>Writes with <see cref="polymorficSettings"/>.</summary>
    public static string PolySerialize<T>(T obj, bool indented = false) =>
        Write(obj, typeof(T), indented, polymorficSettings);

    /// <summary>
    /// The name of a class as "$type" has it. Those who write surveys know the game's assembly as "Main".
    /// </summary>
    internal static string NameOf(Type type) =>
        $"{type.FullName}, {(type.Namespace == "Purlpaws.Survey.Models" ? "Main" : type.Assembly.GetName().Name)}";

    static string Write(object? obj, Type declared, bool indented, JsonSerializerOptions settings) =>
        JsonSerializer.Serialize(obj, declared == typeof(object) && obj != null ? obj.GetType() : declared,
            indented ? new JsonSerializerOptions(settings) { WriteIndented = true } : settings);

    static JsonSerializerOptions WithTypes(JsonSerializerOptions settings) => new(settings)
    {
        Converters = { new JsonObjects() },
        TypeInfoResolver = settings.TypeInfoResolver!.WithAddedModifier(NameTypes),
    };

    static JsonSerializerOptions KeepingUnknown(JsonSerializerOptions settings)
    {
        var keeping = new JsonSerializerOptions(settings)
        {
            TypeInfoResolver = settings.TypeInfoResolver!.WithAddedModifier(UnknownMembers.Keep),
        };
        // The first converter that fits counts.
        keeping.Converters.Insert(0, new JsonEnums(keepsUnknown: true));
        return keeping;
    }

    static JsonSerializerOptions Options(Action<JsonTypeInfo> shape) => new()
    {
        IncludeFields = true,
        PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate,
        NumberHandling = JsonNumberHandling.AllowReadingFromString | JsonNumberHandling.AllowNamedFloatingPointLiterals,
        AllowOutOfOrderMetadataProperties = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new JsonEnums() },
        RespectNullableAnnotations = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { shape, PassOverNulls } },
    };

    static void PassOverNulls(JsonTypeInfo type)
    {
        foreach (var member in type.Properties)
        {
            if (member.PropertyType.IsValueType) continue;
            // Something null in spite of its type must not keep a whole document from being written.
            member.IsGetNullable = true;
            if (member.IsSetNullable || member.IsRequired || member.Set is not { } set) continue;
            member.IsSetNullable = true;
            member.Set = (owner, value) =>
            {
                if (value != null) set(owner, value);
            };
        }
    }

    static void LeaveOutEmptyCollections(JsonTypeInfo type)
    {
        foreach (var member in type.Properties)
        {
            if (member.PropertyType == typeof(string)) continue;
            if (!member.PropertyType.IsAssignableTo(typeof(IEnumerable))) continue;
            if (member.AttributeProvider?.GetCustomAttributes(typeof(JsonIgnoreAttribute), inherit: true)
                is [JsonIgnoreAttribute { Condition: JsonIgnoreCondition.Never }]) continue;
            var asked = member.ShouldSerialize;
            member.ShouldSerialize = (owner, value) =>
                value is not ICollection { Count: 0 } && (asked == null || asked(owner, value));
        }
    }

    /// <summary>A document may name only classes that fit the member and live beside its type.</summary>
    static void NameTypes(JsonTypeInfo type)
    {
        // What the constructor put there may be of another class than the one that the text names.
        foreach (var member in type.Properties)
            if (!member.PropertyType.IsSealed && !member.PropertyType.IsAssignableTo(typeof(IEnumerable)))
                member.ObjectCreationHandling = JsonObjectCreationHandling.Replace;

        if (type.Kind != JsonTypeInfoKind.Object || type.Type.IsSealed || type.Type == typeof(object)) return;

        var variants = new JsonPolymorphismOptions
        {
            TypeDiscriminatorPropertyName = JsonObjects.TypeMember,
            UnknownDerivedTypeHandling = JsonUnknownDerivedTypeHandling.FallBackToNearestAncestor,
        };
        foreach (var variant in type.Type.Assembly.GetTypes())
        {
            if (variant == type.Type || variant.IsAbstract || variant.ContainsGenericParameters) continue;
            if (!variant.IsAssignableTo(type.Type)) continue;
            variants.DerivedTypes.Add(new JsonDerivedType(variant, NameOf(variant)));
        }
        if (variants.DerivedTypes.Count > 0) type.PolymorphismOptions = variants;
    }
}

/// <summary>JSON without the game's conventions: public fields and properties, all of them written.</summary>
public static class JsonParser
{
    static readonly JsonSerializerOptions settings = new() { IncludeFields = true };

    public static T? Deserialize<T>(string json) => DotNetJsonParser.Deserialize<T>(json, settings);
    public static string Serialize(object? obj) => DotNetJsonParser.Serialize(obj, indented: false, settings);
}
