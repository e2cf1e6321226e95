/*
 * Follows a garment from the Ready button to the player's wardrobe, and checks that yarn, coins,
 * fashion power and what the pet wears change exactly once. A scarf is finished in one go, while a
 * jumper stays on the needles until the clock has moved on and it is collected, hurried or
 * stopped. Most tests note the amounts first, act at the table, and compare afterwards. CastOn
 * brings a jumper to the waiting state, and a restart of the stage shows what has been saved.
 * Other tests cover the ways out of the table and garments that can't be knitted.
 */
using static Purlpaws.ChipColor;
using static Purlpaws.Tools.Knitter;

namespace Purlpaws.Tests.Knitting;

public class FinishingTests : KnittingTest
{
    [Fact]
    public void However_often_ready_is_pressed_one_garment_is_knitted_paid_and_worn()
    {
        Start(yarn: 9);
        SitDown(Scarf);
        Drag(Red, 0);
        Drag(Red, 1);
        // Noted before Ready, which takes the yarn. Both layers are red and need 5 and 4, so
        // exactly the 9 red are used up.
        int yarn = AllYarn, power = Owned.FashionPowerAmount;
        View.readyButton.Click();
        // No time is played between the clicks, so the second arrives before the table can have
        // moved on. Back must not interrupt the knitting either.
        View.readyButton.Click();
        PressBack();
        TapThroughWearing();

        var scarf = Assert.Single(Copies(Scarf));
        Assert.Equal((0, yarn - 9), (Owned.GetCoil(Red)!.quantity, AllYarn));
        Assert.Equal(power + scarf.item!.FashionPower, Owned.FashionPowerAmount);
        Assert.True(Saved.characterData.IsItemEquipped(scarf.referenceGUID));
        Assert.Equal(SceneName.Wardrobe, Shown);
    }

    [Fact]
    public void A_hand_that_clicked_on_while_the_table_was_coming_knits_nothing_before_it_can_see()
    {
        Start(yarn: 9);
        int yarn = AllYarn;
        SitDown(Scarf);
        // The place is remembered from a first visit, as the button can't be looked up while the
        // table is still loading.
        var ready = ScreenAreaOf(View.readyButton.Node).Center;
        PressBack();
        AwaitScreen(SceneName.Wardrobe);
        Open(new KnittingSceneContext { PatternItem = Dresser.Kind(Scarf), PreviousScene = SceneName.Wardrobe });
        // Taps go on from the first frame of loading, but a round counts only once the table
        // exists and could be left. None of them may start the knitting; the tap after a further
        // second must, and it costs one scarf.
        for (int clicks = 0; clicks < 3;)
        {
            TapAt(ready);
            Play(0.5);
            if (Core.GetOrDefault<Purlpaws.Knitting>() is { CanBack: true }) clicks++;
        }
        Assert.True(Table.AllowKnitting);
        Play(1);
        TapAt(ready);
        TapThroughWearing();
        Assert.Equal(yarn - 9, AllYarn);
    }

    [Fact]
    public void Each_thread_rises_from_the_spool_of_its_colour()
    {
        Start(yarn: 9);
        SitDown(Scarf);
        Drag(Purple, 0);
        Drag(Green, 1);
        Tap("Ready");
        Play(0.2);
        // Left belongs to layer 0 and centre to layer 1. The threads are looked at soon after
        // Ready, while their lower ends should still be at the spools.
        AssertRises(View._threadsFlyLeft, Purple);
        AssertRises(View._threadsFlyCntr, Green);

        static void AssertRises(ThreadFlyAnimation thread, ChipColor yarn) =>
            Assert.InRange(Vector2.Distance(Spool(yarn).Position, thread._target.Bone("thread")!.Position), 0, 1);
    }

    [Fact]
    public void The_pet_that_shows_its_garment_sits_above_the_prompt_in_a_window_that_got_wider()
    {
        Start(yarn: 9);
        Screen.SetWindow(540, 960);
        SitDown(Scarf);
        Drag(Red, 0);
        Drag(Red, 1);
        Tap("Ready");
        StepUntil(static () => View.DressItemSequenceStarted);
        Play(6);
        // The window widens only after the pet has taken its place, so the layout has to carry the
        // pet along. Two steps let it settle.
        Screen.SetWindow(720, 960);
        GameLoop.Step(2);
        Assert.Equal(View._pillowGroup.Node.Position, CatView.current!.Node.Position);
        var prompt = Nodes.First<AbilityHintView>()!.Part<CanvasGroup>("Tap").Node.Children[0];
        Assert.True(ScreenAreaOf(Nodes.Named("Pouf")!).Center.Y > ScreenAreaOf(prompt).Top);
    }

    [Fact]
    public void The_spools_count_off_the_yarn_before_the_wheel_turns_away()
    {
        Start(yarn: 9);
        SitDown(Scarf);
        Drag(Red, 0);
        Drag(Blue, 1);
        Tap("Ready");
        Play(0.9);
        // Layer 0 takes 5 and layer 1 takes 4, so 9 red become 4 and 9 blue become 5.
        Assert.Equal(("4", "5"), (CountOn(Red), CountOn(Blue)));

        static string CountOn(ChipColor yarn) => Spool(yarn).Get<UiBaseCoil>()!.countValue.text;
    }

    [Fact]
    public void A_pattern_doubles_the_fashion_power_once()
    {
        Start(yarn: 20, coins: 0, Hearts);
        int power = Owned.FashionPowerAmount;
        // Both rounds end at the same total. The first scarf counts double; the second shows no
        // sign and adds nothing, as the bonus for this garment has been had.
        for (int round = 0; round < 2; round++)
        {
            SitDown(Scarf);
            Drag(Hearts, 0);
            Assert.Equal(round == 0, Table.ShowDoubleFpSign());
            Tap("Ready");
            TapThroughWearing();
            Assert.Equal(power + 2 * Dresser.Kind(Scarf).FashionPower, Owned.FashionPowerAmount);
        }
    }

    [Fact]
    public void A_garment_that_is_knitted_again_has_its_name_over_it()
    {
        Start(yarn: 30);
        // Gives the player an older jumper that has already counted, so the one cast on next is a
        // repeat.
        Owned.AddFashionPower(Outfitter.Give(Jumper).item);
        CastOn(Red);
        MoveClock(TimeSpan.FromHours(1));
        Play(1);
        Tap("Collect");
        StepUntil(static () => Nodes.First<AbilityHintView>() != null);
        Play(2);
        var name = Nodes.First<AbilityHintView>()!._caption;
        Assert.Equal((Dresser.Kind(Jumper).localizedName.value, true), (name.text, name.Node.ActiveInHierarchy));
    }

    [Fact]
    public void Yarn_of_one_colour_is_no_pattern()
    {
        const string black = "pattern_black";
        Start(yarn: 20, coins: 0, black);
        int power = Owned.FashionPowerAmount;
        SitDown(Scarf);
        Drag(black, 0);
        // Unlike Hearts, this pattern brings no sign, and the scarf adds its plain fashion power.
        Assert.False(Table.ShowDoubleFpSign());
        Tap("Ready");
        TapThroughWearing();
        Assert.Equal(power + Dresser.Kind(Scarf).FashionPower, Owned.FashionPowerAmount);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(4)]
    public void Missing_yarn_costs_what_the_table_shows_and_nothing_if_the_player_backs_out(int yarn)
    {
        Start(yarn, coins: 5000, Hearts);
        SitDown(Scarf);
        Drag(Red, 0);
        Drag(Hearts, 1);
        int shown = int.Parse(View._extraPriceText.text);
        var place = ScreenAreaOf(Nodes.Named("Ready")!).Center;
        TapAt(place);
        Play(1);
        // The first tap on Ready brings up the offer, and the second, at the same place, has to
        // close it without buying. The coins are still all there.
        TapAt(place);
        Play(1);
        Assert.True(Table.AllowKnitting);
        Assert.Equal(5000, Owned.CoinsItem.quantity);

        Tap("Ready");
        Play(1);
        Tap(Nodes.First<BuyMissingYarnPopUp>()!._buyButton);
        // Rules out a price of nothing, with which the next check would pass even if no coins were
        // taken.
        Assert.InRange(shown, 1, 5000);
        Assert.Equal(5000 - shown, Owned.CoinsItem.quantity);
        TapThroughWearing();
        Assert.Single(Copies(Scarf));
        Assert.Equal(0, Owned.GetCoil(Red)!.quantity);
    }

    [Fact]
    public void The_needles_go_on_while_the_game_is_closed()
    {
        var stage = Start(yarn: 9);
        int yarn = AllYarn, power = Owned.FashionPowerAmount;
        CastOn(Red);
        // Yarn is paid when the jumper is cast on, but fashion power comes only when it is
        // collected.
        Assert.Equal((yarn - 9, power), (AllYarn, Owned.FashionPowerAmount));

        // Ready only after the arrival, or the map would lead to the needles by itself.
        stage.Restart(after: TimeSpan.FromMinutes(9));
        stage.SkipToMap();
        // Together with the 9 minutes away this makes 11, enough for the jumper to be done.
        MoveClock(TimeSpan.FromMinutes(2));
        SitDown(Jumper);
        Assert.Equal(Red, Layer(0).currentColorType);
        View.collectButton.Click();
        // A second click must not collect another jumper or count its fashion power again.
        View.collectButton.Click();
        TapThroughWearing();
        var jumper = Assert.Single(Copies(Jumper));
        Assert.Equal((yarn - 9, power + jumper.item!.FashionPower), (AllYarn, Owned.FashionPowerAmount));
        Assert.True(Saved.characterData.IsItemEquipped(jumper.referenceGUID));
        Assert.False(TimeKnittingManager.IsKnittingNow());
    }

    [Fact]
    public void Hurrying_costs_what_the_button_shows_once()
    {
        Start(yarn: 9);
        var purse = Owned.GetCurrencyItem(TimeKnittingManager.FastKnitPackage!.Price.type)!;
        Set(purse, 100);
        CastOn(Red);
        int shown = int.Parse(View.accelerateButton.Amount.text);
        // The price is read before the first click, since the button may change with it. The
        // second click must not take it again from the 100.
        View.accelerateButton.Click();
        View.accelerateButton.Click();
        Assert.Equal(100 - shown, purse.quantity);
        Assert.True(Saved.characterData.IsItemEquipped(Assert.Single(Copies(Jumper)).referenceGUID));
        TapThroughWearing();
        Assert.False(TimeKnittingManager.IsKnittingNow());
    }

    [Fact]
    public void Stopping_a_second_knitting_gives_back_the_yarn_and_the_first_garment()
    {
        var stage = Start(yarn: 9);
        CastOn(Red);
        MoveClock(TimeSpan.FromHours(1));
        Play(1);
        Tap("Collect");
        TapThroughWearing();
        // Counted after the first jumper has been paid for, so this is the amount that stopping
        // the second has to restore.
        int yarn = AllYarn;
        CastOn(Blue);
        // While the blue jumper is on the needles it stands in for the red one: there is a single
        // copy, and it is blue. Blue is used because the first jumper took all 9 red.
        Assert.Equal(Blue, ColorOf(Assert.Single(Copies(Jumper)), 0));

        // The first restart shows that the game still knows what to give back after being closed,
        // the second that the return itself was saved.
        stage.Restart();
        stage.SkipToMap();
        MapVisit.PassNews();
        SitDown(Jumper);
        Tap("Stop");
        Play(1);
        Tap("Return");
        AwaitScreen(SceneName.Wardrobe);
        stage.Restart();
        stage.SkipToMap();
        MapVisit.PassNews();
        var first = Assert.Single(Copies(Jumper));
        Assert.Equal((Red, yarn), (ColorOf(first, 0), AllYarn));
        Assert.True(Saved.characterData.IsItemEquipped(first.referenceGUID));
        Assert.False(TimeKnittingManager.IsKnittingNow());
    }

    [Fact]
    public void A_knitting_that_is_not_stopped_after_all_is_still_offered_when_done()
    {
        Start(yarn: 9);
        CastOn(Red);
        Tap("Stop");
        Play(1);
        // Answers the question with Back, which must leave the knitting as it was and not take
        // away the button to collect it.
        PressBack();
        MoveClock(TimeSpan.FromHours(1));
        Play(1);
        Assert.True(CanTap(View.collectButton.Node));
    }

    [Fact]
    public void The_question_whether_to_stop_goes_with_the_table()
    {
        Start(yarn: 9);
        CastOn(Red);
        Tap("Stop");
        Play(1);
        // The scene changes under the open question. The question has to go, and counts as not
        // answered: the needles go on.
        Core.Get<SceneManager>()!.LoadScene(SceneName.Map);
        AwaitScreen(SceneName.Map);
        Assert.Null(Nodes.First<ReturnKnitYarns>());
        Assert.True(TimeKnittingManager.IsKnittingNow());
    }

    [Fact]
    public void A_player_who_is_led_elsewhere_is_not_led_back_as_well()
    {
        Start(yarn: 9);
        SitDown(Jumper);
        Core.Get<SceneManager>()!.LoadScene(SceneName.Map);
        // Asks for the way back after the map has already been chosen, without waiting in between.
        // The earlier choice has to win.
        Table.GotoPreviousScene(Purlpaws.Wardrobe.WardrobeTabType.Head).Forget();
        AwaitScreen(SceneName.Map);
    }

    [Theory]
    [InlineData(SceneName.Wardrobe)]
    [InlineData(SceneName.Map)]
    [InlineData(SceneName.Cat)]
    public void The_way_back_leads_through_the_next_garment(string back)
    {
        Start(yarn: 9);
        SitDown(Scarf, back, next: Jumper);
        Tap("Back");
        // The table may be gone for a while between the two garments, so its absence counts as not
        // there yet. Back is pressed only once the jumper is shown and the table can be left.
        StepUntil(static () => Core.GetOrDefault<Purlpaws.Knitting>() is { CanBack: true } table
            && table.KnittingItem == Dresser.Kind(Jumper));
        PressBack();
        AwaitScreen(back);
    }

    [Fact]
    public void The_next_garment_waits_while_the_needles_are_busy()
    {
        Start(yarn: 9);
        // With the needles taken for two minutes, the scarf that would come next is passed over
        // and Back leads straight to the map.
        Outfitter.PutOnNeedles(Jumper, minutes: 2);
        SitDown(Jumper, SceneName.Map, next: Scarf);
        PressBack();
        AwaitScreen(SceneName.Map);
    }

    [Fact]
    public void A_new_player_must_knit_the_beret_and_then_plays_on()
    {
        var stage = StartGame();
        stage.SkipToMap();
        Outfitter.Adopt("cat_red");
        // Exactly enough purple for one beret, so it can be finished without buying anything.
        Owned.IncCoil(Purple, CostOf(Outfitter.Hat));
        (Saved.importantData.currentLevel, Saved.questProgressData.FTUECompleted) = (2, false);
        SceneHelper.LogEnableScene(Scene.Game);
        SitDown(Outfitter.Hat, SceneName.Game);
        // Has to be without effect. If it led away, the Ready button below could not be tapped.
        PressBack();
        Assert.False(CanTap(View.backButton.Node) || CanTap(View.skipButton.Node));
        Tap("Ready");
        TapThroughWearing();
        Assert.Equal(SceneName.Game, Shown);
    }

    [Theory]
    [InlineData("hat_egg_timer", "")]
    [InlineData(Jumper, "a piece that is gone")]
    public void What_cannot_be_knitted_sends_the_player_back_with_a_message(string garment, string piece)
    {
        // Allowed, not expected, because the two cases share this test and need not both log it.
        AllowError("has no layers");
        Start(yarn: 9);
        // Second case: the save says that a piece is on the needles, but the inventory has none
        // with this reference. The stale entry has to go, or the needles would count as busy for
        // good.
        if (piece != "") Saved.characterData.timeKnittingItems.Add(new() { itemRefGuid = piece });
        int yarn = AllYarn;
        var item = Dresser.Kind(garment);
        Open(new() { PatternItem = item, PreviousScene = SceneName.Wardrobe, InventoryReferenceGuid = piece });
        AwaitScreen(SceneName.Wardrobe);
        Assert.NotNull(Nodes.First<InfoDialogUI>());
        Assert.Equal((yarn, false), (AllYarn, TimeKnittingManager.IsKnittingNow()));
    }

    [Fact]
    public void A_saved_knitting_without_its_piece_gives_back_yarn_needles_and_the_garments_older_copy()
    {
        var stage = Start(yarn: 9);
        int yarn = AllYarn;
        string older = Outfitter.Give(Jumper).referenceGUID;
        CastOn(Red);
        // Takes away the piece but leaves the saved knitting that refers to it. After the restart
        // the 9 yarn must be back, and the only jumper must be the older copy.
        Owned.RemoveInventoryItemByGUID(Table.KnittingInventoryItem!.referenceGUID);
        stage.Restart();
        stage.SkipToMap();
        Assert.Equal((false, yarn), (TimeKnittingManager.IsKnittingNow(), AllYarn));
        Assert.Equal(older, Assert.Single(Copies(Jumper)).referenceGUID);
    }

    [Fact]
    public void A_player_who_quit_at_the_first_garment_comes_back_to_it()
    {
        var stage = Start(yarn: 9);
        (Saved.importantData.currentLevel, Saved.questProgressData.FTUECompleted) = (2, false);
        Core.Get<ProfileAssistant>()!.SetFtueType(FTUEStepType.Knitting);
        // The restart reads the save, so the step has to be written out first.
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
        stage.Restart();
        // There is no skip to the map here: the start has to lead to the table by itself.
        AwaitScreen(SceneName.Knitting);
        PressBack();
        Play(2);
        Tap("Ready");
        TapThroughWearing();
        Assert.Single(Copies(Outfitter.Hat));
        Assert.Equal((SceneName.Game, FTUEStepType.Level), (Shown, Saved.questProgressData.currentFTUEStep));
    }

    [Fact]
    public void The_wardrobe_leads_to_the_table_and_gets_the_garment_back()
    {
        Start(yarn: 9);
        Owned.GetOrCreateInventoryItemByGUID(Dresser.Kind(Scarf).guid);
        Dresser.Enter(level: 25);
        Dresser.Open(Wardrobe.WardrobeTabType.Neck);
        Dresser.Choose(Scarf);
        Tap("Knit");
        AwaitScreen(SceneName.Knitting);
        Tap("Ready");
        TapThroughWearing();
        Assert.Equal(SceneName.Wardrobe, Shown);
        Assert.Single(Copies(Scarf));
    }

    /// <summary>A quest and an achievement were completed at the table.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void News_is_shown_before_the_player_leaves(bool needlesGoOn)
    {
        Start(yarn: 9);
        Quester.Reach(25);
        if (needlesGoOn) CastOn(Red);
        else SitDown(Scarf);
        // Completed after sitting down, so that the news is still waiting when the player wants to
        // leave.
        Quester.Dailies[0].ForceComplete();
        QuestStage.Named("birdwatcher").Children[0]!.ForceComplete();

        (needlesGoOn ? View.playButton : View.backButton).Click();
        var seen = new HashSet<Type>();
        // The condition also plays the player's part: on each check it notes which popups are up
        // and closes one with Back. Their order doesn't matter, and the set counts a popup once
        // however long it stays. Back is pressed only over a popup, as otherwise it would act on
        // the table.
        StepUntil(() =>
        {
            if (Nodes.First<QuestPopupUI>() != null) seen.Add(typeof(QuestPopupUI));
            if (Nodes.First<AchievementPopupUI>() != null) seen.Add(typeof(AchievementPopupUI));
            if (Core.Get<UIManager>()!.IsShowingPopup) PressBack();
            return Shown == SceneName.Wardrobe;
        });
        Assert.Equal(2, seen.Count);
        Assert.Equal(needlesGoOn, TimeKnittingManager.IsKnittingNow());
    }

    /// <summary>
    /// Puts a jumper of one colour on the needles and leaves the table open with its buttons for
    /// waiting. It takes 9 yarn of that colour, so a test that starts with 9 can call it once per
    /// colour. The three seconds let the table get from Ready to the waiting state.
    /// </summary>
    static void CastOn(ChipColor color)
    {
        SitDown(Jumper);
        Drag(color, 0);
        Drag(color, 1);
        Tap("Ready");
        Play(3);
    }
}
