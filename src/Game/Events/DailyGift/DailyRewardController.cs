using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// Gives a gift on the map once a day: one prize on the first day, and one more for each day in a row, up to five.
/// Other popups ask it whether a gift is due, and let that go first.
/// </summary>
public sealed partial class DailyRewardController : SingleCoreController
{
    public const int MaxRewardsAmount = 5;

    const int MinMinutesBetweenShows = 5, NeverLookedAt = -1;
    const string DebugCategory = "Economy", DebugLine = "Daily Rewards", DebugLineCategory = "Session";

    /// <summary>Seconds of peace after a gift that couldn't be shown.</summary>
    const float RetryPause = 60;

    DailyRewardUI? _ui;
    Scene _sceneBeforeShow;
    bool _forceShowOnce;
    int _cheatDay;
    double nextTry;
    DateTime? dueSince;

    /// <summary>True from the moment in which the popup is asked for until it has closed.</summary>
    public bool IsShowing { get; private set; }

    public bool IsLoading { get; private set; }

    /// <summary>The popup is on the screen.</summary>
    public bool WasShown { get; private set; }

    /// <summary>The map is in front, and nothing lies over it.</summary>
    public bool CanShow => UnbiasedTime.Synced && !IsShowing
        && Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: true, CurrentScene.SceneName: SceneName.Map }
        && Core.GetOrDefault<UIBottomPanelManager>() is not { IsButtonPressed: true }
        && Document is { questProgressData.FTUECompleted: true }
        && Core.GetOrDefault<Resolver>() is { IsDailyRewardReady: true }
        && Core.GetOrDefault<UIManager>() is null or
        {
            ShowsShopUi: false, showsCurrencyPopup: false, CanShowPopup: true, IsShowingPopup: false,
            HasQueuedPopup: false,
        }
        && IsMapInFront;

    /// <summary>A gift is due. A new player's count starts at the first look, and their gift comes next day.</summary>
    public bool ShouldShow
    {
        get
        {
            if (!UnbiasedTime.Synced || Core.GetOrDefault<Resolver>() is not { IsDownloadRequiredContent: true }
                || Document?.importantData is not { } saved || Time.Real < nextTry) return false;
            if (saved.dailyRewardDay == NeverLookedAt)
            {
                (saved.dailyRewardDay, saved.dailyRewardLastTime) = (0, Now);
                SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
            }

            // These last: they cost more, and this is asked every frame.
            return IsDue(saved) && !ForceUpdateHelper.ForceUpdate && !ForceUpdateHelper.RecommendedUpdate
                && Core.GetOrDefault<RewardsCalendar.RewardsCalendarLogic>() is not { IsShowingRewardsCalendar: true };
        }
    }

    /// <summary>Cheaper than the other two questions, one of which searches the screen.</summary>
    bool MayBeDue =>
        Document?.importantData is { } saved && (saved.dailyRewardDay == NeverLookedAt || IsDue(saved));

    /// <summary>No other view covers the map. Some don't wait in the queue of popups, such as a survey.</summary>
    static bool IsMapInFront =>
        Core.GetOrDefault<IMapScreen>() is { } map && Core.GetOrDefault<UIManager>()?.IsInFront(map) != false;

    /// <summary>
    /// The moment in which the waiting gift fell due. Whatever keeps it away until after midnight, such as the
    /// calendar, breaks no run.
    /// </summary>
    DateTime DueSince => dueSince ?? Now;

    static DateTime Now => UnbiasedTime.Now;

    static PersistedData? Document => PlayerSave.Find();

    public void ShowUi()
    {
        if (IsShowing || Document?.importantData is not { } saved) return;
        IsShowing = IsLoading = true;
        GameLogger.Info("[DailyReward.ShowUi] now = {0}, last = {1}", Now, saved.dailyRewardLastTime);
        bool isRunBroken = DayOf(saved.dailyRewardLastTime) < DayOf(DueSince).AddDays(-1);
        if (isRunBroken) GameLogger.Info("[DailyReward.ShowUi] more than one day passed, so reset progress");

        // Settled here: a popup that stays open over midnight still saves the day that it shows.
        dayToSave = isRunBroken ? 1 : Math.Max(0, saved.dailyRewardDay) + 1;
        _currentDay = _forceShowOnce && _cheatDay != 0 ? _cheatDay : dayToSave;
        (_forceShowOnce, _cheatDay) = (false, 0);
        Open().Forget();
    }

    public void HideUi()
    {
        if (_ui is not { } ui) return;
        _ui = null;
        DebugPanel.RemoveLog(DebugLine, DebugLineCategory);
        ui.HideAndDestroy();
        SceneHelper.LogEnableScene(_sceneBeforeShow);
    }

    protected override void OnRegister() => this.WaitFor(static () => UnbiasedTime.Synced, AddDebug);

    protected override void OnFrame()
    {
        if (!UnbiasedTime.Synced) return;
        bool mayBeDue = MayBeDue;
        // If the clock was ahead and is set back, the moment moves back with it.
        dueSince = !mayBeDue ? null : DueSince < Now ? DueSince : Now;
        if (!mayBeDue || !CanShow || !ShouldShow) return;
        GameLogger.Info("[DailyReward.TryToShowUi] _ui exists => {0}", _ui.IsAlive());
        ShowUi();
    }

    async Task Open()
    {
        try
        {
            DrawPrizes();
            var pet = await DailyRewardUI.PreloadCat(DestroyToken);
            if (_rewards.Length > 0 && Helpers.CreateInstance<DailyRewardUI>(DailyRewardUI.Address) is { } ui)
                Present(ui, pet);
        }
        finally
        {
            IsLoading = false;
            // A gift that can't be shown must neither be tried every frame nor keep other popups waiting.
            if (!WasShown) (IsShowing, nextTry) = (false, Time.Real + RetryPause);
        }
    }

    void Present(DailyRewardUI ui, Template? pet)
    {
        (_ui, WasShown) = (ui, true);
        ui.SetupCat(pet);
        ui.SetDay(_currentDay, _rewards.Length);
        ui.onBackClicked += OnUiBackClicked;
        ui.onCollectClicked += OnUiCollectClicked;
        ui.onCollectAllClicked += OnUiCollectAllClicked;
        ui.onPrizeOpened += OnUiPrizeOpened;
        // However it goes: by itself, or with its scene.
        ui.DestroyToken.Register(() => (IsShowing, WasShown, _ui) = (false, false, null));
        Core.Get<UIManager>()?.ShowPopup(ui);
        _sceneBeforeShow = SceneHelper.CurrentScene;
        SceneHelper.LogEnableScene(Scene.DailyReward);
    }

    /// <summary>The day that a moment belongs to. One gift comes in each.</summary>
    static DateTime DayOf(DateTime moment) => moment.Date;

    bool IsDue(ImportantData saved)
    {
        var last = saved.dailyRewardLastTime;
        return _forceShowOnce || (DayOf(Now) > DayOf(last) && (Now - last).TotalMinutes >= MinMinutesBetweenShows);
    }

    void AddDebug()
    {
        const float delay = 10;
        DebugPanel.AddDelegate("Force Daily Reward", DebugCategory, () => Force(0));
        DebugPanel.AddDelegate("Force Daily Reward (Delayed)", DebugCategory,
            () => Tweens.After(delay, () => Force(0), Clock.Unscaled));
        foreach (int day in Enumerable.Range(1, MaxRewardsAmount))
            DebugPanel.AddDelegate($"Force Daily Reward D{day}", DebugCategory, () => Force(day));

        void Force(int day) => (_forceShowOnce, _cheatDay) = (true, day);
    }
}
