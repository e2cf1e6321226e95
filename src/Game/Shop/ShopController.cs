/*
 * Runs one visit to the shop. OnBeforeEnter locks the input, creates the screen and the currency
 * bar, lets CreateContent add the cells over several frames, and unlocks at the end. From then on
 * a tap reaches BuyOnClick, which passes an open package to OpenPopupFor. OnBeforeExit ends the
 * visit through BackOnClick, which cancels loads and drops the popups and the screen. Late
 * callbacks check createdUI, which is true from the creation of the screen until the start of
 * BackOnClick, to learn whether the visit still lasts.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>
/// The shop behind its tab. It fills the <see cref="ShopUI"/> anew on each visit, opens the popup that fits a tapped
/// cell, and holds the one lock that keeps taps, the back key and popups from getting in each other's way.
/// </summary>
public sealed partial class ShopController : PseudoScene, IBackable
{
    public const string GO_EVENT_NAME = "go to shop";

    /// <summary>How many clothes and pets get cells in a frame, so that the loading screen runs smoothly.</summary>
    const int CellsPerFrame = 3;

    const CoinView.Setups ShopCounters = CoinView.Setups.Coins | CoinView.Setups.Gems | CoinView.Setups.FashionPower;

    ShopUI? _ui;
    CoinView? _coinView;
    UIBottomPanelManager? _btmController;

    public event Action? onClose, onClothPopupShow, onClothPurchaseComplete;

    /// <summary>Raised when a tap on a cell has been accepted.</summary>
    public event Action? buyOnClick;

    /// <summary>
    /// Written out in full, since the bare name SceneName means this property inside the class.
    /// </summary>
    public override string SceneName => Purlpaws.SceneName.Shop;
    public override EngineScene Level => EngineScene.Menu;

    /// <summary>Input is accepted; not while a popup opens, closes or buys.</summary>
    public bool _acceptInput { get; private set; }

    public bool createdUI { get; private set; }

    /// <summary>All cells exist, so that a lesson can point at one.</summary>
    public bool canCheckCell { get; set; }

    public bool CanBack => _acceptInput && Node.ActiveInHierarchy && _btmController?.IsButtonPressed != true;
    public bool CanBackMore => false;

    public bool showsAnyPopup => Core.Get<UIManager>()?.showsCurrencyPopup == true || OpenPopup != null
        || Core.GetOrDefault<ICompletedTasks>() is { ShowsAchievement: true };

    internal static PersistedData? Saved => PlayerSave.Find();

    /// <summary>
    /// Gives the first of the four that is alive, or null. Locked destroys it when a set-up fails.
    /// </summary>
    BaseUI? OpenPopup =>
        Array.Find<BaseUI?>([_clothItemUI, _boostersPopupUI, _specialPackPopupUI, _catPopupUI], Life.IsAlive);

    public void Back() => _btmController?.GoToPrevScene();

    /// <summary>Answers a tap on any cell.</summary>
    public void BuyOnClick(Package package, Node? icon = null, PriceType priceType = PriceType.None)
    {
        if (!_acceptInput)
        {
            EngineLog.Info("[Shop] BuyOnClick: Input locked");
            return;
        }

        if (!IsOpen(package))
        {
            AudioAssistant.Shot(Motions.LockedSound);
            return;
        }

        AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_Shop, clearDeficit: true);
        buyOnClick.SafeInvoke();
        // Not awaited, yet for a package kind that has a popup, Locked takes the lock before its
        // first await, so a second tap right after this one is already refused.
        OpenPopupFor(package).Forget();
    }

    public void NewItemBecameVisible(Package package)
    {
        if (package.GetFirstEntry() is not { } first || Saved?.characterData.itemsAlreadySeen is not { } seen) return;
        // A package that is not open yet is not marked as seen, so that this can still happen once
        // it opens. The badge is refreshed all the same.
        if (IsOpen(package))
        {
            if (seen.Contains(first.itemGUID)) return;
            seen.Add(first.itemGUID);
            SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
        }
        _btmController?.UpdateShopBadge();
    }

    public void OnShowAllItemsClick() => _ui.Alive()?.OnShowAllItems();

    public void OpenFpGuide()
    {
        if (_acceptInput) Core.GetOrDefault<IFashionWeekController>()?.ShowFashionPowerGuide();
    }

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        _acceptInput = false;
        Core.Get<CameraManager>()?.CommonSetUp();
        _btmController = Core.Get<UIBottomPanelManager>();
        _btmController?.AcceptInput(true);
        _btmController?.CreateUi(PanelType.Shop);

        _ui = _ui.Alive() ?? Helpers.CreateInstance<ShopUI>(Footprint.Shop);
        if (_ui is not { } ui) yield break;

        (ui.controller, createdUI) = (this, true);
        ui.Show();
        yield return null;

        CreateCoinView();
        yield return CreateContent(ui);

        // Comes last, since a tap before this would open a popup over a half-filled list.
        _acceptInput = canCheckCell = true;
        Core.Get<UIManager>()?.RegisterBackable(this);
        Core.Get<MapEventBus>()?.StartSpecialEvent(GO_EVENT_NAME);
        if (Saved?.commonData is not { shopImportantBadgeActive: true } common) yield break;

        common.shopImportantBadgeActive = false;
        _btmController?.UpdateShopBadge();
    }

    protected override IEnumerator OnBeforeExit()
    {
        // The body of an iterator runs when it is first advanced, so the shop closes then and not
        // at the call itself.
        BackOnClick();
        yield break;
    }

    /// <summary>
    /// Without the ItemDB nothing is open, not even a special pack, as that test comes before the
    /// switch. In the last case, an offer opens a package that would not be available otherwise.
    /// </summary>
    static bool IsOpen(Package package) => Core.Get<ItemDB>() is { } items && package.itemType switch
    {
        ItemTag.Special => true,
        ItemTag.BoosterPack => package.IsPackageAvailableBasedOnAllItems(items),
        _ => package.IsPackageAvailable(items) || package.IsOnOffer(),
    };

    void CreateCoinView()
    {
        // Does nothing while the bar lives, so it can be called whenever a popup closes, to
        // replace a bar that went down with it.
        if (!_ui.IsAlive() || _coinView.IsAlive()) return;

        _ui.coin = _coinView = CoinView.Prefab.Instantiate(_ui.coinAnchor);
        _coinView.FpGuideOnClick += OpenFpGuide;
        _coinView.SetAnchor(CoinView.Anchor.ShopController);
        _coinView.ApplySetupFlags(ShopCounters);
    }

    IEnumerator CreateContent(ShopUI ui)
    {
        // If one of these is missing, the list stays empty, but OnBeforeEnter goes on and unlocks
        // the input.
        if (Core.Get<StoreDB>()?.AllPackages is not { } store || Core.Get<ItemDB>() is not { } items
            || Core.Get<Inventory>() is not { } inventory || Saved is not { } saved) yield break;

        int level = saved.importantData.currentLevel;
        var goods = ShopCatalogue.Gather(store, items, inventory, level);
        yield return null;

        // At midnight, new deals take the place of today's.
        ui.Follow(
            static () => CommonDataExtensions.Today?.expiresAt ?? CommonDataExtensions.GetOrDrawDeals()?.ExpiresAt,
            _ => ui.CreateDailyDealCategory(CommonDataExtensions.GetOrDrawDeals(), BuyOnClick));
        if (goods.Featured.Count + goods.NewlyUnlocked.Count + goods.Items.Count > 0)
            ui.CreateCategotyTitle(ItemTag.ShopItem);
        ui.CreateItems(goods.Featured, BuyOnClick, level, NewItemBecameVisible);
        ui.CreateDiscountedItems(goods.NewlyUnlocked, BuyOnClick, level, NewItemBecameVisible);
        // Seven items, for example, come as 3, 3 and 1, with a frame given up before each batch.
        foreach (var some in goods.Items.Chunk(CellsPerFrame))
        {
            yield return null;
            ui.CreateItems(some, BuyOnClick, level, NewItemBecameVisible);
        }
        if (goods.Items.Count > 0) ui.CreateAllItemsSeparator(OnShowAllItemsClick);
        yield return null;

        if (goods.BoosterPacks.Count > 0) ui.CreateCategotyTitle(ItemTag.BoosterPack);
        ui.CreateBoosterPacks(goods.BoosterPacks, BuyOnClick, level);
        if (goods.Specials.Count > 0) ui.CreateCategotyTitle(ItemTag.Special);
        ui.CreateSpecialPacks(goods.Specials, BuyOnClick);
    }

    /// <summary>Closes the shop and all that it has opened.</summary>
    void BackOnClick()
    {
        // Cleared first: Unlock and the hide callbacks of popups read createdUI, and would
        // otherwise unlock a shop that is closing.
        createdUI = canCheckCell = _acceptInput = false;
        ItemViewLoader.StopLoading();
        CancelLoads();
        Core.Get<UIManager>()?.UnRegisterBackable(this);

        // A new popup field belongs in this list and in the assignments below, or its popup could
        // outlive the visit.
        BaseUI?[] popups =
        [
            _clothItemUI, _boostersPopupUI, _specialPackPopupUI, _catPopupUI, _catChangeNameShopUI, _promotionUI,
            _purchaiseFailPopupUI,
        ];
        foreach (var popup in popups) popup.Alive()?.HideAndDestroy();
        (_clothItemUI, _boostersPopupUI, _specialPackPopupUI, _catPopupUI) = (null, null, null, null);
        (_catChangeNameShopUI, _promotionUI, _purchaiseFailPopupUI) = (null, null, null);

        // Raises onClose when the screen has been hidden, for the subscribers it has at this
        // moment.
        _ui.Alive()?.HideAndDestroy(onClose.SafeInvoke);
        (_ui, _coinView) = (null, null);
    }
}
