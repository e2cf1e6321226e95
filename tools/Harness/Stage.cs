using Purlpaws.Native;
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>The size of a window in pixels.</summary>
public readonly record struct WindowShape(string Name, int Width, int Height)
{
    /// <summary>The shape in which the game's window opens.</summary>
    public static readonly WindowShape Wide = new("3x4", 720, 960);

    public static readonly WindowShape Narrow = new("9x16", 540, 960);

    public static readonly WindowShape[] Both = [Wide, Narrow];
}

/// <summary>
/// The whole game in a window that isn't there, with its data in a temporary folder. It starts on the splash;
/// <see cref="Drive"/> plays it.
/// </summary>
public sealed class Stage : IDisposable
{
    readonly SKSurface surface;
    readonly WindowShape window;
    GameOptions options;
    readonly string? temporary;

    /// <param name="window">By default <see cref="WindowShape.Wide"/>.</param>
    /// <param name="level">A level's number, or the name of a test board; without one the game starts as usual.</param>
    /// <param name="data">A folder with a player's data, which is kept.</param>
    /// <param name="lessons">The player meets the tutorial's lessons, as a real one does.</param>
    /// <param name="backend">Its folder, if several devices share it.</param>
    /// <param name="later">So much time has passed since the first day of all runs.</param>
    public Stage(WindowShape? window = null, string? level = null, string? language = null, int seed = 1,
        string? data = null, bool lessons = false, string? backend = null, TimeSpan later = default)
    {
        this.window = window ?? WindowShape.Wide;
        surface = SKSurface.Create(new SKImageInfo(this.window.Width, this.window.Height));
        data ??= temporary = Directory.CreateTempSubdirectory("stage-").FullName;
        options = new GameOptions
        {
            DataFolder = data,
            BackendFolder = backend,
            Level = level,
            Seed = seed,
            Lessons = lessons,
        };

        ResetGame();
        MoveClock(later);
        GameStart.ChooseFolders(options);
        // Rivals and contests depend on who plays, so equal seeds are equal players.
        if (!Preferences.Has(DesktopPlatform.PlayerKey)) Preferences.SetText(DesktopPlatform.PlayerKey, $"{seed:x32}");
        if (language != null) Preferences.SetText(LocalizationAssistant.LANGUAGE_KEY, language);
        Preferences.Flush();
        Run();
    }

    public Stage(int width, int height, string? level = null, string? language = null)
        : this(new WindowShape($"{width}x{height}", width, height), level, language)
    {
    }

    /// <summary>The player's save. Steps the game until it is loaded.</summary>
    public static PersistedData AwaitSave()
    {
        StepUntil(static () => Core.GetOrDefault<ProfileAssistant>() is { isReady: true });
        return PlayerSave.Document;
    }

    /// <summary>Goes from the splash to the map, as a player who has the first lessons behind them.</summary>
    public void SkipToMap()
    {
        var saved = AwaitSave();
        saved.questProgressData.FTUECompleted = true;
        saved.questProgressData.questFlags |= QuestFlags.MapScroll;
        // Neither the daily gift, the calendar nor a new collection gets in the way, unless a Visitor asks for it.
        if (saved.importantData is { dailyRewardsTotal: 0 } gifts)
            (gifts.dailyRewardDay, gifts.dailyRewardLastTime) = (0, UnbiasedTime.Now.AddYears(10));
        saved.questProgressData.rewardsCalendarData.lastPresentationTime = UnbiasedTime.Now.AddYears(10);
        (saved.importantData.monthlyCollectionState ??= new()).CurrentState.SetNewCollectionSeen(true);
        // Nor does any news wait until a level is played.
        MapVisit.BookLevel();
        AwaitScreen(SceneName.Map);
    }

    /// <summary>Marks all achievements as collected: from now on none is shown or paid.</summary>
    public static void SkipAchievements()
    {
        var progress = AwaitSave().questProgressData;
        StepUntil(static () => Core.GetOrDefault<QuestManager>() is { isInitialised: true });
        progress.consumedAchievements = Core.Get<QuestManager>()!.GetListOfQuestsWithType(QuestType.AchievementPart)
            .ConvertAll(static part => part.guid);
        progress.completedAchievements.Clear();
    }

    /// <summary>The player closes the window and opens the game again, at once or that much later.</summary>
    /// <param name="data">The data of another device, if the player goes on there.</param>
    /// <param name="meanwhile">What happens to the machine before the game is opened again.</param>
    public void Restart(TimeSpan after = default, string? data = null, Action? meanwhile = null)
    {
        GameStart.Quit();
        options = options with { DataFolder = data ?? options.DataFolder };
        ResetGame(keepsClock: true);
        MoveClock(after);
        meanwhile?.Invoke();
        Run();
    }

    /// <summary>Closes the game without a last save, as a crash would, and starts it again.</summary>
    public void Crash(string? data = null)
    {
        SaveFiles.Finish();
        options = options with { DataFolder = data ?? options.DataFolder };
        ResetGame(keepsClock: true);
        Run();
    }

    /// <summary>A picture of the next frame.</summary>
    public SKImage Take()
    {
        var area = Screen.PlayArea;
        GameLoop.Step(() => Camera.DrawAll(surface.Canvas, SKRect.Create(area.X, area.Y, area.Width, area.Height)));
        return surface.Snapshot();
    }

    /// <summary>Saves a picture of the next frame as a PNG file.</summary>
    public void Save(string file)
    {
        using var picture = Take();
        Save(picture, file);
    }

    public static void Save(SKImage picture, string file)
    {
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var stream = File.Create(file);
        png.SaveTo(stream);
    }

    public void Dispose()
    {
        surface.Dispose();
        GameStart.Quit();
        ResetGame();
        LocalBackend.Folder = "";
        if (temporary != null) Directory.Delete(temporary, recursive: true);
    }

    void Run()
    {
        Screen.SetWindow(window.Width, window.Height);
        GameStart.Run(options);
        // Drawn art stays in memory from stage to stage, and nobody would read these files.
        if (temporary != null) Art.CacheFolder = null;
    }
}
