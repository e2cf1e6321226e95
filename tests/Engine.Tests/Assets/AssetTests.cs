/*
 * Checks how assets are found, loaded, shared and released, against a small catalog that the
 * constructor writes into the data folder before each test. Assets.Folder is static, so a field
 * keeps its earlier value and Dispose puts it back. Asynchronous loads are finished by stepping
 * the game loop: a test starts a load, steps, and then looks at the handle or the task. The last
 * test needs no catalog and unpacks a bundle that it builds in memory.
 */
using System.IO.Compression;
using System.Text.Json;

namespace Purlpaws.Tests;

public class AssetTests : EngineTest
{
    readonly string before = Assets.Folder;

    public AssetTests()
    {
        Assets.Folder = Folders.Data;
        // The list holds a comment and a trailing comma, which strict JSON forbids, so the
        // catalog's reader has to accept both.
        Write("catalog/cats.json", """
            [
              { "path": "cats/tom", "guid": "9f0c", "labels": ["cats"] }, // Two cats, one fish.
              { "path": "cats/kit", "address": "kitten", "labels": ["cats"] },
              { "path": "fish.txt", "labels": ["cats"] },
            ]
            """);
        Write("cats/tom.json", "{ \"age\": 3 }");
        // Cut off after the colon: the catalog finds this asset, but parsing it fails, which the
        // test of failed loads relies on.
        Write("cats/kit.json", "{ \"age\": ");
        Write("fish.txt", "blub");
    }

    public override void Dispose()
    {
        Assets.Folder = before;
        base.Dispose();
    }

    static void Write(string path, string text) => SafeFile.Write(Path.Combine(Folders.Data, path), text);

    [Fact]
    public async Task Assets_are_found_by_path_and_type_and_a_missing_one_gives_nothing_without_a_message()
    {
        Templates.Register("screens/map", () => new Node("map"));
        Assert.Equal("blub", Assets.Get<string>("fish.txt"));
        Assert.Equal("map", Assets.Get<Template>("screens/map")!.Create().Name);
        Assert.Null(Assets.Get<SoundClip>("fish"));
        Assert.Null(Assets.Get<Sprite>("fish"));
        Assert.Null(Assets.Get<SkeletonData>("fish"));

        var later = Assets.GetAsync<JsonDocument>("cats/tom");
        Assert.False(later.IsCompleted);
        GameLoop.Step(2);
        // Both ways of asking must lead to one shared object, not to two equal ones.
        Assert.Same(Assets.Get<JsonDocument>("cats/tom"), await later);
        Assert.Empty(Log);
    }

    [Theory]
    [InlineData("cats/tom", "cats/tom")]
    [InlineData("9f0c", "cats/tom")]
    [InlineData("cats", "cats/tom,kitten")]
    [InlineData("kitten", "kitten")]
    [InlineData("cats/kit", "cats/kit")]
    [InlineData("dog", "")]
    public void Addresses_GUIDs_labels_and_paths_lead_to_assets_of_the_type_asked_for(string key, string found)
    {
        var locations = Assets.Locate(key, typeof(JsonDocument));
        // The label "cats" is on three entries, but fish.txt is no JsonDocument and drops out. The
        // second cat is listed by its address, "kitten", unless it was asked for by its path.
        Assert.Equal(found, string.Join(',', locations));
        Assert.All(locations, location => Assert.Null(location.Dependencies.Single().BytesToFetch));
    }

    [Fact]
    public void An_asset_goes_with_the_last_of_its_loads()
    {
        // A GUID and a path that mean the same asset, so it is loaded twice and has to be released
        // twice.
        var (first, second) = (Assets.Load<JsonDocument>("9f0c"), Assets.Load<JsonDocument>("cats/tom"));
        Assert.False(first.IsDone);
        GameLoop.Step(10);
        Assert.Equal((AssetStatus.Succeeded, 1f), (first.Status, first.Fraction));
        var asset = first.Result!;
        Assert.Same(asset, second.Result);

        first.Release();
        // Releasing a handle again must not count, or it would use up the load that the second
        // handle still holds.
        first.Release();
        Assert.False(first.IsValid);
        Assert.Null(first.Result);
        Assert.Same(asset, second.Result);

        // Release by object gives back the one load that is left and so ends the second handle.
        // The further call below finds none and must not throw.
        Assets.Release(asset);
        Assert.False(second.IsValid);
        Assets.Release(asset);
    }

    [Theory]
    [InlineData("dog")]
    [InlineData("kitten")]
    public async Task A_failed_load_tells_why_and_its_task_gives_nothing(string key)
    {
        // "dog" is in no catalog, while "kitten" is there with broken JSON. Both end as Failed
        // with an error, and the task yields null instead of throwing.
        var handle = Assets.Load<JsonDocument>(key);
        GameLoop.Step(10);
        Assert.Equal(AssetStatus.Failed, handle.Status);
        Assert.NotNull(handle.Error);
        Assert.Null(await handle.Task);
        Assert.True(handle.IsValid);
    }

    [Fact]
    public void A_file_of_a_bundle_takes_no_more_of_the_disk_than_it_declares()
    {
        var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
        using (var file = archive.CreateEntry("fish.txt", CompressionLevel.NoCompression).Open())
            file.Write(new byte[1_000_000]);
        byte[] bytes = packed.ToArray();
        // The uncompressed length stands 24 bytes into an entry's record in the central directory,
        // which begins with PK 1 2. Clearing its four bytes makes the archive declare 0 bytes for
        // a file of 1,000,000.
        const int lengthInDirectory = 24;
        bytes.AsSpan(bytes.AsSpan().LastIndexOf("PK\u0001\u0002"u8) + lengthInDirectory, sizeof(int)).Clear();

        string folder = Path.Combine(Folders.Data, "bundle");
        Assert.Throws<InvalidDataException>(() => BundleFile.Unpack(bytes, "of other files", folder, room: 1000));
        // The declared 0 would fit into the room of 1000, so the data itself has to be stopped.
        // Length throws for a missing file: the file must exist and be empty.
        Assert.Equal(0, new FileInfo(Path.Combine(folder, "fish.txt")).Length);
    }
}
