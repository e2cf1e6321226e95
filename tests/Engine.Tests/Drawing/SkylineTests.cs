/*
 * Checks how Skyline places boxes in a square, once with random sizes against a grid of taken
 * cells, and once at the exact limits.
 */
namespace Purlpaws.Tests;

public class SkylineTests
{
    const int Side = 512;

    [Fact]
    public void Boxes_of_all_sizes_fill_most_of_the_square_and_never_overlap()
    {
        // The fixed seed gives the same boxes on each run, so a failure can be repeated.
        var random = new Random(7);
        var skyline = new Skyline(Side);
        var taken = new bool[Side, Side];
        int filled = 0;
        // Ends at the twentieth refusal in all, not in a row, as a smaller box may still fit after
        // a large one was refused.
        for (int refused = 0; refused < 20;)
        {
            var (width, height) = (random.Next(1, 90), random.Next(1, 90));
            // A null answer doesn't match the pattern and counts as refused; otherwise left and
            // top are set.
            if (skyline.Place(width, height) is not var (left, top))
            {
                refused++;
                continue;
            }
            filled += width * height;
            for (int x = left; x < left + width; x++)
                for (int y = top; y < top + height; y++)
                {
                    Assert.False(taken[x, y], $"{x},{y} is taken twice");
                    taken[x, y] = true;
                }
        }
        Assert.InRange(filled, Side * Side * 3 / 4, Side * Side);
    }

    [Fact]
    public void What_fits_exactly_fits_and_nothing_more()
    {
        var skyline = new Skyline(Side);
        Assert.Null(skyline.Place(Side + 1, 1));
        Assert.Equal((0, 0), skyline.Place(Side, Side));
        Assert.Null(skyline.Place(1, 1));
    }
}
