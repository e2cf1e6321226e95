/*
 * Adds bags, their scissors and the tape between them to the language of the levels. AddBag
 * registers both obstacles, the setting and the goal; ReadTape then ties a bag to its scissors on
 * a board that has already been read. CheckBag and CheckScissors rely on the mark that ReadTape
 * leaves on the cells, so they have to run after it.
 */
namespace Purlpaws;

public static partial class LevelText
{
    static void AddBag()
    {
        obstacles["bag"] = new(BlockType.Bag, 1) { Check = CheckBag };
        obstacles["scissors"] = new(BlockType.Scissors, 1, isShut: true) { Check = CheckScissors };
        AddSetting("tape", ReadTape);
        goals["bags"] = (FieldTarget.Bag, static (level, words) => level.targetBagCount =
            CountCellsWith(level, words, static layer => layer.blockIdentity.blockType == BlockType.Bag));
    }

    /// <summary>"tape 0,2 5,2 5,4": from corner to corner, from a bag to its scissors.</summary>
    static void ReadTape(LevelProfile level, Words words)
    {
        // The direction matters: the first cell must hold the bag and the last the scissors. In
        // the example above, the bag at 0,2 gets 5,4 as its rootCoord and the scissors get 0,2.
        var path = words.Path(level, "tape");
        if (FindObstacle(level, path[0], BlockType.Bag) is not { } bag
            || FindObstacle(level, path[^1], BlockType.Scissors) is not { } scissors)
        {
            throw words.Fault("a tape leads from a bag to scissors");
        }

        // Its two ends are marked too: that is how a bag and scissors are known to have one.
        foreach (var cell in path.Select(coord => level.GetSlotDataAt(coord)!))
        {
            // The mark is tested before it is set, so a path that comes to a cell twice is refused
            // as well.
            if (cell.slotFlags.HasFlag(SlotFlags.ScissorsTape))
                throw words.Fault($"two tapes meet at {Text(cell.coord)}");
            cell.slotFlags |= SlotFlags.ScissorsTape;
        }
        (bag.coords, bag.rootCoord, scissors.rootCoord) = (path[1..^1], path[^1], path[0]);

        // Only the cells between the ends are searched, since the ends are the bag and the
        // scissors themselves.
        foreach (var coord in bag.coords)
        {
            if (Array.Exists([BlockType.Basket, BlockType.Bag, BlockType.Scissors],
                type => FindObstacle(level, coord, type) != null))
            {
                throw words.Fault($"the scissors would never get past {Text(coord)}");
            }
        }
    }

    static void CheckBag(LevelProfile level, Part bag) => CheckEndOfTape(bag, "the bag");
    static void CheckScissors(LevelProfile level, Part scissors) => CheckEndOfTape(scissors, "the scissors");

    static void CheckEndOfTape(Part end, string what)
    {
        if (!end.cell.slotFlags.HasFlag(SlotFlags.ScissorsTape)) throw end.Fault($"there is no \"tape\" for {what}");
        if (end.Covers.Count > 0) throw end.Fault($"nothing can hold {what}");
    }
}
