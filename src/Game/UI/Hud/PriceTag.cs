using System.Collections;
using System.Globalization;
using Purlpaws.MonthlyCollection.Views;

namespace Purlpaws;

/// <summary>Shows a <see cref="Price"/>, rounded and discounted exactly as the store will charge it.</summary>
public class PriceTag : Component
{
    public const string IsDiscountActive = nameof(IsDiscountActive), IsRealCurrency = nameof(IsRealCurrency);

    /// <summary>How a discount is written, everywhere.</summary>
    public const string DISCOUNT_KEY = "ui/discount/badge/value";

    const string PRICE_FREE_KEY = "ui/shop-price-free";
    const string PRICE_STORE_FORMAT = "{0:N2}", PRICE_DEFAULT_FORMAT = "{0:N0}";
    const float CountTime = 0.5f, StoreGlowScale = 1.3f;

    static readonly Color _coinGlowColor = Color.Parse("#FFFFDD").WithAlpha(191 / 255f);
    static readonly Color _gemGlowColor = Color.Parse("#B5EEFF").WithAlpha(191 / 255f);

    MonthlyCollectionCouponImage? _couponImage;

    readonly string _priceSeparator = CultureInfo.CurrentCulture.NumberFormat.NumberGroupSeparator;

    /// <summary>The group over the whole tag, for callers who let touches through it.</summary>
    public CanvasGroup? canvasGroup { get; init; }

    /// <summary>The price before its discount; without a <see cref="discountText"/>, the price to pay.</summary>
    public TextProxy? priceText { get; init; }

    /// <summary>The price to pay.</summary>
    public TextProxy? discountText { get; init; }

    public TextProxy? discountAmountLabel { get; init; }

    /// <summary>The percentage with its ground.</summary>
    public CanvasGroup? discountAmountGroup { get; init; }

    /// <summary>Whether the screen has a badge of its own for the percentage.</summary>
    public bool IsPercentToldElsewhere
    {
        get;
        set
        {
            field = value;
            discountAmountGroup?.Alpha = value ? 0 : 1;
        }
    }

    /// <summary>Gets the values of <see cref="IsDiscountActive"/> and <see cref="IsRealCurrency"/>.</summary>
    public Animator? discountAnimator { get; init; }

    /// <summary>
    /// The place for the card of the ability that makes the thing cheaper; switched off while there is none.
    /// </summary>
    public Node? discountBadgeRoot { get; init; }

    /// <summary>The currency's icon.</summary>
    public Image? priceView { get; init; }

    public Image? glow { get; init; }

    /// <summary>Whether real money is written with its cents.</summary>
    public bool forceDotSeparator { get; init; } = true;

    /// <summary>The price is written in its currency's colour.</summary>
    public bool updatePriceFont { get; init; }

    public Color coinMaterial { get; init; } = Theme.Colors.Reward;
    public Color gemmaterial { get; init; } = Theme.Colors.Ice;

    /// <param name="multiplier">How many are bought.</param>
    /// <param name="discount">In percent; the one that the purchase will be given too.</param>
    /// <param name="skipDiscountAnimation">It waits for <see cref="ForceActivateDiscountAnimation"/>.</param>
    public void Init(
        Price price, int multiplier = 1, string pricePrefix = "", int discount = 0, bool skipDiscountAnimation = false)
    {
        discount = Math.Min(discount, Package.MostDiscount);
        float total = price.amount * multiplier;
        int without = Helpers.CalculatePriceWithDiscount(total, 0);
        int with = Helpers.CalculatePriceWithDiscount(total, discount);

        ShowTexts(pricePrefix + Written(without, price.type), pricePrefix + Written(with, price.type), discount);
        ShowIcon(price.type, isFree: with < 1);
        ShowColors(price.type);
        discountAnimator?.Set(IsRealCurrency, price.type == PriceType.Store);
        if (discount <= 0 || !skipDiscountAnimation) discountAnimator?.Set(IsDiscountActive, discount > 0);
    }

    /// <summary>
    /// Also shows the usual price of a thing that is cheaper today. Call it after <see cref="Init(Price, int, string,
    /// int, bool)"/>.
    /// </summary>
    public void ShowUsual(Price usual, Price now)
    {
        int percent = usual.type == now.type ? (int)(100 - 100 * now.amount / usual.amount) : 0;
        priceText?.text = Written(Helpers.CalculatePriceWithDiscount(usual.amount, 0), usual.type);
        discountAmountLabel?.Say(DISCOUNT_KEY, percent);
        discountAmountGroup?.Alpha = percent > 0 ? 1 : 0;
        discountAnimator?.Set(IsDiscountActive, true);
    }

    public void ForceActivateDiscountAnimation() => discountAnimator?.Set(IsDiscountActive, true);

    public void SetupDiscountBadge(Node badge)
    {
        KillCurrentBadge();
        discountBadgeRoot?.Active = true;
        badge.SetParent(discountBadgeRoot);
        badge.LocalPosition = Vector2.Zero;
    }

    public void KillCurrentBadge()
    {
        if (discountBadgeRoot == null) return;
        Helpers.DestroyTransformChilds(discountBadgeRoot);
        discountBadgeRoot.Active = false;
    }

    /// <summary>A routine that counts the price from one amount to another.</summary>
    public IEnumerator AnimatePrice(int from, int to)
    {
        yield return Tweens.Value(from, to, CountTime, amount =>
        {
            string digits = Kit.Digits((int)MathF.Floor(amount));
            priceText?.text = digits;
            discountText?.text = digits;
        }).LivingWith(this);
    }

    string Written(int amount, PriceType type)
    {
        if (amount < 1) return LocalizedString.Of(PRICE_FREE_KEY);
        if (!forceDotSeparator) return Kit.Digits(amount);
        string format = type == PriceType.Store ? PRICE_STORE_FORMAT : PRICE_DEFAULT_FORMAT;
        return string.Format(CultureInfo.CurrentCulture, format, amount).Replace(_priceSeparator, "");
    }

    void ShowTexts(string oldText, string newText, int discount)
    {
        if (priceText == null) return;
        priceText.text = discount > 0 && discountText != null ? oldText : newText;
        discountText?.text = newText;
        discountAmountLabel?.Say(DISCOUNT_KEY, discount);
    }

    void ShowIcon(PriceType type, bool isFree)
    {
        if (priceView == null) return;
        priceView.Node.Active = !isFree && type is not (PriceType.None or PriceType.Store);
        if (!priceView.Node.Active) return;
        priceView.Sprite = Core.Get<StoreManager>()?.GetPriceSprite(type);
        if (type == PriceType.Coupons) ShowCoupon(priceView);
    }

    /// <summary>Coupons look as those of the month's collection, as soon as that is known.</summary>
    void ShowCoupon(Image icon)
    {
        _couponImage ??= icon.Node.Add(new MonthlyCollectionCouponImage { _image = icon, IsManualViewUpdate = true });
        if (_couponImage.IsInited) _couponImage.UpdateView();
        _couponImage.IsManualViewUpdate = false;
    }

    void ShowColors(PriceType type)
    {
        if (type == PriceType.None) return;
        bool isCoins = type == PriceType.Coins, isStore = type == PriceType.Store;
        glow?.Color = isCoins ? _coinGlowColor : isStore ? _gemGlowColor.WithAlpha(1) : _gemGlowColor;
        glow?.Node.LocalScale = new Vector2(isStore ? StoreGlowScale : 1);
        if (!updatePriceFont || isStore) return;
        (discountText ?? priceText)?.color = isCoins ? coinMaterial : gemmaterial;
    }
}
