/*
 * Checks which chips a line bomb says it will strike, without letting it go off. Build lays a
 * board with rows separated by slashes, GetDangeredChips fills a set of struck chips, and Predict
 * draws that set in the same layout, so that board and result can be compared by eye.
 */
namespace Purlpaws.Tests.Match3;

public class LineBombPredictionTests : EmptyBoardTest
{
    /// <summary>The board with an "x" for each chip that goes with the first line bomb on it.</summary>
    static string Predict(Chip? mixedWith = null)
    {
        var struck = new HashSet<Chip>();
        var bomb = Chip.GetAll(static chip => chip.logic is LineBomb)[0];
        bomb.GetDangeredChips(struck, mixedWith, isMix: mixedWith != null);
        // Row 1 is the top one, at y = AllHeight - 1. Holes and empty cells get the same "-" as
        // chips that are spared.
        return string.Join('/', Enumerable.Range(1, Slot.AllHeight).Select(row => string.Concat(
            Enumerable.Range(0, Slot.AllWidth).Select(x => SignOf(Slot.GetSlot(x, Slot.AllHeight - row))))));

        char SignOf(Slot? slot) => slot?.chip is { } chip && struck.Contains(chip) ? 'x' : '-';
    }

    /// <summary>
    /// The thimble at x = 3 is struck but stops the arm, so x = 4 is spared, while a hole lets the
    /// arm through. In the last case the row reaches the column bomb at x = 4, which then takes the
    /// chip below it.
    /// </summary>
    [Theory]
    [InlineData("r r r r / r button-red r r / r r r r", "-x--/xxxx/-x--")]
    [InlineData("r r r r / r row-red r r / r r r r", "----/xxxx/----")]
    [InlineData("r r r r / r column-red r r / r r r r", "-x--/-x--/-x--")]
    [InlineData("r button-red r thimble r / r r r r r", "xxxx-/-x---")]
    [InlineData("r row-red # r column-red / r r r r r", "xx-xx/----x")]
    public void A_blast_follows_its_arms_and_sets_off_other_specials(string board, string struck)
    {
        Build(board);
        Assert.Equal(struck, Predict());
    }

    [Fact]
    public void Two_buttons_clear_three_rows_and_three_columns()
    {
        Build("r r r r r / r r r r r / r r button-red button-red r / r r r r r / r r r r r");
        // The bands lie around the first button at (2, 2), not its partner at (3, 2): columns 1 to
        // 3 and rows 1 to 3.
        Assert.Equal("-xxx-/xxxxx/xxxxx/xxxxx/-xxx-", Predict(mixedWith: ChipAt(3, 2)));
    }

    [Fact]
    public void Obstacles_on_the_way_are_marked_once()
    {
        Build("r row-red . r");
        SlotAt(2, 0).block = new Block { type = BlockType.Block, level = 1 };
        var hit = new List<int2>();
        ChipAt(1, 0).GetDangeredChips(new HashSet<Chip>(), toCrush: hit);
        // The same list is passed again; isTakenTarget, set by the first call, keeps the cell from
        // being added twice.
        ChipAt(1, 0).GetDangeredChips(new HashSet<Chip>(), toCrush: hit);

        Assert.Equal([new int2(2, 0)], hit);
        Assert.True(SlotAt(2, 0).block!.isTakenTarget);
        Assert.True(ChipAt(3, 0).willDestroy);
    }

    [Fact]
    public void A_net_keeps_the_bomb_from_going_off()
    {
        Build("r row-red r");
        SlotAt(1, 0).block = new Net { type = BlockType.Net, level = 1 };
        var (struck, hit) = (new HashSet<Chip>(), new List<int2>());
        ChipAt(1, 0).GetDangeredChips(struck, toCrush: hit);
        Assert.Single(struck);
        // The bomb's own cell is what gets hit, and its neighbours stay out of the set.
        Assert.Equal([new int2(1, 0)], hit);
    }
}
