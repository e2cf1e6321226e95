/*
 * Starts the game, plays on past the splash and checks where the player ends up: in the first
 * level, on the map, or back at the beginning after Helpers.ResetApp. Start has to come before
 * StartAgain, which restarts the stage that Start keeps. Tests that need another environment type
 * set it and call GameStart.Run themselves. AssertAllIsWell closes many of the tests: the scene is
 * loaded, input is enabled and the splash is gone.
 */
using Shell;
using SkiaSharp;

namespace Purlpaws.Tests.App;

public class GameStartTests : GameTest
{
    /// <summary>
    /// Seconds of play after which a start has left the splash and shows its first screen.
    /// </summary>
    const double SplashTime = 5;

    Stage? stage;

    static string CurrentScreen => Core.Get<SceneManager>()!.CurrentScene!.SceneName;
    static QuestProgressData Progress => Core.Get<SaveGameAssistant>()!.userProfile.persistedData.questProgressData;

    void Start() => stage = StartGame();

    void StartAgain(Action change)
    {
        change();
        // The change has to be in the save before the restart, which is why a second is played
        // after this. Only the Quest category is named, so a change should concern quest progress.
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
        Play(1);
        stage!.Restart();
        Play(SplashTime);
    }

    void AssertAllIsWell()
    {
        Assert.True(Core.Get<SceneManager>()!.IsSceneFullyLoaded);
        Assert.True(UIEvents.Enabled);
        Assert.False(Core.Exists<SplashScreen>());
    }

    [Fact]
    public void A_new_player_is_led_into_the_first_level_where_the_music_begins()
    {
        Start();
        Play(1);
        // One second in, the splash is still up and no music has been chosen.
        Assert.Equal((null, Scene.Splash), (Core.Get<MusicPlayer>()!.CurrentFile, SceneHelper.CurrentScene));

        Play(SplashTime - 1);
        Assert.Equal((SceneName.Game, 1), (CurrentScreen, Game.CurrentLevelNumber));
        Assert.StartsWith("gamescreen", Core.Get<MusicPlayer>()!.CurrentFile!.filename);
        AssertAllIsWell();
    }

    [Fact]
    public void Others_go_on_where_they_are()
    {
        Start();
        Play(SplashTime);
        StartAgain(static () => Progress.FTUECompleted = true);
        Assert.Equal(SceneName.Map, CurrentScreen);
        AssertAllIsWell();

        // Nobody is left without a screen, also if the step is one that no screen stands for.
        StartAgain(static () => (Progress.FTUECompleted, Progress.currentFTUEStep) = (false, FTUEStepType.NameCat));
        Assert.Equal(SceneName.Map, CurrentScreen);
    }

    [Fact]
    public void Behind_the_first_curtain_no_popup_opens_and_no_tab_answers()
    {
        Start();
        stage!.SkipToMap();
        MapVisit.Reach(12);
        // The last reward is set to now and the restart comes a day later, so that a new one is
        // due and a popup wants to open.
        PlayerSave.Important.dailyRewardLastTime = UnbiasedTime.Now;
        stage.Restart(TimeSpan.FromDays(1));
        // The tap below must fall while the curtain covers the map; a later one would open the
        // shop.
        StepUntil(static () => Core.GetOrDefault<SplashScreen>() is { Curtain.Node.Active: true });
        Play(0.1);
        TapAt(ScreenAreaOf(Nodes.Named("Tab shop")!).Center);
        StepUntil(static () => Core.Get<UIManager>()!.IsShowingPopup);
        // Still being on the map shows that the tap on the shop's tab went nowhere.
        Assert.Equal(SceneName.Map, CurrentScreen);
        AssertAllIsWell();
    }

    [Fact]
    public void A_level_leaves_its_pieces_to_the_next_one()
    {
        Start();
        Play(SplashTime);
        // The chips are collected while the level is still loaded; slots may be null or empty, so
        // the array can hold nulls.
        var chips = Array.ConvertAll(Slot.allIndexed, static slot => slot?.chip);
        Core.Get<SceneManager>()!.LoadScene(SceneName.Map);
        Play(2);

        Assert.Equal(SceneName.Map, CurrentScreen);
        // The next check lets nulls pass, so this one makes sure that there was a chip at all.
        Assert.Contains(chips, static chip => chip != null);
        Assert.All(chips, static chip => Assert.True(chip == null || chip.IsAlive()));
        AssertAllIsWell();
    }

    /// <summary>
    /// Half a second falls within the splash, while after 5 seconds the first level is up.
    /// </summary>
    [Theory]
    [InlineData(0.5)]
    [InlineData(2)]
    [InlineData(5)]
    public void The_game_can_start_afresh_at_any_moment(double moment)
    {
        Start();
        Play(moment);
        Helpers.ResetApp(ProjectScenes.splashSceneName);
        Play(1 + SplashTime);

        Assert.True(AppDestroyer.WasDestroyed);
        Assert.Equal(SceneName.Game, CurrentScreen);
        Assert.Null(Nodes.First<AppDestroyer>());
        AssertAllIsWell();
    }

    [Fact]
    public void Until_the_splash_is_back_the_window_has_the_colour_of_its_wall()
    {
        Start();
        Play(SplashTime);
        Helpers.ResetApp(ProjectScenes.splashSceneName);
        Play(0.1);
        using var picture = SKBitmap.FromImage(stage!.Take());
        // Single over the distinct pixels means that the whole picture has one colour. The cast
        // through SKColorF brings the theme's colour to the same 8 bits per channel.
        Assert.Equal((SKColor)(SKColorF)Theme.Colors.Wall, Assert.Single(picture.Pixels.Distinct()));
    }

    [Fact]
    public void What_was_to_follow_a_popup_does_not_follow_in_a_game_that_ends()
    {
        Start();
        Play(SplashTime);
        var popup = Core.Get<UIManager>()!.ShowNoConnectionPopup()!;
        popup.Show();
        Play(1);
        bool follows = false;
        // The callback is due only when the popup has gone, and the reset comes before any further
        // frame is played.
        popup.HideAndDestroy(() => follows = true);
        Helpers.ResetApp(ProjectScenes.splashSceneName);
        Play(1 + SplashTime);
        Assert.False(follows);
    }

    [Fact]
    public void The_game_starts_afresh_also_while_the_pet_shows_its_new_clothes()
    {
        Start();
        Play(SplashTime);
        var celebration = UiDressingCatSequenceController.Create();
        // The sequence is left running, so that the reset hits it one second in.
        celebration.StartRoutine(celebration.PlaySequence(new SequenceContext()));
        Play(1);
        Helpers.ResetApp(ProjectScenes.splashSceneName);
        Play(1 + SplashTime);
        AssertAllIsWell();
    }

    [Fact]
    public void Timers_and_the_console_go_on_through_a_fresh_start()
    {
        Start();
        RemoteConsole.StartOnce();
        var timer = TimerHelper.StaticIntervalTimerHelper.CreateInstance();
        int ticks = 0;
        timer.StartTimer(2, () => ticks++);
        GameLogger.Warn("before the fresh start");
        Helpers.ResetApp(ProjectScenes.splashSceneName);
        // With an interval of 2 seconds, 2.5 seconds hold one tick and the next is due at 4. A
        // lost timer would give 0.
        Play(2.5);
        Assert.Equal(1, ticks);

        using var request = HttpRequest.Get(Nodes.First<RemoteConsole>()!.Address!);
        request.Send();
        // The game is not stepped during this wait of up to 10 seconds, so the console has to
        // answer without the game loop.
        Assert.True(SpinWait.SpinUntil(() => request.IsDone, 10_000));
        Assert.Contains("Warning: [General] before the fresh start", request.Text);
    }

    [Fact]
    public void Fast_mode_has_a_pet_without_the_choice()
    {
        PurlpawsEnvironment.origEnvType = EnvType.Dev1;
        GameStart.Run(new GameOptions { DataFolder = Folders.Data });
        Helpers.EditorFastMode = true;
        Play(SplashTime);
        var pets = Core.Get<Inventory>()!.GetInventoryItemsByBaseGUID(GuidHelper.TABBY_CAT_GUID);
        // One entry with quantity 1: the pet is neither missing nor given twice.
        Assert.Equal(1, Assert.Single(pets).quantity);
    }

    [Fact]
    public void A_fresh_start_ends_a_pause()
    {
        Start();
        Play(SplashTime);
        // At scale 0 game time stands still, so the reset has to work without it and bring the
        // scale back to 1.
        TimeScaleUtil.TimeScale = 0;
        Helpers.ResetApp(ProjectScenes.splashSceneName);
        Play(1 + SplashTime);
        Assert.Equal((1f, SceneName.Game), (Time.Scale, CurrentScreen));
    }

    [Fact]
    public void Those_who_make_the_game_can_travel_in_time()
    {
        PurlpawsEnvironment.origEnvType = EnvType.Dev1;
        GameStart.Run(new GameOptions { DataFolder = Folders.Data });
        Play(SplashTime);
        var (now, server) = (UnbiasedTime.Now, UnbiasedTime.ServerTime);
        Press("Add 01:00:00");
        // Without the server delta only the local clock moves.
        Assert.Equal((now.AddHours(1), server), (UnbiasedTime.Now, UnbiasedTime.ServerTime));

        Press("Using Server Delta");
        Press("Add 5.00:00:00");
        // Five days plus the hour added before: once the delta is in use, the server's clock takes
        // the whole jump, not just the last step.
        var jump = new TimeSpan(5, 1, 0, 0);
        Assert.Equal((now + jump, server + jump), (UnbiasedTime.Now, UnbiasedTime.ServerTime));

        static void Press(string button) => DebugPanel.GetDelegate(button, "Time")!.Click();
    }

    [Fact]
    public void Music_that_was_switched_off_stays_off_and_all_buttons_show_it()
    {
        Start();
        Play(SplashTime);
        // Two buttons, of which only the first is clicked, show that a change reaches the others
        // too.
        var buttons = new[] { NewMusicButton(), NewMusicButton() };
        Play(0.1);
        Assert.All(buttons,
            static button => Assert.Equal("ui/icon_music_on", button._iconSwitcher._iconTarget.Sprite!.Name));

        buttons[0].Node.Get<Button>()!.Click();
        Assert.All(buttons,
            static button => Assert.Equal("ui/icon_music_off", button._iconSwitcher._iconTarget.Sprite!.Name));

        // The empty change leaves a plain restart, so what is muted afterwards must come from what
        // the click stored.
        StartAgain(static () => { });
        Assert.True(Core.Get<AudioAssistant>()!.IsMusicMutedByGame);
        Assert.False(Core.Get<AudioAssistant>()!.IsSoundsMutedByGame);

        static MusicButtonChecker NewMusicButton()
        {
            var button = Kit.NewScreen("Menu").AddButton("Music", Art.Get("ui/icon_music_on"), new(140));
            var icon = new IconSwitcher
            {
                _iconTarget = button.Node.Get<Image>()!,
                _onIcon = Art.Get("ui/icon_music_on"),
                _offIcon = Art.Get("ui/icon_music_off"),
            };
            return button.Node.Add(new MusicButtonChecker { _iconSwitcher = icon });
        }
    }
}
