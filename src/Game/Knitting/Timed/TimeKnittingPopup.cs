using System.Collections;

namespace Purlpaws;

/// <summary>
/// The question while the needles are busy: what is on them, how long it will take and what it costs to finish now. It
/// only reports the player's choice: its owner acts on that, and hides it.
/// </summary>
public sealed partial class TimeKnittingPopup : AnimatedUIBackable
{
    /// <summary>What the owner needs to go on.</summary>
    public sealed class CallbackData
    {
        /// <summary>The piece on the needles.</summary>
        public string referenceGuid = "";

        /// <summary>
        /// The GUID of the garment that the player wanted to knit when the needles were busy; may be empty.
        /// </summary>
        public string nextKnitItemGuid = "";

        public string mapQuestGuid = "";
        public int mapLevelNumber;

        /// <param name="isFinished">The player has chosen to finish it now.</param>
        public KnittingSceneContext ToKnittingContext(
            string previousScene, bool isFinished = false, Vector2 scrollPosition = default) => new()
            {
                WasAccelerated = isFinished,
                IsFirstTime = TimeKnittingManager.IsFirstTimeKnittingForItem(referenceGuid),
                ScrollPosition = scrollPosition,
                PatternItem = Core.Get<Inventory>()?.GetInventoryItemByGUID(referenceGuid)?.item,
                PreviousScene = previousScene,
                InventoryReferenceGuid = referenceGuid,
                NextItemGuid = nextKnitItemGuid,
                MapQuestGuid = mapQuestGuid,
                MapLevel = mapLevelNumber,
            };
    }

    const float RefreshInterval = 0.2f;
    const int ItemOrder = 5, CoinViewOrder = 20;

    CallbackData _callbackData = new();
    CoinView? _coinView;

    public required Button _showButton { get; init; }
    public required Button _finishButton { get; init; }
    public required Button _smallCross { get; init; }
    public required Button _backButton { get; init; }
    public required PriceTag _showPrice { get; init; }
    public required BaseTimer _timer { get; init; }
    public required TextProxy Words { get; init; }

    /// <summary>Takes the timer's place.</summary>
    public required Node ReadyMark { get; init; }

    public required Node _itemAnchor { get; init; }
    public required Node CoinsParent { get; init; }

    public Action<CallbackData>? OnShowClick { get; set; }
    public Action<CallbackData>? OnFinishClick { get; set; }
    public Action? OnCloseClick { get; set; }

    /// <summary>How the currency bar stands in the popup. An owner can set its own before the popup shows.</summary>
    public CoinViewAnchor CoinsAnchor { get; set; } = CoinView.Anchor.TimeKnittingPopup;

    /// <summary>Switched off, time and price stay as they are.</summary>
    public bool UpdateValues { get; set; }

    /// <summary>The GUID of the garment's kind; empty until its picture has loaded.</summary>
    public string itemGUID { get; private set; } = "";

    string _referenceGuid => _callbackData.referenceGuid;

    /// <summary>Makes a popup with an answer to each of its buttons; none is called once it hides.</summary>
    public static TimeKnittingPopup Create(Action close, Action<CallbackData> show, Action<CallbackData> finish)
    {
        var popup = Helpers.CreateInstance<TimeKnittingPopup>(Footprint.TimeKnittingPopup)!;
        (popup.OnCloseClick, popup.OnShowClick, popup.OnFinishClick) = (close, show, finish);
        return popup;
    }

    /// <param name="layerName">Empty keeps the template's.</param>
    /// <param name="sortingOrder">0 keeps the template's.</param>
    /// <param name="coinView">Null takes the current bar, or makes one.</param>
    public void Setup(CallbackData callbackData, string? layerName = "", int sortingOrder = 0,
        CoinView? coinView = null)
    {
        (_callbackData, _coinView) = (callbackData, coinView);
        if (!string.IsNullOrEmpty(layerName)) canvas!.SortingLayer = layerName;
        if (sortingOrder != 0) canvas!.SortingOrder = sortingOrder;
        _showPrice.Init(TimeKnittingManager.GetPriceForItem(_referenceGuid));
        UpdateValues = true;
        StartRoutine(Refresh());
        ShowGarment().Forget();
    }

    public void Setup(string refGuid, string nextKnitItemGuid, string? layerName = "", int sortingOrder = 0,
        CoinView? coinView = null, string mapQuestGuid = "", int mapLevelNumber = 0) => Setup(new CallbackData
        {
            referenceGuid = refGuid,
            nextKnitItemGuid = nextKnitItemGuid,
            mapQuestGuid = mapQuestGuid,
            mapLevelNumber = mapLevelNumber,
        }, layerName, sortingOrder, coinView);

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        var currency = CoinView.SetupOf(TimeKnittingManager.GetPriceForItem(_referenceGuid).type);
        _ = new CoinViewLoan(
            this, CoinsParent, CoinsAnchor, currency ?? CoinView.Setups.Coins, _coinView, CoinViewOrder);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        UpdateValues = false;
        (OnCloseClick, OnShowClick, OnFinishClick) = (null, null, null);
        base.Hide(cb, args);
    }

    public override void Back() => UIOnCloseClick();

    public void UIOnShowClick()
    {
        _callbackData.nextKnitItemGuid = "";
        OnShowClick.SafeInvoke(_callbackData);
    }

    public void UIOnFinishClick() => OnFinishClick.SafeInvoke(_callbackData);

    public void UIOnCloseClick() => OnCloseClick.SafeInvoke();

    protected override void OnCreate()
    {
        base.OnCreate();
        _showButton.Clicked += UIOnShowClick;
        _finishButton.Clicked += UIOnFinishClick;
        _smallCross.Clicked += UIOnCloseClick;
        _backButton.Clicked += UIOnCloseClick;
    }

    IEnumerator Refresh()
    {
        Price? shown = null;
        while (UpdateValues && _referenceGuid != "")
        {
            if (TimeKnittingManager.ItemIsKnitting(_referenceGuid))
            {
                var price = TimeKnittingManager.GetPriceForItem(_referenceGuid);
                if (price != shown) _showPrice.Init(shown = price);
                _timer.UpdateCounters(TimeKnittingManager.GetTimeLeft(_referenceGuid));
                if (!ReadyMark.Active && TimeKnittingManager.ItemIsReady(_referenceGuid)) ShowReady();
                HelpersUI.SetPurchasable(_finishButton, TimeKnittingManager.CanPayToFinish(_referenceGuid));
            }
            yield return Wait.RealSeconds(RefreshInterval);
        }
    }

    /// <summary>There is nothing left to wait or to pay for.</summary>
    void ShowReady()
    {
        _timer.Node.Active = false;
        // "Free" would sound like an offer.
        _showPrice.discountText?.Node.Active = false;
        ReadyMark.Active = true;
        Words.Say("knitting/timed/ready");
        _finishButton.Part<TextProxy>("Text").Say("knitting/timed/take_off");
    }

    async Task ShowGarment()
    {
        if (Core.Get<Inventory>()?.GetInventoryItemByGUID(_referenceGuid) is not { item: { } item } piece) return;
        if (await this.ShowItem(item, _itemAnchor, ItemOrder, piece.itemViewParams) != null) itemGUID = item.guid;
    }
}
