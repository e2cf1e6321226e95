/*
 * Checks how the parts of an achievement are completed, shown and paid. The master quest,
 * birdwatcher, has its levels as children; ForceComplete finishes one, and
 * CheckCompletedAchievements starts the controller's routine, which shows a popup for each
 * finished part in turn. The tests wait for those popups, close them by button or back key, and
 * compare the coins owned with the gifts of the parts. Saved.consumedAchievements lists the parts
 * already dealt with and outlasts a restart, which is what keeps a gift from being paid twice.
 */
namespace Purlpaws.Tests.Quests;

public class AchievementTests : RunningQuestsTest
{
    static AchievementController Controller => Core.Get<AchievementController>()!;
    static AchievementManager Achievements => Core.Get<AchievementManager>()!;
    static Quest Birds => Named("birdwatcher");

    /// <summary>
    /// Levels count from 1, children from 0.
    /// </summary>
    static Quest Part(int level) => Birds.Children[level - 1]!;

    /// <summary>
    /// Needs a check that is under way or starts by itself, else the wait runs out. The further 1.5
    /// seconds give the popup time before it is read or tapped.
    /// </summary>
    static AchievementPopupUI AwaitPopup()
    {
        StepUntil(static () => Controller.uiPopup is { showing: true });
        Play(1.5);
        return Controller.uiPopup!;
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    [InlineData(3, 3)]
    public void The_level_counts_the_parts_done_and_the_last_part_stays_the_current_one(int done, int current)
    {
        // After one part the second is current, at 0 percent. After all three there is no fourth
        // to move to, so the third stays current and the percentage is 100.
        StartAt(5);
        for (int level = 1; level <= done; level++) Part(level).ForceComplete();

        Assert.Equal(done, Achievements.GetAchievementLevel(Birds.guid));
        Assert.Same(Part(current), Achievements.GetAchievementPart(Birds));
        Assert.Equal(done == 3 ? 100 : 0, Achievements.GetAchievementCurrentProgressPercent(Birds));
        Assert.Same(Birds, Achievements.GetMasterAchievement(Part(current).guid));
        Assert.Null(Achievements.GetMasterAchievement(Named("digging")));
    }

    [Fact]
    public void Two_parts_are_shown_in_turn_and_the_caller_hears_of_the_end_once()
    {
        StartAt(5);
        int coins = Owned("coins"), ends = 0;
        // Kept for the comparison at the end: the coin counter has to get back the setup it had
        // before the popups.
        var counters = CoinView.Current!.GetSetupFlags();
        Part(1).ForceComplete();
        Part(2).ForceComplete();
        Controller.CheckCompletedAchievements(afterPurchase: false);
        Controller.onShowComplete = () => ends++;

        var first = AwaitPopup();
        Assert.Equal($"Make {Part(1).targetProgress} birds", first._descriptionText.text);
        Assert.Equal("Bronze rosette earned!", first._unlockText.text);
        // The counter still shows the amount from before the gift while the first popup is open.
        Assert.Equal($"{coins}", CoinView.Current._coinCount.text);
        Tap(first._rewardButton);
        // The popup is already closing after the tap. Sixty frames of back keys in that time must
        // not close the second popup unseen or pay again.
        for (int frame = 0; frame < 60; frame++) PressBack();
        StepUntil(() => !first.IsAlive());

        Assert.Equal($"Make {Part(2).targetProgress} birds", AwaitPopup()._descriptionText.text);
        // The end may be reported only after the last popup, not between two.
        Assert.Equal(0, ends);
        PressBack();
        StepUntil(static () => !Controller.IsShowingRoutine);
        Play(1);
        int paid = coins + GiftOf(Part(1)) + GiftOf(Part(2));
        Assert.Equal((paid, 1), (Owned("coins"), ends));
        Assert.Equal($"{paid}", CoinView.Current._coinCount.text);
        Assert.Equal(counters, CoinView.Current.GetSetupFlags());

        Part(3).ForceComplete();
        Controller.CheckCompletedAchievements(afterPurchase: false);
        Tap(AwaitPopup()._rewardButton);
        StepUntil(static () => !Controller.IsShowingRoutine);
        // The callback served one round: it was not set again before the third part, so the number
        // stays at 1.
        Assert.Equal(1, ends);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_part_pays_once_wherever_the_game_is_closed(bool whileShown)
    {
        StartAt(5);
        int coins = Owned("coins");
        Part(1).ForceComplete();
        if (whileShown)
        {
            Controller.CheckCompletedAchievements(afterPurchase: false);
            AwaitPopup();
        }

        // The first start settles what was left open and the second must add nothing, so the same
        // sum is expected both times, whether or not the popup had been seen.
        for (int start = 0; start < 2; start++)
        {
            Restart(showsAchievements: true);
            Controller.CheckCompletedAchievements(afterPurchase: false);
            Play(3);
            Assert.Equal(coins + GiftOf(Part(1)), Owned("coins"));
        }
        Assert.Equal([Part(1).guid], Saved.consumedAchievements);
    }

    [Fact]
    public void A_booster_flies_into_its_panel_and_the_popup_goes()
    {
        StartAt(5);
        int pins = Owned("booster_pin");
        QuestStage.Reward(Part(1), "item/booster_pin", 2).ForceComplete();
        Controller.CheckCompletedAchievements(afterPurchase: false);
        Tap(AwaitPopup()._rewardButton);

        // The booster panel has to appear before the routine ends, so the two waits keep this
        // order.
        StepUntil(static () => Nodes.First<CollectBoosterUI>() != null);
        StepUntil(static () => !Controller.IsShowingRoutine);
        Assert.Equal(pins + 2, Owned("booster_pin"));
    }

    [Fact]
    public void The_check_waits_for_other_popups_and_passes_over_a_part_that_is_gone()
    {
        StartAt(5);
        var other = QuestStage.Invite();
        // A guid that belongs to no quest. It must be marked as consumed without a popup and must
        // not hold up the part behind it.
        Saved.completedAchievements.Add("gone");
        Part(1).ForceComplete();
        Controller.CheckCompletedAchievements(afterPurchase: false);
        Play(2);
        // The other popup is still open after two seconds, so the routine has to be waiting.
        Assert.Null(Controller.uiPopup);

        other.HideAndDestroy();
        var popup = AwaitPopup();
        Assert.Equal(["gone", Part(1).guid], Saved.consumedAchievements);

        // As when its screen is left.
        popup.Node.Destroy();
        GameLoop.Step(3);
        Assert.False(Controller.IsShowingRoutine);
        // Destroying the popup cuts the routine short, yet the coin label must follow the balance
        // again; otherwise it would stay at an old number.
        Assert.True(CoinView.Current!._coinCount.Node.Get<LiveLabel>()!.update);
    }

    [Fact]
    public void At_home_a_completed_part_is_shown_unasked()
    {
        StartAt(5);
        HomeVisit.MoveIn();
        Saved.consumedAchievements.Clear();
        Part(1).ForceComplete();
        // No check was asked for here: being at home is enough to start one.
        Assert.Equal(Part(1).guid, AwaitPopup().questGuid);
    }

    [Fact]
    public void Only_a_finished_achievement_is_shared_from_the_list()
    {
        StartAt(5);
        var cell = Helpers.CreateInstance<AchievementTemplateUI>(AchievementTemplateUI.Path)!;
        // One cell is set up for the levels 0 to 3, and only 3, with all parts done, leaves the
        // share button visible.
        Assert.Equal([3], Enumerable.Range(0, 4).Where(level =>
        {
            cell.Setup(Birds, level);
            return cell.ShareButton.Node.ActiveInHierarchy;
        }));
    }

    [Fact]
    public void Every_achievement_has_an_icon_of_its_own()
    {
        StartAt(5);
        var icons = new HashSet<Sprite>();
        var all = Achievements.GetAchievements();
        foreach (var master in all) Achievements.GetIcon(master, icon => icons.Add(icon));
        // The set holds a shared sprite once, so two achievements with the same icon would keep
        // the count too low and the wait would run out. The icons may also arrive late, hence the
        // wait.
        StepUntil(() => icons.Count == all.Count, seconds: 2);
    }

    [Fact]
    public void The_card_is_shared_as_a_picture_of_itself_alone()
    {
        RenderImage.AreDrawn = true;
        StartAt(5);
        AchievementShareUI.Open(Part(2).guid);
        var card = Nodes.First<AchievementShareUI>()!;
        int shared = 0;
        card.onShareComplete += () => shared++;
        card.MakePhoto();
        // A second call while the first is at work, and a third after it is done, must share
        // nothing more: the count stays at 1.
        card.MakePhoto();

        // The folder may not exist before the first photo, and GetFiles would throw then.
        string[] Photos() => Directory.Exists(PhotoHelpers.Folder) ? Directory.GetFiles(PhotoHelpers.Folder) : [];
        StepUntil(() => Photos().Length > 0);
        using var photo = SkiaSharp.SKBitmap.Decode(Photos()[0]);
        StepUntil(() => shared > 0);
        card.MakePhoto();
        Play(1);

        Assert.Equal((1, 1536, (int)(Screen.Height * 0.28f)), (shared, photo.Width, photo.Height));
        // Samples the middle column, 768 of 1536, near the top and bottom edges. A light colour at
        // both shows that the cut fits the card and took in nothing around it.
        Assert.All([photo.GetPixel(768, 45), photo.GetPixel(768, photo.Height - 60)],
            static paper => Assert.True(paper.Red > 240 && paper.Green > 220, $"{paper} is not the card's paper"));
    }
}
