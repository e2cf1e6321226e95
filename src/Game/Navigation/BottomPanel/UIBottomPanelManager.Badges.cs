namespace Purlpaws;

// What the tabs have to tell.
public sealed partial class UIBottomPanelManager
{
    static PersistedData? Saved => PlayerSave.Find();

    /// <summary>Shows how many clothes the shop has newly unlocked that the player hasn't seen.</summary>
    public void UpdateShopBadge()
    {
        if (Core.Get<Inventory>() is not { } inventory || Saved is not { } saved) return;
        inventory.UpdateLastUnlockedClothes();
        int unseen = inventory.LastUnlockedItems.Count(guid => !saved.characterData.itemsAlreadySeen.Contains(guid));
        View?.SetShopBadge(unseen, saved.commonData.shopImportantBadgeActive ? 1 : 0);
    }

    /// <summary>The items of one kind that the store has on offer, in its order.</summary>
    public List<string> GetItemGuids(ItemTag tag) =>
    [
        .. (Core.Get<StoreDB>()?.FindPackageByItemTag(tag) ?? []).Where(static package => package.available)
            .Select(static package => package.GetFirstEntry()?.itemGUID).OfType<string>(),
    ];

    public void UpdateCatToyBadge() =>
        this.WaitFor(() => IsUICreated, () => View?.SetToyBadge(Saved?.characterData.toysNewCount ?? 0));

    /// <param name="completeMapQuests">The count is of quests that are done, not of new ones.</param>
    public void UpdateQuestBadge(int count, bool completeMapQuests) => View?.AddQuestBadge(count, completeMapQuests);

    /// <summary>Does nothing: in this bar, the badge only answers what flies into the tab.</summary>
    public void UpdateWardrobeBadge() { }

    public void DoButtonBadgeAnimation(PanelType type, ItemTag itemTag, Action? callback) =>
        View?.PlayButtonBadgeAnim(type, itemTag, callback);

    /// <summary>Shows on the Wardrobe tab that something is on the needles, or ready.</summary>
    public void CheckTimer(bool enable)
    {
        if (!TimeKnittingManager.IsKnittingNow()) return;
        string first = TimeKnittingManager.GetFirstTimeKnitItem()!.itemRefGuid;
        if (!enable) ForceRemoveTimerBadge();
        else if (TimeKnittingManager.ItemIsReady(first)) View?.ShowDoneKnit();
        else View?.ShowTimer();
    }

    /// <summary>A garment gets ready before the player's eyes.</summary>
    protected override void OnFrame()
    {
        if (View is not { ShowsTimer: true } ui || !TimeKnittingManager.HaveReadyKnitting()) return;
        ui.RemoveTimer();
        ui.ShowDoneKnit();
    }

    public void ForceRemoveTimerBadge()
    {
        View?.RemoveDoneKnit();
        View?.RemoveTimer();
    }
}
