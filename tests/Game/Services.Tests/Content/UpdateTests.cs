/*
 * Plays whole content updates through a running game: designers' files are edited in one folder,
 * built into a second one, handed out by a loopback server and fetched by the game at its next
 * start. The constructor fills the designers' folder and gives the player a level, a garment and
 * coins. A test then edits files with Replace or Change and calls Restart, handing it Publish or
 * Write as the work to do while the game is down. What follows reads the state of the new run, and
 * AssertKept compares the player's belongings with what the constructor gave.
 */
using System.Text.RegularExpressions;
using Purlpaws.DLC;
using Purlpaws.RewardsCalendar;
using Purlpaws.Tests.Services;

namespace Purlpaws.Tests.Content;

/// <summary>
/// The whole road from a designer's folder over a web server that knows nothing of the game to a player of level 45.
/// </summary>
public sealed class UpdateTests : GameTest
{
    const string Level = "levels/046.txt", Hat = "art/garments/hat_egg_timer.svg", Garments = "items/garments.csv",
        Quests = "quests/dailies.json";

    /// <summary>
    /// Write points Assets.Folder elsewhere for a moment and puts it back from here, so this must
    /// be read before the first Write.
    /// </summary>
    readonly string shipped = Assets.Folder;
    readonly string designed = Directory.CreateTempSubdirectory("designed-").FullName;
    readonly string served = Directory.CreateTempSubdirectory("served-").FullName;
    readonly LoopbackServer server;
    readonly Stage stage;

    /// <summary>
    /// Last part of the version number. Publish raises it before each use, so every published build
    /// is newer than the one before.
    /// </summary>
    int published;

    public UpdateTests()
    {
        // These folders are left out by the first part of the path, so they are missing from the
        // designers' folder and from all that is built from it.
        string[] silent = ["music", "sounds", "skeletons"];
        foreach (string path in ContentFiles.List("**").Where(path => !silent.Contains(path.Split('/')[0])))
            Change(path, File.ReadAllBytes(Path.Combine(shipped, path)));
        // The file is looked up anew at each request, so a test changes the host's answers just by
        // changing the folder. The leading slash has to go, because Path.Combine drops its first
        // part when the second one is rooted.
        server = new LoopbackServer(call => Path.Combine(served, call.Address.TrimStart('/')) is var file
            && File.Exists(file) ? new Answer(200, File.ReadAllBytes(file)) : new Answer(404, []));
        stage = StartGame();
        stage.SkipToMap();
        MapVisit.Reach(45);
        // AssertKept looks for this level, the scarf and the 1234 coins. A change to one of them
        // here needs the same change there.
        Stage.AwaitSave().importantData.lastClickedLevel = 45;
        Outfitter.Give(Outfitter.Scarf);
        Core.Get<Inventory>()!.IncCount(Core.Get<Inventory>()!.CoinsItem, 1234);
    }

    /// <summary>
    /// Level 46 is the one that levels/046.txt describes, so an edit of "moves" in that file shows
    /// up here.
    /// </summary>
    static int Moves => Core.Get<LevelDB>()!.FindLevelInfo(46)!.limit;

    public override void Dispose()
    {
        // The server reads from the served folder, so it stops before the folder is deleted.
        server.Dispose();
        base.Dispose();
        Directory.Delete(designed, recursive: true);
        Directory.Delete(served, recursive: true);
    }

    [Fact]
    public void What_designers_change_reaches_players_and_takes_nothing_from_them()
    {
        Replace(Level, @"moves \d+", "moves 41");
        // The braces in ${1}77 keep the group number apart from the digits; $177 would mean group
        // 177.
        Replace(Quests, @"(medium_birds.*""count"": )\d+", "${1}77");
        Change("art/garments/hat_new.svg", File.ReadAllBytes(Path.Combine(shipped, "art/garments/hat_egg_timer.svg")));
        // Replace trims the end of the text, so "$" matches only at its very end and the new row
        // is appended there.
        Replace(Garments, "$", "\nitem/hat_new,hat,5,10,Cap Jolly,Yellow");
        Replace("shop/clothes.csv", "$", "\npackage/hat_new,item/hat_new,123,coins");
        Replace("events/calendar.json", @"(""item/coins"", ""quantity"": )\d+", "${1}444");
        Replace("texts/English/items.xml", "</language>",
            "<phrase key=\"item/hat_new/name\" text=\"Newest Hat\" /></language>");
        Restart(Publish);
        AssertUpdated();

        ExpectError("Update catalog failed");
        // The host is gone, and then it is back as it was long ago.
        Restart(() => Directory.Delete(served, recursive: true));
        AssertUpdated();
        // Replacing the first four digits turns version 2031.01.01.1 into 2001.01.01.1. Write is
        // called instead of Publish, which would raise the version again. If the game took this
        // older build, AssertUpdated would find 11 moves and the "Oldest Hat".
        Restart(() =>
        {
            Replace(Level, @"moves \d+", "moves 11");
            Replace("texts/English/items.xml", "Newest Hat", "Oldest Hat");
            Replace(ContentBuild.VersionFile, @"\d{4}", "2001");
            Write();
        });
        AssertUpdated();
        Restart();
        AssertUpdated();

        static void AssertUpdated()
        {
            AssertKept();
            Assert.Equal((41, 77), (Moves, QuestStage.Named("medium_birds").SuccessConditions[0].targetProgress));
            Assert.Equal("Newest Hat", Dresser.Kind("hat_new").localizedName.value);
            Assert.Equal(123, Shopper.PriceOf("hat_new"));
            Assert.Equal(444,
                Core.Get<IRewardsCalendarConfigProvider>()!.Config!.calendars[0].rewards[0].reward.amount);
        }
    }

    [Fact]
    public void A_place_that_comes_without_its_plan_takes_no_world_from_players()
    {
        int levels = Core.Get<WorldDB>()!.GetTotalLevels();
        // The last place hands its party and the way up to a new one, which no list in "catalog" names.
        Replace("map/worlds.json", ".*location/grand_wardrobe.*", """$0 { "name": "location/attic", "levels": 0 },""");
        // With (?s) the dot matches line breaks too, so everything from "party" to the end of the
        // file is cut.
        Replace("art/map/locations/grand_wardrobe.txt", "(?s)party.*", "");
        Replace("art/map/locations/grand_wardrobe.svg", "</svg>", "<!-- a road elsewhere --></svg>");
        Restart(Publish);
        LoopbackServer.PlayUntil(static () => AddressableHelper.IsContentLoaded("world_5"));

        // The errors are expected from the second start, after world_5 has been loaded in the
        // first one. The world must then have its old number of levels, its party and its old
        // picture, so the change is refused as a whole.
        ExpectError("there is no art/map/locations/attic.txt", "a world's last location needs a way 'up'");
        Restart();
        Assert.Equal(levels, Core.Get<WorldDB>()!.GetTotalLevels());
        Assert.Contains("party", ContentFiles.ReadText("art/map/locations/grand_wardrobe.txt"));
        Assert.DoesNotContain("elsewhere", ContentFiles.ReadText("art/map/locations/grand_wardrobe.svg"));
    }

    /// <summary>
    /// Each row gives a file, a pattern whose first match is replaced, the replacement, and a part
    /// of the error that has to be told.
    /// </summary>
    [Theory]
    [InlineData(Quests, "\"goal\"", "\"gaol\"", "quests/dailies.json")]
    [InlineData(Quests, "\"goal\"", "\"more\": 1, \"goal\"", "The newest quests/dailies.json cannot be read")]
    [InlineData(Garments, @",\d+,", ",many,", "items/garments.csv")]
    [InlineData("shop/clothes.csv", @",\d+,", ",many,", "shop/clothes.csv")]
    [InlineData("map/worlds.json", "{", "", "map/worlds.json")]
    [InlineData("map/worlds.json", @"(fern_maze.*""levels"": )\d+", "${1}11", "map/worlds.json")]
    [InlineData(Level, "moves", "mvoes", Level)]
    [InlineData(Hat, "<svg", "<gsv", Hat)]
    [InlineData(Hat, ">", "><image href=\"file:///x\" />", Hat)]
    [InlineData("settings/profile/Configuration.json", "{", "", "The configuration cannot be read")]
    public void One_broken_file_on_the_host_takes_nothing_from_players(
        string file, string sound, string broken, string told)
    {
        // A sound update comes first. The 41 moves checked later therefore prove that the player
        // keeps the last good download and doesn't fall back to the shipped level.
        Replace(Level, @"moves \d+", "moves 41");
        Restart(Publish);
        Assert.Equal(41, Moves);
        string index = QuestStage.Named("medium_birds").payload![Quest.PayloadDailyKey];

        ExpectError(told);
        Replace(file, sound, broken);
        // The first start meets the broken build as it is published, the second one finds nothing
        // new on the host. Neither may lose anything.
        for (int start = 0; start < 2; start++)
        {
            Restart(start == 0 ? Publish : null);
            AssertKept();
            Assert.Equal(41, Moves);
            Assert.NotNull(Shopper.Sold("hat_egg_timer"));
            Assert.NotNull(Dresser.Picture("hat_egg_timer"));
            Assert.Equal(index, QuestStage.Named("medium_birds").payload![Quest.PayloadDailyKey]);
        }
        // Beyond the checked values, the level must also open from the map.
        MapVisit.PassNews();
        Tap("Tab play");
        AwaitScreen(SceneName.Game);
    }

    static void AssertKept()
    {
        Assert.Equal((45, 1234),
            (Core.Get<ProfileAssistant>()!.CurrentLevel, Core.Get<Inventory>()!.CoinsItem.quantity));
        Assert.NotNull(Core.Get<Inventory>()!.GetInventoryItemByBaseGUID(Dresser.Kind(Outfitter.Scarf).guid));
    }

    /// <summary>
    /// Runs the game anew, with the given work done while it is down, and returns once all content
    /// is ready and the map is open. The addresses are set after the restart and before the first
    /// steps, so each run asks the loopback server.
    /// </summary>
    void Restart(Action? meanwhile = null)
    {
        stage.Restart(after: TimeSpan.FromMinutes(5), meanwhile: meanwhile);
        string host = server.Address.TrimEnd('/');
        var environment = PurlpawsEnvironment.envType;
        ServerApi.DlcUrl.SetAndroid(environment, host);
        ServerApi.LocalizationUrl.SetAndroid(environment, $"{host}/texts");
        ServerApi.ConfigurationUrl.SetAndroid(environment, $"{host}/settings/profile/Configuration.json");
        ServerApi.RewardsCalendarUrl.SetAndroid(environment, $"{host}/settings/events/RewardsCalendar.json");
        // Without an address at its start, the game has asked for no texts.
        StepUntil(Core.Exists<LocalizationAssistant>);
        Core.Get<LocalizationAssistant>()!.LearnLanguage("English");
        LoopbackServer.PlayUntil(static () => Core.GetOrDefault<Resolver>() is { AllContentReady: true });
        AwaitScreen(SceneName.Map);
    }

    /// <summary>
    /// Changes only the first match and drops white space at the end of the file. The file must
    /// already be in the designers' folder, and a pattern without a match leaves the text as it
    /// was, with no error.
    /// </summary>
    void Replace(string path, string sound, string changed) => Change(path, System.Text.Encoding.UTF8.GetBytes(
        new Regex(sound).Replace(File.ReadAllText(Path.Combine(designed, path)).TrimEnd(), changed, 1)));

    void Change(string path, byte[] content)
    {
        string file = Path.Combine(designed, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, content);
    }

    void Publish()
    {
        // The first call writes 2031.01.01.1, the second 2031.01.01.2.
        Replace(ContentBuild.VersionFile, @"\d{4}[\d.]+", $"2031.01.01.{++published}");
        Write();
    }

    /// <summary>
    /// Builds the host's folder from the designers' files without touching the version.
    /// Assets.Folder is shared with the game, so it points to the designers' folder only during the
    /// build. Any result but null fails the test.
    /// </summary>
    void Write()
    {
        Assets.Folder = designed;
        Assert.Null(new HostFolder(served).Write(UnbiasedTime.PresumedServerTime.Date, static _ => { }));
        Assets.Folder = shipped;
    }
}
