/*
 * Chooses the cell that a bird strikes. GetSlotToCrush draws the mood and gets candidates from
 * GetPriorityCandidates: any valid cell for a plain bird, or cells picked by the level's goal for
 * a clever one. GetPrioritySlots sorts the latter into four static lists and returns one of them,
 * so a result holds only until the next call and must not be kept. AddStruck uses the same choice
 * to foretell what a bird would hit, alone or in a mix.
 */
namespace Purlpaws;

// Where a bird flies: to what the level wants, if it is in a clever mood; else anywhere.
public sealed partial class Bird
{
    // Obstacles with a chip to strike, obstacles, plain chips, and specials, which birds leave for last.
    static readonly List<Slot>
        bestCells = new(64), obstacleCells = new(64), chipCells = new(128), specialCells = new(64);

    /// <summary>It is in a clever mood for sure: a lesson has said what it does.</summary>
    public bool IsTaught { get; set; }

    /// <summary>
    /// Each read draws a new number unless the bird is taught, so two reads may differ, and each
    /// draw moves Session.random on.
    /// </summary>
    bool IsClever => IsTaught || Session.random.Range(0, 100) < ProjectParameters.AiBirdSmartness;

    protected override void AddStruck(HashSet<Chip> stack, Chip? secondary, bool isMix, List<int2>? toCrush)
    {
        if (toCrush == null) return;
        // Set before the choice, because ValidCandidate turns down chips that are marked, and so
        // the bird does not pick its own cell.
        chip.willDestroy = true;
        var struck = GetSlotToCrush(home: null);
        if (secondary != null && isMix) GetDangeredByMix(stack, secondary, struck, toCrush);
        if (struck != null) GetDangeredAt(struck, stack, toCrush);
    }

    /// <summary>The cells from which the bird would choose its target.</summary>
    public List<Slot> GetPriorityCandidates(bool isSmart)
    {
        if (!isSmart) return Slot.GetAll(ValidCandidate, ignoreTube: false);
        var goal = LevelInPlay.Profile!.target;
        if (goal == FieldTarget.None)
        {
            GameLogger.Match3.Debug("Field target {0} is not supported yet as Bird priority target. "
                + "Returning all default priorities.", goal);
        }
        // There is no default arm, so a goal that is not listed throws; a new FieldTarget needs an
        // arm here. For toys, null means that nothing in their way can be struck, and the general
        // choice takes over.
        return goal switch
        {
            FieldTarget.None => GetPrioritySlots(),
            FieldTarget.Jelly or FieldTarget.HiddenObject => GetPrioritySlots(static slot => slot.jelly != null),
            FieldTarget.Block => GetPrioritySlots(static slot => slot.block?.type == BlockType.Block),
            FieldTarget.Color => GetPrioritySlots(chipCondition: static chip => IsWanted(chip.color)),
            FieldTarget.SugarDrop => GetToyCandidates() ?? GetPrioritySlots(),
            FieldTarget.Thimble => GetPrioritySlots(static slot => slot.chip?.chipType == ChipType.Thimble),
            FieldTarget.Bag => GetPrioritySlots(static slot => slot.block?.type == BlockType.Scissors),
            FieldTarget.Bubbles => GetPrioritySlots(static slot => slot.soapBubble != null),
            FieldTarget.Eggs => GetPrioritySlots(static slot => slot.block?.type == BlockType.Egg),
            FieldTarget.Pyramid => GetPrioritySlots(static slot => slot.GetBlockLogic() is { } block
                && (block.spawns.Count > 0 || block.type == BlockType.Vine
                    || slot.chip?.chipType == ChipType.PyramidRing)),
            FieldTarget.Pearls => GetPrioritySlots(static slot => slot.chip?.chipBlock?.type == BlockType.Stone),
            FieldTarget.PinCushion => GetPrioritySlots(slot =>
                slot.block is { type: BlockType.PinCushion } cushion && cushion.color == chip.color),
        };
    }

    /// <summary>The bird may strike the cell.</summary>
    bool ValidCandidate(Slot slot)
    {
        var obstacle = slot.GetBlockLogic();
        bool isLocked = slot.vineLocked || slot.soapLocked;
        // With no chip to strike, or one that is locked in, only the obstacle counts, and it is
        // judged by the bird's own colour. A bare empty cell is no target.
        if (slot.chip is not { } struck || isLocked) return obstacle != null && ValidateBlock(obstacle, chip.color);
        if (struck.willDestroy || struck.destroying) return false;
        // Of the obstacles in the cell itself, only Branch and Net let the chip beneath be a
        // target. The next line then judges the obstacle by the colour of that chip, not of the
        // bird.
        if (obstacle != null && slot.block is { type: not (BlockType.Branch or BlockType.Net) }) return false;
        if (obstacle != null && !ValidateBlock(obstacle, struck.color)) return false;
        return struck.chipType is ChipType.SimpleChip or ChipType.Duck or ChipType.Thimble or ChipType.ExtraMoves
            or ChipType.PyramidRing or ChipType.Stone || M3Helper.IsBirdLowPriorityType(struck.chipType);
    }

    /// <summary>
    /// The obstacle is a sound target: nothing else aims at it, and a hit in that colour does something to it.
    /// </summary>
    static bool ValidateBlock(IBlockLogic obstacle, ChipColor color) =>
        obstacle is { isTakenTarget: false, destroyType: not IBlock.DestroyType.None } && obstacle.type switch
        {
            BlockType.Cake or BlockType.CakePart => ((Cake)obstacle).mainCake?.HasColor(color) == true,
            BlockType.CakeSmall => obstacle.colors.Contains(color),
            BlockType.PinCushion => obstacle.color == color,
            // A vine is cut at its tip, and its pot is struck when nothing is left to cut.
            BlockType.Vine => ((Vine)obstacle).section?.FirstUntaken() is not { } tip || tip == obstacle,
            BlockType.VineRoot => obstacle.level > 0 && obstacle.level < obstacle.GetLevels()
                || IsSugarVineBlockValid(obstacle) == null,
            _ => true,
        };

    /// <summary>The best kind of cells that there is; without any that fits, of all cells.</summary>
    List<Slot> GetPrioritySlots(Func<Slot, bool>? slotCondition = null, Func<Chip, bool>? chipCondition = null)
    {
        // The lists are shared by all birds, so what an earlier call returned is emptied here.
        foreach (var list in (List<Slot>[])[bestCells, obstacleCells, chipCells, specialCells]) list.Clear();
        foreach (var slot in Slot.allIndexed)
            if (slot != null && slotCondition?.Invoke(slot) != false && ValidCandidate(slot)) Sort(slot, chipCondition);
        // Open means that no condition narrows the search, so there is nothing wider to fall back
        // on.
        bool isOpen = slotCondition == null && chipCondition == null;
        if (LevelInPlay.Profile!.target == FieldTarget.Bubbles) AddSourcesOfBubbles(isOpen);
        if (chipCells.Count == 0 && BlockerZone.RootsCount > 0) AddChipsForCarpets();

        // The first list with anything in it wins outright; the lists are not blended. A plain
        // chip is chosen only when no obstacle qualifies.
        if (bestCells.Count > 0) return bestCells;
        if (obstacleCells.Count > 0) return obstacleCells;
        if (chipCells.Count > 0) return chipCells;
        // Nothing met the condition, so the search is repeated without one. That call is open and
        // returns even an empty list, so it goes no deeper than once.
        return specialCells.Count > 0 || isOpen ? specialCells : GetPrioritySlots();
    }

    /// <summary>
    /// A cell may land in several lists: a free plain chip in a cell with an obstacle goes into
    /// obstacleCells, bestCells and chipCells.
    /// </summary>
    static void Sort(Slot slot, Func<Chip, bool>? chipCondition)
    {
        bool isObstacle = slot.hasBlock
            || slot.chip is { chipType: ChipType.Thimble or ChipType.ExtraMoves } or { isBlock: true };
        if (isObstacle) obstacleCells.Add(slot);
        if (slot is not { chip: { } struck, vineLocked: false, soapLocked: false }) return;
        // A chip that fails the condition keeps its cell out of the chip lists, but an obstacle
        // there has already been added above.
        if (chipCondition?.Invoke(struck) == false) return;
        if (isObstacle) bestCells.Add(slot);
        (M3Helper.IsBirdLowPriorityType(struck.chipType) ? specialCells : chipCells).Add(slot);
    }

    void AddSourcesOfBubbles(bool isOpen)
    {
        chipCells.AddRange(Slot.GetAll(slot => slot.block?.type == BlockType.Soap && ValidCandidate(slot)));
        if (!isOpen) return;
        // This is the shared list itself, not a copy. It is the one that GetPrioritySlots will
        // return, so the ducks compete with the best cells found, or with the obstacles if there
        // are none.
        var ducks = bestCells.Count > 0 ? bestCells : obstacleCells;
        ducks.AddRange(Slot.GetAll(slot => slot.chip?.chipType == ChipType.Duck && ValidCandidate(slot)));
    }

    /// <summary>
    /// Called only when no plain chip was found. It ignores the caller's conditions and takes
    /// uncovered chips in the colour of a carpet.
    /// </summary>
    void AddChipsForCarpets() => chipCells.AddRange(Slot.GetAll(slot => slot is { hasBlock: false, chip: { } struck }
        && BlockerZone.Roots.Any(carpet => carpet.zoneColor == struck.color) && ValidCandidate(slot)));

    /// <summary>What keeps toys from falling: an obstacle on the toy itself first, then obstacles below it, then
    /// the tips of vines that are in its way, then chips.</summary>
    List<Slot>? GetToyCandidates()
    {
        var (obstacles, vines, chips) = (new List<Slot>(), new List<Slot>(), new List<Slot>());
        foreach (var toy in SugarChip.all)
        {
            if (toy.chip.slot is not { } own) continue;
            // Ends the search at once with this single cell, and drops whatever was gathered for
            // the toys before it.
            if (own.block is { } cover && ValidateBlock(cover, chip.color)) return [own];
            AddVine(own.block);

            var below = own.sugarDropSlot ? null : own.nextGravitySlot;
            // The limit is the longer side of the board, so on 9 by 11 cells at most 11 are
            // visited, and the walk ends even if the gravity links form a ring.
            for (int steps = Math.Max(Slot.AllWidth, Slot.AllHeight); below != null && steps > 0; steps--)
            {
                if (below.GetBlockLogic() is { } obstacle)
                {
                    // An obstacle that cannot be struck itself may be a vine whose tip has to go
                    // first, so that tip is noted instead.
                    if (ValidateBlock(obstacle, chip.color)) obstacles.Add(below);
                    else AddVine(obstacle);
                }
                else if (ValidCandidate(below))
                {
                    chips.Add(below);
                }
                below = below.sugarDropSlot ? null : below.nextGravitySlot;
            }
        }
        return obstacles.Count > 0 ? obstacles : vines.Count > 0 ? vines : chips.Count > 0 ? chips : null;

        void AddVine(IBlockLogic? obstacle)
        {
            if (IsSugarVineBlockValid(obstacle) is { } tip && !vines.Contains(tip)) vines.Add(tip);
        }
    }

    /// <summary>The cell of the piece that has to be cut before a vine or its pot; null if there is none.</summary>
    static Slot? IsSugarVineBlockValid(IBlockLogic? obstacle) => obstacle switch
    {
        VineRoot root =>
            root.sections.Select(static section => section.FirstUntaken()).OfType<Vine>().FirstOrDefault()?.slot,
        Vine vine when vine.section?.FirstUntaken() is { } tip && tip.index > vine.index => tip.slot,
        _ => null,
    };

    /// <param name="home">Where it starts: the planner may have chosen for it.</param>
    Slot? GetSlotToCrush(Slot? home)
    {
        var cells = GetPriorityCandidates(IsClever);
        // The planned cell is taken only if it is among the candidates now; otherwise chance
        // decides. AddStruck passes no home, so its forecast leaves the plan out.
        if (home?.choiceData?.TryGetBirdCoord(home.index, out var planned) == true
            && cells.Find(cell => cell.index == planned.indexB) is { } chosen) return chosen;
        return cells.GetRandom(Session.random);
    }

    void GetDangeredByMix(HashSet<Chip> stack, Chip secondary, Slot? struck, List<int2> toCrush)
    {
        switch (secondary.chipType)
        {
            case ChipType.MultiColorBomb:
                return;
            // The bird carries the bomb away, so its blast is reckoned around the struck cell and
            // not where the bomb lies. With no cell to strike, a bomb adds nothing.
            case ChipType.SimpleBomb when struck != null:
                stack.Add(secondary);
                SimpleBomb.GetDangeredDistantChips(stack, struck.coord, secondary, toCrush);
                return;
            case ChipType.CrossBomb when struck != null:
                stack.Add(secondary);
                LineBomb.GetDangeredDistantChips(ChipType.CrossBomb, stack, struck.coord, secondary, toCrush);
                return;
            case ChipType.SimpleBomb or ChipType.CrossBomb:
                return;
        }
        secondary.GetDangeredChips(stack, toCrush: toCrush);
        if (secondary.chipType != ChipType.Bird) return;
        // Runs once more than the bonus, as Mix does: with a bonus of 0, one further target is
        // chosen.
        for (int i = 0; i <= M3Helper.AdditionalBirdsOnBirdBirdMix; i++)
            if (GetSlotToCrush(home: null) is { } another) GetDangeredAt(another, stack, toCrush);
    }

    static void GetDangeredAt(Slot slot, HashSet<Chip> stack, List<int2> toCrush)
    {
        slot.chip?.GetDangeredChips(stack, toCrush: toCrush);
        if (slot.hasBlock) AimAt(slot, toCrush);
    }
}
