/*
 * Opens the rewards calendar, by itself or on request, and answers its buttons. Automatic opening
 * and claiming first bring the shared state up to date and then work from it, while the windows
 * are left to the views service. A claim saves the progress, pays the gift, and only then moves
 * the box. Two saved marks steer the opening: the last presentation time and whether the
 * infographic was seen.
 */
using Purlpaws.DLC;
using Purlpaws.RewardsCalendar.Models;

namespace Purlpaws.RewardsCalendar;

// When the calendar opens, and what its buttons do.
public sealed partial class RewardsCalendarLogic
{
    /// <summary>One of the calendar's windows is open, or about to open.</summary>
    public bool IsShowingRewardsCalendar => _viewsService.IsShowingRewardsCalendar;

    /// <summary>Ends when the window has closed.</summary>
    /// <param name="withInfographic">The explanation comes over it, so its opening flourish waits.</param>
    public async Task ShowRewardsCalendar(bool updateState, bool withInfographic)
    {
        if (updateState) UpdateState();
        if (state?.model == null)
        {
            GameLogger.Warn("Can't open RewardsCalendar - no data!");
            return;
        }
        // Saved before the window opens, so that IsDueToday is already false while it shows.
        UpdateLastPresentationTime();
        await _viewsService.ShowRewardsCalendar(state, () => OnRewardCollectClick().Forget(),
            () => OnInfoClick().Forget(), () => OnPlayClick().Forget(), withInfographic);
    }

    /// <summary>A gift is waiting, and the calendar has not been open today.</summary>
    public bool IsDueToday => state is { canClaimReward: true }
        && Core.GetOrDefault<Resolver>() is null or { IsCalendarContentReady: true }
        && _saves.GetLastPresentationTime().Date < Now.Date;

    /// <summary>Opens the calendar by itself, once a day and only if a gift is waiting.</summary>
    public async Task AutoShowRewardsCalendar()
    {
        // The stored state may date from before midnight, and IsDueToday reads the claimable gift
        // from it.
        UpdateState();
        if (!IsDueToday) return;
        if (ShouldShowInfographic())
        {
            Log("Autoshow calendar. Showing Infographic");
            // Not awaited, because this task ends only when the calendar closes, and the
            // infographic has to come over it.
            ShowRewardsCalendar(updateState: false, withInfographic: true).Forget();
            await ShowInfographic();
            OnAutoInfographicClose();
            // Makes up for the task that was let go above: without it the counters would be
            // released while the calendar is still open.
            await _viewsService.WaitForRewardsCalendar();
        }
        else
        {
            Log("Autoshow calendar. Showing Calendar");
            await ShowRewardsCalendar(updateState: false, withInfographic: false);
        }
        SetCoinViewUpdatable(true);
    }

    /// <summary>The gift is the player's before its box moves.</summary>
    public async Task OnRewardCollectClick()
    {
        if (_viewsService.IsShowingRewardPopup) return;
        UpdateState();
        // The claim keeps this one state object. Its fields are read-only, so the day that is
        // saved, paid and animated stays the same even if a later update replaces the state.
        if (state is not { model: not null } claimed)
        {
            GameLogger.Error("Unable to collect reward. No active calendars found!");
            return;
        }
        if (!claimed.canClaimReward)
        {
            GameLogger.Warn("Reward for day {0} is already claimed!", claimed.currentDay);
            return;
        }

        // The counters are held before the inventory changes, or they could show the gift before
        // its box has opened.
        SetCoinViewUpdatable(false);
        // Progress is saved before the gift is paid, so a failure while paying can't leave the
        // same day open for a second claim.
        UpdateProgress(claimed);
        ClaimReward(claimed);
        if (claimed.currentDayReward != null) await _viewsService.MoveRewardBoxToCenterAndOpen(claimed);
        // Otherwise the popup lets the counters go when it leaves.
        if (!_viewsService.IsShowingRewardPopup) SetCoinViewUpdatable(true);
        // Dispose may have run during the animation; an update now would refill the state that it
        // cleared.
        if (!_isLogicActive) return;
        UpdateState();
        // A planned notification may speak of this box.
        Core.GetOrDefault<NotificationsController>()?.UpdateLocalNotifications();
    }

    public Task OnInfoClick() => _viewsService.IsShowingRewardPopup ? Task.CompletedTask : ShowInfographic();

    public Task OnPlayClick() =>
        _viewsService.IsShowingRewardPopup ? Task.CompletedTask : LevelsHelper.PlayCurrentLevel();

    public Task OnInfographicProceedClick() => ShowRewardsCalendar(updateState: false, withInfographic: false);

    public void OnAutoInfographicClose() => _viewsService.OnAutoInfographicClose();

    /// <summary>
    /// Does nothing without a current CoinView. Whoever passes false must see to it that true
    /// follows.
    /// </summary>
    internal static void SetCoinViewUpdatable(bool live)
    {
        CoinView.Current?.SetCoinLiveLabel(live);
        CoinView.Current?.SetGemLiveLabel(live);
        CoinView.Current?.SetFashionPowerLiveLabel(live);
    }

    void UpdateProgress(RewardsCalendarState claimed)
    {
        var before = _saves.Load().GetCalendarProgress(claimed.model!.id);
        int day = claimed.minVisibleDay;
        // Claiming day 3 moves the next day to 4. The last reported day only ever grows: a stored
        // 3 becomes 4, so day 3 can't be told as missed, while a stored 6 stays and days 4 and 5
        // aren't told twice.
        var progress = new RewardsCalendarProgress(claimed.model.id ?? "", day + 1,
            Math.Max(before?.rewardDay ?? 0, day + 1), before?.claimedDays ?? [], before?.alternativeRewardDays ?? []);
        progress.claimedDays.Add(day);
        // Has to be noted now: once an ordinary cloth gift is paid the player owns it too, and
        // HasCloth can no longer tell the two cases apart.
        if (claimed.isCurrentDayRewardAlternative) progress.alternativeRewardDays.Add(day);
        Store(progress);
    }

    void ClaimReward(RewardsCalendarState claimed)
    {
        const string source = "rewards_calendar";
        if (claimed is not { model: { } model, currentDayReward: { reward: var gift } day }) return;
        // GetItem logs an item that this game doesn't know: it can't be paid.
        if (Core.Get<ItemDB>()?.GetItem(gift.rewardGuid ?? "") is not { } item) return;

        var inventory = Core.Get<Inventory>()!;
        inventory.IncCount(inventory.GetOrCreateInventoryItemByGUID(item.guid), gift.amount,
            new Payload { ["event_id"] = source, ["is_reward"] = true, ["locationName"] = source });
        if (item.FashionPower > 0) inventory.AddFashionPower(item);
        // Reached only after the payment, so listeners don't hear of a gift that wasn't paid.
        OnRewardCollected?.Invoke(model.id ?? "", day.id, model.rewards.Count);
    }

    async Task ShowInfographic()
    {
        if (state is not { model: { } model, isAnnouce: false }) return;
        // Marked before the popup is awaited, so quitting the game while it is open doesn't bring
        // it up again.
        MarkInfographicSeen(true);
        UpdateLastPresentationTime();
        await _viewsService.ShowTutorialPopup(model, () => OnInfographicProceedClick().Forget());
    }

    /// <summary>
    /// Without a calendar the comparison with null is false, so nothing is shown. The mark is reset
    /// when a new calendar starts.
    /// </summary>
    bool ShouldShowInfographic() => Now < state?.model?.EndTime && !_saves.Load().seenInfographic;

    void MarkInfographicSeen(bool value)
    {
        if (state?.model == null) return;
        _saves.Load().seenInfographic = value;
        _saves.Save();
    }

    /// <summary>
    /// Only the date counts later: a calendar opened at 23:50 may open by itself again at 00:10.
    /// </summary>
    void UpdateLastPresentationTime() => _saves.SaveLastPresentationTime(Now);
}
