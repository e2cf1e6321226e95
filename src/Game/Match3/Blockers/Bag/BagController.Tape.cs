/*
 * Joins a bag to its tape and scissors once the board's multi-cell blocks are ready.
 * OnMultiblockInitReady gathers the pieces in the order of tapeCoords, and both setups after it
 * rely on that list running from the bag outwards. Cut later calls SetupScissorsAngle after each
 * step, so the scissors face the next piece or, with none left, the bag.
 */
using static Sorrel.Utils.Utils;

namespace Purlpaws;

public sealed partial class BagController
{
    /// <summary>Turns scissors that stand on that cell to their next cut, and frays the tape towards them.</summary>
    public void SetupScissorsAngle(int2 coord, bool withAnim)
    {
        var next = GetLastTape();
        // Measured to scissorsCoord and not to the argument, so that property has to be up to date
        // first, as Cut sees to.
        next?.SetupTapeStart(SideTo(next.slot.coord, scissorsCoord));

        var side = next == null ? Side.Null : SideTo(coord, next.slot.coord);
        if (side == Side.Null) side = SideTo(coord, slot.coord);
        if (side != Side.Null) SetupScissorsAngle(side, withAnim);
    }

    public void SetupScissorsAngle(Slot cell, bool withAnim) => SetupScissorsAngle(cell.coord, withAnim);
    public void SetupScissorsAngle(Side side, bool withAnim) => scissors?.SetupAngle(side, withAnim);

    void OnMultiblockInitReady()
    {
        Bus?.onMultiBlockerInitReady -= OnMultiblockInitReady;
        Bus?.onGameAboutToEnd += OnGameAboutToEnd;
        foreach (var coord in tapeCoords)
        {
            // Cells without a slot or a tape piece are passed over, so tapeParts can be shorter
            // than tapeCoords.
            if (Slot.GetSlot(coord)?.tapePart is not { } part || tapeParts.Contains(part)) continue;
            tapeParts.Add(part);
            part.SetController(this);
        }
        SetupScissors();
        SetupTape();
    }

    void SetupScissors()
    {
        if (Slot.GetSlot(scissorsCoord) is not { } cell) return;
        cell.chip?.HideChip(collection: false);
        scissors = cell.block as Scissors;
        // With scissors left null, MoveScissors does nothing for this bag.
        if (scissors == null)
        {
            GameLogger.Match3.Error("There is no Scissors object on created scissors");
            return;
        }
        scissors.Controller = this;
        SetupScissorsAngle(scissorsCoord, withAnim: false);
    }

    /// <summary>Gives each piece of the tape a border, except towards its two neighbours.</summary>
    void SetupTape()
    {
        for (int i = 0; i < tapeParts.Count; i++)
        {
            var part = tapeParts[i];
            var towardBag = SideTo(part.slot.coord, i == 0 ? slot.coord : tapeParts[i - 1].slot.coord);
            // The test for the last piece also keeps the index i + 1 within the list. Of three
            // pieces, the middle one opens towards the first and the third, and the third towards
            // the second and the scissors.
            var towardScissors =
                SideTo(part.slot.coord, part == GetLastTape() ? scissorsCoord : tapeParts[i + 1].slot.coord);

            var open = Array.FindAll(straightSides, side => side == towardBag || side == towardScissors);
            part.SetupTape(straightSides.Except(open));
            part.SetupGlow(open);
        }

        // Takes the first piece in tape order that touches the bag, so a tape that winds past the
        // bag again still gets one end.
        var besideBag = tapeParts.Find(part => AreCrossNeighbours(part.slot.coord, slot.coord));
        besideBag?.SetupTapeEnd(SideTo(besideBag.slot.coord, slot.coord));
    }

    /// <summary>The side on which one cell has the other; Null unless they are neighbours.</summary>
    static Side SideTo(int2 from, int2 to) => AreCrossNeighbours(from, to) ? SideFromCoords(from, to) : Side.Null;
}
