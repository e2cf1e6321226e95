/*
 * Lets whole small boards fall and checks where the chips end, which way they took and which new
 * ones came. Boards are written as rows from the top down, and LetFall runs the balancer's gravity
 * on the live board, so Build has to come first. The fall leaves its results in the fields made,
 * movementID and isEndless, which the tests read afterwards.
 */
namespace Purlpaws.Tests.Match3;

/// <summary>
/// How all the chips of a board fall together; the ways of single ones are in <see cref="WayTests"/>.
/// </summary>
public class FallTests : EmptyBoardTest
{
    readonly FastBalancer balancer = new Balancer().fastBalancer;
    List<Chip>[] made = [];
    /// <summary>
    /// Handed on by reference, so that a fall counts on from here; it stays at 10 when nothing
    /// moves.
    /// </summary>
    int movementID = 10;
    bool isEndless;

    bool LetFall(ChipSpawnMode spawnMode = ChipSpawnMode.None)
    {
        // One list for each column, made anew for each fall, so that new chips of an earlier one
        // don't mix in.
        made = Enumerable.Range(0, Slot.AllWidth).Select(static _ => new List<Chip>()).ToArray();
        return balancer.CalcGravityForSessionAssistant(spawnMode, made, ref movementID, out isEndless);
    }

    /// <summary>
    /// Writes the way as cells "x,y", with "!" after a step that is made at once, such as one
    /// through a portal.
    /// </summary>
    static string PathOf(Chip chip) => string.Join(' ', chip.movePath.Select(static step =>
        $"{step.coord.x},{step.coord.y}{(step.type == MovementType.Immediate ? "!" : "")}"));

    [Theory]
    [InlineData("r g / . . / . .", ". . / . . / r g")]
    [InlineData("r . / g . / . b", ". . / r . / g b")]
    // Where nothing comes from above, chips slide in from beside: from the left first.
    [InlineData("r # g / r . g", ". # g / r r g")]
    [InlineData("# g / . g / . g", "# . / . g / g g")]
    [InlineData("r # b / g . b / g . b / g . b", ". # . / g . b / g b b / g r b")]
    // Who comes through a portal goes first.
    [InlineData("r # # # / g . # # / g g # b / portal 3,0 to 1,1", "r # # # / g b # # / g g # .")]
    public void Chips_fall_and_slide_until_they_rest(string before, string after)
    {
        Build(before);
        Assert.False(balancer.IsEarlyGravityExit());
        Assert.True(LetFall());
        Assert.Equal(after, Rows);
    }

    [Fact]
    public void A_full_board_rests()
    {
        Build("r g / | b / g r");
        Assert.True(balancer.IsEarlyGravityExit());
        Assert.False(LetFall(ChipSpawnMode.OnUpdate));
        Assert.Equal(10, movementID);
    }

    [Fact]
    public void New_chips_fill_a_column_one_after_another()
    {
        Build(". / . / r");
        Assert.True(LetFall(ChipSpawnMode.OnUpdate));
        Assert.Equal([SlotAt(0, 1).chip!, SlotAt(0, 2).chip!], made[0]);
        Assert.Equal(["0,2 0,1", "0,2"], made[0].Select(PathOf));
        // Three steps take the numbers 11 to 13. The first chip comes in and drops once, which
        // leaves it with 12; the second only comes in and has 13.
        Assert.Equal([12, 13], made[0].Select(static chip => chip.movementID));
        Assert.Equal(13, movementID);
    }

    [Fact]
    public void Toys_that_are_due_come_in_place_of_new_chips()
    {
        Build(". . / . . / . . / gen 0,2 chips toys | toys comb 2 every 4",
            static level => level.target = FieldTarget.SugarDrop);
        Session.creatingSugarDropsCount = 5;
        LetFall(ChipSpawnMode.OnUpdate);

        var toys = Chip.GetAll(static chip => chip.chipType == ChipType.Sugar);
        Assert.Equal([SlotAt(0, 1).chip!, SlotAt(0, 2).chip!], toys);
        // Of the three new chips the first is no toy, and the two toys follow it. Five were due,
        // so 3 are left.
        Assert.Equal(toys, made[0].Skip(1));
        Assert.Equal(3, Session.creatingSugarDropsCount);
        Assert.True(balancer.IsEarlyGravityExit());
    }

    [Theory]
    [InlineData("r / | / | / . / .", "0,4", "0,3 0,2 0,1 0,0")]
    [InlineData(". . / r . / portal 0,0 to 1,1", "0,0", "1,1! 1,0")]
    public void The_way_is_kept_for_the_eye(string board, string from, string way)
    {
        Build(board);
        var coord = from.Split(',').Select(int.Parse).ToArray();
        var chip = ChipAt(coord[0], coord[1]);
        LetFall();
        // Each cell passed is kept, not only the last: from 0,4 down to 0,0 the way has four
        // steps.
        Assert.Equal(way, PathOf(chip));
    }

    [Fact]
    public void From_the_mouth_of_a_full_portal_a_chip_slides_like_any_other()
    {
        Build("r . b / # . g / portal 0,1 to 2,1");
        SlotAt(1, 1).block = new Block { type = BlockType.Block };
        // The block was put in after the board was built, so the shadows have to be worked out
        // again before the fall.
        SlotGravity.Reshading();
        var chip = ChipAt(0, 1);
        LetFall();
        Assert.Equal("1,0", PathOf(chip));
    }

    [Fact]
    public void Portals_that_lead_in_a_circle_are_stopped()
    {
        ExpectError("Gravity Timeout!");
        // Joins the two cells of the column by a portal, so that the chip that drops is carried
        // back up. Such a fall has no rest to reach; it is cut off and told by isEndless, while
        // LetFall still returns true because chips moved.
        Build("r / .", static level => (level.data[0].portalId, level.data[1].portalId) = (-1, 1));
        Assert.True(LetFall());
        Assert.True(isEndless);
        Assert.Contains(Log, static entry => entry.Text.Contains("Gravity Timeout!"));
    }
}
