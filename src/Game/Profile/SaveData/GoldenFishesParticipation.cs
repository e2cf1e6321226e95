using Purlpaws.GoldenFishes;

namespace Purlpaws.SaveData;

/// <summary>The player's part in the golden fishes event.</summary>
public sealed class GoldenFishesParticipation
{
    public string? gfId;

    /// <summary>The id of the leaderboard.</summary>
    public string? lbId;

    /// <summary>Fishes that are not sent yet.</summary>
    public List<LevelProgressRecord>? progress;

    public string? unclaimedGfRewardId;

    /// <summary>All races that were paid. A wrong date can end one early, and it would end once more.</summary>
    public List<string> paidGfIds = [];

    /// <summary>The last race that was paid, from older saves, which kept only that one.</summary>
    public string? paidGfId;

    public int prevGfPlace;
    public int prevGfScore = -1;

    public GoldenFishesParticipation() { }

    public GoldenFishesParticipation(string gfId, string lbId) => SetupParticipation(gfId, lbId);

    public void SetupParticipation(string gfId, string lbId)
    {
        if (gfId != this.gfId) progress = new List<LevelProgressRecord>();
        // Only a wrong date had ended it: its gift is for the place at its true end.
        if (gfId == unclaimedGfRewardId) ForgetReward();
        this.gfId = gfId;
        this.lbId = lbId;
    }

    /// <summary>Notes how many fish a level has brought. Of several games of a level, the best one counts.</summary>
    public void RecordProgress(int fishes, int levelNumber, bool isUnlimitedLevel)
    {
        progress ??= new List<LevelProgressRecord>();
        var record = progress.Find(r => r.Level == levelNumber && r.IsLevelUL == isUnlimitedLevel);
        if (record != null) record.Score = Math.Max(record.Score, fishes);
        else progress.Add(new LevelProgressRecord
        {
            Score = fishes, Level = levelNumber, IsLevelUL = isUnlimitedLevel,
        });
    }

    /// <summary>The race that the unsent fishes belong to: after its end, it is the one whose reward waits.</summary>
    public string? RaceOfProgress() => string.IsNullOrEmpty(gfId) ? unclaimedGfRewardId : gfId;

    public void SetMyPlace(int place) => prevGfPlace = place;
    public void SetMyScore(int score) => prevGfScore = score;

    public void OnEventOver()
    {
        if (string.IsNullOrEmpty(gfId)) return;
        if (gfId != paidGfId && !paidGfIds.Contains(gfId)) unclaimedGfRewardId = gfId;
        gfId = null;
    }

    public bool CanClaimReward() => !string.IsNullOrEmpty(unclaimedGfRewardId) && prevGfPlace > 0;
    public bool CanClaimRewardAndNotParticipating() => CanClaimReward() && string.IsNullOrEmpty(gfId);

    public void ClaimReward()
    {
        if (unclaimedGfRewardId != null) paidGfIds.Add(unclaimedGfRewardId);
        ForgetReward();
    }

    public GoldenFishesParticipation Clone() => Snapshot.Of(this);

    public void Clear()
    {
        gfId = lbId = null;
        progress?.Clear();
        ClaimReward();
        paidGfIds.Clear();
        paidGfId = null;
    }

    void ForgetReward()
    {
        unclaimedGfRewardId = null;
        prevGfPlace = 0;
        prevGfScore = -1;
    }
}
