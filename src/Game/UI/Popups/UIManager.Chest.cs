namespace Purlpaws;

/// <summary>Something on a chest's shelf.</summary>
/// <param name="inventoryItem">Null for a view that was handed in.</param>
/// <param name="itemView">Null if it could not be loaded.</param>
public sealed record ChestView(InventoryItem? inventoryItem, ItemView? itemView);

// The player's clothes, drawn for a chest. The views belong to the caller, and so do their references in the ItemDB.
public sealed partial class UIManager
{
    const float AtOnce = 0.01f;

    /// <summary>
    /// The contents of the chest: knitted garments, then bought ones, then accessories. A bought kind is listed once.
    /// </summary>
    public List<InventoryItem> GetChestInvItems()
    {
        if (Core.Get<Inventory>() is not { } inventory) return [];
        var items = inventory.GetInventoryItemsByTag(ItemTag.KnittingItem).FindAll(inventory.HaveParams);
        foreach (var tag in (ItemTag[])[ItemTag.ShopItem, ItemTag.Accessory])
        {
            foreach (var owned in inventory.GetInventoryItemsByTag(tag))
                if (!items.Exists(listed => listed.baseGUID == owned.baseGUID)) items.Add(owned);
        }
        return items;
    }

    public bool HaveChestViews(CharacterSlotType type) => ChestItemsFor(type).Count > 0;

    /// <summary>The views of all that can be worn in one slot, built one after the other.</summary>
    /// <param name="forceFade">They start unseen, for the caller to fade them in.</param>
    public async Task<List<ChestView>> GetChestViews(CharacterSlotType type, int shiftSortingOrder,
        CancellationToken token, bool forceFade = true, bool setSortingLayer = false, string sortingLayer = "")
    {
        var views = new List<ChestView>();
        foreach (var owned in ChestItemsFor(type))
            views.Add(await GetChestView(owned, shiftSortingOrder, forceFade, token, setSortingLayer, sortingLayer));
        return views;
    }

    /// <summary>
    /// Loads a thing's view for the chest. It never throws: what goes wrong is logged, and the answer has the view as
    /// far as it came.
    /// </summary>
    public async Task<ChestView> GetChestView(InventoryItem invItem, int shiftSortingOrder, bool forceFade,
        CancellationToken token, bool setSortingLayer = false, string sortingLayer = "")
    {
        ItemView? view = null;
        try
        {
            view = await ItemViewSettings.GetItemViewAsync(invItem.item!, token, forceInstantiate: true);
            if (view == null) return new ChestView(invItem, null);
            await Dress(view, invItem.item!, invItem.referenceGUID, invItem.itemViewParams, forceFade);
            Sort(view, shiftSortingOrder, setSortingLayer ? sortingLayer : null);
        }
        catch (OperationCanceledException)
        {
            // A load that is cancelled has given its reference back by itself.
        }
        catch (Exception error)
        {
            EngineLog.Error($"The chest's view of {invItem.item?.name} cannot be built: {error}");
        }
        return new ChestView(invItem, view);
    }

    /// <summary>Turns a view that is set up for another place into one for the chest, at the world's origin.</summary>
    public async Task<ChestView> GetChestView(
        ItemView itemView, int shiftSortingOrder, bool forceFade, bool setSortingLayer, string sortingLayer)
    {
        var item = itemView.Model ?? throw new InvalidOperationException($"{itemView} shows no item");
        await Dress(itemView, item, "", itemView.GetViewParams(), forceFade);
        itemView.Node.Position = Vector2.Zero;
        Sort(itemView, shiftSortingOrder, setSortingLayer ? sortingLayer : null);
        return new ChestView(null, itemView);
    }

    List<InventoryItem> ChestItemsFor(CharacterSlotType type) =>
        GetChestInvItems().FindAll(owned => owned.item?.charSlotType == type);

    static async Task Dress(ItemView view, Item item, string reference, ItemViewParams look, bool unseen)
    {
        view.Setup(item, EItemPartViewMode.ChestView, reference);
        await view.SetupViewParams(look);
        view.SetMaskSpriteMaterial(look);
        if (unseen) view.FadePart(0, AtOnce);
    }

    static void Sort(ItemView view, int shift, string? sortingLayer)
    {
        if (sortingLayer != null) Helpers.SetRendererSortingLayer(view.Node, sortingLayer);
        Helpers.ChangeRendererSortOrder(view.Node, shift, delta: true);
    }
}
