using Purlpaws.QuestFormat;

namespace Purlpaws.Tools;

/// <summary>Quests must not be felt at the start or in play, and no damaged document may get out of hand.</summary>
static class QuestDocumentBench
{
    public static void Run()
    {
        byte[] document = QuestDocument.Write(MadeUpQuests.Make(500));
        var cold = System.Diagnostics.Stopwatch.StartNew(); QuestDocument.Read(document); Console.WriteLine($"first {cold.Elapsed.TotalMilliseconds}");
        Timer.Report($"reading 500 quests, {document.Length / 1024} kB",
            Timer.Milliseconds(30, () => QuestDocument.Read(document)), "ms", 30);

        var bus = new SessionEventBus { IsGuarded = true };
        Core.Register(bus);
        for (int i = 0; i < 50; i++)
            new ConditionTrigger(new ChipDestroyTrigger { chipColor = (ChipColor)(i % 10) }, 100).Start();
        Timer.Report("a frame in which 20 chips go, with 50 quests for chips", Timer.Milliseconds(2000, () =>
        {
            for (int i = 0; i < 20; i++) bus.ChipDestroy(ChipType.SimpleChip, ChipColor.Red, new int2(i % 8, i / 8));
        }), "ms", 0.1);

        var mutations = QuestMutations.Run(count: 100_000, seed: 1);
        Console.WriteLine($"damaged documents: {mutations.Read} read, {mutations.Refused} refused");
        Timer.Report("the most memory for one", mutations.MostBytes / 1024.0, "kB", 1024);
        Timer.Report("the longest time for one", mutations.LongestMilliseconds, "ms", 1000);
    }
}
