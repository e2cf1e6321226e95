/*
 * Checks that saved data survives crashes of handlers, locked files, broken contents and a second
 * program. The tests work with real files in Folders.Data and use StartAgain to drop the values in
 * memory, so that the next read has to come from the disk. Obstacle blocks a path for a moment on
 * another thread, and its Dispose waits until the path is free again. The number of lines in Log
 * tells whether a trouble was reported or overcome in silence.
 */
namespace Purlpaws.Tests;

public class StorageTests : EngineTest
{
    static string PreferencesFile => Path.Combine(Folders.Data, "preferences.json");

    /// <summary>Forgets what is in memory, as a new start of the program does.</summary>
    static void StartAgain() => Preferences.Clear();

    [Fact]
    public void Preferences_are_on_the_disk_after_a_normal_quit_even_if_somebody_fails_on_the_way()
    {
        Preferences.SetText("cat", "Ümit \"the\" cat\n");
        Preferences.SetInt("level", int.MinValue);
        Device.Quitting += () => throw new InvalidOperationException("yarn");
        Device.Quitting += () => Preferences.SetFloat("volume", 0.1f);
        Preferences.SetFloat("silence", float.NegativeInfinity);
        // No Flush comes before it, so quitting itself has to save, and after all the handlers:
        // the volume is set behind the one that throws.
        Device.TellQuit();

        StartAgain();
        Assert.Equal("Ümit \"the\" cat\n", Preferences.GetText("cat"));
        Assert.Equal(int.MinValue, Preferences.GetInt("level"));
        Assert.Equal(0.1f, Preferences.GetFloat("volume"));
        // JSON has no number for infinity, so this value shows that the file has a form of its own
        // for it.
        Assert.Equal(float.NegativeInfinity, Preferences.GetFloat("silence"));
    }

    [Fact]
    public void A_copy_replaces_no_other_file_of_its_name_and_is_not_made_twice()
    {
        string photo = Path.Combine(Folders.Data, "cat.png"), album = Path.Combine(Folders.Data, "album");
        foreach (string picture in new[] { "beret", "scarf", "scarf" })
        {
            SafeFile.Write(photo, picture);
            // The second picture has the name of the first but other contents and needs a new
            // name. The third equals a copy that is already there, so two files remain.
            SafeFile.CopyInto(album, photo);
        }
        Assert.Equal(["beret", "scarf"], Directory.GetFiles(album).Select(File.ReadAllText).Order());
    }

    [Fact]
    public void A_file_that_cannot_be_replaced_for_a_moment_is_replaced_after_it()
    {
        string path = Path.Combine(Folders.Data, "save.json");
        // A folder stands in the way for about 60 milliseconds, so Write has to try again until it
        // is gone.
        using (Obstacle.At(path)) SafeFile.Write(path, "newest");
        Assert.Equal("newest", File.ReadAllText(path));
        // Also shows that no temporary file stays beside the finished one.
        Assert.Equal([path], Directory.GetFiles(Folders.Data));
    }

    [Fact]
    public void A_file_that_finds_no_room_leaves_nothing_behind()
    {
        string path = Path.Combine(Folders.Data, "cat.png");
        // The writer fails after its first byte. The error must reach the caller, and neither the
        // half file nor a temporary one may stay.
        Assert.Throws<IOException>(() => SafeFile.Write(path, static file =>
        {
            file.WriteByte(1);
            throw new IOException("No space left on device");
        }));
        Assert.Empty(Directory.GetFiles(Folders.Data));
    }

    [Fact]
    public void Preferences_that_another_program_reads_alone_are_not_taken_for_broken()
    {
        Preferences.SetInt("level", 7);
        Preferences.Flush();
        StartAgain();
        // The file is locked for only a moment, so reading has to wait for it. Taking it for
        // broken would lose the 7 and write to the log.
        using (Obstacle.Reading(PreferencesFile)) Assert.Equal(7, Preferences.GetInt("level"));
        Assert.Empty(Log);
    }

    [Fact]
    public void Preferences_that_another_program_keeps_for_itself_are_not_overwritten()
    {
        Preferences.SetInt("level", 7);
        Preferences.Flush();
        StartAgain();
        // Here the lock outlasts every attempt to load, as it is held until SetInt returns. What
        // is stored then lives in memory only.
        using (new FileStream(PreferencesFile, FileMode.Open, FileAccess.Read, FileShare.None))
            Preferences.SetInt("level", 1);
        // The file is free again by now, yet it must not be written: the values in memory were
        // never joined with those on the disk and would replace them.
        Preferences.Flush();
        StartAgain();
        Assert.Equal(7, Preferences.GetInt("level"));
        Assert.Single(Log);
    }

    [Fact]
    public void A_key_has_one_value_and_an_absent_one_reads_as_nothing()
    {
        Preferences.SetInt("key", 3);
        Preferences.SetText("key", "three");
        // Setting a text removes the number under the same key, so the other two types read as
        // zero.
        Assert.Equal((0, "three", 0f),
            (Preferences.GetInt("key"), Preferences.GetText("key"), Preferences.GetFloat("key")));
        Preferences.Delete("key");
        Assert.False(Preferences.Has("key"));
        Assert.Equal("", Preferences.GetText("key"));
    }

    [Fact]
    public void Unreadable_preferences_are_set_aside_and_the_game_goes_on()
    {
        // The first text is cut off in the middle. The second is valid JSON but lacks its table,
        // so parsing alone doesn't find the fault.
        foreach (string broken in new[] { "{ \"Texts\": {\"cat\": ", "{ \"Texts\": null }" })
        {
            File.WriteAllText(PreferencesFile, broken);
            StartAgain();
            Preferences.SetInt("level", 7);
            Preferences.Flush();
        }
        // Each broken file gets the next free number, so the second doesn't replace the first.
        Assert.Equal("{ \"Texts\": {\"cat\": ", File.ReadAllText(PreferencesFile + ".unreadable1"));
        Assert.True(File.Exists(PreferencesFile + ".unreadable2"));
        StartAgain();
        Assert.Equal(7, Preferences.GetInt("level"));
        Assert.Equal(2, Log.Count);
    }

    [Fact]
    public void What_could_not_be_written_is_written_later()
    {
        Preferences.SetInt("level", 7);
        Directory.CreateDirectory(PreferencesFile);
        Preferences.Flush();
        Assert.Single(Log);
        Directory.Delete(PreferencesFile);
        // Nothing was set since the failed attempt, so a failed Flush must leave the values marked
        // as unsaved.
        Preferences.Flush();
        StartAgain();
        Assert.Equal(7, Preferences.GetInt("level"));
    }

    [Fact]
    public void Each_data_folder_has_preferences_and_a_device_of_its_own()
    {
        string other = Path.Combine(Folders.Data, "other");
        string id = Device.Id;
        // The id must be the same when asked again, and another only after the folder has changed.
        Assert.Equal(id, Device.Id);
        Folders.Use(other);
        Assert.NotEqual(id, Device.Id);
        Assert.StartsWith(other, Folders.Cache);
    }

    [Fact]
    public void Who_starts_again_at_once_gets_the_data_that_the_closing_game_still_has()
    {
        string file = Path.Combine(Folders.Data, FolderClaim.FileName);
        File.WriteAllText(file, "");
        // Holds the claim's file for about 60 milliseconds, like a game that is still closing.
        // Take must wait for it instead of giving up at once.
        using var closing = Obstacle.Reading(file);
        using var next = FolderClaim.Take(Folders.Data);
        Assert.NotNull(next);
    }

    [Fact]
    public void Only_one_program_at_a_time_has_the_players_data()
    {
        using (var first = FolderClaim.Take(Folders.Data))
        {
            Assert.NotNull(first);
            // A refusal is null and not an exception. Disposing the first claim frees the folder
            // for the next one.
            Assert.Null(FolderClaim.Take(Folders.Data));
        }
        using var next = FolderClaim.Take(Folders.Data);
        Assert.NotNull(next);
        // Where nothing can be written, nothing can be overwritten.
        using var nowhere = FolderClaim.Take(Path.Combine(Folders.Data, "missing"));
        Assert.NotNull(nowhere);
    }
}
