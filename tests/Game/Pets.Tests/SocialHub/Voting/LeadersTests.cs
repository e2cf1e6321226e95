/*
 * Walks through the screen of leaders with a StagedContest whose pages of looks the tests supply.
 * Enter stages count and pages before it loads the scene, so that they are in place when the
 * screen asks; Leaf then moves by a button and Shown reads the name of the pet on stage. Looks are
 * told apart by the names that Named gives them, and Enter can also fill the save with looks that
 * the player has replaced.
 */
namespace Purlpaws.Tests.Voting;

/// <summary>Leafing through the leaders of the contest.</summary>
public class LeadersTests : GameTest
{
    StagedContest contest = null!;

    static FashionLeadersUI Hall => Nodes.First<FashionLeadersUI>()!;
    static string Shown => Hall._catNameText.text;

    [Fact]
    public void Every_look_comes_once_and_after_the_last_one_there_is_no_way_on()
    {
        // Pages hold ten looks, so 23 make pages 0, 1 and 2 with 10, 10 and 3.
        Enter(count: 23, static page => Enumerable.Range(10 * page, page == 2 ? 3 : 10).Select(Named));
        var seen = new List<string> { Shown };
        while (Hall._nextButton.Node.Active)
        {
            Leaf("Next");
            seen.Add(Shown);
        }
        // Both sides are sorted, so the order of the looks is free, but a repeated or missing one
        // fails the test.
        Assert.Equal(Enumerable.Range(0, 23).Select(static i => $"Pet{i}").Order(), seen.Order());
        Assert.Equal([0, 1, 2], contest.AskedPages.Order());

        // Beyond the last one a swipe changes nothing.
        Swipe(new Vector2(1000, 1500), new Vector2(500, 1500));
        Play(2);
        Assert.Equal((seen[^1], true), (Shown, Hall._catShadow!.IsVisible()));

        Swipe(new Vector2(500, 1500), new Vector2(1000, 1500));
        Play(2);
        Assert.Equal((seen[^2], true), (Shown, Hall._nextButton.Node.Active));
    }

    [Fact]
    public void Looks_that_the_player_has_replaced_are_passed_over_also_if_a_page_has_nothing_else()
    {
        // Page 1 holds nothing but the two replaced looks, so ten of the twelve remain, and Pet3
        // stays as the current one.
        Enter(count: 12, static page => page == 0 ? Enumerable.Range(0, 10).Select(Named) : [Named(10), Named(11)],
            replaced: [10, 11], current: 3);
        var seen = new HashSet<string> { Shown };
        while (Hall._nextButton.Node.Active)
        {
            Leaf("Next");
            seen.Add(Shown);
        }
        Assert.Equal(10, seen.Count);
        Assert.Contains("Pet3", seen);
        // The stage is not left empty.
        Assert.NotNull(Hall._catHolder.GetBelow<CatView>());
        Leaf("Previous");
    }

    [Fact]
    public void An_empty_answer_is_asked_for_again_and_a_pet_that_cannot_be_shown_does_not_hold_the_player()
    {
        // The first request gets an empty page, the second a pet that cannot be shown beside Pet1.
        // No name is on display at first, so Enter must not wait for one.
        int asked = 0;
        Enter(count: 2, _ => asked++ == 0 ? [] : [new CatLook("", "nobody", "Ghost", [], null, null, null), Named(1)],
            isThere: false);
        ExpectError("The pet nobody cannot be shown", "A leader cannot be shown");
        Play(4);
        Assert.Equal(1, asked);
        StepUntil(() => asked == 2, 3);
        Play(1);
        Leaf(Hall._nextButton.Node.Active ? "Next" : "Previous");
        PressBack();
        AwaitScreen(SceneName.FashionHut);
    }

    [Fact]
    public void The_stars_show_the_rating()
    {
        Enter(count: 1, static _ => [Named(0)]);
        Hall.UpdateStars(3.5f);
        Assert.Equal([1, 1, 1, 0.5f, 0], Hall._stars.Select(static star => star.Fill));
    }

    [Fact]
    public void Who_wants_to_see_only_dogs_still_finds_the_own_cat_among_the_leaders()
    {
        StartGame().SkipToMap();
        AccessibilitySamples.Settings.ViewModel.SetCatsVisible(false);
        string me = Stage.AwaitSave().commonData.tovariUserId = new string('a', 24);
        var mine = new CatLook(me, GuidHelper.TABBY_CAT_GUID, "Mine", [], null, null, null);
        bool IsShownAsDog(CatLook look) =>
            GuidHelper.IsDog(new LeaderLook(CatLook.ParseFrom($"{look}"), stars: 5).Look.CatGuid);
        // With cats hidden, a tabby of someone else turns into a dog; the own one is known by the
        // user id set in the save and stays a cat.
        Assert.Equal((false, true), (IsShownAsDog(mine), IsShownAsDog(Named(1))));
    }

    void Enter(int count, Func<int, IEnumerable<CatLook>> pages, int[]? replaced = null, int current = 0,
        bool isThere = true)
    {
        StartGame().SkipToMap();
        contest = StagedContest.Open();
        (contest.Count, contest.Leaders) = (() => count, pages);
        // The week moves from active to previous, and the participation is filled in order: with
        // replaced 10 and 11 and current 3, look 10 gives way to 11 and that to 3. The last one
        // set up stays current.
        if (replaced != null)
        {
            (contest.PreviousFashionWeek, contest.ActiveFashionWeek) = (contest.ActiveFashionWeek, null);
            string week = contest.PreviousFashionWeek!.Id;
            var mine = new FashionWeekParticipation(week, $"{Named(replaced[0])}", false);
            foreach (int look in replaced.Skip(1).Append(current)) mine.SetupCurrentLook(week, $"{Named(look)}");
            Stage.AwaitSave().importantData.fashionWeekParticipation = mine;
        }
        Core.Get<SceneManager>()!.LoadScene(SceneName.FashionLeaders);
        AwaitScreen(SceneName.FashionLeaders);
        if (isThere) StepUntil(static () => Hall._nextButton.Enabled && Hall._catNameText.Node.Active);
    }

    /// <summary>Goes to another leader by a button, and waits until the pet has arrived.</summary>
    static void Leaf(string way)
    {
        Tap(way);
        // Enabled tells that the change is over, Node.Active whether a further look exists, so the
        // wait also ends at the last look.
        StepUntil(static () => Hall._nextButton.Enabled, 5);
        Play(0.2);
    }

    static CatLook Named(int number) =>
        new("", GuidHelper.TABBY_CAT_GUID, $"Pet{number}", [], null, null, null);
}
