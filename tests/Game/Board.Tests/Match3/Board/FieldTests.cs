/*
 * Checks the colours that Field chooses for cells left to chance. One test builds fields from a
 * run of fixed seeds and searches them for rows, columns and squares of one colour. The other
 * leaves no choice but a match. Both read the colours from the field's own data.
 */
namespace Purlpaws.Tests.Match3;

public class FieldTests : GameTest
{
    [Fact]
    public void Nothing_matches_at_the_start()
    {
        var level = LevelText.Read("moves 9 | colours red blue green yellow | goal score 100\n"
            + string.Join('\n', Enumerable.Repeat(". . . . . . . . . .", 10)));
        // Fixed seeds make a failure repeatable.
        for (int seed = 0; seed < 20; seed++)
        {
            RandomSource.Shared.Seed(seed);
            var field = new Field(level);
            for (int x = 0; x < 10; x++)
                for (int y = 0; y < 10; y++)
                {
                    Assert.False(Same(field, (x, y), (x + 1, y), (x + 2, y)), $"A row at {x}, {y}");
                    Assert.False(Same(field, (x, y), (x, y + 1), (x, y + 2)), $"A column at {x}, {y}");
                    Assert.False(Same(field, (x, y), (x + 1, y), (x, y + 1), (x + 1, y + 1)), $"A square at {x}, {y}");
                }
        }
        // The choice is made in the field's data; the level keeps its random entries and can be
        // used for another field.
        Assert.All(level.data, static cell => Assert.Equal(ChipColor.Random, cell.GetSpawnChipIdentity(0).color));
    }

    [Fact]
    public void Without_a_colour_that_fits_any_will_do()
    {
        // Red is the one colour to start with, so three in a row cannot be avoided, and building
        // must still come to an end.
        var field = new Field(LevelText.Read("moves 9 | colours red blue | start red | goal score 100\n. . ."));
        Assert.All(field.datas.Values, static cell => Assert.Equal(ChipColor.Red, cell.GetSpawnChipIdentity(0).color));
    }

    static bool Same(Field field, params (int X, int Y)[] cells)
    {
        // A cell beyond the edge counts as None, so a group that sticks out of the board never
        // matches and the loops need no bounds.
        var colors = cells.Select(cell => field.datas.TryGetValue(new int2(cell.X, cell.Y), out var data)
            ? data.GetSpawnChipIdentity(0).color
            : ChipColor.None).Distinct().ToList();
        return colors.Count == 1 && colors[0] != ChipColor.None;
    }
}
