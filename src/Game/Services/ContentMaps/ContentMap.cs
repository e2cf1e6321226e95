using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>Which files deliver which records, for each database.</summary>
public sealed class ContentMap : ICloneable
{
    /// <summary>The version of the format; null or empty in a document of the old one.</summary>
    public string? formatVersion;

    public string version = "";
    public Dictionary<Domain, DomainContentMap> content = new();

    [JsonIgnore]
    public int Count => content.Count;

    public DomainContentMap this[Domain domain]
    {
        get => content[domain];
        set => content[domain] = value;
    }

    public bool ContainsKey(Domain domain) => content.ContainsKey(domain);

    /// <summary>The files of a domain; an empty map, which is not stored, for a domain without any.</summary>
    public DomainContentMap GetSafe(Domain domain) => content.GetValueOrDefault(domain) ?? new DomainContentMap();

    public DomainContentMap? GetValueOrDefault(Domain domain, DomainContentMap? @default) =>
        content.GetValueOrDefault(domain) ?? @default;

    /// <summary>A copy that shares the domains' maps with this one.</summary>
    public object Clone() =>
        new ContentMap { formatVersion = formatVersion, version = version, content = new(content) };
}

/// <summary>The files of one database.</summary>
public sealed class DomainContentMap
{
    public string version = "";
    public List<ContentMapEntry> content = new();

    public bool Contains(string guid) => Find(guid) != null;

    /// <summary>The first file that delivers that record.</summary>
    public ContentMapEntry? Find(string guid) => content.Find(entry => entry.Contains(guid));
}

/// <summary>One file, and the records that it delivers.</summary>
public sealed class ContentMapEntry
{
    static readonly StringComparer GUIDComparer = StringComparer.Ordinal;

    [JsonConverter(typeof(JsonStringEnumConverter<Domain>))]
    public Domain domain;

    public string url = "";

    /// <summary>The file's name within its domain and version.</summary>
    public string file = "";

    public string tag = "";

    [JsonConverter(typeof(JsonStringEnumConverter<ContentType>))]
    public ContentType type;

    /// <summary>The GUIDs of the records that the file delivers.</summary>
    public List<string> content = new();

    public bool Contains(string guid) => content.Contains(guid, GUIDComparer);
}

/// <summary>
/// An entry of a content map with what it has delivered: an <see cref="AssetBundle"/> or a JSON text.
/// </summary>
public readonly record struct ContentDownloadInfo(ContentMapEntry entry, object? content);
