using System.Collections;
using System.Globalization;

namespace Purlpaws;

/// <summary>Leads through a level: from the way in over the offers to the way out.</summary>
public sealed partial class Game : Component
{
    static Game() => Statics.OnReset(() =>
    {
        CurrentLevel = null;
        CurrentLevelNumber = 0;
    });

    /// <summary>The level being played or about to be; null outside levels.</summary>
    public static LevelProfile? CurrentLevel { get; set; }

    public static int CurrentLevelNumber { get; set; }

    /// <summary>Makes a level the current one: by its number, or a test board by its name. False, with a logged error, if it
    /// can't be read.</summary>
    public static bool TryChooseLevel(string name)
    {
        bool isNumber = int.TryParse(name, CultureInfo.InvariantCulture, out int number);
        string file = Path.Combine(Assets.Folder, "levels", isNumber ? $"{number:000}.txt" : Path.Combine("test", name + ".txt"));
        try
        {
            CurrentLevel = LevelText.Read(File.ReadAllText(file));
            CurrentLevelNumber = isNumber ? number : 1;
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or FormatException)
        {
            GameLogger.Match3.Error("The level '{0}' cannot be read: {1}", name, error.Message);
            return false;
        }
    }

    public static void BuildScene()
    {
        new Node("Backdrop") { Layer = Match3Scene.Backdrop }.Add(new SpriteRenderer { Sprite = Art.Get("scenes/windowsill") });
        Match3Scene.Build();
        new Node("Time Scale").Add<TimeScaleServiceInstaller>();
        new Node("Game").Add<Game>();
    }

    protected override void OnStart() => StartRoutine(Play());

    static IEnumerator Play()
    {
        var (board, session) = (Core.Get<FieldAssistant>()!, Core.Get<SessionAssistant>()!);
        Core.Map<SessionEventBus>(bus => bus.onNoMoreMoves += session.GameLose);
        Core.Map<SessionEventBus>(bus => bus.onReshuffleFailed += session.GameLose);
        board.StartLevel();
        while (!session.isPlaying) yield return null;
        session.OnGameplayStart();
    }
}
