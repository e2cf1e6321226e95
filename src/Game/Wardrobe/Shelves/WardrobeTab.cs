using Purlpaws.Tags;
using static Purlpaws.WardrobeScreen;

namespace Purlpaws;

/// <summary>The shelves of one kind of clothes, two garments to a shelf.</summary>
public sealed class WardrobeTab : Component
{
    public const int MAX_LOCKED_ITEMS_TO_SHOW = 20;

    /// <summary>How many shelves the tallest window shows.</summary>
    const int ShelvesInSight = 5;

    readonly List<WardrobeItemViewHolder> _views = new();

    /// <summary>Of each shelf, what carries prices and buttons.</summary>
    readonly List<Image> fronts = new();

    public required ContentControlledScrollRect _controlledScroll { get; init; }

    /// <summary>The cells, from the upper left to the lower right.</summary>
    public IReadOnlyList<WardrobeItemViewHolder> Views => _views;

    public static bool IsItemEquipped(WardrobeItemData data) => data.InvItemRefGuid is { Length: > 0 } piece
        && PlayerSave.Find()?.characterData is { } saved
        && (saved.IsItemEquipped(piece) || saved.IsAccessoryEquipped(piece));

    /// <summary>The item was bought. Knitted garments don't count.</summary>
    public static bool IsItemOwned(WardrobeItemData data) =>
        data is { IsShopItem: true, InventoryItem: { } piece } && Wardrobe.IsOwnedItem(piece);

    public static bool IsItemPin(Item item) => item.HasClothTag(ClothTags.Pin);

    /// <summary>The entries that a tab shows, in its first order.</summary>
    public static List<WardrobeItemData> GetOrderedItems(WardrobeTabType type, IEnumerable<WardrobeItemData> entries)
    {
        var ordered = entries.Where(data => BelongsOn(type, data))
            .OrderBy(static data => data.Item.charSlotType != CharacterSlotType.Wings)
            .ThenByDescending(IsItemEquipped).ThenByDescending(IsItemOwned);
        if (type == WardrobeTabType.Pins)
        {
            ordered = ordered.ThenByDescending(static data => data.IsAvalable)
                .ThenBy(static data => data.Item.name, StringComparer.Ordinal);
        }
        int lockedClothes = 0, lockedAccessories = 0;
        return [.. ordered.Where(data => data.IsAvalable || HasRoom(data))];

        bool HasRoom(WardrobeItemData locked) =>
            locked.IsAccessory ? ++lockedAccessories <= MAX_LOCKED_ITEMS_TO_SHOW
            : !(locked.IsShopItem || locked.IsKnittingItem) || ++lockedClothes <= MAX_LOCKED_ITEMS_TO_SHOW;
    }

    public void Prepare(WardrobeTabType type, List<WardrobeItemData> entries, WardrobeCallbackData callbacks)
    {
        foreach (var data in GetOrderedItems(type, entries))
        {
            var place = _controlledScroll.Content.AddRect(data.Item.name, WardrobeItemView.Size);
            if (_views.Count % 2 == 0)
            {
                AddShelf(place);
                fronts.Add(AddAcross(place, "Front", "wardrobe/shelf", 160));
            }
            var holder = place.Node.Add(new WardrobeItemViewHolder());
            holder.SetItemData(data, callbacks);
            _views.Add(holder);
        }
        ShowFronts(step: 1);
        AddEmptyShelves();
        _controlledScroll.OnStartedDrag += () => callbacks.OnDragBegan?.Invoke();
    }

    /// <summary>
    /// Sorts the cells: what is worn comes first, then what is bought; otherwise the order stays. What was only lent
    /// and is gone leaves its place.
    /// </summary>
    public void UpdateOrdering()
    {
        var ordered = _views.Select(static holder => holder.Data).OfType<WardrobeItemData>()
            .Where(static data => !IsGone(data))
            .OrderByDescending(IsItemEquipped)
            .ThenByDescending(static data => !IsItemEquipped(data) && IsItemOwned(data)).ToArray();
        foreach (var (place, holder) in _views.Index())
        {
            var data = ordered.ElementAtOrDefault(place);
            holder.UpdateItemData(data);
            holder.Node.Name = data?.Item.name ?? "Empty";
        }
        UpdateEquiped([.. ordered.Where(IsItemEquipped).Select(static data => data.InvItemRefGuid!)]);
    }

    /// <param name="equiped">The reference GUIDs of what the pet wears.</param>
    public void UpdateEquiped(List<string> equiped) => _views.ForEach(holder => holder.UpdateSelectionMark(equiped));

    /// <summary>Marks the new pieces, and counts them.</summary>
    public int UpdateAndCalculateNew(List<CharacterData.ItemToEquipEntry> news)
    {
        int count = 0;
        foreach (var holder in _views)
        {
            bool isNew = holder.Data is { } data && news.Exists(entry =>
                data.WasKnitted ? entry.refGuid == data.InvItemRefGuid : entry.guid == data.Item.guid);
            holder.SetNew(isNew);
            if (isNew) count++;
        }
        return count;
    }

    public WardrobeItemViewHolder? GetViewByRefGuid(string refGuid) =>
        _views.Find(holder => holder.Data?.InvItemRefGuid == refGuid);

    public WardrobeItemViewHolder? GetViewByBaseGuid(string itemGuid) =>
        _views.Find(holder => holder.Data?.Item.guid == itemGuid);

    public WardrobeItemView? GetFirstView() => _views.FirstOrDefault()?.WardrobeView;

    public void SetScrollActive(bool active)
    {
        // The list itself stays on, or its cells would let their pictures go.
        _controlledScroll.Vertical = active;
        _controlledScroll.Stop();
    }

    internal static WardrobeTab AddTo(IHasNode cabinet, string name)
    {
        var window = cabinet.AddElement(name, default, new TouchArea()).Fill();
        window.Node.Add(new RectMask());
        var content = window.AddRect("Shelves", new(2 * WardrobeItemView.Size.X, 0))
            .WithPivot(Anchor.Top).At(Anchor.Top);
        content.Node.Add(new GridLayout
        {
            Cell = WardrobeItemView.Size,
            Columns = 2,
            FromRight = LocalizationAssistant.IsArabic,
            Alignment = LocalizationAssistant.IsArabic ? Anchor.TopRight : Anchor.TopLeft,
        });
        content.Node.Add(new SizeFitter { Width = false });
        var list = window.Node.Add(new ContentControlledScrollRect
        {
            Content = content,
            topBorder = window.AddRect("Top").At(Anchor.Top, 0, WardrobeItemView.Size.Y).Node,
            bottomBorder = window.AddRect("Bottom").At(Anchor.Bottom, 0, -WardrobeItemView.Size.Y).Node,
        });
        return window.Node.Add(new WardrobeTab { _controlledScroll = list });
    }

    protected override void OnFrame() => ShowFronts(Time.UnscaledDelta / Theme.Motion.Quick);

    /// <summary>An empty front would look as if something had failed to load.</summary>
    void ShowFronts(float step)
    {
        for (int row = 0; row < fronts.Count; row++)
        {
            bool isNeeded = HasFoot(2 * row) || HasFoot(2 * row + 1);
            fronts[row].Alpha = Math.Clamp(fronts[row].Alpha + (isNeeded ? step : -step), 0, 1);
        }

        bool HasFoot(int place) => place < _views.Count && _views[place].Data is { HasFoot: true };
    }

    /// <summary>Fills the rest of the cabinet with empty shelves, which give the list nothing to scroll to.</summary>
    void AddEmptyShelves()
    {
        var size = WardrobeItemView.Size;
        for (int row = (_views.Count + 1) / 2; row < ShelvesInSight; row++)
        {
            var first = _controlledScroll.Content.AddRect("Empty", size);
            AddShelf(first.Pinned(Anchor.Top, -size.X / 2, -(row + 0.5f) * size.Y).Mirrored());
        }
    }

    static bool IsGone(WardrobeItemData data) => data.InvItemRefGuid is { Length: > 0 } piece
        && Core.Get<Inventory>()?.GetInventoryItemByGUID(piece) == null;

    static bool BelongsOn(WardrobeTabType type, WardrobeItemData data) =>
        IsItemPin(data.Item) == (type == WardrobeTabType.Pins)
        && (data.Item.charSlotType == WardrobeTabToCharacterSlot(type)
            || (type == WardrobeTabType.Accessory
                && data is { Item.charSlotType: CharacterSlotType.Wings, CanBeEquiped: true }));

    static void AddShelf(UIRect first) => AddAcross(first, "Shelf", "ui/shelf", 60);

    /// <summary>Adds a board below a pair of cells. It belongs to the first of them, and reaches across both.</summary>
    static Image AddAcross(UIRect first, string name, string art, float height) =>
        first.AddOrnament(name, art, new(2 * first.Width + 60, height))
            .At(first.Width / 2, WardrobeItemView.ShelfHeight + 8 - height / 2).Mirrored();
}
