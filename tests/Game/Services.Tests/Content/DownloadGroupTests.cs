/*
 * Checks how bundles are fetched: how many travel at once, when a stalled one fails its group, how
 * sizes are counted and which loads may start a download. The constructor publishes the bundles
 * and brings in the host's catalog, so a test begins with bundles that are known but not yet
 * cached. Prepared returns a group with its entries worked out, and Download then gives a task
 * that the tests carry to its end with PlayUntil.
 */
using Purlpaws.DLC;
using Purlpaws.Tests.Services;

namespace Purlpaws.Tests.Content;

/// <summary>Groups and loads against a host whose catalog has five bundles that the game lacks.</summary>
public class DownloadGroupTests : HostedContentTest
{
    static readonly string[] labels = ["a", "b", "c", "d", "e"];

    public DownloadGroupTests()
    {
        PublishBundles(labels);
        UseHost();
        new ContentSetup().RegisterTemplates();
        // Set before Initialize, whose address holds a placeholder where the host belongs.
        Resolver.SetInternalIdTransform();
        Assets.Initialize("*REMOTE_CATALOG_PATH*/catalog_1.json").Forget();
        var update = Assets.UpdateCatalogs(["MainCatalog"]);
        PlayUntil(() => update.IsDone);
    }

    [Fact]
    public void Three_bundles_travel_at_once_and_one_that_stands_still_for_30_seconds_fails_the_group()
    {
        Server.Mishaps = static _ => Mishap.Stall;
        var group = Prepared(labels);
        double start = Time.Real;
        var download = group.Download(default);
        PlayUntil(() => download.IsCompleted);
        Assert.InRange(Time.Real - start, 30, 30.2);
        // "d" and "e" were still queued: the first failure ends the group instead of passing the
        // free place on, which would have taken about 60 seconds.
        Assert.Equal(["a", "b", "c"], Fetched.Order());
        Assert.Equal("Failed to download group. Failed for location a", download.Exception!.InnerException!.Message);

        Server.Mishaps = static _ => Mishap.None;
        // A failed group can be started again as it is, without being prepared anew.
        download = group.Download(default);
        PlayUntil(() => download.IsCompleted);
        Assert.Equal((true, 1f), (group.DownloadComplete, group.GetLoadingProgressPercent()));
        Assert.True(AddressableHelper.IsContentLoaded(labels));
    }

    [Fact]
    public void A_bundle_counts_once_however_often_it_is_named_or_prepared_and_an_unknown_key_hides_nothing()
    {
        long size = AddressableHelper.GetDownloadSize("a");
        Assert.True(size > 0);
        // The label "a" and the path "new/a.txt" lead to the same bundle, and "gone" adds nothing.
        Assert.Equal(size, AddressableHelper.GetDownloadSize(["gone", "a", "new/a.txt"]));

        var group = Prepared("gone", "a", "new/a.txt");
        // Prepared has run this once already. The second run reports the unknown key again, hence
        // two log lines, but must not double the size.
        group.PrepareDownloadEntries();
        Assert.Equal((0, size), group.GetLoadingProgress());
        Assert.Equal(2, Told("Unable to find ResourceLocation for key gone"));
        Assert.Equal("Name:test Progress:0.00/0.00Mb (0.00)", group.Dump());
    }

    [Fact]
    public void A_registered_load_waits_for_somebody_elses_download_and_a_plain_one_fetches_by_itself()
    {
        var registered = new List<string>();
        // The callback makes this a registered load, which leaves the fetching to others.
        var waiting = AddressableHelper.GetResourceAsync<string>(new("new/a.txt"), default, registered.Add);
        Play(5);
        Assert.Empty(Fetched);

        var plain = AddressableHelper.GetResourceAsync<string>(new("new/a.txt"));
        PlayUntil(() => waiting.IsCompleted && plain.IsCompleted);
        Assert.Equal(["new a"], registered);
        // One fetch serves both loads.
        Assert.Equal(["a"], Fetched);
    }

    [Fact]
    public void A_load_inside_the_call_takes_what_is_cached_and_never_downloads()
    {
        ExpectError("the bundle failed");
        var error = Assert.Throws<InvalidOperationException>(static () => AddressableHelper.LoadSync<string>("a"));
        Assert.StartsWith("Sync LoadAsset has null result a Exception: ", error.Message);
        // Loading inside the call has to be switched off again even when the load throws.
        Assert.False(AddressableHelper.SyncLoadingEnabled);
        Assert.Empty(Fetched);

        var download = Prepared("a").Download(default);
        PlayUntil(() => download.IsCompleted);
        Assert.Equal("new a", AddressableHelper.LoadSync<string>("a"));
        // The type asked for decides the shape: the same key gives one text or a list, and a
        // folder gives an array of its sprites.
        Assert.Equal(["new a"], AddressableHelper.LoadSync<List<string>>("a"));
        Assert.Contains(Art.Get("board/chips/red"), AddressableHelper.LoadSync<Sprite[]>("board/chips"));
    }

    static DownloadGroup Prepared(params string[] keys)
    {
        var group = new DownloadGroup(keys, "test", ResolverConstants.DEFAULT_DOWNLOAD_TIMEOUT_SEC);
        group.PrepareDownloadEntries();
        return group;
    }
}
