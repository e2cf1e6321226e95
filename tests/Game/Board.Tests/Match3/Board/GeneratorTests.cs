/*
 * Tests which chips generators make, in what order and where they appear. A test builds a small
 * level, lets it fill with Fall and looks at the new chips. PassMoves sets the number of moves
 * that the generators go by, so it has to run before the Fall that should see it.
 */
namespace Purlpaws.Tests.Match3;

public class GeneratorTests : EmptyBoardTest
{
    [Fact]
    public void What_the_level_wants_first_comes_first()
    {
        // Four cells are filled: three with the wanted chips in their order, the fourth with
        // green, the colour that the generator is left with.
        Build(". / . / . / . / gen 0,3 chips first red blue bird-red",
            static level => level.GetSlotDataAt(new int2(0, 3))!.generatorColors = ChipColorFlags.Green);
        Assert.Equal("Red SimpleChip, Blue SimpleChip, Red Bird, Green SimpleChip",
            Names(Fall(ChipSpawnMode.OnUpdate)));
    }

    /// <summary>
    /// After one move the bomb is due and takes the first place; the wanted red is not lost but
    /// comes next.
    /// </summary>
    [Fact]
    public void What_the_level_wants_waits_while_a_bonus_goes_before_it()
    {
        Build(". / . / gen 0,1 chips multi 1 every 1 first red");
        PassMoves(1);
        Assert.Equal("Universal MultiColorBomb, Red SimpleChip", Names(Fall(ChipSpawnMode.OnUpdate)));
    }

    /// <summary>
    /// A new chip still stands at its starting point, measured from its cell. With a fall to the
    /// left it comes from the right, at 1,0.
    /// </summary>
    [Theory]
    [InlineData("down", 0, 1)]
    [InlineData("up", 0, -1)]
    [InlineData("left", 1, 0)]
    [InlineData("right", -1, 0)]
    public void New_chips_appear_beyond_the_cell_from_which_they_fall(string fall, int x, int y)
    {
        Build($". / fall {fall}");
        var way = Vector2.Normalize(Fall(ChipSpawnMode.OnUpdate).Single().Node.LocalPosition);
        Assert.Equal(new Vector2(x, y), way);
    }

    /// <summary>
    /// Two birds come at the third move and again at the sixth, none at the start. The chips are
    /// released after each fall to make room for the next.
    /// </summary>
    [Fact]
    public void Specials_come_so_many_in_a_fall_and_then_after_so_many_moves()
    {
        Build(". / . / . / . / gen 0,3 chips bird 2 every 3");
        var specials = new List<int>();
        for (int move = 0; move < 8; move++)
        {
            specials.Add(Fall(ChipSpawnMode.OnUpdate).Count(static chip => chip.chipType == ChipType.Bird));
            Slot.ForEach(static slot => slot.chip?.Release());
            PassMoves(move + 1);
        }
        Assert.Equal([0, 0, 0, 2, 0, 0, 2, 0], specials);
    }

    [Fact]
    public void Ducks_come_among_the_chips_but_no_more_than_the_level_allows()
    {
        RandomSource.Shared.Seed(1);
        Start(LevelFiles.Read("test/ducks")!);
        var ducks = new List<int>();
        for (int fall = 0; fall < 5; fall++)
        {
            // The ducks of the fall before go with the other chips, so each fall starts without
            // any.
            Chip.ForEach(static chip => chip.Release());
            ducks.Add(Fall(ChipSpawnMode.OnUpdate).Count(Chip.HasType(ChipType.Duck)));
        }
        Assert.Equal([2, 2, 2, 2, 2], ducks);
        Assert.DoesNotContain(ChipColor.Random, Game.CurrentLevel!.GetOnUpdateColors());
    }

    /// <summary>
    /// Sets the count by reflection and does not add to it, so callers pass the total.
    /// </summary>
    static void PassMoves(int count) =>
        typeof(SessionAssistant).GetProperty(nameof(Session.swapEventDelayed))!.SetValue(Session, count);

    static string Names(List<Chip> chips) =>
        string.Join(", ", chips.Select(static chip => $"{chip.color} {chip.chipType}"));
}
