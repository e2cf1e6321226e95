/*
 * Names the kinds of ability by fixed numbers, which have a gap at 7 and 8, so a value is not a
 * position in the list.
 */
namespace Purlpaws.Abilities;

/// <summary>What a well-dressed pet can do.</summary>
public enum AbilityType
{
    None = 0,
    ExtraBirdOnStart = 1,
    ExtraFlowerOnStart = 2,
    ExtraButtonOnStart = 3,
    BowlFillOnStart = 4,
    BowlFillSpeed = 5,
    ExtraMovesBonus = 6,
    ExtraCoins = 9,
    ExtraCoinsDaily = 10,
    ExtraYarnDaily = 11,
    ExtraMovesDiscount = 12,
    PinsDiscount = 13,
    RainbowDiscount = 14,
    ThreadDiscount = 15,
    ClothesDiscount = 16,
    BirdOnBowl = 17,
    FlowerOnBowl = 18,
    ButtonOnBowl = 19,
    PawOnBowl = 20,
    TailOnBowl = 21,
    LuckyOnBowl = 22,
    /// <summary>
    /// Ability.GetBoosterRewardType turns the three rewards into boosters; a new one needs an arm
    /// there.
    /// </summary>
    PinBoosterReward = 23,
    MulticolorBoosterReward = 24,
    PawBoosterDiscount = 25,
    PawBoosterReward = 26,
}
