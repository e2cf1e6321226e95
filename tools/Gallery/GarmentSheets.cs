/*
 * Pictures garments, yarn patterns and items outside any level, one contact sheet at a time. Draw
 * starts a stage only to have the game and its ItemDB running, sorts out which garments have
 * drawings and saves the sheets that are asked for. Load dresses a view of an item by stepping the
 * game until it is ready, TakePet puts such views on a pet, and Take renders a node into a
 * picture. Nodes live only for their picture: whoever loads a view or builds a stand destroys it
 * afterwards.
 */
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>
/// A sheet for each garment: on the needles, in a cell, in motion, and on every pet in changing yarns. Two more have
/// the patterns and all items.
/// </summary>
static class GarmentSheets
{
    public const int Tile = 250;
    const int InRow = 6, ItemTile = 130, ItemsInRow = 12;

    /// <summary>
    /// A fixed area, so that pets and poses appear at the same scale and can be compared.
    /// </summary>
    public static readonly Area AroundPet = Area.Around(new Vector2(10, 255), new Vector2(580));
    static readonly (string Clip, float Time)[] poses = [("jump", 0.35f), ("sad", 1)];

    /// <param name="names">Such as "hat_beret", "patterns" or "items"; none for all that are drawn.</param>
    public static void Draw(string folder, string[] names)
    {
        using var stage = new Stage(level: "1");
        AwaitTurn();
        var items = Core.Get<ItemDB>()!.dataList.ConvertAll(static asset => asset.item);
        var garments = items.FindAll(static item => item.charSlotType != CharacterSlotType.None);
        var drawn = garments.FindAll(static item => Svg.Exists(ItemLooks.DrawingOf(item)));
        // Garments without a drawing are only reported; they get no sheet of their own and are
        // left out of the items sheet too.
        foreach (var missing in garments.Except(drawn)) Console.WriteLine($"{missing.name} has no drawing");

        string[] patterns = [.. items.Where(static item => item.itemTag == ItemTag.PatternItem).Select(it => it.guid)];
        foreach (var garment in drawn.Where(item => Wanted(item.name)))
            DrawGarment(garment, patterns, drawn).Save(Path.Combine(folder, $"garment-{garment.name}.png"));
        if (Wanted("patterns")) DrawPatterns(drawn, items).Save(Path.Combine(folder, "patterns.png"));
        if (Wanted("items")) DrawItems(items.Except(garments).Concat(drawn)).Save(Path.Combine(folder, "items.png"));

        bool Wanted(string name) => names.Length == 0 || names.Contains(name);
    }

    static ContactSheet DrawGarment(Item garment, string[] patterns, List<Item> all)
    {
        var sheet = new ContactSheet(Tile, InRow);
        var view = Load(garment, EItemPartViewMode.KnittingView);
        sheet.Add("on the needles", Take(view.Node, view.Bounds));
        // A garment without a layer 0 has no such picture.
        if (view.GetItemPart($"{PartNames.Layer}0") is { } layer)
        {
            layer.SetColor(ChipColor.Purple, forceBackLayer: true, animate: false, isPreviewMode: false);
            layer.KnitIn(1);
            // The picture is taken while the knitting is under way, 0.55 seconds after it began.
            Play(0.55);
            sheet.Add("half knitted", Take(view.Node, view.Bounds));
        }
        view.Node.DestroyNow();
        // Turn 2 is one of those with a pattern, so the cell shows the first pattern in the lowest
        // layer.
        view = Load(garment, EItemPartViewMode.ChestView, Yarns(2, patterns));
        sheet.Add("in a cell", Take(view.Node, view.Bounds));
        view.Node.DestroyNow();

        string[] pets = Pets();
        // DistinctBy keeps the first item of each slot. With the garment in front it holds its own
        // slot, and the other slots go to the first garment in the list that fits.
        var outfit = all.Prepend(garment).DistinctBy(static item => item.charSlotType).ToArray();
        sheet.Add("with others", TakePet(pets[0], outfit, 0, patterns));
        foreach (var pose in poses) sheet.Add(pose.Clip, TakePet(pets[0], [garment], 1, patterns, pose));
        // What comes before fills the row of six, or five places of it without the half knitted
        // picture; either way the pets start on a new row.
        sheet.EndRow();
        // The pet's number is also the turn of the yarns, so pets 2 and 5 wear the first and the
        // second pattern.
        foreach (var (i, pet) in pets.Index()) sheet.Add(pet, TakePet(pet, [garment], i, patterns));
        return sheet;
    }

    /// <summary>Each yarn with a print or a rare colour, and a jumper of it.</summary>
    static ContactSheet DrawPatterns(List<Item> garments, List<Item> items)
    {
        var sheet = new ContactSheet(Tile, InRow);
        // This garment has to exist and have a drawing, as only drawn ones are passed in.
        var jumper = garments.Find(static item => item.name == "jumper_second_breakfast")!;
        foreach (var pattern in items.FindAll(static item => item.itemTag == ItemTag.PatternItem))
        {
            // Each layer gets the same pattern and the same first colour, so the jumpers differ
            // only by pattern. With two pictures for each yarn, a row holds three yarns.
            var yarn = new CatCloth
            {
                Patterns = [.. Enumerable.Range(0, CatClothDto.Layers).Select(_ => new CatClothPattern
                {
                    Colors = [Types.chipColors[0]], PatternGuid = pattern.guid,
                })],
            };
            var ball = Load(pattern, EItemPartViewMode.UIView);
            sheet.Add(pattern.name, Take(ball.Node, ball.Bounds));
            ball.Node.DestroyNow();
            var view = Load(jumper, EItemPartViewMode.ChestView, yarn);
            sheet.Add("knitted", Take(view.Node, view.Bounds));
            view.Node.DestroyNow();
        }
        return sheet;
    }

    static ContactSheet DrawItems(IEnumerable<Item> items)
    {
        var sheet = new ContactSheet(ItemTile, ItemsInRow);
        foreach (var item in items)
        {
            var view = Load(item, EItemPartViewMode.UIView);
            // The sprite for the UI is shown by a renderer of its own, so the picture has its
            // bounds and not those of the whole view.
            var picture =
                new Node("Picture").Add(new SpriteRenderer { Sprite = view.GetPartSprite(EItemPartViewMode.UIView) });
            sheet.Add(item.name, Take(picture.Node, picture.Bounds));
            picture.Node.DestroyNow();
            view.Node.DestroyNow();
        }
        return sheet;
    }

    /// <summary>
    /// A pet counts only if it has both a folder of art and a skeleton of the same name.
    /// </summary>
    static string[] Pets() => [.. Directory.GetDirectories(Path.Combine(Art.Folder, "pets")).Select(Path.GetFileName)
        .Where(static name => File.Exists(Path.Combine(SkeletonData.Folder, "pets", $"{name}.json"))).Order()!];

    /// <summary>
    /// Each item takes the next turn, so that the parts of an outfit differ in yarn. Every third
    /// turn takes a further pattern, so there must be enough of them for the turns reached.
    /// </summary>
    static SKImage TakePet(string pet, Item[] outfit, int turn, string[] patterns,
        (string Clip, float Time)? pose = null)
    {
        var stand = new Node("Stand");
        var figure = new Node(pet, stand).Add(new Skeleton { Data = SkeletonData.Get($"pets/{pet}") });
        // The pose comes before the clothes, because accessories are placed by where the bones are
        // then.
        if (pose is var (clip, time)) figure.Play(clip)?.JumpTo(time);
        var textures = new SlotTextures();
        foreach (var item in outfit)
        {
            var view = Load(item, EItemPartViewMode.CatView, Yarns(turn++, patterns));
            var anchor = new Node("Anchor", stand);
            view.Node.SetParent(anchor, keepWorld: false);
            Helpers.SetRendererSortingLayer(anchor, DrawLayers.Default);
            // Accessories hang on a bone, the head's or else the neck's, and keep their own node.
            // Follow is called here because no game time passes before the picture.
            if (item.charSlotType == CharacterSlotType.Accessory)
            {
                string bone = view.sortType.type == AccessorySortType.Head ? "head" : "neck";
                anchor.Add(new BoneFollower { Skeleton = figure, Bone = bone }).Follow();
                view.Node.LocalPosition = view.AccessoryWardrobeOffset;
                continue;
            }
            if (item.charSlotType == CharacterSlotType.Wings)
            {
                anchor.LocalPosition = PetField.ToView(PetField.SeatOf(CharacterSlotType.Wings));
                // Wings keep their own node as well, which goes ahead of the figure among the
                // stand's children.
                anchor.MoveFirst();
                continue;
            }
            // Other garments are drawn into a texture that the figure wears. Their node is
            // switched off afterwards, or the garment would be in the picture a second time.
            textures.Draw(item.charSlotType, anchor);
            textures.Attach(item.charSlotType, figure);
            anchor.Active = false;
            if (item.charSlotType == CharacterSlotType.Head) figure.FoldEars(view.catViewParams.HideEars);
        }
        var picture = Take(stand, AroundPet);
        stand.DestroyNow();
        // The figure wears these textures until its picture is taken, so they can't be released
        // earlier.
        textures.Release();
        return picture;
    }

    /// <summary>Other colours at each turn; every third has a pattern in its lowest layer.</summary>
    static CatCloth Yarns(int turn, string[] patterns) => new()
    {
        Patterns = [.. Enumerable.Range(0, CatClothDto.Layers).Select(layer => new CatClothPattern
        {
            Colors = [Types.chipColors[(turn * 2 + layer * 3) % Types.chipColors.Count]],
            PatternGuid = layer == 0 && turn % 3 == 2 ? patterns[turn / 3] : "",
        })],
    };

    static ItemView Load(Item item, EItemPartViewMode mode, CatCloth? yarns = null)
    {
        var loading = Dress();
        // Loading goes on only while the game runs, so this steps it instead of blocking. Result
        // is then ready at once, and a failed load throws there.
        StepUntil(() => loading.IsCompleted);
        return loading.Result;

        async Task<ItemView> Dress()
        {
            var view = (await ItemViewSettings.GetItemViewAsync(item, forceInstantiate: true))!;
            var wanted = view.GetViewParams();
            wanted.ApplyClothParams(yarns, item.itemTag);
            view.Setup(item, mode);
            await view.SetupViewParams(wanted);
            return view;
        }
    }

    public static SKImage Take(Node thing, Area area)
    {
        using var image = new RenderImage(Tile * 2, Tile * 2);
        // The longer side makes the square, so the thing is centred and keeps its proportions.
        var square = Area.Around(area.Center, new Vector2(Math.Max(area.Width, area.Height)));
        // The first picture tells the art how sharp it has to be.
        image.RenderLimitedSizeObject(thing, square);
        // Without this the second picture would be drawn over the first, and soft edges would come
        // out too dense.
        image.Clear();
        image.RenderLimitedSizeObject(thing, square);
        return SKImage.FromEncodedData(image.Read(withAlpha: true).ToPng());
    }
}
