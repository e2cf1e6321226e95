/*
 * Predicts what a line bomb would hit without firing it, by walking cell by cell along its arms
 * and gathering chips in a set that the caller owns. AddStruck chooses between plain arms and a
 * mix, while GetDangeredDistantChips walks the same arms from a cell where the bomb does not yet
 * lie. Struck chips get the same set through their own GetDangeredChips, so chain reactions are
 * included. Passing toCrush turns the forecast into a commitment: this code then also sets
 * willDestroy.
 */
using static Sorrel.M3Helpers.M3PowerupHelper;

namespace Purlpaws;

public abstract partial class LineBomb
{
    protected override void AddStruck(HashSet<Chip> stack, Chip? secondary, bool isMix, List<int2>? toCrush)
    {
        if (chip.slot is not { } slot) return;
        if (toCrush != null) chip.willDestroy = true;
        if (secondary != null && isMix) GetDangeredByMix(stack, slot, secondary, toCrush);
        else GetDangeredCrossChips(sides, stack, slot.coord, chip, toCrush);
    }

    /// <summary>Adds the chips that a line bomb would strike if it were carried to that cell.</summary>
    public static void GetDangeredDistantChips(ChipType bomb, HashSet<Chip> stack, int2 coord, Chip secondary,
        List<int2>? toCrush)
    {
        if (Slot.GetSlot(coord) is { } slot)
        {
            if (slot.chip is { } struck) struck.GetDangeredChips(stack, secondary, isMix: false, toCrush);
            else AimAt(slot, toCrush);
        }
        // The arms are followed even when the cell itself has no slot.
        GetDangeredCrossChips(SidesOf(bomb), stack, coord, secondary, toCrush);
    }

    /// <summary>
    /// Marks the obstacles that a line bomb is going to hit from there, so that others leave them alone.
    /// </summary>
    public static void SetTakenTargetForExplosionAt(ChipType bomb, int2 coord)
    {
        foreach (var side in SidesOf(bomb))
        {
            for (int distance = 1; distance <= Reach; distance++)
            {
                // A hole in the board does not end the arm; cells beyond it still count.
                if (Slot.GetSlot(coord + side.SideOffset() * distance) is not { } slot) continue;
                // Checked before the marking, so an obstacle in the blocking chip's own cell stays
                // unmarked.
                if (slot.chip is { } struck && M3Helper.BlocksExplosionWave(struck.chipType)) break;
                if (slot.GetBlockLogic() is { } obstacle) obstacle.isTakenTarget = true;
            }
        }
    }

    void GetDangeredByMix(HashSet<Chip> stack, Slot slot, Chip secondary, List<int2>? toCrush)
    {
        switch (secondary.chipType)
        {
            case ChipType.SimpleBomb or ChipType.CrossBomb:
                secondary.GetDangeredChips(stack);
                // Without a session or a swipe, the cross is centred on this bomb's own cell.
                var swiped = Core.GetOrDefault<SessionAssistant>()?.swipeCoord ?? int2.Null;
                var lanes = GetSidedDoubleMixCoords(swiped == int2.Null ? slot.coord : swiped, radius: 1);
                for (int arm = 0; arm < lanes.Length; arm++)
                    foreach (var start in lanes[arm]) FollowLane(stack, start, allArms[arm], toCrush);
                break;
            case ChipType.MultiColorBomb:
                // The roles swap here: the other chip leads the mix and gets this one as its
                // partner.
                secondary.GetDangeredChips(stack, chip, isMix: true, toCrush);
                break;
            case ChipType.Bird:
                // The bird carries the bomb away.
                break;
            default:
                GetDangeredCrossChips(sides, stack, slot.coord, chip, toCrush);
                secondary.GetDangeredChips(stack, toCrush: toCrush);
                break;
        }
    }

    static void GetDangeredCrossChips(Side[] sides, HashSet<Chip> stack, int2 coord, Chip origin, List<int2>? toCrush)
    {
        foreach (var side in sides)
        {
            for (int distance = 1; distance <= Reach; distance++)
            {
                if (Slot.GetSlot(coord + side.SideOffset() * distance) is not { } slot) continue;
                if (slot.chip is not { isBlock: false } struck)
                {
                    AimAt(slot, toCrush);
                    continue;
                }
                if (toCrush != null) struck.willDestroy = true;
                struck.GetDangeredChips(stack, origin, isMix: false, toCrush);
                // Tested after the strike, so the blocker itself is hit: with one at distance 3,
                // cells 1 to 3 are struck and 4 is not. Over a solid block the arm goes on.
                if (M3Helper.BlocksExplosionWave(struck.chipType) && !slot.HasSolidBlock) break;
            }
        }
    }

    /// <summary>The first cells of each arm's lanes: the edge of the square around a cell.</summary>
    static int2[][] GetSidedDoubleMixCoords(int2 coord, int radius) => Array.ConvertAll(allArms, side =>
    {
        // Around (4, 4) with radius 1, the right arm starts at (5, 3), (5, 4) and (5, 5). Corner
        // cells belong to two arms and are visited twice.
        var across = side.IsHorizontal() ? int2.up : int2.right;
        return Enumerable.Range(-radius, 2 * radius + 1).Select(lane => coord + side + across * lane).ToArray();
    });

    void FollowLane(HashSet<Chip> stack, int2 start, Side side, List<int2>? toCrush)
    {
        // Starts at 0, unlike the plain arms, because the start cell is already one step from the
        // centre.
        for (int distance = 0; distance <= Reach; distance++)
        {
            if (Slot.GetSlot(start + side.SideOffset() * distance) is not { } slot) continue;
            if (IsProtected(slot))
            {
                AimAt(slot, toCrush);
                continue;
            }
            // Relies on IsProtected having caught the cells without a chip.
            var struck = slot.chip!;
            if (!struck.CanDestroy()) continue;
            struck.GetDangeredChips(stack, chip, isMix: false, toCrush);
            if (M3Helper.BlocksExplosionWave(struck.chipType)) break;
            AimAt(slot, toCrush);
        }
    }

    /// <summary>
    /// Only for line bomb types: the cast throws for another kind's logic.
    /// </summary>
    static Side[] SidesOf(ChipType bomb) => ((LineBomb)Core.Get<LogicPool>()!.GetLogic(bomb)).sides;
}
