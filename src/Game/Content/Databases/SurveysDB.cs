using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Names one picture of a survey.</summary>
public sealed class SurveyResourceContainer(string name, AssetReference? spriteAsset) : IDBItem
{
    public string name = name;
    public AssetReference? spriteAsset = spriteAsset;

    public string guid { get; set; } = "";
}

public sealed class SurveysDBLoader() : DataBaseLoader<SurveysDB, SurveyResourceContainer>(Domain.Surveys);

/// <summary>The pictures beside the surveys' questions.</summary>
public sealed class SurveysDB : AddressableDataBase<SurveyResourceContainer>
{
    /// <summary>Loads a survey's picture, and holds it under its record's GUID; null for an unknown name.</summary>
    public async Task<Sprite?> GetSpriteResourceAsync(string resourceName, CancellationToken token) =>
        dataList.Find(resource => resource.name == resourceName) is { } found
            ? await GetAssetAsync<Sprite>(found.spriteAsset, found.guid, token) : null;

    public void UnloadResource(string resourceName) =>
        UnloadAsset(dataList.Find(resource => resource.name == resourceName)?.guid);
}
