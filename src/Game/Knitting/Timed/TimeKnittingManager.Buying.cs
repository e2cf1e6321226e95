using Purlpaws.Analytic.Data;

namespace Purlpaws;

// Who can't wait pays for the rest of the time.
public static partial class TimeKnittingManager
{
    const float MinutesPerUnit = 3;

    /// <summary>The package whose price is that of one unit of time.</summary>
    public static Package? FastKnitPackage => Core.Get<StoreManager>()?.GetPackage(StoreManager.ONE_MINUTE_GUID);

    /// <summary>Exactly what <see cref="AccelerateTimeKnitting"/> would take now.</summary>
    public static Price GetPriceForItem(string? referenceGuid) => FastKnitPackage is { } package
        ? new Price(package.GetPriceWithExternalDiscount(0, UnitsToBuy(referenceGuid)), package.Price.type)
        : new Price(0);

    public static bool CanPayToFinish(string? referenceGuid) =>
        UnitsToBuy(referenceGuid) is var units && (units == 0 || FastKnitPackage?.CanPay(0, units) == true);

    /// <summary>
    /// Finishes a garment now and pays for the time; if the player has too little money, a popup says so instead.
    /// </summary>
    public static void AccelerateTimeKnitting(string? referenceGuid, Action? onSuccess)
    {
        if (GetKnitEntry(referenceGuid) is not { } entry) return;
        if (IsReady(entry) || BuyRemainingTime(entry)) onSuccess.SafeInvoke();
    }

    /// <summary>How many units of time the player has to pay for. A unit that has begun is free.</summary>
    static int UnitsToBuy(string? referenceGuid)
    {
        double minutes = GetTimeLeft(referenceGuid).TotalMinutes;
        return minutes < Math.Max(0, ProjectParameters.FreeTimeKnittingAmount)
            ? 0
            : (int)MathF.Floor((float)minutes / MinutesPerUnit);
    }

    static bool BuyRemainingTime(CharacterData.KnitTimeEntry entry)
    {
        int units = UnitsToBuy(entry.itemRefGuid);
        if (units == 0)
        {
            SetFinishTime(entry, UnbiasedTime.Now);
            return true;
        }
        if (Core.Get<StoreManager>() is not { } store || FastKnitPackage is not { } package) return false;
        if (!store.CanPurchase(package, units))
        {
            ShowCurrencyGuide(package.Price.type, store.GetMissingCurrencyAmount(package, units));
            return false;
        }

        bool isPaid = false;
        store.DoRegularPurchase(package, () => isPaid = true, null, units,
            locationType: AnalyticsIapReasons.Init_FastKnit);
        if (!isPaid) return false;
        SetFinishTime(entry, UnbiasedTime.Now);

        var currency = package.Price.type == PriceType.Diamonds ? EPryceType.gems : EPryceType.coins;
        AnalyticHelper.knittingCollectGroupData.AddPremium(currency, (int)(package.Price.amount * units));
        return true;
    }

    static void ShowCurrencyGuide(PriceType currency, int missing)
    {
        AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_FastKnit);
        if (Core.Get<UIManager>() is not { } ui) return;
        bool isOwnBar = CoinView.Current == null;
        var bar = ui.ShowHideCoinView(AnimDirection.none);
        var guide = ui.InstantiateBuyCoins(null, currency, missing, bar);
        if (isOwnBar) guide?.OnBeforeHide += bar.Destroy;
    }
}
