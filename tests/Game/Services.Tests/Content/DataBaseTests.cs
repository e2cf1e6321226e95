/*
 * Exercises the databases of content records and their loaders: merging by GUID, baking from
 * several JSON sources, handing over built-in databases, taking in a bundle's records and counting
 * references to assets. A test hangs a database or loader on a fresh node, lets game time run
 * where work is pending, and then reads the record list, Core or Assets.Held. The release test
 * announces departing content through the bus that the constructor registers. The nested Yarn
 * types supply a minimal record, and TemplateOf wraps a database so that a loader can instantiate
 * it.
 */
using Purlpaws.DLC;

namespace Purlpaws.Tests.Content;

public class DataBaseTests : GameTest
{
    /// <summary>
    /// xUnit builds a new instance of the class for every test, so no test sees the listeners of
    /// another.
    /// </summary>
    readonly DLCEventBus bus = new();

    public DataBaseTests() => Core.Register(bus);

    [Fact]
    public void A_later_record_replaces_an_earlier_one_in_its_place_and_one_without_a_GUID_gets_one()
    {
        var yarns = new Node("db").Add(new YarnDB());
        // The second "a" overwrites slot 0 and the blank record is appended, so the lengths run 3,
        // 2, 4 and not 1, 2, 3, 4.
        yarns.Load([new("a", 1), new("b", 2), new("a", 3), new("", 4)]);
        Assert.Equal([3, 2, 4], Lengths(yarns));
        Assert.True(Guid.TryParse(yarns.dataList[2].guid, out _));

        // An unknown GUID such as "nothing" is passed over without an error.
        yarns.RemoveGuidsFromDataAndDataList(["b", "nothing"]);
        Assert.Equal([3, 4], Lengths(yarns));
        yarns.Clear();
        // An emptied database still counts as loaded: zero records and "not loaded" are different
        // states.
        Assert.Equal((0, true), (yarns.Count, yarns.IsLoaded));
    }

    [Fact]
    public void A_bake_prefers_handed_texts_to_single_files_and_those_to_lists_and_passes_over_a_broken_text()
    {
        ExpectError("Could not parse json with following error.");
        using var content = new TemporaryContent();
        // The sources overlap on purpose: "a" is in the list alone, "b" also in the single file,
        // "c" also in the handed text. The lengths 1, 2 and 3 thus name the source that won.
        content.Write("many.json", """[{ "guid": "a", "length": 1 }, { "guid": "b", "length": 1 }, { "guid": "c" }]""");
        content.Write("one.json", """{ "guid": "b", "length": 2 }""");
        var loader = new Node("loader").Add(new YarnLoader(Domain.Stats)
        {
            contentType = ContentType.JSON,
            template = TemplateOf(static () =>
                new YarnDB { multipleDataFiles = ["many.json"], singleDataFiles = ["one.json"] }),
        });
        loader.LoadLocal();
        Assert.Equal("yarn_instanced", loader.dataBase!.Node.Name);

        var json = new ContentMapEntry { type = ContentType.JSON };
        // The first text is torn and causes the expected error; the second must still be baked.
        // Records of the stronger source also stand first, which gives c, b, a.
        loader.LoadContent([new(json, "[{"), new(json, """[{ "guid": "c", "length": 3 }]""")]);
        Assert.Equal([3, 2, 1], Lengths(loader.dataBase));
    }

    [Theory]
    [InlineData(Domain.Stats, true)]
    [InlineData(Domain.Store, false)]
    public void A_built_in_database_comes_at_once_another_later_and_both_give_all_back(Domain domain, bool atOnce)
    {
        // Numbers the reads, so that the length of a record tells which read it stems from.
        int reads = 0;
        DataBaseLoader.Offer(domain, "yarn", () => new Yarn("a", ++reads),
            static yarn => new YarnDB { dataList = [yarn] });
        var loader = new Node("loader").Add(new YarnLoader(domain));
        Assert.Same(loader, DataBaseLoader.GetLoader(domain));
        // The Stats database is there within the call; for Store the call gives null and the
        // database arrives during the half second played next.
        Assert.Equal(atOnce, loader.GetOrLoadDataBase() != null);
        Play(0.5);
        Assert.Same(loader.dataBase, Core.Get<YarnDB>());

        // The resolver's own load comes on top of that one.
        loader.LoadLocalAsync(default).Forget();
        Play(0.5);
        Assert.True(loader.IsDataBaseLoaded());
        // The repeated load must leave a single database node, the one already in use.
        Assert.Same(loader.dataBase, Assert.Single(Nodes.All<YarnDB>()));

        loader.Reset();
        Play(0.5);
        // Length 2 means that the record now in force comes from the second read, not from a kept
        // copy of the first.
        Assert.Equal([2], Lengths(Core.Get<YarnDB>()!));
        loader.UnregisterAndDestroy();
        Assert.False(Core.Exists<YarnDB>());
        Assert.Empty(Assets.Held);
    }

    [Fact]
    public void Records_of_a_bundle_join_the_database_and_leave_it_when_their_content_is_released()
    {
        var loader = new Node("loader")
            .Add(new LocationDBLoader { template = TemplateOf(static () => Locations("home")) });
        loader.LoadLocal();
        // The last argument is the label that ties this template to the AssetBundle of the same
        // name below.
        Assets.Offer("Assets/Resources/db-locations-more",
            () => TemplateOf(static () => Locations("home", "mill")), "more");
        var bundle = new AssetBundle("more");
        loader.LoadContent(new ContentDownloadInfo(new ContentMapEntry { type = ContentType.AssetBundle }, bundle));
        Assert.Equal(["home", "mill"], loader.getItemsMap().Keys);
        Assert.Same(bundle, loader.assetBundleMap["mill"]);

        // This names "home" but for another domain, so the location loader must ignore it; the
        // next line is the one that counts.
        bus.TriggerBeforeLoadedContentRelease(Domain.Items, ContentLocation.Cache, ["home"]);
        bus.TriggerBeforeLoadedContentRelease(Domain.Locations, ContentLocation.Cache, ["mill"]);
        Assert.Equal(["home"], loader.getItemsMap().Keys);
        Assert.Equal(["home"], loader.assetBundleMap.Keys);

        static LocationDB Locations(params string[] guids) =>
            new() { dataList = [.. guids.Select(static guid => new MapLocationRef { locationGUID = guid })] };
    }

    [Fact]
    public void An_asset_is_held_until_its_last_reference_is_given_back_even_if_two_loaded_it()
    {
        var yarns = new Node("db").Add(new YarnDB());
        var red = new AssetReference("board/chips/red");
        // Both requests start before either is done, so they meet in the same load and still count
        // as two holders.
        Task[] gets = [yarns.GetAssetAsync<Sprite>(red, "red"), yarns.GetAssetAsync<Sprite>(red, "red")];
        StepUntil(() => gets.All(static get => get.IsCompletedSuccessfully));
        Assert.False(yarns.TryGetComponent("red", out Canvas? _));
        Assert.True(yarns.TryGetObject("red", out Sprite? _));

        // Three references are out by now, one for each get and one from the tries above, so the
        // asset has to outlive two unloads.
        yarns.UnloadAsset("red");
        yarns.UnloadAsset("red");
        Assert.Single(Assets.Held);
        yarns.UnloadAsset("red");
        Assert.Empty(Assets.Held);
    }

    [Fact]
    public void One_caller_who_gives_up_takes_nothing_from_another_who_waits_for_the_same_asset()
    {
        var yarns = new Node("db").Add(new YarnDB());
        var view = new AssetReference("view");
        using var leaving = new CancellationTokenSource();
        var first = yarns.GetComponentAsync<Canvas>(view, "hat", leaving.Token);
        var second = yarns.GetComponentAsync<Canvas>(view, "hat", default);
        // Nothing is registered as "view" yet. Attempts fall at about 0 and 5 seconds, so two log
        // lines mean that both callers share one retry loop; separate loops would log four.
        Play(6);
        Assert.Equal(2, Log.Count(static entry => entry.Text == "Couldn't load \"view\". Retry after 5 seconds."));

        Templates.Register("view", static () => new Node("view").Add(new Canvas()).Node);
        leaving.Cancel();
        // One second is shorter than what is left of the retry pause, so the remaining caller must
        // not have to sit it out.
        StepUntil(() => second.IsCompletedSuccessfully, seconds: 1);
        Assert.True(first.IsCanceled);
        Assert.Equal(["view"], Assets.Held);
        // Destroying the node gives back what its database holds, with no UnloadAsset call.
        yarns.Node.DestroyNow();
        Assert.Empty(Assets.Held);
    }

    [Fact]
    public void An_items_view_is_found_through_its_record()
    {
        ExpectError("request is null");
        Templates.Register("views/hat", static () => new Node("hat").Add(new Canvas()).Node);
        // The lookup goes from the item's viewGuid to the record with that itemViewGuid, and from
        // its viewURI to the template. "sock" has no record and ends in the error callback.
        var hat = new ItemViewRef { itemViewGuid = "hat", viewURI = "views/hat" };
        var host = new Node("loaders")
            .Add(new ItemViewDBLoader { template = TemplateOf(() => new ItemViewDB { dataList = [hat] }) });
        host.Node.Add(new MiscDBLoader());
        host.LoadLocal();

        var answers = new List<string>();
        foreach (string guid in new[] { "hat", "sock" })
        {
            host.StartRoutine(ResourcesRequestsService.LoadResourceAsync<Canvas>(new Item { viewGuid = guid },
                view => answers.Add(view.Node.Name), error => answers.Add(error.Message)));
            Play(0.5);
        }
        Assert.Equal(["hat", "Can't create request for resource"], answers);
    }

    /// <summary>
    /// Every run of the builder makes a new node and calls build again, so instances do not share a
    /// database component.
    /// </summary>
    static Template TemplateOf(Func<DataBase> build) => new("yarn", () => new Node("yarn").Add(build()).Node);

    static IEnumerable<int> Lengths(YarnDB yarns) => yarns.dataList.Select(static yarn => yarn.length);

    sealed class Yarn(string guid, int length) : IDBItem
    {
        /// <summary>
        /// Needs a setter because the database writes a new GUID into a record that comes without
        /// one.
        /// </summary>
        public string guid { get; set; } = guid;
        public int length { get; set; } = length;
    }

    sealed class YarnDB : AddressableDataBase<Yarn>;

    sealed class YarnLoader(Domain domain) : DataBaseLoader<YarnDB, Yarn>(domain);
}
