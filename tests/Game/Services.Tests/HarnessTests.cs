/*
 * Plants mistakes on purpose and checks that the tools for testing report them, and that they stay
 * silent where nothing is wrong. Faulty screens go through Show, which opens them as a Sample and
 * returns the faults found. Other tests drive the finger, the clock, the random player and the
 * Witness, which tells of presses that had an effect the player can't have meant. Several tests
 * come in pairs, one with a fault and one without, since a checker that complains about everything
 * would be useless too.
 */
namespace Purlpaws.Tests;

/// <summary>What the other tests rely on: the harness finds the faults that it promises to find.</summary>
public class HarnessTests : GameTest
{
    const string Probe = "Probe";

    /// <summary>
    /// The key is a piece of the expected message and also names the test case; the value plants
    /// that mistake on an empty screen.
    /// </summary>
    static readonly Dictionary<string, Action<UIRect>> mistakes = new()
    {
        ["The text 'no/such' is missing"] = static screen => screen.AddPhrase("Text", "no/such", Theme.Text),
        ["The text 'not/yet' is missing"] =
            static screen => screen.AddPhrase("Later", "not/yet", Theme.Text).Node.Active = false,
        ["The art 'ui/nothing' is missing"] = static screen => screen.AddImage("Icon", Art.Get("ui/nothing")),
        ["The clip of pets/bramble 'dance' is missing"] = static screen =>
            screen.Node.Add(new Skeleton { Data = SkeletonData.Get("pets/bramble"), StartClip = "dance" }),
        ["The clip 'wiggle' is missing"] = static screen => screen.Node.Add(new ClipPlayer()).Play("wiggle"),
        ["The sound 'Bark' is missing"] = static _ => AudioAssistant.Shot("Bark"),
        ["The sound 'Clack' is missing"] =
            static screen => screen.AddButton("Go", null, new(100)).Node.Add(new ButtonClickSound { sfx = "Clack" }),
        ["Nobody has registered the template 'Nowhere'"] = static _ => Helpers.CreateInstance("Nowhere"),
        ["of 'Probe/Tall' is cut off"] =
            static screen => screen.AddLabel("Tall", "one two three four five six", Theme.Text, new(200, 60)),
        ["of 'Probe/Broken' is cut off"] =
            static screen => screen.AddLabel("Broken", "Strickjackenknopf", Theme.Text, new(200, 900)),
        ["of 'Probe/Edge' is cut off"] =
            static screen => screen.AddLabel("Edge", "At the edge", Theme.Text).At(Anchor.Right),
        ["of 'Probe/Slit/Text' is cut off"] = static screen =>
            screen.AddElement("Slit", new(100), new RectMask()).AddLabel("Text", "Behind a slit", Theme.Text),
        ["The button 'Probe/Low' lies outside the screen"] =
            static screen => screen.AddButton("Low", null, new(200)).At(Anchor.Bottom, 0, 50),
    };

    /// <summary>
    /// Only the keys are handed to xUnit, because strings make readable test cases and delegates
    /// can't be serialised. The test looks up the action itself.
    /// </summary>
    public static TheoryData<string> Mistakes => [.. mistakes.Keys];

    [Theory]
    [MemberData(nameof(Mistakes))]
    public void A_sample_tells_what_is_wrong_with_its_screen(string fault)
    {
        // Only some of the mistakes also log an error, so these are allowed rather than expected.
        AllowError("There is no art", "Nobody has registered");
        Assert.Contains(Show(mistakes[fault]), found => found.Contains(fault));
    }

    /// <summary>
    /// The button lies 5000 down in a view of 600, but scrolling can reach it, unlike 'Probe/Low'
    /// above.
    /// </summary>
    [Fact]
    public void What_can_be_scrolled_into_sight_is_no_fault() => Assert.Empty(Show(static screen =>
    {
        var content = screen.AddScrollView("List", new(600)).Content;
        content.AddButton("Far", null, new(200)).At(0, -5000).AddLabel("Text", "Far down", Theme.Text);
    }));

    [Fact]
    public void A_sample_that_opens_nothing_is_a_fault() => Assert.Contains("isn't on the screen",
        Assert.Single(new Sample(Footprint.LoadingProgress, "", static () => { }).Show(WindowShape.Wide)));

    [Fact]
    public void A_finger_doesnt_reach_a_covered_button()
    {
        StartGame("1");
        AwaitTurn();
        Tap("Menu");
        Play(1);
        // The open menu lies over the speed button, so Tap throws and names the cover instead of
        // pressing through it.
        Assert.Contains("is covered by", Assert.Throws<InvalidOperationException>(() => Tap("GameUI/Speed")).Message);
    }

    [Fact]
    public void A_swipe_makes_a_move_and_the_turn_comes_back_after_it()
    {
        StartGame("1");
        AwaitTurn();
        var session = Core.Get<SessionAssistant>()!;
        var (move, before) = (session.FindMoves()[0], session.movesCount);
        Swipe(move.from, move.to);
        // The turn has to end at once with the swipe, or AwaitTurn would return before the move
        // was made.
        Assert.False(IsPlayersTurn);
        AwaitTurn();
        Assert.Equal(before - 1, session.movesCount);
    }

    [Fact]
    public void The_clock_moves_for_the_game_and_goes_on_while_it_is_closed()
    {
        var stage = StartGame();
        stage.SkipToMap();
        var start = UnbiasedTime.ServerTime;
        MoveClock(TimeSpan.FromHours(5));
        GameLoop.Step();
        Assert.Equal(5, (UnbiasedTime.ServerTime - start).TotalHours, tolerance: 0.01);

        stage.Restart(after: TimeSpan.FromHours(20));
        stage.SkipToMap();
        // 5 hours while running and 20 while closed make 25. The tolerance of 0.01 hours leaves 36
        // s for the time spent playing in between.
        Assert.Equal(25, (UnbiasedTime.ServerTime - start).TotalHours, tolerance: 0.01);
    }

    [Theory]
    [InlineData("spilt milk", null)]
    [InlineData("spilt milk", "torn yarn")]
    [InlineData(null, "torn yarn")]
    public async Task A_test_fails_if_its_errors_arent_those_that_it_expects(string? logged, string? expected)
    {
        // The error goes to the log that this test watches as well, so it must be allowed here for
        // only the inner test to fail.
        AllowError("spilt milk");
        IAsyncDisposable careless = new Careless(expected);
        if (logged != null) EngineLog.Error(logged);
        // Errors are compared with the expected ones on disposal. It must throw for an unexpected
        // error, for a wrong one and for an expected one that never came.
        await Assert.ThrowsAnyAsync<Exception>(async () => await careless.DisposeAsync());
    }

    [Fact]
    public void Equal_seeds_are_equal_players()
    {
        Assert.Equal(PlayerOf(seed: 3), PlayerOf(seed: 3));

        static string? PlayerOf(int seed)
        {
            // Each stage is disposed before the next one starts, so the two players don't meet.
            using var stage = new Stage(seed: seed);
            Stage.AwaitSave();
            return Core.Get<OrvantaController>()!.ProfileId;
        }
    }

    [Fact]
    public void A_monkey_gets_into_a_level_and_breaks_nothing()
    {
        var (faults, seen) = Monkey.Run(actions: 300, seed: 1);
        Assert.Empty(faults);
        // An empty list of faults means little if the monkey never left the first screen, so it
        // must have seen a level.
        Assert.Contains(GameUI.Template, seen);
    }

    /// <summary>
    /// A button comes under the finger of a player who wants to press the map, perhaps just as a curtain has risen.
    /// </summary>
    [Theory]
    [InlineData(5, true, false, "paid without having chosen to")]
    [InlineData(5, true, true, "paid without having chosen to")]
    [InlineData(5, false, false, "left the screen by a press meant for 'map'")]
    [InlineData(60, true, false, null)]
    [InlineData(60, false, false, null)]
    public void Who_watches_a_hasty_player_tells_what_they_didnt_mean_to_do(
        int framesBefore, bool pays, bool aimsAtCurtain, string? told)
    {
        StartGame().SkipToMap();
        var inventory = Core.Get<Inventory>()!;
        // A coin is given first, so that the button has something to take.
        inventory.IncCount(inventory.CoinsItem, 1);
        var tales = new List<string>();
        var witness = new Witness(tales.Add);
        // Switching events off while aiming imitates a curtain over the map. They are on again
        // before the press.
        UIEvents.Enabled = !aimsAtCurtain;
        witness.Aim(Screen.Size / 2);
        UIEvents.Enabled = true;
        witness.Wait(1);
        Kit.NewScreen(Probe).AddButton("Surprise", null, new(400)).Clicked += () =>
        {
            if (pays) inventory.DecCount(inventory.CoinsItem, 1);
            else Core.Get<SceneManager>()!.LoadScene(SceneName.Cat);
        };
        // The button has been there for this many frames when the finger comes down. After 5 the
        // player can't have meant it and one tale is due; after 60 they can, and none is.
        witness.Wait(framesBefore);
        witness.Press();
        if (told == null) Assert.Empty(tales);
        else Assert.Contains(told, Assert.Single(tales));
    }

    [Fact]
    public void Who_watches_a_hasty_player_knows_that_they_look_on_while_they_click()
    {
        StartGame().SkipToMap();
        var inventory = Core.Get<Inventory>()!;
        inventory.IncCount(inventory.CoinsItem, 1);
        var tales = new List<string>();
        var witness = new Witness(tales.Add);
        witness.Aim(Screen.Size / 2);
        int clicks = 0;
        Kit.NewScreen(Probe).AddButton("Surprise", null, new(400)).Clicked += () =>
        {
            // The first click does nothing and the second pays, 8 frames later.
            if (++clicks == 2) inventory.DecCount(inventory.CoinsItem, 1);
        };
        witness.Wait(1);
        witness.Press();
        witness.Wait(8);
        witness.Press();
        // Counting the clicks shows that both presses arrived, so the silence isn't due to a
        // missed button.
        Assert.Equal((2, 0), (clicks, tales.Count));
    }

    [Fact]
    public void Who_watches_a_hasty_player_blames_no_press_for_what_an_earlier_one_began()
    {
        StartGame().SkipToMap();
        Play(1);
        var tales = new List<string>();
        var witness = new Witness(tales.Add);
        witness.Aim(Screen.Size / 2);
        // The tab moves before the screen changes.
        Core.Get<UIBottomPanelManager>()!.UiOnShopClick();
        Kit.NewScreen(Probe).AddButton("Surprise", null, new(400));
        while (Core.Get<SceneManager>() is { IsInTransition: false, CurrentScene: Map }) witness.Press();
        AwaitScreen(SceneName.Shop);
        Assert.Empty(tales);
    }

    /// <summary>
    /// The screen is registered as a template, created and then filled, all within the action that
    /// the sample runs. Its name, Probe, is the first part of the paths in the faults.
    /// </summary>
    static IReadOnlyList<string> Show(Action<UIRect> fill) => new Sample(Probe, "", () =>
    {
        Templates.Register(Probe, static () => Kit.NewScreen(Probe).Node);
        fill(Templates.Create(Probe)!.Rect!);
    }).Show(WindowShape.Wide);

    sealed class Careless : GameTest
    {
        /// <summary>
        /// An expectation set in the constructor is in place before the outer test logs anything.
        /// </summary>
        public Careless(string? expected)
        {
            if (expected != null) ExpectError(expected);
        }
    }
}
