namespace Purlpaws;

/// <summary>What a ribbon shows of its event, both on the map and at home.</summary>
static class EventRibbons
{
    public static void ShowContest(this EventRibbonView ribbon, IFashionWeekController contest) => ribbon.Show(
        !SocialHubUIController.IsHutLocked, contest.ActiveFashionWeek?.End, contest.CanCollectRewardsForPreviousWeek);

    /// <summary>Shows the race on a ribbon. After a race the ribbon stays until the gift is taken.</summary>
    public static void ShowFishes(this EventRibbonView ribbon, GoldenFishesController fishes)
    {
        bool hasGift = fishes.CanCollectRewardsForPreviousEvent;
        ribbon.Show(hasGift || fishes.IsMeParticipatedInActiveEvent,
            hasGift ? null : fishes.ActiveGoldenFishes?.End, hasGift);
    }

    static void Show(this EventRibbonView ribbon, bool isVisible, DateTime? end, bool hasReward)
    {
        ribbon.SetRibbonVisible(isVisible, end, BaseTimer.TimerTimeType.ServerTime);
        if (hasReward) ribbon.ShowBadge();
        else ribbon.HideBadge();
    }
}
