namespace Purlpaws;

/// <summary>
/// Shows an item in a slot: its picture for that place, or a copy of its whole view. Until that has come, the slot
/// shows that it is loading. Whatever was asked for last is what is shown.
/// </summary>
public abstract class SimpleViewLoaderBase : Component
{
    public enum LoadingState { None, Loading, Ready }

    CancellationTokenSource? _load;

    /// <summary>The item whose view the slot holds a reference of.</summary>
    string? _heldGuid;

    Node? _placedView;

    /// <summary>The object that is shown once the item is loaded.</summary>
    public Node? _root { get; init; }

    /// <summary>The object that is shown until the item is loaded.</summary>
    public Node? _loadingRoot { get; init; }

    /// <summary>The layer in which a copy of a whole view is drawn.</summary>
    public string layer { get; private set; } = DrawLayers.Popup;
    public int layerOrder { get; private set; } = 30;

    public LoadingState State { get; private set; }
    public bool IsLoading => State == LoadingState.Loading;
    public bool IsReady => State == LoadingState.Ready;
    public bool IsLoadingOrReady => State != LoadingState.None;

    public event Action<ItemView>? onViewLoaded;

    /// <summary>The place for which the item's picture is chosen.</summary>
    public EItemPartViewMode viewMode { get; set; }

    protected Item? _item { get; private set; }

    /// <summary>The picture; a copy of a view takes its place.</summary>
    protected abstract Drawable Icon { get; }

    protected abstract void ShowSprite(Sprite? sprite);

    public void SetLayer(string layer) => this.layer = layer;
    public void SetLayerOrder(int order) => layerOrder = order;
    public void SetLayerAndOrder(string layer, int order) => (this.layer, layerOrder) = (layer, order);

    /// <summary>Sets the item to show. What was loaded for another one is released.</summary>
    public virtual void Setup(Item? item)
    {
        if (item == null || item.guid != _item?.guid) StopLoading();
        _item = item;
    }

    /// <summary>Fetches the item's view, once.</summary>
    public void Load()
    {
        if (IsLoadingOrReady || _item == null) return;
        SetLoadingState(LoadingState.Loading);
        _load = new CancellationTokenSource();
        LoadView(_item, _load.Token).Forget();
    }

    /// <summary>Empties the slot and gives back what was loaded.</summary>
    public void StopLoading()
    {
        ReleaseItem();
        _placedView.Alive()?.Destroy();
        _placedView = null;
        ShowSprite(null);
        Icon.Alpha = 0;
        Icon.Node.Active = true;
        SetLoadingState(LoadingState.None);
    }

    /// <summary>Releases what was loaded, and cancels a load that is on its way.</summary>
    public void ReleaseItem()
    {
        GiveBack();
        if (IsLoading) SetLoadingState(LoadingState.None);
    }

    protected override void OnCreate() => SetLoadingState(State);

    protected override void OnDestroy() => GiveBack();

    protected virtual void ItemWasLoaded(ItemView view)
    {
    }

    /// <summary>The item has no view; the slot goes on showing that it is loading.</summary>
    protected virtual void ItemLoadingError()
    {
    }

    void GiveBack()
    {
        _load?.Cancel();
        Core.GetOrDefault<ItemDB>()?.UnloadAsset(_heldGuid);
        (_load, _heldGuid) = (null, null);
    }

    async Task LoadView(Item item, CancellationToken token)
    {
        var view = await ItemViewSettings.GetItemViewAsync(item, token, forceInstantiate: false);
        // By now the slot may show another item, or be gone.
        if (token.IsCancellationRequested)
        {
            if (view != null) Core.GetOrDefault<ItemDB>()?.UnloadAsset(item.guid);
            return;
        }
        if (view == null)
        {
            GameLogger.Warn("There is no view '{0}' of the item '{1}'", item.viewGuid, item.name);
            ItemLoadingError();
            return;
        }
        _heldGuid = item.guid;
        Show(view, item);
        Icon.Alpha = 1;
        SetLoadingState(LoadingState.Ready);
        ItemWasLoaded(view);
        onViewLoaded?.Invoke(view);
    }

    protected virtual void Show(ItemView view, Item item)
    {
        if (view.GetPartSprite(viewMode) is { } sprite) ShowSprite(sprite);
        else PlaceView(view, item, view.GetViewParams(), layerOrder + 10);
    }

    protected void PlaceView(ItemView shared, Item item, ItemViewParams yarns, int order)
    {
        var copy = shared.Instantiate(Icon.Node.Parent);
        copy.Setup(item, viewMode);
        copy.SetupViewParams(yarns).Forget();
        _placedView = copy.Node;
        Helpers.SetRendererSortingLayer(_placedView, layer);
        Helpers.ChangeRendererSortOrder(_placedView, order, delta: true);
        Icon.Node.Active = false;
    }

    protected virtual void SetLoadingState(LoadingState state)
    {
        State = state;
        _root?.Active = state == LoadingState.Ready;
        _loadingRoot?.Active = state != LoadingState.Ready;
    }
}
