using Purlpaws.GoldenFishes;

namespace Purlpaws;

// The first win joins the race, later ones in new levels score, and after the end the backend tells the place.
public sealed partial class GoldenFishesController
{
    bool _isSendingScore, _isRequestingMyRank;

    /// <summary>
    /// Joins the race or notes the catch. The feast of the won level can add to that, but the window may close before
    /// its end.
    /// </summary>
    public void OnWin(int levelNumber, bool isUnlimitedLevel, bool isGoldenFishesEnabled)
    {
        if (!IsMeParticipatedInActiveEvent) SendParticipate(ActiveId).Forget();
        else if (isGoldenFishesEnabled) RecordProgress(levelNumber, isUnlimitedLevel);
    }

    public void OnLevelEnd(int levelNumber, bool isUnlimitedLevel, bool isWin, bool isGoldenFishesEnabled)
    {
        if (!isWin) return;
        OnWin(levelNumber, isUnlimitedLevel, isGoldenFishesEnabled);
        if (isGoldenFishesEnabled) SendScore();
    }

    public async Task SendParticipate(string? id)
    {
        if (string.IsNullOrEmpty(id) || IsMeParticipatedInActiveEvent) return;
        try
        {
            await Join(id);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            ClearGfParticipation(id);
            EngineLog.Error($"Error during attempt to Participate in GF event {id}: {error.Message}");
        }
    }

    async Task<bool> Join(string id)
    {
        if (await Participate(id) is not { Participants.Length: > 0 } board) return false;
        UpdateOrCreateGfParticipation(id, board.Id ?? "");
        return true;
    }

    public void UpdateOrCreateGfParticipation(string id, string leaderboardId)
    {
        if (Saved is not { } saved) return;
        (saved.goldenFishesParticipation ??= new()).SetupParticipation(id, leaderboardId);
        Save();
        OnActiveGoldenFishUpdated();
    }

    public void ClearGfParticipation(string id)
    {
        if (_Participation?.gfId == id) Saved!.goldenFishesParticipation = null;
    }

    public void RecordProgress(int levelNumber, bool isUnlimitedLevel)
    {
        if (Core.GetOrDefault<SessionAssistant>() is not { } session || _Participation is not { } mine) return;
        mine.RecordProgress(session.totalFishCollected, levelNumber, isUnlimitedLevel);
        Save();
    }

    public void SendScore() => SendScore(ActiveId).Forget();

    /// <summary>Sends all catches that wait; after a failure they wait on.</summary>
    public async Task SendScore(string? id)
    {
        if (_isSendingScore || string.IsNullOrEmpty(id)
            || _Participation is not { progress: { Count: > 0 } progress } mine) return;
        if (mine.RaceOfProgress() != id)
        {
            EngineLog.Info($"Cant' send score. Wrong golden fishes event! Current: {mine.gfId}, expected: {id}");
            return;
        }

        _isSendingScore = true;
        try
        {
            // What is caught while these are on their way stays for the next time.
            var sent = progress.ToDictionary(static record => record, static record => record.Score);
            if (!await PutScore(id, [.. progress])) return;
            progress.RemoveAll(record => sent.TryGetValue(record, out int score) && score == record.Score);
            Save();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            EngineLog.Error($"Couldn't score to GF event {id}: {error.Message}");
        }
        finally
        {
            _isSendingScore = false;
        }
    }

    public async Task GetRankForUnclaimedGoldenFish()
    {
        if (_isRequestingMyRank
            || _Participation is not { prevGfPlace: <= 0, unclaimedGfRewardId: { Length: > 0 } id } mine) return;

        _isRequestingMyRank = true;
        try
        {
            // What was caught before the end still counts.
            await SendScore(id);
            int rank = await GetMyRank(id);
            if (rank <= 0 || mine.unclaimedGfRewardId != id) return;
            mine.SetMyPlace(rank);
            Save();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            EngineLog.Error($"Couldn't get my Rank for GF {id}: {error.Message}");
        }
        finally
        {
            _isRequestingMyRank = false;
        }
    }
}
