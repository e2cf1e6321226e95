namespace Purlpaws;

/// <summary>Opens bundles: at once during <see cref="AddressableHelper.LoadSync{T}"/>, else the standard way.</summary>
public sealed class GenericBundleProvider : AssetProvider
{
    readonly SyncBundleProvider _syncProvider = new();
    readonly BundleProvider _asyncProvider = new();

    AssetProvider Chosen => AddressableHelper.SyncLoadingEnabled ? _syncProvider : _asyncProvider;

    public override Type DefaultType(AssetLocation location) => typeof(IBundleResource);

    public override void Provide(AssetRequest request) => Chosen.Provide(request);

    public override void Release(AssetLocation location, object asset) => Chosen.Release(location, asset);
}

/// <summary>
/// Loads assets from bundles: at once during <see cref="AddressableHelper.LoadSync{T}"/>, else the standard way.
/// </summary>
public sealed class GenericBundleAssetProvider : AssetProvider
{
    readonly SyncBundledAssetProvider _syncProvider = new();
    readonly BundledAssetProvider _asyncProvider = new();

    public override void Provide(AssetRequest request) =>
        (AddressableHelper.SyncLoadingEnabled ? _syncProvider : _asyncProvider).Provide(request);
}

/// <summary>Opens a bundle that came with the game or is cached; it never downloads.</summary>
public sealed class SyncBundleProvider : BundleProvider
{
    public override void Provide(AssetRequest request)
    {
        var location = request.Location;
        var bundle = AssetBundle.OpenAt(location.PrimaryKey, Assets.IdOf(location))
            ?? (location.Remote is { } remote ? BundleCache.Open(remote.Name, remote.Hash) : null);
        if (bundle == null) EngineLog.Error($"the bundle failed {location.InternalId}");
        request.Complete(new SyncAssetBundleResource(bundle), succeeded: bundle != null);
    }

    sealed class SyncAssetBundleResource(AssetBundle? m_AssetBundle) : IBundleResource
    {
        public AssetBundle? Bundle => m_AssetBundle;
    }
}

/// <summary>Loads an asset out of its first bundle, inside the call.</summary>
public sealed class SyncBundledAssetProvider : BundledAssetProvider
{
    public override void Provide(AssetRequest request)
    {
        if (request.Dependencies.FirstOrDefault()?.Bundle is not { } bundle)
        {
            request.Complete(null, succeeded: false,
                new IOException($"Unable to load dependent bundle from location {request.Location}"));
            return;
        }
        object? asset = bundle.Load(request.Type, request.Location.InternalId);
        request.Complete(asset, succeeded: asset != null);
    }
}
