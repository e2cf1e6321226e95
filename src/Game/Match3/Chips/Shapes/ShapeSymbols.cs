namespace Purlpaws;

/// <summary>The symbol of each yarn colour: the outline of its plain chip.</summary>
public static class ColorblindSpritesConfigSO
{
    public static Sprite? GetSprite(ChipColor color) => Types.chipColors.Contains(color)
        ? Art.Get("board/shapes/" + Types.ChipColorToName(color).ToLowerInvariant())
        : null;

    /// <summary>The colour needs no symbol: food has none, nor has anything without a colour of yarn.</summary>
    public static bool IsIgnoreErrorColor(ChipColor color) =>
        Enum.IsDefined(color) && !Types.chipColors.Contains(color);
}

/// <summary>For the board's templates: puts a shape symbol on a coloured piece.</summary>
static class ShapeSymbols
{
    static readonly Vector2 corner = new(52, -52);

    /// <summary>The symbol lies on the chip's art, so that it is hidden and cut together with that.</summary>
    public static void AddShape(this Chip chip) => chip.Node.Add(new ChipColorTag
    {
        _view = AddSymbol(chip.Node.Find(ChipTemplates.Art)!, corner, order: 2,
            icon => new ChipIconInitializer { _icon = icon, _chip = chip }),
    });

    /// <param name="order">That of the blocker's own figure.</param>
    public static void AddShape(this IBlock block, int order = BlockerTemplates.SortingOrder)
    {
        var view = AddSymbol(
            block.Node, corner, order + 3, icon => new BlockColorInitializer { _icon = icon, _block = block });
        block.Node.Add(block is BlockerZone carpet
            ? new BlockerZoneColorTag { _view = view, _blockerZone = carpet }
            : new ChipColorTag { _view = view });
    }

    public static T WithShape<T>(this T part, float size) where T : ChipColoredViewPart
    {
        var view = AddSymbol(part.Node, Vector2.Zero, BlockerTemplates.SortingOrder + 4,
            icon => new ChipPartIconInitializer { _icon = icon, _cakeViewPart = part });
        view.LocalScale = new Vector2(size);
        part.Node.Add(new ChipColorTag { _view = view });
        return part;
    }

    static Node AddSymbol(Node piece, Vector2 at, int order, Func<SpriteRenderer, BaseIconInitializer> newInitializer)
    {
        var view = new Node("Shape", piece) { LocalPosition = at, Active = false };
        var icon = view.Add(new SpriteRenderer { SortingLayer = DrawLayers.Chips, SortingOrder = order });
        view.Add(newInitializer(icon));
        return view;
    }
}
