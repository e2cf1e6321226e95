using Purlpaws.MonthlyCollection;
using Purlpaws.MonthlyCollection.Models;

namespace Purlpaws.Tools;

/// <summary>A player who takes part in the monthly collection, for samples and tests.</summary>
public static class Collector
{
    public static MonthlyCollectionLogic Logic => Core.Get<MonthlyCollectionLogicInstaller>()!.CollectionLogic!;
    public static MonthlyCollectionModel Model => Logic.Model;

    /// <summary>On that day of the next collection, with that many coupons. Its news is no news any more.</summary>
    public static void Join(int day = 6, int coupons = 120)
    {
        if (!Character.IsChosen) Outfitter.Adopt("cat_red");
        MapVisit.Reach(32);
        Stage.SkipAchievements();
        Drive.StepUntil(static () => Core.Get<MonthlyCollectionLogicInstaller>()!.IsInitialized, 5);
        Model.State.SetParticipationOnceState(true);
        GoTo(Model.GetNextPack()!.MontlyTasks!.StartTime.DateTime.AddDays(day - 1));
        Model.State.PreviousState.SetCompensationClaimed(true);
        Model.State.SetTutorialShowState(true);
        Model.SetNewCollectionSeen(true);

        var purse = Core.Get<Inventory>()!.CouponsItem;
        Core.Get<Inventory>()!.IncCount(purse, coupons - purse.quantity);
    }

    /// <summary>Moves the clock, and waits until the collection has noticed.</summary>
    public static void GoTo(DateTime time)
    {
        Drive.MoveClock(time - UnbiasedTime.ServerTime);
        Drive.Play(2.2);
    }

    /// <summary>Does that share of a task.</summary>
    public static TaskModel Progress(TasksCollectionModel? list, int index, float share)
    {
        var task = list!.GetTaskAt(index)!;
        task.Data!.Condition!.currentProgress = (int)(task.Data.Condition.targetProgress * share);
        return task;
    }

    /// <summary>Opens the collection's screen, from wherever the player is.</summary>
    public static void Open()
    {
        Logic.ShowControllerWindow().Forget();
        Drive.AwaitScreen(SceneName.CollectionShop);
        Drive.Play(1);
    }
}
