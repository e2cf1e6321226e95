namespace Purlpaws.Tests.Match3;

/// <summary>Boards with obstacles, but with only those chips that a test puts there.</summary>
public abstract class EmptyBoardTest : BoardTest
{
    /// <summary>A board without chips. Its lines are divided by strokes.</summary>
    protected static void Build(string text, Action<LevelProfile>? change = null)
    {
        Game.CurrentLevel = LevelText.Read("moves 9 | colours red blue green | goal score 100\n" + text.Replace(" / ", "\n"));
        foreach (var cell in Game.CurrentLevel.data) cell.spawnSettings.RemoveAll(static entry => !entry.spawnBlock);
        change?.Invoke(Game.CurrentLevel);
        if (!Core.Exists<FieldAssistant>())
        {
            GameStart.RegisterPieces();
            Match3Scene.Build();
        }
        Board.BuildBoard(Game.CurrentLevel);
    }

    protected static Chip Put(string cell)
    {
        var coord = cell.Split(',').Select(int.Parse).ToArray();
        return SlotAt(coord[0], coord[1]).chip = new Node("Chip").Add(new Chip());
    }

    /// <summary>Everything falls to its last cell; with generators, they fill the board. Returns the new chips.</summary>
    protected static List<Chip> Fall(ChipSpawnMode spawnMode = ChipSpawnMode.None)
    {
        int movement = 0;
        var made = Enumerable.Range(0, Slot.AllWidth).Select(static _ => new List<Chip>()).ToArray();
        SlotGenerator.ResetFrameSpawnStatics();
        Session.balancer.fastBalancer.CalcGravityForSessionAssistant(spawnMode, made, ref movement, out bool isEndless);
        Assert.False(isEndless);
        SlotGenerator.OnGravityEnd(Session.swapEventDelayed);
        return made.SelectMany(static column => column).ToList();
    }
}
