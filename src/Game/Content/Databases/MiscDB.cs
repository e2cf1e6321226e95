using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>An object that the game finds by its name or GUID, whatever its path.</summary>
public sealed class MiscDBElement : IDBItem
{
    public string elementGuid = "";
    public string viewURI = "";
    public string elementName = "";
    public string tag = "";

    string IDBItem.guid { get => elementGuid; set => elementGuid = value; }
}

/// <summary>Templates by name; all of them are built in.</summary>
// TODO(content): look objects up through the elements, and take elements from bundles
public sealed partial class MiscDB : DataBase<MiscDBElement>
{
    public Template? GetPrefabByName(string name)
    {
        if (Templates.Exists(name)) return new Template(name);
        EngineLog.Error($"Could not find prefab with name {name}");
        return null;
    }
}

public sealed partial class MiscDBLoader() : DataBaseLoader<MiscDB, MiscDBElement>(Domain.Misc);
