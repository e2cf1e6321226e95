/*
 * Answers requests for sprite atlases and keeps the registered ones in a list, so that they can be
 * released by name or all together. A request runs from SpriteAtlas.Requested through Answer to
 * the requester's callback. Loading alone doesn't fill the list: only SpriteAtlas.Registered does.
 */
namespace Purlpaws;

/// <summary>Loads the atlases that sprites ask for, and holds them until a change of screens lets them go.</summary>
public sealed class SpriteAtlasManager : SingleCoreController
{
    const string KeyPrefix = "spriteatlas_";

    /// <summary>
    /// Holds one atlas for a name, as OnRegisteredAtlas passes over a name that is already here.
    /// </summary>
    readonly List<SpriteAtlas> _registeredAtlases = new();

    /// <summary>An atlas begins to load.</summary>
    public event Action? AtlasRequested;

    /// <summary>Raised when an atlas is loaded: its sprites are drawn from now on.</summary>
    public event Action? AtlasRegistered;

    public void ReleaseAtlas(string name)
    {
        if (_registeredAtlases.Find(atlas => atlas.Name == name) is not { } found) return;
        EngineLog.Info($"SpriteAtlasManager: Released atlas: name = {name}");
        // If it stayed in the list, ReleaseAll would release it a second time.
        _registeredAtlases.Remove(found);
        Assets.Release(found);
    }

    public void ReleaseAll()
    {
        foreach (var atlas in _registeredAtlases)
        {
            EngineLog.Info($"SpriteAtlasManager: Releasing all atlases including: name = {atlas.Name}");
            Assets.Release(atlas);
        }
        // Emptied only after the loop, since a list must not change while it is enumerated.
        _registeredAtlases.Clear();
    }

    protected override void OnEnable()
    {
        SpriteAtlas.Requested += OnRequestAtlas;
        SpriteAtlas.Registered += OnRegisteredAtlas;
    }

    /// <summary>
    /// The events are static: a handler left on them would keep this object alive and answering.
    /// </summary>
    protected override void OnDisable()
    {
        SpriteAtlas.Requested -= OnRequestAtlas;
        SpriteAtlas.Registered -= OnRegisteredAtlas;
    }

    protected override void OnUnregister() => ReleaseAll();

    void OnRequestAtlas(string tag, Action<SpriteAtlas?> callback) => Answer(tag, callback).Forget();

    async Task Answer(string tag, Action<SpriteAtlas?> callback)
    {
        AtlasRequested.SafeInvoke();
        EngineLog.Info($"SpriteAtlasManager: Try to load atlas: {KeyPrefix}{tag}");
        var atlas = await Load(KeyPrefix + tag);
        // The tag "hats" is tried as "spriteatlas_hats" first, then as plain "hats".
        if (atlas == null)
        {
            EngineLog.Info($"SpriteAtlasManager: Retry to load atlas: {tag}");
            atlas = await Load(tag);
        }
        if (atlas == null) EngineLog.Error($"SpriteAtlasManager: Failed to load atlas: {tag}");
        // Passes null if neither key gave an atlas, so the requester still gets an answer.
        callback.SafeInvoke(atlas);

        static Task<SpriteAtlas?> Load(string key) =>
            AddressableHelper.GetResourceAsync<SpriteAtlas>(new AssetReference(key));
    }

    void OnRegisteredAtlas(SpriteAtlas atlas)
    {
        if (!_registeredAtlases.Exists(known => known.Name == atlas.Name))
        {
            _registeredAtlases.Add(atlas);
            EngineLog.Info($"SpriteAtlasManager: Registered atlas: name = {atlas.Name} tag = {atlas.Tag} " +
                $"total registered: {_registeredAtlases.Count}");
        }
        // Raised for a known name too, though the list stays as it was.
        AtlasRegistered.SafeInvoke();
    }
}
