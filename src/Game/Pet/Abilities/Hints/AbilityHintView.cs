/*
 * Runs the screen's sequences as coroutines, each of which reports its end through a callback.
 * Setup comes first, because it stores the gain, the backdrop's alpha and the drawing parameters
 * that the sequences read. PlayFPAppearSequence or PlayNoFPAppearSequence then opens the screen
 * and waits for a tap, and PlayFPDisappearSequence closes the heading. The skip token shortens the
 * waits and cancels tweens of the opening, but not the wait for the tap. The currency bar belongs
 * to the caller and is only borrowed until that tap.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>The screen on which <see cref="AbilityHintController"/> shows a gain of fashion power.</summary>
public sealed partial class AbilityHintView : BaseUI, IBackable
{
    /// <summary>A heading's swelling, and then its settling or shrinking.</summary>
    const float fadeDuration = 0.3f, SettleTime = 0.5f;

    const float FadeTime = 0.3f, FlightTime = 0.4f;

    /// <summary>How large a heading swells for a moment. It has to fit on the screen then, too.</summary>
    const float Swelling = 1.2f;

    /// <summary>
    /// Above the 15 that the view's own canvas has by default.
    /// </summary>
    const int CurrencyBarOrder = 70;

    AbilityViewParams _viewParams = new();
    /// <summary>
    /// The gain, not the new total. At 0 neither the power bar nor the flying spark is shown.
    /// </summary>
    int _fashionPowerCount;
    /// <summary>
    /// The alpha that the template gave the backdrop, to which Open fades it back.
    /// </summary>
    float _bgStartAlpha;

    public required CanvasGroup background { get; init; }
    public required CanvasGroup _tittleCanvasGroup { get; init; }
    public required TextProxy _caption { get; init; }

    /// <summary>Where the currency bar waits above the screen, and where it comes to rest.</summary>
    public required UIRect _topCoinAnchor { get; init; }
    public required UIRect _coinAnchor { get; init; }

    public required Node _objFx { get; init; }
    public required Node _fxBack { get; init; }
    public required Node _fxBlow { get; init; }
    public required Node _mainPanel { get; init; }
    public required Skeleton _godrays { get; init; }
    public required AbilityFashionPowerBar _abilityFashionPowerBar { get; init; }
    public required CanvasGroup _doubleFp { get; init; }
    public required CanvasGroup _tapToContinue { get; init; }

    // Escape counts as a tap here, and must not also close the screen below.
    public bool CanBack => false;
    public bool CanBackMore => true;
    public void Back() { }

    /// <summary>
    /// The backdrop's alpha has to be read before it is set to 0. A second call before Open has
    /// faded it back would remember 0, and the backdrop would stay unseen.
    /// </summary>
    public void Setup(int fashionPower, string caption, AbilityViewParams? viewParams)
    {
        _caption.text = caption;
        _fashionPowerCount = fashionPower;
        _bgStartAlpha = background.Alpha;
        background.Alpha = _tittleCanvasGroup.Alpha = 0;
        SetupViewParams(viewParams);
    }

    public void SetupWithoutFp(string caption, AbilityViewParams? viewParams) => Setup(0, caption, viewParams);

    /// <summary>
    /// Setup calls this already. The blow's position and the panel's order are added to, not set,
    /// so each further call shifts them again.
    /// </summary>
    public void SetupViewParams(AbilityViewParams? viewParams)
    {
        var given = _viewParams = viewParams ?? new AbilityViewParams();
        var (layer, order) = (given.animationLayer, given.animationOrder);
        background.Node.Active = given.backgroundEnabled;
        Helpers.SetCanvasLayerAndOrder(canvas, given.canvasLayer, given.canvasOrder, given.canvasOrderDelta);
        Helpers.SetRendererLayerAndOrder(_tittleCanvasGroup.Node, layer, order, given.animationOrderDelta);
        // The rays go 5 above the title: with the default order of 16, the title gets 16 and the
        // rays 21.
        Helpers.SetRendererLayerAndOrder(_mainPanel, layer, order + 5, given.animationOrderDelta);
        if (given.changeFxLayer)
        {
            // The effects keep their distances because the order is added to theirs: with an order
            // of 16, the blow goes from 20 to 42 and the twinkles from 16 to 32.
            Helpers.SetRendererLayerAndOrder(_objFx, layer, order + 6, delta: true);
            Helpers.SetRendererLayerAndOrder(_fxBack, layer, order, delta: true);
            _fxBlow.LocalPosition += new Vector2(0, 100);
        }
        // The icon's sparks go just above the ability's figure; without a figure, or without a
        // layer on it, they keep their order.
        if (anim is { SortingLayer: { } figureLayer })
            Helpers.SetRendererLayerAndOrder(_fxIconTransform, figureLayer, anim.SortingOrder + 2);
        abilityPanelCanvas.SortingOrder += given.canvasOrder;
        _abilityFashionPowerBar.SetupViewParams(given);
    }

    public void SetBackFxOrder(int order, bool delta) => Helpers.ChangeRendererSortOrder(_fxBack, order, delta);

    public void PlayFPAppearSequence(Action? cb, CoinView coinView, bool showDouble, CancellationToken skip) =>
        StartRoutine(ShowGain(cb, coinView, showDouble, skip));

    public void PlayNoFPAppearSequence(Action? cb) => StartRoutine(ShowNoGain(cb));

    public void PlayFPDisappearSequence(Action? cb, bool hasAbility) => StartRoutine(HideGain(cb, hasAbility));

    public void DestroyView() => Node.Destroy();

    /// <summary>
    /// Everything that a sequence brings in later starts hidden, so a view that has been created
    /// but not played shows none of it.
    /// </summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        _objFx.Active = _fxBack.Active = _abilityFashionPowerBar.Node.Active = _tapToContinue.Node.Active = false;
        _doubleFp.Alpha = 0;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // The tray may have destroyed itself after its count, so it is checked for being alive
        // first.
        boosterTray.Alive()?.Node.Destroy();
    }

    /// <summary>
    /// Unskipped, the tap hint starts after 2.2 s for the opening, 0.4 s for the bar and 0.4 s for
    /// the spark: 3 s in all, or 2.6 s without a gain.
    /// </summary>
    IEnumerator ShowGain(Action? cb, CoinView coinView, bool showDouble, CancellationToken skip)
    {
        var loan = BorrowCurrencyBar(coinView);
        Open(skip);
        _abilityFashionPowerBar.Node.Active = _fashionPowerCount > 0;
        if (_fashionPowerCount > 0)
        {
            _abilityFashionPowerBar.SetupIdleState(_fashionPowerCount);
            _abilityFashionPowerBar.rootGroup.Alpha = 0;
            StartRoutine(_abilityFashionPowerBar.FadeIn(skip));
        }
        yield return new WaitForSecondsCts(2.2f, skip);

        yield return CountGain(coinView, skip);
        if (showDouble)
        {
            // The caption shrinks to 0 to make room for the doubling text. HideGain later tells
            // from that scale that it is gone.
            _doubleFp.FadeTo(1, FadeTime).WithCancellation(skip);
            _caption.Node.ScaleTo(0, FadeTime);
        }
        yield return TapToContinue();

        // The bar goes back and is hidden before the callback, so the caller's next step finds it
        // returned.
        loan.GiveBack();
        coinView.Node.Active = false;
        cb.SafeInvoke();
    }

    /// <summary>
    /// The loan is made before the bar is moved or changed, and ShowGain has to give it back.
    /// </summary>
    CoinViewLoan BorrowCurrencyBar(CoinView coinView)
    {
        var loan = new CoinViewLoan(this, coinView);
        coinView.Node.Position = _topCoinAnchor.Node.Position;
        coinView.ApplySetupFlags(CoinView.Setups.FashionPower);
        coinView.SetAnchor(CoinView.Anchor.Right);
        // The inventory has the gain already; here it is counted when it has flown to the bar.
        coinView.SetFashionPowerLiveLabel(false);
        // With 500 in the inventory and a gain of 120, the bar starts at 380.
        coinView.ForceUpdateFashionPowerValue((Core.Get<Inventory>()?.FashionPowerAmount ?? 0) - _fashionPowerCount);
        coinView.Node.Active = false;
        return loan;
    }

    /// <summary>The currency bar comes down, and the gain flies into it.</summary>
    IEnumerator CountGain(CoinView coinView, CancellationToken skip)
    {
        coinView.Node.Active = true;
        Helpers.SetCanvasLayerAndOrder(coinView.canvas, DrawLayers.Popup, CurrencyBarOrder);
        // Over all popups, also over the one that it hangs in.
        coinView.canvas.Floor = int.MaxValue;
        coinView.Node.MoveTo(_coinAnchor.Node.Position, FlightTime).WithCancellation(skip);
        yield return new WaitForSecondsCts(FlightTime, skip);

        // The spark starts at the number in the power bar. Without a gain or a spark the flight
        // and its wait are left out, and the label goes live at once.
        var start = _abilityFashionPowerBar.TextsGroupTransform.Position;
        if (_fashionPowerCount > 0 && ContentAssistant.GetItem("fx-moves-fly", start) is { } spark)
        {
            Helpers.SetRendererSortingLayer(spark, DrawLayers.PopupTop);
            _abilityFashionPowerBar.AnimateIdleStateCrown();
            // Measured from the middle of the bar's upper edge, which is its pivot. For a bar 1000
            // wide and 100 high the goal lies 400 to the side and 50 down; Kit.ReadingWay decides
            // the side.
            float aside = _coinAnchor.Width / 2 - _coinAnchor.Height;
            var toCounter = new Vector2(Kit.ReadingWay * aside, -_coinAnchor.Height / 2);
            spark.MoveTo(_coinAnchor.Node.Position + toCounter, FlightTime)
                .WithEase(UIConfig.CoinGemGenericFlyAnim.ease);
            yield return new WaitForSecondsCts(FlightTime, skip);
        }
        coinView.SetFashionPowerLiveLabel(true);
    }

    /// <summary>
    /// The default token can't be cancelled, so this opening can't be skipped. The currency bar
    /// plays no part.
    /// </summary>
    IEnumerator ShowNoGain(Action? cb)
    {
        Open(skip: default);
        yield return TapToContinue();
        cb.SafeInvoke();
    }

    IEnumerator HideGain(Action? cb, bool hasAbility)
    {
        _doubleFp.FadeTo(0, FadeTime);
        // A caption that has given way to the doubling text is at scale 0, and swelling would
        // bring it back for a moment.
        if (_caption.Node.LocalScale.X > 0)
            Swell(_caption.Node, to: 0).Join(_tittleCanvasGroup.FadeTo(0, SettleTime));
        yield return Wait.Seconds(0.1f);
        // With an ability the callback comes after 0.6 s and the view stays for what follows,
        // until DestroyView is called. Without one it comes after 0.1 s, and the view is destroyed
        // right after it.
        if (hasAbility) yield return Wait.Seconds(SettleTime);
        cb.SafeInvoke();
        if (!hasAbility) DestroyView();
    }

    void Open(CancellationToken skip)
    {
        StartRoutine(StartEffects(skip));
        _tittleCanvasGroup.FadeTo(1, FadeTime).WithCancellation(skip);
        _godrays.FadeTo(1, FadeTime).WithCancellation(skip);
        // The caption grows from half its size to 1.2 and settles at 1, which takes 0.3 + 0.5 s.
        _caption.Node.LocalScale = new Vector2(0.5f);
        Swell(_caption.Node, to: 1).WithCancellation(skip);
        background.FadeTo(_bgStartAlpha, FadeTime).WithCancellation(skip);
    }

    /// <summary>
    /// The effects wait on their own, so that a delay for them doesn't hold up the rest of the
    /// opening.
    /// </summary>
    IEnumerator StartEffects(CancellationToken skip)
    {
        yield return new WaitForSecondsCts(_viewParams.fxDelay, skip);
        _objFx.Active = _fxBack.Active = true;
    }

    IEnumerator TapToContinue()
    {
        const float pause = 2, beat = 0.3f;
        (_tapToContinue.Node.Active, _tapToContinue.Alpha) = (true, 0);
        // One round lasts 2 + 0.3 + 0.3 = 2.6 s and repeats without end. The wait below begins at
        // once, so a tap also counts while the hint is still fading in.
        var words = _tapToContinue.Node.Children[0];
        new Sequence().AppendPause(pause).Append(words.ScaleTo(1.1f, beat).WithEase(Ease.OutQuad))
            .Append(words.ScaleTo(1, beat).WithEase(Ease.InQuad)).Loops(-1);
        _tapToContinue.FadeTo(1, 1);
        yield return WaitForTapOrEscape();
    }

    static IEnumerator WaitForTapOrEscape()
    {
        // The press that has skipped the animation is not over yet, and may be the first of a double click.
        double skipped = UIEvents.LastPress;
        while (Input.Held || DoublePress.IsSecond(skipped)) yield return null;
        while (!Input.Held && !Input.Back) yield return null;
        // The next step must not take this press for one that skips it.
        yield return null;
    }

    /// <summary>
    /// The sequence is returned so that callers can cancel it or join a fade to its last step,
    /// which lasts SettleTime.
    /// </summary>
    static Sequence Swell(Node heading, float to) => new Sequence()
        .Append(heading.ScaleTo(Swelling, fadeDuration).WithEase(Ease.InOutSine))
        .Append(heading.ScaleTo(to, SettleTime).WithEase(Ease.InOutSine));
}
