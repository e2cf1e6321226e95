/*
 * Feeds presses, moves and releases to the input and checks which swaps and selections come of
 * them. The main test reads a gesture as a script: Do turns each word into input and runs a frame
 * through Step, which notes each swap as it starts, while PlaceOf and NameOf translate between
 * cells and text. The other tests cover a chip's size during a drag, clicks around the roll of a
 * belt, and a selected chip that falls.
 */
using System.Globalization;

namespace Purlpaws.Tests.Match3;

/// <summary>A drag makes the move that it draws, and no press makes one that nobody has meant.</summary>
public class HandTests : BoardTest
{
    /// <summary>The red chip at the top left makes a match only if it goes down.</summary>
    const string Cells = """
        goal score 100000 | moves 9 | colours yellow purple pink lemon darkblue
        r g b g
        g r r b
        b g g r
        """;

    /// <param name="gesture">
    /// One word a frame: "v0,2" presses in the middle of that cell, "0.4,2" moves near its right edge, "^0,2" lets go.
    /// "rest" waits until the board does.
    /// </param>
    /// <param name="swaps">The cells whose chips were moved, and in which direction.</param>
    [Theory]
    [InlineData("a slow drag", "v0,2 0,1.9 0,1.8 0,1.7 0,1.6 0,1.5 0,1.4 0,1.3 ^0,1.2", "0,2 Bottom")]
    [InlineData("a flick that is over within a frame", "v0,2 ^0,1.3", "0,2 Bottom")]
    [InlineData("short: it only selects", "v0,2 0,1.8 0,1.6 ^0,1.6", "", "0,2")]
    [InlineData("short, but over the next cell", "v0,1.6 0,1.4 ^0,1.2", "0,2 Bottom")]
    [InlineData("a click that slips over the edge", "v0,1.6 0,1.5 ^0,1.4", "", "0,2")]
    [InlineData("along the edge, and just over it", "v0,1.55 0.2,1.5 ^0.35,1.45", "", "0,2")]
    [InlineData("a click that slips off the board", "v-0.3,2 -0.5,2 ^-0.65,2", "", "0,2")]
    [InlineData("short, and again", "v0,2 0,1.6 ^0,1.6 v0,2 0,1.6 0,1.2 ^0,1.2", "0,2 Bottom")]
    [InlineData("short, and again at once", "v0,2 ^0,1.6 v0,2 ^0,1.6", "", "0,2")]
    [InlineData("from the lower edge to the right", "v0,1.6 0.3,1.5 0.6,1.5 ^0.9,1.5", "0,2 Right")]
    [InlineData("from the right edge down", "v0.4,2 0.6,1.7 0.7,1.4 ^0.7,1.2", "0,2 Bottom")]
    [InlineData("from the outer edge down, beside the board", "v-0.4,2 -0.7,1.8 -0.7,1.4 ^-0.7,1.2", "0,2 Bottom")]
    [InlineData("out of the window and back", "v0,2 -3,2 -9,2 -3,2 0,1.8 0,1.4 ^0,1.2", "0,2 Bottom")]
    [InlineData("out of the window, and let go", "v0,2 -3,2 -9,2 ^-9,2", "")]
    [InlineData("there and back: no click", "v0,1 ^0,1 v0,2 0,1.6 0,1.8 ^0,2", "", "0,2")]
    [InlineData("a click", "v0,2 ^0,2", "", "0,2")]
    [InlineData("a click, and one beside", "v0,2 ^0,2 v0,1 ^0,1", "0,2 Bottom")]
    [InlineData("a click, and a shaky one beside", "v0,2 ^0,2 v0,1 0.1,1.1 ^0.1,1", "0,2 Bottom")]
    [InlineData("a click, and one farther away", "v0,2 ^0,2 v2,2 ^2,2", "", "2,2")]
    [InlineData("a double click", "v0,2 ^0,2 v0,2 ^0,2", "")]
    [InlineData("a double click beside a selected chip", "v0,2 ^0,2 v0,1 ^0,1 v0,1 ^0,1", "0,2 Bottom")]
    [InlineData("a drag beside a selected chip", "v0,1 ^0,1 v0,2 0.3,1.9 0.6,1.8 ^0.9,1.8", "0,2 Right")]
    [InlineData("a short one beside a selected chip", "v0,1 ^0,1 v0,2 0.3,1.9 ^0.4,1.8", "", "0,2")]
    [InlineData("a press that outlives a pause", "v0,2 pause ^0,2 v0,1 goon 0,1 0,0.8 ^0,0.8", "", "0,2")]
    [InlineData("the window gets another shape while a chip is held", "v0,2 resize 0,2 ^0,2", "", "0,2")]
    [InlineData("another window comes while a chip is held", "v0,1.6 0,1.4 0,1.2 lost ^0,1.2", "", "0,2")]
    [InlineData("another window comes before a click beside has ended", "v0,2 ^0,2 v0,1 lost ^0,1", "", "0,2")]
    [InlineData("a second press while the first is held", "v0,2 v0,2 0,1.8 0,1.3 ^0,1.2 ^0,1.2", "0,2 Bottom")]
    [InlineData("a chip falls while it is held", "v0,2 ^0,1.3 v1,2 rest 1,2 1.6,2 ^1.9,2", "0,2 Bottom")]
    [InlineData("a second try while the first one goes back", "v0,2 ^0.9,2 0,2 0,2 0,2 0,2 v0,2 rest 0,1.6 ^0,1.2",
        "0,2 Right, 0,2 Bottom")]
    [InlineData("a chip that stays is held until the board rests", "v0,2 ^0,1.3 v3,1 rest 3,1 3,0.4 ^3,0.2",
        "0,2 Bottom, 3,1 Bottom")]
    public void A_hand_gets_what_it_has_drawn(string _, string gesture, string swaps, string selected = "")
    {
        Start(Cells);
        Play(1); // until the board has slid into view
        var seen = new List<string>();
        // Each word takes at least one frame, and swaps are collected on the way, as one may start
        // and end before the script does.
        foreach (string word in gesture.Split(' ')) Do(word, seen);
        // The extra frames catch a swap that begins only after the last word, whether it was
        // wanted or not.
        for (int frame = 0; frame < 30; frame++) Step(seen);
        // Without an active slot the name is empty, which matches the default of the expected
        // selection.
        string chosen = Slot.activeSlot is { } slot ? NameOf(slot.coord) : "";
        Assert.Equal((swaps, selected), (string.Join(", ", seen), chosen));
    }

    [Fact]
    public void A_chip_that_is_dragged_slowly_grows_on_its_way_without_a_jerk()
    {
        Start(Cells);
        Play(1); // until the board has slid into view
        var chip = ChipAt(0, 2);
        var (from, to) = (PlaceOfCell(new(0, 2)), PlaceOfCell(new(0, 1)));
        Input.FeedPress(true, from);
        // The chip gets time to reach the size it has when held, which is the measure for all that
        // follows.
        Play(0.3);
        float held = chip.Node.LocalScale.X, last = held, largest = held;
        // The hand crosses one cell in 40 frames and then stays at its end; the loop runs until
        // the move has been counted.
        for (int frame = 1; Session.movesDone == 0; frame++)
        {
            Input.FeedMove(Vector2.Lerp(from, to, Math.Min(1, frame / 40f)));
            GameLoop.Step();
            float size = chip.Node.LocalScale.X;
            // No frame may change the size by more than 0.05, while the largest must exceed the
            // held size by more than that. So the growth has to be spread over several frames.
            Assert.InRange(size, last - 0.05f, last + 0.05f);
            (last, largest) = (size, Math.Max(size, largest));
        }
        Assert.True(largest > held + 0.05f);
    }

    [Fact]
    public void A_click_around_the_roll_of_a_belt_marks_the_chip_that_was_seen_there_or_none()
    {
        // Each round starts the level afresh and taps one frame later than the round before. The
        // test ends at the first delay after which the board is already at rest, so every frame of
        // the commotion gets its tap.
        for (int delay = 0; ; delay++)
        {
            Start($"{Cells}\nbelt 0,0 3,0");
            Play(1); // until the board has slid into view
            Swipe(new int2(0, 2), new int2(0, 1));
            GameLoop.Step(delay);
            if (Session.IsPlayersTurn) return;
            var place = SlotAt(1, 0).Node.Position;
            // Chips may be between cells here, so what the player sees in the cell is the chip
            // nearest to its middle, whichever slot it belongs to.
            var seen = Slot.GetAll(static slot => slot.chip != null).ConvertAll(static slot => slot.chip!)
                .MinBy(chip => Vector2.Distance(chip.Node.Position, place));
            TapAt(PlaceOfCell(new int2(1, 0)));
            StepUntil(static () => Session.IsPlayersTurn);
            // No selection is accepted, since a tap may be ignored; another chip than the one seen
            // is not.
            Assert.True(Slot.activeSlot == null || Slot.activeSlot.chip == seen, $"{delay} frames after the swap");
        }
    }

    /// <summary>The belt's step completes a match, and the chip above it falls.</summary>
    [Fact]
    public void A_chip_that_falls_after_it_was_selected_is_let_go()
    {
        Start("""
            goal score 100000 | moves 9 | colours purple pink lemon darkblue
            g y b g # r r g
            y g r y # b y r
            b r g b # g b y
            y g r y # b y g
            belt 0,1 3,1
            """);
        var chosen = ChipAt(2, 3);
        // The match is made to the right of the gap, so on the left only the belt acts. It moves
        // the red chip from 1,1 to 2,1, between the reds in 2,2 and 2,0. These three go, and the
        // chosen chip falls from row 3 to row 0.
        Swipe(new int2(7, 2), new int2(7, 3));
        StepUntil(static () => Conveyor.lastRoll > 0);
        Play(0.3);
        // The tap comes after the roll but before the fall; the next line makes sure that it did
        // select the chip.
        TapAt(PlaceOfCell(new int2(2, 3)));
        Assert.Same(chosen, Slot.activeSlot?.chip);

        StepUntil(static () => Session.IsPlayersTurn);
        Assert.Equal(new int2(2, 0), chosen.slot!.coord);
        Assert.Null(Slot.activeSlot);
        Play(0.3);
        // Being let go must also undo the size that the selection gave the chip.
        Assert.Equal(Vector2.One, chosen.Node.LocalScale);
    }

    static void Do(string word, List<string> swaps)
    {
        if (word == "rest")
        {
            // At least ten frames pass even if it is the player's turn already, so a change that
            // is about to begin isn't missed.
            for (int frame = 0; frame < 10 || !Session.IsPlayersTurn; frame++) Step(swaps);
            return;
        }
        // The whole words must be tested before the rest, which is read as a pair of numbers.
        // Places are worked out anew for each word, so after the resize they fit the new layout.
        if (word == "resize") Engine.Screen.SetWindow(720, 960);
        else if (word == "lost") Input.FeedLoss();
        else if (word is "pause" or "goon") TimeScaleUtil.TimeScale = word == "pause" ? 0 : 1;
        else if (word[0] is 'v' or '^') Input.FeedPress(word[0] == 'v', PlaceOf(word[1..]));
        else Input.FeedMove(PlaceOf(word));
        Step(swaps);
    }

    static void Step(List<string> swaps)
    {
        // Only the change from not swapping to swapping counts, or a swap that lasts many frames
        // would be listed in each.
        bool before = Session.swaping;
        GameLoop.Step();
        if (!Session.swaping || before) return;
        // The session holds the cell that the chip goes to, so the side is taken off again to find
        // its start: 0,1 with Bottom gives "0,2 Bottom".
        var (to, side) = (Session.swipeCoord, Session.swipeDirection);
        swaps.Add($"{NameOf(to - side.SideOffset())} {side}");
    }

    static string NameOf(int2 cell) => $"{cell.x},{cell.y}";

    /// <param name="cell">Column and row; fractions lie beside the cell's middle.</param>
    static Vector2 PlaceOf(string cell)
    {
        // The invariant culture keeps the point as the decimal sign on any machine; the comma
        // separates column and row.
        float[] place = [.. cell.Split(',').Select(static part => float.Parse(part, CultureInfo.InvariantCulture))];
        // Two cells that are one step apart on both axes give the scale, so "0,1.5" lies on the
        // edge between rows 1 and 2 whatever the window's size.
        var (origin, next) = (PlaceOfCell(new(0, 0)), PlaceOfCell(new(1, 1)));
        return origin + new Vector2(place[0], place[1]) * (next - origin);
    }
}
