/*
 * Holds the separate reasons for which a package can cost less, each with a test and an amount in
 * per cent. The providers store nothing: they look up the inventory, the player's stats, the daily
 * draw or the running deal at each call, so a discount comes and goes with that state. Ask
 * CanProvideDiscountFor first, because several amounts are returned without checking the package
 * again. BaseDiscountProvider supplies the lookups that cope with incomplete packages.
 */
namespace Purlpaws;

/// <summary>One reason for a discount. <see cref="PackageHelpers.GetPrice"/> asks them all.</summary>
interface IDiscountProvider
{
    /// <summary>
    /// Names the kind of reason, not the provider: three providers here share FromAbility and two
    /// share FromDailyShop.
    /// </summary>
    DiscountType DiscountType { get; }

    /// <summary>
    /// The providers here decide without reading the context.
    /// </summary>
    bool CanProvideDiscountFor(Package package, PriceContext context);

    /// <summary>The discount in per cent.</summary>
    int GetDiscountAmount(Package package, PriceContext context);
}

abstract class BaseDiscountProvider : IDiscountProvider
{
    public abstract DiscountType DiscountType { get; }

    /// <summary>
    /// Null while no inventory is registered; the providers that use it then fall back or refuse
    /// the discount.
    /// </summary>
    protected static Inventory? InventorySystem => Core.GetOrDefault<Inventory>();

    public abstract bool CanProvideDiscountFor(Package package, PriceContext context);
    public abstract int GetDiscountAmount(Package package, PriceContext context);

    protected static string GetDefaultItemGuid(Package package) => package.GetFirstEntry()?.itemGUID ?? Missing("");

    /// <summary>
    /// Without a configured price this logs a warning and gives None, which is neither Store nor
    /// Coupons and so passes HasOrdinaryPrice.
    /// </summary>
    protected static PriceType GetPriceType(Package package) =>
        package.configPrice.Value?.type ?? Missing(PriceType.None);

    /// <summary>The package is sold neither for real money nor for coupons.</summary>
    protected static bool HasOrdinaryPrice(Package package) =>
        GetPriceType(package) is not (PriceType.Store or PriceType.Coupons);

    /// <summary>
    /// Logs the gap and hands back the substitute, so that one incomplete package does not stop the
    /// pricing with an exception.
    /// </summary>
    static T Missing<T>(T instead)
    {
        EngineLog.Warning("Data is null!");
        return instead;
    }
}

sealed class RegularDiscountProvider : BaseDiscountProvider
{
    public override DiscountType DiscountType => DiscountType.FromShopPackage;
    public override bool CanProvideDiscountFor(Package package, PriceContext context) => package.discountPerCent > 0;
    public override int GetDiscountAmount(Package package, PriceContext context) => package.discountPerCent;
}

/// <summary>
/// The discount that an ability gives on a single booster. It holds only in a level, where the boosters' popup grants
/// it.
/// </summary>
sealed class AbilityBoosterDiscountProvider : BaseDiscountProvider
{
    public override DiscountType DiscountType => DiscountType.FromAbility;

    /// <summary>
    /// The item type is tested first, so other packages never reach the lookups that log missing
    /// data. Unlike HasOrdinaryPrice, this test lets coupon prices through.
    /// </summary>
    public override bool CanProvideDiscountFor(Package package, PriceContext context) =>
        package.itemType == ItemTag.BoosterItem && Core.GetOrDefault<SceneManager>()?.CurrentScene is IBoosterScreen
        && GetPriceType(package) != PriceType.Store && UserStats.HasBoosterDiscount(BoosterOf(package));

    public override int GetDiscountAmount(Package package, PriceContext context) =>
        UserStats.GetBoosterDiscountAmount(BoosterOf(package));

    /// <summary>
    /// Gives None when there is no inventory to ask.
    /// </summary>
    static BoosterType BoosterOf(Package package) =>
        InventorySystem?.GetBoosterType(GetDefaultItemGuid(package)) ?? BoosterType.None;
}

sealed class AbilityClothDiscountProvider : BaseDiscountProvider
{
    public override DiscountType DiscountType => DiscountType.FromAbility;

    public override bool CanProvideDiscountFor(Package package, PriceContext context) =>
        package.itemType == ItemTag.ShopItem && HasOrdinaryPrice(package) && UserStats.Current.HasClothDiscount;

    /// <summary>
    /// The stat applies to clothes in general, so the package plays no part in the amount.
    /// </summary>
    public override int GetDiscountAmount(Package package, PriceContext context) =>
        UserStats.Current.ClothDiscountAmount;
}

sealed class AbilityYarnDiscountProvider : BaseDiscountProvider
{
    public override DiscountType DiscountType => DiscountType.FromAbility;

    /// <summary>
    /// Yarn packs and patterns share one ability; the price and stat tests apply to both.
    /// </summary>
    public override bool CanProvideDiscountFor(Package package, PriceContext context) =>
        package.itemType is ItemTag.YarnPack or ItemTag.PatternItem && HasOrdinaryPrice(package)
        && UserStats.Current.HasThreadsDiscount;

    public override int GetDiscountAmount(Package package, PriceContext context) =>
        UserStats.Current.ThreadsDiscountAmount;
}

sealed class NewlyUnlockedItemsDiscountProvider : BaseDiscountProvider
{
    public override DiscountType DiscountType => DiscountType.FromNewlyUnlocked;

    /// <summary>
    /// The list pattern matches exactly one entry, so a bundle gets nothing even if it contains a
    /// newly unlocked garment. An item on the inventory's ignore list is refused as well.
    /// </summary>
    public override bool CanProvideDiscountFor(Package package, PriceContext context) =>
        InventorySystem is { } inventory && package is { itemType: ItemTag.ShopItem, entryData: [var only] }
        && HasOrdinaryPrice(package)
        && !inventory.IsNewItemDiscountIgnore(only.itemGUID) && inventory.ItemHasLastUnlockedDiscount(only.itemGUID);

    public override int GetDiscountAmount(Package package, PriceContext context) => ProjectParameters.ShopDiscountValue;
}

sealed class DailyShopItemDiscountProvider : IDiscountProvider
{
    public DiscountType DiscountType => DiscountType.FromDailyShop;

    /// <summary>
    /// A slot without a discount still makes a deal, so this can be true while the amount is 0.
    /// </summary>
    public bool CanProvideDiscountFor(Package package, PriceContext context) => DealFor(package) != null;
    public int GetDiscountAmount(Package package, PriceContext context) => DealFor(package)?.discount ?? 0;

    /// <summary>
    /// Today is null once the draw is no longer valid, which ends the discount without any cleaning
    /// up.
    /// </summary>
    static DailyShopItemsData.Item? DealFor(Package package) =>
        CommonDataExtensions.Today?.items.Find(deal => deal.packageGuid == package.packageGUID);
}

/// <summary>
/// The deal of the day costs the same wherever it is sold, except a booster: its deal holds for one purchase only.
/// </summary>
sealed class RunningDealDiscountProvider : IDiscountProvider
{
    public DiscountType DiscountType => DiscountType.FromDailyShop;

    public bool CanProvideDiscountFor(Package package, PriceContext context) => DealOn(package) != null;

    /// <summary>
    /// Turns the two prices into a percentage: a deal at 150 against a usual 200 leaves 1 - 0.75,
    /// so a quarter of MostDiscount, rounded to a whole number.
    /// </summary>
    public int GetDiscountAmount(Package package, PriceContext context) => DealOn(package) is { } deal
        ? (int)Math.Round(Package.MostDiscount * (1 - deal.Price.amount / package.Price.amount)) : 0;

    /// <summary>
    /// Takes the package with the usual price and returns the one that sells the same thing as a
    /// deal. Both must be priced in the same type, as amounts in different currencies have no
    /// meaningful ratio.
    /// </summary>
    static Package? DealOn(Package package) => package.itemType != ItemTag.BoosterItem
        && Core.GetOrDefault<DailyDealsController>()?.FindRunning(package) is { } deal
        && deal.Price.type == package.Price.type ? deal : null;
}
