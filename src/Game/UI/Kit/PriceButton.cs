using Shell;

namespace Purlpaws;

/// <summary>
/// The button for whatever costs money of the game. It only shows the price; paying is its listener's business. Nobody
/// pays a price that there was no time to read: while it moves or changes, or right after something has lain over it, a
/// click doesn't count. Nor does one by which a hand goes on with what it did before the price came.
/// </summary>
public sealed class PriceButton : KitButton
{
    /// <summary>The cells around it stir by less when the pointer comes.</summary>
    const float Moves = 40;

    /// <summary>Seconds until a player has surely noticed what came while the hand was about something else.</summary>
    const double Notice = 1, NoticeInTheWay = 1.5;

    /// <summary>Seconds after which a hand means what it presses even if it has never rested.</summary>
    const double Patience = 5;

    AnimatedUI? view;

    Vector2 place, before;
    string amount = "";
    double shownSince, readableSince;
    bool isMeant;

    public required PriceTag Price { get; init; }

    /// <summary>A click pays nothing yet: it opens the card of what is sold.</summary>
    public bool OpensCard { get; set; }

    /// <summary>It may come where the player is about to click on something else.</summary>
    public bool IsInTheWay { get; set; }

    /// <summary>It comes while the player thinks of the game, not of buying, and may go on clicking.</summary>
    public bool ComesUnasked { get; set; }

    /// <summary>The amount to pay.</summary>
    public TextProxy Amount => Price.discountText!;

    public override void OnPointerDown(PointerEvent pointer)
    {
        isMeant = OpensCard || IsMeant();
        base.OnPointerDown(pointer);
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        // A finger that was still swiping buys nothing.
        bool isSwipe = Vector2.Distance(pointer.Position, pointer.PressPosition) > DoublePress.Spot;
        if (isMeant && !isSwipe) base.OnPointerClick(pointer);
    }

    /// <summary>Whether the player knew of the price before the press.</summary>
    bool IsMeant()
    {
        double now = Time.Unscaled, uncovered = Core.GetOrDefault<UIManager>()?.UncoveredSince ?? readableSince;
        double readFor = now - Math.Max(readableSince, uncovered);
        if (readFor < DoublePress.Reaction) return false;

        double cameAt = Math.Max(shownSince, uncovered);
        bool wasNoticed = now - cameAt >= (IsInTheWay ? NoticeInTheWay : ComesUnasked ? Notice : 0);
        // Who asked for a price moves on to it without a rest. Who isn't sure whether a click has counted
        // goes on clicking where the hand is.
        double busySince = ComesUnasked ? UIEvents.BusySince : UIEvents.SpotBusySince;
        return wasNoticed && (busySince >= cameAt || readFor >= Patience);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        view = Node.GetAbove<AnimatedUI>();
        shownSince = readableSince = Time.Unscaled;
    }

    protected override void OnFrame()
    {
        var now = Node.Position;
        // The end of a longer way must not be added to the stir that comes later.
        if (now == before) place = now;
        before = now;
        // A popup that lands settles by less.
        bool stands = view is not { IsComing: true } && Vector2.Distance(place, now) < Moves;
        if (stands && amount == Amount.text) return;
        (place, amount, readableSince) = (now, Amount.text, Time.Unscaled);
    }
}

public static partial class Kit
{
    /// <summary>The middle of the old price and of the percentage, above the button's edge.</summary>
    const float PriceShoulder = 4;

    /// <param name="key">A word before the price, where there is room for one.</param>
    public static PriceButton AddPriceButton(this IHasNode parent, string name, ButtonKind kind = ButtonKind.Main,
        Action? clicked = null, string? key = null)
    {
        // Beside the button, where the card of an ability covers neither a number nor anything to press.
        var card = parent.AddRect("Offer", new(Theme.Sizes.IconButton)).Off();
        var (felt, content) = KitButton.AddWideFelt(parent, name);
        var style = KitButton.StyleOn(kind);
        if (key != null) content.AddPhrase("Text", key, style);
        var currency = content.AddIcon("Currency", "coin", 76);
        var amount = content.AddText("Amount", "", style);
        var (old, discount) = (felt.AddOldPrice(), felt.AddDiscountBadge("Discount"));
        return felt.Add(new PriceButton
        {
            Kind = kind,
            Content = content,
            Wired = clicked,
            Price = felt.Add(new PriceTag
            {
                canvasGroup = felt.GetOrAdd<CanvasGroup>(),
                priceText = old,
                discountText = amount,
                discountAmountLabel = discount.Text,
                discountAmountGroup = discount.Node.Add(new CanvasGroup()),
                discountAnimator = AddDiscountAnimator(felt, content, old, discount),
                discountBadgeRoot = card.Node,
                priceView = currency,
            }),
        });
    }

    /// <summary>A percentage lies on the right shoulder of what it makes cheaper, everywhere.</summary>
    public static Badge AddDiscountBadge(this IHasNode felt, string name) =>
        felt.AddBadge(name).Pinned(Anchor.TopRight, Badge.Overhang, PriceShoulder);

    /// <summary>Lets a <see cref="BindView"/> above fill the tag.</summary>
    public static PriceTag BindTo(this PriceTag tag, string key)
    {
        tag.Node.Add(new PriceBindField { key = key });
        return tag;
    }

    /// <summary>Adds the old price on the button's edge, where it takes no room from the price that counts.</summary>
    static TextProxy AddOldPrice(this IHasNode felt)
    {
        var label = felt.AddOrnament("Old Price", "ui/price_label", new(Badge.Size))
            .WithPivot(Anchor.Left).At(Anchor.TopLeft, -Badge.Overhang, PriceShoulder);
        label.Node.Active = false;
        var row = label.MakeStack(Axis.Across, 0, new Edges(24, 24, 0, 4));
        // Behind the digits, which stay legible.
        row.AddOrnament("Strike", "ui/strike").Pinned(Anchor.Center).Fill(Edges.Of(10, 24)).Node.LocalRotation = 8;
        return row.AddText("Old Amount", "", Theme.OldPrice);
    }

    /// <summary>
    /// The old price and the percentage pop up while there is a discount, and the price keeps clear of them.
    /// </summary>
    static Animator AddDiscountAnimator(Node tag, Stack content, TextProxy oldPrice, Badge discount)
    {
        const float clearance = 8;
        var middle = content.Node.Rect!.AnchoredPosition;
        var (label, badge) = (oldPrice.Node.Parent!, discount.Node);
        var plain = new Clip("plain", 0).Do(_ =>
        {
            label.Active = badge.Active = false;
            content.Node.Rect.AnchoredPosition = middle;
        });
        var reduced = new Clip("reduced", 0.45f).Show(label).Show(badge)
            .Do(_ => content.Node.Rect.AnchoredPosition = middle - new Vector2(0, clearance))
            .Scale(label, (0, 0), (0.25f, 1)).WithEase(Theme.Motion.Come)
            .Scale(badge, (0.15f, 0), (0.45f, 1)).WithEase(Theme.Motion.Come);
        return tag.Add(new Animator { Clips = { plain, reduced } }
            .When(static it => it.Flag(PriceTag.IsDiscountActive), play: "reduced", from: "plain")
            .When(static it => !it.Flag(PriceTag.IsDiscountActive), play: "plain", from: "reduced"));
    }
}
