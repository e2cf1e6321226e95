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
        return window.For(new BoostersPopupUI
        {
            itemTitle = window.TitleSetByCode(),
            itemImage = picture,
            itemDescription = description,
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
