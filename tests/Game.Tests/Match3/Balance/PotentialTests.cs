/*
 * Checks how much a cell is worth to the balancer, depending on the level's goal, what lies around
 * the cell and how deep it is. Each test sets the goal with Aim, lays a board and reads the value
 * through PotentialOf. The value is cached, so after a change to a board that has already been
 * read, Slot.DirtyAllChips has to come before the next reading.
 */
namespace Purlpaws.Tests.Match3;

public class PotentialTests : GameTest
{
    static int PotentialOf(int x, int y) => BareBoard.At(x, y).cacheData.simplePotential.Value;

    static void Aim(FieldTarget target) => Game.CurrentLevel = new LevelProfile { target = target };

    static void AddBox(int x, int y, int level) => BareBoard.At(x, y).block = new Block { type = BlockType.Block, level = level, destroyType = IBlock.DestroyType.UserOnly };

    /// <summary>
    /// A goal that has nothing to do with boxes gives the same 23 as no goal; only the Block goal
    /// lifts the value.
    /// </summary>
    [Theory]
    [InlineData(FieldTarget.Block, 221)]
    [InlineData(FieldTarget.Jelly, 23)]
    [InlineData(FieldTarget.None, 23)]
    public void ABoxBesideIsWorthMostWhereTheGoalWantsIt(FieldTarget target, int potential)
    {
        Aim(target);
        BareBoard.Lay("r.");
        AddBox(1, 0, level: 2);
        Assert.Equal(potential, PotentialOf(0, 0));
    }

    [Fact]
    public void DeepCellsAreWorthMoreAndHalvesGoToTheEvenSide()
    {
        Aim(FieldTarget.Jelly);
        BareBoard.Lay("r.", "r.", "r.", "r.", "r.");
        AddBox(1, 0, level: 1);
        AddBox(1, 4, level: 1);
        // 11 times 1.5 and 11 times 1.1.
        Assert.Equal((16, 12), (PotentialOf(0, 0), PotentialOf(0, 4)));
    }

    [Fact]
    public void AToyWantsTheWayDownCleared()
    {
        Aim(FieldTarget.SugarDrop);
        BareBoard.Lay("S.", "gr", "gr");
        Assert.Equal(1, PotentialOf(1, 0));
        // This cell lies under the toy, the one before it in the column beside.
        Assert.Equal(27, PotentialOf(0, 0));
        BareBoard.At(0, 0).sugarDropSlot = true;
        Slot.DirtyAllChips();
        Assert.Equal(157, PotentialOf(0, 0));
    }

    [Fact]
    public void AWantedColourCountsOnceItIsBeingCollected()
    {
        Aim(FieldTarget.Color);
        Game.CurrentLevel!.targetEachColorCount.Add(new LevelProfile.ColorCount(ChipColor.Red, 9));
        // The session's list holds what is still to be collected, the level's list what was asked
        // for. While both say 9, red is worth no more than green.
        var left = new Node("Session").Add(new SessionAssistant()).countOfEachTargetCount;
        left.Add(new LevelProfile.ColorCount(ChipColor.Red, 9));
        BareBoard.Lay("rg");
        Assert.Equal((1, 1), (PotentialOf(0, 0), PotentialOf(1, 0)));

        // Now 6 of 9 are left, so collecting has begun. AddCount returns the new entry, which must
        // be put back into the list.
        left[0] = left[0].AddCount(-3);
        Slot.DirtyAllChips();
        Assert.Equal((221, 1), (PotentialOf(0, 0), PotentialOf(1, 0)));
    }
}
