/*
 * Swipes chips on small boards written as text and checks what a move costs, clears, creates and
 * sounds like. Where only the outcome matters, the Swap helper of the base class plays until the
 * board rests. Tests that look at a moment within a move call Chip.Swap and step the game
 * themselves. Listen is called after Start, so that what happens while the level loads is not
 * recorded.
 */
namespace Purlpaws.Tests.Match3;

public class MoveTests : BoardTest
{
    const string Plain = """
        goal score 100000 | moves 5 | colours yellow purple pink lemon darkblue
        r g b g
        g r r b
        b g g r
        """;

    readonly List<GameScreenEventType> seen = new();
    readonly List<string> sounds = new();

    void Listen()
    {
        Core.Get<SessionEventBus>()!.onGameScreenEvent += seen.Add;
        AudioAssistant.Asked += sounds.Add;
    }

    [Fact]
    public void Three_in_a_row_are_cleared_and_the_board_fills_again()
    {
        Start(Plain);
        var red = new[] { ChipAt(0, 2), ChipAt(1, 1), ChipAt(2, 1) };
        Swap(0, 2, Side.Bottom);
        Assert.Equal((4, 1), (Session.movesCount, Session.movesDone));
        Assert.True(Session.score > 0);
        // A chip object may be back in a slot, as long as it isn't red any more.
        Assert.DoesNotContain(red, chip => chip.slot != null && chip.color == ChipColor.Red);
        Assert.Equal(12, Chip.GetAll().Count);
        // A chip's local position is measured from its cell, so zero means that it has finished
        // falling.
        Assert.All(Chip.GetAll(), chip => Assert.Equal(Vector2.Zero, chip.Node.LocalPosition));
    }

    [Fact]
    public void A_swap_that_makes_nothing_goes_back_and_costs_nothing()
    {
        Start(Plain);
        Listen();
        // Blue and green trade places here without lining up three of a colour, so the swap has to
        // be undone.
        var (a, b) = (ChipAt(0, 0), ChipAt(1, 0));
        Chip.Swap(a, Side.Right, swipeSpeed: 1);
        Play(0.15);
        // The chips have already passed each other at this moment, which shows that the swap is
        // played before it is taken back.
        Assert.True(a.Node.Position.X > b.Node.Position.X);
        Settle();
        Assert.Equal((a, b), (ChipAt(0, 0), ChipAt(1, 0)));
        Assert.Equal(Vector2.Zero, a.Node.LocalPosition);
        Assert.Equal((5, 0), (Session.movesCount, Session.score));
        Assert.Equal([GameScreenEventType.EmptyMove], seen);
    }

    [Fact]
    public void A_wall_is_heard_and_keeps_chips_apart()
    {
        Start(Plain + "\nwall beads 1 under 0,2");
        Listen();
        // Asking whether a swap is allowed makes no sound; only the attempt below does. Without
        // the wall the same swap would match three reds.
        Assert.False(Session.CanSwapByPlayer(ChipAt(0, 2), SlotAt(0, 1)));
        Assert.Empty(sounds);
        Swap(0, 2, Side.Bottom);
        Assert.Equal(5, Session.movesCount);
        Assert.Equal(["SwapWall"], sounds);
    }

    [Fact]
    public void Nobody_swaps_while_chips_move()
    {
        Start(Plain);
        Chip.Swap(ChipAt(0, 2), Side.Bottom, swipeSpeed: 1);
        Play(0.4);
        Chip.Swap(ChipAt(3, 0), Side.Top, swipeSpeed: 1);
        Settle();
        Assert.Equal(1, Session.movesDone);
    }

    [Fact]
    public void After_a_fault_in_a_match_chips_still_fall()
    {
        ExpectError("The lid is stuck");
        // The box takes the place of the blue chip at (3, 1), right beside the three reds, so the
        // match hits it and asks for the sound that throws.
        Start(Plain.Replace("g r r b", "g r r box2"));
        AudioAssistant.Asked += static sound =>
        {
            if (sound == "BlockHit") throw new InvalidOperationException("The lid is stuck");
        };
        Swap(0, 2, Side.Bottom);
        // Empties a cell low in the column. Its top cell can only be filled again if falling still
        // works after the exception.
        ChipAt(1, 0).DestroyChip();
        Settle();
        Assert.NotNull(SlotAt(1, 2).chip);
    }

    [Fact]
    public void Four_in_a_row_become_a_special_where_the_moved_chip_lands()
    {
        Start("""
            goal score 100000 | moves 5 | colours yellow purple pink lemon darkblue
            g r b g
            r g r r
            b g b g
            """);
        Listen();
        // Red moves down into the gap at (1, 1) and completes a row of four, so the special is
        // expected there and not in one of the other three cells.
        Swap(1, 2, Side.Bottom);
        Assert.Equal((ChipType.SimpleBomb, ChipColor.Red), (ChipAt(1, 1).chipType, ChipAt(1, 1).color));
        Assert.Contains(GameScreenEventType.FlowerCreate, seen);
    }

    [Fact]
    public void Of_two_matches_that_share_a_chip_the_larger_wins()
    {
        Start("""
            goal score 100000 | moves 5 | colours yellow purple pink lemon darkblue
            r r g r
            g b r g
            b g r b
            """);
        // Red lands on (2, 2), the corner shared by a row of three and a column of three. The
        // cells below the corner are cleared too, so the bomb is found at (2, 0).
        Swap(3, 2, Side.Left);
        Assert.Equal((ChipType.CrossBomb, ChipColor.Red), (ChipAt(2, 0).chipType, ChipAt(2, 0).color));
    }

    [Fact]
    public void A_chip_that_a_match_of_four_frees_from_its_net_stays_in_its_cell()
    {
        Start("""
            goal score 100000 | moves 5 | colours yellow purple pink lemon darkblue
            g r b g
            r g r net(r)
            b g b g
            """);
        var freed = ChipAt(3, 1);
        Chip.Swap(ChipAt(1, 2), Side.Bottom, swipeSpeed: 1);
        // Looks at each frame, because a chip that slid towards the new special and came back
        // would pass a check made only at the end.
        for (int frame = 0; frame < 60; frame++)
        {
            GameLoop.Step();
            Assert.Equal(Vector2.Zero, freed.Node.LocalPosition);
        }
        Assert.Equal((false, freed, false), (SlotAt(3, 1).hasBlock, ChipAt(3, 1), freed.skipFx));
    }

    [Fact]
    public void A_chip_that_can_be_moved_answers_the_pointer()
    {
        Start(Plain.Replace("b g g r", "net(b) g g r"));
        // Keeps hints from playing while the size of chips tells which one answers the pointer.
        Session.BlockHint = true;
        Play(1);
        // The netted chip comes last: nothing may be enlarged then, so the chip at (2, 1) must
        // also have shrunk again.
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(1, 1), (2, 1), (0, 0)])
        {
            Input.FeedMove(Core.Get<CameraManager>()!.board.WorldToScreen(SlotAt(x, y).Node.Position));
            Play(0.3);
            Assert.Equal(x == 0 ? [] : [ChipAt(x, y)], Chip.GetAll(static chip => chip.rootArt!.LocalScale.X > 1));
        }
    }
}
