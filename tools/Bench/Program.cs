using Purlpaws.Tools;

// Prints what things cost and, beside it, what they may cost.
(string Name, string Measures, Action Run)[] topics =
[
    ("start", "the first picture, against a bare window", StartBench.Run),
    ("drawing", "the engine's drawing, against bare canvas calls", DrawingBench.Run),
    ("motion", "thousands of tweens and routines", MotionBench.Run),
    ("popups", "popups that open", PopupBench.Run),
    ("board", "a board that rests", BoardBench.Run),
    ("cascades", "every board in play", CascadeBench.Run),
    ("blasts", "a whole board struck at once", BlastBench.Run),
    ("saves", "saving and loading", SaveBench.Run),
];

if (args is [StartBench.BareWindow])
{
    StartBench.ShowBareWindow();
    return 0;
}

var (chosen, _, run) = Array.Find(topics, topic => args is [var name] && name == topic.Name);
if (run == null)
{
    Console.WriteLine("dotnet run -c Release --project tools/Bench -- TOPIC");
    foreach (var topic in topics) Console.WriteLine($"  {topic.Name,-10}{topic.Measures}");
    return 1;
}
Console.WriteLine($"# {chosen}");
run();
return 0;
