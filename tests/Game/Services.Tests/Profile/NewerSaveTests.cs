/*
 * Takes a save from this version of the game to a newer one and back, and checks that data this
 * version doesn't know survives. AddUnknown walks the JSON beside the C# types and plants a
 * foreign name where one fits; UnknownPaths lists where that name stands, sorted, so that two
 * lists can be compared. The first test edits the file during a restart, lets the game save and
 * upload, then checks the same device and a second one on the same backend folder. The second test
 * clears a document in memory and checks what is left.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;

namespace Purlpaws.Tests.Profile;

/// <summary>The player opens this version of the game after a newer one, and then the newer one again.</summary>
public class NewerSaveTests : GameTest
{
    const string Unknown = "FromTomorrow";

    static readonly JsonSerializerOptions settings = DotNetJsonParser.saveSettings;

    static string SavePath => Path.Combine(SaveFiles.Folder, SaveGameAssistant.SaveProgressKey + ".json");

    readonly string root = Directory.CreateTempSubdirectory("purlpaws-").FullName;

    [Fact]
    public void What_only_a_newer_game_knows_outlives_a_visit_to_this_one()
    {
        // The newer game's quests, garments and worlds.
        AllowError(Unknown);
        using var stage = new Stage(data: Path.Combine(root, "desk"), backend: Path.Combine(root, "backend"));
        stage.SkipToMap();
        MapVisit.Reach(10);
        AddNovelties(PlayerSave.Document);
        int coins = Core.Get<Inventory>()!.CoinsItem.quantity;

        string[] added = [];
        // Taken before the restart, because SavePath depends on the folder that SaveFiles has at
        // that moment and the callback runs in the middle of the change.
        string save = SavePath;
        stage.Restart(meanwhile: () => added = AddUnknown(save));
        stage.SkipToMap();
        Assert.Equal((10, coins),
            (Core.Get<ProfileAssistant>()!.CurrentLevel, Core.Get<Inventory>()!.CoinsItem.quantity));
        Assert.Equal(4, PlayerSave.Important.playerTrackerData!.GetValue(TrackerConditionOption.WinStreak));

        Core.Get<Inventory>()!.IncCount(Core.Get<Inventory>()!.CoinsItem, 5);
        SaveGameAssistant.SaveAll(forceUpload: true);
        Play(5);
        // The backend's versions are new after each upload.
        Assert.Equal(added.Where(static path => !path.Contains("syncedDataVersions")), UnknownInSave());

        // The other device gets all but what never leaves this one.
        stage.Restart(data: Path.Combine(root, "laptop"));
        Stage.AwaitSave();
        // Picks the paths inside the uploaded parts: ".importantData.$type" contains "Data." and
        // is expected, while ".$type" at the root and everything under ".commonData" stay behind
        // on the desk.
        Assert.Equal(added.Where(static path => path.Contains("Data.") && !path.StartsWith(".commonData")),
            UnknownInSave());
    }

    [Fact]
    public void Who_begins_anew_keeps_nothing_of_it()
    {
        UnbiasedTime.SyncWithLocalTime();
        string text = DotNetJsonParser.Serialize(SaveTypeTests.Filled(typeof(PersistedData)), settings: settings);
        var save = JsonNode.Parse(text)!;
        AddUnknown(save, typeof(PersistedData));
        var read = DotNetJsonParser.Deserialize<PersistedData>(save.ToJsonString(), settings)!;
        read.Clear();
        // These belong to the device.
        Assert.All(UnknownPaths(JsonNode.Parse(DotNetJsonParser.Serialize(read, settings: settings)), ""),
            static path => Assert.Contains("syncedDataVersions", path));
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(root, recursive: true);
    }

    /// <summary>The player wears a garment of the newer game, and has begun its quests.</summary>
    static void AddNovelties(PersistedData save)
    {
        save.importantData.playerTrackerData!.Track(TrackerConditionOption.WinStreak, 4, increment: false);
        // Here the members are known and only their values are foreign. UnknownPaths finds these
        // too, as it looks at values as well as at names.
        save.importantData.inventoryData.Add(new(Unknown, 3) { refItemGUID = Unknown });
        save.importantData.fpData = [new() { guid = Unknown, fp = 5 }];
        save.characterData.equippedItems[0].guid = Unknown;
        save.questProgressData.seasonalQuests = [new() { guid = Unknown, state = SeasonalQuestsState.Active }];
        save.questProgressData.ActiveStreaks.Add(new() { streakName = Unknown, progress = 2 });
        save.questProgressData.questsProgressData.map[Unknown] = new() { successProgress = { new(7) } };
    }

    /// <summary>Adds something unknown to every record, map and list of names in the save.</summary>
    static string[] AddUnknown(string path)
    {
        var save = JsonNode.Parse(File.ReadAllText(path))!;
        AddUnknown(save, typeof(PersistedData));
        File.WriteAllText(path, save.ToJsonString());
        return UnknownPaths(save, "");
    }

    static void AddUnknown(JsonNode? node, Type type)
    {
        // The JSON alone can't tell a map from a record, so the type decides. Null and plain
        // values match no case below and stay as they are.
        var info = settings.GetTypeInfo(type);
        switch (node)
        {
            case JsonArray list:
                foreach (var element in list) AddUnknown(element, info.ElementType!);
                if (info.ElementType == typeof(string)) list.Add(Unknown);
                break;
            case JsonObject map when info.Kind == JsonTypeInfoKind.Dictionary:
                foreach (var (_, element) in map) AddUnknown(element, info.ElementType!);
                // Added after the loop, since a map must not change while it is enumerated. The
                // value is cloned because a JsonNode can have only one parent; an empty map has
                // nothing to clone and stays empty.
                if (map.FirstOrDefault().Value is { } value) map[Unknown] = value.DeepClone();
                break;
            case JsonObject record:
                foreach (var member in info.Properties.Where(member => record[member.Name] != null))
                    AddUnknown(record[member.Name], member.PropertyType);
                // Structs keep nothing.
                if (type.IsValueType) break;
                // A number, a null and a text, nested, so that a value kept only in part shows up
                // in the comparison.
                record[Unknown] = new JsonObject { ["hats"] = new JsonArray(1, null, "two") };
                record["$type"] = Unknown;
                break;
        }
    }

    static string[] UnknownInSave()
    {
        SaveFiles.Finish();
        return UnknownPaths(JsonNode.Parse(File.ReadAllText(SavePath)), "");
    }

    /// <summary>
    /// A member with the unknown name gives its path and its whole JSON, such as
    /// ".importantData.FromTomorrow {...}"; a value equal to the name gives the path alone.
    /// Elements are written "[]" without an index and the result is sorted, so the order of members
    /// and elements doesn't matter.
    /// </summary>
    static string[] UnknownPaths(JsonNode? node, string path) => node switch
    {
        JsonArray list => [.. list.SelectMany(element => UnknownPaths(element, path + "[]")).Order()],
        JsonObject record => [.. record.SelectMany(member => member.Key == Unknown
            ? [$"{path}.{Unknown} {member.Value?.ToJsonString()}"]
            : UnknownPaths(member.Value, $"{path}.{member.Key}")).Order()],
        JsonValue value when value.ToString() == Unknown => [path],
        _ => [],
    };
}
