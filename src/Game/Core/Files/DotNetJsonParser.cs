using System.Collections;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Purlpaws;

/// <summary>
/// The game's JSON. Public fields and properties go under their own names, enumerations as numbers (their names are
/// read as well). What a text leaves out keeps the value that the constructor gave it, and so does a member that
/// may not be null where the text says null, unless it is required; lists and maps that are there already are added
/// to.
/// </summary>
public static class DotNetJsonParser
{
    static readonly JsonSerializerOptions plain = Options(LeaveOutEmptyCollections);
    static readonly JsonSerializerOptions plainIndented = new(plain) { WriteIndented = true };
    static readonly JsonSerializerOptions typed = Options(NameTypes);

    /// <summary>Nothing, for an empty text. A faulty one throws a <see cref="JsonException"/>.</summary>
    public static T? Deserialize<T>(string json) => Read<T>(json, plain);

    /// <summary>For documents that are too long for one piece of memory.</summary>
    public static T? Deserialize<T>(Stream json) => JsonSerializer.Deserialize<T>(json, plain);

    public static void Serialize(Stream json, object obj) => JsonSerializer.Serialize(json, obj, plain);

    /// <summary>Leaves empty collections out.</summary>
    public static string Serialize(object? obj, bool indented = false) =>
        JsonSerializer.Serialize(obj, indented ? plainIndented : plain);

    /// <summary>Reads what <see cref="PolySerialize"/> wrote.</summary>
    public static T? PolyDeserialize<T>(string json) => Read<T>(json, typed);

    /// <summary>Keeps empty collections, and names the class where a base class or an interface is declared.</summary>
    public static string PolySerialize<T>(T obj) => JsonSerializer.Serialize(obj, typed);

    static T? Read<T>(string json, JsonSerializerOptions options) =>
        string.IsNullOrWhiteSpace(json) ? default : JsonSerializer.Deserialize<T>(json, options);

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
            var asked = member.ShouldSerialize;
            member.ShouldSerialize = (owner, value) =>
                value is not ICollection { Count: 0 } && (asked == null || asked(owner, value));
        }
    }

    /// <summary>A document may name only classes that fit the member and live beside its type.</summary>
    static void NameTypes(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object || type.Type.IsSealed || type.Type == typeof(object)) return;

        var variants = new JsonPolymorphismOptions
        {
            TypeDiscriminatorPropertyName = "$type",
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

    static string NameOf(Type type) => $"{type.FullName}, {type.Assembly.GetName().Name}";
}
