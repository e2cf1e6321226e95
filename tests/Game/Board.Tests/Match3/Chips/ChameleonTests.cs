/*
 * Checks chips that keep one template and change their colour, first a single one taken from the
 * pool, then some on a built board. The colour in the data changes at once, while the picture
 * fades over from oldArt.
 */
namespace Purlpaws.Tests.Match3.Chips;

public class ChameleonTests : EmptyBoardTest
{
    [Fact]
    public void The_last_colour_asked_for_counts_at_once_and_is_seen_soon()
    {
        // The pool can only hand out pieces that are registered.
        GameStart.RegisterPieces();
        var chip = PoolManager.Get<Chip>("Chameleon")!;
        var chameleon = (Chameleon)chip.logic;
        Assert.Equal(1, Chameleon.ActiveCount);

        chameleon.SetColor(ChipColor.Red, animate: true);
        chameleon.SetColor(ChipColor.Green, animate: true);
        Assert.Equal(ChipColor.Green, chip.color);
        // Green was asked for before red had time to appear, yet red is what fades out, as the
        // last colour set before it.
        Assert.Equal("Red", chameleon.oldArt.Skin, ignoreCase: true);
        Play(1);
        var art = chip.animator!.skeleton;
        Assert.Equal(("green", 1, 0), (art.Skin, art.Alpha, chameleon.oldArt.Alpha));

        chip.Release();
        Assert.Equal(0, Chameleon.ActiveCount);
        Assert.Empty(Log);
    }

    [Fact]
    public void The_board_colours_chips_that_have_one_template_for_all_colours()
    {
        ((List<ChipInfo>)Match3Settings.ChipInfos).Insert(0,
            new ChipInfo { name = "SimpleChip", contentName = "Chameleon", separate = false });
        Build("r b");
        Assert.Equal([ChipColor.Red, ChipColor.Blue], Chip.GetAll().Select(static chip => chip.color));

        ChipAt(1, 0).DestroyChip();
        Play(0.1);
        Assert.StartsWith("fx-destroy-blue", Nodes.First<PooledParticles>()!.Node.Name);
    }
}
