/*
 * Rates how much the level gains when a chip is destroyed. GetPotencial gathers all chips that
 * would go with it, lets WorthOf rate each one against the level's goal, and scales the sum by a
 * factor of the starting chip's cell. WorthOf adds the worth of the struck cell to that of its
 * neighbours, except that for the toy goal the toys stacked above replace the chip's own worth.
 * The gathered chips are kept in one static set, so ratings must run one after another, not
 * nested.
 */
using static Sorrel.Utils.Utils;

namespace Purlpaws;

public sealed partial class Chip
{
    /// <summary>
    /// Reused by every rating to save allocations. Whatever runs while GetPotencial loops over it
    /// must not start another rating, which would clear and refill the set under the loop.
    /// </summary>
    static readonly HashSet<Chip> dangered = new();

    /// <summary>
    /// How much it would help the level to destroy this chip now, with all that would go with it and the obstacles
    /// beside.
    /// </summary>
    public int GetPotencial(Chip? secondary = null)
    {
        var target = LevelInPlay.Profile?.target ?? FieldTarget.None;
        dangered.Clear();
        GetDangeredChips(dangered, secondary);

        // With the toy goal a chip that moves no toy still starts at 1 instead of 0.
        int worth = target == FieldTarget.SugarDrop ? 1 : 0;
        foreach (var chip in dangered)
            if (chip.slot is { } cell) worth += WorthOf(chip, cell, target);
        // The chip needs a cell here. Halves round to the even number, so 2.5 gives 2.
        return (int)MathF.Round(slot!.heightPotentialKoef * worth);
    }

    /// <summary>What a chip of this kind is worth, wherever it lies.</summary>
    public int GetLogicPotencial() => logic.GetPotencial(this);

    /// <summary>What it is worth to destroy this chip, without a second one. Cached until its cell changes.</summary>
    public int GetCachedSimplePotential() => slot!.cacheData.simplePotential.Value;

    /// <summary>
    /// Runs on the chip being rated, while the parameter is one of those struck along with it.
    /// Obstacles beside are therefore compared with the rated chip's colour, not the struck one's.
    /// </summary>
    int WorthOf(Chip chip, Slot cell, FieldTarget target)
    {
        int worth;
        if (target == FieldTarget.SugarDrop)
        {
            // Without a toy above, the neighbours aren't looked at either. If TargetChip were 100,
            // two toys would give 20, and 70 when the way down reaches an exit.
            int toys = chip.chipType == ChipType.Sugar ? 0 : CountToysAbove(cell);
            if (toys == 0) return 0;
            worth = toys * (Match3PotentialsMap.TargetChip / 10);
            if (LeadsToToyDrop(cell)) worth += Match3PotentialsMap.TargetChip / 2;
        }
        else
        {
            worth = chip.GetLogicPotencial() + WorthOfCell(chip, cell, target);
        }

        bool isAllAround = target is FieldTarget.None or FieldTarget.SugarDrop or FieldTarget.Bubbles;
        foreach (var side in isAllAround ? allSides : straightSides)
            if (cell[side] is { } beside) worth += WorthBeside(cell, beside, target);
        return worth;
    }

    /// <summary>
    /// Here the struck chip's own colour decides, unlike for the neighbours.
    /// </summary>
    static int WorthOfCell(Chip chip, Slot cell, FieldTarget target) => target switch
    {
        FieldTarget.None when cell.jelly != null || cell.hasBlock || cell.soapBubble != null => 10,
        FieldTarget.Jelly when cell.jelly != null => Match3PotentialsMap.TargetChip,
        FieldTarget.Color when IsBeingCollected(chip.color) => Match3PotentialsMap.TargetChip,
        FieldTarget.Bubbles when cell.soapBubble != null => Match3PotentialsMap.TargetChip,
        FieldTarget.HiddenObject when HidesObject(cell) => Match3PotentialsMap.TargetChip,
        _ => 0,
    };

    int WorthBeside(Slot cell, Slot beside, FieldTarget target)
    {
        // A goal beside counts alone; its worth as an obstacle isn't added.
        if (IsTargetBeside(beside, target)) return Match3PotentialsMap.TargetChip;

        // For pearls the obstacle sits in the neighbouring chip, not on its cell.
        IBlockLogic? obstacle = target == FieldTarget.Pearls ? beside.chip?.chipBlock : beside.block;
        int worth = obstacle == null ? 0 : GetGeneralBlockPotential(obstacle, isDirect: false);
        if (target == FieldTarget.Jelly && beside.jelly != null) worth += Match3PotentialsMap.SidePillow;
        if (target == FieldTarget.HiddenObject && HidesObject(cell)) worth += Match3PotentialsMap.SideHiddenObject;
        return worth;
    }

    /// <summary>
    /// There is no default case, so a new goal has to be listed here or the switch throws.
    /// </summary>
    bool IsTargetBeside(Slot beside, FieldTarget target) => target switch
    {
        FieldTarget.Block => beside.block?.type == BlockType.Block,
        FieldTarget.Thimble => beside.chip?.chipType == ChipType.Thimble,
        FieldTarget.Bag => beside.block?.type == BlockType.Scissors,
        FieldTarget.Eggs => beside.block is { type: BlockType.Egg } egg && egg.BlockSpawnsChip(ChipType.Chick),
        FieldTarget.Pyramid =>
            beside.block is { type: BlockType.Pyramid } pyramid && pyramid.BlockSpawnsChip(ChipType.PyramidRing),
        FieldTarget.Pearls => beside.chip?.chipBlock is { type: BlockType.Stone, isTargetPartially: true },
        FieldTarget.PinCushion => beside.block is { type: BlockType.PinCushion } cushion && cushion.color == color,
        FieldTarget.None or FieldTarget.Jelly or FieldTarget.Color or FieldTarget.SugarDrop or FieldTarget.Bubbles
            or FieldTarget.HiddenObject => false,
    };

    /// <summary>What a hit on an obstacle is worth when it comes from this chip.</summary>
    /// <param name="isDirect">The obstacle is on the struck cell itself.</param>
    public int GetGeneralBlockPotential(IBlockLogic obstacle, bool isDirect) => obstacle.type switch
    {
        BlockType.Branch when isDirect => 0,
        BlockType.Cake or BlockType.CakeSmall when obstacle.colors.Contains(color) => Match3PotentialsMap.BeadBoxColor,
        _ when obstacle is Basket basket => basket.spawnAmount * Match3PotentialsMap.BasketSpawnAmountMultiplier,
        _ when obstacle is Vine { section.root: var root } => Match3PotentialsMap.BlockerLevel * root.totalVinesAtStart,
        _ when obstacle is VineRoot root => Match3PotentialsMap.BlockerLevel * root.totalVinesAtStart,
        BlockType.PinCushion when obstacle.color == color => Match3PotentialsMap.PinCushionColor,
        _ when obstacle.destroyType == IBlock.DestroyType.None => 0,
        _ => Match3PotentialsMap.BlockerLevel * obstacle.level,
    };

    /// <summary>The level wants the colour, and the player has begun to collect it.</summary>
    static bool IsBeingCollected(ChipColor color)
    {
        // Only the colour goal leads here, so the profile exists.
        int wanted = IsColored(color) ? LevelInPlay.Profile!.GetTargetCount(color) : 0;
        if (wanted < 1 || Core.GetOrDefault<SessionAssistant>() is not { } session) return false;
        foreach (var left in session.countOfEachTargetCount)
            if (left.color == color) return left.count < wanted;
        return false;
    }

    static bool HidesObject(Slot cell) =>
        cell.jelly != null && cell.hiddenObject.hiddenObjectType != HiddenObjectType.None;

    // Ways can lead round in a circle, hence the count of steps.

    static int CountToysAbove(Slot cell)
    {
        int toys = 0;
        var above = cell[cell.slotGravity.fallingDirection];
        // The first empty cell ends the count: toy, plain chip, toy, gap, toy gives 2.
        for (int steps = 0; above?.chip is { } chip && steps < Slot.AllCount; steps++)
        {
            if (chip.chipType == ChipType.Sugar) toys++;
            above = above[above.slotGravity.fallingDirection];
        }
        return toys;
    }

    static bool LeadsToToyDrop(Slot cell)
    {
        // Starts at the cell itself, so one that is an exit counts at once.
        Slot? below = cell;
        for (int steps = 0; below != null && steps < Slot.AllCount; steps++, below = below.nextGravitySlot)
            if (below.sugarDropSlot) return true;
        return false;
    }
}
