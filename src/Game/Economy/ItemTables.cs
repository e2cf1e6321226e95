using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Turns the tables of content/items into items and their views.</summary>
static class ItemTables
{
    /// <summary>An item of one picture looks the same in every place.</summary>
    const EItemPartViewMode Everywhere = ~EItemPartViewMode.None;

    /// <param name="BuildView">Runs on the main thread, for each copy of the view.</param>
    public sealed record Entry(Item Item, Func<Node> BuildView);

    public static List<Entry> Read(Tables tables) =>
    [
        // Surveys refuse to pay a currency that has a tag.
        .. tables.Read("items/currencies.csv", row => ReadKnownToCode(tables, row, ItemTag.None)),
        .. tables.Read("items/boosters.csv", row => ReadKnownToCode(tables, row, ItemTag.BoosterItem)),
        .. tables.Read("items/coils.csv", row => ReadItem(row, ItemTag.CoilItem)),
        // TODO(economy): patterns, garments, accessories and pets
    ];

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

    static Entry ReadKnownToCode(Tables tables, Row row, ItemTag tag)
    {
        row.Require(tables.HasFixedGuid(row.Text("name")), "the game knows these by GUID: it needs a fixed one");
        return ReadItem(row, tag);
    }

    static Entry ReadItem(Row row, ItemTag tag)
    {
        var (name, guid) = row.Declare("item");
        var item = new Item
        {
            guid = guid,
            name = Path.GetFileName(name),
            itemTag = tag,
            viewGuid = Tables.DerivedGuid($"{name}/view"),
            localizedName = row.Phrase($"{name}/name", Longest.Thing),
            minLevel = new ConfigInt("", row.Has("restriction") ? row.Int("restriction") : 0),
        };
        string art = row.Art("art");
        return new Entry(item, () => BuildPicture(item, art));
    }

    static Node BuildPicture(Item item, string art)
    {
        var view = new Node(item.name);
        var picture = new Node("Picture", view).Add(new SpriteRenderer { Sprite = Art.Get(art) });
        picture.Node.Add(new ItemPartView { partMode = Everywhere, Sprite = picture.Sprite });
        return view.Add(new ItemView()).Node;
    }
}
