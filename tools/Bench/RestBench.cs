namespace Purlpaws.Tools;

/// <summary>What each screen allocates while nobody touches it.</summary>
static class RestBench
{
    /// <summary>Seconds until everything has moved into its place, and the events have looked at the day.</summary>
    const double Settling = 25;

    const int Frames = 600;

    public static void Run()
    {
        foreach (var sample in SampleSet.All.DistinctBy(static sample => sample.Screen))
        {
            using var stage = sample.Start();
            sample.Reach(stage);
            Play(Settling);
            Timer.Report(sample.Name, Timer.Bytes(Frames, static () => GameLoop.Step()), "bytes", 100);
        }
    }
}
