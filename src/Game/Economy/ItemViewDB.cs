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

/// <summary>Loads the view that a record names.</summary>
public sealed class ItemViewRequest(ItemViewRef reference)
    : ResourceRequest<ItemView>(reference, Core.Get<ItemViewDBLoader>()!)
{
    public ItemView? view => Resource;
}

/// <summary>Which template shows which item.</summary>
// TODO(economy): the searches by item, and the templates themselves
public sealed partial class ItemViewDB : DataBase<ItemViewRef>
{
    public bool HasViewByGUID(string viewGuid) => Contains(viewGuid);
}
