namespace Purlpaws.Abilities;

/// <summary>One ability of the pet at one level, from 1.</summary>
public sealed partial class Ability
{
    /// <summary>Those that the plate sets off.</summary>
    public static IReadOnlyList<AbilityType> BowlActivateAbilities { get; } =
    [
        AbilityType.BirdOnBowl, AbilityType.FlowerOnBowl, AbilityType.ButtonOnBowl,
        AbilityType.PawOnBowl, AbilityType.TailOnBowl, AbilityType.LuckyOnBowl,
    ];

    public AbilityType Type;
    public int Level;

    /// <summary>The booster that comes with it.</summary>
    public BoosterType GetBoosterRewardType() => Type switch
    {
        AbilityType.PinBoosterReward => BoosterType.Pin,
        AbilityType.MulticolorBoosterReward => BoosterType.Basket,
        AbilityType.PawBoosterReward => BoosterType.PawBooster,
        _ => BoosterType.None,
    };

    public int GetRewardAmount() => 1;
}
