namespace Purlpaws.Tools;

/// <summary>No damaged quest document may crash the reader, hang it, or take memory without bound.</summary>
static class QuestDocumentBench
{
    public static void Run()
    {
        var mutations = QuestMutations.Run(count: 100_000, seed: 1);
        Console.WriteLine($"     damaged documents: {mutations.Read} read, {mutations.Refused} refused");
        Timer.Report("the most memory for one", mutations.MostBytes / 1024.0, "kB", 1024);
        Timer.Report("the longest time for one", mutations.LongestMilliseconds, "ms", 1000);
    }
}
