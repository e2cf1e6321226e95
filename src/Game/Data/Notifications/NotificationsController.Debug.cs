/*
 * Lets a tester add sample notifications to a plan. A button just sets a flag; PlanTests, the last
 * step of PlanAll, takes it and schedules the samples, so nothing appears until
 * UpdateLocalNotifications next gets as far as planning. Calendar and collection samples pair the
 * real texts with near times and go through SetupNotificationForLocalTime.
 */
namespace Purlpaws;

// Testers' buttons. Each adds its notifications to the next plan, once.
public sealed partial class NotificationsController
{
    const string DebugCategory = "Notifications";
    const int SecondsToTest = 10, SecondsBetweenTests = 15;

    bool _sendTestNotification, _sendTestMonthlyCollectionNotification, _sendTestRewardsCalendarNotification;

    void AddDebug()
    {
        DebugPanel.AddDelegate("Test Notification", DebugCategory, () => _sendTestNotification = true);
        DebugPanel.AddDelegate("Test MC Notifications", "MonthlyCollection",
            () => _sendTestMonthlyCollectionNotification = true);
        DebugPanel.AddDelegate("Test Calendar Notifications", DebugCategory,
            () => _sendTestRewardsCalendarNotification = true);
    }

    /// <summary>
    /// The plain test is taken before the environment is checked, so the early return doesn't touch
    /// it. The other two flags stay set when that return is taken.
    /// </summary>
    void PlanTests(CalendarNotices? calendar)
    {
        if (Take(ref _sendTestNotification)) PlanTestNotification();
        if (PurlpawsEnvironment.envType == EnvType.Release || !Core.Exists<DebugPanel>()) return;
        if (Take(ref _sendTestRewardsCalendarNotification)) PlanCalendarTests(calendar);
        if (Take(ref _sendTestMonthlyCollectionNotification)) PlanCollectionTests();

        // Reads and clears the flag in one step, so a press counts for one plan.
        static bool Take(ref bool flag) => Interlocked.Exchange(ref flag, false);
    }

    /// <summary>
    /// Goes straight to the presentation: no limit applies, and neither the day's count nor the
    /// registered times learn of it.
    /// </summary>
    void PlanTestNotification() => Presentation.ScheduleLocalNotification(new Notification
    {
        FireTime = TimeSpan.FromSeconds(SecondsToTest),
        Title = "Purlpaws 👀 🥳",
        Body = "Test notification 🎁🥳🎆🥳",
        SoundName = soundName,
        guid = "testNotificationGuid_" + Device.Now.ToShortTimeString(),
        Idx = NotificationKind.Test,
    });

    void PlanCalendarTests(CalendarNotices? calendar)
    {
        // The flag is already cleared here, so without a start title the press is spent and
        // nothing is planned.
        if (calendar is not { Start.Title.Length: > 0 }) return;
        Plan(calendar.Start with { FireTime = TestTime(1) }, NotificationKind.CalendarStart, isImportant: true);
        Plan(calendar.NewReward with { FireTime = TestTime(2) }, NotificationKind.CalendarNewReward, isImportant: true);
        Plan(calendar.Expire with { FireTime = TestTime(3) }, NotificationKind.CalendarExpire, isImportant: true);
        Plan(calendar.End with { FireTime = TestTime(4) }, NotificationKind.CalendarEnd, isImportant: true);
    }

    void PlanCollectionTests()
    {
        if ((Collection?.CurrentPack ?? Collection?.NextPack) is not { Month: not null, WeekStarts: not null } pack)
            return;
        Test(1, _monthlyCollectionStart, NotificationKind.CollectionStart);
        Test(2, _monthlyCollectionWeekUpdate, NotificationKind.CollectionWeek);
        Test(3, _monthlyCollectionEnd, NotificationKind.CollectionEnd);

        void Test(int turn, LocalizedString text, NotificationKind kind) => SetupNotificationForLocalTime(
            TestTime(turn), text.Format(pack.mainTitle.value), kind, shiftCheck: false, allowSameTime: false);
    }

    /// <summary>
    /// Turns 1 to 4 give 15, 30, 45 and 60 seconds from now, by the same clock that
    /// SetupNotificationForLocalTime subtracts.
    /// </summary>
    static DateTime TestTime(int turn) => UnbiasedTime.Now.AddSeconds(turn * SecondsBetweenTests);
}
