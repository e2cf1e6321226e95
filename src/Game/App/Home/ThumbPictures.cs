/*
 * Thumbs ask for a sprite by key, and Once answers: a known key gets the task that it already has,
 * a new one starts a load. Each loader returns a picture together with the action that gives it
 * back, and Load collects these actions in _release. Release cancels what is under way, forgets
 * the tasks and runs the actions, after which the same object can load again.
 */
namespace Purlpaws;

/// <summary>
/// Loads the pictures of a carousel, each once, and gives back exactly those. A load that is overtaken by
/// <see cref="Release"/> yields null; so does one that fails, which is logged.
/// </summary>
sealed class ThumbPictures
{
    readonly Dictionary<string, Task<Sprite?>> _loads = new();
    Action? _release;
    CancellationTokenSource _cts = new();

    public Thumb ThumbOf(CatEditUICarouselLocationItem place, ThumbActionRequest onCheck) =>
        new(() => OfPlace(place.ItemName))
        {
            Tag = place.ItemName,
            OnCheck = onCheck,
            VisualStyle = place.IsLocked ? ThumbVisualStyle.Locked : ThumbVisualStyle.Default,
        };

    public Task<Sprite?> OfItem(string guid) => Once(guid, async token =>
    {
        if (Core.Get<ItemDB>() is not { } items || await items.GetItemViewAsync(guid, token) is not { } view)
            return default;
        return (view.GetPartSprite(EItemPartViewMode.UIView), () => items.Alive()?.UnloadAsset(guid));
    });

    public Task<Sprite?> Of(AssetReference? reference) => reference == null
        ? Task.FromResult<Sprite?>(null)
        : Once(reference.Key, async _ =>
        {
            var handle = Assets.Load<Sprite>(reference.Key);
            // The error is logged, not thrown, so that the handle still reaches Load and is
            // released like a good one.
            if (await handle.Task == null && handle.Error is { } error) EngineLog.Exception(error);
            return (handle.Result, handle.Release);
        });

    public void Release()
    {
        // Loads under way hold the old token and see it cancelled; the new source serves what is
        // asked for from now on.
        _cts.Cancel();
        _cts = new();
        _loads.Clear();
        _release?.Invoke();
        _release = null;
    }

    Task<Sprite?> OfPlace(string name) => Once(name, async token =>
    {
        if (Core.Get<PartiesDB>() is not { } places || await places.GetBackgroundIconAsync(name, token) is not { } icon)
            return default;
        return (icon.Original.Get<SpriteRenderer>()?.Sprite, () => places.Alive()?.UnloadBackgroundIcon(name));
    });

    /// <summary>
    /// Items, places and references share one set of keys. A failed load keeps its null task, so
    /// its key is not tried again before Release.
    /// </summary>
    Task<Sprite?> Once(string key, Func<CancellationToken, Task<(Sprite? Picture, Action? GiveBack)>> load)
    {
        return _loads.TryGetValue(key, out var known) ? known : _loads[key] = Load(_cts.Token);

        async Task<Sprite?> Load(CancellationToken token)
        {
            try
            {
                var (picture, giveBack) = await load(token);
                // Release has already run without this picture's action, so the picture is given
                // back here.
                if (token.IsCancellationRequested) giveBack?.Invoke();
                else _release += giveBack;
                return token.IsCancellationRequested ? null : picture;
            }
            catch (Exception error)
            {
                if (error is not OperationCanceledException) EngineLog.Exception(error);
                return null;
            }
        }
    }
}
