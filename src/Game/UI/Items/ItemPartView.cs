namespace Purlpaws;

/// <summary>One picture of an item's view. A layer of a garment takes a yarn's colour or a pattern.</summary>
public sealed partial class ItemPartView : Component
{
    public const float fadeDuration = 0.15f;

    /// <summary>The part's name; by default that of its object.</summary>
    public string partName { get => field ?? Node.Name; init; }

    public string PartNameTrimmed => field ??= partName.Trim();

    public EItemPartViewMode partMode { get; init; } = EItemPartViewMode.CatView | EItemPartViewMode.ChestView;
    public SpriteRenderer? partRenderer { get; init; }
    public ItemPartView? backLayer { get; set; }

    /// <summary>The part's picture as the item lies on a table.</summary>
    public Sprite? itemPartSprite { get; init; }

    public ChipColor currentColorType { get; private set; } = ChipColor.None;
    public string currentPatternGUID { get; private set; } = "";
    public bool IsColored => currentColorType != ChipColor.None || currentPatternGUID != "";

    public PolygonCollider? itemPartCollider { get; init; }
    public KnittingPartParams knittingParams { get; init; }
    public IPartPriceTag? priceTag { get; set; }

    /// <summary>The colour of the sparks for the last yarn or pattern that the part took.</summary>
    public Color finishParticleColor { get; private set; } = Color.White;

    /// <summary>Adds a part of one picture to a view.</summary>
    public static ItemPartView Add(Node view, string name, EItemPartViewMode mode, Sprite? sprite)
    {
        var renderer = new Node(name, view).Add(new SpriteRenderer { Sprite = sprite });
        return renderer.Node.Add(
            new ItemPartView { partMode = mode, partRenderer = renderer, itemPartSprite = sprite });
    }

    public void SetColor(Color color)
    {
        if (partRenderer == null) return;
        partRenderer.Color = color;
        backLayer?.partRenderer?.Color = color;
    }

    public void SetColor(ChipColor colorType, bool forceBackLayer, bool animate, bool isPreviewMode)
    {
        if (partRenderer == null) return;
        currentColorType = colorType;
        TakeYarn(colorType, IsColored, animate, isPreviewMode);
        priceTag?.SetTagLayer(ItemPartParams.ParseLayerIndex(partName, withBack: true, startsIndex: 0));
        if (forceBackLayer) backLayer?.TakeYarn(colorType, IsColored, animate, isPreviewMode);
    }

    void TakeYarn(ChipColor colorType, bool isFrontColored, bool animate, bool isPreviewMode)
    {
        var color = colorType == ChipColor.None ? Color.White : ColorViewSettings.GetColor(colorType);
        if (colorType != ChipColor.None) finishParticleColor = color;
        currentColorType = colorType;
        priceTag?.SetBackColor(color, isFrontColored, isPreviewMode);
        Tint(color, animate);
        ShowStitches();
    }

    void Tint(Color color, bool animate)
    {
        // The fade to an earlier colour would paint over this one.
        Tweens.Kill(tinting);
        if (animate) partRenderer?.TintTo(color, fadeDuration).Id(tinting);
        else partRenderer?.Color = color;
    }

    readonly object tinting = new();
}
