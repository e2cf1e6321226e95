using System.Collections;
using static Sorrel.Utils.Utils;

namespace Purlpaws;

public sealed partial class FieldAssistant
{
    /// <summary>Hits a chip and all on its cell; if there is no obstacle, also what lies beside. True if the chip is
    /// destroyed.</summary>
    public bool ChipCrush(Chip chip, object? sender = null, ChipColor extraColor = ChipColor.None)
    {
        if (chip.slot is not { } slot) return false;
        // The hits below can free the chip; that doesn't cost it its life.
        bool isProtected = chip.isBlock || slot.HasSolidBlock;
        bool isExposed = !chip.isBlock && !slot.hasBlock;

        if (chip.chipType != ChipType.Duck) BubbleCrush(slot.coord);
        JellyCrush(slot.coord);
        BlockCrush(slot.coord, beside: isExposed, byUser: chip.movedByPlayer, color: chip.color,
            autoMatched: chip.autoMatch, extraColor: extraColor);

        if (isProtected || !chip.CanDestroy())
        {
            chip.SetGlow(false);
            return false;
        }
        chip.DestroyChip(sender);
        return true;
    }

    /// <summary>Hits several chips, see <see cref="ChipCrush"/>; returns how many are destroyed.</summary>
    public int ChipsCrush(IReadOnlyList<Chip> chips)
    {
        int destroyed = 0;
        foreach (var chip in chips)
            if (chip is { destroying: false } && ChipCrush(chip)) destroyed++;
        return destroyed;
    }

    /// <summary>Hits chips, see <see cref="ChipCrush"/>, one after another with a pause after each.</summary>
    public IEnumerator ChipsCrushCor(IReadOnlyList<Chip> chips, float delay, Action<int>? crushCounter = null)
    {
        int destroyed = 0;
        foreach (var chip in chips)
        {
            if (chip is not { destroying: false }) continue;
            if (ChipCrush(chip)) destroyed++;
            yield return Wait.Seconds(delay);
        }
        crushCounter?.Invoke(destroyed);
    }

    /// <summary>Hits the obstacle on a cell, and those beside it if asked.</summary>
    /// <param name="byUser">The player has caused it.</param>
    public void BlockCrush(int2 coord, bool beside, bool force = false, bool byUser = false,
        ChipColor color = ChipColor.None, bool autoMatched = false, ChipColor extraColor = ChipColor.None)
    {
        if (Slot.GetSlot(coord) is not { } slot) return;
        var hit = new ObstacleHit(byUser, autoMatched, force, new BlockCrushParams(color, extraColor));
        if (beside)
        {
            bool isImmune = slot.chip?.thimbleImmuned == true;
            foreach (var side in straightSides)
                if (!slot.PreventsBlockHit(side) && slot[side] is { } next) hit.StrikeFromBeside(next, isImmune);
        }
        if (slot.GetBlockLogic() is { } block) hit.Strike(block);
    }

    /// <summary>Hits what lies beside a matched group, under it and over it.</summary>
    /// <param name="diagonal">One obstacle at its corners is hit too.</param>
    public void SolutionBlockCrush(IReadOnlyList<Slot> slots, bool byUser, ChipColor color, bool autoMatched,
        bool diagonal = false, bool force = false)
    {
        var hit = new ObstacleHit(byUser, autoMatched, force, new BlockCrushParams(color));
        foreach (var next in SolutionChipGroup.GetAllStraightNeighbourSlotsForBlockCrush(slots))
        {
            if (!hit.StrikeFromBeside(next)) continue;
            // What lies under the obstacle is safe in this event.
            next.jelly?.ResetCounter();
            next.soapBubble?.ResetCounter();
        }

        foreach (var slot in slots)
        {
            slot.jelly?.JellyCrush();
            slot.soapBubble?.BubbleCrush();
            if (slot.block is { type: BlockType.Branch } moth) moth.BlockCrush(false, BlockCrushParams.None);
        }
        if (diagonal && FindAtCorners(slots) is { } corner) hit.Strike(corner);
        foreach (var slot in slots)
            if (slot.block is { type: BlockType.Net } net) net.BlockCrush(false, BlockCrushParams.None);
    }

    public void JellyCrush(int2 coord) => Slot.GetSlot(coord)?.jelly?.JellyCrush();
    public void BubbleCrush(int2 coord) => Slot.GetSlot(coord)?.soapBubble?.BubbleCrush();

    /// <summary>Hits everything on a cell, unless its chip is being destroyed already; true if a chip is
    /// destroyed.</summary>
    public bool SlotCrush(int2 coord, bool colorCrush, bool force = false)
    {
        if (Slot.GetSlot(coord) is not { } slot) return false;
        WallSidesCrush(slot);
        if (slot.chip is { } chip && !slot.soapLocked && !slot.vineLocked)
        {
            if (chip.destroying) return false;
            if (chip.chipType != ChipType.Sugar && ChipCrush(chip)) return true;
        }
        JellyCrush(coord);
        BubbleCrush(coord);
        BlockCrush(coord, beside: false, force, byUser: true, colorCrush ? ColorWantedBy(slot.block) : ChipColor.None);
        return false;
    }

    /// <summary>Hits everything on the whole board; returns how many chips are destroyed.</summary>
    public int AllSlotsCrush(bool colorCrush)
    {
        int destroyed = 0;
        for (int i = 0; i < Slot.allIndexed.Length; i++)
            if (Slot.allIndexed[i] is { } slot && SlotCrush(slot.coord, colorCrush)) destroyed++;
        return destroyed;
    }

    /// <summary>Hits everything on the board, cell by cell with a pause after each.</summary>
    public IEnumerator AllSlotsCrushCor(float delay, bool colorCrush, Action<int>? crushCounter = null)
    {
        int destroyed = 0;
        foreach (var slot in Slot.GetAll(ignoreTube: false))
        {
            if (SlotCrush(slot.coord, colorCrush)) destroyed++;
            yield return Wait.Seconds(delay);
        }
        crushCounter?.Invoke(destroyed);
    }

    /// <summary>
    /// Strikes the next two cells of a wave that spreads in squares; returns how many chips are destroyed.
    /// </summary>
    public int SquareCrushIterate(int2 horCoord, int2 verCoord, bool colorCrush, bool force = false) =>
        (SlotCrush(horCoord, colorCrush, force) ? 1 : 0) + (SlotCrush(verCoord, colorCrush, force) ? 1 : 0);

    /// <summary>Lets cells light up one after another.</summary>
    public void HighlightCoords(IReadOnlyList<int2> coords, SlotHighlightData highlight) =>
        StartRoutine(Highlight([.. coords], highlight));

    static IEnumerator Highlight(int2[] coords, SlotHighlightData highlight)
    {
        float ahead = 0;
        foreach (var coord in coords)
        {
            if (Slot.GetSlot(coord) is not { } slot) continue;
            slot.look?.LightUp(highlight.color, highlight.animTime);
            // Many can light up in one frame.
            for (ahead += highlight.delay; ahead > 0; ahead -= Time.Delta) yield return null;
        }
    }

    /// <summary>The first obstacle across a corner of these cells that only the player or a match can hit.</summary>
    static IBlock? FindAtCorners(IReadOnlyList<Slot> slots)
    {
        foreach (var slot in slots)
            foreach (var side in (ReadOnlySpan<Side>)[Side.TopLeft, Side.TopRight, Side.BottomRight, Side.BottomLeft])
                if (slot[side]?.block is { destroyType: IBlock.DestroyType.UserOnly } block) return block;
        return null;
    }

    /// <summary>The colour with which a blast strikes an obstacle. In a cake, only the main cell wants any.</summary>
    static ChipColor ColorWantedBy(IBlock? block) => block switch
    {
        { colors.Count: > 0 } => block.colors.GetRandomElement(ChipColor.None),
        not null when Chip.IsColored(block.color) => block.color,
        _ => ChipColor.None,
    };
}
