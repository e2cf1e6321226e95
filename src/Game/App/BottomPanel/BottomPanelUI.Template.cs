using Purlpaws.Tutorial;

namespace Purlpaws;

public sealed partial class BottomPanelUI
{
    /// <summary>How much of the screen's foot the bar covers; screens keep their own buttons above it.</summary>
    public const float Height = 310;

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

        var attention = BottomPanelTabs.AddBadge(home, "Attention");
        attention.Text.text = "!";
        var (clothes, offer) =
            (BottomPanelTabs.AddBadge(shop, "New Clothes"), BottomPanelTabs.AddBadge(shop, "Offer"));
        var knitted = BottomPanelTabs.AddBadge(wardrobe, "Knitted");
        knitted.Text.text = "1";
        var knitting = wardrobe.AddIcon("Knitting", "clock", 88).At(Anchor.TopRight, -36, -14).Off();
        shop.Add(new OneSign { Signs = [clothes.Node, offer.Node] });
        wardrobe.Add(new OneSign { Signs = [tabs._clothBadge.Node, knitted.Node, knitting.Node] });

        return screen.Node.Add(new BottomPanelUI
        {
            _content = content,
            Tabs = tabs,
            _questBadge = QuestBadge.AddTo(tabs._questButton._unlockedParent),
            _shopClothBadge = clothes,
            _shopImportantBadge = offer,
            _catToybadge = BottomPanelTabs.AddBadge(home, "New Toys"),
            _catImportantBadge = attention.Node,
            _catImportantBadgeAnim = QuestBadge.AddBeckoning(attention.Node),
            _timerIcon = knitting.Node,
            _knitDoneIcon = knitted.Node,
            _loadingIndicator = AddSpinner(content),
            BlockableObjects = content.Node.GetAllBelow<BlockableObject>(inactive: true),
        }).Node;
    }

    /// <summary>A ball of yarn that rolls above the Play tab.</summary>
    static Node AddSpinner(UIRect content)
    {
        var ball = content.AddOrnament("Spinner", "board/chips/red", new(130)).At(Anchor.Bottom, 0, Height + 110).Node;
        ball.Add(new ClipPlayer
        {
            Clips = { new Clip("roll", 1) { Loops = true }.Turn(ball, (0, 0), (1, -360)).WithEase(Ease.Linear) },
        });
        ball.Active = false;
        return ball;
    }
}

/// <summary>A tab has one corner for news: of the signs that are on, the first alone is seen.</summary>
sealed class OneSign : Component
{
    public required Node[] Signs { get; init; }

    protected override void OnFrame()
    {
        bool isTaken = Signs[0].Active;
        foreach (var sign in Signs.AsSpan(1))
        {
            sign.GetOrAdd<CanvasGroup>().Alpha = isTaken ? 0 : 1;
            isTaken |= sign.Active;
        }
    }
}
