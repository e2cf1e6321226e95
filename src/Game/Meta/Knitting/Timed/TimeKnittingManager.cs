using Purlpaws.Analytic.Data;

namespace Purlpaws;

/// <summary>
/// The garments that take their time on the needles, also while the game is closed. It keeps nothing itself: the list
/// is in the save. A garment goes by the reference GUID of its piece in the inventory.
/// </summary>
public static class TimeKnittingManager
{
    const float MinutesPerUnit = 3;

    /// <summary>The package whose price is that of one unit of time.</summary>
    public static Package? FastKnitPackage => Core.Get<StoreManager>()?.GetPackage(StoreManager.ONE_MINUTE_GUID);

    static List<CharacterData.KnitTimeEntry> Entries =>
        PlayerSave.Find()?.characterData.timeKnittingItems ?? none;

    static readonly List<CharacterData.KnitTimeEntry> none = [];

    public static CharacterData.KnitTimeEntry? GetKnitEntry(string? refGuid)
    {
        // No lambda: screens ask every frame.
        foreach (var entry in Entries)
            if (entry.itemRefGuid == refGuid) return entry;
        return null;
    }

    /// <summary>The garment that was started first.</summary>
    public static CharacterData.KnitTimeEntry? GetFirstTimeKnitItem() => Entries is [var first, ..] ? first : null;

    public static bool IsKnittingNow() => Entries.Count > 0;

    public static bool HaveReadyKnitting() => Entries.Exists(IsReady);

    /// <summary>The garment is on the needles, perhaps ready but not collected yet.</summary>
    public static bool ItemIsKnitting(string? refGuid) => GetKnitEntry(refGuid) != null;

    public static bool ItemIsReady(string? refGuid) => GetKnitEntry(refGuid) is { } entry && IsReady(entry);

    /// <summary>When the garment will be ready; the current time if it isn't on the needles.</summary>
    public static DateTime GetFinishKnitTime(string? refGuid) =>
        GetKnitEntry(refGuid)?.finishKnitTime ?? UnbiasedTime.Now;

    /// <summary>The time until the garment is ready; negative after that.</summary>
    public static TimeSpan GetTimeLeft(string? refGuid) => GetFinishKnitTime(refGuid).Since(UnbiasedTime.Now);

    public static bool IsFirstTimeKnittingForItem(string? refGuid) => GetKnitEntry(refGuid)?.FirstTimeKnitting ?? false;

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

    /// <summary>Takes a garment off the needles. The change is saved with the next write.</summary>
    public static void RemoveTimeKnitEntry(string? referenceGuid)
    {
        if (GetKnitEntry(referenceGuid) is not { } entry) return;
        Entries.Remove(entry);
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
        // It may have been unravelled, and a notice would still call it ready.
        Core.GetOrDefault<NotificationsController>()?.UpdateLocalNotifications();
    }

    public static void ReduceFirstEntryMinutes(int quantity)
    {
        if (GetFirstTimeKnitItem() is { } first)
            SetFinishTime(first, first.finishKnitTime.Later(TimeSpan.FromMinutes(-quantity)));
    }

    static bool IsReady(CharacterData.KnitTimeEntry entry) =>
        entry.finishKnitTime.Since(UnbiasedTime.Now) < TimeSpan.Zero;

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

    static void SetFinishTime(CharacterData.KnitTimeEntry entry, DateTime time)
    {
        entry.finishKnitTime = time;
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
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
