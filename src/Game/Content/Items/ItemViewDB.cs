using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Names the template that shows an item.</summary>
public sealed class ItemViewRef : IDBItem
{
    public string itemViewGuid = "";

    /// <summary>The item's GUID.</summary>
    public string itemModelGuid = "";

    public string viewURI = "";

    string IDBItem.guid { get => itemViewGuid; set => itemViewGuid = value; }
}

/// <summary>Which template shows which item.</summary>
public sealed class ItemViewDB : DataBase<ItemViewRef>
{
    public bool HasView(Item item) => HasView(item.guid);
    public bool HasView(string itemGuid) => FindByModel(itemGuid) != null;
    public bool HasViewByGUID(string viewGuid) => Contains(viewGuid);

    /// <summary>
    /// The template of a view, from its downloaded bundle if there is one, else as it came with the game.
    /// </summary>
    public static Template? GetPrefab(ItemViewRef reference)
    {
        if (reference.viewURI == "") return null;
        var bundle = Core.GetOrFind<ItemViewDBLoader>()?.assetBundleMap.GetValueOrDefault(reference.itemViewGuid);
        return bundle?.Load<Template>($"Assets/Resources/{reference.viewURI}.prefab")
            ?? Assets.Get<Template>(reference.viewURI);
    }

    public Template? GetPrefabByViewGuid(string viewGuid) => Get(viewGuid) is { } found ? GetPrefab(found) : null;

    public Template? GetPrefabByModelGuid(string itemGuid) =>
        FindByModel(itemGuid) is { } found ? GetPrefab(found) : null;

    public ItemViewRef? FindByModel(string itemGuid) => Get(reference => reference.itemModelGuid == itemGuid);
}
