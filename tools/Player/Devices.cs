using System.CommandLine;
using Purlpaws.SaveData;

namespace Purlpaws.Tools;

/// <summary>
/// One player with two devices and one backend, who changes places every few levels. What they had when they left has
/// to be there when they go on at the other device, neither less nor more.
/// </summary>
sealed class Devices
{
    /// <summary>How the player leaves a device.</summary>
    enum Leaving
    {
        Slowly, AtOnce, DuringUpload, Offline,
    }

    const int LevelsInATurn = 2, MostMillisecondsOfUpload = 10;
    const double Patience = 60, LongEnoughToSend = 12;

    readonly string[] devices;
    readonly RandomSource chance;
    readonly Stage stage;
    readonly Journey journey;
    readonly Faults faults;
    int questions, cuts;

    Devices(string root, int seed, Faults faults)
    {
        devices = [Path.Combine(root, "desk"), Path.Combine(root, "laptop")];
        stage = new Stage(seed: seed, data: devices[0], lessons: true, backend: Path.Combine(root, "backend"));
        (journey, chance, this.faults) = (new Journey(stage, seed), new RandomSource(seed), faults);
    }

    internal static Command Topic()
    {
        var turns = new Argument<int>("TURNS") { Description = "How often the player sits down" };
        var seed = new Option<int>("--seed") { Description = "Equal seeds act alike", DefaultValueFactory = _ => 1 };
        var command = new Command("devices", "Plays in turn on two devices that share a backend") { turns, seed };
        command.SetAction(given =>
        {
            string root = Directory.CreateTempSubdirectory("devices-").FullName;
            using var faults = new Faults();
            RenderImage.AreDrawn = false;
            try
            {
                new Devices(root, given.GetValue(seed), faults).Take(given.GetValue(turns), Console.WriteLine);
            }
            catch (Exception error) when (error is TimeoutException or InvalidOperationException)
            {
                faults.Add($"Stuck at {Journey.Describe()}: {error.Message}");
            }
            foreach (string fault in faults.All) Console.WriteLine(fault);
            Console.WriteLine(root);
            return faults.All.Count == 0 ? 0 : 1;
        });
        return command;
    }

    void Take(int turns, Action<string> tell)
    {
        Arrive();
        // Before that the backend gets nothing.
        journey.TravelTo(ProjectParameters.MinLevelToPushProfile);
        for (int turn = 1; turn <= turns; turn++)
        {
            journey.TravelTo(Journey.CurrentLevel + LevelsInATurn);
            var leaving = (Leaving)(turn % 4);
            string next = devices[turn % 2];
            var allowed = Leave(leaving, next);
            Arrive();
            var found = Belongings();
            if (!allowed.Exists(found.SequenceEqual)) faults.Add($"Turn {turn}, {leaving}: {Compare(allowed[^1], found)}");
            tell($"{turn}: left {leaving}, goes on at level {Journey.CurrentLevel} with {found.Count} kinds of things");
        }
        tell($"{turns} turns: {questions} questions, {cuts} uploads cut");
    }

    /// <returns>What may be found on the next device.</returns>
    List<SortedDictionary<string, int>> Leave(Leaving leaving, string next)
    {
        var saves = Core.Get<SaveGameAssistant>()!;
        if (leaving == Leaving.Slowly) Drive.Play(LongEnoughToSend);
        if (leaving is Leaving.Slowly or Leaving.AtOnce)
        {
            var left = Belongings();
            stage.Restart(data: next);
            return [left];
        }

        saves.CheckDirtyFlagsAndSave(withUpload: true);
        Drive.StepUntil(() => saves.userProfile.persistedData.commonData.unsentParts == PersistedDataFlags.None);
        var sent = Belongings();
        if (leaving == Leaving.Offline)
        {
            Connection.SetOfflineModeForSeconds(float.MaxValue);
            journey.TravelTo(Journey.CurrentLevel + 1);
            stage.Restart(data: next);
            return [sent];
        }

        journey.TravelTo(Journey.CurrentLevel + 1);
        var unsent = Belongings();
        Tasks.UsesThreads = true;
        SaveGameAssistant.SaveAll(forceUpload: true);
        for (int left = chance.Range(1, MostMillisecondsOfUpload); left > 0 && GameStart.IsSending; left--)
        {
            Thread.Sleep(1);
            GameLoop.Step();
        }
        if (GameStart.IsSending) cuts++;
        Tasks.UsesThreads = false;
        stage.Crash(next);
        return [sent, unsent];
    }

    /// <summary>If the game asks which save shall go on, the player takes the backend's.</summary>
    void Arrive()
    {
        double start = Time.Now;
        while (Core.GetOrDefault<ProfileAssistant>() is not { isReady: true })
        {
            if (Time.Now - start > Patience) throw new TimeoutException("the profile does not become ready");
            GameLoop.Step();
            if (Nodes.First<ResolveSaveDataUI>() is not { } question) continue;
            questions++;
            Drive.Play(2);
            question.Node.GetAllBelow<Button>().Last(static button => button.Node.Name == "Select").Click();
            Drive.Play(2);
            Nodes.First<ResolveSaveConfirmationUI>()!.confirmButton.Click();
            Drive.Play(3);
        }
    }

    static SortedDictionary<string, int> Belongings()
    {
        var saved = Core.Get<SaveGameAssistant>()!.userProfile.persistedData;
        var all = new SortedDictionary<string, int> { ["level"] = saved.importantData.currentLevel };
        foreach (var item in saved.importantData.inventoryData)
            all[item.guid!] = all.GetValueOrDefault(item.guid!) + item.quantity;
        var quests = saved.questProgressData;
        foreach (string paid in quests.consumedQuestsGUIDs.Concat(quests.consumedAchievements)) all["paid " + paid] = 1;
        foreach (string paid in quests.paidRewards) all["reward " + paid] = 1;
        return all;
    }

    static string Compare(SortedDictionary<string, int> left, SortedDictionary<string, int> found) =>
        string.Join(", ", left.Keys.Union(found.Keys)
            .Where(thing => left.GetValueOrDefault(thing) != found.GetValueOrDefault(thing))
            .Select(thing => $"{thing} {left.GetValueOrDefault(thing)} -> {found.GetValueOrDefault(thing)}"));
}
