using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Turns the tables of content/items into items and their views.</summary>
static partial class ItemTables
{
    /// <param name="BuildView">Runs on the main thread, for each copy of the view.</param>
    public sealed record Entry(Item Item, Func<Node> BuildView);

    /// <summary>Each item's view becomes an asset under its view GUID.</summary>
    public static ItemDB BuildItems(List<Entry> entries)
    {
        foreach (var (item, buildView) in entries)
            Assets.Offer(item.viewGuid, () => new Template(item.name, buildView), ResolverConstants.ITEMS_LABEL);
        return new ItemDB { dataList = entries.ConvertAll(static entry => new ItemAsset { item = entry.Item }) };
    }

    public static ItemViewDB BuildViews(List<Entry> entries) => new()
    {
        dataList = entries.ConvertAll(static entry => new ItemViewRef
        {
            itemViewGuid = entry.Item.viewGuid,
            itemModelGuid = entry.Item.guid,
            viewURI = entry.Item.viewGuid,
        }),
    };
}
