namespace Purlpaws;

/// <summary>The parts of a thing that are knitted, and the yarn that each takes.</summary>
public sealed class KnittingSettings
{
    public List<Entry> values = new();

    /// <summary>A back part goes by the name of its front.</summary>
    public static string GetLayerName(string partName) =>
        partName.Contains(PartNames.Back) ? partName[..^PartNames.Back.Length] : partName;

    /// <summary>The entry of that very part: a back part has none, so nothing is charged twice.</summary>
    public Entry? Find(string partName) => values.Find(entry => entry.LayerNameTrimmed == partName.Trim());

    /// <summary>The cost of a part. A back part has that of its front.</summary>
    public Entry? GetEntry(string partName) => values.Find(entry => entry.LayerNameTrimmed == GetLayerName(partName));

    public bool IsExists(string partName) => GetEntry(partName) != null;
    public int GetPrice(string partName) => GetEntry(partName)?.layerCost ?? 0;

    /// <param name="iteration">How many copies the player has. Every copy costs the same.</param>
    public int GetPriceForGeneration(string partName, int iteration) => (int)(GetPrice(partName) + 0.5f);

    public IEnumerable<string> GetLayerNames() => values.Select(static entry => entry.LayerNameTrimmed);

    public void AddEntry(string partName)
    {
        if (!IsExists(partName)) values.Add(new Entry { layerName = partName.Trim() });
    }

    public sealed class Entry
    {
        public string layerName = "";
        public int layerCost;

        string? _layerNameTrimmed;

        /// <summary>Cached: after a change of the name, call <see cref="InvalidateCache"/>.</summary>
        public string LayerNameTrimmed =>
            string.IsNullOrEmpty(_layerNameTrimmed) ? _layerNameTrimmed = layerName.Trim() : _layerNameTrimmed;

        public void InvalidateCache() => _layerNameTrimmed = null;
    }
}
