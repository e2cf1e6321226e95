using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>An item as a record of the <see cref="ItemDB"/>.</summary>
public sealed class ItemAsset : IDBItem
{
    public Item item = new();

    public string guid { get => item.guid; set => item.guid = value; }
}

/// <summary>An item with the way to its view.</summary>
public sealed record ItemContainer(string ItemName, string ItemGUID, ItemAsset ItemData, AssetReference ItemView);

/// <summary>All kinds of things. Screens ask for their views through <c>ItemViewSettings</c>.</summary>
public sealed class ItemDB : AddressableDataBase<ItemAsset>
{
    Index? index;

    public IReadOnlyList<Item> allItems => Indexed.Items;
    public IReadOnlyList<ItemContainer> ItemsContainers => Indexed.Containers;

    /// <summary>
    /// Finds items by name and GUID. It is rebuilt when records have come or gone, as they do with a download.
    /// </summary>
    Index Indexed => index?.Items.Count == data.Count ? index : index = new Index(data.Values);

    public override void Add(ItemAsset? record)
    {
        base.Add(record);
        index = null;
    }

    /// <summary>The item with that GUID; null, with a message, if it is unknown.</summary>
    public Item? GetItem(string? guid)
    {
        var item = GetItemSafe(guid);
        if (item == null) EngineLog.Error($"Can't find item with given guid: {guid}");
        return item;
    }

    /// <summary>The item with that GUID; null, without a message, if it is unknown.</summary>
    public Item? GetItemSafe(string? guid) => GetAssetItem(guid)?.item;

    public ItemAsset? GetAssetItem(string? guid) => guid == null ? null : Get(guid);
    public Item? GetItemByName(string? name) => Indexed.ByName.GetValueOrDefault(name ?? "");
    public Item? GetItemByViewGUID(string? viewGuid) => GetItemContainerByViewGUID(viewGuid)?.ItemData.item;
    public ItemContainer? GetItemContainerByItemGUID(string? guid) => Indexed.ByGuid.GetValueOrDefault(guid ?? "");

    public ItemContainer? GetItemContainerByViewGUID(string? viewGuid) =>
        Indexed.ByView.GetValueOrDefault(viewGuid ?? "");

    public AssetReference? GetViewAssetReference(string guid) => GetItemContainerByItemGUID(guid)?.ItemView;

    /// <summary>The last level at which the item is locked; 0 for an unknown item.</summary>
    public int GetItemRestrictionLevel(string guid) => GetItemSafe(guid)?.RestrictionLevel ?? 0;

    /// <summary>The player has come far enough for the item.</summary>
    public bool IsItemAvailable(string guid, out int restrictionLevel)
    {
        restrictionLevel = GetItemRestrictionLevel(guid);
        return restrictionLevel < Core.Map<ProfileAssistant, int>(static profile => profile.CurrentLevel, 1);
    }

    public bool IsItemAvailable(string guid) => IsItemAvailable(guid, out _);

    public bool IsItemDownloadedByItem(string guid) => AddressableHelper.IsContentLoaded(GetViewAssetReference(guid));

    public bool IsItemDownloadedByView(string viewGuid) =>
        AddressableHelper.IsContentLoaded(GetItemContainerByViewGUID(viewGuid)?.ItemView);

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

    /// <summary>The items by their keys. Of two records with one key, the later one counts.</summary>
    sealed class Index
    {
        public readonly List<Item> Items = new();
        public readonly List<ItemContainer> Containers = new();
        public readonly Dictionary<string, ItemContainer> ByGuid = new(), ByView = new();
        public readonly Dictionary<string, Item> ByName = new();

        public Index(IEnumerable<ItemAsset> assets)
        {
            foreach (var asset in assets)
            {
                var item = asset.item;
                var container = new ItemContainer(item.name, item.guid, asset, new AssetReference(item.viewGuid));
                Items.Add(item);
                Containers.Add(container);
                ByGuid[item.guid] = container;
                if (item.viewGuid != "") ByView[item.viewGuid] = container;
                if (item.name != "") ByName[item.name] = item;
            }
        }
    }
}
