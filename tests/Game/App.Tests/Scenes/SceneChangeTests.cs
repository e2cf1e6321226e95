using System.Collections;
using Shell;

namespace Purlpaws.Tests.App;

public class SceneChangeTests : GameTest
{
    /// <summary>
    /// Scene builders, screens and event handlers all write here, so the list shows their order
    /// relative to each other.
    /// </summary>
    readonly List<string> told = new();
    readonly SceneManager screens;
    readonly UIManager ui;

    /// <summary>
    /// The UI is kept across scenes because a change may load another engine scene under it. The
    /// step at the end lets the start screen, the map, come in; its entries are then cleared, so
    /// that a test sees only its own changes.
    /// </summary>
    public SceneChangeTests()
    {
        Subsystems.RegisterTemplates();
        Scenes.Register(ProjectScenes.menuSceneName, () => told.Add("build menu"));
        Scenes.Register(ProjectScenes.mainSceneName, () => told.Add("build main"));
        Scenes.Load(ProjectScenes.menuSceneName);
        CameraManager.Build();
        ui = new Node("UI").Add(new UIManager());
        ui.Node.Add(new LocalizationAssistant());
        ui.Node.KeepAcrossScenes();

        var root = new Node("Screens");
        root.Add(new FadeController());
        root.Add(new SceneController());
        string[] names =
            [SceneName.Map, SceneName.Cat, SceneName.Shop, SceneName.Wardrobe, SceneName.Knitting, SceneName.Game];
        var scenes = Array.ConvertAll(names,
            name => new Node(name, root) { Active = false }.Add(new TestScreen(name, told)));
        screens = root.Add(new SceneManager { scenes = scenes, startScene = scenes[0] });
        GameLoop.Step();
        told.Clear();
    }

    [Fact]
    public void A_curtain_that_was_stopped_on_its_way_can_still_close()
    {
        var cloth = new Node("cloth");
        var curtain = new Node("curtain").Add(new CurtainTransitionAnimation
        {
            startPoint = new Node("start"),
            endPoint = new Node("end") { Position = new(0, 900) },
            target = cloth,
            skeletonAnimation = cloth.Add(new Skeleton()),
        });
        // The cloth is stopped after 0.1 seconds, somewhere between 0 and 900. Closing must still
        // bring it to the start point at 0, though the opening never finished.
        curtain.OpenCurtain();
        Play(0.1);
        Tweens.Kill(cloth);
        curtain.CloseCurtain();
        Play(1);
        Assert.Equal(0, cloth.Position.Y);
    }

    /// <summary>
    /// Tells of each call and then runs the hook, if one is set. Both happen before the first
    /// yield, so a hook acts, or throws, in the midst of the change.
    /// </summary>
    sealed class TestScreen(string name, List<string> told) : PseudoScene
    {
        public Action? Entering, Leaving;

        public override string SceneName => name;
        /// <summary>
        /// Only the game needs the main engine scene. A change among the others stays in the menu
        /// scene, and so builds and cleans nothing.
        /// </summary>
        public override EngineScene Level => name == Purlpaws.SceneName.Game ? EngineScene.Main : EngineScene.Menu;
        public override void CleanBeforeSceneDestroyed() => told.Add($"clean {name}");

        protected override IEnumerator OnBeforeEnter(SceneContext? context)
        {
            told.Add($"enter {name}{(context == null ? "" : " with context")}");
            Entering?.Invoke();
            yield return null;
        }

        protected override IEnumerator OnBeforeExit()
        {
            told.Add($"leave {name}");
            Leaving?.Invoke();
            yield return null;
        }
    }

    TestScreen Named(string name) => (TestScreen)screens.SceneByName(name)!;

    /// <summary>
    /// A change takes the controls away, so each of these three must be back once it has ended.
    /// </summary>
    void AssertPlayerHasControl()
    {
        Assert.True(screens.IsSceneFullyLoaded);
        Assert.True(UIEvents.Enabled);
        Assert.True(ui.CanShowPopup);
    }

    [Fact]
    public void A_change_leaves_the_old_screen_loads_what_the_next_one_needs_and_enters_it()
    {
        screens.SceneLoading += (from, to) => told.Add($"loading {from} {to}");
        screens.SceneLoaded += scene => told.Add($"loaded {scene}");

        screens.LoadScene(SceneName.Game, new SceneContext());
        // Half a second is in the midst of the change, when neither taps nor popups may come
        // through.
        Play(0.5);
        Assert.False(UIEvents.Enabled);
        Assert.False(ui.CanShowPopup);
        Play(1.5);

        // The old screen is left and cleaned before the new engine scene is built, and the new
        // screen is entered only after that. The event at the end must not come before the screen
        // has been entered.
        Assert.Equal(
            ["loading Map PreLevel", "leave map", "clean map", "build main", "enter main with context",
                "loaded PreLevel"],
            told);
        Assert.Equal((SceneName.Game, Scene.PreLevel), (screens.CurrentScene!.SceneName, SceneHelper.CurrentScene));
        Assert.False(Named(SceneName.Map).Node.Active);
        AssertPlayerHasControl();
    }

    [Fact]
    public void Entering_the_current_screen_anew_loads_nothing_unless_asked()
    {
        screens.LoadScene(SceneName.Map, withFading: false);
        Play(0.5);
        Assert.Equal(["leave map", "enter map"], told);

        told.Clear();
        // The same change now cleans and builds as well, because the context asks for it.
        screens.LoadScene(SceneName.Map, new SceneContext { ForceReloadEngineScene = true }, withFading: false);
        Play(0.5);
        Assert.Equal(["leave map", "clean map", "build menu", "enter map with context"], told);
    }

    /// <summary>
    /// The title can depend on both ends: knitting has its own when it is reached from the
    /// wardrobe, but the general one from the shop.
    /// </summary>
    [Theory]
    [InlineData(SceneName.Map, SceneName.Game, "get_ready")]
    [InlineData(SceneName.Game, SceneName.Map, "loading")]
    [InlineData(SceneName.Cat, SceneName.Wardrobe, "wardrobe")]
    [InlineData(SceneName.Wardrobe, SceneName.Knitting, "ppreparing_yarn")]
    [InlineData(SceneName.Shop, SceneName.Knitting, "loading")]
    public void The_loading_screen_says_what_comes(string from, string to, string key)
    {
        // The first change only brings the player to the starting screen, without a curtain. The
        // second is looked at after half a second, while its title still hangs there.
        screens.LoadScene(from, withFading: false);
        Play(0.5);
        screens.LoadScene(to);
        Play(0.5);

        string title = new LocalizedString { localizationKey = $"load_screen/{key}" }.value;
        Assert.Equal(title, Nodes.First<LoadingSceneUI>()!._largeText.text);
        // Two empty texts would be equal as well, so the title must also say something.
        Assert.NotEqual("", title);
    }

    [Fact]
    public void A_screen_that_covers_itself_leaves_the_loading_screen_as_it_is()
    {
        // The album is another kind of loading screen. Asking for it on entering must not replace
        // the wardrobe's title, which is already shown.
        Named(SceneName.Wardrobe).Entering =
            static () => Core.Get<FadeController>()!.InstantShow(FadeController.LoadScreenType.Album);
        screens.LoadScene(SceneName.Wardrobe);
        StepUntil(() => told.Contains("enter wardrobe"));
        Assert.Equal(new LocalizedString { localizationKey = "load_screen/wardrobe" }.value,
            Nodes.First<LoadingSceneUI>()!._largeText.text);
    }

    [Fact]
    public void A_screen_can_send_the_player_on_but_nobody_interrupts_a_change()
    {
        ExpectError("Scene not found", "Already in transition");
        // The shop sends the player on while it is being entered, and that request is carried out
        // afterwards. The map asks while it is being left, and that one is refused.
        Named(SceneName.Shop).Entering = () => screens.LoadScene(SceneName.Wardrobe);
        Named(SceneName.Map).Leaving = () => screens.LoadScene(SceneName.Game);

        // An unknown name is refused before a change begins, so the next call isn't held up by it.
        screens.LoadScene("nowhere");
        screens.LoadScene(SceneName.Shop);
        Play(5);

        Assert.Equal(["leave map", "enter shop", "leave shop", "enter wardrobe"], told);
        Assert.Equal(["Scene not found: nowhere", "Cannot change scene. Already in transition."],
            Log.Where(static entry => entry.Kind == LogKind.Error).Select(static entry => entry.Text));
        AssertPlayerHasControl();
    }

    [Fact]
    public void A_screen_that_fails_never_takes_the_controls_away()
    {
        ExpectError("broken");
        // Both halves of the change throw. Each exception is logged, which makes two, and the shop
        // still becomes the current screen.
        Named(SceneName.Map).Leaving = Named(SceneName.Shop).Entering = static () =>
            throw new InvalidOperationException("broken");
        screens.LoadScene(SceneName.Shop);
        Play(3);
        Assert.Equal(SceneName.Shop, screens.CurrentScene!.SceneName);
        Assert.Equal(2, Log.Count(static entry => entry.Kind == LogKind.Exception));
        AssertPlayerHasControl();
    }

    [Fact]
    public void The_curtain_hangs_until_all_is_there_that_the_first_picture_of_the_next_screen_shows()
    {
        Art.Folder = Art.Folder;
        screens.LoadScene(SceneName.Shop);
        StepUntil(() => screens.CurrentScene!.SceneName == SceneName.Shop);
        var curtain = Nodes.First<LoadingSceneUI>()!._content;

        // From here on pictures load in the background, so they can be late for the first picture
        // of the shop.
        Art.UsesThreads = true;
        // After a slow frame, the step that enters the shop isn't drawn: it shares its picture with the next ones.
        GameLoop.Step(Pacer.MostAtOnce - 2);
        GameLoop.Step(static () => Art.Preload(["scenes/pinboard"]).Forget());
        StepUntil(() => !Art.IsHidden || curtain.AnchoredPosition.Y < 0);
        // Read before the threads are switched off, as it has to tell the state at the moment the
        // wait ended.
        bool isAwaited = Art.IsAwaited;
        Art.UsesThreads = false;
        GameLoop.Step(3);

        Assert.False(isAwaited || Art.IsHidden);
        // The curtain must really be on its way down once nothing is missing.
        Assert.True(curtain.AnchoredPosition.Y < 0);
    }

    [Fact]
    public void Without_content_to_load_a_change_takes_little_longer_than_its_animation()
    {
        // The title comes; later it slides away.
        const double animation = 0.67 + 0.8;
        double ended = 0;
        // If the event never came, the end would stay 0 and the difference would fall below the
        // range.
        screens.SceneLoaded += _ => ended = Time.Real;
        double start = Time.Real;
        screens.LoadScene(SceneName.Shop);
        Play(5);
        // The change may take from 1.47 to 1.67 seconds.
        Assert.InRange(ended - start, animation, animation + 0.2);
        Assert.DoesNotContain(Log, static entry => entry.Kind >= LogKind.Error);
    }
}
