/*
 * Compares row and column bombs with the button, alone and in mixes, and checks the helpers that
 * whirl two chips and outline an area. The settings end in "fall nowhere", so a struck cell stays
 * empty and can be read after the blast. The mix tests tell the effects apart by the sounds asked
 * for, by the frames that pass and by the nodes that exist at the moment of the crush.
 */
using Sorrel.M3Helpers;

namespace Purlpaws.Tests.Match3.Chips;

/// <summary>Where rows and columns differ from the button.</summary>
public class LineBombTests : BoardTest
{
    const string Settings = "goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere\n";

    readonly List<string> sounds = new();

    [Theory]
    [InlineData("button-b", false)]
    [InlineData("row-b", true)]
    public void A_row_passes_over_a_chip_that_cannot_be_destroyed(string bomb, bool keepsPillow)
    {
        Start($"{Settings}{bomb} g~1 y\nr y r");
        ChipAt(1, 1).destroyable = false;
        Session.EventCounter();
        ChipAt(0, 1).DestroyChip();
        Play(2);
        // The chip at (2, 1) goes in both cases, so neither bomb is stopped by the one that cannot
        // be destroyed. Only the button takes the pillow under it.
        Assert.Equal((keepsPillow, false), (SlotAt(1, 1).jelly != null, SlotAt(2, 1).hasChip));
        Assert.Empty(Nodes.All<CrossBumpColorizer>());
    }

    [Theory]
    [InlineData("button-b", "flower-r", true, true, true)]
    [InlineData("button-b", "button-r", true, true, false)]
    [InlineData("row-b", "flower-r", false, true, true)]
    [InlineData("column-b", "button-r", false, true, false)]
    [InlineData("row-b", "column-r", false, false, false)]
    public void Only_a_button_whirls_and_lines_strike_after_a_pause(
        string a, string b, bool whirls, bool hasBump, bool hasPetals)
    {
        Start($"{Settings}r g y r\ng {a} {b} y\ny r g r");
        AudioAssistant.Asked += sounds.Add;
        Chip.Swap(ChipAt(1, 1), Side.Right, swipeSpeed: 1);
        StepUntil(static () => Board.currentState == FieldAssistant.State.Mix, seconds: 1);
        // Counted from the frame in which the mix begins; without a whirl the crush follows about
        // 42 frames later.
        int start = Time.Frame;
        StepUntil(() => sounds.Contains("CrossBombCrush"), seconds: 2);

        Assert.Equal(whirls, sounds.Contains("mix_woosh"));
        if (!whirls) Assert.InRange(Time.Frame - start, 41, 43);
        var bump = Nodes.First<CrossBumpColorizer>();
        // A missing bump compares as having no petals, which is what the row with the column
        // expects.
        Assert.Equal((hasBump, hasPetals), (bump != null, bump?.petals[0].Active == true));

        Play(2);
        Assert.Empty(Nodes.All<CrossBumpColorizer>());
        Assert.Empty(Nodes.All<ParticleEffect>());
    }

    [Theory]
    [InlineData("button-b", false)]
    [InlineData("row-b", true)]
    public void A_line_sends_no_arms_from_a_hole(string bomb, bool isSpared)
    {
        // To the right of the swipe's cell there are only holes.
        Start($"{Settings}r g y\ng r #\n{bomb} flower-r #\nr g #");
        Chip.Swap(ChipAt(0, 1), Side.Right, swipeSpeed: 1);
        Play(3);
        // Column 2 has a single cell, at the top. It loses its chip only if an arm runs up that
        // column from the hole at (2, 1), beside the swipe's cell (1, 1).
        Assert.Equal(isSpared, SlotAt(2, 3).hasChip);
    }

    /// <summary>At these lengths both of the leaving chip's tweens end with a frame.</summary>
    [Theory]
    [InlineData(0.4f)]
    [InlineData(0.8f)]
    public void After_the_short_whirl_the_other_chip_is_gone(float duration)
    {
        Start($"{Settings}r g y\ng r b");
        var (a, b) = (ChipAt(0, 0), ChipAt(1, 0));
        M3PowerupHelper.SpinChips2(a, b, new(1, 0), Side.Right, duration, swapFinalChips: false);
        Play(1);
        Assert.Equal((1.5f, 0), (b.Node.LocalScale.X, a.Node.LocalScale.X));
    }

    /// <summary>
    /// Chip b starts on the swipe's cell (1, 0) and a comes from (0, 0). Without swapFinal a is
    /// left at scale 1.75 and b shrinks to 0; with it they change roles. Both nodes end on (1, 0)
    /// either way.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 1.75f)]
    [InlineData(true, 1.75f, 0)]
    public void After_the_long_whirl_one_chip_is_left_on_the_swipes_cell(bool swapFinal, float onCell, float other)
    {
        Start($"{Settings}r g y\ng r b");
        var (a, b) = (ChipAt(0, 0), ChipAt(1, 0));
        M3PowerupHelper.SpinChips(a, b, new(1, 0), Side.Right, duration: 0.6f, swapFinal);
        Play(0.7);
        Assert.Equal((onCell, other), (b.Node.LocalScale.X, a.Node.LocalScale.X));
        Assert.All([a, b], chip => Assert.Equal(SlotAt(1, 0).Node.Position, chip.Node.Position));
    }

    [Fact]
    public void A_plain_outline_has_a_mark_for_each_outer_side()
    {
        Start($"{Settings}r g y\ng r b");
        M3PowerupHelper.HighlightRadius(1, Vector2.Zero);
        // Taking absolute values folds the four sides onto one, so a single distance can be
        // checked for all marks.
        var marks = Nodes.All<PooledParticles>().Select(static mark => Vector2.Abs(mark.Node.Position)).ToList();
        // Radius 1 covers 3 by 3 cells, which have 4 x 3 = 12 outer sides, each 1.5 slots from the
        // centre.
        Assert.Equal(12, marks.Count);
        Assert.All(marks, static at => Assert.Equal(1.5f * ProjectParameters.SlotOffset, MathF.Max(at.X, at.Y)));
    }
}
