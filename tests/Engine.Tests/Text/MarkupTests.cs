/*
 * Checks the text side of the engine: how Markup splits tagged source into shown text and styled
 * spans, where LineBreaks lets a line end, and how ThaiSigns swaps private-use codes. Each test
 * builds its own input and shares nothing.
 */
namespace Purlpaws.Tests;

public class MarkupTests
{
    [Theory]
    [InlineData("<color=red>Red</color> and <#00FF00>green</color>", "Red and green")]
    [InlineData("<size=+20>05</size>\nmin", "05\nmin")]
    [InlineData("1<alpha=#00>:<alpha=#FF>2", "1:2")]
    [InlineData("stray</color> end", "stray end")]
    [InlineData("is <null> or <b> or <>", "is <null> or <b> or <>")]
    [InlineData("<size=abc>a<size=-900>b", "<size=abc>a<size=-900>b")]
    [InlineData("<color=plaid>a<#12345>b<alpha=#XY>", "<color=plaid>a<#12345>b<alpha=#XY>")]
    [InlineData("1 < 2, I <3 <#FF0000>you", "1 < 2, I <3 you")]
    [InlineData("open <color=red", "open <color=red")]
    public void Tags_vanish_and_what_is_none_stays(string source, string shown)
    {
        var markup = new Markup();
        markup.Read(source, 40);
        Assert.Equal(shown, markup.Text);
    }

    [Fact]
    public void A_closing_tag_takes_back_only_its_own_kind()
    {
        var markup = new Markup();
        // The base size is 40, so +20 gives 60 / 40 = 1.5. The first closing tag drops blue and
        // uncovers red while the size stays; the last one clears red but leaves alpha at 0.
        markup.Read("a<#FF0000>b<size=+20><#0000FF80>c</color>d</size>e<alpha=#00>f</color>g", 40);
        var red = Color.Parse("FF0000");
        Assert.Equal(
            [
                new TextSpan(0, 1, null, 1, null),
                new TextSpan(1, 1, red, 1, null),
                new TextSpan(2, 1.5f, Color.Parse("0000FF80"), 1, null),
                new TextSpan(3, 1.5f, red, 1, null),
                new TextSpan(4, 1, red, 1, null),
                new TextSpan(5, 1, red, 0, null),
                new TextSpan(6, 1, null, 0, null),
            ],
            markup.Spans);
    }

    [Theory]
    [InlineData("同|じ|色|の|糸。|ネコ|が|「靴|下」|を|編|ん|で|く|れ|ちゃっ|た！")]
    [InlineData("well-|known |10-20 |% |(two |words)")]
    [InlineData("ขอบคุณ|และเก็บ|เหรียญ|ในประเทศ")]
    [InlineData("เก็บ\u200b|เหรียญใหม่")]
    [InlineData("같은 |색 |양말")]
    public void Lines_may_end_only_where_readers_expect_it(string marked)
    {
        string text = marked.Replace("|", "");
        string found = "";
        // Puts a bar back wherever a break is allowed. Index 0 is asked too, so a break before the
        // first character would fail the test.
        for (int i = 0; i < text.Length; i++) found += (LineBreaks.IsAllowedBefore(text, i) ? "|" : "") + text[i];
        Assert.Equal(marked, found);
    }

    /// <summary>
    /// The swap is one for one, and two codes may share a result: F713 and F705 both become 0E48.
    /// </summary>
    [Fact]
    public void Thai_marks_that_were_moved_by_hand_become_ordinary_ones() =>
        Assert.Equal("\u0e1b\u0e4d\u0e48\u0e32 \u0e1b\u0e48 \u0e10\u0e38 \u0e0e\u0e3a",
            ThaiSigns.Ordinary("\u0e1b\uf711\uf713\u0e32 \u0e1b\uf705 \uf700\u0e38 \u0e0e\uf71a"));
}
