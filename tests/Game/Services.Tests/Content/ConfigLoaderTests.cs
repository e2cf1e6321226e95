/*
 * Checks how a BaseConfigLoader delivers a document: first a local copy at once, then the hosted
 * one when it arrives, with growing pauses between failed tries. The helper Load passes two
 * callbacks that write to the list told, the second with the prefix "remote", so the list shows
 * which callback ran, with what and in which order.
 */
using System.Text.RegularExpressions;

namespace Purlpaws.Tests.Content;

public sealed class ConfigLoaderTests : GameTest
{
    const string HostedFile = "fair.json";

    readonly TemporaryContent content = new();
    readonly List<string> told = new();

    public ConfigLoaderTests()
    {
        new Node("Client").Add(new Client());
        new Node("Connection").Add(new Connection());
    }

    public override void Dispose()
    {
        content.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// The pauses are not exposed by the loader, so they are read from its log messages; changing
    /// that wording breaks these tests.
    /// </summary>
    IEnumerable<int> Pauses => Log.Select(static entry => Regex.Match(entry.Text, @"Will retry in (\d+)"))
        .Where(static match => match.Success).Select(static match => int.Parse(match.Groups[1].Value));

    /// <summary>
    /// The pauses double up to a cap of 30. The first six add up to 61 seconds, so after 62 the
    /// seventh has just been announced, and 32 more are enough to outlast it. Loading again with
    /// the file gone begins at 1 once more and serves the last good copy.
    /// </summary>
    [Fact]
    public void The_built_in_copy_serves_until_the_host_answers_after_growing_pauses()
    {
        var loader = Load();
        Assert.Equal(["built in"], told);
        Play(62);
        Assert.Equal([1, 2, 4, 8, 16, 30, 30], Pauses);

        Publish("new");
        Play(32);
        Assert.Equal(["built in", "new", "remote new"], told);
        Assert.Empty(Nodes.All<SingleCoroutineBehaviour>());

        File.Delete(Path.Combine(Assets.Folder, HostedFile));
        Load(loader);
        Play(0.5);
        Assert.Equal((1, "new"), (Pauses.Last(), told[^1]));
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{ "title": "cu""")]
    [InlineData("[1, 2]")]
    public void A_broken_answer_is_asked_for_again_and_the_last_good_copy_stays(string answer)
    {
        Publish("good");
        Load();
        Play(0.5);
        content.Write(HostedFile, answer);
        told.Clear();
        Load();
        Play(0.5);
        Assert.Equal([1], Pauses);

        // Load makes a new loader each time, so the good copy must be kept outside the loader
        // object. It is told once by the load before and once by this one.
        Load();
        Assert.Equal(["good", "good"], told);
    }

    /// <summary>
    /// The text null is valid JSON but gives no object. The built-in copy is therefore told at
    /// once, then again to both callbacks as the answer.
    /// </summary>
    [Fact]
    public void An_answer_of_nothing_is_replaced_by_the_built_in_copy()
    {
        ExpectError("Downloaded empty config content:/fair.json - loading local version");
        content.Write(HostedFile, "null");
        Load();
        Play(0.5);
        Assert.Equal(["built in", "built in", "remote built in"], told);
    }

    /// <summary>
    /// An exception from a callback must not pass for a failed download: the other callback still
    /// gets the document once, and no pause is logged.
    /// </summary>
    [Fact]
    public void A_caller_that_throws_does_not_make_the_document_come_again()
    {
        ExpectError("clumsy");
        Publish("new");
        new FairLoader(ContentHost.Scheme + HostedFile).LoadDto(
            static _ => throw new InvalidOperationException("clumsy"), fair => told.Add(fair!.title));
        Play(5);
        Assert.Equal(["new"], told);
        Assert.Empty(Pauses);
    }

    [Fact]
    public void Without_an_address_there_is_only_the_built_in_copy()
    {
        Load(new FairLoader(""));
        Play(5);
        Assert.Equal(["built in"], told);
        Assert.Empty(Pauses);
    }

    void Publish(string title) => content.Write(HostedFile, $$"""{ "title": "{{title}}" }""");

    FairLoader Load(FairLoader? loader = null)
    {
        loader ??= new FairLoader(ContentHost.Scheme + HostedFile);
        loader.LoadDto(fair => told.Add(fair!.title), fair => told.Add($"remote {fair!.title}"));
        return loader;
    }

    sealed record Fair(string title);

    sealed class FairLoader(string address) : BaseConfigLoader<Fair>("Fair", """{ "title": "built in" }""")
    {
        protected override string GetCdnConfigPath() => address;
    }
}
