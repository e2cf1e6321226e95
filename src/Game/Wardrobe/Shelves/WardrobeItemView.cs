/*
 * Runs one cell from placeholder to finished garment and back, driven by the events of its
 * ContentController. Becoming visible shows the placeholder, a load request leads through
 * UpdateItem and the loader to TakePicture, and the follower started there calls UpdateVisual,
 * which swaps the placeholder for the garment. Becoming invisible hides both and drops the
 * picture. Each load has its own cancellation token, so a picture that arrives late can tell that
 * it is no longer wanted. SetItemData has to come first, as nearly everything here reads Data.
 */
using GameLogging;

namespace Purlpaws;

/// <summary>
/// One garment on a shelf: on a dummy if it is the player's, else in a box with its price or its level. It holds its
/// picture only while it is in sight.
/// </summary>
public sealed partial class WardrobeItemView : Component
{
    /// <summary>
    /// Added to the orders that the picture's renderers already have. Both numbers stay below
    /// MarksOrder, 15.
    /// </summary>
    const int GarmentOrder = 8, WingsOrder = 13;

    WardrobeCallbackData _callbackData = new();
    ContentController? _contentController;
    /// <summary>
    /// Belongs to the latest load; DropPicture cancels it and UpdateItem replaces it.
    /// </summary>
    CancellationTokenSource _cts = new();
    /// <summary>
    /// It outlives a dropped picture and is replaced only when the next one is ready, so
    /// UpdateVisual has to cope with a null View.
    /// </summary>
    Follower<bool>? following;

    /// <summary>The GUIDs that the loader was asked for. A purchase may change the entry's meanwhile.</summary>
    (string ViewGuid, string RefGuid)? request;

    /// <summary>
    /// _checkKnitting is true only while the timer is shown, and makes OnFrame ask whether the
    /// knitting is done.
    /// </summary>
    bool _checkKnitting, isWorn, isNew;

    /// <summary>The entry that the cell shows. Its holder sets it before anything else.</summary>
    public WardrobeItemData Data { get; private set; } = null!;

    /// <summary>
    /// Set as soon as the loader delivers, while IsViewLoaded waits until the picture is set up and
    /// shown.
    /// </summary>
    public ItemView? View { get; private set; }
    public bool IsViewLoaded { get; private set; }
    public string _refGuid => Data.InvItemRefGuid ?? "";

    public void SetItemData(WardrobeItemData itemData, WardrobeCallbackData callbackData) =>
        (Data, _callbackData) = (itemData, callbackData);

    public void SetNew(bool flag)
    {
        isNew = flag;
        ShowMark();
    }

    public void UpdateSelectionMark(bool equiped)
    {
        // Compared before isWorn is overwritten, so that the mark pops in only on the change to
        // worn. A second call with true leaves it still.
        bool isNews = equiped && !isWorn;
        isWorn = equiped;
        ShowMark();
        if (isNews && IsViewLoaded) _selectionMark.PopIn();
    }

    public void HideAllVisible() => dataHolder.Active = loadHolder.Active = false;

    /// <summary>An empty dummy or box stands in until the picture is there.</summary>
    public void ShowLoadProgress(bool state, bool hasInInventory)
    {
        (loadHolder.Active, dataHolder.Active) = (state, !state);
        (loadHasInInventory.Node.Active, loadNotInInventory.Active) = (hasInInventory, !hasInInventory);
        loadHasInInventory.StandFor(Data.Item.charSlotType);
    }

    public void OnContentOnBecameVisible(ContentController cell)
    {
        _contentController = cell;
        ShowLoadProgress(true, Data.IsInvetoryItem);
    }

    public void OnTryLoadItem(ContentController cell)
    {
        _contentController = cell;
        UpdateItem();
    }

    public void OnContentOnBecameInvisible(ContentController cell)
    {
        _contentController = cell;
        HideAllVisible();
        DropPicture();
    }

    /// <summary>Loads the picture anew. One that is still on its way is never shown.</summary>
    public void UpdateItem()
    {
        // Has to come before the new source is made, as it cancels whatever _cts holds and stops
        // the request by the GUIDs stored last time.
        DropPicture();
        _cts = new CancellationTokenSource();
        // The callback keeps this copy. Reading the field later would give it the token of a newer
        // load.
        var token = _cts.Token;
        request = (Data.Item.viewGuid, _refGuid);
        ItemViewLoader.LoadItemView(Data.Item.viewGuid, picture => TakePicture(picture, token).Forget(),
            static _ => GameLogger.Error(new Category("Wardrobe"), "Error loading wardrobe item"),
            forceInstantiate: true, loadDefaultWhenMissing: false, _refGuid, token, ItemViewLoader.WardrobeDomains);
    }

    /// <summary>Shows the entry's state around its picture.</summary>
    public void UpdateVisual()
    {
        bool isOwned = Data.IsInvetoryItem;
        (_dummy.Node.Active, boxHolder.Active) = (isOwned, !isOwned);
        _dummy.StandFor(Data.Item.charSlotType);
        if (View != null && isOwned) _dummy.Wear(View, Data.Item.charSlotType);
        else if (View != null)
        {
            View.Node.SetParent(boxRoot, keepWorld: false);
            View.Node.LocalScale = new Vector2(View.wardrobeParams.scale);
            View.Node.Get<Garment>()?.Stand();
        }

        _infoButton.Node.Active = isOwned && !Data.IsKnittingItem;
        // Patterns aren't sold here: levels and events bring them.
        restrictionHolder.Active = !isOwned && (Data.IsKnittingItem || !Data.IsAvalable);
        // A level from GarmentWay goes first; otherwise a RequiredLevel of 4 shows as 5. A result
        // of 0, as from a RequiredLevel of -1, means that no level opens the piece and an event
        // does.
        int opening = GarmentWay.Find(Data.Item.guid)?.Level ?? Data.RequiredLevel + 1;
        if (opening == 0) restrictionText.Say("wardrobe/event");
        else restrictionText.Say("wardrobe/level", opening);
        boxHolder.GetOrAdd<CanvasGroup>().Alpha = restrictionHolder.Active ? LockedAlpha : 1;
        // For a piece that isn't owned, this condition is the reverse of the one for
        // restrictionHolder, so price and lock never share the foot.
        ShowPrice(!isOwned && Data.IsAvalable && !Data.IsKnittingItem ? Data.StoreData : null);
        ShowKnittingState();
        // The follower may call after the cell has left sight; without this check, that would
        // bring hidden content back.
        if (_contentController is { IsVisible: true }) ShowLoadProgress(false, isOwned);
    }

    protected override void OnCreate()
    {
        // A tap anywhere on the cell collects finished knitting before it counts as a tap on the
        // garment. Unlike a long press, it does nothing until the picture is loaded.
        itemButton.Clicked += () =>
        {
            if (!IsViewLoaded) return;
            if (_completeButton.Node.Active) _completeButton.Click();
            else Raise(_callbackData.OnItemClick);
        };
        itemButton.onLongPress = () => Raise(_callbackData.OnLongPress);
        _knitButton.Clicked += () => Raise(_callbackData.OnReKnitClick);
        _completeButton.Clicked += () => _callbackData.OnCompletePress.SafeInvoke(this);
        _infoButton.Clicked += () => _callbackData.OnInfoPress?.Invoke(this);
    }

    protected override void OnFrame()
    {
        // ShowKnittingState clears the flag once the item is ready, so this refreshes once and not
        // on every frame.
        if (_checkKnitting && TimeKnittingManager.ItemIsReady(_refGuid)) ShowKnittingState();
        // A full step of 1 takes Theme.Motion.Quick, so the icon's way from 0.5 to 1 takes half of
        // that. Unscaled time keeps it moving while the game's time is slowed.
        float step = Time.UnscaledDelta / Theme.Motion.Quick;
        _infoImage.Alpha = Math.Clamp(_infoImage.Alpha + (itemButton.IsHovered ? step : -step), InfoAtRest, 1);
    }

    protected override void OnDestroy() => DropPicture();

    void Raise(Action<WardrobeItemView>? callback)
    {
        if (Data.IsInvetoryItem) AudioAssistant.Shot("TapClothes");
        callback?.Invoke(this);
    }

    async Task TakePicture(ItemView picture, CancellationToken token)
    {
        // Stored before the await, so that DropPicture can destroy a picture that is still being
        // set up.
        View = picture;
        picture.Node.Active = false;
        picture.Node.SetParent(Node, keepWorld: false);
        var (item, piece) = (Data.Item, Data.InventoryItem);
        picture.Setup(item, piece == null ? EItemPartViewMode.ChestView : EItemPartViewMode.WardrobeView, _refGuid);
        await picture.SetupViewParams(piece?.itemViewParams);
        // During the await the cell may have been hidden, reloaded or destroyed. DropPicture has
        // then already destroyed this picture, so there is nothing left to tidy up.
        if (token.IsCancellationRequested || !this.IsAlive()) return;

        Helpers.ChangeRendererSortOrder(
            picture.Node, item.charSlotType == CharacterSlotType.Wings ? WingsOrder : GarmentOrder, delta: true);
        picture.Node.Active = true;
        // Without this, each reload would leave one more follower calling UpdateVisual.
        following?.Destroy();
        following = this.Follow(() => Data.IsAvalable, _ => UpdateVisual());
        picture.PopIn();
        IsViewLoaded = true;
    }

    /// <summary>
    /// May be called repeatedly or before any load: the request and the view are null then, and
    /// cancelling twice does nothing.
    /// </summary>
    void DropPicture()
    {
        _cts.Cancel();
        if (request is var (viewGuid, refGuid)) ItemViewLoader.StopLoading(viewGuid, refGuid);
        View.Alive()?.Node.Destroy();
        (View, request, IsViewLoaded) = (null, null, false);
    }

    void ShowPrice(Package? package)
    {
        price.Node.Active = package != null;
        if (package != null) price.Init(package, PriceContext.Popups);
    }

    void ShowMark()
    {
        _selectionMark.Active = _selectionGlow.Active = isWorn;
        _newLabel.Active = isNew;
        var corner = _newLabel.Rect!;
        // The new label takes the upper place unless the worn mark has it; then it moves down by
        // one mark, from -48 to -140.
        corner.AnchoredPosition = new(corner.AnchoredPosition.X, isWorn ? MarkY - MarkSize : MarkY);
    }

    /// <summary>
    /// Shows at most one of the knit button, the timer and the collect button: not on the needles,
    /// still knitting, or ready.
    /// </summary>
    void ShowKnittingState()
    {
        bool isOnNeedles = Data.CanBeKnitted && Data.IsKnitting;
        bool isReady = isOnNeedles && TimeKnittingManager.ItemIsReady(_refGuid);
        _knitButton.Node.Active = Data.CanBeKnitted && !isOnNeedles;
        _knitButton.Caption.Say(Data.WasKnitted ? "wardrobe/reknit" : "wardrobe/knit");
        _completeButton.Node.Active = isReady;
        _timer.Node.Active = _checkKnitting = isOnNeedles && !isReady;
        if (_checkKnitting) _timer.Setup(TimeKnittingManager.GetFinishKnitTime(_refGuid));
        _activeUntilNextFwBage.Active = Data.IsLent;
        // Only an owned piece that can't be knitted leaves the foot empty. Otherwise the lent tag
        // is raised by the foot's height, clear of the price, lock, timer or buttons.
        bool isFootFree = Data is { IsInvetoryItem: true, CanBeKnitted: false };
        _activeUntilNextFwBage.LocalPosition = new(0, isFootFree ? 0 : CellMarks.FootHeight);
    }
}
