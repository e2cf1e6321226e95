/*
 * Plays the game through its screens, buttons and clock and compares the events that come out with
 * what is expected. NewEvents and NewTitles return only what has come since they were last called,
 * so a bare call to NewEvents throws away what a test does not want to see. StartGame leaves the
 * events of starting up to be read, while StartQuietly leaves none. Some tests restart the game to
 * see what is remembered in the saved state, and two read the written files directly.
 */
namespace Purlpaws.Tests.Analytics;

/// <summary>What the makers get from a game that is really played.</summary>
public class JourneyTests : AnalyticsTest
{
    /// <summary>
    /// The lists are compared whole and in order, so adding, dropping or moving an event in the
    /// opening, the winning or the losing of a level means changing them here.
    /// </summary>
    [Fact]
    public void A_first_evening_gives_each_event_once_and_in_order()
    {
        var stage = StartGame();
        AwaitLevel(1);
        Play(2);
        Assert.Equal(
        [
            "onboarding appOpen", "newProfileCreated", "session start", $"abtest {ABGroup.Group} add",
            "onboarding level0001 popup start", "onboarding level0001 popup end",
            "saga level start", "onboarding level0001 start", "ctr ftue start_level_1 start",
            "onboarding level0001 move01 start",
        ], NewTitles());

        Win();
        Assert.Equal(
        [
            "onboarding level0001 end", "ctr ftue finish_level_1 start", "saga level end complete",
            "win_popup_progress_type", "onboarding level0001 knitButton start",
        ], NewTitles().Where(IsNotOfTheBoard));

        // Level 3 is played twice: the first try ends as a fail, and Replay begins a second one,
        // which is why the popup and start events come again. Leaving by the back button and the
        // cross ends that one as abandoned.
        LevelWay.Enter(3);
        LevelWay.Lose();
        Tap("Replay");
        AwaitTurn();
        PressBack();
        Tap(LevelWay.Await<QuitLevelUI>(seconds: 1).crossButtonBig);
        AwaitScreen(SceneName.Map);
        Assert.Equal(
        [
            "onboarding level0003 popup start", "onboarding level0003 popup end",
            "saga level start", "onboarding level0003 start", "ctr ftue start_level_3 start",
            "onboarding level0003 end", "ctr ftue finish_level_3 start", "saga level end fail",
            "onboarding level0003 popup start", "onboarding level0003 popup end",
            "saga level start", "onboarding level0003 start",
            "ctr ftue tap_exit_button start", "ctr ftue tap_quit_game_menu start",
            "onboarding level0003 close", "onboarding level0003 end", "saga level end abandon",
        ], NewTitles().Where(IsNotOfTheBoard));

        Core.Get<ProfileAssistant>()!.SetFtueType(FTUEStepType.Level);
        stage.Restart();
        Play(5);
        // The new profile and the joining of a test group are reported on the first start only;
        // the opening of the app and the session are reported again after the restart.
        Assert.Equal(["onboarding appOpen", "session start"],
            NewTitles().Where(static title => !title.Contains("level")));

        // Events of single moves and of destroyed pieces depend on how the board falls out, so
        // they are left out where the frame of a level is compared.
        static bool IsNotOfTheBoard(string title) => !title.Contains(" move0") && !title.Contains("destroy_");
    }

    /// <summary>
    /// A lost level has used up its moves, so the closeness for moves is 1.00 and both move counts
    /// equal the limit. The other shares stay at 0.00 because nothing was achieved on the board.
    /// </summary>
    [Fact]
    public void The_end_of_a_level_tells_how_it_went()
    {
        StartQuietly();
        int limit = Game.CurrentLevel!.limit;
        Play(3);
        LevelWay.LoseAndLeave();

        var end = NewEvents().Single(static sent => sent.Title == "saga level end fail");
        Assert.Equal(
        [
            "standardData", "abtestData", "locationData", "userstatsData", "balancesData", "rewardData", "boardData",
            "netgemsData", "clothesData", "levelData", "closenessData",
        ], end.Groups);
        Assert.Equal("{'moves':'1.00','color':'0.00','obstacles_cleared':'0.00','stars':'0.00'}", end["closenessData"]);
        Assert.Equal(($"{limit}", $"{limit}", "1"),
            (end["levelData/mc"], end["boardData/moves_count"], end["boardData/time_scale"]));
        // The clocks are checked within inclusive ranges, since the time spent on losing and
        // leaving is added to the three seconds played. The wall clock may lag a little behind the
        // game clock.
        Assert.InRange(int.Parse(end["boardData/game_clock_seconds"]!), 5, 7);
        Assert.InRange(int.Parse(end["boardData/wall_clock_seconds"]!), 4, 7);
        Assert.Equal("{'net':0,'sink':0,'source':0}", end["netgemsData"]);
        Assert.Equal("1", end["userstatsData/max_game_level"]);
    }

    /// <summary>
    /// The first world has 4 levels, so overall level 7 is level 3 of the second world. That world
    /// has 6 levels, and 3 / 6 gives the design value 0.5. The attempts reported are the total of
    /// 3, not the other counter, which is 1.
    /// </summary>
    [Fact]
    public void The_location_counts_levels_within_their_world_and_knows_a_replay()
    {
        StartQuietly();
        Core.Get<WorldDB>()!.Load(
        [
            new World { index = 1, worldGUID = "one", locations = [new() { levelsCount = 4 }] },
            new World { index = 2, worldGUID = "two", locations = [new() { levelsCount = 6 }] },
        ]);
        Saved.lastVisitedLevel = 7;
        var tries = Core.Get<ProfileAssistant>()!.userProfile.GetLevelData(7);
        (tries.attemps, tries.totalAttempts) = (1, 3);

        // The group is read before it is serialized, while it is still a nested Payload whose
        // values can be fetched by key.
        var location = (Payload)AnalyticHelper.GetPayload(PL.Location)["locationData"]!;
        Assert.Equal([2, 3.0, 7, 6, "0.5", "replay", 3, Logger<ILevelAnalyticsLogger>().LevelSessionId],
            ((string[])["world", "level", "overall", "max_world_level", "design", "type", "attempts", "levelSessionId"])
            .Select(key => location[key]));
    }

    [Fact]
    public void A_collection_that_began_while_the_game_was_closed_is_told_of()
    {
        var stage = StartGame();
        stage.SkipToMap();
        Collector.Join();
        // Drops what joining the collection has reported, so that the start found below can only
        // come from after the restart.
        NewEvents();
        // No calendar month is longer than 31 days, so the next month has begun whatever the day
        // on which the test starts.
        stage.Restart(TimeSpan.FromDays(31));
        Play(8);

        var start = Assert.Single(NewEvents(), static sent => sent.Title.Contains("mc_start"));
        Assert.Equal(Collector.Model.CollectionId, start["eventData/mc_id"]);
    }

    /// <summary>
    /// Each step is logged twice per round. The first round yields one event per step and the round
    /// after the restart none, so the memory of told steps has to be saved with the player. The
    /// free text "Tap Red Hat" becomes tap_red_hat in the title.
    /// </summary>
    [Fact]
    public void A_first_step_is_told_once_also_across_starts()
    {
        var stage = StartQuietly();
        LogSteps();
        Assert.Equal(["ctr ftue tap_about start", "ctr ftue tap_red_hat start"], NewTitles());

        stage.Restart();
        AwaitLevel(1);
        NewEvents();
        LogSteps();
        Assert.Empty(NewEvents());

        static void LogSteps()
        {
            for (int i = 0; i < 2; i++)
            {
                AnalyticHelper.LogFtue(FTUEEventType.tap_about);
                AnalyticHelper.LogDynamicFtue("Tap Red Hat");
            }
        }
    }

    /// <summary>
    /// The clock is moved between the two pause messages, so only time spent in the background
    /// counts. The limit lies somewhere between 14 and 16 minutes.
    /// </summary>
    [Theory]
    [InlineData(14, 0)]
    [InlineData(16, 1)]
    public void Only_a_long_pause_begins_a_new_session(int minutes, int sessions)
    {
        StartQuietly();
        Device.TellPause(true);
        MoveClock(TimeSpan.FromMinutes(minutes));
        Device.TellPause(false);
        Assert.Equal(sessions, NewTitles().Count(static title => title == "session start"));
    }

    [Fact]
    public void No_event_names_the_machine_or_its_user()
    {
        StartQuietly();
        Device.Facts = Device.Facts with { Name = "Laptop of Ada" };
        Logger<IAccountAnalyticsLogger>().LogDeletePlayerEvent();

        var sent = Assert.Single(NewEvents());
        Assert.Equal(("deletedPlayer", "DESKTOP", "release"), (sent.Title, sent["deviceType"], sent["env"]));
        // Searches the raw text of the file and not the parsed event, so the name would be found
        // in whatever field it had slipped into.
        Assert.DoesNotContain("Ada", File.ReadAllText(EventsPath));
    }

    /// <summary>
    /// Assert.Collection wants exactly one line per check, in this order: the new game first, then
    /// two lines for the one level won, whose numbers are padded to different lengths.
    /// </summary>
    [Fact]
    public void The_platform_hears_of_a_new_game_and_of_each_level()
    {
        StartQuietly();
        Win();
        Assert.Collection(File.ReadAllLines(Path.Combine(Folders.Data, "telemetry.jsonl")),
            static line => Assert.Contains("NewGameStart", line),
            static line => Assert.Contains("\"level_0001\"", line),
            static line => Assert.Contains("\"level_01\"", line));
    }

    /// <summary>
    /// Waits for the winning screen, so that the caller reads the events only after the end of the
    /// level has been handled.
    /// </summary>
    static void Win()
    {
        LevelWay.ReachGoal();
        LevelWay.Await<GameWinUI>();
    }
}
