using System.Globalization;
using System.Text;
using static Purlpaws.SessionAssistant;

namespace Sorrel;

/// <summary>
/// A survey for testers: asks how hard a level felt, and writes the answer to a CSV file beside what the developer's
/// switches for the steering said. The game never starts it; a developer calls <see cref="Create"/> in a level.
/// </summary>
public sealed class DDRandomizer : Component
{
    const string Category = DynamicDifficulty.DebugCategory;

    static readonly string[] switchButtons = ["DD Log", "Enable DD", "Override Config"];

    readonly List<(LevelIdentity Level, string Answer, string Result, bool IsWin, int MovesLeft)> results = new();
    DateTime startTime;
    SessionEventBus? session;
    bool ddDisabled, isWin;
    ConfigOverride ddOverrideValue;
    int movesLeft;

    public static DDRandomizer? main { get => field.Alive(); private set; }

    /// <summary>The file for the results. Each run of the game has its own.</summary>
    public string ResultsPath => Path.Combine(Folders.Data, "DDRandomizer",
        $"ddRandomizerResults_{startTime.ToString("yyyyMMdd_HHmmss", CultureInfo.InvariantCulture)}.csv");

    /// <summary>Starts the survey, or goes on with it, for the level that is being played.</summary>
    public static DDRandomizer Create()
    {
        if (main is not { } survey)
        {
            main = survey = new Node("DDRandomizer").Add(new DDRandomizer());
            survey.Node.KeepAcrossScenes();
        }
        survey.HandleRandomDifficulty();
        survey.SubscribeToGameEvents();
        return survey;
    }

    /// <summary>Always off: the survey only reads the switches, and never sets them by chance.</summary>
    public static new bool IsActive() => false;

    /// <inheritdoc cref="IsActive"/>
    public static void SetActive(bool isActive) { }

    /// <summary>Asks the tester about the level that ended last.</summary>
    public void MakeSurveyUI()
    {
        if (Helpers.CreateInstance<SurveyPopup>(SurveyPopup.Question) is not { } dialog) return;
        dialog.Answered += OnSurveyClick;
        dialog.Show();
    }

    /// <summary>
    /// What the developer's switches say, in the words of the survey. "None" if they are off, though the player tracker
    /// may still steer the level; "Easy" also for <see cref="ConfigOverride.Closeness"/>.
    /// </summary>
    public string GetResult() => ddDisabled || ddOverrideValue == ConfigOverride.Off ? "None"
        : ddOverrideValue == ConfigOverride.Hard ? "Hard" : "Easy";

    protected override void OnCreate()
    {
        startTime = UnbiasedTime.Now;
        DebugPanel.AddDelegate(GetTitle(), Category, RandomizeDifficulty);
    }

    protected override void OnDestroy() => Unsubscribe();

    static string GetTitle() => $"Random Difficulty: {(IsActive() ? "ON" : "OFF")}";

    void RandomizeDifficulty()
    {
        DebugPanel.GetDelegate(GetTitle(), Category)?.SetTitle(GetTitle());
        HandleRandomDifficulty();
    }

    void HandleRandomDifficulty()
    {
        (ddDisabled, ddOverrideValue) = DebugSetRandomDifficulty();
        OnDDCategoryStateChange(DebugPanel.GetCategoryStatus(Category));
    }

    static void OnDDCategoryStateChange(bool isShown)
    {
        if (!isShown) return;
        foreach (string name in switchButtons) DebugPanel.GetDelegate(name, Category)?.SetActive(true);
    }

    void SubscribeToGameEvents()
    {
        Unsubscribe();
        session = Core.GetOrDefault<SessionEventBus>();
        session?.onWin += OnWin;
        session?.onLose += OnLose;
        DebugPanel.CategoryStateChangeSubscribe(Category, OnDDCategoryStateChange);
    }

    void Unsubscribe()
    {
        session?.onWin -= OnWin;
        session?.onLose -= OnLose;
        session = null;
        DebugPanel.CategoryStateChangeUnSubscribe(Category, OnDDCategoryStateChange);
    }

    void OnWin() => OnGameEnd(isWon: true);
    void OnLose() => OnGameEnd(isWon: false);

    void OnGameEnd(bool isWon)
    {
        (isWin, movesLeft) = (isWon, Core.Get<SessionAssistant>()?.movesCount ?? 0);
        Unsubscribe();
    }

    void OnSurveyClick(string answer)
    {
        var level = new LevelIdentity(LevelInPlay.Number, LevelInPlay.Split);
        results.Add((level, answer, GetResult(), isWin, movesLeft));
        SaveResults();
        SurveyPopup.Thank(answer, GetResult());
    }

    void SaveResults()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(ResultsPath)!);
        SafeFile.Write(ResultsPath, GetResultString());
    }

    string GetResultString()
    {
        var text = new StringBuilder("Level,Split,Answer,Result,IsWin,MovesLeft\n");
        foreach (var ((number, split), answer, result, isWon, left) in results)
            text.Append(CultureInfo.InvariantCulture, $"{number},{Quoted(split)},{answer},{result},{isWon},{left}\n");
        return text.ToString();
    }

    /// <summary>A comma in a name would shift the columns.</summary>
    static string Quoted(string text) =>
        text.AsSpan().ContainsAny(",\"\n") ? $"\"{text.Replace("\"", "\"\"")}\"" : text;
}
