namespace Purlpaws.Tools;

/// <summary>A player who comes back day after day, for samples and tests.</summary>
public static class Visitor
{
    /// <summary>The gift was last taken yesterday, and today is that day of the run.</summary>
    public static void ComeBackFor(int day)
    {
        var saved = PlayerSave.Document;
        if (!Character.IsChosen) Outfitter.Adopt("cat_red");
        saved.questProgressData.FTUECompleted = true;
        saved.importantData.dailyRewardDay = day - 1;
        saved.importantData.dailyRewardLastTime = UnbiasedTime.Now.AddDays(-1);
        Drive.StepUntil(static () => Core.Get<DailyRewardController>()!.WasShown, 5);
    }

    /// <summary>Enters the map, with the calendar moved so that today is that day of it; 0 is its eve.</summary>
    /// <param name="claimed">The days whose gifts are taken. With none, the calendar is new to the player.</param>
    public static void VisitCalendar(int day, params int[] claimed)
    {
        if (!Character.IsChosen) Outfitter.Adopt("cat_red");
        MapVisit.Reach(12);
        Stage.SkipAchievements();
        var now = UnbiasedTime.Now;
        var calendar = Core.Get<RewardsCalendar.IRewardsCalendarConfigProvider>()!.Config!.GetActiveCalendar(now)!;
        long shift = (long)(now.Date.AddDays(1 - day) - calendar.StartTime).TotalSeconds;
        calendar.announceDate += shift;
        calendar.startDate += shift;
        calendar.endDate += shift;

        var saved = Stage.AwaitSave().questProgressData.rewardsCalendarData;
        saved.Clear();
        if (claimed is [.., var last])
        {
            saved.SetCalendarProgress(new(calendar.id!, last + 1, last + 1, [.. claimed], []));
            saved.seenInfographic = true;
        }
        MapVisit.EnterMap();
    }

    /// <summary>Shows a deal for what the shop sells under that name, at half its price and for five hours.</summary>
    public static DailyDealPopup Offer(string popupPath, string name)
    {
        Shopper.Become(30, coins: 2000);
        var regular = Shopper.Sold(name);
        var deal = Shopper.Stock(ItemTag.Special, name, new Price((int)regular.Price.amount / 2, PriceType.Coins), 0,
            (name, 1), ("booster_pin", 2));
        var offer = new ShopOfferData { shopItem = deal.guid, giftItem = regular.guid };
        var instance =
            new ShopOfferInstanceData { endAt = UnbiasedTime.Now.AddHours(5), additionalParams = [regular.guid] };

        var popup = Helpers.CreateInstance<DailyDealPopup>(popupPath)!;
        if (popup is DailyDealTimedUI timed)
        {
            timed.Setup(deal, instance, offer, new() { extraLocalizedText = regular.localizedName });
            var preparing = timed.PrepareToShow();
            Drive.StepUntil(() => preparing.IsCompleted, 5);
        }
        (popup as DailyDealUI)?.Setup(offer, instance);
        popup.Show();
        return popup;
    }
}
