/*
 * Checks which local notifications are planned, when they fire and what withdraws them. The
 * constructor brings a game to the map and sets the clock to 14:00, and the day numbers in the
 * tests count from that day. Tests add notices directly or register schedules and let a change of
 * focus plan them, then compare Planned, which writes the desktop's list as day, time and text.
 * The last test schedules through the presentation and looks at what crosses the bridge.
 */
using System.Text.Json;
using Purlpaws.Native;

namespace Purlpaws.Tests;

public class NotificationTests : BridgeTest
{
    sealed class Calendar(CalendarNotices notices) : IRewardsCalendarSchedule
    {
        public CalendarNotices GetNotices(DateTime now, string defaultTitle) => notices;
    }

    /// <summary>
    /// The level, availability and hiding conditions are held open, so the packs' dates decide what
    /// is planned.
    /// </summary>
    sealed record Collection(CollectionPackDates? CurrentPack, CollectionPackDates? NextPack)
        : IMonthlyCollectionSchedule
    {
        public bool IsUserLevelConditionPassed => true;
        public bool IsAvailable => true;
        public bool IsHidden => false;
        public bool CanSpendCoupons => true;
        public LocalizedString? Title => null;
        public bool Sells(string itemGuid) => false;
    }

    readonly NotificationsController notifications;
    readonly DateTime today;

    public NotificationTests()
    {
        StartGame().SkipToMap();
        // Two in the afternoon, wherever the test runs.
        MoveClock(Device.Now.Date.AddDays(1).AddHours(14) - Device.Now);
        // Read after the clock has moved, because the move crosses midnight and both At and
        // Planned count from this date.
        today = Device.Now.Date;
        GameLoop.Step();
        notifications = Core.Get<NotificationsController>()!;
    }

    DateTime At(int day, double hour) => today.AddDays(day).AddHours(hour);

    /// <summary>
    /// The 20 seconds make a time just short of a minute read as that minute: 10:59:45 becomes
    /// 11:00. TrimEnd drops the space that an empty text would leave behind.
    /// </summary>
    string[] Planned => [.. DesktopNotifications.Planned.Select(one =>
        $"{(one.FireTime.Date - today).Days} {one.FireTime.AddSeconds(20):HH:mm} {one.Text}".TrimEnd())];

    /// <summary>
    /// In the first row 12:00 is too close to 11:00 and 21:30 finds no place after 18:00. In the
    /// second, 7:00 moves to 10:15 and 23:30 to 10:15 of the next day. In the third, 13:00 has
    /// passed, and 14:03 is too soon after 14:00 and moves to 14:10. In the last, noon lies within
    /// 60 full days of now and 18:00 beyond them.
    /// </summary>
    [Theory]
    [InlineData(1, new[] { 11, 12, 18, 21.5 }, new[] { "1 11:00", "1 18:00" })]
    [InlineData(1, new[] { 7, 23.5 }, new[] { "1 10:15", "2 10:15" })]
    [InlineData(0, new[] { 13, 14.05 }, new[] { "0 14:10" })]
    [InlineData(60, new[] { 12.0, 18 }, new[] { "60 12:00" })]
    public void Few_a_day_hours_apart_never_at_night_nor_too_soon_or_too_far(int day, double[] hours, string[] planned)
    {
        foreach (double hour in hours)
            notifications.SetupNotificationForLocalTime(At(day, hour), "", NotificationKind.Test, true, false);
        Assert.Equal(planned, Planned);
    }

    [Fact]
    public void Each_change_of_focus_plans_anew_and_what_matters_most_keeps_its_place()
    {
        Core.Get<RewardsCalendar.RewardsCalendarLogic>()!.Dispose();
        Core.Register<IRewardsCalendarSchedule>(new Calendar(new(
            Start: new("", "start", At(1, 10.1)), End: new("", "end", null),
            NewReward: new("", "new", At(1, 10)), Expire: new("", "expire", At(1, 19)))));
        var title = new LocalizedString { localizationKey = "Puddles" };
        Core.Unregister<IMonthlyCollectionSchedule>();
        Core.Unregister<IContestSchedule>();
        // The running pack has dates on days 1 and 4, but day 1 already holds three calendar
        // notices, so its 15:00 gives way. The second pack, which starts on day 20, adds nothing
        // to the list.
        Core.Register<IMonthlyCollectionSchedule>(new Collection(
            new(title, null, (Utc(-3), Utc(9)), [Utc(-3), Utc(1), Utc(4)]),
                new(title, "99.0.0", (Utc(20), Utc(50)), null)));

        // Both changes of focus plan the same notices; the list below has them once, so a new plan
        // must replace the former one.
        Device.TellFocus(false);
        Device.TellFocus(true);
        Assert.Equal(
            [
                "1 10:00 new", "1 10:06 start", "1 19:00 expire", "4 15:00 There are fresh tasks in Puddles.",
                "9 15:00 Puddles is over, but its shop still takes your coupons.",
            ],
            Planned);

        // Pack dates are in UTC while Planned shows local time, so 15:00 is converted here and
        // comes back as 15:00.
        DateTime Utc(int day) => At(day, 15).ToUniversalTime();
    }

    [Fact]
    public void One_that_is_due_while_the_program_runs_is_shown_once()
    {
        var notices = ((SteppedDevice)Device.Services).Notices;
        notifications.CancelAllLocal();
        foreach (double hour in new[] { 15, 19.0 })
            notifications.SetupNotificationForLocalTime(At(0, hour), $"at {hour}", NotificationKind.Test, true, false);
        ShowAt(14.9);
        Assert.Empty(notices);
        // The notice is due at both 15:06 and 15:12, but the second look must not show it again,
        // and the one for 19:00 stays planned.
        ShowAt(15.1);
        ShowAt(15.2);
        Assert.Equal(["at 15"], notices);
        Assert.Equal(["0 19:00 at 19"], Planned);

        void ShowAt(double hour)
        {
            MoveClock(At(0, hour) - Device.Now);
            DesktopNotifications.ShowDue();
        }
    }

    [Fact]
    public void What_was_told_while_the_window_was_minimised_is_not_told_again()
    {
        Core.Get<RewardsCalendar.RewardsCalendarLogic>()!.Dispose();
        CalendarNotice never = new("", "", null);
        Core.Register<IRewardsCalendarSchedule>(
            new Calendar(new(never, never, NewReward: new("", "new", At(0, 15)), never)));
        Device.TellFocus(false);
        Assert.Contains("0 15:00 new", Planned);

        // No frame passes meanwhile.
        MoveClock(TimeSpan.FromHours(2));
        // It is 16:00 now and the calendar still offers its notice for 15:00. The new plan must
        // drop it, not move it to a later hour as it does with those that fall in the night.
        Device.TellFocus(true);
        Assert.DoesNotContain(Planned, static one => one.EndsWith("new", StringComparison.Ordinal));
    }

    [Fact]
    public void Nobody_is_told_of_a_garment_that_was_unravelled_meanwhile()
    {
        string jumper = Outfitter.PutOnNeedles(Outfitter.Jumper, minutes: 60).referenceGUID;
        Device.TellFocus(true);
        Assert.Contains(Planned, IsReady);
        // No change of focus follows, so removing the entry must itself withdraw the notice.
        TimeKnittingManager.RemoveTimeKnitEntry(jumper);
        Assert.DoesNotContain(Planned, IsReady);

        static bool IsReady(string one) => one.Contains("Off the needles", StringComparison.Ordinal);
    }

    [Fact]
    public void A_deleted_game_takes_its_notices_and_its_pets_icon_along()
    {
        Outfitter.PutOnNeedles(Outfitter.Jumper, minutes: 60);
        Device.TellFocus(true);
        Assert.NotEmpty(Planned);
        Core.Get<AccountAssistant>()!.TryDeleteUserData(null);
        // The deletion takes several frames, so the list and the icon are read once it has
        // finished.
        StepUntil(static () => AppDestroyer.WasDestroyed);
        Assert.Empty(Planned);
        Assert.Null(Bridge.CallsOf("SetAppIcon").Last()[1]);
    }

    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    public void Only_who_may_enter_the_contest_is_told_of_it(int further, bool isTold)
    {
        // The level is set before the focus changes, since that is when the plan is made. One
        // below the required level is not told, and exactly that level is.
        Core.Get<ProfileAssistant>()!.userProfile.persistedData.importantData.currentLevel =
            Core.Get<IGlobalConfig>()!.FashionWeek.UserLevelRequired + further;
        StepUntil(static () => Core.Get<IFashionWeekController>()!.NextFashionWeek != null, seconds: 5);
        Device.TellFocus(false);
        Assert.Equal(isTold, DesktopNotifications.Planned.Any(
            static one => one.Text == LocalizedString.Of("notification/contest/start")));
    }

    /// <summary>
    /// Halves go to the even number: 2.5 gives 2 and 3.5 gives 4. Cutting off would give 3 for the
    /// second, and rounding up 3 for the first.
    /// </summary>
    [Theory]
    [InlineData(2.5, 2)]
    [InlineData(3.5, 4)]
    public void The_platform_hears_of_each_one_that_is_scheduled(double seconds, int duration)
    {
        notifications.Presentation.ScheduleLocalNotification(
            new() { FireTime = TimeSpan.FromSeconds(seconds), Body = "Purr" });
        var told = Assert.Single(Bridge.CallsOf("notifyMessagingEvent"));
        var record = JsonDocument.Parse((string)told[1]!).RootElement;
        Assert.Equal((5, duration), (told[0], record.GetProperty("duration").GetInt32()));
        Assert.Equal("Purr", record.GetProperty("payload").GetProperty("body").GetString());
        // The record must carry the id under which the notification itself was sent, or the two
        // could not be matched.
        Assert.Equal($"{Bridge.CallsOf("send").Single()[0]}", record.GetProperty("localTrackingGuid").GetString());
    }
}
