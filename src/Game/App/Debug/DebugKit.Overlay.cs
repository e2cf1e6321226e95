/*
 * Builds the node tree of the debug panel in code. BuildOverlay makes a screen that carries the
 * DebugPanel, a window that starts hidden, and a scroll view in it with the tools, categories and
 * entries; DebugPanelView is then given references to these parts. AddControls fills the tool grid
 * with buttons that act on the panel. The switch and the frame counter hang on the screen itself,
 * so they do not vanish with the window.
 */
namespace Purlpaws;

// The overlay with the panel and all tools.
static partial class DebugKit
{
    /// <summary>
    /// Keeps the scroll view clear of the strip at the top where the switch and the unlock button
    /// sit.
    /// </summary>
    const float TopMargin = 100;

    static readonly Color flagSet = new(0, 1, 0);

    /// <summary>The panel with its view, its switch and, except in UAT, the frame counter.</summary>
    public static Node BuildOverlay()
    {
        var screen = Kit.NewScreen(nameof(DebugPanel), DrawLayers.Loading, sortingOrder: 1000);
        var panel = screen.Node.Add(new DebugPanel());
        var window = screen.AddRect("Window").Fill();
        // Only the window is switched off; the panel's component is on the screen's node and stays
        // active.
        window.Node.Active = false;

        var scroll = window.AddScrollView("Scroll", default).Fill(new Edges(0, 0, TopMargin, 0));
        var content = scroll.Content.WithPivot(Anchor.Top);
        (content.AnchorMin, content.AnchorMax, content.SizeDelta) = (Anchor.TopLeft, Anchor.TopRight, Vector2.Zero);
        // The width comes from the anchors at both sides, so the fitter may set only the height.
        content.MakeStack(Axis.Down, Gap, Theme.Space.Small).Node.Get<SizeFitter>()!.Width = false;

        var controls = content.AddColumn("Controls", Gap).FullWidth();
        controls.Node.Add(new Image { Color = Color.Black.WithAlpha(0.7f) });
        AddControls(controls.AddButtonGrid("Tools", inRow: 4), panel);
        controls.Node.Add(new FakeHelper { Toolbar = controls.AddButtonGrid("Inspection", inRow: 4) });

        // Comes after the parts above, as it takes their nodes.
        screen.Node.Add(new DebugPanelView
        {
            Panel = panel,
            Window = window.Node,
            group = scroll.Node.Add(new CanvasGroup()),
            controlPanel = controls.Node,
            categoryContent = controls.AddButtonGrid("Categories", inRow: 3),
            logContent = content.AddColumn("Entries", Gap).FullWidth().Node.Rect!,
            unlockPanel = window.AddDebugButton("Unlock", () => panel.IsLocked = false).At(Anchor.Top, 330, -50).Node,
        });
        var switcher = screen.AddDebugButton("Debug").At(Anchor.Top, 0, -50);
        switcher.Alpha = 0.5f;
        switcher.Node.Add(new DebugSwitcher());
        if (PurlpawsEnvironment.envType != EnvType.UAT) FpsCounter.AddTo(screen);
        return screen.Node;
    }

    static void AddControls(UIRect grid, DebugPanel panel)
    {
        grid.AddDebugButton("Lock", () => panel.IsLocked = true);
        grid.AddDebugButton("Clear", DebugPanel.Clear);
        grid.AddDebugButton("Hide all", () =>
        {
            // Goes through a copy, so the loop holds even if SetCategoryStatus changes the
            // collection.
            foreach (var category in panel.Categories.ToList()) panel.SetCategoryStatus(category.name, false);
        });
        grid.AddDebugButton("Close", () => panel.IsOpen = false);
        AddFlag("Ignore log", () => panel.IgnoresLog, on => panel.IgnoresLog = on);
        AddFlag("Ignore simple log", () => DebugPanel.IgnoresSimpleLog, on => DebugPanel.IgnoresSimpleLog = on);
        AddFlag("Open on error", () => DebugPanel.OpensOnError, on => DebugPanel.OpensOnError = on);
        grid.AddDebugButton("Predictions", () => PredictionsPanel.Toggle(grid.Node.Parent!));

        void AddFlag(string title, Func<bool> get, Action<bool> set)
        {
            var face = grid.AddDebugButton(title);
            // Set after the button is made, because the action paints that very button.
            face.Node.Get<Button>()!.Wired = () =>
            {
                set(!get());
                Paint();
            };
            Paint();

            // Asks for the flag's real value instead of remembering the press. A flag changed
            // elsewhere shows its new colour only after the next press.
            void Paint() => face.Color = get() ? flagSet : Color.White;
        }
    }
}
