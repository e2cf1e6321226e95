using Purlpaws.MonthlyCollection.Views;
using Purlpaws.Tutorial;

namespace Purlpaws;

public sealed partial class CoinView
{
    /// <summary>How much of the screen's head the bar takes.</summary>
    public const float Height = 216;

    internal static void Register() => Templates.Register(Footprint.CoinsTopbar, Build);

    static Node Build()
    {
        const float spacing = 26;
        var bar = Kit.NewScreen(Footprint.CoinsTopbar, DrawLayers.UI, sortingOrder: 10);
        (bar.AnchorMin, bar.Pivot) = (Engine.Anchor.TopLeft, Engine.Anchor.Top);
        (bar.SizeDelta, bar.AnchoredPosition) = (new Vector2(0, Height), Vector2.Zero);
        var row = bar.AddCenteredRow(Edges.Of(Theme.Space.Normal, 0), spacing);

        row.ForReadingWay(_ => row.Alignment = Turned(row.Alignment));

        // Those that few screens show come first, so that the others keep their places at the right.
        var coupons = AddHolder(row, "Coupons", "coupon", "Coupons count");
        var gems = AddHolder(row, "Gems", "diamond", "Gems count");
        var coins = AddHolder(row, "Coins", "coin", "Coins count");
        var power = AddHolder(row, "Fashion Power", "crown", "FashionPower count");
        coupons.Holder.Part<Image>("Icon").Node.Add(new MonthlyCollectionCouponImage());
        // Nothing sells money, so the buttons only tell how to earn it.
        coins.Button.Wired += () => Tooltip.Show(coins.Button, "currency/tip/coins");
        gems.Button.Wired += () => Tooltip.Show(gems.Button, "currency/tip/gems");
        // The collection says all about coupons where they are seen.
        coupons.Button.Enabled = coupons.Holder.Get<Button>()!.Enabled = false;
        power.Holder.Active = coupons.Holder.Active = false;

        var view = bar.Node.Add(new CoinView
        {
            btns = [new(PriceType.Coins, coins.Button, coins.Count), new(PriceType.Diamonds, gems.Button, gems.Count)],
            buyCoinsHolder = coins.Holder,
            buyGemsHolder = gems.Holder,
            fashionPowerHolder = power.Holder,
            couponsHolder = coupons.Holder,
            coinAnchor = coins.Button.Node,
            gemAnchor = gems.Button.Node,
            FashionPowerIconPos = power.Button.Node,
            _coinCount = coins.Count,
            _gemCount = gems.Count,
            _fashionPowerCount = power.Count,
            _couponsCount = coupons.Count,
            _fpButton = power.Button,
            blockObjs = bar.Node.GetAllBelow<BlockableObject>(inactive: true),
            layoutGroup = row,
            canvas = bar.Node.Get<Canvas>()!,
        });
        return view.Node;
    }

    /// <summary>
    /// A tag whose icon is its button. A press on the number counts too. Its width is fixed: a long number would push
    /// its neighbours away.
    /// </summary>
    static (Node Holder, Button Button, TextProxy Count) AddHolder(Stack row, string name, string icon, string word)
    {
        const float width = 328;
        var tag = row.AddTag(name, icon);
        tag.Node.Get<SizeFitter>()!.Width = false;
        tag.Node.Rect!.Width = width;
        var picture = tag.Part<Image>("Icon");
        picture.Node.Rect!.Size = new Vector2(Theme.Sizes.Touch);
        picture.CatchesTouches = true;
        picture.Node.Add(new ButtonClickSound());
        picture.Node.Add(new BlockableButton());

        var count = tag.AddText("Number", LiveLabel.Read(word), Theme.Number);
        count.Node.Add(new RollingNumber { Seconds = AnimationUpdateTime });
        count.Node.Add(new LiveLabel
        {
            text = "{count}",
            masks = [new LiveLabel.Mask { key = "count", value = word }],
            update = true,
            doAnim = false,
        });
        var button = picture.Node.Add(new Button());
        tag.Node.Add(new Button { Look = ControlLook.None }).Wired = () =>
        {
            // A press on a blocked icon comes here, too.
            if (button is { IsActive: true, IsUsable: true }) button.Click();
        };
        return (tag.Node, button, count);
    }
}
