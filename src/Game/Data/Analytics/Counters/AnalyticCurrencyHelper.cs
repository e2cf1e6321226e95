/*
 * Turns a price type, item guid, owned item or booster type into a target, and counts amounts of
 * it by how they came or went. The UpdateCurrency overloads resolve their argument and end in the
 * one that takes a target, which raises or clears through the smaller methods. These ask Find for
 * references to a pair of integer fields in the CommonData and write straight through them, so no
 * counts are held here. Where there is no profile assistant, or no pair for the combination, the
 * call does nothing and reports nothing.
 */
using System.Runtime.CompilerServices;
using static Purlpaws.CurrencyType;
using static Purlpaws.TargetUpdateType;

namespace Purlpaws;

/// <summary>
/// None, the default, makes UpdateCurrency do nothing.
/// </summary>
public enum AnalyticUpdateType
{
    None = 0,
    Clear = 1,
    Increment = 2,
}

/// <summary>How something came or went.</summary>
public enum CurrencyType
{
    None = 0,
    Award = 1,
    Purchased = 2,
    Spent = 3,
}

/// <summary>What is counted: currencies, yarn, boosters and fashion power.</summary>
public enum TargetUpdateType
{
    None = 0,
    Coins = 1,
    Diamonds = 2,
    /// <summary>
    /// Coils of all colours share this one target.
    /// </summary>
    ColorYarn = 3,
    PatternYarn = 4,
    PinBooster = 5,
    RainbowBooster = 6,
    /// <summary>
    /// Has counters for what is awarded and purchased, but none for what is spent.
    /// </summary>
    FashionPower = 7,
    Coupons = 8,
}

/// <summary>
/// Counts what the player is awarded, buys and spends, for the current period and for all time. The counters are in
/// the <see cref="CommonData"/> and go with its next save. What is spent is counted as it was paid, after discounts.
/// </summary>
public static class AnalyticCurrencyHelper
{
    /// <summary>
    /// Looked up at each use rather than kept, so the counts go to the profile that is current at
    /// that moment. Null without a ProfileAssistant.
    /// </summary>
    static CommonData? Common => Core.Get<ProfileAssistant>()?.userProfile.persistedData.commonData;

    /// <summary>
    /// None must be written with its type here, because both enums imported by using static have a
    /// None and the bare name would be ambiguous.
    /// </summary>
    public static TargetUpdateType GetTargetUpdateType(PriceType price) => price switch
    {
        PriceType.Coins => Coins,
        PriceType.Diamonds => Diamonds,
        PriceType.Coupons => Coupons,
        _ => TargetUpdateType.None,
    };

    /// <summary>
    /// Tries currency, coil, pattern and booster in that order, and the first match wins. None
    /// means that the item isn't counted, since Find has no pair for it.
    /// </summary>
    public static TargetUpdateType GetTargetUpdateType(string? itemGuid)
    {
        if (itemGuid == null || Core.GetOrDefault<Inventory>() is not { } inventory) return TargetUpdateType.None;
        // Premium currencies other than gems and coins count as coupons.
        if (PremiumHelpers.KindOf(itemGuid) is { } currency)
            return currency == EPryceType.gems ? Diamonds : currency == EPryceType.coins ? Coins : Coupons;
        if (RequirementsHelpers.ColorOfCoil(itemGuid) != ChipColor.None) return ColorYarn;
        if (inventory.GetInventoryItemByBaseGUID(itemGuid)?.item?.itemTag == ItemTag.PatternItem) return PatternYarn;
        // Reached only by items that are no currency, coil or pattern. Booster types other than
        // Pin and Basket give None here.
        return inventory.GetBoosterType(itemGuid) switch
        {
            BoosterType.Pin => PinBooster,
            BoosterType.Basket => RainbowBooster,
            _ => TargetUpdateType.None,
        };
    }

    /// <summary>Raises both counters, or clears that of the period.</summary>
    public static void UpdateCurrency(
        AnalyticUpdateType update, CurrencyType kind, TargetUpdateType target, int quantity)
    {
        // Clearing ignores the quantity and keeps the accumulated counter. An increment of 5 turns
        // a period count of 3 and an accumulated 40 into 8 and 45; a clear then leaves 0 and 45.
        if (update == AnalyticUpdateType.Clear) ClearCurrency(kind, target);
        if (update != AnalyticUpdateType.Increment) return;
        IncrementCurrency(kind, target, quantity);
        UpdateCurrencyAccumulated(kind, target, quantity);
    }

    /// <summary>
    /// An entry without an item passes a null guid, which resolves to None, so nothing is counted.
    /// </summary>
    public static void UpdateCurrency(
        AnalyticUpdateType update, CurrencyType kind, InventoryItem owned, int quantity) =>
        UpdateCurrency(update, kind, GetTargetUpdateType(owned.item?.guid), quantity);

    public static void UpdateCurrency(AnalyticUpdateType update, CurrencyType kind, string itemGuid, int quantity) =>
        UpdateCurrency(update, kind, GetTargetUpdateType(itemGuid), quantity);

    /// <summary>All boosters but the pin count as rainbow boosters.</summary>
    public static void UpdateCurrency(
        AnalyticUpdateType update, CurrencyType kind, BoosterType booster, int quantity) =>
        UpdateCurrency(update, kind, booster == BoosterType.Pin ? PinBooster : RainbowBooster, quantity);

    /// <summary>
    /// Price types other than coins, diamonds and coupons resolve to None and are dropped.
    /// </summary>
    public static void UpdateCurrency(AnalyticUpdateType update, CurrencyType kind, PriceType price, int quantity) =>
        UpdateCurrency(update, kind, GetTargetUpdateType(price), quantity);

    /// <summary>
    /// Raises the period's counter alone; UpdateCurrency pairs it with UpdateCurrencyAccumulated to
    /// keep both in step. The quantity is added as it is, so a negative one lowers the count.
    /// </summary>
    public static void IncrementCurrency(CurrencyType kind, TargetUpdateType target, int quantity)
    {
        if (Find(kind, target) is { Exist: true } counters) counters.Period += quantity;
    }

    public static void UpdateCurrencyAccumulated(CurrencyType kind, TargetUpdateType target, int quantity)
    {
        if (Find(kind, target) is { Exist: true } counters) counters.Accumulated += quantity;
    }

    public static void ClearCurrency(CurrencyType kind, TargetUpdateType target)
    {
        if (Find(kind, target) is { Exist: true } counters) counters.Period = 0;
    }

    public static void ClearAward(TargetUpdateType target) => ClearCurrency(Award, target);
    public static void ClearPurchased(TargetUpdateType target) => ClearCurrency(Purchased, target);
    public static void ClearSpent(TargetUpdateType target) => ClearCurrency(Spent, target);

    /// <summary>Counts seconds spent in levels.</summary>
    public static void UpdateTimeOn(float duration, bool accumulated)
    {
        // Unlike UpdateCurrency, a call raises just one of the two totals: 30 seconds that belong
        // in both need one call with false and one with true. Without a profile the assignment is
        // skipped.
        if (accumulated) Common?.levelDurationAccumulated += duration;
        else Common?.levelDuration += duration;
    }

    public static void Dump()
    {
        foreach (var target in Enum.GetValues<TargetUpdateType>())
        {
            foreach (var kind in Enum.GetValues<CurrencyType>())
            {
                // Walks all combinations, so those without counters, such as the None values, must
                // be passed over before their references are read.
                if (Find(kind, target) is { Exist: true } counters)
                    GameLogger.Info("{0} {1}: {2}, in all {3}", target, kind, counters.Period, counters.Accumulated);
            }
        }
    }

    /// <summary>
    /// Maps a combination to its two fields, the period's first and the accumulated second;
    /// swapping them would make a clear wipe the all-time count. A new combination needs both
    /// fields in the CommonData and an arm here, or its updates are silently lost. The arms match
    /// target before kind, the reverse of the parameters. They take references, so the counters
    /// must stay fields and can't become properties.
    /// </summary>
    static Counters Find(CurrencyType kind, TargetUpdateType target) => Common is not { } c ? default
        : (target, kind) switch
        {
            (Coins, Award) => new(ref c.softCurrencyAwarded, ref c.softCurrencyAwardedAccumulated),
            (Coins, Purchased) => new(ref c.softCurrencyPurchased, ref c.softCurrencyPurchasedAccumulated),
            (Coins, Spent) => new(ref c.softCurrencySpent, ref c.softCurrencySpentAccumulated),
            (Diamonds, Award) => new(ref c.hardCurrencyAwarded, ref c.hardCurrencyAwardedAccumulated),
            (Diamonds, Purchased) => new(ref c.hardCurrencyPurchased, ref c.hardCurrencyPurchasedAccumulated),
            (Diamonds, Spent) => new(ref c.hardCurrencySpent, ref c.hardCurrencySpentAccumulated),
            (Coupons, Award) => new(ref c.couponsAwarded, ref c.couponsAwardedAccumulated),
            (Coupons, Purchased) => new(ref c.couponsPurchased, ref c.couponsPurchasedAccumulated),
            (Coupons, Spent) => new(ref c.couponsSpent, ref c.couponsSpentAccumulated),
            (FashionPower, Award) => new(ref c.fashionPowerAwarded, ref c.fashionPowerAwardedAccumulated),
            (FashionPower, Purchased) => new(ref c.fashionPowerPurchased, ref c.fashionPowerPurchasedAccumulated),
            (ColorYarn, Award) => new(ref c.colorYarnAwarded, ref c.colorYarnAwardedAccumulated),
            (ColorYarn, Purchased) => new(ref c.colorYarnPurchased, ref c.colorYarnPurchasedAccumulated),
            (ColorYarn, Spent) => new(ref c.colorYarnSpent, ref c.colorYarnSpentAccumulated),
            (PatternYarn, Award) => new(ref c.patternYarnAwarded, ref c.patternYarnAwardedAccumulated),
            (PatternYarn, Purchased) => new(ref c.patternYarnPurchased, ref c.patternYarnPurchasedAccumulated),
            (PatternYarn, Spent) => new(ref c.patternYarnSpent, ref c.patternYarnSpentAccumulated),
            (PinBooster, Award) => new(ref c.pinBoosterAwarded, ref c.pinBoosterAwardedAccumulated),
            (PinBooster, Purchased) => new(ref c.pinBoosterPurchased, ref c.pinBoosterPurchasedAccumulated),
            (PinBooster, Spent) => new(ref c.pinBoosterSpent, ref c.pinBoosterSpentAccumulated),
            (RainbowBooster, Award) => new(ref c.rainbowBoosterAwarded, ref c.rainbowBoosterAwardedAccumulated),
            (RainbowBooster, Purchased) => new(ref c.rainbowBoosterPurchased, ref c.rainbowBoosterPurchasedAccumulated),
            (RainbowBooster, Spent) => new(ref c.rainbowBoosterSpent, ref c.rainbowBoosterSpentAccumulated),
            _ => default(Counters),
        };

    /// <summary>The two fields of the save that count one thing.</summary>
    readonly ref struct Counters(ref int period, ref int accumulated)
    {
        /// <summary>
        /// Here readonly fixes which field is referred to, not its value, so += on a Counters
        /// changes the save's data.
        /// </summary>
        public readonly ref int Period = ref period;
        public readonly ref int Accumulated = ref accumulated;

        /// <summary>
        /// A default Counters holds null references, and reading a count through them would throw,
        /// so callers test this first. One check is enough, as the constructor sets both
        /// references.
        /// </summary>
        public bool Exist => !Unsafe.IsNullRef(ref Period);
    }
}
