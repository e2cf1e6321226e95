using System.CommandLine;
using Shell;

namespace Purlpaws.Tools;

/// <summary>
/// A player without any sense in the whole game: taps buttons and anywhere, swipes, turns the wheel, makes real moves,
/// presses back, pulls at the window and leaves for the map at any moment. Nothing may be logged as an error, and
/// wherever it has got to, buttons and the back key must bring it to a map that is at rest.
/// </summary>
public sealed partial class Monkey
{
    const int ShortPause = 6, LongestPause = 40, LongestSwipe = 300, MostSizes = 4;
    const int ActionsPerOuting = 400, PartyLevel = 40;

    /// <summary>Now and then the computer sleeps: days, deals and events begin and end on any screen.</summary>
    const float MostHoursAsleep = 60;

    readonly RandomSource chance;
    readonly SortedSet<string> seen = new(StringComparer.Ordinal);

    Monkey(int seed) => chance = new RandomSource(seed);

    internal static Command Topic()
    {
        var actions = new Option<int>("--actions") { Description = "How many", DefaultValueFactory = _ => 10_000 };
        var players = new Option<int>("--players")
        {
            Description = "So many share the actions, each with the next seed",
            DefaultValueFactory = _ => 2,
        };
        var seed = new Option<int>("--seed")
        {
            Description = "Equal seeds act alike; an odd one is a new player, an even one has come far",
            DefaultValueFactory = _ => 1,
        };
        var data = new Option<string>("--data")
        {
            Description = "A player's data to go on with instead, and to change",
            HelpName = "DIR",
        };
        var hasty = new Option<bool>("--hasty")
        {
            Description = "Clicks and presses the back key several times, while things still move; none of it may pay, "
                + "or leave a screen, against the player's will",
        };
        var command = new Command("monkey", "Random taps, swipes and back keys in the whole game")
        {
            actions, players, seed, data, hasty,
        };
        command.SetAction(given => RunAll(given.GetValue(actions), Math.Max(1, given.GetValue(players)),
            given.GetValue(seed), given.GetValue(data), given.GetValue(hasty)) == 0 ? 0 : 1);
        return command;
    }

    /// <returns>What went wrong, and the screens, levels and popups that it came by.</returns>
    public static (IReadOnlyList<string> Faults, IReadOnlySet<string> Seen) Run(
        int actions, int seed, string? data = null, bool isHasty = false)
    {
        var monkey = new Monkey(seed);
        using var faults = new Faults();
        using var stage = new Stage(seed: seed, data: data);
        if (data == null && seed % 2 == 0) monkey.GrowUp(stage);
        int done = 1;
        var witness = isHasty ? new Witness(mishap => faults.Add($"Seed {seed}, action {done}. {mishap}")) : null;
        for (; done <= actions; done++)
        {
            if (witness != null) monkey.ActInHaste(witness);
            else monkey.Act();
            // Mostly in haste: faults hide in the middle of animations.
            monkey.Pause(monkey.chance.Range(0, 5) == 0 ? LongestPause : ShortPause);
            if (done % ActionsPerOuting != 0 && done != actions) continue;
            if (!monkey.FindsWayBack())
            {
                faults.Add($"Stuck after {done} actions {Whereabouts()}{witness?.Story}");
                break;
            }
            // On the way back the monkey takes its time, and may buy something.
            witness?.Forget();
            foreach (string lack in SecondDevice.FindLacks()) faults.Add(lack);
        }
        return ([.. faults.All], monkey.seen);
    }

    /// <returns>The number of faults.</returns>
    static int RunAll(int actions, int players, int firstSeed, string? data, bool isHasty)
    {
        RenderImage.AreDrawn = false;
        var seenByAll = new SortedSet<string>(StringComparer.Ordinal);
        int count = 0;
        for (int seed = firstSeed; seed < firstSeed + players; seed++)
        {
            var (faults, seen) = Run(actions / players, seed, data, isHasty);
            foreach (string fault in faults) Console.WriteLine(fault);
            Console.WriteLine($"Seed {seed}: {actions / players} actions, {faults.Count} faults");
            seenByAll.UnionWith(seen);
            count += faults.Count;
        }
        Console.WriteLine($"Seen: {string.Join(", ", seenByAll)}");
        return count;
    }

    /// <summary>
    /// Gives the player a grown save: every tab is open, and there are things to spend and to play with.
    /// </summary>
    void GrowUp(Stage stage)
    {
        const int firstLevel = 25, lastLevel = 45, coins = 20_000, toys = 5;
        stage.SkipToMap();
        Outfitter.Adopt(chance.Range(0, 2) == 0 ? "cat_tabby" : "dog_corgi");
        Outfitter.DressUp();
        Outfitter.Give(HomeVisit.Laundry);
        var inventory = Core.Get<Inventory>()!;
        inventory.IncCount(inventory.CoinsItem, coins);
        foreach (var toy in Enum.GetValues<ToysType>()) inventory.IncCount(inventory.GetToy(toy)!, toys);
        int level = chance.Range(firstLevel, lastLevel);
        MapVisit.Reach(level);
        if (level > PartyLevel) MapVisit.KnitForParty();
        MapVisit.EnterMap();
    }

    void Pause(int mostFrames)
    {
        GameLoop.Step(chance.Range(0, mostFrames));
        LookAround();
    }

    void Act()
    {
        switch (chance.Range(0, 200))
        {
            case < 1: LeaveForMap(); break;
            case < 3: MoveClock(TimeSpan.FromHours(chance.Range(0f, MostHoursAsleep))); break;
            case < 12: PressBack(); break;
            case < 80: TapButton(); break;
            case < 130 when IsPlayersTurn: MakeMove(); break;
            case < 160: TapAt(Anywhere()); break;
            case < 166: TurnWheel(); break;
            case < 169: ResizeWindow(); break;
            case < 170: ResizeWhileHolding(); break;
            default: SwipeAnywhere(); break;
        }
    }

    /// <summary>
    /// Goes to the map, as the game does of its own accord: from a screen that nothing covers. Not while the bar
    /// is there, which would go on to the tab that was tapped.
    /// </summary>
    static void LeaveForMap()
    {
        if (Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: true } screens
            && screens.CurrentScene is not (null or Splash) && Front.ViewAt(Screen.Size / 2) == null
            && Core.Get<UIBottomPanelManager>() is { IsUICreated: false })
            screens.LoadScene(SceneName.Map);
    }

    void TapButton()
    {
        if (FindButton() is { } button) Tap(button);
    }

    Control? FindButton()
    {
        var within = Nodes.All<Control>().FindAll(static control => CanTap(control.Node));
        return within.Count > 0 ? within[chance.Range(0, within.Count)] : null;
    }

    void MakeMove()
    {
        var moves = Core.Get<SessionAssistant>()!.FindMoves();
        if (moves.Count == 0) return;
        var move = moves[chance.Range(0, moves.Count)];
        Swipe(move.from, move.to);
    }

    void SwipeAnywhere()
    {
        var from = Anywhere();
        Swipe(from, from + new Vector2(chance.Range(-1f, 1f), chance.Range(-1f, 1f)) * LongestSwipe);
    }

    void TurnWheel()
    {
        Input.FeedMove(Anywhere());
        Input.FeedWheel(new Vector2(0, chance.Range(-5f, 5f)));
        GameLoop.Step();
    }

    /// <summary>Gives the window another size: at once, or in steps, as by pulling at its edge.</summary>
    void ResizeWindow()
    {
        for (int steps = chance.Range(1, MostSizes + 1); steps > 0; steps--)
        {
            Screen.SetWindow(chance.Range(270, 1600), chance.Range(360, 1400));
            GameLoop.Step(chance.Range(1, ShortPause));
        }
    }

    /// <summary>Some desktops resize by a key, while the mouse drags something.</summary>
    void ResizeWhileHolding()
    {
        Input.FeedPress(true, Anywhere());
        GameLoop.Step();
        ResizeWindow();
        Input.FeedPress(false, Anywhere());
        GameLoop.Step();
    }

    Vector2 Anywhere() => new Vector2(chance.Next(), chance.Next()) * Screen.Size;

    void LookAround()
    {
        if (Core.GetOrDefault<SceneManager>()?.CurrentScene is { } screen) seen.Add(screen.SceneName);
        if (Game.CurrentLevelNumber > 0) seen.Add($"level {Game.CurrentLevelNumber:000}");
        foreach (var view in Nodes.All<BaseUI>()) seen.Add(view.Node.Name);
    }
}
