/*
 * Brings the calendar's screens into the states worth looking at, each by a visit on a chosen day
 * and, where a gift is opened, a tap on the claim button.
 */
namespace Purlpaws;

/// <summary>The rewards calendar, from its announcement to its last gift.</summary>
sealed class RewardsCalendarSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(SceneName.Map, "calendar-announced", static () => Visitor.VisitCalendar(day: 0)),
        new(Footprint.RewardsCalendarTutorialUri, "", static () => Visitor.VisitCalendar(day: 1)) { Seconds = 1.5 },
        new(Footprint.RewardsCalendarView, "gifts-waiting", static () => Visitor.VisitCalendar(day: 9, 1, 2, 4, 5)),
        new(Footprint.RewardsCalendarView, "tomorrow", static () =>
        {
            Visitor.VisitCalendar(day: 11, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11);
            MapVisit.EnterMap();
            Tap("Calendar");
        }),
        new(Footprint.RewardsCalendarView, "paw", static () => Open(day: 3)) { Seconds = 0.3 },
        new(Footprint.RewardsCalendarRewardPopup, "", static () => Open(day: 7)) { Seconds = 4 },
        new(Footprint.RewardsCalendarRewardPopup, "garment", static () => Open(day: 10)) { Seconds = 4 },
        new(Footprint.RewardsCalendarRewardPopup, "worn", static () => Open(day: 10)) { Seconds = 8 },
        new(Footprint.RewardsCalendarRewardPopup, "last", static () => Open(day: 14)) { Seconds = 4 },
    ];

    /// <summary>
    /// Day 7, for example, visits with 7 and 6, plays for 1, then taps. The window shows "Claim"
    /// only while a gift can be claimed, so the visit must leave one. The popup's own delays decide
    /// what is seen after 4 or 8 seconds.
    /// </summary>
    static void Open(int day)
    {
        Visitor.VisitCalendar(day, day - 1);
        Play(1);
        Tap("Claim");
    }
}
