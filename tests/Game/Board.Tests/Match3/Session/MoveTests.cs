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
    public void ThreeInARowAreClearedAndTheBoardFillsAgain()
    {
        Start(Plain);
        var red = new[] { ChipAt(0, 2), ChipAt(1, 1), ChipAt(2, 1) };
        Swap(0, 2, Side.Bottom);
        Assert.Equal((4, 1), (Session.movesCount, Session.movesDone));
        Assert.True(Session.score > 0);
        Assert.DoesNotContain(red, chip => chip.slot != null && chip.color == ChipColor.Red);
        Assert.Equal(12, Chip.GetAll().Count);
        Assert.All(Chip.GetAll(), chip => Assert.Equal(Vector2.Zero, chip.Node.LocalPosition));
    }

    [Fact]
    public void ASwapThatMakesNothingGoesBackAndCostsNothing()
    {
        Start(Plain);
        Listen();
        var (a, b) = (ChipAt(0, 0), ChipAt(1, 0));
        Chip.Swap(a, Side.Right, swipeSpeed: 1);
        Play(0.15);
        Assert.True(a.Node.Position.X > b.Node.Position.X);
        Settle();
        Assert.Equal((a, b), (ChipAt(0, 0), ChipAt(1, 0)));
        Assert.Equal(Vector2.Zero, a.Node.LocalPosition);
        Assert.Equal((5, 0), (Session.movesCount, Session.score));
        Assert.Equal([GameScreenEventType.EmptyMove], seen);
    }

    [Fact]
    public void AWallIsHeardAndKeepsChipsApart()
    {
        Start(Plain + "\nwall beads 1 under 0,2");
        Listen();
        Assert.False(Session.CanSwapByPlayer(ChipAt(0, 2), SlotAt(0, 1)));
        Assert.Empty(sounds);
        Swap(0, 2, Side.Bottom);
        Assert.Equal(5, Session.movesCount);
        Assert.Equal(["SwapWall"], sounds);
    }

    [Fact]
    public void NobodySwapsWhileChipsMove()
    {
        Start(Plain);
        Chip.Swap(ChipAt(0, 2), Side.Bottom, swipeSpeed: 1);
        Play(0.4);
        Chip.Swap(ChipAt(3, 0), Side.Top, swipeSpeed: 1);
        Settle();
        Assert.Equal(1, Session.movesDone);
    }

    [Fact]
    public void FourInARowBecomeASpecialWhereTheMovedChipLands()
    {
        Start("""
            goal score 100000 | moves 5 | colours yellow purple pink lemon darkblue
            g r b g
            r g r r
            b g b g
            """);
        Listen();
        Swap(1, 2, Side.Bottom);
        Assert.Equal((ChipType.SimpleBomb, ChipColor.Red), (ChipAt(1, 1).chipType, ChipAt(1, 1).color));
        Assert.Contains(GameScreenEventType.FlowerCreate, seen);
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
        for (int frame = 0; frame < 60; frame++)
        {
            GameLoop.Step();
            Assert.Equal(Vector2.Zero, freed.Node.LocalPosition);
        }
        Assert.Equal((false, freed, false), (SlotAt(3, 1).hasBlock, ChipAt(3, 1), freed.skipFx));
    }

    [Theory]
    [InlineData(3)]
    [InlineData(0)] // a flick: over within the frame
    public void ADragByHandSwapsAndATapSelects(int frames)
    {
        Start(Plain);
        Play(1); // until the board has slid into view
        Drag(from: SlotAt(0, 2), by: new Vector2(10, -60), frames);
        Assert.Equal(SlotAt(0, 2), Slot.activeSlot);
        Drag(from: SlotAt(0, 2), by: new Vector2(10, -120), frames);
        Play(0.5);
        Assert.Equal(1, Session.movesDone);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, -85)] // pressed near the cell's edge
    public void A_drag_makes_the_swap_that_the_hand_has_drawn(bool besideSelected, float off)
    {
        Start(Plain);
        Play(1);
        if (besideSelected) Drag(from: SlotAt(0, 1), by: Vector2.Zero, frames: 3);
        Drag(from: SlotAt(0, 2), by: new Vector2(110, -40), frames: 3, off);
        Play(0.5);
        Assert.Equal((new int2(1, 2), Side.Right), (Session.swipeCoord, Session.swipeDirection));
    }

    [Fact]
    public void A_chip_that_can_be_moved_answers_the_pointer()
    {
        Start(Plain.Replace("b g g r", "net(b) g g r"));
        Session.BlockHint = true;
        Play(1);
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(1, 1), (2, 1), (0, 0)])
        {
            Input.FeedMove(Core.Get<CameraManager>()!.board.WorldToScreen(SlotAt(x, y).Node.Position));
            Play(0.3);
            Assert.Equal(x == 0 ? [] : [ChipAt(x, y)], Chip.GetAll(static chip => chip.rootArt!.LocalScale.X > 1));
        }
    }

    static void Drag(Slot from, Vector2 by, int frames, float off = 0)
    {
        var camera = Core.Get<CameraManager>()!.board;
        var place = from.Node.Position + new Vector2(0, off);
        var (start, end) = (camera.WorldToScreen(place), camera.WorldToScreen(place + by));
        Input.FeedPress(true, start);
        GameLoop.Step();
        Input.FeedMove(end);
        if (frames > 0) GameLoop.Step(frames);
        Input.FeedPress(false, end);
        GameLoop.Step();
    }
}
