namespace Purlpaws;

/// <summary>
/// Tells when the screen has another size. It can also show a scene's interface page by page, but no scene has pages.
/// </summary>
public sealed class UIAssistant : Component
{
    public sealed class Page
    {
        public required string name { get; init; }

        /// <summary>The panels that are shown on this page.</summary>
        public IReadOnlyList<CPanel> panels { get; init; } = [];

        /// <summary>The panels that this page leaves as they are.</summary>
        public IReadOnlyList<CPanel> ignoring_panels { get; init; } = [];

        /// <summary>The page that the scene begins with.</summary>
        public bool default_page { get; init; }
    }

    static UIAssistant() => Statics.OnReset(static () => (onScreenResize, onShowPage) = (null, null));

    readonly List<CPanel> panels = new();
    string currentPage = "", previousPage = "";

    /// <summary>Told after a change of the window, and by views that changed what they show on it.</summary>
    public static event Action? onScreenResize;

    /// <summary>Raised with the name of the new page.</summary>
    public static event Action<string>? onShowPage;

    /// <summary>Further objects, besides its own, below which panels are found.</summary>
    public IReadOnlyList<Node> UImodules { get; init; } = [];

    public IReadOnlyList<Page> pages { get; init; } = [];

    public static void TellScreenResize() => onScreenResize.SafeInvoke();

    public string GetCurrentPage() => currentPage;

    public Page? GetDefaultPage() => pages.FirstOrDefault(static page => page.default_page);

    public void ShowPage(string name, bool immediate = false)
    {
        if (pages.FirstOrDefault(page => page.name == name) is { } page) ShowPage(page, immediate);
    }

    public void ShowPage(Page page, bool immediate = false)
    {
        if (currentPage == page.name) return;
        (previousPage, currentPage) = (currentPage, page.name);
        foreach (var panel in panels)
        {
            if (page.panels.Contains(panel)) panel.SetVisible(true, immediate);
            else if (!page.ignoring_panels.Contains(panel) && !panel.freez) panel.SetVisible(false, immediate);
        }
        onShowPage.SafeInvoke(page.name);
    }

    public void ShowPreviousPage() => ShowPage(previousPage);

    public void SetPanelVisible(string name, bool visible, bool immediate = false) =>
        Find(name)?.SetVisible(visible, immediate);

    public void FreezPanel(string name, bool value = true)
    {
        Find(name)?.freez = value;
    }

    public void HideAll()
    {
        foreach (var panel in panels) panel.SetVisible(false);
    }

    protected override void OnCreate()
    {
        // Scenes may bring one of their own; the first is the one that others ask.
        Core.RegisterIfNotExist(this);
        Screen.Resized += TellScreenResize;
    }

    protected override void OnStart()
    {
        Node.CollectBelow(panels, inactive: true);
        foreach (var module in UImodules) panels.AddRange(module.GetAllBelow<CPanel>(inactive: true));
        if (GetDefaultPage() is { } first) ShowPage(first, immediate: true);
    }

    protected override void OnDestroy()
    {
        Screen.Resized -= TellScreenResize;
        if (Core.GetOrDefault<UIAssistant>() == this) Core.Unregister(this);
    }

    CPanel? Find(string name) => panels.Find(panel => panel.Node.Name == name);
}
