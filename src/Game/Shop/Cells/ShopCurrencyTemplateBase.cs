namespace Purlpaws;

/// <summary>A tap on a cell: its package, its picture, and what it is paid with.</summary>
public delegate void PackageTap(Package package, Node icon, PriceType priceType);

/// <summary>
/// A cell that offers a package in a scrolling list. It holds its picture only while it is in sight; see the
/// <c>.Loading.cs</c> file. The constructors of the cells build their parts, long ones in <c>.Template.cs</c> files.
/// </summary>
public abstract partial class ShopCurrencyTemplateBase : Component
{
    public enum LoadingState { Loading = 0, Ready = 1 }

    ShopUI.ScrollVisibilityRect? _visibilityRect;
    bool _visible, _fullyVisible;

    /// <summary>An empty one until <see cref="Setup"/>.</summary>
    public Package Pack { get; private set; } = new();

    public LoadingState State { get; private set; }

    protected PackageTap? _onClick { get; private set; }

    protected virtual PriceContext Context => PriceContext.Shop;

    /// <param name="visibilityRect">Without one it is always in sight.</param>
    /// <param name="allowItemDownload">It may fetch a view that isn't on the device yet.</param>
    public virtual void Setup(
        Package package, PackageTap? onClick, ShopUI.ScrollVisibilityRect? visibilityRect, bool allowItemDownload)
    {
        ReleaseResources(force: false);
        (Pack, _onClick, _visibilityRect, _allowItemDownload) = (package, onClick, visibilityRect, allowItemDownload);
        _button.Wired = _bigButton.Wired = Press;
        _itemDB = Core.Get<ItemDB>();
        SetLoadingState(LoadingState.Loading);
        ApplyBadge();
    }

    public string? GetItemGUID() => Pack.GetFirstEntry()?.itemGUID;

    /// <summary>Who clicks the show after a purchase away may click once too often.</summary>
    protected void Press()
    {
        if (Core.GetOrDefault<UIManager>() is not { IsClickLeftOver: true }) OnClick();
    }

    protected virtual void OnClick() => _onClick?.Invoke(Pack, _icon.Node, Pack.GetPrice(Context).PriceType);

    protected virtual void SetLoadingState(LoadingState state)
    {
        State = state;
        _button.Enabled = _bigButton.Enabled = _root.Active = state == LoadingState.Ready;
        _loadingRoot.Active = state != LoadingState.Ready;
    }

    protected virtual void ApplyBadge()
    {
        _badgeRoot.Node.Active = Pack.badgeType != BadgeType.None;
        _badgeSecondLine.Node.Active = false;
        if (_badgeRoot.Node.Active) ShowBadge(Pack.badgeType, LocalizedString.Of($"badge_type/{Pack.badgeType}"));
    }

    protected void ShowBadge(BadgeType look, string text)
    {
        var looks = Core.Get<StoreManager>()?.Footprint?.badgeViews;
        _badgeRoot.Sprite = looks?.Find(entry => entry.badgeType == look)?.sprite ?? _badgeRoot.Sprite;
        _badgeText.text = text;
    }

    /// <summary>Moves, scales and turns the picture as the item's view asks.</summary>
    protected void PlaceIcon(Vector2 offset, float scale, float degrees) =>
        (_icon.Node.LocalPosition, _icon.Node.LocalScale, _icon.Node.LocalRotation) =
        (offset, new Vector2(scale), degrees);

    protected virtual void BecameFullyVisible() { }

    protected virtual void BecameInvisible() => StopLoading();

    protected override void OnFrame()
    {
        WatchVisibility();
        TakeTurnToLoad();

        bool isFullyVisible = _visibilityRect?.IsFullyVisible(Node) ?? true;
        if (isFullyVisible == _fullyVisible) return;

        _fullyVisible = isFullyVisible;
        if (isFullyVisible) BecameFullyVisible();
    }

    protected override void OnDisable() => _visible = _fullyVisible = false;

    protected override void OnDestroy() => ReleaseResources(force: true);

    void WatchVisibility()
    {
        bool isVisible = _visibilityRect?.IsVisible(Node) ?? true;
        if (isVisible == _visible) return;

        _visible = isVisible;
        ChooseTarget();
        if (!isVisible) BecameInvisible();
        else if (_lock) _visible = false;   // So that it notices again in the next frame.
        else if (!_loading) BecameVisible();
    }
}
