/*
 * Sets up the collection's screens and popups in chosen states, one sample for each. An action
 * first lets the player join on some day, then adds progress, coupons or items, and only then
 * opens the screen or asks the logic for a popup, which shows what it finds at that moment. The
 * helpers at the end hold the set-ups that several samples share. The three reward samples run the
 * same action and differ only in their Seconds.
 */
using Purlpaws.MonthlyCollection.Views;

namespace Purlpaws;

/// <summary>The monthly collection, from its announcement to its last coupon.</summary>
sealed class MonthlyCollectionSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(SceneName.CollectionShop, "", static () => Open(day: 6)),
        new(Footprint.MonthlyCollectionViewUri, "shop", static () =>
        {
            Open(day: 6);
            Tap("Shop");
        }),
        new(SceneName.CollectionShop, "over", static () => Open(day: 30)),
        new(SceneName.CollectionShop, "tasks-over", static () =>
        {
            // Once the collection is no longer available its screen opens at the shop, so the
            // tasks take a tap to reach.
            Open(day: 30);
            Tap("Tasks");
        }),
        new(SceneName.CollectionShop, "chosen", static () =>
        {
            Open(day: 6);
            Tap(Nodes.First<TaskView>()!);
        }),
        new(Footprint.Quest, "collection", static () =>
        {
            Collector.Join();
            MapVisit.EnterMap();
            MapVisit.PassNews();
            Tap("Tab quests");
            Play(1);
            Nodes.First<QuestUI>()!.Node.GetBelow<ScrollView>()!.VerticalPosition = 0;
        }),
        new(Footprint.PopupBuyYarnPackage, "coupons", static () => Press("coupons_diamonds")),
        new(Footprint.PopupCat, "coupons", static () => Press("coupons_pin")),
        new(Footprint.PopupCloth, "pattern-sold", static () => PressPattern(isKnitted: false)),
        new(Footprint.PopupCloth, "pattern-sold-knitted", static () => PressPattern(isKnitted: true)),
        new(Footprint.NewCollectionPopupUri, "", static () =>
        {
            Collector.Join(day: 1);
            // The popup's method returns at once if the collection counts as seen, so the mark has
            // to go first.
            Collector.Model.SetNewCollectionSeen(false);
            Collector.Logic.ShowNewMonthlyCollectionPopup().Forget();
        }),
        new(Footprint.MonthlyCollectionTutorialUri, "", static () =>
        {
            Collector.Join();
            Collector.Logic.ShowInfoWindow().Forget();
        }),
        new(Footprint.MonthlyCollectionRewardUri, "", static () => Reward()) { Seconds = 1.2 },
        new(Footprint.MonthlyCollectionRewardUri, "cut", static () => Reward()) { Seconds = 2.4 },
        new(Footprint.MonthlyCollectionRewardUri, "paid", static () => Reward()) { Seconds = 5 },
        new(Footprint.MonthlyCollectionCompensationUri, "", static () => Compensate()),
        new(Footprint.MonthlyCollectionCompensationUri, "coins", static () =>
        {
            Compensate();
            Play(1);
            Tap("Ok");
        }),
        new(Footprint.CollectionFinishedPopupUri, "", static () =>
        {
            Collector.Join(day: 30, coupons: 3);
            // Asked for directly, this skips the check in ShowControllerWindow for whether the
            // tasks are over and the coupons too few.
            Collector.Logic.ShowCollectionFinishedPopup().Forget();
        }),
    ];

    static void Open(int day)
    {
        Collector.Join(day);
        var model = Collector.Model;
        // Task progress is set only while the collection is available; on a later day the screen
        // opens without it.
        if (model.IsAvailable)
        {
            // Gives tasks 0 to 7 a rising share that stays below one: 0 for the first, 3/9 or
            // about 0.33 for the fourth, 7/9 or about 0.78 for the last. Task 8 then stands for a
            // finished one whose reward is claimed.
            for (int task = 0; task < 8; task++) Collector.Progress(model.MonthlyTasks, task, task / 9f);
            Collector.Progress(model.MonthlyTasks, 8, 1).ClaimReward();
            Collector.Progress(model.WeeklyTasks, 1, 0.4f);
            Collector.Progress(model.WeeklyTasks, 2, 1).ClaimReward();
        }
        Collector.Open();
    }

    static void Press(string offer)
    {
        Open(day: 6);
        Collector.OpenOffer(Shopper.Sold(offer).guid);
    }

    static void PressPattern(bool isKnitted)
    {
        Open(day: 6);
        var pattern = Collector.Model.ShopModel.GetShopPackages()
            .First(static offer => offer.Package.itemType == ItemTag.KnittingItem);
        // The item has to be the player's before the offer opens, since this is all that sets the
        // two pattern samples apart.
        if (isKnitted) Outfitter.Give(pattern.Package.FirstItem()!.name);
        Collector.OpenOffer(pattern.PackageGuidForLimit);
    }

    static void Reward()
    {
        Collector.Join();
        // Full progress without a claim leaves the task among the unclaimed ones, which are all
        // that ShowRewardPopup goes through.
        Collector.Progress(Collector.Model.MonthlyTasks, 1, 1);
        Collector.Logic.ShowRewardPopup().Forget();
        Play(0.3);
    }

    static void Compensate()
    {
        Collector.Join();
        // ShowCompensationPopup reads the coupons from this same slot. Left at null they would
        // count as 0, and with less than one coin to pay no popup is shown.
        Collector.Model.State.PreviousState.Coupons = 120;
        Collector.Logic.ShowCompensationPopup().Forget();
    }
}
