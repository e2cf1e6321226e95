namespace Purlpaws;

/// <summary>
/// One pet's hat, scarf and jumper as pictures. Each is drawn once when it changes, and the skeleton wears the picture
/// in a slot of its rig: so clothes move with the pet, fade with it, and cost one picture a frame.
/// </summary>
public sealed class SlotTextures
{
    public const int CAT_CLOTHES_MATERIAL_RENDER_QUEUE = 3001, renderTextureSize = 1024;
    public const string renderLayer = "RenderClothes", defaultSkinName = SkeletonData.DefaultSkin;

    /// <summary>The side of the square that a texture shows, and how much a garment is enlarged to fill it.</summary>
    const float CaptureSize = 1500, Enlargement = 3;

    const float PixelsPerUnit = renderTextureSize / CaptureSize, GarmentSharpness = PixelsPerUnit * Enlargement;

    /// <summary>The empty pixels round a garment, which keep its edge soft when it is drawn small.</summary>
    const int Rim = 8;

    const int SleeveTextureSize = 256;
    const string Collar = "collar";
    static readonly string[] sleeveSlots = ["sleeve_left", "sleeve_right"];
    static readonly string[] raisedSleeveSlots = ["front_sleeve_left", "front_sleeve_right"];

    readonly Dictionary<CharacterSlotType, RenderImage> textures = new();

    /// <summary>How much of the captured square each slot's texture holds.</summary>
    readonly Dictionary<CharacterSlotType, Area> filled = new();

    RenderImage? sleeve, raisedSleeve;
    bool hasSleeves;

    public static string GetAttachmentSlotName(CharacterSlotType slot) => slot switch
    {
        CharacterSlotType.Head => "hat",
        CharacterSlotType.Neck => "scarf",
        CharacterSlotType.Chest or CharacterSlotType.Wings => "sweater",
        _ => "",
    };

    /// <summary>The place of the anchor in the captured square. The slots of the pet's figure make up for it.</summary>
    public static Vector2 GetMagicRenderOffsetForSlot(CharacterSlotType slot) => slot switch
    {
        CharacterSlotType.Head => new(-12, 150),
        CharacterSlotType.Neck => new(22, 60),
        CharacterSlotType.Chest => new(-12, -70),
        _ => Vector2.Zero,
    };

    /// <summary>The texture of a slot, made when it is first asked for; null for a slot that has none.</summary>
    public RenderImage? GetRenderTexture(CharacterSlotType slot) => GetAttachmentSlotName(slot) == "" ? null
        : textures.GetValueOrDefault(slot) ?? (textures[slot] = new RenderImage(renderTextureSize, renderTextureSize));

    /// <summary>
    /// Draws a garment and its present patterns on other threads. After that, <see cref="Draw"/> only puts pictures
    /// together; before, it holds up the frame.
    /// </summary>
    public static Task Prepare(ItemView worn) =>
        worn.Node.Get<Garment>() is { } garment && worn.Model?.charSlotType != CharacterSlotType.Accessory
            ? Art.Sharpen(garment.PicturesOnPet.Concat(PatternsOf(worn.Node)), GarmentSharpness) : Task.CompletedTask;

    /// <summary>Draws a garment ahead that the player has seen, and may put on next.</summary>
    internal static Task DrawAhead(GarmentPictures pictures) => Art.DrawAhead(pictures.OnPet, GarmentSharpness);

    /// <summary>Draws what hangs on the anchor into the slot's texture. The anchor stays as it is.</summary>
    public void Draw(CharacterSlotType slot, Node anchor)
    {
        filled.Remove(slot);
        textures.GetValueOrDefault(slot)?.Clear();
        if (slot == CharacterSlotType.Chest) hasSleeves = false;
        if (anchor.Children.Count == 0) return;

        var (parent, index) = (anchor.Parent, anchor.SiblingIndex);
        var (place, turn, scale) = (anchor.LocalPosition, anchor.LocalRotation, anchor.LocalScale);
        anchor.SetParent(null);
        (anchor.LocalRotation, anchor.LocalScale) = (0, new Vector2(Enlargement));
        foreach (var child in anchor.Children)
        {
            (child.Active, child.LocalPosition) = (true, Vector2.Zero);
            child.SetLayerRecursively(renderLayer);
            if (child.Get<ItemView>() is { } view) HideItemViewBackLayer(view);
        }

        if (slot == CharacterSlotType.Chest) DrawSleeves(anchor);
        DrawWorn(slot, anchor);

        anchor.SetParent(parent);
        if (parent != null) anchor.SiblingIndex = index;
        (anchor.LocalPosition, anchor.LocalRotation, anchor.LocalScale) = (place, turn, scale);
    }

    /// <summary>Shows the slot's texture on the figure, or nothing while that is empty.</summary>
    public void Attach(CharacterSlotType slot, Skeleton figure)
    {
        bool isFilled = filled.TryGetValue(slot, out var share);
        Show(figure, GetAttachmentSlotName(slot), isFilled ? textures[slot].Sprite : null);
        if (isFilled) figure.Slot(GetAttachmentSlotName(slot))?.Filled = share;
        if (slot == CharacterSlotType.Chest)
        {
            foreach (string name in sleeveSlots) Show(figure, name, hasSleeves ? sleeve!.Sprite : null);
            foreach (string name in raisedSleeveSlots) Show(figure, name, hasSleeves ? raisedSleeve!.Sprite : null);
        }
        if (slot == CharacterSlotType.Head) figure.PartEars(isFilled);

        bool coversCollar = filled.ContainsKey(CharacterSlotType.Neck) || filled.ContainsKey(CharacterSlotType.Chest);
        figure.Slot(Collar)?.IsHidden = coversCollar;
    }

    /// <summary>How far what the slot shows stands out above its anchor; 0 for nothing.</summary>
    public float HeightAbove(CharacterSlotType slot) => filled.TryGetValue(slot, out var share)
        ? ((share.Top - 0.5f) * CaptureSize - GetMagicRenderOffsetForSlot(slot).Y) / Enlargement : 0;

    /// <summary>Frees the textures. A figure that wears them has to be attached anew.</summary>
    public void Release()
    {
        foreach (var texture in textures.Values) texture.Dispose();
        sleeve?.Dispose();
        raisedSleeve?.Dispose();
        textures.Clear();
        filled.Clear();
        (sleeve, raisedSleeve, hasSleeves) = (null, null, false);
    }

    public static void HideItemViewBackLayer(ItemView view)
    {
        foreach (var part in view.parts)
            if (part.partName.Contains(PartNames.Back)) part.Node.Active = false;
    }

    /// <summary>
    /// Draws only the covered part of the square: the rest would cost memory, and time in each frame.
    /// </summary>
    void DrawWorn(CharacterSlotType slot, Node anchor)
    {
        var (offset, half) = (GetMagicRenderOffsetForSlot(slot), new Vector2(renderTextureSize / 2));
        anchor.LocalPosition = offset;
        foreach (var garment in anchor.GetAllBelow<Garment>()) garment.Show(GarmentPiece.Worn);
        var covered = anchor.GetAllBelow<Drawable>().Select(static picture => picture.Bounds)
            .Where(static area => area.Width > 0).DefaultIfEmpty().Aggregate(Area.Union);
        var pixels = Area.Between(ToPixel(covered.Min, -Rim), ToPixel(covered.Max, Rim));

        if (textures.GetValueOrDefault(slot) is not { } texture || texture.Sprite.Size != pixels.Size)
        {
            textures.GetValueOrDefault(slot)?.Dispose();
            texture = textures[slot] = new RenderImage((int)pixels.Width, (int)pixels.Height);
        }
        Capture(anchor, GarmentPiece.Worn, offset - pixels.Center * CaptureSize / renderTextureSize, texture);
        filled[slot] = Area.Between((pixels.Min + half) / renderTextureSize, (pixels.Max + half) / renderTextureSize);

        Vector2 ToPixel(Vector2 point, int further) =>
            Vector2.Clamp(Vector2.Round(point * renderTextureSize / CaptureSize) + new Vector2(further), -half, half);
    }

    void DrawSleeves(Node anchor)
    {
        if (anchor.GetBelow<Garment>() is not { HasSleeves: true }) return;
        DrawSleeve(GarmentPiece.Sleeve, ref sleeve);
        DrawSleeve(GarmentPiece.RaisedSleeve, ref raisedSleeve);
        hasSleeves = true;

        void DrawSleeve(GarmentPiece piece, ref RenderImage? texture)
        {
            texture ??= new RenderImage(SleeveTextureSize, SleeveTextureSize);
            texture.Clear();
            Capture(anchor, piece, Vector2.Zero, texture);
        }
    }

    static void Capture(Node anchor, GarmentPiece piece, Vector2 offset, RenderImage texture)
    {
        anchor.LocalPosition = offset;
        foreach (var garment in anchor.GetAllBelow<Garment>()) garment.Show(piece);
        // The picture is kept, so it must not be taken of art that is only as sharp as the window has needed so far.
        var sprites = anchor.GetAllBelow<SpriteRenderer>().Where(static renderer => renderer.Enabled)
            .Select(static renderer => renderer.Sprite).OfType<Sprite>();
        Art.SharpenNow(sprites.Concat(PatternsOf(anchor)), GarmentSharpness);
        texture.RenderLimitedSizeObject(anchor, Area.Around(Vector2.Zero, texture.Sprite.Size / PixelsPerUnit));
    }

    static IEnumerable<Sprite> PatternsOf(Node clothes) => clothes.GetAllBelow<SpriteRenderer>(inactive: true)
        .Select(static renderer => renderer.Material?.GetTexture(ItemPartView.PatternTexture)).OfType<Sprite>();

    static void Show(Skeleton figure, string name, Sprite? picture)
    {
        if (picture == null)
        {
            figure.Slot(name)?.Replace(name, null);
            return;
        }
        SpineHelper.ReplaceSpineTextureForMeshAttachment(
            figure, picture, defaultSkinName, name, name, updateSkeleton: false);
        // What the rig has in front of a garment stays there: the chin over the scarf, the paws over the jumper.
        foreach (var slot in figure.Slots.SkipWhile(slot => slot.Name != name))
            slot.Queue = Math.Max(slot.Queue, CAT_CLOTHES_MATERIAL_RENDER_QUEUE);
    }
}
