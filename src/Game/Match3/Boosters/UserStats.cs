using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>What the pet's clothes do for the player.</summary>
public sealed partial class UserStats
{
    /// <summary>For a board that is played alone, as by the bots.</summary>
    static readonly UserStats withoutPet = new();

    /// <summary>The stats of the pet that is dressed now.</summary>
    public static UserStats Current => Core.GetOrDefault<Character>()?.currentStats ?? withoutPet;

    /// <summary>The pet has gained an ability.</summary>
    public event Action<Ability>? OnAbilityAdd;

    public void AddAbility(Ability ability) => OnAbilityAdd?.Invoke(ability);

    // TODO(boosters): the ability that the player has chosen for the level
    public AbilityType SelectedActiveAbilityType => AbilityType.None;

    // TODO(boosters): find the abilities that Inventory.FashionPowerAmount opens, and take the discounts from them
    public void UpdateAbilities(bool initial) { }

    // Per cent off; 0 without the ability.
    public int ClothDiscountAmount { get; set; }
    public int ThreadsDiscountAmount { get; set; }
    public int PinDiscountAmount { get; set; }
    public int MulticolorDiscountAmount { get; set; }
    public int PawBoosterDiscountAmount { get; set; }

    public bool HasClothDiscount => ClothDiscountAmount > 0;
    public bool HasThreadsDiscount => ThreadsDiscountAmount > 0;

    public static bool HasBoosterDiscount(BoosterType booster) => GetBoosterDiscountAmount(booster) > 0;

    public static int GetBoosterDiscountAmount(BoosterType booster) => booster switch
    {
        BoosterType.Pin => Current.PinDiscountAmount,
        BoosterType.Basket => Current.MulticolorDiscountAmount,
        BoosterType.PawBooster => Current.PawBoosterDiscountAmount,
        _ => 0,
    };

    /// <summary>Moves on top of the level's limit.</summary>
    public int ExtraMoves => 0;

    public int ExtraScorePerCent => 0;

    // A double tap sets off …
    public bool BirdTapDestroyEnabled { get; set; }
    public bool BombTapDestroyEnabled { get; set; }
    public bool CrossTapDestroyEnabled { get; set; }

    // Birds that fly along when a bird is mixed with …
    public int AdditionalBirdsOnBirdBirdMix => 0;
    public int AdditionalBirdsOnBirdBombMix => 0;
    public int AdditionalBirdsOnBirdCrossMix => 0;
    public int AdditionalBirdsOnBirdHorBombMix => 2;
    public int AdditionalBirdsOnBirdVertBombMix => 2;
}
