/*
 * Checks the record of cached content, the release of loaded bundles and the arithmetic of map
 * versions. Start adds a ContentCache to a node and waits until it is ready; destroying that node
 * and calling Start again stands for a new run of the game, which has only the files on disk to go
 * by.
 */
namespace Purlpaws.Tests.Content;

public class ContentMapTests : GameTest
{
    /// <summary>
    /// An entry survives the restart only if its file is there: one file is deleted, and the bundle
    /// was never stored, so only the first address is left.
    /// </summary>
    [Fact]
    public void The_cached_map_outlives_a_start_and_loses_what_is_no_longer_cached()
    {
        var cache = Start();
        foreach (string url in new[] { "http://h/kept", "http://h/lost" })
        {
            FileCache.Store(url, "Käse");
            cache.AddToCacheInfo(Entry(url, ContentType.JSON), "7");
        }
        cache.AddToCacheInfo(Entry("http://h/never.bundle", ContentType.AssetBundle), "7");
        Assert.Contains("""{"Items":{"version":"7","content":[{"domain":"Items","url":"http://h/kept",""",
            File.ReadAllText(Folders.Data + "/contentCache.json"));
        File.Delete(FileCache.GetFilePath(Helpers.sha256_hash("http://h/lost")));

        cache.Node.DestroyNow();
        cache = Start();
        Assert.Equal("http://h/kept", Assert.Single(cache.cacheInfo[Domain.Items].content).url);
        Assert.Equal(("Käse", false), (FileCache.Retrieve("http://h/kept"), FileCache.Contains("http://h/lost")));
    }

    /// <summary>
    /// The new entry has another address but holds the same hat in the same domain. That is enough
    /// to announce the hat, unload the old bundle and drop its record.
    /// </summary>
    [Fact]
    public void Content_that_is_replaced_is_announced_and_forgotten()
    {
        var bus = new DLCEventBus();
        Core.Register(bus);
        var released = new List<string>();
        bus.onBeforeLoadedContentRelease += (_, _, guids) => released.AddRange(guids);
        var cache = Start();
        var (old, bundle) = (Entry("http://h/1", ContentType.AssetBundle), new AssetBundle("hats"));
        cache.AddToCacheInfo(old, "1");
        cache.RememberLoadedContent(old, bundle);

        cache.ForgetLoadedContent(Entry("http://h/2", ContentType.AssetBundle));
        Assert.Equal(["hat"], released);
        Assert.True(bundle.IsUnloaded);
        Assert.False(cache.cacheInfo[Domain.Items].Contains("hat"));
    }

    /// <summary>
    /// On the same day the build number 12 is kept; a later day sets it to 0. Text with a bad or
    /// missing part gives way to the fallback, hence the 99. Month and day are padded to two
    /// digits, the build is not.
    /// </summary>
    [Theory]
    [InlineData("2024.5.7.12", 7, "2024.05.07.12")]
    [InlineData("2024.5.7.12", 8, "2024.05.08.0")]
    [InlineData("2024.5.x.12", 7, "2024.05.07.99")]
    [InlineData("2024.5.7", 7, "2024.05.07.99")]
    public void A_version_counts_its_builds_by_the_day(string text, int day, string written) => Assert.Equal(written,
        ContentMapVersion.Parse(text, new ContentMapVersion("2024,5,7,99")).SetDate(new(2024, 5, day)).ToString());

    static ContentMapEntry Entry(string url, ContentType type) =>
        new() { domain = Domain.Items, url = url, type = type, content = ["hat"] };

    static ContentCache Start()
    {
        var cache = new Node("Cache").Add(new ContentCache());
        StepUntil(() => cache.isCacheReady);
        return cache;
    }
}
