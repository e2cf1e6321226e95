using System.Globalization;
using GameLogging;

namespace Purlpaws;

/// <summary>What the command line can ask of the game.</summary>
public sealed record GameOptions
{
    /// <summary>Where preferences and saves go; null for the usual place.</summary>
    public string? DataFolder { get; init; }

    /// <summary>The backend's own folder, if several games share one; null for one beside the player's data.</summary>
    public string? BackendFolder { get; init; }

    /// <summary>
    /// The seed of the game's random generator, for the same chances in every run; null for new ones.
    /// </summary>
    public int? Seed { get; init; }

    /// <summary>A level to open at once: its number, or the name of a test board.</summary>
    public string? Level { get; init; }

    /// <summary>Whether the tutorial gives its lessons; by default it does, unless a level is opened at once.</summary>
    public bool? Lessons { get; init; }
}

/// <summary>The game's first and last calls.</summary>
public static class GameStart
{
    /// <summary>
    /// The most steps that the game waits for its last upload, so that closing the window takes no longer than a few
    /// seconds.
    /// </summary>
    const int MostStepsToSend = 300;

    /// <summary>An upload of the save is on its way.</summary>
    public static bool IsSending => Core.GetOrDefault<SaveGameAssistant>() is { lastSaveRequestCompleted: false };

    /// <summary>
    /// Reading and writing documents is slow the first time: let that pass beside the rest of the start.
    /// </summary>
    public static void WarmUp() => Task.Run(static () =>
    {
        var settings = DotNetJsonParser.saveSettings;
        string text = DotNetJsonParser.Serialize(Snapshot.Of(new PersistedData()), indented: false, settings);
        DotNetJsonParser.Deserialize<PersistedData>(text, settings);
    });

    public static void ChooseFolders(GameOptions options)
    {
        if (options.DataFolder != null) Folders.Use(options.DataFolder);
        else Folders.UseUsual("Purlpaws");
    }

    public static void Run(GameOptions options)
    {
        ChooseFolders(options);
        SaveFiles.ReadAhead(SaveGameAssistant.SaveProgressKey);
        LocalBackend.Folder = options.BackendFolder ?? "";
        if (options.Seed is { } seed) RandomSource.Shared.Seed(seed);
        Art.CacheFolder = Path.Combine(Folders.Cache, "art");
        GameLogger.Setup(LoggerConfig.Load());

        RegisterPieces();
        RegisterEngineScenes();
        if (options.Level != null) Splash.ChosenLevel = ReadLevel(options.Level);
        TutorialSetup.GivesLessons = options.Lessons ?? options.Level == null;
        Scenes.Load(ProjectScenes.splashSceneName);
        // Last, as its paint waits until the fonts have been looked through.
        Surroundings.Texture = Art.Get("scenes/surroundings");
    }

    /// <summary>Sets up the drawing layers, and the templates of all subsystems.</summary>
    internal static void RegisterPieces()
    {
        DrawLayers.Use();
        Subsystems.RegisterTemplates();
    }

    /// <summary>
    /// Ends the game. Changes in the save are still sent to the backend, as the player may go on at another device.
    /// </summary>
    /// <param name="pause">Leaves time for that between two steps.</param>
    public static void Quit(Action? pause = null)
    {
        // Both before the upload, or another device would lack a win that still waits for a booster, or the money that
        // is given back.
        Core.Map<SessionAssistant>(static session => session.ConcludeWin());
        if (Core.GetOrDefault<SceneManager>()?.CurrentScene is Game level) level.ReturnUnplayed();
        Core.Map<SaveGameAssistant>(static saves => saves.CheckDirtyFlagsAndSave(withUpload: true));
        for (int step = 0; step < MostStepsToSend && IsSending; step++)
        {
            GameLoop.Step();
            pause?.Invoke();
        }
        Device.TellQuit();
        SaveGameAssistant.WriteOrAsk();
    }

    static void RegisterEngineScenes()
    {
        Scenes.Register(ProjectScenes.splashSceneName, SplashScene.Build);
        Scenes.Register(ProjectScenes.menuSceneName, static () => { });
        Scenes.Register(ProjectScenes.mainSceneName, Game.BuildScene);
    }

    /// <summary>
    /// A level by its number, or a test board by its name; null, with a logged error, if it isn't there.
    /// </summary>
    static LevelProfileAsset? ReadLevel(string name)
    {
        bool isNumber = int.TryParse(name, CultureInfo.InvariantCulture, out int number);
        return LevelFiles.Read(isNumber ? $"{number:000}" : "test/" + name) is { } level
            ? new LevelProfileAsset(isNumber ? number : 1, "", level)
            : null;
    }
}
