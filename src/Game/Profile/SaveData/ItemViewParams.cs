using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>How a knitted thing looks, part by part.</summary>
public sealed class ItemViewParams
{
    /// <summary>An empty object for views that need no colours. It is shared: never add to it.</summary>
    public static readonly ItemViewParams Default = new();

    public List<ItemPartParams> partParams = new();

    public ItemViewParams() { }

    public ItemViewParams(ItemViewParams? other)
    {
        foreach (var part in other?.partParams ?? []) partParams.Add(new ItemPartParams(part));
    }
}

/// <summary>The yarn of one part. Parts are named "layer_0", "layer_1" and, behind the pet, "layer_0_back".</summary>
public sealed class ItemPartParams
{
    public const string LayerPrefix = "layer_", BackSuffix = "_back";
    public const int MostLayers = 3;

    public string itemPartName = "";

    /// <summary>The colour of the part; None if it isn't coloured.</summary>
    public ChipColor color = ChipColor.None;

    public string? patternGUID = "";

    string? trimmedName;

    public ItemPartParams() { }

    public ItemPartParams(ItemPartParams other)
    {
        itemPartName = other.ItemPartNameTrimmed;
        color = other.color;
        patternGUID = other.patternGUID;
    }

    /// <summary>Kept from the first reading on: after a change of the name, <see cref="InvalidateCache"/>.</summary>
    [JsonIgnore]
    public string ItemPartNameTrimmed => trimmedName ??= itemPartName.Trim();

    [JsonIgnore]
    public bool IsKnitted => color != ChipColor.None || !string.IsNullOrEmpty(patternGUID);

    public void InvalidateCache() => trimmedName = null;

    public int GetLayerIndex(bool withBack, int startsIndex) =>
        ParseLayerIndex(ItemPartNameTrimmed, withBack, startsIndex);

    /// <summary>Which of a garment's three layers a part is; -1 for none.</summary>
    /// <param name="withBack">A back part counts as its layer.</param>
    /// <param name="startsIndex">The number in the name of the lowest layer.</param>
    public static int ParseLayerIndex(string itemPartName, bool withBack, int startsIndex)
    {
        string name = withBack ? itemPartName.Replace(BackSuffix, "") : itemPartName.Trim();
        for (int layer = 0; layer < MostLayers; layer++)
            if (name == $"{LayerPrefix}{startsIndex + layer}") return layer;
        return -1;
    }
}

/// <summary>The parts that code asks for by name.</summary>
public static class PartNames
{
    /// <summary>
    /// The name of a layer that takes yarn begins like this, with a number after it. That of its inner side ends in
    /// <see cref="Back"/>.
    /// </summary>
    public const string Layer = ItemPartParams.LayerPrefix, Back = ItemPartParams.BackSuffix;

    /// <summary>The whole item as one picture.</summary>
    public const string Main = "mainSprite";

    /// <summary>The dashed edges of the layers on the needles.</summary>
    public const string Contour = "contour";

    /// <summary>The parts that no yarn colours, such as light, buttons and bells.</summary>
    public const string Shine = "shine";

    // Of a pattern: its material for garments, the one for threads and buttons, and the colour of its sparks.
    public const string PatternCloth = "patternCloth", PatternUI = "patternUI", PatternParticle = "patternParticle";
}
