/*
 * Decides whether one condition of an offer holds for the player at this moment.
 * DailyDealsController asks for each condition of an offer and drops the offer if one fails. The
 * answer is worked out anew from the save, the inventory, the clock and the fashion contest, and
 * nothing is changed.
 */
namespace Purlpaws;

static class DealConditions
{
    /// <summary>The format of dates, which are the player's local time.</summary>
    const string DateFormat = "yyyy-MM-dd HH:mm";

    /// <summary>A condition that can't be read is not met.</summary>
    /// <param name="item">What the offer is about.</param>
    public static bool IsMet(this ShopOfferConditionData condition, Item item)
    {
        // Without a save or an inventory even the date conditions count as not met.
        if (PlayerSave.Find()?.importantData is not { } player
            || Core.Get<Inventory>() is not { } inventory) return false;
        // Null both when there is no contest controller and when no contest runs.
        var contest = Core.GetOrDefault<IFashionWeekController>()?.ActiveFashionWeek;
        // The comparisons are strict: LevelGreater with 10 is met from level 11, and GemsLess with
        // 10 by at most 9 gems. A player without a participation record counts as not having seen
        // the contest's deal.
        return condition.conditionType switch
        {
            OfferConditionType.DateTimeGreater => UnbiasedTime.Now > condition.ParseDateTime(DateFormat),
            OfferConditionType.DateTimeLess => UnbiasedTime.Now < condition.ParseDateTime(DateFormat),
            OfferConditionType.LevelGreater => player.currentLevel > condition.ParseInt(),
            OfferConditionType.KnittedClothesCountGreater =>
                inventory.GetInventoryItemsByTag(ItemTag.KnittingItem).Count(inventory.HaveParams)
                    > condition.ParseInt(),
            OfferConditionType.GemsLess => inventory.DiamondsItem.quantity < condition.ParseInt(),
            // A colour, and how many coils of it
            OfferConditionType.YarnCountLess => condition.ParseChipColor() is { } color
                && (inventory.GetCoil(color)?.quantity ?? 0) < condition.ParseIntAt(1),
            OfferConditionType.PatternCountLess =>
                inventory.PatternItems.Sum(static coil => coil.quantity) < condition.ParseInt(),
            OfferConditionType.DaysSinceLastVisitGreater =>
                (player.gameLaunchTime - player.gameLastLaunchTime).TotalDays > condition.ParseInt(),
            OfferConditionType.AnyFashionWeekActive => contest != null,
            OfferConditionType.AllFashionWeekNotActive => contest == null,
            OfferConditionType.HasFashionDealsToShow => contest?.DailyDealItems?.Contains(item.guid) == true
                && player.fashionWeekParticipation?.shownFashionDailyDeals.Contains(item.guid) != true,
            _ => false,
        };
    }
}
