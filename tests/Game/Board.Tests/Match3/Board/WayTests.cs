namespace Purlpaws.Tests.Match3;

/// <summary>Where chips come to rest, and which of them goes first.</summary>
public class WayTests : EmptyBoardTest
{
    [Theory]
    // Straight down, and in any other direction.
    [InlineData(". . . / . . .", "1,1", "1,0")]
    [InlineData(". . . / . . . / fall right", "0,1", "2,1")]
    [InlineData(". . . / . . . / . . . / fall up", "0,0", "0,2")]
    [InlineData(". . . / . . . / fall nowhere", "0,1", "0,1")]
    // Tubes let chips through; a run that leads nowhere keeps them at its end.
    [InlineData(". / | / | / .", "0,3", "0,0")]
    [InlineData(". / | / |", "0,2", "0,0")]
    [InlineData(". | | . / fall right", "0,0", "3,0")]
    // Out of the other end of a portal, even if that lies higher.
    [InlineData(". . / . . / . . / portal 0,1 to 1,1", "0,2", "1,0")]
    [InlineData(". . / . . / . . / portal 0,0 to 1,2", "0,2", "1,0")]
    // Round a wall that stops the fall, whatever its direction.
    [InlineData(". . . / . . . / wall bamboo under 1,1", "1,1", "0,0")]
    [InlineData(". . / . . / . . / fall left / wall bamboo left 1,1", "1,1", "0,2")]
    [InlineData(". . / . . / . . / fall right / wall bamboo left 1,1", "0,1", "1,2")]
    // Both ways round the corner are closed.
    [InlineData(". / . / wall bamboo under 0,1", "0,1", "0,1")]
    public void A_chip_comes_to_rest(string level, string from, string to)
    {
        Build(level);
        var chip = Put(from);
        Fall();
        Assert.Equal(to, $"{chip.slot!.coord.x},{chip.slot.coord.y}");
    }

    [Fact]
    public void Who_comes_through_a_tube_goes_before_those_who_slide()
    {
        Build(". # / | . / . .");
        var (falling, sliding) = (Put("0,2"), Put("1,1"));
        Put("1,0");
        Fall();
        Assert.Equal(new int2(0, 0), falling.slot!.coord);
        Assert.Equal(new int2(1, 1), sliding.slot!.coord);
    }

    [Fact]
    public void Below_a_closed_tube_the_others_slide_in()
    {
        // The cell beside the box has nothing below it, and its chip can't get into the tube either.
        Build(". box1 . . / . | # . / . . . . / . . . .");
        Fall(ChipSpawnMode.All);
        Assert.True(SlotAt(1, 1).hasChip);
    }

    [Fact]
    public void An_obstacle_shades_the_cell_behind_it_wherever_the_fall_goes()
    {
        foreach (string fall in new[] { "down", "up", "left", "right" })
        {
            Build($". . . / . box1 . / . . . / fall {fall}");
            var gravity = SlotAt(1, 1).slotGravity.gravityDirection;
            Assert.Equal(new int2(1, 1) + gravity,
                Assert.Single(Slot.GetAll(static slot => slot.slotGravity.shadow)).coord);
        }
    }
}
