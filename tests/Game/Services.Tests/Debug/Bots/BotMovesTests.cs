/*
 * Checks which swap BotMatch3.ChooseMove picks on a real board, judged by the potential that
 * Session.FindMoves gives each move. Start has to set up the board first, since both the chooser
 * and the Worth helper work on the current session. Dice with a fixed seed keep the choices
 * repeatable.
 */
using Purlpaws.Automation;
using Purlpaws.Tests.Match3;

namespace Purlpaws.Tests.Debugging;

public class BotMovesTests : BoardTest
{
    [Theory]
    [InlineData(0, 0)]
    [InlineData(50, 0.5)]
    [InlineData(100, 1)]
    public void A_bot_leaves_out_the_worst_moves_by_its_precision(int precision, double worst)
    {
        Start(LevelFiles.Read("001")!);
        int[] worths = [.. Session.FindMoves().Select(static move => move.potential).Order()];
        var dice = new RandomSource(1);
        var chosen = Enumerable.Range(0, 200).Select(_ => Worth(BotMatch3.ChooseMove(precision, dice)!)).ToHashSet();

        // With 9 moves, precision 50 skips the (int)(9 * 0.5) = 4 lowest worths. Precision 100
        // would skip all 9, so the index is capped at 8 and the best one stays.
        int[] expected = worths[Math.Min((int)(worths.Length * worst), worths.Length - 1)..];
        Assert.Equal(expected.Distinct(), chosen.Order());
    }

    [Fact]
    public void A_given_swap_is_made_whenever_it_is_possible()
    {
        Start(LevelFiles.Read("001")!);
        var worst = Session.FindMoves().MinBy(static move => move.potential)!;
        var dice = new RandomSource(1);
        // The swap is passed backwards, yet the answer has the direction of the listed move.
        var chosen = BotMatch3.ChooseMove(100, dice, (worst.to, worst.from))!;
        Assert.Equal((worst.from, worst.to), (chosen.from, chosen.to));
        // These two cells are no possible swap, so the bot falls back on its own choice.
        Assert.NotEqual(worst.potential, Worth(BotMatch3.ChooseMove(100, dice, (new(0, 0), new(8, 8)))!));
    }

    [Fact]
    public void A_bot_finds_the_swap_with_an_empty_cell_behind_beads()
    {
        Start("""
            goal score 9000 | moves 5 | colours red green blue yellow | fall nowhere
            y  b  g  b  y
            r  r  l  r  g
            wall beads left 1,1
            """);
        SlotAt(2, 0).chip!.HideChip(collection: false);
        Settle();
        Assert.NotNull(BotMatch3.ChooseMove(100, new RandomSource(1)));
    }

    static int Worth(Move chosen) =>
        Session.FindMoves().Single(move => (move.from, move.to) == (chosen.from, chosen.to)).potential;
}
