namespace Purlpaws.Tests.Match3;

/// <summary>Cells and chips without a level around them, for rules that need no more.</summary>
static class BareBoard
{
    static readonly Dictionary<char, ChipColor> colors = new()
    {
        ['r'] = ChipColor.Red, ['g'] = ChipColor.Green, ['b'] = ChipColor.Blue, ['y'] = ChipColor.Yellow, ['f'] = ChipColor.Fish,
    };

    /// <summary>Rows from the top down: a letter is a chip, "." an empty cell, "#" a hole, "|" a tube, "M" the multicolour chip,
    /// "B", "C", "H", "V" a red flower, button, row and column bomb, "T" a thimble, "S" a toy.</summary>
    public static void Lay(params string[] rows)
    {
        Slot.InitGrid(rows[0].Length, rows.Length, new Node("Slots"));
        for (int x = 0; x < Slot.AllWidth; x++)
            for (int y = 0; y < Slot.AllHeight; y++)
                if (rows[^(y + 1)][x] is not '#' and var sign) AddCell(new int2(x, y), sign);

        Slot.ForEach(static slot => slot.FindNeighbours());
        Slot.CacheGravity();
        SlotGravity.Reshading();
    }

    /// <summary>The board as rows again; chips other than plain ones as "*".</summary>
    public static string[] Rows => Enumerable.Range(1, Slot.AllHeight).Select(static row => string.Concat(
        Enumerable.Range(0, Slot.AllWidth).Select(x => SignOf(Slot.GetSlot(x, Slot.AllHeight - row))))).ToArray();

    public static Slot At(int x, int y) => Slot.GetSlot(x, y)!;

    /// <summary>A wall beside or above a cell.</summary>
    public static void AddWall(int x, int y, Side side, WallType type)
    {
        var abilities = type == WallType.BambooWall ? WallAbility.BambooWall : WallAbility.BeadsWall;
        At(x, y).SetWall(side, new WallData(type, 1, abilities));
        At(x, y)[side]?.SetWall(side.MirrorSide(), new WallData(type, 1, abilities));
        Slot.CacheGravity();
    }

    public static void AddPortal(int2 from, int2 to)
    {
        foreach (var (coord, id) in new[] { (from, 1), (to, -1) })
        {
            var slot = Slot.GetSlot(coord)!;
            slot.portal = slot.Node.Add(new Portal());
            slot.portal.Init(id);
        }
        Slot.CacheGravity();
        SlotGravity.Reshading();
    }

    static void AddCell(int2 coord, char sign)
    {
        var slot = new Node("Slot", Slot.folder).Add(new Slot { coord = coord });
        slot.Node.LocalPosition = Slot.PlaceOf(coord);
        slot.slotGravity.gravityDirection = Side.Bottom;
        Slot.AddToGrid(slot);
        if (sign == '|') slot.tube = slot.Node.Add(new Tube());
        if (sign is '.' or '|') return;

        var (logic, color) = MakeLogic(sign);
        slot.chip = new Node("Chip").Add(new Chip { color = color });
        slot.chip.SetLogic(logic);
        slot.chip.Node.LocalPosition = Vector2.Zero;
    }

    static (IChipLogic, ChipColor) MakeLogic(char sign) => sign switch
    {
        'M' => (new MultiColorBomb(), ChipColor.Universal),
        'B' => (new SimpleBomb(), ChipColor.Red),
        'C' => (new CrossBomb(), ChipColor.Red),
        'H' => (new HorBomb(), ChipColor.Red),
        'V' => (new VertBomb(), ChipColor.Red),
        'T' => (new Thimble(), ChipColor.Uncolored),
        'S' => (new SugarChip(), ChipColor.Uncolored),
        _ => (new SimpleChip(), colors[sign]),
    };

    static char SignOf(Slot? slot) => slot switch
    {
        null => '#',
        { isTube: true } => '|',
        { chip: null } => '.',
        { chip: { chipType: ChipType.SimpleChip } chip } => colors.First(pair => pair.Value == chip.color).Key,
        _ => '*',
    };
}
