/*
 * Gathers what is worth announcing and words it from localization keys. PlanAll asks the rewards
 * calendar, contest, knitting and collection in turn, and a source that is absent adds nothing.
 * Calendar notices bring their own title and local time, while contest and collection times are
 * UTC and are converted by the other Plan. Both end in SetupNotificationForLocalTime, which may
 * drop a notification without telling the caller, so the order of the steps is their priority.
 */
namespace Purlpaws;

// What there is to tell.
public sealed partial class NotificationsController
{
    static readonly LocalizedString
        knittingComplete = new() { localizationKey = "notification/knitting/complete" },
        _fashionWeekStart = new() { localizationKey = "notification/contest/start" },
        _fashionWeekEnd = new() { localizationKey = "notification/contest/end" },
        _monthlyCollectionStart = new() { localizationKey = "notification/collection/start" },
        _monthlyCollectionWeekUpdate = new() { localizationKey = "notification/collection/week" },
        _monthlyCollectionEnd = new() { localizationKey = "notification/collection/end" };

    static IMonthlyCollectionSchedule? Collection => Core.GetOrDefault<IMonthlyCollectionSchedule>();

    /// <summary>
    /// Competes for room like other plans, so the notification may be dropped silently. An interval
    /// under ten minutes is stretched to ten by shiftCheck.
    /// </summary>
    public void RegisterTimeKnitting(double intervalSec, string itemName)
    {
        var notification = New(NotificationKind.KnittingComplete, TimeSpan.FromSeconds(intervalSec), DEFAULT_TITLE,
            knittingComplete.Format(itemName));
        ScheduleLocalNotification(notification, allowSameTime: false, shiftCheck: true);
    }

    /// <summary>Earlier steps take a day's room first.</summary>
    void PlanAll()
    {
        var calendar = Core.GetOrDefault<IRewardsCalendarSchedule>()?.GetNotices(UnbiasedTime.Now, DEFAULT_TITLE);
        Plan(calendar?.NewReward, NotificationKind.CalendarNewReward, isImportant: false);
        Plan(calendar?.Expire, NotificationKind.CalendarExpire, isImportant: false);
        PlanFashionWeeks();
        PlanKnitting();
        PlanCollection();
        // Important notices need no room, so they can wait until here. Planned earlier, they would
        // register their delays and turn away ordinary notifications within three hours of them.
        Plan(calendar?.Start, NotificationKind.CalendarStart, isImportant: true);
        Plan(calendar?.End, NotificationKind.CalendarEnd, isImportant: true);
        PlanTests(calendar);
    }

    /// <summary>
    /// With no calendar the notice is null and nothing is planned. isImportant is passed on as
    /// allowSameTime.
    /// </summary>
    void Plan(CalendarNotice? notice, NotificationKind kind, bool isImportant)
    {
        if (notice?.FireTime is { } time)
            SetupNotificationForLocalTime(time, notice.Title, notice.Body, kind, shiftCheck: false, isImportant);
    }

    /// <summary>
    /// SpecifyKind relabels without moving the clock, so ToLocalTime converts whatever kind came
    /// in: 12:00 becomes 14:00 at UTC+2. A time already past is dropped before shiftCheck could
    /// stretch its delay, so no stale event is announced.
    /// </summary>
    void Plan(DateTime utc, string body, NotificationKind kind) => SetupNotificationForLocalTime(
        DateTime.SpecifyKind(utc, DateTimeKind.Utc).ToLocalTime(), body, kind, shiftCheck: true, allowSameTime: false);

    void PlanFashionWeeks()
    {
        // A missing contest and a hidden one are treated alike. The end of the running week is
        // planned before the next start and so gets room first.
        if (Core.GetOrDefault<IContestSchedule>() is not { IsHidden: false } contest) return;
        if (contest.ActiveFashionWeek is { } active)
            Plan(active.End, _fashionWeekEnd.value, NotificationKind.FashionWeekEnd);
        if (contest.NextFashionWeek is { } next)
            Plan(next.Start, _fashionWeekStart.value, NotificationKind.FashionWeekStart);
    }

    void PlanKnitting()
    {
        if (TimeKnittingManager.GetFirstTimeKnitItem() is not { } knitting) return;
        var left = TimeKnittingManager.GetTimeLeft(knitting.itemRefGuid);
        var garment = Core.GetOrDefault<Inventory>()?.GetInventoryItemByGUID(knitting.itemRefGuid)?.item;
        // Zero time left still counts and is announced after the shortest delay; a negative one is
        // skipped, as is an item that the inventory doesn't have.
        if (left >= TimeSpan.Zero && garment != null)
            RegisterTimeKnitting(left.TotalSeconds, garment.localizedName.value);
    }

    void PlanCollection()
    {
        if (Collection is not { IsUserLevelConditionPassed: true } collection) return;
        // Stands before the availability check on purpose of order: the next pack's start is
        // announced even while the collection is unavailable or hidden.
        if (collection.NextPack is { Month: { } coming } next && !IsTooOldFor(next))
        {
            Plan(coming.StartTime, _monthlyCollectionStart.Format(next.mainTitle.value),
                NotificationKind.CollectionStart);
        }

        if (!collection.IsAvailable || collection.IsHidden) return;
        if (collection.CurrentPack is not { Month: { } month, WeekStarts: { } weeks } current) return;
        string title = current.mainTitle.value;
        // Weeks ask for room in list order. One that starts at this very moment is left out.
        foreach (var start in weeks.Where(static start => start > UnbiasedTime.ServerTime))
            Plan(start, _monthlyCollectionWeekUpdate.Format(title), NotificationKind.CollectionWeek);
        // Once the tasks are over, the collection has nothing more for somebody with too few coupons.
        if (UnbiasedTime.ServerTime < month.EndTime && collection.CanSpendCoupons)
            Plan(month.EndTime, _monthlyCollectionEnd.Format(title), NotificationKind.CollectionEnd);
    }

    /// <summary>
    /// A pack without a minimum version suits any app. This holds back just the start announcement;
    /// the weeks and the end don't ask.
    /// </summary>
    static bool IsTooOldFor(CollectionPackDates pack) =>
        !string.IsNullOrEmpty(pack.minClientVersion) && VersionHelpers.IsAppVersionLowerThan(pack.minClientVersion);
}
