/*
 * Checks how levels are looked up and what is read out of their texts. The first test writes a
 * small levels folder, builds a LevelDB after that and asks it by number, version, difficulty,
 * score and content. The second reads one text directly and compares the flags of what occurs in
 * it.
 */
using Purlpaws.Levels;

namespace Purlpaws.Tests.Match3.Board;

public class LevelDBTests : GameTest
{
    const string Plain = "goal purple 5 | colours red green\n. .";

    [Fact]
    public async Task Levels_are_found_by_number_and_version()
    {
        ExpectError("The level 005 can't be played", "There is no level 5");
        using var content = new TemporaryContent();
        content.Write("levels/001.txt", Plain + "\n");
        content.Write("levels/002.txt", "difficulty 2 | " + Plain);
        // The part after the underscore is the version, which the lookup takes as splitName; the
        // file without it has the empty one.
        content.Write("levels/002_b.txt", "difficulty 5 | " + Plain);
        content.Write("levels/004.txt", "goal thimbles 2 | colours red green\nbox moth\n. .\nwall beads 2 under 0,1");
        // The file exists, but its goal can't be read: loading gives null and leaves an error in
        // the log instead of throwing.
        content.Write("levels/005.txt", "goal nonsense");
        content.Write("levels/scores.csv", "level,first,second,third\n002,100,250,300\n");
        var levels = new Node("Levels").Add(new LevelDB(new LevelIndex()));

        Assert.Equal("", levels.FindLevelInfo(2)!.splitName);
        Assert.Equal("b", levels.FindLevelInfo(2, "b")!.splitName);
        Assert.Null(levels.FindLevelInfo(2, "c"));
        Assert.Null(levels.FindLevelInfo(3));
        Assert.Null(await levels.FindLevelProfileAsset(5));
        Assert.Contains(Log, static entry => entry.Text.Contains("The level 005"));

        // Only the 2 of the plain level 002 is in the sum. The 5 of version b is left out, and
        // level 001 names no difficulty.
        Assert.Equal(2, LevelDB.LevelsDifficultySumm(3));
        Assert.Equal(250, (await levels.FindLevelProfileAsset(2, ""))!.level.secondStarScore);
        // The limits belong to the higher step: 99 points give no star, 100 give one.
        Assert.Equal([0, 1, 1, 2, 3], new[] { 99, 100, 249, 250, 300 }.Select(levels.FindLevelInfo(2)!.GetStarsCount));

        Assert.Equal(4, levels.FindLastLevelWithBlockType(BlockType.Branch, 9)?.levelNumber);
        // The last argument is the highest level number looked at, so with 3 the branch in level 4
        // is out of reach.
        Assert.Null(levels.FindLastLevelWithBlockType(BlockType.Branch, 3));
        Assert.Equal(4, levels.FindLastLevelWithWalls(9)?.levelNumber);
        Assert.Equal(2, levels.FindLastLevelWithFieldTarget(FieldTarget.Color, 9)?.levelNumber);
    }

    [Fact]
    public void A_level_tells_what_occurs_in_it()
    {
        var level = LevelText.Read("goal chicks | colours red green\negg pearl flower-yellow");
        // Yellow is expected although the level's colours are red and green, because a yellow
        // flower lies on the board.
        Assert.Equal(new LevelElementsData(
            ChipTypeFlag.SimpleBomb | ChipTypeFlag.CrossBomb | ChipTypeFlag.Bird | ChipTypeFlag.Chick
                | ChipTypeFlag.Stone,
            ChipColorFlag.Red | ChipColorFlag.Green | ChipColorFlag.Yellow,
            BlockTypeFlag.Egg | BlockTypeFlag.Stone), level.GetLevelElementsData());
    }
}
