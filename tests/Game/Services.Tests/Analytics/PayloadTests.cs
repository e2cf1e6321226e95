/*
 * Checks the Payload container, the groups built from it, and the short description of a level,
 * all on objects made by hand rather than in a played level. The tests compare serialized text,
 * which fixes the order of the keys as well as their values. The level description exists as a
 * string and as a Payload, and one test builds both from the same level.
 */
using Purlpaws.Abilities;
using Purlpaws.Analytics.LevelInfo;

namespace Purlpaws.Tests.Analytics;

public class PayloadTests : GameTest
{
    /// <summary>
    /// Overwriting a keeps it in first place, and a null is stored, not skipped. A missing key
    /// reads as 0 or as the given default, but a key holding null makes GetInt throw. Reading an
    /// int as a float throws as well, and Add, unlike the indexer, refuses a key that is already
    /// there.
    /// </summary>
    [Fact]
    public void A_replaced_value_keeps_its_place_and_is_read_only_as_what_it_is()
    {
        var payload = new Payload { ["a"] = 1, ["b"] = ChipColor.Red };
        payload.AddPayload(new Payload { ["c"] = null, ["a"] = 2 });
        payload.AddDoubleString("d", 1 / 3.0, "0.00");

        Assert.Equal("{'a':2,'b':'Red','c':null,'d':'0.33'}", Json(payload));
        Assert.Equal((0, 1, null), (payload.GetInt("z"), payload.GetValueOrDefault("z", 1), payload.GetString("c")));
        Assert.Throws<InvalidCastException>(() => payload.GetFloat("a"));
        Assert.Throws<InvalidCastException>(() => payload.GetInt("c"));
        Assert.Throws<KeyNotFoundException>(() => payload.GetIntUnsafe("z"));
        Assert.Throws<ArgumentException>(() => payload.Add("a", 3));
    }

    [Fact]
    public void A_record_in_a_group_leaves_its_empty_maps_out()
    {
        var reward = new RewardsGroupData();
        reward.AddPremium(EPryceType.gems, 2);
        Assert.Equal("{'award':'cup','reward':{'premium':{'gems':2}}}",
            Json(new AchievementData("cup", reward).ToPayload()));
    }

    /// <summary>
    /// The group eventData exists, so id is merged into it; rank has no group to join and becomes a
    /// key at the top.
    /// </summary>
    [Fact]
    public void Extra_values_join_a_group_that_is_there_or_become_their_own()
    {
        var payload = new Payload { ["eventData"] = new Payload { ["quest"] = 1 } };
        var extras = new GroupDataExtraParams(("eventData", new Payload { ["id"] = "may" }), ("rank", 3));
        payload.FillExtraParams(new Payload { [AnalyticHelper.EXTRA_GROUP_DATA_KEY] = extras });
        Assert.Equal("{'eventData':{'quest':1,'id':'may'},'rank':3}", Json(payload));
    }

    /// <summary>
    /// Moves 2, 7 and 9 reach 5, 35 and 90 percent. Nothing falls on the first two tenths, since 5
    /// is below 10, so they stay 0. Move 7 fills 0.30 and is carried up to 0.80; move 9 fills 0.90
    /// and is carried to 1.00. The result runs from the highest tenth down.
    /// </summary>
    [Fact]
    public void A_tenth_of_the_way_without_a_move_has_that_of_the_tenth_before()
    {
        var group = AnalyticHelper.GetClosenessPerMove(
            [new(2, 5, false, false, false), new(7, 35, false, false, false), new(9, 90, false, false, false)]);
        Assert.Equal("{'1.00':9,'0.90':9,'0.80':7,'0.70':7,'0.60':7,'0.50':7,'0.40':7,'0.30':7,'0.20':0,'0.10':0}",
            Json(group));
    }

    [Fact]
    public void A_level_is_described_in_a_few_letters()
    {
        BlockType[] obstacles = [BlockType.Block, BlockType.Branch, BlockType.Scissors, BlockType.Bag];
        ChipColor[] colors = [ChipColor.Yellow, ChipColor.Red, ChipColor.Green, ChipColor.Blue];
        // The lists are deliberately given in another order than the one expected, so the
        // description must sort them itself. The pink and fish entries, which stand only in the
        // update list, must not appear among the colours.
        var level = new LevelProfile
        {
            target = FieldTarget.Color,
            targetEachColorCount = [new(ChipColor.Red, 60), new(ChipColor.Green, 75)],
            RecommendedAbility = AbilityType.ExtraBirdOnStart,
            limit = 48,
            data = [new(default) { pillowLevel = 1, spawnSettings = [.. obstacles.Select(Spawn)] }],
            walls = [new(true, default, 1, WallType.BeadsWall)],
            initialGenConfigs = [.. colors.Select(static color => new GenConfig(color, ChipType.SimpleChip, 25))],
            onUpdateGenConfigs =
                [new(ChipColor.Pink, ChipType.SimpleChip, 0), new(ChipColor.Fish, ChipType.SimpleChip, 5)],
        };

        Assert.Equal("m:Bl,Mo,Pi,Sc,W1;c:Rd,Gr,Bl,Yl;g:Co;a:Eb;tc:Gr:75,Rd:60;mc:48",
            LevelInfoAnalytics.GetLevelAnalyticsString(level));
        // The two forms differ in the colour targets: the Payload keeps the order of the level,
        // red before green, while the string puts green with its 75 first.
        Assert.Equal("{'m':'Bl,Mo,Pi,Sc,W1','c':'Rd,Gr,Bl,Yl','g':'Co','a':'Eb','tc':{'Rd':60,'Gr':75},'mc':48}",
            Json(LevelInfoAnalytics.GetLevelAnalyticsPayload(level)));

        static LevelSpawnIdentity Spawn(BlockType type) => new()
        {
            spawnParams = SpawnParams.Block,
            spawnBlockData = new() { blockIdentity = BlockIdentity.None with { blockType = type } },
        };
    }

    /// <summary>
    /// The limit is not set here, so the 30 is the default of LevelProfile. An ability outside the
    /// known values is written as Un, whereas a missing level gives No and zeros instead of
    /// throwing.
    /// </summary>
    [Fact]
    public void A_bare_level_and_a_missing_one_are_described_too()
    {
        var level = new LevelProfile
        {
            target = FieldTarget.Jelly,
            targetJellyCount = 35,
            RecommendedAbility = (AbilityType)7,
        };
        Assert.Equal("m:;c:;g:Pi;a:Un;tc:35;mc:30", LevelInfoAnalytics.GetLevelAnalyticsString(level));
        Assert.Equal("m:;c:;g:No;a:No;tc:0;mc:0", LevelInfoAnalytics.GetLevelAnalyticsString(null));
    }

    /// <summary>
    /// Swaps the quotes so that the expected texts can be written without escapes.
    /// </summary>
    static string Json(Payload payload) => DotNetJsonParser.Serialize(payload).Replace('"', '\'');
}
