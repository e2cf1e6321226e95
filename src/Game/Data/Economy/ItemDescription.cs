namespace Purlpaws;

/// <summary>How a quest names the items that count for it.</summary>
public sealed record ItemDescription
{
    public enum Mode
    {
        ByGuid = 0,
        ByTag = 1,
        ByClothesType = 2,
        AnyItem = 3,

        /// <summary>Chooses by tag and by type of clothes.</summary>
        Combined = 4,
    }

    public Mode mode;
    public string? itemGuid = "";
    public ItemTag itemTag;
    public ClothesType clothesType;

    public bool Matches(Item? item) => mode switch
    {
        Mode.ByGuid => item != null && item.guid == itemGuid,
        Mode.ByTag => item?.itemTag == itemTag,
        Mode.ByClothesType => item?.clothesType == clothesType,
        Mode.AnyItem => true,
        Mode.Combined => item?.itemTag == itemTag && item.clothesType == clothesType,
        _ => false,
    };
}
