using Purlpaws.RewardsCalendar.Data;
using Purlpaws.RewardsCalendar.Models;
using Tools.UnbiasedTimeProvider;

namespace Purlpaws.RewardsCalendar;

using Calendar = Models.RewardsCalendar;

/// <summary>
/// The rules of the rewards calendar: which calendar runs, which of its days can be claimed, and which are missed.
/// This file keeps the <see cref="state"/> up to date with the clock.
/// </summary>
public sealed partial class RewardsCalendarLogic(
    RewardsCalendarConfig _config, IUnbiasedTimeProvider _unbiasedTimeProvider, IRewardsCalendarSaves _saves,
    RewardsCalendarViewsService _viewsService, IRewardsCalendarInventory _inventory)
    : IRewardsCalendarSchedule, IDisposable
{
    const int MAX_UPDATE_INTERVAL_SECONDS = 300;
    const string TIMER_ID = "REWARDS_CALENDAR_TIMER_ID";

    bool _isLogicActive;

    public event Action? OnAnnounceStart, OnRewardsCalendarStart;

    /// <summary>
    /// Raised when a calendar's time is over, or when all its gifts are taken; in that case again at every update.
    /// </summary>
    public event Action? OnRewardsCalendarEnd;

    /// <summary>Raised with the calendar's id, the day, and the number of days.</summary>
    public event Action<string, int, int>? OnRewardCollected;

    public event Action<string, int>? OnRewardMissed;

    /// <summary>What the last update has found; null before the first one.</summary>
    public RewardsCalendarState? state { get; private set; }

    DateTime Now => _unbiasedTimeProvider.Now;

    public void Initialize()
    {
        if (_isLogicActive) return;
        Log("Initialize");
        Core.Register(this);
        Core.Register<IRewardsCalendarSchedule>(this);
        _isLogicActive = true;
        _unbiasedTimeProvider.SubscribeOnTimeForceUpdated(OnTimeForceUpdated);
        OnTimeForceUpdated();
        SetupDebug();
    }

    public void Dispose()
    {
        if (Core.GetOrDefault<RewardsCalendarLogic>() == this)
        {
            Core.Unregister(this);
            Core.Unregister<IRewardsCalendarSchedule>(this);
            Tweens.Kill(TIMER_ID);
        }
        _unbiasedTimeProvider.UnSubscribeOnTimeForceUpdated(OnTimeForceUpdated);
        _unbiasedTimeProvider.Dispose();
        _viewsService.Dispose();
        (state, _isLogicActive, OnRewardsCalendarStart, OnRewardsCalendarEnd) = (null, false, null, null);
    }

    public bool CanShowRibbon() => state is { model: not null, isAllRewardsCollected: false };

    public Calendar? GetNearestCalendar() => _config.GetNearestCalendar(Now);

    /// <summary>The notifications for the calendar; null if this player can't have it.</summary>
    public CalendarNotices? GetNotices(DateTime now, string defaultTitle) =>
        (state?.model ?? GetNearestCalendar()) is { } model && IsOpenToPlayer(model)
            ? new RewardsCalendarNotificationData(state, model, now, defaultTitle).Notices : null;

    /// <summary>
    /// Brings the state up to date. Call it when a countdown runs out: after the machine has slept, that comes before
    /// the next update.
    /// </summary>
    public void Refresh() => OnTimeForceUpdated();

    internal static void Log(string line) => GameLogger.Info("[RewardsCalendar] {0}", line);

    void OnTimeForceUpdated()
    {
        UpdateState();
        var now = Now;
        var next = state?.model is { } model
            ? new[] { state.isAnnouce ? model.StartTime : model.EndTime, now.Date.AddDays(1) }.Min()
            : GetNearestCalendar()?.StartTime ?? DateTime.MaxValue;
        float delay = (float)Math.Clamp((next - now).TotalSeconds + 1, 1, MAX_UPDATE_INTERVAL_SECONDS);
        Log($"Scheduling next update in {delay} seconds");
        Tweens.Kill(TIMER_ID);
        Tweens.After(delay, OnTimeForceUpdated, Clock.Unscaled).Id(TIMER_ID);
    }

    void UpdateState()
    {
        var (now, previous) = (Now, state);
        string? prevId = previous?.model?.id;
        // Without an id no claim could be saved, and the same gift would be paid again and again.
        var model = _config.GetActiveCalendar(now) is { id.Length: > 0 } active ? active : null;
        if (model != null && !IsOpenToPlayer(model))
        {
            state ??= new RewardsCalendarState();
            if (prevId == null || prevId == model.id) return;
            // The calendar before it is over in any case.
            model = null;
        }

        string? id = model?.id;
        // A restart is no new calendar.
        if (prevId == null && _saves.Load().GetCalendarProgress(id) != null) prevId = id;
        Log($"Updating state. Config version: {_config.version}. prevId: {prevId}, cur: {id}");

        if (model == null) state = new();
        else if (model.IsAnnounce(now)) state = new(model, 0, 0, 0, null, now.Date.AddDays(1), now, null, null, false);
        else UpdateRunning(model, now);

        if (state!.isAllRewardsCollected)
        {
            Log("Calendar ended due to all rewards collected");
            RewardsCalendarEnd(null);
            return;
        }
        _viewsService.UpdateState(state).Forget();
        TellChange(prevId, wasAnnounced: previous is { isAnnouce: true });
    }

    bool IsOpenToPlayer(Calendar model) => _saves.GetCurrentUserLevel() > model.minLevel
        && model.minClientVersion is { Length: > 0 } version && !VersionHelpers.IsAppVersionLowerThan(version);

    void UpdateRunning(Calendar model, DateTime now)
    {
        var progress = _saves.Load().GetCalendarProgress(model.id);
        int progressDay = Math.Clamp(progress?.day ?? 1, 1, model.rewards.Count + 1);
        int rewardDayFrom = FirstUntoldDay(progress);
        var tomorrow = now.Date.AddDays(1);
        int currentDay = (tomorrow - model.StartTime.Date).Days;
        // Boxes were opened while the date was ahead. Those before them are still to come, and none opens twice.
        if (progressDay > currentDay + 1) progressDay = 1;
        int nearest = GetNearestRewardDay(model, progressDay, currentDay);
        while (progress?.claimedDays.Contains(nearest) == true) progressDay = ++nearest;

        var reward = model.GetRewardForDay(nearest);
        bool isAlternative = reward != null && _inventory.HasCloth(reward.reward.rewardGuid);
        if (isAlternative)
            reward = new(nearest, model.alternativeReward.rewardGuid, model.alternativeReward.amount, reward!.skinId);
        state = new(model, currentDay, nearest, progressDay, reward, tomorrow, now,
            [.. progress?.claimedDays ?? []], [.. progress?.alternativeRewardDays ?? []], isAlternative);

        TryLogMissedRewards(model.id, rewardDayFrom, nearest - 1);
        UpdateRewardDay(model.id, progress, progressDay, nearest);
        Log($"State update: day: {currentDay}, rewardDay: {rewardDayFrom}, nearestDay: {nearest}. "
            + $"progress day: {progressDay}. Has reward: {reward != null}, canClaimReward: {state.canClaimReward}, "
            + $"all collected: {state.isAllRewardsCollected}");
    }

    /// <summary>
    /// The next day with a gift, or at most one day beyond the last gift: days without a gift can't be missed.
    /// </summary>
    static int GetNearestRewardDay(Calendar model, int progressDay, int currentDay) =>
        Math.Max(progressDay, Math.Min(currentDay - model.rewardClaimableTimeDays, model.rewards.Count + 1));

    static int FirstUntoldDay(RewardsCalendarProgress? progress) => Math.Max(progress?.rewardDay ?? 1, 1);

    void TellChange(string? prevId, bool wasAnnounced)
    {
        var model = state!.model;
        if (prevId == model?.id)
        {
            if (!wasAnnounced || state.isAnnouce || string.IsNullOrEmpty(prevId)) return;
            Log("Detected calendar start after announce.");
            RewardsCalendarStart();
            return;
        }

        if (model == null) RewardsCalendarEnd(prevId);
        else if (state.isAnnouce) RewardsCalendarAnnounceStart();
        else RewardsCalendarStart();
        Log($"Detected model change. Was null: {prevId == null}, is null: {model == null}");
    }

    void RewardsCalendarAnnounceStart()
    {
        Log("Calendar Announce start");
        OnAnnounceStart.SafeInvoke();
    }

    void RewardsCalendarStart()
    {
        Log("Calendar start");
        MarkInfographicSeen(false);
        OnRewardsCalendarStart.SafeInvoke();
    }

    void RewardsCalendarEnd(string? prevId)
    {
        Log("Calendar end");
        OnRewardsCalendarEnd.SafeInvoke();
        _viewsService.WaitForRewardsAndClose().Forget();
        if (string.IsNullOrEmpty(prevId)) return;

        var progress = _saves.Load().GetCalendarProgress(prevId);
        int days = _config.GetCalendar(prevId)?.rewards.Count ?? 0;
        TryLogMissedRewards(prevId, FirstUntoldDay(progress), days);
        UpdateRewardDay(prevId, progress, progress?.day ?? 0, days + 1);
    }

    void TryLogMissedRewards(string? id, int from, int to)
    {
        for (int day = from; day <= to; day++) OnRewardMissed?.Invoke(id ?? "", day);
    }

    /// <summary>Notes up to which day missed rewards have been reported, so that no day is reported twice.</summary>
    void UpdateRewardDay(string? id, RewardsCalendarProgress? progress, int day, int rewardDay)
    {
        if (progress?.rewardDay >= rewardDay) return;
        progress ??= new(id ?? "", day, rewardDay, [], []);
        progress.rewardDay = rewardDay;
        Store(progress);
    }

    void Store(RewardsCalendarProgress progress)
    {
        _saves.Load().SetCalendarProgress(progress);
        _saves.Save();
    }

    void SetupDebug()
    {
        DebugPanel.AddDelegate("Reset Rewards Calendar", "Events", () =>
        {
            _saves.Load().Clear();
            _saves.Save();
            UpdateState();
        });
        DebugPanel.LogVersion("RewardsCalendar Version:", _config.version);
    }
}
