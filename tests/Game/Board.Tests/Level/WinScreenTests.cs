/*
 * Opens win screens and envelopes from WinSamples with a chosen level, stars and gifts, and checks
 * what they show, when their buttons answer and what they pay. The constructor starts a game and
 * waits for the player's turn, so the inventory and the other services are there before a screen
 * is opened. The tests that ask about leaving count it in waysOut, which Listen raises for the
 * next button and the cross, and the envelope tests raise through a callback. They expect 0 while
 * something still holds the player back and 1 afterwards, so a way out that is told twice fails as
 * well.
 */
namespace Purlpaws.Tests.Screens;

public sealed class WinScreenTests : GameTest
{
    /// <summary>
    /// It begins at 0 in each test case, because xUnit makes a new instance for each. A screen that
    /// was not passed through Listen leaves it untouched.
    /// </summary>
    int waysOut;

    public WinScreenTests()
    {
        StartGame("1");
        AwaitTurn();
    }

    static Inventory Owned => Core.Get<Inventory>()!;

    [Fact]
    public void A_tap_skips_the_stars_but_not_the_buttons_and_the_bar()
    {
        var screen = Listen(WinSamples.Open(17, stars: 3));
        Play(0.3);
        Assert.False(CanTap(screen.nextButton.Node));
        // Without this tap the stars would still be running; with it the button has to answer 0.6
        // seconds later.
        TapAt(Screen.Size / 2);
        Play(0.6);
        Tap(screen.nextButton);
        Assert.Equal(1, waysOut);

        Play(1.5);
        // Level 17 lies between the targets at 15 and 18, so the bar stands at (17 - 15) / (18 -
        // 15) = 2/3 and one level is left.
        Assert.Equal(2 / 3f, screen._winScreenProgressUI._sliderNoBoxes._sliderFront.Value, 0.001f);
        Assert.Equal("One level to go", screen._winScreenProgressUI._oneLeftLabelText.text);
    }

    /// <summary>
    /// A stretch starts where the one before it ended: 1 to 8, 8 to 15, 15 to 18, 18 to 25. A
    /// target on the level itself still counts, as level 1 ends its own stretch.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1, "hat_beret")]
    [InlineData(7, 1, 8, "scarf_opinions")]
    [InlineData(12, 8, 15, "jumper_sunday_stripes")]
    [InlineData(16, 15, 18, "hat_teapot_cosy")]
    [InlineData(22, 18, 25, "coins")]
    public void The_bar_leads_to_the_nearer_of_garment_and_milestone(int level, int from, int to, string item)
    {
        var target = ProgressTarget.FindClosestProgressTarget(level, null);
        Assert.Equal((from, to, Dresser.Kind(item).guid), (target.MinLevel, target.MaxLevel, target.ItemGuid));
    }

    [Fact]
    public void With_nothing_left_to_win_the_score_stays_in_place_of_the_bar()
    {
        var screen = WinSamples.Open(5000, stars: 1);
        Play(4);
        Assert.Equal((false, 1f), (screen._winScreenProgressUI.Node.Active, screen.score.Alpha));
    }

    /// <summary>
    /// The first gift is always 3 red and the other two are 2 each. With blue in the middle the
    /// reds still join to 3 + 2 = 5, and the blue 2 keeps its own spool.
    /// </summary>
    [Theory]
    [InlineData(LevelRewardType.Red, LevelRewardType.Red, "+7")]
    [InlineData(LevelRewardType.Blue, LevelRewardType.Red, "+5 +2")]
    [InlineData(LevelRewardType.Blue, LevelRewardType.Blue, "+3 +4")]
    public void Yarn_of_one_colour_is_one_sum(LevelRewardType second, LevelRewardType third, string shown)
    {
        var screen = Helpers.CreateInstance<GameWinUI>(GameWinUI.Template)!;
        screen.Setup(3, [[new(LevelRewardType.Red, 3)], [new(second, 2)], [new(third, 2)]],
            levelId: 1, firstTime: false,
            knittingReady: false, canPlayNext: true, allYarnsClaimed: false, isUnlimitedLevel: false);
        // Inactive spools are read too, so one that was merely hidden after its yarn had joined
        // another would show up in the text.
        var spools = screen._coilRoots.SelectMany(static root => root.GetAllBelow<UiBaseCoil>(inactive: true));
        Assert.Equal(shown, string.Join(' ', spools.Select(static spool => spool.countValue.text)));
    }

    [Theory]
    [InlineData(540)]
    [InlineData(720)]
    public void Six_gifts_cover_neither_each_other_nor_the_pet(int width)
    {
        // Both widths go with the same height, so the gifts are tried on a 9:16 and on a wider 3:4
        // window.
        Screen.SetWindow(width, 960);
        var screen = WinSamples.Open(14, stars: 3, static it =>
        {
            it.AddToy();
            it.AddCoin(100);
            it.ApplyDailyYarn(4, ChipColor.Green);
        });
        Play(7);
        var spools = Nodes.All<UiBaseCoil>().ToList();
        Node[] gifts = [.. spools.Select(static it => it.viewRoot), .. spools.Select(static it => it.countValue.Node),
            screen.toyProxy.image.Node, screen.toyProxy.counter.Node, screen.dailyYarnText.Node, screen.coinText.Node];
        // Three spools with their three numbers and the four other nodes make 10. Without this
        // check a missing gift would pass, as it overlaps nothing.
        Assert.Equal(10, gifts.Length);
        Area[] areas = [screen._cat.Node.GetBelow<Skeleton>()!.Bounds, .. gifts.Select(AreaOf)];
        // Each area is compared with those before it, so each pair is checked once and the pet,
        // which comes first, is held against all the gifts.
        foreach (var (index, area) in areas.Index())
            Assert.DoesNotContain(areas[..index], other => other.Overlaps(area));

        // The rectangle is brought from the node's own space into the world, as nodes under
        // different parents could not be compared otherwise.
        static Area AreaOf(Node node) => node.Rect!.Local.Transformed(node.ToWorld);
    }

    [Fact]
    public void The_card_of_an_ability_hops_onto_the_coins_and_goes_when_they_have_grown()
    {
        // The power is added and the abilities are updated before the screen opens, so that a new
        // ability is there to be shown.
        Owned.AddExtraFashionPower(5000);
        UserStats.Current.UpdateAbilities(initial: true);
        var screen = WinSamples.Open(12, stars: 3, static it =>
        {
            it.AddCoin(100);
            it.AddExtraCoin(20);
        });
        StepUntil(static () => Nodes.First<PowerupAppearUI>() != null);
        var card = Nodes.First<PowerupAppearUI>()!;
        // The text leaves +100 when the extra coins start to count. At that moment the card must
        // already lie on the coins, and the count ends at 100 + 20.
        StepUntil(() => screen.coinText.text is not "+100");
        Assert.True(Vector2.Distance(card.Node.Position, screen.coin.Node.Position) < 1);
        StepUntil(() => screen.coinText.text == "+120");
        Play(1);
        Assert.False(card.IsActive);
    }

    [Fact]
    public void While_a_milestone_is_handed_over_no_other_way_out_answers()
    {
        var screen = Listen(WinSamples.OpenMilestone("coins", 100));
        Play(4);
        Tap(screen.nextButton);
        // The hand-over has begun with the tap on the next button. The back key and the small
        // cross must neither cut it short nor add a second way out.
        PressBack();
        screen.smallCloseButton.Click();
        Assert.Equal(0, waysOut);
        Play(3);
        Assert.Equal((1, false), (waysOut, screen.HasJustClaimedMilestone));
    }

    [Fact]
    public void A_milestones_garment_is_put_on_before_the_way_out()
    {
        var screen = Listen(WinSamples.OpenMilestone(Outfitter.Glasses));
        Play(4);
        Tap(screen.nextButton);
        Play(1);
        Assert.NotNull(Nodes.First<UiDressingCatSequenceController>());
        // The dressing takes an unknown number of taps. The limit of 30 keeps a sequence that
        // never ends from hanging the test; the count below then fails instead.
        for (int taps = 0; taps < 30 && waysOut == 0; taps++)
        {
            TapAt(Screen.Size / 2);
            Play(1);
        }
        Assert.Equal(1, waysOut);
        Assert.Single(Owned.GetEquippedItems(CharacterSlotType.Accessory));
    }

    [Fact]
    public void A_chest_on_the_bar_pays_once()
    {
        var screen = WinSamples.Open(13, stars: 1);
        Play(4);
        // The rewards are asked for a range of levels and looked up by level number, so 13 to 13
        // yields the one entry with the key 13.
        var gift = LevelsExtraRewardsConfig.GetLevelRewards(13, 13)[13];
        var owned = Owned.GetOrCreateInventoryItemByGUID(gift.rewardItem);
        int before = owned.quantity;
        var chest = screen.Part<Button>("Open");
        Tap(chest);
        // The second click comes before the chest has had time to open, and must not pay again.
        chest.Click();
        Play(3);
        Assert.Equal(before + gift.quantity, owned.quantity);
    }

    [Fact]
    public void An_emptied_chest_shows_no_prize_after_the_next_level()
    {
        // The chest of level 13 is paid out before the screen for level 14 is opened, so the bar
        // meets it empty.
        LevelsExtraRewardsConfig.TryPay(LevelsExtraRewardsConfig.GetLevelRewards(13, 13)[13]);
        var screen = WinSamples.Open(14, stars: 1);
        Play(4);
        Assert.Null(screen.Part<SimpleSpriteViewLoader>("Reward")._icon.Sprite);
    }

    [Fact]
    public void A_streaks_gifts_are_only_shown_and_its_button_comes_first()
    {
        // The coins are counted before the screen opens and must be the same at the end: showing
        // the gifts does not pay them.
        int before = Owned.CoinsItem.quantity;
        var screen = Listen(WinSamples.OpenStreak(5));
        Play(3);
        // The number starts at the streak before this win, 4, and reaches 5 after the streak's own
        // button. Until then the next button cannot be tapped.
        Assert.Equal(("4", false), (screen._streakNumber.text, CanTap(screen.nextButton.Node)));

        Tap(screen.winStreakNext);
        // A second click right after the tap must not carry the player past the gifts.
        screen.winStreakNext.Click();
        Play(4);
        Tap(screen.nextButton);
        Assert.Equal(("5", before, 1), (screen._streakNumber.text, Owned.CoinsItem.quantity, waysOut));
    }

    [Fact]
    public void A_click_on_a_complete_pattern_skips_no_gift_of_a_streak()
    {
        Owned.CreateNewInventoryItem(Dresser.Kind("hat_teapot_cosy"));
        var screen = Listen(WinSamples.Open(19, stars: 3, static screen => WinSamples.AddStreak(screen, 5)));
        screen.PointToMap();
        Play(4);
        Tap(screen._winScreenProgressUI.Garment);
        Play(3);
        // The click on the garment has moved on to the streak, whose number has reached 5, and has
        // not left the screen.
        Assert.Equal(("5", 0), (screen._streakNumber.text, waysOut));
    }

    [Fact]
    public void However_soon_it_is_claimed_a_milestone_is_handed_over_without_the_streaks_stages()
    {
        var screen = Listen(WinSamples.OpenMilestone("diamonds", 4, static screen => WinSamples.AddStreak(screen, 3)));
        Play(3);
        Tap(screen.winStreakNext);
        StepUntil(() => CanTap(screen.nextButton.Node));
        Play(0.2);
        Tap(screen.nextButton);
        // The wait ends with whichever comes first, the way out or the streak's stage, and the
        // check below tells which it was.
        StepUntil(() => waysOut == 1 || screen.macroReward.Active);
        Assert.Equal((1, false), (waysOut, screen.macroReward.Active));
    }

    [Fact]
    public void The_button_below_a_streaks_next_prize_doesnt_say_that_it_can_be_collected()
    {
        var screen = WinSamples.OpenMilestone("diamonds", 4, static screen => WinSamples.AddStreak(screen, 4));
        Play(3);
        Tap(screen.winStreakNext);
        Play(4);
        // A milestone is waiting to be claimed as well, but the button belongs to the stage on
        // show and so must not offer to collect.
        Assert.Equal(("Next prize", "Next"), (screen.StageTitle.text, screen.nextButtonText.text));
    }

    [Fact]
    public void The_words_above_a_streaks_gifts_wait_until_the_title_has_gone()
    {
        var screen = WinSamples.OpenKnitted(static screen => WinSamples.AddStreak(screen, 5));
        Play(3);
        Tap(screen.winStreakNext);
        var words = screen._prizesRoot.Part<TextProxy>("Caption").Node;
        // This stops on the first frame on which the caption has any width. By then the title must
        // have shrunk to less than one unit.
        StepUntil(() => ScreenAreaOf(words).Width > 0);
        Assert.Equal(0, ScreenAreaOf(screen.titleText.Node).Width, 1f);
    }

    [Fact]
    public void With_a_garment_off_the_needles_a_long_streaks_gifts_lie_on_no_title()
    {
        var screen = WinSamples.OpenKnitted(WinSamples.AddLongStreak);
        Play(3);
        Tap(screen.winStreakNext);
        Play(3);
        var title = ScreenAreaOf(screen.titleText.Node);
        // The text of the count is passed as the message, so a failure names the gift that lies on
        // the title.
        Assert.All(screen._prizesRoot.Node.GetAllBelow<TextProxy>(),
            count => Assert.False(ScreenAreaOf(count.Node).Overlaps(title), count.text));
    }

    [Fact]
    public void The_pet_that_has_stayed_through_a_long_streaks_gifts_does_not_come_anew_for_a_milestone()
    {
        var screen = WinSamples.OpenMilestone("diamonds", 4, WinSamples.AddLongStreak);
        Play(3);
        Tap(screen.winStreakNext);
        Play(4);
        // The width is remembered before the tap and compared 0.05 seconds after it. A title that
        // started anew would be far outside the tenth that is allowed either way.
        float width = ScreenAreaOf(screen.titleText.Node).Width;
        Tap(screen.nextButton);
        Play(0.05);
        Assert.InRange(ScreenAreaOf(screen.titleText.Node).Width, width * 0.9f, width * 1.1f);
    }

    /// <summary>
    /// Three and five wins fill a tenth for each win, 0.3 and 0.5. Four and nine do not: the bar
    /// ends at 0.45 instead of 0.4 and at 0.85 instead of 0.9.
    /// </summary>
    [Theory]
    [InlineData(3, 0.3f)]
    [InlineData(4, 0.45f)]
    [InlineData(5, 0.5f)]
    [InlineData(9, 0.85f)]
    public void The_streaks_bar_ends_clear_of_a_mark_that_it_is_not_on(int wins, float share)
    {
        var screen = WinSamples.OpenStreak(wins);
        Play(3);
        Tap(screen.winStreakNext);
        Play(3);
        Assert.Equal(share, screen.animatedSliderMacroWinStreak.slider.Value, 0.001f);
    }

    [Fact]
    public void The_back_key_waits_for_the_cross()
    {
        Listen(WinSamples.Open(2, stars: 1));
        // This first press comes as the screen opens and must be lost rather than remembered,
        // since the count is still 0 half a second later.
        PressBack();
        Play(0.5);
        Assert.Equal(0, waysOut);
        Play(5);
        PressBack();
        Assert.Equal(1, waysOut);
    }

    [Fact]
    public void Without_its_cross_the_back_key_does_nothing()
    {
        Listen(WinSamples.Open(2, stars: 1, static screen => screen.HideCrossBtn()));
        Play(3);
        PressBack();
        Assert.Equal(0, waysOut);
    }

    [Fact]
    public void An_envelopes_booster_waits_for_the_lesson_and_is_then_counted_in()
    {
        Owned.AddBooster(BoosterType.Pin, 2);
        // The stock is read after the two pins are added, so the counter is expected to start from
        // it and to end 3 higher.
        int before = Owned.PinBoostersCount;
        var popup = WinSamples.OpenEnvelope(GuidHelper.PinBoosterGUID, 3, () => waysOut++);
        // The pause stands for the lesson: for five seconds the counter must not move and the
        // envelope must not finish.
        popup.Pause = true;
        Play(5);
        var counter = Nodes.First<CollectBoosterUI>()!.GetText(GuidHelper.PinBoosterGUID)!;
        Assert.Equal(($"{before}", 0), (counter.text, waysOut));
        popup.Pause = false;
        Play(3);
        Assert.Equal(($"{before + 3}", 1), (counter.text, waysOut));
    }

    [Theory]
    [InlineData("accessory_ribbon")]
    [InlineData(null)]
    public void An_envelope_ends_with_or_without_a_picture(string? item)
    {
        // An unknown item logs an error, which has to be announced before the envelope is opened.
        // The envelope must still end, so that the player is not held there.
        if (item == null) ExpectError("no-such-item");
        WinSamples.OpenEnvelope(item == null ? "no-such-item" : Dresser.Kind(item).guid, 1, () => waysOut++);
        StepUntil(() => waysOut == 1, seconds: 8);
    }

    /// <summary>
    /// Both buttons feed the same counter, so a test sees that the screen was left but not by which
    /// of them. Attach it before the first tap; it returns the screen so that it can wrap the call
    /// that opens it.
    /// </summary>
    GameWinUI Listen(GameWinUI screen)
    {
        screen.nextOnClick += () => waysOut++;
        screen.crossOnClick += () => waysOut++;
        return screen;
    }
}
