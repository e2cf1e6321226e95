/*
 * Starts the whole game with bots armed, steps it until they quit or report that they are ready to
 * close, and then reads the tables and progress files they left on disk. Run does the starting and
 * stepping; a test passes it a change to the configuration and, if needed, an action for each
 * frame. xUnit makes a new instance for each test, so tests don't share a folder, but two calls of
 * Run within one test do. That is how the second run finds the progress and results of the first.
 */
using System.Text.Json.Nodes;
using Purlpaws.Automation;

namespace Purlpaws.Tests.Debugging;

/// <summary>Bots in the whole game, with their files in a folder of their own.</summary>
public sealed class BotRunTests : GameTest
{
    readonly string folder = Directory.CreateTempSubdirectory("bots-").FullName;

    string Results => Path.Combine(folder, "results");

    public override void Dispose()
    {
        // The base class finishes first, because the data folder of the game lies inside the one
        // deleted next.
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Bots_play_a_list_of_levels_and_write_their_tables()
    {
        Run(config => (config.maxLevel, config.saveChipsData) = (2, true));

        string[] table = File.ReadAllLines(Path.Combine(Results, "levels_1-2.csv"));
        Assert.Equal(["Level", "1", "2"], table.Select(static line => line.Split(';')[0]));
        Assert.Equal(26, table[1].Split(';').Length);
        // Run sets 2 attempts unless the test changes it, and this column shows both.
        Assert.Equal("2", table[1].Split(';')[3]);
        Assert.Equal(3, File.ReadAllLines(Path.Combine(Results, "ChipsData", "2_None-2.csv")).Length);
        Assert.Equal(2, Directory.GetFiles(Path.Combine(Results, "Closeness")).Length);
        // The run disarms itself at its end, so Run has to set this key before each start.
        Assert.Equal(0, Preferences.GetInt(BotManagerMatch3.ArmedKey));
        Assert.False((bool)Read("bot-status.json")["isRunning"]!);
        Assert.Equal(["1", "2"], Read("bot-progress.json")["completedLevels"]!.AsArray()
            .Select(static level => (string)level!["levelIdentity"]!));
    }

    [Fact]
    public void A_run_from_the_beginning_leaves_the_results_of_the_last_one()
    {
        Run(PlayLevelOne);
        var first = ReadResults();
        // Without this the second run would find level 1 completed and have nothing to play. Only
        // the progress is cleared; the results stay.
        BotProgressTracker.ClearProgress();
        Run(PlayLevelOne);

        var second = ReadResults();
        // One file is shared by both runs and the others get new names. If the first run leaves 3
        // files, there are 3 + 2 = 5 after the second.
        Assert.Equal(first.Count * 2 - 1, second.Count);
        // The shared file may only grow at its end, and the old ones must keep their text.
        Assert.All(first, result => Assert.StartsWith(result.Value, second[result.Key]));

        static void PlayLevelOne(BotConfiguration config) =>
            (config.singleLevel, config.attempts, config.saveChipsData) = (true, 1, true);

        Dictionary<string, string> ReadResults() => Directory.GetFiles(Results, "*", SearchOption.AllDirectories)
            .ToDictionary(static path => path, File.ReadAllText);
    }

    [Fact]
    public void A_run_stops_when_asked_and_the_next_one_goes_on_where_it_was()
    {
        Run(static config => config.maxLevel = 3, AskForRestartAfterLevelOne);
        Assert.True((bool)Read("bot-ready-to-close.json")["readyToClose"]!);
        string first = File.ReadAllText(Path.Combine(Results, "levels_1-3.csv"));
        var session = Read("bot-progress.json")["sessionId"]!.ToString();

        Run(static config => config.maxLevel = 3);
        string whole = File.ReadAllText(Path.Combine(Results, "levels_1-3.csv"));
        // The rows of the first run stay in front, and level 1 isn't played a second time.
        Assert.StartsWith(first, whole);
        Assert.Equal(["Level", "1", "2", "3"], whole.Trim().Split('\n').Select(static line => line.Split(';')[0]));
        Assert.Equal(session, Read("bot-progress.json")["sessionId"]!.ToString());
        // The second start has to take back the flag left by the first, or the loop in Run would
        // end before its first frame.
        Assert.False(BotProgressTracker.IsReadyToClose);

        void AskForRestartAfterLevelOne()
        {
            string control = Path.Combine(BotProgressTracker.Folder, "bot-control.json");
            // This runs after every frame, so the request is written again until the bots have
            // answered it, and not before level 1 is completed.
            if (BotProgressTracker.GetCompletedLevels().Count == 1 && !BotProgressTracker.IsReadyToClose)
                File.WriteAllText(control, """{ "shouldRestart": true }""");
        }
    }

    [Fact]
    public void Unreadable_progress_is_set_aside_and_each_ability_is_a_run_of_its_own()
    {
        ExpectError("bot-progress.json.unreadable1");
        string progress = Path.Combine(folder, "BotProgress");
        Directory.CreateDirectory(progress);
        // The text is valid JSON, but a null list counts as unreadable too, and the file is set
        // aside under the name expected above.
        File.WriteAllText(Path.Combine(progress, "bot-progress.json"), """{ "completedLevels": null }""");
        // As if the watcher were still writing its request.
        File.WriteAllText(Path.Combine(progress, "bot-control.json"), "");

        Run(static config =>
        {
            (config.singleLevel, config.level, config.allAbilities) = (true, 6, true);
            (config.attempts, config.renderersEnabled) = (1, false);
        });
        string[] abilities = [.. File.ReadAllLines(Path.Combine(Results, "level_6.csv")).Skip(1)
            .Select(static line => line.Split(';')[1])];
        // One row and one progress entry are due for each supported ability, in their order,
        // except the first of the list.
        Assert.Equal(FishBowlAuto.SupportedAbilities.Skip(1).Select(static ability => $"{ability}"), abilities);
        Assert.Equal(abilities, Read("bot-progress.json")["completedLevels"]!.AsArray()
            .Select(static level => (string)level!["ability"]!));
        // An empty request is neither obeyed nor removed, so its writer can still finish it.
        Assert.True(File.Exists(Path.Combine(progress, "bot-control.json")));
    }

    [Fact]
    public void A_level_is_replayed_on_its_board_until_the_first_win()
    {
        Run(static config =>
        {
            (config.useLevelsList, config.levelsList, config.playUntilFirstWin) = (true, "49,1", true);
            (config.softReplay, config.attempts, config.allowPlayAfterMovesEnd) = (true, 25, false);
        });
        string[] rows = File.ReadAllLines(Path.Combine(Results, "levels_49,1_firstWin.csv"));
        foreach (string[] row in rows.Skip(1).Select(static line => line.Split(';')))
        {
            // This column counts 2 for the level that gets stuck twice in the test below, so 0
            // means that no attempt was given up here.
            Assert.Equal("0", row[23]);
            // Up to 25 attempts are allowed, but the level is left after a single win.
            Assert.Equal("1", row[4]);
        }
        Assert.False(Directory.Exists(Path.Combine(Results, "Closeness")));
    }

    [Fact]
    public void A_stuck_level_is_given_up()
    {
        ExpectError("Timeout! Moves count:");
        // Gravity is blocked anew after every frame, so the board can't come to rest. The session
        // is missing while the game loads, hence the null check.
        Run(static config => (config.maxLevel, config.attempts, config.retryCountOnFail) = (1, 3, 1),
            static () => Core.GetOrDefault<SessionAssistant>()?.BlockGravity());
        string[] row = File.ReadAllLines(Path.Combine(Results, "levels_1-1.csv"))[1].Split(';');
        // The first try and its one retry both time out, which makes 2. The level is then given
        // up, though 3 attempts were set.
        Assert.Equal(("0", "2", "0"), (row[3], row[23], row[6]));
    }

    JsonNode Read(string file) => JsonNode.Parse(File.ReadAllText(Path.Combine(folder, "BotProgress", file)))!;

    void Run(Action<BotConfiguration> change, Action? eachFrame = null, string level = "1")
    {
        ResetGame();
        PurlpawsEnvironment.origEnvType = EnvType.Dev1;
        var options = new GameOptions { DataFolder = Path.Combine(folder, "data"), Level = level, Seed = 1 };
        GameStart.ChooseFolders(options);
        Preferences.SetInt(BotManagerMatch3.ArmedKey, 1);
        var config = BotConfiguration.GetInstance();
        (config.attempts, config.savePath, config.logsEnabled) = (2, Results, false);
        // The change comes after the defaults, so a test can override them, and before
        // GameStart.Run, so the bots start with the final values.
        change(config);
        GameStart.Run(options);
        for (int frame = 0; !Device.QuitRequested && !BotProgressTracker.IsReadyToClose; frame++)
        {
            // Bots that hang make the test fail here instead of blocking the whole test run.
            Assert.True(frame < 100_000, "The bots never end");
            GameLoop.Step();
            eachFrame?.Invoke();
        }
    }
}
