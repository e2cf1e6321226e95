using System.CommandLine;
using Shell;

namespace Purlpaws.Tools;

/// <summary>
/// A player without any sense in the whole game: taps buttons and anywhere, swipes, makes real moves, presses back and
/// leaves for the map at any moment. Nothing may be logged as an error, and in the end the game has to come to rest.
/// </summary>
public sealed class Monkey
{
    const int LongestPause = 40, LongestSwipe = 300;
    const double SecondsToRest = 20;

    readonly RandomSource chance;
    readonly SortedSet<string> seen = new(StringComparer.Ordinal);

    Monkey(int seed) => chance = new RandomSource(seed);

    internal static Command Topic()
    {
        var actions = new Option<int>("--actions") { Description = "How many", DefaultValueFactory = _ => 10_000 };
        var seed = new Option<int>("--seed") { Description = "Equal seeds act alike", DefaultValueFactory = _ => 1 };
        var data = new Option<string>("--data")
        {
            Description = "A player's data to go on with, and to change; by default a new player's",
            HelpName = "DIR",
        };
        var command = new Command("monkey", "Random taps, swipes and back keys in the whole game")
        {
            actions, seed, data,
        };
        command.SetAction(given =>
        {
            var (faults, seen) = Run(given.GetValue(actions), given.GetValue(seed), given.GetValue(data));
            foreach (string fault in faults) Console.WriteLine(fault);
            Console.WriteLine($"Seen: {string.Join(", ", seen)}");
            Console.WriteLine($"{given.GetValue(actions)} actions, {faults.Count} faults");
            return faults.Count == 0 ? 0 : 1;
        });
        return command;
    }

    /// <returns>What went wrong, and the screens, levels and popups that it came by.</returns>
    public static (IReadOnlyList<string> Faults, IReadOnlySet<string> Seen) Run(
        int actions, int seed, string? data = null)
    {
        var monkey = new Monkey(seed);
        using var faults = new Faults();
        using var stage = new Stage(seed: seed, data: data);
        for (int i = 0; i < actions; i++)
        {
            monkey.Act();
            GameLoop.Step(monkey.chance.Range(0, LongestPause));
            monkey.LookAround();
        }
        Play(SecondsToRest);

        if (Core.Get<SceneManager>() is not { IsSceneFullyLoaded: true }) faults.Add("A change of screen never ends");
        if (!UIEvents.Enabled) faults.Add("Input is off");
        return ([.. faults.All], monkey.seen);
    }

    void Act()
    {
        switch (chance.Range(0, 200))
        {
            case < 1: LeaveForMap(); break;
            case < 5: PressBack(); break;
            case < 25: TapButton(); break;
            case < 100 when IsPlayersTurn: MakeMove(); break;
            case < 150: TapAt(Anywhere()); break;
            default: SwipeAnywhere(); break;
        }
    }

    static void LeaveForMap()
    {
        if (Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: true } screens
            && screens.CurrentScene is not Splash)
            screens.LoadScene(SceneName.Map);
    }

    void TapButton()
    {
        var within = Nodes.All<Control>().FindAll(static control => CanTap(control.Node));
        if (within.Count > 0) Tap(within[chance.Range(0, within.Count)]);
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

    Vector2 Anywhere() => new Vector2(chance.Next(), chance.Next()) * Screen.Size;

    void LookAround()
    {
        if (Core.GetOrDefault<SceneManager>()?.CurrentScene is { } screen) seen.Add(screen.SceneName);
        if (Game.CurrentLevelNumber > 0) seen.Add($"level {Game.CurrentLevelNumber:000}");
        foreach (var view in Nodes.All<BaseUI>()) seen.Add(view.Node.Name);
    }
}
