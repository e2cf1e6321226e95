/*
 * Plays bead boxes and cakes, the obstacles that hold a list of colours and go when it is used up.
 * Each test lays a small board, strikes it through the inherited helpers or the board's own crush
 * calls, and then reads the colours, score or cells that are left. The event counter matters
 * throughout, since it decides which strikes count as one.
 */
using static Purlpaws.ChipColor;

namespace Purlpaws.Tests.Match3.Blockers;

public class CakeTests : BlockerTest
{
    [Fact]
    public void A_bead_box_loses_each_colour_once_in_an_event_unless_forced()
    {
        Lay("beads-r-r-b(bird-g) g b y r g");
        var box = BlockAt<BeadBoxSmall>(0, Y);
        // Green is not in the box, so it takes nothing. The next three hits share its event: one
        // red goes, the second red is refused, and blue still goes, which leaves one red of the
        // three beads.
        Hit(0, Y, color: Green);
        Hit(0, Y, isNewEvent: false, color: Red);
        Hit(0, Y, isNewEvent: false, color: Red);
        Hit(0, Y, isNewEvent: false, color: Blue);
        Assert.Equal([Red], box.colors);
        Assert.Equal(400, Session.score);

        // The event has already taken a red, so only force lets this hit take the last one and
        // free the bird.
        Hit(0, Y, isNewEvent: false, force: true, Red);
        Rest();
        Assert.Equal(ChipType.Bird, ChipAt(0, Y).chipType);
    }

    [Fact]
    public void A_forced_match_beside_two_of_its_cells_takes_one_cupcake()
    {
        Lay("cake-r-r-r < b y r g\n^ ^ y r g y");
        Session.EventCounter();
        // Both slots lie against the cake's right side, at its upper and lower cell, yet one of
        // its three reds goes.
        Board.SolutionBlockCrush([SlotAt(2, Y), SlotAt(2, Y + 1)], byUser: true, Red, autoMatched: false, force: true);
        Assert.Equal([Red, Red], BlockAt<Cake>(0, Y + 1).colors);
        Assert.Equal(Red, M3Helper.GetColorFromBlockColors(BlockAt<Cake>(1, Y)));
    }

    [Fact]
    public void A_blast_takes_a_cupcake_through_one_cell_of_a_cake_only()
    {
        Lay("cake-r-g-b < y r g b\n^ ^ l r g b");
        Session.EventCounter();
        Board.AllSlotsCrush(colorCrush: true);
        Assert.Equal(2, BlockAt<Cake>(0, Y + 1).colors.Count);
    }

    [Fact]
    public void Two_cakes_go_one_after_the_other_and_answer_every_total_crush()
    {
        Lay("cake-r-g-b < b cake-r-g-b-y-l < g\n^ ^(box) y ^ ^ y");
        int answers = 0;
        foreach (int x in (int[])[0, 3, 4]) SlotAt(x, Y).block!.TotalCrush(() => answers++);
        // Only the first cake has left its cell at this point; the second waits its turn.
        Assert.Equal((false, true), (SlotAt(0, Y).hasBlock, SlotAt(3, Y).hasBlock));
        Rest();

        // Three answers come from two cakes because cells 3 and 4 belong to the same one. The
        // score of 800 goes with their 3 + 5 colours.
        Assert.Equal((3, 800, true), (answers, Session.score, Session.canCrushCake));
        Assert.IsType<Block>(Assert.Single(Slot.folder!.GetAllBelow<IBlock>()));
    }

    [Theory]
    [InlineData(100, true)]
    [InlineData(260, false)]
    public void A_drag_that_begins_on_the_plate_flings_it(float radius, bool turns)
    {
        Lay("cake-r-g-b < # # r g\n^ ^ # # g y");
        var plate = BlockAt<Cake>(0, Y + 1).plateView.Node;
        Vector2 At(float angle) => Core.Get<CameraManager>()!.board
            .WorldToScreen(plate.Position + radius * new Vector2(MathF.Cos(angle), MathF.Sin(angle)));

        Input.FeedPress(down: true, At(0));
        for (int frame = 0; frame < 8; frame++)
        {
            GameLoop.Step(1);
            Input.FeedMove(At(frame * 0.1f));
        }
        Input.FeedPress(down: false, At(0.7f));
        GameLoop.Step(2);
        float released = plate.LocalRotation;
        GameLoop.Step(120);
        // The pointer sweeps 0.7 radians, about 40 degrees. The plate must follow it and then turn
        // by more than 45 further without it; a press at radius 260 misses the plate and moves
        // nothing.
        Assert.Equal((turns, turns), (released > 5, plate.LocalRotation > released + 45));
    }

    [Theory]
    [InlineData("beads-r-g g b y r g", "Line 1: a bead box has 3 colours, not 2.")]
    [InlineData("cake-r-g < b y r g\n^ ^ y r g y", "Line 1: a cake has 3 to 5 colours, not 2.")]
    [InlineData("beads-r-g-fish g b y r g", "Line 1: \"fish\" is food, not a colour.")]
    [InlineData("cake-r-g-b < b y r g\n^ box(^) y r g y", "Line 2: only one carpet can lie over the cake at 1,4.")]
    public void One_that_cannot_be_is_refused(string rows, string reason) =>
        AssertRefused(rows, "goal score 9", reason);
}
