/*
 * Checks which chips and obstacles a line bomb would strike, without setting it off.
 * GetDangeredChips collects the chips in a set and, if given a list, the cells to crush; on its
 * way it also leaves marks on chips and blocks. Predict draws the set as rows like those the board
 * was laid from, so both can be compared by eye.
 */
namespace Purlpaws.Tests.Match3;

public class LineBombPredictionTests : GameTest
{
    /// <summary>The board with an "x" for each chip that goes with the first special on it.</summary>
    static string Predict(Chip? mixedWith = null)
    {
        var struck = new HashSet<Chip>();
        // The board must hold a line bomb, or the index fails. A partner makes it a mix.
        Chip.GetAll(static chip => chip.logic is LineBomb)[0].GetDangeredChips(struck, mixedWith, isMix: mixedWith != null);
        return string.Join("/", Enumerable.Range(1, Slot.AllHeight).Select(row => string.Concat(Enumerable.Range(0, Slot.AllWidth).Select(x =>
            Slot.GetSlot(x, Slot.AllHeight - row)?.chip is { } chip && struck.Contains(chip) ? 'x' : '-'))));
    }

    /// <summary>
    /// A thimble is struck but stops the arm: in "rCrTr" the last chip stays. A hole does not stop
    /// it: in "rH#rV" the arm reaches the column bomb, which then takes the chip below itself.
    /// </summary>
    [Theory]
    [InlineData("rrrr/rCrr/rrrr", "-x--/xxxx/-x--")]
    [InlineData("rrrr/rHrr/rrrr", "----/xxxx/----")]
    [InlineData("rrrr/rVrr/rrrr", "-x--/-x--/-x--")]
    [InlineData("rCrTr/rrrrr", "xxxx-/-x---")]
    [InlineData("rH#rV/rrrrr", "xx-xx/----x")]
    public void ABlastFollowsItsArmsAndSetsOffOtherSpecials(string rows, string struck)
    {
        BareBoard.Lay(rows.Split('/'));
        Assert.Equal(struck, Predict());
    }

    [Fact]
    public void TwoButtonsClearThreeRowsAndThreeColumns()
    {
        BareBoard.Lay("rrrrr", "rrrrr", "rrCCr", "rrrrr", "rrrrr");
        // Rows and columns 1 to 3 go, centred on 2,2, so only the four corners stay.
        Assert.Equal("-xxx-/xxxxx/xxxxx/xxxxx/-xxx-", Predict(mixedWith: BareBoard.At(3, 2).chip));
    }

    [Fact]
    public void ObstaclesOnTheWayAreMarkedOnce()
    {
        BareBoard.Lay("rH.r");
        BareBoard.At(2, 0).block = new Block { type = BlockType.Block, level = 1 };
        var hit = new List<int2>();
        var bomb = BareBoard.At(1, 0).chip!;
        bomb.GetDangeredChips(new HashSet<Chip>(), toCrush: hit);
        // The set is new but the list is the same. The box carries isTakenTarget since the first
        // call and must not be listed twice.
        bomb.GetDangeredChips(new HashSet<Chip>(), toCrush: hit);

        Assert.Equal([new int2(2, 0)], hit);
        Assert.True(BareBoard.At(2, 0).block!.isTakenTarget);
        // The arm goes on past the box to the chip behind it.
        Assert.True(BareBoard.At(3, 0).chip!.willDestroy);
    }

    [Fact]
    public void ANetKeepsTheBombFromGoingOff()
    {
        BareBoard.Lay("rHr");
        BareBoard.At(1, 0).block = new Net { type = BlockType.Net, level = 1 };
        var (struck, hit) = (new HashSet<Chip>(), new List<int2>());
        BareBoard.At(1, 0).chip!.GetDangeredChips(struck, toCrush: hit);
        // Going off, the bomb would have struck all three chips. Under the net its own cell is the
        // one to be crushed.
        Assert.Single(struck);
        Assert.Equal([new int2(1, 0)], hit);
    }
}
