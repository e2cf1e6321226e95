/*
 * Wraps the data of one race, turns its Unix seconds into dates once, and answers whether it runs
 * and what a place earns. A place gets the band with the highest targetPlace that isn't beyond it:
 * with bands at 1, 4 and 10, place 5 is paid from band 4.
 */
using Purlpaws.GoldenFishes;

namespace Purlpaws;

/// <summary>One race for golden fishes: when it runs, and what it pays.</summary>
public sealed class GoldenFishesEventInfo(GoldenFishesEventDto? _dto)
{
    /// <summary>
    /// Stands for no race: without data IsValid is false at any time.
    /// </summary>
    public static readonly GoldenFishesEventInfo Null = new(null);

    DateTime? _start, _end;

    public DateTime Start => _start ??= TimeOf(_dto?.startTime);
    public DateTime End => _end ??= TimeOf(_dto?.endTime);
    public string? Id => _dto?.id;
    public string? AbGroup => _dto?.abGroup;
    public int UserLevelRequired => _dto?.userLevelRequired ?? 0;
    public string? MinClientVersion => _dto?.minClientVersion;
    public GoldenFishesRewardConditionDto[]? RewardConditions => _dto?.rewardConditions;
    public GoldenFishesCohortDto? Cohort => _dto?.cohort;

    /// <summary>
    /// Both ends count as running, and the server's time decides, not the device's.
    /// </summary>
    public bool IsValid() => _dto != null && UnbiasedTime.ServerTime is var now && Start <= now && now <= End;

    /// <summary>The rewards for a place; null for a place above the first band.</summary>
    public GoldenFishesRewardDto[]? GetRewards(int place) =>
        RewardConditions?.Where(band => band?.targetPlace <= place).MaxBy(static band => band.targetPlace)?.rewards;

    public bool ShouldForceToShowReward() => _dto != null && UnbiasedTime.Synced
        && (UnbiasedTime.ServerTime - End).TotalMinutes >= ProjectParameters.MinutesAfterGfEndToForceShowReward;

    static DateTime TimeOf(long? seconds) =>
        seconds is { } known ? DateTime.UnixEpoch.AddSeconds(known) : DateTime.MinValue;
}
