using Purlpaws.MonthlyCollection;
using Purlpaws.MonthlyCollection.Data;
using Purlpaws.MonthlyCollection.Models;

namespace Purlpaws.Tools;

/// <summary>A player who takes part in the monthly collection, for samples and tests.</summary>
public static class Collector
{
    public static MonthlyCollectionLogic Logic => Core.Get<MonthlyCollectionLogicInstaller>()!.CollectionLogic!;
    public static MonthlyCollectionModel Model => Logic.Model;

    /// <summary>
    /// Lets the player join the next collection, on that day of it and with that many coupons. Its news is seen
    /// already.
    /// </summary>
    public static void Join(int day = 6, int coupons = 120)
    {
        if (!Character.IsChosen) Outfitter.Adopt("cat_red");
        Stage.SkipAchievements();
        Drive.StepUntil(static () => Core.Get<MonthlyCollectionLogicInstaller>()!.IsInitialized, 5);
        MapVisit.Reach(Model.MonthlyCollectionConfig!.UserLevelRequired);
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

    /// <summary>
    /// Opens an offer from the collection's screen, as far as its price. It is found by its own package.
    /// </summary>
    public static void OpenOffer(string package)
    {
        Drive.Tap("Shop");
        Drive.Play(1);
        var cell = Nodes.All<LimitedShopCurrencyTemplateItem>().First(cell => cell.PackageGuidForLimit == package);
        Drive.ScrollTo(cell.Node);
        Drive.Play(0.5);
        Drive.Tap(cell);
        Drive.Play(1.5);
    }

    /// <summary>Lets the running collection also sell what others sell, as an update of the content would.</summary>
    public static void AddOffers()
    {
        var running = Model.MonthlyCollectionConfig!.Collections.Single(static pack => pack.Id == Model.CollectionId);
        var added = Core.Get<StoreDB>()!.AllPackages
            .Where(package => package.Price.type == PriceType.Coupons
                && !Array.Exists(running.Shop, offer => offer.PackageGuid == package.guid))
            .Select(static package => new MonthlyCollectionShopData { PackageGuid = package.guid, Limit = 1 });
        running.Shop = [.. running.Shop, .. added];
        Model.ShopModel.Init(running.Shop);
    }
}
