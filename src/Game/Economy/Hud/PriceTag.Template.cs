namespace Purlpaws;

public static partial class Kit
{
    /// <summary>A price on a dark strip, in its currency's colour.</summary>
    public static PriceTag AddPriceTag(this IHasNode parent, string name)
    {
        var tag = parent.AddTag(name, "coin");
        var glow = tag.AddOrnament("Glow", "board/fx/glow", new(190)).Pinned(Anchor.Left, 44);
        glow.Node.MoveFirst();
        var amount = tag.AddText("Amount", "", Theme.Number);
        // They stand on the strip's upper edge, clear of the amount.
        var marks = tag.AddRect("Marks").Pinned(Anchor.Center).Fill(new Edges(0, -12, -30, 0));
        var (old, discount) = (AddOldPrice(marks.Node), marks.AddBadge("Discount"));
        return tag.Node.Add(new PriceTag
        {
            canvasGroup = tag.Node.Add(new CanvasGroup()),
            priceText = old,
            discountText = amount,
            discountAmountLabel = discount.Text,
            discountAnimator = AddDiscountAnimator(tag.Node, old, discount),
            discountBadgeRoot = tag.AddRect("Offer").Pinned(Anchor.TopRight).Node,
            priceView = tag.Part<Image>("Icon"),
            glow = glow,
            updatePriceFont = true,
        });
    }

    /// <summary>Lets a <see cref="PriceTag"/> fill the button, in place of its own <c>Show</c>.</summary>
    public static PriceTag WithPriceTag(this PriceButton button) => button.Node.Add(new PriceTag
    {
        canvasGroup = button.Node.GetOrAdd<CanvasGroup>(),
        priceText = button.OldAmount,
        discountText = button.Amount,
        discountAmountLabel = button.Discount.Text,
        discountAnimator = AddDiscountAnimator(button.Node, button.OldAmount, button.Discount),
        discountBadgeRoot = button.AddRect("Offer").At(Anchor.TopRight).Node,
        priceView = button.Currency,
    });

    /// <summary>Lets a <see cref="BindView"/> above fill the tag.</summary>
    public static PriceTag BindTo(this PriceTag tag, string key)
    {
        tag.Node.Add(new PriceBindField { key = key });
        return tag;
    }

    /// <summary>The old price and the percentage pop up while there is a discount.</summary>
    static Animator AddDiscountAnimator(Node tag, TextProxy oldPrice, Badge discount)
    {
        var (label, badge) = (oldPrice.Node.Parent!, discount.Node);
        var plain = new Clip("plain", 0).Do(_ => label.Active = badge.Active = false);
        var reduced = new Clip("reduced", 0.45f).Show(label).Show(badge)
            .Scale(label, (0, 0), (0.25f, 1)).WithEase(Theme.Motion.Come)
            .Scale(badge, (0.15f, 0), (0.45f, 1)).WithEase(Theme.Motion.Come);
        return tag.Add(new Animator { Clips = { plain, reduced } }
            .When(static it => it.Flag(PriceTag.IsDiscountActive), play: "reduced", from: "plain")
            .When(static it => !it.Flag(PriceTag.IsDiscountActive), play: "plain", from: "reduced"));
    }
}
