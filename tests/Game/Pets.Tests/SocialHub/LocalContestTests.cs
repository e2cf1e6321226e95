/*
 * Runs a LocalContest from its opening to after its end and checks who may vote, whose look is
 * entered and how the ranking grows. xUnit builds the class anew per test, so the votes and
 * entries of one test do not reach another. Time is passed in by hand, between start and end 66
 * hours later, so nothing here waits for a clock.
 */
namespace Purlpaws.Tests.SocialHub;

/// <summary>The contest as the local backend runs it.</summary>
public sealed class LocalContestTests : GameTest
{
    static readonly DateTime start = new(2026, 3, 5, 12, 0, 0, DateTimeKind.Utc), end = start.AddHours(66);

    readonly LocalContest contest = LocalContest.Open("market_morning_2026-03-05", start);

    [Fact]
    public void Only_votes_on_looks_that_were_shown_count_and_each_only_once()
    {
        string[] shown = contest.Show("me", 9, start);
        string other = contest.Entries.Select(static entry => entry.Look).Except(shown).First();
        int before = ScoreOf(shown[0]);

        // One bad line spoils the ballot: other was not shown to this voter, so the 2 for a look
        // that was shown is lost too. A score of 3 is refused, and "you" has been shown nothing
        // yet.
        Assert.False(contest.Vote("me", new() { [shown[0]] = 2, [other] = -1 }));
        Assert.False(contest.Vote("me", new() { [shown[0]] = 3 }));
        Assert.False(contest.Vote("you", new() { [shown[0]] = 2 }));
        Assert.Equal(before, ScoreOf(shown[0]));
        // The repeated ballot is accepted as well, but the score rises by 2 in all, not by 4.
        for (int i = 0; i < 2; i++) Assert.True(contest.Vote("me", new() { [shown[0]] = 2, [shown[1]] = -1 }));
        Assert.Equal(before + 2, ScoreOf(shown[0]));

        int ScoreOf(string look) => contest.Ranking(start).Single(row => row.Entry.Look == look).Score;
    }

    [Fact]
    public void Nobody_votes_for_their_own_look_and_a_new_one_takes_its_place()
    {
        string[] looks = [.. LocalContest.Open("tea_at_four", start).Entries.Take(2).Select(static entry =>
        {
            var look = CatLook.ParseFrom(entry.Look);
            look.UserId = "mine";
            look.FillDto();
            return look.ToStringIgnoringFake();
        })];
        // The second entry replaces the first; Single would throw if both stayed.
        foreach (string look in looks) contest.Enter("me", look, start);
        Assert.Equal(looks[1], contest.Entries.Single(static entry => entry.Player == "me").Look);
        Assert.DoesNotContain(looks[1], contest.Show("me", 200, end));
        Assert.Contains(looks[1], contest.Show("you", 200, end));
        Assert.Throws<FormatException>(() => contest.Enter("me", "<b>no look</b>", start));
    }

    [Fact]
    public void Entrants_join_by_and_by_and_the_better_dressed_end_up_in_front()
    {
        // The parts fall at 0, 16.5 and 33 hours: 45 entrants at the start, all of them by
        // half-time.
        int[] counts = [.. new[] { 0, 0.25, 0.5 }
            .Select(part => contest.Ranking(start + (end - start) * part).Length)];
        Assert.Equal((45, contest.Entries.Count), (counts[0], counts[2]));
        Assert.InRange(counts[1], 60, 90);
        var final = contest.Ranking(end);
        Assert.Equal(final, contest.Ranking(end.AddDays(2)));
        float[] appeal = [.. final.Select(static row => row.Entry.Appeal)];
        Assert.True(appeal[..20].Average() > appeal[^20..].Average() + 0.2f);
        Assert.InRange(final[0].Score, 20, 60);
        Assert.InRange(final[^1].Score, -40, -5);
        // A leader that nobody expected may share its name with another one.
        Assert.InRange(
            final[..10].Select(static row => CatLook.ParseFrom(row.Entry.Look).CatName).Distinct().Count(), 9, 10);
    }
}
