using Purlpaws.MonthlyCollection.Data;
using Purlpaws.MonthlyCollection.State;

namespace Purlpaws.MonthlyCollection.Models;

/// <summary>What the collection's shop offers to this player, and how much of it was bought.</summary>
public sealed class MonthlyCollectionShopModel(MonthlyCollectionState _state) : IDisposable
{
    /// <summary>The order of the offers: kinds of items that are more interesting to look at come first.</summary>
    static readonly ItemTag[][] shelves =
    [
        [
            ItemTag.ShopItem, ItemTag.GameInItem, ItemTag.KnittingItem, ItemTag.CatItem, ItemTag.Special,
            ItemTag.ToyItem, ItemTag.Accessory,
        ],
        [ItemTag.CoilItem, ItemTag.PatternItem, ItemTag.YarnPack],
        [ItemTag.BoosterItem, ItemTag.BoosterPack, ItemTag.BuffItem],
        [ItemTag.CurrencyPack],
    ];

    MonthlyCollectionShopData[] offers = [];
    List<MonthlyCollectionShopPackage>? packages;

    /// <summary>Raised when another collection has begun.</summary>
    public event Action? OnOffersChanged;

    public void Init(MonthlyCollectionShopData[] offers)
    {
        this.offers = offers;
        // An update of the content may have added offers to the running collection.
        var counted = _state.CurrentState.ShopStates ?? [];
        var added = Array.FindAll(offers, offer => !counted.Exists(count => count.PackageGuid == offer.PackageGuid));
        if (added.Length > 0)
        {
            _state.CurrentState.SetShopStates([.. counted, .. CollectionShopState.GetStates(added) ?? []]);
            MonthlyCollectionSignalBus.FireSaveRequest();
        }
        packages = ListPackages();
        OnOffersChanged.SafeInvoke();
    }

    public void Dispose() => packages = null;

    public List<MonthlyCollectionShopPackage> GetShopPackages() => packages ??= ListPackages();

    /// <summary>Counts a purchase that has been paid.</summary>
    /// <param name="packageGuid">The package that was shown.</param>
    /// <param name="packageGuidForLimit">The offer's own package.</param>
    public void ShopPurchase(string packageGuid, int count, string packageGuidForLimit)
    {
        _state.CurrentState.IncrementPurchase(
            packageGuidForLimit, count, isAlternative: packageGuid != packageGuidForLimit);
        MonthlyCollectionSignalBus.FireSaveRequest();
        packages = ListPackages();
    }

    /// <summary>How many were bought, and whether the alternative is shown.</summary>
    /// <param name="packageGuid">The offer's own package.</param>
    public (int Purchased, bool IsAlternative) GetCurrentPackageLimit(string packageGuid)
    {
        if (_state.CurrentState.ShopStates is not { Count: > 0 } states)
        {
            GameLogger.Error("Unable to get current state");
            return default;
        }
        if (states.Find(state => state.PackageGuid == packageGuid) is { } bought)
            return (bought.Purchased, bought.IsAlternative);
        GameLogger.Error("Can't find purchase count for package {0}", packageGuid);
        return default;
    }

    /// <summary>Beyond everyone's means if there is nothing left to buy.</summary>
    public int GetCheapestPackagePrice()
    {
        float? cheapest = GetShopPackages().Where(static offer => offer.Limit.x < offer.Limit.y)
            .Min(static offer => (float?)offer.Package.GetPrice(PriceContext.Shop).PriceWithDiscount);
        return (int?)cheapest ?? int.MaxValue;
    }

    List<MonthlyCollectionShopPackage> ListPackages()
    {
        var listed = new List<MonthlyCollectionShopPackage>();
        foreach (var offer in offers)
        {
            var (purchased, isAlternative) = GetCurrentPackageLimit(offer.PackageGuid);
            string shown = Choose(offer, purchased, isAlternative);
            if (Core.Get<StoreDB>()?.FindPackageByGUID(shown) is { } package)
                listed.Add(new(package, new int2(purchased, offer.Limit), offer.PackageGuid));
            else GameLogger.Error("Couldn't find package with guid {0}", shown);
        }
        return [.. listed.OrderBy(static offer => ShelfOf(offer.Package)).ThenByDescending(PriceOf)];
    }

    static string Choose(MonthlyCollectionShopData offer, int purchased, bool isAlternative)
    {
        if (!offer.HasAlternativeReward) return offer.PackageGuid;
        if (purchased < offer.Limit && CollectionShopState.IsAnyOwned(offer.PackageGuid))
        {
            GameLogger.Info("Switch package reward from '{0}' to '{1}'", offer.PackageGuid, offer.AltRewardGuid);
            return offer.AltRewardGuid;
        }
        if (!isAlternative) return offer.PackageGuid;
        GameLogger.Info(
            "Display alternative package reward from '{0}' to '{1}'", offer.PackageGuid, offer.AltRewardGuid);
        return offer.AltRewardGuid;
    }

    /// <summary>The place of a package in the order of the offers. Kinds without a place come last.</summary>
    static int ShelfOf(Package package)
    {
        int shelf = Array.FindIndex(shelves, tags => tags.Contains(package.itemType));
        return shelf < 0 ? shelves.Length : shelf;
    }

    static float PriceOf(MonthlyCollectionShopPackage offer) =>
        offer.Package.GetPrice(PriceContext.Shop).PriceWithoutDiscount;
}
