using System.Collections;

namespace Purlpaws;

/// <summary>
/// A chest opens, a new garment flies onto the shelf with the others of its kind, and all goes again. Nothing opens it
/// today.
/// </summary>
public sealed partial class ChestPopupUI : AnimatedUI
{
    const string Idle = "opened_static", Appear = "open", Disappear = "close";
    const float moveSpeed = 0.6f;
    const Ease moveEaseType = Ease.InOutBack;

    /// <summary>Clothes are drawn that far above the popup.</summary>
    const int ClothesOrder = 15;

    readonly List<string> loadedItems = new();
    int shiftOrder;
    string _sortingLayer = DrawLayers.UI;

    public required Skeleton anim { get; init; }
    public required ScrollView scrollRect { get; init; }
    public required TransformAnimator chestAnimator { get; init; }
    public required UITransformAnimator panelAnimator { get; init; }
    public required Node chestItemsRoot { get; init; }

    static UIManager Popups => Core.Get<UIManager>()!;

    public void Prepare(string sortLayer, int sortIndex)
    {
        anim.SortingLayer = _sortingLayer = sortLayer;
        anim.SortingOrder += sortIndex;
        canvas?.SortingLayer = sortLayer;
    }

    public void SetShiftOrder(int ind) => shiftOrder = ind;

    /// <summary>Takes over the view, plays the whole show and destroys the popup.</summary>
    /// <param name="cb">Called when the popup has gone.</param>
    public async Task Store(ItemView storedItem, CharacterSlotType slotType, Action? cb)
    {
        var views = await Popups.GetChestViews(slotType, shiftOrder, DestroyToken, true, true, _sortingLayer);
        var shelved = new List<ItemView>();
        foreach (var (owned, view) in views)
        {
            if (view == null) continue;
            loadedItems.Add(owned!.baseGUID);
            // Knitted ones differ from piece to piece; any other would be seen twice.
            bool isFlyingIn = owned.item?.itemTag != ItemTag.KnittingItem && owned.baseGUID == storedItem.itemModelGuid;
            if (isFlyingIn || !this.IsAlive()) view.Node.Destroy();
            else shelved.Add(view);
        }
        if (this.IsAlive()) StartRoutine(StoreRoutine(storedItem, shelved, cb));
        else ReleaseItems();
    }

    /// <summary>The callback comes once, when the chest is shut.</summary>
    public override void Hide(Action? cb = null, params object?[] args)
    {
        base.Hide(null, args);
        StartRoutine(Shut());

        IEnumerator Shut()
        {
            yield return anim.Play(Disappear);
            cb.SafeInvoke();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        chestAnimator.Init();
        panelAnimator.Init();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ReleaseItems();
    }

    IEnumerator StoreRoutine(ItemView storedItem, List<ItemView> shelved, Action? cb)
    {
        foreach (var view in shelved) Shelve(view, AddSlot());
        var freeSlot = AddSlot();
        yield return chestAnimator.PlayCoroutine();

        scrollRect.NormalizedPosition = new Vector2(1, 0);
        foreach (var view in shelved) view.FadePart(1, Theme.Motion.Normal);
        AudioAssistant.Shot("ChestOpen");
        panelAnimator.Play();
        yield return anim.Play(Appear);

        anim.Play(Idle, loop: true);
        Lift(storedItem);
        storedItem.Node.ScaleTo(storedItem.chestParams.scale * SlotScale, moveSpeed).WithEase(Ease.InOutSine);
        var place = freeSlot.FromLocal(storedItem.chestParams.offset);
        yield return storedItem.Node.MoveTo(place, moveSpeed).WithEase(moveEaseType);

        // A garment that can't be redrawn must not keep the popup open.
        var redrawing = Popups.GetChestView(storedItem, shiftOrder, false, true, _sortingLayer);
        redrawing.Forget();
        yield return Wait.For(() => redrawing.IsCompleted);
        if (storedItem.IsAlive()) Shelve(storedItem, freeSlot);
        yield return panelAnimator.PlayBackCoroutine();

        AudioAssistant.Shot("ChestClose");
        yield return anim.Play(Disappear);
        yield return chestAnimator.PlayBackCoroutine();
        HideAndDestroy(cb);
    }

    static void Shelve(ItemView view, Node slot)
    {
        Lift(view);
        slot.Name = $"slot with: {view.Node.Name}";
        view.Node.SetParent(slot, keepWorld: false);
        view.Node.LocalPosition = view.chestParams.offset;
    }

    static void Lift(ItemView view)
    {
        Helpers.SetRendererSortingLayer(view.Node, DrawLayers.Popup);
        Helpers.ChangeRendererSortOrder(view.Node, ClothesOrder, delta: true);
    }

    void ReleaseItems()
    {
        foreach (string guid in loadedItems) Core.GetOrDefault<ItemDB>()?.UnloadAsset(guid);
        loadedItems.Clear();
    }
}
