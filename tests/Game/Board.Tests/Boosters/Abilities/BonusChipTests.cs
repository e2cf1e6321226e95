/*
 * Starts level "4" for each test and checks what BonusGenerator and the start-up boosters do to
 * its live board. The constructor waits for the player's turn, so the moves and chips read
 * afterwards belong to a board at rest. Three tests choose cells or generate a special directly;
 * the others step the game and look at what appears on the board.
 */
namespace Purlpaws.Tests.Match3;

public sealed class BonusChipTests : GameTest
{
    public BonusChipTests()
    {
        StartGame("4");
        AwaitTurn();
    }

    static SessionAssistant Session => Core.Get<SessionAssistant>()!;

    [Theory]
    [InlineData(null)]
    [InlineData(TrackerConditionType.Easier)]
    [InlineData(TrackerConditionType.Harder)]
    public void The_plate_gets_as_many_plain_cells_as_it_asks_for_or_all_that_there_are(TrackerConditionType? steering)
    {
        // Counted once for the loop, which is sound as long as choosing cells leaves the board as
        // it is. With 60 plain chips a request for 20 must give 20, and one for 500 must give 60.
        int plain = Slot.GetAll(null, static chip => chip.chipType == ChipType.SimpleChip).Count;
        foreach (int count in new[] { 1, 3, 20, 500 })
        {
            var cells = BonusGenerator.GetSlotsWithMoves(count, [], Session.FindMoves(), steering);
            Assert.Equal(Math.Min(count, plain), cells.Count);
        }
    }

    [Fact]
    public void A_player_who_needs_help_gets_a_cell_of_the_best_move()
    {
        var moves = Session.FindMoves();
        var cell = Assert.Single(BonusGenerator.GetSlotsWithMoves(1, [], moves, TrackerConditionType.Easier));
        // Any chip of the winning solution will do, so the test does not depend on which of them
        // is picked.
        Assert.Contains(cell.chip, moves.MaxBy(static move => move.potential)!.solution!.chips);
    }

    [Fact]
    public void A_player_who_is_held_back_gets_a_cell_high_up_and_out_of_all_moves()
    {
        // Handing over two moves rules out the cells of two solutions only, which leaves room for
        // a choice in the upper half.
        var moves = Session.FindMoves().Take(2).ToList();
        for (int i = 0; i < 20; i++)
        {
            var cell = Assert.Single(BonusGenerator.GetSlotsWithMoves(1, [], moves, TrackerConditionType.Harder));
            // Rows count upwards and the division drops the remainder: on a board 9 high the limit
            // is row 4.
            Assert.True(cell.coord.y >= Slot.AllHeight / 2);
            Assert.DoesNotContain(moves, move => move.solution!.chips.Contains(cell.chip!));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_special_for_a_cell_without_a_colour_has_one_of_the_levels(bool isEmpty)
    {
        var cell = Slot.GetAll(null, static chip => chip.chipType == ChipType.SimpleChip)[0];
        // Both cases begin by emptying the cell. One stays empty, the other gets a duck, so
        // neither offers the bomb a colour to take over.
        cell.chip!.Release();
        if (!isEmpty)
            Core.Get<FieldAssistant>()!.GetNewChip(cell.coord, ChipType.Duck, default, ChipColor.Random, false);
        BonusGenerator.Generate(cell.coord, ChipType.SimpleBomb);
        Assert.Contains(cell.chip!.color, Game.CurrentLevel!.GetOnUpdateColors());
    }

    [Fact]
    public void A_start_up_booster_sends_its_first_bird_at_once_and_the_next_when_a_tenth_of_the_moves_is_gone()
    {
        ExpectError("[\"ladybird\"]--");
        SUBoosterButton.bag.AddRange([SUBooster.Ladybird, "unknown"]);
        SUBoosterButton.Generate(Slot.folder);
        Assert.Equal(1, BirdsWithin(seconds: 5));
        // The booster that was used has left the bag, while the name that is not known stays in
        // it.
        Assert.Equal(["unknown"], SUBoosterButton.bag);

        // The cast rounds down, so a little more than a tenth is gone: of 30 moves 26 are left.
        Session.movesCount = (int)(Session.totalMoves * 0.89f);
        Assert.Equal(1, BirdsWithin(seconds: 5));
        AwaitTurn();
    }

    [Fact]
    public void A_hint_on_a_cell_goes_by_itself()
    {
        Slot.GetAll()[0].BoosterFlash();
        Assert.Equal(Slot.GetAll()[0].Node.Position, Nodes.First<FxBoosterHintSlot>()!.Node.Position);
        Play(1.5);
        Assert.Null(Nodes.First<FxBoosterHintSlot>());
    }

    /// <summary>Counts the birds that come down from above the board.</summary>
    static int BirdsWithin(int seconds)
    {
        // One slot above the highest cell, so a bird that is over the board itself is not counted.
        float top = Slot.GetAll().Max(static slot => slot.Node.Position.Y) + ProjectParameters.SlotOffset;
        int count = 0;
        bool wasAbove = false;
        for (int frame = 0; frame < seconds * 60; frame++)
        {
            GameLoop.Step();
            bool isAbove = Chip.busyList.Any(chip => chip.chipType == ChipType.Bird && chip.Node.Position.Y > top);
            // Only the change from none above to some above counts. A bird that stays up for 40
            // frames is one, and two that are up together are one as well.
            if (isAbove && !wasAbove) count++;
            wasAbove = isAbove;
        }
        return count;
    }
}
