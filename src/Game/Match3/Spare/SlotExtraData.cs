/*
 * Lets a cell's list of typed numbers be used like a small dictionary. Reading and changing both
 * find an entry through PlaceOf, which takes the first of its type, while Remove drops all of
 * them. Reading accepts a null list; changing needs a real one.
 */
namespace Purlpaws;

public enum SlotExtraDataType
{
    None = 0,
    BonusGeneratorFreq = 1,
    BonusGeneratorCount = 2,
    PyramidColor = 3,
    PyramidRingColor = 4,
    PyramidRingIndex = 5,
}

/// <summary>A number that a designer notes for a cell.</summary>
public readonly record struct SlotExtraData(SlotExtraDataType type, int value)
{
    public override string ToString() => $"{type}: {value}";
}

public static class SlotExtraDataExtentions
{
    /// <summary>
    /// Needed where -1 may be a stored value, since GetValue also returns it for a missing entry.
    /// </summary>
    public static bool ContainsType(this List<SlotExtraData>? list, SlotExtraDataType type) => list.PlaceOf(type) >= 0;

    /// <summary>The value of the first entry of that type; -1 without one.</summary>
    public static int GetValue(this List<SlotExtraData>? list, SlotExtraDataType type) =>
        list.PlaceOf(type) is >= 0 and var place ? list![place].value : -1;

    public static void Remove(this List<SlotExtraData> list, SlotExtraDataType type) =>
        list.RemoveAll(entry => entry.type == type);

    /// <summary>
    /// Entries can't be modified, so a known type gets a new entry at its old place, and the order
    /// stays.
    /// </summary>
    public static void AddOrChange(this List<SlotExtraData> list, SlotExtraDataType type, int value)
    {
        int place = list.PlaceOf(type);
        if (place < 0) list.Add(new SlotExtraData(type, value));
        else list[place] = new SlotExtraData(type, value);
    }

    static int PlaceOf(this List<SlotExtraData>? list, SlotExtraDataType type) =>
        list?.FindIndex(entry => entry.type == type) ?? -1;
}
