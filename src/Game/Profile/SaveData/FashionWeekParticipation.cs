using System.Text.Json.Serialization;

namespace Purlpaws.SaveData;

/// <summary>The player's part in a week of the fashion contest.</summary>
public sealed class FashionWeekParticipation
{
    const int MostLooks = 10;
    static readonly TimeSpan dayBegins = TimeSpan.FromHours(2);

    /// <summary>The submitted looks as texts, the oldest first.</summary>
    [JsonInclude] string[]? looks;

    [JsonInclude] string? fwId;

    public List<string> shownFashionDailyDeals = new();
    public FashionWeekVotingInfo votingInfo;

    /// <summary>The week whose reward still waits.</summary>
    public string? canCollectRewardForFw;

    /// <summary>What the contest's shop has sold to the player: the week's id, then the package's GUID.</summary>
    public List<string>? outOfOrderItems;

    public bool hadRewardsBefore;
    public DateTime lastSubmitTime;
    public int currentDaySubmitCount;

    public FashionWeekParticipation() { }

    public FashionWeekParticipation(string fashionWeekId, string lookString, bool hadRewardsBefore)
    {
        fwId = canCollectRewardForFw = fashionWeekId;
        looks = [lookString];
        this.hadRewardsBefore = hadRewardsBefore;
        lastSubmitTime = UnbiasedTime.Now;
        currentDaySubmitCount = 1;
    }

    [JsonIgnore] public string? FashionWeekId => fwId;
    [JsonIgnore] public string? MyParticipationLook => looks?.LastOrDefault();
    [JsonIgnore] public string[]? ParticipatedInLastWeek => looks;

    public bool WasParticipated(string fashionWeekId, string look) =>
        fashionWeekId == fwId && looks?.Contains(look) == true;

    public void SetupCurrentLook(string fashionWeekId, string lookString)
    {
        canCollectRewardForFw = fashionWeekId;
        lastSubmitTime = UnbiasedTime.Now;
        if (fashionWeekId == fwId)
        {
            looks = (looks ?? []).Append(lookString).TakeLast(MostLooks).ToArray();
            currentDaySubmitCount++;
            return;
        }
        fwId = fashionWeekId;
        looks = [lookString];
        outOfOrderItems?.RemoveAll(sold => !sold.StartsWith(fashionWeekId, StringComparison.Ordinal));
        currentDaySubmitCount = 1;
    }

    /// <summary>The beginning of the contest's day to which this moment belongs.</summary>
    public static DateTime DayStart(DateTime moment) => (moment - dayBegins).Date + dayBegins;

    /// <summary>Resets the counter if a new day has begun since the last look was submitted.</summary>
    public void UpdateDailySubmitCounter(DateTime timeNow)
    {
        if (lastSubmitTime < DayStart(timeNow)) currentDaySubmitCount = 0;
    }

    public void CheckIfLastSubmitTimeMustReset(string? activeFwId)
    {
        if (activeFwId != fwId) lastSubmitTime = default;
    }

    public void CollectReward()
    {
        canCollectRewardForFw = null;
        hadRewardsBefore = true;
    }

    /// <summary>The looks and votes of the week, without what the player may still do or get.</summary>
    public FashionWeekParticipation Clone() => new() { fwId = fwId, looks = looks?.ToArray(), votingInfo = votingInfo };

    public void ResetFashionWeekTo(string? fashionWeekId)
    {
        Clear();
        fwId = fashionWeekId;
    }

    public void Clear()
    {
        looks = null;
        fwId = canCollectRewardForFw = null;
        votingInfo = FashionWeekVotingInfo.Empty;
        outOfOrderItems?.Clear();
        shownFashionDailyDeals.Clear();
        lastSubmitTime = default;
        currentDaySubmitCount = 0;
    }
}

public struct FashionWeekVotingInfo
{
    public string? fashionWeekId;
    public int customVotesCount;
    public DateTime lastVoteTime;

    public static FashionWeekVotingInfo Empty => default;
}
