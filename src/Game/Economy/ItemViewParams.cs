/*
 * Stores the colour and pattern of each part of a thing. The copy constructors go down to the
 * single parts, so a copy can be changed without touching its source.
 */
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>How a knitted thing looks, part by part.</summary>
public sealed class ItemViewParams
{
    public List<ItemPartParams> partParams = new();

    public ItemViewParams() { }

    /// <summary>
    /// Null gives an empty list, so a record without view parameters needs no check.
    /// </summary>
    public ItemViewParams(ItemViewParams? other)
    {
        foreach (var part in other?.partParams ?? []) partParams.Add(new ItemPartParams(part));
    }
}

public sealed class ItemPartParams
{
    public string itemPartName = "";

    /// <summary>None if the part isn't coloured.</summary>
    public ChipColor color = ChipColor.None;

    public string? patternGUID = "";

    public ItemPartParams() { }

    public ItemPartParams(ItemPartParams other)
    {
        itemPartName = other.itemPartName;
        color = other.color;
        patternGUID = other.patternGUID;
    }

    [JsonIgnore]
    public string ItemPartNameTrimmed => itemPartName.Trim();

    /// <summary>
    /// Worked out from the colour and pattern, hence not written to the save. Either one is enough.
    /// </summary>
    [JsonIgnore]
    public bool IsKnitted => color != ChipColor.None || !string.IsNullOrEmpty(patternGUID);
}
