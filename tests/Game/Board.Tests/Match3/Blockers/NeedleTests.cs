/*
 * Checks needles, which lie over several cells in a line, charge by two hits for each cell and
 * then blast. The tests count the charge down, look at what the blast reaches and make sure the
 * cells are free before anyone is told or anything falls in.
 */
namespace Purlpaws.Tests.Match3.Blockers;

public class NeedleTests : BlockerTest
{
    [Fact]
    public void Two_hits_a_cell_charge_it_and_it_blasts_along_and_across()
    {
        Lay("box5 box5 box5 y r g\nb > needle r g box5");
        for (int i = 0; i < 3; i++)
        {
            Hit(1, Y);
            // Even a forced hit on the other cell adds nothing in the same event, so three rounds
            // take 4 down to 1.
            Hit(2, Y, isNewEvent: false, force: true);
        }
        Assert.Equal(1, BlockAt<ChargedNeedle>(2, Y).level);
        Hit(1, Y);
        StepUntil(() => Slot.folder!.GetBelow<ChargedNeedle>() == null, seconds: 5);

        // The blast runs along row Y as far as the box at 5 and up through columns 1 and 2, while
        // the box in column 0 keeps its 5 layers.
        Assert.Equal([5, 4, 4, 4], ((int2[])[new(0, Y + 1), new(1, Y + 1), new(2, Y + 1), new(5, Y)])
            .Select(static coord => Slot.GetSlot(coord)!.block!.level));
    }

    [Fact]
    public void A_total_crush_is_answered_when_its_cells_are_free()
    {
        Lay("needle < < y r g");
        bool? isFree = null;
        SlotAt(2, Y).block!.TotalCrush(() => isFree = !SlotAt(2, Y).hasBlock);
        // Three cells with two hits each give six times 500, plus 3000, and the score is there
        // before the cells are free.
        Assert.Equal(6 * 500 + 3000, Session.score);
        StepUntil(() => isFree != null, seconds: 5);
        Assert.True(isFree);
    }

    [Fact]
    public void What_its_eye_hides_comes_out_before_anything_falls_in()
    {
        Start("""
            goal score 9000000 | moves 9 | colours red green blue yellow
            r g r y
            g r b b
            b needle(box3) < g
            r y b g
            """);
        for (int i = 0; i < 4; i++) Hit(1, 1);
        StepUntil(static () => SlotAt(1, 1).block is Block, seconds: 5);
        // Chips can fall on this board, so the box from under the eye must take its cell first.
        // Otherwise a chip would land there.
        Assert.False(SlotAt(1, 1).hasChip);
        Rest();
        Assert.Equal((3, true), (SlotAt(1, 1).block!.level, SlotAt(2, 1).hasChip));
    }

    [Theory]
    [InlineData("needle g b y r g", 0)]
    [InlineData("> needle < y r g", 1)]
    public void One_that_is_no_line_from_its_eye_is_refused(string rows, int x) => AssertRefused(rows, "goal score 9",
        $"Line 1: a needle needs two or more cells in a line, with its word at one end, at {x},4.");
}
