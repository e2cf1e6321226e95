/*
 * Numbers the abilities and ties each to the word that its texts and picture go by.
 * AbilityTypes.All is derived from the enumeration, while Word is a switch written by hand. A new
 * member therefore turns up in All by itself, but Word returns null for it until it gets an arm of
 * its own.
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
    /// <summary>
    /// The numbers 7 and 8 are free. Each member states its number, so the gap shifts nothing.
    /// </summary>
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
    /// <summary>
    /// Its word is "lucky_bonus_on_bowl", which can't be derived from the member's name.
    /// </summary>
    LuckyOnBowl = 22,
    PinBoosterReward = 23,
    MulticolorBoosterReward = 24,
    PawBoosterDiscount = 25,
    PawBoosterReward = 26,
}

public static class AbilityTypes
{
    /// <summary>
    /// GetValues sorts by value, so None, being 0, comes first and the range cuts it off. That
    /// leaves 24 abilities, from ExtraBirdOnStart to PawBoosterReward. The array is built once,
    /// when the class is first used.
    /// </summary>
    public static IReadOnlyList<AbilityType> All { get; } = Enum.GetValues<AbilityType>()[1..];

    /// <summary>The word by which the ability's texts and picture are named; null if it is no ability.</summary>
    public static string? Word(this AbilityType type) => type switch
    {
        AbilityType.ExtraBirdOnStart => "extra_bird_on_start",
        AbilityType.ExtraFlowerOnStart => "extra_flower_on_start",
        AbilityType.ExtraButtonOnStart => "extra_button_on_start",
        AbilityType.BowlFillOnStart => "bowl_fill_on_start",
        AbilityType.BowlFillSpeed => "bowl_fill_speed",
        AbilityType.ExtraMovesBonus => "extra_moves_bonus",
        AbilityType.ExtraCoins => "extra_coins",
        AbilityType.ExtraCoinsDaily => "extra_coins_daily",
        AbilityType.ExtraYarnDaily => "extra_yarn_daily",
        AbilityType.ExtraMovesDiscount => "extra_moves_discount",
        AbilityType.PinsDiscount => "pins_discount",
        AbilityType.RainbowDiscount => "rainbow_discount",
        AbilityType.ThreadDiscount => "thread_discount",
        AbilityType.ClothesDiscount => "clothes_discount",
        AbilityType.BirdOnBowl => "bird_on_bowl",
        AbilityType.FlowerOnBowl => "flower_on_bowl",
        AbilityType.ButtonOnBowl => "button_on_bowl",
        AbilityType.PawOnBowl => "paw_on_bowl",
        AbilityType.TailOnBowl => "tail_on_bowl",
        AbilityType.LuckyOnBowl => "lucky_bonus_on_bowl",
        AbilityType.PinBoosterReward => "pin_booster_reward",
        AbilityType.MulticolorBoosterReward => "multicolor_booster_reward",
        AbilityType.PawBoosterDiscount => "paw_booster_discount",
        AbilityType.PawBoosterReward => "paw_booster_reward",
        _ => null,
    };
}
