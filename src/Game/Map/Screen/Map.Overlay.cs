/*
 * Builds and removes what surrounds the map. CreateUI goes in order: the bottom bar, the map's UI,
 * the ribbons, the currency bar under that UI, the curtain, and then a shop promotion if one is
 * due. DestroyOverlay unhooks and clears the map's own pieces again. The fields are null before
 * and after that, and stay so if the UI can't be created, hence the null and Alive checks. The
 * curtain shares _acceptInput with the rest of the map.
 */
namespace Purlpaws;

// What stands round the map: the bottom bar, the currencies and the curtain. MapRibbons has the events' ribbons.
public sealed partial class Map
{
    const CoinView.Setups Counters = CoinView.Setups.Coins | CoinView.Setups.Gems | CoinView.Setups.FashionPower;

    MapSceneUI? _ui;
    CurtainMenuUI? _curtainMenu;
    MapRibbons? ribbons;

    public CoinView? MapCoinView { get; private set; }

    /// <summary>
    /// Can be called again to put the bar back on the map's canvas, anchor and set of counters.
    /// </summary>
    public void SetupCoinView()
    {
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
        // Only ever switches the spacer on; a false argument leaves it as it is.
        if (selfActive && _ui is { MonthlyCollectionRibbon.Node.Active: false }) _ui.coinSpacer.Active = true;
    }

    public void ShowCurtainMenu()
    {
        // Input comes back even if there is no curtain. HideCurtainMenu has no counterpart to
        // this, so its callers must lock the input themselves.
        _acceptInput = true;
        _curtainMenu.Alive()?.Activate();
    }

    public void HideCurtainMenu() => _curtainMenu.Alive()?.Deactivate();

    public void HandleUiSocialLook() => ribbons?.Refresh();
    public void HandleSurveyRibbon() => ribbons?.HandleSurveyRibbon();

    public void OnSurveyRibbonClick()
    {
        if (_acceptInput) ribbons?.StartSurvey();
    }

    async Task CreateUI()
    {
        Bar.AcceptInput(true);
        await Bar.CreateUiAsync(PanelType.Play);
        if ((_ui = await Helpers.CreateInstanceAsync<MapSceneUI>(Footprint.MapUIPrefab)) is not { } ui) return;
        ui.Show();

        ribbons = new(this, ui);
        ribbons.Watch();
        await CreateCoins(ui);
        TakeCurtain();
        await CheckShopPromotion();
        questController?.RefreshQuestBadgeStatus();
    }

    async Task CreateCoins(MapSceneUI ui)
    {
        // The property has to be set before SetupCoinView, which reads it and does nothing without
        // a live bar.
        MapCoinView = (await CoinView.GetPrefabAsync()).Instantiate(ui.coinsParent);
        MapCoinView.FpGuideOnClick += ShowFPGuideDialog;
        SetupCoinView();
    }

    void TakeCurtain()
    {
        _curtainMenu = CurtainMenuUI.Obtain();
        _curtainMenu.Activate();
        _curtainMenu.Init(ECurtainMenuLocation.Map);
        _curtainMenu.OnOpenMenuButtonClickEvent += OnMenuOpen;
        _curtainMenu.OnCloseMenuAnimationEndEvent += OnMenuClose;
    }

    void DestroyOverlay()
    {
        // The curtain is disabled below rather than destroyed, so a handler left on it could still
        // reach this map after it is gone.
        _curtainMenu?.OnOpenMenuButtonClickEvent -= OnMenuOpen;
        _curtainMenu?.OnCloseMenuAnimationEndEvent -= OnMenuClose;
        _curtainMenu.Alive()?.Disable();
        ribbons?.Unwatch();
        MapCoinView.Alive()?.Destroy();
        _ui.Alive()?.HideAndDestroy();
        (_ui, MapCoinView, _curtainMenu, ribbons) = (null, null, null, null);
    }

    void OnMenuOpen() => _acceptInput = false;
    /// <summary>
    /// Input returns only when the closing animation has ended, so taps during it don't reach the
    /// map.
    /// </summary>
    void OnMenuClose() => _acceptInput = true;

    /// <summary>The guide needs no contest.</summary>
    void ShowFPGuideDialog()
    {
        if (Core.GetOrDefault<IFashionWeekController>() is { } contests) contests.ShowFashionPowerGuide();
        else FpGuideUI.Open(Footprint.FPGuideUi).Forget();
    }
}
