/*
 * Checks when socks hidden under pillows count as found, and how their cells and picture are laid
 * out. The first tests take pillows away with JellyCrush and watch the session's counter and its
 * end flags. The later ones read the parts that the level reader made for a sock and compare them
 * with the board and the drawn figure.
 */
namespace Purlpaws.Tests.Match3.Blockers;

public class SockTests : BlockerTest
{
    [Fact]
    public void It_is_found_once_when_the_last_pillow_over_it_is_gone()
    {
        // The first sock lies under columns 0 and 1, where one pillow has two layers, so it takes
        // two rounds. The second reaches column 4, which is not crushed, and stays hidden; the
        // count goes 0, then 1.
        Lay("r~ g~2 b~ y~ r~ g", "goal socks | sock 2 0,4 turned | sock 2 3,4 turned");
        foreach (int found in (int[])[0, 1])
        {
            Session.EventCounter();
            for (int x = 0; x < 4; x++) Board.JellyCrush(new int2(x, Y));
            GameLoop.Step(180);
            Assert.Equal(found, Session.currentHiddenObjectsCount);
        }
    }

    [Fact]
    public void One_that_is_found_with_the_last_move_wins_the_level()
    {
        Lay("r~ g~ b y r g", "goal socks | sock 2 0,4 turned");
        Session.movesCount = 1;
        Move();
        for (int x = 0; x < 2; x++) Board.JellyCrush(new int2(x, Y));
        // Waiting for either flag shows which came first: the win must be noticed before the lack
        // of moves.
        StepUntil(() => Session.reachedTheTarget || Session.outOfLimit, seconds: 5);
        Assert.False(Session.outOfLimit);
    }

    [Fact]
    public void A_turned_one_fits_a_board_that_is_too_low_for_it_upright()
    {
        // Three cells at double size make 6 by 2, which is 12 parts. Upright that needs six rows
        // and there are five.
        string rows = string.Concat(Enumerable.Repeat(".~ .~ .~ .~ .~ .~ .~\n", 5));
        Start($"{rows}goal socks | moves 9 | colours red green blue yellow | sock 3 0,3 x2 turned");
        Assert.Equal(12, Game.CurrentLevel!.hiddenObjectRootDatas[0].parts.Length);
    }

    [Theory]
    [InlineData("L 3,3")]
    [InlineData("L 3,3 turned left")]
    [InlineData("r 2,3 x2 down")]
    [InlineData("r 3,3 turned left")]
    [InlineData("O 3,3 x1.5 turned down")]
    [InlineData("S 3,3 left down")]
    public void Its_picture_lies_over_its_cells(string sock)
    {
        string rows = string.Concat(Enumerable.Repeat(".~ .~ .~ .~ .~ .~ .~\n", 7));
        Start($"{rows}goal socks | moves 9 | colours red green blue yellow | sock {sock}");
        var cells = Game.CurrentLevel!.hiddenObjectRootDatas[0].parts
            .Select(static part => Slot.GetSlot(part.coord)!.Node.Position).ToList();
        // The middle of the outermost cells, not the mean of all parts, which an uneven shape like
        // the L would pull aside.
        var middle = (cells.Aggregate(Vector2.Min) + cells.Aggregate(Vector2.Max)) / 2;
        var art = Slot.folder!.GetBelow<HiddenObject>()!._art;
        Assert.True(Vector2.Distance(middle, art.Bone("sock")!.Position) < 1);
    }
}
