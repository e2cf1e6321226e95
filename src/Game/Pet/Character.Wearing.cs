namespace Purlpaws;

/// <summary>The kinds of accessories to wear: a bit for each <see cref="AccessorySortType"/>.</summary>
[Flags]
public enum AccessorySortMask
{
    None = 0,
    Static = 2,
    Neck = 4,
    Head = 8,
    All = Static | Neck | Head,
}

// Shows owned clothes on a view. The save stays as it is, unless it has two entries for one slot.
public sealed partial class Character
{
    /// <summary>An accessory on the view, with the reference GUID of the owned piece.</summary>
    public sealed record CharacterEquippedView(string guid, ItemView view);

    /// <summary>Accessories lie over the clothes.</summary>
    const int AccessoryOrder = 10;

    readonly Dictionary<CharacterSlotType, ItemViewCache> _dressCache = new();

    public List<CharacterEquippedView> charEquippedViews { get; } = new();

    /// <summary>Puts on all that is saved, one piece after the other. One that can't be loaded is left out.</summary>
    public async Task DoPutOnDress(CatView view, CancellationToken token = default,
        AccessorySortMask mask = AccessorySortMask.All, bool withAnalytic = false)
    {
        foreach (var entry in PlayerSave.Character.equippedItems.ToArray())
        {
            // Of two entries for one slot the later holds.
            PlayerSave.Character.equippedItems.Find(first => first.slotType == entry.slotType)?.guid = entry.guid;
            await Skipping(WearDress(
                view, entry.slotType, entry.guid, token, entry.xPos, entry.yPos, withSound: false, withAnalytic));
        }
        await WearAccessories(view, token, mask, withAnalytic);
        await Tasks.NextFrame();
    }

    public async Task WearAccessories(CatView view, CancellationToken token,
        AccessorySortMask mask = AccessorySortMask.All, bool withAnalytic = false)
    {
        if (mask == AccessorySortMask.None) return;
        foreach (var entry in PlayerSave.Character.equippedAccessories.ToArray()) await Skipping(Wear(entry));

        async Task Wear(EquippedItemEntry entry)
        {
            var worn = await WearAccessory(view, entry.guid, entry.xPos, entry.yPos, token,
                withSound: false, withAnalytic, loaded => Passes(loaded, mask));
            if (!worn.IsAlive()) return;
            // It may have been taken off while the others loaded.
            if (PlayerSave.Character.IsAccessoryEquipped(entry.guid))
                worn.Node.LocalPosition = worn.AccessoryWardrobeOffset;
            else UnWearAccessory(view, entry.guid, withAnalytic: false);
        }
    }

    /// <param name="guid">The reference GUID of an owned piece; empty for none.</param>
    /// <param name="x">With <paramref name="y"/>, where an accessory goes.</param>
    public async Task WearDress(CatView? view, CharacterSlotType slot, string guid, CancellationToken token = default,
        float x = 0, float y = 0, bool withSound = true, bool withAnalytic = false)
    {
        if (string.IsNullOrEmpty(guid)) return;
        if (slot == CharacterSlotType.Accessory)
        {
            await WearAccessory(view, guid, x, y, token, withSound, withAnalytic);
            return;
        }
        if (Owned(guid) is not { } owned)
        {
            EngineLog.Error($"No item with guid {guid} found in inventory, skipping.");
            return;
        }

        // A screen that has been left must not take the slot from the next one.
        if (view.IsAlive() && !token.IsCancellationRequested)
        {
            var isStillWanted = view.BeginChange(slot);
            if (await GetCachedDressPrefab(slot, guid, owned, token) is { } template)
            {
                var worn = template.Instantiate();
                await Prepare(worn, owned);
                if (!isStillWanted()) worn.Node.Destroy();
                else view.Wear(worn, withSound);
                if (worn.IsAlive() && IsAccessory(owned) && IsPlace(x, y)) worn.Node.Position = new Vector2(x, y);
            }
        }
        TellWorn(owned, withAnalytic);
        UpdateDebugInfo();
    }

    /// <param name="filter">Can refuse an accessory that isn't on the view yet.</param>
    /// <returns>The accessory on the view; null if it isn't worn.</returns>
    public async Task<ItemView?> WearAccessory(CatView? view, string guid, float x, float y,
        CancellationToken token = default, bool withSound = true, bool withAnalytic = false,
        Func<ItemView, bool>? filter = null)
    {
        if (WornAccessory(guid) is { } present) return present;
        if (Owned(guid) is not { } owned || await LoadWorn(owned, token, filter) is not { } worn) return null;
        if (!view.IsAlive() || WornAccessory(guid) != null)
        {
            worn.Node.Destroy();
            return WornAccessory(guid);
        }

        Helpers.SetRendererLayerAndOrder(worn.Node, DrawLayers.Cat, AccessoryOrder, delta: true);
        charEquippedViews.Add(new(guid, worn));
        view.Wear(worn, withSound);
        if (IsPlace(x, y)) worn.Node.LocalPosition = new Vector2(x, y);
        TellWorn(owned, withAnalytic);
        return worn;
    }

    /// <summary>The template of a piece. Each slot keeps the one that it was last asked for.</summary>
    public async Task<ItemView?> GetCachedDressPrefab(
        CharacterSlotType slot, string guid, InventoryItem owned, CancellationToken token)
    {
        if (owned.item is not { } kind) return null;
        if (_dressCache.GetValueOrDefault(slot) is { } cached && cached.guid == guid) return cached.itemView;
        if (await ItemViewSettings.GetItemViewAsync(kind, token, forceInstantiate: false) is not { } template)
            return null;
        _dressCache.GetValueOrDefault(slot)?.Unload();
        _dressCache[slot] = new(guid, template, kind.guid);
        return template;
    }

    /// <summary>A copy of an owned piece that is ready to be worn; null if the filter refuses it.</summary>
    static async Task<ItemView?> LoadWorn(InventoryItem owned, CancellationToken token, Func<ItemView, bool>? filter)
    {
        if (owned.item is not { } kind || await ItemLease.Load(kind, token) is not { } worn) return null;
        if (filter?.Invoke(worn) != false)
        {
            await Prepare(worn, owned);
            if (!token.IsCancellationRequested) return worn;
        }
        worn.Node.Destroy();
        return null;
    }

    static async Task Prepare(ItemView worn, InventoryItem owned)
    {
        // Only pieces of a known kind have a view.
        await CatView.PrepareToWear(worn, owned.item!, owned.referenceGUID, owned.itemViewParams);
        worn.SetupSortOrder();
    }

    ItemView? WornAccessory(string guid)
    {
        charEquippedViews.RemoveAll(static entry => !entry.view.IsAlive());
        return charEquippedViews.Find(entry => entry.guid == guid)?.view;
    }

    void TellWorn(InventoryItem owned, bool withAnalytic)
    {
        if (withAnalytic) LogAnalyticWearCloth(owned.item?.name ?? "");
        Bus?.ItemWearOn(owned);
    }

    /// <summary>A piece that fails doesn't keep the others off the pet. A cancellation ends it all.</summary>
    static async Task Skipping(Task wearing)
    {
        try
        {
            await wearing;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            EngineLog.Error($"A piece of the pet's clothes is left out: {error.Message}");
        }
    }

    static bool Passes(ItemView accessory, AccessorySortMask mask) =>
        ((int)mask >> (int)accessory.sortType.type & 1) != 0;

    static bool IsAccessory(InventoryItem owned) => owned.item?.charSlotType == CharacterSlotType.Accessory;

    /// <summary>A coordinate of 0 means that the accessory was never placed.</summary>
    static bool IsPlace(float x, float y) => !Floats.AboutEqual(x, 0) && !Floats.AboutEqual(y, 0);
}
