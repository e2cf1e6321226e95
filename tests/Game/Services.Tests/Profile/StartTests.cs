/*
 * Runs the game through starts and ends on simulated devices and checks what the player's save
 * holds afterwards. A typical test starts a device, changes the Document, ends the run and starts
 * again to read the result. Quit closes the game in the regular way, while Kill stands for a run
 * that is cut off, so a change has to be on disk before it. Devices are folders, which some tests
 * move, damage or lock between two runs.
 */
namespace Purlpaws.Tests.Profile;

public class StartTests : ProfileTest
{
    [Fact]
    public void A_new_player_has_a_profile_within_the_splash()
    {
        int readyTimes = 0;
        Start(seconds: 0);
        // The handler is added after a start of zero seconds and before the first played frame.
        // The count of 1 therefore also shows that the event hasn't been raised before this point.
        Profile.onProfileReady += () => readyTimes++;
        Play(1);

        Assert.True(Profile.isReady);
        Assert.Equal(1, readyTimes);
        Assert.False(Document.commonData.firstPass);
        Assert.Equal(ImportantData.PROFILE_DATA_VERSION, Document.importantData.ProfileDataVersion);
        Assert.NotEmpty(Core.Get<Inventory>()!.AllInventoryItems);
        Assert.Equal(Core.Get<OrvantaController>()!.ProfileId, Document.importantData.playerOrvantaId);
        Assert.NotEmpty(Document.commonData.tovariUserId);
        Assert.DoesNotContain(Log, entry => entry.Kind is LogKind.Error or LogKind.Exception);
    }

    [Fact]
    public void The_game_starts_without_any_network_and_logs_in_when_there_is_one()
    {
        Start(online: false);
        Assert.True(Profile.isReady);
        Connection.SetOfflineModeForSeconds(0);
        StepUntil(static () => Document.commonData.tovariUserId != "");
    }

    [Fact]
    public void What_was_played_is_there_after_the_window_was_closed()
    {
        Start();
        Profile.AddLevel(3);
        Document.mapProgressData.SetMilestoneRewardClaimed("harbour");
        Quit();

        Start();
        Assert.Equal(4, Profile.CurrentLevel);
        Assert.True(Document.mapProgressData.WasMilestoneRewardClaimed("harbour"));
        // Both starts count, the one before the Quit and the one after it.
        Assert.Equal(2, Document.importantData.totalSessions);
    }

    [Fact]
    public void A_change_is_safe_from_the_next_frame_on()
    {
        Start();
        Profile.AddLevel(1);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        // Save with force: false leaves the writing to the next frame. Without this step Kill
        // would come before the level is on disk.
        GameLoop.Step();
        Kill();

        Start();
        Assert.Equal(2, Profile.CurrentLevel);
    }

    [Fact]
    public void A_part_that_says_it_has_changed_is_saved_too()
    {
        Start();
        Document.characterData.toysNewCount = 3;
        // No Save is called here. The flag alone has to make the next frame write the part, and
        // that write clears it again.
        Document.characterData.IsDirty = true;
        GameLoop.Step();
        Assert.False(Document.characterData.IsDirty);
        Kill();

        Start();
        Assert.Equal(3, Document.characterData.toysNewCount);
    }

    [Fact]
    public void A_first_run_that_was_cut_short_begins_again()
    {
        for (int frames = 0; frames < 8; frames++)
        {
            // Each round has a device of its own, so that nothing from an earlier round is on its
            // disk. The first run is cut off after 0 to 7 frames, at 60 frames a second.
            string device = $"desk{frames}";
            Start(device, seconds: frames / 60.0);
            Kill(device);

            Start(device);
            Assert.True(Profile.isReady);
            var kinds = Document.importantData.inventoryData.Select(item => item.guid).ToList();
            Assert.NotEmpty(kinds);
            // A list equals its distinct items only if it has no duplicates, so a first run that
            // had already handed out items must not hand them out twice.
            Assert.Equal(kinds.Distinct(), kinds);
            Quit();
        }
    }

    [Fact]
    public void The_time_played_is_that_of_this_run()
    {
        Start();
        // The default is the year 1. If the time played were reckoned from this field, the total
        // would be centuries and not 60 seconds.
        Document.importantData.gameLaunchTime = default;
        Play(59);
        Quit();

        Start();
        Assert.Equal(60, Document.importantData.sessionsDurationTotal.TotalSeconds, 0.1);
    }

    [Fact]
    public void Saves_that_are_taken_to_another_computer_go_on_there()
    {
        StartAtLevel(30, "desk");
        Quit();
        Bring("desk", "laptop");
        Start("laptop");
        Assert.Equal(30, Profile.CurrentLevel);
        Quit();
        Start("laptop");
        Assert.Equal(30, Profile.CurrentLevel);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(9, true)]
    public void Saves_can_be_taken_to_where_the_game_has_been_played_already(int levelThere, bool isAsked)
    {
        StartAtLevel(30, "desk");
        Quit();
        // Without the first backend the laptop begins as a separate player history. Its own saves
        // are removed below because Bring can't move a folder onto one that exists, while its
        // backend stays and still knows levelThere.
        Directory.Delete(FolderOf("backend"), recursive: true);
        StartAtLevel(levelThere, "laptop");
        Quit();
        Directory.Delete(Path.Combine(FolderOf("laptop"), "saves"), recursive: true);
        Bring("desk", "laptop", keepsBackend: true);

        Start("laptop", seconds: 5);
        // A backend at level 3 gives way to the brought level 30 without a question, one at level
        // 9 doesn't. The device holds 30 in both cases.
        Assert.Equal(isAsked, Question != null);
        Assert.Equal(30, Document.importantData.currentLevel);
    }

    void Bring(string from, string to, bool keepsBackend = false)
    {
        if (!keepsBackend) Directory.Delete(FolderOf("backend"), recursive: true);
        // Directory.Move needs the parent of its target to exist and the target itself to be
        // absent. It also takes the saves away from the first device.
        Directory.CreateDirectory(FolderOf(to));
        Directory.Move(Path.Combine(FolderOf(from), "saves"), Path.Combine(FolderOf(to), "saves"));
    }

    [Fact]
    public void Who_has_lost_a_save_is_told_where_its_files_are()
    {
        ExpectError("cannot be read");
        StartAtLevel(3);
        Quit();
        string folder = Path.Combine(FolderOf("desk"), "saves");
        foreach (string file in Directory.GetFiles(folder)) File.WriteAllText(file, "{");

        Start();
        Assert.Contains(folder, Nodes.First<StartTroublePopup>()!.Reason.text);
        // The second start finds readable saves again, so the message must not come back.
        Quit();
        Start();
        Assert.Null(Nodes.First<StartTroublePopup>());
    }

    [Fact]
    public void Nobody_begins_anew_because_another_program_keeps_the_saves_for_itself()
    {
        ExpectError("used by another process");
        StartAtLevel(3);
        Quit();
        string[] saves = Directory.GetFiles(Path.Combine(FolderOf("desk"), "saves"));
        // FileShare.None keeps the files from being opened by others until the streams are
        // disposed, which has to happen before the last start.
        FileStream[] held = [.. saves.Select(static file =>
            new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None))];
        Start();
        SaveGameAssistant.SaveAll(forceUpload: false);
        Quit();
        foreach (var file in held) file.Dispose();

        // The same list of names shows that no file was set aside, added or removed while the
        // saves were locked.
        Assert.Equal(saves, Directory.GetFiles(Path.Combine(FolderOf("desk"), "saves")));
        Start();
        Assert.Equal(3, Document.importantData.currentLevel);
    }

    [Fact]
    public void A_game_that_was_played_for_ever_is_still_saved()
    {
        Start();
        // Adding any time to TimeSpan.MaxValue throws an OverflowException, so closing the game
        // has to keep the total at the limit.
        Document.importantData.sessionsDurationTotal = TimeSpan.MaxValue;
        Quit();
        Start();
        Assert.Equal(TimeSpan.MaxValue, Document.importantData.sessionsDurationTotal);
    }

    [Fact]
    public void Days_without_the_game_are_counted_until_the_level_is_won()
    {
        StartAtLevel(3);
        Assert.Equal(8, DaysUntilWin(daysAway: 8));
        // After 8 days, another 2 leave the count at 8, neither the sum 10 nor the latest 2. The
        // win clears it, so that one more day gives 1.
        Assert.Equal(8, DaysUntilWin(daysAway: 2));
        Profile.AddLevel(1);
        Assert.Equal(1, DaysUntilWin(daysAway: 1));

        int DaysUntilWin(int daysAway)
        {
            Document.importantData.gameLaunchTime = UnbiasedTime.Now.AddDays(-daysAway);
            // A count that belongs to one session must be gone after the restart, unlike the count
            // that lasts until the win.
            Document.importantData.playerTrackerData!.mainData[TrackerConditionOption.MovesBought_Session] = 5;
            Quit();
            Start();
            var counted = Document.importantData.playerTrackerData!.mainData;
            Assert.DoesNotContain(TrackerConditionOption.MovesBought_Session, counted);
            Assert.Equal(daysAway, counted[TrackerConditionOption.Days_NotPlaying]);
            return counted[TrackerConditionOption.Days_NotPlaying_UntilWin];
        }
    }

    [Fact]
    public void Clearing_the_data_begins_the_game_anew()
    {
        StartAtLevel(3);
        // The old object is kept for comparison, since Profile gives another one after the data is
        // cleared.
        var old = Profile;
        old.ClearData();
        Play(3);

        Assert.NotSame(old, Profile);
        Assert.True(Profile.isReady);
        Assert.Equal(1, Profile.CurrentLevel);
    }
}
