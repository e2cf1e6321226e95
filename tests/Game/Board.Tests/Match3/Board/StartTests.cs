namespace Purlpaws.Tests.Match3;

public class StartTests : BoardTest
{
    const string Settings = "goal score 9000 | moves 9 | colours red blue green\n";

    [Fact]
    public void ABoardStartsWithoutAMatchAndWithAMove()
    {
        var level = LevelText.Read(Settings + ". . . .\n. # . .\n. . . .");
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
    public void ABoardThatCantBePlayedIsBuiltAllTheSame()
    {
        Start(Settings + ". . .");
        Assert.Equal(3, Chip.GetAll().Count);
    }

    [Fact]
    public void ASecondCallStartsNothing()
    {
        Start(Settings + ". . .\n. . .");
        int boards = 0;
        Board.onFieldCreated += () => boards++;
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
