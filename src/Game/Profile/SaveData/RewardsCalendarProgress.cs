namespace Purlpaws.RewardsCalendar.Models;

/// <summary>How far the player is with a rewards calendar.</summary>
public sealed class RewardsCalendarProgress
{
    public string id = "";

    /// <summary>The next day to claim.</summary>
    public int day;

    /// <summary>The first day that is neither claimed nor reported as missed.</summary>
    public int rewardDay;

    public List<int> claimedDays = new();

    /// <summary>The claimed days on which the player got the alternative reward.</summary>
    public List<int> alternativeRewardDays = new();

    public RewardsCalendarProgress() { }

    public RewardsCalendarProgress(
        string id, int day, int rewardDay, List<int> claimedDays, List<int> alternativeRewardDays)
    {
        this.id = id;
        this.day = day;
        this.rewardDay = rewardDay;
        this.claimedDays = claimedDays;
        this.alternativeRewardDays = alternativeRewardDays;
    }
}
