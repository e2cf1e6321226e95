namespace Purlpaws.Tests.Match3;

/// <summary>A level as text, a few swaps, and a look at what the board is like then.</summary>
public abstract class BoardTest : GameTest
{
    protected static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    protected static FieldAssistant Board => Core.Get<FieldAssistant>()!;

    /// <summary>Starts a level, or another one on the same board, and waits until the player may begin.</summary>
    protected static void Start(string level, int number = 1) => Start(LevelText.Read(level), number);

    protected static void Start(LevelProfile level, int number = 1)
    {
        if (!Core.Exists<FieldAssistant>())
        {
            GameStart.RegisterPieces();
            Match3Scene.Build();
        }
        Game.CurrentLevel = level;
        Game.CurrentLevelNumber = number;
        Board.StartLevel();
        GameLoop.Step();
        StepUntil(() => !Board.loading, seconds: 5);
        Session.OnGameplayStart();
        Settle();
    }

    /// <summary>Plays until the board rests, and the game has seen it.</summary>
    protected static void Settle()
    {
        StepUntil(() => !Session._IsLocked && Board.IsIdleOrNoneState() && !Session.IsAnySolution());
        GameLoop.Step();
    }

    /// <summary>The player's swipe, and all that comes of it.</summary>
    protected static void Swap(int x, int y, Side side)
    {
        Chip.Swap(ChipAt(x, y), side, swipeSpeed: 1);
        GameLoop.Step(2);
        Settle();
    }

    protected static Slot SlotAt(int x, int y) =>
        Slot.GetSlot(x, y) ?? throw new ArgumentException($"There is no cell at {x}, {y}");

    protected static Chip ChipAt(int x, int y) =>
        SlotAt(x, y).chip ?? throw new ArgumentException($"There is no chip at {x}, {y}");
}
