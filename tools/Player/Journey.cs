using System.CommandLine;
using Shell;

namespace Purlpaws.Tools;

/// <summary>
/// A new player in the whole game, with pointer and keyboard: follows the lessons, plays the levels, takes what
/// is given, knits, buys a garment a day, and closes popups. <c>Journey.Hands</c> is what they do on each screen.
/// </summary>
public sealed partial class Journey
{
    /// <summary>Seconds of the game. So long the same may be on the screen, and so long one level may take.</summary>
    const double Patience = 60, PatienceForALevel = 1800;

    const double Beat = 0.4;
    readonly RandomSource chance;
    readonly Stage stage;
    readonly Faults faults;
    readonly HashSet<string> steps = new();
    readonly Ledger ledger = new();
    readonly DailyTally dailies = new();
    int day = 1, seen, reached;

    internal Journey(Stage stage, int seed, Faults faults) =>
        (this.stage, this.faults, chance) = (stage, faults, new RandomSource(seed));

    /// <summary>The game is closed and started again when a lesson, screen or popup is first seen in a level.</summary>
    bool Restarts { get; init; }

    /// <summary>Now and then a tap anywhere, or the back key.</summary>
    bool IsWild { get; init; }

    /// <summary>The date doesn't change, however far the player comes.</summary>
    internal bool StaysToday { get; init; }

    /// <summary>Done once, as soon as the map is at rest.</summary>
    internal Action? Errand { get; set; }

    /// <summary>
    /// The player's level. It goes on counting in endless play, whose first level is the one after the map's last.
    /// </summary>
    internal static int CurrentLevel
    {
        get
        {
            if (Core.GetOrDefault<ProfileAssistant>() is not { isReady: true } profile) return 0;
            var endless = profile.userProfile.persistedData.mapProgressData.unlimLevelData;
            return profile.CurrentLevel + (LevelsHelper.IsUnlimitedLevels() ? Math.Max(1, endless.Count) : 0);
        }
    }

    /// <summary>
    /// Like <see cref="CurrentLevel"/>, which in endless play begins a new round after each hundred levels; this goes
    /// on counting.
    /// </summary>
    int CountLevels()
    {
        int now = CurrentLevel;
        // While the game starts it has none.
        if (now == 0 || now == seen) return reached;
        reached = now > seen ? reached + now - seen : LevelsHelper.IsUnlimitedLevels() ? reached + 1 : now;
        seen = now;
        return reached;
    }

    static PseudoScene? Place => Core.GetOrDefault<SceneManager>()?.CurrentScene;

    internal static Command Topic()
    {
        var to = new Option<int>("--to") { Description = "The level to reach", Required = true, HelpName = "LEVEL" };
        var seed = new Option<int>("--seed") { Description = "Equal seeds act alike", DefaultValueFactory = _ => 1 };
        var data = new Option<string>("--data") { Description = "Where the player's data are kept", HelpName = "DIR" };
        var restarts = new Option<bool>("--restarts") { Description = "Closes and opens the game at every step" };
        var wild = new Option<bool>("--wild") { Description = "Taps anywhere and presses back in between" };
        var command = new Command("journey", "Plays the game from its first start, as a player would")
        {
            to, seed, data, restarts, wild,
        };
        command.SetAction(given =>
        {
            var faults = Run(given.GetValue(to), given.GetValue(seed), given.GetValue(data),
                given.GetValue(restarts), given.GetValue(wild), picture: "journey.png", Console.WriteLine);
            foreach (string fault in faults) Console.WriteLine(fault);
            return faults.Count == 0 ? 0 : 1;
        });
        return command;
    }

    /// <param name="picture">Where to save what is seen if the player gets stuck.</param>
    /// <param name="tell">Hears of each step of the way.</param>
    /// <returns>What went wrong.</returns>
    public static IReadOnlyList<string> Run(int to, int seed = 1, string? data = null, bool restarts = false,
        bool isWild = false, string? picture = null, Action<string>? tell = null)
    {
        using var faults = new Faults();
        RenderImage.AreDrawn = false;
        using var stage = new Stage(seed: seed, data: data, lessons: true);
        try
        {
            var player = new Journey(stage, seed, faults) { Restarts = restarts, IsWild = isWild };
            player.TravelTo(to, tell);
            // With restarts, or as a new day begins, the game may have only just started again.
            Drive.StepUntil(static () => Core.Exists<Inventory>() && !Core.Exists<SplashScreen>()
                && Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: true });
            tell?.Invoke($"At the end: {player.ledger.Sum()}");
            player.dailies.Tell(tell);
            // Closing the window saves.
            stage.Restart();
        }
        catch (Exception error) when (error is TimeoutException or InvalidOperationException)
        {
            faults.Add($"Stuck at {Describe()}: {error.Message}");
            faults.Add($"In reach: {string.Join(", ", InReach().Select(static control => PathOf(control.Node)))}");
            if (picture != null)
            {
                stage.Save(picture);
                faults.Add($"See {Path.GetFullPath(picture)}");
            }
        }
        finally
        {
            RenderImage.AreDrawn = true;
        }
        return [.. faults.All];
    }

    internal void TravelTo(int to, Action<string>? tell = null)
    {
        var (level, advised, sight) = (0, 0, "");
        double forLevel = 0, forSight = 0;
        reached = seen = CurrentLevel;
        while (CountLevels() < to)
        {
            double before = Time.Now;
            ledger.Listen();
            if (IsWild && chance.Range(0, 5) == 0) ActWildly();
            else Act();
            Play(Beat);
            double spent = Math.Max(Beat, Time.Now - before);

            if (CountLevels() > level) (level, forLevel) = (reached, 0);
            if (IsPlayersTurn && advised < level)
            {
                advised = level;
                // By then the garment that bars the way is knitted.
                ledger.TellStops(level, tell);
                Ledger.TellShutAbility(tell);
            }
            if (!StaysToday && Ledger.DayOf(level) > day)
            {
                day++;
                BeginDay();
            }
            string now = $"{Describe()} {Core.GetOrDefault<SessionAssistant>()?.eventCount}";
            if (now != sight) (sight, forSight) = (now, 0);
            if ((forSight += spent) > Patience) throw new TimeoutException("nothing changes");
            if ((forLevel += spent) > PatienceForALevel) throw new TimeoutException("the next level never comes");
            if (Place is null or Splash || !Core.Get<SceneManager>()!.IsSceneFullyLoaded || !steps.Add(Describe()))
                continue;
            tell?.Invoke(Describe());
            if (Restarts) stage.Restart();
        }
    }

    /// <summary>
    /// Restarts the game a day later, wherever the player is. Before the first level there is time to shop.
    /// </summary>
    void BeginDay()
    {
        foreach (string lack in SecondDevice.FindLacks()) faults.Add(lack);
        bool hasDailies = CurrentLevel >= TimeLimitedEventsController.EventsActivationLevel;
        dailies.EndDay();
        stage.Restart(TimeSpan.FromDays(1));
        // Another day brings other luck.
        RandomSource.Shared.Seed(chance.Range(0, int.MaxValue));
        // A restart in the middle of the day would end its count.
        if (hasDailies && !Restarts) dailies.BeginDay();
        Errand = () =>
        {
            Errand = KnitWhatWaits;
            BuyGarment();
        };
    }

    void ActWildly()
    {
        if (chance.Range(0, 3) == 0) PressBack();
        else TapAt(new Vector2(chance.Next(), chance.Next()) * Screen.Size);
    }

    internal static string Describe()
    {
        var shown = Nodes.All<BaseUI>().Select(static view => view.Node.Name)
            .Concat(Nodes.All<BaseTutorialEntry>().Select(static lesson => lesson.tutorialName));
        return $"level {CurrentLevel} on '{Place?.SceneName}' with {string.Join(", ", shown.Order())}";
    }
}
