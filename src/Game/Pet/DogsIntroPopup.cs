/*
 * Builds and runs a popup that gives a one-time coin gift. Register stores a template that builds
 * the window and hands its nodes to the popup, and OnCreate then fills in the amount and connects
 * the button. A press books the coins and marks the popup as seen at once; only then does a
 * coroutine play the coin flight and close the window.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Tells a player of long standing that dogs have moved in. Its gift is the only way out.</summary>
public sealed class DogsIntroPopup : AnimatedUIBackable
{
    const int CoinViewOrder = 20;
    const float StripHeight = 400, StripInTime = 0.25f, StripOutTime = 0.15f;

    /// <summary>
    /// Set by the first press that finds an inventory and not cleared again, so one popup pays
    /// once.
    /// </summary>
    bool _isProcessingClaim;

    public required Button claimButton { get; init; }
    public required TextProxy coinAmountText { get; init; }

    /// <summary>Comes down behind the currency bar while the coins fly.</summary>
    public required UIRect coinFade { get; init; }

    public required Node CoinsParent { get; init; }

    /// <summary>The popup stays in front, or the next press of the back key would reach the screen behind it.</summary>
    public override bool CanBackMore => true;

    /// <summary>
    /// Leaves out the base call, so the back key only writes a log line and the window stays open.
    /// </summary>
    public override void Back() => GameLogger.Info("[DogsPopup] Back() called but blocked - user must claim coins");

    public void OnClaimBtnClick()
    {
        // Without an inventory the press changes nothing, and the button can be pressed again.
        if (_isProcessingClaim || Core.Get<Inventory>() is not { } inventory) return;
        _isProcessingClaim = true;
        claimButton.Interactable = false;
        int gift = ProjectParameters.DogsIntroPopupCoinReward;
        // Paid and marked before the animation starts, so an interrupted flight costs the player
        // no coins.
        inventory.IncCount(inventory.CoinsItem, gift);
        ABHelper.MarkDogsIntroPopupSeen();
        GameLogger.Info("[DogsPopup] SECURITY: Immediately added {0} coins and marked popup as seen", gift);
        StartRoutine(PlayRewardAnimation(gift));
    }

    internal static void Register() => Templates.Register(Footprint.DogsIntroPopup, static () =>
    {
        var window = new PopupWindow(Footprint.DogsIntroPopup, "dogs/title");
        window.AddStillLife("Dogs", "items/dog_white", "items/dog_corgi", "items/dog_shepherd");
        window.AddPhrase("Text", "dogs/text", Theme.Text);
        var gift = window.AddRow("Gift");
        gift.AddIcon("Coin", "coin", Theme.Sizes.Touch);
        // Starts hidden at Y 400, the height it slides back to after the flight; sliding to 0
        // brings it in.
        var strip = window.Node.Root.AddOrnament("Strip", "board/fx/glow", new(2 * Screen.Width, 2 * StripHeight))
            .At(Anchor.Top, 0, StripHeight);
        (strip.Color, strip.Node.Active) = (Theme.Colors.Ink, false);
        return window.For(new DogsIntroPopup
        {
            coinAmountText = gift.AddText("Amount", "", Theme.Count),
            claimButton = window.Buttons.AddMainButton("Claim", "dogs/claim"),
            coinFade = strip.Node.Rect!,
            CoinsParent = window.AddCurrencyPlace(),
        });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        coinAmountText.text = Kit.Digits(ProjectParameters.DogsIntroPopupCoinReward);
        claimButton.Clicked += OnClaimBtnClick;
    }

    protected override void OnShow(Action? cb, object?[] args)
    {
        GameLogger.Info("[DogsPopup] DogsIntroPopup shown - user must claim to proceed");
        base.OnShow(cb, args);
    }

    IEnumerator PlayRewardAnimation(int gift)
    {
        var loan = new CoinViewLoan(
            this, CoinsParent, CoinView.Anchor.Map, CoinView.Setups.Coins, above: CoinViewOrder);
        // The inventory already holds the gift here, so the bar is told how much of it is still in
        // flight.
        loan.Bar.HoldBack(PriceType.Coins, gift);
        coinFade.Node.Active = true;
        coinFade.SlideYTo(0, StripInTime);

        bool hasLanded = false;
        HelpersUI.AnimateCoinsFly(coinAmountText.Node, loan.Bar, cb: () => hasLanded = true);
        // Also ends when the bar is gone, since the landing callback alone might then leave the
        // popup open for good.
        yield return Wait.While(() => !hasLanded && loan.Bar.IsAlive());
        yield return coinFade.SlideYTo(StripHeight, StripOutTime).After(StripOutTime);
        loan.GiveBack();
        GameLogger.Info("[DogsPopup] Animation completed, closing popup");
        HideAndDestroy();
    }
}
