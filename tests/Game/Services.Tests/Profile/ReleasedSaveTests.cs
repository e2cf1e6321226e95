using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Purlpaws.Tests.Profile;

public class ReleasedSaveTests : GameTest
{
    readonly string released = File.ReadAllText(Beside("ReleasedSave.json"));

    public ReleasedSaveTests() => UnbiasedTime.SyncWithLocalTime();

    /// <summary>Whoever renames or moves a member of the save takes it from the players.</summary>
    [Fact]
    public void Nothing_of_a_released_save_is_lost()
    {
        // These settings keep nothing that the game doesn't know, as a member with another name would be.
        var read = DotNetJsonParser.PolyDeserialize<PersistedData>(released);
        string written = DotNetJsonParser.PolySerialize(read);
        Assert.Empty(Lost(JsonElement.Parse(released), JsonElement.Parse(written), "save"));
    }

    /// <summary>A new member needs its line in ReleasedSave.json, with the value that it has in this test.</summary>
    [Fact]
    public void The_document_has_every_member_of_the_save()
    {
        string today = DotNetJsonParser.PolySerialize((PersistedData)SaveTypeTests.Filled(typeof(PersistedData)));
        Assert.Empty(Lost(JsonElement.Parse(today), JsonElement.Parse(released), "save"));
    }

    static IEnumerable<string> Lost(JsonElement before, JsonElement after, string path) => before.ValueKind switch
    {
        JsonValueKind.Object => before.EnumerateObject().SelectMany(member =>
            after.TryGetProperty(member.Name, out var kept)
                ? Lost(member.Value, kept, $"{path}.{member.Name}") : [$"{path}.{member.Name}"]),
        JsonValueKind.Array => before.EnumerateArray().Zip(after.EnumerateArray())
            .SelectMany(pair => Lost(pair.First, pair.Second, path)),
        _ => before.ToString() == after.ToString() ? [] : [path],
    };

    static string Beside(string name, [CallerFilePath] string source = "") =>
        Path.Combine(Path.GetDirectoryName(source)!, name);
}
