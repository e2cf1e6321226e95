/*
 * Builds the boosters popup's nodes in code and hands the parts to BoostersPopupUI. Register files
 * Build under the popup's footprint, which has to happen before that template is created.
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

        var description = window.AddText("Description", "", Theme.Text);
        var number = window.AddRow("Number", Theme.Space.Normal);
        var buy = window.AddBuyButton(out var price);
        var badge = buy.AddDiscountBadge("Stack Badge");
        var glow = badge.AddOrnament("Glow", "board/fx/glow", new(200)).Pinned(Anchor.Center);
        // Ahead of its siblings, so that the badge's other children are drawn over it.
        glow.Node.MoveFirst();
        // The ribbon's Image and the CanvasGroup sit on one node, the badge's, so hiding either
        // hides both. No booster descriptions are set here, so the text falls back to the
        // package's own.
        return window.For(new BoostersPopupUI
        {
            itemTitle = window.TitleSetByCode(),
            itemImage = picture,
            itemDescription = description,
            _ribbonDiscount = badge.Node.Get<Image>()!,
            _stackDiscountBadgeGlow = glow,
            _stackDiscountBadgeGroup = badge.Node.Add(new CanvasGroup()),
            _stackDiscountAmount = badge.Text,
            minusButton = number.AddIconButton("Fewer", ButtonKind.Second, "minus"),
            counterText = number.AddNumberField(),
            plusButton = number.AddIconButton("More", ButtonKind.Second, "plus"),
            applyButton = buy,
            priceTag = price,
            crossButton = window.AddCloseButton(),
            backBackGround = window.Backdrop,
            transparentBg = window.Backdrop.Node.Get<Image>()!,
            coinsParent = window.AddCurrencyPlace(),
        });
    }
}
