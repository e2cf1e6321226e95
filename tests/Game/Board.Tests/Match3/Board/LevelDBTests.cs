/*
 * Drives LevelDB as the game does: a test writes level texts and csv tables into a
 * TemporaryContent, adds a LevelDB with a new LevelIndex to a node, and asks for levels by number
 * and version. What is in the content when the LevelDB is added is what it knows; later writes
 * count only after a download through the Resolver. Loaded levels are held under names such as
 * "level_1" until they are unloaded. The last two tests need no database and check the flags that
 * sum up what a level contains.
 */
using Purlpaws.Abilities;
using Purlpaws.DLC;
using Purlpaws.Levels;

namespace Purlpaws.Tests.Match3.Board;

public class LevelDBTests : GameTest
{
    /// <summary>
    /// Names no moves, so a level made from it shows the default limit of 30, which tells it from
    /// one that has "moves 7".
    /// </summary>
    const string Plain = "goal red 5 | colours red green\n. .";

    [Fact]
    public async Task Levels_are_found_by_number_and_version()
    {
        // The errors are announced before anything can log them. Level 005 has a goal that can't
        // be read, so asking for it gives null and a log entry instead of an exception.
        ExpectError("The level 005 can't be played", "There is no level 5");
        using var content = new TemporaryContent();
        content.Write("levels/001.txt", Plain + "\n");
        content.Write("levels/002.txt", "difficulty 2 | " + Plain);
        content.Write("levels/002_b.txt", "difficulty 5 | " + Plain);
        content.Write("levels/004.txt", "goal boxes | colours red green\nbox moth\n. .\nwall beads 2 under 0,1");
        content.Write("levels/005.txt", "goal nonsense");
        content.Write("levels/scores.csv", "level,first,second,third\n002,100,250,300\n");
        content.Write("levels/closeness.csv", """
            Level,Closeness,None,Bird,Flower,Button,Paw,Tail,Lucky
            002_b,0%,0,0,0,0,0,0,0
            002_b,100%,9,9,9,9,9,9,9
            """);
        var levels = new Node("Levels").Add(new LevelDB(new LevelIndex()));

        Assert.Equal("", levels.FindLevelInfo(2)!.splitName);
        Assert.Equal("b", levels.FindLevelInfo(2, "b")!.splitName);
        Assert.Null(levels.FindLevelInfo(2, "c"));
        Assert.Null(levels.FindLevelInfo(3));
        Assert.Null(await levels.FindLevelProfileAsset(5));
        Assert.Contains(Log, static entry => entry.Text.Contains("The level 005"));

        // Only the main version counts: level 2 adds its 2, while the 5 of 002_b stays out of the
        // sum.
        Assert.Equal(2, LevelDB.LevelsDifficultySumm(3));
        Assert.Equal(250, (await levels.FindLevelProfileAsset(2, ""))!.level.secondStarScore);
        var version = (await levels.FindLevelProfileAsset(2, "b"))!.level;
        // The cells of the closeness table become the times of the curve's keys, so the last key
        // has the 9 of the 100% row.
        Assert.Equal(9, version.ddLevelConfig?.GetCurve(AbilityType.None)?.Keys[^1].Time);
        // A threshold is reached by the exact score: 100 gives the first star and 249 still one,
        // 250 gives two and 300 three.
        Assert.Equal([0, 1, 1, 2, 3], new[] { 99, 100, 249, 250, 300 }.Select(levels.FindLevelInfo(2)!.GetStarsCount));

        // The second argument limits the level number. 9 lies past the last level and finds 4,
        // with the unreadable level 5 passed over; 3 stops short of level 4 and finds nothing.
        Assert.Equal(4, levels.FindLastLevelWithBlockType(BlockType.Branch, 9)?.levelNumber);
        Assert.Null(levels.FindLastLevelWithBlockType(BlockType.Branch, 3));
        Assert.Equal(4, levels.FindLastLevelWithWalls(9)?.levelNumber);
        Assert.Equal(2, levels.FindLastLevelWithFieldTarget(FieldTarget.Color, 9)?.levelNumber);
    }

    [Fact]
    public async Task Downloaded_levels_replace_their_old_versions_and_new_ones_come_last()
    {
        using var content = new TemporaryContent();
        foreach (string name in (string[])["002", "003", "004"]) content.Write($"levels/{name}.txt", Plain);
        var levels = new Node("Levels").Add(new LevelDB(new LevelIndex()));
        string before = levels.version;
        content.Write("levels/001.txt", Plain);
        content.Write("levels/002.txt", "moves 7 | " + Plain);
        content.Write("levels/scores.csv", "level,first,second,third\n004,10,20,30\n");
        // Time alone doesn't bring in the rewritten files: level 2 still has the limit it had when
        // the LevelDB was added.
        Play(1);
        Assert.Equal(30, (await levels.FindLevelProfileAsset(2))!.level.limit);

        // A resolver that does nothing by itself.
        var resolver = new Node("Resolver") { Active = false }.Add(new Resolver(new ResolverUiService()));
        Core.Register(resolver);
        // The download isn't awaited here, so the game has to be played on for a second to let it
        // finish.
        resolver.DownloadContent([ResolverConstants.LEVELS_LABEL]).Forget();
        Play(1);

        // Level 1 is new and is appended in spite of its low number, so the places of the levels
        // already known don't shift.
        Assert.Equal([2, 3, 4, 1], levels.LevelInfos.Select(static info => info.levelNumber));
        Assert.Equal(7, (await levels.FindLevelProfileAsset(2))!.level.limit);
        Assert.Equal(30, (await levels.FindLevelProfileAsset(3))!.level.limit);
        // The text of level 4 is the same as before; only the new score table gives it its 20.
        Assert.Equal(20, (await levels.FindLevelProfileAsset(4))!.level.secondStarScore);
        Assert.NotEqual(before, levels.version);
    }

    [Fact]
    public async Task Leaving_a_level_does_not_unload_the_next_try()
    {
        var levels = new Node("Levels").Add(new LevelDB(new LevelIndex()));
        // Two loads of one level give two assets, and the later one takes over the name "level_1".
        var (left, next) = (await levels.FindLevelProfileAsset(1), await levels.FindLevelProfileAsset(1));

        // Unloading has to compare the asset and not just the level number, or leaving the first
        // try would take the level away from the second.
        levels.UnLoadLevelProfile(left);
        Assert.Same(next, levels["level_1"]);
        levels.UnLoadLevelProfile(next);
        Assert.Equal(0, levels.Count);
    }

    [Fact]
    public void A_level_tells_what_occurs_in_it()
    {
        var level = LevelText.Read("goal chicks | colours red green\negg pearl flower-yellow");
        // Yellow is missing from the level's colours and comes from the flower alone, so the cells
        // are searched as well as the settings. A pearl is counted twice, as a chip and as a
        // block.
        Assert.Equal(new LevelElementsData(
            ChipTypeFlag.SimpleBomb | ChipTypeFlag.CrossBomb | ChipTypeFlag.Bird | ChipTypeFlag.Chick
                | ChipTypeFlag.Stone,
            ChipColorFlag.Red | ChipColorFlag.Green | ChipColorFlag.Yellow,
            BlockTypeFlag.Egg | BlockTypeFlag.Stone), level.GetLevelElementsData());
    }

    [Fact]
    public void Levels_with_an_obstacle_can_be_found_whatever_its_kind() =>
        Assert.All(Enum.GetValues<BlockType>(), static type =>
        {
            // The flag must bear the same name as its type. A BlockType without a matching
            // BlockTypeFlag would be printed as a number or as another name and fail here.
            var blocks = BlockTypeFlag.None;
            blocks.AddFlag(type);
            Assert.Equal(type.ToString(), blocks.ToString());
        });
}
