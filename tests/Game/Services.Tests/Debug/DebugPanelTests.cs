/*
 * Drives the debug panel as the makers of the game would: by its buttons on the screen, by its
 * delegates in code and by the lines it shows. StartForMakers resets the game and starts it in the
 * Dev1 environment, which gives it a panel; the plain StartGame of the first test has none. Both
 * leave the game in a level, and StartAtHome goes on from there to the cat's room. Clicks often
 * set off work over several frames, so tests wait with Play or StepUntil before they look.
 */
using SkiaSharp;

namespace Purlpaws.Tests.Debugging;

public class DebugPanelTests : GameTest
{
    static DebugPanel Panel => Core.Get<DebugPanel>()!;
    static SessionAssistant Session => Core.Get<SessionAssistant>()!;

    [Fact]
    public void The_players_build_has_no_panel_whatever_its_files_say()
    {
        var stage = StartGame(level: "1");
        Preferences.SetInt(PurlpawsEnvironment.CustomEnvKey, (int)EnvType.Dev1);
        // The stored preference asks for the makers' environment, and the restart gives the game
        // its chance to read it. The panel must still be missing.
        stage.Restart();
        AwaitTurn();
        Assert.Null(DebugPanel.AddDelegate("Cheat", () => { }));
        Assert.Null(Nodes.First<DebugSwitcher>());
    }

    [Fact]
    public void A_maker_opens_the_panel_and_wins_the_level_by_hand()
    {
        StartForMakers();
        // The order matters: the panel is opened and unlocked before a category and its button can
        // be tapped, and locked again at the end.
        foreach (string button in (string[])["Debug", "Unlock", "Match3", "Complete the level", "Lock"])
        {
            Tap(button);
            Play(0.1);
        }
        // Current level 2 shows that the win was counted in the profile, beyond the end of the
        // board.
        StepUntil(() => Core.Get<ProfileAssistant>()!.CurrentLevel == 2);
    }

    [Fact]
    public void Who_skips_the_first_hour_has_its_garment_and_none_of_its_lessons_left()
    {
        StartForMakers();
        DebugPanel.GetDelegate("Complete FTUE", "Progress")!.Click();
        AwaitScreen(SceneName.Map);
        StepUntil(TutorialHelper.KnittedItemExists);
        Assert.All((string[])["first_knitting", "second_knitting", "open_shop", "first_purchase"], static lesson =>
            Assert.Equal(Quest.State.Completed,
                Core.Get<QuestManager>()!.GetQuest(new Tables().GuidOf($"quest/{lesson}"))!.state));
    }

    [Fact]
    public void A_locked_panel_shows_its_lines_and_leaves_the_board_to_the_player()
    {
        StartForMakers();
        Panel.IsOpen = true;
        Panel.SetCategoryStatus("Session", true);
        // Both are read before the swipe, which changes the list of moves and the count.
        var (move, moves) = (Session.FindMoves()[0], Session.movesCount);
        // The panel is open but was never unlocked, so the finger has to reach the board through
        // it.
        Swipe(move.from, move.to);
        AwaitTurn();

        Assert.Equal(moves - 1, Session.movesCount);
        Assert.Contains(Nodes.All<Label>(), label => label.Text.StartsWith($"Score: {Session.score} /"));
    }

    [Fact]
    public void The_frame_counter_tells_a_slow_machine()
    {
        StartForMakers();
        var counter = Nodes.First<FpsCounter>()!;
        counter.EnableCounter();
        using var canvas = new SKNoDrawCanvas(9, 16);
        for (int picture = 0; picture < 20; picture++)
        {
            // Two steps share a picture, which takes a tenth of a second.
            MoveClock(TimeSpan.FromSeconds(0.1 - 2 * Time.Step));
            GameLoop.Step();
            GameLoop.Step(() => Camera.DrawAll(canvas, SKRect.Create(9, 16)));
        }
        // Pictures 0.1 s apart make 10 a second. A counter of steps would show about 20 and fall
        // outside the range.
        Assert.InRange(counter.fps, 8, 11);
    }

    [Fact]
    public void A_repeated_error_keeps_one_line_and_can_open_the_panel()
    {
        StartForMakers();
        DebugPanel.OpensOnError = true;
        ExpectError("Dropped stitch");
        for (int i = 0; i < 3; i++) EngineLog.Error("Dropped stitch");
        EngineLog.Warning("Loose stitch");
        EngineLog.Info("Plain stitch");
        Play(0.1);

        Assert.True(Panel.IsOpen && DebugPanel.GetCategoryStatus(DebugPanel.Errors));
        // Three equal errors make one line and the warning makes another. The plain information
        // gets none, so exactly two categories come out.
        Assert.Equal([DebugPanel.Errors, DebugPanel.Warnings],
            Panel.Values.Where(line => line.Value.Contains(" stitch")).Select(line => line.Key.Category));
    }

    [Fact]
    public void A_maker_reads_events_one_after_another()
    {
        StartForMakers();
        DebugPanel.GetDelegate("Show Events", "Analytics")!.Click();
        foreach (string name in (string[])["knit", "purl"])
            Core.Get<IAnalyticController>()!.LogEvent(name, new Payload { ["stitches"] = 7 }, AnalyticsLayer.Service);
        AwaitText("knit");
        AwaitText("stitches: 7");
        Play(0.5);
        // Two events were logged at once, but the second is shown only after the first has been
        // closed.
        PressBack();
        AwaitText("purl");

        // The window may not exist yet. The chain then gives null, and comparing with true turns
        // that into another frame of waiting.
        static void AwaitText(string text) => StepUntil(() =>
            Nodes.First<LogEventDebugUI>()?.Node.GetAllBelow<Label>().Any(label => label.Text == text) == true);
    }

    [Fact]
    public void Every_button_can_be_pressed()
    {
        // These two speak in errors, as "Type Board Stats" does.
        AllowError("Test exception", "[Log Root Objects]");
        var pressed = new HashSet<(string, string)>();
        // A plate has buttons of its own, and so has the home screen.
        foreach (var start in (Action[])[() => StartForMakers(), () => StartForMakers("6"), StartAtHome])
        {
            start();
            // The list is copied, since a click can restart the game and change the panel's
            // buttons during the loop.
            var buttons = Panel.Buttons.Where(button => button.name != "Type Board Stats")
                .Where(button => SystemVoice.Exists || !button.name.StartsWith("Play_")).ToList();
            foreach (var (name, category) in buttons.Select(button => (button.name, button.category)))
            {
                // The set lasts through all three starts, so a button found in several of them is
                // pressed once.
                if (!pressed.Add((name, category))) continue;
                // The last one may have ended the level, or started the game anew.
                if (DebugPanel.GetDelegate(name, category) == null) start();
                if (name.StartsWith("Play_")) AccessibilitySamples.Settings.ViewModel.SetTtsEnabled(true);
                DebugPanel.GetDelegate(name, category)!.Click();
                Play(0.1);
                // A click may change the scene or restart the game, so the next button waits for a
                // loaded scene. GetOrDefault bears the moment without a manager.
                StepUntil(() => Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: true });
            }
        }
        // The sweep would also pass with too few buttons, so these three names prove that it
        // reached the special ones.
        Assert.Contains(pressed, static button => button.Item1 == "Fill FishBowl");
        Assert.Contains(pressed, static button => button.Item1 == "Enable Force Update");
        Assert.Contains(pressed, static button => button.Item1 == "Knit available");
    }

    static void StartAtHome()
    {
        StartForMakers();
        Core.Get<SceneManager>()!.LoadScene(SceneName.Cat);
        StepUntil(static () => Core.Exists<MainMenu>() && Core.Get<SceneManager>()!.IsSceneFullyLoaded);
    }

    static void StartForMakers(string level = "1")
    {
        ResetGame();
        // The environment is set between the reset and the start, so that the game already starts
        // as a makers' build.
        PurlpawsEnvironment.origEnvType = EnvType.Dev1;
        GameStart.Run(new GameOptions { DataFolder = Folders.Data, Level = level });
        AwaitTurn();
    }
}
