using static Purlpaws.Domain;

namespace Purlpaws;

/// <summary>
/// Loads the views of a long list of items a few at a time, so that filling it never takes a whole frame. The loader
/// holds the reference of each view that it has handed out, until the cell stops its request or the loader ends.
/// </summary>
public sealed partial class ItemViewLoader : Component
{
    /// <summary>How many passes <see cref="CheckNext"/> makes; testers may change it.</summary>
    public static int IPF = 1;

    public static readonly IReadOnlyList<Domain> ShopDomains = [Store, ItemViews, Items, Misc, Domain.Quests];
    public static readonly IReadOnlyList<Domain> WardrobeDomains = [ItemViews, Store, Items, Misc, Domain.Quests];
    public static readonly IReadOnlyList<Domain> QuestDomains = [Items, ItemViews, Misc, Domain.Quests];
    public static readonly IReadOnlyList<Domain> AllDomains =
        [Domain.Levels, Items, Store, Stats, Domain.Quests, Locations, Worlds, ItemViews, Misc, Achievements];

    const int _itemsInParallel = 2, _frameSkip = 5;

    static ItemViewLoader? _instanceRef;

    /// <summary>Requests for views that are on this machine.</summary>
    readonly List<LoadData> _forceLoadQueue = new();

    /// <summary>The answered requests, one for each reference that the loader holds.</summary>
    readonly List<ItemData> _answered = new();

    int _processing, _currFrames;

    static ItemViewLoader() => Statics.OnReset(static () => (IPF, _instanceRef) = (1, null));

    static ItemViewLoader _instance =>
        _instanceRef.Alive() ?? (_instanceRef = new Node("ItemViewLoader").Add(new ItemViewLoader()));

    /// <summary>
    /// Loads a view. One of the callbacks follows later, unless the request is cancelled or stopped, or is repeated
    /// while it waits for a download.
    /// </summary>
    /// <param name="forceInstantiate">The caller gets a copy, which it destroys.</param>
    /// <param name="refGuid">The owned piece that is shown; empty for none.</param>
    /// <param name="loadDefaultWhenMissing">Has no effect; nor have the domains.</param>
    public static void LoadItemView(string viewGuid, Action<ItemView>? onSuccess, Action<ItemView?>? onFailure,
        bool forceInstantiate, bool loadDefaultWhenMissing, string refGuid, CancellationToken token,
        IReadOnlyList<Domain> domains)
    {
        if (token.IsCancellationRequested) return;
        var request = new LoadData(new ItemData(viewGuid, refGuid), forceInstantiate, loadDefaultWhenMissing, token)
        {
            onSuccess = onSuccess,
            onFailure = onFailure,
        };
        if (Core.Get<ItemDB>()?.IsItemDownloadedByView(viewGuid) == false) _instance.AwaitDownload(request);
        else _instance._forceLoadQueue.Add(request);
    }

    /// <summary>Drops all requests and gives all references back. For a screen that closes.</summary>
    public static void StopLoading() => _instanceRef.Alive()?.Stop();

    /// <summary>Drops a cell's request, and gives its reference back if it has one.</summary>
    public static void StopLoading(string viewGuid, string refGuid) =>
        _instanceRef.Alive()?.Stop(new ItemData(viewGuid, refGuid));

    protected override void OnFrame()
    {
        if (_processing < _itemsInParallel && _currFrames >= _frameSkip)
        {
            _currFrames = 0;
            ProcessLoaded().Forget();
        }
        _currFrames++;
    }

    protected override void OnDestroy() => DropAll();

    async Task ProcessLoaded()
    {
        if (_forceLoadQueue is not [var request, ..]) return;
        _forceLoadQueue.RemoveAt(0);
        _processing++;
        await LoadAndAnswer(request);
        _processing--;
    }

    /// <summary>
    /// Loads a view and answers its request. It never throws, and gives back a view that nobody wants any more.
    /// </summary>
    async Task LoadAndAnswer(LoadData request)
    {
        if (request.token.IsCancellationRequested) return;
        ItemView? view = null;
        try
        {
            view = await ItemViewSettings.GetItemViewByViewGUIDAsync(
                request.Item.viewGuid, request.token, request.forceInstantiate);
        }
        catch (OperationCanceledException)
        {
            return;
        }
        catch (Exception error)
        {
            EngineLog.Error($"The item view {request.Item.viewGuid} cannot be loaded: {error.Message}");
        }

        if (view == null) request.onFailure.SafeInvoke(null);
        else if (request.onSuccess is { } onSuccess && !request.token.IsCancellationRequested)
        {
            _answered.Add(request.Item);
            onSuccess.SafeInvoke(view);
            // A load that was running when the loader ended.
            if (!this.IsAlive()) GiveBack(request.Item);
        }
        else
        {
            if (request.forceInstantiate) view.Node.Destroy();
            Unload(request.Item);
        }
    }

    void Stop()
    {
        DropAll();
        Node.Destroy();
        _instanceRef = null;
    }

    void Stop(ItemData item)
    {
        if (item.IsEmpty) return;
        GiveBack(item);
        if (_forceLoadQueue.Find(queued => queued.Item == item) is { } first) _forceLoadQueue.Remove(first);
        _local.Drop(item);
        _remote.Drop(item);
        CheckNext().Forget();
    }

    void DropAll()
    {
        _forceLoadQueue.Clear();
        _local.DropAll();
        _remote.DropAll();
        _answered.ForEach(Unload);
        _answered.Clear();
    }

    void GiveBack(ItemData item)
    {
        if (_answered.Remove(item)) Unload(item);
    }

    static void Unload(ItemData item) => Core.GetOrDefault<ItemDB>()?.UnloadAsset(item.viewGuid);

    readonly record struct ItemData(string viewGuid, string refGuid)
    {
        public bool IsEmpty => string.IsNullOrEmpty(viewGuid) && string.IsNullOrEmpty(refGuid);
    }

    sealed class LoadData(ItemData item, bool forceInstantiate, bool loadDefaultWhenMissing, CancellationToken token)
    {
        public readonly ItemData Item = item;
        public readonly bool forceInstantiate = forceInstantiate, loadDefaultWhenMissing = loadDefaultWhenMissing;
        public readonly CancellationToken token = token;

        public Action<ItemView>? onSuccess;
        public Action<ItemView?>? onFailure;

        public void StopCallbacks() => (onSuccess, onFailure) = (null, null);
    }
}
