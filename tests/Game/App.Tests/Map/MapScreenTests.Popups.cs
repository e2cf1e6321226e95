/*
 * Checks what opens over the map, in which order, and how the map gets its input back. Most tests
 * start at a level, arrange in the save or the inventory what should cause a popup, and only then
 * enter the map or restart the game, because the news is gathered on arrival. They wait for a
 * popup by its type, answer it with a tap or the back key, and take TheMap.acceptInput as the sign
 * that nothing more is coming. CountNews does this for a whole row of popups.
 */
using System.Reflection;
using Purlpaws.MonthlyCollection.Views;
using Purlpaws.RewardsCalendar.Views;
using static Purlpaws.Tools.MapVisit;

namespace Purlpaws.Tests.Maps;

// What opens over the map: the promotion, the update, the invitation, and the popups of quests.
public partial class MapScreenTests
{
    static Quest TeapotPattern => Core.Get<QuestManager>()!.GetQuest(Tables.DerivedGuid("quest/teapot_cosy_pattern"))!;

    [Theory]
    [InlineData(19, "top_rainy_tuesday")]
    [InlineData(29, "pack_winter_sack")]
    public void A_promotion_stays_while_the_money_is_short_and_is_bought_once(int level, string name)
    {
        // The game starts one level lower, and the player then reaches the level at which the
        // package is promoted: 18 and then 19 for the garment.
        StartAt(level - 1);
        Shopper.Become(level, coins: 0);
        Stage.SkipAchievements();
        EnterMap();
        var promotion = LevelWay.Await<ShopPromotionUI>(seconds: 2);
        // Without coins the purchase leads to the currency guide. Going back from there must leave
        // the promotion open, as it is bought below.
        Tap(promotion._buyButton);
        LevelWay.Await<CurrencyGuideUI>(seconds: 1.5);
        PressBack();
        Play(1.5);

        var inventory = Core.Get<Inventory>()!;
        var package = Shopper.Sold(name);
        string item = package.entryData[0].itemGUID;
        // Nobody buys a sack without having looked inside.
        Assert.Equal(package.itemType == ItemTag.Special ? package.entryData.Count : 0,
            promotion.Node.GetAllBelow<PackageEntryView>().Count);
        // Taken before the purchase, since the item may be owned already. An item that is not in
        // the inventory counts as 0.
        int owned = inventory.GetInventoryItemByBaseGUID(item)?.quantity ?? 0, power = inventory.FashionPowerAmount;
        Knitter.Set(inventory.CoinsItem, 5000);
        int price = (int)package.GetPrice(PriceContext.Shop).PriceWithDiscount;
        // Two clicks on the same spot, the second while the popup may still be closing. The price
        // and the quantity below match a single purchase.
        Tap(promotion._buyButton);
        TapAt(ScreenAreaOf(promotion._buyButton.Node).Center);
        StepUntil(() => !promotion.IsAlive());
        Assert.Equal(price, 5000 - inventory.CoinsItem.quantity);
        var bought = inventory.GetInventoryItemByBaseGUID(item)!;
        Assert.Equal(owned + package.entryData[0].quantity, bought.quantity);
        Assert.Equal(bought.item!.FashionPower, inventory.FashionPowerAmount - power);
        // Only an item with a place on the character is a garment and lights the wardrobe's badge.
        // A pack that starts with something else must leave it dark.
        bool isGarment = bought.item.charSlotType != CharacterSlotType.None;
        Assert.Equal(isGarment, Nodes.First<BottomPanelUI>()!.Tabs._clothBadge.IsActive);
        PassNews();
    }

    [Fact]
    public void Who_clicks_on_the_map_again_does_not_buy_the_promotion_that_has_come_there()
    {
        StartAt(18);
        Shopper.Become(19, coins: 5000);
        Stage.SkipAchievements();
        EnterMap();
        var buy = LevelWay.Await<ShopPromotionUI>()._buyButton;
        StepUntil(() => buy.Node.ActiveInHierarchy);
        // The point is in the button's column, so that a click meant for the map can land on the
        // promotion that has just opened there.
        var place = new Vector2(ScreenAreaOf(buy.Node).Center.X, 516);
        TapAt(place);
        Play(0.6);
        TapAt(place);
        Assert.Equal(5000, Core.Get<Inventory>()!.CoinsItem.quantity);
        Play(0.5);
        // The same button must sell half a second later. Without this the untouched 5000 coins
        // could also mean that the button never works.
        Tap(buy);
        Assert.True(Core.Get<Inventory>()!.CoinsItem.quantity < 5000);
    }

    [Fact]
    public void Who_closes_the_game_on_the_win_screen_sees_the_promotion_at_the_next_start()
    {
        var stage = StartAt(18);
        Reach(19);
        // The restart comes straight after the win, before the map was entered, so the promotion
        // must be found again from what was saved.
        stage.Restart();
        AwaitScreen(SceneName.Map);
        LevelWay.Await<ShopPromotionUI>(seconds: 2);
        PassNews();
    }

    [Fact]
    public void A_promotion_costs_what_it_shows_also_when_the_deal_of_the_day_ends_meanwhile()
    {
        StartAt(29);
        Shopper.Become(30, coins: 5000);
        Stage.SkipAchievements();
        var usual = Shopper.Sold("top_rainy_tuesday");
        // The list of promotions is replaced by this one garment. The number beside it is one
        // below the player's level, 29 for 30.
        PromotionSettings.GetInstance().packages = [new(usual.packageGUID, 29)];
        var deal = new ShopOfferInstanceData
        {
            offerDataGuid = "deal_top_rainy_tuesday", endAt = UnbiasedTime.Now.AddHours(1),
            lastAppearAt = UnbiasedTime.Now,
        };
        PlayerSave.Device.shopOffers.offerInstances = [deal];
        // Read while the deal is in the save, so that it is the price the popup will show and not
        // the one that holds after the deal.
        int price = (int)usual.GetPrice(PriceContext.Popups).PriceWithDiscount;
        EnterMap();
        var promotion = LevelWay.Await<ShopPromotionUI>(seconds: 2);
        Play(1);
        // The deal ends under the open popup. What is paid must still be the price read before.
        deal.endAt = UnbiasedTime.Now;
        Tap(promotion._buyButton);
        StepUntil(() => !promotion.IsAlive());
        Assert.Equal(price, 5000 - Core.Get<Inventory>()!.CoinsItem.quantity);
    }

    [Fact]
    public void What_greets_the_player_on_the_map_waits_until_the_curtain_has_gone()
    {
        StartAt(50);
        Stage.SkipAchievements();
        AssertWaits<DogsIntroPopup>(static () => Saved.importantData.hasSeenDogsIntroPopup = false);
        AssertWaits<MonthlyCollectionViewInfo>(static () =>
        {
            // The collection counts as new again, and the day's event news is cleared so that an
            // earlier one doesn't keep it back.
            Collector.Model.SetNewCollectionSeen(false);
            Saved.importantData.lastEventNews = default;
        });
        AssertWaits<MonthlyCollectionRewardPopup>(
            static () => Collector.Progress(Collector.Model.MonthlyTasks, 0, 1));
        var calendar = Saved.questProgressData.rewardsCalendarData;
        // The calendar becomes due by losing its last showing, while its infographic is marked as
        // seen.
        AssertWaits<RewardsCalendarView>(
            () => (calendar.lastPresentationTime, calendar.seenInfographic) = (default, true));

        static void AssertWaits<T>(Action happen) where T : BaseUI
        {
            // The cause is set while the player is in the shop, so that it is the return to the
            // map that brings the popup.
            var screens = Core.Get<SceneManager>()!;
            screens.LoadScene(SceneName.Shop);
            AwaitScreen(SceneName.Shop);
            happen();
            screens.LoadScene(SceneName.Map);
            StepUntil(static () => Nodes.First<T>() is { Node.Active: true }, seconds: 10);
            // Checked in the very step in which the popup is found. A popup that opened beneath
            // the curtain would meet a scene that is not fully loaded.
            Assert.True(screens.IsSceneFullyLoaded);
            // Keeps the first popup of this test from coming again in the later rounds, which
            // return to the map too.
            ABHelper.MarkDogsIntroPopupSeen();
            Nodes.First<T>()!.HideAndDestroy();
            // The next round leaves the map, so this one has to be over first.
            StepUntil(static () => TheMap.acceptInput);
        }
    }

    [Fact]
    public void A_new_level_opens_after_the_news_and_not_beneath_them()
    {
        StartAt(50);
        Stage.SkipAchievements();
        Collector.Progress(Collector.Model.MonthlyTasks, 0, 1);
        Core.Get<ProfileAssistant>()!.AddLevel(1);
        EnterMap();
        // After 3 seconds the reward is still open and the new level 51 still locked. Only the
        // back key, which closes the reward, may set the unlocking free.
        Play(3);
        Assert.NotNull(Nodes.First<MonthlyCollectionRewardPopup>());
        Assert.True(TheMap.GetLevelButton(51)!.IsLocked);
        PressBack();
        StepUntil(static () => !TheMap.GetLevelButton(51)!.IsLocked);
    }

    [Fact]
    public void A_new_level_does_not_wait_for_the_note_on_a_quest()
    {
        StartAt(50);
        Stage.SkipAchievements();
        Collector.Progress(Collector.Model.MonthlyTasks, 0, 1);
        // Progress on a daily quest brings the note, which appears once the reward has been
        // closed.
        Quester.Advance(Quester.Dailies[0], 1);
        Core.Get<ProfileAssistant>()!.AddLevel(1);
        EnterMap();
        Play(3);
        PressBack();
        StepUntil(static () => Nodes.First<QuestProgressUpdate>() != null);
        StepUntil(static () => !TheMap.GetLevelButton(51)!.IsLocked);
        // The note must still be there when the level opens. Had it gone, the level might have
        // waited for it.
        Assert.NotNull(Nodes.First<QuestProgressUpdate>());
    }

    [Fact]
    public void Two_popups_at_most_come_before_the_first_level_and_the_others_after_it()
    {
        var stage = StartAt(30);
        Stage.SkipAchievements();
        var dailies = Quester.Dailies;
        // Finishing the daily quests makes more news than may be shown at once, which the restart
        // an hour later then brings to the map.
        dailies.ForEach(static daily => daily.ForceComplete());
        stage.Restart(TimeSpan.FromHours(1));
        AwaitScreen(SceneName.Map);
        Assert.Equal(2, CountNews());
        EnterMap();
        Assert.Equal(0, CountNews());

        // Playing a level, even a lost one, makes room for the rest. How many follow is left open,
        // but there must be at least one.
        LevelWay.Enter(30);
        LevelWay.LoseAndLeave();
        Assert.InRange(CountNews(), 1, 9);
        Assert.DoesNotContain(dailies, static daily =>
            Saved.questProgressData.completedQuestsGUIDs.Contains(daily.guid));
    }

    [Fact]
    public void The_days_gift_opens_before_a_garment_leads_to_the_needles_however_long_the_curtain_takes()
    {
        StartAt(11);
        // Minus one minute puts a garment on the needles that is already done, and the lines below
        // make the daily gift due as well. Both now want the player at once.
        Outfitter.PutOnNeedles(Outfitter.Scarf, minutes: -1);
        (Saved.importantData.dailyRewardDay, Saved.importantData.dailyRewardLastTime) =
            (1, UnbiasedTime.Now.AddDays(-1));
        // A curtain that waits for art: the map is there, but has not been told that it can be seen.
        var (map, screens) = (TheMap, Core.Get<SceneManager>()!);
        // Popups stay blocked while the map is left and entered again by hand, and for 6 seconds
        // more, which stands for the slow curtain.
        Popups.BlockPopups();
        map.StartRoutine(map.OnExit());
        map.StartRoutine(map.OnEnter(null));
        Play(6);
        Popups.UnblockPopups();
        // The private method is called by reflection to give the signal that the scene can be
        // seen, which was held back until now.
        typeof(SceneManager).GetMethod("OnSceneLoaded", BindingFlags.Instance | BindingFlags.NonPublic)!
            .Invoke(screens, [Scene.Map]);
        Play(3);
        // Still being on the map shows that the garment has not led to the needles before the gift
        // was shown.
        Assert.True(Core.Get<DailyRewardController>()!.WasShown);
        Assert.Equal(SceneName.Map, screens.CurrentScene!.SceneName);
    }

    [Fact]
    public void A_garment_off_the_needles_is_one_of_the_two_things_before_the_first_level()
    {
        var stage = StartAt(30);
        Stage.SkipAchievements();
        Quester.Dailies.ForEach(static daily => daily.ForceComplete());
        // The garment needs 30 minutes and the restart comes an hour later, so it is done by then
        // and the game opens on the needles.
        Outfitter.PutOnNeedles(Outfitter.Scarf, minutes: 30);
        stage.Restart(TimeSpan.FromHours(1));
        AwaitScreen(SceneName.Knitting);
        // It isn't fixed how many screens or popups lie between the needles and the map, so back
        // is pressed every 2 seconds until the map is there.
        while (Core.Get<SceneManager>()!.CurrentScene is not Map)
        {
            Play(2);
            PressBack();
        }
        // One popup instead of two, because the garment has used up the other place.
        Assert.Equal(1, CountNews());
    }

    [Fact]
    public void A_new_collection_is_the_days_new_event_although_no_other_popup_may_follow_it()
    {
        StartAt(50);
        Stage.SkipAchievements();
        Collector.Model.SetNewCollectionSeen(false);
        Saved.importantData.lastEventNews = default;
        TheMap.greetings.HasPlayed = false;
        TheMap.greetings.Watch("the daily gift");
        EnterMap();
        // The collection is the one popup to come. It must then be marked as seen and have taken
        // the day's room for event news.
        Assert.Equal(1, CountNews());
        Assert.True(Collector.Model.IsNewCollectionSeen);
        Assert.False(EventNews.HasRoom);
    }

    /// <summary>
    /// Closes popups with the back key until the map takes input, and returns how many there were.
    /// It is 0 if the map is free from the start. A popup that back doesn't close makes the wait
    /// fail.
    /// </summary>
    static int CountNews()
    {
        for (int popups = 0; ; popups++)
        {
            StepUntil(static () => TheMap.acceptInput || Popups.IsShowingPopup);
            if (TheMap.acceptInput) return popups;
            var popup = Popups.ActivePopup;
            // Gives the popup time to open fully before back is pressed.
            Play(3);
            PressBack();
            // Waits until another popup or none is active. Otherwise the next round would find the
            // same one, still closing, and count it twice.
            StepUntil(() => popup != Popups.ActivePopup);
        }
    }

    [Fact]
    public void A_promoted_pack_whose_purchase_fails_says_so_and_comes_back()
    {
        StartAt(15);
        // A pack with a store price, which coins can't pay, so that buying it takes the way that
        // fails here.
        var pack = Shopper.Stock(
            ItemTag.Special, "pack_emergency_drawer", new Price(4, PriceType.Store), 0, ("booster_pin", 1));
        PromotionSettings.GetInstance().packages = [new(pack.packageGUID, 14)];
        AllowError("there is nothing to pay");
        EnterMap();
        var promotion = LevelWay.Await<ShopPromotionUI>(seconds: 2);
        Tap(promotion._buyButton);
        LevelWay.Await<PurchaseFailPopupUI>(seconds: 1.5);
        // The promotion is hidden behind the failure but not destroyed, and the map must not wake
        // up between the two.
        Assert.False(promotion.Node.Active || TheMap.acceptInput);

        // The first back closes the failure and brings the promotion back, the second closes the
        // promotion and frees the map.
        PressBack();
        StepUntil(() => promotion.Node.Active);
        Play(1.5);
        PressBack();
        StepUntil(static () => TheMap.acceptInput);
    }

    [Fact]
    public void An_update_holds_the_map_until_it_is_declined()
    {
        StartAt(15);
        new Node("Debug").Add(new DebugPanel()).Node.KeepAcrossScenes();
        // Makes the game believe that an update is recommended, whatever its version.
        ForceUpdateHelper.DevRecommendedUpdateOverride = true;
        EnterMap();
        LevelWay.Await<ForceUpdateUI>(seconds: 1.5);
        // Scrolling and input are held separately, so both are checked here and again after the
        // update is declined.
        Assert.True(View.blockScroll && !TheMap.acceptInput);

        PressBack();
        StepUntil(static () => TheMap.acceptInput);
        Assert.False(View.blockScroll);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_partys_board_is_lit_unless_a_garment_for_it_is_on_the_needles_again(bool isKnittingAgain)
    {
        StartAt(40);
        KnitForParty();
        if (isKnittingAgain)
        {
            // The finished jumper is taken away before the same kind goes on the needles, so that
            // the party lacks it again.
            var belongings = Core.Get<Inventory>()!;
            belongings.RemoveInventoryItemByGUID(
                belongings.GetInventoryItemByBaseGUID(Dresser.Kind("jumper_digging").guid)!.referenceGUID);
            Outfitter.PutOnNeedles("jumper_digging", minutes: 3);
        }
        EnterMap();
        TheMap.ShowMapOnEventButton(Party.guid, force: true, withArrow: false);
        Play(1);
        Assert.Equal(!isKnittingAgain, Nodes.First<EventButton>()!.fx.Active);
    }

    /// <summary>
    /// The empty answer stands for idle needles, where no question is asked. The others are the
    /// buttons of the popup that appears when a garment is still being knitted.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("Show")]
    [InlineData("Finish")]
    public void The_invitation_leads_to_the_needles_also_while_they_are_busy(string answer)
    {
        StartAt(40);
        TeapotPattern.ForceComplete();
        Knitter.Stock(yarn: 50, patterns: "hat_teapot_cosy");
        Knitter.Set(Core.Get<Inventory>()!.DiamondsItem, 20);
        if (answer != "") Outfitter.PutOnNeedles(Outfitter.Hat, minutes: 30);
        TheMap.ShowMapOnEventButton(Party.guid, force: true, withArrow: false);
        Play(1);
        TapOn(Nodes.First<EventButton>()!.Node, above: 200);
        TapFirst("Knit", LevelWay.Await<InvitationPopupUI>(seconds: 2));
        if (answer != "")
        {
            LevelWay.Await<TimeKnittingPopup>(seconds: 1);
            Tap(answer);
        }

        AwaitScreen(SceneName.Knitting);
        // Neither popup may be left over the needles, whichever way was taken.
        Assert.Null(Nodes.First<InvitationPopupUI>());
        Assert.Null(Nodes.First<TimeKnittingPopup>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_quest_leads_to_its_level_in_another_world_from_its_popup_and_from_another_screen(bool isInShop)
    {
        StartAt(45);
        if (isInShop)
        {
            Shopper.Enter();
            // From another screen the quest itself has to load the map. On the map the button of
            // its popup is enough, and both must end in the world with index 1.
            Quester.Screens.StartQuestOnClick(TeapotPattern.guid);
            AwaitScreen(SceneName.Map);
        }
        else
        {
            Quester.Screens.InstantiateQuestPopup(Party.guid, Quest.State.Active, null);
            TapFirst("Find", LevelWay.Await<InvitationPopupUI>(seconds: 2));
        }

        StepUntil(static () => TheMap.acceptInput && !Popups.IsShowingPopup);
        Assert.Equal(1, TheMap.CurrentWorld!.index);
    }

    [Fact]
    public void A_quests_popup_that_closes_after_the_map_was_left_gives_the_bar_back()
    {
        StartAt(45);
        var daily = Core.Get<TimeLimitedEventsController>()!.ActiveDailies.Values.First(static it => it != null)!;
        // The switch to the wardrobe is only begun here, so the popup is created while the map is
        // being left and destroyed when the map has gone.
        Core.Get<SceneManager>()!.LoadScene(SceneName.Wardrobe);
        Quester.Screens.InstantiateQuestPopup(daily.guid, Quest.State.Active, null);
        AwaitScreen(SceneName.Wardrobe);
        Play(1);
        Quester.Screens.DestroyQuestPopup();
        Play(1);

        Core.Get<SceneManager>()!.LoadScene(SceneName.Map);
        AwaitScreen(SceneName.Map);
        PassNews();
        // Reaching the shop by its tab shows that the bar takes input again after the popup's late
        // end.
        Tap("Tab shop");
        AwaitScreen(SceneName.Shop);
    }

    [Fact]
    public void Escape_does_not_lead_to_a_home_that_is_still_locked()
    {
        StartAt(12);
        // At level 12 the cat's tab is still closed. Comparing the view itself also notices a map
        // that was left or built anew, which its name alone would not.
        var view = View;
        PressBack();
        Play(2);
        Assert.Same(view, Core.GetOrDefault<Map>()?.mapView);
    }

    /// <summary>
    /// Looks only below the given popup, as other buttons may share the name. First throws when
    /// there is none, which fails the test.
    /// </summary>
    static void TapFirst(string name, BaseUI popup) =>
        Tap(popup.Node.GetAllBelow<Button>().First(button => button.Node.Name == name));
}
