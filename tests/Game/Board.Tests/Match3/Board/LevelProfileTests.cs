/*
 * Checks the rules of a level's data without a board: which cells a wall belongs to, which
 * generator entries a query lets through, how weights act on the draw, and how deep copies go. The
 * levels are built by hand or read from a short text, then asked directly. The three shared
 * generator entries differ only in colour, so a filter's result depends on nothing else.
 */
namespace Purlpaws.Tests.Match3.Board;

public class LevelProfileTests : GameTest
{
    static readonly GenConfig red = new(ChipColor.Red, ChipType.SimpleChip, 1);
    static readonly GenConfig green = new(ChipColor.Green, ChipType.SimpleChip, 1);
    static readonly GenConfig any = new(ChipColor.Random, ChipType.SimpleChip, 1);

    [Fact]
    public void A_wall_is_found_from_both_of_its_cells()
    {
        // A wall is stored with one cell only: a horizontal one at the bottom edge of its cell, an
        // upright one at the left edge. From the other side the lookup must step to the neighbour,
        // so the top of 3,4 leads to the wall stored at 3,5.
        var below = new LevelProfile.WallSettings(isHorizontal: true, new int2(3, 5));
        var left = new LevelProfile.WallSettings(isHorizontal: false, new int2(3, 5));
        var level = new LevelProfile { walls = { below, left } };

        Assert.Same(below, level.GetWallSettings(new int2(3, 4), Side.Top));
        Assert.Same(below, level.GetWallSettings(new int2(3, 5), Side.Bottom));
        Assert.Same(left, level.GetWallSettings(new int2(2, 5), Side.Right));
        Assert.Same(left, level.GetWallSettings(new int2(3, 5), Side.Left));
        Assert.Null(level.GetWallSettings(new int2(3, 4), Side.Left));
    }

    [Fact]
    public void An_open_colour_is_selected_by_any_colour_and_ignored_with_any()
    {
        List<GenConfig> all = [red, green, any];

        // The random entry could turn out red, so it passes when red is selected and is dropped
        // when red is ignored. An empty selection leaves just the random entry, whereas ignoring
        // no colour drops nothing.
        Assert.Equal([red, any], LevelProfile.FilterGenConfigs(all, ChipGenQuery.SelectColor([ChipColor.Red])));
        Assert.Equal([any], LevelProfile.FilterGenConfigs(all, ChipGenQuery.SelectColor([])));
        Assert.Equal([green], LevelProfile.FilterGenConfigs(all, ChipGenQuery.IgnoreColor([ChipColor.Red])));
        Assert.Equal(all, LevelProfile.FilterGenConfigs(all, ChipGenQuery.IgnoreColor([])));
    }

    [Fact]
    public void Chips_without_weight_never_come()
    {
        // The weightless entry stands first, where a careless draw would hit it soonest. If it had
        // an even chance, fifty draws would almost surely show it.
        for (int i = 0; i < 50; i++)
            Assert.Equal(ChipColor.Green, LevelProfile.GetRandomChip([red with { ratio = 0 }, green]).color);
    }

    [Fact]
    public void Fish_swim_where_they_are_wanted_or_generated()
    {
        var fish = new GenConfig(ChipColor.Fish, ChipType.SimpleChip, 1);
        // Either source is enough by itself: the second level only generates fish, and the third
        // only has them as its goal.
        Assert.Equal(ChipColor.None, new LevelProfile { onUpdateGenConfigs = { red } }.GetCurrentFoodColor());
        Assert.Equal(ChipColor.Fish, new LevelProfile { onUpdateGenConfigs = { fish } }.GetCurrentFoodColor());
        var goal = new LevelProfile { target = FieldTarget.Color, targetEachColorCount = { new(ChipColor.Fish, 3) } };
        Assert.Equal(ChipColor.Fish, goal.GetCurrentFoodColor());
    }

    [Fact]
    public void A_copied_cell_can_be_played_without_changing_the_level()
    {
        var open = new LevelSpawnIdentity(ChipType.SimpleChip, ChipColor.Random);
        var cell = new LevelSlotData(int2.one) { spawnSettings = { open } };
        var played = cell.GetClone();
        // The two changes test different depths. Replacing the chip data would show in the level
        // if the spawn settings were shared, and adding a coordinate would show if the lists
        // inside them were.
        played.spawnSettings[0].spawnChipData = new SpawnChipData(new ChipIdentity(ChipType.Bird, ChipColor.Red));
        played.spawnSettings[0].spawnBlockData.coords.Add(int2.zero);

        Assert.Equal(ChipIdentity.RandomSimpleChip, cell.GetSpawnChipIdentity(0));
        Assert.Empty(cell.spawnSettings[0].spawnBlockData.coords);
    }

    [Fact]
    public void A_copied_level_can_be_changed_alone()
    {
        var level = LevelText.Read("goal red 5 | colours red green | yarn red\n. .\n. .\nwall beads under 0,1");
        var copy = level.DeepCopy();
        // The first two changes reach into elements of lists and the third empties a list, so the
        // copy must own both the lists and what lies in them.
        copy.data[0].pillowLevel = 2;
        copy.firstStarRewards[0].amount = 9;
        copy.walls.Clear();

        Assert.Equal((0, 3, 1), (level.data[0].pillowLevel, level.firstStarRewards[0].amount, level.walls.Count));
    }
}
