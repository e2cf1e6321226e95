namespace Purlpaws.Engine;

/// <summary>Does the loading behind <see cref="Assets.Load{T}(string)"/>. A program may put its own in the place of
/// the two standard ones, see <see cref="Assets.BundleProvider"/>.</summary>
public abstract class AssetProvider
{
    /// <summary>The type of the asset if a load asks for none in particular.</summary>
    public virtual Type DefaultType(AssetLocation location) => typeof(object);

    /// <summary>Completes the request, at once or later.</summary>
    public abstract void Provide(AssetRequest request);

    /// <summary>The last handle of something that it provided has been given back.</summary>
    public virtual void Release(AssetLocation location, object asset) => SpriteAtlas.Unregister(asset);
}

/// <summary>Opens bundles. A version that isn't on this machine is downloaded first.</summary>
public class BundleProvider : AssetProvider
{
    /// <summary>
    /// After so many seconds without progress, a download fails. Callers that watch it themselves give up earlier.
    /// </summary>
    const double LongestStandstill = 60;

    public override Type DefaultType(AssetLocation location) => typeof(IBundleResource);

    public override void Provide(AssetRequest request) => request.CompleteWith(Open(request));

    public override void Release(AssetLocation location, object asset) => (asset as IBundleResource)?.Bundle?.Unload();

    static async Task<AssetBundle?> Open(AssetRequest request)
    {
        var location = request.Location;
        if (location.Remote is not { } remote) return AssetBundle.OpenAt(location.PrimaryKey, Assets.IdOf(location));
        if (location.BytesToFetch > 0) await Download(location, remote, request);
        return BundleCache.Open(remote.Name, remote.Hash);
    }

    static async Task Download(AssetLocation location, BundleInfo bundle, AssetRequest request)
    {
        try
        {
            byte[] packed =
                await AssetDownload.Fetch(Assets.IdOf(location), bundle.Size, LongestStandstill, request);
            await BundleCache.Store(bundle, packed, location.Version!);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            // Logged here, so that there is one message however many wait for this bundle.
            EngineLog.Warning(error.Message);
            throw;
        }
    }
}

/// <summary>Loads assets out of opened bundles, in a later frame.</summary>
public class BundledAssetProvider : AssetProvider
{
    public override void Provide(AssetRequest request) => request.CompleteWith(Load(request));

    static async Task<object> Load(AssetRequest request)
    {
        var bundle = request.Dependencies.First().Bundle;
        object? asset = bundle == null ? null
            : await bundle.LoadAsync(request.Type, request.Location.InternalId, request.Abandoned);
        return asset
            ?? throw new InvalidDataException($"The {request.Type.Name} '{request.Location}' cannot be loaded");
    }
}
