/*
 * Checks the compact copy of a board and the balancer's look-ahead on small boards. CopyOf builds
 * the live board first and fills the copy from it, so that both describe the same cells. The tests
 * then ask the copy for matches, patterns, shadows and the worth of moves. The look-ahead for a
 * match works on the live slots instead, so that test remembers the field and restores it.
 */
using Copy = Sorrel.FieldState;

namespace Purlpaws.Tests.Match3;

/// <summary>What the copy of a board finds on it, and what the look-ahead expects of a match.</summary>
public class SimulationTests : EmptyBoardTest
{
    static Copy CopyOf(string rows)
    {
        Build(rows);
        // The size comes from the live board, so this has to follow Build.
        var copy = new Copy(Slot.AllWidth, Slot.AllHeight);
        copy.CacheDynamicData();
        return copy;
    }

    [Theory]
    [InlineData("r r r", SolutionType.Linear, 3)]
    [InlineData("r g b / r b g / r r r", SolutionType.Linear, 5)]
    [InlineData("r r / r r", SolutionType.Square, 4)]
    [InlineData("r r g / r r r", SolutionType.Linear | SolutionType.Square, 6)]
    [InlineData("r r g r", SolutionType.None, 0)]
    public void A_match_is_found_from_its_corner(string rows, SolutionType type, int count)
    {
        // Index 0 is the lower left cell. Where three go up and three across from it, the corner
        // counts once, which gives 5.
        CopyOf(rows).FindSolution(0, -1, out var found, calcPotential: false);
        Assert.Equal((type, count), (found.type, found.count));
    }

    [Fact]
    public void Only_a_new_chip_is_recoloured_for_a_special()
    {
        // The green chip on top could go down into the middle of the four red ones.
        var copy = CopyOf("b g g b g / r r b r r");
        int mover = new int2(2, 1).ToIndex(copy.height);
        Assert.Equal(0, Patterns().Length);

        // Puts the green chip in again as a newly generated one, which makes it free to be
        // recoloured. As red it could go down and complete five in the bottom row.
        copy.SpawnChip(mover, ChipType.SimpleChip, ChipColor.Green, generationId: mover, genIndex: 1);
        var pattern = Assert.Single(Enumerable.Range(0, Patterns().Length).Select(i => Patterns()[i]));
        Assert.Equal((mover, 1, ChipColor.Red), (pattern[0], pattern.Length, pattern.targetColor));

        // Searches the copy as it stands at the call, so the same call finds nothing before the
        // new chip and one pattern after it.
        RefList<PowerupPattern> Patterns()
        {
            var found = new RefList<PowerupPattern>();
            copy.AddMulticolorPatterns(found, new(), new(), numRecolors: 1, hl: false, hlList: null);
            return found;
        }
    }

    [Theory]
    [InlineData("box . . / . . . / . . . / portal 0,2 to 2,1")]
    [InlineData("box . . / . . . / . . . / wall beads no-fall under 0,2")]
    [InlineData(". . . / box . . / . . . / fall up")]
    public void The_copy_has_the_shadows_of_the_board(string rows)
    {
        var copy = CopyOf(rows);
        // The shadows are worked out in the copy itself and not taken over, so two separate
        // calculations are compared.
        copy.Reshade();
        Assert.Equal(Slot.GetAll().Select(static slot => slot.GetShadow()),
            copy.slotData.Select(static cell => cell.shadow));
    }

    [Theory]
    [InlineData(". . . . / . . . . / . . . . / r g r r", 0, 3, false)]
    [InlineData(". . . r / . r r g / . . . . / . . . .", 2, 2, true)]
    public void Only_moves_around_a_cell_count_there(string rows, int x, int y, bool isAround)
    {
        var copy = CopyOf(rows);
        int all = copy.AllMovesPotentials();
        // Rules out a board without moves, on which the next comparison would hold by itself.
        Assert.NotEqual(0, all);
        // The first board has its move in the bottom row, three rows below 0,3 and out of reach.
        // On the second the swap of 3,2 and 3,3 lies right beside 2,2.
        Assert.Equal(isAround ? all : 0,
            copy.AllMovesPotentialsAtRadius(new int2(x, y).ToIndex(copy.height), radius: 1));
    }

    [Fact]
    public void A_foreseen_match_hits_each_obstacle_once_and_leaves_a_netted_chip()
    {
        Build("r box3 g / r r r / net(r) b g");
        var before = Balancer.RememberFieldState(calcEnable: true);
        var matches = Session.balancer.FindSolutions(markDestroy: true, useCachedSolutions: false,
            calcPotential: false);
        Session.balancer.RemoveChipsFromSlots(Session.balancer.ProceedSolutions(matches, colorize: false, null));

        // The box has matched chips both at its left and below it, yet it goes down only from 3 to
        // 2.
        Assert.Equal(2, SlotAt(1, 2).block!.level);
        // The netted chip is part of the match too, but only the net goes and the chip stays.
        Assert.Equal((false, true), (SlotAt(0, 0).hasBlock, SlotAt(0, 0).hasChip));
        Assert.False(SlotAt(2, 1).hasChip);

        Balancer.RestoreFieldState(before);
        Assert.Equal((3, true, true), (SlotAt(1, 2).block!.level, SlotAt(0, 0).hasBlock, SlotAt(2, 1).hasChip));
    }

    /// <summary>
    /// The numbers 0 to 9 are given out of order, so a band goes by rank and not by place: 0.7 to 1
    /// gives 7, 8 and 9. The draws 0 to 99 take the place of a random number and reach the whole
    /// band.
    /// </summary>
    [Theory]
    [InlineData(0.7f, 1f, new[] { 7, 8, 9 })]
    [InlineData(0f, 0.3f, new[] { 0, 1, 2 })]
    [InlineData(0.3f, 0.6f, new[] { 3, 4, 5, 6 })]
    public void A_try_is_drawn_from_its_band(float min, float max, int[] band) =>
        Assert.Equal(band, Enumerable.Range(0, 100)
            .Select(draw => Balancer.SelectPotential([5, 2, 9, 0, 7, 4, 1, 8, 3, 6], min, max, out _))
            .Distinct().Order());
}
