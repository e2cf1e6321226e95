/*
 * Lists the sample screens of the daily gift and of the deal popups, each with a Visitor call that
 * brings it about and the seconds it is given.
 */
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
            // The Collect button works only after the entrance, which takes five balls at 0.1
            // seconds plus a fade of 0.75, or 1.25 seconds.
            Play(2.5);
            Tap("Collect");
        }) { Seconds = 2 },
        Deal(Footprint.PopupDailyDeal, "", "top_rainy_tuesday"),
        Deal(Footprint.PopupDailyDeal, "pet", "cat_black"),
        Deal(Footprint.PopupFashionDailyDeal, "", "hat_thimble"),
        Deal(Footprint.PopupDailyDealTimed, "", "hat_paper_boat"),
    ];

    static Sample Deal(string popup, string state, string item) =>
        new(popup, state, () => Visitor.Offer(popup, item)) { Seconds = 3 };
}
