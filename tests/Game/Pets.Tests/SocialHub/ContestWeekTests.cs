/*
 * Runs the contest service directly, without going through the hut's screens, while the local
 * backend answers. The constructor starts a game and skips to the map, and xUnit builds a new
 * instance for each test, so neither game nor recorded answers carry over. A typical test awaits a
 * week, dresses and submits a look, moves the clock to the end and collects. Requests answer
 * through callbacks, which Ask turns into a return value. Tests that need a certain backend answer
 * replace its route first, since the route has to be in place before the request goes out.
 */
using static Purlpaws.Tools.Entrant;

namespace Purlpaws.Tests.SocialHub;

/// <summary>The contest through its service alone, against the local backend.</summary>
public sealed class ContestWeekTests : GameTest
{
    /// <summary>
    /// Base GUID under which the inventory finds the wings that come with a five-star result.
    /// </summary>
    const string Wings = "6645442e-edd5-438d-9e53-00ac15ee098b";

    /// <summary>
    /// Collects what the callbacks report, in order of arrival, so a test can check both which
    /// answers came and that none came twice.
    /// </summary>
    readonly List<string> answers = [];

    readonly Stage stage;

    public ContestWeekTests()
    {
        stage = StartGame();
        stage.SkipToMap();
    }

    static int Coins => Core.Get<Inventory>()!.CoinsItem.quantity;

    [Fact]
    public void A_whole_week_from_the_first_look_to_the_gifts()
    {
        var week = AwaitWeek();
        Assert.True(Ask<bool>(static answer => Contest.CheckEarlyBirdStatus(answer, null, skipErrors: false)));
        Dress();
        Submit();
        Assert.True(Contest.IsParticipatedInActive);
        // The clock may run on between the submission and this check, hence the tolerance of five
        // seconds.
        Assert.Equal(UnbiasedTime.Now.AddMinutes(ProjectParameters.FWResubmitCooldownMinutes),
            Contest.GetResubmitCooldownEndTime(), TimeSpan.FromSeconds(5));

        SkipTo(week.Start.AddDays(2.5));
        Assert.False(Ask<bool>(static answer => Contest.CheckEarlyBirdStatus(answer, null, skipErrors: false)));
        // The reward is read before the count goes up: the first vote sees a count of 0 and earns
        // 100, the fifth earns 20, and the sixth, after five counted votes, earns 0.
        Assert.Equal([100, 80, 60, 40, 20, 0], Enumerable.Range(0, 6).Select(static _ =>
        {
            Vote();
            int reward = Contest.GetVoteReward()!.Quantity;
            Contest.IncVotesCount();
            return reward;
        }));

        AwaitEnd();
        // The route must be replaced before Collect asks for the result. The collection shows four
        // stars for -12, though GetStarsFromScore gives only 3.5 for -7, so one expectation can't
        // be derived from the other.
        Judge(-12);
        int before = Coins;
        var gifts = Collect()!;
        Assert.Equal(4, gifts.StarsCount);
        Assert.Equal(before + CoinsIn(gifts), Coins);
        // A second request still gets an answer, but it is null and leaves the coins as they were.
        Assert.Null(Collect());
        Assert.Equal(before + CoinsIn(gifts), Coins);
    }

    [Fact]
    public void Whoever_knits_what_was_announced_can_enter_every_week_of_half_a_year()
    {
        var themes = new HashSet<string>();
        for (int i = 0; i < 26; i++)
        {
            // A login lasts a month.
            if (i % 4 == 3)
            {
                // Happens at i = 3, 7, 11 and so on up to 23, so no session spans more than four
                // weeks.
                stage.Restart();
                stage.SkipToMap();
            }
            var week = AwaitWeek();
            themes.Add(week.Title.localizationKey);
            Dress();
            Assert.True(Contest.CatLookPassWeekConditions(
                new CatLook(Stage.AwaitSave().characterData, Core.Get<Inventory>()!)), week.Id);
            Submit();
            AwaitEnd();
            Assert.NotNull(Collect());
        }
        // The set drops duplicates, so 26 entries mean that no theme came back within the 26
        // weeks.
        Assert.Equal(26, themes.Count);
    }

    [Fact]
    public void The_hut_opens_at_its_level_and_before_only_for_gifts_that_wait()
    {
        Enter();
        Contest.CompleteActiveFashionWeekAnnouncement();
        Assert.False(SocialHubUIController.IsHutLocked);
        // The player stands exactly at the hut's level, so one level less is enough to lock it.
        Stage.AwaitSave().importantData.currentLevel--;
        Assert.True(SocialHubUIController.IsHutLocked);

        // Uncollected gifts open the hut in spite of the missing level; collecting them takes that
        // reason away, and the lock returns.
        AwaitEnd();
        Assert.False(SocialHubUIController.IsHutLocked);
        Collect();
        Assert.True(SocialHubUIController.IsHutLocked);
    }

    [Fact]
    public void Two_who_collect_at_once_are_paid_once()
    {
        Enter();
        AwaitEnd();
        int before = Coins;
        var collected = new List<WeekRewardsCollection?>();
        // The second one asks before the first has its answer.
        Judge(0, Collect);
        Collect();
        StepUntil(() => collected.Count == 2);
        Assert.Single(collected, static gifts => gifts == null);
        Assert.Equal(before + CoinsIn(collected.OfType<WeekRewardsCollection>().Single()), Coins);

        // Hides the static Collect inside this test. It only sends the request and leaves the
        // answer to the list, so it can also be called from within the backend's route, where
        // waiting for an answer would not do.
        void Collect() => Contest.CollectRewardsForPreviousWeek(collected.Add, null);
    }

    [Fact]
    public void Only_so_many_looks_a_day_may_enter_and_the_day_begins_at_two()
    {
        var week = AwaitWeek();
        Dress();
        for (int day = 1; day <= 2; day++)
        {
            // Five in the morning is three hours after the day of the limit has begun. The value
            // is marked as local so that ToUniversalTime shifts it by the zone's offset.
            var morning = DateTime.SpecifyKind(week.Start.Date.AddDays(day).AddHours(5), DateTimeKind.Local);
            SkipTo(morning.ToUniversalTime());
            for (int look = 1; look <= ProjectParameters.FWMaxDailySubmitCount; look++)
            {
                Assert.True(Contest.GetResubmitCooldownEndTime() <= UnbiasedTime.Now, $"look {look} of day {day}");
                Submit();
                // One minute more than the cooldown, so that after the last look only the daily
                // limit can still hold the player back.
                MoveClock(TimeSpan.FromMinutes(ProjectParameters.FWResubmitCooldownMinutes + 1));
                Play(0.1);
            }
            // The limit ends at two o'clock on the next date. This holds only while all looks of
            // the day fit in before midnight, because Now.Date would otherwise be a day further.
            Assert.Equal(UnbiasedTime.Now.Date.AddDays(1).AddHours(2), Contest.GetResubmitCooldownEndTime());
        }
    }

    [Fact]
    public void The_winners_wings_go_when_the_next_week_begins()
    {
        Enter();
        AwaitEnd();
        Judge(10);
        Assert.Equal(5, Collect()!.StarsCount);
        var inventory = Core.Get<Inventory>()!;
        // The wings are worn on purpose: the new week has to take them even from a dressed cat.
        Core.Get<Character>()!.DressItem(inventory.GetInventoryItemByBaseGUID(Wings)!);
        Play(1);
        Assert.True(Core.Get<Character>()!.IsItemDressedByItemGUID(Wings));
        SkipTo(Contest.NextFashionWeek!.Start.AddMinutes(1));
        Assert.Null(inventory.GetInventoryItemByBaseGUID(Wings));
        Assert.False(Contest.CanCollectRewardsForPreviousWeek);
    }

    [Fact]
    public void Every_change_of_the_weeks_is_told_once()
    {
        int changes = 0;
        Announce();
        // Lets the changes of the game's start pass before the handler is added, so that only the
        // beginning and the end of the week count.
        Play(0.1);
        Contest.ActiveFashionWeekUpdated += () => changes++;
        AwaitWeek();
        AwaitEnd();
        // Time for a surplus event to show up; without it a late third call would go unnoticed.
        Play(1);
        Assert.Equal(2, changes);
    }

    [Fact]
    public void A_round_shows_nine_looks_whatever_the_backend_sends()
    {
        var week = AwaitWeek();
        Dress();
        Submit();
        string mine = Contest.GetParticipatedLook()!;
        string[] sound = Array.ConvertAll(Ask<CatLook[]>(static answer => Contest.GetContestants(answer, null)),
            static look => look.ToString()!);

        // The twin is a contestant's look under another cat name. It stands before its model in
        // the reply, which makes the model the duplicate.
        var namesake = CatLook.ParseFrom(sound[0]);
        namesake.CatName = "Twin";
        namesake.FillDto();
        string twin = namesake.ToStringIgnoringFake(), naked = new CatLook(isFake: false).ToStringIgnoringFake();
        ExpectError("A look cannot be read", "is invalid");
        // Nine entries: the player's own look, an unreadable one, an empty one, the twin and five
        // sound ones, the first of which is the twin's model.
        LocalBackend.Map("POST", "vote/{week}/contestants", _ =>
            BackendCall.Json((string[])[mine, "no look", naked, twin, .. sound[..5]]));
        var looks = Ask<CatLook[]>(static answer => Contest.GetContestants(answer, null));
        Assert.Equal([mine, "no look", "", twin, .. sound[..5]], looks.Select(static look => look.ToString()));
        // Bad entries keep their place and are marked as fake. Index 3, the twin, counts as real
        // because it comes first; index 4, the same look again, does not.
        Assert.Equal([0, 1, 2, 4], looks.Index().Where(static it => it.Item.IsFake).Select(static it => it.Index));
        Assert.All(looks, look => Assert.True(Contest.CatLookPassWeekConditions(look)));

        // Eight looks are one too few for a round, so the request ends in the error callback
        // instead of being filled up.
        LocalBackend.Map("POST", "vote/{week}/contestants", _ => BackendCall.Json(sound[..8]));
        Contest.GetContestants(null, error => answers.Add($"{error}"));
        StepUntil(() => answers.Count > 0, 5);
        Assert.Equal(["Server"], answers);
    }

    [Fact]
    public void Requests_that_fail_together_share_one_popup_and_each_gets_one_answer()
    {
        ExpectError("RequestError");
        AwaitWeek();
        LocalBackend.MapPublic("GET", "vote/{week}/count", static _ => Answer.Text(503, ""));
        Count("a");
        Count("b");
        // With skipErrors the failure reaches the callback at once and takes no part in the popup,
        // which is why "silent" arrives while the other two still wait.
        Contest.CheckEarlyBirdStatus(null, () => answers.Add("silent"), skipErrors: true);
        StepUntil(static () => Nodes.First<NetworkErrorPopup>() != null, 5);
        Play(1);
        Assert.Equal(["silent"], answers);

        // The route still fails, so the retry of both requests brings up one new popup. Only
        // cancelling passes the failure on, once to each request.
        Tap(Assert.Single(Nodes.All<NetworkErrorPopup>()).retryButton);
        Play(2);
        Tap(Assert.Single(Nodes.All<NetworkErrorPopup>()).cancelButton);
        Play(2);
        Assert.Equal(["silent", "a failed", "b failed"], answers);

        Count("c");
        Play(2);
        // Puts the working routes back while the popup is open, so the retry succeeds and the
        // waiting request gets its count.
        ContestRoutes.Map();
        Tap(Assert.Single(Nodes.All<NetworkErrorPopup>()).retryButton);
        Play(2);
        Assert.Equal("c 45", answers[^1]);

        void Count(string name) => Contest.GetParticipantsCount(
            count => answers.Add($"{name} {count}"), () => answers.Add($"{name} failed"));
    }

    [Fact]
    public void The_leaders_come_by_tens_from_the_best_down()
    {
        var week = AwaitWeek();
        SkipTo(week.Start.AddDays(3));
        var first = Leaders(0, null);
        Assert.Equal(10, first.Count);
        Assert.All(first, static leader => Assert.Equal((0, 5f), (leader.TenOffset, leader.Stars)));
        string best = first[0].Look.ToString()!;
        // The filter keeps what it returns true for and works on the fetched ten: without the best
        // look nine remain, and no eleventh moves up.
        Assert.Equal(9, Leaders(0, look => look != best).Count);
        Assert.DoesNotContain(best, Leaders(1, null).Select(static leader => leader.Look.ToString()));

        ExpectError("A look cannot be read");
        // Each entry pairs a look with its score as text. The unreadable look is dropped, whereas
        // the unreadable score "x" counts like 0 and gives four stars.
        LocalBackend.Map("GET", "vote/{week}/range",
            _ => Answer.Text(200, $$"""{ "0": ["no look", "9"], "1": ["{{best}}", "x"] }"""));
        var readable = Assert.Single(Leaders(0, null));
        Assert.Equal((best, 4), (readable.Look.ToString(), readable.Stars));

        static List<(CatLook Look, int TenOffset, float Stars)> Leaders(int page, Predicate<string>? filter) =>
            Ask<List<(CatLook Look, int TenOffset, float Stars)>?>(answer =>
                Contest.GetLeaders(answer, filter, page, null))!;
    }

    [Fact]
    public void In_a_development_build_cheats_bring_entrants_and_set_the_players_stars()
    {
        // The constructor has already started a game. It is reset so that the environment can be
        // switched before the next start, and the cheats are there.
        ResetGame();
        PurlpawsEnvironment.origEnvType = EnvType.Dev1;
        GameStart.Run(new GameOptions { DataFolder = Folders.Data, Level = "1" });
        AwaitTurn();
        Outfitter.Adopt("cat_red");
        AwaitWeek();
        Dress();
        Submit();
        foreach (string cheat in (string[])["Set 5 stars", "Upload 10 random cats"])
        {
            DebugPanel.GetDelegate(cheat, "Social")!.Click();
            Play(8);
        }
        string mine = Contest.GetParticipatedLook()!;
        var best = Ask<List<(CatLook Look, int TenOffset, float Stars)>?>(static answer =>
            Contest.GetLeaders(answer, null, 0, null))![0];
        Assert.Equal((mine, 5), (best.Look.ToString(), best.Stars));
    }

    /// <summary>
    /// Small scores of either sign stay at 4, a score of 7 moves the result by half a star, and
    /// large ones stop at 5 and 3.
    /// </summary>
    [Theory]
    [InlineData(0, 4)]
    [InlineData(-4, 4)]
    [InlineData(7, 4.5)]
    [InlineData(-7, 3.5)]
    [InlineData(100, 5)]
    [InlineData(-100, 3)]
    public void Stars_follow_the_score(float score, float stars) =>
        Assert.Equal(stars, FashionWeekController.GetStarsFromScore(score));

    static void Enter()
    {
        AwaitWeek();
        Dress();
        Submit();
    }

    /// <summary>Decides how the player's look has done.</summary>
    static void Judge(int score, Action? meanwhile = null) => LocalBackend.Map("GET", "vote/{week}/get/{look}", call =>
    {
        // Runs before the reply is built, so the request that called this route is still without
        // its answer.
        meanwhile?.Invoke();
        return BackendCall.Json(new CatLookStats { CatLook = call["look"], Score = score });
    });

    /// <summary>
    /// Single throws unless the gifts hold exactly one entry of coins.
    /// </summary>
    static int CoinsIn(WeekRewardsCollection gifts) =>
        gifts.Rewards.Single(static gift => gift.ItemId == GuidHelper.CoinsGUID).Quantity;

    static WeekRewardsCollection? Collect() =>
        Ask<WeekRewardsCollection?>(static answer => Contest.CollectRewardsForPreviousWeek(answer, null));
}
