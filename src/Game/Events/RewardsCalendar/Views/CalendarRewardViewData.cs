namespace Purlpaws.RewardsCalendar.Data;

/// <summary>The day that a box of the board stands for.</summary>
public readonly record struct CalendarRewardViewData(int RewardId);
