/*
 * Checks each row of the number table and sorts it into one of three lists: items, patterns or
 * colours. Items and patterns are stored by GUID, colours by their enum value.
 */
using static Purlpaws.CatLookItemsMap;

namespace Purlpaws;

/// <summary>Reads items/look-numbers.csv, where things, patterns and colours are each counted from 1.</summary>
static class LookNumbers
{
    public const string File = "items/look-numbers.csv";

    enum Kind { Item, Pattern, Color }

    public static CatLookItemsMapData Read(Tables tables)
    {
        var data = new CatLookItemsMapData();
        // Numbers are unique within a kind, so item 1 and pattern 1 can both exist, but names are
        // unique across all kinds.
        var (numbers, names) = (new HashSet<(Kind, int)>(), new HashSet<string>());
        tables.Read(File, row =>
        {
            var (kind, number, name) = (row.Choice<Kind>("kind"), row.Int("number", least: 1), row.Text("name"));
            // Items may go up to 65535, patterns and colours up to 255. The casts below rely on
            // it: 256 as a byte would become 0.
            row.Require(number <= (kind == Kind.Item ? ushort.MaxValue : byte.MaxValue),
                new CatLookMapSizeOverflowException(name, $"{kind}").Message);
            row.Require(numbers.Add((kind, number)), $"another row has the number {number}");
            row.Require(names.Add(name), $"'{name}' has a number already");

            if (kind == Kind.Item)
                data.itemsMap.Add(new() { itemGuid = row.GuidOf("name", "item"), catLookItemIndex = (ushort)number });
            else if (kind == Kind.Pattern)
                data.patternsMap.Add(new() { itemGuid = row.GuidOf("name", "item"), catLookItemIndex = (byte)number });
            else
                data.colorsMap.Add(new() { itemGuid = row.Choice<ChipColor>("name"), catLookItemIndex = (byte)number });
            return number;
        }, again: () => (data, numbers, names) = (new(), new(), new()));
        // The again callback replaces data as well as both sets, so the variable must be read
        // here, after the table is done.
        return data;
    }
}
