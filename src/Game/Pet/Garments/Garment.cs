using Mode = Purlpaws.EItemPartViewMode;

namespace Purlpaws;

/// <summary>
/// Beside the <see cref="ItemView"/> of something to wear: gives its parts the pictures of one piece.
/// </summary>
public sealed class Garment : Component
{
    const Mode Everywhere = ~Mode.None;

    /// <summary>How much of a layer's stitches the paper hides while it has no yarn.</summary>
    const float BlankPaleness = 0.72f;

    readonly GarmentPictures pictures;
    readonly CharacterSlotType slot;
    GarmentPiece shown = GarmentPiece.Flat;

    Garment(GarmentPictures pictures, CharacterSlotType slot) => (this.pictures, this.slot) = (pictures, slot);

    public bool HasSleeves => pictures.Drawing.HasSleeves;

    internal IEnumerable<Sprite> PicturesOnPet => pictures.OnPet;

    /// <summary>
    /// Flat, the view's place is the garment's middle. Worn, it is the seat of its slot, which belongs on the anchor;
    /// an accessory keeps its middle, and has an offset instead.
    /// </summary>
    public void Show(GarmentPiece piece)
    {
        if (piece == shown) return;
        shown = piece;
        var shift = piece == GarmentPiece.Flat || slot == CharacterSlotType.Accessory ? Vector2.Zero
            : -pictures.ToView(piece == GarmentPiece.Worn ? PetField.SeatOf(slot) : PetField.SleeveSeat);
        foreach (var part in Node.Get<ItemView>()!.parts)
        {
            part.Node.LocalPosition = shift;
            part.ShowSprite(pictures.Of(part.PartNameTrimmed, piece));
        }
    }

    /// <summary>Puts the garment's lower edge where its middle was.</summary>
    public void Stand() => Node.LocalPosition = new Vector2(0, SizeOf(pictures).Y / 2 * Node.LocalScale.Y);

    internal static Node Build(Item item, GarmentPictures pictures)
    {
        var (node, drawing) = (new Node(item.name), pictures.Drawing);
        if (drawing.Layers.Length == 0) AddPart(node, pictures, PartNames.Main, Everywhere);
        else AddKnittedParts(node, pictures);

        bool isAccessory = item.charSlotType == CharacterSlotType.Accessory;
        node.Add(new Garment(pictures, item.charSlotType));
        var view = node.Add(new ItemView
        {
            itemModelGuid = item.guid,
            catViewParams = new CatViewParams(drawing.Ears),
            sortType = new ItemViewSortEntry(isAccessory ? drawing.On : AccessorySortType.None),
            AccessoryWardrobeOffset = isAccessory ? -pictures.ToView(PetField.SeatOf(drawing.On)) : Vector2.Zero,
        });
        ItemPlacements.Fit(view, SizeOf(pictures));
        return node;
    }

    static Vector2 SizeOf(GarmentPictures pictures) => pictures.Extent.Size * PetField.Scale;

    static void AddKnittedParts(Node node, GarmentPictures pictures)
    {
        // It comes first, so that whoever asks for one sprite gets the whole garment, in the artist's colours. It is
        // never drawn itself: the layers are.
        var whole = AddPart(node, pictures, PartNames.Main, ~(Mode.CatView | Mode.KnittingView));
        whole.partRenderer!.Enabled = false;

        var paper = new Material("tint");
        paper.Set("_Color", Theme.Colors.Paper);
        paper.Set("_Lerp", BlankPaleness);
        var edges = pictures.Drawing.Layers.ToDictionary(static name => name, pictures.EdgeOf);
        var tags = PriceTagColumn.Beside(edges, ItemPlacements.Scale(ItemPlacements.Needles, SizeOf(pictures)));
        var layers = pictures.Drawing.Groups.Select(GarmentDrawing.IdOf).ToDictionary(static name => name,
            name => AddLayer(node, pictures, name, paper, edges.GetValueOrDefault(name), tags.GetValueOrDefault(name)));
        foreach (var (name, layer) in layers)
        {
            if (!layers.TryGetValue(name + PartNames.Back, out var back)) continue;
            layer.backLayer = back;
            // Both sides are one piece of knitting: yarn that is dropped on the inner one is meant for the layer.
            back.Node.Add(new ItemPartProxy { itemPartView = layer });
        }

        AddPart(node, pictures, PartNames.Contour, Mode.KnittingView);
        AddPart(node, pictures, PartNames.Shine, Everywhere);
    }

    static ItemPartView AddPart(Node node, GarmentPictures pictures, string name, Mode mode) =>
        ItemPartView.Add(node, name, mode, pictures.Of(name, GarmentPiece.Flat));

    /// <param name="edge">Null for a back, which is not seen on the pet.</param>
    static ItemPartView AddLayer(Node node, GarmentPictures pictures, string name, Material paper, Vector2[]? edge,
        KnittingPartParams tag)
    {
        var (layer, sprite) = (new Node(name, node), pictures.Of(name, GarmentPiece.Flat));
        var blank = new Node($"{name} blank", node)
            .Add(new SpriteRenderer { Sprite = sprite, Material = paper, Enabled = false });
        layer.MoveLast();
        return layer.Add(new ItemPartView
        {
            partMode = edge == null ? ~Mode.CatView : Everywhere,
            PrintScale = pictures.PrintScaleOf(name.Replace(PartNames.Back, "")),
            Blank = blank,
            Stitch = Knit.StitchOnPet,
            partRenderer = layer.Add(new SpriteRenderer { Sprite = sprite }),
            itemPartSprite = sprite,
            itemPartCollider = layer.Add(
                new PolygonCollider { Points = edge ?? pictures.EdgeOf(name), Enabled = false }),
            knittingParams = tag,
        });
    }
}
