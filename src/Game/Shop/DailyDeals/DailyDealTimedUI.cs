/*
 * Shows an offer that runs for a limited time, with an occasion's name and a holiday picture when
 * extra data supplies them. DailyDealsController calls Setup, awaits PrepareToShow and only then
 * shows the popup, because PrepareToShow reads the instance and extra data that Setup stores.
 * ShowBonus later brings in the timer that PrepareToShow has set.
 */
using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>A deal for a holiday, with its name and its decoration. Await <see cref="PrepareToShow"/> first.</summary>
public sealed class DailyDealTimedUI : DailyDealPopup
{
    readonly TextProxy _titleOfferName;
    readonly Image _specialBgImage;

    ShopOfferExtraData? _offerExtraData;

    public DailyDealTimedUI(PopupWindow window) : base(window)
    {
        _specialBgImage = Stand.AddOrnament("Holiday", null, new(Theme.Sizes.BodyWidth, 540));
        (_specialBgImage.KeepsShape, _specialBgImage.Enabled) = (true, false);
        _specialBgImage.Node.MoveFirst();
        _titleOfferName = window.AddText("Occasion", "", Theme.Heading);
        _titleOfferName.Node.MoveFirst();
    }

    /// <summary>
    /// Empty without extra data, in which case PrepareToShow ends before it loads a picture.
    /// </summary>
    string Holiday => _offerExtraData?.miscDbElement ?? "";

    public void Setup(
        Package package, ShopOfferInstanceData offerInstance, ShopOfferData offer, ShopOfferExtraData? extraData)
    {
        Setup(package, null, 0);
        (_instance, _offerExtraData, _giftPackage) = (offerInstance, extraData, Find(offer.giftItem));
    }

    public async Task PrepareToShow()
    {
        _timer.Node.Active = true;
        _timer.Setup(_instance?.endAt ?? UnbiasedTime.Now);
        // The comparison is false for a missing instance as well as for a deal that has ended.
        if (_instance?.endAt > UnbiasedTime.Now) _timer.Scaled(1);
        _titleOfferName.text = _offerExtraData?.extraLocalizedText.value ?? "";
        _titleOfferName.Node.Active = _titleOfferName.text != "";
        if (string.IsNullOrEmpty(DailyItemGuid)) GameLogger.Error("Daily Deal Item Guid is NULL or empty");

        _fashionPower.Node.Active = DailyItem != null;
        if (DailyItem is { } item) await ShowItem(item);
        if (Holiday == "" || Core.Get<HolidaysDB>() is not { } holidays) return;
        // Registered before the load starts, so that a popup closed halfway through still unloads
        // the holiday's pictures. The database itself may be gone by then.
        DestroyToken.Register(() => holidays.Alive()?.UnloadPopup(Holiday));
        _specialBgImage.ShowOrHide(await holidays.GetPopupSpriteByNameAsync(Holiday, DestroyToken));
    }

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        itemTitle.text = LocalizedString.Of("store/special_offer");
    }

    protected override IEnumerator ShowBonus()
    {
        yield return Wait.Seconds(0.3f);
        ShowTimer();
        yield return Wait.Seconds(0.4f);
    }

    async Task ShowItem(Item item)
    {
        _fashionPowerText.Say("store/special_offer_fashion_power", item.FashionPower);
        if (await ItemLease.Borrow(item, Node, DestroyToken) is not { } view) return;
        bonusItemImg.ShowOrHide(view.GetPartSprite(EItemPartViewMode.ChestView));
        if (view.seasonalPopupParams is not { enabled: true } own) return;
        bonusItemImg.Scaled(own.scale).Node.LocalPosition = own.offset;
        // Scale and offset are replaced, but the rotation is added to the present one, so this
        // must run once per popup.
        bonusItemImg.Node.LocalRotation += own.ZRotation;
    }
}
