/*
 * Plays monthly collections on a CollectionBench, where a test sets the date, the level, the
 * coupons and the coins and reads a diary of what the player was shown. The usual path is to
 * initialize the logic, play tasks and call Greet, which shows and pays what is due. The date then
 * moves with GoTo, or through Now and a Restart, whose logic has to be initialized again. Other
 * tests check the shop, the written document and the actions of the play button, some of them in
 * the game that the constructor starts.
 */
using Purlpaws.EventSystem.Triggers;
using Purlpaws.MonthlyCollection;
using Purlpaws.MonthlyCollection.Actions;
using Purlpaws.MonthlyCollection.Data;
using Purlpaws.MonthlyCollection.Impl;
using Purlpaws.MonthlyCollection.Models;
using Purlpaws.MonthlyCollection.State;
using static Purlpaws.MonthlyCollection.MonthlyCollectionViewModel;

namespace Purlpaws.Tests.Events;

public sealed class MonthlyCollectionTests : GameTest
{
    readonly CollectionBench bench;

    public MonthlyCollectionTests()
    {
        StartGame().SkipToMap();
        // The numbers are months: the bench has collections for April, May and June, and a test
        // that sets no date begins in May.
        bench = new CollectionBench(4, 5, 6);
    }

    static string Pin { get; } = NameOrGuid.Resolve("package/booster_pin");
    static Inventory Belongings => Core.Get<Inventory>()!;

    [Fact]
    public void A_collection_is_announced_played_paid_and_ended()
    {
        bench.Logic.Initialize();
        bench.Greet();
        CollectionBench.Play(bench.Model.MonthlyTasks, 2);
        CollectionBench.Play(bench.Model.WeeklyTasks, 3);
        bench.Greet();
        // Two of three steps finish no monthly task, so only the weekly one, with all three steps
        // done, is paid.
        Assert.Equal(["new", "reward weekly w"], bench.Diary);

        // The progress of the month goes on after a restart, and the new week has tasks of its own.
        bench.Now = new DateTime(2026, 5, 12);
        bench.Restart().Initialize();
        CollectionBench.Play(bench.Model.MonthlyTasks, 1);
        bench.Greet();
        // The weekly task brought 20 coupons, and the third monthly step finishes two tasks of 20:
        // 20 + 40 = 60.
        Assert.Equal(60, bench.Coupons);
        Assert.Equal(["reward monthly a", "reward monthly b"], bench.Diary[2..]);

        bench.GoTo(5, 21);
        CollectionBench.Play(bench.Model.WeeklyTasks, 3);
        // On the 21st the tasks are over and playing brings nothing more, but the collection stays
        // visible for a player who was greeted.
        Assert.Equal((false, false), (bench.Model.IsAvailable, bench.Model.IsHidden));
        bench.GoTo(6, 2);
        bench.Greet();
        bench.Greet();
        // The new collection is announced before the old coupons are exchanged at five coins each:
        // 60 make 300. The second Greet must not repeat either of them.
        Assert.Equal(["new", "60 coupons for 300 coins"], bench.Diary[4..]);
        Assert.Equal((0, 300), (bench.Coupons, bench.Coins));
    }

    [Fact]
    public void What_was_earned_but_never_collected_is_paid_once_when_the_next_collection_begins()
    {
        bench.Logic.Initialize();
        CollectionBench.Play(bench.Model.MonthlyTasks, 3);
        bench.GoTo(5, 25);
        // The player was never greeted, so the two finished tasks are still unpaid and the
        // collection is hidden after its tasks have ended.
        Assert.Equal((0, true), (bench.Coupons, bench.Model.IsHidden));

        bench.GoTo(6, 1);
        bench.Restart().Initialize();
        // Starting in June pays the 2 x 20 coupons left over from May without a greeting.
        Assert.Equal(40, bench.Coupons);
        Assert.Equal(("pack 5", "pack 6"), (bench.State.PreviousState.Id, bench.State.CurrentState.Id));
    }

    [Theory]
    [InlineData(6)]
    [InlineData(4)]
    public void A_wrong_date_takes_nothing_and_pays_nothing_twice(int wrongMonth)
    {
        bench.Now = new DateTime(2026, 5, 12);
        bench.Logic.Initialize();
        bench.Greet();
        CollectionBench.Play(bench.Model.MonthlyTasks, 3);
        // Leaves the week at two of three steps, so that the step played after the date is right
        // again shows whether progress was kept.
        CollectionBench.Play(bench.Model.WeeklyTasks, 2);
        bench.Greet();
        bench.Model.ShopModel.ShopPurchase(Pin, 1, Pin);
        (bench.Coupons, bench.Coins) = (30, 7);

        bench.Now = new DateTime(2026, wrongMonth, 12);
        bench.Restart().Initialize();
        CollectionBench.Play(bench.Model.WeeklyTasks, 3);
        bench.Greet();
        // The 30 coupons of May are put aside while another month runs. These 20 come from the
        // weekly task of the wrong month.
        Assert.Equal(20, bench.Coupons);

        bench.Now = new DateTime(2026, 5, 13);
        bench.Restart().Initialize();
        bench.Diary.Clear();
        // The monthly tasks were paid before the date went wrong, so playing them again must not
        // pay anything.
        CollectionBench.Play(bench.Model.MonthlyTasks, 3);
        CollectionBench.Play(bench.Model.WeeklyTasks, 1);
        bench.Greet();
        // April is over on any date, June is to come.
        Assert.Equal(wrongMonth == 4 ? ["reward weekly w", "20 coupons for 100 coins"] : ["reward weekly w"],
            bench.Diary);
        // The third weekly step adds 20 to the 30 kept for May. After a visit to April its 20
        // coupons have become 100 coins, 7 + 100 = 107; those of June are kept until June.
        Assert.Equal((50, wrongMonth == 4 ? 107 : 7), (bench.Coupons, bench.Coins));
        // The count of purchases must survive the detour as well, or the limit could be used
        // twice.
        Assert.Equal(1, bench.Model.ShopModel.GetCurrentPackageLimit(Pin).Purchased);

        bench.GoTo(6, 12);
        bench.Greet();
        // The true June gives back the 20 coupons earned there under the wrong date. After a visit
        // to April there is nothing to give back.
        Assert.Equal(wrongMonth == 4 ? 0 : 20, bench.Coupons);
        Assert.Equal("50 coupons for 250 coins", bench.Diary[^1]);
    }

    [Fact]
    public void A_date_that_goes_wrong_again_and_again_takes_nothing()
    {
        var june = new CollectionBench(1, 2, 3, 4, 5, 6);
        Start(6);
        june.Coupons = 30;
        // Five other months come between two starts in June, so remembering only the previous
        // collection would lose the 30 coupons.
        foreach (int wrongMonth in (int[])[3, 1, 5, 2, 4]) Start(wrongMonth);
        Start(6);
        Assert.Equal(30, june.Coupons);

        void Start(int month)
        {
            june.Now = new DateTime(2026, month, 12);
            june.Restart().Initialize();
        }
    }

    [Fact]
    public void Old_coupons_become_coins_after_the_new_collection_is_announced_and_new_ones_stay()
    {
        bench.Logic.Initialize();
        bench.Greet();
        bench.Coupons = 30;
        // The month turns while a level is played.
        bench.GoTo(6, 1);
        // No restart takes place, so the running logic has to notice the new month. The weekly
        // task already belongs to June.
        CollectionBench.Play(bench.Model.WeeklyTasks, 3);
        bench.Greet();
        Assert.Equal(["new", "reward weekly w", "30 coupons for 150 coins"], bench.Diary[1..]);
        // Only the 30 coupons of May are exchanged, 30 x 5 = 150, and the 20 earned in June stay.
        Assert.Equal((20, 150), (bench.Coupons, bench.Coins));
    }

    [Fact]
    public void Coupons_of_a_save_from_before_they_were_put_aside_become_coins_too()
    {
        bench.Logic.Initialize();
        bench.GoTo(6, 1);
        // Null stands for a save that has not put any coupons aside. Those of the old month then
        // still lie in the inventory and must be exchanged from there.
        bench.State.PreviousState.Coupons = null;
        bench.Coupons = 30;
        bench.Restart().Initialize();
        bench.Greet();
        Assert.Equal((0, 150), (bench.Coupons, bench.Coins));
    }

    [Fact]
    public void An_offer_added_to_the_running_collection_can_be_bought_and_the_others_keep_their_counts()
    {
        string paw = NameOrGuid.Resolve("package/booster_paw");
        bench.Logic.Initialize();
        bench.Model.ShopModel.ShopPurchase(Pin, 1, Pin);
        var may = bench.Config.Collections[1];
        // The new offer goes in front and moves the pin to another index, so counts kept by
        // position would land on the wrong offer.
        may.Shop = [new MonthlyCollectionShopData { PackageGuid = paw, Limit = 2 }, .. may.Shop];
        bench.Restart().Initialize();
        bench.Model.ShopModel.ShopPurchase(paw, 1, paw);
        // Limit.x is the number already bought: one of the new offer and one pin from before the
        // restart.
        Assert.Equal([1, 1], bench.Model.ShopModel.GetShopPackages().Select(static offer => offer.Limit.x));
    }

    [Fact]
    public void A_collection_without_an_id_leaves_the_next_ones_alone()
    {
        var packs = bench.Config.Collections;
        // The copy leaves out the id but keeps tasks and shop. June must still start with a state
        // of its own.
        packs[1] = new TasksPackData
        {
            MontlyTasks = packs[1].MontlyTasks, WeeklyTasks = packs[1].WeeklyTasks, Shop = packs[1].Shop,
        };
        bench.Logic.Initialize();
        bench.GoTo(6, 1);
        Assert.Equal(2, bench.Model.MonthlyTasks!.TasksCount);
        Assert.Equal("pack 6", bench.State.CurrentState.Id);
    }

    [Fact]
    public void Newcomers_wait_for_their_level_and_for_a_collection_with_enough_time()
    {
        (bench.Level, bench.Now) = (29, new DateTime(2026, 5, 16));
        bench.Logic.Initialize();
        Assert.False(bench.IsStarted);
        bench.ReachLevel(30);
        Assert.True(bench.IsStarted);
        // The level is reached on 16 May, which leaves too little time for a newcomer, so the
        // collection is started but hidden.
        Assert.Equal((true, false), (bench.Model.IsHidden, bench.Logic.CanShowRibbon));

        bench.GoTo(6, 1);
        Assert.True(bench.Logic.CanShowRibbon);
        bench.Greet();
        bench.GoTo(6, 24);
        bench.Restart().Initialize();
        // Once greeted, the player counts as having taken part, and even a start as late as 24
        // June no longer hides the collection.
        Assert.False(bench.Model.IsHidden);
    }

    [Fact]
    public void A_newcomer_stays_in_although_less_time_is_left_at_the_next_start()
    {
        // On 14 May a newcomer may still begin and on the 16th no longer, so the second start only
        // works because the first is remembered.
        bench.GoTo(5, 14);
        bench.Logic.Initialize();
        Assert.True(bench.Model.IsAvailable);
        bench.GoTo(5, 16);
        bench.Restart().Initialize();
        Assert.True(bench.Model.IsAvailable);
    }

    [Fact]
    public void After_the_last_task_the_screen_opens_only_for_those_who_can_still_buy()
    {
        bench.Logic.Initialize();
        bench.Coupons = 200;
        bench.GoTo(5, 21);
        bench.Logic.ShowControllerWindow().Forget();
        bench.Coupons = 149;
        bench.Logic.ShowControllerWindow().Forget();
        // Forget does not wait, so the diary must be complete when the calls return. It holds one
        // screen for two calls: with 149 coupons nothing can be bought, and the player is told
        // when the next collection begins.
        Assert.Equal(["screen", "info", "title 5 is over, next on 6/1"], bench.Diary);

        var view = new MonthlyCollectionViewModel(bench.Model);
        view.SetupWindowTypesForOpen();
        // With the tasks over, the shop takes their place as home.
        Assert.Equal((WindowType.Shop, WindowType.Tasks), (view.HomeWindow, view.PreviousWindow));
    }

    [Fact]
    public void Without_any_collection_every_way_in_ends_quietly()
    {
        // A bench without months has no current collection, and none of these calls may throw or
        // show anything.
        var empty = new CollectionBench();
        empty.Logic.Initialize();
        empty.GoTo(5, 3);
        empty.Greet();
        empty.Logic.ShowControllerWindow().Forget();
        empty.Logic.ShowCollectionFinishedPopup().Forget();
        Assert.Empty(empty.Diary);
    }

    [Fact]
    public void Leaving_a_window_takes_the_choice_of_a_task_with_it_and_home_leads_out()
    {
        bench.Logic.Initialize();
        var view = new MonthlyCollectionViewModel(bench.Model);
        var heard = new List<string>();
        view.OnTaskSelectionChanged += () => heard.Add(view.CurrentSelectedTask == null ? "none" : "task");
        view.OnCurrentWindowChanged += window => heard.Add($"{window}");
        view.OnVisibleStateRequest += visible => heard.Add(visible ? "in" : "out");

        view.SelectTask(bench.Model.MonthlyTasks!.GetTaskAt(0));
        // While transitions are locked, OpenShop must do nothing, so a single Shop is heard.
        view.SetTransitionsLockState(true);
        view.OpenShop();
        view.SetTransitionsLockState(false);
        view.OpenShop();
        view.MoveHome();
        view.MoveHome();
        CollectionBench.Play(bench.Model.MonthlyTasks, 3);
        view.SelectTask(bench.Model.MonthlyTasks.GetTaskAt(0));
        // Opening the shop clears the selection before the window changes. The first MoveHome
        // returns to the tasks, the second asks to close, and selecting the task finished in
        // between is not heard.
        Assert.Equal(["task", "none", "Shop", "Tasks", "out"], heard);
    }

    [Fact]
    public void The_shop_shows_and_counts_the_alternative_of_what_the_player_has()
    {
        string hat = NameOrGuid.Resolve("package/hat_egg_timer"), pins = NameOrGuid.Resolve("package/pack_pins");
        // The player already owns the hat, so its offer must be replaced by the pack of pins.
        Belongings.IncCount(Belongings.GetOrCreateInventoryItemByGUID(NameOrGuid.Resolve("item/hat_egg_timer")), 1);
        var shop = new MonthlyCollectionShopModel(new MonthlyCollectionState());
        shop.Init([
            new() { PackageGuid = NameOrGuid.Resolve("package/pattern_hearts"), Limit = 3 },
            new() { PackageGuid = hat, Limit = 1, HasAlternativeReward = true, AltRewardGuid = pins },
            new() { PackageGuid = NameOrGuid.Resolve("package/top_rainy_tuesday"), Limit = 1 },
        ]);
        Assert.Equal(["top_rainy_tuesday", "pattern_hearts", "booster_pin"],
            shop.GetShopPackages().Select(static offer => Core.Get<StoreManager>()!.GetPackageName(offer.Package)));

        var offer = shop.GetShopPackages()[^1];
        // Buys the alternative but counts it under the guid given for the limit, so that the count
        // belongs to the listed offer.
        shop.ShopPurchase(offer.Package.guid, 1, offer.PackageGuidForLimit);
        offer = shop.GetShopPackages()[^1];
        // One of one is bought, and the offer stays in the list although it is used up. It
        // therefore still counts for the cheapest price below.
        Assert.Equal((pins, new int2(1, 1)), (offer.Package.guid, offer.Limit));
        Assert.Equal(shop.GetShopPackages().Min(static one => (int)one.Package.Price.amount),
            shop.GetCheapestPackagePrice());
    }

    [Fact]
    public void A_copy_of_the_profile_keeps_all_of_the_collection_and_shares_nothing()
    {
        bench.Logic.Initialize();
        bench.Greet();
        var copy = bench.State.Clone();
        CollectionBench.Play(bench.Model.MonthlyTasks, 3);
        Assert.True(copy.IsParticipatedOnce);
        // The tasks are finished only after the copy was made, so a state shared between both
        // would show up as completed here.
        Assert.False(copy.CurrentState.MonthlyState!.TaskStates![0].IsCompleted);
    }

    /// <summary>
    /// The first document has a month 13, and the second names a class that is no condition of a
    /// task. Both must fail while being read and not later in the game.
    /// </summary>
    [Theory]
    [InlineData("""{"_montlyTasks":{"_startTime":{"_year":2026,"_month":13,"_day":1}}}""")]
    [InlineData("""{"_montlyTasks":{"_tasks":[{"_condition":{"$type":"System.Diagnostics.Process, System"}}]}}""")]
    public void A_document_with_an_impossible_date_or_a_foreign_class_is_refused(string pack) =>
        Assert.ThrowsAny<Exception>(() =>
            DotNetJsonParser.PolyDeserialize<MonthlyCollectionConfig>($$"""{"_collections":[{{pack}}]}"""));

    [Fact]
    public void On_every_day_of_two_years_one_collection_runs_with_tasks_that_all_its_players_can_do()
    {
        var navigator = new LevelNavigator();
        for (var day = new DateTime(2026, 1, 15); day.Year < 2028; day = day.AddDays(1))
        {
            var model = new MonthlyCollectionModel(DocumentOf(day), new MonthlyCollectionState(), bench);
            bench.Now = day.AddHours(12);
            // A collection runs from the 15th to the 14th of the next month, and going back 14
            // days gives the month it belongs to: 14 February becomes 31 January, so month 1.
            var (pack, month) = (model.GetCurrentPack()!, day.AddDays(-14).Month);
            Assert.Equal(10, pack.MontlyTasks!.Tasks.Length);
            // One week is open on any day except the 13th and 14th, when the weekly tasks have
            // ended but the month still runs.
            Assert.Equal(day.Day is 13 or 14 ? 0 : 1, pack.WeeklyTasks.Count(week =>
                week.StartTime.DateTime <= bench.Now && bench.Now < week.EndTime.DateTime));
            // The collections repeat in fours: January, May and September share position 0, and
            // December has position 3.
            Assert.Equal((month - 1) % 4, Array.IndexOf(model.MonthlyCollectionConfig!.Collections, pack) % 4);
            Assert.NotNull(model.GetPrevPack());
            // The search for levels below runs only for the first day, 15 January 2026.
            if (day.Day != 15 || day.Year != 2026) continue;

            foreach (var task in pack.WeeklyTasks.Append(pack.MontlyTasks).SelectMany(static list => list.Tasks))
            {
                if (task.Condition is ConditionTrigger
                    {
                        trigger: (BlockCrushTrigger or JellyCrushTrigger or WallDestroyTrigger or ChipDestroyTrigger)
                            and var crush,
                    })
                    Assert.True(navigator.GetLevelProfileForTrigger(crush, 30) != null, $"{pack.Id} {task.Id}");
            }
        }
    }

    static MonthlyCollectionConfig DocumentOf(DateTime day) => new Tables().Read("events/collection.json", file =>
    {
        file.Flag("live");
        return CollectionRounds.Write(file, day);
    }).Single();

    [Fact]
    public void The_play_button_leads_to_where_the_task_is_done()
    {
        // Names the scene for an action that opens one and otherwise the type of the action, so
        // that all ways can be compared in one list.
        static string Way(ITrigger? trigger) => new CollectionActionFactory().CreateAction("task", trigger) switch
        {
            OpenSceneAction way => $"{way.SceneToOpen}",
            var way => way.GetType().Name,
        };
        QuestUpdateTrigger Quests(QuestType type) => new() { questDescription = new() { questType = type } };

        // Only daily quests lead to the quest tab. Seasonal ones, a mix and a missing trigger fall
        // back to the current level.
        Assert.Equal(["OpenLevelWithTriggerAction", "Wardrobe", "Shop", "FashionHut", "OpenQuestsTabAction",
            "OpenCurrentLevelAction", "OpenCurrentLevelAction", "OpenCurrentLevelAction"],
            new ITrigger?[]
            {
                new JellyCrushTrigger(), new ItemKnittedTrigger(), new PurchaseTrigger(), new FashionWeekVoteTrigger(),
                Quests(QuestType.Daily), Quests(QuestType.Seasonal), new MixTrigger(), null,
            }.Select(Way));
    }

    /// <summary>
    /// With 100 as the highest level that level itself is chosen. With 99 the choice goes back to
    /// 95, so 96 to 99 are passed over.
    /// </summary>
    [Theory]
    [InlineData(100, 100)]
    [InlineData(99, 95)]
    public void Who_is_to_save_moves_is_not_led_to_a_level_against_the_clock(int highest, int level) => Assert.Equal(
        level, new LevelNavigator().GetLevelProfileForTrigger(new MovesLeftTrigger(), highest)!.levelNumber);

    [Fact]
    public void A_way_to_the_quests_leaves_no_trace_whether_it_was_gone_or_refused()
    {
        var (screens, bar) = (Core.Get<SceneManager>()!, Core.Get<UIBottomPanelManager>()!);
        screens.LoadScene(SceneName.Shop);
        AwaitScreen(SceneName.Shop);
        new OpenQuestsTabAction().Run();
        AwaitScreen(SceneName.Map);
        Assert.Equal(PanelType.Quest, bar.SelectedTab);
        PressBack();
        Play(1);

        screens.LoadScene(SceneName.Shop);
        // The shop is still loading, so the action is refused and the player stays on the way
        // there. The same happens on the way to the cat.
        new OpenQuestsTabAction().Run();
        AwaitScreen(SceneName.Shop);
        screens.LoadScene(SceneName.Cat);
        new OpenQuestsTabAction().Run();
        AwaitScreen(SceneName.Cat);
        new OpenSceneAction { SceneToOpen = Scene.Map }.Run();
        AwaitScreen(SceneName.Map);
        // The map is opened in the ordinary way here. A wish for the quest tab left over from the
        // refused actions would now select it.
        Assert.NotEqual(PanelType.Quest, bar.SelectedTab);

        void AwaitScreen(string name)
        {
            StepUntil(() => screens.IsSceneFullyLoaded && screens.CurrentScene?.SceneName == name);
            Play(1);
        }
    }
}
