/*
 * Checks the board log that bots leave behind: a live board and its simulated state must read
 * alike, notes must land on the last logged state, and a measured swap must yield chip counts.
 * Boards come from level text or a level file through Start. Describe turns each logged cell into
 * a short line, so that two states can be compared as plain text.
 */
using Purlpaws.Automation;
using Purlpaws.Logging;
using Purlpaws.Tests.Match3;
using Sorrel;

namespace Purlpaws.Tests.Debugging;

public class FieldLogTests : BoardTest
{
    [Fact]
    public void The_live_board_and_its_simulation_are_logged_alike()
    {
        Start(LevelText.Read("""
            goal boxes | moves 9 | colours red green blue
            .      box3(bird) #      pearl2~1
            net2   .@~2       basket-red .
            green  .          .      .
            wall beads 2 under 1,1
            """));
        var log = new FieldLogData { height = 3 };
        log.LogFieldState("live");
        // The simulation is brought up to date with the live board before it is logged for
        // comparison.
        Session.UpdateState();
        log.LogFieldState("simulated", Session.mainState);

        string[] live = Describe(log.fieldStates[0]);
        // The board has 4 * 3 = 12 cells, and the hole marked # gets no entry.
        Assert.Equal(11, live.Length);
        Assert.Contains("1,2 Block 3 Bird", live);
        Assert.Equal(live, Describe(log.fieldStates[1]));
        Assert.Single(log.rawStates);

        // The hole is no entry, so the cells behind it have another place in the list.
        log.HighlightStateSlot(new int2(3, 1).ToIndex(3), Color.White);
        // The coordinates are compared rather than the place in the list, so a highlight on a
        // neighbouring entry would be noticed.
        Assert.Equal("3,1", string.Join(' ', log.fieldStates[^1].slotStates
            .Where(static slot => slot.highlightColor == Color.White).Select(static slot => $"{slot.x},{slot.y}")));
    }

    [Fact]
    public void Notes_go_to_the_last_state_and_nowhere_without_one()
    {
        var log = new FieldLogData();
        // Without a board no state is added, and the two calls after it must bear the empty list.
        log.LogFieldState("no board");
        log.LogPotential(5);
        log.RemoveLastLog();
        Assert.Empty(log.fieldStates);

        log.fieldStates.Add(new FieldLogState());
        log.LogCoordPotential(2, 3, 5);
        log.LogCoordPotential(2, 3, 7);
        // Notes for the same cell are summed into one entry: 5 + 7 = 12.
        Assert.Equal([new CoordInt(2, 3, 12)], log.fieldStates[0].potentialCoords);
    }

    [Fact]
    public void A_measured_swap_counts_chips_for_each_set()
    {
        Start(LevelFiles.Read("001")!);
        // The tracker reports its figures through the error log, and the test would fail if they
        // weren't announced.
        ExpectError("Time: ", "Removed Total");
        var tracker = new Match3DataTracker();
        // A match whatever colours the free cells get: the level is written so.
        tracker.TrackMoveData(Session.DD, new int2(4, 3), new int2(3, 3), numIterations: 5, moveId: 0);
        // TrueForAll also holds for an empty list, so the count is checked first.
        Assert.True(tracker.chipsData.Count > 0 && tracker.chipsData.TrueForAll(static set => set.level == 1));
        Assert.True(tracker.chipsData.Sum(static set => set.removedTotal) >= 3);
    }

    static string[] Describe(FieldLogState state) => Array.ConvertAll(state.slotStates, static slot =>
    {
        string[] words =
        [
            $"{slot.x},{slot.y}", Block(slot.blockState), Chip(slot.chipState), Block(slot.chipState?.chipBlockState),
            Level("pillow", slot.jellyLevel), Level("bubble", slot.soapLevel),
            Level("above", slot.topWallLevel), Level("right", slot.rightWallLevel),
        ];
        // Empty words are left out, so a cell with only a box reads "1,2 Block 3 Bird".
        return string.Join(' ', words.Where(static word => word != ""));
    });

    /// <summary>
    /// The colour is named only for chips that have one.
    /// </summary>
    static string Chip(ChipLogState? chip) => chip is not { identity: var (type, color) } ? ""
        : Purlpaws.Chip.IsColored(color) ? $"{color} {type}" : $"{type}";

    /// <summary>
    /// The bomb type is written only while the block is spawning; Trim removes the space left when
    /// it isn't.
    /// </summary>
    static string Block(BlockLogState? block) =>
        block == null ? "" : $"{block.blockType} {block.level} {(block.spawning ? block.bombType : "")}".Trim();

    static string Level(string name, int level) => level == 0 ? "" : $"{name} {level}";
}
