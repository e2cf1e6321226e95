using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>Finds what a package costs this player. Discounts never add up: the largest one counts.</summary>
public static partial class PackageHelpers
{
    /// <summary>All reasons for a discount. Of two equal discounts, the reason that stands first is shown.</summary>
    static readonly IDiscountProvider[] Providers =
    [
        new RegularDiscountProvider(),
        new AbilityBoosterDiscountProvider(),
        new AbilityClothDiscountProvider(),
        new AbilityYarnDiscountProvider(),
        new NewlyUnlockedItemsDiscountProvider(),
        new DailyShopItemDiscountProvider(),
        new RunningDealDiscountProvider(),
    ];

    public static PackagePrice GetPrice(this Package package, PriceContext context)
    {
        if (package == null) throw new ArgumentNullException(nameof(package), "Can't format price for null package.");

        var (best, source) = (0, DiscountType.None);
        foreach (var provider in Providers)
        {
            if (!provider.CanProvideDiscountFor(package, context)) continue;
            int discount = Math.Min(provider.GetDiscountAmount(package, context), Package.MostDiscount);
            if (discount > best) (best, source) = (discount, provider.DiscountType);
        }

        var price = package.Price;
        // A price in real money has its discount in it already: this gives the larger one to strike out.
        float discounted = price.type == PriceType.Store ? price.amount / (best / -100f + 1)
            : package.GetPriceWithExternalDiscount(best);
        return new PackagePrice(price.amount, discounted, best, price.type, source);
    }

    /// <summary>
    /// Shows what the package costs this player, and follows every change. On the shops' shelves, the discount of an
    /// ability isn't marked. Popups must keep the price that they promised, so they pass a <see cref="Price"/>.
    /// </summary>
    public static void Init(this PriceTag tag, Package package, PriceContext context)
    {
        tag.Node.Get<Follower<PackagePrice>>()?.Destroy();
        tag.Follow(() => package.GetPrice(context), price =>
        {
            if (price.DiscountType != DiscountType.FromAbility || context == PriceContext.Popups)
                tag.Init(package.Price, discount: price.DiscountAmount);
            else tag.Init(new Price((int)price.PriceWithDiscount, price.PriceType));
        });
    }

    /// <summary>The shop has it cheaper for a time, whatever the pet's abilities.</summary>
    public static bool IsOnOffer(this Package package) => Array.Exists(Providers, provider =>
        provider.DiscountType is DiscountType.FromNewlyUnlocked or DiscountType.FromDailyShop
        && provider.CanProvideDiscountFor(package, PriceContext.Shop));

    /// <summary>The item opens at a later level. What is on offer isn't locked, whatever its level.</summary>
    public static bool IsLocked(Item item) => PlayerSave.Important.currentLevel <= item.RestrictionLevel
        && Core.Get<StoreDB>()!.FindSingeItemPackage(item.guid)?.IsOnOffer() != true;

    /// <summary>The pet's ability that gives the discount; none if it is the shop's.</summary>
    public static AbilityType AbilityBehind(this Package package, PackagePrice price) =>
        price.DiscountType != DiscountType.FromAbility ? AbilityType.None : package.itemType switch
        {
            ItemTag.ShopItem => AbilityType.ClothesDiscount,
            ItemTag.YarnPack or ItemTag.PatternItem => AbilityType.ThreadDiscount,
            _ => UserStats.DiscountOn(
                Core.Get<Inventory>()?.GetBoosterType(package.GetFirstEntry()?.itemGUID) ?? BoosterType.None),
        };
}
