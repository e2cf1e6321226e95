/*
 * Finds matches and possible moves on small boards written in the tests, and compares them in
 * short text forms. Each test builds its board first, since the balancer works on the live slots.
 * Matches turns the found solutions into signs, while the tests for moves list the two cells of a
 * swap and check that the chips are left as they were.
 */
namespace Purlpaws.Tests.Match3;

public class MatchTests : EmptyBoardTest
{
    readonly Balancer balancer = new();

    /// <summary>Each match by its signs: "h3" is a line of three across, "v3" one up, "q" has a square.</summary>
    string Matches
    {
        get
        {
            var found = balancer.FindSolutions(useCachedSolutions: true, calcPotential: false);
            string signs = string.Join(' ', found.Select(static match =>
                (match.h ? $"h{match.countH}" : "") + (match.v ? $"v{match.countV}" : "") + (match.q ? "q" : "")));
            // Given back only after the signs are read, since the next search may use the same
            // solutions again.
            balancer.fastBalancer.ReleaseSolutions(found);
            return signs;
        }
    }

    [Theory]
    [InlineData("r r r", "h3")]
    [InlineData("r r g", "")]
    [InlineData("r r # r", "")]
    [InlineData("r r r g g g g", "h3 h4")]
    // The arms of a plus stand on their own too; the whole is the largest.
    [InlineData("g r g / r r r / g r g", "h3 v3 h3v3")]
    [InlineData("r r / r r", "q")]
    [InlineData("r r g r r / r r g r r", "q q")]
    [InlineData("r r g / r r r", "h3q q h3")]
    [InlineData("duck duck duck", "h3")]
    [InlineData("thimble thimble thimble", "")]
    [InlineData("r r r / wall beads left 2,0", "h3")]
    [InlineData("r r r / wall bamboo left 2,0", "")]
    [InlineData("r r / r r / wall bamboo under 0,1", "")]
    public void Matches_are_lines_of_three_and_squares(string board, string found)
    {
        Build(board);
        Assert.Equal(found, Matches);
        // Now with matches that have been used before.
        Assert.Equal(found, Matches);
    }

    [Fact]
    public void In_a_line_with_a_square_the_shared_chips_count_twice()
    {
        Build("r r g / r r r");
        var match = balancer.FindSolutions(calcPotential: false)[0];
        // The line counts 3 and the square 4, which makes 7, but two chips belong to both, so only
        // 5 different ones are listed.
        Assert.Equal((7, 5), (match.count, match.chips.Count));
    }

    [Theory]
    [InlineData("r r g r", "2,0-3,0")]
    [InlineData("r r g / g g r", "2,0-2,1")]
    [InlineData("r r b / r g r", "1,0-2,0 1,0-1,1 2,0-2,1")]
    [InlineData("r g b / b g r", "")]
    [InlineData("r r # r", "")]
    [InlineData("r r g r / wall bamboo left 3,0", "")]
    // Into an empty cell, from either side.
    [InlineData("r r . r", "3,0-2,0")]
    [InlineData("r . r r", "0,0-1,0")]
    [InlineData("multi multi g", "0,0-1,0 1,0-2,0")]
    [InlineData("flower-red button-blue g", "0,0-1,0")]
    [InlineData("multi thimble", "0,0-1,0")]
    [InlineData("flower-red thimble", "")]
    public void Moves_are_swaps_that_match_or_mix(string board, string moves)
    {
        Build(board);
        string before = Rows;
        // On "r r b / r g r" the swap 1,0-1,1 fills the bottom row with red, 2,0-2,1 fills the top
        // row, and 1,0-2,0 makes a square at the left.
        var found = balancer.FindMoves(calcPotential: false);

        Assert.Equal(moves,
            string.Join(' ', found.Select(static move => $"{move.from.x},{move.from.y}-{move.to.x},{move.to.y}")));
        Assert.Equal(moves != "", balancer.IsAnyMoveAvailable());
        // Looking for moves must leave each chip in its cell.
        Assert.Equal(before, Rows);
    }

    [Fact]
    public void Of_two_equal_matches_the_one_at_the_second_cell_counts()
    {
        Build("r r g r / g g r g");
        // The swap makes four reds in the upper row and four greens in the lower. Red lands in the
        // second cell given, so it is the main solution and green the extra one.
        var move = balancer.CalcMove(SlotAt(2, 0), SlotAt(2, 1), calcPotential: false);
        Assert.Equal((ChipColor.Red, ChipColor.Green), (move.solution!.color, move.extraSolution!.color));
    }

    [Fact]
    public void A_rainbow_mixes_whatever_its_neighbour_would_match()
    {
        Build("r button-red multi flower-red r / g b r g b / b g y b g");
        // The red chip from below would come between four others and make five in a row, yet the
        // mix is chosen over that match.
        var move = balancer.CalcMove(SlotAt(2, 2), SlotAt(2, 1));
        Assert.True(move.solution!.mix);
    }
}
