/*
 * Checks which matches the balancer finds on a board, which swaps it offers as moves and which
 * neighbours may change places at all. Boards are laid from text, and results are turned into
 * short strings, so the expected values fix the order of the results as well as their content.
 * Matches are tested first, as a move between plain chips counts only if it makes one.
 */
namespace Purlpaws.Tests.Match3;

public class MatchTests : GameTest
{
    readonly Balancer balancer = new();

    /// <summary>Each match as its signs: "h3" a line of three across, "v" one up, "q" with a square.</summary>
    string FindAll() => string.Join(" ", balancer.FindSolutions(calcPotential: false).Select(static match =>
        (match.h ? $"h{match.countH}" : "") + (match.v ? $"v{match.countV}" : "") + (match.q ? "q" : "")));

    /// <summary>
    /// In "rrg/rrr" the lower row and the square share two chips: they are found as one match,
    /// "h3q", and then the square and the line each on their own. A hole breaks a line, and
    /// thimbles don't match.
    /// </summary>
    [Theory]
    [InlineData("rrr", "h3")]
    [InlineData("rrg", "")]
    [InlineData("rr#r", "")]
    [InlineData("rrrr", "h4")]
    [InlineData("rrrggg", "h3 h3")]
    // The arms of a plus stand on their own too; the whole is the largest.
    [InlineData("grg/rrr/grg", "h3 v3 h3v3")]
    [InlineData("rr/rr", "q")]
    [InlineData("rrgrr/rrgrr", "q q")]
    [InlineData("rrg/rrr", "h3q q h3")]
    [InlineData("TTT", "")]
    public void MatchesAreLinesOfThreeAndSquares(string rows, string found)
    {
        BareBoard.Lay(rows.Split('/'));
        Assert.Equal(found, FindAll());
    }

    [Theory]
    [InlineData(WallType.BeadsWall, "h3")]
    [InlineData(WallType.BambooWall, "")]
    public void BambooKeepsChipsApart(WallType wall, string found)
    {
        BareBoard.Lay("rrr");
        // The wall stands between the second and third chip. Bamboo leaves a pair and a single
        // chip, while beads let the line of three through.
        BareBoard.AddWall(1, 0, Side.Right, wall);
        Assert.Equal(found, FindAll());
    }

    [Fact]
    public void ASquareAtALineCountsTheSharedChipsTwice()
    {
        BareBoard.Lay("rrg", "rrr");
        var line = balancer.MatchAnalizFast(BareBoard.At(0, 0));
        var match = balancer.MatchSquareAnalizFast(BareBoard.At(0, 0), line)!;
        // The square is added to the line's own match object, so a caller that still holds the
        // line sees it grow.
        Assert.Same(line, match);
        // Three in the line and four in the square make 7, but two chips belong to both, so only 5
        // are different.
        Assert.Equal((7, 5), (match.count, match.chips.Count));
    }

    /// <summary>
    /// A move is written "from-to". In "rr.r" it starts at the chip and ends at the empty cell.
    /// Specials can move without a match by mixing: the multicolour chip mixes even with a thimble,
    /// the flower bomb does not.
    /// </summary>
    [Theory]
    [InlineData("rrgr", "2,0-3,0")]
    [InlineData("rrg/ggr", "2,0-2,1")]
    [InlineData("rrb/rgr", "1,0-2,0 1,0-1,1 2,0-2,1")]
    [InlineData("rgb/bgr", "")]
    [InlineData("MMg", "0,0-1,0 1,0-2,0")]
    [InlineData("BCg", "0,0-1,0")]
    [InlineData("MT", "0,0-1,0")]
    [InlineData("BT", "")]
    [InlineData("rr.r", "3,0-2,0")]
    [InlineData("rr#r", "")]
    public void MovesAreSwapsThatMatchOrMix(string rows, string moves)
    {
        BareBoard.Lay(rows.Split('/'));
        var found = balancer.FindMoves(calcPotential: false);

        Assert.Equal(moves, string.Join(" ", found.Select(static move => $"{move.from.x},{move.from.y}-{move.to.x},{move.to.y}")));
        Assert.Equal(moves != "", balancer.IsAnyMoveAvailable());
        // Looking for moves must leave the board as it was. Rows writes special chips as "*", so
        // their letters are replaced before comparing.
        Assert.Equal(rows.Replace('T', '*').Replace('M', '*').Replace('B', '*').Replace('C', '*'), string.Join("/", BareBoard.Rows));
    }

    [Fact]
    public void ASwapCanMatchOnBothSides()
    {
        BareBoard.Lay("rrgr", "ggrg");
        // The swap sends the red chip up and the green one down, which makes a line of four in
        // both rows.
        var move = balancer.CalcMove(BareBoard.At(2, 0), BareBoard.At(2, 1), calcPotential: false);
        // Of two equal matches the one at the second cell is the main one.
        Assert.Equal((ChipColor.Red, ChipColor.Green), (move.solution!.color, move.extraSolution!.color));
        Assert.Equal(4, move.solution.count);
    }

    /// <summary>
    /// Two chips of one colour gain nothing by a swap and are refused. A chip may go to an empty
    /// cell, but an empty cell can't start the swap.
    /// </summary>
    [Theory]
    [InlineData("f", "r", true)]
    [InlineData("r", "r", false)]
    [InlineData("r", ".", true)]
    [InlineData("r", "|", false)]
    [InlineData(".", "r", false)]
    public void SomeNeighboursCantChangePlaces(string left, string right, bool canSwap)
    {
        BareBoard.Lay(left + right);
        Assert.Equal(canSwap, M3Helper.MovePossible(BareBoard.At(0, 0), Side.Right));
        // Beads stop a swap although they don't break a match. Pairs that were refused need no
        // wall to be refused again.
        if (canSwap) BareBoard.AddWall(0, 0, Side.Right, WallType.BeadsWall);
        Assert.False(M3Helper.MovePossible(BareBoard.At(0, 0), Side.Right));
    }
}
