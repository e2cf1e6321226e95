/*
 * Builds and runs the popup that tells the player a currency is short. Register hands over a
 * factory that puts together the window, its pet, three icons and two closing buttons. Show reads
 * the currency from its arguments, picks the phrase and icon to match, starts the pet's clip and a
 * sound, and only then lets the base class open the popup.
 */
using Purlpaws.MonthlyCollection.Views;

namespace Purlpaws;

/// <summary>Which currency has run short.</summary>
public sealed record NoCurrencyContext(PriceType currencyType);

/// <summary>
/// A friendly word when the money is short. <see cref="UIManager.InstantiateBuyCoins"/> opens it, and lifts the
/// currency bar into it.
/// </summary>
public sealed class CurrencyGuideUI : AnimatedUIBackable
{
    const string _noCoinsString = "currency/short/coins", _noGemsString = "currency/short/gems";
    const string _noCouponsString = "currency/short/coupons";

    public required Button _bgButton { get; init; }
    public required Button _okButton { get; init; }
    public required Node coinViewParent { get; init; }
    public required PanelPet Pet { get; init; }
    public required Node _coinsIcon { get; init; }
    public required Node _gemsIcon { get; init; }
    public required Node _couponsIcon { get; init; }
    public required TextProxy _noCurrencyText { get; init; }

    /// <param name="args">A <see cref="NoCurrencyContext"/>; without one it speaks of coins.</param>
    public override void Show(Action? cb = null, params object?[] args)
    {
        // Only the first argument counts. With none, or one of another type, this is None: the
        // phrase falls to the default arm and speaks of coins, while all three icons stay off.
        var type = args is [NoCurrencyContext context, ..] ? context.currencyType : PriceType.None;
        _noCurrencyText.Say(type switch
        {
            PriceType.Coupons => _noCouponsString,
            PriceType.Diamonds => _noGemsString,
            _ => _noCoinsString,
        });
        _coinsIcon.Active = type == PriceType.Coins;
        _gemsIcon.Active = type == PriceType.Diamonds;
        _couponsIcon.Active = type == PriceType.Coupons;

        Play("appear_sad", loop: false, delay: 0);
        AudioAssistant.Shot("NoMoreMoves");
        base.Show(cb, args);
    }

    /// <summary>Lets the pet play a clip.</summary>
    public void Play(string animName, bool loop, float delay)
    {
        // The node is checked when the call comes, not when the delay ends, so a call on an
        // inactive popup is dropped and not kept for later.
        if (Node.ActiveInHierarchy) this.WaitForSeconds(delay, () => Pet.Play(animName, loop));
    }

    internal static void Register() => Templates.Register(Footprint.PopupCurrencyGuide, static () =>
    {
        var window = new PopupWindow(Footprint.PopupCurrencyGuide, "currency/short/title");
        var pet = window.AddPet(PetMood.Worried);
        var purse = window.AddPicture("Picture", "ui/picture_purse");
        // All three icons sit on the same spot of the purse picture, so Show must leave at most
        // one active. This one is made ahead because it needs a further component.
        var coupon = AddWish("coupon");
        coupon.Add(new MonthlyCollectionCouponImage());
        return window.For(new CurrencyGuideUI
        {
            Pet = pet,
            _coinsIcon = AddWish("coin"),
            _gemsIcon = AddWish("diamond"),
            _couponsIcon = coupon,
            _noCurrencyText = window.AddPhrase("Text", _noCoinsString, Theme.Text),
            _okButton = window.Buttons.AddMainButton("Ok", "network/ok"),
            _bgButton = window.Backdrop,
            coinViewParent = window.AddCurrencyPlace(),
        });

        // In the picture's thought bubble.
        Node AddWish(string icon) => purse.AddIcon(icon, icon, 170).At(240, 34).Node;
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        // A tap on the backdrop closes the popup just as the button does.
        _bgButton.Clicked += Back;
        _okButton.Clicked += Back;
    }
}
