/*
 * Loads JSON documents into the static Configuration and reads them back through ConfigInt,
 * ConfigFloat, ConfigItem and the typed getters. The tests cover defaults, group values, changes,
 * caching and documents that cannot be read. Configuration is shared state, so the tests load what
 * they need before they read. Errors are part of the behaviour: ExpectError announces them, and
 * Log is counted to see how often a lookup was really made.
 */
namespace Purlpaws.Tests.Profile;

public sealed class ConfigurationTests : GameTest
{
    /// <summary>
    /// A key with "/Long/On" at its end holds the value for that case of the split. The rule lists
    /// all sixteen hex digits, so the case doesn't depend on which digit a player gets. "speed" has
    /// another type in the group than outside it, which the tests for wrong types rely on.
    /// </summary>
    const string Document = """
        {
          "version": "1.0.7",
          "SplitData": { "Splits": [{ "Name": "Long", "Cases": [
            { "Name": "On", "Rule": "0,1,2,3,4,5,6,7,8,9,a,b,c,d,e,f" }] }] },
          "Params": [
            { "Key": "moves", "Type": "Int32", "IntValue": 3 },
            { "Key": "moves/Long/On", "Type": "Int32", "IntValue": 5 },
            { "Key": "speed", "Type": "Single", "FloatValue": 1.5 },
            { "Key": "speed/Long/On", "Type": "String", "StrValue": "fast" },
            { "Key": "prize", "Type": "Item", "ItemValue": { "ItemGuid": "hat", "Quantity": 2 } }
          ]
        }
        """;

    [Fact]
    public void A_value_comes_from_the_document_else_from_its_owner()
    {
        ExpectError("is wrong type", "Cant find param with key: missing");
        Assert.True(Configuration.LoadFromJson(Document));

        Assert.Equal(3, new ConfigInt("moves", 1));
        Assert.Equal(1.5f, new ConfigFloat("speed", 1).Value);
        Assert.Equal(("hat", 2), (new ConfigItem { Key = "prize" }.ItemGuid, new ConfigItem { Key = "prize" }.Quality));
        // An empty key gives the default without an error, unlike the missing key below; that is
        // why the log is checked in between.
        Assert.Equal(7, new ConfigInt("", 7));
        Assert.Empty(Log);

        Assert.Equal(7, new ConfigInt("missing", 7));
        Assert.Equal(7, new ConfigFloat("moves", 7).Value);
        // One error is for the missing key, the other for "moves", which is an Int32 and was read
        // as a float.
        Assert.Equal(2, Log.Count(static entry => entry.Kind == LogKind.Error));
    }

    [Fact]
    public void The_players_own_group_goes_first()
    {
        ExpectError("[ABGroup] ProfileAssistant not found!", "Can't save group", "is wrong type");
        Configuration.LoadFromJson(Document);
        ConfigInt moves = new("moves", 1);
        Assert.Equal(3, moves.Value);

        ABGroup.Init();
        // The same object gave 3 before, so choosing a group must also make values that were
        // already read outdated.
        Assert.Equal(5, moves.Value);

        // If the group's value has the wrong type, everybody's doesn't take its place.
        Assert.Equal(2, Configuration.GetFloat("speed", 2));
    }

    [Fact]
    public void A_changed_document_can_be_kept()
    {
        ExpectError("is wrong type", "Cant find param with key: moves");
        Configuration.LoadFromJson(Document);
        ConfigInt moves = new("moves", 1);
        Assert.Equal(3, moves);
        Assert.True(Configuration.SetInt("moves", 9));
        // "moves" is an Int32, so setting a float is refused and the 9 stays. "name" is in no
        // document yet and is added.
        Assert.False(Configuration.SetFloat("moves", 9));
        Assert.True(Configuration.SetString("name", "Pudding"));
        Configuration.InitialData = new InitialData { inventory = { coins = 70 } };
        Assert.Equal(9, moves);
        Assert.Equal(["name", "speed/Long/On"], Configuration.GetKeysForType(typeof(string)).Order());

        string text = Configuration.SaveToJson();
        // Refresh drops the 9 along with the other changes, so the text has to be taken before it.
        // The read that follows finds no "moves", which is the second expected error.
        Configuration.Refresh();
        Assert.NotEqual(9, moves);
        Assert.True(Configuration.LoadFromJson(text));
        Assert.Equal((9, "Pudding", 70),
            (moves, Configuration.GetString("name", ""), Configuration.InitialData!.inventory.coins));
        Assert.Equal("Long", Assert.Single(Configuration.SplitData!.Splits).Name);
    }

    [Theory]
    [InlineData("{}")]
    [InlineData("{ \"Params\": [")]
    [InlineData("""{ "Params": [{ "Key": "moves" }, { "Key": "moves" }] }""")]
    [InlineData("""{ "Params": [{ "Type": "Int32" }] }""")]
    [InlineData("""{ "Params": [null] }""")]
    [InlineData("[]")]
    public void A_broken_document_changes_nothing(string broken)
    {
        ExpectError("The configuration cannot be read");
        Configuration.LoadFromJson(Document);
        // The version shows that a refused document doesn't even count as a change; the value
        // alone wouldn't tell.
        int version = Configuration.UpdateVersion;

        Assert.False(Configuration.LoadFromJson(broken));

        Assert.Equal(version, Configuration.UpdateVersion);
        Assert.Equal(3, Configuration.GetInt("moves", 1));
    }

    [Fact]
    public void A_value_is_looked_up_once_after_each_change()
    {
        ExpectError("Cant find param with key: missing");
        Configuration.LoadFromJson("");
        var value = new ConfigInt("missing", 7);

        // Two reads give 7 + 7 but only one error, so a default that stands in for a missing key
        // is remembered too. After MarkChachesOutdated the key is looked up, and reported, once
        // more.
        Assert.Equal(14, value + value);
        Assert.Single(Log);
        Configuration.MarkChachesOutdated();
        Assert.Equal(14, value + value);
        Assert.Equal(2, Log.Count);

        // A new default shows at once while the key is missing. As soon as a document has the key,
        // its 9 goes first.
        value.DefaultValue = 8;
        Assert.Equal(8, value.Value);
        Configuration.LoadFromJson("""{ "Params": [{ "Key": "missing", "Type": "Int32", "IntValue": 9 }] }""");
        Assert.Equal(9, value.Value);
    }

    [Fact]
    public void A_broken_table_leaves_the_others_whole()
    {
        ExpectError("DailyConfig cannot be read");
        Configuration.LoadFromJson("""
            {
              "Params": [],
              "InitialData": { "inventory": { "coins": 300 } },
              "DailyConfig": { "Rewards": "many" }
            }
            """);

        Assert.Equal(300, Configuration.InitialData?.inventory.coins);
        Assert.Null(Configuration.WinStreakData);
        Assert.Null(Configuration.DailyConfig);
        // The second read gives null again without a second error, as the single log entry below
        // proves.
        Assert.Null(Configuration.DailyConfig);
        Assert.Contains("DailyConfig", Assert.Single(Log).Text);
    }
}
