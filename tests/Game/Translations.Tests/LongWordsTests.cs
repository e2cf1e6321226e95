/*
 * Shows screens in German to find words that don't fit: each sample in a narrow window, and a
 * contest banner on the map, whose title is measured against the sign above it.
 */
namespace Purlpaws.Tests;

public class LongWordsTests : SampleTest
{
    /// <summary>German has the longest words, and a narrow window the least room for them.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void A_sample_opens_in_German_without_a_fault(string name) =>
        AssertNone(Find(name).Show(WindowShape.Narrow, "German"));

    [Fact]
    public void The_longest_theme_of_a_contest_is_not_covered_by_the_sign_above_it()
    {
        using var stage = new Stage(language: "German");
        stage.SkipToMap();

        var banner = Nodes.First<Canvas>()!.Node.AddContestTheme("Contest");
        banner.ThemeName.text = Core.Get<LocalizationAssistant>()!["contest/grandmothers_attic/title"];
        Play(0.1);

        var (words, sign) = (banner.ThemeName.Node.Rect!, banner.Node.GetBelow<EventSignUI>()!.Node.Rect!);
        // Uses the top of the laid-out lines, not of the label's box, which may be higher than its
        // text.
        float top = words.AnchoredPosition.Y + banner.ThemeName.Label!.LinesArea.Top;
        Assert.InRange(top, 0, sign.AnchoredPosition.Y + sign.Local.Bottom);
    }
}
