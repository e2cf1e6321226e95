using System.Diagnostics;
using System.Text.Json;

namespace Purlpaws.Tools;

/// <summary>A played game: the board's name, as in "007" or "test/portals", and the seed of its dice.</summary>
public sealed record PlayedGame(string Board, int Seed, GameResult Result);

/// <summary>Shares games out among processes: there is one game a process at a time.</summary>
static class Boards
{
    public static List<string> Find(string[] names)
    {
        var all = Directory.GetFiles(LevelFiles.Folder, "*.txt", SearchOption.AllDirectories)
            .Select(static file => Path.GetRelativePath(LevelFiles.Folder, file)[..^4].Replace('\\', '/'))
            .Order(StringComparer.Ordinal)
            .ToList();
        return names.Length == 0 ? all
            : all.FindAll(board => Array.Exists(names, name => board == name || board == "test/" + name));
    }

    /// <summary>Starts this program once for each core and gathers what they print.</summary>
    public static List<PlayedGame> PlayAll(List<string> boards, int seeds, int cores, bool hasSpecials)
    {
        var games = new List<PlayedGame>();
        var processes = Enumerable.Range(0, cores)
            .Select(part => Start(part, [.. boards, .. hasSpecials ? (string[])["--specials"] : [],
                "--seeds", $"{seeds}", "--cores", $"{cores}"])).ToList();
        foreach (var process in processes)
        {
            process.WaitForExit();
            if (process.ExitCode != 0)
                Console.WriteLine("One of the players has crashed; run it with --cores 1 --part 0 to see why.");
        }
        return games;

        Process Start(int part, string[] args)
        {
            string program = Environment.ProcessPath!;
            bool isHost = Path.GetFileNameWithoutExtension(program) == "dotnet";
            var start = new ProcessStartInfo(program,
                [.. isHost ? [typeof(Boards).Assembly.Location] : (string[])[], .. args, "--part", $"{part}"])
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            };
            var process = new Process { StartInfo = start };
            process.OutputDataReceived += (_, line) =>
            {
                if (line.Data?.StartsWith('{') != true) return;
                lock (games) games.Add(JsonSerializer.Deserialize<PlayedGame>(line.Data)!);
            };
            process.Start();
            process.BeginOutputReadLine();
            process.BeginErrorReadLine();
            return process;
        }
    }

    /// <summary>Plays every n-th game and prints each as a line; the first of each board twice,
    /// since equal seeds make equal games.</summary>
    public static void PlayPart(List<string> boards, int seeds, int part, int parts, bool hasSpecials)
    {
        GameStart.RegisterPieces();
        for (int game = part; game < boards.Count * seeds; game += parts)
        {
            var (board, seed) = (boards[game % boards.Count], game / boards.Count + 1);
            var level = LevelFiles.Read(board)!;
            var result = LevelPlayer.Play(level, seed, hasSpecials);
            if (seed == 1 && LevelPlayer.Play(level, seed, hasSpecials).Trace != result.Trace)
                result = result with { Faults = [.. result.Faults, "The same seed gives another game"] };
            Console.WriteLine(JsonSerializer.Serialize(new PlayedGame(board, seed, result)));
        }
    }
}
