namespace Purlpaws;

/// <summary>
/// How an item looks. A screen sets a copy up for its place (<c>ItemView.Setup.cs</c>), gives it the colours and
/// patterns of the piece that the player owns, and fades or greys it.
/// </summary>
public sealed partial class ItemView : Component
{
    public const float finishTime = 0.618f;

    public CatViewParams catViewParams { get; init; } = new();
    public ItemViewSortEntry sortType { get; init; } = new();

    /// <summary>The offset of an accessory from its anchor.</summary>
    public Vector2 AccessoryWardrobeOffset { get; init; }

    /// <summary>Back to front. Every search takes the first that fits.</summary>
    public List<ItemPartView> parts => field ??= Node.GetAllBelow<ItemPartView>(inactive: true);

    public string itemModelGuid { get; init; } = "";
    public Item? Model { get; private set; }

    /// <summary>The reference GUID of the owned piece that the view shows.</summary>
    public string refGuid { get; private set; } = "";

    public void SetRefGUID(string refGuid) => this.refGuid = refGuid;

    /// <summary>Called on a template's own view: a copy, which the caller destroys.</summary>
    public ItemView Instantiate(Node? parent = null) => Template.Of(Node).Create(parent).Get<ItemView>()!;

    public ItemPartView? GetItemPart(string partName) => parts.Find(part => part.PartNameTrimmed == partName);
    public ItemPartView? GetItemPart(EItemPartViewMode viewMode) => PartsIn(viewMode).FirstOrDefault();
    public Sprite? GetPartSprite(EItemPartViewMode viewMode) => GetItemPart(viewMode)?.partRenderer?.Sprite;

    /// <summary>The first particle effect under a part that is meant for that place.</summary>
    public Node? GetPartcleInPart(EItemPartViewMode viewMode) => PartsIn(viewMode)
        .SelectMany(static part => part.Node.GetAllBelow<Particles>(inactive: true))
        .FirstOrDefault(static effect => effect.Node.Active)?.Node;

    public bool HasActiveChildren() => Node.Children.Any(static child => child.Active);

    /// <summary>The area that the parts cover in the world.</summary>
    public Area Bounds => Renderers.Where(static renderer => renderer.Sprite != null)
        .Select(static renderer => renderer.Bounds).DefaultIfEmpty(Area.None).Aggregate(Area.Union);

    /// <summary>Colours and patterns the parts, one after the other. Parts that the view lacks are skipped.</summary>
    public async Task SetupViewParams(ItemViewParams? viewParams)
    {
        // A copy: the owned piece may be knitted anew while a pattern loads.
        foreach (var wanted in viewParams?.partParams.ToArray() ?? [])
        {
            if (GetItemPart(wanted.ItemPartNameTrimmed) is not { } part) continue;
            part.SetColor(wanted.color, forceBackLayer: false, animate: false, isPreviewMode: false);
            await part.SetPattern(wanted.patternGUID, forceBackLayer: false, isPreviewMode: false);
        }
    }

    /// <summary>The colours and patterns that its parts have now.</summary>
    public ItemViewParams GetViewParams() => new()
    {
        partParams = parts.ConvertAll(static part => new ItemPartParams
        {
            itemPartName = part.PartNameTrimmed,
            color = part.currentColorType,
            patternGUID = part.currentPatternGUID,
        }),
    };

    public void SetMaskSpriteMaterial(ItemViewParams? viewParams)
    {
        foreach (var part in PartsIn(EItemPartViewMode.ChestView))
            part.partRenderer?.Material = ItemViewSettings.MaskedMaterial;
        SetupViewParams(viewParams).Forget();
    }

    /// <param name="onPartDone">Is called once for each part.</param>
    public void FadePart(float alpha, float duration, float delay = 0, Action? onPartDone = null)
    {
        foreach (var renderer in Renderers)
        {
            var fade = renderer.FadeTo(alpha, duration).After(delay);
            if (onPartDone != null) fade.Completed(onPartDone);
        }
    }

    public void SetTransparency(float alpha)
    {
        foreach (var renderer in Renderers) renderer.Alpha = alpha;
    }

    public void SetGray(float alphaFactor)
    {
        foreach (var part in PartsIn(EItemPartViewMode.ChestView))
        {
            part.partRenderer?.Material = ItemViewSettings.GrayMaterial;
            part.partRenderer?.Alpha *= alphaFactor;
        }
    }

    /// <summary>The contour and the price tags are seen only while it is being knitted.</summary>
    public void SetKnittingState(EKnittingState state) =>
        SetKnittingPartsFade(state == EKnittingState.Knitting ? 1 : 0);

    public void DisableContour() => GetItemPart(PartNames.Contour)?.Node.Active = false;

    public void SetupSortOrder()
    {
        if (ViewOrderParams.sortEntries.FirstOrDefault(entry => entry.type == sortType.type) is { } kind)
            Helpers.ChangeRendererSortOrder(Node, kind.order + sortType.order, delta: true);
    }

    public void SetScaleOffset(float factor) => Node.LocalScale *= factor;

    /// <summary>Plays a clip on all its figures; the first of them tells when it is through.</summary>
    public void SetSpineAnimation(string animationName, bool loop, Action? onComplete = null)
    {
        var entries = Node.GetAllBelow<Skeleton>(inactive: true).ConvertAll(figure => figure.Play(animationName, loop));
        entries.FirstOrDefault()?.Completed += _ => onComplete?.Invoke();
    }

    IEnumerable<SpriteRenderer> Renderers => parts.Select(static part => part.partRenderer).OfType<SpriteRenderer>();

    IEnumerable<ItemPartView> PartsIn(EItemPartViewMode viewMode) =>
        parts.Where(part => (part.partMode & viewMode) != 0);

    void SetKnittingPartsFade(float alpha)
    {
        GetItemPart(PartNames.Contour)?.partRenderer?.FadeTo(alpha, finishTime).WithEase(Ease.OutSine);
        foreach (var part in parts) part.priceTag?.canvasGroup.FadeTo(alpha, finishTime).WithEase(Ease.OutSine);
    }
}
