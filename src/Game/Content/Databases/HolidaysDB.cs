using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Names the two pictures of one holiday.</summary>
public sealed class HolidayContainer(
    string holidayGuid, string name, AssetReference? popupSprite, AssetReference? questUiSprite) : IDBItem
{
    public string HolidayGUID = holidayGuid;
    public string Name = name;
    public AssetReference? PopupSprite = popupSprite;
    public AssetReference? QuestUISprite = questUiSprite;

    string IDBItem.guid { get; set; } = "";
}

public sealed class HolidaysDBLoader() : DataBaseLoader<HolidaysDB, HolidayContainer>(Domain.Holidays);

/// <summary>The holidays' pictures for popups and for the quest screen. An unknown holiday gives null.</summary>
public sealed class HolidaysDB : AddressableDataBase<HolidayContainer>
{
    public List<HolidayContainer> Holidays { get; init; } = new();

    public Task<Sprite?> GetPopupSpriteByNameAsync(string holidayName, CancellationToken token) =>
        GetAssetAsync<Sprite>(ByName(holidayName)?.PopupSprite, PopupKey(holidayName), token);

    public Task<Sprite?> GetQuestUISpriteByNameAsync(string holidayName, CancellationToken token) =>
        GetAssetAsync<Sprite>(ByName(holidayName)?.QuestUISprite, QuestKey(holidayName), token);

    /// <summary>
    /// Loads the picture of a holiday's popup. Release it with <see cref="UnloadPopup"/> of the same GUID.
    /// </summary>
    public Task<Sprite?> GetPopupSpriteByGUIDAsync(string holidayGUID, CancellationToken token) =>
        GetAssetAsync<Sprite>(ByGuid(holidayGUID)?.PopupSprite, PopupKey(holidayGUID), token);

    /// <summary>
    /// Loads the picture of a holiday for the quest tab. Release it with <see cref="UnloadQuestUI"/> of the same GUID.
    /// </summary>
    public Task<Sprite?> GetQuestUISpriteGUIDAsync(string holidayGUID, CancellationToken token) =>
        GetAssetAsync<Sprite>(ByGuid(holidayGUID)?.QuestUISprite, QuestKey(holidayGUID), token);

    public void UnloadPopup(string holidayName) => UnloadAsset(PopupKey(holidayName));

    public void UnloadQuestUI(string holidayName) => UnloadAsset(QuestKey(holidayName));

    static string PopupKey(string name) => name + "_popup";
    static string QuestKey(string name) => name + "_questui";

    HolidayContainer? ByName(string name) => Holidays.Find(holiday => holiday.Name == name);
    HolidayContainer? ByGuid(string guid) => Holidays.Find(holiday => holiday.HolidayGUID == guid);
}
