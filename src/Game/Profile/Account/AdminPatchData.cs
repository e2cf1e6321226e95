using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>Corrections of a player's belongings by the game's makers, newest first.</summary>
public sealed class AdminPatchData(IEnumerable<Patch> patches)
{
    readonly List<Patch> _patches = patches.OrderByDescending(static patch => patch.timestamp).ToList();

    public IReadOnlyList<Patch> Patches => _patches;

    public bool IsEmpty => _patches.Count == 0;

    /// <summary>Throws if one of the patches cannot be read.</summary>
    public static AdminPatchData Deserialize(string json)
    {
        var patches = BackendHelper.ReadArray<Patch>(json);
        foreach (var patch in patches)
        {
            patch.data = BackendHelper.ReadArray<PatchData>(patch.patch);
            if (patch.data.Any(static entry => entry.guid == "")) throw new JsonException("A patch names no item");
        }
        return new AdminPatchData(patches);
    }

    /// <summary>The sums by the item that they concern.</summary>
    public Dictionary<string, InventoryItemData> GetUpdatedItems()
    {
        var items = new Dictionary<string, InventoryItemData>();
        foreach (var entry in Entries)
        {
            if (items.TryGetValue(entry.guid, out var item)) item.quantity += entry.value.quantity;
            else items[entry.guid] = Snapshot.Of(entry.value);
        }
        return items;
    }

    public override string ToString() => IsEmpty ? "AdminPatchData is empty"
        : string.Concat(Entries.Select(static entry => $"guid {entry.guid} with qauntity {entry.value.quantity}\n"));

    IEnumerable<PatchData> Entries => _patches.SelectMany(static patch => patch.data);
}

/// <summary>One correction, as it is sent.</summary>
public sealed class Patch
{
    /// <summary>The JSON text of <see cref="data"/>.</summary>
    public string patch = "";

    /// <summary>When the correction was made; larger is newer.</summary>
    public long timestamp;

    /// <summary>The correction's name; null from a backend that gives its corrections none.</summary>
    public string? id;

    [JsonIgnore] public PatchData[] data = [];

    /// <summary>The name by which the save remembers that this correction has been applied.</summary>
    [JsonIgnore] public string Name => id ?? $"{timestamp}-{Helpers.sha1_hash(patch)}";
}

public sealed class PatchData
{
    public string guid = "";

    /// <summary>
    /// The item that is corrected. Its quantity is what the player gains, or loses if it is negative.
    /// </summary>
    public InventoryItemData value = new();
}
