namespace Purlpaws.RewardsCalendar;

/// <summary>What others hear of the rewards calendar.</summary>
// TODO(events): the calendar itself, which makes a RewardsCalendarAnalyticsController and disposes of it
public sealed partial class RewardsCalendarLogic
{
    /// <summary>With the calendar's id, the reward's, and the number of rewards.</summary>
    public event Action<string, int, int>? OnRewardCollected;

    public event Action<string, int>? OnRewardMissed;

    internal void TellCollected(string calendarId, int rewardId, int rewardCount) =>
        OnRewardCollected?.Invoke(calendarId, rewardId, rewardCount);

    internal void TellMissed(string calendarId, int rewardId) => OnRewardMissed?.Invoke(calendarId, rewardId);
}
