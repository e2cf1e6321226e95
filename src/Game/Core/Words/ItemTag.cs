/*
 * Numbers the kinds of items from 0 to 19; these are plain numbers, not bits, so they can't be
 * combined.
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
