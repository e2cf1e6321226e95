/*
 * Checks how LevelText.Read turns the written form of a level into a LevelProfile. The tests feed
 * it short texts, often the line in Settings with a board and further settings after it, and look
 * at the fields that should result. Texts with a fault have to end in a LevelFault that names the
 * line. Two tests hold the word lists of LevelText against the designers' guide and the mixed
 * boards, and the last two check in which sizes hidden objects come.
 */
namespace Purlpaws.Tests.Match3.Board;

public class LevelTextTests : GameTest
{
    const string Settings = "goal score 900 | moves 5 | colours red green blue\n";

    [Fact]
    public void A_board_reads_as_it_looks()
    {
        // Blanks part the cells, and how many there are doesn't matter. x counts from the left and
        // y from the bottom, so the first row written here has y = 1.
        var level = LevelText.Read("""
            // Two pockets
            goal boxes | moves 22 | colours purple green:3 | yarn blue red
            .~1  box2          #
            r    net1(bird-b)  .@
            wall beads 2 under 0,1
            """);

        // The box counts once for the goal, though it takes two hits, and the net isn't counted.
        Assert.Equal((3, 2, 22, FieldTarget.Block, 1),
            (level.width, level.height, level.limit, level.target, level.targetBlocksCount));
        // A colour without a number gets 10, and green:3 gets 30.
        Assert.Equal([new(ChipColor.Purple, ChipType.SimpleChip, 10),
            new GenConfig(ChipColor.Green, ChipType.SimpleChip, 30)],
            level.onUpdateGenConfigs);
        // Yarn is written without amounts: the first colour brings 3, the second 2.
        Assert.Equal([new LevelReward(LevelRewardType.Blue, 3), new LevelReward(LevelRewardType.Red, 2)],
            level.firstStarRewards.Concat(level.secondStarRewards));

        // A # leaves no slot data at all, so callers have to expect null within the width and
        // height of a board.
        Assert.Null(level.GetSlotDataAt(new int2(2, 1)));
        var corner = level.GetSlotDataAt(new int2(0, 1))!;
        Assert.Equal((1, ChipIdentity.RandomSimpleChip), (corner.pillowLevel, corner.GetSpawnChipIdentity(0)));
        Assert.Equal(new BlockIdentity(BlockType.Block, ChipColor.None, 2),
            level.GetSlotDataAt(new int2(1, 1))!.GetBlockIdentity(0));

        // A chip inside a net shares the layer of the net, hence Single.
        var net = level.GetSlotDataAt(new int2(1, 0))!.spawnSettings.Single();
        Assert.Equal((BlockType.Net, new ChipIdentity(ChipType.Bird, ChipColor.Blue)),
            (net.blockIdentity.blockType, net.spawnChipIdentity));
        Assert.Equal(1, level.GetSlotDataAt(new int2(2, 0))!.bubbleLevel);
        // The wall under 0,1 is the same as the one on top of 0,0, and can be asked for from
        // there.
        Assert.Equal(2, level.GetWallSettings(new int2(0, 0), Side.Top)!.level);
    }

    [Fact]
    public void Every_word_stands_in_the_designers_guide()
    {
        // A word counts as explained where it follows a backtick, with at most "goal " between
        // them. A word that is new in LevelText fails here until the guide has it.
        string guide = ContentFiles.ReadText("levels/README.md");
        Assert.All(LevelText.SettingWords.Concat(LevelText.ObstacleWords),
            word => Assert.Matches($"`(goal )?{word}", guide));
    }

    [Fact]
    public void The_mixed_boards_have_every_obstacle()
    {
        // No single board needs them all: the 200 texts are joined, and each word has to turn up
        // somewhere in them. A new obstacle has to be added to MixedBoard too.
        string boards = string.Concat(Enumerable.Range(1, 200).Select(MixedBoard.Write));
        Assert.All(LevelText.ObstacleWords, word => Assert.Contains(word, boards));
    }

    [Fact]
    public void The_finer_settings_can_be_written()
    {
        var level = LevelText.Read(Settings + """
            . .
            difficulty 2.5 | bags off | planner off | checks off | ducks 3 times 0.35 | toys comb 2 times 3 every 4
            closeness BirdOnBowl 0:0 1:0.8:-1:2 | ignore WinStreak 5
            wall beads 2 no-fall no-hit left 1,0
            gen 0,0 chips only red blue pink
            """);

        // What follows "times" depends on the setting: for ducks it is the probability, for toys
        // the number in sugarGenerateCount.
        Assert.Equal((2.5f, 0.35f, 3), (level.difficulty, level.ducksProbability, level.sugarGenerateCount));
        Assert.False(level.smartRandomEnabled || level.ddEnabled || level.validateGeneratorColors);
        // A key is written with two numbers or with four, parted by colons: 1:0.8:-1:2 becomes
        // CurveKey(1, 0.8, -1, 2).
        Assert.Equal([new CurveKey(0, 0), new CurveKey(1, 0.8f, -1, 2)],
            level.ddLevelConfig!.abilityClosenessDatas!.Single().curve.Keys);
        // A condition can be given by name or by number: the 5 is read as BoosterMultiBought.
        Assert.Equal([TrackerConditionOption.WinStreak, TrackerConditionOption.BoosterMultiBought],
            level.ddLevelConfig.ignoredConditions);
        // The words no-fall and no-hit each add a flag of their own to the same wall.
        Assert.Equal(WallAbility.BlocksGravity | WallAbility.BlockHitPrevention, level.walls.Single().ability);
        // Pink isn't among the colours of the level, and leaves no flag behind.
        Assert.Equal(ChipColorFlags.Red | ChipColorFlags.Blue, level.data[0].generatorColors);
    }

    [Fact]
    public void What_a_box_holds_comes_out_of_it()
    {
        // Layers are stored from the outside in, one for each obstacle. The egg adds a last layer
        // without a block, which holds the chick.
        var layers = LevelText.Read(Settings + "box2(net(egg3))").data.Single().spawnSettings;

        Assert.Equal([BlockType.Block, BlockType.Net, BlockType.Egg, BlockType.None],
            layers.Select(layer => layer.blockIdentity.blockType));
        Assert.Equal(ChipType.Chick, layers[3].spawnChipIdentity.type);
    }

    [Fact]
    public void Seaweed_counts_for_no_goal()
    {
        var level = LevelText.Read("goal pearls | moves 5 | colours red green\npearl seaweed pearl3");
        // Seaweed has block data like a pearl, but IsTarget is false for it. The 3 in pearl3
        // doesn't multiply the count, so the two pearls make 2.
        Assert.Equal([true, false, true], level.data.Select(cell => cell.spawnSettings[0].spawnBlockData.IsTarget()));
        Assert.Equal(2, level.targetPearlsCount);
    }

    /// <summary>
    /// The hole is at 2,2, the top right. Chips that fall down therefore come in at 0,2 and 1,2,
    /// and at 2,1 below the hole. With the portal, 1,2 gets its chips from 0,0 and needs no
    /// generator. A "gen" line adds its cell to those that were found.
    /// </summary>
    [Theory]
    [InlineData("", "0,2 1,2 2,1")]
    [InlineData("fall up", "0,0 1,0 2,0")]
    [InlineData("fall right", "0,0 0,1 0,2")]
    [InlineData("portal 0,0 to 1,2", "0,2 2,1")]
    [InlineData("gen 0,0 multi every 5", "0,0 0,2 1,2 2,1")]
    public void Chips_come_in_where_no_cell_is_behind(string settings, string generators)
    {
        var level = LevelText.Read(Settings + "..#\n...\n...\n".Replace(".", ". ").Replace("#", "# ") + settings);

        // Sorting the coordinates as text makes the result independent of the order in data.
        Assert.Equal(generators, string.Join(' ', level.data
            .Where(cell => cell.generatorFlags.HasFlag(GeneratorFlags.Active))
            .Select(cell => $"{cell.coord.x},{cell.coord.y}").Order()));
    }

    [Fact]
    public void A_belt_goes_around_corners()
    {
        // The line names the corners, and the cells between them are filled in. The way has 8
        // cells: the root at 0,0, which isn't among the parts, and 7 more. It ends at 1,0, right
        // beside its start, which closes the circle.
        var belt = LevelText.Read(Settings
            + ". . .\n. # .\n. . .\nbelt 0,0 0,2 2,2 2,0 1,0").conveyorRootDatas.Single();

        Assert.Equal(7, belt.parts.Length);
        Assert.True(belt.IsCicled());
    }

    /// <summary>
    /// From 0,0 the L reaches up and to the right; "left down" makes it reach the other way from
    /// 3,3, and "turned" lays its long side along the row. The O covers 2 by 2 cells in its own
    /// size, so x1.5 makes it 3 by 3.
    /// </summary>
    [Theory]
    [InlineData("sock L 0,0", "0,0 0,1 0,2 1,2")]
    [InlineData("sock L 3,3 left down", "2,1 3,1 3,2 3,3")]
    [InlineData("sock L 0,3 turned", "0,3 1,3 2,2 2,3")]
    [InlineData("sock O 0,0 x1.5", "0,0 0,1 0,2 1,0 1,1 1,2 2,0 2,1 2,2")]
    public void A_sock_covers_whole_cells(string sock, string covered) =>
        Assert.Equal(covered, string.Join(' ', LevelText.Read(Settings + ". . . .\n. . . .\n. . . .\n. . . .\n" + sock)
            .hiddenObjectRootDatas.Single().parts.Select(part => $"{part.coord.x},{part.coord.y}").Order()));

    /// <summary>
    /// The whole message is compared, so its wording is fixed as well. Faults that show only once
    /// the level is complete still name a line that has to do with them: ducks without their colour
    /// are reported at the "gen" line, not at the later "ducks 3". In the circles, 0,1 falls to
    /// 0,0, and from there a portal or the changed direction leads back to 0,1.
    /// </summary>
    [Theory]
    [InlineData("goal boxes | moves 5 | colours red\n. .", "Line 1: the board has no boxes.")]
    [InlineData("goal score 5 | colours red | colours blue\n. .", "Line 1: \"colours\" is there twice.")]
    [InlineData("goal red 5 red 6 | colours red\n. .", "Line 1: \"red\" is there twice.")]
    [InlineData("goal red 5 blue 6 green 7 | colours red\n. .", "Line 1: a goal has at most two colours.")]
    [InlineData("goal red 5 fish 6 | colours red\n. .", "Line 1: food can only be a goal by itself.")]
    [InlineData("goal toys 2 | colours red\n. .", "Line 1: toys need an \"exit\".")]
    [InlineData("goal score 5 | colours red | music loud\n. .", "Line 1: nothing can be set that is called \"music\".")]
    [InlineData("moves 5 | colours red\n. .", "Line 2: the level has no \"goal\".")]
    [InlineData(Settings, "Line 1: the level has no board.")]
    [InlineData(Settings + ". .\n. . .", "Line 3: this row has 3 cells, the first one 2.")]
    [InlineData(Settings + ". cat", "Line 2: nothing is called \"cat\".")]
    [InlineData(Settings + ". box7", "Line 2: \"box\" takes 1 to 5 hits, not 7.")]
    [InlineData(Settings + ". .~3", "Line 2: behind ~ stands 1 or 2, not \"3\".")]
    [InlineData(Settings + ". box(red", "Line 2: \"box(red\" lacks its ).")]
    [InlineData(Settings + ". . . . . . . . . . . . .", "Line 2: a board has at most 12 columns and rows, not 13 × 1.")]
    [InlineData(Settings + ". .\nwall beads under 0,0", "Line 3: the wall at 0,0 has only one side.")]
    [InlineData(Settings + ". .\nwall beads left 5,0", "Line 3: there is no cell at 5,0.")]
    [InlineData(Settings + ". # .\nbelt 0,0 2,0", "Line 3: there is no cell for the belt at 1,0.")]
    [InlineData(Settings + ". .\nbelt 0,0 1,0\nbelt 1,0 0,0", "Line 4: two belts meet at 1,0.")]
    [InlineData(Settings + ". .\nportal 0,0 to 0,0", "Line 3: a cell has one end of one portal.")]
    [InlineData(Settings + ". .\n. .\nsock 2 0,0 x1.5", "Line 4: this sock doesn't come in this size.")]
    [InlineData(Settings + ". .\ngen 0,0 icon", "Line 3: this generator makes nothing.")]
    [InlineData(Settings + ". .\ngen 0,0 chips first yellow", "Line 3: Yellow isn't among the level's colours.")]
    [InlineData(Settings + ". | .\nbelt 0,0 2,0", "Line 3: there is a tube at 1,0.")]
    [InlineData(Settings + ".\nbags no", "Line 3: \"bags\" is \"on\" or \"off\", not \"no\".")]
    [InlineData(Settings + ".\ngen 0,0 chips ducks\nducks 3", "Line 3: ducks need \"duck\" among the \"colours\".")]
    [InlineData("goal score 5 | seconds 60 | colours red green\nbox(+3)",
        "Line 1: further moves are of no use in a level against the clock.")]
    [InlineData("goal score 5 | seconds 60 | colours red green\n.\ngen 0,0 chips first red +3",
        "Line 1: further moves are of no use in a level against the clock.")]
    // Goals that nobody could reach.
    [InlineData("goal yellow 5 | colours red green\n. .", "Line 1: nothing in the level counts for the goal.")]
    [InlineData("goal fish 9 | colours red green\n. .", "Line 1: nothing in the level counts for the goal.")]
    [InlineData("goal thimbles 2 | colours red green\n. .", "Line 1: nothing in the level counts for the goal.")]
    [InlineData("goal bubbles 2 | colours red green\n. .", "Line 1: nothing in the level counts for the goal.")]
    [InlineData("goal toys 2 | colours red green | exit 0,0\n. .",
        "Line 1: nothing in the level counts for the goal.")]
    // Obstacles that would never go.
    [InlineData(Settings + ". beads-r-g-y", "Line 2: the level has no Yellow chips for the obstacle at 1,0.")]
    [InlineData(Settings + "carpet5-pink", "Line 2: the level has no Pink chips for the obstacle at 0,0.")]
    // Boards that would never come to rest.
    [InlineData(Settings + ".\n.\nportal 0,0 to 0,1", "Line 4: chips from 0,1 fall in a circle.")]
    [InlineData(Settings + ".\n.\nfall up 0,0", "Line 4: chips from 0,1 fall in a circle.")]
    [InlineData(Settings + ".\ngen 0,0 ducks", "Line 3: ducks without \"chips\" match for ever.")]
    [InlineData("goal score 5 | colours red duck\n.", "Line 1: chips of one colour match for ever.")]
    [InlineData(Settings + ".\n.\n.\ngen 0,2 chips only red",
        "Line 5: the chips from 0,2 have one colour and match for ever.")]
    public void A_fault_is_refused_with_its_line(string text, string fault) =>
        Assert.Equal(fault, Assert.Throws<LevelFault>(() => LevelText.Read(text)).Message);

    [Fact]
    public void Hidden_things_come_in_sizes_that_cover_whole_cells()
    {
        // The O is 2 cells wide, so 1.5 gives 3 whole cells and 2.5 gives 5.
        Assert.Equal([1, 1.5f, 2, 2.5f],
            HiddenObjectPatternInfo.GetScaleVariants(HiddenObjectType.Sock_O, new int2(9, 9)));
        // At 1.5 this shape wouldn't cover whole cells, so the half steps are missing.
        Assert.Equal([1, 2], HiddenObjectPatternInfo.GetScaleVariants(HiddenObjectType.Sock_2, new int2(9, 9)));
        // The space limits the sizes too: at 2 the O would need 4 cells in each direction, and
        // there are 3.
        Assert.Equal([1, 1.5f], HiddenObjectPatternInfo.GetScaleVariants(HiddenObjectType.Sock_O, new int2(3, 3)));
        // Where not even the smallest size fits, the list is empty rather than null.
        Assert.Empty(HiddenObjectPatternInfo.GetScaleVariants(HiddenObjectType.Sock_O, int2.one));
    }

    [Theory]
    [InlineData(1.5f, "Coords 1, 2 are not scalable by 1.5 without remainder")]
    [InlineData(2, "Sizes 3, 1 are not scalable by 2 without remainder")]
    public void A_size_that_does_not_fit_names_the_rows_or_the_columns(float scale, string error)
    {
        // The error has to be announced before the call that reports it. The call itself doesn't
        // throw, but returns false.
        ExpectError(error);
        var shape = HiddenObjectPatternInfo.patterns[HiddenObjectType.Sock_L];
        Assert.False(HiddenObjectPatternInfo.IsSizeScalable(scale, new int2(5, 5), shape, [], [], withError: true));
    }
}
