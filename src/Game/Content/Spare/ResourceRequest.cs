using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// Loads a view by its path: from the bundle that has delivered its record, or else from what is built in.
/// </summary>
/// <typeparam name="T">The component on the view's template, which callers neither change nor destroy.</typeparam>
public class ResourceRequest<T> where T : class
{
    readonly string _resourceUri = "", _resourceGuid = "";
    readonly IDBAssetMap? _assetMapHolder;

    public ResourceRequest() { }

    public ResourceRequest(ItemViewRef view, IDBAssetMap holder) =>
        (_resourceUri, _resourceGuid, _assetMapHolder) = (view.viewURI, view.itemViewGuid, holder);

    public ResourceRequest(MiscDBElement element, IDBAssetMap holder) =>
        (_resourceUri, _resourceGuid, _assetMapHolder) = (element.viewURI, element.elementGuid, holder);

    /// <summary>The loaded asset; null until <see cref="LoadAsync"/> has found it.</summary>
    public T? Resource { get; private set; }

    public IEnumerator LoadAsync()
    {
        GameLogger.DlcItemViews.Debug("LoadAsync {0}", _resourceUri);
        if (string.IsNullOrEmpty(_resourceUri)) yield break;

        var load = _assetMapHolder?.assetBundleMap.GetValueOrDefault(_resourceGuid) is { } bundle
            ? bundle.LoadAsync<Template>($"Assets/Resources/{_resourceUri}.prefab")
            : Assets.GetAsync<Template>(_resourceUri);
        yield return load;
        Resource = load.Result?.Original.Get<T>();
    }
}

/// <summary>Finds an item's view in the databases of item views and of miscellaneous objects.</summary>
public static class ResourcesRequestsService
{
    /// <param name="onError">Is called twice for an item without a view: with that reason, and as for every
    /// failure.</param>
    public static IEnumerator LoadResourceAsync<T>(Item? item, Action<T>? onSuccess, Action<Exception>? onError)
        where T : class
    {
        if (item == null)
        {
            onError?.Invoke(new ArgumentException("item argument is null"));
            yield break;
        }
        yield return null;

        string guid = item.viewGuid;
        GameLogger.Debug("[LoadResourceAsync] [{0}]", guid);
        if (string.IsNullOrEmpty(guid)) onError?.Invoke(new ArgumentException("viewGuid is null or empty."));
        var request = string.IsNullOrEmpty(guid) ? null : RequestFor<T>(guid);
        if (request == null)
        {
            GameLogger.Error("[LoadResourceAsync] [{0}] request is null", guid);
        }
        else
        {
            GameLogger.Debug("[LoadResourceAsync] [{0}] LoadAsync start", guid);
            yield return request.LoadAsync();
            GameLogger.Debug("[LoadResourceAsync] [{0}] LoadAsync stop", guid);
        }

        if (request?.Resource is { } view) onSuccess?.Invoke(view);
        else onError?.Invoke(new InvalidOperationException("Can't create request for resource"));
        yield return null;
    }

    static ResourceRequest<T>? RequestFor<T>(string guid) where T : class
    {
        if (Core.Get<ItemViewDBLoader>() is { } views && views.dataBase?.Get(guid) is { } view)
        {
            GameLogger.Debug("[LoadResourceAsync] [{0}] ItemDB contains view, so load it", guid);
            return new ResourceRequest<T>(view, views);
        }
        if (Core.Get<MiscDBLoader>() is { } misc && misc.dataBase?.Get(guid) is { } element)
        {
            GameLogger.Debug("[LoadResourceAsync] [{0}] MiscDB contains view, so load it", guid);
            return new ResourceRequest<T>(element, misc);
        }
        return null;
    }
}
