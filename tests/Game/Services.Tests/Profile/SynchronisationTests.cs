/*
 * Plays one player's game on several simulated devices that share a backend folder, and checks
 * which save survives. Changes go from the Document to the device's files and from there to the
 * backend, where each part of a save has a version number. At a start the two sides are compared:
 * the newer one is taken, or the player is asked when both went on separately. Tests provoke the
 * hard cases by closing the game early, taking the backend away, damaging its files or uploading
 * in another device's name. Time passes only through played frames and moved clocks, except where
 * real threads are switched on.
 */
namespace Purlpaws.Tests.Profile;

public class SynchronisationTests : ProfileTest
{
    void PlayTo(int level)
    {
        // The level is set directly, without winning anything. The ten seconds afterwards give the
        // save time to reach the backend, so callers can compare LevelAtBackend at once.
        Document.importantData.currentLevel = level;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        Play(10);
    }

    void ChangePlayer(string id)
    {
        // The backend learns of the new player before the game does, so that the game finds the
        // right id there when it reacts. The 30 seconds cover the change of saves.
        Backend.SignIn(id);
        SignIn(id);
        Play(30);
    }

    /// <summary>Presses the button of the card, then the one that confirms it.</summary>
    static void Choose(int card)
    {
        // The question must already be open here. Cards count from 0: card 0 is this device's save
        // and card 1 the backend's, as the levels 12 and 20 expected further down show.
        Play(2);
        Question!.Node.GetAllBelow<Button>().Where(button => button.Node.Name == "Select").ElementAt(card).Click();
        Play(2);
        Nodes.First<ResolveSaveConfirmationUI>()!.confirmButton.Click();
        Play(3);
    }

    [Fact]
    public void Progress_goes_to_the_players_other_device()
    {
        StartAtLevel(20, "desk");
        Document.mapProgressData.SetMilestoneRewardClaimed("harbour");
        SaveGameAssistant.Save(ESaveCaterogy.MapProgress, force: false);
        Play(10);
        Quit();

        Start("laptop");
        // A device without progress of its own has nothing to lose, so it takes over the backend's
        // save without asking.
        Assert.Null(Question);
        Assert.Equal(20, Profile.CurrentLevel);
        Assert.True(Document.mapProgressData.WasMilestoneRewardClaimed("harbour"));
        Assert.False(Document.commonData.firstPass);
    }

    [Fact]
    public void Who_closes_the_window_at_once_finds_the_last_change_on_the_other_device()
    {
        StartAtLevel(10, "desk");
        Document.importantData.currentLevel = 11;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        // No frame runs between the change and the end, so closing the game has to write and send
        // the level itself.
        Quit();

        Start("laptop");
        Assert.Equal(11, Profile.CurrentLevel);
    }

    [Fact]
    public void An_ability_that_an_update_opens_pays_its_booster_once_for_all_devices()
    {
        StartAtLevel(10, "desk");
        int pins = Core.Get<Inventory>()!.PinBoostersCount;
        // As much as the player already had when the update moved the ability's mark.
        Document.importantData.extraFp = 60;
        // Both devices start twice. The first start pays the booster, and the other three must
        // find in the save that it was paid, or the count would go to pins + 2. The device is part
        // of the compared pair so that a failure names it.
        foreach (string device in new[] { "desk", "desk", "laptop", "laptop" })
        {
            Quit();
            Start(device, seconds: 5);
            Assert.Equal((device, pins + 1), (device, Core.Get<Inventory>()!.PinBoostersCount));
        }
    }

    [Theory]
    [InlineData(0, 12)]
    [InlineData(1, 20)]
    public void Where_both_devices_were_played_the_player_decides(int card, int level)
    {
        StartAtLevel(10, "desk");
        Quit();
        Start("laptop");
        PlayTo(20);
        Quit();

        // Offline, level 12 stays on the desk while the backend has the laptop's 20. The next
        // start with a network finds that both sides went on from level 10.
        Start("desk", online: false);
        PlayTo(12);
        Quit();
        Start("desk", seconds: 5);

        Assert.NotNull(Question);
        Assert.False(Profile.isReady);
        // As long as the question is open, neither save may be overwritten and the profile isn't
        // ready.
        Assert.Equal(20, LevelAtBackend());

        Choose(card);
        Play(10);
        Assert.True(Profile.isReady);
        Assert.Equal(level, Profile.CurrentLevel);
        Assert.Equal(level, LevelAtBackend());
    }

    [Fact]
    public void Who_closes_the_window_at_the_question_finds_when_each_game_was_really_played()
    {
        StartAtLevel(10, "desk");
        Quit();
        // The clock is moved a day before each of the two later starts, so the two saves bear
        // different dates on their cards.
        MoveClock(TimeSpan.FromDays(1));
        Start("laptop");
        PlayTo(20);
        Quit();

        MoveClock(TimeSpan.FromDays(1));
        Start("desk", seconds: 5);
        string[] played = WhenPlayed();
        Assert.Equal(2, played.Distinct().Count());
        Quit();
        Start("desk", seconds: 5);
        // The first visit to the question ended without an answer. If closing it had stamped the
        // save with the current time, the desk's date would differ now.
        Assert.Equal(played, WhenPlayed());

        static string[] WhenPlayed() =>
            [.. Question!.Node.GetAllBelow<Label>().Where(static it => it.Node.Name == "Played")
                .Select(static it => it.Text)];
    }

    [Fact]
    public void What_the_game_writes_by_itself_does_not_count_as_played()
    {
        StartAtLevel(10);
        var played = Document.importantData.lastSave;
        Play(60);
        // A minute of frames without input may write saves, yet lastSave must stay as it was.
        // After a press the next save has to bring a newer time.
        Assert.Equal(played, LastPlayed());
        Input.FeedPress(true, default);
        Play(1);
        Assert.NotEqual(played, LastPlayed());

        static DateTime LastPlayed()
        {
            // The save is asked for first and then given a second of frames, so that lastSave is
            // read after the write.
            SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
            Play(1);
            return Document.importantData.lastSave;
        }
    }

    [Fact]
    public void A_window_that_is_closed_after_a_day_out_of_sight_was_played_the_day_before()
    {
        StartAtLevel(10);
        Input.FeedPress(true, default);
        Play(1);
        // The data object and the time are kept before the clock moves, because the checks run
        // after the game has ended.
        var (player, played) = (Document.importantData, Device.Now);
        // No frame runs while the window is minimised.
        MoveClock(TimeSpan.FromDays(1));
        // The save is written when the clock is already a day further. It has to bear the day of
        // the last press and not that of the closing.
        Quit();
        Assert.Equal(played.Date, player.lastSave.Date);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Presses_at_the_question_which_save_goes_on_do_not_count_as_played(bool isAnswered)
    {
        ExpectError("The versions of the save cannot be had");
        StartAtLevel(10, "desk");
        Quit();
        Start("laptop");
        PlayTo(20);
        var playedThere = Document.importantData.lastSave;
        Quit();
        // With the backend out of reach, the desk goes on from 10 to 12 without seeing the
        // laptop's 20. Once it is back, a minute of play is enough for the question to appear.
        TakeBackendAway();
        Start("desk");
        PlayTo(12);
        var playedHere = Document.importantData.lastSave;
        BringBackendBack();
        Play(60);

        MoveClock(TimeSpan.FromDays(1));
        Input.FeedPress(true, default);
        Play(1);
        // The last card is the backend's save. Pressing it opens the confirmation, and without the
        // confirming press the question stays unanswered.
        Question!.Node.GetAllBelow<Button>().Last(static button => button.Node.Name == "Select").Click();
        Play(2);
        // When it is answered, frames run one at a time until the question has gone, so that
        // hardly any play follows the answer.
        if (isAnswered) Nodes.First<ResolveSaveConfirmationUI>()!.confirmButton.Click();
        while (isAnswered && Question != null) GameLoop.Step();
        SaveGameAssistant.SaveAll(forceUpload: false);
        GameLoop.Step();
        // The time read from disk must be the one of the save that goes on: the laptop's if its
        // save was chosen, the desk's if nothing was decided. The presses themselves came a day
        // later and must not show up in either.
        Assert.Equal(isAnswered ? playedThere : playedHere,
            SaveGameAssistant.LoadUserProfile().persistedData.importantData.lastSave);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void What_was_done_offline_is_sent_at_the_next_start_that_is_not_cut_short(int steps)
    {
        StartAtLevel(10);
        Quit();
        Start(online: false);
        Document.characterData.currentLocationName = "attic";
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: true);
        Quit();
        // This run ends after 0 to 3 frames. However far it got, it must not lose the note that
        // the character part is still unsent.
        Start(seconds: 0);
        GameLoop.Step(steps);
        Quit();

        Start(seconds: 10);
        Assert.Equal("attic", CharacterData.Deserialize(PartAtBackend("characterData"))!.currentLocationName);
    }

    [Fact]
    public void What_changes_during_an_upload_goes_with_the_next()
    {
        StartAtLevel(10);
        // With real threads the upload can wait for the lock that BeginUpload holds while this
        // thread goes on changing the save.
        Tasks.UsesThreads = true;
        Document.characterData.currentLocationName = "attic";
        using (BeginUpload())
        {
            // This comes after the save was packed, so it can't be part of the running upload.
            // "attic" was set before and travels with it.
            Document.questProgressData.FTUECompleted = true;
            SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
        }
        while (!Saves.lastSaveRequestCompleted) StepSlowly();
        // Finishing the upload clears the marks of what it carried. The quest part has to keep its
        // mark, or its change would never be sent.
        Assert.Equal(PersistedDataFlags.QuestProgressData, Document.commonData.unsentParts);

        Tasks.UsesThreads = false;
        Play(10);
        Assert.Equal(PersistedDataFlags.None, Document.commonData.unsentParts);
        Assert.True(QuestProgressData.Deserialize(PartAtBackend("questProgressData"))!.FTUECompleted);
    }

    [Fact]
    public void Who_closes_the_window_during_an_upload_finds_all_of_the_last_win_on_the_other_device()
    {
        StartAtLevel(10, "desk");
        Tasks.UsesThreads = true;
        // Both parts of the win are changed while an earlier upload is held up, so neither is in
        // it. Closing has to wait for that upload and then send the rest.
        using (BeginUpload())
        {
            Document.importantData.currentLevel = 11;
            SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
            Document.questProgressData.FTUECompleted = true;
            SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
        }
        GameStart.Quit(LetThreadsWork);
        // GameStart.Quit ends the game without clearing its state, so the reset is done here
        // before another device starts.
        ResetGame(keepsClock: true);

        Start("laptop");
        Assert.Equal((11, true), (Profile.CurrentLevel, Document.questProgressData.FTUECompleted));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    public void The_backend_lacks_nothing_of_a_win_after_which_the_window_is_closed(int frames)
    {
        StartGame().SkipToMap();
        MapVisit.ArriveAt(12);
        LevelWay.Enter(12);
        Tasks.UsesThreads = true;
        Core.Get<SessionAssistant>()!.GameWin();
        // The window closes 0, 1, 2 or 4 frames after the win, which places the end at different
        // stages of saving and sending.
        GameLoop.Step(frames);
        GameStart.Quit(LetThreadsWork);
        // Winning level 12 makes 13 the current one. No unsent part may be left once the game has
        // closed.
        Assert.Equal((13, PersistedDataFlags.None), (Profile.CurrentLevel, PlayerSave.Device.unsentParts));
    }

    [Fact]
    public void The_backend_has_the_diamonds_for_moves_that_were_bought_and_not_played()
    {
        StartGame().SkipToMap();
        MapVisit.ArriveAt(12);
        LevelWay.SetGems(50);
        LevelWay.Enter(12);
        LevelWay.RunOutOfMoves();
        Tap("Buy");
        AwaitTurn();
        GameStart.Quit();
        // The player had 50 diamonds and paid for moves without using them. The balance is 50
        // again after closing, and that state has been sent.
        Assert.Equal((50, PersistedDataFlags.None),
            (Core.Get<Inventory>()!.DiamondsItem.quantity, PlayerSave.Device.unsentParts));
    }

    /// <summary>
    /// Goes on until the save has been packed and is on its way. It doesn't arrive before the result is disposed.
    /// </summary>
    IDisposable BeginUpload()
    {
        // The log may already hold such entries from earlier uploads, so a new one is recognised
        // by the count going up.
        int earlier = Log.Count(IsPacked);
        // The lock is taken before the upload is asked for. In the other order the upload could be
        // through before it is held up. The caller has to dispose it, or the upload can't finish.
        var held = LocalBackend.Lock(Backend.Home(Player));
        SaveGameAssistant.SaveAll(forceUpload: true);
        while (Log.Count(IsPacked) == earlier) StepSlowly();
        Assert.False(Saves.lastSaveRequestCompleted);
        return held;

        static bool IsPacked(LogEntry entry) => entry.Text.Contains("Prepare to Push");
    }

    static void StepSlowly()
    {
        // The pause comes first, so that the frame sees what the threads have finished meanwhile.
        LetThreadsWork();
        GameLoop.Step();
    }

    /// <summary>
    /// Longer than the program lets them before each step when it closes: a busy machine may need it.
    /// </summary>
    static void LetThreadsWork() => Thread.Sleep(100);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nothing_is_written_between_a_price_and_its_goods(bool forceUpload)
    {
        StartAtLevel(10);
        Document.importantData.extraFp = 5;
        SaveGameAssistant.SaveAll(forceUpload);
        // SaveAll has been called, but nothing may be on disk before the frame ends. A price of 5
        // without its goods would be a loss if the game stopped here.
        Assert.Equal((0, 0), Written());
        Document.characterData.toysNewCount = 1;
        GameLoop.Step();
        // The goods were changed after SaveAll and still go out in the same write, so the file
        // goes from (0, 0) straight to (5, 1).
        Assert.Equal((5, 1), Written());

        static (int Price, int Goods) Written()
        {
            // The profile is read back from the device's files, because the Document in memory
            // would already show both changes.
            var written = SaveGameAssistant.LoadUserProfile().persistedData;
            return (written.importantData.extraFp, written.characterData.toysNewCount);
        }
    }

    [Fact]
    public void A_save_that_cannot_be_fetched_is_not_overwritten()
    {
        StartAtLevel(10, "desk");
        Quit();
        Start("laptop");
        PlayTo(20);
        string part = Directory.GetFiles(HomeAtBackend, "characterData.*").Single();
        string text = File.ReadAllText(part);
        Quit();
        // Half of the text is no complete JSON. The laptop is closed before this, so that it can't
        // write the part anew.
        File.WriteAllText(part, text[..(text.Length / 2)]);

        Start("desk");
        Assert.True(Profile.isReady);
        PlayTo(11);
        // The desk goes on with its own save, but it doesn't know what it would replace, so the
        // backend must keep 20.
        Assert.Equal(20, LevelAtBackend());

        // It is tried again, and then the player has the say.
        File.WriteAllText(part, text);
        Play(40);
        Assert.NotNull(Question);
        Assert.Equal(20, LevelAtBackend());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_is_played_while_the_backends_disk_is_away_is_sent_unasked_when_it_is_back(bool restarted)
    {
        ExpectError("The versions of the save cannot be had");
        StartAtLevel(10);
        PlayTo(11);
        TakeBackendAway();
        // The same outcome is expected whether the game runs on through the outage or is started
        // anew during it.
        if (restarted)
        {
            Quit();
            Start();
        }
        Assert.True(Profile.isReady);
        PlayTo(12);
        Play(60);

        BringBackendBack();
        Play(60);
        // Nobody else has written since this device sent level 11. Its own last version is still
        // there, so 12 goes up without a question.
        Assert.Equal((null, 12), (Question, LevelAtBackend()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_begins_anew_while_the_backends_disk_is_away_can_choose_at_the_next_start(bool isBackDuringPlay)
    {
        ExpectError("The versions of the save cannot be had");
        StartAtLevel(10, "desk");
        Quit();
        TakeBackendAway();
        Start("laptop", seconds: 6);
        // The device is new and can't reach any save, so the player is asked what to do. The other
        // button begins a new game instead of trying again.
        Trouble!.OtherButton.Click();
        Play(3);
        PlayTo(12);
        if (isBackDuringPlay)
        {
            BringBackendBack();
            Play(60);
        }
        Quit();

        if (!isBackDuringPlay) BringBackendBack();
        Start("laptop", seconds: 5);
        Assert.NotNull(Question);
        // The new game at 12 and the desk's at 10 have no common past. Neither may replace the
        // other until the player has chosen, no matter when the backend came back.
        Assert.Equal((12, 10), (Document.importantData.currentLevel, LevelAtBackend()));
    }

    [Fact]
    public void Who_brings_the_backends_disk_on_a_new_device_and_tries_again_goes_on()
    {
        ExpectError("The versions of the save cannot be had");
        StartAtLevel(10, "desk");
        Quit();
        TakeBackendAway();
        Start("laptop", seconds: 6);
        Assert.Contains(FolderOf("backend"), Trouble!.Reason.text);
        Trouble.MainButton.Click();
        // The backend is still away, so trying again has to end in the same message. Trouble is
        // looked up anew below for that reason.
        Play(7);

        BringBackendBack();
        Trouble!.MainButton.Click();
        Play(5);
        Assert.Equal((null, 10), (Trouble, Profile.CurrentLevel));
    }

    [Fact]
    public void Who_has_played_on_two_computers_can_choose_when_they_begin_to_share_a_backend()
    {
        StartAtLevel(60, "laptop");
        Quit();
        // The laptop's backend is put aside, so the desk starts one of its own. When the laptop
        // meets that one, both hold progress that the other has never seen.
        Directory.Move(FolderOf("backend"), FolderOf("laptop's own"));
        StartAtLevel(20, "desk");
        Quit();

        Start("laptop", seconds: 5);
        Assert.NotNull(Question);
        Choose(card: 0);
        Play(10);
        Assert.Equal((60, 60), (Profile.CurrentLevel, LevelAtBackend()));
    }

    void TakeBackendAway()
    {
        Directory.Move(FolderOf("backend"), FolderOf("away"));
        // Moving the folder away isn't enough, since the game could make a new, empty one. A file
        // of the same name prevents that.
        File.WriteAllText(FolderOf("backend"), "Nobody can make a folder here");
    }

    void BringBackendBack()
    {
        // The file has to go first, because the move needs the name to be free.
        File.Delete(FolderOf("backend"));
        Directory.Move(FolderOf("away"), FolderOf("backend"));
    }

    [Fact]
    public void A_new_device_does_not_begin_anew_unasked_over_a_save_that_cannot_be_fetched()
    {
        var (part, text) = DamageSaveAtBackend();

        // The message isn't there after 2.5 seconds but is after 4.5, so a short delay raises no
        // alarm.
        Start("laptop", seconds: 2.5);
        Assert.Null(Trouble);
        Play(2);
        Trouble!.MainButton.Click();
        Play(6);
        // Trying again with the file still damaged must not pass for a finished comparison.
        Assert.False(Saves.IsPersistedDataSynchronized);

        File.WriteAllText(part, text);
        Trouble!.MainButton.Click();
        Play(5);
        Assert.Null(Trouble);
        Assert.True(Profile.isReady);
        Assert.Equal(10, Profile.CurrentLevel);
    }

    [Fact]
    public void A_damaged_save_at_the_backend_locks_nobody_out_and_is_not_overwritten()
    {
        var (part, text) = DamageSaveAtBackend();

        Start("laptop", seconds: 5);
        // The text differs from the one for a backend that can't be reached, which names the
        // folder.
        Assert.Equal(LocalizedString.Of("start/damaged_save"), Trouble!.Reason.text);
        Trouble.OtherButton.Click();
        Play(3);
        Assert.True(Profile.isReady);
        PlayTo(6);
        Play(60);
        // The player goes on to level 6 on the device alone, without further messages, and the
        // damaged save isn't replaced. Once the file is whole again, the two games differ and the
        // player is asked.
        Assert.Equal((null, 10), (Trouble, LevelAtBackend()));

        File.WriteAllText(part, text);
        Play(40);
        Assert.NotNull(Question);
    }

    [Theory]
    [InlineData(true, 10)]
    [InlineData(false, 1)]
    public void Who_begins_anew_while_the_saves_are_compared_again_waits_for_that(bool isRepaired, int level)
    {
        var (part, text) = DamageSaveAtBackend();
        Start("laptop", seconds: 5);
        if (isRepaired) File.WriteAllText(part, text);
        // This starts another comparison, and the press on the next line falls into it. A press
        // that took effect at once could begin a new game over a save that is just being found.
        Account.TryUpdateCurrentUser();
        Trouble!.OtherButton.Click();
        Play(5);
        // With the file repaired, the comparison finds level 10 and the press is of no account.
        // With it still damaged, the game waits for a second press, which then begins at level 1.
        Assert.Equal(isRepaired, Profile.isReady);

        // In the repaired case the message has gone by now, hence the null check.
        Trouble?.OtherButton.Click();
        Play(5);
        Assert.Equal((null, true, level), (Trouble, Profile.isReady, Profile.CurrentLevel));
        Assert.Equal(10, LevelAtBackend());
    }

    /// <summary>
    /// Looked up at each use, since the message can close and a new one can take its place.
    /// </summary>
    static StartTroublePopup? Trouble => Nodes.First<StartTroublePopup>();

    /// <returns>The file, and what it held.</returns>
    (string, string) DamageSaveAtBackend()
    {
        StartAtLevel(10, "desk");
        string part = Directory.GetFiles(HomeAtBackend, "characterData.*").Single();
        string text = File.ReadAllText(part);
        // The path and the text are read while the game still knows its player. The file is
        // emptied after closing, so that the end of the run can't write over the damage.
        Quit();
        File.WriteAllText(part, "");
        return (part, text);
    }

    [Theory]
    [InlineData("[{")]
    [InlineData("[null]")]
    [InlineData("""[{ "key": "importantData", "version": 1 }]""")]
    public void The_backend_finds_its_saves_again_when_their_list_is_damaged(string heads)
    {
        // The three lists are cut off, hold a null entry, or hold an entry with just a key and a
        // version. Each counts as unreadable, and the versions have to be found from the part
        // files instead.
        ExpectError("heads.json cannot be read");
        StartAtLevel(10, "desk");
        Quit();
        File.WriteAllText(Path.Combine(HomeAtBackend, "heads.json"), heads);

        Start("laptop");
        Assert.Equal(10, Profile.CurrentLevel);
    }

    [Theory]
    [InlineData("desk")]
    [InlineData("laptop")]
    public void A_damaged_id_is_not_another_player(string device)
    {
        ExpectError("player.txt cannot be read");
        StartAtLevel(7, "desk");
        string player = Player;
        Quit();
        // The id is cut to its first 16 characters. The desk could still know it from its own
        // save, but the laptop has nothing except the backend, and both must arrive at the same
        // player.
        File.WriteAllText(Path.Combine(FolderOf("backend"), "player.txt"), player[..16]);

        Start(device);
        Assert.Equal((player, 7), (Player, Profile.CurrentLevel));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_save_that_makes_room_for_another_player_is_kept_even_if_all_of_it_was_sent(bool online)
    {
        StartAtLevel(7);
        var (first, id) = (Player, Document.commonData.tovariUserId);
        // This is the condition the case depends on: with nothing left to send, the device's copy
        // might seem dispensable. Deleting the player's data at the backend then makes that copy
        // the last one.
        Assert.Equal(PersistedDataFlags.None, Document.commonData.unsentParts);
        Quit();
        Backend.DeleteAll(first);

        Backend.SignIn("second");
        Start(online: online);
        Assert.Equal(1, Profile.CurrentLevel);
        Quit();

        Backend.SignIn(first);
        Start(online: online);
        // The first player's save was put aside when the second one started, and is taken up
        // again. The user id shows that it is the same save and not a new one at level 7.
        Assert.Equal((7, id), (Profile.CurrentLevel, Document.commonData.tovariUserId));
    }

    [Fact]
    public void Fast_mode_uploads_nothing()
    {
        StartAtLevel(10);
        PurlpawsEnvironment.origEnvType = EnvType.Dev1;
        // The mode is set after the first ten levels have been sent, so the backend has a known
        // 10. Neither the ordinary save nor the forced one may change it.
        Helpers.EditorFastMode = true;
        PlayTo(11);
        SaveGameAssistant.SaveAll(forceUpload: true);
        Play(1);
        Assert.Equal(10, LevelAtBackend());
    }

    [Fact]
    public void Saving_all_without_force_stays_on_the_device()
    {
        StartAtLevel(10);
        Document.importantData.currentLevel = 11;
        SaveGameAssistant.SaveAll(forceUpload: false);
        Play(10);
        Assert.Equal(11, SaveGameAssistant.LoadUserProfile().persistedData.importantData.currentLevel);
        // Level 11 is on the device and stays there for ten seconds of play. Save with force:
        // false on a single category does lead to an upload, as the tests with PlayTo show.
        Assert.Equal(10, LevelAtBackend());
    }

    [Fact]
    public void Players_with_like_names_have_saves_of_their_own()
    {
        var parts = new Dictionary<string, string> { ["importantData"] = "{}" };
        // The two names differ in one sign. If the backend turned both into the same folder name,
        // the second player would see the first one's heads.
        Assert.NotNull(Backend.Upload("tom.cat", "desk", Backend.Heads("tom.cat"), parts));
        Assert.True(new HeadVersionCollection(Backend.Heads("tom_cat")).IsEmpty);
    }

    [Fact]
    public void A_backend_without_room_is_asked_again_now_and_then()
    {
        StartAtLevel(10);
        // A folder under the name of the file to be written makes the write fail. Versions 1 to 8
        // are blocked, so the next number is covered however many uploads there were.
        for (int version = 1; version < 9; version++)
            Directory.CreateDirectory(Path.Combine(HomeAtBackend, $"importantData.{version}.json.new"));
        Tasks.UsesThreads = true;
        Profile.AddLevel(1);
        SaveGameAssistant.SaveAll(forceUpload: true);
        // At least 300 frames run, so that retries in quick succession would be counted. If no
        // failure has been logged by then, the loop waits longer, up to 6000 frames, for the
        // upload's thread.
        for (int frame = 0; frame < 300 || (CountFailures() == 0 && frame < 6000); frame++)
        {
            Thread.Sleep(frame < 300 ? 1 : 10);
            GameLoop.Step();
        }
        // One failure must be seen, and two are allowed for a retry within the time. More would
        // mean that it is tried again almost every frame.
        Assert.InRange(CountFailures(), 1, 2);
        while (!Saves.lastSaveRequestCompleted) StepSlowly();

        int CountFailures() => Log.Count(static entry => entry.Text.Contains("Failed saving profile"));
    }

    [Fact]
    public void An_upload_whose_answer_was_lost_is_known_again_but_not_that_of_another_device()
    {
        StartAtLevel(10, "desk");
        // This is the state of a device that has asked for an upload and still knows the versions
        // from before it.
        Document.commonData.dataSyncWasRequested = true;
        Document.commonData.syncedDataVersions = Backend.Heads(Player);
        var versions = Document.commonData.syncedDataVersions;
        var ownUpload = Backend.Upload(Player, Device.Id, versions,
            new Dictionary<string, string> { ["characterData"] = "{}" });
        var heads = new HeadVersionCollection(ownUpload!);
        // The heads are newer than the known versions, but they come from this device and a
        // request was open, so they count as its own. Without an open request, or with heads from
        // the laptop, they don't.
        Assert.True(heads.EqualsToVersionPairs(versions, syncRequested: true, Device.Id));
        Assert.False(heads.EqualsToVersionPairs(versions, syncRequested: false, Device.Id));

        var others = Backend.Upload(Player, "laptop", ownUpload!,
            new Dictionary<string, string> { ["characterData"] = "{}" });
        Assert.False(new HeadVersionCollection(others!).EqualsToVersionPairs(ownUpload, syncRequested: true,
            Device.Id));
    }

    [Fact]
    public void After_a_restored_backup_no_other_devices_game_passes_for_ones_own()
    {
        StartAtLevel(10);
        var (player, home) = (Player, HomeAtBackend);
        // The bytes of the backend's files at level 10 are kept in memory. Putting them back later
        // undoes the progress to 20, which the device has already recorded as sent.
        var backup = Directory.GetFiles(home).ToDictionary(static path => path, File.ReadAllBytes);
        PlayTo(20);
        Quit();
        var undone = Backend.Heads(player);

        foreach (string path in Directory.GetFiles(home)) File.Delete(path);
        foreach (var (path, content) in backup) File.WriteAllBytes(path, content);
        // Another device goes on from there, and comes to the same numbers.
        foreach (var part in undone)
        {
            // Each round uploads the part's own text again under the laptop's name and raises its
            // version by one, until it equals the number that the undone upload had.
            while (Backend.Fetch(player, part.key) is var (version, text) && version < part.version)
            {
                Backend.Upload(player, "laptop", Backend.Heads(player),
                    new Dictionary<string, string> { [part.key] = text });
            }
        }

        Start(seconds: 5);
        // The numbers match what the device remembers, so the version alone can't tell the saves
        // apart. The writer has to be compared as well, and the player is asked.
        Assert.NotNull(Question);
        Assert.Equal(10, LevelAtBackend());
    }

    [Fact]
    public void A_device_that_never_hears_the_answer_to_its_uploads_raises_no_question()
    {
        StartAtLevel(9);
        for (int level = 10; level < 13; level++)
        {
            Document.importantData.currentLevel = level;
            Document.commonData.dataSyncWasRequested = true;
            // The open request is written to the device before the upload is made, as it would be
            // in a real one. The Kill afterwards means that the new version is never recorded
            // there.
            UserProfileUtils.WriteProfileOnDevice(SaveGameAssistant.SaveProgressKey, Saves.userProfile);
            Backend.Upload(Player, Device.Id, Backend.Heads(Player),
                new Dictionary<string, string> { ["importantData"] = Document.importantData.GetSaveData() });
            Kill();

            Start();
            // Three rounds show that lost answers don't add up to a difference that looks like
            // another device's work.
            Assert.Null(Question);
            Assert.Equal(level, Profile.CurrentLevel);
        }
    }

    [Fact]
    public void The_slower_of_two_devices_overwrites_nothing()
    {
        StartAtLevel(10, "desk");
        var known = Backend.Heads(Player);
        var important = new ImportantData { currentLevel = 30 };
        var parts = new Dictionary<string, string> { ["importantData"] = important.GetSaveData() };
        // The laptop's upload is based on the versions that the desk knows too. It succeeds, and
        // from then on the desk's knowledge is out of date.
        Assert.NotNull(Backend.Upload(Player, "laptop", known, parts));

        PlayTo(11);
        // The desk's level 11 is refused, because it rests on versions that have been replaced.
        // Instead of overwriting 30, the game asks.
        Assert.Equal(30, LevelAtBackend());
        Assert.NotNull(Question);
    }

    [Fact]
    public void Players_who_take_turns_offline_keep_their_own_progress()
    {
        StartAtLevel(3);
        string first = Player;
        // Level 9 is reached offline, so the backend still has 3 when the second player takes
        // over. The 9 has to survive on the device in a save of its own.
        GoOffline();
        PlayTo(9);

        ChangePlayer("second");
        Assert.Equal("second", Player);
        Assert.Equal(1, Profile.CurrentLevel);
        PlayTo(6);

        ChangePlayer(first);
        Assert.Equal(first, Player);
        Assert.Equal(9, Profile.CurrentLevel);
        // The first player's return also sends what was still open.
        Assert.Equal(9, LevelAtBackend());
    }

    [Fact]
    public void A_full_disk_takes_nothing_from_players_who_take_turns()
    {
        ExpectError("The save cannot be written");
        StartAtLevel(3);
        string first = Player;
        GoOffline();
        PlayTo(9);

        // The two paths are the current save and the copy that is kept for the first player.
        // Folders under the names of the new files make both writes fail.
        string[] inTheWay = Array.ConvertAll(["PlayerProgress", $"PlayerProgress-{first}"],
            key => Path.Combine(FolderOf("desk"), "saves", key + ".json.new"));
        // Outstanding writes are finished before the folders are put in the way, or level 9 might
        // not have reached the disk.
        SaveFiles.Finish();
        foreach (string path in inTheWay) Directory.CreateDirectory(path);
        ChangePlayer("second");
        Assert.Equal(1, Profile.CurrentLevel);
        foreach (string path in inTheWay) Directory.Delete(path);
        ChangePlayer(first);
        // The change of players couldn't store anything, yet level 9 must not have been replaced
        // by the second player's game.
        Assert.Equal(9, Profile.CurrentLevel);
    }

    [Fact]
    public void Who_plays_while_the_shared_folder_takes_nothing_is_told_once_and_loses_nothing()
    {
        StartAtLevel(9);
        // The next upload of this part gets the current version plus one. Blocking just that name
        // makes it fail until the folder is deleted.
        int version = Array.Find(Backend.Heads(Player), static head => head.key == "importantData")!.version;
        string inTheWay = Path.Combine(HomeAtBackend, $"importantData.{version + 1}.json.new");
        Directory.CreateDirectory(inTheWay);
        PlayTo(10);
        Play(10);
        Assert.Contains(FolderOf("backend"), Trouble!.Reason.text);
        Trouble.MainButton.Click();
        PlayTo(11);
        Play(10);
        // The uploads still fail at level 11, but the message was closed once and doesn't come
        // again.
        Assert.Null(Trouble);

        Directory.Delete(inTheWay);
        // No save is asked for here. The open upload has to be repeated by itself within the ten
        // seconds.
        Play(10);
        Assert.Equal(11, LevelAtBackend());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_logs_out_and_in_again_goes_on(bool online)
    {
        StartAtLevel(9);
        string id = Player;
        if (!online) GoOffline();
        PlayTo(10);

        // An empty id stands for a logout. The save then belongs to nobody, and the same player's
        // return has to find level 10 again, even if it was reached offline.
        SignIn("");
        Play(2);
        Assert.True(string.IsNullOrEmpty(Document.importantData.playerOrvantaId));
        Assert.Null(Nodes.First<HintUI>());
        SignIn(id);
        Play(30);
        Assert.Equal(id, Player);
        Assert.Equal(10, Profile.CurrentLevel);
    }

    [Fact]
    public void What_is_played_between_a_logout_and_the_same_players_return_is_kept()
    {
        StartAtLevel(9);
        string id = Player;
        SignIn("");
        Play(2);
        GoOffline();
        PlayTo(12);

        SignIn(id);
        Play(30);
        // Level 12 was played while nobody was logged in. It must go to the returning player and
        // not be replaced by the 9 from before the logout.
        Assert.Equal(12, Profile.CurrentLevel);
    }

    [Fact]
    public void The_platform_and_its_crash_reports_go_on_through_a_fresh_start()
    {
        ExpectError("The yarn snapped");
        StartAtLevel(9);
        var sdk = Orvanta.OrvantaGamesSdk.Instance;
        // The game's own objects are made anew by this, but the platform's instance has to be the
        // same one afterwards.
        Helpers.ResetApp("splash");
        Play(5);
        Assert.Same(sdk, Orvanta.OrvantaGamesSdk.Instance);

        ChangePlayer("second");
        Assert.Equal("second", Player);
        EngineLog.Exception(new InvalidOperationException("The yarn snapped"));
        // One report for one exception: none would mean that the reporting was lost in a restart,
        // two that it was set up again on top of the old one.
        Assert.Single(Directory.GetFiles(Path.Combine(Folders.Data, "reports")));
    }

    [Fact]
    public void Another_player_waits_until_the_change_of_screen_is_over()
    {
        StartAtLevel(9);
        string id = Player;
        // With the save's player id blank, signing in with the old id is a change of player for
        // the game.
        Document.importantData.playerOrvantaId = "";
        var saves = Saves;
        var fade = new Node("Fade").Add(new FadeController());
        fade.FadeIn(FadeController.LoadScreenType.Loading);
        Assert.True(fade.IsFading);

        SignIn(id);
        GameLoop.Step();
        // The change has been noticed but has to wait while the fade runs. After ten seconds the
        // fade is over and the save object is another one.
        Assert.Same(saves, Saves);
        Play(10);
        Assert.NotSame(saves, Saves);
    }

    [Fact]
    public void The_game_speaks_the_players_language_of_the_platform()
    {
        Start();
        var texts = Core.Get<LocalizationAssistant>()!;
        // The platform gives a language with a region, and the region must not keep German from
        // being found.
        SignIn("somebody else", "de-AT");
        Assert.Equal("German", texts.current_language);
    }

    [Fact]
    public void A_gift_of_the_games_makers_is_given_once()
    {
        StartAtLevel(10);
        var coins = Core.Get<Inventory>()!.GetInventoryItemByBaseGUID(Core.Get<Inventory>()!.initialData.coinsItem)!;
        var gift = new PatchData { guid = coins.baseGUID, value = new InventoryItemData { quantity = 500 } };
        Backend.AddGrant(Player, "sorry", gift);
        Quit();

        Start();
        Assert.Equal(500, Coins());
        Assert.Empty(Backend.Grants(Player));

        // The game ended before the backend could forget it.
        Document.importantData.appliedPatches.Add("sorry");
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
        Play(10);
        // The save already lists the gift's id as applied and has been sent. Adding the gift once
        // more gives the state in which the backend still holds what the player has received.
        Backend.AddGrant(Player, "sorry", gift);
        Kill();
        // The first start there takes over the save, the second one asks for gifts.
        Start("laptop");
        Quit();
        Start("laptop");
        // The amount stays 500 instead of rising to 1000, as the id is found in the save that came
        // from the desk. The gift is still removed from the backend.
        Assert.Equal(500, Coins());
        Assert.Empty(Backend.Grants(Player));

        // The item is found by its reference id in the current Document, because the inventory's
        // objects differ from run to run. Single also fails if the coins appear twice.
        int Coins() =>
            Document.importantData.inventoryData.Single(item => item.refItemGUID == coins.referenceGUID).quantity;
    }
}
