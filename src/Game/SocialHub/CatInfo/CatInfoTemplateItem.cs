namespace Purlpaws;

/// <summary>
/// The cell of a thing that another player's pet wears and that this player can't buy, or owns already. A knitted one
/// shows the yarn that it has in that look.
/// </summary>
public sealed partial class CatInfoTemplateItem : ShopCurrencyTemplateBase
{
    const int ItemOrder = 13;

    static readonly LocalizedString restrictionFormat = new() { localizationKey = "shop/locked" };

    CatCloth? _catCloth;
    int _restrictionLevel;
    Action<Item, CatCloth?>? tapped;

    static CatInfoTemplateItem() => Statics.OnReset(static () => ItemLoaded = null);

    /// <summary>Raised when any cell of this kind has its picture, or will never have one.</summary>
    public static event Action? ItemLoaded;

    public Item? _item { get; private set; }

    /// <summary>The knitted garment itself, in place of a picture. It shows with the whole window.</summary>
    public Node? Item { get; private set; }

    public bool HasArrived { get; private set; }

    /// <param name="cloth">As it is worn; null for an accessory, and for what was just bought.</param>
    /// <param name="restrictionLevel">It is locked if its restriction is this or more.</param>
    public void Setup(
        Item item, CatCloth? cloth, int restrictionLevel, Action<Item, CatCloth?> tapped, bool allowItemDownload)
    {
        (_item, _catCloth, _restrictionLevel, this.tapped) = (item, cloth, restrictionLevel, tapped);
        SetSpecialItem(false);
        Setup(new Package(), null, visibilityRect: null, allowItemDownload);
    }

    /// <summary>Marks what no shop sells.</summary>
    public void SetSpecialItem(bool isSpecial) => _specialItemTag.Active = isSpecial;

    public void SetItemActive() => Item.Alive()?.Active = true;

    protected override void OnClick()
    {
        if (_item != null) tapped?.Invoke(_item, _catCloth);
    }

    protected override bool TryGetLoadingTargetGuid(out string guid)
    {
        guid = _item?.viewGuid ?? "";
        return guid != "";
    }

    protected override void ItemWasLoaded(ItemView view)
    {
        Init();
        base.ItemWasLoaded(view);
        if (_item is not { } item) return;
        if (item.itemTag == ItemTag.KnittingItem) ShowKnitted(view, item).Forget();
        else ShowPicture(view);
    }

    protected override void ItemLoadingError() => Arrive();

    // It is read, not bought: nothing is new or on offer, and a picture that has come stays.
    protected override void ApplyBadge() => _badgeRoot.Node.Active = false;
    protected override void BecameInvisible() { }

    void Init()
    {
        // A daily deal can be bought before its level.
        bool isOwned = CatInfoWindow.Owns(_item!), isOpen = _item!.RestrictionLevel < _restrictionLevel || isOwned;
        _bigButton.Enabled = isOpen;
        _lockGroup.Active = !isOpen;
        _specialItemTag.Active &= isOpen;
        ownedTag.Active = isOwned;
        knittedTag.Active = isOpen && !isOwned && _item.itemTag == ItemTag.KnittingItem;
        if (!isOpen) _lockText.text = restrictionFormat.Format(_item.RestrictionLevel + 1);
        _title.text = _item.localizedName.value;
    }

    void ShowPicture(ItemView view)
    {
        var placement = view.catInfoParams;
        _icon.Sprite = view.GetPartSprite(EItemPartViewMode.CatInfo);
        _icon.TakeSpriteSize();
        PlaceIcon(placement.offset, placement.scale, placement.ZRotation);
        Arrive();
    }

    async Task ShowKnitted(ItemView view, Item item)
    {
        _icon.Node.Active = false;
        var copy = view.Instantiate(_icon.Node.Parent);
        (Item = copy.Node).Active = false;
        var yarn = copy.GetViewParams();
        if (_catCloth != null) yarn.ApplyClothParams(_catCloth, item.itemTag);
        copy.Setup(item, EItemPartViewMode.CatInfo);
        await copy.SetupViewParams(yarn);
        if (!copy.IsAlive()) return;
        Helpers.SetRendererLayerAndOrder(copy.Node, DrawLayers.Popup, ItemOrder, delta: true);
        Arrive();
    }

    void Arrive()
    {
        HasArrived = true;
        ItemLoaded.SafeInvoke();
    }
}
