/*
 * Compares the first level at which an offer can appear with the levels at which its things are
 * still locked. Promotions and deals are read into the same kind of record, and Run reports each
 * one that comes too early. Whatever can't be read becomes null on the way and drops out without a
 * report.
 */
using System.Globalization;

namespace Purlpaws;

/// <summary>
/// Finds for the <see cref="ContentCheck"/> promotions and deals of the day that come while their things are locked.
/// </summary>
static class OfferCheck
{
    /// <summary>
    /// Inside this class the name Configuration means this path, not the static class.
    /// </summary>
    const string Promotions = "shop/promotions.csv", Configuration = "settings/profile/Configuration.json";

    /// <param name="Level">The first at which players can get it.</param>
    sealed record Offer(Place Place, string? Package, int? Level);

    public static void Run(Tables tables, List<ItemTables.Entry> sold, List<StorePackageCollection> store)
    {
        // ToDictionary throws on a GUID that occurs twice, here and for the packages.
        var restrictions = sold.ToDictionary(
            static entry => entry.Item.guid, static entry => entry.Item.minLevel.DefaultValue);
        var packages = store.SelectMany(static shelf => shelf.Packages)
            .ToDictionary(static package => package.packageGUID, static package => package.entryData);

        foreach (var (place, package, level) in ReadPromotions().Concat(ReadDeals()))
        {
            if (package == null || !packages.TryGetValue(tables.GuidOf(package), out var things)) continue;
            // The thing that unlocks last decides; one that isn't in the list counts as 0,
            // unlocked from the start.
            int restriction = things.Max(thing => restrictions.GetValueOrDefault(thing.itemGUID));
            // With a restriction of 10, an offer from level 10 is reported and one from 11 passes.
            // A null level compares as false.
            if (level <= restriction) tables.Report($"{place}: '{package}' opens only after level {restriction}");
        }
    }

    static IEnumerable<Offer> ReadPromotions() => Tables.Parse(Promotions).Select(static row =>
        new Offer(new Place(Promotions, row.Line), In(row, "package")?.Text, Number(In(row, "level")) + 1));

    /// <summary>
    /// Yields one offer for each LevelGreater condition, so a deal without one isn't checked.
    /// </summary>
    static IEnumerable<Offer> ReadDeals() =>
        from file in Tables.Parse(Configuration)
        from deal in In(In(file, "ShopOffersConfig"), "ShopOffers")?.Items ?? []
        from condition in In(deal, "conditions")?.Items ?? []
        where In(condition, "conditionType")?.Text == nameof(OfferConditionType.LevelGreater)
        select new Offer(new Place(Configuration, deal.Line), In(deal, "shopItem")?.Text,
            Number(In(condition, "args")?.Items?.FirstOrDefault()) + 1);

    static Cell? In(Cell? cell, string column) => cell?.Columns?.GetValueOrDefault(column);

    /// <summary>
    /// Null stays null when the callers add 1, which turns "after level 9" into 10.
    /// </summary>
    static int? Number(Cell? cell) =>
        int.TryParse(cell?.Text, CultureInfo.InvariantCulture, out int number) ? number : null;
}
