using Purlpaws.DLC;
using Purlpaws.Tests.Services;

namespace Purlpaws.Tests.Content;

/// <summary>
/// A content host behind a loopback listener. It begins with the game's own content; a test makes it newer.
/// </summary>
public abstract class HostedContentTest : GameTest
{
    readonly string hosted = Directory.CreateTempSubdirectory("host-").FullName;

    readonly string shipped = Assets.Folder;

    int published;

    protected HostedContentTest()
    {
        var shipped = Assets.Catalogs[0];
        var bundled = shipped.Keys.SelectMany(key => shipped.Locate(key)!).Select(static asset => asset.InternalId);
        foreach (string path in ContentFiles.List("catalog/*.json").Union(bundled.Where(ContentFiles.Exists)))
            File.Copy(ContentFiles.Locate(path), OnHost(path));
        Server = new LoopbackServer(Serve);
    }

    protected LoopbackServer Server { get; }

    protected static Resolver Resolver => Core.Get<Resolver>()!;

    /// <summary>
    /// The names of the bundles that were asked for, in order, but for that of the version: it is always new.
    /// </summary>
    protected List<string> Fetched =>
    [
        .. Server.Calls.Where(static call => call.Address.EndsWith(".bundle"))
            .Select(static call => Path.GetFileNameWithoutExtension(call.Address))
            .Where(static name => name != "version_data"),
    ];

    public override void Dispose()
    {
        Server.Dispose();
        base.Dispose();
        Directory.Delete(hosted, recursive: true);
        if (Assets.Folder == shipped) return;
        Directory.Delete(Assets.Folder, recursive: true);
        Assets.Folder = shipped;
    }

    protected Answer Serve(HttpCall call) => new ContentHost(hosted, new DatedDocuments()).Answer(call);

    /// <summary>Changes one file, and with it the content's version.</summary>
    protected void Publish(string path, string text)
    {
        File.WriteAllText(OnHost(path), text);
        PublishVersion($"2031.05.17.{++published}");
    }

    protected void PublishVersion(string version) =>
        File.WriteAllText(OnHost(ContentBuild.VersionFile), $$"""{ "Version": "{{version}}" }""");

    /// <summary>
    /// Removes the worlds that are downloaded during play, as if the game had been released without them.
    /// </summary>
    protected void LeaveWorldsToTheHost()
    {
        string folder = Directory.CreateTempSubdirectory("content-").FullName;
        // Windows lets only some users make links.
        foreach (string path in ContentFiles.List("**"))
        {
            string copy = Path.Combine(folder, path);
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(ContentFiles.Locate(path), copy);
        }
        foreach (string list in Directory.GetFiles(Path.Combine(folder, "catalog")))
            File.WriteAllLines(list, File.ReadAllLines(list).Where(static line => !line.Contains("\"world_")));
        Assets.Folder = folder;
    }

    /// <summary>Makes each of these bundles newer by one file, "new/NAME.txt".</summary>
    protected void PublishBundles(params string[] labels)
    {
        foreach (string label in labels)
        {
            Publish($"new/{label}.txt", $"new {label}");
            Publish($"catalog/new_{label}.json", $$"""[{ "files": "new/{{label}}.txt", "labels": ["{{label}}"] }]""");
        }
    }

    /// <summary>
    /// Lets the game use the test's host. Call it after each start, before the splash has got to the resolver.
    /// </summary>
    protected void UseHost() => ServerApi.DlcUrl.SetAndroid(PurlpawsEnvironment.envType, Server.Address.TrimEnd('/'));

    protected static void PlayUntil(Func<bool> condition) => LoopbackServer.PlayUntil(condition);

    protected int Told(string part) => Log.Count(entry => entry.Text.Contains(part));

    string OnHost(string path)
    {
        string file = Path.Combine(hosted, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        return file;
    }
}
