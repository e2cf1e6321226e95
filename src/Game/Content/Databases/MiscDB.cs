using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>An object that the game finds by its name or GUID, whatever its path.</summary>
public sealed class MiscDBElement : IDBItem
{
    public string elementGuid = "";

    /// <summary>The object's path, without an extension.</summary>
    public string viewURI = "";

    public string elementName = "";
    public string tag = "";

    string IDBItem.guid { get => elementGuid; set => elementGuid = value; }
}

/// <summary>Templates and settings of all kinds: from the bundle that has delivered them, or else built in.</summary>
public sealed class MiscDB : DataBase<MiscDBElement>
{
    /// <summary>The object that the record stands for; null if there is none.</summary>
    public static T? GetObject<T>(MiscDBElement info, string ext) where T : class
    {
        if (string.IsNullOrEmpty(info.viewURI)) return null;
        var bundle = Core.GetOrDefault<MiscDBLoader>()?.assetBundleMap.GetValueOrDefault(info.elementGuid);
        return bundle?.Load<T>($"Assets/Resources/{info.viewURI}.{ext}") ?? Assets.Get<T>(info.viewURI);
    }

    public Template? GetPrefab(MiscDBElement info) => GetObject<Template>(info, "prefab");

    public T? GetScriptableObject<T>(MiscDBElement info) where T : class => GetObject<T>(info, "asset");

    public Template? GetPrefabByGuid(string guid) => Get(guid) is { } element ? GetPrefab(element) : null;

    public Template? GetPrefabByName(string elementName)
    {
        if (Named(elementName) is { } element) return GetPrefab(element);
        EngineLog.Error($"Could not find prefab with name {elementName}");
        return null;
    }

    public T? GetScriptableObjectByName<T>(string name) where T : class
    {
        if (Named(name) is { } element) return GetScriptableObject<T>(element);
        GameLogger.Error("Could not find ScriptableObject with name {0}", name);
        return null;
    }

    MiscDBElement? Named(string name) => dataList.Find(element => element.elementName == name);
}

public sealed class MiscDBLoader() : DataBaseLoader<MiscDB, MiscDBElement>(Domain.Misc)
{
    protected override void LoadAssetBundle(AssetBundle bundle)
    {
        if (Merge(bundle) is { } elements) Remember(elements, bundle, GameLogger.DlcMisc, "misc elements");
    }

    protected override void OnBeforeContentRelease(ContentLocation location, List<string> guids)
    {
        foreach (string guid in guids) assetBundleMap.Remove(guid);
        if (dataBase is not { } live) return;

        var kept = live.dataList.FindAll(element => !guids.Contains(element.elementGuid));
        GameLogger.DlcMisc.Debug("MiscDBLoader:\nOLD guids: {0}\nNEW guids: {1}", Join(live.dataList), Join(kept));
        live.Load(kept);

        static string Join(List<MiscDBElement> all) => string.Join(", ", all.Select(static one => one.elementGuid));
    }

    /// <summary>The database keeps its elements; their objects are the built-in ones again.</summary>
    protected override void Cleanup() => assetBundleMap.Clear();
}
