/*
 * Fills the invitation with pictures: first the yarn that the party gives, then the garments, each
 * copied from a shared view into its holder. StartLoadingClothes runs the two steps in turn, and
 * both get their views through PreloadItemViews and their copies through AddCopy. References taken
 * on the way are noted in _loadedItems. UnloadItems gives them back when the popup is hidden or
 * destroyed, and cancels whatever is still loading.
 */
namespace Purlpaws;

// Loads the pictures of the garments and of the yarn that the party gives.
public sealed partial class InvitationPopupUI
{
    readonly CancellationTokenSource _cts = new();

    /// <summary>
    /// The GUIDs of the loaded items, one entry for each reference that is held in the <see cref="ItemDB"/>.
    /// </summary>
    readonly List<string> _loadedItems = [];

    string itemLayer = DrawLayers.Popup;
    int itemOrder;

    /// <summary>
    /// Started without being awaited, so cancellation has to end here. After it the spinners stay
    /// as they are, since it comes from UnloadItems, when the popup is going away.
    /// </summary>
    async Task StartLoadingClothes(Quest party, List<Item> items)
    {
        try
        {
            SetClothesLoading(true);
            _loadingCoils?.Active = true;
            await SetupCoilReward(party);
            _loadingCoils?.Active = false;
            await LoadAndSetupClothes(party, items);
            SetClothesLoading(false);
        }
        catch (OperationCanceledException)
        {
            EngineLog.Info("[Invitation Popup] loading was cancelled");
        }
    }

    void SetClothesLoading(bool isLoading)
    {
        _loadingClothes?.Active = isLoading;
        // Not switched off, or the panel would change its height as the garments come.
        _clothesRoot?.GetOrAdd<CanvasGroup>().Alpha = isLoading ? 0 : 1;
    }

    async Task SetupCoilReward(Quest party)
    {
        if (_coilRewardRoot == null || GetCoilReward(party) is not { } coil) return;
        _coilRewardRoot.Parent?.Active = true;
        // Goes on only with exactly one loaded view. After a failure the array is empty, and the
        // yarn gets no picture.
        if (await PreloadItemViews([coil]) is not [{ } original]) return;
        (await AddCopy(original, coil, _coilRewardRoot, ItemViewParams.Default)).Active = true;
    }

    /// <summary>
    /// Takes the first reward tagged as a coil or a pattern. Other rewards are passed over, as are
    /// GUIDs without an item.
    /// </summary>
    static Item? GetCoilReward(Quest party) => party.GetItemRewards()
        .Select(static reward => Core.Get<ItemDB>()?.GetItemSafe(reward.ItemGuid))
        .FirstOrDefault(static item => item?.itemTag is ItemTag.CoilItem or ItemTag.PatternItem);

    async Task LoadAndSetupClothes(Quest party, List<Item> items)
    {
        var originals = await PreloadItemViews(items);
        var copies = new List<Node>();
        int knitted = 0;
        foreach (var (place, original) in originals.Index())
        {
            if (original == null || view.GetField(HolderKey(place)) is not { } holder) continue;
            var owned = Core.Get<Inventory>()?.GetWearable(items[place].guid);
            if (owned != null) knitted++;
            var colours = owned?.itemViewParams ?? ItemViewParams.Default;
            copies.Add(await AddCopy(original, items[place], holder.Node, colours));
        }
        // A garment counts when its picture has loaded and the inventory holds it, so a party with
        // three garments needs a count of 3 here.
        if (knitted == items.Count) AllItemsKnittedSetup(party);
        // The copies come switched off, so the garments appear together once the last one has its
        // colours.
        foreach (var copy in copies) copy.Active = true;
    }

    /// <returns>The copy, switched off.</returns>
    async Task<Node> AddCopy(ItemView original, Item item, Node parent, ItemViewParams colours)
    {
        var copy = original.Instantiate(parent);
        copy.Setup(item, EItemPartViewMode.InvitationPopup);
        Helpers.SetRendererLayerAndOrder(copy.Node, itemLayer, itemOrder, delta: true);
        copy.Node.Active = false;
        await copy.SetupViewParams(colours);
        // The popup may have been hidden while the colours were loading. Throwing here keeps the
        // copy from being switched on.
        _cts.Token.ThrowIfCancellationRequested();
        return copy.Node;
    }

    void AllItemsKnittedSetup(Quest party)
    {
        SetupGoButton();
        goButton.Wired = () => onGoButtonClick.SafeInvoke(party, SecondPartOf(party)?.guid ?? "");
    }

    void SetupGoButton()
    {
        (goButtonParent.Active, _tapToContinue.Active) = (true, false);
        _collectDressText?.Node.Active = false;
    }

    /// <returns>The shared views in the items' order; none after a failure.</returns>
    async Task<ItemView?[]> PreloadItemViews(List<Item> items)
    {
        try
        {
            // WhenAll keeps the order of the items, which lets the caller use an index both for
            // the item and for its holder.
            return await Task.WhenAll(items.Select(Load));
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            EngineLog.Exception(error);
            return [];
        }

        async Task<ItemView?> Load(Item item)
        {
            var shared = await ItemViewSettings.GetItemViewAsync(item, _cts.Token, forceInstantiate: false);
            if (shared != null) _loadedItems.Add(item.guid);
            // A view can arrive after UnloadItems has already emptied the list. It is noted first
            // and then released by this second call, or its reference would stay in the ItemDB.
            if (_cts.IsCancellationRequested) UnloadItems();
            _cts.Token.ThrowIfCancellationRequested();
            return shared;
        }
    }

    /// <summary>
    /// May run more than once, from Hide, OnDestroy and late loads. Clearing the list keeps a
    /// reference from being released twice.
    /// </summary>
    void UnloadItems()
    {
        _cts.Cancel();
        foreach (string guid in _loadedItems) Core.GetOrDefault<ItemDB>()?.UnloadAsset(guid);
        _loadedItems.Clear();
    }
}
