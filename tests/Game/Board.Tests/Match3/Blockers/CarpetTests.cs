/*
 * Checks that a carpet fills as chips of its colour are collected, and that it leaves once it has
 * enough and uncovers what it lay on.
 */
namespace Purlpaws.Tests.Match3.Blockers;

public class CarpetTests : BlockerTest
{
    [Fact]
    public void It_fills_row_by_row_with_its_own_colour_only()
    {
        Lay("carpet12-red < < y r g\n^ ^ ^ r g y");
        Hit(0, Y, color: ChipColor.Red);
        Collect(ChipColor.Blue, 20);
        Collect(ChipColor.Red, 3);
        // Twelve chips over two rows make six a row, so 3 reds half fill the lower one. Six more
        // fill it and bring the upper one to half. The hit and the 20 blues add nothing.
        Assert.Equal((0.5f, 0), (Filled(2, Y), Filled(2, Y + 1)));
        Collect(ChipColor.Red, 6);
        Assert.Equal((1, 0.5f), (Filled(2, Y), Filled(2, Y + 1)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(96)]
    [InlineData(150)]
    public void However_its_chips_come_it_goes_and_what_lay_under_it_is_whole(int atOnce)
    {
        Lay("carpet99-red(needle) <(<) < y r g\n^ b ^(bird-g) r g y");
        for (int collected = 0; collected < 99; collected += atOnce)
        {
            // With 7 at once the carpet must still lie there at 98 and go at 105, so a surplus may
            // not upset it.
            Assert.IsType<BlockerZone>(SlotAt(0, Y).block);
            Session.CollectTarget(ChipType.SimpleChip, ChipColor.Red, atOnce);
            GameLoop.Step(3);
        }
        Rest();
        StepUntil(() => BlockerZone.RootsCount == 0, seconds: 1);

        Assert.Equal(ChipType.Bird, ChipAt(2, Y).chipType);
        Hit(1, Y + 1);
        // A two-cell needle starts at 4, and one hit on its far cell shows that both cells are
        // joined again.
        Assert.Equal(3, BlockAt<ChargedNeedle>(0, Y + 1).level);
    }

    static void Collect(ChipColor color, int count)
    {
        Session.CollectTarget(ChipType.SimpleChip, color, count);
        GameLoop.Step(120);
    }

    static float Filled(int x, int y)
    {
        var art = SlotAt(x, y).block!.Node.GetBelow<Skeleton>()!;
        return art.Slot("full")!.Alpha > 0 ? MathF.Round(art.Bone("full")!.Scale.Y, 2) : 0;
    }
}
