/*
 * Checks the game's content tables from three sides. ContentCheck must find nothing in them as
 * shipped, and must name file and line once a fault is written into a temporary copy. Tables must
 * skip a bad row and keep its neighbours. Lastly, the running game must offer the loaded items,
 * with their sprites, under GUIDs that stay the same.
 */
namespace Purlpaws.Tests.Content;

public sealed class TableTests : GameTest
{
    const string Coils = "items/coils.csv", Streaks = "events/streaks.json", Contest = "events/contest.json";

    [Fact]
    public void The_shipped_tables_are_sound()
    {
        var faults = ContentCheck.FindFaults();
        // The faults are joined into the message, so a failing run shows the whole list at once.
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Each row names a file, a piece of its text, the faulty text that replaces it, and how the
    /// complaint begins after the file name. The first row thus expects "items/coils.csv:4: there
    /// is no art 'items/coil_gren'". Where only a line number is given, as in "6: ", the wording is
    /// left open.
    /// </summary>
    [Theory]
    [InlineData(Coils, "items/coil_green", "items/coil_gren", "4: there is no art 'items/coil_gren'")]
    [InlineData(Coils, "coil_lemon", "coil_lime", "9: there is no English text 'item/coil_lime/name'")]
    [InlineData(Coils, "item/coil_blue", "item/coins", "5: 'name' is 'item/coins', which items/currencies.csv:2 has")]
    [InlineData(Coils, "item/coil_blue", "Blue coil", "5: 'name' is 'Blue coil', not a name like item/")]
    [InlineData(Coils, "red,5,", "red,five,", "6: 'restriction' is 'five', not a whole number")]
    [InlineData(Coils, "red,5,", "red,", "6: 2 cells stand under 3 columns")]
    [InlineData(Coils, "red,5,", "red,\"5,", "6: ")]
    [InlineData(Coils, "red,5,", "red,5,\"", "6: ")]
    [InlineData("items/boosters.csv", "name,restriction", "name,restricton", "3: 'restricton' is not known here")]
    [InlineData("items/boosters.csv", "item/booster_paw", "item/booster_claw", "5: the game knows these by GUID")]
    [InlineData("items/fixed-guids.csv", "5936bacc", "5936BACC", "5: '5936BACC")]
    [InlineData(Coils, "red,5,", "red,4,", "6: the game opens this colour after level 5")]
    [InlineData("items/knitted.csv", "6 5 4", "6 7 4", "8: nobody may get stuck")]
    [InlineData("items/knitted.csv", "Scarf Cool", "Scarf Tie Cool", "10: it needs one tag for its kind")]
    [InlineData("items/garments.csv", "Cap Jolly", "Cap Joly", "3: 'tags' is 'Cap Joly'")]
    [InlineData("shop/clothes.csv", ",100,", ",900,", "3: a garment of its restriction costs 100 to 300")]
    [InlineData("shop/pets.csv", "item/cat_brit", "item/cat_brat", "3: there is no item 'item/cat_brat'")]
    [InlineData("shop/pets.csv", "80,diamonds", "80,store", "10: it has to cost coins")]
    [InlineData("shop/packs.json", "\"quantity\": 2", "\"quantity\": -2", "17: 'quantity' is -2, below 1")]
    [InlineData("shop/extra-moves.csv", "9,diamonds", "9,coins", "4: coins never buy a win")]
    [InlineData(Streaks, "\"wins\": 6", "\"wins\": 2", "8: each stage needs more wins")]
    [InlineData(Streaks, "\"quantity\": 2", "\"quantity\": 0", "12: 'quantity' is 0, below 1")]
    [InlineData(Streaks, "\"4 weeks\",", "\"4 weeks\"", "7: ")]
    [InlineData(Streaks, "2 weeks", "a fortnight", "5: 'length' is 'a fortnight', not a number of")]
    [InlineData(Streaks, "2 weeks", "5 weeks", "2: a round would run into the next one")]
    [InlineData(Contest, "4 days", "7 days", "2: gifts are claimed only between two weeks")]
    [InlineData(Contest, "\"yarn\": \"red\"", "\"yarn\": \"lemon\"", "29: not everybody can have knitted its garment by")]
    [InlineData(Contest, "\"colours\": \"red\"", "\"colours\": \"grey\"", "29: its garment alone meets none")]
    [InlineData("events/seasons.json", "long_nap", "short_nap", "9: no table declares 'quest/short_nap'")]
    [InlineData("events/fishes.json", "\"place\": 1,", "\"place\": 5,", "2: the winner gets no gift")]
    [InlineData("events/surveys.json", "item/coins", "item/booster_pin", "2: a survey pays coins or diamonds")]
    public void The_check_names_the_file_and_line_of_a_fault(string file, string sound, string faulty, string fault)
    {
        using var content = ShippedTables();
        // Replace changes each occurrence and is silent when there is none. If a shipped table is
        // edited so that the sound text disappears, no fault is planted and the row fails.
        content.Write(file, ContentFiles.ReadText(file).Replace(sound, faulty));
        // One fault may lead to others, so it is enough that the expected one is among them.
        Assert.Contains(ContentCheck.FindFaults(), found => found.StartsWith($"{file}:{fault}"));
    }

    [Fact]
    public void The_check_notices_a_table_that_nobody_reads()
    {
        using var content = ShippedTables();
        content.Copy("quests");
        content.Write("items/hats.csv", "name");
        // The whole list is compared, so the copied tables must themselves be free of faults.
        Assert.Equal(["items/hats.csv:1: no subsystem reads this table"], ContentCheck.FindFaults());
    }

    [Fact]
    public void The_game_logs_a_faulty_row_and_takes_the_others()
    {
        ExpectError("sizes.csv:4: 'colour' is 'mauve'");
        using var content = new TemporaryContent();
        // The lone quote in the comment must not open a quoted cell, and the comma within "a, b"
        // must not end one. The space before a cell is dropped, dark_blue matches DarkBlue, and
        // the empty line yields no row.
        content.Write("sizes.csv", "colour, note\r\n# It's 5\" wide\r\ndark_blue, \"a, b\"\r\nmauve,c\r\n\r\nRed,d");
        Assert.Equal([(ChipColor.DarkBlue, "a, b"), (ChipColor.Red, "d")],
            new Tables().Read("sizes.csv", static row => (row.Choice<ChipColor>("colour"), row.Text("note"))));
    }

    [Fact]
    public void The_running_game_has_the_items_under_their_fixed_or_derived_guids()
    {
        StartGame();
        StepUntil(static () => Core.GetOrDefault<ItemDB>() is { IsLoaded: true });
        var items = Core.Get<ItemDB>()!;

        // The GUID comes from the starting inventory, so this also shows that new players are
        // given an item that exists.
        var paw = items.GetItem(new Inventory.InventoryInitialData().pawBoosterItem)!;
        Assert.Equal(("Paw", ItemTag.BoosterItem, 26), (paw.localizedName.value, paw.itemTag, paw.RestrictionLevel));
        // Saves hold this GUID: it must never come out otherwise.
        Assert.Equal("coil_red", items.GetItem("373b4993-66c6-5d22-97c2-f1359c9d8baa")?.name);

        // The loads are all started first and then stepped together, so the limit of one second
        // covers the whole set. Results are read only after each has completed.
        var sprites = items.dataList.ConvertAll(
            static asset => ItemViewSettings.GetItemViewSprite(asset.guid, EItemPartViewMode.UIView));
        StepUntil(() => sprites.All(static sprite => sprite.IsCompleted), 1);
        Assert.All(sprites, static sprite => Assert.NotNull(sprite.Result));
        Assert.True(Core.Get<ItemViewDB>()!.HasViewByGUID(paw.viewGuid));
    }

    /// <summary>
    /// The caller owns the copy and has to dispose it, as the tests do with using.
    /// </summary>
    static TemporaryContent ShippedTables()
    {
        var content = new TemporaryContent();
        content.Copy("events");
        content.Copy("rewards");
        content.Copy("quests");
        foreach (string folder in (string[])["map", "levels", "art/map/locations"]) content.Copy(folder);
        content.Copy("texts/English");
        foreach (string folder in (string[])["map", "levels", "art/map/locations"]) content.Copy(folder);
        return content;
    }
}
