/*
 * Checks the game's clock, which starts from a server's time or from what was stored earlier, and
 * the timers and time formats around it. Statics.Reset stands for a restart of the game: it clears
 * the state in memory, while the stored clock remains. Device.Facts.MachineRun tells one run of
 * the machine from the next, and that decides whether the stored clock may go on or the machine's
 * date is taken. The tests move the time with Play, MoveClock and FalsifyDate.
 */
using Purlpaws.TimerHelper;
using Tools.UnbiasedTimeProvider;

namespace Purlpaws.Tests;

public class ClockTests : GameTest
{
    static readonly DateTime Noon = new(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Every test begins in a known run of the machine; changing the name later stands for a
    /// restart of the machine.
    /// </summary>
    public ClockTests() => Device.Facts = Device.Facts with { MachineRun = "first" };

    [Fact]
    public void The_servers_time_goes_on_after_a_restart_of_the_game()
    {
        UnbiasedTime.SyncWithServerTime(Noon);
        Play(90);
        Assert.Equal(Noon.AddSeconds(90), UnbiasedTime.ServerTime);
        Assert.Equal(Noon.AddSeconds(90).ToLocalTime(), UnbiasedTime.Now);

        Statics.Reset();
        Assert.False(UnbiasedTime.Synced);
        // These ten seconds pass before the clock is synced again, yet they count: 90 + 10 = 100
        // seconds after noon.
        Play(10);
        UnbiasedTime.SyncWithLocalTime();
        Assert.Equal(Noon.AddSeconds(100), UnbiasedTime.ServerTime);
        Assert.Equal(SyncStatus.Local, UnbiasedTime.Status);
    }

    [Fact]
    public void After_a_restart_of_the_machine_its_own_date_has_to_do()
    {
        UnbiasedTime.SyncWithServerTime(Noon);
        // The time since the last sync can't be measured across runs of the machine, so the stored
        // noon isn't carried on.
        Device.Facts = Device.Facts with { MachineRun = "second" };
        UnbiasedTime.SyncWithLocalTime();
        AssertIsMachineTime();
    }

    [Theory]
    [InlineData(365)]
    [InlineData(0.3)]
    [InlineData(-5)]
    [InlineData(-6 * 365)]
    public void A_date_that_was_wrong_once_is_forgotten_at_the_next_start(double days)
    {
        Start();
        var before = UnbiasedTime.ServerTime;
        // Only after a restart of the machine does the wrong date have a chance to be taken over.
        // The next start sees the right date again within the same run, and must drop the wrong
        // one.
        RestartMachine();
        FalsifyDate(TimeSpan.FromDays(days));
        Start();
        // Nobody has played in 2020: an empty battery stops the clock, but doesn't set it back.
        if (Device.UtcNow.Year < 2026) Assert.InRange(UnbiasedTime.ServerTime, before, before.AddMinutes(1));
        else AssertIsMachineTime();

        FalsifyDate(default);
        Start();
        AssertIsMachineTime();
    }

    [Fact]
    public void Nobody_gets_ahead_by_a_later_date_while_the_machine_runs_on()
    {
        Start();
        FalsifyDate(TimeSpan.FromDays(100));
        MoveClock(TimeSpan.FromHours(1));
        Start();
        // The clock has gone on by the one hour that really passed, so the machine's date is about
        // 100 days ahead of it.
        Assert.InRange(Device.UtcNow - UnbiasedTime.ServerTime, TimeSpan.FromDays(99), TimeSpan.FromDays(101));

        // Where the system doesn't tell whether the machine was restarted, it may have been.
        Device.Facts = Device.Facts with { MachineRun = "" };
        Start();
        AssertIsMachineTime();
    }

    /// <summary>
    /// Restarts the game without a server. The stored clock and the run of the machine stay as they
    /// are.
    /// </summary>
    static void Start()
    {
        Statics.Reset();
        UnbiasedTime.SyncWithLocalTime();
    }

    /// <summary>
    /// In March 20:00 is 19:00 UTC; eight hours later it is 03:00 UTC, which is 05:00 in summer
    /// time. In October 20:00 is 18:00 UTC, and 02:00 UTC is 03:00 in winter time.
    /// </summary>
    [Theory]
    [InlineData("2026-03-28 20:00", "2026-03-29 05:00")]
    [InlineData("2026-10-24 20:00", "2026-10-25 03:00")]
    public void Eight_hours_are_eight_hours_in_the_night_to_summer_or_winter_time(string evening, string morning)
    {
        // The zone is set first, because the parsed dates are taken as local time.
        LiveIn("Europe/Berlin");
        UnbiasedTime.SyncWithServerTime(DateTime.Parse(evening).ToUniversalTime());
        var end = UnbiasedTime.Now.Later(TimeSpan.FromHours(8));
        MoveClock(TimeSpan.FromHours(8));
        Play(0.1);
        Assert.Equal(DateTime.Parse(morning), end);
        Assert.InRange(end.Since(UnbiasedTime.Now).TotalSeconds, -1, 1);
        Assert.InRange((end - UnbiasedTime.Now).TotalSeconds, -1, 1);
    }

    [Fact]
    public void Summer_time_begins_although_the_machine_only_slept()
    {
        LiveIn("Europe/Berlin");
        UnbiasedTime.SyncWithServerTime(new DateTime(2026, 3, 1, 12, 0, 0, DateTimeKind.Utc));
        Assert.Equal(13, UnbiasedTime.Now.Hour);

        Statics.Reset();
        MoveClock(TimeSpan.FromDays(60));
        UnbiasedTime.SyncWithLocalTime();
        // Sixty days after the first of March, noon UTC is 14:00 in Berlin and no longer 13:00.
        // The offset must come from the new date, not from the one at the last sync.
        Assert.Equal(14, UnbiasedTime.Now.Hour);
    }

    /// <summary>
    /// An empty row means that nothing is stored. Each other row must be reported and then ignored,
    /// whether its text is torn or its numbers lead to no usable date.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{ torn")]
    [InlineData("""{ "baseTime": "2026-06-01", "machineRun": "first", "debugDelta": 9000000000000000 }""")]
    [InlineData("""{ "baseTime": "2026-06-01", "machineRun": "first", "serverTimestampDelta": -900000000000 }""")]
    [InlineData("""{ "baseTime": "9999-12-31T23:59:59", "machineRun": "first" }""")]
    public void A_first_start_without_a_server_has_the_machines_date(string stored)
    {
        if (stored != "") ExpectError("The stored clock cannot be read");
        // Jumps made for debugging count only where there is a DebugPanel, so without it the row
        // with debugDelta would prove little.
        new Node("Debug").Add(new DebugPanel());
        if (stored != "") Preferences.SetText("_UNBIASED_TIME", stored);
        UnbiasedTime.SyncWithLocalTime();
        AssertIsMachineTime();
    }

    static void AssertIsMachineTime()
    {
        Assert.InRange(UnbiasedTime.ServerTime, Device.UtcNow.AddMinutes(-1), Device.UtcNow.AddMinutes(1));
        Assert.InRange(UnbiasedTime.Now, Device.Now.AddMinutes(-1), Device.Now.AddMinutes(1));
    }

    [Fact]
    public void A_jump_of_the_clock_is_told()
    {
        int jumps = 0;
        new Node("Debug").Add(new DebugPanel());
        UnbiasedTime.SyncWithServerTime(Noon);
        UnbiasedTime.OnTimeForceUpdated += () => jumps++;
        // The jump is given in seconds. It moves Now by an hour, leaves ServerTime alone and
        // raises the event once.
        UnbiasedTime.AddDebugTime(3600);
        Assert.Equal((Noon.AddHours(1).ToLocalTime(), Noon, 1), (UnbiasedTime.Now, UnbiasedTime.ServerTime, jumps));
    }

    [Fact]
    public void A_stored_jump_does_nothing_in_the_players_build()
    {
        UnbiasedTime.SyncWithServerTime(Noon);
        // Ten days are stored, but no DebugPanel has been added, so Now is still noon after the
        // restart.
        UnbiasedTime.AddDebugTime(10 * TimeSpan.SecondsPerDay);
        Statics.Reset();
        UnbiasedTime.SyncWithServerTime(Noon);
        Assert.Equal(Noon.ToLocalTime(), UnbiasedTime.Now);
    }

    /// <summary>
    /// Below an hour minutes and seconds are shown, from an hour on hours and minutes, with the
    /// rest cut off. Days are counted into the hours: 1 day and 6 hours are 30:00. A blinked colon
    /// is made transparent, not removed, so the digits keep their places.
    /// </summary>
    [Theory]
    [InlineData("00:59:59", "59:59", "59<alpha=#00>:<alpha=#FF>59")]
    [InlineData("01:05:30", "1:05", "1:05")]
    [InlineData("1.06:00:00", "30:00", "30:00")]
    public void A_countdown_shows_two_numbers(string left, string plain, string blinking)
    {
        var span = TimeSpan.Parse(left);
        Assert.Equal((plain, blinking), (span.ToTimerString(), span.ToOfferTimerString()));
    }

    [Fact]
    public void Long_units_get_a_row_of_their_own()
    {
        Assert.Equal(TimerRowFlag.None, TimeHelpers.IsDoubleRowTimer(TimeType.Days));
        Assert.Equal("02d", new TimeSpan(2, 3, 0, 0).ToDoubleDigitTimeString(TimeType.Days, false, false));

        // The key's part after the slash is cut to three letters, which gives "hou" for hours.
        // Units this long change the rows, while the short "d" above needed no flag.
        TimeHelpers.UpdateTimerStrings(key => key.Split('/')[1][..3]);
        Assert.Equal(TimerRowFlag.LargeSingleRow, TimeHelpers.IsDoubleRowTimer(TimeType.Minutes));
        Assert.Equal(TimerRowFlag.LargeSingleRow | TimerRowFlag.DoubleRow,
            TimeHelpers.IsDoubleRowTimer(TimeType.Hours));
        Assert.Equal("<size=+20>03</size>\nhou",
            new TimeSpan(2, 3, 0, 0).ToDoubleDigitTimeString(TimeType.Hours, true, true));
    }

    /// <summary>
    /// Times from 22:30 on and before 10:00 move to the next 10:15, which may be on the following
    /// day. 10:00 itself is no longer night and stays.
    /// </summary>
    [Theory]
    [InlineData("2026-06-01 22:10", "2026-06-01 22:10")]
    [InlineData("2026-06-01 22:40", "2026-06-02 10:15")]
    [InlineData("2026-06-01 03:00", "2026-06-01 10:15")]
    [InlineData("2026-06-01 10:00", "2026-06-01 10:00")]
    public void Nobody_is_woken_at_night(string time, string shifted) => Assert.Equal(DateTime.Parse(shifted),
        DateTime.Parse(time).ShiftNightTime(new TimeSpan(22, 30, 0), new TimeSpan(10, 0, 0), new TimeSpan(10, 15, 0)));

    [Fact]
    public void Times_are_written_as_people_write_them()
    {
        var time = new SerializableDateTime(2026, 12, 24, 18, 30);
        string json = DotNetJsonParser.Serialize(time);
        Assert.Equal("""{"_year":2026,"_month":12,"_day":24,"_hour":18,"_minute":30}""", json);
        Assert.Equal(new DateTime(2026, 12, 24, 18, 30, 0),
            DotNetJsonParser.Deserialize<SerializableDateTime>(json).DateTime);
    }

    [Fact]
    public void An_interval_timer_ticks_in_real_time_until_it_is_stopped()
    {
        int ticks = 0;
        var timer = StaticIntervalTimerHelper.CreateInstance();
        timer.StartTimer(100, () => ticks += 100);
        // Starting again replaces the first timer. In 2.1 seconds it ticks at 0.5, 1, 1.5 and 2,
        // though the game's time stands still at scale 0.
        timer.StartTimer(0.5f, () => ticks++);
        Time.Scale = 0;
        Play(2.1);
        Assert.Equal(4, ticks);

        timer.Stop();
        Play(2);
        Assert.Equal(4, ticks);
    }

    [Fact]
    public void Ticks_that_nobody_could_hear_are_not_made_up_for()
    {
        int ticks = 0;
        var timer = StaticIntervalTimerHelper.CreateInstance();
        timer.StartTimer(1, () => ticks++);
        timer.Node.Active = false;
        Play(10.2);
        timer.Node.Active = true;
        Play(0.5);
        // The ten seconds missed bring one tick, not ten. It is already due, as the half second
        // after waking is shorter than the interval.
        Assert.Equal(1, ticks);
    }
}
