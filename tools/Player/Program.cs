using System.Diagnostics;
using System.Globalization;
using Purlpaws;
using Purlpaws.Tools;

// dotnet run -c Release --project tools/Player -- [--seeds N] [--cores N] [--specials] [--scores] [BOARD ...]
// Plays boards, by default all of them, N times each. --specials sets off special chips, one pair after
// another: a test of the board, not of the levels. --scores writes the star scores of the levels that were played.

int seeds = Option("--seeds", 10), cores = Option("--cores", Environment.ProcessorCount), part = Option("--part", -1);
string[] names = args.Where((arg, i) =>
    !arg.StartsWith('-') && (i == 0 || args[i - 1] is not ("--seeds" or "--cores" or "--part"))).ToArray();
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

bool hasSpecials = args.Contains("--specials");
var boards = Boards.Find(names);
if (part >= 0)
{
    Boards.PlayPart(boards, seeds, part, cores, hasSpecials);
    return 0;
}

var clock = Stopwatch.StartNew();
var results = Boards.PlayAll(boards, seeds, cores, hasSpecials);
Report.Print(results, clock.Elapsed);
if (args.Contains("--scores")) StarScores.Write(results);
bool isWhole = results.Count == boards.Count * seeds;
return isWhole && results.TrueForAll(static game => game.Result.Faults.Count == 0) ? 0 : 1;

int Option(string name, int usual)
{
    int at = Array.IndexOf(args, name);
    return at < 0 ? usual : int.Parse(args[at + 1], CultureInfo.InvariantCulture);
}
