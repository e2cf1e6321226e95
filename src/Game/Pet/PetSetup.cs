/*
 * Registers the templates of the pet's view and of the naming screen, checks the look tables, and
 * adds two services at the profile stage of the start. The check changes no item: it only reports
 * those that lack a number or a place in the lists for made-up pets.
 */
namespace Purlpaws;

/// <summary>Sets up the pet and its looks; wardrobe and photo booth have set-ups of their own.</summary>
sealed class PetSetup : Subsystem
{
    static readonly ItemTag[] inLooks =
        [ItemTag.CatItem, ItemTag.KnittingItem, ItemTag.ShopItem, ItemTag.Accessory, ItemTag.PatternItem];

    public override void RegisterTemplates()
    {
        CatView.Register();
        Templates.Register(Footprint.TutorialChooseCatNameUI, TutorialChooseCatNameUI.Build);
    }

    public override void ReadTables(Tables tables)
    {
        var numbers = LookNumbers.Read(tables);
        string[] numbered = [.. numbers.itemsMap.Select(static one => one.itemGuid),
            .. numbers.patternsMap.Select(static one => one.itemGuid)];
        // Reports from this second Tables are dropped, so mistakes in the files it reads stay
        // silent here; the complaints below go to the caller's tables.
        var items = new Tables(report: static _ => { });
        // Either list settles the question: a blacklisted item passes like a whitelisted one, and
        // only an item on neither is reported.
        var chosen = items.Read(CatLookMakerWhitelist.File, static file => (string[])
            [.. file.Rows("_whiteList", GuidOf), .. file.Rows("_blackList", GuidOf)])
            .SelectMany(static guids => guids).ToHashSet();
        foreach (var (item, _) in ItemTables.Read(items))
        {
            if (!inLooks.Contains(item.itemTag)) continue;
            var place = items.Declared[$"item/{item.name}"];
            if (!numbered.Contains(item.guid))
                tables.Report($"{place}: a look needs its number, in {LookNumbers.File}");
            if (!chosen.Contains(item.guid))
                tables.Report($"{place}: may made-up pets wear it? Add it to a list in {CatLookMakerWhitelist.File}");
        }

        static string GuidOf(Row row) => row.GuidOf("name", "item");
    }

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new ViewOrderParams());
        services.Add(new Character());
    }
}
