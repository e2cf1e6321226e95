/*
 * Plays each level file once with a fixed seed and records time and allocated bytes of each frame.
 * The boards with the slowest frames are then replayed to sort out delays caused by the machine,
 * and the results are reported against limits.
 */
using System.Diagnostics;

namespace Purlpaws.Tools;

/// <summary>A whole game on every board, with specials going off all the time: the slowest frame of them all.</summary>
static class CascadeBench
{
    const int Suspects = 5, Rounds = 5;

    sealed record Game(string Board, List<double> Milliseconds, List<long> Bytes)
    {
        public double Slowest => Milliseconds.Max();
    }

    public static void Run()
    {
        ResetGame();
        GameStart.RegisterPieces();
        // The last four characters, ".txt", are cut off, and the ordinal order keeps runs
        // comparable.
        var boards = Directory.GetFiles(LevelFiles.Folder, "*.txt", SearchOption.AllDirectories)
            .Select(static file => Path.GetRelativePath(LevelFiles.Folder, file)[..^4])
            .Order(StringComparer.Ordinal);
        // The list is needed: a lazy query would play all boards again for each sum below.
        var games = boards.Select(Play).ToList();
        long frames = games.Sum(static game => game.Milliseconds.Count);

        // Equal seeds give equal games: played again, a frame that only the machine held up is quick.
        var worst = games.OrderByDescending(static game => game.Slowest).Take(Suspects).Select(PlayAgain)
            .MaxBy(static game => game.Slowest)!;

        Console.WriteLine($"     {games.Count} boards, {frames} frames; the slowest is on {worst.Board}");
        Timer.Report("the heaviest moment of a cascade", worst.Slowest, "ms", 8);
        // PlayAgain has lowered the suspects' times in place, so this average contains their
        // quickest times.
        Timer.Report("a frame of play", games.Sum(static game => game.Milliseconds.Sum()) / frames, "ms", 1);
        Timer.Report("a frame of play", (double)games.Sum(static game => game.Bytes.Sum()) / frames, "bytes", 4096);
        GameLoop.Reset();
    }

    static Game PlayAgain(Game game)
    {
        for (int round = 0; round < Rounds; round++)
        {
            var again = Play(game.Board);
            // Keeps the quicker time frame by frame: 12 and 3 ms, replayed as 4 and 5, become 4
            // and 3.
            for (int i = 0; i < Math.Min(game.Milliseconds.Count, again.Milliseconds.Count); i++)
                game.Milliseconds[i] = Math.Min(game.Milliseconds[i], again.Milliseconds[i]);
        }
        return game;
    }

    static Game Play(string board)
    {
        var game = new Game(board, [], []);
        // Has to be set before Play, which runs its frames through it.
        LevelPlayer.PlayFrame = () =>
        {
            long bytes = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            GameLoop.Step();
            game.Milliseconds.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            game.Bytes.Add(GC.GetAllocatedBytesForCurrentThread() - bytes);
        };
        LevelPlayer.Play(LevelFiles.Read(board)!, seed: 1, hasSpecials: true);
        return game;
    }
}
