namespace Purlpaws.Tools;

/// <summary>
/// A few lines that put the real game into a state and open a screen there. The gallery draws every sample, and a test
/// opens them all.
/// </summary>
/// <param name="Screen">The template's path, or for a whole screen its <see cref="SceneName"/>.</param>
/// <param name="State">What tells it from other samples of that screen, such as "empty"; "" for the usual one.</param>
/// <param name="Open">Called on the map, in the <see cref="Level"/>, or on the splash. It may play and tap.</param>
public sealed record Sample(string Screen, string State, Action Open)
{
    public string Name => (State == "" ? Screen : $"{Screen}-{State}").Replace('/', '-');

    /// <summary>The level in which it opens, at the player's first turn: a number or a test board's name.</summary>
    public string? Level { get; init; }

    /// <summary>The player meets the tutorial's lessons.</summary>
    public bool Lessons { get; init; }

    /// <summary>The seconds from the opening to the picture.</summary>
    public double Seconds { get; init; } = 1.5;

    /// <summary>Starts a game and opens the sample in it.</summary>
    /// <param name="picture">Where to save what is seen.</param>
    /// <param name="lastly">What else to try there.</param>
    /// <returns>All that is wrong with it.</returns>
    public IReadOnlyList<string> Show(
        WindowShape window, string? language = null, string? picture = null, Action<Faults>? lastly = null)
    {
        using var faults = new Faults();
        using var stage = Start(window, language);
        try
        {
            Reach(stage);
            using var seen = stage.Take();
            if (picture != null) Stage.Save(seen, picture);
            if (!IsShown()) faults.Add($"'{Screen}' isn't on the screen");
            Inspection.Look(faults);
            lastly?.Invoke(faults);
        }
        catch (Exception error)
        {
            faults.Add(error.ToString());
        }
        return [.. faults.All];
    }

    public Stage Start(WindowShape? window = null, string? language = null) =>
        new(window, Level, language, lessons: Lessons);

    /// <summary>Leads from the start of the game to the moment of the picture.</summary>
    public void Reach(Stage stage)
    {
        if (Level != null) AwaitTurn();
        else if (Screen != SceneName.SplashScreen)
        {
            stage.SkipToMap();
            StepUntil(static () => !Core.Exists<SplashScreen>());
        }
        Open();
        Play(Seconds);
    }

    bool IsShown()
    {
        // The splash stays in front while the next screen gets ready behind it.
        if (Screen == SceneName.SplashScreen) return Core.Exists<SplashScreen>();
        var screens = Core.Get<SceneManager>()!;
        if (screens.SceneByName(Screen) is { } whole) return screens.CurrentScene == whole;
        if (Templates.CreateInert(Screen) is not { } model) return false;
        string name = model.Name;
        model.DestroyNow();
        return Nodes.Named(name) != null;
    }
}

/// <summary>
/// The samples of one subsystem. Derive from it in a file <c>…Samples.cs</c> in the subsystem's folder; it is found
/// there without any list.
/// </summary>
public abstract class SampleSet
{
    /// <summary>The samples of all subsystems, by name.</summary>
    public static IReadOnlyList<Sample> All => field ??=
    [
        .. typeof(SampleSet).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(SampleSet)))
            .SelectMany(static type => ((SampleSet)Activator.CreateInstance(type)!).Samples)
            .OrderBy(static sample => sample.Name, StringComparer.Ordinal),
    ];

    protected abstract Sample[] Samples { get; }

    /// <summary>A new screen or popup, not shown yet.</summary>
    protected static T Create<T>(string template) where T : class =>
        Helpers.CreateInstance<T>(template) ?? throw new ArgumentException($"'{template}' makes no {typeof(T).Name}");
}
