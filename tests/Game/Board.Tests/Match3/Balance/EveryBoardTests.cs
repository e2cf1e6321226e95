/*
 * Plays the test boards with the best move found, and checks on each turn that the search leaves
 * no trace and that the compact copy behaves like the live board. A turn has a fixed order:
 * describe the board, search and try refills, compare moves and falls with the copy, describe
 * again, then swap. A second test compares a copy read straight from the level with one taken from
 * the built board. All of it works on the shared Session and slots, so a helper that changes them
 * must put them back.
 */
using Copy = Sorrel.FieldState;

namespace Purlpaws.Tests.Match3;

/// <summary>What holds for the look-ahead and for the copy of the board on every test board, move after move.</summary>
public class EveryBoardTests : BoardTest
{
    /// <summary>
    /// Bounds the turns on one board, so that the loop ends even if the level isn't decided.
    /// </summary>
    const int MostMoves = 99;

    /// <summary>
    /// Sorted ordinally, since the file system promises no order.
    /// </summary>
    public static TheoryData<string> Boards => [.. Directory.GetFiles(Path.Combine(LevelFiles.Folder, "test"), "*.txt")
        .Select(static file => $"test/{Path.GetFileNameWithoutExtension(file)}").Order(StringComparer.Ordinal)];

    static Balancer Balancer => Session.balancer;

    [Theory, MemberData(nameof(Boards))]
    public void Thinking_changes_nothing_and_the_copy_agrees_with_the_board(string board)
    {
        var level = LevelFiles.Read(board)!;
        Start(level);
        var copy = new Copy(level.width, level.height);
        for (int move = 0; move < MostMoves && WaitForTurn(); move++)
        {
            var before = Describe();
            // Counts on at least one move being there on the player's turn; MaxBy gives null for
            // an empty list.
            var best = Session.FindMoves(calcDepth: 3).MaxBy(static move => move.potential)!;
            TryRefills(best);
            // Has to come after the refills are undone, so that the copy is filled from the board
            // as it really stands.
            copy.CacheDynamicData();
            CompareMoves(copy);
            CompareFalls(copy, seed: move);
            // Compared entry by entry, so that a failure shows the one value that changed and not
            // two whole lists.
            foreach (var (was, now) in before.Zip(Describe())) Assert.Equal(was, now);

            Chip.Swap(Slot.GetSlot(best.from)!.chip!, Utils.SideFromCoords(best.from, best.to), swipeSpeed: 1);
            GameLoop.Step(20);
        }
    }

    [Theory, MemberData(nameof(Boards))]
    public void A_level_reads_as_the_board_that_is_built_from_it(string board)
    {
        var level = LevelFiles.Read(board)!;
        Start(level);
        Board.CreateField(level);
        var written = new Copy(level.width, level.height, level.width * level.height, level);
        var built = new Copy(level.width, level.height);
        written.CacheDynamicData(level);
        built.CacheDynamicData();

        Assert.Equal(built.slotFixedData, written.slotFixedData);
        for (int i = 0; i < built.size; i++)
        {
            // A level doesn't tell a piece of vine that has yet to grow from one that has.
            if (written.slotData[i].blockType == BlockType.Vine && !built.slotData[i].hasBlock) continue;
            Assert.Equal(Outline(built, i), Outline(written, i));
        }

        // Puts what both copies must agree on into one tuple, which compares by value. The index
        // leads, so that a failure tells the cell.
        static object Outline(Copy copy, int i)
        {
            var (cell, block) = (copy.slotData[i], copy.staticBlockers[i]);
            return (i, cell.blockType, cell.canMove, cell.jellyLevel, cell.bubbleLevel, cell.hiddenObject, cell.colors,
                cell.types, cell.extraColor, cell.extraAmount, cell.blockId, cell.blockSectionId,
                cell.blockClosenessValue,
                cell.topWallData, cell.rightWallData, cell.bottomWallData, cell.leftWallData, block.linkedBlockIndex,
                block.spawnType, block.hasExtraData, copy.dynamicBlockers[i].level, copy.slotDynamicData[i].extraValue);
        }
    }

    /// <summary>
    /// Lets the game run until the player may move, and returns false once the level is decided:
    /// goal reached, no moves or no time left. A turn that comes together with such an end counts
    /// as the end.
    /// </summary>
    static bool WaitForTurn()
    {
        StepUntil(static () => Session.IsPlayersTurn || IsOver(), seconds: 60);
        return !IsOver();

        static bool IsOver() => Session.reachedTheTarget || Session.movesCount < 1 || Session.timeLeft <= 0;
    }

    static void TryRefills(Move move)
    {
        // The field and the random state are saved before the prediction, which swaps chips and
        // generates new ones, and put back after it. Describe saves under the same name "test", so
        // it must not be called in between.
        var board = Balancer.RememberFieldState(calcEnable: false);
        Session.random.SaveState("test");
        Balancer.PredictSlotsForMove(move, colorize: false, swap: true);
        Balancer.DeepFieldCalculation(new() { depth = 3, generate = true, precision = 3 });
        Balancer.RestoreFieldState(board);
        Balancer.Cleanup();
        Session.random.LoadState("test");
        SessionAssistant.ClearGenetorsSpawnList();
    }

    static void CompareMoves(Copy copy)
    {
        // Room for two swaps per cell, one up and one to the right.
        var found = new MatchMove[2 * copy.size];
        // The copy only moves chips up and to the right, so none comes into a gap from there.
        var live = Session.FindMoves(calcPotential: false).ConvertAll(move => (move.from.ToIndex(copy.height),
            move.to.ToIndex(copy.height))).FindAll(static swap => swap.Item1 < swap.Item2);
        // The order of the swaps has to agree too, not only which ones are found.
        Assert.Equal(live,
            found[..copy.FindMoves(found, calcPotential: true)].Select(static move => (move.from, move.to)));
    }

    /// <summary>A third of the chips vanish, and each cell of both boards lets its chip go on until all rest.</summary>
    static void CompareFalls(Copy copy, int seed)
    {
        var board = Balancer.RememberFieldState(calcEnable: true);
        // Seeded with the number of the move, so that a fall that fails comes again in the same
        // way.
        var dice = new RandomSource(seed);
        Chip.ForEach(chip => chip.slot!.chip = dice.Range(0, 3) == 0 ? null : chip);
        // Filled again, because chips have just been taken from the live board.
        copy.CacheDynamicData();
        for (int pass = 0; pass < copy.height; pass++)
        {
            foreach (var slot in Slot.GetAll())
            {
                var chip = slot.chip;
                bool isHeavy = chip?.isBlock == true;
                // The live slot lets its chip go first, and the slot the chip is in afterwards is
                // read as the target. The copy then reacts for the same cell, so both boards go on
                // in step and the next cell is compared from equal states.
                var expected = slot.slotGravity.GravityReaction(isHeavy) ? chip!.slot!.coord : int2.Null;
                Assert.Equal((slot.coord, expected),
                    (slot.coord, copy.GravityReaction(slot.index, isHeavy, out var to)
                        ? new int2(to.x, to.y) : int2.Null));
            }
        }
        Balancer.RestoreFieldState(board);
    }

    /// <summary>All that a look-ahead could leave behind.</summary>
    static List<object> Describe()
    {
        // Draws one number to show where the generator stands, then loads the state again so that
        // looking doesn't move it on.
        Session.random.SaveState("test");
        int nextDraw = Session.random.Next();
        Session.random.LoadState("test");
        return
        [
            (nextDraw, Session.score, Session.eventCount, Session.swipeCoord, Session.creatingSugarDropsCount),
            (SugarChip.ActiveCount, SugarChip.LastSwapEvent, SugarChip.all.Count, Duck.ActiveCount,
                Duck.FrameSpawnCount),
            (Thimble.ActiveCount, ExtraMoves.ActiveCount, BlockerZone.RootsCount),
            .. Slot.GetAll(ignoreTube: false).SelectMany(Describe),
        ];
    }

    /// <summary>
    /// Gives three entries for a slot whether or not it has a chip, with "empty" in place of a
    /// missing one, so that two descriptions line up entry by entry.
    /// </summary>
    static object[] Describe(Slot slot) =>
    [
        (slot.coord, slot.calcMode, slot.jelly, slot.soapBubble, slot.block, slot.block?.slot,
            new SlotGravityData(slot)),
        (slot.block?.level, slot.chip?.chipBlock?.level, slot.chip?.chipBlock?.isTakenTarget,
            new FieldDynamicData(slot)),
        slot.chip is not { } chip ? "empty" : (chip, chip.slot, chip.logic, chip.color, new ChipGravityData(chip),
            chip.isTubeMoving, chip.movePath.Count, chip.Node.Parent, chip.Node.LocalPosition),
    ];
}
