namespace Purlpaws;

public enum ItemOriginType
{
    None = 0,
    Level = 1,
    Custom = 2,
}

/// <summary>What can be owned: the kind, not the piece. A piece is an <see cref="InventoryItem"/>.</summary>
public sealed class Item
{
    public LocalizedString localizedName = new();
    public LocalizedString localizedDescription = new();

    /// <summary>"hat_beret" for the tables' "item/hat_beret".</summary>
    public string name = "";

    public string guid = "";
    public ItemTag itemTag;
    public CharacterSlotType charSlotType;
    public bool consumable;
    public string bluePrintGuid = "";
    public string viewGuid = "";
    public ConfigInt minLevel = new();

    /// <summary>How long it takes to knit, in minutes.</summary>
    public ConfigInt knittingTime = new();

    public ConfigInt fashionPower = new();
    public KnittingSettings knittingSettings = new();
    public TimedAbilityTypes timedAbility;

    /// <summary>How many minutes the <see cref="timedAbility"/> lasts.</summary>
    public int statsLimitMinutes;

    public ClothesType clothesType;

    /// <summary>Bits of <see cref="Tags.ClothTags"/>.</summary>
    public long longClothTag;

    public ItemOriginType originType;
    public LocalizedString customOrigin = new();
    public ClothColor clothColor;

    /// <summary>The last level at which it is still locked away.</summary>
    public int RestrictionLevel => minLevel.Value;

    public int KnittingTimeSeconds => knittingTime.Value * 60;
    public int FashionPower => fashionPower.Value;
    /// <summary>A player has no use for a second copy of the item.</summary>
    public bool IsOneOfAKind => itemTag is ItemTag.ShopItem or ItemTag.Accessory or ItemTag.CatItem or ItemTag.Special;

    public bool IsSpecialOrigin => originType == ItemOriginType.Custom;

    public string GetCustomOriginValue() => LocalizationHelper.EVENT_REWARD_ORIGIN.value;

    /// <summary>The item has at least one of those tags.</summary>
    public bool HasClothTag(long tag) => (longClothTag & tag) != 0;

    /// <summary>The item's name, or else the end of its text's key; null if it has neither.</summary>
    public string? GetAnalyticsId() => name != "" ? name
        : localizedName.localizationKey is { Length: > 0 } key ? key[(key.LastIndexOf('/') + 1)..] : null;
}
