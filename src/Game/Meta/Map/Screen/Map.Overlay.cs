/*
 * Builds the frame round the map, keeps it up to date and takes it down. CreateUI makes the view
 * first, since the ribbons and the coin bar hang on it, then subscribes to the event services,
 * adds the coins and takes the curtain menu. A service's event leads to a handler that reads the
 * present state and refreshes its ribbon, so handlers can run at any time and in any order.
 * DestroyOverlay removes the subscriptions, because the services come from Core and don't go with
 * the view. Opening the curtain stops input on the map, and closing it gives input back.
 */
using Purlpaws.DLC;
using Purlpaws.MonthlyCollection;
using Purlpaws.RewardsCalendar;
using Purlpaws.Survey;

namespace Purlpaws;

// What stands round the map: the bottom bar, the currencies, the curtain and the events' ribbons.
public sealed partial class Map
{
    const CoinView.Setups Counters = CoinView.Setups.Coins | CoinView.Setups.Gems | CoinView.Setups.FashionPower;

    CurtainMenuUI? _curtainMenu;
    IFashionWeekController? _fw;
    GoldenFishesController? _gf;
    ISurveyService? _surveyService;
    RewardsCalendarLogic? _rewardsCalendar;
    MonthlyCollectionLogic? _mc;

    public CoinView? MapCoinView { get; private set; }

    public void SetupCoinView()
    {
        // Does nothing before the bar is made or after it is gone. Without an overlay canvas, the
        // anchor and the counters are still set.
        if (MapCoinView.Alive() is not { } bar) return;
        if (_ui?.canvas is { } overlay) bar.SetProperties(new CoinViewProperties(overlay, enabled: true));
        bar.SetAnchor(CoinView.Anchor.Map);
        bar.ApplySetupFlags(Counters);
    }

    public void ShowCoinView() => SetCoinViewActivity(true);
    public void HideCoinView() => SetCoinViewActivity(false);
    public void SetCoinViewActivity(bool active) => MapCoinView.Alive()?.Node.Active = active;

    /// <summary>The spacer keeps the room of the collection's ribbon while that is hidden.</summary>
    public void TryEnableCoinSpacer(bool selfActive)
    {
        // This only switches the spacer on; HandleMonthlyCollectionRibbon is what switches it off
        // again.
        if (selfActive && _ui is { MonthlyCollectionRibbon.Node.Active: false }) _ui.coinSpacer.Active = true;
    }

    public void ShowCurtainMenu()
    {
        // Input comes back even if there is no menu to activate.
        _acceptInput = true;
        _curtainMenu.Alive()?.Activate();
    }

    public void HideCurtainMenu() => _curtainMenu.Alive()?.Deactivate();

    /// <summary>Refreshes all ribbons.</summary>
    public void HandleUiSocialLook()
    {
        HandleMonthlyCollectionRibbon();
        HandleFashionWeekRibbon();
        HandleGoldenFishesRibbon();
        HandleSurveyRibbon();
        HandleRewardsCalendarRibbon();
    }

    public void HandleSurveyRibbon()
    {
        if (_ui.Alive()?.SurveyRibbon is not { } ribbon) return;
        // Without a survey service nothing counts as pending, and the ribbon is hidden.
        ribbon.SetRibbonVisible(_surveyService?.HasPendingSurveys ?? false, null);
        ribbon.SetTitle(_surveyService?.SurveyTitle);
        ribbon.SetPrizeBoxVisible(_surveyService?.DisplayPrizeBox ?? true);
    }

    public void OnSurveyRibbonClick()
    {
        if (_acceptInput) _surveyService?.StartPendingSurvey();
    }

    async Task CreateUI()
    {
        Bar.AcceptInput(true);
        await Bar.CreateUiAsync(PanelType.Play);
        // If the view can't be made, nothing below runs: no subscriptions, no coins, no curtain.
        // DestroyOverlay allows for that with its null checks.
        if ((_ui = await Helpers.CreateInstanceAsync<MapSceneUI>(Footprint.MapUIPrefab)) is not { } ui) return;
        ui.Show();

        WatchEvents(ui);
        await CreateCoins(ui);
        TakeCurtain();
        await CheckShopPromotion();
        questController?.RefreshQuestBadgeStatus();
    }

    /// <summary>
    /// The services are kept in fields so that DestroyOverlay can unsubscribe from the same
    /// objects. A service event added here needs its counterpart there; the ribbons' clicks don't.
    /// </summary>
    void WatchEvents(MapSceneUI ui)
    {
        (_fw, _gf) = (Core.GetOrDefault<IFashionWeekController>(), Core.GetOrDefault<GoldenFishesController>());
        _fw?.ActiveFashionWeekUpdated += HandleFashionWeekRibbon;
        _gf?.ActiveGoldenFishUpdated += HandleGoldenFishesRibbon;
        _surveyService = Core.GetOrDefault<ISurveyService>();
        _surveyService?.OnPendingSurveysUpdated += HandleSurveyRibbon;
        ui.SurveyRibbon.OnRibbonClick += OnSurveyRibbonClick;
        _rewardsCalendar = Core.GetOrDefault<RewardsCalendarLogic>();
        _rewardsCalendar?.OnAnnounceStart += HandleRewardsCalendarRibbon;
        _rewardsCalendar?.OnRewardsCalendarStart += HandleRewardsCalendarRibbon;
        _rewardsCalendar?.OnRewardsCalendarEnd += HandleRewardsCalendarRibbon;
        ui.RewardsCalendarRibbon.OnRibbonClick += OnRewardsCalendarClick;
        ui.MonthlyCollectionRibbon.OnRibbonClick += OnMonthlyCollectionClick;
        this.WaitForSubsystem<MonthlyCollectionLogicInstaller>(static installer => installer.IsInitialized, installer =>
        {
            // The installer may be ready only after the view is gone, hence the check. Until this
            // has run, _mc is null and the handler leaves the collection's ribbon alone.
            if ((_mc = installer.CollectionLogic) is { } collection && ui.IsAlive())
                ui.Follow(() => (collection.CanShowRibbon, collection.OpenUntil), _ => HandleMonthlyCollectionRibbon());
        });
        // Only needed while content is still missing; the handler takes itself off once everything
        // is complete.
        if (!Downloads.AllContentReady) Downloads.EventBus.onResolverStatusUpdate += OnResolverStatusUpdate;
        ui.FashionWeekRibbon.OnRibbonClick += OnFashionWeekButtonClick;
        ui.GoldenFishesRibbon.OnRibbonClick += OnGoldenFishesButtonClick;
        // Events tell only of later changes, so the present state has to be drawn once here.
        HandleUiSocialLook();
    }

    async Task CreateCoins(MapSceneUI ui)
    {
        MapCoinView = (await CoinView.GetPrefabAsync()).Instantiate(ui.coinsParent);
        MapCoinView.FpGuideOnClick += ShowFPGuideDialog;
        // SetupCoinView works on MapCoinView, so the bar must be stored before this call.
        SetupCoinView();
    }

    void TakeCurtain()
    {
        // The menu is obtained here and only disabled at the end, not destroyed like the coin bar,
        // so both handlers must be removed from it by hand.
        _curtainMenu = CurtainMenuUI.Obtain();
        _curtainMenu.Activate();
        _curtainMenu.Init(ECurtainMenuLocation.Map);
        _curtainMenu.OnOpenMenuButtonClickEvent += OnMenuOpen;
        _curtainMenu.OnCloseMenuAnimationEndEvent += OnMenuClose;
    }

    void DestroyOverlay()
    {
        _curtainMenu?.OnOpenMenuButtonClickEvent -= OnMenuOpen;
        _curtainMenu?.OnCloseMenuAnimationEndEvent -= OnMenuClose;
        _curtainMenu.Alive()?.Disable();
        _fw?.ActiveFashionWeekUpdated -= HandleFashionWeekRibbon;
        _gf?.ActiveGoldenFishUpdated -= HandleGoldenFishesRibbon;
        _surveyService?.OnPendingSurveysUpdated -= HandleSurveyRibbon;
        _rewardsCalendar?.OnAnnounceStart -= HandleRewardsCalendarRibbon;
        _rewardsCalendar?.OnRewardsCalendarStart -= HandleRewardsCalendarRibbon;
        _rewardsCalendar?.OnRewardsCalendarEnd -= HandleRewardsCalendarRibbon;
        // Removing a handler that isn't subscribed does nothing, so this holds whether the
        // download was watched, has finished or was complete from the start.
        Downloads.EventBus.onResolverStatusUpdate -= OnResolverStatusUpdate;
        // The ribbons' events go with the view.
        MapCoinView.Alive()?.Destroy();
        _ui.Alive()?.HideAndDestroy();
        (_ui, MapCoinView, _curtainMenu, _fw, _gf, _mc) = (null, null, null, null, null, null);
    }

    void OnMenuOpen() => _acceptInput = false;
    void OnMenuClose() => _acceptInput = true;

    /// <summary>The guide needs no contest.</summary>
    void ShowFPGuideDialog()
    {
        if (_fw != null) _fw.ShowFashionPowerGuide();
        else FpGuideUI.Open(Footprint.FPGuideUi).Forget();
    }

    void OnResolverStatusUpdate(Resolver.Status status)
    {
        // Earlier statuses are passed over. At the last one the ribbons are refreshed once more,
        // as their content may have arrived since they were first drawn.
        if (status != Resolver.Status.CompleteAll) return;
        Downloads.EventBus.onResolverStatusUpdate -= OnResolverStatusUpdate;
        HandleUiSocialLook();
    }

    void HandleMonthlyCollectionRibbon()
    {
        if (_ui is not { } ui || _mc is not { } logic) return;
        ui.MonthlyCollectionRibbon.SetRibbonVisible(
            logic.CanShowRibbon, logic.OpenUntil, BaseTimer.TimerTimeType.ServerTime);
        // Reads what SetRibbonVisible has just set, so it must come after it: with the ribbon
        // shown the spacer is off, and the other way round.
        ui.coinSpacer.Active = !ui.MonthlyCollectionRibbon.Node.Active;
    }

    void OnMonthlyCollectionClick()
    {
        if (acceptInput && !IsOpeningSomething) _mc?.ShowControllerWindow().Forget();
    }

    void HandleFashionWeekRibbon()
    {
        if (_fw != null) _ui?.FashionWeekRibbon.ShowContest(_fw);
    }

    void HandleGoldenFishesRibbon()
    {
        if (_gf != null) _ui?.GoldenFishesRibbon.ShowFishes(_gf);
    }

    void HandleRewardsCalendarRibbon()
    {
        if (_rewardsCalendar != null) _ui?.RewardsCalendarRibbon.Show(_rewardsCalendar);
    }

    void OnRewardsCalendarClick()
    {
        if (acceptInput) _rewardsCalendar?.ShowRewardsCalendar(updateState: true, withInfographic: false).Forget();
    }

    void OnFashionWeekButtonClick()
    {
        // A tap is dropped while the map takes no input or is already opening something, so a
        // second tap can't start another departure meanwhile.
        if (acceptInput && !IsOpeningSomething) LeaveFor(Purlpaws.SceneName.FashionHut, null);
    }

    void OnGoldenFishesButtonClick()
    {
        if (acceptInput) _gf?.ShowGoldenFishesLeaderboard();
    }
}
