namespace Purlpaws;

// Which cells of the live board are worth a hit from outside, such as the cat's paw.
public static partial class M3Helper
{
    /// <summary>The cells where a hit helps with the goal; all cells if the goal is only a score. Seaweeds count as
    /// pearls.</summary>
    public static List<Slot> GetAllSlotsWithTarget(FieldTarget target) => target switch
    {
        FieldTarget.Jelly => Slot.GetAll(static slot => slot.jelly != null && CanBeHit(slot)),
        FieldTarget.Block => Slot.GetAll(static slot => slot.block?.type == BlockType.Block),
        FieldTarget.Color => Slot.GetAll(chipPredicate: static chip =>
            CountGoalsOf(chip.color, Core.GetOrDefault<SessionAssistant>()) > 0),
        FieldTarget.SugarDrop => GetAllSlotsUnderToys(static slot => !IsEmptySlot(slot) && CanBeHit(slot)),
        FieldTarget.Thimble => Slot.GetAll(chipPredicate: Chip.HasType(ChipType.Thimble)),
        FieldTarget.Bag => Slot.GetAll(static slot => slot.block?.type == BlockType.Scissors),
        FieldTarget.Bubbles => GetBubbleTargetSlots(),
        FieldTarget.Eggs => Slot.GetAll(static slot => IsEggWithChick(slot.block)),
        FieldTarget.Pyramid => Slot.GetAll(IsPyramidTargetSlot),
        FieldTarget.HiddenObject => Slot.GetAll(HidesObject),
        FieldTarget.Pearls => Slot.GetAll(chipPredicate: static chip => chip.chipBlock?.type == BlockType.Stone),
        FieldTarget.PinCushion => Slot.GetAll(static slot => slot.block?.type == BlockType.PinCushion),
        FieldTarget.None => Slot.GetAll(),
    };

    /// <summary>A ring lies here, or will come out here.</summary>
    public static bool IsPyramidTargetSlot(Slot slot) => slot.chip?.chipType == ChipType.PyramidRing
        || BlockSpawnsChip(slot.chip?.chipBlock, ChipType.PyramidRing)
        || BlockSpawnsChip(slot.block, ChipType.PyramidRing);

    /// <summary>What a cell is worth to a tail that sweeps its row.</summary>
    /// <param name="nonBlockerWeight">For a chip.</param>
    /// <param name="isTargetWeight">For each unit of the goal.</param>
    public static int GetSlotWeight(Slot slot, FieldTarget target, int nonBlockerWeight, int isTargetWeight,
        SessionAssistant? sessionAssitant)
    {
        int weight = GetContentWeight(slot, nonBlockerWeight) + (slot[Side.Left]?.GetWallLevel(Side.Right) ?? 0)
            + isTargetWeight * GetTargetWeight(slot, target, sessionAssitant);
        return (int)MathF.Round(slot.heightPotentialKoef * weight);
    }

    static int GetContentWeight(Slot slot, int nonBlockerWeight)
    {
        if (slot.block is { } block) return CanBeHit(slot) ? block.level : 0;
        if (slot.chip is not { } chip || !chip.CanDestroy()) return 0;
        return nonBlockerWeight + (chip.chipType is ChipType.ExtraMoves or ChipType.Thimble ? 1 : 0)
            + (chip.chipBlock?.level ?? 0);
    }

    static int GetTargetWeight(Slot slot, FieldTarget target, SessionAssistant? session) => target switch
    {
        FieldTarget.Jelly => slot.jelly?.level ?? 0,
        FieldTarget.Block => slot.block is { type: BlockType.Block } box ? box.level : 0,
        FieldTarget.Color => slot.chip is { } chip && chip.CanDestroy() ? CountGoalsOf(chip.color, session) : 0,
        FieldTarget.SugarDrop =>
            slot is { chip.chipType: ChipType.Sugar, HasSolidBlock: true, block: { } cover } ? cover.level + 1 : 0,
        FieldTarget.Thimble =>
            slot is { chip.chipType: ChipType.Thimble, HasSolidBlock: true, block: { } cover } ? cover.level : 0,
        FieldTarget.Bubbles => slot.soapBubble?.Level ?? 0,
        FieldTarget.Eggs => IsEggWithChick(slot.block) ? 1 : 0,
        FieldTarget.Pyramid => slot.chip?.chipType == ChipType.PyramidRing ? 1 : 0,
        FieldTarget.HiddenObject => slot.jelly is { } pillow && HidesObject(slot) ? pillow.level : 0,
        FieldTarget.Pearls =>
            slot.chip?.chipBlock is { type: BlockType.Stone, isTargetPartially: true } pearl ? pearl.level : 0,
        FieldTarget.PinCushion => slot.block is { type: BlockType.PinCushion } cushion ? cushion.level : 0,
        FieldTarget.None or FieldTarget.Bag => 0,
    };

    /// <summary>The cells with bubbles; if there are none, those of what makes bubbles.</summary>
    static List<Slot> GetBubbleTargetSlots() =>
        Slot.GetAll(static slot => slot.soapBubble != null && CanBeHit(slot) && slot.chip?.chipType != ChipType.Sugar)
            is { Count: > 0 } bubbles
            ? bubbles
            : Slot.GetAll(static slot => slot.chip?.chipType == ChipType.Duck || slot.block?.type == BlockType.Soap);

    static bool CanBeHit(Slot slot) => slot.block?.destroyType != IBlock.DestroyType.None;

    /// <summary>The goals that still want chips of that colour.</summary>
    static int CountGoalsOf(ChipColor color, SessionAssistant? session) =>
        session?.countOfEachTargetCount.Count(wanted => wanted.color == color && wanted.count > 0) ?? 0;
}
