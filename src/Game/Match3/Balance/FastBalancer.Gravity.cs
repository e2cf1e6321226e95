using static Sorrel.Utils.Utils;

namespace Purlpaws;

// In one call all chips reach the cells where they come to rest, and know their way there.
public sealed partial class FastBalancer
{
    /// <summary>The most steps of a fall. Without a limit, chips could go round and round through portals.</summary>
    internal const int MostSteps = 5000;

    readonly List<Chip> heavyChips = new(32);
    List<Chip>[] newChips = [];
    ChipSpawnMode spawnMode;
    int lastMovementID;

    /// <summary>Nothing can fall: no cell waits for a chip, and no chip is heavy.</summary>
    public bool IsEarlyGravityExit()
    {
        foreach (var slot in Slot.allIndexed)
            if (slot is { isTube: false } && (slot.chip is { } chip ? IsHeavy(chip) : IsOpen(slot))) return false;
        return true;
    }

    /// <summary>Lets all chips fall and makes new ones; true if anything moved or was made.</summary>
    /// <param name="newChips">
    /// Gets the new chips, by the column of their generator, in the order in which they came.
    /// </param>
    /// <param name="movementID">The last one given out; each chip that moves gets the next.</param>
    /// <param name="infLoop">Chips went round and round until it was stopped.</param>
    public bool CalcGravityForSessionAssistant(ChipSpawnMode spawnMode, List<Chip>[] newChips, ref int movementID,
        out bool infLoop)
    {
        (this.spawnMode, this.newChips, lastMovementID) = (spawnMode, newChips, movementID);
        foreach (var column in newChips) column.Clear();
        heavyChips.Clear();
        toyPlaces.Clear();

        int steps = 0;
        bool isShaded = false;
        do
        {
            steps = LetFall(steps);
            if (steps < MostSteps && HeavyGravity(withPaths: true)) steps++;
        }
        while (ShadeEmptyRow(ref isShaded) && steps < MostSteps);

        infLoop = steps >= MostSteps;
        if (infLoop) GameLogger.Match3.Error("Gravity Timeout!");
        int toys = BringToys();
        if (isShaded) SlotGravity.Reshading();
        movementID = lastMovementID;
        return steps + toys > 0;
    }

    /// <summary>Pass after pass until no chip moves; each looks only around what the one before has changed.</summary>
    int LetFall(int steps)
    {
        var region = new FallRegion(0, Slot.AllWidth, 0);
        while (steps < MostSteps && MoveChips(ref region) is > 0 and var moves) steps += moves;
        return steps;
    }

    /// <summary>Moves each chip by a step, from the left and from below.</summary>
    int MoveChips(ref FallRegion region)
    {
        int moves = 0;
        var next = new FallRegion(region.EndColumn, 0, Slot.AllHeight);
        for (int x = region.FirstColumn; x < region.EndColumn; x++)
        {
            for (int y = region.FirstRow; y < Slot.AllHeight; y++)
            {
                if (Slot.all[x, y] is not { } slot) continue;
                if (!slot.hasChip && Spawn(slot)) moves++;

                if (slot.chip is not { } chip)
                {
                    if (!slot.isTube && IsOpen(slot)) next.Include(slot);
                }
                else if (slot.slotGravity.GravityReaction(isHeavy: false))
                {
                    chip.movementID = ++lastMovementID;
                    AddToPath(chip, slot, chip.slot!);
                    next.Include(slot);
                    next.Include(chip.slot!);
                    if (slot.isFarExit) next.Include(slot.farEnterSlot!);
                    moves++;
                }
                else if (IsHeavy(chip) && !heavyChips.Contains(chip))
                {
                    heavyChips.Add(chip);
                }
            }
        }
        region = next;
        return moves;
    }

    bool Spawn(Slot slot)
    {
        if (spawnMode == ChipSpawnMode.None || slot.slotGenerator is not { } generator) return false;
        generator.DoUpdate(spawnMode);
        if (slot.chip is not { } chip) return false;

        StartPath(chip, slot);
        chip.movementID = ++lastMovementID;
        if (generator.canSpawnToys) toyPlaces.Add((chip, generator));
        return true;
    }

    void StartPath(Chip chip, Slot slot)
    {
        newChips[slot.coord.x].Add(chip);
        chip.movePath.Clear();
        chip.movePath.Add(new MovementData(slot.coord));
    }

    /// <summary>Heavy chips change places with lighter ones below until they rest; true if any did.</summary>
    bool HeavyGravity(bool withPaths)
    {
        bool hasMoved = false;
        for (int sweep = 0; sweep < MostSteps && SinkByOne(withPaths); sweep++) hasMoved = true;
        return hasMoved;
    }

    bool SinkByOne(bool withPaths)
    {
        bool hasMoved = false;
        foreach (var chip in heavyChips)
        {
            if (chip.slot is not { } slot || !slot.slotGravity.GravityReaction(isHeavy: true)) continue;
            hasMoved = true;
            if (!withPaths) continue;
            AddToPath(chip, slot, chip.slot);
            if (slot.chip is { } lighter) AddToPathBack(lighter, slot, chip.slot);
        }
        return hasMoved;
    }

    /// <summary>
    /// Chips may slide into the highest row that nothing has filled from above; false if there is none.
    /// </summary>
    static bool ShadeEmptyRow(ref bool isShaded)
    {
        for (int y = Slot.AllHeight - 1; y >= 0; y--)
        {
            if (!HasUnshadedHole(y)) continue;
            for (int x = 0; x < Slot.AllWidth; x++)
                if (Slot.all[x, y] is { hasChip: false } slot) slot.slotGravity.shadow = true;
            return isShaded = true;
        }
        return false;
    }

    static bool HasUnshadedHole(int y)
    {
        for (int x = 0; x < Slot.AllWidth; x++)
            if (Slot.all[x, y] is { hasChip: false, isTube: false } slot && !slot.slotGravity.shadow && IsOpen(slot))
                return true;
        return false;
    }

    static void AddToPath(Chip chip, Slot from, Slot to)
    {
        if (IsThroughTubes(from, to))
            foreach (var tube in from.tubeCoords) chip.movePath.Add(new MovementData(tube));
        chip.movePath.Add(new MovementData(to.coord, TypeOf(from, to)));
    }

    /// <summary>The way of a chip that a heavy one has pushed up as it sank.</summary>
    static void AddToPathBack(Chip chip, Slot from, Slot to)
    {
        if (IsThroughTubes(from, to))
            for (int i = from.tubeCoords.Length - 1; i >= 0; i--)
                chip.movePath.Add(new MovementData(from.tubeCoords[i]));
        chip.movePath.Add(new MovementData(from.coord, TypeOf(from, to)));
    }

    // From the mouth of a tube or a portal a chip can also slide into the cell beside.
    static bool IsThroughTubes(Slot from, Slot to) =>
        from is { isTubeEnter: true, hasPortal: false } && !AreNeighbours(from.coord, to.coord);

    static MovementType TypeOf(Slot from, Slot to) =>
        from.portal is { isEnter: true } && from.farExitSlot == to ? MovementType.Immediate : MovementType.Default;

    static bool IsHeavy(Chip chip) => chip.chipBlock is { isHeavy: true };

    static bool IsOpen(Slot slot) => slot.cacheData.blockableBlock.Value < 1;
}
