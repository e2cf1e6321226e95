namespace Purlpaws;

/// <summary>An amount of a currency that rises from a place and fades.</summary>
public sealed class CurrencyBubble : Component
{
    // The whole sequence eases out: its beginning takes less time than these say, and its end more.
    const float GrowTime = 0.2f, SettleTime = 0.15f, RiseStart = 0.9f, RiseTime = 0.9f, Rise = 130;

    /// <summary>How the amount is written, and its picture.</summary>
    readonly record struct CurrencyBubbleEntry(PriceType type, Color color, string sprite);

    static readonly CurrencyBubbleEntry[] currencyEntries =
    [
        new(PriceType.Coins, Theme.Colors.Reward, "ui/icon_coin"),
        new(PriceType.Diamonds, Theme.Colors.Ice, "ui/icon_diamond"),
        new(PriceType.Coupons, Theme.Colors.Blush, "ui/icon_coupon"),
    ];

    public required Label text { get; init; }
    public required Image icon { get; init; }
    public PriceType type { get; private set; } = PriceType.None;
    public int amount { get; private set; }

    public static void CurrencyBubbling(Node at, PriceType type, int amount) =>
        CurrencyBubbling(at.Position, type, amount);

    /// <param name="place">As the main camera sees it.</param>
    public static void CurrencyBubbling(Vector2 place, PriceType type, int amount)
    {
        if (Helpers.CreateInstance<CurrencyBubble>(Footprint.CurrencyBubble) is not { } bubble) return;
        bubble.Node.Position = place;
        (bubble.type, bubble.amount) = (type, amount);
    }

    internal static void Register() => Templates.Register(Footprint.CurrencyBubble, static () =>
    {
        var bubble = new Node(Footprint.CurrencyBubble) { Layer = "UI" };
        bubble.Add(new UIRect());
        // Over the board and what flies there, but below the menu, which stops the time and so the bubble.
        bubble.Add(new Canvas { SortingLayer = DrawLayers.UI, SortingOrder = 50 });
        return bubble.Add(new CurrencyBubble
        {
            icon = bubble.AddImage("Icon", null, new(110)).At(-80, 0),
            text = bubble.AddLabel("Amount", "", Theme.Title).WithPivot(Anchor.Left).At(-14, 0),
        }).Node;
    });

    protected override void OnCreate()
    {
        Node.LocalScale = new Vector2(0.4f);
        text.Alpha = icon.Alpha = 0;
        icon.CatchesTouches = false;
    }

    protected override void OnStart()
    {
        text.Text = $"{amount}";
        int known = Array.FindIndex(currencyEntries, entry => entry.type == type);
        icon.Enabled = known >= 0;
        if (known >= 0)
        {
            text.Color = currencyEntries[known].color.WithAlpha(0);
            icon.Sprite = Art.Get(currencyEntries[known].sprite);
        }

        new Sequence()
            .Append(Node.ScaleTo(1.15f, GrowTime))
            .Append(Node.ScaleTo(1, SettleTime))
            .Insert(0, text.FadeTo(1, GrowTime))
            .Insert(0, icon.FadeTo(1, GrowTime))
            .Insert(RiseStart, Node.MoveYTo(Node.Position.Y + Rise, RiseTime))
            .Insert(RiseStart, text.FadeTo(0, RiseTime))
            .Insert(RiseStart, icon.FadeTo(0, RiseTime))
            .WithEase(Ease.OutSine)
            .Completed(() => Node.Destroy());
    }
}
