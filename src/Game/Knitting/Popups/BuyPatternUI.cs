/*
 * Shows a number of packs and the price for all of them. Show binds the opener's values to the
 * keyed parts, and ChangeCount keeps the number in range and refreshes both texts. Count and Price
 * are the only state; the purchase itself is left to the opener. Back and a click on the backdrop
 * both go through the cross button, so closing takes a single path.
 */
using System.Globalization;

namespace Purlpaws;

/// <summary>Asks how many packs of a pattern are wanted. Its opener binds its parts, buys, and closes it.</summary>
public sealed class BuyPatternUI : AnimatedUIBackable
{
    const int MostPacks = 100;

    /// <summary>
    /// Knows "txt-title", "txt-description", "txt-count", "obj-priceTag", "img-preview", "btn-cross", "btn-purchase",
    /// "btn-plus" and "btn-minus".
    /// </summary>
    public required BindView bindView { get; init; }

    public required KitButton Fewer { get; init; }
    public required TextProxy countText { get; init; }
    public required TextProxy priceText { get; init; }

    public int Count { get; private set; } = 1;

    /// <summary>The price of one pack.</summary>
    public float Price { get; set; }

    public override void Back() => ButtonOf("btn-cross")?.Click();

    /// <param name="args">Its <see cref="BindParams"/>.</param>
    public override void Show(Action? cb = null, params object?[] args)
    {
        // Bound before the base shows the popup, so that it does not appear with empty parts.
        // Other arguments are passed on unbound.
        if (args is [BindParams values, ..]) bindView.Bind(values);
        base.Show(cb, args);
    }

    public void ChangeCount(int step)
    {
        // Steps beyond the range stop at its ends: 1 with a step of -1 stays 1, and 98 with a step
        // of 5 becomes 100.
        Count = Math.Clamp(Count + step, 1, MostPacks);
        UpdateCountText();
        UpdatePriceText();
    }

    /// <summary>Switches off purchase and cross, once a purchase has begun.</summary>
    public void RemoveListeners()
    {
        // A key without a button is passed over, since ButtonOf then gives null.
        ButtonOf("btn-purchase")?.Enabled = false;
        ButtonOf("btn-cross")?.Enabled = false;
    }

    public void UpdateCountText()
    {
        countText.text = $"{Count} {(Count == 1 ? YarnKit.OneSpool : YarnKit.ManySpools).value}";
        // Only the look changes here; the clamp in ChangeCount is what stops the number at 1.
        Fewer.LooksDisabled = Count == 1;
    }

    /// <summary>
    /// Setting Price does not refresh the text, and OnCreate writes only the count, so this has to
    /// be called once Price is known. The invariant culture gives a decimal point in every
    /// language: 2.5 for 3 packs reads "7.5".
    /// </summary>
    public void UpdatePriceText() => priceText.text = (Price * Count).ToString(CultureInfo.InvariantCulture);

    internal static void Register() => Templates.Register(Footprint.PopupPattern, static () =>
    {
        var window = new PopupWindow(Footprint.PopupPattern, "shop/title");
        window.TitleSetByCode().BindTo("txt-title");
        var field = window.AddYarnField(500);
        field.AddOrnament("Preview", null, new(370)).At(0, 30).BindTo("img-preview").KeepsShape = true;
        field.AddText("In One Pack", "", Theme.Count with { Size = 96 }, new(320, 134)).At(0, -146)
            .BindTo("txt-count", "×0");
        window.AddText("Description", "", Theme.Text).BindTo("txt-description");

        var number = window.AddRow("Number", Theme.Space.Normal);
        var fewer = number.AddIconButton("Fewer", ButtonKind.Second, "minus");
        fewer.BindTo("btn-minus");
        var count = number.AddNumberField();
        number.AddIconButton("More", ButtonKind.Second, "plus").BindTo("btn-plus");

        var buy = window.AddBuyButton(out var price);
        buy.BindTo("btn-purchase");
        price.BindTo("obj-priceTag");
        // The backdrop clicks the cross, so whatever the opener bound to "btn-cross" runs for
        // both.
        window.Backdrop.Wired = window.AddCloseButton().BindTo("btn-cross").Click;
        return window.For(new BuyPatternUI
        {
            bindView = window.Panel.Frame.Node.Add(new BindView()),
            Fewer = fewer,
            countText = count,
            priceText = buy.Amount,
        });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        UpdateCountText();
    }

    /// <summary>
    /// Looks the button up by its bind key; null if the key has no field or its node no button.
    /// </summary>
    Button? ButtonOf(string key) => HelpersUI.GetBindView<ButtonBindField>(bindView, key)?.Node.Get<Button>();
}
