/*
 * Waits until nothing else occupies the player, then blocks the tabs and the map's objects except
 * the shop's tab, and keeps an overlay pointing at that tab. Execute subscribes to scene loading
 * and starts the routine that waits, blocks and points. Loading the shop leads to Complete, which
 * finishes the quest and runs the steps registered with UndoLater, so each block or subscription
 * has to register its own reversal.
 */
using System.Collections;
using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>Leaves the player only the shop's tab, and points at it. It ends when the shop opens.</summary>
public sealed class OpenShopEntry : BaseTutorialEntry
{
    public required TutorialUIParams _textParams { get; init; }
    public required TutorialUIParams _bigCircleParam { get; init; }
    public required TutorialUIParams _whiteCircleParams { get; init; }
    public required LocalizedString _text { get; init; }

    /// <summary>The lesson has to wait, because rewards and whatever else greets the player come first.</summary>
    static bool HasToWait =>
        PlayerSave.Find()?.questProgressData.completedQuestsGUIDs is [_, ..]
        || Core.GetOrDefault<QuestController>() is { SomethingShows: true }
        || Core.GetOrDefault<UIManager>() is { IsShowingPopup: true }
        || Core.GetOrDefault<UIBottomPanelManager>() is not { IsUICreated: true }
        || OpenMap is { IsBusyWithArrival: true } or { mapView: not { mapCameraInitialized: true } };

    /// <summary>
    /// An inactive map counts as none. On a screen without an open map, both map conditions in
    /// HasToWait are therefore false and the lesson does not wait for them.
    /// </summary>
    static Map? OpenMap => Core.GetOrDefault<Map>() is { IsActive: true } map ? map : null;

    public override void Execute()
    {
        base.Execute();
        var screens = Core.Get<SceneManager>();
        // Subscribed before the routine starts, so a shop opened while the lesson is still waiting
        // completes it too.
        screens?.SceneLoading += OnSceneLoading;
        UndoLater(() => screens?.SceneLoading -= OnSceneLoading);
        StartRoutine(ExecuteCor());
    }

    public override void Complete()
    {
        base.Complete();
        FinishSpecialQuest();
        UndoAll();
        Node.Destroy();
    }

    /// <summary>
    /// The loop checks only after a yield, so at least one frame passes before HasToWait is first
    /// read.
    /// </summary>
    IEnumerator ExecuteCor()
    {
        IsWaiting = true;
        do yield return null;
        while (HasToWait);
        // With no inventory the comparison with true fails, and the lesson goes on as if nothing
        // had been purchased.
        if (Core.Get<Inventory>()?.HasPurchasedFreeClothes() == true)
        {
            GameLogger.Info("Not showing open shop entry tutorial, as user already has purchased an item.");
            Complete();
            yield break;
        }

        // If the shop's tab is missing or inactive, the routine stops before it blocks anything.
        // The scene subscription remains, so opening the shop still completes the lesson.
        var tabs = Core.Get<UIBottomPanelManager>()?.GetPanelBlockObjs() ?? [];
        if (tabs.Find(static tab => tab.customTag == (int)TutorialCustomTags.ShopButton) is not { IsActive: true } shop)
            yield break;
        IsWaiting = false;
        // The list is built once and captured by the undo step, so exactly the objects that were
        // blocked are unblocked later.
        List<BlockableObject> blocked = [.. OpenMap?.GetMapBlockableObjects(withCoinView: true) ?? [], .. tabs];
        TutorialHelper.BlockAll(blocked);
        UndoLater(() => TutorialHelper.UnblockAll(blocked));
        // The shop's tab is in the blocked list as well, so this has to come after BlockAll.
        shop.Unblock();

        // Already now: whatever the player opens from here on lies over the lesson.
        var overlay = CreateOverlay();
        // On the first visit the pet is still on its way, which the dark would hide.
        while (OpenMap is { IsPetOnItsWay: true }) yield return null;
        SetupUi(overlay);
        while (overlay.IsAlive())
        {
            // Repeated each frame, so that the pointer keeps to the tab if the layout moves.
            overlay.PointAt(shop);
            yield return null;
        }
    }

    void SetupUi(TutorialUI overlay)
    {
        overlay.ResetBackgroundFade();
        overlay.SetupNewText(_textParams, _text);
        overlay.SetupMaskRect(_bigCircleParam);
        overlay.SetupWhiteCircle(_whiteCircleParams);
        overlay.SetupGradient(true);
        overlay.AnimateBackground(TutorialUI.Dark, TutorialUI.DarkeningTime, overlay.DoScaleWhiteCircle);
        // The overlay has no click handler here: the lesson depends on the tab receiving the press
        // and loading the shop.
        overlay.SetBgRaycast(false);
        Core.Get<UIManager>()?.ShowPopup(overlay);
    }

    void OnSceneLoading(Scene? from, Scene to)
    {
        if (to == Scene.Shop) Complete();
    }
}
