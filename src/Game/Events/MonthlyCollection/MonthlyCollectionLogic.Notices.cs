/*
 * Answers what other code asks of the schedule by reading the Model anew on each call, so nothing
 * is kept here that could go stale. Packs go through DatesOf, which cuts them down to title,
 * version and times.
 */
using Purlpaws.MonthlyCollection.Data;

namespace Purlpaws.MonthlyCollection;

// What others ask, most of all the notifications.
public sealed partial class MonthlyCollectionLogic : IMonthlyCollectionSchedule
{
    bool IMonthlyCollectionSchedule.IsAvailable => Model.IsAvailable;
    bool IMonthlyCollectionSchedule.IsHidden => Model.IsHidden;
    LocalizedString? IMonthlyCollectionSchedule.Title => Model.Title;
    CollectionPackDates? IMonthlyCollectionSchedule.CurrentPack => DatesOf(Model.GetCurrentPack());
    CollectionPackDates? IMonthlyCollectionSchedule.NextPack => DatesOf(Model.GetNextPack());

    /// <summary>
    /// A pack without monthly tasks still gives its title and its weekly starts, with null for the
    /// month.
    /// </summary>
    static CollectionPackDates? DatesOf(TasksPackData? pack) => pack == null ? null : new CollectionPackDates(
        pack.MainTitle, pack.MinClientVersion,
        pack.MontlyTasks is { } month ? (month.StartTime.DateTime, month.EndTime.DateTime) : null,
        [.. pack.WeeklyTasks.Select(static week => week.StartTime.DateTime)]);
}
