namespace Purlpaws;

// What the notifications and others ask of the live events. Each event registers its own in Core.

public interface IContestSchedule
{
    /// <summary>The fashion hut is closed to the player, who then hears nothing of the contest.</summary>
    bool IsHidden { get; }

    IFashionWeekData? ActiveFashionWeek { get; }
    IFashionWeekData? NextFashionWeek { get; }
}

public interface IMonthlyCollectionSchedule
{
    bool IsUserLevelConditionPassed { get; }
    bool IsAvailable { get; }
    bool IsHidden { get; }
    bool CanSpendCoupons { get; }
    LocalizedString? Title { get; }
    CollectionPackDates? CurrentPack { get; }
    CollectionPackDates? NextPack { get; }

    /// <summary>The collection's shop is open to this player, and has the item.</summary>
    bool Sells(string itemGuid);
}

public interface IGoldenFishesSchedule
{
    /// <summary>The current document of the races has come.</summary>
    bool IsRemoteReady { get; }

    bool IsEventLive { get; }
}

/// <summary>Times in UTC.</summary>
/// <param name="Month">Null if the pack has no monthly tasks.</param>
/// <param name="WeekStarts">Empty if it has no weekly tasks.</param>
public sealed record CollectionPackDates(
    LocalizedString mainTitle, string? minClientVersion,
    (DateTime StartTime, DateTime EndTime)? Month, IReadOnlyList<DateTime>? WeekStarts);

public interface IRewardsCalendarSchedule
{
    /// <summary>
    /// The notifications for the calendar that runs, or else for the nearest one; null if the player has none.
    /// </summary>
    CalendarNotices? GetNotices(DateTime now, string defaultTitle);
}

public sealed record CalendarNotices(
    CalendarNotice Start, CalendarNotice End, CalendarNotice NewReward, CalendarNotice Expire);

/// <param name="FireTime">Local time; null if there is nothing to tell.</param>
public sealed record CalendarNotice(string Title, string Body, DateTime? FireTime);
