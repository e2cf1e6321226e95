/*
 * Finds the running, the previous and the next contest week by comparing the weeks of the global
 * config with the server's time. GlobalConfigHolder hands each document to Setup, which drops
 * weeks meant for later versions and raises DataUpdated. The getters search KnownWeeks anew on
 * every read, so a week begins or ends without any event. While the time is not synced, or
 * DisableFwData is on, they find nothing.
 */
namespace Purlpaws;

/// <summary>Knows which week of the fashion contest it is.</summary>
public sealed class FashionWeekDataProvider : IFashionWeekDataProvider, IGlobalConfigDataProvider
{
    FashionWeekDto? dto;
    bool returnStartTimeAsEndTime, disableFwData;

    /// <summary>Raised when other weeks are known, but not when one begins or ends.</summary>
    public event Action? DataUpdated;

    /// <summary>
    /// A document without a fashion part leaves this false, and GlobalConfigHolder.IsReady with it.
    /// </summary>
    public bool IsReady => dto != null && UnbiasedTime.Synced;

    /// <summary>
    /// Without data no real level is high enough.
    /// </summary>
    public int UserLevelRequired => dto?.userLevelRequired ?? int.MaxValue;
    public string? VotingRewardItemId => dto?.voteRewardItem;
    public string? WeekRewardAlternativeItemId => dto?.weekRewardAlternativeItem;
    public IReadOnlyList<string>? CleanupItemsAtWeekStart => dto?.cleanupItemsAtWeekStart;
    public bool ContainsUnsupportedByVersionWeeks { get; private set; }
    public string? Version { get; private set; }

    /// <summary>
    /// Unlike the three getters below, this does not wait for the synced time.
    /// </summary>
    public IReadOnlyList<IFashionWeekData>? AllWeeks => disableFwData ? null : dto?.fashionWeeks;

    public IFashionWeekData? CurrentFashionWeek
    {
        get
        {
            long now = Now;
            // Both ends belong to the week: one from 100 to 200 runs at 100 and still at 200. If
            // weeks overlap, the first in the document wins.
            foreach (var week in KnownWeeks)
                if (week.startTime <= now && now <= EndOf(week)) return week;
            return null;
        }
    }

    // Asked in every frame: no closures.
    public IFashionWeekData? PreviousFashionWeek
    {
        get
        {
            var (now, last, lastEnd) = (Now, (FashionWeekDataDto?)null, 0L);
            foreach (var week in KnownWeeks)
            {
                // The latest end wins: at 400, of weeks that ended at 100 and 300, the second is
                // returned.
                if (week.startTime < now && EndOf(week) < now && EndOf(week) > lastEnd)
                    (last, lastEnd) = (week, EndOf(week));
            }
            return last;
        }
    }

    public IFashionWeekData? NextFashionWeek
    {
        get
        {
            var (now, next, nextEnd) = (Now, (FashionWeekDataDto?)null, long.MaxValue);
            foreach (var week in KnownWeeks)
            {
                // The earliest end decides, not the earliest start: at 400, a week from 600 to 700
                // comes before one from 500 to 900.
                if (now < week.startTime && now < EndOf(week) && EndOf(week) < nextEnd)
                    (next, nextEnd) = (week, EndOf(week));
            }
            return next;
        }
    }

    /// <summary>Ends every week as it starts; for development.</summary>
    public bool ReturnStartTimeAsEndTime
    {
        get => returnStartTimeAsEndTime;
        set
        {
            returnStartTimeAsEndTime = value;
            DataUpdated.SafeInvoke();
        }
    }

    /// <summary>Hides every week; for development.</summary>
    public bool DisableFwData
    {
        get => disableFwData;
        set
        {
            disableFwData = value;
            DataUpdated.SafeInvoke();
        }
    }

    internal void Setup(GlobalConfigDto? document)
    {
        dto = document?.fashionWeeks;
        Version = document?.version;
        if (dto?.fashionWeeks is { } weeks)
        {
            // The filtered array replaces the one in the document, so AllWeeks lacks the dropped
            // weeks too.
            dto.fashionWeeks = weeks.Where(static week => week != null && !IsForLaterVersions(week)).ToArray();
            // Once true, this stays true through later documents.
            ContainsUnsupportedByVersionWeeks |= dto.fashionWeeks.Length < weeks.Length;
        }
        DataUpdated.SafeInvoke();
    }

    static long Now => UnbiasedTime.Synced ? UnbiasedTime.ServerTime.ToLinuxTimestamp() : 0;

    FashionWeekDataDto[] KnownWeeks => UnbiasedTime.Synced && !disableFwData ? dto?.fashionWeeks ?? [] : [];

    /// <summary>
    /// With the switch on, a week from 100 to 200 ends at 100 and counts as previous from 101.
    /// </summary>
    long EndOf(FashionWeekDataDto week) => week.GetEnd(returnStartTimeAsEndTime);

    /// <summary>
    /// A week that names no version is shown by all of them.
    /// </summary>
    static bool IsForLaterVersions(FashionWeekDataDto week) =>
        week.minClientVersion is { } version && VersionHelpers.IsAppVersionLowerThan(version);
}
