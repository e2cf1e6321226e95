using Mode = Purlpaws.EItemPartViewMode;

namespace Purlpaws;

/// <summary>
/// The view of a pattern yarn: a spool of it, and the materials that paint other things with its tile.
/// </summary>
sealed class PatternView
{
    /// <summary>The drawing of a spool. Its thread is filled with the SVG pattern <see cref="Yarn"/>.</summary>
    const string SpoolArt = "garments/patterns/spool";

    internal const string Yarn = "yarn";

    /// <summary>How often the tile is repeated on a thread or a button, whatever its size.</summary>
    static readonly Vector2 tilesOnUI = new(2);

    /// <summary>The tile of a yarn of one colour, which needs no drawing.</summary>
    static readonly Area plainTile = new(0, 0, 24, 24);

    readonly string name, tile;
    readonly Area tileField;
    readonly Color color;

    /// <param name="svg">The drawing of the tile; null for a yarn of that one colour.</param>
    /// <exception cref="FormatException">The tile cannot be read.</exception>
    public PatternView(string name, Color color, string? svg)
    {
        var root = svg == null ? null : Svg.Parse(svg);
        (this.name, this.color) = (name, color);
        tileField = root == null ? plainTile : Svg.ViewBox(root);
        tile = Svg.Rect(tileField.Grown(2), $"""fill="{Svg.Hex(color)}" """) + string.Concat(root?.Elements() ?? []);
    }

    public Node Build(Item item)
    {
        var node = new Node(item.name);
        var size = Art.Get(SpoolArt).Size;
        ItemPartView.Add(node, PartNames.Main, ~Mode.None,
            Art.Compose($"{name}#spool", size, new(0.5f), () => Spool(size)));

        var cloth = new Material("pattern");
        cloth.SetTexture(ItemPartView.PatternTexture, Art.Compose($"{name}#tile", tileField.Size * PetField.Scale,
            new(0.5f), () => Svg.Document(tileField, PetField.Scale, tile)));
        var onUI = cloth.Copy();
        onUI.SetTiling(ItemPartView.PatternTexture, tilesOnUI, Vector2.Zero);
        Carrier(PartNames.PatternCloth).Material = cloth;
        Carrier(PartNames.PatternUI).Material = onUI;
        Carrier(PartNames.PatternParticle).Color = color;

        ItemPlacements.Fit(node.Add(new ItemView { itemModelGuid = item.guid }), size);
        return node;

        SpriteRenderer Carrier(string part) => ItemPartView.Add(node, part, Mode.None, null).partRenderer!;
    }

    string Spool(Vector2 size) => Svg.Document(new Area(0, 0, size.X, size.Y), 1, Svg.Text($"""
        <pattern id="{Yarn}" patternUnits="userSpaceOnUse" width="{tileField.Width}" height="{tileField.Height}"
        patternTransform="rotate(-14) scale(.62)"><g transform="translate({-tileField.X} {-tileField.Y})">{tile}</g>
        </pattern>
        {string.Concat(Svg.Read(SpoolArt, Svg.Parse).Elements())}
        """));
}
