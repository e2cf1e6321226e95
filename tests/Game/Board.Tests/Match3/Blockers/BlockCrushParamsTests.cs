/*
 * Checks which colour a hit yields from a list of wanted ones: None when nothing fits, and some
 * wanted colour when the hit carries Random.
 */
namespace Purlpaws.Tests.Match3.Blockers;

public class BlockCrushParamsTests : GameTest
{
    [Fact]
    public void A_hit_takes_the_first_colour_that_it_brings()
    {
        List<ChipColor> wanted = [ChipColor.Blue, ChipColor.Red];

        Assert.Equal(ChipColor.Red, new BlockCrushParams(ChipColor.Red).GetColor(wanted));
        // Blue wins because it stands first in the wanted list, though the hit names red first.
        Assert.Equal(ChipColor.Blue, new BlockCrushParams(ChipColor.Red, ChipColor.Blue).GetColor(wanted));
        Assert.Equal(ChipColor.None, new BlockCrushParams(ChipColor.Green).GetColor(wanted));
        Assert.Equal(ChipColor.None, BlockCrushParams.None.GetColor(wanted));
        Assert.Contains(new BlockCrushParams(ChipColor.Green, ChipColor.Random).GetColor(wanted), wanted);
    }
}
