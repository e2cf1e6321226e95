namespace Purlpaws.Tools;

/// <summary>
/// Writes boards that no designer would: every kind of obstacle beside and inside every other, on portals, belts and
/// turned gravity. What lies in the cells is in <c>MixedBoard.Obstacles</c>.
/// </summary>
public sealed partial class MixedBoard
{
    static readonly string[] colours = ["red", "green", "blue", "yellow"];
    static readonly string[] specials = ["flower", "button", "row", "column", "bird", "multi"];
    static readonly Side[] sides = [Side.Left, Side.Right, Side.Top, Side.Bottom];

    readonly RandomSource dice;
    readonly int width, height;

    /// <summary>The words for the cells. Those without one hold a chip of any colour.</summary>
    readonly Dictionary<int2, string> cells = new();

    /// <summary>The marks of bubbles and pillows.</summary>
    readonly Dictionary<int2, string> layers = new();

    readonly List<string> settings = new(), goals = ["score 40000", "score 900000", "red 60 blue 60"];
    string goal = "score 40000", chips = string.Join(' ', colours);

    MixedBoard(RandomSource dice) => (this.dice, width, height) = (dice, dice.Range(7, 10), dice.Range(7, 10));

    /// <summary>The text of a level that can be read; the same for the same seed.</summary>
    public static string Write(int seed)
    {
        var board = new MixedBoard(new RandomSource(seed));
        board.Fill();
        return board.ToText();
    }

    void Fill()
    {
        Repeat(0, 4, () => Put(AnyCell(), OneIn(3) ? "|" : "#"));
        if (OneIn(3)) Try(TurnGravity);
        Repeat(0, 3, () => settings.Add($"portal {Text(AnyCell())} to {Text(AnyCell())}"));
        Repeat(0, 2, AddBelt);
        Repeat(0, 4, () => settings.Add(
            $"wall {Pick("beads", "beads 2", "bamboo")} {Pick("under", "left")} {Text(AnyCell())}"));
        AddObstacles();
        Repeat(0, 8, () => layers[AnyCell()] = Pick("@", "@2", "~", "~2", "@~"));
        Repeat(0, 2, AddGenerator);
        ChooseGoal();
    }

    void TurnGravity()
    {
        var (from, to) = (AnyCell(), new int2(width - 1, height - 1));
        settings.Add($"fall {Pick("left", "right", "up")} {(OneIn(2) ? "" : $"{Text(from)}..{Text(to)}")}");
    }

    void AddBelt()
    {
        var (at, far) = (AnyCell(), AnyCell());
        settings.Add(OneIn(3)
            ? $"belt {Text(at)} {at.x},{far.y} {Text(far)} {far.x},{at.y} {at.x + Math.Sign(far.x - at.x)},{at.y}"
            : $"belt {Ends(Line(2, 7))}");
    }

    void AddGenerator()
    {
        string where = $"gen {dice.Range(0, width)},{height - 1} chips";
        switch (dice.Range(0, 4))
        {
            case 0:
                settings.AddRange([$"{where} toys", "toys comb 2", $"exit 0,0..{width - 1},0"]);
                goals.Add("toys 2");
                break;
            case 1:
                settings.AddRange([$"{where} thimbles", "thimbles 3 every 2"]);
                goals.Add("thimbles 3");
                break;
            case 2:
                settings.AddRange([$"{where} ducks", "ducks 4 times 2"]);
                chips += " duck";
                break;
            default:
                settings.Add($"{where} {Pick(specials)} 1 every 2");
                break;
        }
    }

    void ChooseGoal()
    {
        string[] all =
            [.. goals, "pillows", "boxes", "bubbles", "pearls", "chicks", "bags", "pyramids", "cushions", "socks"];
        do goal = Pick(all);
        while (!IsPlayable());
    }

    /// <summary>Makes a change, and takes it back if the level is refused: only its reader knows all rules.</summary>
    void Try(Action change)
    {
        var before = (cells: cells.ToList(), layers: layers.ToList(), settings: settings.Count, goals: goals.Count,
            chips);
        change();
        if (IsPlayable()) return;

        Restore(cells, before.cells);
        Restore(layers, before.layers);
        settings.RemoveRange(before.settings, settings.Count - before.settings);
        goals.RemoveRange(before.goals, goals.Count - before.goals);
        chips = before.chips;

        static void Restore(Dictionary<int2, string> all, List<KeyValuePair<int2, string>> old)
        {
            all.Clear();
            foreach (var (cell, word) in old) all[cell] = word;
        }
    }

    bool IsPlayable()
    {
        try
        {
            return !HasCircle(LevelText.Read(ToText()));
        }
        catch (FormatException)
        {
            return false;
        }
    }

    /// <summary>Chips that can fall or slide back to where they were go round for ever as soon as an obstacle cuts off
    /// the new ones. The game can only stop them and log it.</summary>
    static bool HasCircle(LevelProfile level)
    {
        var ways = level.data.ToDictionary(static cell => cell.coord, cell => (int2[])
        [
            level.data.Find(exit => cell.portalId > 0 && exit.portalId == -cell.portalId)?.coord
                ?? cell.coord + cell.gravity,
            cell.coord + cell.gravity.RotateSide(1), cell.coord + cell.gravity.RotateSide(-1),
        ]);
        // Cells that lead to no other are taken away, until only circles are left.
        while (ways.Keys.Where(cell => !ways[cell].Any(ways.ContainsKey)).ToList() is { Count: > 0 } ends)
            ends.ForEach(end => ways.Remove(end));
        return ways.Count > 0;
    }

    string ToText()
    {
        var rows = Enumerable.Range(0, height).Reverse().Select(y => string.Join(' ', Enumerable.Range(0, width)
            .Select(x => cells.GetValueOrDefault(new int2(x, y), ".") + layers.GetValueOrDefault(new int2(x, y)))));
        return string.Join('\n', [$"goal {goal} | moves 14 | colours {chips}", .. rows, .. settings, ""]);
    }

    void Repeat(int least, int most, Action change)
    {
        for (int left = dice.Range(least, most + 1); left > 0; left--) Try(change);
    }

    /// <summary>The first to come keeps a cell.</summary>
    void Put(int2 cell, string word) => cells.TryAdd(cell, word);

    int2 AnyCell() => new(dice.Range(0, width), dice.Range(0, height));

    /// <summary>Cells in a straight line, which stops at the edge of the board.</summary>
    List<int2> Line(int shortest, int longest)
    {
        var line = new List<int2> { AnyCell() };
        var side = Pick(sides);
        for (int length = dice.Range(shortest, longest + 1); line.Count < length && IsInside(line[^1] + side);)
            line.Add(line[^1] + side);
        return line;
    }

    bool IsInside(int2 cell) => cell.IsItHit(0, 0, width - 1, height - 1);
    bool OneIn(int count) => dice.Range(0, count) == 0;
    int UpTo(int most) => dice.Range(1, most + 1);
    T Pick<T>(params T[] choices) => choices[dice.Range(0, choices.Length)];

    static string Text(int2 cell) => $"{cell.x},{cell.y}";
    static string Ends(List<int2> line) => $"{Text(line[0])} {Text(line[^1])}";
}
