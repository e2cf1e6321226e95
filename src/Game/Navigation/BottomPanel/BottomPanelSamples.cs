/*
 * Stages the tab bar and its popup form in fixed states for samples. Each entry names a template
 * and an action that brings it into its state; most go through Open, which unlocks the tabs and
 * selects one without saving the choice.
 */
namespace Purlpaws;

/// <summary>The bar of tabs: locked, open, and with all that it can tell.</summary>
sealed class BottomPanelSamples : SampleSet
{
    const string Bar = UIBottomPanelManager.PathToUI;

    static UIBottomPanelManager Manager => Core.Get<UIBottomPanelManager>()!;

    protected override Sample[] Samples =>
    [
        new(Bar, "locked", TapLockedTabs) { Seconds = 0.6 },
        new(Bar, "open", () => Open(PanelType.Play)),
        new(Bar, "news", () => ShowNews(Open(PanelType.Shop))),
        new(Bar, "waiting", () => ShowWaiting(Open(PanelType.Cat))),
        new(Bar, "above-loading", Load),
        new(Footprint.BottomPanelPopup, "", FlyIntoPopup) { Seconds = 1.3 },
    ];

    static void TapLockedTabs()
    {
        // The paths follow the names that BottomPanelTabs.AddTab gives. Shop has the small label
        // and quests the tall one.
        Tap("Tab shop/Locked");
        Tap("Tab quests/Locked");
    }

    static BottomPanelUI Open(PanelType selected)
    {
        StepUntil(static () => !Manager.IsButtonPressed);
        foreach (var tab in Nodes.All<BottomPanelButtonAnim>()) tab.Unlock();
        Manager.SwitchButtonToType(selected, null, saveTab: false, withSound: false);
        return Nodes.First<BottomPanelUI>()!;
    }

    /// <summary>
    /// The toy count and the attention mark replace each other, so this sample shows the one and
    /// ShowWaiting the other.
    /// </summary>
    static void ShowNews(BottomPanelUI bar)
    {
        bar.SetShopBadge(12, 1);
        bar.SetToyBadge(2);
        bar.SetWardrobeBadge(1);
        bar.ShowDoneKnit();
        bar.AddQuestBadge(3, complete: true);
    }

    static void ShowWaiting(BottomPanelUI bar)
    {
        bar.ShowCatScreenImportantBadge();
        bar.ShowTimer();
        bar.AddQuestBadge(4, complete: false);
        bar.ShowLoading();
    }

    static void Load()
    {
        Open(PanelType.Wardrobe);
        // Lets the tab's selection, two steps of 0.15 s, run out before the loading starts.
        Play(0.5);
        Manager.SetupForLoading();
        Core.Get<FadeController>()!.FadeIn(FadeController.LoadScreenType.Wardrobe);
    }

    static void FlyIntoPopup()
    {
        Manager.HideUI(animated: false);
        var popup = Manager.CreatePopup()!;
        var bow = popup.AddOrnament("Bow", "board/toy_bow", new(400)).Node;
        // The target is read while the popup still lies 500 below its place; its GetButtonPosition
        // makes up for that. Show runs only when the flight begins.
        var flight = new PanelItemMover(bow, popup.Node, popup.GetButtonPosition(PanelType.Wardrobe, false),
            new Dictionary<string, Action>
            {
                ["beforeStart"] = () => popup.Show(),
                ["beforeEnd"] = () => popup.PlayButtonBadgeAnim(PanelType.Wardrobe, ItemTag.ShopItem, null),
                ["end"] = bow.Destroy,
            });
        popup.StartRoutine(flight.PlayItemMoveWithScale());
    }
}
