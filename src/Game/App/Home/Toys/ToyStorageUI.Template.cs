namespace Purlpaws;

public sealed partial class ToyStorageUI
{
    /// <summary>The height of the drawer, with its ribbon.</summary>
    const float Height = 760;

    internal static void Register() => Templates.Register(Footprint.ToyStorage, static () =>
    {
        var screen = Kit.NewScreen(Footprint.ToyStorage);
        // Nothing is dimmed, for the pet is the show; but the home's buttons have to wait.
        screen.AddCover();
        // No higher than the drawer: from farther away, it would be gone in two frames.
        var window = screen.AddRect("Window", new(0, Height)).WithPivot(Anchor.Bottom).At(Anchor.Bottom);
        var root = window.AddRect("Root").At(Anchor.Bottom);
        var panel = root.AddPanel("Drawer", "toys/title");
        panel.Frame.WithPivot(Anchor.Bottom).At(0, Theme.Space.Small);
        // The bar of tabs sinks behind it, and must not show at its sides.
        panel.Frame.Width = Screen.Width - 2 * Theme.Space.Small;
        var row = panel.AddRow("Toys", Theme.Space.Normal);
        var slots = Enum.GetValues<ToysType>().ToDictionary(static toy => toy, toy => ToyStorageItemUI.AddTo(row, toy));
        panel.AddPhrase("Text", "toys/text", Theme.SmallText);

        var reward = screen.AddRow("Reward").At(Anchor.Bottom, 0, Height / 2);
        reward.AddIcon("Coin", "coin", Theme.Sizes.Touch);
        screen.Node.Add(
            new UIAnimatorSlide { direction = WindowSlideTween.Direction.Bottom, easeType = Ease.OutCubic });
        return screen.Node.Add(new ToyStorageUI
        {
            mainPanel = window.Node,
            root = root,
            btnClose = panel.Frame.AddCloseButton().Pinned(Anchor.TopRight, -90, -30),
            slots = slots,
            coinsCanvas = reward.Node.Add(new CanvasGroup { Alpha = 0 }),
            coinsCounter = reward.AddText("Amount", "", Theme.Title),
            coinsPanelRoot = screen.AddRect("Currency Bar").Fill().Node,
        }).Node;
    });
}
