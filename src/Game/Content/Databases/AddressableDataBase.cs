using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// A database whose records name assets. Screens share each loaded asset under a GUID of their choice: every getter
/// that succeeds takes one reference, <see cref="UnloadAsset"/> gives one back, and the asset goes with the last.
/// </summary>
public abstract class AddressableDataBase<T> : DataBase<T> where T : class, IDBItem
{
    readonly Dictionary<string, ObjectRef> _guidToObject = new();

    /// <summary>The GUIDs that a cancellable getter is loading.</summary>
    readonly HashSet<string> _loading = new();

    delegate bool TryGet<TResult>(string guid, out TResult? result);

    /// <summary>
    /// Loads an asset and holds it under the GUID; null without a reference. After a failure it tries again, until the
    /// asset has come.
    /// </summary>
    public async Task<TObject?> GetAssetAsync<TObject>(AssetReference? reference, string guid) where TObject : class =>
        TryGetObject(guid, out TObject? held) ? held
        : reference == null ? null : await LoadAsset<TObject>(reference, guid, default);

    /// <summary>The same, until the token is cancelled. A cancelled call holds nothing.</summary>
    public Task<TObject?> GetAssetAsync<TObject>(AssetReference? reference, string guid, CancellationToken token)
        where TObject : class =>
        GetCancellable<TObject>(reference, guid, TryGetObject, LoadAsset<TObject>, token);

    /// <summary>
    /// Loads a template, holds it under the GUID, and returns its component, which is shared: callers neither change
    /// nor destroy it.
    /// </summary>
    public async Task<TComponent?> GetComponentAsync<TComponent>(AssetReference? reference, string guid)
        where TComponent : class =>
        TryGetComponent(guid, out TComponent? held) ? held
        : reference == null ? null : await LoadComponent<TComponent>(reference, guid, default);

    public Task<TComponent?> GetComponentAsync<TComponent>(
        AssetReference? reference, string guid, CancellationToken token) where TComponent : class =>
        GetCancellable<TComponent>(reference, guid, TryGetComponent, LoadComponent<TComponent>, token);

    /// <summary>Takes a reference if an asset of that type is held under the GUID.</summary>
    public bool TryGetObject<TObject>(string guid, out TObject? asset) where TObject : class
    {
        var held = _guidToObject.GetValueOrDefault(guid);
        asset = held?.Obj as TObject;
        if (asset != null) held!.RefCount++;
        return asset != null;
    }

    /// <summary>Takes a reference if a template is held under the GUID, also one that lacks the component.</summary>
    public bool TryGetComponent<TComponent>(string guid, out TComponent? component) where TComponent : class
    {
        bool isHeld = TryGetObject(guid, out Template? template);
        component = template?.Original.Get<TComponent>();
        return isHeld;
    }

    public void UnloadAsset(string? guid)
    {
        if (guid != null && _guidToObject.TryGetValue(guid, out var held) && --held.RefCount <= 0)
            ForceUnloadAsset(guid);
    }

    /// <summary>Unloads the asset, whoever still holds it.</summary>
    public void ForceUnloadAsset(string? guid)
    {
        if (guid != null && _guidToObject.Remove(guid, out var held)) Assets.Release(held.Obj);
    }

    protected override void OnDestroy()
    {
        foreach (string guid in _guidToObject.Keys) ForceUnloadAsset(guid);
        base.OnDestroy();
    }

    async Task<TResult?> GetCancellable<TResult>(AssetReference? reference, string guid, TryGet<TResult> tryGet,
        Func<AssetReference, string, CancellationToken, Task<TResult?>> load, CancellationToken token)
        where TResult : class
    {
        // However the other load ends: its cancellation or failure is not this caller's.
        while (_loading.Contains(guid)) await Tasks.Until(() => !_loading.Contains(guid), token);
        if (tryGet(guid, out var held)) return held;
        if (reference == null) return null;

        _loading.Add(guid);
        try
        {
            var loaded = await load(reference, guid, token);
            if (token.IsCancellationRequested) UnloadAsset(guid);
            token.ThrowIfCancellationRequested();
            return loaded;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            EngineLog.Error($"The asset {guid} cannot be loaded: {error.Message}");
            return null;
        }
        finally
        {
            _loading.Remove(guid);
        }
    }

    Task<TObject?> LoadAsset<TObject>(AssetReference reference, string guid, CancellationToken token)
        where TObject : class =>
        AddressableHelper.GetResourceAsync<TObject>(reference, token, asset => TryRegisterAsset(guid, asset));

    Task<TComponent?> LoadComponent<TComponent>(AssetReference reference, string guid, CancellationToken token)
        where TComponent : class =>
        AddressableHelper.GetComponentAsync<TComponent>(reference, token, template => TryRegisterAsset(guid, template));

    void TryRegisterAsset(string guid, object asset)
    {
        if (this.IsAlive() && _guidToObject.TryAdd(guid, new ObjectRef(asset))) return;
        if (_guidToObject.TryGetValue(guid, out var held)) held.RefCount++;
        // An entry gives back one load at its end, so this second one goes now.
        Assets.Release(asset);
    }

    sealed class ObjectRef(object obj)
    {
        public int RefCount = 1;
        public object Obj => obj;
    }
}
