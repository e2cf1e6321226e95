namespace Purlpaws;

// A cell's view is loaded in one of two ways, and both are limited over all cells of all lists: in turn with the
// others, three at a time; or directly, one at a time, if it is not on the device and may not be downloaded.
public abstract partial class ShopCurrencyTemplateBase
{
    public const int _itemsInParallel = 3;

    const int _frameSkip = 5;

    /// <summary>
    /// A load that fails is repeated for as long as its cell is in sight. Three of them would hold up all other cells.
    /// </summary>
    const int LongestTurnMs = 3000;

    /// <summary>A direct load is running.</summary>
    static bool _lock;

    CancellationTokenSource _cts = new();
    int _currFrames = _frameSkip;
    bool _allowItemDownload;

    // The cell waits for its turn to load; it holds a reference to the view; it has chosen what to load.
    bool _loading, _loaded, _checked;

    /// <summary>The GUID of the view to load.</summary>
    string itemGUID = "";

    static ShopCurrencyTemplateBase() => Statics.OnReset(static () => (_lock, _processing) = (false, 0));

    /// <summary>The loads in turn that are running, without those that have used up their turn.</summary>
    public static int _processing { get; private set; }

    protected ItemDB? _itemDB { get; private set; }

    public void StopLoading()
    {
        SetLoadingState(LoadingState.Loading);
        _icon.Sprite = null;
        ReleaseResources(force: false);
    }

    /// <param name="force">It will never load again.</param>
    protected virtual void ReleaseResources(bool force)
    {
        _cts.Cancel();
        if (_loaded) _itemDB.Alive()?.UnloadAsset(itemGUID);
        _visible = _loading = _loaded = _checked = false;
        itemGUID = "";
        if (force) _cts.Dispose();
    }

    protected virtual bool TryGetLoadingTargetGuid(out string guid)
    {
        guid = _itemDB?.GetItemSafe(GetItemGUID())?.viewGuid ?? "";
        return guid != "";
    }

    protected virtual void ItemWasLoaded(ItemView view) => SetLoadingState(LoadingState.Ready);

    protected virtual void ItemLoadingError() { }

    protected virtual void BecameVisible()
    {
        if (!_loading && !_loaded && itemGUID != "") LoadDirectly().Forget();
    }

    void ChooseTarget()
    {
        if (_checked) return;

        _checked = true;
        if (itemGUID == "" && !TryGetLoadingTargetGuid(out itemGUID)) return;

        if (_cts.IsCancellationRequested) _cts = new CancellationTokenSource();
        _loading = _allowItemDownload || _itemDB?.IsItemDownloadedByView(itemGUID) == true;
    }

    void TakeTurnToLoad()
    {
        if (_processing < _itemsInParallel && _currFrames >= _frameSkip)
        {
            _currFrames = 0;
            if (_loading && !_loaded && !_cts.IsCancellationRequested) LoadInTurn().Forget();
        }
        _currFrames++;
    }

    async Task LoadInTurn()
    {
        _loading = false;
        _processing++;
        await Task.WhenAny(Load(_allowItemDownload), Tasks.Delay(LongestTurnMs));
        _processing--;
    }

    async Task LoadDirectly()
    {
        _lock = true;
        await Load(download: false);
        _lock = false;
    }

    /// <summary>
    /// Loads the cell's picture. It never throws: a failure must not block the loading of other cells.
    /// </summary>
    async Task Load(bool download)
    {
        var (target, token) = (itemGUID, _cts.Token);
        Template? fetched = null;
        try
        {
            if (download && _itemDB?.GetItemContainerByViewGUID(target) is { } container)
                fetched = await AddressableHelper.GetResourceAsync<Template>(container.ItemView, token);

            var view = await ItemViewSettings.GetItemViewByViewGUIDAsync(target, token, forceInstantiate: false);
            if (token.IsCancellationRequested)
            {
                if (view != null) _itemDB.Alive()?.UnloadAsset(target);
                return;
            }

            _loaded = view != null;
            if (view != null) ItemWasLoaded(view);
            else ItemLoadingError();
        }
        catch (OperationCanceledException)
        {
            // The cell has scrolled out of sight, and a cancelled load holds no reference.
        }
        catch (Exception error)
        {
            EngineLog.Error($"The shop cannot show the view {target}: {error.Message}");
            ItemLoadingError();
        }
        finally
        {
            if (fetched != null) Assets.Release(fetched);
        }
    }
}
