/*
 * Pays out a finished race and decides which golden fishes popup comes up. The saved participation
 * leads to the waiting reward: its race id picks the race, its place picks the band, and
 * ClaimRewards pays that and then ends the claim. TryShowGoldenFishPopupAsync takes the first step
 * that fits: the reward popup when it is overdue, else the leaderboard, else a request for the
 * missing place. OnLeaderboardShow notes the time of the last board, which holds back the next one
 * that is due by timer alone.
 */
using System.Collections;
using Purlpaws.GoldenFishes;
using static Purlpaws.AnalyticHelper;

namespace Purlpaws;

// What a finished race pays, which popup opens when, and what the analytics hear of it.
public sealed partial class GoldenFishesController
{
    /// <summary>
    /// Kept in memory only, so a new controller starts at MinValue and its first check finds the
    /// cooldown over.
    /// </summary>
    DateTime lastLeaderboardShowTime = DateTime.MinValue;

    public bool CanCollectRewardsForPreviousEvent => _Participation?.CanClaimRewardAndNotParticipating() == true;

    public bool CanShowLeaderboardByTimer => (UnbiasedTime.Now - lastLeaderboardShowTime).TotalSeconds
        >= ProjectParameters.GfLeaderboardMinShowCooldownSeconds;

    static IGoldenFishAnalyticsLogger? Funnel => Core.GetOrDefault<IGoldenFishAnalyticsLogger>();

    /// <summary>The race whose reward waits, once the place is known.</summary>
    GoldenFishesEventInfo? Unclaimed => _Participation is { } mine && mine.CanClaimReward()
        ? FindAndCreateGoldenFishEventInfo(mine.unclaimedGfRewardId)
        : null;

    /// <summary>The first race stands in for one that the document no longer has.</summary>
    public GoldenFishesEventInfo? FindAndCreateGoldenFishEventInfo(string? id)
    {
        if (_dataProvider.Events is not { } races) return null;
        // The running race is cached and outlives a newer document, so it is tried before the
        // list, which may no longer hold it.
        if (ActiveGoldenFishes is { } active && active.Id == id) return active;
        if (races.Length == 0) return null;
        var found = Array.Find(races, race => race.id == id);
        if (found == null) EngineLog.Warning($"Couldn't find event {id}, returning first one.");
        return new(found ?? races[0]);
    }

    /// <summary>
    /// No race, no band for the place and an empty band all come out as null, so callers have one
    /// case for nothing to pay. Unclaimed is null without a participation, which is why the place
    /// can be read here without a check.
    /// </summary>
    public GoldenFishesRewardDto[]? GetRewardDtos() =>
        Unclaimed?.GetRewards(_Participation!.prevGfPlace) is { Length: > 0 } rewards ? rewards : null;

    /// <summary>Ends the waiting reward, also if there is nothing to pay.</summary>
    public void ClaimRewards()
    {
        if (_Participation is not { } mine) return;
        if (GetRewardDtos() is { } rewards) Pay(rewards, mine);
        // Pay reads the race id, place and score from the participation, so the claim is ended
        // only after it.
        mine.ClaimReward();
        Save();
    }

    /// <summary>
    /// False as long as the place is unknown, since Unclaimed is null until then.
    /// </summary>
    public bool ShouldForceShowRewardPopup() => Unclaimed?.ShouldForceToShowReward() == true;

    public IEnumerator TryShowGoldenFishPopup(
        bool canShowActive, GfPlayButtonAction playAction = GfPlayButtonAction.PlayCurrentLevel)
    {
        // A coroutine can't await, so it starts the task once and polls it. IsCompleted is also
        // true for a failed or cancelled task, so that ends the wait too.
        var showing = TryShowGoldenFishPopupAsync(canShowActive, playAction);
        showing.Forget();
        while (!showing.IsCompleted) yield return null;
    }

    /// <summary>Shows what is due, if anything, and ends when that is closed.</summary>
    /// <param name="canShowActive">The board of the race that runs is of interest now.</param>
    public async Task TryShowGoldenFishPopupAsync(bool canShowActive, GfPlayButtonAction playAction)
    {
        if (!Connection.IsConnected || !KnowsRaces) return;
        if (ShouldForceShowRewardPopup())
        {
            await Core.Get<UIManager>()!.UntilScreenIsFree();
            await UntilHidden(await GoldenFishRewardPopup.CreateAndShowAsync());
        }
        else if (CanCollectRewardsForPreviousEvent
            || (canShowActive && IsMeParticipatedInActiveEvent && CanShowLeaderboardByTimer))
        {
            // A waiting reward opens the board whatever canShowActive and the cooldown say; those
            // hold back only the board of a running race.
            await Core.Get<UIManager>()!.UntilScreenIsFree();
            var board = await Helpers.CreateInstanceAsync<BaseUI>(Footprint.GoldenFishesLeaderboardPopup);
            board?.Show(null, new GoldenFishPredefinedLeaderboardContext { playButtonAction = playAction });
            await UntilHidden(board);
        }
        else await GetRankForUnclaimedGoldenFish();
    }

    /// <summary>The first time, the rules come before it.</summary>
    public void ShowGoldenFishesLeaderboard() => Helpers.CreateInstance<BaseUI>(
        Saved is { gfInfoGraphicsWasShown: true }
            ? Footprint.GoldenFishesLeaderboardPopup
            : Footprint.GoldenFishesGuideUI)?.Show();

    public void OnLeaderboardShow(string id)
    {
        lastLeaderboardShowTime = UnbiasedTime.Now;
        Funnel?.LogGfVisitLeaderboard(id);
    }

    public void LogAnalyticsGfParticipateSuccess(string id) => Funnel?.LogGfParticipateSuccess(id);

    /// <summary>The funnel counts anew for each race.</summary>
    public void ResetAnalyticSeqEvents()
    {
        // When a new race begins, the saved part still names the old one or is missing. Once the
        // player has joined, the ids match and the count goes on.
        if (ActiveId is { Length: > 0 } id && id != _Participation?.gfId)
            this.WaitForSubsystem<IGoldenFishAnalyticsLogger>(static funnel => funnel.ResetGFSequenceEvents());
    }

    static Task UntilHidden(BaseUI? popup)
    {
        bool isHidden = false;
        popup?.OnAfterHide += () => isHidden = true;
        // Either sign ends the wait, so a popup that is destroyed without hiding can't hold up the
        // caller for good.
        return Tasks.Until(() => isHidden || !popup.IsAlive());
    }

    static void Pay(GoldenFishesRewardDto[] rewards, GoldenFishesParticipation mine)
    {
        var inventory = Core.Get<Inventory>()!;
        var payload = new Payload { [EVENT_ID_KEY] = GOLDEN_FISH_REWARD, [IS_REWARD_KEY] = true };
        // An item that the ItemDB doesn't know is skipped, and the others are still paid.
        foreach (var reward in rewards.Where(static reward => Core.Get<ItemDB>()!.GetItem(reward.itemGuid) != null))
            inventory.IncCount(inventory.GetOrCreateInventoryItemByGUID(reward.itemGuid), reward.quantity, payload);

        // Added after the items are counted in, so the collect log below carries the race, place
        // and score on top of the two entries that the inventory was given.
        payload[EXTRA_GROUP_DATA_KEY] = new GroupDataExtraParams((EVENT_GROUP_DATA_NAME, new Payload
        {
            [GF_PARAM_NAME] = mine.unclaimedGfRewardId,
            [GF_RANK_PARAM_NAME] = mine.prevGfPlace,
            [GF_SCORE_PARAM_NAME] = mine.prevGfScore,
        }));
        Core.GetOrDefault<IEconomyAnalyticsLogger>()?.LogCollectGoldenFishReward(payload);
        Funnel?.LogGfRewardClaimed(mine.unclaimedGfRewardId);
        rewardCollectGroupData.Clear();
    }
}
