using static Purlpaws.SessionAssistant;

namespace Purlpaws.Tools;

/// <summary>What the planner takes for one fall on the largest boards, and how fast whole games are played.</summary>
static class SteeringBench
{
    const int LargestBoards = 10, Seeds = 3, Rounds = 3;

    public static void Run()
    {
        ResetGame();
        LevelPlayer.Prepare();
        var boards = Directory.GetFiles(Path.Combine(LevelFiles.Folder, "test"), "*.txt").Order(StringComparer.Ordinal)
            .Select(static file => LevelFiles.Read($"test/{Path.GetFileNameWithoutExtension(file)}")!).ToList();
        var largest = boards.OrderByDescending(static level => level.data.Count).Take(LargestBoards).ToList();

        ReportGames(ConfigOverride.Off, least: 1000);
        foreach (var steering in (ConfigOverride[])[ConfigOverride.Easy, ConfigOverride.Hard])
        {
            ReportGames(steering, least: 300);
            double[] falls = [.. largest
                .SelectMany(level => Enumerable.Range(1, Seeds).SelectMany(seed => TimeFalls(level, seed, steering)))
                .Order()];
            Timer.Report($"the median of {falls.Length} falls, {steering}", falls[falls.Length / 2], "ms", 2);
            Timer.Report($"the slowest of them, {steering}", falls[^1], "ms", 8);
            // Only the mirror of the live board allocates, for the cells of each vine.
            Timer.Report($"a run, {steering}", BytesOfARun(largest[0], steering), "bytes", 256);
        }
        GameLoop.Reset();

        void ReportGames(ConfigOverride steering, int least) => Timer.Report(
            $"one core, steering {steering}", GamesAMinute(boards, steering), "games a minute", least, atLeast: true);
    }

    /// <summary>
    /// How many games are played in a minute of the processor's time, which other programs don't take away; the best of
    /// some rounds.
    /// </summary>
    static double GamesAMinute(List<LevelProfile> boards, ConfigOverride steering) =>
        Enumerable.Range(0, Rounds).Max(_ =>
        {
            var start = Environment.CpuUsage.TotalTime;
            for (int seed = 1; seed <= Seeds; seed++)
                foreach (var level in boards) LevelPlayer.Play(level, seed, steering: steering);
            return boards.Count * Seeds / (Environment.CpuUsage.TotalTime - start).TotalMinutes;
        });

    /// <summary>The bytes that the planner allocates for a move of the first turn.</summary>
    static double BytesOfARun(LevelProfile level, ConfigOverride steering)
    {
        double? bytes = null;
        Watch(level, seed: 1, steering, session =>
        {
            if (bytes != null || !session.IsPlayersTurn) return;
            var (move, verdict) = (session.FindMoves()[0], session.GetDDConditionResult()!.Value);
            bytes = Timer.Bytes(200, () => session.DD.Work(move, 0, verdict, session.choiceData));
        });
        return bytes ?? double.NaN;
    }

    /// <summary>Equal seeds give equal games: played again, a fall that only the machine held up is quick.</summary>
    static IEnumerable<double> TimeFalls(LevelProfile level, int seed, ConfigOverride steering) =>
        Enumerable.Range(0, Rounds).Select(_ => TimeOneGame(level, seed, steering))
            .Aggregate(static (best, again) => [.. best.Zip(again, Math.Min)]);

    static List<double> TimeOneGame(LevelProfile level, int seed, ConfigOverride steering)
    {
        var milliseconds = new List<double>();
        int runs = 0;
        Watch(level, seed, steering, session =>
        {
            if (session.ddWorkCount > runs) milliseconds.Add(session.lastDDWorkTime.TotalMilliseconds);
            runs = session.ddWorkCount;
        });
        return milliseconds;
    }

    static void Watch(LevelProfile level, int seed, ConfigOverride steering, Action<SessionAssistant> afterEachFrame)
    {
        var playFrame = LevelPlayer.PlayFrame;
        LevelPlayer.PlayFrame = () =>
        {
            playFrame();
            Core.Map(afterEachFrame);
        };
        LevelPlayer.Play(level, seed, hasSpecials: true, steering: steering);
        LevelPlayer.PlayFrame = playFrame;
    }
}
