/*
 * Plays ducks, thimbles, extra moves, toys and pearls on real boards, from the swap or hit that
 * sets them off to the counters of the session. Maps are written top row first, so the last row
 * has height 0, and swaps are chosen to make one certain match. Most effects take time, so a test
 * plays on or steps until something is seen before it checks. ActiveCount tells whether pieces of
 * a kind are left on the board.
 */
namespace Purlpaws.Tests.Match3.Chips;

/// <summary>Chips that are no plain ones and no bombs.</summary>
public class CargoChipTests : BoardTest
{
    /// <summary>
    /// The test framework makes a new object for each test, so the chips that refill the board are
    /// the same in every run.
    /// </summary>
    public CargoChipTests() => RandomSource.Shared.Seed(1);

    /// <summary>
    /// Ends with a line break so that a map can follow directly.
    /// </summary>
    const string Settings = "moves 5 | colours red green blue yellow\n";

    [Fact]
    public void A_duck_leaves_a_bubble_where_it_was()
    {
        Start("goal bubbles 9 | " + Settings + """
            g     b     r     g
            b     r     duck  b
            duck  duck  y     r
            """);

        // The y at 2,0 and the duck above it change places, which puts three ducks in the bottom
        // row.
        Swap(2, 0, Side.Top);

        Assert.All(new[] { 0, 1, 2 }, x => Assert.Equal(1, SlotAt(x, 0).soapBubble?.Level));
        Assert.Equal(0, Duck.ActiveCount);
    }

    [Fact]
    public void A_duck_is_gone_when_the_next_chip_lies_in_its_cell()
    {
        Start("goal bubbles 9 | " + Settings + "g r b\nb duck g\nr g r");
        var (duck, next) = (ChipAt(1, 1), ChipAt(1, 2));
        duck.DestroyChip();
        // Waits for the exact moment the falling chip arrives: by then the duck must be on its way
        // out, or two pieces would be seen in one cell.
        StepUntil(() => next.Node.Position == SlotAt(1, 1).Node.Position, seconds: 1);
        Assert.True(duck.IsReleasing);
    }

    [Fact]
    public void An_arrow_runs_over_the_chips_from_a_resting_toy_to_the_end_of_its_column()
    {
        // The second toy comes from the pool.
        for (int toys = 0; toys < 2; toys++)
        {
            Start("goal toys 1 | exit 0,0..2,0 | " + Settings + "g toy r\nb r g\nr g r");
            var toy = ChipAt(1, 2).Node;
            // No move is made, so the arrow has to start by itself. It is recognised by its layer,
            // and counts once it is lower than the cell under the toy.
            StepUntil(() => toy.GetAllBelow<SpriteRenderer>().Any(static picture => picture.SortingLayer == "SlotFront"
                && picture.Node.Position.Y < SlotAt(1, 1).Node.Position.Y), seconds: 5);
        }
    }

    [Fact]
    public void A_match_beside_takes_a_thimble_and_pays_moves()
    {
        Start("goal thimbles 2 | " + Settings + """
            g        b  r   g
            thimble  g  +3  b
            r        r  y   b
            b        g  r   g
            """);

        // The swap brings a red chip up to 2,1 and makes r r r in that row. The thimble and the +3
        // lie right above its ends, so they are hit from beside and not matched.
        Swap(2, 0, Side.Top);
        Play(2);

        Assert.Equal(1, Session.currentThimblesCount);
        Assert.Equal((0, 0), (Thimble.ActiveCount, ExtraMoves.ActiveCount));
        // Of 5 moves the swap takes one and the chip pays 3, which leaves 7.
        Assert.Equal((5 - 1 + 3, 3), (Session.movesCount, Session.analyticsExtraMovesCollected));
    }

    [Fact]
    public void Moves_that_still_fly_when_a_level_begins_again_are_lost_with_the_old_board()
    {
        const string level = "goal score 9000000 | " + Settings + "g +3 b g\nr g y b";
        Start(level);
        Session.EventCounter();
        ChipAt(1, 1).DestroyChip();
        // Half a second is enough to set the moves flying but not to land them. Were they still
        // paid after the restart, the new level would show 8.
        Play(0.5);
        Start(level);
        Play(2);
        Assert.Equal(5, Session.movesCount);
    }

    [Fact]
    public void A_toy_that_is_down_leaves_the_board()
    {
        Start("goal toys 2 | toys comb 1 | " + Settings + """
            b  g    r  g
            g  toy  g  b
            r  r    y  r
            exit 0,0..3,0
            gen 0,2..3,2 chips
            """);
        var toy = ChipAt(1, 1);
        // A hit does nothing to a toy; it only leaves through an exit.
        toy.DestroyChip();
        Assert.False(toy.destroying);

        // Makes three reds in the bottom row below the toy, which then drops onto its exit at 1,0.
        Swap(3, 0, Side.Left);
        Play(5);

        Assert.Equal(1, Session.targetSugarDropsCount);
        Assert.True(Session.score >= 5000);
        Assert.Equal(0, SugarChip.ActiveCount);
        // A blocker left behind would keep holding up the game after the toy is gone.
        Assert.Empty(Session.matchBlockers);
    }

    [Fact]
    public void A_toy_that_flies_to_its_goal_covers_no_coins_that_rise_meanwhile()
    {
        StartGame();
        Splash.ChosenLevel = new LevelProfileAsset(
            1, "", LevelText.Read("goal toys 2 | " + Settings + "g toy r g\nb r g b\nexit 0,0..3,0"));
        AwaitTurn();
        var art = ChipAt(1, 1).animator!.skeleton;
        Session.EventCounter();
        ChipAt(1, 0).DestroyChip();
        // The toy's art changes to the UI layer when it flies off. The coins must start only then,
        // as their order is compared with art on that same layer.
        StepUntil(() => art.SortingLayer == DrawLayers.UI, seconds: 5);
        CurrencyBubble.CurrencyBubbling(Vector2.Zero, PriceType.Coins, 50);
        Assert.True(Nodes.First<CurrencyBubble>()!.Node.Get<Canvas>()!.SortingOrder > art.SortingOrder);
    }

    /// <summary>A swipe before the toy has left would do nothing.</summary>
    [Fact]
    public void No_turn_begins_while_a_toy_stands_at_its_exit()
    {
        Start("goal toys 2 | toys comb 1 | " + Settings + """
            b  g    r  g
            g  toy  g  b
            r  r    y  r
            exit 0,0..3,0
            gen 0,2..3,2 chips
            """);

        foreach (int x in (int[])[1, 2]) Board.ChipCrush(ChipAt(x, 0));
        // The turn from before the hits may still be on, and waiting for it at once would end
        // immediately. Two steps let the hits take effect first.
        GameLoop.Step(2);
        StepUntil(() => Session.IsPlayersTurn);

        Assert.Equal(1, Session.targetSugarDropsCount);
    }

    [Fact]
    public void A_pearl_is_hit_from_beside_layer_by_layer()
    {
        Start("goal pearls | " + Settings + """
            g  b  y  g  b
            b  r  g  y  r
            r  y  r  g  b
            g  pearl2  y  b  g
            """);
        var pearl = ChipAt(1, 0);

        // Makes r r r in the row above the pearl. That takes one of its two layers, and the chip
        // itself stays in its cell.
        Swap(1, 2, Side.Bottom);
        Assert.Equal(1, pearl.chipBlock!.level);
        Assert.Same(pearl, SlotAt(1, 0).chip);

        Session.EventCounter();
        pearl.chipBlock.BlockCrush(false, BlockCrushParams.None);
        // The first hit takes the last layer, after which the chip may have no block any more. A
        // second hit in the same moment must not count the pearl twice.
        pearl.chipBlock?.BlockCrush(false, BlockCrushParams.None);
        Play(3);

        Assert.Equal(1, Session.currentPearlsCount);
        Assert.True(pearl.IsReleasing);
        Assert.NotNull(SlotAt(1, 0).chip);
    }

    [Theory]
    [InlineData("pearl(bird-r)", ChipType.Bird, BlockType.None)]
    [InlineData("seaweed(box2)", ChipType.None, BlockType.Block)]
    [InlineData("pearl(pearl2)", ChipType.Stone, BlockType.Stone)]
    public void What_a_pearl_hides_lies_in_its_cell_when_it_is_gone(string pearl, ChipType chip, BlockType block)
    {
        // With "fall nowhere" no neighbour can drop into the emptied cell, so what lies there
        // afterwards came out of the pearl.
        Start($"goal score 9000 | {Settings}\ng b y\nb {pearl} r\ng y b\nfall nowhere");
        Session.EventCounter();
        ChipAt(1, 1).chipBlock!.BlockCrush(false, BlockCrushParams.None);
        Play(2);
        var cell = SlotAt(1, 1);
        Assert.Equal((chip, block),
            (cell.chip?.chipType ?? ChipType.None, cell.GetBlockLogic()?.type ?? BlockType.None));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(6)]
    public void Pearls_that_sink_before_the_first_move_keep_their_layers(int seed)
    {
        RandomSource.Shared.Seed(seed);
        // The raw text starts with an empty line, which ends the line of settings before the map
        // begins.
        Start("goal pearls | moves 25 | colours purple green blue red" + """

            .  .      .       .       .      .
            .  pearl  .       .       pearl  .
            .  .      pearl3  .       .      .
            .  .      .       pearl2  .      .
            .  .      .       .       .      .
            .  .      .       .       .      .
            """);

        var levels = Chip.GetAll(static chip => chip.isBlock).Select(chip => chip.chipBlock!.level);
        // The pearls may have sunk to other cells, so the layers are compared in sorted order and
        // not by place: two single ones, one of 2 and one of 3.
        Assert.Equal([1, 1, 2, 3], levels.Order());
    }
}
