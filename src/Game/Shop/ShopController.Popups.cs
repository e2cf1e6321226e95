namespace Purlpaws;

// What all popups share: how one is opened and closed, how it borrows the currency bar, and what follows a purchase.
public sealed partial class ShopController
{
    PurchaseFailPopupUI? _purchaiseFailPopupUI;

    /// <summary>Cancels the loads of the popup that is being opened.</summary>
    CancellationTokenSource? _cts;

    /// <summary>The way out of the popups that sell: locks the input, hides the popup, and unlocks.</summary>
    /// <param name="force">Also while the input is locked.</param>
    public void PopupBackOnClick(BaseUI popup, bool force = false, Action? cb = null)
    {
        // The shop may have been left as the popup opened, and then accepts nothing any more.
        if (!_acceptInput && !force && createdUI) return;

        CancelLoads();
        _acceptInput = false;
        popup.HideAndDestroy(() =>
        {
            if (!createdUI) return;

            // A celebration may have taken the bar along.
            CreateCoinView();
            _acceptInput = true;
            cb.SafeInvoke();
        });
    }

    public CancellationToken CancelAndResetCancellationToken()
    {
        CancelLoads();
        return (_cts = new CancellationTokenSource()).Token;
    }

    /// <summary>Pets and clothes leave the list, also those in packs: all else can be bought again.</summary>
    public void SyncUiAfterPurchase(Package package)
    {
        if (package.itemType is ItemTag.CatItem or ItemTag.ShopItem || package.HoldsOwned())
            _ui.Alive()?.OnItemPackageWasBought(package);
    }

    public void RegisterShopSuccessfulPurchase(Package package) =>
        Core.Get<Inventory>()?.eventBus.FireShopPurchase(package);

    async Task OpenPopupFor(Package package)
    {
        await Locked(package.itemType switch
        {
            ItemTag.ShopItem => token => SetupClothPopup(package, token),
            ItemTag.BoosterItem => token => SetupBoostersPopup(package, token),
            ItemTag.CatItem => token => SetupCatPopup(package, token),
            ItemTag.Special or ItemTag.BoosterPack => token => SetupSpecialPopup(package, token),
            _ => null,
        });

        if (Core.Get<StoreManager>()?.GetPackageName(package) is { } name)
            AnalyticHelper.LogDynamicFtue($"tap_shop_{name.ToSnakeCasePattern()}");
    }

    /// <summary>Locks the input for a popup's set-up. The popup unlocks it when it stands, or else this does.</summary>
    async Task Locked(Func<CancellationToken, Task>? setUp)
    {
        if (setUp == null) return;

        _acceptInput = false;
        try
        {
            await setUp(CancelAndResetCancellationToken());
        }
        catch (OperationCanceledException)
        {
            // The player has left the shop.
        }
        catch (Exception error)
        {
            GameLogger.Shop.Error("A popup of the shop cannot be opened: {0}", error);
            OpenPopup?.Node.Destroy();
            _promotionUI.Alive()?.Node.Destroy();
            CreateCoinView();
            Unlock();
        }
    }

    void Unlock() => _acceptInput = createdUI;

    void CancelLoads()
    {
        _cts?.Cancel();
        _cts?.Dispose();
        _cts = null;
    }

    /// <summary>A new popup, switched off until it is activated.</summary>
    static async Task<T> Load<T>(string template, CancellationToken token) where T : BaseUI
    {
        var prefab = await Helpers.GetPrefabAsync(template, token);
        token.ThrowIfCancellationRequested();
        var popup = prefab?.Create().Get<T>() ?? throw new InvalidOperationException($"'{template}' cannot be loaded");
        popup.Node.Active = false;
        return popup;
    }

    /// <param name="counters">Null leaves them as they are.</param>
    void LendCoinView(BaseUI popup, CoinView.Setups? counters)
    {
        if (_coinView.Alive() is not { } bar) return;

        var loan = new CoinViewLoan(popup, bar);
        if (counters is { } shown) bar.ApplySetupFlags(shown);
        bar.SetAnchor(CoinView.Anchor.ShopPopup);
        loan.Lift();
    }

    static void CheckAchievementsAndQuests() => Core.GetOrDefault<ICompletedTasks>()?.Check(afterPurchase: true);

    /// <summary>A pack says that it has failed; for all else only the money can have been short.</summary>
    void SetupPurchaseFailPopup(Package package)
    {
        if (package.itemType is ItemTag.Special or ItemTag.BoosterPack)
        {
            Locked(_ => ShowPurchaseFailPopup(package)).Forget();
            return;
        }

        ShowCurrencyGuide(package, discount: 0);
        AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_BuyCat);
    }

    void ShowCurrencyGuide(Package package, int discount) => Core.Get<UIManager>()?.InstantiateBuyCoins(_ui?.Node,
        package.Price.type, Core.Get<StoreManager>()?.GetMissingCurrencyAmount(package, 1, discount) ?? 0, _coinView);

    async Task ShowPurchaseFailPopup(Package package)
    {
        var picture = await ShopViews.SpriteOf(package.CoverItem(), _ui ?? throw new OperationCanceledException());
        if (!createdUI) return;

        var popup = _purchaiseFailPopupUI = _purchaiseFailPopupUI.Alive() ?? Nodes.First<PurchaseFailPopupUI>()
            ?? Helpers.CreateInstance<PurchaseFailPopupUI>(Footprint.PopupPurchaseFailIAP)
            ?? throw new InvalidOperationException($"'{Footprint.PopupPurchaseFailIAP}' cannot be loaded");
        popup.onOkButtonClick = () =>
        {
            if (!_acceptInput) return;

            (_acceptInput, popup.onOkButtonClick) = (false, null);
            popup.HideAndDestroy(Unlock);
        };
        popup.Activate(Unlock, PurchaseFailPopupUI.Describe(package).Add("img-package", picture));
    }
}
