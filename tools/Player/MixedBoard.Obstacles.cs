/*
 * Puts the obstacles on a mixed board, as words in cells, marks in layers and lines in settings
 * that ToText later joins. Each Add method runs through Repeat and Try, which undoes it if the
 * level can't be read or has a circle. All choices come from the shared dice, so changing the
 * order or number of draws changes the board of a seed.
 */
namespace Purlpaws.Tools;

public sealed partial class MixedBoard
{
    static readonly Dictionary<Side, string> arrows = new()
    {
        [Side.Left] = "<",
        [Side.Right] = ">",
        [Side.Top] = "^",
        [Side.Bottom] = "v",
    };

    /// <summary>Adds obstacles, large ones first while there is room.</summary>
    void AddObstacles()
    {
        Repeat(0, 2, () => AddSquare($"firework{UpTo(4)}-{Pick(specials)}-{Pick(specials)}"));
        Repeat(0, 2, () => AddSquare($"cake-{Colours(dice.Range(3, 6))}"));
        Repeat(0, 1, () => AddSquare(Carpet()));
        Repeat(0, 2, AddNeedle);
        Repeat(0, 2, AddTape);
        Repeat(0, 2, AddVine);
        Repeat(0, 2, AddSoap);
        Repeat(0, 1, AddPyramid);
        Repeat(0, 2, AddSock);
        Repeat(4, 12, () => Put(AnyCell(), OneIn(5) ? AnyChip() : SmallObstacle()));
    }

    /// <summary>
    /// The word goes in the first cell and the other three point back towards it. Put doesn't check
    /// the edge, but ToText leaves out cells beyond it.
    /// </summary>
    void AddSquare(string word)
    {
        var at = AnyCell();
        string[] parts = [word + Filling(), "<" + Filling(), "^" + Filling(), "^" + Filling()];
        // Wraps all four parts in one large carpet: a cake without filling becomes
        // carpet3-red(cake-...), and its neighbour <(<).
        if (OneIn(4)) parts = [$"{Carpet()}({parts[0]})", $"<({parts[1]})", $"^({parts[2]})", $"^({parts[3]})"];
        foreach (var (cell, part) in new[] { at, at + Side.Right, at + Side.Bottom, at + int2.bottomRight }.Zip(parts))
            Put(cell, part);
    }

    void AddNeedle()
    {
        var line = Line(2, 4);
        Put(line[0], "needle" + Filling());
        foreach (var (before, cell) in line.Zip(line.Skip(1))) Put(cell, arrows[Utils.SideFromCoords(cell, before)]);
    }

    /// <summary>
    /// At the edge a line can be a single cell. The bag then keeps it and the scissors are dropped,
    /// since Put never overwrites.
    /// </summary>
    void AddTape()
    {
        var line = Line(2, 6);
        Put(line[0], "bag" + Filling());
        Put(line[^1], "scissors");
        settings.Add($"tape {Ends(line)}");
    }

    void AddVine()
    {
        var line = Line(2, 5);
        Put(line[0], "pot" + Filling());
        settings.Add($"vine {Ends(line)} grown {dice.Range(0, line.Count)}");
    }

    void AddSoap()
    {
        var line = Line(2, 8);
        Put(line[0], OneIn(5) ? "box(soap)" : "soap");
        settings.Add($"slide {Ends(line)}");
    }

    void AddPyramid()
    {
        var (colour, rings) = (Pick(colours), UpTo(3));
        Put(AnyCell(), $"pyramid{rings}-{colour}{Filling()}");
        // Three rings need ring1 to ring3, all in the pyramid's colour, each inside a holder.
        for (int ring = 1; ring <= rings; ring++)
            Put(AnyCell(), $"{Pick("box", "net", "egg2", "clock3")}(ring{ring}-{colour})");
    }

    void AddSock()
    {
        var at = AnyCell();
        // The mark replaces any earlier one in two columns and three rows: from 2,1 it covers 2,1
        // to 3,3.
        settings.Add($"sock {Pick("r", "2", "3", "O", "L")} {Text(at)}");
        for (int x = 0; x < 2; x++)
            for (int y = 0; y < 3; y++) layers[at + new int2(x, y)] = "~";
    }

    string Carpet() => $"carpet{UpTo(15)}-{Pick(colours)}";

    /// <summary>
    /// Filling can call this again, but only one time in four, so the nesting comes to an end.
    /// </summary>
    string SmallObstacle() => dice.Range(0, 10) switch
    {
        0 => $"box{UpTo(3)}{Filling()}",
        1 => $"net{UpTo(2)}{Filling()}",
        2 => $"egg{UpTo(3)}{Filling()}",
        3 => $"clock{UpTo(6)}{Filling()}",
        4 => $"moth{UpTo(2)}({AnyChip()})",
        5 => $"{Pick("pearl", "seaweed")}{UpTo(3)}{Filling()}",
        6 => $"basket{UpTo(3)}-{Pick("red", "purple", "fish")}-{UpTo(6)}",
        7 => $"beads-{Colours(3)}{Filling()}",
        8 => $"cushion{UpTo(3)}-{Pick(colours)}{Filling()}",
        _ => Carpet() + Filling(),
    };

    /// <summary>Chooses what comes out of an obstacle: nothing, a chip, or another obstacle.</summary>
    string Filling() => OneIn(2) ? "" : $"({(OneIn(2) ? AnyChip() : SmallObstacle())})";

    string AnyChip() => OneIn(2) ? Pick(specials) : Pick(".", "red", "duck", "thimble", "toy", "+2");

    string Colours(int count) => string.Join('-', Enumerable.Range(0, count).Select(_ => Pick(colours)));
}
