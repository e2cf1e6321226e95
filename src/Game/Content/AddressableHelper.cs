using System.Collections;

namespace Purlpaws;

/// <summary>How the game asks the asset system: for an asset once it is downloaded, and whether it is.</summary>
public static class AddressableHelper
{
    const int DownloadPollMs = 1000, RetryDelayMs = 5000;

    /// <summary>Kept between calls: sizes are asked for so often that it must not allocate.</summary>
    static readonly HashSet<AssetLocation> _allLocationsHelperCollection = new();

    /// <summary>True only inside <see cref="LoadSync{T}"/>; the providers then answer at once.</summary>
    public static bool SyncLoadingEnabled { get; private set; }

    /// <summary>Loads an asset; the caller gives it back with <see cref="Assets.Release"/>.</summary>
    /// <param name="register">Gets the asset before the task ends. With it, the load waits until somebody else has
    /// downloaded the asset and is repeated until it succeeds; without it there is one try, and null if that
    /// fails.</param>
    public static async Task<T?> GetResourceAsync<T>(
        AssetReference? container, CancellationToken token = default, Action<T>? register = null) where T : class
    {
        if (container == null)
        {
            EngineLog.Error("You are trying to load from empty container");
            return null;
        }
        if (register == null) return await TryLoad<T>(container.Key);

        while (true)
        {
            while (!IsContentLoaded(container.Key)) await Tasks.Delay(DownloadPollMs, token);
            token.ThrowIfCancellationRequested();
            if (await TryLoad<T>(container.Key) is { } asset)
            {
                register(asset);
                return asset;
            }
            token.ThrowIfCancellationRequested();
            EngineLog.Warning($"Couldn't load \"{container.Key}\". Retry after 5 seconds.");
            await Tasks.Delay(RetryDelayMs, token);
        }
    }

    /// <summary>
    /// Loads a template and returns one of its components. It is shared, not copied: callers must not change it.
    /// </summary>
    public static async Task<T?> GetComponentAsync<T>(
        AssetReference? container, CancellationToken token = default, Action<Template>? register = null) where T : class
    {
        var template = await GetResourceAsync(container, token, register)
            ?? throw new InvalidOperationException($"There is no template to take a {typeof(T).Name} from");
        return template.Original.Get<T>();
    }

    /// <summary>Loads a template and makes one copy. The caller destroys the copy and releases the handle.</summary>
    public static async Task<(AssetHandle<Template>? Handle, T? Component)> LoadComponent<T>(
        string? assetRef, CancellationTokenSource? cts = null) where T : class
    {
        if (string.IsNullOrEmpty(assetRef)) return default;
        var handle = Assets.Load<Template>(assetRef);
        if (await handle.Task is not { } template || cts is { IsCancellationRequested: true })
        {
            if (handle.Error != null) EngineLog.Exception(handle.Error);
            handle.Release();
            return (handle, null);
        }

        var copy = template.Create();
        if (copy.Get<T>() is { } component) return (handle, component);
        copy.Destroy();
        handle.Release();
        EngineLog.Error($"Can't find component {typeof(T).Name} for {assetRef}");
        return default;
    }

    /// <summary>Loads an asset inside the call, for good; throws if it is not on this machine.</summary>
    public static T LoadSync<T>(string key) where T : class
    {
        AssetHandle<T> handle;
        SyncLoadingEnabled = true;
        try
        {
            handle = Assets.Load<T>(key);
        }
        finally
        {
            SyncLoadingEnabled = false;
        }
        if (handle.Result is { } asset) return asset;

        string reason = !handle.IsDone ? $"Sync LoadAsset failed to load in a sync way! {key}"
            : $"Sync LoadAsset has null result {key}{(handle.Error is { } error ? $" Exception: {error}" : "")}";
        handle.Release();
        throw new InvalidOperationException(reason);
    }

    /// <summary>Finds all assets behind a key, in all catalogs; false if none knows it.</summary>
    /// <param name="key">A text or an <see cref="AssetReference"/>.</param>
    /// <param name="type">Of the assets; <see cref="object"/> for any.</param>
    public static bool GetResourceLocations(object? key, Type type, out IReadOnlyList<AssetLocation> locations)
    {
        IReadOnlyList<AssetLocation>? found = null;
        if ((key is AssetReference reference ? reference.Key : key as string) is { } text)
        {
            var catalogs = Assets.Catalogs;
            for (int i = 0; i < catalogs.Count; i++)
            {
                if (catalogs[i].Locate(text, type) is not { } more) continue;
                if (found is not { Count: > 0 }) found = more;
                else if (more.Count > 0) found = [.. found.Union(more)];
            }
        }
        locations = found ?? [];
        return found != null;
    }

    /// <summary>The bytes to download until what is behind a key, a location or a list of locations can be used. It is
    /// 0 for an unknown key, and if an older version can be used meanwhile.</summary>
    public static long GetDownloadSize(object? key)
    {
        _allLocationsHelperCollection.Clear();
        return CountBundlesOf(key);
    }

    /// <summary>Bytes still to download for several keys together; a bundle that they share counts once.</summary>
    public static long GetDownloadSize(IReadOnlyList<object?> keys)
    {
        _allLocationsHelperCollection.Clear();
        long size = 0;
        for (int i = 0; i < keys.Count; i++) size += CountBundlesOf(keys[i]);
        return size;
    }

    public static bool IsContentLoaded(object? key) => GetDownloadSize(key) == 0;

    public static bool IsContentLoaded(IReadOnlyList<string> keys) => GetDownloadSize(keys) == 0;

    /// <summary>A routine that ends with the task, and throws its error.</summary>
    public static IEnumerator AsIEnumerator(this Task task)
    {
        while (!task.IsCompleted) yield return null;
        if (task.IsFaulted) task.GetAwaiter().GetResult();
    }

    public static IEnumerator AsIEnumerator(this ValueTask task) => task.AsTask().AsIEnumerator();

    /// <param name="callback">Gets the result; it is not called for a cancelled task.</param>
    public static IEnumerator AsIEnumerator<T>(this Task<T> task, Action<T>? callback = null)
    {
        for (var waiting = AsIEnumerator((Task)task); waiting.MoveNext();) yield return null;
        if (task.IsCompletedSuccessfully) callback?.Invoke(task.Result);
    }

    static async Task<T?> TryLoad<T>(string key) where T : class
    {
        var handle = Assets.Load<T>(key);
        var asset = await handle.Task;
        if (asset == null) handle.Release();
        return asset;
    }

    static long CountBundlesOf(object? key)
    {
        if (key is AssetLocation single) return CountBundlesOf(single);
        if (key is not IReadOnlyList<AssetLocation> locations) GetResourceLocations(key, typeof(object), out locations);
        long size = 0;
        for (int i = 0; i < locations.Count; i++) size += CountBundlesOf(locations[i]);
        return size;
    }

    static long CountBundlesOf(AssetLocation location)
    {
        long size = 0;
        for (int i = 0; i < location.Dependencies.Count; i++)
        {
            var bundle = location.Dependencies[i];
            if (_allLocationsHelperCollection.Add(bundle)) size += bundle.BytesMissing;
        }
        return size;
    }
}
