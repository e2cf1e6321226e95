/*
 * Plays through the voting screen as a player would and checks votes, pay, entries and the way
 * back to the hut. Enter opens the screen on a StagedContest, which records votes, submissions and
 * paid votes; Vote waits until a pet can be chosen, picks one and confirms. Three rounds of three
 * looks make a full visit, and what follows them depends on the AfterVotingAction. One test goes
 * through the lobby with Entrant's contest instead, and also checks quests and analytics.
 */
using Purlpaws.Tests.Analytics;
using static Purlpaws.VotingScreenContext;

namespace Purlpaws.Tests.Voting;

/// <summary>A visit to the voting screen, from the first banner back to the fashion hut.</summary>
public class VotingTests : AnalyticsTest
{
    const string Funnel = "ctr fashion_hut ";

    StagedContest contest = null!;

    static VotingScreenUI Podium => Nodes.First<VotingScreenUI>()!;
    static int Coins => Core.Get<Inventory>()!.CoinsItem.quantity;

    [Theory]
    [InlineData(AfterVotingAction.TakeRewardForVoting, 0, 1)]
    [InlineData(AfterVotingAction.SubmitCatForFashionWeek, 1, 0)]
    [InlineData(AfterVotingAction.ResubmitCatForFashionWeek, 1, 0)]
    public void Nine_looks_are_judged_and_then_comes_what_the_player_came_for(
        AfterVotingAction purpose, int submissions, int paidVotes)
    {
        Enter(purpose);
        int coins = Coins;
        // For a first submission this press of back does not leave the screen: the three rounds
        // below still find the podium.
        if (purpose == AfterVotingAction.SubmitCatForFashionWeek) PressBack();

        for (int round = 1; round <= 3; round++)
        {
            Vote("left");
            var votes = contest.Votes[round - 1];
            // The chosen look gets 2 and the others -1. The look at index 1 stands on the left, so
            // in round 2, where looks 3, 4 and 5 appear, the vote for left favours look 4.
            Assert.Equal([-1, 2, -1], votes.Select(static vote => vote.ScoreDelta));
            Assert.Equal(Enumerable.Range(3 * (round - 1), 3).Select(static i => StagedContest.Look(i).CatName),
                votes.Select(static vote => vote.Look!.CatName));
            Play(3.4);
        }

        Assert.Equal((submissions, paidVotes), (contest.Submissions, contest.PaidVotes));
        // Paid before the gift box has opened, and only once. The player sees it counted later.
        Assert.Equal(coins + 60 * paidVotes, Coins);
        if (paidVotes > 0) Assert.Equal($"{coins}", CoinView.Current!._coinCount.Label!.Text);
        // Resubmitting leads to the hut by itself; the other two purposes end on a window that
        // takes a key press. With a reward, the counter first has to catch up by 60.
        if (purpose != AfterVotingAction.ResubmitCatForFashionWeek)
        {
            // The key waits for the cross, and that for the gift.
            Play(4);
            PressBack();
            if (paidVotes > 0)
                StepUntil(() => CoinView.Current?._coinCount.Label!.Text == Kit.Grouped(coins + 60), 4);
        }
        AwaitScreen(SceneName.FashionHut);
        Assert.Equal(coins + 60 * paidVotes, Coins);
    }

    [Fact]
    public void The_next_round_begins_as_soon_as_the_stage_is_empty()
    {
        Enter(AfterVotingAction.TakeRewardForVoting);
        Vote("left");
        StepUntil(static () => Podium._catSpots.All(static spot => !spot._catAnchor.Node.ActiveInHierarchy));
        // At most 0.2 seconds may pass between the last pet's leaving and the new round number.
        StepUntil(static () => Podium._roundUi._roundText.text == "2", seconds: 0.2);
    }

    [Theory]
    [InlineData(AfterVotingAction.TakeRewardForVoting, 0, 1)]
    [InlineData(AfterVotingAction.SubmitCatForFashionWeek, 1, 0)]
    public void Leaving_right_after_the_last_vote_costs_nothing(
        AfterVotingAction purpose, int submissions, int paidVotes)
    {
        Enter(purpose);
        int coins = Coins;
        if (purpose == AfterVotingAction.SubmitCatForFashionWeek) PressBack();
        for (int round = 1; round <= 3; round++)
        {
            Vote("left");
            Play(1);
        }
        // Back follows one second after the last vote. The four seconds in the hut leave room for
        // late events, which must not pay or submit a second time.
        PressBack();
        AwaitScreen(SceneName.FashionHut);
        Play(4);
        Assert.Equal((submissions, paidVotes, coins + 60 * paidVotes),
            (contest.Submissions, contest.PaidVotes, Coins));
    }

    [Fact]
    public void From_the_hut_the_way_to_the_stage_leads_through_the_jury_whose_later_votes_are_paid()
    {
        StartGame().SkipToMap();
        Outfitter.Adopt("cat_red");
        Entrant.AwaitWeek();
        // By then enough others have entered.
        Entrant.SkipTo(Entrant.Contest.ActiveFashionWeek!.Start.AddDays(1));
        Entrant.Dress();
        Stage.AwaitSave().importantData.fwInfoGraphicsWasShown = true;
        HutVisit.Enter();

        HutVisit.Lobby.Submit();
        AwaitScreen(SceneName.VotingScreen);
        PressBack();
        Judge();
        StepUntil(static () => Nodes.First<VotingScreenCatSubmitUI>() != null);
        Assert.True(Entrant.Contest.IsParticipatedInActive);
        Play(1);
        PressBack();
        AwaitScreen(SceneName.FashionHut);

        // Both are read before the second visit, since its votes change them: the coins rise by
        // the promised amount, and the next offer is lower.
        var (coins, promised) = (Coins, Entrant.Contest.GetVoteReward()!.Quantity);
        HutVisit.Lobby.ReVote();
        AwaitScreen(SceneName.VotingScreen);
        Judge();
        StepUntil(static () => Nodes.First<VotingRewardUI>() != null);
        Assert.Equal(coins + promised, Coins);
        Assert.True(Entrant.Contest.GetVoteReward()!.Quantity < promised);
        // Two visits of three votes each make 6, and the one entry makes 1.
        Assert.Equal((6, 1), (QuestStage.Named("discerning_eye.3").currentProgress,
            QuestStage.Named("on_the_catwalk.3").currentProgress));
        Assert.Equal(
        [
            "visit_hut start 1", "visit_vote start 1", "vote start 1", "submit_cat start 1",
            "visit_hut start 2", "visit_vote start 2", "vote start 2",
        ], NewTitles().Where(static title => title.StartsWith(Funnel)).Select(static title => title[Funnel.Length..]));

        // Nobody has to wait until the box has opened.
        Play(0.6);
        // The cross is not yet usable after 0.6 seconds, but the back key already is.
        Assert.False(Nodes.First<VotingRewardUI>()!.Part<Button>("Close").Enabled);
        PressBack();
        AwaitScreen(SceneName.FashionHut);

        static void Judge()
        {
            foreach (string place in (string[])["left", "right", "middle"])
            {
                Vote(place);
                Play(1);
            }
        }
    }

    [Fact]
    public void A_look_that_the_game_made_up_is_never_scored()
    {
        // Index 1 is the left spot, so the chosen look gets 0 in place of 2 while the others still
        // lose a point each.
        Enter(AfterVotingAction.TakeRewardForVoting, static looks => looks[1].IsFake = true);
        Vote("left");
        Assert.Equal([-1, 0, -1], contest.Votes.Single().Select(static vote => vote.ScoreDelta));
    }

    [Fact]
    public void While_a_vote_is_on_its_way_there_is_no_second_one_and_after_leaving_no_answer_counts()
    {
        Enter(AfterVotingAction.SubmitCatForFashionWeek);
        PressBack();
        // The answer is held back until Answer is called, so the clicks below fall into the time
        // when the first vote is pending.
        contest.IsSlow = true;
        Vote("right");
        foreach (var spot in Podium._catSpots) spot._voteBtn.Click();
        Assert.Single(contest.Votes);

        PressBack();
        AwaitScreen(SceneName.FashionHut);
        // The answer comes when the player is already in the hut: it must neither submit the look
        // nor change the scene.
        contest.Answer();
        Play(4);
        Assert.Equal(0, contest.Submissions);
        Assert.Equal(SceneName.FashionHut, Core.Get<SceneManager>()!.CurrentScene!.SceneName);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_vote_that_fails_and_a_week_that_has_ended_lead_back_to_the_hut(bool hasEnded)
    {
        Enter(AfterVotingAction.ResubmitCatForFashionWeek);
        // An ended week stops the vote before it is sent, so none is counted and the player leaves
        // by key. A lost connection is met only on sending: one vote is counted and the screen
        // leaves by itself.
        if (hasEnded) contest.ActiveFashionWeek = null;
        else contest.Failure = NetworkErrorType.NoConnection;
        Vote("middle");
        Play(0.5);
        if (hasEnded) PressBack();
        AwaitScreen(SceneName.FashionHut);
        Assert.Equal((hasEnded ? 0 : 1, 0), (contest.Votes.Count, contest.Submissions));
    }

    [Fact]
    public void Looks_of_last_week_get_no_votes_in_the_next()
    {
        Enter(AfterVotingAction.ResubmitCatForFashionWeek);
        // The looks on stage come from the week before, so with another week's id active the vote
        // is not sent.
        contest.ActiveFashionWeek = new FashionWeekDataDto { id = "next" };
        Vote("middle");
        Play(0.5);
        PressBack();
        AwaitScreen(SceneName.FashionHut);
        Assert.Empty(contest.Votes);
    }

    [Fact]
    public void A_contestant_that_cannot_be_shown_leaves_its_spot_empty_and_the_round_goes_on()
    {
        Enter(AfterVotingAction.TakeRewardForVoting, static looks => looks[1].CatGuid = "nobody");
        ExpectError("The pet nobody cannot be shown");
        Vote("middle");
        Assert.Single(contest.Votes);
    }

    [Fact]
    public void The_pointer_tells_when_a_pet_can_be_clicked()
    {
        Enter(AfterVotingAction.TakeRewardForVoting);
        StepUntil(static () => Podium.CanChoose);
        Assert.True(HasHand());
        Vote("right");
        Assert.False(HasHand());

        static bool HasHand()
        {
            // Puts the pointer on the left pet, then steps one frame so that the control below it
            // is found.
            Input.FeedMove(ScreenAreaOf(Podium.Node.Find("Spots/Spot left/Place/Touch")!).Center);
            GameLoop.Step();
            return UIEvents.IsPointerOverControl;
        }
    }

    [Theory]
    [InlineData("hat_wizard")]
    [InlineData("hat_wash_day")]
    [InlineData("hat_do_not_open")]
    public void A_tall_hat_stays_in_sight_below_the_countdown(string hat)
    {
        // Index 0 stands in the middle, the spot that is measured below.
        Enter(AfterVotingAction.TakeRewardForVoting, looks => looks[0] =
            new CatLook("", looks[0].CatGuid, "Momo", [], Outfitter.Make(hat), sweater: null, scarf: null));
        StepUntil(static () => Podium.CanChoose);
        Play(0.5);
        var figure = Podium.Node.Part<UIRect>("Spot middle").Node.GetAllBelow<CatView>().Single().catSpineView!.anim;
        // The chosen pet steps forward and sits up, and stretches when it wins.
        Tap("Spot middle/Place/Touch");
        Play(2);
        AssertInSight();
        Tap("Vote");
        Play(1.3);
        AssertInSight();

        void AssertInSight()
        {
            // The bounds are read anew on each call, since the pose changes them. The top of the
            // figure must lie above its origin and below the lower edge of the countdown.
            var countdown = Podium._theme.TimerUi.Node;
            Assert.InRange(figure.Node.FromLocal(figure.LocalBounds.Max).Y,
                figure.Node.Position.Y, countdown.FromLocal(new(0, countdown.Rect!.Local.Min.Y)).Y);
        }
    }

    /// <summary>
    /// Through change a test can alter the looks by index: 0 stands in the middle, 1 on the left.
    /// </summary>
    void Enter(AfterVotingAction purpose, Action<CatLook[]>? change = null)
    {
        StartGame().SkipToMap();
        contest = StagedContest.Open();
        contest.OpenVoting(purpose, change);
    }

    static void Vote(string place)
    {
        // Without this wait the tap could fall between two rounds, when no pet can be chosen.
        StepUntil(static () => Podium.CanChoose);
        Play(0.5);
        Tap($"Spot {place}/Place/Touch");
        Play(0.5);
        Tap("Vote");
    }
}
