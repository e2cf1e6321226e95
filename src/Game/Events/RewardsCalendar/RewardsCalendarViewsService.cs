using Purlpaws.RewardsCalendar.Models;
using Purlpaws.RewardsCalendar.Views;
using static Purlpaws.RewardsCalendar.RewardsCalendarLogic;

namespace Purlpaws.RewardsCalendar;

/// <summary>Opens and closes the three screens that a calendar names: at most one of each kind.</summary>
public sealed class RewardsCalendarViewsService(UIManager? _uiManager) : IDisposable
{
    readonly CancellationTokenSource _cts = new();
    readonly Slot<RewardsCalendarView> window = new();
    readonly Slot<RewardsCalendarViewInfo> info = new();
    readonly Slot<RewardsCalendarRewardPopup> reward = new();

    bool _isClosingCalendar, isBoxOnItsWay;

    public bool IsShowingRewardsCalendar => window.IsShowing || info.IsShowing || reward.IsShowing;
    public bool IsShowingRewardPopup => reward.IsShowing;

    /// <summary>
    /// Opens the calendar's window when the curtain has gone and other popups have closed, and ends when it has closed,
    /// too.
    /// </summary>
    public async Task ShowRewardsCalendar(
        RewardsCalendarState state, Action onCollectClick, Action onInfoClick, Action onPlayClick, bool withInfographic)
    {
        if (window.IsShowing) return;
        window.IsShowing = true;
        await WaitForCurtain();
        if (!await WaitForPopups())
        {
            window.Empty();
            return;
        }

        Log("loading calendar view");
        if (await window.Load(state.model?.mainPopupRef, _cts, "Error loading CalendarView") is not { } view) return;
        Log("Activating calendarView");
        view.Setup(state, onCollectClick, onInfoClick, onPlayClick, withInfographic);
        view.OnTimeExpired += () => WaitForRewardsAndClose().Forget();
        view.Activate();
        await WaitForRewardsCalendar();
    }

    public Task WaitForRewardsCalendar() => While(() => window.IsShowing);
    public Task WaitForCalendarRewards() => While(() => isBoxOnItsWay || reward.IsShowing);

    /// <summary>
    /// Opens the explanation over the calendar's window, which may still be loading, and ends when it has closed.
    /// </summary>
    public async Task ShowTutorialPopup(Models.RewardsCalendar model, Action onProceedClick)
    {
        if (info.IsShowing) return;
        info.IsShowing = true;
        await While(() => window is { IsShowing: true, View: null });
        if (!window.IsShowing)
        {
            info.Empty();
            return;
        }

        RewardsCalendarAudio.InfoOpen();
        if (await info.Load(model.infoPopupRef, _cts, "Error loading Calendar Info popup") is not { } popup) return;
        popup.Setup(model, onProceedClick);
        popup.Activate();
        await While(() => info.IsShowing);
        RewardsCalendarAudio.InfoClose();
    }

    public async Task MoveRewardBoxToCenterAndOpen(RewardsCalendarState state)
    {
        isBoxOnItsWay = true;
        try
        {
            if (window.View is { } view) await view.PlayRewardClickAnimation();
        }
        finally
        {
            isBoxOnItsWay = false;
        }
        await ShowRewardPopup(state);
    }

    /// <summary>Opens the popup with a day's reward, without waiting for it to close.</summary>
    public async Task<RewardsCalendarRewardPopup?> ShowRewardPopup(RewardsCalendarState state)
    {
        if (reward.IsShowing) return null;
        string? key = state.model?.rewardPopupRef;
        var popup = await reward.Load(key, _cts, $"[RewardsCalendar] Error loading reward popup {key}");
        popup?.Setup(state);
        popup?.Show();
        return popup;
    }

    /// <summary>The window never changes under a gift that is open or on its way.</summary>
    public async Task UpdateState(RewardsCalendarState? state)
    {
        if (state == null || window.View == null) return;
        await WaitForCalendarRewards();
        window.View?.UpdateState(state);
    }

    public async Task WaitForRewardsAndClose()
    {
        if (_isClosingCalendar) return;
        _isClosingCalendar = true;
        await WaitForCalendarRewards();
        _isClosingCalendar = false;
        CloseCalendar();
    }

    public void CloseCalendar() => window.View?.HideAndDestroy();

    public void OnAutoInfographicClose() => window.View?.OnAutoInfographicClose();

    public void Dispose()
    {
        _cts.Cancel();
        window.Empty();
        info.Empty();
        reward.Empty();
    }

    /// <summary>Behind the curtain, nobody would see the confetti.</summary>
    Task WaitForCurtain() => While(static () => Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: false });

    /// <summary>
    /// Waits until other popups have closed. False if one has led the player away from the map, such as into a level.
    /// </summary>
    async Task<bool> WaitForPopups()
    {
        if (_uiManager is not { IsShowingPopup: true }) return true;
        var scenes = Core.Get<SceneManager>()!;
        await While(() => !scenes.IsSceneFullyLoaded || (IsOnMap() && _uiManager.IsShowingPopup));
        return IsOnMap();

        bool IsOnMap() => scenes.CurrentScene?.SceneName == SceneName.Map;
    }

    Task While(Func<bool> holds) => Tasks.Until(() => _cts.IsCancellationRequested || !holds());

    /// <summary>One screen, from the wish to show it until it hides or goes with its scene.</summary>
    sealed class Slot<T> where T : BaseUI
    {
        AssetHandle<Template>? handle;

        public T? View { get; private set; }
        public bool IsShowing { get; set; }

        public async Task<T?> Load(string? key, CancellationTokenSource cts, string failure)
        {
            IsShowing = true;
            (handle, View) = await AddressableHelper.LoadComponent<T>(key, cts);
            if (View is not { } view)
            {
                if (!cts.IsCancellationRequested) GameLogger.Error("{0}", failure);
                Empty();
                return null;
            }
            view.OnAfterHide += Leave;
            view.DestroyToken.Register(Leave);
            return view;

            void Leave()
            {
                if (View == view) Empty();
            }
        }

        public void Empty()
        {
            if (handle is { IsValid: true }) handle.Release();
            (handle, View, IsShowing) = (null, null, false);
        }
    }
}
