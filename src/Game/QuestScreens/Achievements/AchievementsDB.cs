/*
 * Keeps the achievement icons and loads them by URL. Read turns table rows into elements, Build
 * makes the database with a matching list of image references, and the loader merges databases
 * from asset bundles and takes elements out when their content is released. ContainsSpriteByUri
 * tells whether an icon is known, and GetAssetByUriAsync loads it.
 */
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Says that there is an icon; its name ends with the icon's URL.</summary>
public sealed class AchievementsDBElement : IDBItem
{
    public string name = "", elementGuid = "", spritePath = "";

    public string guid { get => elementGuid; set => elementGuid = value; }
}

/// <summary>The icons of the achievements, by the "icon_url" of their masters.</summary>
public sealed class AchievementsDB : AddressableDataBase<AchievementsDBElement>
{
    /// <summary>
    /// Name is the file name alone: Build cuts "icons/owl.png" down to "owl.png", and
    /// GetAssetByUriAsync looks for an exact match.
    /// </summary>
    public sealed record Achievement(string Name, AssetReference Image);

    public List<Achievement> Achievements { get; init; } = [];

    protected override bool IsEmptyInFastMode => true;

    /// <summary>
    /// Every string ends with an empty one, so without the first test an empty URL would match any
    /// element.
    /// </summary>
    public bool ContainsSpriteByUri(string uri) =>
        uri != "" && dataList.Exists(element => element.name.EndsWith(uri, StringComparison.Ordinal));

    /// <summary>Loads an icon and keeps it; null if it is unknown or cannot be loaded.</summary>
    public Task<Sprite?> GetAssetByUriAsync(string uri) =>
        GetAssetAsync<Sprite>(Achievements.Find(icon => icon.Name == uri)?.Image, uri, CancellationToken.None);

    internal static List<AchievementsDBElement> Read(Tables tables) => tables.Read("quests/achievement-icons.csv",
        static row => new AchievementsDBElement
        {
            name = row.Text("name"),
            elementGuid = row.GuidOf("name", "quest"),
            spritePath = row.Art("icon"),
        });

    internal static AchievementsDB Build(List<AchievementsDBElement> icons) => new()
    {
        dataList = [.. icons],
        Achievements =
            icons.ConvertAll(static icon => new Achievement(Path.GetFileName(icon.name), new(icon.spritePath))),
    };
}

public sealed class AchievementsDBLoader() : DataBaseLoader<AchievementsDB, AchievementsDBElement>(Domain.Achievements)
{
    protected override void LoadAssetBundle(AssetBundle bundle)
    {
        if (Merge(bundle) is { } icons) Remember(icons, bundle, GameLogger.Quests, "achievement icons");
    }

    protected override void OnBeforeContentRelease(ContentLocation location, List<string> guids)
    {
        // Both the bundle map and the database have to forget the released guids; the database is
        // loaded again with the rest.
        foreach (string guid in guids) assetBundleMap.Remove(guid);
        dataBase?.Load(dataBase.dataList.FindAll(kept => !guids.Contains(kept.guid)));
    }

    protected override void Cleanup() => assetBundleMap.Clear();
}
