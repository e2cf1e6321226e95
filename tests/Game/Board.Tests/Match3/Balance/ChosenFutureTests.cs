/*
 * Checks that what the Balancer foresees comes true on the board. Each test lets it try out a
 * future, makes sure that the board is unchanged afterwards, and then lets the real refill or the
 * real baskets run. The outcome can only agree if the real run draws the same random numbers as
 * the chosen try.
 */
namespace Purlpaws.Tests.Match3;

/// <summary>The try that a look-ahead has chosen is what then happens on the board.</summary>
public class ChosenFutureTests : EmptyBoardTest
{
    static Balancer Balancer => Session.balancer;

    [Theory]
    [InlineData(". . . . / . . . . / . . . . / . . . .", 0, 0)]
    [InlineData(". . . . / . . . . / . . . . / . . . .", 1, 1)]
    [InlineData(". . . . / r b r b / b r b r / r b r b", 0, 0)]
    public void The_refill_brings_the_moves_that_were_scored(string board, float least, float most)
    {
        Build(board);
        int score = Balancer.DeepFieldCalculation(
            new() { depth = 0, generate = true, precision = 10, balanceMin = least, balanceMax = most });
        // The look-ahead has to leave no trace on the board; its choice shows only in the refill
        // below.
        Assert.Equal(board, Rows);

        Fall(ChipSpawnMode.OnUpdate);
        Slot.DirtyAllChips();
        Assert.Equal(score, Balancer.CalculateMovesForGeneratedChips(Balancer.CalcType.SummAll));
    }

    [Fact]
    public void Baskets_throw_where_their_try_did()
    {
        Build("basket3-red g b g basket3-blue / b g . b g / g b r g b / r r g b g");
        Session.EventCounter();
        foreach (int x in (int[])[0, 4]) SlotAt(x, 3).block!.BlockCrush(force: false, default);
        string before = Rows;
        Balancer.DefineBasketBalancedRandomState(precision: 10, 0.7f, 1);
        Assert.Equal(before, Rows);

        // The openings are played by hand first. Board and random state are then put back, so that
        // OpenAll starts from the same point.
        Session.random.SaveState("test");
        var board = Balancer.RememberFieldState(calcEnable: true);
        // The order matters, as each basket changes the board and the random state for the next.
        foreach (var basket in Enumerable.Reverse(Basket.OpeningList)) Balancer.CalculateBasketOpenResult(basket);
        string foreseen = Rows;
        Balancer.RestoreFieldState(board);
        Balancer.Cleanup();
        Session.random.LoadState("test");

        Basket.OpenAll();
        // Without this, baskets that throw nothing would pass as well.
        Assert.NotEqual(before, Rows);
        Assert.Equal(foreseen, Rows);
    }
}
