/*
 * Checks which fashion week counts as current, previous or next, which weeks are shown at all and
 * which prizes a number of stars wins. Most tests give FashionWeekDataProvider a document made by
 * Document from a short text. The clock is set to second 400 before each test, so the times in the
 * texts are to be read against 400.
 */
namespace Purlpaws.Tests.Profile;

public sealed class FashionWeekTests : GameTest
{
    readonly FashionWeekDataProvider provider = new();

    public FashionWeekTests() => UnbiasedTime.SyncWithServerTime(DateTime.UnixEpoch.AddSeconds(400));

    /// <summary>
    /// Start and end both belong to a week, so "a 300-400" still runs at 400. Among several running
    /// or coming weeks the one that ends first is taken: in the fourth case b (until 800) goes
    /// before a (until 900), although a starts earlier. The previous week is the one that ended
    /// last. With equal ends the first in the list wins.
    /// </summary>
    [Theory]
    [InlineData("a 100-399, b 400-500, c 300-600, d 401-900", "b", "a", "d")]
    [InlineData("a 300-400, b 400-400", "a", null, null)]
    [InlineData("a 10-100, b 50-300, c 60-300", null, "b", null)]
    [InlineData("a 500-900, b 600-800, c 700-800", null, null, "b")]
    [InlineData("", null, null, null)]
    public void The_contest_knows_the_week_before_and_after(string weeks, string? current, string? previous,
        string? next)
    {
        provider.Setup(Document(weeks));

        Assert.Equal((current, previous, next),
            (provider.CurrentFashionWeek?.Id, provider.PreviousFashionWeek?.Id, provider.NextFashionWeek?.Id));
    }

    [Fact]
    public void Development_can_end_a_week_or_hide_all()
    {
        int updates = 0;
        provider.DataUpdated += () => updates++;
        provider.Setup(Document("a 300-500"));

        provider.ReturnStartTimeAsEndTime = true;
        // With its start taken as its end, the week from 300 to 500 was over at 300 and is now the
        // previous one.
        Assert.Equal((null, "a"), (provider.CurrentFashionWeek?.Id, provider.PreviousFashionWeek?.Id));
        provider.DisableFwData = true;
        Assert.Null(provider.AllWeeks);
        Assert.Null(provider.PreviousFashionWeek);
        // One update for Setup and one for each switch.
        Assert.Equal(3, updates);
    }

    [Fact]
    public void A_testers_switch_holds_until_it_is_pressed_again()
    {
        PurlpawsEnvironment.origEnvType = EnvType.Dev1;
        new Node("Debug").Add<DebugPanel>();
        var config = new Node("Config").Add<GlobalConfigHolder>();
        Assert.NotNull(config.FashionWeek.AllWeeks);

        var button = DebugPanel.GetDelegate("Disable FW data", "Social")!;
        button.Click();
        // The second click takes the first one back, so the third hides the weeks again and the
        // title offers to restore them.
        button.Click();
        Assert.NotNull(config.FashionWeek.AllWeeks);
        button.Click();
        Assert.Null(config.FashionWeek.AllWeeks);
        Assert.Equal("Restore FW data", button.Title);

        config.Node.DestroyNow();
        // A new holder starts with the weeks hidden, so the switch must be kept outside the
        // holder.
        Assert.Null(new Node("Config").Add<GlobalConfigHolder>().FashionWeek.AllWeeks);
    }

    [Fact]
    public void Weeks_for_later_versions_are_not_shown()
    {
        var document = Document("a 300-500, b 300-500");
        // The game's version in the tests lies between the two: 1.1 is too new for it, 1.0.9
        // isn't.
        document.fashionWeeks!.fashionWeeks![0].minClientVersion = "1.1";
        document.fashionWeeks!.fashionWeeks![1].minClientVersion = "1.0.9";
        provider.Setup(document);

        Assert.Equal("b", Assert.Single(provider.AllWeeks!).Id);
        Assert.True(provider.ContainsUnsupportedByVersionWeeks);
    }

    [Theory]
    [InlineData(0, null)]
    [InlineData(4, 3)]
    [InlineData(5, 5)]
    public void Stars_win_the_best_prizes_they_reach(int stars, int? rating)
    {
        var week = new FashionWeekDataDto
        {
            rewardConditions = [new() { targetRating = 1 }, new() { targetRating = 5 }, new() { targetRating = 3 }],
        };
        Assert.Equal(rating, week.GetRewards(stars)?.TargetRating);
    }

    /// <summary>Weeks as "id start-end", in seconds.</summary>
    static GlobalConfigDto Document(string weeks) => new()
    {
        fashionWeeks = new FashionWeekDto
        {
            fashionWeeks = weeks.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(static week =>
            {
                // "a 100-399" becomes "a", "100" and "399", so an id can contain neither a space
                // nor a hyphen.
                string[] parts = week.Split(' ', '-');
                return new FashionWeekDataDto
                {
                    id = parts[0], startTime = long.Parse(parts[1]), endTime = long.Parse(parts[2]),
                };
            }).ToArray(),
        },
    };
}
