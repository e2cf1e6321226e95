/*
 * Works out the texts and times of four notices: start, end, new day and expiring gift. The
 * constructor does it all from the calendar, the player's state and the given time, and Notices
 * only packs the result. Before the start the times follow from the start date; afterwards they
 * follow from the next morning and evening and from the gifts still waiting.
 */
using Purlpaws.RewardsCalendar.Models;
using static Purlpaws.RewardsCalendar.Models.RewardsCalendarConstants;

namespace Purlpaws.RewardsCalendar.Data;

using Calendar = Models.RewardsCalendar;

/// <summary>What the calendar tells a player who is away, and when. Without a time nothing is told.</summary>
public sealed class RewardsCalendarNotificationData
{
    const int Morning = 10, Evening = 19;

    static readonly TimeSpan day = TimeSpan.FromDays(1);

    public readonly bool isUpcoming;
    public readonly string startTitle = "", startBody = "", endTitle = "", endBody = "";
    public readonly string newTitle = "", newBody = "", expireTitle = "", expireBody = "";
    public readonly DateTime? startFireTime, endFireTime, newDayFireTime, expiredFireTime;

    public RewardsCalendarNotificationData(
        RewardsCalendarState? state, Calendar? model, DateTime now, string defaultTitle)
    {
        if (model is not { StartTime: var start, EndTime: var end }) return;
        startTitle = GetText(model, CALENDAR_START_TITLE_NOTIFICATION_KEY, defaultTitle);
        startBody = GetText(model, CALENDAR_START_BODY_NOTIFICATION_KEY, "");
        newTitle = GetText(model, CALENDAR_NEW_DAY_TITLE_NOTIFICATION_KEY, defaultTitle);
        newBody = GetText(model, CALENDAR_NEW_DAY_BODY_NOTIFICATION_KEY, "");
        expireTitle = GetText(model, CALENDAR_EXPIRE_TITLE_NOTIFICATION_KEY, defaultTitle);
        expireBody = GetText(model, CALENDAR_EXPIRE_BODY_NOTIFICATION_KEY, "");
        endTitle = GetText(model, CALENDAR_END_TITLE_NOTIFICATION_KEY, defaultTitle);
        endBody = GetText(model, CALENDAR_END_BODY_NOTIFICATION_KEY, "");

        bool allCollected = state is { isAllRewardsCollected: true };
        var lastMorning = end.Date.AddHours(Morning);
        // The morning must lie before the end: a calendar ending on the 5th at 18:00 tells it that
        // day at 10:00, one ending at 00:00 on the 4th.
        if (!allCollected) endFireTime = lastMorning < end ? lastMorning : lastMorning - day;

        isUpcoming = now < start;
        if (isUpcoming)
        {
            startFireTime = Next(Morning, after: start);
            newDayFireTime = start.Date.AddHours(Morning) + day;
            expiredFireTime = start.Date.AddHours(Evening) + day;
            return;
        }

        // With a start on the 1st, at 08:00 on the 3rd the next morning belongs to day 3. If that
        // box is open, the progress day is 4 and the morning moves to the 4th.
        var (morning, evening) = (Next(Morning, after: now), Next(Evening, after: now));
        // Whoever has opened today's box is only told of tomorrow's.
        if (state != null && state.currentProgressDay > (morning.Date - start.Date).Days + 1) morning += day;
        // Days count from 0 here: with 7 gifts from the 1st on, the 7th gives 6 and has a box, the
        // 8th gives 7 and has none.
        bool hasBox = (morning.Date - start.Date).Days < model.rewards.Count;
        if (hasBox && end - morning >= day && morning.Date > start) newDayFireTime = morning;

        // The more gifts wait, the sooner the oldest of them is lost.
        int unclaimed = state == null ? 0 : state.maxClaimableDay - state.minVisibleDay + 1;
        // On day 5 with day 4 the oldest open, two gifts wait and the coming evening is taken; a
        // single gift gets the evening after it.
        expiredFireTime = unclaimed switch { >= 2 => Valid(evening), 1 => Valid(evening + day), _ => null };
        // With nothing waiting the reminder comes two evenings later, unless all gifts are taken.
        if (!allCollected) expiredFireTime ??= Valid(evening + 2 * day);

        // A notice needs a full day before the end and a date after the first: with an end on the
        // 10th at 00:00, 19:00 on the 8th passes and on the 9th doesn't.
        DateTime? Valid(DateTime time) => end - time >= day && time.Date > start.Date ? time : null;
    }

    public CalendarNotices Notices => new(
        new(startTitle, startBody, startFireTime), new(endTitle, endBody, endFireTime),
        new(newTitle, newBody, newDayFireTime), new(expireTitle, expireBody, expiredFireTime));

    static string GetText(Calendar model, string key, string otherwise) =>
        LocalizationHelper.ReplaceEmojis(model.GetLocalizedString(key)?.value ?? otherwise);

    /// <summary>
    /// Strictly later than the given time: at exactly 10:00 the next morning is tomorrow's.
    /// </summary>
    static DateTime Next(int hour, DateTime after) =>
        after.Date.AddHours(hour) is var today && after < today ? today : today + day;
}
