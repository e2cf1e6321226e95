/*
 * Makes a command of each topic, which runs one bench and ends with 0 if Timer has counted no
 * misses and with 1 otherwise. The command "all" starts this program again for one topic after
 * another and judges each by that exit code. A new bench only needs a line in the table to be in
 * both.
 */
using System.CommandLine;
using System.Diagnostics;
using Timer = Purlpaws.Tools.Timer;

(string Name, string Measures, Action Run)[] topics =
[
    ("start", "The first picture, against a bare window (needs a screen)", StartBench.Run),
    ("drawing", "The engine's drawing, against bare canvas calls", DrawingBench.Run),
    ("motion", "Thousands of tweens and routines", MotionBench.Run),
    ("popups", "Popups that open (needs a screen)", PopupBench.Run),
    ("quest-document", "100,000 damaged quest documents", QuestDocumentBench.Run),
    ("pets", "Twelve dressed pets, and a thousand changes of clothes (needs a screen)", PetBench.Run),
    ("correction", "Colours corrected for the colour-blind (needs a screen)", CorrectionBench.Run),
    ("shop", "A shop of 150 packages opens and scrolls (needs a screen)", ShopBench.Run),
    ("map", "The map scrolls, and its locations come in (needs a screen)", MapBench.Run),
    ("levels", "A level of each world opens (needs a screen)", LevelBench.Run),
    ("rest", "What every screen allocates at rest", RestBench.Run),
    ("board", "A board that rests", BoardBench.Run),
    ("hints", "A hint in the last moves, on every board", HintBench.Run),
    ("cascades", "Every board in play", CascadeBench.Run),
    ("steering", "The planner, and whole games with and without it", SteeringBench.Run),
    ("blasts", "A whole board struck at once (needs a screen)", BlastBench.Run),
    ("paws", "The pet's paw and tail on the board (needs a screen)", PawBench.Run),
    ("memory", "All screens, and two hours of play (needs a screen)", MemoryBench.Run),
    ("visits", "The first visit to each screen (needs a screen)", VisitBench.Run),
    ("clothes", "Every garment, in changing yarns (needs a screen)", ClothesBench.Run),
    ("voting", "Three dressed pets come onto the contest's stage (needs a screen)", VotingBench.Run),
    ("saves", "Saving and loading", SaveBench.Run),
    ("quests", "Reading quests, and quests that listen to a board", QuestBench.Run),
];

// Taken before the parser, which does not list this among its commands. It matches exactly two
// arguments, the second of which is handed on.
if (args is [StartBench.BareWindow, var data])
{
    StartBench.ShowBareWindow(data);
    return 0;
}

var bench = new RootCommand("Prints what things cost, and what they may cost. Ends with 1 if one falls short.");
Add("all", "All of these, one after the other", RunAll);
foreach (var (name, measures, run) in topics)
{
    // Misses belongs to the whole process, which fits, as a process started with a topic runs only
    // that one.
    Add(name, measures, () =>
    {
        Console.WriteLine($"# {name}");
        run();
        return Timer.Misses == 0;
    });
}
return bench.Parse(args).Invoke();

// Turns the answer of a check into the exit code that Invoke returns below. It uses bench, so it
// may only be called once that is set.
void Add(string name, string measures, Func<bool> passes)
{
    var command = new Command(name, measures);
    command.SetAction(_ => passes() ? 0 : 1);
    bench.Add(command);
}

// Each in a process of its own, so that none finds the code, the art or the heap as another has left them.
bool RunAll()
{
    // Filling the array runs the topics one by one in the order of the table. One that fails does
    // not stop the rest, and its name is kept for the last line.
    string[] failed = [.. topics.Select(static topic => topic.Name).Where(static name => !Passes(name))];
    Console.WriteLine(failed.Length == 0 ? "All are within limits" : $"Short of a limit: {string.Join(", ", failed)}");
    return failed.Length == 0;
}

// Waits for the other process to end, so that two benches do not disturb each other's times. Any
// code but 0 counts as a failure, so a crash does too.
static bool Passes(string topic)
{
    using var process = Process.Start(OwnProgram.With(topic))!;
    process.WaitForExit();
    return process.ExitCode == 0;
}
