namespace Purlpaws.Tests.Match3.Blockers;

/// <summary>Small boards on which nothing falls, hit by hand: only the obstacle under test changes them.</summary>
public abstract class BlockerTest : BoardTest
{
    /// <summary>The lowest rows of every board: they hold a move that touches no row above them.</summary>
    const string Footer = "l k l k l k\nk l k l k l\nl k f k l k\nf f l f k l";

    /// <summary>The lowest of a test's own rows.</summary>
    protected const int Y = 4;

    /// <summary>Rows of six cells, and settings after them.</summary>
    protected static void Lay(string rows, string settings = "goal score 9000000") =>
        Start(LevelOf(rows, settings));

    protected static string LevelOf(string rows, string settings = "goal score 9000000") =>
        $"{rows}\n{Footer}\nmoves 9 | colours red green blue yellow | fall nowhere | {settings}";

    /// <summary>Hits the obstacle of a cell once.</summary>
    protected static void Hit(int x, int y, bool isNewEvent = true, bool force = false,
        ChipColor color = ChipColor.None)
    {
        if (isNewEvent) Session.EventCounter();
        Board.BlockCrush(new int2(x, y), beside: false, force, byUser: true, color);
    }

    /// <summary>A move of the player far from the obstacles, and all turns after it. Only once a board.</summary>
    protected static void Move()
    {
        Chip.Swap(ChipAt(2, 1), Side.Bottom, swipeSpeed: 1);
        Rest();
    }

    /// <summary>Plays until every obstacle has had its turn.</summary>
    protected static void Rest()
    {
        int quiet = 0;
        StepUntil(() => (quiet = Session.IsBusy ? 0 : quiet + 1) > 10, seconds: 30);
    }

    protected static T BlockAt<T>(int x, int y) where T : IBlock => Assert.IsType<T>(SlotAt(x, y).block);

    protected static void AssertRefused(string rows, string settings, string reason) => Assert.Equal(reason,
        Assert.ThrowsAny<FormatException>(() => LevelText.Read(LevelOf(rows, settings))).Message);
}
