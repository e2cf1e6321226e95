using GameLogging;

namespace Purlpaws.DLC;

// Records that come after the database is loaded, by a content map, and go again when that content is released.
public abstract partial class DataBaseLoader<DBType, DBItemType>
{
    public Dictionary<string, AssetBundle> assetBundleMap { get; } = new();

    public virtual void LoadContent(List<ContentDownloadInfo> infos) => infos.ForEach(LoadContent);

    public virtual void LoadContent(ContentDownloadInfo info)
    {
        if (info is { entry.type: ContentType.AssetBundle, content: AssetBundle bundle }) LoadAssetBundle(bundle);
        else if (info is { entry.type: ContentType.JSON, content: string json }) LoadJSON(json);
    }

    /// <summary>The name of the bundle's database of this domain; empty if it has none.</summary>
    public string GetMainAssetName(AssetBundle bundle) => bundle.AssetNames.FirstOrDefault(
        asset => asset.StartsWith($"assets/resources/{Name}", StringComparison.OrdinalIgnoreCase), "");

    /// <summary>
    /// Adds the records of a bundle. Only loaders of domains that get records in bundles override this.
    /// </summary>
    protected virtual void LoadAssetBundle(AssetBundle bundle) { }

    protected virtual void LoadJSON(string json)
    {
        if (dataBase is not { } live) return;
        live.jsonContent.Add(json);
        BakeAndSetUp(live, DataLoadType.None);
    }

    protected virtual void OnBeforeContentRelease(ContentLocation location, List<string> guids) =>
        dataBase?.RemoveGuidsFromDataAndDataList(guids);

    /// <summary>Adds the records of the bundle's database to the live one, and gives them. Null, with a message, if
    /// there is no such database on either side.</summary>
    protected List<DBItemType>? Merge(AssetBundle bundle)
    {
        // The template's inert original: a copy that woke would be a second service of its type.
        var delivered = bundle.Load<Template>(GetMainAssetName(bundle))?.Original.Get<DBType>();
        if (delivered == null || dataBase is not { } live)
        {
            EngineLog.Error($"The bundle '{bundle}' has no records that {Name} could take");
            return null;
        }
        live.Add(delivered.dataList);
        return delivered.dataList;
    }

    /// <summary>Notes which bundle has delivered those records, and logs how many there are.</summary>
    protected void Remember(List<DBItemType> records, AssetBundle bundle, CatLogger log, string kind)
    {
        foreach (var record in records) assetBundleMap[record.guid] = bundle;
        log.Debug("Added {0} {1}. Total: {2}", records.Count, kind, dataBase?.Count);
    }

    void OnBeforeLoadedContentRelease(Domain released, ContentLocation location, List<string> guids)
    {
        if (released == domain) OnBeforeContentRelease(location, guids);
    }
}
