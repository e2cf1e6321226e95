/*
 * Pins the text that Describe makes of a level and the hash that CalculateHash gives for it. A
 * default level is compared as a whole, a filled one by some of its parts. The other tests check
 * that neither the culture nor the order of cells and walls changes the outcome. A change to the
 * text also changes the hash of levels that exist already.
 */
using System.Globalization;

namespace Purlpaws.Tests.Match3.Board;

/// <summary>
/// Hashes of levels are kept beside results of players, so the text behind them is fixed to the last sign.
/// </summary>
public class LevelHashTests : GameTest
{
    /// <summary>
    /// Bars part the fields, and a field without content keeps its place, so a new field or another
    /// default changes this text. The third field is the difficulty.
    /// </summary>
    const string Empty = "9|9|0.0000|True|True|null|0|0|0|0|0|0|0|0|0|0|0|0|empty|0|30|100|100|200|300|"
        + "empty|empty|empty|empty|empty|True|0|0|0|0|0|0.0000|0|0|15|empty|empty|empty|empty|";

    [Fact]
    public void The_text_of_a_level_is_fixed()
    {
        Assert.Equal(Empty, LevelProfileHashCalculator.Describe(new LevelProfile()));
        Assert.Equal("", LevelProfileHashCalculator.CalculateHash(null));
        Assert.Matches("^[0-9a-f]{32}$", LevelProfileHashCalculator.CalculateHash(new LevelProfile()));

        var cell = new LevelSlotData(int2.zero)
        {
            gravity = Side.Bottom, generatorFlags = GeneratorFlags.Chips | GeneratorFlags.Active,
        };
        cell.spawnSettings.Add(new LevelSpawnIdentity(ChipType.SimpleChip, ChipColor.Random));
        var level = new LevelProfile
        {
            ddLevelConfig = new DDLevelConfig(),
            targetEachColorCount = { new(ChipColor.Red, 20), new(ChipColor.Blue, 15) },
            onUpdateGenConfigs = { new(ChipColor.Red, ChipType.SimpleChip, 10) },
            data = { cell },
            walls = { new(isHorizontal: true, new int2(2, 3)) },
        };
        // Enums are written as numbers: Red with 20 gives 1:20, and the flags Chips and Active
        // together give 2049. Renumbering a member would change hashes.
        string text = LevelProfileHashCalculator.Describe(level);
        foreach (string part in (string[])["|True|||0|", "|1:20,3:15,|", "|1:1:10,|",
            "|0,0:2:2049:0::0:0:0:0:0:0:0,1,1,0,0,0,/;|", "|True:2,3:1:1:0;|"])
            Assert.Contains(part, text);
    }

    /// <summary>
    /// -0.00001 rounds to zero and has to lose its sign as well.
    /// </summary>
    [Theory]
    [InlineData(0.35f, "0.3500")]
    [InlineData(0.00005f, "0.0001")]
    [InlineData(-0.00001f, "0.0000")]
    [InlineData(12.5f, "12.5000")]
    [InlineData(float.PositiveInfinity, "Infinity")]
    public void Numbers_look_the_same_in_every_country(float difficulty, string written)
    {
        var usual = CultureInfo.CurrentCulture;
        // German has a decimal comma, so 0.35 would read 0,3500 if the culture had a say.
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        try
        {
            Assert.StartsWith($"9|9|{written}|",
                LevelProfileHashCalculator.Describe(new LevelProfile { difficulty = difficulty }));
        }
        finally
        {
            CultureInfo.CurrentCulture = usual;
        }
    }

    [Fact]
    public void The_order_of_cells_and_walls_does_not_matter()
    {
        var level = LevelText.Read("goal score 5 | colours red green\n. box2 .\n. . .\n"
            + "wall beads under 0,1..2,1\nwall beads left 1,1");
        string before = LevelProfileHashCalculator.CalculateHash(level);

        level.data.Reverse();
        level.walls.Reverse();
        Assert.Equal(before, LevelProfileHashCalculator.CalculateHash(level));
        // Here the order counts. The level has two colours, so reversing really swaps something.
        level.onUpdateGenConfigs.Reverse();
        Assert.NotEqual(before, LevelProfileHashCalculator.CalculateHash(level));
    }
}
