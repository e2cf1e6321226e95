using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Purlpaws.Tests.Profile;

public class ReleasedSaveTests : GameTest
{
    /// <summary>Whoever renames or moves a member of the save takes it from the players.</summary>
    [Fact]
    public void Nothing_of_a_released_save_is_lost()
    {
        UnbiasedTime.SyncWithLocalTime();
        string released = File.ReadAllText(Beside("ReleasedSave.json"));
        var read = DotNetJsonParser.Deserialize<PersistedData>(released, DotNetJsonParser.saveSettings);
        string written = DotNetJsonParser.Serialize(read, settings: DotNetJsonParser.saveSettings);
        Assert.Empty(Lost(JsonElement.Parse(released), JsonElement.Parse(written), "save"));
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
