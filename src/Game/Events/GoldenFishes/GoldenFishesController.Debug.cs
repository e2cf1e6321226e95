/*
 * Adds commands to the debug panel that put a tester into a race, set a place, or open the race's
 * popups with made-up data. Most of them change _Participation first and raise
 * ActiveGoldenFishUpdated afterwards, so that listeners find the new state. FakeParticipation
 * prepares that state for the commands that open the rewards and the leaderboard.
 */
using Purlpaws.GoldenFishes;

namespace Purlpaws;

public sealed partial class GoldenFishesController
{
    const string DebugCategory = "Golden Fish", DebugBoard = "debugLeaderboard";

    static RandomSource Luck => RandomSource.Shared;

    public void AddDebugCheats()
    {
        if (PurlpawsEnvironment.envType is EnvType.Release or EnvType.UAT || !Core.Exists<DebugPanel>()) return;
        Add("Fake Participate in active GF", () =>
        {
            if (ActiveId is not { } id) return;
            UpdateOrCreateGfParticipation(id, DebugBoard);
            ActiveGoldenFishUpdated.SafeInvoke();
        });
        Add("Clear GF Participation", () =>
        {
            if (_Participation?.gfId is not { Length: > 0 } id) return;
            ClearGfParticipation(id);
            ActiveGoldenFishUpdated.SafeInvoke();
        });
        foreach (int place in new[] { 1, 2, 3, 7, 12 })
        {
            Add($"Set Rank #{place} to Participated GF", () =>
            {
                // Does nothing without a participation that has a race id.
                if (_Participation is { gfId.Length: > 0 } mine) mine.SetMyPlace(place);
            });
        }
        Add("Open Fake Leaderboard", OpenFakeLeaderboard);
        Add("Open GF Rewards for 1st GF", () =>
        {
            if (FakeParticipation(12) is not { } mine) return;
            mine.OnEventOver();
            ActiveGoldenFishUpdated.SafeInvoke();
            GoldenFishRewardPopup.CreateAndShow();
        });
        Add("Open GF Rules", static () => Helpers.CreateInstance<BaseUI>(Footprint.GoldenFishesGuideUI)?.Show());
        UpdateDebugInfo();

        static void Add(string name, Action cheat) => DebugPanel.AddDelegate(name, DebugCategory, cheat);
    }

    /// <summary>
    /// Shows the version held at the time of the call, so it has to be called again once another
    /// document has come.
    /// </summary>
    public void UpdateDebugInfo() => DebugPanel.LogVersion("GoldenFish Version:", _dataProvider.Version);

    /// <summary>
    /// Puts a tester into the running race, or else makes up a finished one; null if the document has no race.
    /// </summary>
    GoldenFishesParticipation? FakeParticipation(int highestPlace)
    {
        if ((ActiveId ?? _dataProvider.Events?.FirstOrDefault()?.id) is not { } id) return null;
        // An existing participation is kept; one is made only where there is none, so the lines
        // below can rely on it.
        if (_Participation == null) UpdateOrCreateGfParticipation(id, DebugBoard);
        var mine = _Participation!;
        // To a tester it pays as often as they like.
        mine.paidGfIds.Remove(id);
        // In a running race the tester joins it; without one, the race is marked as having an
        // unclaimed reward, with a random place.
        if (ActiveId != null) mine.SetupParticipation(id, DebugBoard);
        else (mine.unclaimedGfRewardId, mine.prevGfPlace) = (id, Luck.Range(1, highestPlace));
        return mine;
    }

    void OpenFakeLeaderboard()
    {
        int count = Luck.Range(10, 25), score = count * 100;
        if (FakeParticipation(count - 1) is not { } mine) return;
        // A place left from a finished race is kept; otherwise one from 1 to count is drawn.
        int myRank = mine.prevGfPlace >= 1 ? mine.prevGfPlace : Luck.Range(0, count) + 1;
        // The query runs once, in rank order, and each row lowers the shared score, so scores fall
        // with rank. With 10 rows they start from 1000 and lose less than 100 a row, which keeps
        // the last above zero.
        LeaderboardParticipant[] rows = [.. Enumerable.Range(1, count).Select(rank => new LeaderboardParticipant
        {
            Rank = rank,
            Score = score -= Luck.Range(1, 100),
            IsMe = rank == myRank,
            Cat = FakeCats.All[Luck.Range(0, FakeCats.All.Length)],
        })];
        ActiveGoldenFishUpdated.SafeInvoke();
        Helpers.CreateInstance<BaseUI>(Footprint.GoldenFishesLeaderboardPopup)
            ?.Show(null, new GoldenFishPredefinedLeaderboardContext { participants = rows });
    }
}
