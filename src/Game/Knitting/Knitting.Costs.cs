/*
 * Works out the yarn bill of the garment on the table. NeededYarn adds up the cost per yarn from
 * the current colouring; HasCoilsToFinishKnitting holds it against the stock, and DebtsPrice turns
 * the gap into coins. If yarn is missing, the dialog sells it and then presses the ready button
 * again. Otherwise CountYarnOff shows the new counts first, and DecCoils takes the yarn later, so
 * the colouring must not change between the two.
 */
using Yarns = System.Collections.Generic.Dictionary<Purlpaws.InventoryItem, int>;

namespace Purlpaws;

// What the colouring takes, what of it the player lacks, and the paying. All three go by NeededYarn.
public sealed partial class Knitting
{
    /// <summary>
    /// ReadyButtonOnClick does nothing while this popup is alive.
    /// </summary>
    BuyMissingYarnPopUp? missingYarnPopup;

    /// <summary>The parts that the garment's settings give a cost.</summary>
    IEnumerable<ItemPartView> CostedParts =>
        Parts.Where(part => KnittingItem?.knittingSettings.Find(part.partName) != null);

    /// <summary>
    /// The price depends on the knitting iteration as well as on the part; without a garment it is
    /// 0.
    /// </summary>
    public int GetItemPartPrice(string partName) =>
        KnittingItem?.knittingSettings.GetPriceForGeneration(partName, _knittingIteration) ?? 0;

    public IPartPriceTag CreatePriceTag(Price price)
    {
        var tag = Helpers.CreateInstance<KnittingPriceTag>(Footprint.KnittingTag)!;
        tag.Init(price);
        return tag;
    }

    public bool HasCoilsToFinishKnitting(out Yarns missingYarns, out Yarns missingPatterns)
    {
        (missingYarns, missingPatterns) = (new(), new());
        foreach (var (yarn, need) in NeededYarn())
        {
            // Just the gap is noted: a need of 7 with 4 in stock gives 3. Each yarn lands in one
            // of the two lists, never in both.
            if (need > yarn.quantity)
                (InventoryItemHasPattern(yarn) ? missingPatterns : missingYarns)[yarn] = need - yarn.quantity;
        }
        return missingYarns.Count + missingPatterns.Count == 0;
    }

    /// <summary>The yarn is a pattern that the garment uses at the moment.</summary>
    public bool InventoryItemHasPattern(InventoryItem yarn) =>
        Parts.Exists(part => part.currentPatternGUID == yarn.baseGUID);

    /// <summary>The price in coins for all missing yarn.</summary>
    public int CalculateCoilsDebtsPrice() => DebtsPrice(discount: 0);

    public int CalculateCoilsDebtsPriceWithDiscount() => DebtsPrice(UserStats.Current.ThreadsDiscountAmount);

    /// <summary>
    /// The empty first list keeps plain yarns out of the bill.
    /// </summary>
    public static int GetMissingPatternsTotalPrice(Yarns missingPatterns, int discount) =>
        new MissingYarnBill(new Yarns(), missingPatterns).Total(discount);

    public void ShowNotEnoughtNotification() =>
        Helpers.CreateInstance<BaseUI>(Footprint.KnittingNotEnoughYarns)?.Show();

    /// <summary>
    /// A pattern takes precedence over the colour.
    /// </summary>
    static InventoryItem? YarnOf(ChipColor color, string patternGuid) =>
        patternGuid != "" ? Belongings.GetInventoryItemByBaseGUID(patternGuid) : Belongings.GetCoil(color);

    Yarns NeededYarn()
    {
        var needed = new Yarns();
        foreach (var part in CostedParts)
        {
            // Parts of the same yarn share one entry: costs of 3 and 2 make 5. A part for which no
            // yarn is found adds nothing.
            if (YarnOf(part.currentColorType, part.currentPatternGUID) is { } yarn)
                needed[yarn] = needed.GetValueOrDefault(yarn) + GetItemPartPrice(part.PartNameTrimmed);
        }
        return needed;
    }

    int DebtsPrice(int discount) =>
        HasCoilsToFinishKnitting(out var coils, out var patterns) ? 0
        : new MissingYarnBill(coils, patterns).Total(discount);

    void ShowBuyMissingYarnDialog(Yarns missingYarns, Yarns missingPatterns)
    {
        // Taken before the purchase, because the report needs it when the yarn is no longer
        // missing.
        int debtPrice = CalculateCoilsDebtsPrice();
        var popup = missingYarnPopup =
            Helpers.CreateInstance<BuyMissingYarnPopUp>(Footprint.PopupBuyMissingYarn, _knittingUI.Node)!;
        // The ready button has already set FinishKnitting, in which the garment takes no yarn;
        // cancelling has to set the mode back.
        popup.OnPurchaseCanceled = () => (missingYarnPopup, _currentMode) = (null, EScreenMode.Knitting);
        popup.OnPurchaseComplete = () =>
        {
            // Cleared before ReadyButtonOnClick, which returns at once while the popup is alive.
            missingYarnPopup = null;
            Report.gotFree = false;
            Report.AddPremium(EPryceType.coins, debtPrice);
            foreach (var (yarn, count) in missingYarns.Concat(missingPatterns))
            {
                AnalyticCurrencyHelper.UpdateCurrency(
                    AnalyticUpdateType.Increment, CurrencyType.Purchased, yarn, count);
            }
            ReadyButtonOnClick();
        };
        popup.Show(null, debtPrice, missingYarns, missingPatterns);
    }

    /// <summary>
    /// Lets the spools count off the garment's yarn while it flies. It is paid a second later, as the wheel turns away.
    /// </summary>
    void CountYarnOff()
    {
        var needed = NeededYarn();
        foreach (var entry in Coils)
        {
            // Changes the entry on show, not the stock: 10 in stock and 4 needed shows 6. A yarn
            // that the garment doesn't use keeps its full quantity.
            if (YarnOf(entry.color, entry.patternGUID) is { } yarn)
                entry.count = yarn.quantity - needed.GetValueOrDefault(yarn);
        }
        _knittingUI.FillKnittingButtons(Coils, updateCounters: true);
    }

    void DecCoils()
    {
        // Reads the parts anew, so the garment must still be on the table in its final colours.
        foreach (var (yarn, cost) in NeededYarn())
        {
            Belongings.DecCount(yarn, cost);
            var kind = InventoryItemHasPattern(yarn) ? TargetUpdateType.PatternYarn : TargetUpdateType.ColorYarn;
            AnalyticCurrencyHelper.UpdateCurrency(AnalyticUpdateType.Increment, CurrencyType.Spent, kind, cost);
        }
    }
}
