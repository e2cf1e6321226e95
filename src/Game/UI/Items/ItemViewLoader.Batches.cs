namespace Purlpaws;

// Views that are not downloaded yet. They start in batches, and each load waits until the resolver has brought it.
public sealed partial class ItemViewLoader
{
    const int _maxInParallel = 2;

    /// <summary>These requests go into the local lane. The remote one comes after it, but stays empty.</summary>
    readonly Lane _local = new(), _remote = new();

    /// <summary>A batch is running. All batches share it, so the first to end clears it.</summary>
    bool _loadingLocal;

    void AwaitDownload(LoadData request)
    {
        _remote.Current.Remove(request.Item);
        _local.Add(request);
        CheckNext().Forget();
    }

    async Task CheckNext()
    {
        for (int pass = 0; pass < IPF; pass++)
        {
            if (pass < _local.Current.Count && !_loadingLocal) continue;
            _loadingLocal = true;
            await Task.WhenAll(Enumerable.Range(0, _maxInParallel).Select(_ => PopNext(_local)));
            _loadingLocal = false;
        }
        if (_remote.Current.Count < IPF && _local.Queue.Count == 0) await PopNext(_remote);
    }

    async Task PopNext(Lane lane)
    {
        if (lane.StartNext() is not { } request) return;
        await LoadAndAnswer(request);
        OnDone(request, lane);
    }

    void OnDone(LoadData request, Lane lane)
    {
        // If the request was stopped or repeated, the lane's entry for its item is gone or belongs to another one.
        if (lane.Requests.GetValueOrDefault(request.Item) != request) return;
        lane.Drop(request.Item);
        CheckNext().Forget();
    }

    /// <summary>At most one request for each item; it is either in the queue or loading.</summary>
    sealed class Lane
    {
        public readonly Dictionary<ItemData, LoadData> Requests = new();
        public readonly List<ItemData> Queue = new(), Current = new();

        /// <summary>
        /// Adds a request, in place of an earlier one for the same item, which then is never answered.
        /// </summary>
        public void Add(LoadData request)
        {
            Requests.GetValueOrDefault(request.Item)?.StopCallbacks();
            Requests[request.Item] = request;
            Current.Remove(request.Item);
            if (!Queue.Contains(request.Item)) Queue.Add(request.Item);
        }

        /// <summary>Takes the next request from the queue; null if none waits.</summary>
        public LoadData? StartNext()
        {
            if (Queue is not [var item, ..]) return null;
            Queue.RemoveAt(0);
            Current.Add(item);
            return Requests[item];
        }

        public void Drop(ItemData item)
        {
            if (Requests.Remove(item, out var request)) request.StopCallbacks();
            Queue.Remove(item);
            Current.Remove(item);
        }

        public void DropAll() => Requests.Keys.ToList().ForEach(Drop);
    }
}
