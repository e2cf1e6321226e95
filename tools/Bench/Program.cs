using Purlpaws.Tools;

// dotnet run -c Release --project tools/Bench -- TOPIC; without a topic, all of them.
(string Name, Action Run)[] topics =
[
    ("drawing", DrawingBench.Run),
    ("motion", MotionBench.Run),
    ("saves", SaveBench.Run),
    ("start", StartBench.Run),
    ("board", BoardBench.Run),
    ("blasts", BlastBench.Run),
];

if (args is [StartBench.BareWindow])
{
    StartBench.ShowBareWindow();
    return;
}

foreach (var (name, run) in topics)
{
    if (args.Length > 0 && !args.Contains(name)) continue;
    Console.WriteLine($"# {name}");
    run();
}
