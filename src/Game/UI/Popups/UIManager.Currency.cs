namespace Purlpaws;

public enum AnimDirection { down = 0, top = 1, none = 2 }

/// <summary>A package on offer, with its picture and its button.</summary>
public sealed record CurrencyPopupEntry(Package? pack = null, Image? img = null, Button? btn = null);

// The money on the screen: the guide when it is short, its flights, and the bar that counts it.
public sealed partial class UIManager
{
    const string fashionPowerFlySound = "fp_add_to_crown";
    const float FlySoundDelay = 0.45f, ChimeLead = 0.3f, LandingTime = 0.3f, CrownsLifetime = 2;

    /// <summary>A drawing order above a popup and all that it shows.</summary>
    const int FlightOrder = 101;

    CurrencyGuideUI? _uiCurrencyGuide;

    public bool showsCurrencyPopup => _uiCurrencyGuide.IsAlive();

    /// <summary>Tells the player that a currency is short, at once and over any popup.</summary>
    /// <param name="args">A <see cref="CoinView"/> to show in the guide, if there is no current one.</param>
    public BaseUI? InstantiateBuyCoins(Node? parent, PriceType type, int missingCurrency = 0, params object?[] args)
    {
        if (Nodes.First<CurrencyGuideUI>() is { } open) return _uiCurrencyGuide = open;
        var guide = _uiCurrencyGuide = Helpers.CreateInstance<CurrencyGuideUI>(Footprint.PopupCurrencyGuide);
        if (guide == null) return null;
        if ((CoinView.Current ?? args.FirstOrDefault() as CoinView) is { } bar)
        {
            _ = new CoinViewLoan(guide, guide.coinViewParent, CoinView.Anchor.UIBuyCoins,
                CoinView.SetupOf(type) ?? CoinView.Setups.Coins, bar, above: 0);
        }
        guide.Show(null, new NoCurrencyContext(type));
        return guide;
    }

    /// <summary>The sound of a currency that arrives.</summary>
    public void OnPurchaseCompele(PriceType type, float delayTime = ChimeLead) =>
        ShotAfter(delayTime, AudioAssistant.GetCurrencySound(type));

    public Node GetCoinFX() => Templates.Create(Footprint.FxCoin)!;

    public Node GetGemFX() => Templates.Create(Footprint.FxGem)!;

    public void CoinFXFlyAnim(Vector2 startPoint, Vector2 destPoint, float animTime, Action? cb,
        Ease ease = Ease.InOutSine, bool withBubble = false) =>
        FXFlyAnim(GetCoinFX(), PriceType.Coins, startPoint, destPoint, animTime, cb, ease, withBubble);

    public void GemFXFlyAnim(Vector2 startPoint, Vector2 destPoint, float animTime, Action? cb,
        Ease ease = Ease.InOutSine, bool withBubble = false) =>
        FXFlyAnim(GetGemFX(), PriceType.Diamonds, startPoint, destPoint, animTime, cb, ease, withBubble);

    /// <summary>Flies an effect between two places of the world, and destroys it.</summary>
    /// <param name="withBubble">It swells and shrinks on its way.</param>
    public void FXFlyAnim(Node effect, PriceType priceType, Vector2 startPoint, Vector2 destPoint, float animTime,
        Action? cb, Ease ease = Ease.InOutSine, bool withBubble = false)
    {
        bool isCoins = priceType == PriceType.Coins;
        AudioAssistant.Shot(isCoins ? "coins_burst" : "gems_burst");
        ShotAfter(FlySoundDelay, isCoins ? "coins_fly" : "gems_fly");
        OnPurchaseCompele(priceType, animTime - ChimeLead);

        effect.SetLayerRecursively("UI");
        Helpers.SetRendererSortingLayer(effect, DrawLayers.Popup);
        Helpers.ChangeRendererSortOrder(effect, FlightOrder, delta: true);
        effect.Position = startPoint;
        effect.GetBelow<Skeleton>()?.Play("spin", loop: true);
        effect.MoveTo(destPoint, animTime).WithEase(ease).Completed(() =>
        {
            Land(effect, Clock.Scaled).Completed(effect.Destroy);
            cb.SafeInvoke();
        });
        if (withBubble) Bubble(effect, Clock.Scaled, default);
    }

    /// <summary>Flies crowns to the current bar's fashion power, also while the game stands still.</summary>
    /// <param name="ct">Takes them there at once.</param>
    public void FashionPowerFlight(
        Vector2 startPoint, float animTime, Action? cb = null, bool withBubble = false, CancellationToken ct = default)
    {
        AudioAssistant.Shot(fashionPowerFlySound);
        var effect = Templates.Create(Footprint.FxFashionPower)!;
        effect.Position = startPoint;
        if (withBubble) Bubble(effect, Clock.Unscaled, ct);
        effect.MoveTo(CoinView.Current?.FashionPowerIconPos.Position ?? startPoint, animTime)
            .WithEase(UIConfig.CoinGemGenericFlyAnim.ease).On(Clock.Unscaled).Completed(() =>
            {
                Land(effect, Clock.Unscaled);
                cb.SafeInvoke();
            }).WithCancellation(ct);
        Tweens.After(animTime + CrownsLifetime, effect.Destroy, Clock.Unscaled).LivingWith(effect).WithCancellation(ct);
    }

    /// <summary>Slides a currency bar into its place or out of it: the given, the current or a new one.</summary>
    /// <param name="resetPosition">Under its new parent it stands as it stood under the old one.</param>
    public CoinView ShowHideCoinView(AnimDirection dir, float animTime = 0, Action? cb = null,
        bool forceDestroy = false, CoinView? coinView = null, Node? parent = null, bool resetPosition = false,
        float delay = 0)
    {
        var view = coinView.Alive() ?? CoinView.Current ?? CoinView.Prefab.Instantiate();
        var bar = view.Node;
        if (parent != null) bar.SetParent(parent, keepWorld: !resetPosition);
        if (dir == AnimDirection.none)
        {
            cb.SafeInvoke();
            return view;
        }

        // The place to start from is the one at which a slide that still runs would end.
        Tweens.Kill(bar, complete: true);
        float y = bar.Position.Y, above = y + bar.Rect!.Height;
        if (dir == AnimDirection.down) bar.Position = bar.Position with { Y = above };
        bar.MoveYTo(dir == AnimDirection.top ? above : y, animTime).After(delay).WithEase(Ease.OutExpo).Completed(() =>
        {
            if (forceDestroy) view.Destroy();
            cb.SafeInvoke();
        });
        return view;
    }

    static void Bubble(Node effect, Clock clock, CancellationToken ct)
    {
        var flight = UIConfig.CoinGemGenericFlyAnim;
        effect.ScaleTo(flight.scale_01, flight.scaleDuration_01).WithEase(flight.scaleEase_01)
            .On(clock).WithCancellation(ct);
        effect.ScaleTo(flight.scale_02, flight.scaleDuration_02).WithEase(flight.scaleEase_02)
            .After(flight.scaleDuration_01).On(clock).WithCancellation(ct);
    }

    /// <summary>Sinks into the counter's icon, and so leaves its number free.</summary>
    static Tween Land(Node effect, Clock clock) => effect.ScaleTo(0, LandingTime).WithEase(Ease.OutCubic).On(clock);

    static void ShotAfter(float seconds, string sound) =>
        Tweens.After(Math.Max(0, seconds), () => AudioAssistant.Shot(sound), Clock.Unscaled);
}
