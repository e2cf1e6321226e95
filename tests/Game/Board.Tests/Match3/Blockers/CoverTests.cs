/*
 * Checks obstacles that cover a cell or its chip, and the pillows and bubbles that lie with chips.
 * This class has its own Lay and Hit: Lay turns a settings line and rows into a level without
 * falling chips, and Hit opens an event, strikes one cell and lets time pass. Rows are written
 * from the top down, so the last one has y = 0. Because nothing refills, an emptied cell stays
 * empty and can be asserted.
 */
namespace Purlpaws.Tests.Match3.Blockers;

/// <summary>Gift boxes, moths, nets, eggs, pillows and bubbles, hit by hit. Nothing falls on these boards.</summary>
public class CoverTests : BoardTest
{
    [Fact]
    public void A_box_loses_one_layer_in_an_event_and_lets_out_what_is_in_it()
    {
        Lay("goal boxes | moves 9", "r g b", "g box2(bird-y) r", "r g box");
        Hit(1, 1);
        // The second hit belongs to the same event, so the box keeps its last layer and is not yet
        // counted for the goal.
        Hit(1, 1, isNewEvent: false);
        Assert.Equal((1, 0), (SlotAt(1, 1).block!.level, Session.currentBlocksCount));

        Hit(1, 1);
        Assert.Equal(new ChipIdentity(ChipType.Bird, ChipColor.Yellow), SlotAt(1, 1).GetChipIdentity());
        Assert.Equal((1, 100 + 1000), (Session.currentBlocksCount, Session.score));
    }

    [Theory]
    [InlineData("box3")]
    [InlineData("egg3")]
    [InlineData("net2(y)")]
    [InlineData("moth2(y)")]
    public void What_is_cut_away_calls_back_once_also_if_it_was_going_already(string cover)
    {
        Lay("goal score 9000000 | moves 9", "r g b", $"g {cover} r", "r g b");
        int calls = 0;
        var block = SlotAt(1, 1).block!;
        // The second call arrives while the block is already going. Each caller must still get its
        // one answer, otherwise whoever waits for it would hang.
        block.TotalCrush(() => calls++);
        block.TotalCrush(() => calls++);
        Play(2);
        Assert.Equal(2, calls);
        Assert.Null(SlotAt(1, 1).block);
        Assert.True(Session.m_isGravityAllowed);
    }

    [Fact]
    public void A_strong_moth_flies_on_and_a_weak_one_away()
    {
        Lay("goal score 9000000 | moves 9", "r g b", "g moth2(y) r", "r g b");
        var moth = SlotAt(1, 1).block!;
        // With zero seconds the board is read before the flight: the moth already belongs to its
        // new cell, and its node catches up during the following second.
        Hit(1, 1, seconds: 0);
        var next = Slot.GetAll(static slot => slot.hasBlock).Single();
        Assert.NotEqual(SlotAt(1, 1), next);
        Assert.Same(moth, next.block);
        Play(1);
        Assert.Equal(next.Node.Position, moth.Node.Position);

        Hit(next.coord.x, next.coord.y);
        Assert.Empty(Slot.GetAll(static slot => slot.hasBlock));
        // One moth with two levels counts as two obstacles, both when made and when killed.
        Assert.Equal((2, 2), (Session.totalObstaclesMade, Session.totalObstaclesKilled));
    }

    [Fact]
    public void A_strong_moth_with_nowhere_to_go_flies_away()
    {
        // The only other cell is taken by a box, so the moth leaves for good although it has a
        // level to spare.
        Lay("goal score 9000000 | moves 9", "moth2(y) box3");
        Hit(0, 0);
        Assert.Null(SlotAt(0, 0).block);
    }

    [Fact]
    public void A_net_takes_the_hit_for_its_chip()
    {
        Lay("goal score 9000000 | moves 9", "r g b", "g net2(flower-y) r", "r g b");
        var chip = ChipAt(1, 1);
        for (int hits = 0; hits < 2; hits++)
        {
            Assert.NotNull(SlotAt(1, 1).block);
            Assert.False(SlotAt(1, 1).slotGravity.CanMove);
            Session.EventCounter();
            // As a blast does, which strikes the cell and then the chip.
            Board.BlockCrush(new int2(1, 1), beside: false, byUser: true);
            chip.DestroyChip();
            Play(1);
        }
        Assert.Null(SlotAt(1, 1).block);
        Assert.True(SlotAt(1, 1).slotGravity.CanMove);
        Assert.Same(chip, SlotAt(1, 1).chip);
        // The chip was told to destroy itself twice, once in the very event that removed the net.
        // No flag of that may remain, or the freed chip could not be played.
        Assert.True(chip is { destroying: false, willDestroy: false, busy: false, destroyable: true });
    }

    [Fact]
    public void A_net_under_a_net_holds_its_chip_when_the_upper_one_is_long_gone()
    {
        Lay("goal score 9000000 | moves 9", "r g b", "g net(net(y)) r", "r g b");
        // Three seconds let the upper net's show finish completely. Its end must not release the
        // gravity that the lower net still holds.
        Hit(1, 1, seconds: 3);
        Assert.Equal(BlockType.Net, SlotAt(1, 1).block?.type);
        Assert.False(SlotAt(1, 1).slotGravity.CanMove);
    }

    [Fact]
    public void A_match_frees_netted_chips_which_stay_where_they_are()
    {
        Lay("goal score 9000000 | moves 9", "g r b y", "r net(g) g r", "g b r y");
        var netted = ChipAt(1, 1);
        // The swap brings green down to 0,1, so the middle row reads green, netted green, green.
        // The match spends the net on the middle chip and clears its neighbours.
        Swap(0, 2, Side.Bottom);
        Assert.Same(netted, SlotAt(1, 1).chip);
        Assert.Equal(SlotAt(1, 1).Node.Position, netted.Node.Position);
        Assert.Null(SlotAt(1, 1).block);
        Assert.Null(SlotAt(2, 1).chip);
    }

    [Fact]
    public void A_match_that_a_net_saves_is_cleared_in_the_next_frame()
    {
        Lay("goal score 9000000 | moves 9", "net(g) net(r) net(b)");
        // Recolouring the outer chips makes three netted reds in a row without a move. The first
        // match only removes the nets, so the chips must be matched again for the board to end up
        // empty.
        foreach (int x in new[] { 0, 2 }) ChipAt(x, 0).color = ChipColor.Red;
        Session.StartRoutine(Session.ForceMatchSolutions());
        Play(1);
        Assert.Empty(Chip.GetAll());
    }

    [Fact]
    public void A_chick_is_counted_though_it_hatched_with_the_last_move()
    {
        Lay("goal chicks | moves 1", "r g b", "g egg1 r", "r g b", "b r r", "r b g");
        bool isWon = false;
        Core.Get<SessionEventBus>()!.onWin += () => isWon = true;
        Hit(1, 3, seconds: 0);
        // Takes away the remaining move while the chick is still on its way. The level must wait
        // for it to be counted and then be won.
        Session.movesCount = 0;
        Assert.Null(SlotAt(1, 3).chip?.slot?.block);
        Play(4);
        Assert.Equal(1, Session.currentChicksCount);
        StepUntil(() => isWon, seconds: 30);
    }

    [Fact]
    public void An_egg_shows_what_comes_out_of_it()
    {
        Lay("goal score 9000000 | moves 9", "r g b", "g egg2(flower) r", "r g b");
        Play(0.1);
        Assert.Null(SlotAt(1, 1).chip);
        // The chip shown in the egg hangs below the block's node and is not the slot's chip, which
        // is null until the egg opens.
        var seen = SlotAt(1, 1).block!.Node.GetBelow<Chip>()!;
        // The chip is hidden by a scale of 0 while the egg has two levels, and appears at full
        // size after the first hit.
        Assert.Equal(0, seen.Node.LocalScale.X);
        Hit(1, 1);
        Assert.Equal(1, seen.Node.LocalScale.X);

        // The layout gives the flower no colour, so the colour seen in the egg is the one that has
        // to come out.
        var promised = new ChipIdentity(ChipType.SimpleBomb, seen.color);
        Hit(1, 1, seconds: 0);
        Assert.Equal(promised, SlotAt(1, 1).GetChipIdentity());
        Assert.Equal(1, ChipAt(1, 1).animator!.skeleton.Alpha);
        // The chip on show must either go back to the pool or become the slot's chip, so that no
        // stray one stays behind.
        Assert.True(seen.IsReleasing || seen == SlotAt(1, 1).chip);
    }

    [Fact]
    public void Only_an_egg_with_a_chick_lies_in_a_nest_which_goes_with_it()
    {
        Lay("goal chicks | moves 9", "r g b", "g egg2(flower) r", "r egg b", "r egg3 b");
        // The egg with a flower at 1,2 has no nest; the two plain eggs have one each.
        Assert.Equal([SlotAt(1, 1), SlotAt(1, 0)], Nests().Select(static nest => nest.Node.GetAbove<Slot>()));
        Hit(1, 1, seconds: 3);
        Assert.Single(Nests());
        Lay("goal boxes | moves 9", "r egg(flower) b", "g box r", "r g b");
        Assert.Empty(Nests());

        // Inactive nodes are searched too, so a nest that is merely hidden would still be counted.
        static IEnumerable<Nest> Nests() => Slot.folder!.GetAllBelow<Nest>(inactive: true);
    }

    [Theory]
    [InlineData("r~2", 2, 1000)]
    [InlineData("r~1", 1, 1000)]
    [InlineData("thimble~1", 0, 0)]
    [InlineData("box3~1", 0, 0)]
    public void Pillows_lose_a_layer_in_an_event_unless_something_lies_on_them(string cell, int hits, int score)
    {
        Lay("goal pillows | moves 9", $"g {cell} b~1");
        int told = 0;
        Core.Get<SessionEventBus>()!.onJellyCrush += (_, _) => told++;
        for (int i = 0; i < 3; i++)
        {
            Session.EventCounter();
            Board.JellyCrush(new int2(1, 0));
            // The second strike in the same event must do nothing. Two layers therefore take two
            // of the three events, and the third finds no pillow.
            Board.JellyCrush(new int2(1, 0));
            Play(1);
        }
        // Two layers score 1000 just as one does. The pillow survives only where the chipless
        // thimble or the box shields it, which is when no hit was told.
        Assert.Equal((hits, score, hits == 0), (told, Session.score, SlotAt(1, 0).jelly != null));
    }

    [Fact]
    public void A_bubble_bursts_once_and_is_back_as_new()
    {
        Lay("goal bubbles 9 | moves 9", "r@ g@2 r@", "g r b");
        Session.EventCounter();
        // Each bubble is struck twice in one event: the two single ones burst for 2000 together,
        // and the double one drops to level 1.
        for (int i = 0; i < 2; i++) Slot.ForEach(static slot => Board.BubbleCrush(slot.coord));
        Play(1);
        Assert.Equal((2, 2000), (Session.currentBubbleCount, Session.score));
        Assert.Equal(1, SlotAt(1, 1).soapBubble!.Level);

        var bubble = PoolManager.Get<SoapBubble>("SoapBubble", SlotAt(0, 0).Node)!;
        SlotAt(0, 0).Activate();
        Play(0.5);
        // A bubble taken from the pool must grow to its normal scale and keep nothing of an
        // earlier burst.
        Assert.Equal(1.15f, bubble.Node.LocalScale.X, 0.01f);
    }

    [Fact]
    public void A_bubble_that_takes_two_hits_looks_so_until_the_first()
    {
        Lay("goal bubbles 9 | moves 9", "r@ g@2 r@", "g r b");
        Assert.NotEqual(Look(0), Look(1));

        Session.EventCounter();
        Board.BubbleCrush(new int2(1, 1));
        Assert.Equal(Look(0), Look(1));

        static string Look(int x) => SlotAt(x, 1).soapBubble!.Node.GetBelow<Skeleton>()!.Skin;
    }

    static void Lay(string settings, params string[] rows) =>
        Start($"{settings} | colours red green blue yellow | fall nowhere\n{string.Join('\n', rows)}");

    /// <summary>Hits all that lies in a cell once, except its chip.</summary>
    static void Hit(int x, int y, bool isNewEvent = true, double seconds = 1)
    {
        // Without a new event the strike counts as part of the previous one, which is how the
        // tests repeat a hit that should be ignored.
        if (isNewEvent) Session.EventCounter();
        Board.BlockCrush(new int2(x, y), beside: false, byUser: true);
        Play(seconds);
    }
}
