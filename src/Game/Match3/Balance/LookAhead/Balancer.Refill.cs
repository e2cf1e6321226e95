namespace Purlpaws;

/// <summary>A chip that the generator of a cell has made in a look-ahead.</summary>
public readonly record struct GeneratedChip(int2 coord, ChipIdentity identity);

// The spare chips that a look-ahead has taken, and how those of one try become the real refill.
public sealed partial class Balancer
{
    const int PreparedTries = 32;

    /// <summary>The chips that generators have made, and all other spare chips in use.</summary>
    readonly List<(int2 Coord, Chip Chip)> genChips = new();
    readonly List<Chip> extraChips = new();

    /// <summary>
    /// The chips that the generators have made, in order, so that they could be told to make the same again.
    /// </summary>
    readonly List<GeneratedChip> genIdentities = new();

    List<GeneratedChip>[] _genColorSets => field ??= GetNewGenChipIdentities(PreparedTries);

    static LogicPool logicPool => Core.Get<LogicPool>()!;

    /// <summary>An empty list for each of so many tries.</summary>
    public static List<GeneratedChip>[] GetNewGenChipIdentities(int depth) =>
        [.. Enumerable.Range(0, depth).Select(static _ => new List<GeneratedChip>())];

    public static void ClearIdentityLists(List<GeneratedChip>[] colorPresets, int depth)
    {
        for (int i = 0; i < Math.Min(depth, colorPresets.Length); i++) colorPresets[i].Clear();
    }

    /// <summary>Appends what the generators have made since the last <see cref="Cleanup"/>.</summary>
    public void FillChipColorsFromGenList(List<GeneratedChip> colorPreset) => colorPreset.AddRange(genIdentities);

    /// <summary>Tells the generators which chips to make next. They forget all others that they were told.</summary>
    public static void AssignColorsToGenerators(List<GeneratedChip> colorPreset)
    {
        foreach (var slot in Slot.allIndexed) slot?.slotGenerator?.spawnList.Clear();
        foreach (var (coord, identity) in colorPreset) Slot.GetSlot(coord)?.slotGenerator?.spawnList.Add(identity);
    }

    /// <summary>Gives back all spare chips, and forgets all hits. Call it when the board has been put back.</summary>
    public void Cleanup()
    {
        ReleaseGenChips(print: false);
        ReleaseExtraChips();
        ClearSlotColors();
        movementSlots.Clear();
    }

    /// <param name="print">Log each of them.</param>
    public void ReleaseGenChips(bool print)
    {
        foreach (var (coord, chip) in genChips)
        {
            if (print) GameLogger.Match3.Error("Generated: [{0}, {1}] -> {2}", coord.x, coord.y, chip.color);
            logicPool.ReleaseSimpleChip(chip);
        }
        genChips.Clear();
        genIdentities.Clear();
        firstFallChips.Clear();
    }

    public void ReleaseExtraChips()
    {
        foreach (var chip in extraChips) logicPool.ReleaseSimpleChip(chip);
        extraChips.Clear();
    }

    /// <summary>A spare chip that <see cref="Cleanup"/> gives back.</summary>
    public Chip GetSimpleChip(ChipColor color)
    {
        extraChips.Add(logicPool.GetSimpleChip(color));
        return extraChips[^1];
    }

    /// <summary>A generator has made a spare chip.</summary>
    internal void AddGenerated(int2 coord, Chip chip)
    {
        genChips.Add((coord, chip));
        // A generator makes these when they are due, without a look at its spawn list.
        if (chip.chipType is not (ChipType.Thimble or ChipType.MultiColorBomb))
            genIdentities.Add(new GeneratedChip(coord, new ChipIdentity(chip.chipType, chip.color)));
    }
}
