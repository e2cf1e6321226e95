/*
 * Sells a yarn package until a deadline, or until a predicate says that the offer no longer holds.
 * Setup stores both and must come before Show, which hooks the timer, sets it and fills in the
 * deal. Timer updates ask the predicate; a refusal or the expiry leads to CloseByItself, which
 * invokes onDeclineClick and leaves the hiding to the owner. Hide unhooks the timer again.
 */
namespace Purlpaws;

/// <summary>
/// Offers yarn for a time, and declines by itself when the offer has run out. Nothing opens it today.
/// </summary>
public sealed class YarnOfferUI : BaseOfferPackPopupUI
{
    const float ViewScale = 1.7f;
    const int ViewOrder = 33;

    readonly TextProxy _count, _desriptionText;

    DateTime _expirationDate;
    Predicate<string> _offerCheckFunc = static _ => true;
    string _offerGUID = "";

    YarnOfferUI(PopupWindow window) : base(window)
    {
        _count = itemImage.Node.Parent!.AddAmount();
        _desriptionText = window.AddText("Description", "", Theme.Text);
    }

    /// <param name="offerCheckFunc">Whether the offer of that GUID still holds.</param>
    public void Setup(Package package, DateTime expirationDate, string offerGUID, Predicate<string> offerCheckFunc,
        int externalDiscount)
    {
        (_expirationDate, _offerGUID, _offerCheckFunc) = (expirationDate, offerGUID, offerCheckFunc);
        SetAnalyticLocation(AnalyticsIapReasons.Init_YarnOffer);
        // Without a sprite, the base leaves itemImage alone and ShowYarn fills it. The call must
        // name the base, as the override below leads back into this method.
        base.Setup(package, null, externalDiscount);
    }

    public override void Setup(Package pkg, Sprite? spr, int discount) =>
        Setup(pkg, DateTime.MinValue, "", static _ => true, discount);

    public override void Show(Action? cb = null, params object?[] args)
    {
        // Both ways out stay shut until the opening has finished and the callback below frees
        // them.
        crossButton.Interactable = backBackGround.Interactable = false;
        base.Show(() =>
        {
            crossButton.Interactable = backBackGround.Interactable = true;
            cb.SafeInvoke();
            _canBeAutoClosed = true;
            if (_discount > 0) _priceTag.ForceActivateDiscountAnimation();
        }, args);

        // Hooked before ShowDeal sets the timer. A package without entries gets no deal, and its
        // timer isn't set here.
        _timer.OnTimeExpired += CloseByItself;
        _timer.OnTimeUpdate += CheckOffer;
        if (_package is { entryData: [var first, ..] } package) ShowDeal(package, first.quantity);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        _timer.OnTimeExpired -= CloseByItself;
        _timer.OnTimeUpdate -= CheckOffer;
        base.Hide(cb, args);
    }

    internal static void Register() => Register(Footprint.PopupYarnOffer, static window => new YarnOfferUI(window));

    void ShowDeal(Package package, int quantity)
    {
        _timer.Node.Active = true;
        _timer.Setup(_expirationDate);
        _timer.UpdateCounters(TimeSpan.Zero);

        var yarn = package.FirstItem();
        itemTitle.text = package.localizedName.value;
        _desriptionText.text =
            package.localizedDescription.Format(quantity, yarn?.localizedName.value, package.discountPerCent.Value);
        _count.text = $"*{Kit.Digits(quantity)}";
        // The discount's animation is skipped here because Show's callback plays it once the popup
        // is open.
        _priceTag.Init(package.Price, discount: _discount, skipDiscountAnimation: true);
        ShowYarn(yarn).Forget();
    }

    async Task ShowYarn(Item? yarn)
    {
        // If no view comes back, itemImage stays as it is.
        if (await ShopViews.CopyOf(yarn, DestroyToken) is not { Node: var view }) return;

        // Only the Image component goes off; its node must stay active to carry the view.
        itemImage.Enabled = false;
        view.SetParent(itemImage.Node, keepWorld: false);
        view.LocalScale = new Vector2(ViewScale);
        Helpers.SetRendererLayerAndOrder(view, DrawLayers.Popup, ViewOrder);
    }

    void CheckOffer()
    {
        if (!_offerCheckFunc(_offerGUID)) CloseByItself();
    }

    void CloseByItself()
    {
        // False until the opening has finished, and again once a purchase starts, so the popup
        // doesn't decline in the middle of a payment.
        if (!_canBeAutoClosed) return;

        _timer.Enabled = false;
        _timer.UpdateCounters(TimeSpan.Zero);
        onDeclineClick?.Invoke();
    }
}
