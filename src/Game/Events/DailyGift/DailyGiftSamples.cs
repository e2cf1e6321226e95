namespace Purlpaws;

/// <summary>The daily gift, and the deals of a day.</summary>
sealed class DailyGiftSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(DailyRewardUI.Address, "first-day", () => Visitor.ComeBackFor(day: 1)) { Seconds = 2.5 },
        new(DailyRewardUI.Address, "third-day", () => Visitor.ComeBackFor(day: 3)) { Seconds = 2.5 },
        new(DailyRewardUI.Address, "opened", () =>
        {
            Visitor.ComeBackFor(day: 7);
            Play(2.5);
            Tap("Collect");
        }) { Seconds = 2 },
        new(Footprint.PopupDailyDeal, "", () => Visitor.Offer(Footprint.PopupDailyDeal, "top_rainy_tuesday")) { Seconds = 3 },
        new(Footprint.PopupDailyDeal, "pet", () => Visitor.Offer(Footprint.PopupDailyDeal, "cat_black")) { Seconds = 3 },
        new(Footprint.PopupFashionDailyDeal, "", () => Visitor.Offer(Footprint.PopupFashionDailyDeal, "hat_thimble")) { Seconds = 3 },
        new(Footprint.PopupDailyDealTimed, "", () => Visitor.Offer(Footprint.PopupDailyDealTimed, "hat_paper_boat")) { Seconds = 3 },
    ];
}
