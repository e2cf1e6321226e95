/*
 * Runs the wardrobe screen: which tab is open, how far down the cabinet reaches, and the arrow
 * that points at a garment. SetupTabs fills the clothes tabs and wires the buttons, but a click
 * only reports the type through switchCallback; the tab changes when SetActiveTab is called.
 * SetActiveTab also sets mainScrollRect, which scrolling to an item needs, and marks new garments
 * from the list that UpdateNewLabels stored. Show animates the fashion power only if that tab is
 * already active, so the tab is to be chosen first.
 */
using System.Collections;
using static Purlpaws.WardrobeScreen;

namespace Purlpaws;

/// <summary>The dressing room: the pet at its mirror, a rail of tabs, and a cabinet for the open one.</summary>
public sealed partial class CollectionUI : AnimatedUI
{
    /// <summary>A tab of clothes.</summary>
    public sealed record TabData(WardrobeTabType Type, WardrobeTabButton Button, WardrobeTab Tab);

    /// <summary>What a screen that sells clothes can note of a purchase. None does yet.</summary>
    public sealed record RequestEntryData(Item Item, InventoryItem? InvItem);

    const string FASHION_POWER_SHOW_SOUND = "fp_in_wardrobe";
    const float FirstShowDelay = 0.7f;

    /// <summary>
    /// One arrow behaviour serves every call of ScrollToItem, and it is disposed with the screen.
    /// </summary>
    readonly MainMenuArrowBehaviour _uiArrowBehaviour = new();
    /// <summary>
    /// The delayed entrance of the fashion power, kept so that SetActiveTab can stop it.
    /// </summary>
    Routine? powerShow;
    /// <summary>
    /// The entries last given to UpdateNewLabels. SetActiveTab needs them again, because reordering
    /// a tab makes its marks stale.
    /// </summary>
    List<CharacterData.ItemToEquipEntry> news = [];

    public event Action? onBackToFwClick;

    /// <summary>The list of the clothes tab that was opened last.</summary>
    public ContentControlledScrollRect? mainScrollRect { get; private set; }

    /// <summary>
    /// The callback runs at once, before the delayed animation, so it can't be used to learn that
    /// the animation has ended.
    /// </summary>
    public override void Show(Action? cb = null, params object?[] args)
    {
        AudioAssistant.Shot("OpenWardrobe");
        cb.SafeInvoke();
        if (_fashionPowerTab.Node.Active) AnimatedShowFashionPowerTab(FirstShowDelay);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        // Drops all subscribers, so whoever wants the back button must subscribe again for each
        // showing. The button itself stays wired, since its handler reads the event at the time of
        // the click.
        onBackToFwClick = null;
        cb.SafeInvoke();
    }

    /// <summary>
    /// Call it once for a set of callbacks: each call adds another handler to OnItemClick and more
    /// listeners to the buttons.
    /// </summary>
    public void SetupTabs(
        Action<WardrobeTabType> switchCallback, List<WardrobeItemData> entries, WardrobeCallbackData callbacks)
    {
        callbacks.OnItemClick += _ => HideArrow();
        foreach (var (type, button, tab) in _tabDatas)
        {
            tab.Prepare(type, entries, callbacks);
            Wire(button, type);
        }
        Wire(_fashionPowerTab.WardrobeTabButton, WardrobeTabType.FashionPower);
        Wire(_coilsTab.TabButton, WardrobeTabType.Coils);

        void Wire(WardrobeTabButton button, WardrobeTabType type) => button.AddListener(() =>
        {
            HideArrow();
            switchCallback(type);
        });
    }

    /// <summary>
    /// Opens one tab and closes the others. For fashion power or yarn no clothes tab matches, so
    /// mainScrollRect keeps the list opened before.
    /// </summary>
    public void SetActiveTab(WardrobeTabType type)
    {
        foreach (var (own, button, tab) in _tabDatas)
        {
            Open(tab, button, own == type);
            // The loop goes on after the match too, because the remaining tabs still have to be
            // closed.
            if (own != type) continue;
            mainScrollRect = tab._controlledScroll;
            mainScrollRect.ResetPosition();
            tab.UpdateOrdering();
            // The marks belong to the places, and the garments have just changed places.
            tab.UpdateAndCalculateNew(news);
        }
        bool isPower = type == WardrobeTabType.FashionPower;
        _cabinetBackground.Sprite = Art.Get(isPower ? "wardrobe/velvet" : "wardrobe/lining");
        Open(_fashionPowerTab, _fashionPowerTab.WardrobeTabButton, isPower);
        Open(_coilsTab, _coilsTab.TabButton, type == WardrobeTabType.Coils);
        // An entrance still waiting out its delay would otherwise play its sound over another tab.
        // For the same reason AnimatedShowFashionPowerTab has to be called after this method, not
        // before.
        powerShow?.Stop();

        static void Open(Component tab, WardrobeTabButton button, bool isOpen)
        {
            button.SetSelected(isOpen);
            tab.Node.Active = isOpen;
        }
    }

    /// <summary>Removes a tab's button from the rail.</summary>
    public void DisableTab(WardrobeTabType type) =>
        _tabDatas.FirstOrDefault(data => data.Type == type)?.Button.Node.Active = false;

    public void SetupFashionPowerBarValue(int fashionPower) => _fashionPowerTab.SetCurrentScore(fashionPower);

    /// <summary>
    /// Can be repeated, as CreateCoils removes its earlier shelves first. It derives the shelves'
    /// height from the window, which must have its size by then.
    /// </summary>
    public void SetupCoilsTab() => _coilsTab.CreateCoils();

    public void AnimatedShowFashionPowerTab(float delay)
    {
        if (Node.ActiveInHierarchy) powerShow = StartRoutine(Play());

        IEnumerator Play()
        {
            // The grades are hidden before the wait, so they don't stand there already when their
            // entrance begins.
            _fashionPowerTab.HideGrades();
            yield return null;
            yield return Wait.Seconds(delay);
            _fashionPowerTab.AnimatedShow();
            AudioAssistant.Shot(FASHION_POWER_SHOW_SOUND);
        }
    }

    /// <summary>Brings the item's cell into sight, and points at it.</summary>
    public void ScrollToItem(Item item)
    {
        StartRoutine(Scroll());

        IEnumerator Scroll()
        {
            // Gives a tab that was opened or reordered just before this call a frame to be laid
            // out before the cell's position is read.
            yield return null;
            yield return Wait.EndOfFrame;
            // The search covers closed tabs too, but only an active cell passes. Its tab is then
            // the open one, to which mainScrollRect belongs; without such a cell nothing scrolls
            // and no arrow appears.
            if (GetWardrobeItemViewByBaseGuid(item.guid) is not { IsActive: true } cell) yield break;
            // From the first shelf at the list's top to the last at its bottom.
            float shelf = WardrobeItemView.Size.Y, depth = -cell.Node.LocalPosition.Y - shelf / 2;
            // With shelves of 300 in a content of 1500, a cell centred at -450 has depth 450 - 150
            // = 300 and gives 1 - 300 / 1200 = 0.75. The maximum keeps the divisor above zero when
            // the content is a single shelf.
            ScrollTo(1 - depth / Math.Max(shelf, mainScrollRect!.Content.Height - shelf));
            // Read after scrolling, so the arrow aims at the cell's new place: it starts 300 to
            // the left and stops 100 short.
            var place = cell.Node.Position;
            Core.Get<MapArrowProvider>()?.Show(_uiArrowBehaviour.SetTargetPosition(place - new Vector2(100, 0))
                .SetInitialPosition(place - new Vector2(300, 0)).SetInitialRotation(90).SetLayer("UI"));
            // Removing the handler first keeps it subscribed once, however often an item is
            // pointed at.
            mainScrollRect.OnStartedDrag -= HideArrow;
            mainScrollRect.OnStartedDrag += HideArrow;
        }
    }

    /// <param name="normalizedPosition">1 is the top.</param>
    public void ScrollTo(float normalizedPosition) => mainScrollRect?.VerticalPosition = normalizedPosition;

    /// <summary>
    /// Reaches only the open clothes tab; with fashion power or yarn open it does nothing.
    /// </summary>
    public void UpdateEquiped(List<string> equiped) => GetActiveTab()?.UpdateEquiped(equiped);

    public void UpdateNewLabels(List<CharacterData.ItemToEquipEntry> itemsToEquip)
    {
        // A copy, so that later changes to the caller's list don't alter the marks when a tab is
        // next opened.
        news = [.. itemsToEquip];
        foreach (var (_, button, tab) in _tabDatas) button.SetNewCount(tab.UpdateAndCalculateNew(news));
    }

    public void UpdateFashionConditions(bool isActive, bool areMet, string? description, string? details)
    {
        if (isActive) _conditions.FillData(areMet, description ?? "", details ?? "");
        else _conditions.FillFwOver();
    }

    public void ExpandFashionConditions(bool isActive)
    {
        if (isActive) _conditions.Expand();
    }

    public void ShowFashionBackPanel() => ShowSocialPanel(true);

    public void HideFashionBackPanel() => ShowSocialPanel(false);

    public void HideTooltip() => _fashionPowerTab.HideTooltip();

    /// <summary>The tab that is shown; null while the yarn or the fashion power is shown.</summary>
    public WardrobeTab? GetActiveTab() => _tabDatas.FirstOrDefault(static data => data.Tab.Node.Active)?.Tab;

    public WardrobeItemView? GetFirstView() => GetActiveTab()?.GetFirstView();

    public void SetScrollActive(bool active) => GetActiveTab()?.SetScrollActive(active);

    public WardrobeSwipe GetSwipeController() => Node.GetOrAdd<WardrobeSwipe>();

    /// <summary>
    /// Looks through closed tabs as well and stops at the first match; the cell found may therefore
    /// be out of sight.
    /// </summary>
    public WardrobeItemViewHolder? GetWardrobeItemViewByRefGuid(string refGuid) =>
        _tabDatas.Select(data => data.Tab.GetViewByRefGuid(refGuid)).FirstOrDefault(static cell => cell != null);

    public WardrobeItemViewHolder? GetWardrobeItemViewByBaseGuid(string itemGuid) =>
        _tabDatas.Select(data => data.Tab.GetViewByBaseGuid(itemGuid)).FirstOrDefault(static cell => cell != null);

    protected override void OnCreate()
    {
        base.OnCreate();
        _backToFwButton.Clicked += () => onBackToFwClick?.Invoke();
        // The dress code in it unfolds.
        _socialPanel.Rect!.Resized += FitCabinet;
    }

    protected override void OnDestroy()
    {
        _uiArrowBehaviour.Dispose();
        base.OnDestroy();
    }

    void ShowSocialPanel(bool isShown)
    {
        _socialPanel.Active = isShown;
        // Switching the panel on or off needn't change its size, so Resized can't be relied on to
        // refit the cabinet.
        FitCabinet();
    }

    /// <summary>The cabinet ends above whatever lies at the screen's foot.</summary>
    void FitCabinet() => _cabinet.Fill(CabinetPlace(
        above: _socialPanel.Active ? SocialPanelFoot + _socialPanel.Rect!.Height : BottomPanelUI.Height));

    static void HideArrow() => Core.GetOrDefault<MapArrowProvider>()?.Hide();
}
