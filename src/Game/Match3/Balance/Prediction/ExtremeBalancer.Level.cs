/*
 * Fills the grids from a LevelProfile where no live board exists yet. The caller must have set the
 * goal and emptied the grids. The public method sorts the cells by coordinate and then, cell by
 * cell, sets target, obstacle, locks, shielded sides and chip, and counts at the end. PutBlock
 * works out the hits of each kind of obstacle, using the small readers below it.
 */
namespace Sorrel;

// The grids from the description of a level, as it would stand before the first move.
public sealed partial class ExtremeBalancer
{
    public void FillFieldArrayValues(
        LevelProfile level, int pins, int multis, out int powerupsCount, out int targetCount)
    {
        // Cells missing from the level stay null and are skipped below. A coordinate outside the
        // board throws here.
        var slots = new LevelSlotData?[fieldSizeX, fieldSizeY];
        foreach (var cell in level.data) slots[cell.coord.x, cell.coord.y] = cell;
        var bags = level.data.FindAll(static cell => KindAt(cell) == BlockType.Bag);
        // A zone covers several cells but is counted only at its root, so one of six cells adds 1.
        blockerZoneCount = level.data.Count(static cell =>
            KindAt(cell) == BlockType.BlockerZone && DataAt(cell).rootCoord == cell.coord);
        // Comes before the loop because markToyObstacle writes 1 into targetValues, and the loop
        // passes the value found there on to GetTargetValue.
        if (targetIsGravity)
            sugarDropTargetLeft = M3Helper.GetSugarDropTargetValue(
                slots, level.targetSugarDropsCount, sessionProgressData.targetSugarDropsCount, markToyObstacle);

        foreach (var (x, y) in cells)
        {
            if (slots[x, y] is not { } cell) continue;
            // A vine that has not grown is no obstacle: it gets no hits and does not lock its
            // chip.
            bool hasBlock = KindAt(cell) != BlockType.None && (KindAt(cell) != BlockType.Vine || IsGrown(cell));
            if (IsGoalOnBoard)
                targetValues[x, y] = M3Helper.GetTargetValue(
                    target, cell, hasBlock, targetValues[x, y], GetTargetColors(target), bags, slots, level);

            if (hasBlock) PutBlock(cell, level, pins);
            if (KindAt(cell) == BlockType.Soap || IsGrown(cell)) lockedValues[x, y] = 1;
            foreach (var side in Utils.Utils.straightSides)
            {
                // A side without a wall gives null, which the comparison with true treats as no
                // shield. A net shields all four sides, and the bits add up.
                var wall = level.GetWallSettings(cell.coord, side)?.ToWallData();
                if (wall?.Has(WallAbility.BlockHitPrevention) == true || KindAt(cell) == BlockType.Net)
                    shieldedSides[x, y] |= Bit(side);
            }

            // The chip's own identity goes first; only without one is the block read as a chip
            // obstacle. If both are None the cell keeps its empty values.
            var chip = cell.GetSpawnChipIdentity(0);
            if (chip.type == ChipType.None) chip = cell.GetBlockIdentity(0).ToChipBlockIdentity();
            if (chip.type != ChipType.None) PutChip(x, y, chip);
        }
        Count(out powerupsCount, out targetCount);
    }

    void PutBlock(LevelSlotData cell, LevelProfile level, int pins)
    {
        var ((x, y), (type, color, hits), data) = (cell.coord, cell.GetBlockIdentity(0), DataAt(cell));
        // A cell whose root is not in the level serves as its own root.
        var root = level.GetSlotDataAt(data.rootCoord) ?? cell;
        // The hits depend on the kind. A vine counts itself and those further out on its side: in
        // an arm of three they take 3, 2 and 1. The pot adds all grown vines to its own hits, so 1
        // with arms of three and two gives 6. A cake part keeps the number already in its cell.
        hits = type switch
        {
            BlockType.Cake => PutCake([cell.coord, .. Utils.Utils.CakeSides.Select(side => cell.coord + side)
                .Where(part => IsInside(part.x, part.y))], data.colors),
            BlockType.CakePart => blockingBlockValues[x, y],
            BlockType.CakeSmall => PutBeadBox(x, y, data.colors),
            BlockType.Scissors => 1,
            BlockType.Vine => GrownVines(root, level).SkipWhile(vine => vine != cell).Count(vine =>
                BlockHelper.GetSide(DataAt(vine).blockFlags) == BlockHelper.GetSide(data.blockFlags)),
            BlockType.VineRoot => hits + GrownVines(cell, level).Count(),
            BlockType.BlockerZone => PutZone(DataAt(root).coords, color, hits),
            BlockType.PinCushion => PutRecord(x, y, type, color, hits),
            _ => hits,
        };
        bool isSpawning = cell.GetBlockSpawnIdentity(0) != ChipIdentity.None;
        PutBlock(x, y, type, hits, M3Helper.GetDestroyType(type), isSpawning, pins);
    }

    /// <summary>Arm by arm, each from the pot outwards.</summary>
    static IEnumerable<LevelSlotData> GrownVines(LevelSlotData root, LevelProfile level) =>
        DataAt(root).coords.Select(level.GetSlotDataAt).OfType<LevelSlotData>().Where(IsGrown);

    static bool IsGrown(LevelSlotData cell) =>
        KindAt(cell) == BlockType.Vine && DataAt(cell).blockFlags.HasFlag(BlockSlotFlags.VineEnabled);

    static BlockType KindAt(LevelSlotData cell) => cell.GetBlockIdentity(0).blockType;

    /// <summary>
    /// Gives fresh, empty data when the layer or its block is missing, so callers need no null
    /// check.
    /// </summary>
    static LevelSpawnBlockData DataAt(LevelSlotData cell) => cell.GetLayerSlot(0)?.spawnBlockData ?? new();
}
