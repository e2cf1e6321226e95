/*
 * Describes a kind of thing that many owned pieces can point to. ItemTables fills it from the
 * content tables, ItemDB finds it by GUID, and its tag sorts it into a group.
 */
namespace Purlpaws;

public enum ItemTag
{
    None = 0,
    ShopItem = 1,
    GameInItem = 2,
    KnittingItem = 3,
    BoosterItem = 4,
    CoilItem = 5,
    PatternItem = 6,
    CatItem = 7,
    Special = 8,
    Location = 9,
    ToyItem = 10,
    Accessory = 11,
    BoosterPack = 12,
    YarnPack = 13,
    BuffItem = 14,
    CurrencyPack = 15,
    Backround = 16,
    CatAvatar = 17,
    AvatarFrame = 18,
    NameColor = 19,
}

/// <summary>What can be owned: the kind, not the piece.</summary>
public sealed partial class Item
{
    public string guid = "";
    public string name = "";
    public ItemTag itemTag;
    public ClothesType clothesType;
    public CharacterSlotType charSlotType;
    /// <summary>
    /// ItemTables offers the view's template under this key, and ItemDB loads it by the same one.
    /// </summary>
    public string viewGuid = "";
    public LocalizedString localizedName = new();
    /// <summary>
    /// With 5 here, ItemDB.IsItemAvailable still refuses at level 5 and allows from 6.
    /// </summary>
    public ConfigInt minLevel = new();
    public ConfigInt fashionPower = new();
    public KnittingSettings knittingSettings = new();

    public int FashionPower => fashionPower.Value;

    /// <summary>The last level at which it is still locked away.</summary>
    public int RestrictionLevel => minLevel.Value;
}
