/*
 * Builds a match-3 scene without a window, lets a fixed board come to rest, and measures time and
 * allocated bytes of single operations on it. Each result goes to Timer.Report with a limit. The
 * measurements share one session, so they need a board that stays as it is.
 */
namespace Purlpaws.Tools;

/// <summary>What a board costs without a picture: while it rests, and when it is asked for matches and moves.</summary>
static class BoardBench
{
    /// <summary>A full board without a match.</summary>
    public const string Level = """
        goal score 9000000 | moves 30 | colours red green blue yellow purple
        r g y r g y r b
        y r g b r g b p
        g y r b p y r g
        r g p y r g y r
        y r b p g p b y
        b y r g b g y p
        y b g r y b g r
        g r p y r g y b
        p g b r p y b r
        """;

    public static void Run()
    {
        // Leftovers of an earlier bench would distort the numbers, hence a reset here and another
        // at the end.
        ResetGame();
        GameStart.RegisterPieces();
        Match3Scene.Build();
        (Game.CurrentLevel, Game.CurrentLevelNumber) = (LevelText.Read(Level), 1);
        Core.Get<FieldAssistant>()!.StartLevel();
        GameLoop.Step(10);
        var session = Core.Get<SessionAssistant>()!;
        session.OnGameplayStart();
        // A hint would set the resting board in motion and add its own cost to the frames.
        session.BlockHint = true;
        // Lets the start of the level run out before anything is measured.
        GameLoop.Step(300);

        Timer.Report("a frame of a resting board", Timer.Milliseconds(1000, () => GameLoop.Step()), "ms", 0.5);
        Timer.Report("a frame of a resting board", Timer.Bytes(1000, () => GameLoop.Step()), "bytes", 100);
        Timer.Report("looking for a match", Timer.Bytes(100, () => session.IsAnySolution()), "bytes", 0);
        Timer.Report("looking for a move", Timer.Bytes(100, () => session.balancer.IsAnyMoveAvailable()), "bytes", 200);
        Timer.Report("rating all moves", Timer.Milliseconds(100, () => session.FindMoves()), "ms", 1);
        Timer.Report("a fall that moves nothing", Timer.Bytes(100, () => session.GravityUpdate()), "bytes", 0);
        GameLoop.Reset();
    }
}
