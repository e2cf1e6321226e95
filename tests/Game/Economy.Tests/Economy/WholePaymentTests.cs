/*
 * Checks that a payment reaches the disk whole or not at all, even if another part of the game
 * saves in the middle of it. A table pairs a preparation, which brings the game to the brink of a
 * payment, with the action that pays, and the theory runs once for each key. While the action
 * runs, handlers on the inventory's event bus force a save and read the file back. Each balance
 * read this way has to equal the one on disk before the payment or the one after it.
 */
using Purlpaws.RewardsCalendar;

namespace Purlpaws.Tests.Economy;

/// <summary>A payment changes several things in the save. The game may die at any moment of it.</summary>
public sealed class WholePaymentTests : GameTest
{
    /// <summary>
    /// The delegates capture nothing and look up the game's objects only when they run, because the
    /// table is static while each test starts its own game. Whatever should not count as part of
    /// the payment belongs in Prepare.
    /// </summary>
    static readonly Dictionary<string, (Action Prepare, Action Pay)> ways = new()
    {
        ["a purchase"] = (static () => Shopper.Become(30, coins: 5000),
            static () => Core.Get<StoreManager>()!.Purchase(Shopper.Sold("pack_pins").guid, null, null)),
        ["an offer for coupons"] = (static () =>
        {
            Collector.Join(coupons: 500);
            Collector.Open();
            Collector.OpenOffer(Collector.Model.ShopModel.GetShopPackages()[0].PackageGuidForLimit);
        }, static () => Tap("Buy")),
        ["a collection's task"] = (static () => Collector.Join(),
            static () => Collector.Progress(Collector.Model.MonthlyTasks, 0, 1).ClaimReward()),
        ["moves"] = (static () =>
        {
            LevelWay.GainFashionPower(10000);
            LevelWay.SetGems(50);
            LevelWay.Enter(3);
            UserStats.Current.SelectedActiveAbility =
                UserStats.Current.GetAbility(Abilities.AbilityType.ExtraMovesBonus);
            LevelWay.RunOutOfMoves();
        }, static () => Tap("Buy")),
        ["a win"] = (static () => LevelWay.Enter(7), static () => LevelWay.Win(stars: 3)),
        ["a garment"] = (static () => Colour(Outfitter.Scarf), static () =>
        {
            // The time played belongs to the payment: the handlers still listen during it, and the
            // final balance is read only afterwards.
            Tap("Ready");
            Play(3);
        }
        ),
        ["a garment that takes its time"] = (static () => Colour(Outfitter.Jumper), static () =>
        {
            Tap("Ready");
            Play(3);
        }
        ),
        ["the rest of its time"] = (CastOn, static () => Knitter.View.accelerateButton.Click()),
        ["unravelling"] = (CastOn, static () =>
        {
            Tap("Stop");
            Play(1);
            Tap("Return");
        }
        ),
        ["the daily gift"] = (static () =>
        {
            Visitor.ComeBackFor(day: 3);
            Play(2.5);
        }, static () => Tap("Ball 2")),
        ["the calendar's gift"] = (static () => Visitor.VisitCalendar(day: 5, 4),
            static () => Core.Get<RewardsCalendarLogic>()!.OnRewardCollectClick().Forget()),
        ["a quest's reward"] = (static () => QuestStage.Named("envelope_pins").ForceComplete(),
            static () => Core.Get<QuestManager>()!.CollectItemReward(QuestStage.Named("envelope_pins"))),
        ["an achievement"] = (static () => QuestStage.Named("birdwatcher").Children[0]!.ForceComplete(), static () =>
        {
            // Completing the child in the preparation pays nothing that the test counts; the
            // reward has to come from this check.
            Core.Get<AchievementController>()!.CheckCompletedAchievements(afterPurchase: false);
            Play(0.5);
        }
        ),
        ["a survey's gift"] = (static () => Respondent.Begin(Respondent.WayThrough),
            static () => Respondent.Service.ClaimSurveyReward(
                Stage.AwaitSave().characterData.surveyParticipationData.surveyResponses.Keys.Single())),
        ["the fish race's prize"] = (static () =>
        {
            Angler.Join(levels: 200);
            Angler.AwaitEnd();
        }, static () => Angler.Fishes.ClaimRewards()),
        ["the contest's gifts"] = (static () =>
        {
            Entrant.AwaitWeek();
            Entrant.Dress();
            Entrant.Submit();
            Entrant.AwaitEnd();
        }, static () => Entrant.Ask<WeekRewardsCollection?>(
            static answer => Entrant.Contest.CollectRewardsForPreviousWeek(answer, null))),
        ["a milestone"] = (static () => { }, static () =>
            MilestoneRewardsConfig.GrantAndClaimMilestoneReward(MilestoneRewardsConfig.Rewards.rewards[0], true)),
        ["the start balance"] = (static () => { }, TutorialHelper.RewardStartBalance),
        ["a party's boxes"] = (static () =>
        {
            MapVisit.GoToParty();
            Play(2);
        }, static () => Tap("Box 2")),
        ["a chest"] = (static () => { },
            static () => LevelsExtraRewardsConfig.TryPay(LevelsExtraRewardsConfig.Rewards.rewardsList[0])),
    };

    /// <summary>
    /// Only the names go to xUnit, which can show and serialize strings but not delegates.
    /// </summary>
    public static TheoryData<string> Ways => [.. ways.Keys];

    /// <summary>
    /// Reads the file anew at each use, so a balance to compare later has to be kept in a local.
    /// </summary>
    static string OnDisk => $"{Balance.Of(EconomyTest.OnDisk())}";

    [Theory, MemberData(nameof(Ways))]
    public void Whoever_saves_in_the_middle_of_a_payment_keeps_all_of_it_or_nothing(string way)
    {
        StartGame().SkipToMap();
        if (!Character.IsChosen) Outfitter.Adopt("cat_red");
        var (prepare, pay) = ways[way];
        prepare();
        GameLoop.Step(2);

        string before = OnDisk;
        var meanwhile = new List<string>();
        // Subscribed after the preparation, so that the items it hands out leave no entries in the
        // list.
        var bus = Core.Get<Inventory>()!.eventBus;
        bus.onItemAdded += (_, _, _) => EndQuest();
        bus.onItemRemoved += (_, _, _) => EndQuest();
        bus.onItemKnitted += _ => EndQuest();
        pay();
        GameLoop.Step();

        string after = OnDisk;
        // Without these two checks a way that pays nothing, or raises no inventory event, would
        // pass, since Assert.All accepts an empty list.
        Assert.NotEqual(before, after);
        Assert.NotEmpty(meanwhile);
        // The array makes Contains look for an equal text, not a part of one. If coins went from
        // 5000 to 4000 for a pack, a save with 4000 coins and no pack would match neither text and
        // fail.
        Assert.All(meanwhile, kept => Assert.Contains(kept, (string[])[before, after]));

        // As the achievements do when a part of them ends.
        void EndQuest()
        {
            SaveGameAssistant.Save(ESaveCaterogy.Quest, force: true);
            meanwhile.Add(OnDisk);
        }
    }

    static void Colour(string garment)
    {
        Knitter.Stock(yarn: 50);
        Knitter.SitDown(garment);
        Knitter.Drag(ChipColor.Red, 0);
        Knitter.Drag(ChipColor.Red, 1);
    }

    /// <summary>
    /// Taps Ready here, unlike Colour, so the start of the knitting is already in the balance from
    /// before. The currency is set to 100 first, to have something to pay for the acceleration
    /// with.
    /// </summary>
    static void CastOn()
    {
        Colour(Outfitter.Jumper);
        Knitter.Set(Core.Get<Inventory>()!.GetCurrencyItem(TimeKnittingManager.FastKnitPackage!.Price.type)!, 100);
        Tap("Ready");
        Play(3);
    }
}
