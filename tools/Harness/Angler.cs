using Purlpaws.GoldenFishes;

namespace Purlpaws.Tools;

/// <summary>A player in the race for golden fishes, for samples and tests.</summary>
public static class Angler
{
    /// <summary>A level with fish on its board.</summary>
    public const int Level = 8;

    public static GoldenFishesController Fishes => Core.Get<GoldenFishesController>()!;

    /// <summary>Gives the game the designers' races, live or not, and open from <see cref="Level"/> on.</summary>
    public static void Announce()
    {
        Drive.StepUntil(static () => Core.GetOrDefault<GoldenFishesController>() is { IsRemoteReady: true }, 5);
        var races = GoldenFishesRounds.Read(Device.UtcNow)!;
        foreach (var race in races) race.userLevelRequired = Level;
        Fishes.Apply(new() { goldenFishesEvents = races });
    }

    /// <summary>Makes the player far enough, and lets the clock run on to the next race.</summary>
    public static void AwaitRace()
    {
        Announce();
        Outfitter.Adopt("cat_red");
        Shopper.Become(Level, coins: 0);
        for (int day = 0; day < 14 && !Fishes.IsEventLive; day++)
        {
            Drive.MoveClock(TimeSpan.FromDays(1));
            Drive.Play(0.1);
        }
    }

    /// <summary>Joins the next race, and has 25 fishes from each of that many levels.</summary>
    public static GoldenFishesController Join(int levels = 0)
    {
        AwaitRace();
        string id = Fishes.ActiveGoldenFishes!.Id!;
        Await(Fishes.SendParticipate(id));
        for (int level = 1; level <= levels; level++) Fishes._Participation!.RecordProgress(25, level, false);
        Await(Fishes.SendScore(id));
        return Fishes;
    }

    /// <summary>Lets the clock run past the end, and waits for the final place.</summary>
    public static void AwaitEnd()
    {
        Drive.MoveClock(Fishes.ActiveGoldenFishes!.End.AddMinutes(1) - UnbiasedTime.ServerTime);
        Drive.StepUntil(static () => Fishes.CanCollectRewardsForPreviousEvent, 5);
    }

    /// <summary>The race's ranking, as the backend has it.</summary>
    public static LeaderboardParticipant[] Standings()
    {
        var asking = Fishes.GetParticipants(Fishes.ActiveGoldenFishes!.Id!);
        Await(asking);
        return asking.Result!;
    }

    public static void OpenBoard(int levels, bool isOver = false)
    {
        Join(levels);
        if (isOver) AwaitEnd();
        Stage.AwaitSave().importantData.gfInfoGraphicsWasShown = true;
        Fishes.ShowGoldenFishesLeaderboard();
        Drive.Play(1.5);
    }

    public static void OpenReward(int levels)
    {
        Join(levels);
        AwaitEnd();
        GoldenFishRewardPopup.CreateAndShow();
    }

    static void Await(Task task) => Drive.StepUntil(() => task.IsCompleted, 5);
}
