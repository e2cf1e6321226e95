namespace Purlpaws;

// Pay first and freeze the counter (CoinView.SetCoinLiveLabel); the flight sets it live again as it lands.
public static partial class HelpersUI
{
    /// <summary>Seconds that a counter gets to run up before the caller goes on.</summary>
    const float COINVIEW_LABEL_REACT_TIME = 1;

    /// <param name="autoDestroy">Changes nothing: the coins always go when they have landed.</param>
    /// <param name="cb">Not called if the bar is gone by the time they land.</param>
    public static void AnimateCoinsFly(Node origin, CoinView coinView, bool autoDestroy = true, Action? cb = null)
    {
        SettleCounters();
        var (flight, goal) = (UIConfig.CoinGemGenericFlyAnim, coinView.ButtonOf(PriceType.Coins)?.btn.Node);
        Core.Get<UIManager>()?.CoinFXFlyAnim(origin.Position, (goal ?? coinView.coinAnchor).Position, flight.duration,
            () => OnCoinsFxReachCoinView(coinView, cb), flight.ease, withBubble: true);
    }

    /// <inheritdoc cref="AnimateCoinsFly"/>
    public static void AnimateGemsFly(Node origin, CoinView coinView, bool autoDestroy = true, Action? cb = null)
    {
        SettleCounters();
        var (flight, goal) = (UIConfig.CoinGemGenericFlyAnim, coinView.ButtonOf(PriceType.Diamonds)?.btn.Node);
        Core.Get<UIManager>()?.GemFXFlyAnim(origin.Position, (goal ?? coinView.gemAnchor).Position, flight.duration,
            () => OnCoinsFxReachCoinView(coinView, cb), flight.ease, withBubble: true);
    }

    /// <summary>The bar may have just been lent or given back, and its counters have yet to move.</summary>
    static void SettleCounters() => UILayout.RunNow();

    static void OnCoinsFxReachCoinView(CoinView coinView, Action? cb)
    {
        if (!coinView.IsAlive()) return;
        coinView.SetCoinLiveLabel(true);
        coinView.SetGemLiveLabel(true);
        Tweens.After(COINVIEW_LABEL_REACT_TIME, cb.SafeInvoke, Clock.Unscaled);
    }
}
