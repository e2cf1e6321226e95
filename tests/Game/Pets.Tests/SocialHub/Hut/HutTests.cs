/*
 * Plays the hut's rooms from entrance to shop and voting in a running game, with taps, swipes and
 * jumps of the clock. The constructor starts the game on the map; a test then awaits a week or its
 * gifts through HutVisit, enters the hut and checks the lobby, the saved data and the contest
 * service. The week has to be prepared before entering, because the rooms show what they find
 * then. Most steps are followed by some play, since scenes, slides and popups need frames to
 * settle. Failing requests are made by replacing routes of the local backend.
 */
using SocialHub.FashionHut;
using static Purlpaws.FashionHutLobbyUI;

namespace Purlpaws.Tests.SocialHub;

/// <summary>The fashion hut in the running game, with the designers' weeks and the local backend.</summary>
public sealed class HutTests : GameTest
{
    readonly Stage stage;

    public HutTests() => (stage = StartGame()).SkipToMap();

    /// <summary>
    /// Looked up through the lobby at each use, so it works only while the hut is open.
    /// </summary>
    static FashionHutLobbyEntranceTabUI Door => HutVisit.Lobby.entranceTab;

    /// <summary>
    /// Fetched anew each time, so it also shows the right profile after a restart of the stage.
    /// </summary>
    static ImportantData Saved => Core.Get<ProfileAssistant>()!.userProfile.persistedData.importantData;

    static int Visits => Saved.analytics.sequentialEvents[AnalyticsSequentialEvents.FwVisitHut];

    [Fact]
    public void Only_a_look_that_suits_the_theme_may_go_on_stage()
    {
        // The player arrives in clothes that don't suit the theme, so the door offers the wardrobe
        // instead of the stage.
        HutVisit.AwaitWeek(isDressed: false);
        HutVisit.Enter();
        Assert.False(Offers("Submit"));
        Tap("Dress Up");
        AwaitScreen(SceneName.Wardrobe);

        Entrant.Dress();
        Tap("To Contest");
        AwaitScreen(SceneName.FashionHut);
        Play(2);
        Assert.True(Offers("Submit"));
        Assert.False(Offers("Dress Up"));
    }

    [Fact]
    public void The_announcement_counts_the_diamonds_that_four_stars_win()
    {
        var week = HutVisit.AwaitWeek();
        var popup = Helpers.CreateInstance<FashionWeekAnnouncementPopup>(Footprint.FashionWeekTutorialPoup)!;
        popup.Setup(week, goToSocialHubOnFinish: false);
        popup.Show();
        Play(3);
        Tap("Next");
        Play(1.5);
        Tap("Next");
        Play(1.8);
        // The expected number comes from the week's own four-star gifts, whose second entry is the
        // diamonds, so the test follows the data when the amounts change.
        Assert.Contains(week.GetRewards(4)!.Rewards[1].Quantity.ToString(), popup._loader[1]._descriptionText.text);
    }

    [Fact]
    public void A_newcomer_from_the_quest_list_is_told_about_the_contest_once()
    {
        HutVisit.AwaitWeek();
        // Marks the player as somebody who hasn't seen the explanation yet; otherwise the quest
        // would lead straight on.
        Saved.fwInfoGraphicsWasShown = false;
        MapVisit.EnterMap();
        MapVisit.PassNews();
        Tap("Tab quests");
        Play(2);
        Tap(Nodes.First<FashionWeekQuestCellLayout>()!);
        foreach (string button in (string[])["Next", "Next", "Go"])
        {
            Play(3);
            Tap(button);
        }
        AwaitScreen(SceneName.FashionHut);
        // Time for the hut to bring up the explanation a second time, which it must not do after
        // the one on the map.
        Play(3);
        Assert.Null(Nodes.First<FashionWeekAnnouncementPopup>());
    }

    [Fact]
    public void A_contest_that_ends_while_the_machine_sleeps_is_not_explained_any_more()
    {
        HutVisit.AwaitWeek();
        Saved.fwInfoGraphicsWasShown = false;
        Core.Get<SceneManager>()!.LoadScene(SceneName.FashionHut);
        // Waits only until the lobby exists, not until it has settled, so that the clock jumps
        // past the contest before the explanation can appear.
        StepUntil(static () => Nodes.First<FashionHutLobbyUI>() != null);
        MoveClock(TimeSpan.FromDays(3));
        Play(3);

        // Nor to who presses a button about it as the machine wakes.
        bool goesOn = false;
        Core.Get<IFashionWeekController>()!.ShowFashionWeekTutorialPopup(false, () => goesOn = true);
        Assert.Null(Nodes.First<FashionWeekAnnouncementPopup>(inactive: true));
        // The callback must run even without a popup, or the caller would be stuck. The flag stays
        // false, so the explanation is still due in a later week.
        Assert.Equal((true, false), (goesOn, Saved.fwInfoGraphicsWasShown));
    }

    [Fact]
    public void Under_the_pointer_the_tab_of_the_room_in_sight_is_no_button()
    {
        HutVisit.AwaitWeek();
        HutVisit.Enter();
        Assert.True(IsButton("Tab shop"));
        Tap("Tab shop/Open");
        Play(1);
        Assert.False(IsButton("Tab shop"));

        static bool IsButton(string tab)
        {
            // The pointer's target is worked out in a frame, so the move needs one step before the
            // question.
            Input.FeedMove(ScreenAreaOf(Nodes.Named(tab)!.Find("Open")!).Center);
            GameLoop.Step();
            return UIEvents.IsPointerOverControl;
        }
    }

    [Fact]
    public void An_early_look_goes_in_at_once_and_a_new_one_has_to_wait()
    {
        // 0.05 days are 72 minutes after the start, early enough for the look to go in without
        // voting first.
        HutVisit.AwaitWeek(day: 0.05);
        HutVisit.Enter();
        Tap("Submit");
        Play(2);
        Assert.True(Entrant.Contest.IsParticipatedInActive);

        // The jury thanks for it, and the way leads back to the door.
        Tap("Act");
        Play(1);
        Assert.False(HutVisit.Lobby.CanBackMore);
        Assert.False(Door.entranceButton.Node.Active);

        Core.Get<Character>()!.DressItem(Outfitter.Give(Outfitter.Hat), withSound: false);
        // The change of clothes was made past the screen, so the hut has to be told to look at the
        // cat again.
        Nodes.First<FashionHut>()!.UpdateData();
        Play(0.5);
        Assert.False(Door.entranceButton.Interactable);
        // The new look is held back by the cooldown alone: the button comes alive as soon as the
        // clock has passed it, with no further update by hand.
        MoveClock(TimeSpan.FromMinutes(ProjectParameters.FWResubmitCooldownMinutes));
        Play(1.5);
        Assert.True(Door.entranceButton.Interactable);

        Tap("Submit");
        Play(1);
        Assert.True(Nodes.First<FashionWeekResubmitWarningPopup>().IsAlive());
        // Going back from the warning declines the replacement, so the count of the day stays at
        // the one look sent before.
        PressBack();
        Play(1);
        Assert.Equal(1, Saved.fashionWeekParticipation!.currentDaySubmitCount);
    }

    [Fact]
    public void Visits_of_a_week_are_counted_on_after_a_new_start()
    {
        HutVisit.AwaitWeek();
        HutVisit.Enter();
        Assert.Equal(1, Visits);
        stage.Restart();
        stage.SkipToMap();
        HutVisit.Enter();
        Assert.Equal(2, Visits);

        // The counter belongs to the week and is set back when the next one starts, even without a
        // new visit.
        Entrant.SkipTo(Entrant.Contest.NextFashionWeek!.Start.AddMinutes(1));
        Assert.Equal(0, Visits);
    }

    [Fact]
    public void Somebody_who_keeps_the_old_look_after_all_is_not_thanked_for_a_new_one()
    {
        HutVisit.AwaitWeek(day: 0.05);
        Entrant.Submit();
        // A look other than the submitted one, and a cooldown that has run out, are both needed
        // for the warning to appear on Submit.
        Core.Get<Character>()!.DressItem(Outfitter.Give(Outfitter.Hat), withSound: false);
        MoveClock(TimeSpan.FromMinutes(ProjectParameters.FWResubmitCooldownMinutes + 1));
        HutVisit.Enter();
        Tap("Submit");
        Play(1);
        PressBack();
        Play(1);

        // As after a purchase.
        Nodes.First<FashionHut>()!.UpdateData();
        Play(0.5);
        // Progress 0 is the entrance. A refresh that took the declined look for a sent one would
        // slide away to the jury.
        Assert.Equal(0, HutVisit.Lobby.SlideProgress);
    }

    /// <summary>
    /// A quarter of a day is six hours, which is already too late for the early entry that works at
    /// 0.05 days. Submit then leads to the voting screen, and the look is not yet entered.
    /// </summary>
    [Theory]
    [InlineData(0.25)]
    [InlineData(2)]
    public void From_the_first_evening_on_the_player_votes_before_the_look_goes_in(double day)
    {
        HutVisit.AwaitWeek(day);
        HutVisit.Enter();
        Tap("Submit");
        AwaitScreen(SceneName.VotingScreen);
        Assert.False(Entrant.Contest.IsParticipatedInActive);
    }

    [Fact]
    public void The_gifts_of_a_week_are_paid_once_and_before_they_are_seen_to_fly()
    {
        HutVisit.AwaitGifts(score: 10);
        // This request only reads the gifts and pays nothing, so the coins counted below are still
        // those from before the claim.
        int gift = Entrant.Ask<WeekRewardsCollection?>(
            static answer => Entrant.Contest.GetRewardsForPreviousWeek(answer, null))!
            .Rewards.Single(static gift => gift.ItemId == GuidHelper.CoinsGUID).Quantity;
        HutVisit.Enter();
        int coins = Core.Get<Inventory>()!.CoinsItem.quantity;
        PressBack();
        Play(1);
        Assert.True(HutVisit.Lobby.IsAlive(), "nobody leaves without the gifts");

        Tap("Claim");
        // Once nothing is left to collect, the inventory must hold the full sum although the show
        // has only begun. Leaving or crashing in the middle of it then costs the player nothing.
        StepUntil(static () => !Entrant.Contest.CanCollectRewardsForPreviousWeek, 10);
        Assert.Equal(coins + gift, Core.Get<Inventory>()!.CoinsItem.quantity);
        Assert.True(Door.IsRewardSequencePlaying);
        Play(0.1);
        Assert.False(CanTap(HutVisit.Lobby.entranceButtons[0].Node), "nobody leaves while they are unpacked");
        StepUntil(static () => Door.gemsAnchor.GetBelow<CoinView>() != null, 10);
        // The counter on the screen still shows the old sum, because it is raised by the coins
        // that fly in and not by the payment.
        Assert.Equal(Kit.Grouped(coins), Door.gemsAnchor.GetBelow<CoinView>()!._coinCount.Label!.Text);
        // Taps once per frame to move the show along, as each gift may wait for the player; the
        // limit keeps a stuck show from hanging the test.
        StepUntil(static () =>
        {
            TapAt(Screen.Size / 2);
            return !Door.IsRewardSequencePlaying;
        }, 30);
        Play(0.5);
        Assert.True(Core.Get<Character>()!.IsItemDressedByItemGUID(GuidHelper.WingsGuid));
        Assert.True(Offers("Leaders"));
        Assert.True(CanTap(HutVisit.Lobby.entranceButtons[0].Node));
        Assert.Equal(0, Door.Dusk.Alpha);
    }

    [Fact]
    public void A_won_scarf_waits_in_the_wardrobe_to_be_knitted()
    {
        HutVisit.AwaitGifts(score: 8);
        HutVisit.Enter();
        var (inventory, worn) = (Core.Get<Inventory>()!, Outfitter.Give(Outfitter.Scarf));
        Core.Get<Character>()!.DressItem(worn);
        // Measured with the old scarf on, so that any change below could only come from the scarf
        // that was won.
        int power = inventory.FashionPowerAmount;
        Tap("Claim");
        StepUntil(static () => Door.IsRewardSequencePlaying, 10);
        StepUntil(static () => !Door.IsRewardSequencePlaying, 30);

        Assert.NotNull(inventory.GetInventoryItemByBaseGUID(Dresser.Kind("scarf_runner_up").guid));
        // The prize is in the inventory but not worn, and as long as it isn't knitted it adds
        // nothing to the fashion power.
        Assert.Equal([worn.referenceGUID], inventory.GetEquippedItems(CharacterSlotType.Neck));
        Assert.Equal(power, inventory.FashionPowerAmount);
    }

    [Fact]
    public void A_gift_that_the_player_has_already_is_pale_above_the_diamonds_that_come_instead()
    {
        // Has to be owned before the gifts are awaited and shown, since the door decides on the
        // pale picture from what the player has.
        Outfitter.Give("scarf_runner_up");
        HutVisit.AwaitGifts(score: 8);
        HutVisit.Enter();
        // A view without a CanvasGroup counts as not pale, because the pattern fails on null. Only
        // the third gift, the scarf, is faded.
        Assert.Equal([false, false, true], Door.regularRewardItemViews.Take(3)
            .Select(static gift => gift._icon.Node.Parent!.Get<CanvasGroup>() is { Alpha: < 1 }));
    }

    [Fact]
    public void A_week_that_begins_while_the_box_opens_takes_no_gift_and_leaves_the_way_out_open()
    {
        HutVisit.AwaitGifts(score: 10);
        HutVisit.Enter();
        int coins = Core.Get<Inventory>()!.CoinsItem.quantity;
        Tap("Claim");
        Play(0.2);
        // The new week begins while the box is still opening. The 300 coins must arrive all the
        // same, the show must come to its end, and the back button must work again.
        Entrant.SkipTo(Entrant.Contest.NextFashionWeek!.Start.AddMinutes(1));
        StepUntil(static () => !Door.IsRewardSequencePlaying, 20);
        Assert.Equal(coins + 300, Core.Get<Inventory>()!.CoinsItem.quantity);
        Play(0.5);
        PressBack();
        AwaitScreen(SceneName.Map);
    }

    /// <summary>
    /// Either length or speed is enough: 320 in 20 frames changes the room and 200 in 20 frames
    /// does not, but 200 in 2 frames does. Even -1000 ends exactly at the voting room and not
    /// beyond it.
    /// </summary>
    [Theory]
    [InlineData(320, 20, HutTabs.Shop)]
    [InlineData(-320, 20, HutTabs.Voting)]
    [InlineData(-1000, 40, HutTabs.Voting)]
    [InlineData(200, 20, HutTabs.Entrance)]
    [InlineData(200, 2, HutTabs.Shop)]
    public void A_long_or_a_fast_swipe_leads_to_the_next_room(float way, int frames, HutTabs expected)
    {
        HutVisit.AwaitWeek();
        HutVisit.Enter();
        var start = Screen.Size * new Vector2(0.5f, 0.9f);
        Swipe(start, start + new Vector2(way, 0), frames);
        Play(0.5);

        Assert.Equal((float)expected, HutVisit.Lobby.SlideProgress, 0.001f);
        Assert.Equal(expected != HutTabs.Entrance, HutVisit.Lobby.CanBackMore);
    }

    [Fact]
    public void The_rooms_never_jump_to_a_finger_that_drags_on_while_they_slide()
    {
        HutVisit.AwaitWeek();
        HutVisit.Enter(HutTabs.Shop);
        var start = Screen.Size * new Vector2(0.8f, 0.9f);
        // A quick swipe from the shop starts the slide, and the finger comes down again while the
        // rooms are still moving.
        Swipe(start, start - new Vector2(600, 0), 6);
        Input.FeedPress(true, start);
        for (int frame = 1; frame <= 30; frame++)
        {
            float before = HutVisit.Lobby.SlideProgress;
            Input.FeedMove(start - new Vector2(30 * frame, 0));
            GameLoop.Step();
            // The finger may not pull the rooms back, nor move them by more than a tenth of a room
            // in one frame.
            Assert.InRange(HutVisit.Lobby.SlideProgress, before, before + 0.1f);
        }
        Input.FeedPress(false, start - new Vector2(900, 0));
        Play(0.5);
        Assert.Equal(1, HutVisit.Lobby.SlideProgress);
    }

    /// <summary>From the shop, one step leads to the stage door, and another one out of the hut.</summary>
    [Fact]
    public void A_double_click_on_the_arrow_is_one_step_back()
    {
        HutVisit.AwaitWeek();
        HutVisit.Enter(HutTabs.Shop);
        Tap(HutVisit.Lobby.entranceButtons[0]);
        // Short enough for the second tap to fall into the slide that the first one started.
        Play(0.25);
        Tap(HutVisit.Lobby.entranceButtons[0]);
        Play(2);
        // If the second tap counted, the lobby would be gone and the value null, which fails
        // against 0 just as a wrong room does.
        Assert.Equal(0, Nodes.First<FashionHutLobbyUI>()?.SlideProgress);
    }

    [Fact]
    public void The_end_of_the_week_leads_a_player_who_is_just_swiping_back_to_the_entrance()
    {
        HutVisit.AwaitWeek();
        HutVisit.Enter(HutTabs.Shop);
        var start = Screen.Size * new Vector2(0.5f, 0.9f);
        Input.FeedPress(true, start);
        GameLoop.Step();
        Input.FeedMove(start - new Vector2(200, 0));
        GameLoop.Step();
        // A drag in progress locks the input. The week ends in the middle of it, so the lock must
        // still be released when the finger lifts.
        Assert.True(HutVisit.Lobby.InputLocked);

        MoveClock(TimeSpan.FromDays(3));
        Play(0.5);
        Input.FeedPress(false, start);
        Play(0.5);
        Assert.Equal(0, HutVisit.Lobby.SlideProgress);
        Assert.False(HutVisit.Lobby.InputLocked);
    }

    [Fact]
    public void A_thing_of_the_week_is_sold_once_for_the_price_on_its_card_and_put_on()
    {
        HutVisit.AwaitWeek();
        // The two garments that came into the shops last are reduced, and one of them is the week's waistcoat.
        Saved.currentLevel = Dresser.Kind("top_shopkeeper").RestrictionLevel + 1;
        // Works from the saved level, so it has to follow the change above and come before the
        // shop fills its shelves.
        Core.Get<Inventory>()!.UpdateLastUnlockedClothes();
        HutVisit.Enter(HutTabs.Shop);
        var cap = Nodes.All<ShopCurrencyTemplateItem>().First(static cell => cell.Node.FindBelow("Discount")!.Active);
        int price = (int)cap.Pack.GetPrice(PriceContext.FashionShop).PriceWithDiscount;
        string item = cap.Pack.GetFirstEntry()!.itemGUID;
        int coins = Core.Get<Inventory>()!.CoinsItem.quantity, told = 0;
        // Counts the purchase events, so that a sale reported twice is noticed even if the coins
        // are right.
        Core.Get<Inventory>()!.eventBus.onShopPurchase += _ => told++;
        Tap(cap);
        Play(1);
        Tap("Buttons/Buy");
        Assert.Equal(1, told);
        Assert.Equal(coins - price, Core.Get<Inventory>()!.CoinsItem.quantity);
        // The sold mark is the week's id joined with the package's GUID, so the same package is
        // free again in another week.
        Assert.Contains(Entrant.Contest.ActiveFashionWeek!.Id + cap.Pack.packageGUID,
            Saved.fashionWeekParticipation!.outOfOrderItems!);

        // Taps near the edge of the screen, away from the goods, until the card of the bought
        // garment has closed.
        StepUntil(static () =>
        {
            TapAt(Screen.Size * new Vector2(0.5f, 0.95f));
            return Nodes.First<ClothItemUI>() == null;
        }, 30);
        Play(1);
        Assert.True(cap.IsAlive(), "the goods stay on their shelves");
        Assert.True(Core.Get<Character>()!.IsItemDressedByItemGUID(item));
        Assert.Single(Nodes.All<ShopCurrencyTemplateItem>(), IsSold);
        // Entering once more builds the shop from the saved data, where the garment must still be
        // sold out and no longer be marked as new.
        HutVisit.Enter(HutTabs.Shop);
        Assert.False(Nodes.All<ShopCurrencyTemplateItem>().Single(IsSold).Node.FindBelow("New")!.Active);

        static bool IsSold(ShopCurrencyTemplateItem cell) => cell.Node.FindBelow("Sold Out")!.Active;
    }

    /// <summary>
    /// After three days no week is active, after seven the next one is. Both must close the open
    /// card, so a check for just any active week would not be enough.
    /// </summary>
    [Theory]
    [InlineData(3)]
    [InlineData(7)]
    public void What_a_week_sells_can_no_longer_be_bought_when_it_is_over_nor_in_the_next_one(int daysLater)
    {
        HutVisit.AwaitWeek();
        HutVisit.Enter(HutTabs.Shop);
        Tap(Nodes.First<ShopCurrencyTemplateItem>()!);
        Play(1.5);
        Assert.NotNull(Nodes.Named("Buy"));
        MoveClock(TimeSpan.FromDays(daysLater));
        Play(2);
        Assert.Equal(daysLater == 7, Entrant.Contest.ActiveFashionWeek != null);
        Assert.Null(Nodes.Named("Buy"));
    }

    [Theory]
    [InlineData(ItemTag.KnittingItem, 30)]
    [InlineData(ItemTag.YarnPack, 8)]
    public void Whatever_the_week_sells_has_its_price_on_the_card_and_on_the_button(ItemTag kind, int price)
    {
        var package = kind == ItemTag.YarnPack
            ? Shopper.Stock(kind, "coil_blue", new Price(price, PriceType.Coupons), 0, ("coil_blue", 20))
            : Shopper.Stock(kind, "jumper_digging", new Price(price, PriceType.Coupons), 0, ("jumper_digging", 1));
        var week = (FashionWeekDataDto)HutVisit.AwaitWeek();
        // Replaces the goods of the week before the hut is entered, because the shelves are filled
        // from this list.
        week.shopItems = [package.guid];
        HutVisit.Enter(HutTabs.Shop);
        var cell = Nodes.First<ShopCurrencyTemplateItem>()!;
        Assert.Contains($"{price}", ShownOn(cell));
        Tap(cell);
        Play(1.5);
        Assert.Contains($"{price}", ShownOn(Nodes.Named("Buy")!));

        static IEnumerable<string> ShownOn(IHasNode part) =>
            part.Node.GetAllBelow<TextProxy>().Select(static text => text.text);
    }

    [Fact]
    public void Leaving_the_hut_takes_the_weeks_story_along_that_is_still_loading()
    {
        HutVisit.AwaitWeek();
        HutVisit.Enter();
        HutVisit.Lobby.conditionButton.Click();
        // Comes right after the click, while the story is still loading; the play on the map then
        // gives it time to turn up where it doesn't belong.
        PressBack();
        AwaitScreen(SceneName.Map);
        Play(2);
        // The search includes inactive nodes, so a popup that was created but not yet shown counts
        // as well.
        Assert.Null(Nodes.First<FashionWeekAnnouncementPopup>(inactive: true));
    }

    /// <summary>
    /// The answer depends on whether another voting day begins before the show ends, and the zone
    /// decides that. Day 1 promises tomorrow and day 2.2 does not, while in Los Angeles tomorrow is
    /// still promised at 1.8.
    /// </summary>
    [Theory]
    [InlineData("Europe/Berlin", 1, "Come back tomorrow")]
    [InlineData("Europe/Berlin", 2.2, "back with the next show")]
    [InlineData("Europe/Istanbul", 2.2, "back with the next show")]
    [InlineData("America/Los_Angeles", 1.8, "Come back tomorrow")]
    [InlineData("America/Los_Angeles", 2.6, "back with the next show")]
    public void After_the_days_last_vote_the_jury_says_when_it_meets_again(string place, double day, string told)
    {
        // The zone is set before the restart, so that the game reads it as it starts.
        LiveIn(place);
        stage.Restart();
        stage.SkipToMap();
        HutVisit.AwaitWeek(day);
        // Five votes use up the day's rewards, as the sixth would earn nothing.
        for (int vote = 0; vote < 5; vote++) Entrant.Contest.IncVotesCount();
        HutVisit.Enter(HutTabs.Voting);
        var jury = HutVisit.Lobby.votingTab.votingPopup;
        Assert.Contains(told, jury.descriptionLabelShort.text);
        Assert.False(jury.button.Node.Active);
    }

    [Theory]
    [InlineData("Pacific/Auckland", "on 13 March")]
    [InlineData("America/Los_Angeles", "on 12 March")]
    public void The_sign_names_the_day_on_which_the_show_opens_where_the_player_lives(string place, string told)
    {
        LiveIn(place);
        var sign = Kit.NewScreen("Screen").AddEntranceTheme("Theme");
        // The time is taken as UTC. Noon on 12 March is one in the morning of the 13th in Auckland
        // and five in the morning of the 12th in Los Angeles.
        sign.SetNextWeekMessage(new DateTime(2026, 3, 12, 12, 0, 0));
        Assert.Contains(told, sign._bigTitleText.text);
    }

    [Fact]
    public void A_look_that_could_not_be_sent_is_not_sent_later()
    {
        HutVisit.AwaitWeek(day: 0.05);
        ExpectError("500");
        LocalBackend.MapPublic("GET", "vote/{week}/count", static _ => Answer.Text(500, ""));
        Core.Get<SceneManager>()!.LoadScene(SceneName.FashionHut);
        AwaitScreen(SceneName.FashionHut);
        // Called on the lobby itself, while the count of entrants is still unknown because its
        // route fails.
        HutVisit.Lobby.Submit();
        StepUntil(static () => Nodes.First<NetworkErrorPopup>() != null, 20);
        Play(2);
        // The backend is local: the text must not say that a server is being mended.
        Assert.Equal("network/unknown", Nodes.First<NetworkErrorPopup>()!.text.localizationKey);

        LocalBackend.MapPublic("GET", "vote/{week}/count", static _ => BackendCall.Json(new[] { 12 }));
        Tap("Retry");
        Play(2);
        // The retry only makes up for the failed count. The hut now knows that the early entry is
        // open, but the player has to press Submit again.
        Assert.True(Nodes.First<FashionHut>()!.IsEarlyBirdState.Value);
        Assert.False(Entrant.Contest.IsParticipatedInActive);
    }

    /// <summary>
    /// Two reasons for the jury to have nothing to offer: at 0.05 days there is no voting yet, and
    /// on day 1 the five votes are used up. A day later both have passed.
    /// </summary>
    [Theory]
    [InlineData(0.05, 0)]
    [InlineData(1, 5)]
    public void The_jury_calls_next_day_though_the_player_has_never_left_the_hut(double day, int votes)
    {
        HutVisit.AwaitWeek(day);
        for (int i = 0; i < votes; i++) Entrant.Contest.IncVotesCount();
        HutVisit.Enter(HutTabs.Voting);
        var reward = HutVisit.Lobby.votingTab.votingPopup.votingRewardRoot;
        // The jury waits for more pets, or the player has judged enough for today.
        Assert.False(reward.Active);

        MoveClock(TimeSpan.FromDays(1));
        // Leaving the tab and coming back is what shows the new state, without a new visit to the
        // hut.
        HutVisit.Lobby.SetTab(HutTabs.Entrance);
        Play(1);
        HutVisit.Lobby.SetTab(HutTabs.Voting);
        Play(1);
        Assert.True(reward.Active);
    }

    [Fact]
    public void The_jury_calls_next_day_though_its_thanks_for_an_early_look_were_never_closed()
    {
        HutVisit.AwaitWeek(day: 0.05);
        HutVisit.Enter();
        Tap("Submit");
        Play(2);
        // Leaves the thanks without pressing their button, so the old message is still open when
        // the new day comes.
        HutVisit.Lobby.SetTab(HutTabs.Entrance);
        MoveClock(TimeSpan.FromDays(1));
        Play(1);
        HutVisit.Lobby.SetTab(HutTabs.Voting);
        Play(1);
        Assert.True(HutVisit.Lobby.votingTab.votingPopup.votingRewardRoot.Active);
    }

    [Fact]
    public void The_shop_keeps_its_shelves_while_the_player_leaves_it_for_the_jury()
    {
        HutVisit.AwaitWeek();
        HutVisit.Enter(HutTabs.Shop);
        // Kept from before the change of rooms, so that a shelf rebuilt with new cells would show
        // up as dead old ones.
        var cells = Nodes.All<ShopCurrencyTemplateItem>().ToList();
        HutVisit.Lobby.SetTab(HutTabs.Voting);
        Play(1);
        Assert.All(cells, static cell => Assert.True(cell.IsAlive()));
    }

    /// <summary>The map, the shop and the wardrobe have a guide for it.</summary>
    [Fact]
    public void The_crown_beside_a_price_has_no_guide_here_and_is_no_button()
    {
        HutVisit.AwaitWeek();
        HutVisit.Enter(HutTabs.Shop);
        Tap(Nodes.First<ShopCurrencyTemplateItem>()!);
        Play(1.5);
        var crown = Nodes.First<CoinView>()!._fpButton.Node;
        var place = ScreenAreaOf(crown).Center;
        Input.FeedMove(place);
        GameLoop.Step();
        // Both halves are needed: the crown is what lies under the pointer, so nothing covers it,
        // and still it doesn't act as a control.
        Assert.Equal((crown, false), (UIEvents.ElementAt(place), UIEvents.IsPointerOverControl));
    }

    [Fact]
    public void Without_the_backend_the_way_leads_back_to_the_map()
    {
        HutVisit.AwaitWeek();
        ExpectError("500");
        LocalBackend.MapPublic("GET", "vote/{week}/count", static _ => Answer.Text(500, ""));
        Core.Get<SceneManager>()!.LoadScene(SceneName.FashionHut);
        AwaitScreen(SceneName.FashionHut);
        Play(1);
        Tap("Cancel");
        AwaitScreen(SceneName.Map);
    }

    /// <summary>
    /// A button that doesn't exist counts as not offered, just like one that is there but can't be
    /// tapped.
    /// </summary>
    static bool Offers(string button) => Nodes.Named(button) is { } node && CanTap(node);
}
