/*
 * Registers the pet's view template, checks the item tables against the look numbers, and adds two
 * services once the start reaches the profile stage.
 */
namespace Purlpaws;

/// <summary>Sets up the pet, its wardrobe and the photo booth.</summary>
sealed class WardrobeSetup : Subsystem
{
    static readonly ItemTag[] inLooks =
        [ItemTag.CatItem, ItemTag.KnittingItem, ItemTag.ShopItem, ItemTag.Accessory, ItemTag.PatternItem];

    public override void RegisterTemplates() => CatView.Register();

    public override void ReadTables(Tables tables)
    {
        var numbers = LookNumbers.Read(tables);
        // Items and patterns are numbered in separate maps; a GUID in either one is enough.
        string[] numbered = [.. numbers.itemsMap.Select(static one => one.itemGuid),
            .. numbers.patternsMap.Select(static one => one.itemGuid)];
        // The items are read through separate tables with an empty report, so errors from this
        // reading don't reach the caller's report.
        var items = new Tables(report: static _ => { });
        foreach (var (item, _) in ItemTables.Read(items))
            if (inLooks.Contains(item.itemTag) && !numbered.Contains(item.guid))
                tables.Report($"{items.Declared[$"item/{item.name}"]}: a look needs its number, in {LookNumbers.File}");
    }

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new ViewOrderParams());
        services.Add(new Character());
    }
}
