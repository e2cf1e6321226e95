/*
 * Copies the live board into the grids that the simulation reads, so that blasts and matches can
 * be tried without touching the slots. FillFieldArrayValues walks the cells and, for each slot,
 * enters the goal's worth, the block, the locks, the shielded sides and then the chip. Blocks that
 * span several cells, or ask for colours, also get a record in multiBlockValues, which names the
 * next cell of their ring. UpdateTargetData must have set the goal before a fill. Only what is
 * found gets written, so a cell without a slot keeps its earlier values.
 */
namespace Sorrel;

// The grids from the board that is being played.
public sealed partial class ExtremeBalancer
{
    readonly Action<int, int> markToyObstacle;
    /// <summary>
    /// Scratch list for the cells of one cake, cleared before each use, so nothing may hold on to
    /// it.
    /// </summary>
    readonly List<int2> ring = new(4);
    int blockerZoneCount;

    /// <summary>
    /// UpdateTargetData sets this amount back to 0, so a fill has to follow it before
    /// GetAmountOfTargetToWin can answer for the toys.
    /// </summary>
    void FillSugarDropTargetValues() => sugarDropTargetLeft = M3Helper.GetSugarDropTargetValue(
        fieldSizeX, fieldSizeY, levelTargetData.targetSugarDropsCount, sessionProgressData.targetSugarDropsCount,
        markToyObstacle);

    /// <param name="pins">Boosters that the player has: with a pin, a needle that is nearly full is a special.</param>
    /// <param name="targetCount">All that the goal counts on the board.</param>
    public void FillFieldArrayValues(
        FieldTarget goal, int pins, int multis, out int powerupsCount, out int targetCount, bool calcPotentials)
    {
        blockerZoneCount = BlockerZone.RootsCount;
        if (goal == FieldTarget.SugarDrop) FillSugarDropTargetValues();
        foreach (var (x, y) in cells)
        {
            if (Slot.GetSlot(x, y) is not { } slot) continue;
            var (block, chip) = (slot.GetBlockLogic(), slot.chip);
            if (IsGoalOnBoard)
                targetValues[x, y] = M3Helper.GetTargetValue(
                    slot, block, chip, goal, block != null, targetValues[x, y], GetTargetColors(goal));

            // Goes before the chip, because PutChip asks IsOpen about the cell.
            if (block != null) PutBlock(x, y, block, pins);
            if (slot.vineLocked || slot.soapLocked) lockedValues[x, y] = 1;
            // A net shields its cell on each straight side, whatever the slot itself says.
            foreach (var side in Utils.Utils.straightSides)
                if (slot.PreventsBlockHit(side) || block?.type == BlockType.Net) shieldedSides[x, y] |= Bit(side);

            // An empty cell keeps what PutBlock entered, such as the special that stands for a
            // needle.
            if (chip == null) continue;
            if (calcPotentials) logicPotentialValues[x, y] = chip.GetLogicPotencial();
            PutChip(x, y, new ChipIdentity(chip.chipType, chip.color));
        }
        // Counted after the loop, so that needles turned into specials are included.
        Count(out powerupsCount, out targetCount);
    }

    void PutBlock(int x, int y, IBlockLogic block, int pins)
    {
        // Hits come from whatever wears the block down. In a section with 4 active vines, the vine
        // of index 0 takes 4 hits and that of index 3 takes 1. A cake part reuses the count that
        // its cake entered; if the part is visited first, the cake later overwrites both
        // blockValues and blockingBlockValues. A vine without a section, or a zone without a root,
        // falls back to its level.
        int hits = block switch
        {
            Cake { type: BlockType.Cake } cake => PutCake(x, y, cake),
            { type: BlockType.CakePart } => blockingBlockValues[x, y],
            { type: BlockType.CakeSmall } => PutBeadBox(x, y, block.colors),
            Scissors => 1,
            Vine { section: { } section } vine => section.activeVinesCount - vine.index,
            VineRoot root => root.level + ActiveVines(root),
            BlockerZone { root: { } root } =>
                PutZone(root.coords, root.zoneColor, root.chipsCount - root.collectedColor),
            PinCushion => PutRecord(x, y, block.type, block.color, block.level),
            _ => block.level,
        };
        PutBlock(x, y, block.type, hits, block.destroyType, block.spawning, pins);
    }

    int PutCake(int x, int y, Cake cake)
    {
        // The cake's own cell goes first and is left out of the parts below, so it appears once
        // and gets the first colour.
        ring.Clear();
        ring.Add(new int2(x, y));
        foreach (var part in cake.parts)
            if (part != cake.slot) ring.Add(part.coord);
        return PutCake(ring, cake.colors);
    }

    /// <summary>
    /// Sums over the root's sections: a root of level 2 with sections of 3 and 1 active vines takes
    /// 6 hits.
    /// </summary>
    static int ActiveVines(VineRoot root)
    {
        int count = 0;
        foreach (var section in root.sections) count += section.activeVinesCount;
        return count;
    }

    void PutBlock(int x, int y, BlockType type, int hits, IBlock.DestroyType destroyType, bool isSpawning, int pins)
    {
        // The needle becomes a cross special on a cell with no block, so the block grids below get
        // 0 hits for it.
        if (type == BlockType.ChargedNeedle && pins > 0 && hits == 1)
        {
            PutChip(x, y, new ChipIdentity(ChipType.CrossBomb, ChipColor.Random));
            (type, hits) = (BlockType.None, 0);
        }
        (blockValues[x, y], blockTypes[x, y]) = (hits, (int)type);
        // A branch has hits to take, but doesn't count as blocking its cell.
        if (type != BlockType.Branch) blockingBlockValues[x, y] = hits;
        if (destroyType != IBlock.DestroyType.None) valuableBlockValues[x, y] = hits;
        if (hits > 0 && destroyType == IBlock.DestroyType.UserOnly && BlockHelper.CanCrushByNearSlot(type))
            userOnlyBlockers[x, y] = hits;
        if (isSpawning) blockSpawnValues[x, y] = 1;
    }

    void PutChip(int x, int y, ChipIdentity chip)
    {
        (typeValues[x, y], colorValues[x, y]) = ((int)chip.type, (int)chip.color);
        if (M3Helper.IsChipBlockType(chip.type)) chipBlocks[x, y] = (int)chip.type;
        if (Chip.IsPowerupOrMulti(chip.type)) powerupValues[x, y] = (int)chip.type;
        if (chip.type is ChipType.Thimble or ChipType.ExtraMoves) userOnlyBlockers[x, y] = 1;
        // The ray of a cross blast hits this cell and goes no further.
        if (chip.type == ChipType.Thimble && IsOpen(x, y)) explosionBlockers[x, y] = 1;
    }

    /// <summary>
    /// Enters a cake into the tables. Each of its cells asks for one of its colours. Returns how many hits it takes.
    /// </summary>
    int PutCake(List<int2> parts, List<ChipColor> colors)
    {
        for (int i = 0; i < parts.Count; i++)
        {
            // The last part links back to the first, so the whole ring can be followed from any
            // cell.
            var ((x, y), next) = (parts[i], parts[(i + 1) % parts.Count]);
            // With 4 parts and 3 colours left, the fourth part asks for none, while all four hold
            // 3 hits.
            int color = i < colors.Count ? (int)colors[i] : noneColorValue;
            multiBlockValues[x, y] = new(BlockType.Cake, color, colors.Count, next.x, next.y);
            blockValues[x, y] = blockingBlockValues[x, y] = colors.Count;
        }
        return colors.Count;
    }

    /// <summary>
    /// Runs again for each cell of the zone, writing the same ring each time. The hit grids are
    /// left to PutBlock, which is called cell by cell.
    /// </summary>
    int PutZone(List<int2> coords, ChipColor color, int chipsLeft)
    {
        for (int i = 0; i < coords.Count; i++)
        {
            var ((x, y), next) = (coords[i], coords[(i + 1) % coords.Count]);
            multiBlockValues[x, y] = new(BlockType.BlockerZone, (int)color, chipsLeft, next.x, next.y);
        }
        return chipsLeft;
    }

    int PutBeadBox(int x, int y, List<ChipColor> colors) =>
        PutRecord(x, y, BlockType.CakeSmall, colors.Count > 0 ? colors[0] : ChipColor.None, colors.Count);

    /// <summary>
    /// A block of one cell names itself as the next, a ring of one.
    /// </summary>
    int PutRecord(int x, int y, BlockType type, ChipColor color, int hits)
    {
        multiBlockValues[x, y] = new(type, (int)color, hits, x, y);
        return hits;
    }

    void Count(out int powerupsCount, out int targetCount)
    {
        powerupsCount = targetCount = 0;
        foreach (var (x, y) in cells)
        {
            if (HasPowerup(x, y)) powerupsCount++;
            // Adds worth, not cells: a target of value 2 counts as 2.
            targetCount += targetValues[x, y];
        }
    }

    static int Bit(Side side) => 1 << (int)side;
}
