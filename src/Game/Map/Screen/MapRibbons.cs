/*
 * Keeps the map's event ribbons in step with the services behind them and routes their clicks.
 * Watch subscribes to the services and ribbons, then draws the current state once; after that each
 * service event calls a handler that reads the service afresh and sets its ribbon. Since the
 * handlers take nothing from the event, Refresh can run them at any time. A service that is absent
 * stays null: its ribbon is left as it stands, except the survey's, which is hidden. Unwatch must
 * follow Watch when the view goes, or the services would keep calling into it.
 */
using Purlpaws.DLC;
using Purlpaws.MonthlyCollection;
using Purlpaws.RewardsCalendar;
using Purlpaws.Survey;

namespace Purlpaws;

/// <summary>The events' ribbons over the map: which of them are seen, and what a click on one opens.</summary>
sealed class MapRibbons(Map map, MapSceneUI ui)
{
    readonly IFashionWeekController? _fw = Core.GetOrDefault<IFashionWeekController>();
    readonly GoldenFishesController? _gf = Core.GetOrDefault<GoldenFishesController>();
    readonly ISurveyService? _surveyService = Core.GetOrDefault<ISurveyService>();
    readonly RewardsCalendarLogic? _rewardsCalendar = Core.GetOrDefault<RewardsCalendarLogic>();
    /// <summary>
    /// Null until the installer is initialised, which may come after Watch; until then the monthly
    /// handlers do nothing.
    /// </summary>
    MonthlyCollectionLogic? _mc;

    static Resolver Downloads => Core.Get<Resolver>()!;

    public void Watch()
    {
        _fw?.ActiveFashionWeekUpdated += HandleFashionWeekRibbon;
        _gf?.ActiveGoldenFishUpdated += HandleGoldenFishesRibbon;
        _surveyService?.OnPendingSurveysUpdated += HandleSurveyRibbon;
        ui.SurveyRibbon.OnRibbonClick += map.OnSurveyRibbonClick;
        _rewardsCalendar?.OnAnnounceStart += HandleRewardsCalendarRibbon;
        _rewardsCalendar?.OnRewardsCalendarStart += HandleRewardsCalendarRibbon;
        _rewardsCalendar?.OnRewardsCalendarEnd += HandleRewardsCalendarRibbon;
        ui.RewardsCalendarRibbon.OnRibbonClick += OnRewardsCalendarClick;
        ui.MonthlyCollectionRibbon.OnRibbonClick += OnMonthlyCollectionClick;
        // The wait can outlast the view, so the callback checks that the view is alive before it
        // ties anything to it.
        map.WaitForSubsystem<MonthlyCollectionLogicInstaller>(static installer => installer.IsInitialized, installer =>
        {
            if ((_mc = installer.CollectionLogic) is { } collection && ui.IsAlive())
                ui.Follow(() => (collection.CanShowRibbon, collection.OpenUntil), _ => HandleMonthlyCollectionRibbon());
        });
        // While content is still downloading, the ribbons are drawn now and once more when
        // everything has arrived.
        if (!Downloads.AllContentReady) Downloads.EventBus.onResolverStatusUpdate += OnResolverStatusUpdate;
        ui.FashionWeekRibbon.OnRibbonClick += OnFashionWeekButtonClick;
        ui.GoldenFishesRibbon.OnRibbonClick += OnGoldenFishesButtonClick;
        // Comes last because the subscriptions report changes from here on, not the state that
        // already holds.
        Refresh();
    }

    /// <summary>The clicks need no end: they go with the view.</summary>
    public void Unwatch()
    {
        _fw?.ActiveFashionWeekUpdated -= HandleFashionWeekRibbon;
        _gf?.ActiveGoldenFishUpdated -= HandleGoldenFishesRibbon;
        _surveyService?.OnPendingSurveysUpdated -= HandleSurveyRibbon;
        _rewardsCalendar?.OnAnnounceStart -= HandleRewardsCalendarRibbon;
        _rewardsCalendar?.OnRewardsCalendarStart -= HandleRewardsCalendarRibbon;
        _rewardsCalendar?.OnRewardsCalendarEnd -= HandleRewardsCalendarRibbon;
        // Harmless if the handler was not added or has already removed itself: taking an absent
        // handler off an event does nothing.
        Downloads.EventBus.onResolverStatusUpdate -= OnResolverStatusUpdate;
    }

    public void Refresh()
    {
        HandleMonthlyCollectionRibbon();
        HandleFashionWeekRibbon();
        HandleGoldenFishesRibbon();
        HandleSurveyRibbon();
        HandleRewardsCalendarRibbon();
    }

    public void HandleSurveyRibbon()
    {
        if (!ui.IsAlive()) return;
        // Without a survey service the ribbon is hidden, and the prize box falls back to visible.
        ui.SurveyRibbon.SetRibbonVisible(_surveyService?.HasPendingSurveys ?? false, null);
        ui.SurveyRibbon.SetTitle(_surveyService?.SurveyTitle);
        ui.SurveyRibbon.SetPrizeBoxVisible(_surveyService?.DisplayPrizeBox ?? true);
    }

    public void StartSurvey() => _surveyService?.StartPendingSurvey();

    void OnResolverStatusUpdate(Resolver.Status status)
    {
        // Other statuses are passed over. On completion the handler removes itself first, so the
        // refresh happens once.
        if (status != Resolver.Status.CompleteAll) return;
        Downloads.EventBus.onResolverStatusUpdate -= OnResolverStatusUpdate;
        Refresh();
    }

    void HandleMonthlyCollectionRibbon()
    {
        if (_mc is not { } logic) return;
        ui.MonthlyCollectionRibbon.SetRibbonVisible(
            logic.CanShowRibbon, logic.OpenUntil, BaseTimer.TimerTimeType.ServerTime);
        // The spacer is on exactly when the ribbon is off. It reads the ribbon's node, so it has
        // to come after SetRibbonVisible.
        ui.coinSpacer.Active = !ui.MonthlyCollectionRibbon.Node.Active;
    }

    void OnMonthlyCollectionClick()
    {
        // A click is dropped while the map's input is held, a bar button is pressed or the rewards
        // calendar is open.
        if (map is { acceptInput: true, IsOpeningSomething: false }) _mc?.ShowControllerWindow().Forget();
    }

    void HandleFashionWeekRibbon()
    {
        if (_fw != null) ui.FashionWeekRibbon.ShowContest(_fw);
    }

    void HandleGoldenFishesRibbon()
    {
        if (_gf != null) ui.GoldenFishesRibbon.ShowFishes(_gf);
    }

    void HandleRewardsCalendarRibbon()
    {
        if (_rewardsCalendar != null) ui.RewardsCalendarRibbon.Show(_rewardsCalendar);
    }

    void OnRewardsCalendarClick()
    {
        if (map.acceptInput) _rewardsCalendar?.ShowRewardsCalendar(updateState: true, withInfographic: false).Forget();
    }

    void OnFashionWeekButtonClick()
    {
        // LeaveFor also destroys the bottom bar, so this must not run for a click that the map
        // would refuse.
        if (map is { acceptInput: true, IsOpeningSomething: false }) Map.LeaveFor(SceneName.FashionHut, null);
    }

    void OnGoldenFishesButtonClick()
    {
        if (map.acceptInput) _gf?.ShowGoldenFishesLeaderboard();
    }
}
