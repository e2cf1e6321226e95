namespace Purlpaws.Tests.Match3;

/// <summary>Boards with obstacles, but with only those chips that a test names or puts there.</summary>
public abstract class EmptyBoardTest : BoardTest
{
    /// <summary>The lines are divided by slashes; "." is an empty cell.</summary>
    protected static void Build(string text, Action<LevelProfile>? change = null)
    {
        Game.CurrentLevel = LevelText.Read("moves 9 | colours red blue green | goal score 100\n"
            + text.Replace(" / ", "\n"));
        foreach (var cell in Game.CurrentLevel.data)
            cell.spawnSettings.RemoveAll(static entry =>
                !entry.spawnBlock && entry.spawnChipIdentity == ChipIdentity.RandomSimpleChip);
        change?.Invoke(Game.CurrentLevel);
        if (!Core.Exists<FieldAssistant>())
        {
            GameStart.RegisterPieces();
            Match3Scene.Build();
        }
        Board.CreateField(Game.CurrentLevel);
    }

    /// <summary>The board in the same way: plain chips by their letter, others as "*".</summary>
    protected static string Rows => string.Join(" / ", Enumerable.Range(1, Slot.AllHeight).Select(static row =>
        string.Join(' ', Enumerable.Range(0, Slot.AllWidth)
            .Select(x => SignOf(Slot.GetSlot(x, Slot.AllHeight - row))))));

    protected static Chip Put(string cell)
    {
        var coord = cell.Split(',').Select(int.Parse).ToArray();
        return SlotAt(coord[0], coord[1]).chip = new Node("Chip").Add(new Chip());
    }

    /// <summary>Everything falls to its last cell; unless the mode is None, generators fill the board.
    /// Returns the new chips.</summary>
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

    static char SignOf(Slot? slot) => slot switch
    {
        null => '#',
        { isTube: true } => '|',
        { chip: null } => '.',
        { chip: { chipType: ChipType.SimpleChip } chip } => char.ToLowerInvariant(chip.color.ToString()[0]),
        _ => '*',
    };
}
