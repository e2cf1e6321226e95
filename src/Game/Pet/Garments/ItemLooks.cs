namespace Purlpaws;

/// <summary>
/// Finds an item's art by its name, and says how its view is built; content/art/garments has the guide.
/// </summary>
static class ItemLooks
{
    const string PatternPrefix = "pattern_";

    /// <returns>Builds a copy of the view, on the main thread.</returns>
    public static Func<Node> Read(Row row, Item item) => item.itemTag switch
    {
        ItemTag.KnittingItem or ItemTag.ShopItem or ItemTag.Accessory => ReadGarment(row, item),
        ItemTag.CatItem => PetBody.Read(row, item),
        ItemTag.PatternItem => ReadPattern(row, item),
        _ => ReadPicture(row, item),
    };

    public static string PictureOf(Item item) => $"items/{item.name}";
    public static string DrawingOf(Item garment) => $"garments/{garment.name}";

    static Func<Node> ReadGarment(Row row, Item item)
    {
        row.Picture(DrawingOf(item));
        GarmentPictures? pictures = null;
        return () => OrNoView(item, () => Garment.Build(item, pictures ??= Open()));

        GarmentPictures Open()
        {
            var opened = new GarmentPictures(GarmentDrawing.Of(item));
            if (item.charSlotType != CharacterSlotType.Accessory) SlotTextures.DrawAhead(opened).Forget();
            return opened;
        }
    }

    static Func<Node> ReadPattern(Row row, Item item)
    {
        var color = row.Parse("colour", Color.Parse, "a colour like #F0453F");
        string tile = $"garments/patterns/{item.name.Replace(PatternPrefix, "")}";
        return () => OrNoView(item, () => Open().Build(item));

        // One colour needs no drawing.
        PatternView Open() => Svg.Exists(tile) ? Svg.Read(tile, svg => new PatternView(tile, color, svg))
            : new PatternView(tile, color, null);
    }

    static Func<Node> ReadPicture(Row row, Item item)
    {
        string art = row.Has("art") ? row.Art("art") : row.Picture(PictureOf(item));
        return () => BuildPicture(item, Art.Get(art));
    }

    /// <summary>A faulty drawing gives an object without a view, so whoever loads it gets null.</summary>
    static Node OrNoView(Item item, Func<Node> build)
    {
        try
        {
            return build();
        }
        catch (Exception fault) when (fault is FormatException or IOException)
        {
            EngineLog.Error($"{item.name} cannot be drawn: {fault.Message}");
            return new Node(item.name);
        }
    }

    /// <summary>An item of one picture looks the same in every place.</summary>
    static Node BuildPicture(Item item, Sprite picture)
    {
        var node = new Node(item.name);
        ItemPartView.Add(node, PartNames.Main, ~EItemPartViewMode.None, picture);
        ItemPlacements.Fit(node.Add(new ItemView { itemModelGuid = item.guid }), picture.Size);
        return node;
    }
}
