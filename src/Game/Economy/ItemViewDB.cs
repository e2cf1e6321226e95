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

// TODO(economy): the views, and the searches for them
public sealed partial class ItemViewDB : DataBase<ItemViewRef>;
