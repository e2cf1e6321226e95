namespace Purlpaws;

/// <summary>A button that says what it costs. It only shows the price; paying is its listener's business.</summary>
public sealed class PriceButton : KitButton
{
    public required Image Currency { get; init; }
    public required TextProxy Amount { get; init; }

    /// <summary>The price before a discount, struck through, on a label of its own.</summary>
    public required TextProxy OldAmount { get; init; }

    /// <summary>Stands in place of an amount of nothing.</summary>
    public required TextProxy Free { get; init; }

    public required Badge Discount { get; init; }

    /// <param name="amount">What is to be paid.</param>
    /// <param name="before">The price without its discount, if there is one.</param>
    public void Show(Sprite? currency, int amount, int before = 0)
    {
        bool isFree = amount <= 0, isReduced = before > Math.Max(amount, 0);
        Currency.Sprite = currency;
        Currency.Node.Active = currency != null && !isFree;
        Amount.text = Kit.Digits(amount);
        (Amount.Node.Active, Free.Node.Active) = (!isFree, isFree);
        OldAmount.Node.Parent!.Active = Discount.Node.Active = isReduced;
        if (!isReduced) return;
        OldAmount.text = Kit.Digits(before);
        Discount.Text.Say("ui/discount/badge/value", (int)Math.Round(100 - 100.0 * amount / before));
    }
}

public static partial class Kit
{
    /// <param name="key">A word before the price, where there is room for one.</param>
    public static PriceButton AddPriceButton(this IHasNode parent, string name, ButtonKind kind = ButtonKind.Main,
        Action? clicked = null, string? key = null)
    {
        var (felt, content) = KitButton.AddWideFelt(parent, name);
        var style = KitButton.StyleOn(kind);
        if (key != null) content.AddPhrase("Text", key, style);
        var currency = content.AddIcon("Currency", "coin", 76);
        var amount = content.AddText("Amount", "", style);
        var free = content.AddPhrase("Free", "ui/shop-price-free", style);
        free.Node.Active = false;
        return felt.Add(new PriceButton
        {
            Kind = kind,
            Content = content,
            Wired = clicked,
            Currency = currency,
            OldAmount = AddOldPrice(felt),
            Amount = amount,
            Free = free,
            Discount = felt.AddBadge("Discount"),
        });
    }

    /// <summary>On the button's edge, where it takes no room from the price that counts.</summary>
    internal static TextProxy AddOldPrice(this IHasNode felt)
    {
        var label = felt.AddOrnament("Old Price", "ui/price_label").WithPivot(Anchor.Left).At(Anchor.TopLeft, -6, -4);
        label.Node.Active = false;
        var row = label.MakeStack(Axis.Across, 0, Edges.Of(22, 0));
        // Behind the digits, which stay legible.
        row.AddOrnament("Strike", "ui/strike").Pinned(Anchor.Center).Fill(Edges.Of(4, 18)).Node.LocalRotation = 10;
        return row.AddText("Old Amount", "", Theme.OldPrice);
    }
}
