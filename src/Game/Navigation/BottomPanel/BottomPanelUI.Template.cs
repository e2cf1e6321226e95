/*
 * Builds the bar's screen and registers it under the path of UIBottomPanelManager. Build takes the
 * shared row from BottomPanelTabs, hangs the badges and signs on the open side of its tabs, and
 * gives the parts to a BottomPanelUI on the screen's node. Since a locked tab turns its open side
 * off, the marks on it vanish too.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

public sealed partial class BottomPanelUI
{
    /// <inheritdoc cref="Theme.Sizes.TabBar"/>
    public const float Height = Theme.Sizes.TabBar;

    /// <summary>The drawing order, above the loading screen when both are on the same layer.</summary>
    const int Order = 100;

    internal static void Register() => Templates.Register(UIBottomPanelManager.PathToUI, Build);

    static Node Build()
    {
        var screen = Kit.NewScreen("Bottom Panel", DrawLayers.BottomPanel, Order);
        var content = screen.AddRect("Content").Fill();
        var tabs = BottomPanelTabs.AddTo(content);
        var (shop, home, wardrobe) =
            (tabs._shopButton._unlockedParent, tabs._catButton._unlockedParent, tabs._wardrobeButton._unlockedParent);

        // This mark and the count of new toys lie on the same spot; BottomPanelUI shows one and
        // clears the other.
        var attention = BottomPanelTabs.AddBadge(home, "Attention");
        attention.Text.text = "!";
        // On the left, because the count of new clothes has the right corner and SetShopBadge can
        // show both.
        var offer = shop.AddBadge("Offer").WithPivot(Anchor.Left).At(Anchor.TopLeft, 0, -14);
        offer.Node.Get<Image>()!.Sprite = Art.Get("ui/badge_gold");

        // BlockableObjects is gathered after the tabs are built, and with inactive nodes, since
        // the locked sides and the endless tab are off at this point.
        return screen.Node.Add(new BottomPanelUI
        {
            _content = content,
            Tabs = tabs,
            _questBadge = QuestBadge.AddTo(tabs._questButton._unlockedParent),
            _shopClothBadge = BottomPanelTabs.AddBadge(shop, "New Clothes"),
            _shopImportantBadge = offer,
            _catToybadge = BottomPanelTabs.AddBadge(home, "New Toys"),
            _catImportantBadge = attention.Node,
            _catImportantBadgeAnim = QuestBadge.AddBeckoning(attention.Node),
            _timerIcon = AddKnittingSign(wardrobe, "Knitting", "clock"),
            _knitDoneIcon = AddKnittingSign(wardrobe, "Knitted", "done"),
            _loadingIndicator = AddSpinner(content),
            BlockableObjects = content.Node.GetAllBelow<BlockableObject>(inactive: true),
        }).Node;
    }

    /// <summary>In the corner that the count of new clothes leaves free.</summary>
    static Node AddKnittingSign(Node tab, string name, string icon) =>
        tab.AddIcon(name, icon, 88).At(Anchor.TopLeft, 36, -14).Off().Node;

    /// <summary>A ball of yarn that rolls above the Play tab.</summary>
    static Node AddSpinner(UIRect content)
    {
        var ball = content.AddOrnament("Spinner", "board/chips/red", new(130)).At(Anchor.Bottom, 0, Height + 110).Node;
        // One full turn a second; linear easing keeps the loop from slowing at each round.
        ball.Add(new ClipPlayer
        {
            Clips = { new Clip("roll", 1) { Loops = true }.Turn(ball, (0, 0), (1, -360)).WithEase(Ease.Linear) },
        });
        ball.Active = false;
        return ball;
    }
}
