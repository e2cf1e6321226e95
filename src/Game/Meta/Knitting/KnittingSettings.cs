namespace Purlpaws;

/// <summary>The parts of a thing that are knitted, and the yarn that each takes.</summary>
public sealed partial class KnittingSettings
{
    public List<Entry> values = new();

    public Entry? Find(string partName) => values.Find(entry => entry.LayerNameTrimmed == partName.Trim());

    public sealed class Entry
    {
        public string layerName = "";
        public int layerCost;

        public string LayerNameTrimmed => layerName.Trim();
    }
}
