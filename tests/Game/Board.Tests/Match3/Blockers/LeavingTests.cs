/*
 * Starts an obstacle's show, leaves the level after a varying number of frames and checks that
 * nothing is carried over. Provoke lays the board and sets it going, and Outcome sums up chips and
 * blocks as one string. The result of an undisturbed run is recorded first and compared with a run
 * made after all the interruptions, which would expose damaged pools or shared state.
 */
namespace Purlpaws.Tests.Match3.Blockers;

/// <summary>A level can be left in the middle of any obstacle's show.</summary>
public class LeavingTests : BlockerTest
{
    [Theory]
    [InlineData("soap(r) g b box2 r g", "slide 0,4 5,4")]
    [InlineData("clock(bird-r) g b y r clock4", "")]
    [InlineData("basket3-purple g b y r g", "")]
    [InlineData("scissors box2 b bag(bird-r) r g", "tape 3,4 0,4")]
    [InlineData("pot g b y r g", "vine 0,4 5,4 grown 1")]
    [InlineData("r g firework-bird < y r\nnet(bird-r) y ^ ^ g y", "")]
    [InlineData("beads-r-r-r(box) g b y r g", "")]
    [InlineData("cake-r-r-r(box) < b y r g\n^ ^ y r g y", "")]
    [InlineData("carpet3-red(box) < b y r g\nbox ^ y r g y", "")]
    [InlineData("net(ring1-red) g b pyramid-red r g", "")]
    [InlineData("> needle(box) b y r g", "")]
    [InlineData("pearl(beads-r-r-r) g b y r pearl(bird-r)", "")]
    [InlineData("cushion3-red g b y r cushion-blue", "goal cushions")]
    [InlineData("r~ g~ b y r g", "sock 2 0,4 turned")]
    public void Nothing_of_it_is_in_the_next_level_and_it_works_there_again(string rows, string path)
    {
        // A row that brings its own goal replaces the default one; otherwise the path goes on a
        // settings line of its own.
        string settings = path.StartsWith("goal") ? path : $"goal score 9000000\n{path}";
        Provoke(rows, settings);
        Rest();
        string undisturbed = Outcome();

        // Leaves at frames 0, 7, 14 and so on up to 196, so 29 different moments of the show are
        // cut off.
        for (int frames = 0; frames < 200; frames += 7)
        {
            Provoke(rows, settings);
            GameLoop.Step(frames);
            Lay("r g b y r g");
            // The new board has plain chips only, so any block, tape, bubble, hidden object or
            // chip without a slot must stem from the level before.
            Assert.DoesNotContain(Slot.folder!.GetAllBelow<Component>(inactive: true),
                static piece => piece is IBlock or TapePart or SoapBubble or HiddenObject or Chip { slot: null });
            Rest();
            Assert.True(Session.IsPlayersTurn);
        }

        Provoke(rows, settings);
        Rest();
        Assert.Equal(undisturbed, Outcome());
    }

    [Fact]
    public void Chips_that_have_just_lost_their_cells_go_back_to_the_pool_too()
    {
        Lay("r g b y r g");
        var (replaced, leaving) = (ChipAt(0, Y), ChipAt(2, Y));
        Session.Abandon();
        // The assignment pushes the first chip out of its slot, and hiding takes the other from
        // its own. ReleaseField must still find both, though no slot leads to them.
        SlotAt(0, Y).chip = ChipAt(1, Y);
        leaving.HideChip(collection: false);
        Board.ReleaseField();
        Assert.Equal((true, true), (replaced.IsReleasing, leaving.IsReleasing));
    }

    static void Provoke(string rows, string settings)
    {
        Lay(rows, settings);
        // A fixed seed makes the runs comparable, since the outcome includes colours drawn at
        // random.
        Session.random.Init(1);
        for (int i = 0; i < 3; i++)
        {
            Hit(0, Y, color: ChipColor.Red);
            Session.CollectTarget(ChipType.SimpleChip, ChipColor.Red, 1);
            Board.JellyCrush(new int2(i, Y));
        }
        // A needle of two cells needs four hits, one more than the loop gives.
        if (SlotAt(0, Y).block is ChargedNeedle) Hit(0, Y);
    }

    static string Outcome() => string.Join(' ',
        Slot.GetAll().Select(static slot => $"{slot.chip?.color}{slot.block?.type}{slot.block?.level}"));
}
