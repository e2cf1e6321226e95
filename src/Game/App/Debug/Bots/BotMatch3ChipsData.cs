/*
 * Counts chip events during one attempt and turns the counts into a row of text. BotMatch3 hooks
 * OnChipCreate and OnChipDestroy to the session's event bus when play begins and unhooks them at
 * its end. ToDictionary fixes the columns and their order for both text forms, so a new counter
 * needs an entry there and a line in AddData.
 */
namespace Purlpaws.Automation;

/// <summary>How many specials were made and chips removed.</summary>
public sealed class BotMatch3ChipsData
{
    /// <summary>
    /// The moves are the level's limit, not the moves made. The attempt stays 0 until SaveChipsData
    /// numbers it.
    /// </summary>
    public int level, attempt, moves;
    public int removedTotal, removedFish;
    public int createdBirds, createdFlowers, createdButtons, createdMulticolors, createdHorBombs, createdVertBombs;

    public void OnChipCreate(ChipType chipType, ChipColor chipColor, int2 cell)
    {
        // Types without a case, such as SimpleChip, are not counted when created.
        switch (chipType)
        {
            case ChipType.SimpleBomb: createdFlowers++; break;
            case ChipType.CrossBomb: createdButtons++; break;
            case ChipType.MultiColorBomb: createdMulticolors++; break;
            case ChipType.Bird: createdBirds++; break;
            case ChipType.HorBomb: createdHorBombs++; break;
            case ChipType.VertBomb: createdVertBombs++; break;
        }
    }

    public void OnChipDestroy(ChipType chipType, ChipColor chipColor, int2 cell)
    {
        removedTotal++;
        // Fish are counted in the total too, so removedFish is at most removedTotal.
        if (chipType == ChipType.SimpleChip && Chip.IsFoodColor(chipColor)) removedFish++;
    }

    /// <summary>
    /// Adds up the counters only; level, attempt and moves keep this object's values.
    /// </summary>
    public void AddData(BotMatch3ChipsData other)
    {
        removedTotal += other.removedTotal;
        removedFish += other.removedFish;
        createdBirds += other.createdBirds;
        createdFlowers += other.createdFlowers;
        createdButtons += other.createdButtons;
        createdMulticolors += other.createdMulticolors;
        createdHorBombs += other.createdHorBombs;
        createdVertBombs += other.createdVertBombs;
    }

    /// <summary>The columns of the chips table.</summary>
    public OrderedDictionary<string, string> ToDictionary() => new()
    {
        ["Level"] = $"{level}",
        ["Attempt"] = $"{attempt}",
        ["Moves"] = $"{moves}",
        ["Removed Total"] = $"{removedTotal}",
        ["Removed Fish"] = $"{removedFish}",
        ["Created Birds"] = $"{createdBirds}",
        ["Created Flowers"] = $"{createdFlowers}",
        ["Created Buttons"] = $"{createdButtons}",
        ["Created Multicolors"] = $"{createdMulticolors}",
        ["Created HorBombs"] = $"{createdHorBombs}",
        ["Created VertBombs"] = $"{createdVertBombs}",
    };

    /// <summary>
    /// Gives the names, then the values in the same order, with no separator after the last line.
    /// </summary>
    public string ToExportString(string lineSeparator, string fieldSeparator) =>
        string.Join(fieldSeparator, ToDictionary().Keys) + lineSeparator
        + string.Join(fieldSeparator, ToDictionary().Values);

    /// <summary>
    /// Values only, so a row can follow a header written elsewhere.
    /// </summary>
    public override string ToString() => string.Join(',', ToDictionary().Values);
}
