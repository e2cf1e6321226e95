/*
 * Checks the quest popup, the party invitation and the quest target views on their own: QuestStage
 * or Helpers creates a view directly, without the quest controller. A test starts at level 5,
 * arranges items and quests, opens the view, advances time with Play and then reads the view's
 * fields. What a view reports through its events is collected in told, where the order counts as
 * well. Timing matters, since the popup ignores presses while it opens.
 */
using Purlpaws.Quests;
using static Purlpaws.Quest.State;

namespace Purlpaws.Tests.Quests;

public class QuestPopupTests : RunningQuestsTest
{
    /// <summary>
    /// xUnit creates a new instance of the class for every test case, so the list starts empty for
    /// each row of a theory too.
    /// </summary>
    readonly List<string> told = [];

    static Quest Digging => Named("digging");

    QuestPopupUI Listen(QuestPopupUI popup)
    {
        popup.onClosePopupClick += () => told.Add("close");
        popup.onStartQuestClick += guid => told.Add($"start {guid}");
        popup.onFinishQuestClick += guid => told.Add($"finish {guid}");
        return popup;
    }

    static bool Holds(string itemGuid)
    {
        // A successful lookup is given back with UnloadAsset at once, so that asking the question
        // does not itself keep the garment held.
        bool isHeld = Core.Get<ItemDB>()!.TryGetObject<Template>(itemGuid, out _);
        if (isHeld) Core.Get<ItemDB>()!.UnloadAsset(itemGuid);
        return isHeld;
    }

    [Fact]
    public void A_pattern_tells_its_garments_story_and_the_back_key_closes_it_once_it_has_come()
    {
        StartAt(5);
        Outfitter.Adopt("cat_red");
        var pattern = Named($"{Digging.label}_pattern");
        var popup = Listen(QuestStage.Open(pattern.guid, Active));
        Play(0.5);
        PressBack();
        Assert.Empty(told);

        Play(1);
        Assert.StartsWith("The cabbages need supervising", popup._story.text);
        Assert.Equal("Digging Jumper", popup._questRewardDescription.text);
        Assert.Equal("pets/paprika", popup.catBodyParent.GetBelow<Skeleton>()!.Data.Name);
        Assert.Equal("jumper_digging", popup._questImageParent.GetBelow<ItemView>()!.Model!.name);
        Tap(popup._letsGo);
        PressBack();
        Assert.Equal([$"start {pattern.guid}", "close"], told);
    }

    [Fact]
    public void The_pets_tall_hat_stays_below_the_picture_of_what_was_to_do()
    {
        StartAt(5);
        Outfitter.Adopt("cat_red");
        Core.Get<Character>()!.DressItem(Outfitter.Give("hat_observatory"), false);
        var popup = QuestStage.Open(Digging.guid, Completed);
        Play(2);
        var (pet, picture) = (popup.catBodyParent.GetBelow<Skeleton>()!, popup._questImageParent.Find("Tile")!);
        // Y grows upwards here: the top of the pet with its hat is compared with the lower edge of
        // the picture, plus 20 units of permitted overlap. With that edge at 300, the pet must end
        // below 320.
        Assert.True(pet.Bounds.Top < picture.FromLocal(picture.Rect!.Local.Min).Y + 20);
    }

    [Fact]
    public void An_invitation_to_a_past_party_has_one_way_out_a_tap_anywhere()
    {
        StartAt(5);
        // The party counts as past once the quest named by its finish_quest payload is completed,
        // so this must happen before the invitation opens.
        Core.Get<QuestManager>()!.GetQuest(Named("lane_party").PayloadText("finish_quest"))!.state = Completed;
        var invitation = QuestStage.Invite();
        invitation.onCloseClick += () => told.Add("close");
        Play(2);
        Assert.Empty(invitation.Node.GetAllBelow<KitButton>());
        TapAt(new Vector2(30, 1000));
        Assert.Equal(["close"], told);
    }

    [Theory]
    [InlineData(Active, false)]
    [InlineData(Completed, true)]
    public void Only_a_reward_that_is_handed_over_hides_the_map(Quest.State state, bool hides)
    {
        StartAt(5);
        var popup = QuestStage.Open(Digging.guid, state);
        Play(2);
        Assert.Equal(hides, popup.bg.Alpha > 0.9f);
    }

    /// <summary>
    /// The rows place the first back press at 1.2, 2 and 4 seconds. A second back press, a tap and
    /// a direct Click follow, yet told must hold exactly one finish and no close.
    /// </summary>
    [Theory]
    [InlineData(1.2)]
    [InlineData(2)]
    [InlineData(4)]
    public void A_quest_is_finished_once_whatever_is_pressed_while_its_box_opens(double after)
    {
        StartAt(5);
        var popup = Listen(QuestStage.Open(Digging.guid, Completed));
        Play(after);
        PressBack();
        Play(3);
        PressBack();
        TapAt(new Vector2(30, 1000));
        popup._finishQuest.Click();

        Assert.Equal([$"finish {Digging.guid}"], told);
        Assert.False(popup._finishQuest.Enabled);
    }

    [Theory]
    [InlineData("item/coins", CoinView.Setups.Coins)]
    [InlineData("item/diamonds", CoinView.Setups.Gems)]
    [InlineData("item/accessory_daisy", CoinView.Setups.None)]
    public void The_reward_comes_out_of_the_box_and_the_bar_is_only_lent(string reward, CoinView.Setups counter)
    {
        StartAt(5);
        var bar = CoinView.Current!;
        // The bar exists before the popup, which only borrows it. Both values are noted now
        // because HideAndDestroy has to restore them.
        var before = (bar.GetSetupFlags(), bar.canvas.SortingLayer);
        var popup = QuestStage.Open(QuestStage.Reward(Digging, reward, 1).guid, Completed);
        var picture = popup.RewardItemView!.Node.GetBelow<SpriteRenderer>()!;
        Play(0.9);
        // At 0.9 seconds the reward is still invisible; at 2.9 seconds it must be fully opaque.
        Assert.Equal(0, picture.Alpha);
        Play(2);
        Assert.Equal((1, counter), (picture.Alpha, bar.GetSetupFlags()));

        popup.HideAndDestroy();
        Assert.Equal(before, (bar.GetSetupFlags(), bar.canvas.SortingLayer));
    }

    [Fact]
    public void An_owned_accessory_is_shown_as_the_coins_that_are_paid_for_it()
    {
        StartAt(5);
        Outfitter.Give("accessory_daisy");
        // The daisy is owned already, so a reward that would give it again falls back to coins.
        // Digging looks the quest up at each use, so this change works only because Named returns
        // the same object.
        Digging.rewards = Named("envelope_daisy").rewards;
        var popup = QuestStage.Open(Digging.guid, Active);
        Assert.Equal(("coins", $"{Digging.GetItemRewards()[0].AlternativeQuantity}"),
            (popup.RewardItemView!.Model!.name, popup._multipleActiveCountText.text));
    }

    [Theory]
    [InlineData(None)]
    [InlineData(Active)]
    public void An_overdue_quest_offers_its_compensation(Quest.State openedAs)
    {
        StartAt(5);
        var nap = QuestStage.StartSeason("long_nap");
        QuestStage.EndSeason();
        var popup = Listen(QuestStage.Open(nap.guid, openedAs));
        Play(1.5);

        Assert.StartsWith("The nap is over", popup._story.text);
        Assert.Equal(("coins", $"{nap.GetCompensationReward()!.Quantity}"),
            (popup.RewardItemView!.Model!.name, popup._multipleFinishCountText.text));
        Assert.False(popup._letsGo.Node.Active);
        Tap(popup._finishQuest);
        Assert.Equal([$"finish {nap.guid}"], told);
    }

    [Fact]
    public void The_invitation_leads_to_each_missing_step_and_lets_the_pet_go_when_all_is_knitted()
    {
        StartAt(5);
        var party = Named("lane_party");
        Outfitter.Give("hat_teapot_cosy");
        // The three garments now differ: the cosy is owned, the jumper has its pattern and can be
        // knitted, and the scarf still lacks its pattern, which has to be found.
        Named("digging_pattern").ForceComplete();
        var popup = QuestStage.Invite();
        popup.onKnittingItemClick += (item, _) => told.Add(item.name);
        popup.onCollectPatternClick += told.Add;
        Play(1.5);
        Tap("Knit");
        Tap("Find");
        Assert.Equal(["jumper_digging", Named("tape_measure_pattern").guid], told);
        Assert.False(popup.goButton.Interactable);
        Assert.Empty(Saved.shownReadyPartyQuests);
        // Removed at once, so that only the second invitation is left to tap. The two entries of
        // the first stay in told, hence told[2..] below.
        popup.Node.DestroyNow();

        Outfitter.Give("jumper_digging");
        Outfitter.Give("scarf_tape_measure");
        popup = QuestStage.Invite();
        popup.onGoButtonClick += (quest, second) => told.AddRange(quest.guid, Manager.GetQuest(second)!.description);
        Play(1.5);
        Tap(popup.goButton);
        Assert.Equal([party.guid, $"{party.description}_part2"], told[2..]);
        Assert.Equal([party.guid], Saved.shownReadyPartyQuests);
    }

    /// <summary>
    /// The rows remove the views before any frame has passed, after one or two, and after thirty,
    /// to meet the load at different points. A hold left by either view fails the final check.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(30)]
    public void Views_that_go_while_they_load_or_after_it_hold_no_garment(int frames)
    {
        StartAt(5);
        var invitation = QuestStage.Invite();
        var target = Helpers.CreateInstance<QuestTargetView>(QuestTargets.Garment)!;
        target.Setup(Digging);
        target.LoadView();
        GameLoop.Step(frames);

        invitation.HideAndDestroy();
        target.Node.Destroy();
        Play(2);
        Assert.False(Holds(GuidOf("item/jumper_digging")));
    }

    [Fact]
    public void A_level_target_shows_a_conditions_count_and_says_so_if_it_has_none()
    {
        StartAt(5);
        string template = QuestTargets.TemplateOf(QuestTargetType.ReachLevel);
        var view = Helpers.CreateInstance<QuestTargetViewReachLevel>(template)!;
        view.onViewLoaded += () => told.Add(view._levelLabel.text);
        var condition = new ConditionTrigger(new ShopPurchaseTrigger(), 7);

        // CollectStar does not suit this view, so the first setup ends in the expected error and
        // adds nothing to told. The single "7" comes from the second.
        ExpectError("Expected data not found!");
        view.Setup(condition, QuestTargetType.CollectStar);
        view.LoadView();
        view.Setup(condition, QuestTargetType.ReachLevel);
        view.LoadView();
        Assert.Equal(["7"], told);
    }

    [Fact]
    public void The_picture_of_every_target_type_shows_something()
    {
        StartAt(5);
        Assert.All(QuestTargets.ViewData(), data =>
        {
            var view = Helpers.CreateInstance<QuestTargetView>(data.questViewTemplateName)!;
            view.Setup(Digging, data.questTargetType, QuestLoadType.QuestPopup);
            view.LoadView();
            StepUntil(() => view.mainViewContainer.GetBelow<Drawable>() != null, seconds: 1);
        });
    }
}
