/*
 * The tests lay a small board, call one of the crush methods of Board and compare the levels left
 * on the obstacles. ChipCrush starts from a chip, SolutionBlockCrush from the cells of a match,
 * and the wall, jelly and bubble methods work on given cells. Session.EventCounter opens a new
 * event where a test depends on what has been hit within the same one.
 */
namespace Purlpaws.Tests.Match3;

/// <summary>What is hit around a chip that goes, around a match, and cell by cell.</summary>
public class CrushTests : BoardTest
{
    const string Settings = "goal score 9000 | moves 9 | colours red green blue\n";

    /// <summary>
    /// Gives 0 where nothing stands. A pearl counts too, although it sits in the slot as a chip.
    /// </summary>
    static int LevelAt(int x, int y) => SlotAt(x, y).GetBlockLogic()?.level ?? 0;

    /// <summary>
    /// The box above and the pearl and box beside go from 3 to 2 if the player moved the chip. The
    /// box across the corner stays at 3, and the pillow under the chip goes in both cases.
    /// </summary>
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 3)]
    public void What_stands_beside_a_chip_is_hit_only_on_the_players_account(bool isMovedByPlayer, int left)
    {
        Start(Settings + """
            .       box3  box3
            pearl3  r~1   box3
            """);
        ChipAt(1, 0).movedByPlayer = isMovedByPlayer;
        Assert.True(Board.ChipCrush(ChipAt(1, 0)));
        Assert.Equal((left, left, left, 3), (LevelAt(1, 1), LevelAt(0, 0), LevelAt(2, 0), LevelAt(2, 1)));
        Play(1);
        Assert.Null(SlotAt(1, 0).jelly);
    }

    [Fact]
    public void A_wall_keeps_hits_from_the_other_side()
    {
        // The neighbour would be hit, as the player moved the chip, but the wall stands between
        // the two.
        Start(Settings + "r  box3\nwall bamboo left 1,0");
        ChipAt(0, 0).movedByPlayer = true;
        Board.ChipCrush(ChipAt(0, 0));
        Assert.Equal(3, LevelAt(1, 0));
    }

    [Fact]
    public void A_net_takes_the_hit_for_its_chip_and_for_its_neighbours()
    {
        Start(Settings + "net2(r)  box3");
        // The result is false because the chip stays; the net drops from 2 to 1 in its place.
        Assert.False(Board.ChipCrush(ChipAt(0, 0)));
        Assert.Equal((1, 3), (LevelAt(0, 0), LevelAt(1, 0)));
    }

    [Fact]
    public void Beads_break_between_two_cells_that_are_hit()
    {
        Start(Settings + ". . .\nwall beads 2 left 1,0 2,0");
        int broken = 0;
        Core.Get<SessionEventBus>()!.onWallCrush += () => broken++;
        // The first cell is listed twice, but the wall between 0 and 1 loses one level per call,
        // from 2 to 1. The wall beyond column 1 has one hit cell beside it and keeps its 2.
        int2[] hit = [new(0, 0), new(1, 0), new(0, 0)];
        Board.WallCrush(hit);
        var middle = SlotAt(1, 0);
        Assert.Equal([1, 2, 0], Board.GetWallDataArray(Side.Right)!.Select(static wall => wall.level));
        Assert.Equal((1, 2, 0), (middle.GetWall(Side.Left).level, middle.GetWall(Side.Right).level, broken));
        Board.WallCrush(hit);
        Assert.Equal((WallType.None, 1), (SlotAt(0, 0).GetWall(Side.Right).wallType, broken));
    }

    [Fact]
    public void A_pearl_that_has_sunk_to_a_moth_is_still_hit_from_beside()
    {
        Start(Settings + "pearl3 #\nmoth2 r");
        // The pearl has to fall into the moth's cell first, so that this slot holds a chip that is
        // an obstacle and a block as well. The hit then takes the pearl from 3 to 2 and leaves the
        // moth at 2.
        StepUntil(() => ChipAt(0, 0).isBlock, seconds: 5);
        Session.EventCounter();
        Board.SolutionBlockCrush([SlotAt(1, 0)], byUser: true, ChipColor.Red, autoMatched: false);
        Assert.Equal((2, 2), (ChipAt(0, 0).chipBlock!.level, SlotAt(0, 0).block!.level));
    }

    /// <summary>
    /// Both boxes touch the matched cell at a corner. With diagonal hits on, the left one drops to
    /// 2 and the right one stays at 3.
    /// </summary>
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 3)]
    public void Across_the_corners_at_most_one_obstacle_is_hit(bool diagonal, int left)
    {
        Start(Settings + "box3 g box3\nb r b");
        Board.SolutionBlockCrush([SlotAt(1, 0)], byUser: true, ChipColor.Red, autoMatched: false, diagonal);
        Assert.Equal((left, 3), (LevelAt(0, 1), LevelAt(2, 1)));
    }

    [Theory]
    [InlineData("box1~2")]
    [InlineData("box1@")]
    public void What_lies_under_a_box_is_safe_in_the_event_that_opens_it(string box)
    {
        Start(Settings + $"{box} r");
        var opened = SlotAt(0, 0);
        Session.EventCounter();
        Board.SolutionBlockCrush([SlotAt(1, 0)], byUser: true, ChipColor.Red, autoMatched: false);
        Assert.False(opened.hasBlock);
        // No new event has begun since the box broke, so neither call may touch what it uncovered.
        Board.JellyCrush(opened.coord);
        Board.BubbleCrush(opened.coord);
        Assert.True(opened is { jelly.level: 2 } or { soapBubble.Level: 1 });
    }

    [Fact]
    public void Thimbles_go_with_a_match_beside_them()
    {
        Start(Settings + "r thimble .");
        Board.SolutionBlockCrush([SlotAt(0, 0)], byUser: true, ChipColor.Red, autoMatched: false);
        // The matched chip is still there, because this method hits what stands around the match
        // and leaves the match itself alone.
        Assert.Equal((true, false, true), (SlotAt(0, 0).hasChip, SlotAt(1, 0).hasChip, SlotAt(2, 0).hasChip));
    }

    [Fact]
    public void A_blast_over_the_whole_board_spares_only_toys()
    {
        Start("goal toys 1 | moves 9 | colours red green blue\n. toy .\n. . .\nexit 0,0..2,0");
        // Six cells less the one with the toy make five.
        Assert.Equal(5, Board.AllSlotsCrush(colorCrush: false));
        Assert.False(ChipAt(1, 1).destroying);
    }
}
