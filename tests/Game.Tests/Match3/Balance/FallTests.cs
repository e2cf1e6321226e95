/*
 * Lets chips fall on small boards written as text and compares where they rest, the way they took
 * and the numbers of their steps. BareBoard lays the cells, LetFall then runs the whole fall in
 * one call with no frames played, and the tests read the board back. Coordinates are x,y with y
 * counted from the bottom row, though rows are written from the top.
 */
namespace Purlpaws.Tests.Match3;

public class FallTests : GameTest
{
    readonly FastBalancer balancer = new();
    /// <summary>
    /// Passed by reference and raised by the steps of a fall, so a board at rest leaves it at 10.
    /// </summary>
    int movementID = 10;
    bool infLoop;

    /// <summary>
    /// True when something moved. The balancer takes one list of chips for each column; the tests
    /// don't look at them afterwards.
    /// </summary>
    bool LetFall() => balancer.CalcGravityForSessionAssistant(ChipSpawnMode.OnUpdate,
        Enumerable.Range(0, Slot.AllWidth).Select(static _ => new List<Chip>()).ToArray(), ref movementID, out infLoop);

    /// <summary>
    /// The cells entered, in order and without the starting cell; "!" marks a step that is a jump.
    /// </summary>
    static string PathOf(Chip chip) =>
        string.Join(" ", chip.movePath.Select(static step => $"{step.coord.x},{step.coord.y}{(step.type == MovementType.Immediate ? "!" : "")}"));

    [Theory]
    [InlineData("rg/../..", "../../rg")]
    [InlineData("r./g./.b", "../r./gb")]
    // Where nothing comes from above, chips slide in from beside: from the left first.
    [InlineData("r#g/r.g", ".#g/rrg")]
    [InlineData("#g/.g/.g", "#./.g/gg")]
    [InlineData("r#b/g.b/g.b/g.b", ".#./g.b/gbb/grb")]
    public void ChipsFallAndSlideUntilTheyRest(string before, string after)
    {
        BareBoard.Lay(before.Split('/'));
        Assert.False(balancer.IsEarlyGravityExit());
        Assert.True(LetFall());
        Assert.Equal(after, string.Join("/", BareBoard.Rows));
    }

    [Fact]
    public void AFullBoardRests()
    {
        // The red chip above the tube stays, because the cell under the tube is taken by the green
        // one.
        BareBoard.Lay("rg", "|b", "gr");
        Assert.True(balancer.IsEarlyGravityExit());
        Assert.False(LetFall());
        Assert.Equal(10, movementID);
    }

    [Fact]
    public void EachStepIsOnThePathAndHasANumber()
    {
        BareBoard.Lay("r", "g", ".");
        // Fetched before the fall, since afterwards the chips are in other cells.
        var (upper, lower) = (BareBoard.At(0, 2).chip!, BareBoard.At(0, 1).chip!);
        LetFall();
        Assert.Equal(("0,1", "0,0"), (PathOf(upper), PathOf(lower)));
        // The lower chip has to make room first and gets 11, then the upper one gets 12, which is
        // also where the counter stops.
        Assert.Equal((12, 11, 12), (upper.movementID, lower.movementID, movementID));
    }

    [Fact]
    public void ATubeIsPassedCellByCell()
    {
        BareBoard.Lay("r", "|", "|", ".", ".");
        var chip = BareBoard.At(0, 4).chip!;
        LetFall();
        Assert.Equal("0,3 0,2 0,1 0,0", PathOf(chip));
    }

    [Fact]
    public void OutOfAPortalAChipJumpsIntoItsCell()
    {
        BareBoard.Lay("r.", "g.");
        BareBoard.AddPortal(new int2(0, 0), new int2(1, 1));
        var chip = BareBoard.At(0, 0).chip!;
        LetFall();
        Assert.Equal("1,1! 1,0", PathOf(chip));
        Assert.Equal(["..", "rg"], BareBoard.Rows);
    }

    [Fact]
    public void PortalsThatLeadInACircleAreStopped()
    {
        BareBoard.Lay("r", ".");
        // The way in is the bottom cell and the way out the one above it, so the chip would fall
        // for ever. The call must still return, with infLoop set and an entry in the log.
        BareBoard.AddPortal(new int2(0, 0), new int2(0, 1));
        Assert.True(LetFall());
        Assert.True(infLoop);
        Assert.Contains(Log, entry => entry.Text.Contains("Gravity Timeout!"));
    }
}
