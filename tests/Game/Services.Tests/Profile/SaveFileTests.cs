/*
 * Checks how a profile gets to the device's disk and back when files are damaged, locked or in the
 * way. Store writes a profile and waits for the disk, after which a test may spoil the files and
 * read again through UserProfileUtils. Beside the current file, ".before" holds the previous save,
 * ".new" is needed while writing, and ".unreadable1" receives a damaged text. A folder with one of
 * these names serves as an obstacle that works on every system. Saves are told apart by their
 * level, so the number read back shows which file it came from.
 */
using System.Text.Json;

namespace Purlpaws.Tests.Profile;

public class SaveFileTests : GameTest
{
    const string Key = "PlayerProgress";

    static string PathOf(string key) => Path.Combine(Folders.Data, "saves", key + ".json");

    static PersistedData Document(int level)
    {
        var document = new PersistedData();
        document.importantData.currentLevel = level;
        return document;
    }

    /// <summary>
    /// Without Finish the write could still be under way when a test reads or spoils the file.
    /// </summary>
    static void Store(PersistedData document)
    {
        UserProfileUtils.WriteProfileOnDevice(Key, new UserProfile { persistedData = document });
        SaveFiles.Finish();
    }

    [Fact]
    public void A_played_profile_comes_back_as_it_was()
    {
        var document = GrownProfile.Make(levels: 30, items: 30, quests: 10);
        Store(document);

        var read = UserProfileUtils.ReadPersistedDataFromDevice(Key);

        // Compared with plain settings instead of the game's own, so that a public member which
        // the game's settings leave out can show as a difference.
        Assert.Equal(JsonSerializer.Serialize(document, everything), JsonSerializer.Serialize(read, everything));
    }

    /// <summary>
    /// System.Text.Json skips fields unless told otherwise, and much of the document is held in
    /// fields.
    /// </summary>
    static readonly JsonSerializerOptions everything = new() { IncludeFields = true };

    [Fact]
    public void What_is_saved_is_the_moment_of_the_call()
    {
        var document = GrownProfile.Make(levels: 500, items: 500, quests: 50);
        // Finish isn't called and the document is large, so the writing may still go on while the
        // lines below change the original. None of these changes may reach the save.
        UserProfileUtils.WriteProfileOnDevice(Key, new UserProfile { persistedData = document });
        document.importantData.inventoryData[0].quantity = -1;
        document.importantData.inventoryData[0].viewParams!.partParams[0].itemPartName = "changed";
        document.questProgressData.questsProgressData.map.Clear();

        var read = UserProfileUtils.ReadPersistedDataFromDevice(Key);

        Assert.NotEqual(-1, read.importantData.inventoryData[0].quantity);
        Assert.NotEqual("changed", read.importantData.inventoryData[0].viewParams!.partParams[0].itemPartName);
        Assert.Equal(50, read.questProgressData.questsProgressData.map.Count);
    }

    /// <summary>
    /// The cases are an empty file, a null document, missing parts, a text cut short, a part that
    /// is null, a number too large for its member, and a text or a list of the wrong shape.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("{}")]
    [InlineData("{\"commonData\":{},\"importantData\":{\"currentLevel\":3")]
    [InlineData("""{"commonData":{},"importantData":null,"characterData":"""
        + """{},"questProgressData":{},"mapProgressData":{}}""")]
    [InlineData("""{"commonData":{},"importantData":{"currentLevel":1e99},"characterData":"""
        + """{},"questProgressData":{},"mapProgressData":{}}""")]
    [InlineData("""{"commonData":{},"importantData":{"inventoryData":"all"},"characterData":"""
        + """{},"questProgressData":{},"mapProgressData":{}}""")]
    [InlineData("""{"commonData":{},"importantData":[],"characterData":"""
        + """{},"questProgressData":{},"mapProgressData":{}}""")]
    public void The_last_good_copy_serves_for_a_damaged_save(string damaged)
    {
        ExpectError("PlayerProgress.json cannot be read");
        Store(Document(level: 7));
        // The second save moves level 7 to ".before", which is where the reader finds it once the
        // current file is spoiled.
        Store(Document(level: 8));
        File.WriteAllText(PathOf(Key), damaged);

        Assert.Equal(7, UserProfileUtils.ReadPersistedDataFromDevice(Key).importantData.currentLevel);
        Assert.Contains(Log, entry => entry.Kind == LogKind.Error && entry.Text.Contains("cannot be read"));
        Assert.Equal(damaged, File.ReadAllText(PathOf(Key) + ".unreadable1"));

        // The damaged file must not push out the good one.
        Store(Document(level: 9));
        // Level 9 took the place of the damaged file without making that one the ".before". With 9
        // spoiled as well, 7 must still be there.
        File.WriteAllText(PathOf(Key), damaged);
        Assert.Equal(7, UserProfileUtils.ReadPersistedDataFromDevice(Key).importantData.currentLevel);
    }

    [Fact]
    public void A_save_that_another_program_reads_alone_is_not_taken_for_broken()
    {
        Store(Document(level: 7));
        Store(Document(level: 8));
        var scan = new FileStream(PathOf(Key), FileMode.Open, FileAccess.Read, FileShare.None);
        // The lock ends after 60 milliseconds, so the reader has to try again. If it gave up and
        // took the older copy, the level would be 7.
        Task.Delay(60).ContinueWith(_ => scan.Dispose());

        Assert.Equal(8, UserProfileUtils.ReadPersistedDataFromDevice(Key).importantData.currentLevel);
    }

    [Fact]
    public void A_save_waits_for_a_slow_scanner()
    {
        // Only Windows refuses to replace a file that is read; a folder of its name is in the way everywhere.
        Directory.CreateDirectory(PathOf(Key));
        // The writer has to hold out for at least these 2.5 seconds. The delete isn't recursive
        // and works only as long as the folder is empty.
        Task.Delay(2500).ContinueWith(static _ => Directory.Delete(PathOf(Key)));
        Store(Document(level: 8));
        Assert.Equal(8, UserProfileUtils.ReadPersistedDataFromDevice(Key).importantData.currentLevel);
    }

    [Fact]
    public void Who_holds_the_older_file_does_not_keep_the_newest_from_being_written()
    {
        Store(Document(level: 7));
        Directory.CreateDirectory(PathOf(Key) + ".before");
        Store(Document(level: 8));
        // Looks into the file itself, because the reader can also answer with a save that never
        // reached the disk, as the next test shows.
        Assert.Contains("\"currentLevel\":8", File.ReadAllText(PathOf(Key)));
    }

    [Fact]
    public void A_save_that_the_disk_does_not_take_counts_all_the_same_and_is_written_when_there_is_room()
    {
        ExpectError("The save cannot be written");
        Store(Document(level: 7));
        string obstacle = PathOf(Key) + ".new";
        Directory.CreateDirectory(obstacle);
        Store(Document(level: 8));
        Assert.True(SaveFiles.HasFailed);
        Assert.Equal(8, UserProfileUtils.ReadPersistedDataFromDevice(Key).importantData.currentLevel);

        // Another player takes this one's place.
        SaveFiles.Move(Key, "PlayerProgress.cat");
        // The save still waiting to be written moves along with the files. Once written under the
        // new name, it has level 8 in the current file and 7 in ".before".
        Assert.False(UserProfileUtils.HasProfile(Key));
        Directory.Delete(obstacle);
        SaveFiles.TryAgain();
        Assert.True(SaveFiles.Finish());
        Assert.Contains("\"currentLevel\":8", File.ReadAllText(PathOf("PlayerProgress.cat")));
        Assert.Contains("\"currentLevel\":7", File.ReadAllText(PathOf("PlayerProgress.cat") + ".before"));
    }

    [Fact]
    public void Nothing_where_something_belongs_is_like_a_new_player_has_it()
    {
        Store(Document(level: 5));
        // All five parts are present, so this counts as readable, unlike a part that is null.
        // Inside a part, a null list becomes an empty one, null elements are dropped and the type
        // name is ignored.
        File.WriteAllText(PathOf(Key), """
            {
                "commonData": {
                    "pendingSurveyPackets": null, "syncedDataVersions": [null],
                    "$type": "System.IO.FileInfo, System.Runtime"
                },
                "importantData": { "currentLevel": 5, "inventoryData": null, "analytics": null },
                "characterData": { "equippedItems": [null, { "guid": "hat" }] },
                "questProgressData": { "seasonalQuests": null, "activeQuestsGUIDs": [null, "q"] },
                "mapProgressData": { "levelData": [null] }
            }
            """);

        var read = UserProfileUtils.ReadPersistedDataFromDevice(Key);

        Assert.Equal(5, read.importantData.currentLevel);
        Assert.Empty(read.importantData.inventoryData);
        Assert.Equal("hat", Assert.Single(read.characterData.equippedItems).guid);
        Assert.Empty(read.mapProgressData.levelData);
        Assert.Equal("q", Assert.Single(read.questProgressData.activeQuestsGUIDs));
        // Clearing must get through such a document without an exception.
        read.Clear();
    }
}
