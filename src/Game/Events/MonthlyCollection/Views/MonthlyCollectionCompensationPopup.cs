namespace Purlpaws.MonthlyCollection.Views;

/// <summary>
/// Turns the coupons of a finished collection into coins. It only shows: the coins are the player's already.
/// </summary>
public sealed partial class MonthlyCollectionCompensationPopup : AnimatedUIBackable
{
    const float CoinBarRise = 500, CoinBarTime = 0.5f;

    CoinView? _coinView;

    /// <summary>The screen's own counters, which give way to the popup's, and show the coins only after it.</summary>
    CoinView? barBelow;

    int _coinsAmount;
    float coinBarHeight;

    public float _fadeTime { get; init; } = 0.5f;

    /// <param name="collection">The one that is over: the coupons keep its colour.</param>
    public void Setup(int coupons, int coins, int collection)
    {
        _couponIcon.Node.Get<MonthlyCollectionCouponImage>()?.Collection = collection;
        _envelope.Node.Get<MonthlyCollectionCouponSpine>()?.Collection = collection;
        SetCoinsAmount(coins);
        SetCurrencyAmount(coupons);
    }

    public void SetCoinsAmount(int coins)
    {
        _coinsAmount = coins;
        _description.Say("collection/compensation/text", Kit.Digits(coins));
    }

    public void SetCurrencyAmount(int amount) => _currency.text = _currencyFormat.Format(amount);

    protected override void OnCreate()
    {
        base.OnCreate();
        _closeButton.Interactable = false;
        _closeButton.Clicked += Back;
        _okButton.Clicked += OnOk;
    }

    protected override void OnShow(Action? cb, object?[] args)
    {
        base.OnShow(cb, args);
        SpawnCoinView();
    }

    protected override void OnDestroy()
    {
        _coinView.Alive()?.Destroy();
        barBelow.Alive()?.SetCoinLiveLabel(true);
        barBelow.Alive()?.Node.Get<CanvasGroup>()?.FadeTo(1, Theme.Motion.Quick);
        base.OnDestroy();
    }

    /// <summary>A bar of its own, which waits above the screen and never becomes the game's current one.</summary>
    void SpawnCoinView()
    {
        barBelow = CoinView.Current;
        barBelow?.HoldBack(PriceType.Coins, _coinsAmount);
        _coinView = CoinView.Prefab.Instantiate(_coinsParent);
        CoinView.Current = barBelow;

        coinBarHeight = _coinView.Node.LocalPosition.Y;
        _coinView.Node.LocalPosition += new Vector2(0, CoinBarRise);
        _coinView.Node.Active = false;
        _coinView.ApplySetupFlags(PriceType.Coins, CoinView.Setups.None);
        _coinView.HoldBack(PriceType.Coins, _coinsAmount);
        (_coinView.canvas.SortingLayer, _coinView.canvas.SortingOrder) =
            (canvas!.SortingLayer, canvas.SortingOrder + 1);
    }

    void OnOk()
    {
        _okButton.Clicked -= OnOk;
        _okButtonCanvas.FadeTo(0, _fadeTime).Completed(_panel.CloseButtonsGap);
        barBelow.Alive()?.Node.GetOrAdd<CanvasGroup>().FadeTo(0, Theme.Motion.Quick);
        _coinView?.Node.Active = true;
        _coinView?.Node.MoveLocalYTo(coinBarHeight, CoinBarTime);
        _envelope.Play("envelope_coupons_close");
        if (_envelope.Queue("envelope_coin_open") is { } opening) opening.Completed += _ => LetCoinsFly();
        else LetCoinsFly();

        Fade(_description, 0).Completed(() =>
        {
            // Not before: a text repeats whatever the one that it lies on is given.
            _farewell.Say("collection/compensation/done");
            Fade(_farewell, 1);
        });
        Fade(_currency, 0).Completed(() =>
        {
            SetCurrencyAmount(_coinsAmount);
            (_couponIcon.Node.Active, _coinIcon.Node.Active) = (false, true);
            Fade(_currency, 1);
        });
    }

    Tween Fade(TextProxy text, float alpha) => text.Label!.FadeTo(alpha, _fadeTime);

    void LetCoinsFly()
    {
        // Counts unseen, or the coins would seem to come twice.
        barBelow.Alive()?.SetCoinLiveLabel(true);
        if (_coinView.Alive() is { } bar) HelpersUI.AnimateCoinsFly(_envelope.Node, bar, cb: Back);
        else Back();
    }
}
