namespace Purlpaws;

// For those who work on the balancers: the board in the log, and cells marked in colour.
public static partial class M3Helper
{
    const string Absent = "--.--", ColorizerName = "colorizer_";

    /// <summary>What is printed of each cell.</summary>
    [Flags]
    public enum PrintType
    {
        None = 0,
        ChipType = 1,
        ChipColor = 2,
        Name = 4,
        BlockType = 8,
        Jelly = 16,
        Bubble = 32,
        Sugar = 64,
    }

    /// <summary>A line for each column; as errors, so that no filter hides them.</summary>
    public static void PrintSlots(PrintType printType)
    {
        EngineLog.Error("--- ||| --- ||| ---");
        EngineLog.Error("New slots result:");
        for (int x = 0; x < Slot.AllWidth; x++)
        {
            EngineLog.Error(string.Concat(Enumerable.Range(0, Slot.AllHeight)
                .Select(y => $"[{x},{y}] {GetPrintValue(Slot.GetSlot(x, y), printType)}")));
        }
    }

    public static string GetPrintValue(Slot? slot, PrintType printType)
    {
        var chip = slot?.chip;
        string name = !printType.HasFlag(PrintType.Name) ? ""
            : slot == null ? $"CName: {Absent}" : $"CName: {slot.Node.Name}, ";
        return name
            + Column(PrintType.ChipType, "CType", chip == null ? null : GetChipTypePrintName(chip.chipType))
            + Column(PrintType.ChipColor, "Color", chip == null ? null : GetChipColorPrintName(chip.color))
            + Column(PrintType.BlockType, "BType", slot?.block?.type.ToString())
            + Column(PrintType.Jelly, "Jelly", slot?.jelly == null ? null : "yes ")
            + Column(PrintType.Sugar, "Sugar", slot?.sugarDropSlot == true ? "yes " : null)
            + Column(PrintType.Bubble, "Buble", slot?.soapBubble == null ? null : "yes ");

        string Column(PrintType column, string title, string? value) =>
            printType.HasFlag(column) ? $"{title}: {value ?? Absent}, " : "";
    }

    public static string GetChipTypePrintName(ChipType type) => type switch
    {
        ChipType.None => "NoNE",
        ChipType.Random => "RND_",
        ChipType.SimpleChip => "SMPL",
        ChipType.SimpleBomb => "BoMb",
        ChipType.CrossBomb => "CROS",
        ChipType.MultiColorBomb => "MULT",
        ChipType.Sugar => "TOY_",
        ChipType.Bird => "BURD",
        ChipType.Duck => "DucK",
        ChipType.Thimble => "THIM",
        ChipType.ExtraMoves => "EXMV",
        ChipType.HorBomb => "HBOM",
        ChipType.VertBomb => "VBOM",
        ChipType.Stone => "STON",
        _ => "NuLL",
    };

    public static string GetChipColorPrintName(ChipColor color) => color switch
    {
        ChipColor.None => "NoNE",
        ChipColor.Random => "RND_",
        ChipColor.Red => "RED_",
        ChipColor.Green => "gREN",
        ChipColor.Blue => "BLUE",
        ChipColor.Yellow => "YEL_",
        ChipColor.Purple => "PURP",
        ChipColor.Pink => "PINK",
        ChipColor.Lemon => "LEMN",
        ChipColor.DarkBlue => "DBLU",
        ChipColor.DarkGreen => "DgRN",
        ChipColor.Fish => "FISH",
        ChipColor.Universal => "UNIV",
        ChipColor.Uncolored => "UNCL",
        _ => "NuLL",
    };

    /// <summary>Lays a colour over the ground of a cell; a shade if none is given.</summary>
    public static void ColorizeSlot(Slot? slot, Color? color = null, string namePart = "")
    {
        if (slot?.look is not { } look) return;
        new Node(ColorizerName + namePart, slot.Node).Add(new SpriteRenderer
        {
            Sprite = look.Ground.Sprite, Color = color ?? new Color(0, 0, 0, 0.3f),
            SortingLayer = DrawLayers.Slots, SortingOrder = look.Ground.SortingOrder + 1,
        });
    }

    public static void ClearColorizers() => Slot.ForEach(static slot => ClearColorizer(slot.coord));

    public static void ClearColorizer(int x, int y) => ClearColorizer(new int2(x, y));

    public static void ClearColorizer(int2 coord)
    {
        foreach (var picture in Slot.GetSlot(coord)?.Node.GetAllBelow<SpriteRenderer>() ?? [])
            if (picture.Node.Name.StartsWith(ColorizerName, StringComparison.Ordinal)) picture.Node.Destroy();
    }
}
