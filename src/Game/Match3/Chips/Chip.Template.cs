namespace Purlpaws;

/// <summary>
/// Builds the chips: one template for each type and colour, called as <see cref="ChipInfo.TemplateFor"/> says. All
/// colours of a type share one figure and wear the skin of their colour's name.
/// </summary>
static class ChipTemplates
{
    /// <summary>The child that is seen.</summary>
    public const string Art = "Art";

    static readonly Dictionary<ChipType, string> figures = new();

    /// <summary>What chips of that type look like.</summary>
    public static string FigureOf(ChipType type) => figures[type];

    public static void Register()
    {
        Add<SimpleChip>(ChipType.SimpleChip, "simple_chip", [.. Types.chipColors, .. Types.foodColors]);
        Add<SimpleBomb>(ChipType.SimpleBomb, "flower", Types.chipColors);
        Add<CrossBomb>(ChipType.CrossBomb, "button", Types.chipColors);
        Add<HorBomb>(ChipType.HorBomb, "line_h", Types.chipColors);
        Add<VertBomb>(ChipType.VertBomb, "line_v", Types.chipColors);
        Add<Bird>(ChipType.Bird, "bird", Types.chipColors);
        Add<MultiColorBomb>(ChipType.MultiColorBomb, "rainbow", [ChipColor.Universal]);
        Add<SugarChip>(ChipType.Sugar, "toy", [ChipColor.Uncolored]);
        // Ducks match each other, so they need a colour in common.
        Add<Duck>(ChipType.Duck, "duck", [ChipColor.Random]);
        Add<Thimble>(ChipType.Thimble, "thimble", [ChipColor.Uncolored]);
        Add<Chick>(ChipType.Chick, "chick", [ChipColor.Uncolored]);
        Add<ExtraMoves>(ChipType.ExtraMoves, "moves", [ChipColor.Uncolored]);
        Add<StoneChip>(ChipType.Stone, "pearl", [ChipColor.Uncolored]);
        // It gets its colour when it is put on the board.
        Add<PyramidRing>(ChipType.PyramidRing, "ring", [ChipColor.None]);
    }

    static void Add<TLogic>(ChipType type, string figure, IEnumerable<ChipColor> colors)
        where TLogic : Component, IChipLogic, new()
    {
        var info = Match3Settings.FindChipInfo(type)!;
        figures[type] = "board/" + figure;
        // One template for all colours is a chameleon, which is built elsewhere.
        if (info is { color: true, separate: false }) return;
        foreach (var color in colors)
        {
            string name = info.TemplateFor(color);
            Templates.Register(name, () => Build<TLogic>(name, figures[type], color));
        }
    }

    static Node Build<TLogic>(string name, string figure, ChipColor color) where TLogic : Component, new()
    {
        var chip = new Node(name) { Layer = Match3Scene.Layer };
        var art = new Node(Art, chip)
            .Add(new Skeleton { Data = SkeletonData.Get(figure), SortingLayer = DrawLayers.Chips });
        if (Chip.IsColored(color) && color != ChipColor.Random) art.StartSkin = Types.ChipColorToName(color);

        chip.Add(new TLogic());
        chip.Add(new SpineChipAnimation { skeleton = art });
        if (color == ChipColor.Fish) chip.Add(new GoldenFishesSkeletonSwitcher(art));
        var piece = chip.Add(new Chip { color = color });
        if (Types.chipColors.Contains(color) || typeof(TLogic) == typeof(PyramidRing)) piece.AddShape();
        return chip;
    }
}
