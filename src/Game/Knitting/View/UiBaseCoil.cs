namespace Purlpaws;

/// <summary>A spool of one yarn, plain or patterned, with a count. Its user writes the count.</summary>
public sealed class UiBaseCoil : Component
{
    public static readonly Vector2 Size = new(200, 220);
    public static readonly Color enoughtColor = Color.White, notEnoughtColor = Theme.Colors.Blush;

    /// <summary>
    /// Wisps of wool that fly up where yarn lands on a garment. The user gives them the yarn's colour.
    /// </summary>
    public static readonly ParticleSettings drawParticle = new()
    {
        Duration = 0.1f,
        Bursts = [new(0, 9)],
        Sprites = ["board/fx/thread", "board/fx/felt"],
        Lifetime = (0.35f, 0.6f),
        Speed = (350, 750),
        Drag = 3,
        Size = (44, 76),
        Rotation = (0, 360),
        Spin = (-200, 200),
    };

    /// <summary>Sparks for a spool whose count has grown.</summary>
    public static readonly ParticleSettings onGrowParticle = drawParticle with { Sprites = ["board/fx/star"] };

    public required Node viewRoot { get; init; }
    public required Image coilThread { get; init; }
    public required CanvasGroup ThreadCanvasGroup { get; init; }

    /// <summary>The symbol of a plain colour, for players who want shapes.</summary>
    public required Image Shape { get; init; }

    public required TextProxy countValue { get; init; }

    /// <summary>Shown if the player can buy more of this yarn.</summary>
    public required Node PlusSign { get; init; }

    // For the knitting table: its shadow on the wheel, what keeps its place there while it is dragged, and its thread.
    public required Node KnittingShadow { get; init; }
    public required Node fakeButton { get; init; }
    public Skeleton? KnittingAnimation { get; set; }

    /// <summary>The spool's colour; None for a pattern.</summary>
    public ChipColor KnittingColor { get; private set; } = ChipColor.None;

    public Color particleColor { get; private set; } = Color.White;
    public string patternGUID { get; private set; } = "";
    public string LocalizedName { get; private set; } = "";

    public static UiBaseCoil AddTo(IHasNode parent)
    {
        var coil = parent.AddRect("Coil", Size);
        var shadow = coil.AddOrnament("Shadow", "ui/shadow", new(230, 70)).At(0, -92).Node;
        var placeholder = coil.AddRect("Placeholder", Size).Node;
        var spool = coil.AddOrnament("Spool", "wardrobe/coil_spool").Fill();
        var thread = spool.AddOrnament("Thread", "wardrobe/coil_thread").Fill();
        spool.AddOrnament("Cap", "wardrobe/coil_cap").Fill();
        var shape = spool.AddOrnament("Shape", "board/shapes/red", new(92)).At(0, -10);
        var plus = coil.AddOrnament("Plus", "wardrobe/plus", new(76)).At(Anchor.TopRight, -22, -52);
        plus.Node.Active = shadow.Active = placeholder.Active = shape.Enabled = false;
        coil.Node.Add(new ChipColorTag { _view = shape.Node });
        return coil.Node.Add(new UiBaseCoil
        {
            viewRoot = spool.Node,
            coilThread = thread,
            ThreadCanvasGroup = thread.Node.Add(new CanvasGroup()),
            Shape = shape,
            countValue = coil.AddText("Count", "", Theme.Number with { Size = 60 }, new(Size.X, 84)).AsTimes()
                .At(0, -Size.Y / 2),
            PlusSign = plus.Node,
            KnittingShadow = shadow,
            fakeButton = placeholder,
        });
    }

    /// <param name="guid">The GUID of an owned yarn, or of its kind.</param>
    public void InitFromInventoryItem(string guid)
    {
        var inventory = Core.Get<Inventory>();
        InitFromInventoryItem(inventory?.GetInventoryItemByGUID(guid) ?? inventory?.GetInventoryItemByBaseGUID(guid));
    }

    /// <summary>Shows a yarn that the player owns. A pattern appears as soon as it is loaded.</summary>
    public void InitFromInventoryItem(InventoryItem? yarn) => Init(yarn).Forget();

    public void AppllyChipColor(ChipColor color)
    {
        coilThread.Color = particleColor = ColorViewSettings.GetColor(color);
        Shape.Sprite = ColorblindSpritesConfigSO.GetSprite(color);
        Shape.Enabled = Shape.Sprite != null;
    }

    /// <param name="material">The material of a pattern; null for a plain colour.</param>
    public void ShowYarn(ChipColor color, string patternGuid, Material? material, Color sparks)
    {
        AppllyChipColor(color);
        (KnittingColor, patternGUID, coilThread.Material, particleColor) = (color, patternGuid, material, sparks);
    }

    public void SetupForWardrobe() => PlusSign.Active = true;

    /// <param name="showNow">True lets the spool appear; false lets it pulse where it is.</param>
    public void PlayVictoryAnimation(bool showNow, int count)
    {
        Node.Active = true;
        if (showNow) DoAppear();
        else DoPulse();
        countValue.text = Kit.Digits(count);
    }

    public void DoAppear()
    {
        ThreadCanvasGroup.Alpha = 0;
        ThreadCanvasGroup.FadeTo(1, 0.1f).WithEase(Ease.InOutSine);
        ScaleFrom(0.5f)
            .Append(viewRoot.ScaleTo(1.2f, 0.15f).WithEase(Ease.OutSine))
            .Append(viewRoot.ScaleTo(1, 0.2f).WithEase(Ease.InOutSine));
    }

    public void DoPulse() => ScaleFrom(1)
        .Append(viewRoot.ScaleTo(0.9f, 0.05f).WithEase(Ease.InOutSine))
        .Append(viewRoot.ScaleTo(1.2f, 0.15f).WithEase(Ease.InOutSine))
        .Append(viewRoot.ScaleTo(1, 0.15f).WithEase(Ease.InOutSine));

    Sequence ScaleFrom(float scale)
    {
        Tweens.Kill(this);
        viewRoot.LocalScale = new Vector2(scale);
        return new Sequence().LivingWith(this);
    }

    async Task Init(InventoryItem? yarn)
    {
        if (yarn?.item is not { } item || Core.Get<Inventory>() is not { } inventory) return;
        if (inventory.inventoryCoils.ContainsValue(yarn))
        {
            KnittingColor = inventory.inventoryCoils.Last(coil => coil.Value == yarn).Key;
            AppllyChipColor(KnittingColor);
        }
        else if (item.itemTag == ItemTag.PatternItem)
        {
            if (await ItemLease.Borrow(item, Node, DestroyToken) is not { } pattern) return;
            patternGUID = item.guid;
            if (pattern.GetItemPart(PartNames.PatternUI)?.partRenderer is { } part) coilThread.Material = part.Material;
            particleColor = pattern.GetItemPart(PartNames.PatternParticle)?.partRenderer?.Color ?? Color.White;
        }
        LocalizedName = item.localizedName.value;
    }
}
