/*
 * Recolours a pooled chameleon twice before a frame is played, then checks its colour, its fading
 * art and the count of active ones.
 */
namespace Purlpaws.Tests.Match3.Chips;

public class ChameleonTests : GameTest
{
    [Fact]
    public void The_last_colour_asked_for_counts_at_once_and_is_seen_soon()
    {
        GameStart.RegisterPieces();
        var chip = PoolManager.Get<Chip>("Chameleon")!;
        var chameleon = (Chameleon)chip.logic;
        Assert.Equal(1, Chameleon.ActiveCount);

        chameleon.SetColor(ChipColor.Red, animate: true);
        chameleon.SetColor(ChipColor.Green, animate: true);
        // The colour that matters for the rules changes with the call, while the art still has to
        // fade over from red.
        Assert.Equal(ChipColor.Green, chip.color);
        Assert.Equal("Red", chameleon.oldArt.Skin, ignoreCase: true);
        Play(1);
        var art = chip.animator!.skeleton;
        Assert.Equal(("green", 1, 0), (art.Skin, art.Alpha, chameleon.oldArt.Alpha));

        chip.Release();
        Assert.Equal(0, Chameleon.ActiveCount);
        Assert.Empty(Log);
    }
}
