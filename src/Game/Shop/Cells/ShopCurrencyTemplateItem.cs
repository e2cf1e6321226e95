namespace Purlpaws;

/// <summary>The cell of one item: open, new, reduced, locked until a level, or sold out.</summary>
public partial class ShopCurrencyTemplateItem : ShopCurrencyTemplateBase
{
    // Above the canvas that holds the cell.
    public const int ITEM_VIEW_ORDER_OFFSET = 1, OUT_OF_ORDER_OFFSET = 11;

    const int ViewOrderWithoutCanvas = 5;
    const float YarnPackDrop = 10;

    static readonly Color outOfReach = Color.Parse("#C4B4C4");
    static readonly LocalizedString restrictionFormat = new() { localizationKey = "shop/locked" };

    int _restrictionLevel;
    bool _isNew, _isLocked, _outOfOrder;
    Action<Package>? _newPkgVisible;
    string? layer;
    int? sortingOrder;
    Follower<bool>? following;

    static ShopCurrencyTemplateItem() => Statics.OnReset(static () => ItemLoaded = null);

    /// <summary>Raised when any cell of this family has shown its view.</summary>
    public static event Action? ItemLoaded;

    /// <summary>A tap, or scrolling out of sight, takes the mark "new" away.</summary>
    public bool NewStatusCanBeChanged { get; set; } = true;

    /// <summary>A yarn pack is shown by a copy of its view, not by a picture.</summary>
    protected ItemView? _itemViewInstance { get; private set; }

    /// <summary>What is on offer is never locked.</summary>
    bool IsOpen => _itemDB == null || Pack.GetRestrictionLevelBasedOnAllItems(_itemDB) < _restrictionLevel
        || Pack.IsOnOffer();

    /// <param name="restrictionLevel">It is locked if its items' restriction is this or more.</param>
    /// <param name="newPkgVisible">Hears when a new cell has come wholly into sight.</param>
    public void Setup(Package package, PackageTap? onClick, int restrictionLevel,
        ShopUI.ScrollVisibilityRect? visibilityRect, bool isNew, Action<Package>? newPkgVisible, bool allowItemDownload)
    {
        (_restrictionLevel, _isNew, _newPkgVisible) = (restrictionLevel, isNew, newPkgVisible);
        (_basicBg.Node.Active, _newBg.Node.Active) = (true, false);
        var canvas = Node.Parent?.GetAbove<Canvas>();
        (layer, sortingOrder) = (canvas?.SortingLayer, canvas?.SortingOrder);
        _bigButtonNew.Wired = Press;

        _outOfOrderGroup.Active = false;
        if (layer != null && sortingOrder is { } order)
            Helpers.SetCanvasLayerAndOrder(_outOfOrderGroup, layer, order + OUT_OF_ORDER_OFFSET);
        Setup(package, onClick, visibilityRect, allowItemDownload);
    }

    public void SetOutOfOrder()
    {
        _outOfOrder = _outOfOrderGroup.Active = true;
        _icon.Color = outOfReach.WithAlpha(_icon.Alpha);
        _button.Node.Active = _lockGroup.Active = false;
        // What the player has is no news.
        _bigButton.Interactable = _bigButtonNew.Node.Active = false;
    }

    /// <summary>The look of a daily deal.</summary>
    public void ApplySpecialBackground() => _basicBg.Sprite = _newBg.Sprite = _specialBg;

    public void SetAlpha(float alpha) => _icon.Alpha = Math.Min(alpha, 1);

    /// <summary>Writes price, lock, title and marks, when the view has loaded and when the lock changes.</summary>
    protected virtual void Init()
    {
        _button.Price.Init(Pack, Context);

        bool isOpen = IsOpen;
        _button.Node.Active = _bigButton.Interactable = _bigButtonNew.Interactable = isOpen;
        _lockGroup.Active = !isOpen;
        _icon.Color = (isOpen ? Color.White : outOfReach).WithAlpha(_icon.Alpha);
        _isLocked = !isOpen;
        if (!isOpen)
        {
            _lockText.text = restrictionFormat.Format(Pack.GetRestrictionLevelBasedOnAllItems(_itemDB!) + 1);
            _lockDiscount.Node.Active = Pack.discountPerCent > 0;
            _lockDiscount.Text.Say(PriceTag.DISCOUNT_KEY, Pack.discountPerCent.Value);
        }

        ApplyDescription();
        ShowBackground();
        if (_outOfOrder) SetOutOfOrder();
    }

    protected virtual void ApplyDescription() => _title.text = Pack.FirstItem()?.localizedName.value ?? "";

    protected override void ItemWasLoaded(ItemView view)
    {
        following?.Destroy();
        following = this.Follow(() => IsOpen, _ => Init());
        base.ItemWasLoaded(view);
        _icon.Node.Active = false;
        if (Pack.itemType == ItemTag.YarnPack) ShowCopyOf(view);
        else ShowPictureOf(view);
        _icon.Node.Parent?.PopIn();
        ItemLoaded.SafeInvoke();
    }

    protected override void OnClick()
    {
        base.OnClick();
        if (NewStatusCanBeChanged) _isNew = false;
        ShowBackground();
    }

    protected override void BecameFullyVisible()
    {
        // Whether it is locked is asked anew, as the view may not have loaded yet.
        if (_isNew && IsOpen) _newPkgVisible.SafeInvoke(Pack);
    }

    protected override void BecameInvisible()
    {
        if (State == LoadingState.Ready && NewStatusCanBeChanged) _isNew = false;
        base.BecameInvisible();
    }

    protected override void ReleaseResources(bool force)
    {
        _itemViewInstance.Alive()?.Node.Destroy();
        _itemViewInstance = null;
        (_icon.Node.Active, _icon.Sprite) = (false, null);
        base.ReleaseResources(force);
    }

    void ShowBackground()
    {
        _newBg.Node.Active = _isNew && !_isLocked;
        // An event's shop doesn't note what has been seen: the word would stand on the same things at every visit.
        _bigButtonNew.Node.Active = _newBg.Node.Active && _newPkgVisible != null && _newBg.Sprite != _specialBg;
        _basicBg.Node.Active = !_newBg.Node.Active;
    }

    void ShowPictureOf(ItemView view)
    {
        _icon.Sprite = view.GetPartSprite(
            Pack.itemType == ItemTag.CatItem ? EItemPartViewMode.UIView : EItemPartViewMode.ChestView);
        if (_icon.Sprite == null) return;

        _icon.TakeSpriteSize();
        PlaceIcon(view.shopBoxParams.offset, view.shopBoxParams.scale, view.shopBoxParams.ZRotation);
        _icon.Node.Active = true;
    }

    void ShowCopyOf(ItemView view)
    {
        var copy = (_itemViewInstance = view.Instantiate(_icon.Node.Parent)).Node;
        copy.Active = true;
        copy.SetLayerRecursively(Node.Layer);
        copy.LocalScale = new Vector2(view.shopBoxParams.scale);
        copy.LocalPosition -= new Vector2(0, YarnPackDrop);
        Helpers.SetRendererLayerAndOrder(
            copy, layer ?? DrawLayers.UI, sortingOrder + ITEM_VIEW_ORDER_OFFSET ?? ViewOrderWithoutCanvas, delta: true);
    }
}
