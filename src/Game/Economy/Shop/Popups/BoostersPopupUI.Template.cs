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
        var stand = picture.Node.Parent!;

        var ribbon = stand.AddOrnament("Stack Ribbon", "shop/tails", new(170, 190)).At(360, 30);
        var badge = stand.AddRect("Stack Badge").At(360, 140);
        var glow = badge.AddOrnament("Glow", "board/fx/glow", new(300));
        var percent = badge.AddRosette("Rosette", 220).Part<TextProxy>("Percent");
        ribbon.Node.Active = badge.Node.Active = false;

        var description = window.AddText("Description", "", Theme.Text);
        var number = window.AddRow("Number", Theme.Space.Normal);
        return window.For(new BoostersPopupUI
        {
            itemTitle = window.TitleSetByCode(),
            itemImage = picture,
            itemDescription = description,
            _countImage = stand.AddTimes("Count", 110).At(230, -150),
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
