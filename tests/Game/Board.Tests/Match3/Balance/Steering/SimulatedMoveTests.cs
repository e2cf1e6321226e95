/*
 * Compares the planner's outcome of one fixed move with that of the live board. Each test lays a
 * small board on which nothing falls, lets the planner work the move out, keeps the result as
 * text, and then makes the same swap for real. The plan has to come first, because the swap
 * changes the board that it starts from.
 */
namespace Purlpaws.Tests.Match3;

/// <summary>The planner's board goes through a move as the live one does.</summary>
public sealed class SimulatedMoveTests : SteeringTest
{
    /// <summary>The chip at 2,2 goes down.</summary>
    static readonly Move move = new() { from = new int2(2, 2), to = new int2(2, 1), solution = new Solution() };

    /// <summary>Nothing falls, so chance has no part.</summary>
    static void StartStill(string rows) => Start($"""
        goal pink 99 | moves 9 | colours red green blue yellow purple pink | fall nowhere
        {rows.Replace(" / ", "\n")}
        """);

    /// <summary>
    /// Rows are given from the top, so y is 2, 1 and 0. In the first case the red at 2,2 changes
    /// places with the yellow below it and completes r r r in the middle row, over pillows of two
    /// layers and one.
    /// </summary>
    [Theory]
    // Matches, and the specials that they make.
    [InlineData("g b r y g / r~2 r~1 y b p / b y g p b")]
    [InlineData("g b r y g / r r y r p / b y g p b")]
    [InlineData("g b r y g / r r y r r / b y g p b")]
    [InlineData("g b r y g / g r y b p / b r r p b")]
    [InlineData("y y r b g / r r y b p / b p g p b")]
    // Specials in a match.
    [InlineData("g b r y g / r flower-red y b p / b y g p b")]
    [InlineData("g b r y g / r button-red y thimble p / b y g p b")]
    [InlineData("g b r y g / row-red r y column-blue p / b y g p b")]
    // Two specials.
    [InlineData("g b flower-red y g b / r y flower-blue b p g / b y g p b y")]
    [InlineData("g b flower-red y g / r y button-blue b p / b y g p b")]
    [InlineData("g b row-red y g / r y column-blue b p / b y g p b")]
    [InlineData("g b multi y g / r y b g p / b y g p b")]
    [InlineData("g box2 multi y g / r y multi g~2 p / b y g p b")]
    // Obstacles.
    [InlineData("box2 box1(bird-blue) r y g / r r y box1 p / b egg2 g p b")]
    [InlineData("g b r y g / net2(red) r y b p / b y g p b")]
    [InlineData("g b r y g / net1(red) r y b p / b y g p b")]
    [InlineData("g pearl2 r y g / r r y pearl1 p / b y g p b")]
    [InlineData("g thimble r y g / r r y b p / +5 y g p b")]
    [InlineData("cushion2-red cushion2-blue r y g / r r y b p / beads-r-g-b y g p b")]
    [InlineData("g b r cake-r-g-b < / r r y ^ ^ / b y g p b")]
    [InlineData("pyramid1-red box1(ring1-red) r y g / r r y b p / b y g p b")]
    [InlineData("pyramid2-red box1(ring1-red) r y g / r r y b p / b y g p box1(ring2-red)")]
    [InlineData("g b r y g / r r y b p / b y g p b / wall beads 2 left 1,1")]
    public void A_move_ends_as_the_planner_foresees(string rows)
    {
        StartStill(rows);
        Session.DD.CalcMoveWithAutomatches(move, Session.lastMovementId);
        string foreseen = Describe(Session.DD.PlannedState);
        // Without this, a plan and a swap that both did nothing would pass as equal.
        Assert.NotEqual(foreseen, DescribeLiveBoard());

        Swap(2, 2, Side.Bottom);

        Assert.Equal(DescribeLiveBoard(), foreseen);
    }

    [Theory]
    [InlineData("g b r y g / r bird-red y b p / b y g p b")]
    [InlineData("g b r y g / r moth2(red) y b p / b y g p b")]
    [InlineData("g box1(.) r y g / r r y b p / b y g p b")]
    public void Birds_moths_and_boxes_repeat_the_planners_choices(string rows)
    {
        StartStill(rows);
        // The session's own choiceData is passed in, so the targets picked while planning are
        // there for the live move to repeat. Otherwise the two could choose differently and the
        // boards would part.
        Session.DD.Work(move, Session.lastMovementId, new(TrackerConditionType.Harder), Session.choiceData);
        string foreseen = Describe(Session.DD.PlannedState);

        Swap(2, 2, Side.Bottom);

        Assert.Equal(DescribeLiveBoard(), foreseen);
    }
}
