using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>An item as a record of the <see cref="ItemDB"/>.</summary>
public sealed class ItemAsset : IDBItem
{
    public Item item = new();

    public string guid { get => item.guid; set => item.guid = value; }
}

/// <summary>All kinds of things. Screens ask for their views through <see cref="ItemViewSettings"/>.</summary>
// TODO(economy): the items' containers, and maps by name and by view in place of the search
public sealed partial class ItemDB : AddressableDataBase<ItemAsset>
{
    /// <summary>Null, with a message, for an unknown kind.</summary>
    public Item? GetItem(string guid)
    {
        var item = GetItemSafe(guid);
        if (item == null) EngineLog.Error($"Can't find item with given guid: {guid}");
        return item;
    }

    /// <summary>The same without the message.</summary>
    public Item? GetItemSafe(string guid) => Get(guid)?.item;

    public Item? GetItemByViewGUID(string viewGuid) =>
        viewGuid == "" ? null : Get(asset => asset.item.viewGuid == viewGuid)?.item;

    /// <summary>Null for an unknown kind.</summary>
    public AssetReference? GetViewAssetReference(string guid) => ViewOf(GetItemSafe(guid));

    /// <summary>0 for an unknown kind.</summary>
    public int GetItemRestrictionLevel(string guid) => GetItemSafe(guid)?.RestrictionLevel ?? 0;

    /// <summary>The player has come far enough for it.</summary>
    public bool IsItemAvailable(string guid, out int restrictionLevel)
    {
        restrictionLevel = GetItemRestrictionLevel(guid);
        return restrictionLevel < Core.Map<ProfileAssistant, int>(static profile => profile.CurrentLevel, 1);
    }

    public bool IsItemDownloadedByItem(string guid) => AddressableHelper.IsContentLoaded(GetViewAssetReference(guid));

    public bool IsItemDownloadedByView(string viewGuid) =>
        AddressableHelper.IsContentLoaded(ViewOf(GetItemByViewGUID(viewGuid)));

    /// <summary>The shared view, with a reference under the item's GUID; null for an unknown kind.</summary>
    public Task<ItemView?> GetItemViewAsync(string guid) =>
        GetComponentAsync<ItemView>(GetViewAssetReference(guid), guid);

    public Task<ItemView?> GetItemViewAsync(string guid, CancellationToken token) =>
        GetComponentAsync<ItemView>(GetViewAssetReference(guid), guid, token);

    /// <summary>The same, with a reference under the view's GUID.</summary>
    public Task<ItemView?> GetItemViewByViewGUIDAsync(string viewGuid, CancellationToken token) =>
        GetComponentAsync<ItemView>(ViewOf(GetItemByViewGUID(viewGuid)), viewGuid, token);

    /// <summary>Calls back with the shared view's object if it can be loaded; it takes no reference.</summary>
    public void GetItemView(string guid, Action<Node>? callback)
    {
        if (GetViewAssetReference(guid) is { } view) Load(view).Forget();
        else EngineLog.Error($"There is no item with such guid {guid}");

        async Task Load(AssetReference reference)
        {
            var handle = Assets.Load<Template>(reference.Key);
            if (await handle.Task is { } template) callback.SafeInvoke(template.Original);
            else EngineLog.Error($"The view of the item {guid} cannot be loaded: {handle.Error?.Message}");
            handle.Release();
        }
    }

    static AssetReference? ViewOf(Item? item) => item == null ? null : new AssetReference(item.viewGuid);
}
