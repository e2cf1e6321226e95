/*
 * Turns the text of a generator's queue into chip identities, in the order written.
 * ParseGeneratorSpawnList cuts the text at commas and hands each entry to ReadQueueEntry, which
 * answers null and a chip, or a message about the fault. One bad entry doesn't stop the rest: the
 * faults are gathered into a single log message, and the good chips are still returned.
 */
using System.Globalization;

namespace Purlpaws;

public static partial class M3Helper
{
    const int MostExtraMoves = 9;

    /// <summary>
    /// Must stay above generatorQueuePairs: static fields are initialised in textual order, so
    /// below it the dictionary would store null for these types.
    /// </summary>
    static readonly ChipColor[] specialColors = [.. Types.chipColors, ChipColor.Random];

    /// <summary>What can stand in a generator's queue, and in which colours.
    /// The colour of extra moves is their number.</summary>
    static readonly Dictionary<ChipType, ChipColor[]> generatorQueuePairs = new()
    {
        [ChipType.SimpleChip] = [.. Types.chipColors, .. Types.foodColors, ChipColor.Random],
        [ChipType.SimpleBomb] = specialColors,
        [ChipType.CrossBomb] = specialColors,
        [ChipType.HorBomb] = specialColors,
        [ChipType.VertBomb] = specialColors,
        [ChipType.Bird] = specialColors,
        [ChipType.MultiColorBomb] = [ChipColor.Universal],
        [ChipType.Duck] = [ChipColor.Random],
        [ChipType.Thimble] = [ChipColor.Random],
        [ChipType.ExtraMoves] = [],
    };

    /// <summary>A generator's first chips: "3,0_2,5_12" is a blue chip, a flower of any colour and five moves.
    /// Entries that make no sense are logged and left out.</summary>
    public static List<ChipIdentity> ParseGeneratorSpawnList(string value, IReadOnlyList<ChipColor> onUpdateColors)
    {
        var chips = new List<ChipIdentity>();
        var faults = new List<string>();
        // Empty entries are dropped without a fault, so "3,,4" gives two chips.
        foreach (string entry in value.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            if (ReadQueueEntry(entry, onUpdateColors, out var chip) is { } fault) faults.Add(fault + "\n");
            else chips.Add(chip);
        }
        if (faults.Count > 0) EngineLog.Error("Error while reading generator spawn queue: \n" + string.Concat(faults));
        return chips;
    }

    /// <summary>What is wrong with the entry; null if it is fine.</summary>
    static string? ReadQueueEntry(string entry, IReadOnlyList<ChipColor> onUpdateColors, out ChipIdentity chip)
    {
        chip = ChipIdentity.None;
        string[] parts = entry.Split('_');
        if (parts.Length > 2) return $"Type value can have only one separator: {entry}";
        if (parts is [_, ""]) return $"Type string must contain a value: {entry}";

        int typeNumber = (int)ChipType.SimpleChip;
        if (parts.Length == 2 && !TryParse(parts[1], out typeNumber)) return $"Couldn't parse to int: {parts[1]}";
        if (!TryParse(parts[0], out int colorNumber)) return $"Couldn't parse to int: {parts[0]}";

        var (type, color) = ((ChipType)typeNumber, (ChipColor)colorNumber);
        if (!generatorQueuePairs.TryGetValue(type, out var colors)) return $"Type value is not supported: {typeNumber}";
        // Set before the colour is checked, so a rejected entry can leave a chip here; the caller
        // has to look at the returned fault first.
        chip = new ChipIdentity(type, color);
        // Has to return before the colour test, because the list for this type is empty and every
        // amount would fail there. 9 passes; 0 and 10 do not.
        if (type == ChipType.ExtraMoves)
            return colorNumber is >= 1 and <= MostExtraMoves ? null
                : $"ExtraMoves amount must be a value between 1 and {MostExtraMoves}";

        if (!colors.Contains(color)) return $"Color value {colorNumber} is not supported for {type}";
        // A definite colour must also be among those passed in for the level; Random names none
        // and is let through.
        if (Chip.IsColored(color) && color != ChipColor.Random && !onUpdateColors.Contains(color))
            return $"Color {color} for {type} is not listed in OnUpdate colors for this level!";
        return null;
    }

    static bool TryParse(string text, out int number) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}
