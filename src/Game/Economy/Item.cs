using Purlpaws.DLC;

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
    public string viewGuid = "";
    public LocalizedString localizedName = new();
    public ConfigInt minLevel = new();
    public ConfigInt fashionPower = new();
    public KnittingSettings knittingSettings = new();

    public int FashionPower => fashionPower.Value;

    /// <summary>The last level at which it is still locked away.</summary>
    public int RestrictionLevel => minLevel.Value;
}

/// <summary>An item as a record of the <see cref="ItemDB"/>.</summary>
public sealed class ItemAsset : IDBItem
{
    public Item item = new();

    public string guid { get => item.guid; set => item.guid = value; }
}

/// <summary>All kinds of things.</summary>
public sealed partial class ItemDB : AddressableDataBase<ItemAsset>
{
    public Item? GetItem(string guid) => Get(guid)?.item;

    /// <summary>Null for an unknown kind.</summary>
    public AssetReference? GetViewAssetReference(string guid) =>
        GetItem(guid) is { } item ? new AssetReference(item.viewGuid) : null;

    /// <summary>0 for an unknown kind.</summary>
    public int GetItemRestrictionLevel(string guid) => GetItem(guid)?.RestrictionLevel ?? 0;

    /// <summary>The player has come far enough for it.</summary>
    public bool IsItemAvailable(string guid, out int restrictionLevel)
    {
        restrictionLevel = GetItemRestrictionLevel(guid);
        return restrictionLevel < Core.Map<ProfileAssistant, int>(static profile => profile.CurrentLevel, 1);
    }
}
