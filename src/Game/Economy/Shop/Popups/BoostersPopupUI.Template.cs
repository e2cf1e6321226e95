/*
 * Builds the popup that sells boosters and registers the builder under its footprint. Build lays
 * out the window from top to bottom, then hands the finished parts to a BoostersPopupUI, whose
 * other code fills in the empty texts.
 */
namespace Purlpaws;

public sealed partial class BoostersPopupUI
{
    internal static void Register() => Templates.Register(Footprint.PopupBoosters, Build);

    static Node Build()
    {
        const float pictureScale = 1.9f;
        var window = new PopupWindow(Footprint.PopupBoosters, "shop/title");
        var picture = window.AddShopWindow();
        picture.Node.LocalScale = new Vector2(pictureScale);
        // Ribbon and badge hang on the picture's parent, so the picture's scale of 1.9 doesn't
        // enlarge them.
        var stand = picture.Node.Parent!;

        var ribbon = stand.AddOrnament("Stack Ribbon", "shop/tails", new(136, 152)).At(334, 30);
        var badge = stand.AddRect("Stack Badge").At(334, 124);
        var glow = badge.AddOrnament("Glow", "board/fx/glow", new(260));
        var rosette = badge.AddOrnament("Rosette", "shop/rosette", new(190));
        var percent = rosette.AddText("Percent", "", Theme.Number with { Size = 56 }, new(164, 96));
        // Both start hidden. Glow, rosette and percentage lie under the badge and go with it.
        ribbon.Node.Active = badge.Node.Active = false;

        var description = window.AddText("Description", "", Theme.Text);
        var number = window.AddRow("Number", Theme.Space.Normal);
        // The initializers run in the order written, and some add nodes: minus, number field and
        // plus enter the row in that order, and AddBuyButton must come before priceTag, which uses
        // its out value.
        return window.For(new BoostersPopupUI
        {
            itemTitle = window.TitleSetByCode(),
            itemImage = picture,
            itemDescription = description,
            _countImage = stand.AddAmount(),
            _ribbonDiscount = ribbon,
            _stackDiscountBadgeGlow = glow,
            _stackDiscountBadgeGroup = badge.Node.Add(new CanvasGroup()),
            _stackDiscountAmount = percent,
            minusButton = number.AddIconButton("Fewer", ButtonKind.Second, "minus"),
            counterText = number.AddNumberField(),
            plusButton = number.AddIconButton("More", ButtonKind.Second, "plus"),
            applyButton = window.AddBuyButton(out var price),
            priceTag = price,
            crossButton = window.AddCloseButton(),
            backBackGround = window.Backdrop,
            transparentBg = window.Backdrop.Node.Get<Image>()!,
            coinsParent = window.AddCurrencyPlace(),
        });
    }
}
