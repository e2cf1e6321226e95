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
        (journey, chance, this.faults) = (new Journey(stage, seed, faults), new RandomSource(seed), faults);
    }

    internal static Command Topic()
    {
        var turns = new Argument<int>("TURNS") { Description = "How often the player sits down" };
        var seed = new Option<int>("--seed") { Description = "Equal seeds act alike", DefaultValueFactory = _ => 1 };
        var command = new Command("devices", "Plays in turn on two devices that share a backend") { turns, seed };
        command.SetAction(given =>
        {
            var faults = Run(given.GetValue(turns), given.GetValue(seed), picture: "devices.png", Console.WriteLine);
            foreach (string fault in faults) Console.WriteLine(fault);
            return faults.Count == 0 ? 0 : 1;
        });
        return command;
    }

    /// <param name="picture">Where to save what is seen if the player gets stuck.</param>
    /// <returns>What went wrong.</returns>
    static IReadOnlyList<string> Run(int turns, int seed, string picture, Action<string> tell)
    {
        string root = Directory.CreateTempSubdirectory("devices-").FullName;
        using var faults = new Faults();
        RenderImage.AreDrawn = false;
        var player = new Devices(root, seed, faults);
        try
        {
            player.Take(turns, tell);
        }
        catch (Exception error) when (error is TimeoutException or InvalidOperationException)
        {
            faults.Add($"Stuck at {Journey.Describe()}: {error.Message}; see {picture} and {root}");
            faults.Add($"In reach: {string.Join(", ", Journey.InReach().Select(static it => Drive.PathOf(it.Node)))}");
            player.stage.Save(picture);
        }
        finally
        {
            player.stage.Dispose();
            RenderImage.AreDrawn = true;
        }
        if (faults.All.Count == 0) Directory.Delete(root, recursive: true);
        return [.. faults.All];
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
            var allowed = Leave(leaving, next: devices[turn % 2]);
            var found = Arrive();
            var changes = allowed.ConvertAll(found.DescribeChangeSince);
            if (!changes.Contains("")) faults.Add($"Turn {turn}, {leaving}: {changes[0]}");
            tell($"{turn}: left {leaving}, goes on at level {Journey.CurrentLevel}");
        }
        tell($"{turns} turns, {questions} questions, {cuts} uploads cut");
    }

    /// <returns>What may be found on the next device.</returns>
    List<Balance> Leave(Leaving leaving, string next)
    {
        if (leaving == Leaving.Slowly) Drive.Play(LongEnoughToSend);
        // A new day on the way is a new start, which is online again and may only just have begun.
        Stage.AwaitSave();
        if (leaving == Leaving.DuringUpload)
        {
            List<Balance> allowed = [Stored(), Own()];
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
            return allowed;
        }

        if (leaving == Leaving.Offline)
        {
            Connection.SetOfflineModeForSeconds(float.MaxValue);
            journey.TravelTo(Journey.CurrentLevel + 1);
            Stage.AwaitSave();
        }
        var last = new Balance();
        Device.Quitting += () => last = Connection.IsConnected ? Own() : Stored();
        stage.Restart(data: next);
        return [last];
    }

    /// <summary>
    /// Starts the game on another device. If it asks which save shall go on, the player takes the backend's.
    /// </summary>
    /// <returns>What is there before the game adds to it.</returns>
    Balance Arrive()
    {
        double start = Time.Now;
        Balance? found = null;
        while (Core.GetOrDefault<ProfileAssistant>() is not { isReady: true })
        {
            if (Time.Now - start > Patience) throw new TimeoutException("the profile does not become ready");
            GameLoop.Step();
            if (Core.GetOrDefault<SaveGameAssistant>() is { IsPersistedDataSynchronized: true }) found ??= Own();
            if (Nodes.First<ResolveSaveDataUI>() is not { } question) continue;
            questions++;
            Drive.Play(2);
            question.Node.GetAllBelow<Button>().Last(static button => button.Node.Name == "Select").Click();
            Drive.Play(2);
            Nodes.First<ResolveSaveConfirmationUI>()!.confirmButton.Click();
            // The game starts afresh with it.
            Drive.StepUntil(static () => Nodes.First<ResolveSaveDataUI>() == null);
        }
        return found ?? Own();
    }

    static Balance Own() => Balance.Of(PlayerSave.Document);

    /// <summary>The belongings that the backend has stored.</summary>
    static Balance Stored()
    {
        var (backend, player) = (LocalBackend.Open(), Core.Get<OrvantaController>()!.ProfileId);
        return Balance.Of(new PersistedData
        {
            importantData = Part<ImportantData>(HeadVersionCollection.Important),
            characterData = Part<CharacterData>(HeadVersionCollection.Character),
            mapProgressData = Part<MapProgressData>(HeadVersionCollection.MapProgress),
            questProgressData = Part<QuestProgressData>(HeadVersionCollection.QuestProgress),
        });

        T Part<T>(string key) where T : BaseSaveData<T>, new() =>
            BaseSaveData<T>.Deserialize(backend.Fetch(player, key)?.Text)!;
    }
}
