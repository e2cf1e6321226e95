namespace Purlpaws;

/// <summary>Templates by name; all of them are built in.</summary>
public sealed partial class MiscDB
{
    public Template? GetPrefabByName(string name)
    {
        if (Templates.Exists(name)) return new Template(name);
        EngineLog.Error($"Could not find prefab with name {name}");
        return null;
    }
}

/// <summary>Where the game finds its <see cref="MiscDB"/>.</summary>
public sealed partial class MiscDBLoader : SingleCoreController
{
    public MiscDB dataBase { get; } = new();
}
