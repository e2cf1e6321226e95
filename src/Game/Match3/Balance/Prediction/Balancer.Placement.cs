namespace Purlpaws;

// Where a special that the player is given would help most.
public sealed partial class Balancer
{
    /// <summary>
    /// The first of the best cells; any cell if none stands out, and null if no special fits anywhere.
    /// </summary>
    public Slot? GetBestSlotForPowerupPlacement(List<int2>? excludeList = null)
    {
        const int indifferent = 1;
        var candidates = Slot.GetAll(slot => CanHoldPowerup(slot) && excludeList?.Contains(slot.coord) != true);
        PrepareExtremeBalancer();
        extremeBalancer.CalcPotentials();
        return candidates.MaxBy(PotentialOf) is { } best && PotentialOf(best) > indifferent
            ? best
            : candidates.GetRandom();
    }

    /// <summary>The cells from which a special would reach an obstacle or a goal.</summary>
    public List<Slot> GetBestSlotsForPowerupPlacement()
    {
        PrepareExtremeBalancer();
        extremeBalancer.CalcPotentialsForBlockersAndTargetsOnly();
        return Slot.GetAll(slot => CanHoldPowerup(slot) && PotentialOf(slot) > 0);
    }

    public static List<Slot> GetSlotsAroundWalls() =>
        Slot.GetAll(static slot => CanHoldPowerup(slot) && Array.Exists(Utils.straightSides, slot.GetWallMask));

    static bool CanHoldPowerup(Slot slot) =>
        slot is { hasBlock: false, chip: { chipType: ChipType.SimpleChip } chip } && !Chip.IsFoodColor(chip.color);

    int PotentialOf(Slot slot) => extremeBalancer.GetPotentialAtCoord(slot.coord.x, slot.coord.y);
}
