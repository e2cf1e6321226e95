namespace Purlpaws.RewardsCalendar.Models;

/// <summary>Where the player stands in the calendar at one moment. Days count from 1, on its start date.</summary>
public sealed class RewardsCalendarState
{
    public readonly bool isAnnouce;

    /// <summary>The calendar that runs or is announced; null while there is none.</summary>
    public readonly RewardsCalendar? model;

    public readonly int currentDay, maxClaimableDay;

    /// <summary>The first day that can still be claimed.</summary>
    public readonly int minVisibleDay;

    /// <summary>The day after the last one that was claimed.</summary>
    public readonly int currentProgressDay;

    /// <summary>The reward of <see cref="minVisibleDay"/>, or the alternative that this player gets.</summary>
    public readonly CalendarReward? currentDayReward;

    public readonly bool isCurrentDayRewardAlternative, isAllRewardsCollected, canClaimReward;

    /// <summary>The next midnight.</summary>
    public readonly DateTime tomorrow;

    public readonly HashSet<int> claimedDays = [];
    public readonly HashSet<int>? alternativeRewardDays;

    public RewardsCalendarState() { }

    public RewardsCalendarState(RewardsCalendar? model, int currentDay, int minVisibleDay, int currentProgressDay,
        CalendarReward? currentDayReward, DateTime tomorrow, DateTime now, HashSet<int>? claimedDays,
        HashSet<int>? alternativeRewardDays, bool isCurrentDayRewardAlternative)
    {
        (this.model, this.currentDay, this.minVisibleDay) = (model, currentDay, minVisibleDay);
        (this.currentProgressDay, this.currentDayReward) = (currentProgressDay, currentDayReward);
        (this.tomorrow, this.claimedDays) = (tomorrow, claimedDays ?? []);
        this.alternativeRewardDays = alternativeRewardDays;
        this.isCurrentDayRewardAlternative = isCurrentDayRewardAlternative && currentDayReward != null;
        isAnnouce = IsAnnounce(now);
        canClaimReward = CanClaimReward();
        isAllRewardsCollected = IsAllRewardsCollected();
        maxClaimableDay = GetMaxClaimableDay();
    }

    public bool IsAnnounce(DateTime now) => model?.IsAnnounce(now) ?? false;

    /// <summary>
    /// A gift can be claimed now. Never true once the last gift is out of reach, though the calendar may run on.
    /// </summary>
    public bool CanClaimReward() => model != null && !isAnnouce && currentDay >= currentProgressDay
        && !IsAllRewardsCollected() && minVisibleDay <= model.rewards.Count;

    public bool IsAllRewardsCollected() => model != null && !isAnnouce && model.rewards.Count < currentProgressDay;

    public int GetMaxClaimableDay() => Math.Min(currentDay, model?.rewards.Count ?? 0);
}
