/*
 * Checks what Board.StartLevel builds and when it may be called. Building takes a while, during
 * which Board.loading is set, so a test has to wait for its end before it looks at the chips.
 */
namespace Purlpaws.Tests.Match3;

public class StartTests : BoardTest
{
    const string Settings = "goal score 9000 | moves 9 | colours red blue green\n";

    [Fact]
    public void A_board_starts_without_a_match_and_with_a_move()
    {
        var level = LevelText.Read(Settings + ". . . .\n. # . .\n. . . .");
        // Ten seeds make a lucky layout unlikely. The seed is set before building, because the
        // chips are drawn then; twelve cells less one hole give 11 chips.
        for (int seed = 0; seed < 10; seed++)
        {
            RandomSource.Shared.Seed(seed);
            if (seed == 0) Start(level);
            else Restart();
            Assert.Equal(11, Chip.GetAll().Count);
            Assert.False(Session.IsAnySolution());
            Assert.True(Session.balancer.IsAnyMoveAvailable());
        }
    }

    [Fact]
    public void A_board_that_cannot_be_played_is_built_all_the_same()
    {
        // Three cells in a row hold no move, as a swap only reorders the same three chips.
        // Building has to end all the same instead of searching on.
        Start(Settings + ". . .");
        Assert.Equal(3, Chip.GetAll().Count);
    }

    [Fact]
    public void A_second_call_starts_nothing()
    {
        Start(Settings + ". . .\n. . .");
        int boards = 0;
        Board.onFieldCreated += () => boards++;
        // The second call comes while the first board is being built and is ignored; the third
        // comes afterwards and builds again. That makes two, as the board from Start was finished
        // before counting began.
        Board.StartLevel();
        Board.StartLevel();
        Play(0.2);
        Board.StartLevel();
        Play(0.2);
        Assert.Equal(2, boards);
    }

    static void Restart()
    {
        Board.StartLevel();
        StepUntil(static () => !Board.loading, seconds: 1);
    }
}
