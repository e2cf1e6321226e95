using System.CommandLine;
using Purlpaws.SaveData;
using Shell;

namespace Purlpaws.Tools;

/// <summary>
/// A player who comes back day after day, and now and then stays away: takes what the events give, does some of their
/// tasks, and answers when asked. Every event has to come round, to pay each reward once and to let go of the screen,
/// and the save must not grow for ever. The clock is that of a place with summer time.
/// </summary>
public sealed partial class Days
{
    const string Home = "Europe/Berlin";

    /// <summary>Seconds of the game in which all news of a day have to be over.</summary>
    const double Patience = 240;

    const double Beat = 0.5, Rest = 3;
    const int LongEnoughForAll = 300;

    /// <summary>Between the start of the game and its first level.</summary>
    const int MostPopups = 2;

    /// <summary>
    /// How many times as large the save may become in the second half of the days. By then the player has seen nearly
    /// everything once.
    /// </summary>
    const double MostGrowth = 1.25;

    readonly Stage stage;
    readonly RandomSource chance;
    readonly Faults faults;
    readonly Diary diary;
    readonly WrongDates? wrongDates;
    readonly List<(DateTime Day, int Size)> sizes = [];

    Days(Stage stage, int seed, Faults faults, WrongDates? wrongDates)
    {
        (this.stage, this.faults, chance) = (stage, faults, new RandomSource(seed));
        this.wrongDates = wrongDates;
        diary = new Diary(faults);
    }

    internal static Command Topic()
    {
        var count = new Argument<int>("N") { Description = "How many days pass" };
        var seed = new Option<int>("--seed") { Description = "Equal seeds act alike", DefaultValueFactory = _ => 1 };
        var data = new Option<string>("--data")
        {
            Description = "A player's data to go on with instead, and to change",
            HelpName = "DIR",
        };
        var wrong = new Option<bool>("--wrong-dates")
        {
            Description = "The machine's date is wrong now and then, and the player travels",
        };
        var command = new Command("days", "Comes back day after day, for all that the events have")
        {
            count, seed, data, wrong,
        };
        command.SetAction(given =>
        {
            var faults = Run(given.GetValue(count), given.GetValue(seed), given.GetValue(data),
                picture: "days.png", Console.WriteLine, given.GetValue(wrong));
            foreach (string fault in faults) Console.WriteLine(fault);
            return faults.Count == 0 ? 0 : 1;
        });
        return command;
    }

    /// <param name="picture">Where to save what is seen if the player gets stuck.</param>
    /// <param name="tell">Hears of each month, and of the sum in the end.</param>
    /// <param name="wrongDates">See <see cref="WrongDates"/>.</param>
    /// <returns>What went wrong.</returns>
    public static IReadOnlyList<string> Run(int days, int seed = 1, string? data = null, string? picture = null,
        Action<string>? tell = null, bool wrongDates = false)
    {
        string? zone = Environment.GetEnvironmentVariable("TZ");
        LiveIn(Home);
        using var faults = new Faults();
        using var stage = new Stage(seed: seed, data: data);
        var player = new Days(stage, seed, faults, wrongDates ? new WrongDates(seed, days) : null);
        try
        {
            if (data == null) GrowUp();
            player.Live(days, tell);
        }
        catch (Exception error) when (error is TimeoutException or InvalidOperationException)
        {
            faults.Add($"Stuck on {Device.Now:yyyy-MM-dd HH:mm}, {Journey.Describe()}: {error.Message}");
            faults.Add($"In reach: {string.Join(", ", Journey.InReach().Select(static it => PathOf(it.Node)))}");
            if (picture != null)
            {
                stage.Save(picture);
                faults.Add($"See {Path.GetFullPath(picture)}");
            }
        }
        finally
        {
            LiveIn(zone);
        }
        return [.. faults.All];
    }

    /// <summary>Makes the player one who has come to that level; by default, far enough for every event.</summary>
    internal static void GrowUp(int level = 66)
    {
        var saved = Stage.AwaitSave();
        saved.questProgressData.FTUECompleted = true;
        saved.questProgressData.questFlags |= QuestFlags.MapScroll;
        Outfitter.Adopt("cat_red");
        MapVisit.Reach(level);
        MapVisit.KnitForParty();
        Stage.SkipAchievements();
    }

    void Live(int days, Action<string>? tell)
    {
        var end = TrueNow.Date.AddDays(days);
        int month = 0, visits = 0;
        for (var day = TrueNow.Date; day < end; day = day.AddDays(DaysAway()))
        {
            // At any hour at which people play.
            var next = day.AddHours(chance.Range(7, 23)).AddMinutes(chance.Range(0, 60));
            var away = TimeSpan.FromTicks(Math.Max(0, (next - TrueNow).Ticks));
            stage.Restart(away, meanwhile: () => wrongDates?.Meddle());
            RandomSource.Shared.Seed(chance.Range(0, int.MaxValue));
            wrongDates?.ClearNeedles(Blame);
            // A finished garment leads from the map to the needles.
            StepUntil(static () =>
                Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: true, CurrentScene: Map or Knitting });
            Visit();
            foreach (string lack in SecondDevice.FindLacks()) faults.Add(lack);
            visits++;
            string save = DotNetJsonParser.Serialize(PlayerSave.Document, settings: DotNetJsonParser.saveSettings);
            sizes.Add((day, save.Length));
            if (day.Month == month) continue;
            month = day.Month;
            tell?.Invoke($"{day:yyyy-MM-dd}: the save has {sizes[^1].Size:N0} characters; {diary}");
        }
        var (half, last) = (sizes[sizes.Count / 2].Size, sizes[^1].Size);
        if (days > LongEnoughForAll)
        {
            if (last > half * MostGrowth) faults.Add($"The save grows: from {half:N0} to {last:N0} characters");
            diary.MissNone();
        }
        tell?.Invoke($"{visits} visits in {days} days; {diary}");
    }

    /// <summary>Mostly until tomorrow, sometimes for a while, rarely for a season.</summary>
    int DaysAway() => chance.Range(0, 100) switch
    {
        // A wrong date may be put right the same evening.
        < 20 when wrongDates != null => 0,
        < 92 => 1,
        < 99 => chance.Range(2, 7),
        _ => chance.Range(20, 80),
    };

    void Visit()
    {
        int popups = PassNews();
        if (popups > MostPopups) Blame($"{popups} popups came before the first level");
        MapVisit.BookLevel();
        MapVisit.EnterMap();
        PassNews();
        if (wrongDates != null) OpenCalendar();
        diary.Begin();
        Work();
        JoinContest();
        CatchFish();
        AnswerSurvey();
        // What was done is paid on the way back to the map.
        MapVisit.EnterMap();
        PassNews();
        diary.End();
        wrongDates?.End(Blame);
    }

    void Blame(string fault) => faults.Add($"{Device.Now:yyyy-MM-dd HH:mm}: {fault}");
}
