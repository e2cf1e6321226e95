/*
 * Keeps the shelves and the closing timer in step with the shop model. SetModel stores the models,
 * follows OnOffersChanged and calls Restock, which destroys the rows, has CreateItems build new
 * ones and sets the timer. A press leads to BuyOnClick, and the delivered purchase comes back
 * through OnPurchaseCompleted, which books it and refreshes the one item concerned. Restock reads
 * both models without a null check, so it may only run after SetModel has stored them.
 */
using Purlpaws.MonthlyCollection.Animations;
using Purlpaws.MonthlyCollection.Data;
using Purlpaws.MonthlyCollection.Models;

namespace Purlpaws.MonthlyCollection.Views;

/// <summary>The window in which coupons are spent: what the collection offers, each so many times.</summary>
public sealed partial class MonthlyCollectionShopTab : AnimatedUI
{
    const int MAX_ITEMS_IN_ROW = 3;

    /// <summary>
    /// Only the last row can have free places; a new one is begun when it is full.
    /// </summary>
    readonly List<ShopUI.ItemRowData> _itemRows = [];
    /// <summary>
    /// The items of the latest CreateItems call, in which OnPurchaseCompleted looks up the one to
    /// refresh.
    /// </summary>
    readonly List<LimitedShopCurrencyTemplateItem> _shopItems = [];

    MonthlyCollectionViewModel? _viewModel;
    MonthlyCollectionShopModel? _shopModel;
    /// <summary>
    /// isShown follows OnShow and OnHide. _acceptInput does too, but is also false while an offer
    /// popup is opening, and then returns to the value of isShown.
    /// </summary>
    bool _acceptInput, isShown;

    protected override bool IsUpdateOverlayOnShow => false;
    protected override bool IsUpdateOverlayOnHide => false;

    public void SetModel(MonthlyCollectionViewModel? viewModel)
    {
        if (viewModel?.Model is not { } model)
        {
            GameLogger.Error("MonthlyCollectionViewModel is null!");
            return;
        }
        // Without this, setting the same model twice would restock twice for each change.
        _shopModel?.OnOffersChanged -= Restock;
        (_viewModel, _shopModel) = (viewModel, model.ShopModel);
        _shopModel.OnOffersChanged += Restock;
        Restock();
    }

    /// <summary>Adds to the shelves, and fills the last of them first.</summary>
    public void CreateItems(IEnumerable<MonthlyCollectionShopPackage> packages,
        Action<MonthlyCollectionShopPackage, Node, PriceType> onPurchase)
    {
        _shopItems.Clear();
        foreach (var offer in packages)
        {
            // Seven offers on empty shelves give rows of 3, 3 and 1.
            if (_itemRows is [] or [.., { ItemsCount: MAX_ITEMS_IN_ROW }])
                _itemRows.Add(new ShopUI.ItemRowData(_rowTemplate.Create(_itemsRoot)));
            var row = _itemRows[^1];
            var item = _storeItemTemplate.Create(row.Row).Get<LimitedShopCurrencyTemplateItem>()!;
            Fill(item, offer, onPurchase);
            _shopItems.Add(item);
            row.Items[row.ItemsCount] = item;
        }
    }

    public void PlayEnvelopeAnimation(string clip) => _envelope?.Play(clip);

    protected override void OnShow(Action? cb, object?[] args)
    {
        _acceptInput = isShown = true;
        base.OnShow(cb, args);
        UIAnimator.Animate(_animatedElements, null, activate: true);
        PlayEnvelopeAnimation(_showAnimName);
        MonthlyCollectionHudSlider.PlayForward(_hudSliders);
        AudioAssistant.Shot("mc_hud_slide");
        // Not awaited, so the tab appears without waiting for a prefab to load.
        TakeCoinView().Forget();
    }

    protected override void OnHide(Action? cb, object?[] args)
    {
        _acceptInput = isShown = false;
        base.OnHide(cb, args);
        UIAnimator.Animate(_animatedElements, null, activate: false);
        PlayEnvelopeAnimation(_hideAnimName);
        AudioAssistant.Shot("mc_hud_slide");
    }

    protected override void OnDestroy()
    {
        _cts?.Cancel();
        _shopModel?.OnOffersChanged -= Restock;
        // The shop model held last ends together with the tab, once the tab has stopped listening
        // to it.
        _shopModel?.Dispose();
        base.OnDestroy();
    }

    void Restock()
    {
        // The items are children of their row and go with it; CreateItems clears the list that
        // still names them.
        foreach (var row in _itemRows) row.Row.Destroy();
        _itemRows.Clear();
        CreateItems(_shopModel!.GetShopPackages(), BuyOnClick);
        SetupTimer(_viewModel!.Model!.MonthlyTasks);
    }

    /// <summary>
    /// The press handler keeps the offer given here, so an item has to be filled again when its
    /// offer changes to another package.
    /// </summary>
    void Fill(LimitedShopCurrencyTemplateItem item, MonthlyCollectionShopPackage offer,
        Action<MonthlyCollectionShopPackage, Node, PriceType> onPurchase) =>
        item.Setup(offer.Package, (_, icon, currency) => onPurchase(offer, icon, currency), int.MaxValue,
            _scrollVisibilityRect, isNew: true, newPkgVisible: null, allowItemDownload: false,
            (offer.Limit.x, offer.Limit.y), offer.PackageGuidForLimit);

    void SetupTimer(TasksCollectionModel? month)
    {
        if (_shopTimer == null) return;
        if (month == null)
        {
            ShowClosed();
            return;
        }
        // Restock comes here repeatedly; removing the handler before adding it keeps it subscribed
        // once.
        _shopTimer.OnTimeExpired -= ShowClosed;
        _shopTimer.OnTimeExpired += ShowClosed;
        _shopTimer.Setup(month.CloseTime, type: BaseTimer.TimerTimeType.ServerTime);
    }

    void ShowClosed()
    {
        // The timer cannot be null here: SetupTimer has checked it, and otherwise the call comes
        // from the timer's own event. Removing a handler that was not added does nothing.
        _shopTimer!.OnTimeExpired -= ShowClosed;
        _shopTimer.Setup(_timerFinishedText);
    }

    /// <summary>Counts a purchase of an offer's own package.</summary>
    public void OnPurchaseCompleted(string packageGuid, int count) =>
        OnPurchaseCompleted(packageGuid, count, packageGuid);

    /// <summary>
    /// Counts a purchase under the offer that it belongs to, also if the alternative package was sold.
    /// </summary>
    public void OnPurchaseCompleted(string packageGuid, int count, string limitGuid)
    {
        if (_shopModel is not { } model) return;
        // Has to come first, since the offer and the count read below are those after the
        // purchase.
        model.ShopPurchase(packageGuid, count, limitGuid);
        if (Core.Get<StoreDB>()?.FindPackageByGUID(packageGuid) is { } sold)
            Core.Get<Inventory>()?.eventBus.FireShopPurchase(sold);
        // The purchase stays booked even if no item on the shelves shows this offer.
        if (_shopItems.Find(cell => cell.PackageGuidForLimit == limitGuid) is not { } item) return;
        // The purchase may have turned the offer into its alternative.
        if (model.GetShopPackages().Find(offer => offer.PackageGuidForLimit == limitGuid) is { } offer
            && offer.Package != item.Pack) Fill(item, offer, BuyOnClick);
        // Comes after Fill, which sets the item up with the offer's Limit.x, so that the count
        // read from the model is the one that stays.
        item.UpdateLimit(model.GetCurrentPackageLimit(limitGuid).Purchased);
    }
}
