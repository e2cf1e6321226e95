/*
 * Checks the content tables in two ways: through ContentCheck, which reports faults as "file:line:
 * message", and through the running game, which logs a faulty row and goes on. Most tests take
 * ShippedContent, write one changed file into it and compare the faults found. Because the shipped
 * content itself has to be free of faults, a test may expect an exact list that holds only what it
 * broke. Each test disposes of its temporary content when it ends.
 */
using System.Text.RegularExpressions;

namespace Purlpaws.Tests.Content;

public sealed class TableTests : GameTest
{
    const string Coils = "items/coils.csv", Streaks = "events/streaks.json", Contest = "events/contest.json";

    /// <summary>
    /// Fits the first brace at the beginning of a line, where the outermost object opens. Faults
    /// that concern a whole event, such as a round running into the next one, are reported there
    /// and not at the changed value.
    /// </summary>
    const string WholeFile = @"(?m)^\{";

    [Fact]
    public void The_shipped_content_is_sound()
    {
        List<string> faults = [.. ContentCheck.FindFaults(), .. DrawingCheck.FindFaults()];
        // Joining the faults puts the full list into the failure message, one to a line.
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <param name="sound">A pattern. The first place that fits it is made faulty.</param>
    /// <param name="row">A pattern for the line that the check names, if it isn't the faulty one.</param>
    [Theory]
    [InlineData(Coils, "items/coil_green", "items/coil_gren", "there is no art 'items/coil_gren'")]
    [InlineData(Coils, "item/coil_lemon", "item/coil_lime", "there is no English text 'item/coil_lime/name'")]
    [InlineData(Coils, "item/coil_blue", "item/coins", "'name' is 'item/coins', which items/currencies.csv:")]
    [InlineData(Coils, "item/coil_blue", "Blue coil", "'name' is 'Blue coil', not a name like item/")]
    [InlineData(Coils, @"red,\d+", "red,five", "'restriction' is 'five', not a whole number")]
    [InlineData(Coils, @"red,\d+", "red", "2 cells stand under 3 columns")]
    [InlineData(Coils, @"red,\d+", "red,\"5", "")]
    [InlineData(Coils, @"red,\d+,", "red,5,\"", "")]
    [InlineData("items/boosters.csv", "name,restriction", "name,restricton", "'restricton' is not known")]
    [InlineData("items/boosters.csv", "item/booster_paw", "item/booster_claw", "the game knows these by GUID")]
    [InlineData("items/fixed-guids.csv", "5936bacc", "5936BACC", "'5936BACC")]
    [InlineData(Coils, @"red,\d+", "red,4", "the game opens this colour after level 5")]
    [InlineData("items/knitted.csv", "6 5 4", "6 7 4", "nobody may get stuck")]
    [InlineData("items/knitted.csv", ",Scarf ", ",Scarf Tie ", "it needs one tag for its kind")]
    [InlineData("items/garments.csv", "item/hat_egg_timer", "item/hat_egg", "a look needs its number")]
    [InlineData("items/garments.csv", "item/hat_egg_timer", "item/hat_egg", "may made-up pets wear it?")]
    [InlineData("items/garments.csv", @",Cap \w+", ",Cap Joly", "'tags' is 'Cap Joly'")]
    [InlineData("shop/clothes.csv", @",\d+,coins", ",9000,coins", "a garment of its restriction costs ")]
    [InlineData("shop/pets.csv", "item/cat_brit", "item/cat_brat", "there is no item 'item/cat_brat'")]
    [InlineData("shop/pets.csv", ",diamonds", ",store", "it has to cost coins")]
    [InlineData("shop/packs.json", @"""quantity"": \d+", "\"quantity\": -2", "'quantity' is -2, below 1")]
    [InlineData("shop/packs.json", @"""discount"": \d+", @"""discount"": 5", "with the pet's", @"\{\s+""name""")]
    [InlineData("shop/deals.csv", @",\d+,coins", ",9000,coins", "the shop sells it for ")]
    [InlineData("shop/promotions.csv", "18,", "16,", "'package/top_rainy_tuesday' opens only after level 17")]
    [InlineData("shop/extra-moves.csv", ",diamonds", ",coins", "coins never buy a win")]
    [InlineData(Streaks, @"""wins"": \d+", "\"wins\": 99", "each stage needs more wins", @"\{\s+""name""")]
    [InlineData(Streaks, @"""quantity"": \d+", "\"quantity\": 0", "'quantity' is 0, below 1")]
    [InlineData(Streaks, @"""every"": ""[^""]+"",", "\"every\": \"4 weeks\"", "", "\"themes\"")]
    [InlineData(Streaks, @"""length"": ""[^""]+", "\"length\": \"a fortnight",
        "'length' is 'a fortnight', not a number of")]
    [InlineData(Streaks, @"""length"": ""[^""]+", "\"length\": \"9 weeks",
        "a round would run into the next one", WholeFile)]
    [InlineData(Contest, @"""length"": ""[^""]+", "\"length\": \"7 days", "gifts are claimed only between", WholeFile)]
    [InlineData(Contest, "package/neck_sunday_best", "package/hat_thimble", "'package/hat_thimble' is sold")]
    [InlineData(Contest, @"""yarn"": ""\w+", "\"yarn\": \"lemon", "not everybody can have knitted", @"\{\s+""name""")]
    [InlineData(Contest, @"""colours"": ""\w+", "\"colours\": \"grey",
        "its garment alone meets none", @"\{\s+""name""")]
    [InlineData("events/collection.json", @"""nets"", ""count"": \d+", @"""nets"", ""count"": 25",
        "there is time for 35 games, which bring 11 nets, not 25")]
    [InlineData("events/collection.json", @"""boxes"", ""count"": \d+", @"""flowers"", ""count"": 25",
        "it has the same goal twice", @"\{ ""tasks""")]
    [InlineData("quests/dailies.json", @"""pillows"", ""count"": \d+", @"""pillows"", ""count"": 30",
        "there is time for 5 games, which bring 15 pillows, not 30")]
    [InlineData("quests/dailies.json", "\"pillows\"", "\"bags\"", "'bags' has no row in quests/pace.csv")]
    [InlineData("quests/seasons.json", @"""fish"", ""count"": \d+", @"""fish"", ""count"": 2000",
        "there is time for 60 games, which bring 1027 fish, not 2000")]
    [InlineData("quests/seasons.json", "look\": \"long_nap", "look\": \"short_nap",
        "there is no art 'seasons/short_nap'", @"\{ ""name"": ""quest/long_nap""")]
    [InlineData("events/seasons.json", "long_nap", "short_nap", "no table declares 'quest/short_nap'")]
    [InlineData("events/fishes.json", @"""place"": 1,", "\"place\": 5,", "the winner gets no gift", WholeFile)]
    [InlineData("events/surveys.json", @"""item"": ""[^""]+", "\"item\": \"item/booster_pin",
        "a survey pays", WholeFile)]
    [InlineData("levels/007.txt", "goal ", "gaol ", "", "(?m)^gaol")]
    [InlineData("texts/Thai/win.xml", "<phrase key=\"[^\"]+", "<phrase key=\"win/none",
        "'win/none' has no English text")]
    [InlineData("texts/Thai/win.xml", "text=\"", "text=\"\ufffd", "'win/title' has a letter that can't be read")]
    [InlineData("settings/profile/Configuration.json", "\"", "", "", "(?m)^ +[a-zA-Z]")]
    [InlineData("settings/profile/Configuration.json", "package/hat_thimble", "package/hat_thumb", "no table declares")]
    [InlineData("settings/profile/Configuration.json", @"""args"": \[""20""", @"""args"": [""12""",
        "'package/deal_hat_paper_boat' opens only after level 13", @"\{\s+""guid"": ""deal_hat_paper_boat""")]
    [InlineData("settings/profile/Configuration.json", "\"LevelGreater", "\"LevelGraeter", "'LevelGraeter' is no")]
    [InlineData("settings/profile/Configuration.json", "\"minLevel", "\"minLvl", "The JSON property 'minLvl'")]
    [InlineData("settings/profile/Configuration.json", "DailyShopC", "ShopC", "no subsystem reads 'ShopConfig'")]
    [InlineData("settings/profile/Configuration.json", "\"Params", "\"Parms", "no subsystem reads 'Parms'")]
    [InlineData("settings/profile/Configuration.json", "\"YarnFlyKoef", "\"FlyToUiKoef", "'FlyToUiKoef' stands twice")]
    [InlineData("settings/profile/Configuration.json", "\"Boolean", "\"Bolean", "'HasM3SpeedControl' has no value of")]
    [InlineData("levels/scores.csv", @"(?m)^007,\d+", "007,x", "'first' is 'x', not a whole number")]
    [InlineData("levels/scores.csv", @"(?m)^007,.*\n", "", "level 007 has no row", "level,")]
    [InlineData("settings/core/BootstrapSettings.json", "\": ", "s\": ", "")]
    [InlineData("texts/Thai/win.xml", "text=\"", "text=\"สวัสดีสวัสดีสวัสดีสวัสดีสวัสดี", "'")]
    public void The_check_names_the_file_and_line_of_a_fault(
        string file, string sound, string faulty, string fault, string? row = null)
    {
        // The configuration names items, and the game logs what it finds in their table. If this test is the first, the
        // game also reads the faulty configuration.
        AllowError("is no GUID in lower case", "The configuration cannot be read", "Cant find param with key");
        using var content = ShippedContent();
        // Only the first match is changed, so that a case breaks one place. The sound text is a
        // regular expression, so braces in it need escaping, and the faulty text is a replacement
        // pattern, in which a dollar sign has a special meaning.
        string text = ContentFiles.ReadText(file), changed = new Regex(sound).Replace(text, faulty, 1);
        content.Write(file, changed);
        int place = row == null ? Regex.Match(text, sound).Index : Regex.Match(changed, row).Index;
        int line = changed.AsSpan(0, place).Count('\n') + 1;
        // The expected fault is only the beginning of the message, and an empty one accepts any
        // message for that line. Other faults may come along: changing item/hat_egg_timer to
        // item/hat_egg brings two on the same line, and each has its own case.
        Assert.Contains(ContentCheck.FindFaults(), found => found.StartsWith($"{file}:{line}: {fault}"));
    }

    [Fact]
    public void A_package_may_be_promoted_as_soon_as_it_opens()
    {
        const string promotions = "shop/promotions.csv";
        using var content = ShippedContent();
        // The package opens after level 17, so 17 is the lowest level allowed here. The case with
        // 16 in the theory above is the other side of this limit.
        content.Write(promotions, ContentFiles.ReadText(promotions).Replace("18,", "17,"));
        Assert.Empty(ContentCheck.FindFaults());
    }

    [Fact]
    public void The_check_reads_the_lists_of_sounds_and_music()
    {
        using var content = ShippedContent();
        foreach (string list in (string[])["sounds/sounds.json", "music/playlists.json"])
        {
            // The colon after "name" is missing on the second line, so that is the line to be
            // named. The first list is still broken when the second is checked, which is why the
            // test looks for a matching fault and not for an exact list.
            content.Write(list, "[\n  { \"name\" \"pop\" },\n]");
            Assert.Contains(ContentCheck.FindFaults(), found => found.StartsWith($"{list}:2: "));
        }
    }

    [Fact]
    public void The_check_notices_what_would_never_reach_the_players()
    {
        // Besides being reported as faults, both files are also read by code that logs these
        // errors.
        ExpectError("The content's version cannot be read", "The list catalog/levels.json cannot be read");
        using var content = ShippedContent();
        content.Write(ContentBuild.VersionFile, """{ "Verson": "2026.12.26.0" }""");
        content.Write("catalog/levels.json", """
            [
              { "files": "levels/*.txt", "labels": ["levels"] },
              { "files": "levels/*.cvs", "lables": ["levels"] },
              { "files": "levels/*.txt", "labels": "levels" },
              { "files": "levels/*.txt", "labels": ["levles"] },
            ]
            """);
        string[] faults =
        [
            "contentVersion.json:1: it needs a 'Version' of four numbers",
            "catalog/levels.json:3: 'lables' is not known here", "catalog/levels.json:3: no file fits 'levels/*.cvs'",
            "catalog/levels.json:4: 'labels' is no list", "catalog/levels.json:5: the game fetches no 'levles'",
        ];
        // The whole list is compared in order, so an additional fault or another order fails the
        // test too.
        Assert.Equal(faults, ContentCheck.FindFaults());
    }

    [Fact]
    public void The_check_misses_a_place_that_players_could_not_download()
    {
        using var content = ShippedContent();
        // The pattern with an s fits tinkers_mill and lemon_terraces. Neither fern_maze nor
        // lantern_camp has that letter, so each depends on its own entry: the first lists only a
        // text file, and the second stands under the wrong world.
        content.Write("catalog/worlds.json", """
            [
              { "files": "art/map/locations/*s*.*", "labels": ["world_2"] },
              { "files": "art/map/locations/fern_maze.txt", "labels": ["world_5"] },
              { "files": "art/map/locations/lantern_camp.*", "labels": ["world_4"] },
              { "files": "art/map/locations/needle_wood.*", "labels": ["world_4", "world_5"] },
            ]
            """);
        string[] places = ["tinkers_mill", "lemon_terraces", "needle_wood"];
        var faults = ContentCheck.FindFaults();
        Assert.Contains(faults, static fault => fault.Contains("players can't download 'fern_maze'"));
        Assert.Contains(faults, static fault => fault.Contains("'lantern_camp': list its files under 'world_5'"));
        // needle_wood stands under two worlds, and the additional one is no fault.
        Assert.DoesNotContain(faults, fault => places.Any(place => fault.Contains(place)));
    }

    [Fact]
    public void A_column_that_nobody_reads_is_one_fault_and_takes_no_row_with_it()
    {
        const string boosters = "shop/boosters.csv";
        using var content = ShippedContent();
        content.Write(boosters, Regex.Replace(ContentFiles.ReadText(boosters), "(?m)^[^#].*$", "$0,more"));
        // One fault in all means that the rows are still read: if they were dropped, whatever
        // refers to these boosters could bring further faults.
        Assert.Equal([$"{boosters}:2: 'more' is not known here"], ContentCheck.FindFaults());
    }

    [Fact]
    public void The_check_notices_a_table_that_nobody_reads()
    {
        using var content = ShippedContent();
        content.Copy("quests");
        // A heading alone is enough, since the fault is about the file and not about its rows.
        content.Write("items/hats.csv", "name");
        Assert.Equal(["items/hats.csv:1: no subsystem reads this table"], ContentCheck.FindFaults());
    }

    [Fact]
    public void The_game_logs_a_faulty_row_and_takes_the_others()
    {
        ExpectError("sizes.csv:4: 'colour' is 'mauve'");
        using var content = new TemporaryContent();
        // Each line holds an edge case: a space after the comma, a comment with a single quotation
        // mark that must not open a quoted cell, a comma inside quotation marks, an unknown
        // colour, an empty line, and a colour with a capital letter.
        content.Write("sizes.csv", "colour, note\r\n# It's 5\" wide\r\ndark_blue, \"a, b\"\r\nmauve,c\r\n\r\nRed,d");
        // dark_blue and Red both find their ChipColor, so neither the underscore nor the case of
        // letters matters. The result keeps the order of the rows and leaves out mauve.
        Assert.Equal([(ChipColor.DarkBlue, "a, b"), (ChipColor.Red, "d")],
            new Tables().Read("sizes.csv", static row => (row.Choice<ChipColor>("colour"), row.Text("note"))));
    }

    [Fact]
    public void The_running_game_has_the_items_under_their_fixed_or_derived_guids()
    {
        StartGame();
        // ItemDB may not exist yet during the first steps, so it is asked for with GetOrDefault.
        // Only after this wait can it be fetched with Get and its items be looked up.
        StepUntil(static () => Core.GetOrDefault<ItemDB>() is { IsLoaded: true });
        var items = Core.Get<ItemDB>()!;

        // The GUID comes from the initial inventory, so this also proves that the item a new
        // player starts with is found in the table.
        var paw = items.GetItem(new Inventory.InventoryInitialData().pawBoosterItem)!;
        Assert.Equal(("Paw", ItemTag.BoosterItem, 26), (paw.localizedName.value, paw.itemTag, paw.RestrictionLevel));
        // Saves hold this GUID: it must never come out otherwise.
        Assert.Equal("coil_red", items.GetItem("373b4993-66c6-5d22-97c2-f1359c9d8baa")?.name);

        // All sprites are requested before any is awaited, so they load side by side.
        var sprites = items.dataList.ConvertAll(
            static asset => ItemViewSettings.GetItemViewSprite(asset.guid, EItemPartViewMode.UIView));
        // Result is read only after every handle has completed; a sprite that failed to load then
        // shows up as null.
        StepUntil(() => sprites.All(static sprite => sprite.IsCompleted), 1);
        Assert.All(sprites, static sprite => Assert.NotNull(sprite.Result));
        Assert.True(Core.Get<ItemViewDB>()!.HasViewByGUID(paw.viewGuid));
    }

    /// <summary>
    /// Copies the folders that the tests need as a whole; the caller has to dispose of the result.
    /// The shop and items folders aren't among them, yet tests write single files there and expect
    /// no fault about the other tables.
    /// </summary>
    static TemporaryContent ShippedContent()
    {
        var content = new TemporaryContent();
        content.Copy("events");
        content.Copy("rewards");
        content.Copy("quests");
        foreach (string folder in (string[])["map", "levels", "art/map/locations", "texts"]) content.Copy(folder);
        return content;
    }
}
