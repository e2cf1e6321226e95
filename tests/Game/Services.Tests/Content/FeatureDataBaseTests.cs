/*
 * Covers the databases of single features: holidays, parties, surveys, splashes and miscellaneous
 * objects. Each test fills a database with a few records, requests assets through it and checks
 * both what comes back and what Assets.Held still lists, since the databases differ in how they
 * count their holders. Create puts a component on a node of its own, and Finished steps the game
 * until a request is done.
 */
using Purlpaws.DLC;

namespace Purlpaws.Tests.Content;

public sealed class FeatureDataBaseTests : GameTest
{
    const string Coin = "ui/icon_coin", Heart = "ui/icon_heart";

    [Fact]
    public void The_two_pictures_of_a_holiday_are_held_apart()
    {
        var holidays = Create(new HolidaysDB { Holidays = [new("guid", "nap", new(Coin), new(Heart))] });
        Finished(holidays.GetPopupSpriteByNameAsync("nap", default));
        Finished(holidays.GetPopupSpriteByNameAsync("nap", default));
        Finished(holidays.GetQuestUISpriteByNameAsync("nap", default));
        // The popup picture has two holders and the quest picture one. This call frees the heart,
        // while the coin needs both UnloadPopup calls.
        holidays.UnloadQuestUI("nap");
        holidays.UnloadPopup("nap");
        Assert.Equal([Coin], Assets.Held);
        holidays.UnloadPopup("nap");
        Assert.Empty(Assets.Held);

        Assert.Same(Art.Get(Coin), Finished(holidays.GetPopupSpriteByGUIDAsync("guid", default)));
        Assert.Same(Art.Get(Heart), Finished(holidays.GetQuestUISpriteGUIDAsync("guid", default)));
        // An unknown name gives null and no fault.
        Assert.Null(Finished(holidays.GetPopupSpriteByNameAsync("picnic", default)));
    }

    [Fact]
    public void The_art_of_holidays_and_places_is_read_on_the_games_own_thread()
    {
        ExpectError("seasons/nap", "items/den");
        using var content = new TemporaryContent();
        // Torn drawings force the fallback for missing art, whose event reveals the thread on
        // which the art was read.
        content.Write("art/seasons/nap.svg", "torn");
        content.Write("art/items/den.svg", "torn");
        // The folder, the event and the thread switch are shared by the whole process, so they are
        // put back in the finally block, or later tests would run with them.
        string shipped = Art.Folder;
        Art.Folder = Path.Combine(Assets.Folder, "art");
        var threads = new List<int>();
        MissingContent.Asked += NoteThread;
        Tasks.UsesThreads = true;
        try
        {
            AssetReference?[] pictures =
                [Holidays.Build(["nap"]).Holidays[0].PopupSprite, Homes.Offer(["den"])[^1].PartyIcon];
            var loads = Array.ConvertAll(pictures, static picture => Assets.Load<Sprite>(picture!.Key).Task);
            while (!Array.TrueForAll(loads, static load => load.IsCompleted))
            {
                // Worker threads need real time, which stepping the game alone does not give them.
                Thread.Sleep(1);
                GameLoop.Step();
            }
        }
        finally
        {
            Tasks.UsesThreads = false;
            MissingContent.Asked -= NoteThread;
            Art.Folder = shipped;
        }
        // One entry per picture, both with the id of the thread that steps the game.
        Assert.Equal([Environment.CurrentManagedThreadId, Environment.CurrentManagedThreadId], threads);

        void NoteThread(string kind, string name)
        {
            // If the rule is broken, calls come from several threads at once, and the list itself
            // is not made for that.
            lock (threads) threads.Add(Environment.CurrentManagedThreadId);
        }
    }

    [Fact]
    public void A_partys_scene_fits_the_aspect_of_its_first_holder()
    {
        ExpectError("There is no party with location attic");
        Templates.Register("wide", static () => new Node("Wide"));
        Templates.Register("narrow", static () => new Node("Narrow"));
        var mill = new PartyContainer { LocationName = "mill", Locations = [new("wide"), new("narrow")] };
        var parties = Create(new PartiesDB { Parties = [mill] });

        // The iPhone takes the second scene and the iPad the first, but only when nobody holds
        // one: the second request gets "narrow" too. After two unloads the choice is made afresh
        // and gives "wide".
        Assert.Equal("narrow", Finished(parties.GetLocationAsync("mill", "iPhone", default))!.Path);
        Assert.Equal("narrow", Finished(parties.GetLocationAsync("mill", "iPad", default))!.Path);
        parties.UnloadLocation("mill");
        parties.UnloadLocation("mill");
        Assert.Equal("wide", Finished(parties.GetLocationAsync("mill", "iPad", default))!.Path);
        // The record names no event scene, which is a fault here, whereas an unknown party logs an
        // error and gives null.
        Assert.True(parties.GetLocationEventAsync("mill", "iPad", default).IsFaulted);
        Assert.Null(Finished(parties.GetPartyIconAsync("attic", default)));
    }

    [Fact]
    public void Each_picture_of_a_survey_is_held_under_its_own_record()
    {
        var surveys = Create(new SurveysDB { dataList = [new("purse", new(Coin)), new("love", new(Heart))] });
        surveys.Setup();
        // If both pictures shared one key, the second request would get the coin of the first.
        Assert.Same(Art.Get(Coin), Finished(surveys.GetSpriteResourceAsync("purse", default)));
        Assert.Same(Art.Get(Heart), Finished(surveys.GetSpriteResourceAsync("love", default)));
        Assert.Null(Finished(surveys.GetSpriteResourceAsync("tea", default)));
    }

    [Fact]
    public void A_splash_can_be_asked_for_again_after_a_failure_and_while_it_is_held()
    {
        var splashes = Create(new SplashesDB { Splashes = [new(new("ball"), "guid")] });
        // Nothing is offered under "ball" yet. The failure must not be remembered, since the same
        // GUID has to work once the asset exists.
        Assert.Null(Finished(splashes.GetSplashAsync("guid")));
        Assert.Contains(Log, static entry => entry.Text.StartsWith("Failed to load splash screen with GUID 'guid': "));

        Assets.Offer("ball", static () => new SplashHolder(null, "ballroom", default));
        var splash = Finished(splashes.GetSplashAsync("guid"));
        Assert.Equal("ballroom", splash?.splashPrefab);
        Assert.Same(splash, Finished(splashes.GetSplashAsync("guid")));
        // One unload is enough after two successful requests: repeated requests for a splash are
        // not counted, unlike those for holiday pictures.
        splashes.UnloadSplash("guid");
        Assert.Empty(Assets.Held);
    }

    [Fact]
    public void A_misc_object_comes_from_its_bundle_while_that_has_it_and_else_from_the_game()
    {
        ExpectError("Could not find prefab with name duck");
        foreach (string path in new[] { "duck", "sock", "Assets/Resources/duck.prefab" })
            Templates.Register(path, static () => new Node("Thing"));
        // The bundle's database names both objects, but the catalog gives the bundle a prefab for
        // "duck" alone. So "sock" has to come from the game's own templates.
        Assets.List(new CatalogEntry { Path = "Assets/Resources/duck.prefab", Labels = ["extra"] });
        Assets.Offer("assets/resources/db-misc", static () => new Template("delivered",
            static () => Create(new MiscDB { dataList = [Element("duck"), Element("sock")] }).Node), "extra");
        DataBaseLoader.Offer(Domain.Misc, static () => new MiscDB());

        var bus = new DLCEventBus();
        Core.Register(bus);
        var loader = Create(new MiscDBLoader());
        loader.LoadLocal();
        loader.LoadContent(new ContentDownloadInfo(new() { type = ContentType.AssetBundle }, new AssetBundle("extra")));
        Assert.Equal("Assets/Resources/duck.prefab", Helpers.GetPrefab("duck", checkInMiscDB: true)?.Path);
        Assert.Equal("sock", loader.dataBase!.GetPrefabByGuid("guid of sock")?.Path);

        bus.TriggerBeforeLoadedContentRelease(Domain.Misc, ContentLocation.Cache, ["guid of duck"]);
        // With its record gone, "duck" is not looked up among the game's templates either; this is
        // where the expected error arises.
        Assert.Null(loader.dataBase.GetPrefabByName("duck"));
        loader.Clear();
        // Clear forgets which bundle the records came from but leaves the remaining record,
        // "sock", in the database.
        Assert.Equal((1, 0), (loader.dataBase.Count, loader.assetBundleMap.Count));

        static MiscDBElement Element(string name) =>
            new() { elementGuid = $"guid of {name}", elementName = name, viewURI = name };
    }

    static T Create<T>(T component) where T : Component => new Node("Content").Add(component);

    static T Finished<T>(Task<T> task)
    {
        // The limit keeps a request that never ends from hanging the run; reading Result then
        // rethrows the failure of a faulted one.
        StepUntil(() => task.IsCompleted, 1);
        return task.Result;
    }
}
