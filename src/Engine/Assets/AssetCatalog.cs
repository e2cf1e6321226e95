using System.Text.Json;

namespace Purlpaws.Engine;

/// <summary>
/// Finds assets by key: an address, a GUID or a label that several share. It joins the lists in content/catalog;
/// what is not listed there has its path as its address.
/// </summary>
public sealed class AssetCatalog
{
    static readonly JsonSerializerOptions format = new()
    {
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    readonly Dictionary<string, List<AssetLocation>> locations = new();

    AssetCatalog(string id) => Id = id;

    public string Id { get; }

    public IReadOnlyCollection<string> Keys => locations.Keys;

    /// <summary>Everything behind a key; empty if it is unknown.</summary>
    public IReadOnlyList<AssetLocation> Locate(string key) => locations.TryGetValue(key, out var found) ? found : [];

    /// <summary>Lists an asset under an address (by default its path), a GUID and labels.</summary>
    public void Add(string path, string? address = null, string? guid = null, params ReadOnlySpan<string> labels)
    {
        var location = new AssetLocation(address ?? path, path);
        AddKey(location.PrimaryKey, location);
        if (guid != null) AddKey(guid, location);
        foreach (string label in labels) AddKey(label, location);
    }

    internal static AssetCatalog Read(string id, string folder)
    {
        var catalog = new AssetCatalog(id);
        if (!Directory.Exists(folder)) return catalog;
        foreach (string file in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            try
            {
                foreach (var entry in JsonSerializer.Deserialize<Entry[]>(File.ReadAllBytes(file), format) ?? [])
                    catalog.Add(entry.Path, entry.Address, entry.Guid, entry.Labels);
            }
            catch (Exception error) when (error is JsonException or IOException)
            {
                EngineLog.Error($"The catalog {file} cannot be read: {error.Message}");
            }
        }
        return catalog;
    }

    void AddKey(string key, AssetLocation location)
    {
        if (!locations.TryGetValue(key, out var found)) locations[key] = found = new List<AssetLocation>();
        found.Add(location);
    }

    sealed record Entry
    {
        public required string Path { get; init; }
        public string? Address { get; init; }
        public string? Guid { get; init; }
        public string[] Labels { get; init; } = [];
    }
}
