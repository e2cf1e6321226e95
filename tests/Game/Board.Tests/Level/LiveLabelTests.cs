/*
 * Checks how LiveLabel turns words such as CurrentMoves and TargetScore into numbers, both in a
 * label on a node and through the static Read. A test sets up a level with Start, changes the
 * session or an offset, lets time run with Play and then compares the text. Show builds the label
 * for the tests that use several words and hands back the TextProxy that shows the result. The
 * last test leaves Start out, as it asks what the words give without a level.
 */
using Purlpaws.Tests.Match3;

namespace Purlpaws.Tests.Screens;

public class LiveLabelTests : BoardTest
{
    /// <summary>
    /// The position of a word becomes the key of its mask, so {0} in the text stands for the first
    /// word and {1} for the second.
    /// </summary>
    static (LiveLabel, TextProxy) Show(string text, params string[] words)
    {
        var proxy = new Node("Label").Add(new Label("", Theme.Text)).Node.Add(new TextProxy());
        return (proxy.Node.Add(new LiveLabel
        {
            text = text,
            masks = [.. words.Select(static (word, i) => new LiveLabel.Mask { key = $"{i}", value = word })],
            update = true,
        }), proxy);
    }

    [Fact]
    public void Pillows_that_are_gone_stay_gone_while_nobody_plays()
    {
        Start("r~1 g~1 b\ng r r\ngoal pillows | moves 20 | colours yellow purple pink lemon");
        Session.EventCounter();
        Board.JellyCrush(new(0, 1));
        Play(1);
        // Two cells are marked ~1 and one of them is crushed, so one is left. Losing the level
        // must not bring the count back to 2.
        Session.GameLose();
        Assert.Equal("1", LiveLabel.Read("JellyCountToGo"));
    }

    [Fact]
    public void A_label_that_is_not_independent_changes_unheard()
    {
        Start("r g b\ng r r\ngoal score 900 | moves 20 | colours yellow purple pink lemon");
        var text = new Node("Label").Add(new Label("", Theme.Text));
        var label = text.Node.Add(new LiveLabel
        {
            text = "{n}", masks = [new LiveLabel.Mask { key = "n", value = "CurrentMoves" }], _independent = false,
        });
        label.onUpdate += static _ => Assert.Fail("It has told");
        Session.movesCount = 7;
        label.UpdateLabel();
        // The wait is short so that a change of scale begun by the update would still be visible.
        Play(0.1);
        Assert.Equal(("7", Vector2.One), (text.Text, text.Node.LocalScale));
        Assert.Empty(Log);
    }

    [Fact]
    public void A_label_follows_its_words()
    {
        Start("r g b\ng r r\ngoal score 900 | moves 20 | colours yellow purple pink lemon");
        // The offset is added to the moves: 20 - 3 gives the 17 in the text.
        LiveLabel.CurrentMovesOffset = -3;
        var (label, proxy) = Show("{0} of {1}", "CurrentMoves", "TargetScore");
        int changes = 0;
        label.onUpdate += _ => changes++;
        Assert.Equal("17 of 900", proxy.text);

        // A second in which no number changes must raise no event; the later change of the offset
        // raises exactly one.
        Play(1);
        Assert.Equal(0, changes);
        LiveLabel.CurrentMovesOffset = 0;
        Play(0.3);
        Assert.Equal(("20 of 900", 1), (proxy.text, changes));

        // A blocked label keeps its old text even when the moves change and a refresh is asked
        // for.
        label.block = true;
        Session.movesCount = 5;
        ItemCounter.RefreshAll();
        Play(1);
        Assert.Equal("20 of 900", proxy.text);
    }

    [Fact]
    public void A_number_that_stands_still_follows_the_language()
    {
        var texts = new Node("Texts").Add(new LocalizationAssistant());
        Start("r g b\ng r r\ngoal score 90000 | moves 20 | colours yellow purple pink lemon");
        Assert.Equal("90,000", LiveLabel.Read("TargetScore"));
        // The score stays at 90000, so a text remembered for the number alone would keep the
        // comma.
        texts.LearnLanguage("German");
        Assert.Equal("90.000", LiveLabel.Read("TargetScore"));
    }

    [Fact]
    public void Numbers_that_stand_still_cost_no_memory()
    {
        Start("r g b\ng r r\ngoal red 20 | moves 20 | colours yellow purple pink lemon");
        string[] words = ["CurrentMoves", "YarnCountRedToGo", "FoodCountToGo", "PearlsCountToGo"];
        // The first round may allocate while texts are made; the second reads the same numbers and
        // must allocate nothing.
        foreach (string word in words) LiveLabel.Read(word);

        long before = GC.GetAllocatedBytesForCurrentThread();
        foreach (string word in words) LiveLabel.Read(word);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void Outside_levels_there_is_nothing_to_count()
    {
        GameStart.RegisterPieces();
        var (_, proxy) = Show("{0}/{1}/{2}", "TargetScore", "YarnCountRedTotal", "ScoreToGo");
        Assert.Equal("0/0/0", proxy.text);
    }
}
