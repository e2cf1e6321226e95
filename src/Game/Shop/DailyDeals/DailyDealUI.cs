/*
 * Presents a deal together with the package that sells the same thing at its usual price. Setup
 * finds both packages, Show fills in the title, old price and timer, and ShowBonus then plays the
 * entrance from the hidden pose that OnCreate prepared. TakeBonusAway and LetBonusLeave undo that
 * entrance. FashionDailyDealUI uses the same course with another title and another source for the
 * usual package.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>The deal of the day: the thing rises into the window, with its usual price struck through.</summary>
public class DailyDealUI : DailyDealPopup
{
    const float Rise = 280, RiseTime = 0.6f, TapeTime = 0.4f, TextTime = 0.25f, TapeDelay = 0.1875f, LongestLoad = 1;

    readonly TextProxy thing;
    readonly Image _tape;
    readonly TextProxy _bonusText;
    readonly CanvasGroup seen;

    public DailyDealUI(PopupWindow window) : base(window)
    {
        thing = window.AddText("Thing", "", Theme.Heading);
        thing.Node.MoveFirst();
        _tape = Stand.AddOrnament("Tape", "shop/badge", new(330, 90)).At(350, 150);
        var small = Theme.Number with { Size = 46 };
        _bonusText = _tape.AddPhrase("Text", "store/daily_deal/only_today", small, new(270, 76)).At(-14, 3);
        // Keeps the whole stand unseen until ShowBonus fades it in.
        seen = Stand.Node.Add(new CanvasGroup { Alpha = 0 });
    }

    protected virtual string TitleKey => "store/daily_deal";

    public virtual void Setup(ShopOfferData offer, ShopOfferInstanceData instance) =>
        Setup(offer, instance, offer.giftItem);

    public void ShowOldPrice(Package package)
    {
        if (_package != null) _priceTag.ShowUsual(package.Price, _package.Price);
    }

    public override void Show(Action? cb = null, params object?[] args)
    {
        // Read before base.Show, so that the reason set at the end rests on how the popup was
        // opened.
        bool isFromIcon = AnalyticsIapReasons.Get() == AnalyticsIapReasons.Init_HUDicon;
        base.Show(cb, args);
        if (_giftPackage != null) ShowOldPrice(_giftPackage);
        itemTitle.text = LocalizedString.Of(TitleKey);
        // False when there is no instance or its end has passed, so the next line can rely on the
        // instance.
        _timer.Node.Active = _instance?.endAt > UnbiasedTime.Now;
        if (_timer.Node.Active) _timer.Setup(_instance!.endAt);
        AnalyticsIapReasons.Set(isFromIcon ? AnalyticsIapReasons.Init_HUDicon : AnalyticsIapReasons.Init_OfferPopup);
    }

    /// <param name="usualPackage">The GUID of the package that sells the thing at its usual price.</param>
    protected void Setup(ShopOfferData offer, ShopOfferInstanceData instance, string? usualPackage)
    {
        (_instance, _giftPackage) = (instance, Find(usualPackage));
        // A missing deal package stops the setup, while a missing usual package only leaves the
        // old price out in Show.
        var deal = Find(offer.shopItem) ?? throw new KeyNotFoundException($"The store has no package {offer.shopItem}");
        Setup(deal, null, 0);
        thing.text = DailyItem?.localizedName.value ?? "";
        thing.Node.Active = thing.text != "";
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The starting pose for ShowBonus: the stand 280 too low, the tape without width, its text
        // clear and the picture tilted.
        Stand.At(0, -Rise);
        _tape.Node.LocalScale = new Vector2(0, 1);
        _bonusText.Label!.Alpha = 0;
        bonusItemImg.Node.LocalRotation = 12;
    }

    protected override IEnumerator ShowBonus()
    {
        // Nothing closes or buys before the show: a picture that never comes must not hold it up.
        var (filling, latest) = (FillBonus(), Time.Now + LongestLoad);
        filling.Forget();
        // Goes on when the picture is ready or after one second, whichever comes first. FillBonus
        // keeps running after that, so a late picture still appears.
        yield return Wait.For(() => filling.IsCompleted || Time.Now >= latest);
        seen.FadeTo(1, TextTime);
        Stand.SlideYTo(0, RiseTime).WithEase(Ease.OutBack);
        // Starts at 0.42 and takes 0.3, so the picture comes upright at 0.72 s, shortly after the
        // rise of 0.6 s has ended.
        bonusItemImg.Node.TurnLocalTo(0, 0.3f).After(0.42f);
        var oldPrice = _priceTag.priceText!.Node.Parent!;
        oldPrice.TurnLocalTo(-20, 2).After(0.2f).WithEase(Ease.OutElastic);
        // A long price would fall onto the button's word.
        oldPrice.Rect!.SlideYTo(40, 0.3f).After(0.2f);
        yield return Wait.Seconds(RiseTime);
        ShowTimer();
        // Waits for the tape to open fully, as its text would otherwise show on a strip that is
        // still narrow.
        yield return _tape.Node.ScaleTo(1, TapeTime);
        _bonusText.Label!.FadeTo(1, TextTime);
    }

    protected override void TakeBonusAway()
    {
        _bonusText.Label!.FadeTo(0, TextTime);
        // The text fades for 0.25 s and the tape starts to close after 0.1875 s, when three
        // quarters of that fade are over.
        _tape.Node.ScaleTo(0, TapeTime).After(TapeDelay);
    }

    protected override void LetBonusLeave()
    {
        Stand.SlideYTo(-Rise, BonusLeaveTime).WithEase(Ease.OutBack);
        seen.FadeTo(0, TextTime);
    }

    async Task FillBonus()
    {
        var item = DailyItem;
        // False for a missing item too, so the label is hidden before the method returns.
        _fashionPower.Node.Active = item is { itemTag: not ItemTag.CatItem, FashionPower: > 0 };
        if (item == null) return;
        _fashionPowerText.Say("store/daily_deal_fashion_power", item.FashionPower);
        if (item.itemTag == ItemTag.CatItem)
        {
            await bonusItemImg.SeatPet(_giftPackage!);
            return;
        }
        var picture = await ShopViews.SpriteOf(item, this);
        // The popup may have been destroyed while the picture was loading.
        if (this.IsAlive()) bonusItemImg.ShowOrHide(picture);
    }
}

/// <summary>The deal of a contest's week, on the thing that was noted when the offer began.</summary>
public sealed class FashionDailyDealUI(PopupWindow window) : DailyDealUI(window)
{
    protected override string TitleKey => "store/offers/fashion_week_daily_deal";

    /// <summary>
    /// DailyDealsController notes the usual package here when a deal begins, so a running deal
    /// keeps its thing even if the offer is configured anew.
    /// </summary>
    public override void Setup(ShopOfferData offer, ShopOfferInstanceData instance) =>
        Setup(offer, instance, instance.additionalParams?.FirstOrDefault());
}
