/*
 * Times a hint on every level in the folder and reports the slowest, then does the same on a
 * made-up board of the largest size. Measure starts a level in the running game and leaves it
 * there. The last measurement, of remembering and restoring a board, works on what the call before
 * it has left, so the order matters.
 */
namespace Purlpaws.Tools;

/// <summary>The dearest hint there is: no swap and no booster wins, so all are tried before another is shown.</summary>
static class HintBench
{
    public static void Run()
    {
        ResetGame();
        GameStart.RegisterPieces();
        Match3Scene.Build();
        // The last four characters, ".txt", are cut off, so "003.txt" becomes "003". Tuples
        // compare by their first item, so Max finds the longest time and brings the board's name
        // along.
        var (slowest, board) = Directory.GetFiles(LevelFiles.Folder, "*.txt", SearchOption.AllDirectories)
            .Select(static file => Path.GetRelativePath(LevelFiles.Folder, file)[..^4])
            .Select(static board => (Measure(LevelFiles.Read(board)!), board)).Max();
        Timer.Report($"a hint on the slowest board, {board}", slowest, "ms", 4);

        string row = string.Join(' ', Enumerable.Repeat(".~", LevelProfile.maxSize)) + "\n";
        string largest = string.Concat(Enumerable.Repeat(row, LevelProfile.maxSize))
            + "goal pillows | moves 5 | colours red green blue yellow";
        Timer.Report("a hint on the largest board, all pillows", Measure(LevelText.Read(largest)), "ms", 4);
        Timer.Report("remembering that board and putting it back", Timer.Milliseconds(200, static () =>
            Balancer.RestoreFieldState(Balancer.RememberFieldState(calcEnable: true))), "ms", 0.2);
        GameLoop.Reset();
    }

    /// <summary>
    /// Starting the level and letting it settle stay outside the time. Each timed round makes the
    /// count, the search for a booster and the hint itself, so the figure is for all three
    /// together.
    /// </summary>
    static double Measure(LevelProfile level)
    {
        (Game.CurrentLevel, Game.CurrentLevelNumber) = (level, 1);
        Core.Get<FieldAssistant>()!.StartLevel();
        GameLoop.Step(10);
        var session = Core.Get<SessionAssistant>()!;
        session.OnGameplayStart();
        GameLoop.Step(30);
        session.movesCount = ProjectParameters.BoosterHintMinMovesCount;
        return Timer.Milliseconds(40, () =>
        {
            session.EventCounter();
            session.balancer.GetWinningBoosterHint(level.target, pinBoosters: 1, multiBoosters: 1, crossBoosters: 1);
            session.ShowHint();
        });
    }
}
