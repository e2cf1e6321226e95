/*
 * Turns taps on the open tabs into events and draws what it is told: the selected tab, locks,
 * badges, knitting signs and the loading ball. Show wires the buttons and locks tabs by the saved
 * progress; after that RefreshSwitchStatus is called for a tab that gains or loses the selection.
 * Show also clears both knitting signs, so they have to be set after it. MoveDown and MoveUp share
 * one tween, and the later call wins.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>The bar of tabs as it is seen; the <see cref="UIBottomPanelManager"/> decides what a tap does.</summary>
public sealed partial class BottomPanelUI : BaseUI
{
    /// <summary>How far the bar slides down to be out of sight.</summary>
    const float BottomYValue = 600;

    Tween? _tweener;

    public event Action? onShopButtonClick, onCatButtonClick, onPlayButtonClick, onWardrobeButtonClick;
    public event Action? onQuestButtonClick, onUiDestroy;

    public required UIRect _content { get; init; }
    public required BottomPanelTabs Tabs { get; init; }
    public required QuestBadge _questBadge { get; init; }
    public required Badge _shopClothBadge { get; init; }
    public required Badge _shopImportantBadge { get; init; }
    public required Badge _catToybadge { get; init; }
    public required Node _catImportantBadge { get; init; }
    public required ClipPlayer _catImportantBadgeAnim { get; init; }
    public required Node _timerIcon { get; init; }
    public required Node _knitDoneIcon { get; init; }
    public required Node _loadingIndicator { get; init; }
    public required List<BlockableObject> BlockableObjects { get; init; }

    protected override bool IsUpdateOverlayOnShow => false;
    protected override bool IsUpdateOverlayOnHide => false;

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        InitializeButtons();
    }

    /// <param name="time">Seconds for the whole way.</param>
    public Tween MoveDown(float time) => Slide(-BottomYValue, time).WithEase(Theme.Motion.Go);

    public Tween MoveUp(float time) => Slide(0, time);

    /// <param name="callback">Called when the tab that becomes active has ended its animation.</param>
    public void RefreshSwitchStatus(PanelType type, bool active, Action? callback)
    {
        // Comes first so that, for Play, the button which GetButton returns is also the one that
        // is active.
        Tabs.HandlePlayButtonState();
        // A type without a tab ends here, and its callback isn't called.
        if (Tabs.GetButton(type) is not { } button) return;
        // The callback is passed on to Activate only; for a tab that loses the selection it is
        // dropped.
        Tabs.UpdateButtonStatus(button, active, callback);
        // The selected tab looks taken, unless the manager answers a second tap on it.
        button.button.ShowTaken(active && !UIBottomPanelManager.AnswersAgain(type));
        if (!active) return;
        UpdateQuestBadgeStatus(type);
        // What has flown into the wardrobe is no news once the player is there.
        if (type == PanelType.Wardrobe) SetWardrobeBadge(0);
    }

    public Vector2 GetButtonPosition(PanelType type, bool localCoords) => Tabs.GetButtonPosition(type, localCoords);

    public void PlayButtonBadgeAnim(PanelType type, ItemTag itemTag, Action? callback) =>
        Tabs.PlayButtonBadgeAnim(type, itemTag, callback);

    /// <summary>
    /// The landing animation pops up this same badge, so a count set here is the one it shows.
    /// </summary>
    public void SetWardrobeBadge(int count) => Tabs._clothBadge.Show(count);

    public void SetShopBadge(int count, int importantCount)
    {
        _shopClothBadge.Show(count);
        _shopImportantBadge.Show(importantCount);
    }

    public void SetToyBadge(int count)
    {
        // The clip is stopped and put back to its start before the mark is hidden, so that it
        // isn't left in the middle of a movement.
        _catImportantBadgeAnim.Stop();
        _catImportantBadgeAnim.Clips[0].ShowAt(0);
        _catImportantBadge.Active = false;
        _catToybadge.Show(count);
    }

    public void ShowCatScreenImportantBadge()
    {
        _catToybadge.Show(0);
        _catImportantBadge.Active = true;
        _catImportantBadgeAnim.Play();
    }

    public void AddQuestBadge(int count, bool complete) => _questBadge.SetCount(count, complete);

    public bool ShowsTimer => _timerIcon.Active;
    /// <summary>
    /// The timer and the done sign share one corner, and showing one doesn't hide the other: remove
    /// the first when changing over.
    /// </summary>
    public void ShowTimer() => _timerIcon.Active = true;
    public void RemoveTimer() => _timerIcon.Active = false;
    public void ShowDoneKnit() => _knitDoneIcon.Active = true;
    public void RemoveDoneKnit() => _knitDoneIcon.Active = false;
    public void ShowLoading() => _loadingIndicator.Active = true;
    public void HideLoading() => _loadingIndicator.Active = false;

    /// <summary>Locks the tabs that the player hasn't come far enough for.</summary>
    public void HandleButtonsState()
    {
        // Without a save the tabs keep the state they have.
        if (PlayerSave.Find() is not { } saved) return;
        Gate(Tabs._shopButton, PanelType.Shop, ProjectParameters.ShopButtonUnlockLevel);
        // A second cat opens this tab early. The current cat is left out, or owning just that one
        // would be enough.
        Gate(Tabs._catButton, PanelType.Cat, ProjectParameters.CatButtonUnlockLevel,
            item => item.itemTag == ItemTag.CatItem && item.guid != saved.characterData.currentCatGUID);
        // Both Play tabs get the same lock, so it still holds when the endless one takes over.
        Gate(Tabs._playButton, PanelType.Play, ProjectParameters.PlayButtonUnlockLevel);
        Gate(Tabs._playButtonUnlim, PanelType.Play, ProjectParameters.PlayButtonUnlockLevel);
        Gate(Tabs._wardrobeButton, PanelType.Wardrobe, ProjectParameters.WardrobeButtonUnlockLevel);
        Gate(Tabs._questButton, PanelType.Quest, ProjectParameters.QuestButtonUnlockLevel,
            static item => item is { itemTag: ItemTag.ShopItem, charSlotType: CharacterSlotType.Head });

        void Gate(BottomPanelButtonAnim button, PanelType tab, int level, Func<Item, bool>? opensEarly = null)
        {
            // With an unlock level of 10, level 9 locks the tab and level 10 opens it. The
            // inventory is searched only when the level is too low and the tab has an early way
            // in; the label names the level in either case.
            if (saved.importantData.currentLevel < level && (opensEarly == null || !Owns(saved, opensEarly)))
                button.Lock(level);
            else button.Unlock();
        }
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        onUiDestroy.SafeInvoke();
    }

    /// <summary>
    /// Without the item database nothing counts as owned, so the tab waits for its level. Records
    /// whose item isn't found are passed over.
    /// </summary>
    static bool Owns(PersistedData saved, Func<Item, bool> wanted) =>
        Core.GetOrDefault<ItemDB>() is { } items && saved.importantData.inventoryData.Exists(
            record => items.GetItemSafe(record.guid ?? "") is { } item && wanted(item));

    /// <summary>Connects the buttons. This happens at each showing, so each listener replaces the one before.</summary>
    void InitializeButtons()
    {
        // The events are read at the tap, not here, so listeners that subscribe after Show are
        // called too. Locked tabs have buttons of their own and raise none of these.
        Tabs._shopButton.button.Wired = () => onShopButtonClick.SafeInvoke();
        Tabs._catButton.button.Wired = () => onCatButtonClick.SafeInvoke();
        // The two Play tabs raise one event, so a listener needn't know which of them is shown.
        Tabs._playButton.button.Wired = Tabs._playButtonUnlim.button.Wired = () => onPlayButtonClick.SafeInvoke();
        Tabs._wardrobeButton.button.Wired = () => onWardrobeButtonClick.SafeInvoke();
        Tabs._questButton.button.Wired = () => onQuestButtonClick.SafeInvoke();
        RemoveTimer();
        RemoveDoneKnit();
        HandleButtonsState();
    }

    /// <summary>
    /// The quest badge rests while its own tab is selected and is brought up to date on a switch to
    /// another.
    /// </summary>
    void UpdateQuestBadgeStatus(PanelType selected)
    {
        if (selected == PanelType.Quest) _questBadge.StopAnimation();
        else _questBadge.UpdateBadge();
    }

    Tween Slide(float y, float time)
    {
        // Ends the slide under way, so that two tweens never pull the content to different
        // heights.
        _tweener?.Kill();
        // The speed is fixed, not the duration: with a time of 0.5 it is 1200 a second, so a bar
        // caught halfway, at -300, needs only 0.25 s to get back up.
        return _tweener = _content.SlideYTo(y).AtSpeed(BottomYValue / time);
    }
}
