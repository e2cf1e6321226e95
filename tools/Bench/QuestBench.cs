/*
 * Times the reading and writing of quest documents, then finds what loaded quests add to a frame
 * of play. Run first brings a stage to the map and steps until the events controller is
 * initialized. FrameOfPlay then plays the same boards with and without quests, and the difference
 * between the best averages is the cost.
 */
using System.Diagnostics;
using Purlpaws.QuestFormat;

namespace Purlpaws.Tools;

/// <summary>Quests must not be felt at the start, nor while they listen to a board.</summary>
static class QuestBench
{
    const int Quests = 500, Rounds = 7;

    static readonly string[] boards = ["007", "009", "022", "032"];

    public static void Run()
    {
        using var stage = new Stage();
        stage.SkipToMap();
        Core.Get<ProfileAssistant>()!.AddLevel(40);
        StepUntil(static () => Core.Get<TimeLimitedEventsController>()!.IsInitialized);

        var many = Enumerable.Range(0, Quests).SelectMany(static _ => QuestTables.Read(new Tables()))
            .Take(Quests).ToList();
        // Repeated reads of the tables bring the same quests again, and new guids keep them
        // distinct.
        many.ForEach(static quest => quest.guid = Guid.NewGuid().ToString());
        byte[] document = QuestDocument.Write(many);
        Timer.Report($"reading {Quests} quests", Timer.Milliseconds(50, () => QuestDocument.Read(document)), "ms", 30);
        Timer.Report("writing the game's document from the designers' files",
            Timer.Milliseconds(20, static () => QuestTables.GetNewestDocument()), "ms", 30);

        var database = Core.Get<QuestDB>()!;
        double listening = double.MaxValue, alone = double.MaxValue;
        // Both cases alternate, and each keeps its smallest average, because other programs can
        // only add time.
        for (int round = 0; round < Rounds; round++)
        {
            Stage.AwaitSave().questProgressData.questsProgressData.Clear();
            database.LoadQuestBytesFromDisc();
            listening = Math.Min(listening, FrameOfPlay());
            database.Load([]);
            alone = Math.Min(alone, FrameOfPlay());
        }
        Console.WriteLine($"     a frame of play takes {alone:0.####} ms alone, {listening:0.####} ms with the quests");
        // Noise can make the frame without quests the slower one, hence the floor of zero.
        Timer.Report("what listening quests add to a frame of play", Math.Max(0, listening - alone), "ms", 0.1);
    }

    /// <summary>The time of a frame, on average over whole games in which specials go off all the time.</summary>
    static double FrameOfPlay()
    {
        var watch = new Stopwatch();
        int frames = 0;
        LevelPlayer.PlayFrame = () =>
        {
            // Only the step is timed, so what LevelPlayer does between frames stays out of the
            // average.
            watch.Start();
            GameLoop.Step();
            watch.Stop();
            frames++;
        };
        foreach (string board in boards) LevelPlayer.Play(LevelFiles.Read(board)!, seed: 1, hasSpecials: true);
        return watch.Elapsed.TotalMilliseconds / frames;
    }
}
