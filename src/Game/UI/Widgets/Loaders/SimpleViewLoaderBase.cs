namespace Purlpaws;

/// <summary>
/// Shows an item in a slot: its picture for that place, or a copy of its whole view. Until that has come, the slot
/// shows that it is loading. Whatever was asked for last is what is shown.
/// </summary>
public abstract class SimpleViewLoaderBase : Component
{
    public enum LoadingState { None, Loading, Ready }

    AssetHandle<Template>? _load;
    Node? _placedView;
    string _layer = "Popup";
    int _layerOrder = 30;

    /// <summary>Shown only when the item is there.</summary>
    public Node? _root { get; init; }

    /// <summary>Shown until then.</summary>
    public Node? _loadingRoot { get; init; }

    public LoadingState State { get; private set; }
    public bool IsLoading => State == LoadingState.Loading;
    public bool IsReady => State == LoadingState.Ready;
    public bool IsLoadingOrReady => State != LoadingState.None;

    public event Action<ItemView>? onViewLoaded;

    protected Item? _item { get; private set; }
    protected EItemPartViewMode _viewMode { get; set; }

    /// <summary>The picture's own object; a copy of a view takes its place.</summary>
    protected abstract Node Icon { get; }

    protected abstract void ShowSprite(Sprite sprite);

    /// <summary>Where a copy of a whole view is drawn.</summary>
    public void SetLayerAndOrder(string layer, int order) => (_layer, _layerOrder) = (layer, order);

    /// <summary>Another item than before ends what was loaded for that one.</summary>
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
        _load = Assets.Load<Template>(_item.viewGuid);
        Finish(_load, _item).Forget();
    }

    /// <summary>Empties the slot and gives back what was loaded.</summary>
    public void StopLoading()
    {
        _load?.Release();
        _load = null;
        _placedView.Alive()?.Destroy();
        _placedView = null;
        Icon.Active = true;
        SetLoadingState(LoadingState.None);
    }

    protected override void OnCreate() => SetLoadingState(State);

    protected override void OnDestroy() => _load?.Release();

    protected virtual void ItemWasLoaded(ItemView view)
    {
    }

    async Task Finish(AssetHandle<Template> load, Item item)
    {
        var template = await load.Task;
        // By now the slot may show another item, or be gone.
        if (load != _load || !this.IsAlive()) return;
        if (template?.Original.Get<ItemView>() is not { } view)
        {
            GameLogger.Warn("There is no view '{0}' of the item '{1}'", item.viewGuid, item.name);
            return;
        }
        if (view.GetPartSprite(_viewMode) is { } sprite) ShowSprite(sprite);
        else PlaceView(template, item);
        SetLoadingState(LoadingState.Ready);
        ItemWasLoaded(view);
        onViewLoaded?.Invoke(view);
    }

    void PlaceView(Template template, Item item)
    {
        _placedView = template.Create(Icon.Parent);
        _placedView.Get<ItemView>()?.Setup(item, _viewMode);
        Helpers.SetRendererSortingLayer(_placedView, _layer);
        Helpers.ChangeRendererSortOrder(_placedView, _layerOrder + 10, delta: true);
        Icon.Active = false;
    }

    void SetLoadingState(LoadingState state)
    {
        State = state;
        _root?.Active = state == LoadingState.Ready;
        _loadingRoot?.Active = state != LoadingState.Ready;
    }
}
